namespace Kessar;

// The moment when an attack lands: the targets hit, their marks, and the request to the server.
public partial class Char
{
    /// <summary>The kind of the main target in a request.</summary>
    const int ON_NOBODY = 0, ON_MONSTER = 1, ON_CHAR = 2;

    /// <summary>How far around a monster its neighbours are hit too.</summary>
    const int SPLASH_ACROSS = 100, SPLASH_HEIGHT = 50;

    const int PAINT_EXPLOSION = 62;

    /// <summary>Milliseconds of attacks on a target without a result from the server.</summary>
    const int LONGEST_WITHOUT_RESULT = 2000;

    /// <summary>How much softer a hit sounds than the swing.</summary>
    const float HIT_SOFTER = 0.05f;

    bool hasRoomInHit => listMonsterFocus.Count + vCharFocus.Count < myskill.maxFight;

    public void setAttack()
    {
        if (arr != null && Array.TrueForAll(arr, static arrow => arrow == null)) closeArrow();
        if (me) hitAsPlayer();
        else hitAsReported();
    }

    void hitAsPlayer()
    {
        setListFocusAttack();
        if (myskill.isBuff()) return;
        if (skillPaint != null && hasEnemyAsTarget)
        {
            markHits([.. listMonsterFocus], [.. vCharFocus]);
            int sound = skillPaint.id == PAINT_EXPLOSION ? MySound.S_HIT_EXPLOSION : MySound.sHit;
            foreach (MonsterGame monster in listMonsterFocus) MySound.playSoundArena(sound, MySound.soundMe - HIT_SOFTER, monster.x, monster.y);
        }
        reportHit();
        listMonsterFocus.Clear();
        vCharFocus.Clear();
    }

    void reportHit()
    {
        int type = monsterFocus != null ? ON_MONSTER : charFocus != null ? ON_CHAR : ON_NOBODY;
        clearFocusMobDie();
        if (!isSetAutoSkill || listMonsterFocus.Count + vCharFocus.Count == 0) return;

        isSetAutoSkill = false;
        Service.gI().sendPlayerAttack(listMonsterFocus, vCharFocus, type);
        if ((monsterFocus ?? (mObj)charFocus) is { } enemy) awaitResultOf(enemy);
        (skillPaint, timeSkillPaint, lastTimeUseSkill) = (null, 0, GameCanvas.getTime());
        closeEffSkills();
    }

    /// <summary>Notes an attack on a target. After some without a result, the next one shows whether there will be any.</summary>
    static void awaitResultOf(mObj enemy)
    {
        long now = GameCanvas.getTime(), since = enemy.timeUnheard;
        if (since == 0) enemy.timeUnheard = now;
        else if (now - since > LONGEST_WITHOUT_RESULT) leaveAlone(enemy);
    }

    /// <summary>Lets automatic attacks skip a target for a while, or until an attack on it has a result.</summary>
    static void leaveAlone(mObj enemy)
    {
        if (enemy.timeUnheard == 0) enemy.timeUnheard = GameCanvas.getTime();
        long since = enemy.timeUnheard;
        Attempts.begin(enemy, () => enemy.timeUnheard != since);
    }

    /// <summary>Marks the targets that the server has named for another character's attack, when the first shot arrives.</summary>
    void hitAsReported()
    {
        bool isTold = listAttactMonster != null || listAttackChar != null;
        if (skillPaint == null || !hasTarget() || !isTold) return;
        markHits(listAttactMonster, listAttackChar);
        (listAttactMonster, listAttackChar) = (null, null);
    }

    void markHits(ReadOnlySpan<MonsterGame> monsters, ReadOnlySpan<Char> people)
    {
        initEffPaint(monsters.Length + people.Length);
        for (int i = 0; i < monsters.Length; i++) markHit(i, monsters[i]);
        for (int i = 0; i < people.Length; i++) markHit(monsters.Length + i, people[i]);
    }

    void markHit(int slot, mObj target)
    {
        if (target.isConcealed) return;
        if (ManagerDataGame.getEffect(skillPaint.effId - 1) is { } mark)
            effPaints[slot] = new() { effCharPaint = mark, monster = target as MonsterGame, p = target as Char };
        if (getNameEffHit() is { } name) EffectCharHitObj.addEff(name, (int)target.X(), (int)target.Y() - getHSKillEff(), this);
    }

    public void setListFocusAttack()
    {
        if (!me || myskill == null || myskill.isBuff()) return;
        startBlink();
        if (skillPaint == null || !hasEnemyAsTarget) return;
        listMonsterFocus.Clear();
        vCharFocus.Clear();
        if (isMeCanAttackOtherPlayer(charFocus)) gatherAround(charFocus);
        else if (monsterFocus.isAlive) gatherAround(monsterFocus);
    }

    public void startBlink()
    {
        if (myskill.isBlink() && !myskill.isCooldown()) (isBlinking, timeStartBlink) = (true, GameCanvas.getTime());
    }

    void gatherAround(Char first)
    {
        Area splash = Area.around(first, myskill.dx, myskill.dy);
        add(vCharFocus, first);
        foreach (Char c in MapScr.listCharInMap)
        {
            bool isBystander = c != first && c.isInPlay && splash.holds(c);
            if (isBystander && !isBiThoiMien && isMeCanAttackOtherPlayer(c) && mayAttackNow(c)) add(vCharFocus, c);
        }
        gatherMonsters(splash, null);
    }

    void gatherAround(MonsterGame first)
    {
        add(listMonsterFocus, first);
        gatherMonsters(Area.around(first, classId is C_KIEM or C_KUNAI or C_DAO ? myskill.dx : SPLASH_ACROSS, SPLASH_HEIGHT), first);

        Area splash = Area.around(first, myskill.dx, myskill.dy);
        foreach (Char c in MapScr.listCharInMap)
        {
            bool isEnemy = isHostileTo(c) && mayAttackNow(c);
            if (!isEnemy || !c.isInPlay || !splash.holds(c)) continue;
            add(vCharFocus, c);
            if (isBiThoiMien) return;
        }
    }

    void gatherMonsters(Area splash, MonsterGame except)
    {
        foreach (MonsterGame monster in MapScr.listMob)
            if (monster != except && monster.isAlive && !monster.isAllyOf(tPk) && splash.holds(monster)) add(listMonsterFocus, monster);
    }

    void add<T>(List<T> hits, T target)
    {
        if (hasRoomInHit) hits.Add(target);
    }
}
