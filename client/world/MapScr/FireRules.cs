namespace Kessar;

// What the attack key does with the target: attack it, walk to it, talk to it, pick it up, or refuse.
// Each rule returns whether the attack may start.
public partial class MapScr
{
    /// <summary>Distances within which the hero can talk (across and in height) or pick something up.</summary>
    const int TALK_ACROSS = 60, TALK_HEIGHT = 40, PICK_REACH = 35;

    /// <summary>The reach of darts, bows and flutes against monsters, whatever the skill.</summary>
    const int SHOT_REACH = 150;

    /// <summary>How far in front of another player a close-combat attack stops.</summary>
    const int SWORD_LENGTH = 12;

    static bool hasWeapon => Char.itMe().listItemBody?[ItemGame.T_WEAPON] != null;

    /// <summary>Auto-play is set not to follow targets. A quest route always follows them.</summary>
    public static bool isStandingGround => AutomaticPopupQor.isAuto && !AutomaticPopupQor.isTheoDuoiMucTieu && !isTaskRoute;

    static bool isSteering => hold[GameCanvas.UP] || hold[GameCanvas.LEFT] || hold[GameCanvas.RIGHT] || hold[GameCanvas.DOWN];

    static bool isWithin(mObj target, int across, int height) => Area.around(Char.itMe(), across, height).holds(target);

    static bool isAtTalkingDistance(mObj other) =>
        Math.Abs(other.X() - Char.itMe().x) < TALK_ACROSS && Math.Abs(other.Y() - Char.itMe().y) < TALK_HEIGHT;

    static bool isHighAbove(mObj target) => Char.itMe().y < target.Y() - LoadMapgame.size;

    public bool isAttack()
    {
        Char me = Char.itMe();
        Skill skill = me.myskill;
        if (isToWait(me) || me.monsterFocus?.isAllyOf(me.tPk) == true) return false;
        if (me.isEffTimeWaitPk()) return refuse(mText.chuaToiGioThiDau);
        if (skill == null) return false;
        if (skill.isBuff() && !skill.isBuffOnOther()) return checkSkillValid();
        if (skill.isBuffOnOther() && !me.hasFriendInFocus) return refuse(mText.chonNguoiChoi);
        if (skill.isBuffOnOther()) return strengthen(me, me.charFocus);
        if (skill.isBlink()) me.timeSkillPaint = 0;
        if (skill.isUnaimed()) return mayFight(me);
        if (me.charFocus?.isPhanThan() == true) return false;
        return me.target != null ? fireAtFocus(me) : skill.isSkillPhanThan() && mayFight(me);
    }

    static bool mayFight(Char me) => !me.isEffIllegalAttack() || refuse(mText.biCamDanh);

    bool fireAtFocus(Char me)
    {
        switch (me.target)
        {
            case MonsterGame monster: return fireAtMonster(me, monster);
            case NpcGame npc:
                stopToSpeak(me);
                talkTo(me, npc);
                break;
            case Char other: return fireAtPlayer(me, other);
            case ItemInMapObj item:
                pickUp(me, item);
                break;
        }
        return false;
    }

    /// <summary>Stops the hero before a conversation, which takes place on the spot. Guidance resumes afterwards.</summary>
    void stopToSpeak(Char me)
    {
        if (me.isOnWay && !AutomaticPopupQor.isAuto) pauseGuidance();
    }

    /// <summary>Uses a supporting skill on another player. On an enemy it has the reach of an attack; its effect is up to the server.</summary>
    bool strengthen(Char me, Char other)
    {
        if (me.isMeCanAttackOtherPlayer(other)) return fireAtPlayer(me, other);
        return checkSkillValid() && closeIn(me, other, reachesFriend(me.myskill, other));
    }

    static bool isToWait(Char me) => locksKeys || Char.isLockKey || me.isLockAttack || me.isBlinking || me.skillPaint != null;

    static bool refuse(string reason)
    {
        InfoMeObj.addInfo(reason);
        return false;
    }

    public bool checkSkillValid()
    {
        Char me = Char.itMe();
        Skill skill = me.myskill;
        if (skill?.manaUse > me.MP) return refuse(mText.NOT_ENOUGH_MP);
        if (!skill.isLearnt() || !hasWeapon)
        {
            // Auto-play or repeated attacks would reopen the dialog at once.
            takeOver();
            GameCanvas.clearKeyHold();
            GameCanvas.startOKDlg(skill.isLearnt() ? mText.WEAPON_EMPTY : mText.SKILL_FAIL);
            return false;
        }
        if (!skill.isSkillUseAvailableNo()) return true;
        if (!me.isAura) return refuse(mText.chuaCoNo);
        return me.getEffByID(EffectGame.EFF_AURA)?.param != 0 || refuse(mText.khongDuNo);
    }

    /// <summary>The current skill can be used. Shows no message, and ignores rage.</summary>
    public bool checkSkillValid2() => Char.itMe().myskill.isLearnt() && Char.itMe().myskill.manaUse <= Char.itMe().MP && hasWeapon;

    /// <summary>The target is a fighter in the arena, whom a spectator cannot reach.</summary>
    static bool isOnStage(mObj target) => Char.itMe().isSpectator && target is Char { hasSide: true };

    /// <summary>Turns the hero to the target and walks there, unless already on the way or guided elsewhere.</summary>
    static void walkTo(mObj target, int beside = 0)
    {
        Char me = Char.itMe();
        bool isLedElsewhere = me.isOnWay && !me.isOnErrand;
        if (me.isOnWayTo(target) || isLedElsewhere) return;
        me.turnTo(target);
        me.vx = 0;
        if (isOnStage(target)) return;
        me.objFocusMove = target;
        me.moveAutoToTarget(target.X() + beside, target.Y());
    }

    bool fireAtMonster(Char me, MonsterGame monster)
    {
        if (!mayFight(me)) return false;
        if (!hasWeapon)
        {
            if (GameCanvas.currentPop != null) return false;
            me.isAttackAnim = false;
            return refuse(mText.WEAPON_FAIL);
        }
        Skill skill = me.myskill;
        if (!monster.isAlive || skill.isRevive() || !checkSkillValid()) return false;

        me.noteStroke(monster);
        return closeIn(me, monster, reaches(me, monster));
    }

    /// <summary>The hero's current skill reaches the enemy from here.</summary>
    public static bool reaches(Char me, mObj enemy)
    {
        Skill skill = me.myskill;
        bool isShot = me.isUseLongRangeWeapon();
        if (enemy is MonsterGame monster) return skill.reachesAnyMonster(isShot) || (isShot ? isInShot(me, monster) : isInSwing(skill, monster));
        return skill.isSkillPhanThan() || (isShot ? isWithin(enemy, skill.dx, skill.dy) : isInSwing(skill, enemy));
    }

    public static bool isInShot(Char me, MonsterGame monster) => me.classId is Char.C_TIEU or Char.C_CUNG or Char.C_FUZI
        ? isWithin(monster, SHOT_REACH, SHOT_REACH)
        : isWithin(monster, me.myskill.dx, me.myskill.dy);

    /// <summary>A flying monster is in reach at any height of its bobbing.</summary>
    static bool isInSwing(Skill skill, mObj target)
    {
        int bobbing = target is MonsterGame { isFlying: true } flyer ? 2 * flyer.getTemplate().rangeMove : 0;
        return isWithin(target, skill.dx, skill.dy + bobbing) && (skill.attacksDownward() || !isHighAbove(target));
    }

    /// <summary>Turns to a target in reach and ends the walk to it; else walks to it, unless the player steers. Returns whether it is in reach.</summary>
    static bool closeIn(Char me, mObj target, bool isInReach, int beside = 0)
    {
        if (isInReach)
        {
            if (me.isOnWayTo(target)) me.stopFindPath();
            me.turnTo(target);
            me.vx = 0;
        }
        else if (!isSteering) follow(me, target, beside);
        return isInReach;
    }

    static void standGround(Char me)
    {
        me.target = null;
        me.returnToStand();
    }

    internal void talkTo(Char me, NpcGame npc)
    {
        if (AutomaticPopupQor.isAuto) return;
        me.turnTo(npc);
        npc.dir = (sbyte)-me.dir;
        GameCanvas.clearKeyMove();
        if (!isAtTalkingDistance(npc)) walkTo(npc);
        else if (npc.template.npcTemplateId == NpcGame.KHU_VUC) Service.gI().openUIZone();
        else
        {
            // The server may not know yet that the hero has reached the NPC.
            me.sendMove(true);
            Service.gI().openMenu(npc.template.npcTemplateId);
            startWait();
        }
    }

    bool fireAtPlayer(Char me, Char other)
    {
        if (other.isInvisible)
        {
            me.charFocus = null;
            return false;
        }
        if (me.isMeCanAttackOtherPlayer(other)) return attackPlayer(me, other);
        bool isNear = isAtTalkingDistance(other) || isOnStage(other);
        if (isNear && other.charID >= 0) return meetPlayer(me, other);
        follow(me, other);
        return false;
    }

    bool attackPlayer(Char me, Char other)
    {
        if (!mayFight(me)) return false;
        if (!me.myskill.isBuff()) me.noteStroke(other);
        if (!hasWeapon) return refuse(mText.WEAPON_FAIL);
        if (!checkSkillValid()) return false;

        Skill skill = me.myskill;
        bool isShot = me.isUseLongRangeWeapon();
        // A path ends anywhere in a tile: with a shorter reach the hero walks right up to the target.
        bool isBeforeFace = !isShot && skill.dx >= LoadMapgame.size + SWORD_LENGTH;
        return closeIn(me, other, reaches(me, other), beside: isBeforeFace ? other.dir * SWORD_LENGTH : 0);
    }

    static void follow(Char me, mObj other, int beside = 0)
    {
        if (isStandingGround)
        {
            standGround(me);
            return;
        }
        walkTo(other, beside);
    }

    /// <summary>The attack key was pressed beside a player who may not be attacked.</summary>
    bool meetPlayer(Char me, Char other)
    {
        me.turnTo(other);
        if (timeTiThi > 0 && me.myskill.isBarredInDuel()) return refuse(mText.khongDungVoiNguoi);
        if (timeTiThi > 0 && me.myskill.isFreeInDuel()) return mayFight(me);

        bool isMeant = isShortcut;
        isShortcut = false;
        if (isStillAttacking(me, other)) me.prolongFight();
        else if (!isMeant) return false;
        else if (isAtArena && !other.isFallen) refuse(mText.khongMoiTrongVoDai);
        else if (LoadMapgame.mapID != MAP_ARENA)
        {
            stopToSpeak(me);
            doMenuChar();
            if (Char.isManualFocus) me.noteMeeting(other);
        }
        return false;
    }

    /// <summary>The player may not have noticed yet that the fight is over. Does not hold for a bystander clicked since.</summary>
    static bool isStillAttacking(Char me, Char other) => Char.isManualFocus ? me.isFighting(other) : me.isInFight;

    static bool isLeftForRoom(ItemInMapObj item) => !item.isPick && !hasRoomFor(item.template);

    /// <summary>The attack key was pressed for an item on the ground. Auto-play picks items up by its own rules.</summary>
    static void pickUp(Char me, ItemInMapObj item)
    {
        if (me.statusM != Char.S_STAND) return;
        me.turnTo(item);
        if (item.isPick) return;
        if (isLeftForRoom(item))
        {
            refuse(mText.BAG_FULL);
            me.itemFocus = null;
            return;
        }
        bool isInReach = Math.Abs(item.x - me.x) <= PICK_REACH && Math.Abs(item.y - me.y) < PICK_REACH;
        if (!isInReach)
        {
            if (!isSteering) walkTo(item);
        }
        else if (!AutomaticPopupQor.isAuto) Char.pick(item);
    }
}
