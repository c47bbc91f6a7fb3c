/*
 * Keeps p.taskMaint in line with the server's quest messages and uses it to answer NPCs. A menu
 * from the server becomes a list of commands for startAt, which looks for the caption that
 * wantedEntry gives for the current quest and step, and clickButton sends its index. Offers go to
 * startChatTask instead, which accepts through getTask. The menu handlers and npcOffered act only
 * while p.npcFocus is set.
 */
namespace Kessar;

// The main quest as the server sends it, and the bot's answers to NPCs.
public partial class ControllerTestGame
{
    /// <summary>Ticks for which the game's quest row flashes.</summary>
    const int FLASH_TAKEN = 150, FLASH_STEPPED = 100, FLASH_COUNTED = 50;

    /// <summary>(-1, -1) without a quest.</summary>
    (int quest, int step) questStep => p.taskMaint is { } task ? (task.taskId, task.index) : (-1, -1);

    void questTaken(Message m)
    {
        GameCanvas.taskTick = FLASH_TAKEN;
        p.taskMaint = GlobalMessage.readQuest(m.reader(), isSide: false);
    }

    void questStepped()
    {
        if (p.taskMaint is not { } task) return;
        GameCanvas.taskTick = FLASH_STEPPED;
        task.count = 0;
        task.index++;
        NpcGame.clearEffTask();
    }

    void questCounted(Message m)
    {
        GameCanvas.taskTick = FLASH_COUNTED;
        // Without a quest the right side is not evaluated, so the count stays unread; nothing is
        // read after it.
        p.taskMaint?.count = m.reader().readShort();
        if (p.npcFocus != null) NpcGame.clearEffTask();
    }

    void questFinished()
    {
        p.ctaskId++;
        clearTask();
    }

    void clearTask()
    {
        p.dropTask();
        NpcGame.clearEffTask();
    }

    /// <summary>The server's entries come before the NPC's own.</summary>
    void npcMenuOpened(Message m)
    {
        ReaderQor r = m.reader();
        clearKeyHold();
        List<string> captions = [];
        while (r.available() > 0)
        {
            captions.Add(r.readUTF());
            r.readByte(); // icon
        }
        if (p.npcFocus is not { } npc) return;

        // The order matters, since clickButton sends the position in this joined list.
        captions.AddRange(npc.template.menu.Select(entry => entry[0]));
        startAt(captions.ConvertAll(caption => new CommandGame(caption, this, CanvasAction.CHOOSE_ENTRY)));
    }

    void npcOffered(Message m)
    {
        int templateId = m.reader().readShort();
        // An offer from an NPC other than the focused one is ignored.
        if (p.npcFocus is not { } npc || npc.template.npcTemplateId != templateId) return;
        m.reader().readUTF(); // the NPC's words
        startChatTask(GlobalMessage.readTexts(m.reader()), npc);
    }

    /// <summary>Reads the form in which the server sends the whole menu.</summary>
    void npcMenuWithChoicesOpened(Message m)
    {
        List<CommandGame> commands = GlobalMessage.readOpenCommands(m.reader());
        if (p.npcFocus != null) startAt(commands);
    }

    public void startAt(List<CommandGame> menuItems)
    {
        // Without a quest any offer will do. With one, only the step's entry counts; if there is
        // none, the list is empty, nothing matches and the wait ends.
        string[] wanted = p.taskMaint == null ? MenuQor.questOffers() : wantedEntry() is { } next ? [next] : [];
        int index = menuItems.FindIndex(entry => wanted.Any(text => mText.says(entry.caption, text)));
        if (index >= 0) clickButton(index);
        else CloseWait();
    }

    /// <summary>
    /// The arms are tried from the top, so (0, 6) finishes the quest before (0, _) can match. No
    /// quest, (-1, -1), gives null.
    /// </summary>
    string wantedEntry() => questStep switch
    {
        (0, 6) or (1, 5) or (7, 16) or (17, 2) => mText.FINISH_TASK,
        (3 or 6 or 8 or 12 or 13 or 15, 4) => mText.FINISH_TASK,
        (4 or 9 or 10 or 14 or 16 or 18 or 21 or 25 or 28 or 30 or 31 or 33 or 37 or 38, 3) => mText.FINISH_TASK,
        (2 or 5 or 11 or 19 or 20 or 22 or 23 or 24 or 26 or 27 or 29 or 32 or 34 or 35 or 36, 2) => mText.FINISH_TASK,
        (0, _) or (8, 1 or 2 or 3) => mText.noiChuyen,
        (1, _) => mText.TASK_3,
        (3, 0) => mText.giaoDich,
        (7, 1 or 6 or 11) => mText.TASK_15,
        (13, 1) => mText.GO_IN_1,
        (17, 1) => mText.LET_GO,
        _ => null,
    };

    /// <summary>Accepts an offer, whatever its language.</summary>
    public void startChatTask(string[] menu, NpcGame npc)
    {
        int index = Array.FindIndex(menu, answer => mText.says(answer, mText.nhan));
        // The -1 makes getTask leave out the option byte.
        if (index >= 0) getTask(npc.template.npcTemplateId, index, -1);
    }

    /// <summary>
    /// Needs p.npcFocus; the menu handlers check it before they call startAt.
    /// </summary>
    public void clickButton(int index) => menu(p.npcFocus.template.npcTemplateId, index, 0);

    public void performAction(int idAction, mObjectQor p)
    {
        if (idAction == CanvasAction.CHOOSE_ENTRY) clickButton(MenuQor.gI().index);
    }
}
