namespace Kessar;

// Chooses a monster and a skill, and attacks every few seconds.
public partial class ControllerTestGame
{
    /// <summary>Milliseconds: between two rounds of attack, between two presses of the attack key, and the longest cooldown of a quick skill.</summary>
    const int ROUND = 4000, FIRE_PAUSE = 1000, QUICK = 1000;

    /// <summary>Pixels: how near an NPC must be, how far a plain throw or shot goes, and how high every jump leads.</summary>
    const int EARSHOT_X = 60, EARSHOT_Y = 40, PLAIN_SHOT = 150, JUMP_HEIGHT = 48;

    /// <summary>Skill templates.</summary>
    const int PLAIN_ATTACK = 0, SWORD_CLONE = 67, BARRED_TO_CLONE = 70;

    /// <summary>Monsters that a bot never chooses: a rank, and a template.</summary>
    const int GREAT_BOSS = 3, SLEEPING_BOSS = 202;

    /// <summary>Skips the search for a target on every such tick of the canvas.</summary>
    const int BLIND_TICK = 50;

    public long timeAttack;

    bool isArmed => p.listItemBody?[ItemGame.T_WEAPON] != null;

    public void findFocus()
    {
        p.clearFocusMobDie();
        if (GameCanvas.gameTick % BLIND_TICK == 0) return;

        // The quest comes first.
        if (p.monsterFocus != null || vMob.Count == 0 || hasErrand || isHunting) return;

        p.monsterFocus = Util.rnd(2) == 0
            ? vMob.Where(isEligible).MinBy(monster => Math.Max(Math.Abs(monster.x - p.x), Math.Abs(monster.y - p.y)))
            : vMob.Skip(Util.rnd(vMob.Count)).FirstOrDefault(isEligible);
    }

    static bool isEligible(MonsterGame monster) => !monster.checkDie() && monster.levelBoss != GREAT_BOSS && monster.templateId != SLEEPING_BOSS;

    public void updateUseSkillAuto()
    {
        if (isFindPath || p.listMonsterFocus.Count + p.vCharFocus.Count > 0 || now - timeAttack < ROUND) return;
        timeAttack = now;
        if (!p.isAlive) return;

        if (now - p.lastTimeUseSkill > FIRE_PAUSE && p.monsterFocus != null)
        {
            if (p.clearFocusMobDie()) return;
            (keyPressed5, p.lastTimeUseSkill) = (true, now);
            if (quickAttack() is { } quick)
            {
                doUseSkill(quick);
                return;
            }
        }

        Skill[] choice = [.. readyAttacks().Where(skill => skill.template.id != BARRED_TO_CLONE || p.indexPhanThan != 1)];
        if (choice.Length > 0) doUseSkill(choice[Util.rnd(choice.Length)]);
    }

    /// <summary>Attacks that can be used now, in the order of the class's templates.</summary>
    IEnumerable<Skill> readyAttacks() => p.classChar.skillTemplates
        .Where(template => !template.isLock)
        .Select(template => p.getSkillByTemplateId(template.id))
        .Where(skill => skill.isAttack() && p.MP >= skill.manaUse && !skill.isCooldown());

    Skill quickAttack() => readyAttacks().Where(skill => skill.coolDown is > 0 and < QUICK).MaxBy(skill => skill.coolDown);

    public void doUseSkill(Skill skill)
    {
        if (p.myskill?.template.id != skill.template.id) selectSkill(skill.template.id);
        p.myskill = skill;
        if (skill.template.id == SWORD_CLONE && !skill.isRevive()) doFire();
    }

    public void doFire()
    {
        if (p.statusM == Char.S_DEAD || !isAttack()) return;
        if (p.myskill != null && !p.myskill.isCooldown()) setAttack();
    }

    public bool checkSkillValid() => p.myskill.isLearnt() && p.MP >= p.myskill.manaUse && isArmed;

    /// <summary>Whether an attack would hit now. If not, the bot walks nearer, or addresses its NPC.</summary>
    public bool isAttack()
    {
        if (isWaitChar || p.isLockAttack || isLockKey || p.isBlinking) return false;
        if (p.myskill.isBuff() && p.npcFocus == null) return checkSkillValid();
        if (p.monsterFocus is { } monster) return canHit(monster);
        if (p.npcFocus is not { } npc) return p.itemFocus != null;

        p.turnTo(npc);
        npc.turnTo(p);
        clearKeyHold();
        if (isInEarshot(npc)) talkTo(npc);
        else if (!isFindPath) moveAutoToTarget(npc.x, npc.y);
        return false;
    }

    bool isInEarshot(NpcGame npc) => Math.Abs(p.x - npc.x) < EARSHOT_X && Math.Abs(p.y - npc.y) < EARSHOT_Y;

    bool canHit(MonsterGame monster)
    {
        if (!checkSkillValid() || p.myskill.isRevive() || monster.status < MonsterGame.S_STAND_WAIT) return false;

        p.dir = (sbyte)(p.x < monster.x ? 1 : -1);
        p.vx = 0;
        clearKeyHold();
        if (isInReach(monster)) return true;

        if (isInReach(monster, fromAbove: JUMP_HEIGHT)) jumpToAttack();
        else if (!isFindPath) moveAutoToTarget(monster.x, groundBelow(monster));
        return false;
    }

    /// <summary>The key press is repeated until the jump has brought the monster within reach.</summary>
    void jumpToAttack() => (keyHold[UP], keyPressed5) = (p.statusM == Char.S_STAND, true);

    bool isInReach(MonsterGame monster, int fromAbove = 0)
    {
        (int across, int upAndDown) = (p.getdxSkill(), p.getdySkill());
        if (p.myskill?.template.id == PLAIN_ATTACK && p.aimsAcrossFloors) across = PLAIN_SHOT;
        if (!p.isUseLongRangeWeapon() && monster.getTemplate() is { type: MonsterGame.T_FLY } flier) upAndDown += 2 * flier.rangeMove;
        return Area.around(p, across, upAndDown + fromAbove, upAndDown).holds(monster);
    }

    public void setAttack()
    {
        if (quickAttack() is { } quick && quick != p.myskill)
        {
            p.myskill = quick;
            selectSkill(quick.template.id);
        }
        if (p.myskill.isBuff()) return;
        if (p.myskill.isBlink() && !p.myskill.isCooldown()) (p.isBlinking, p.timeStartBlink) = (true, now);

        if (p.monsterFocus != null && !p.clearFocusMobDie()) sendPlayerAttack([p.monsterFocus], p.vCharFocus, MONSTERS_FIRST);
        p.listMonsterFocus.Clear();
        p.vCharFocus.Clear();
    }
}
