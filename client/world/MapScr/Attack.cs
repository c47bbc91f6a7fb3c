namespace Kessar;

// The fire key, the fight button and the shortcuts set a skill off.
public partial class MapScr
{
    /// <summary>Milliseconds: between two skills of a held key and before it begins a fight, between two taps that count as quick, between two requests to revive.</summary>
    const int HELD_KEY_PAUSE = 400, QUICK_TAP = 1000, REVIVE_PAUSE = 500;

    const int MOST_QUICK_TAPS = 5, PAINT_REVIVE = 49;

    /// <summary>One attack at a time, and none in a shape that has run out.</summary>
    static bool isBusyWithSkill => Char.itMe().skillPaint != null || Char.isHoaThanHetHieuLuc;

    public void doFire(bool isFireByShortCut)
    {
        Char me = Char.itMe();
        if (isBusyWithSkill) return;
        if (!me.isFallen && isAttack())
        {
            me.isAttackTemp = false;
            this.isFireByShortCut = isFireByShortCut;
            if (!me.myskill.isCooldown() || me.myskill.isBlink()) me.playAnimAttack();
            else me.isPress5 = !isSteering && me.myskill.isAlmostReady();
        }
        if (!isFireByShortCut) me.rememberNormalSkill();
    }

    public void playAttack()
    {
        Char me = Char.itMe();
        int id = me.myskill.template.id;
        if (ManagerDataGame.sks?.ElementAtOrDefault(id) is not { } paint) return;

        // A fight of his own takes its time.
        if (isClickAutoFind && !me.myskill.isBuff()) stopInPassing();
        // A skill that was refused or had to be walked to has become the current one without a word to the server.
        if (me.toldSkillId != id) Service.gI().selectSkill(id);
        me.startBlink();
        me.setSkillPaint(paint, Skill.ATT_STAND);
        me.currentFireByShortcut = isFireByShortCut;
        me.isThuCuoi = false;
        me.timeSummon = GameCanvas.getTime();
    }

    public void doFireSkill(int index, bool isKeyHold)
    {
        if (listSkillFire[index] is not { } skill) return;
        selectedIndexSkill = index;
        bool mayBegin = isKeyHold ? skill.isReady() && mayRepeat(skill, digits[index]) : skill.isReady() || skill.isAlmostReady();
        if (!mayBegin) return;
        isShortcut = true;
        doUseSkill(skill, false, isRepeated: isKeyHold);
    }

    /// <summary>The fire key stays down. A tap is one blow: whoever turns and runs may still be at it.</summary>
    void fireOn()
    {
        if (GameCanvas.timeHeld(GameCanvas.FIRE) < HELD_KEY_PAUSE) return;
        if (Char.itMe().myskill is { } skill && skill.isReady() && mayRepeat(skill, GameCanvas.FIRE)) doFire(false);
    }

    /// <summary>A key that stays down strikes on, but speaks to nobody, picks nothing up, and leads nobody back who runs away.</summary>
    static bool mayRepeat(Skill skill, int key)
    {
        Char me = Char.itMe();
        bool isPausing = GameCanvas.getTime() - me.lastTimeUseSkill < HELD_KEY_PAUSE;
        if (isPausing) return false;
        bool needsNobody = skill.isUnaimed() || (skill.isBuff() && !skill.isBuffOnOther());
        if (needsNobody) return true;
        bool isLeavingHim = isSteering && me.charFocus != null && !isWithin(me.charFocus, skill.dx, skill.dy);
        if (isLeavingHim) return false;
        if (skill.isBuffOnOther() || skill.isRevive()) return true;
        if (!me.hasFoeInFocus)
        {
            // A tap was for whoever is in focus.
            if (GameCanvas.timeHeld(key) < HELD_KEY_PAUSE) return false;
            // Whoever keeps it down is out for a fight, also beside somebody to whom he has just spoken.
            me.prolongFight();
            me.lookAfresh();
        }
        bool isInVain = Char.isStruckInVain(me.monsterFocus) || Char.isStruckInVain(me.charFocus);
        return me.hasFoeInFocus && !isInVain;
    }

    public void doUseSkill(Skill skill, bool isShortcut, bool isRepeated = false)
    {
        Char me = Char.itMe();
        if (skill == null || isBusyWithSkill || me.isDangThiChien()) return;
        if (!skill.isAttack()) me.rememberNormalSkill();
        me.myskill = skill;
        selectedIndexSkill = -1;
        if (skill.isRevive())
        {
            me.focusOnFriend(static c => c.isFallen && !c.isUnseen && !c.isPhanThan());
            reviveFocus(me, me.charFocus);
            noteErrand(me, skill);
            return;
        }
        if (skill.isBuffOnOther()) me.focusOnFriend(static c => c.isFindable);
        if (skill.isAttack() && !isRepeated) me.lookAfresh();
        bool isToBegin = isAttack();
        if (skill.isBuffOnOther()) noteErrand(me, skill);
        if (!isToBegin) return;
        me.choose(skill);
        bool isForTalk = me.npcFocus != null && !skill.isFiredBesideNpc();
        if (skill.isBuff() || !(skill.isRevive() || isForTalk)) doFire(isShortcut);
    }

    static void reviveFocus(Char me, Char fallen)
    {
        if (fallen is not { isFallen: true } || fallen.isPhanThan())
        {
            refuse(mText.chonNguoiNga);
            return;
        }
        if (!gI().checkSkillValid()) return;
        if (!reachesFriend(me.myskill, fallen))
        {
            walkTo(fallen);
            return;
        }
        if (me.isOnWayTo(fallen)) me.stopFindPath();
        callBack(me, fallen.charID);
    }

    public void doResOtherChar(int charID)
    {
        long now = GameCanvas.getTime();
        Char me = Char.itMe();
        if (now - timeLastBuff <= REVIVE_PAUSE)
        {
            showReviving(me);
            return;
        }
        timeLastBuff = now;
        callBack(me, charID);
    }

    static void callBack(Char me, int charID)
    {
        Service.gI().buffLive(charID);
        showReviving(me);
    }

    static void showReviving(Char me)
    {
        me.noteHelp();
        bool isOnGround = LoadMapgame.tileTypeAt((int)me.x, (int)me.y, LoadMapgame.T_TOP) != 0;
        me.setSkillPaint(ManagerDataGame.sks[PAINT_REVIVE], isOnGround ? Skill.ATT_STAND : Skill.ATT_FLY);
        me.spendDeposit();
    }

    /// <summary>Notes the skill for a friend who was too far away for it: he has set out for him.</summary>
    static void noteErrand(Char me, Skill skill) => me.helpDue = me.charFocus is { } friend && me.isOnWayTo(friend) ? skill : null;

    /// <summary>Once a tick on his way to a friend: he uses the skill as soon as it reaches him, and follows him where he goes.</summary>
    public void bringHelp(Char me, Char friend, Skill skill)
    {
        bool isInNeed = friend.isFallen == skill.isRevive(), isInReach = reachesFriend(skill, friend);
        if (isInNeed && !isInReach && me.isOnWayTo(friend)) return;

        bool hasMovedOn = Util.distance(friend.x, friend.y, me.xToTarget, me.yToTarget) > LoadMapgame.size;
        me.helpDue = null;
        // Whatever keeps him from it here would do so again. The skill may lead him on to somebody who needs it more.
        if (me.isOnWayTo(friend)) me.stopFindPath();
        if (isInNeed && (isInReach || hasMovedOn)) doUseSkill(skill, false);
    }

    static bool reachesFriend(Skill skill, Char friend) => skill.isRevive()
        ? isWithin(friend, skill.dx, skill.dy + LoadMapgame.size) && !isHighAbove(friend)
        : isWithin(friend, skill.dx, skill.dy);

    /// <summary>Quick taps on the fight button switch repeated fire on; any tap ends auto-play.</summary>
    public static void countFightTap()
    {
        Char me = Char.itMe();
        long now = GameCanvas.getTime();
        if (now - timeClickAutoFire > QUICK_TAP) me.endRepeatedFire();
        else if (me.itemFocus == null && me.npcFocus == null && me.iAutoFire < MOST_QUICK_TAPS) me.iAutoFire++;
        timeClickAutoFire = now;
        gI().interruptAutoPlay();
    }

    /// <summary>The fight button strikes a foe with the skill that it shows; for all else it is the fire key.</summary>
    public void pressFight()
    {
        Char me = Char.itMe();
        // It waits for the end of a skill, as a digit does.
        if (me.skillPaint != null) pressedSlot = 0;
        if (isBusyWithSkill) return;
        me.lookAfresh();
        if (listSkillFire[0] == null || !me.hasFoeInFocus) pressFireWithFirstSkill(me);
        else doFireSkill(0, false);
    }

    void pressFireWithFirstSkill(Char me)
    {
        if (me.listSkill.Count == 0 || me.isDangThiChien()) return;
        me.myskill = me.listSkill[0];
        if (listSkillFire[0] == null && me.hasFoeInFocus) me.choose(me.myskill);
        isShortcut |= !me.isMeCanAttackOtherPlayer(me.charFocus);
        press[GameCanvas.FIRE] = true;
    }
}
