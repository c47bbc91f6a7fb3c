namespace Kessar;

// Starts skills for the attack key, the fight button and the shortcuts.
public partial class MapScr
{
    /// <summary>Milliseconds: between two skills of a held key, and until it starts a fight; between taps that count as quick; between requests to revive.</summary>
    const int HELD_KEY_PAUSE = 400, QUICK_TAP = 1000, REVIVE_PAUSE = 500;

    const int MOST_QUICK_TAPS = 5, PAINT_REVIVE = 49;

    /// <summary>A skill is being shown, or the transformation has expired: no other skill may start.</summary>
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

        // An attack interrupts guidance; it resumes after PASSING_TICKS.
        if (isClickAutoFind && !me.myskill.isBuff()) pauseGuidance();
        // The current skill may have changed without a message to the server: after a refusal, or while the hero walked to the target.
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

    /// <summary>Repeats the attack while its key is held. A tap is one attack only, since the player may already be running away.</summary>
    void fireOn()
    {
        if (GameCanvas.timeHeld(GameCanvas.FIRE) < HELD_KEY_PAUSE) return;
        if (Char.itMe().myskill is { } skill && skill.isReady() && mayRepeat(skill, GameCanvas.FIRE)) doFire(false);
    }

    /// <summary>A held key only repeats skills: it never talks, picks items up, or turns a fleeing hero around.</summary>
    static bool mayRepeat(Skill skill, int key)
    {
        Char me = Char.itMe();
        bool isPausing = GameCanvas.getTime() - me.lastTimeUseSkill < HELD_KEY_PAUSE;
        if (isPausing) return false;
        bool needsNoTarget = skill.isUnaimed() || (skill.isBuff() && !skill.isBuffOnOther());
        if (needsNoTarget) return true;
        bool isRunningAway = isSteering && me.charFocus != null && !isWithin(me.charFocus, skill.dx, skill.dy);
        if (isRunningAway) return false;
        if (skill.isBuffOnOther() || skill.isRevive()) return true;
        if (!me.hasEnemyAsTarget)
        {
            // A tap was meant for the current target, which is no enemy.
            if (GameCanvas.timeHeld(key) < HELD_KEY_PAUSE) return false;
            // A held key means a fight, even beside a character to whom the hero has just spoken.
            me.prolongFight();
            me.retarget();
        }
        bool isInVain = Char.isAttackedInVain(me.monsterFocus) || Char.isAttackedInVain(me.charFocus);
        return me.hasEnemyAsTarget && !isInVain;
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
        if (skill.isAttack() && !isRepeated) me.retarget();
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
    }

    /// <summary>Remembers the skill if the hero has to walk to the friend first.</summary>
    static void noteErrand(Char me, Skill skill) => me.helpDue = me.charFocus is { } friend && me.isOnWayTo(friend) ? skill : null;

    /// <summary>Called each tick while the hero walks to a friend: uses the skill as soon as it reaches the friend, and follows a friend who moves.</summary>
    public void bringHelp(Char me, Char friend, Skill skill)
    {
        bool isInNeed = friend.isFallen == skill.isRevive(), isInReach = reachesFriend(skill, friend);
        if (isInNeed && !isInReach && me.isOnWayTo(friend)) return;

        bool hasMovedOn = Util.distance(friend.x, friend.y, me.xToTarget, me.yToTarget) > LoadMapgame.size;
        me.helpDue = null;
        // What prevents the skill here would prevent it further on too. doUseSkill may then start a walk to a friend who needs it more.
        if (me.isOnWayTo(friend)) me.stopFindPath();
        if (isInNeed && (isInReach || hasMovedOn)) doUseSkill(skill, false);
    }

    static bool reachesFriend(Skill skill, Char friend) => skill.isRevive()
        ? isWithin(friend, skill.dx, skill.dy + LoadMapgame.size) && !isHighAbove(friend)
        : isWithin(friend, skill.dx, skill.dy);

    /// <summary>Quick taps on the fight button switch repeated attacks on; any tap ends auto-play.</summary>
    public static void countFightTap()
    {
        Char me = Char.itMe();
        long now = GameCanvas.getTime();
        if (now - timeClickAutoFire > QUICK_TAP) me.endRepeatedFire();
        else if (me.itemFocus == null && me.npcFocus == null && me.iAutoFire < MOST_QUICK_TAPS) me.iAutoFire++;
        timeClickAutoFire = now;
        gI().interruptAutoPlay();
    }

    /// <summary>Attacks an enemy with the skill that the fight button shows; otherwise the button acts as the attack key.</summary>
    public void pressFight()
    {
        Char me = Char.itMe();
        // The tap waits until the current skill ends, as a digit key does.
        if (me.skillPaint != null) pressedSlot = 0;
        if (isBusyWithSkill) return;
        me.retarget();
        if (listSkillFire[0] == null || !me.hasEnemyAsTarget) pressFireWithFirstSkill(me);
        else doFireSkill(0, false);
    }

    void pressFireWithFirstSkill(Char me)
    {
        if (me.listSkill.Count == 0 || me.isDangThiChien()) return;
        me.myskill = me.listSkill[0];
        if (listSkillFire[0] == null && me.hasEnemyAsTarget) me.choose(me.myskill);
        isShortcut |= !me.isMeCanAttackOtherPlayer(me.charFocus);
        press[GameCanvas.FIRE] = true;
    }
}
