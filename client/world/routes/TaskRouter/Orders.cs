namespace Kessar;

// Daily and boss quests: to their monsters, and back to the NPC who gave them.
sealed partial class TaskRouter
{
    const int ORDER_GIVER = NpcGame.DAU_TRUONG;

    /// <summary>The NPC's menus, and the choices in them.</summary>
    const int MENU_DAILY = 0, MENU_BOSS = 1, HAND_IN = 2, GO_THERE = 3;

    /// <summary>The largest distance from the NPC at which a walk there ends.</summary>
    const int BESIDE = 2 * TILE;

    bool isDailyOrBoss => order?.taskId is TaskOrderGame.TASK_DAY or TaskOrderGame.TASK_BOSS;

    static bool isBeside(NpcGame giver) => giver != null && Char.itMe().distanceTo(giver) <= BESIDE;

    bool applyOrderRules()
    {
        map = order.mapId;
        if (!isDailyOrBoss) return false;
        NpcGame giver = MapScr.getNpc(ORDER_GIVER);
        if (order.isDone) return returnTo(giver);

        npc = NOBODY;
        screen.isCompleteTask = false;
        if (order.taskId == TaskOrderGame.TASK_BOSS || map == here) return false;
        if (at == (30, 1) && here is not (1 or 27 or 72) && MapScr.isClickTaskMain) return handOver(mText.quayVeGap);
        if (isBeside(giver)) return ask(GO_THERE);
        if (giver != null) (map, npc) = (here, ORDER_GIVER);
        return false;
    }

    bool returnTo(NpcGame giver)
    {
        if (isBeside(giver)) return ask(HAND_IN);
        screen.isCompleteTask = true;
        npc = ORDER_GIVER;
        if (giver != null) map = here;
        else if (me.classMainID != 0) map = QuestTables.schoolOf(me.classMainID).town;
        return false;
    }

    /// <summary>Sends a menu choice to the giver of the orders. After a refusal only the player repeats it.</summary>
    bool ask(int choice)
    {
        screen.makeWay();
        Service.gI().menu(ORDER_GIVER, MENU_DAILY, choice);
        screen.clearImgAuto();
        return true;
    }

    /// <summary>Talks to the giver of the orders at the end of the walk.</summary>
    public static void speakWhenBeside(MapScr screen)
    {
        Char me = Char.itMe();
        if (me.isMoveAutoToTarget || me.statusM != Char.S_STAND || !isBeside(MapScr.getNpc(ORDER_GIVER))) return;
        if (screen.taskOrder is not { taskId: TaskOrderGame.TASK_DAY or TaskOrderGame.TASK_BOSS } order) return;
        bool isDaily = order.taskId == TaskOrderGame.TASK_DAY;
        screen.makeWay();
        if (screen.isCompleteTask)
        {
            Service.gI().menu(ORDER_GIVER, isDaily ? MENU_DAILY : MENU_BOSS, HAND_IN);
            screen.clearImgAuto();
        }
        else if (isDaily) Service.gI().menu(ORDER_GIVER, MENU_DAILY, GO_THERE);
        screen.isClickNpc = false;
    }
}
