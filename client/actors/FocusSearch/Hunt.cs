namespace Kessar;

// Auto-play hunts monsters on the whole map. In battle the rules choose between them and other targets.
public partial class FocusSearch
{
    const int FARTHEST = 10000;

    /// <summary>The leap to a monster that the item of auto-play allows: its effect, and the milliseconds between two.</summary>
    const int LEAP_EFFECT = 141, LEAP_PAUSE = 500;

    static bool isWanted(MonsterGame m) => MapScr.huntedKind == MapScr.ANY_KIND || MapScr.huntedKind == m.templateId;

    /// <summary>Auto-play hunts bosses only if it was started for one, and then nothing else.</summary>
    bool isOfRank(MonsterGame m)
    {
        if (isInBattle) return !m.isPillar;
        return MapScr.isAtkBoss ? m.isBossRank : !m.isBossRank && !m.isLurker;
    }

    bool isPrey(MonsterGame m) => isWanted(m) && m.hp > 0 && isEnemy(m) && !m.isLurking && isOfRank(m);

    /// <summary>In battle, auto-play searches the whole map only while no monster is its target.</summary>
    bool takesWholeMap => isInBattle && isAuto && me.monsterFocus == null;

    float lineTo(mObj o) => System.Numerics.Vector2.Distance(new(me.x, me.y), new(o.X(), o.Y()));

    /// <summary>Selects the nearest monster. The current one is replaced only on the way to it.</summary>
    void hunt()
    {
        MonsterGame present = me.monsterFocus;
        if (present != null && !isWanted(present)) me.monsterFocus = present = null;
        if (present != null && me.statusM != Char.S_RUN) return;

        MonsterGame prey = nearestPrey(present);
        if (prey == present)
        {
            if (prey == null) forgetKind();
            return;
        }
        me.target = prey;
        if (present != null) me.stopFindPath();
        else if (mayLeap()) leapTo(prey);
    }

    MonsterGame nearestPrey(MonsterGame present)
    {
        (MonsterGame prey, float distance) = (present, present == null ? FARTHEST : lineTo(present));
        foreach (MonsterGame m in MapScr.listMob)
            if (isPrey(m) && lineTo(m) < distance) (prey, distance) = (m, lineTo(m));
        return prey;
    }

    /// <summary>Forgets the hunted kind if there is none of it on this map, unless the hero is only passing through.</summary>
    void forgetKind()
    {
        bool isPassing = MapScr.isClickTaskMain || MapPopupQor.gI().isRunGoBack || MapScr.isCalledAway || GameCanvas.isLoading;
        bool isToCome = MapScr.listMob.Exists(m => isWanted(m) && (MapScr.isAtkBoss || isOfRank(m)));
        if (!isPassing && !isToCome) MapScr.forgetHuntedKind();
    }

    bool mayLeap()
    {
        bool isInMatch = LoadMapgame.mapID is >= 99 and <= 103 || MapScr.timeTiThi >= 1;
        bool isRested = GameCanvas.getTime() - MapScr.lastAutoMove >= LEAP_PAUSE;
        return MapScr.isUseItemAuto && !me.isFallen && !me.isLockMove && !isInMatch && isRested;
    }

    void leapTo(MonsterGame m)
    {
        SmallEff.addEffect(LEAP_EFFECT, me.x, me.y, 1);
        (me.x, me.y) = (m.xFirst, m.yFirst);
        (me.cxSend, me.cySend) = (m.xFirst, m.yFirst);
        me.setStatus(Char.S_FALL);
        Service.gI().sendAttackMonsterFast(m.id);
        MapScr.lastAutoMove = GameCanvas.getTime();
    }
}
