namespace Kessar;

// Chooses the next action of an idle bot, as a click on the quest row does for a player.
public partial class ControllerTestGame
{
    /// <summary>Pixels between the end of a path and its exit, at most.</summary>
    const int DOORSTEP = 2 * size;

    /// <summary>Idle steps, on average, until a bot leaves a map: some two minutes.</summary>
    const int PATIENCE = 600;

    bool isIdle => countTest != 0 && !isFindPath && !isAutoTask && !isWaitChar && !isLockKey && !keyPressed5 && p.statusM == Char.S_STAND;

    /// <summary>The quest leads to another map or to an NPC; the monsters on the way are ignored.</summary>
    bool hasErrand => (getTaskMapId() is >= 0 and var map && map != mapID) || getNpc(getTaskNpcId()) != null;

    /// <summary>A bot that is free to roam leaves a map without monsters at once, and any other sooner or later.</summary>
    bool isRestless => vMob.Count == 0 || Util.rnd(PATIENCE) == 0;

    bool isHunting => !isOnBreak && QuestTables.prey.ContainsKey(questStep);

    void followQuest()
    {
        if (!isIdle || stepIntoExit()) return;

        cleanFindPath();
        if (hasErrand) runErrand();
        else if (isHunting) hunt();
        else if (isRestless && vGo.Count > 0) headForExit(vGo[Util.rnd(vGo.Count)]);
    }

    void runErrand()
    {
        p.monsterFocus = null;
        if (getNpc(getTaskNpcId()) is { } npc && isInEarshot(npc)) address(npc);
        else clickTaskAuto();
    }

    void hunt()
    {
        if (p.monsterFocus is { } monster && isPrey(monster)) return;
        p.target = getTaskMob();
    }

    /// <summary>A path ends up to half a tile short of its goal, and an exit takes only a character that moves inside it.</summary>
    bool stepIntoExit()
    {
        if (exitAimedAt is not { } exit || !new Area(exit.minX - DOORSTEP, exit.minY, exit.maxX + DOORSTEP, exit.maxY).holds(p)) return false;
        hold(p.x < (exit.minX + exit.maxX) / 2 ? 1 : -1);
        return true;
    }
}
