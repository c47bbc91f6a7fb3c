/*
 * Picks the entry that startAt chooses for the player when a menu is opened for a quest. Side
 * quests are matched by name; main quests by the caption due at the current step, or by the known
 * offers if no quest is active. The result is an index in listMenu, or -1, with which startAt goes
 * on as for an ordinary menu.
 */
namespace Kessar;

// Finds the menu entry that the hero's quest needs.
public partial class MenuQor
{
    /// <summary>
    /// The caption must equal the quest's name exactly, unlike the main quest's captions, which are
    /// compared by mText.says.
    /// </summary>
    int findSideQuest() => ManagerDataGame.getTaskPhu(Char.taskFinishPhu) is { } quest ? listMenu.FindIndex(c => c.caption == quest.name) : -1;

    int findMainQuest()
    {
        if (GameCanvas.isLien) return -1;
        // With an active quest the search ends here: if no entry fits its step, the offers of new
        // quests are not tried.
        if (Char.itMe().taskMaint is { } quest) return listMenu.FindIndex(c => isNextStep(quest.taskId, quest.index, c.caption));

        string[] offers = questOffers();
        int found = listMenu.FindIndex(c => offers.Any(offer => mText.says(c.caption, offer)));
        // startAt has emptied nameTask before, so it is filled only when an offer was found.
        if (found >= 0) ChatTaskPopupQor.gI().nameTask = listMenu[found].caption;
        return found;
    }

    static bool isNextStep(int quest, int step, string caption)
    {
        // Quest 7 accepts this caption at any step, besides the one from stepCaption.
        if (quest == 7 && mText.says(caption, mText.TASK_15)) return true;
        // A step without a caption gives null and matches no entry.
        return stepCaption(quest, step) is { } wanted && mText.says(caption, wanted);
    }

    /// <summary>
    /// The first matching arm wins, so the finishing steps must stay above the general ones: quest
    /// 1 gives FINISH_TASK at step 5 but TASK_3 at step 2. Steps 1 to 4 of quest 8 give a caption
    /// only while the NPC of that step is targeted, otherwise null.
    /// </summary>
    static string stepCaption(int quest, int step) => (quest, step) switch
    {
        (0, 6) or (1, 5) or (7, 16) or (8 or 13, 5) or (3 or 6 or 12 or 15 or 39 or 40, 4)
            or (4 or 9 or 10 or 14 or 16 or 18 or 21 or 25 or 28 or 30 or 31 or 33 or 37 or 38 or 41, 3)
            or (2 or 5 or 11 or 17 or 19 or 20 or 22 or 23 or 24 or 26 or 27 or 29 or 32 or 34 or 35 or 36 or 42, 2) => mText.FINISH_TASK,
        (0, _) => mText.noiChuyen,
        (1, _) => mText.TASK_3,
        (3, 0) => mText.giaoDich,
        (8, 1) when isFocused(9) => mText.noiChuyen,
        (8, 2) when isFocused(10) => mText.noiChuyen,
        (8, 3) when isFocused(11) => mText.noiChuyen,
        (8, 4) when isFocused(40) => mText.noiChuyen,
        (13, 1) => mText.GO_IN_1,
        (17, 1) => mText.LET_GO,
        (23, 1) => mText.GET_KEY,
        (32, 1) => mText.GET_XaBeng,
        _ => null,
    };

    /// <summary>
    /// False as well when no NPC is targeted, because null never equals an id.
    /// </summary>
    static bool isFocused(int npcTemplateId) => Char.itMe().npcFocus?.template.npcTemplateId == npcTemplateId;

    /// <summary>The entries with which NPCs offer a main quest.</summary>
    internal static string[] questOffers() =>
    [
        mText.TASK_1, mText.TASK_3, mText.TASK_5, mText.TASK_7, mText.TASK_9, mText.TASK_11, mText.TASK_13, mText.TASK_15, mText.TASK_17,
        mText.TASK_19, mText.TASK_21, mText.TASK_23, mText.TASK_25, mText.TASK_27, mText.TASK_29, mText.TASK_31, mText.TASK_33, mText.TASK_35,
        mText.TASK_37, mText.TASK_39, mText.TASK_41, mText.TASK_43, mText.TASK_45, mText.TASK_47, mText.TASK_49, mText.TASK_51, mText.TASK_53,
        mText.TASK_55, mText.TASK_57, mText.TASK_59, mText.TASK_61, mText.TASK_63, mText.TASK_65, mText.TASK_67, mText.TASK_69, mText.TASK_71,
        mText.TASK_73, mText.TASK_75, mText.TASK_77, mText.TASK_79, mText.TASK_81, mText.TASK_83, mText.TASK_85,
    ];
}
