namespace Kessar;

// Dialogues with NPCs, and menus and questions that the server composes.
public partial class GlobalMessage
{
    /// <summary>Instead of one icon for all entries: each has its own.</summary>
    const int OWN_ICONS = 254;

    static CommandGame command(string caption, int action, mObjectQor p, int icon) =>
        new(caption, GameCanvas.instance, action, p) { iconMenu = (sbyte)icon };

    /// <summary>Creates an entry of an NPC's menu. The texts after the first are those of the menu that it opens.</summary>
    static CommandGame openCommand(string[] texts, sbyte[] icons) => command(texts[0], CanvasAction.CHOOSE_OPEN, new(texts, icons), icons[0]);

    static IEnumerable<CommandGame> ownCommands(NpcGame npc) => npc.template.menu.Zip(npc.template.icon, openCommand);

    /// <summary>Reads entries that the server adds, each with its texts and icons, up to a damaged one.</summary>
    internal static List<CommandGame> readOpenCommands(ReaderQor r)
    {
        List<CommandGame> commands = [];
        try
        {
            for (int n = r.readByte(); n > 0; n--)
            {
                (string text, sbyte icon)[] entry = new (string, sbyte)[r.checkCount(r.readByte(), 3)];
                for (int i = 0; i < entry.Length; i++) entry[i] = (r.readUTF(), r.readByte());
                commands.Add(openCommand(Array.ConvertAll(entry, e => e.text), Array.ConvertAll(entry, e => e.icon)));
            }
        }
        catch (Exception e) when (e is EndOfStreamException or IndexOutOfRangeException)
        {
            Out.printError(e);
        }
        return commands;
    }

    static void clearInput()
    {
        InfoDialog.hide();
        GameCanvas.clearKeyMove();
        GameCanvas.clearKeyPressed();
    }

    /// <summary>Called when an NPC has answered. A key press that still waits would address the NPC again.</summary>
    internal static void endWait()
    {
        GameCanvas.clearKeyPressed();
        MapScr.CloseWait();
    }

    /// <summary>The targeted NPC if it is of that kind; messages from others are ignored.</summary>
    static NpcGame focusedNpc(int templateId) => Char.itMe().npcFocus is { } npc && npc.template.npcTemplateId == templateId ? npc : null;

    static void windowOpened(Message m)
    {
        int code = m.reader().readByte();

        if (code == ItemGame.U_MUA_VAT_PHAM) openWindow(GianHangPopupQor.gI().openUnnamed);
        else openWindow(() => MapScr.gI().openPopup(code));
    }

    static void menuOpened(Message m)
    {
        ReaderQor r = m.reader();
        string alert = r.readUTF();
        List<CommandGame> commands = [];
        for (int n = r.readByte(); n > 0; n--) commands.Add(new(r.readUTF(), GameCanvas.instance, CanvasAction.CHOOSE_ID, new(r.readShort())));

        endWait();
        // A menu chooses its only entry automatically. With a text, the player has to answer.
        News.showWindow(nameof(menuOpened), () =>
        {
            if (alert == "") MenuQor.gI().startAt(commands, 3);
            else AlertPopupQor.gI().showAlert(null, alert, true, commands);
        });
    }

    static void npcMenuOpened(Message m)
    {
        ReaderQor r = m.reader();
        List<CommandGame> commands = [];
        while (r.available() > 0) commands.Add(command(r.readUTF(), CanvasAction.CHOOSE_ENTRY, null, r.readByte()));

        clearInput();
        openWindow(() =>
        {
            GameCanvas.currentPop?.close();
            if (Char.itMe().npcFocus is { } npc) MenuQor.gI().startAt([.. commands, .. ownCommands(npc)], 3, true, true);
        });
    }

    static void npcMenuWithChoicesOpened(Message m)
    {
        ReaderQor r = m.reader();
        List<CommandGame> commands = readOpenCommands(r);
        bool isNpc = r.available() > 0 && r.readBool();
        bool isSideQuest = r.available() > 0 && r.readBool();

        clearInput();
        // A quest route that requested the smith's menu may have opened the smith's lesson meanwhile.
        if (GameCanvas.currentPop is UpgradePopupQor) return;
        if (Char.itMe().npcFocus != null) openWindow(() => MenuQor.gI().startAt(commands, 3, isNpc, true, isSideQuest));
    }

    /// <summary>Opens an NPC's menu with the server's entries after its own.</summary>
    static void npcMenuExtended(Message m)
    {
        List<CommandGame> commands = readOpenCommands(m.reader());
        bool isNpc = m.reader().available() > 0 && m.reader().readBool();

        clearInput();
        if (Char.itMe().npcFocus is { } npc) openWindow(() => MenuQor.gI().startAt([.. ownCommands(npc), .. commands], 3, isNpc, true));
    }

    static void npcAsked(Message m)
    {
        ReaderQor r = m.reader();
        int icon = r.readUnsignedByte();
        string text = r.readUTF();
        List<CommandGame> commands = [];
        while (r.available() > 0) commands.Add(command(r.readUTF(), CanvasAction.CHOOSE_ANSWER, null, icon == OWN_ICONS ? r.readByte() : icon));

        InfoDialog.hide();
        endWait();
        if (text == "")
        {
            News.showWindow(nameof(npcAsked), () => MenuQor.gI().startAt(commands, 3, true, true));
            return;
        }
        if (Char.itMe().npcFocus == null) Char.itMe().findFocusNpc();
        News.showWindow(nameof(npcAsked), () => NpcPopupYNQor.gI().start(text, commands, Char.itMe().npcFocus));
    }

    static void npcSpoke(Message m)
    {
        const int IN_BUBBLE = 1, TICKS = 1000;
        int templateId = m.reader().readShort();
        int kind = m.reader().readByte();
        string text = m.reader().readUTF();
        bool isError = m.reader().available() > 0 && m.reader().readBool();

        if (focusedNpc(templateId) is not { } npc) return;

        if (kind == IN_BUBBLE)
        {
            ChatPopupEff.addChatPopupMultiLine(text, TICKS, npc, npc);
            return;
        }
        // A side quest's dialogue may have been closed without an answer, by a death or another window.
        if (GameCanvas.currentPop is not ChatTaskPopupQor) ChatTaskPopupQor.gI().isTaskPhu = false;
        talk(text, null, npc, -1, isError, closesItself: !isError);
    }

    static void npcOffered(Message m)
    {
        ReaderQor r = m.reader();
        int templateId = r.readShort();
        string text = r.readUTF();
        string[] answers = readTexts(r);
        int chosen = r.available() > 0 ? r.readByte() : -1;
        bool isSideQuest = r.available() > 0 && r.readBool();

        if (focusedNpc(templateId) is not { } npc) return;
        bool isOffer = answers.Any(answer => mText.says(answer, mText.nhan));
        ChatTaskPopupQor.gI().isTaskPhu = isSideQuest;
        talk(text, answers, npc, chosen, false, closesItself: isOffer);
    }

    static void talk(string text, string[] answers, NpcGame npc, int chosen, bool isError, bool closesItself)
    {
        endWait();
        ChatTaskPopupQor popup = ChatTaskPopupQor.gI();
        openWindow(() =>
        {
            popup.indexFocus = chosen;
            popup.isError = isError;
            popup.timeNhanNV = closesItself ? GameCanvas.getTime() : 0;
            popup.start(text, answers, npc);
        });
    }

    /// <summary>Asks for a text, which is sent with the server's id. A challenge asks for the opponent, and for a stake where stakes are allowed.</summary>
    static void textAsked(Message m)
    {
        string title = m.reader().readUTF();
        short id = m.reader().readShort();

        News.showQuestion((title, id), () => showTextBox(title, id));
    }

    static void showTextBox(string title, short id)
    {
        const int SEND_CHALLENGE = 1001;
        const int CHALLENGE = 2, OTHER_CHALLENGE = 5, TITLED_FIELD = 142;
        const int ANY = TFieldQor.INPUT_TYPE_ANY, NUMBER = TFieldQor.INPUT_TYPE_NUMERIC;
        InputDialog dialog = GameCanvas.inputDlg;
        CommandGame ok = new(mText.dongY, GameCanvas.instance, CanvasAction.SEND_TEXT_BOX, new(id));
        switch (id)
        {
            case CHALLENGE or OTHER_CHALLENGE when GameCanvas.isHideChucNangThachDau:
                dialog.show(title, dialog, SEND_CHALLENGE, id, mText.dongY, ANY, mText.nhapTenDoiThu);
                break;
            case CHALLENGE or OTHER_CHALLENGE:
                dialog.show(title, dialog, SEND_CHALLENGE, id, mText.dongY, ANY, NUMBER, mText.nhapTenDoiThu, mText.tienCuocThanhDau);
                break;
            case TITLED_FIELD:
                dialog.show(title, ok, ANY, title);
                break;
            default:
                dialog.show(title, ok, ANY);
                break;
        }
    }

    static void confirmationAsked(Message m)
    {
        int id = m.reader().readByte();
        string text = m.reader().readUTF();

        News.showQuestion((text, id), () => GameCanvas.startY_NDlg(text, CanvasAction.CONFIRM, new(id), CanvasAction.CLOSE, null));
    }

    static void zonesListed(Message m)
    {
        Out.printLine3("OPEN_UI_ZONE");
        if (GameCanvas.currentPop == null) ZonePopupQor.gI().openZonePopup(m);
    }
}
