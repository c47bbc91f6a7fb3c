namespace Kessar;

// Skills that the hero uses automatically, and the return to the last attack skill.
public partial class Char
{
    /// <summary>The item that extends auto-play's reach and lets the hero leap to monsters.</summary>
    const int ITEM_AUTO = 572;

    const int SKILL_CHECK_PAUSE = 500;

    /// <summary>The skill template that the server was last told to use.</summary>
    public int toldSkillId = -1;

    /// <summary>The stored set of shortcuts: 0 for the hero, then one for each clone.</summary>
    public int skillSet => !iHuman && isPhanThan() ? indexPhanThan + 1 : 0;

    public bool isFireRested => GameCanvas.getTime() - lastTimeUseSkill > getTimeFire();

    public void updateAutoSkill()
    {
        if (!me) return;
        leaveSpentSkill();
        if (isHelping)
        {
            if (skillPaint == null) MapScr.gI().bringHelp(this, charFocus, helpDue);
            return;
        }
        if (isBusyOtherwise()) return;
        bool isFriendInFocus = charFocus != null && !myskill.isBuff() && !isMeCanAttackOtherPlayer(charFocus);
        bool isBystanderInFocus = charFocus != null && !mayAttackNow(charFocus);
        MapScr.isUseItemAuto = listItemBag != null && Array.Exists(listItemBag, static item => item?.template?.id == ITEM_AUTO);
        if (!isAlive || !isFireRested) return;
        if (!AutomaticPopupQor.isAuto) repeatFire();
        else if (skillPaint == null && !isAttackAnim && !isEffTimeWaitPk()) playSkills(onlyBuffs: isFriendInFocus || isBystanderInFocus);
    }

    bool isBusyOtherwise()
    {
        bool isAttacking = listMonsterFocus.Count + vCharFocus.Count > 0 || (nameAnim != null && isAttackAnim);
        return isAttacking || isFindPath || isBiThoiMien || isHoaThanHetHieuLuc || waitsForMenu;
    }

    bool isUsable(Skill skill) => skill != null && MP >= skill.manaUse && skill.isReady();

    /// <summary>Goes on attacking after quick taps on the attack button, until a window opens.</summary>
    void repeatFire()
    {
        if (iAutoFire == 0 || GameCanvas.isWindowOpen) return;
        bool hasPrey = monsterFocus != null && !isAttackedInVain(monsterFocus);
        if (hasPrey && isUsable(myskill)) MapScr.gI().doFire(false);
    }

    /// <summary>Ends repeated fire when the player presses other keys, and cancels its pending attack, which would come first.</summary>
    public void endRepeatedFire() => (iAutoFire, isPress5) = (0, false);

    void playSkills(bool onlyBuffs)
    {
        if (dueBuff() is { } buff)
        {
            MapScr.gI().doUseSkill(buff, false);
            return;
        }
        if (onlyBuffs || isAttackedInVain(charFocus)) return;
        int slot = takeTurn();
        if (slot < 0) slot = slowestDueSlot();
        if (slot < 0) fireCurrentSkill();
        else if (isAura || !MapScr.listSkillFire[slot].isSkillUseAvailableNo()) MapScr.gI().doFireSkill(slot, false);
    }

    bool isTicked(bool[][] sets, int i) => sets?.ElementAtOrDefault(skillSet) is { } ticks && i < ticks.Length && ticks[i];

    Skill dueBuff()
    {
        for (int i = 0; i < MapScr.listSkillBuff?.Length; i++)
        {
            Skill buff = MapScr.listSkillBuff[i];
            bool lacksTarget = buff.isBuffOnOther() && !hasFriendInFocus;
            if (isTicked(MapScr.isAutoSelectSkillBuff, i) && isUsable(buff) && buff.coolDown > 0 && !lacksTarget) return buff;
        }
        return null;
    }

    bool isDue(int slot)
    {
        Skill skill = MapScr.listSkillFire[slot];
        return isTicked(MapScr.isAutoSelectSkill, slot) && isUsable(skill) && !skill.isBuff() && !skill.isRevive();
    }

    /// <summary>The next slot of the rotation; -1 if no later slot has a skill to use.</summary>
    int takeTurn()
    {
        int slots = MapScr.listSkillFire.Length;
        int slot = indexFireTurn;
        while (slot < slots && !isDue(slot)) slot++;
        indexFireTurn = (sbyte)(slot + 1 < slots ? slot + 1 : 0);
        return slot < slots ? slot : -1;
    }

    int slowestDueSlot()
    {
        (int slowest, int longest) = (-1, 0);
        for (int slot = 0; slot < MapScr.listSkillFire.Length; slot++)
            if (isDue(slot) && MapScr.listSkillFire[slot].coolDown > longest) (slowest, longest) = (slot, MapScr.listSkillFire[slot].coolDown);
        return slowest;
    }

    void fireCurrentSkill()
    {
        if (!hasEnemyAsTarget) return;
        bool hasDied = clearFocusMobDie();
        if (!hasDied && (myskill == null || isUsable(myskill))) isPress5 = true;
    }

    public void saveLoadPreviousSkill()
    {
        long now = GameCanvas.getTime();
        if (now - timeLastCheck <= SKILL_CHECK_PAUSE) return;
        timeLastCheck = now;
        if (lastNormalSkill != null && !myskill.isAttack()) choose(lastNormalSkill);
        if (currentFireByShortcut) choose(lastNormalSkill ?? myskill);
        else rememberNormalSkill();
    }

    /// <summary>Remembers the current skill to return to, if it is an attack.</summary>
    public void rememberNormalSkill()
    {
        if (myskill.isAttack()) lastNormalSkill = myskill;
    }

    /// <summary>Selects the last attack skill again: the attack key would do nothing while a buff cools down, or with nobody to revive.</summary>
    void leaveSpentSkill()
    {
        bool isSpent = myskill.isBuff() || (myskill.isRevive() && charFocus is not { isFallen: true });
        if (isSpent && skillPaint == null && lastNormalSkill != null) choose(lastNormalSkill);
    }

    /// <summary>Selects the skill, here and on the server.</summary>
    public void choose(Skill skill)
    {
        myskill = skill;
        if (skill != null) Service.gI().selectSkill(skill.template.id);
    }
}
