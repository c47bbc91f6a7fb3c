/*
 * Turns the main quest or the orders into a flat list of placed and coloured text rows. A log
 * serves one reading: make it, call addMainQuest or addOrders, then take rows and yLast. The add
 * methods share y, which moves down as rows are appended, and isNextListed, which decides the
 * colour of the steps still open. stateOf sums up the underlying data, so that a caller can tell
 * when to read again.
 */
namespace Kessar;

/// <summary>The rows of a page of the quest log.</summary>
class QuestLog(int width, int top)
{
    const int ROW = 12, GAP = 4, HINT_WIDTH = 150;
    const int TITLE = 0x933B15, DONE = 0xCC8B27, DONE_COUNT = 0xFA665A, NEXT = 0x9C7A00, LATER = 0xA39676;

    // The questions in this quest are steps without names, which are not listed.
    const int QUIZ_QUEST = 7;

    /// <summary>
    /// Stands in a quest's counts for a step that has no amount to reach.
    /// </summary>
    const int NO_COUNT = -1;

    public readonly List<TextInfo> rows = [];

    // The next step has been listed: later ones are pale.
    bool isNextListed;

    /// <summary>
    /// Starts one row too high because add moves down before it writes: with top 11, y goes from -1
    /// to 11 for the first row.
    /// </summary>
    int y = top - ROW;

    /// <summary>
    /// Includes a GAP added after the last row, as happens when the list ends with an order.
    /// </summary>
    public int yLast => y;

    /// <summary>A checksum of what a page shows: the main quest (0) or the orders (1).</summary>
    public static int stateOf(int page)
    {
        if (page == 0)
        {
            TaskGame quest = Char.itMe().taskMaint;
            // The map and NPC ids are included because the hint shown without a quest is made from
            // them.
            return StateWatch.sum(page, quest?.taskId ?? -1, quest?.index ?? 0, quest?.count ?? 0, MapScr.gI().getTaskMapId(), MapScr.gI().getTaskNpcId());
        }
        int state = StateWatch.sum(page, MapScr.typeba, StateWatch.sum(MapScr.taskOrders));
        // Adds the counts one by one, so that progress within an order changes the sum.
        foreach (TaskOrderGame order in MapScr.taskOrders) state = StateWatch.sum(state, order.count);
        return state;
    }

    public void addOrders()
    {
        foreach (TaskOrderGame order in MapScr.taskOrders)
        {
            add(order.name, mUILib.TAHOMA_BORDER);
            if (order.taskId == TaskOrderGame.TASK_SUKIEN4) addWords(mText.KILLBOSS3);
            else if (order.count == order.maxCount) addWords(progress(order));
            else add(progress(order), mUILib.tahoma_7_yellow, NEXT);
            addWords(MyFontLib.splitFontArrayTahoma(order.description, width - 45));
            y += GAP;
        }
        // Any other typeba, such as 0, adds nothing; entry 0 is the line above the chosen one.
        if (MapScr.typeba >= 1 && MapScr.typeba < mText.LIST_TASK.Length) addWords(mText.LIST_TASK[0], mText.LIST_TASK[MapScr.typeba]);
    }

    static string progress(TaskOrderGame order)
    {
        // An unknown monster leaves only the space, since a null name adds no text.
        string monster = " " + ManagerDataGame.listMonsterTemplate.ElementAtOrDefault(order.killId)?.name;
        string deed = order.taskId switch
        {
            TaskOrderGame.TASK_DAY or TaskOrderGame.TASK_SUKIEN1 => mText.KILL + monster,
            TaskOrderGame.TASK_BOSS => mText.KILLBOSS + monster,
            TaskOrderGame.TASK_SUKIEN2 => mText.KILLBOSS1 + monster,
            TaskOrderGame.TASK_SUKIEN3 => mText.KILLBOSS2 + monster,
            TaskOrderGame.TASK_GIOITHIEU => mText.GIOITHIEU,
            _ => "",
        };
        return $"{deed} {order.count}/{order.maxCount}";
    }

    public void addMainQuest(Char hero)
    {
        if (hero.taskMaint is not { } quest)
        {
            if (hint() is { } words) addWords(MyFontLib.splitFontArrayTahoma(words, HINT_WIDTH));
            return;
        }
        foreach (string line in quest.names) add(line, mUILib.TAHOMA_NEW, TITLE, indent: 5);
        string lastName = "";
        for (int step = 0; step < quest.subNames.Length; step++)
        {
            string name = quest.subNames[step];
            lastName = name ?? lastName;
            // A step without a name borrows the last one given, and is listed only if it is not
            // done. With names A, null, null and index 2, step 1 is skipped and step 2 appears as
            // "- A".
            if (name != null) addStep(quest, step, "- " + name);
            else if (quest.taskId != QUIZ_QUEST && step >= quest.index) addOpenStep("- " + lastName);
        }
        y += GAP;
        addWords(quest.details);
    }

    void addStep(TaskGame quest, int step, string name)
    {
        int needed = quest.counts[step];
        if (step < quest.index)
        {
            add(name, mUILib.TAHOMA_NEW, DONE);
            // quest.count belongs to the current step, so a finished one shows its full amount, as
            // in 5/5. The row is added directly, which keeps it on the line of the name.
            if (needed != NO_COUNT) rows.Add(new($" {needed}/{needed}", mUILib.TAHOMA_WHITE, DONE_COUNT, 0, y, true));
        }
        else if (needed == NO_COUNT) addOpenStep(name);
        else if (step > quest.index) addOpenStep($"{name} 0/{needed}");
        else
        {
            add($"{name} {quest.count}/{needed}", mUILib.TAHOMA_NEW);
            // A current step whose count is full leaves the flag as it was. At 5/5 the following
            // step can therefore still get the NEXT colour, and the one after it is pale.
            isNextListed |= quest.count != needed;
        }
    }

    void addOpenStep(string text)
    {
        // The colour is picked before the flag is set, so the first open step gets NEXT and those
        // after it LATER.
        add(text, mUILib.TAHOMA_NEW, isNextListed ? LATER : NEXT);
        isNextListed = true;
    }

    // Where to get the next quest; null if that is unknown.
    static string hint()
    {
        (int map, int npc) = (MapScr.gI().getTaskMapId(), MapScr.gI().getTaskNpcId());
        // Tested first, so it takes precedence over the class choice and over the check for
        // negative ids.
        if (map == MapScr.NO_QUEST || npc == MapScr.NO_QUEST) return mText.DES_TASK[3];
        if (MapScr.isChoosingClass) return mText.TASK_INPUT_CLASS;
        if (map < 0 || npc < 0) return null;
        string giver = ManagerDataGame.listNpcTemplate.ElementAtOrDefault(npc)?.name;
        return mText.DES_TASK[0] + giver + mText.DES_TASK[1] + LoadMapgame.nameOfMap(map) + mText.DES_TASK[2];
    }

    void addWords(params string[] lines)
    {
        foreach (string line in lines) add(line, mUILib.TAHOMA_WHITE, Colors.ink);
    }

    void add(string text, sbyte font, int color = 0, int indent = 10)
    {
        y += ROW;
        // Positions count from the centre: with a width of 180, an indent of 10 gives x = -80.
        rows.Add(new(text, font, color, indent - width / 2, y, false));
    }
}
