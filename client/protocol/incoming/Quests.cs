namespace Kessar;

// The steps of the main quest and of the side quest.
public partial class GlobalMessage
{
    /// <summary>Marks above the hero.</summary>
    const int NEW_STEP = 21, LAST_STEP = 61;

    /// <summary>Start values of the quest panel's countdown.</summary>
    const int TICKS_TAKEN = 150, TICKS_STEPPED = 100, TICKS_COUNTED = 50;

    /// <summary>The first quests, and their steps at which guidance to the next one starts automatically.</summary>
    static readonly Dictionary<int, int[]> guidedSteps = new()
    {
        [2] = [2], [3] = [3, 4], [4] = [2, 3], [5] = [2], [6] = [1, 2, 3, 4], [10] = [1, 2, 3], [14] = [2, 3], [16] = [2, 3],
        [17] = [2], [18] = [2, 3], [19] = [2], [20] = [2], [21] = [2, 3], [22] = [2], [25] = [2, 3], [26] = [2], [27] = [2],
        [28] = [2, 3], [29] = [2],
    };

    static void questTaken(Message m)
    {
        GameCanvas.taskTick = TICKS_TAKEN;
        Char.itMe().taskMaint = readQuest(m.reader(), isSide: false);
        Char.itMe().callEffTask(NEW_STEP);
        if (Char.itMe().npcFocus != null) NpcGame.clearEffTask();
        MapScr.gI().goOnSoon();
    }

    /// <summary>Reads a quest. Steps whose counts are missing have none; a side quest has the number of counts before them.</summary>
    internal static TaskGame readQuest(ReaderQor r, bool isSide)
    {
        short taskId = r.readShort();
        int step = r.readByte();
        string name = r.readUTF();
        string detail = r.readUTF();
        string[] steps = Array.ConvertAll(readTexts(r), text => text == "" ? null : text);
        short count = r.readShort();
        if (isSide) r.readByte();
        short[] counts = new short[steps.Length];
        for (int i = 0; i < counts.Length; i++) counts[i] = r.available() > 0 ? r.readShort() : (short)-1;
        return new(taskId, step, name, detail, steps, counts, count);
    }

    static void questStepped(Message m)
    {
        Char me = Char.itMe();
        if (me.taskMaint is not { } quest) return;
        int last = quest.subNames.Length - 1;
        quest.index = Math.Min(quest.index + 1, last);
        quest.count = 0;
        bool isHuntOver = !MapScr.isClickTaskPhu && !MapScr.isClickTaskOrder;
        if (isHuntOver) MapScr.questPrey = null;

        GameCanvas.taskTick = TICKS_STEPPED;
        if (quest.index > 1) me.npcFocus?.chatPopup = null;
        me.callEffTask(quest.index < last ? NEW_STEP : LAST_STEP);
        NpcGame.clearEffTask();
        MapScr.gI().goOnSoon();
        guide(quest);
    }

    /// <summary>Helps the player at some steps of the first quests.</summary>
    static void guide(TaskGame quest)
    {
        const int WEAPON_QUEST = 2, FOOD_QUEST = 3, POINTS_QUEST = 9;
        switch (quest)
        {
            // Usually guidance resumes at the end of the lesson; here if there was none, or if it ended before the weapon arrived.
            case { taskId: WEAPON_QUEST, index: 1 } when GameCanvas.currentDlg == null && GameCanvas.currentPop == null:
                MapScr.gI().goOnFromHere();
                break;
            case { taskId: FOOD_QUEST, index: 1 }:
                GameCanvas.closeTaskUI();
                break;
            case { taskId: POINTS_QUEST, index: 2 }:
                BagPopupQor.gI().clickTab(BagPopupQor.TAB_POTENTIAL);
                break;
            case { taskId: POINTS_QUEST, index: 3 }:
                BagPopupQor.gI().closePopup();
                goOn();
                break;
            case var _ when guidedSteps.GetValueOrDefault(quest.taskId, []).Contains(quest.index):
                goOn();
                break;
        }
    }

    /// <summary>Progress of a quest starts guidance if its row is ticked, or if no quest row is.</summary>
    static bool mayLead(bool isTicked) => isTicked || !MapScr.isTaskRoute;

    /// <summary>Starts guidance to the next step. The main quest's row takes over from auto-play, so that the hero can leave the map.</summary>
    static void goOn()
    {
        if (!mayLead(MapScr.isClickTaskMain)) return;
        if (MapScr.isLeftToAutoPlay) MapScr.lead = Lead.MainRow;
        Char.itMe().isMoveAutoToTarget = false;
        MapScr.endAutoPlay();
        MapScr.gI().clickTaskAuto(null, true);
    }

    static void questFinished(Message m)
    {
        Char.itMe().ctaskId++;
        Char.itMe().tellHandedOver();
        Char.itMe().clearTask();
        MapScr.gI().goOnSoon();
    }

    static void questDropped(Message m)
    {
        if (Char.itMe().taskMaint != null) InfoMeObj.addInfo(mText.huyNhiemVu);
        Char.itMe().clearTask();
    }

    static void questCounted(Message m)
    {
        GameCanvas.taskTick = TICKS_COUNTED;
        if (Char.itMe().taskMaint is not { } quest) return;
        quest.count = m.reader().readShort();
        if (Char.itMe().npcFocus != null) NpcGame.clearEffTask();
        if (quest is { taskId: 14, index: 1 } && mayLead(MapScr.isClickTaskMain)) MapScr.gI().clickTaskAuto(null, true);
    }

    static void sideQuestTaken(Message m)
    {
        Char.taskPhu = readQuest(m.reader(), isSide: true);
        Char.taskFinishPhu = Char.taskPhu.taskId;
        MapScr.gI().goOnSoon();
    }

    static void sideQuestStepped(Message m)
    {
        if (Char.taskPhu is not { } quest) return;
        m.reader().readShort();
        quest.index = m.reader().readByte();
        quest.count = 0;

        GameCanvas.taskTick = TICKS_STEPPED;
        Char.itMe().callEffTask(quest.index < quest.subNames.Length - 1 ? NEW_STEP : LAST_STEP);
        NpcGame.clearEffTask();
        bool isJustTaken = quest.index == 0;
        if (!isJustTaken && !mayLead(MapScr.isClickTaskPhu)) return;
        // The hero may be walking to the next monster.
        Char.itMe().isMoveAutoToTarget = false;
        MapScr.gI().clickTask(MapScr.SIDE_ROW, null);
    }

    static void sideQuestCounted(Message m)
    {
        GameCanvas.taskTick = TICKS_COUNTED;
        Char.taskPhu?.count = m.reader().readShort();
        if (Char.itMe().npcFocus != null) NpcGame.clearEffTask();
    }

    static void sideQuestFinished(Message m)
    {
        Char.taskFinishPhu = m.reader().readByte();
        Char.itMe().clearTaskPhu();
        // The row now shows the next side quest, which the player has not chosen.
        if (MapScr.isClickTaskPhu) MapScr.gI().clearImgAuto();
    }
}
