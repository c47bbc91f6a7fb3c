namespace Kessar;

// Messages and questions. Each replaces the dialog that is open.
public partial class GameCanvas
{
    const int LONGEST_INPUT = 500;

    /// <summary>Milliseconds after which a notice counts as read.</summary>
    const int READING_TIME = 3000;

    /// <summary>The last notice, and when it was opened.</summary>
    static (string Text, long Time) told;

    /// <summary>The server's last table, how to show it again, and when it was opened.</summary>
    static (PopupQor Window, Action Show, long Time) table;

    public static void startOK(string info, int actionID, mObjectQor p) =>
        msgdlg.setInfo(info, null, new CommandGame(mText.ok, instance, actionID, p), null);

    public static void startOKDlg(string info)
    {
        Out.printLine("startOKDlg: " + info);
        interruptLoading();
        startOK(info, CanvasAction.CLOSE, null);
    }

    public static void startOKDlg(string info, bool isError) => startOKDlg(info);

    /// <summary>A wait with a button that calls it off. Requests cannot be called off: their wait is <c>waitdlg</c>.</summary>
    public static void startWaitDlg(string info, CommandGame cancel)
    {
        msgdlg.setInfo(info, null, cancel, null);
        msgdlg.startWait();
    }

    public static void startY_NDlg(string info, IActionListenerQor action, int iYes, mObjectQor pYes, int iNo, mObjectQor pNo)
    {
        interruptLoading();
        CommandGame yes = new(mText.YES, action, iYes, pYes);
        msgdlg.setInfo(info, yes, yes, new CommandGame(mText.khong, action, iNo, pNo));
        msgdlg.show();
    }

    public static void startY_NDlg(string info, int iYes, mObjectQor pYes, int iNo, mObjectQor pNo) =>
        startY_NDlg(info, instance, iYes, pYes, iNo, pNo);

    public static void startY_NDlg(string info, CommandGame cmdYes, CommandGame cmdNo)
    {
        msgdlg.setInfo(info, cmdYes, null, cmdNo);
        msgdlg.show();
    }

    /// <summary>What another player asks in the open dialog; none in any other.</summary>
    public static PartyObj requestAsked => currentDlg?.right is { idAction: CanvasAction.REFUSE } no ? no.p.partyValue : null;

    public static void startTopDlg(string info, int iYes, mObjectQor pYes) =>
        TopRequestDialog.gI().show(info, new CommandGame(mText.YES, instance, iYes, pYes));

    public static void endDlg()
    {
        inputDlg.tfInput.maxTextLenght = LONGEST_INPUT;
        closeCurDlg();
    }

    /// <summary>Shows a notice after those before it: each stays until the player closes it.</summary>
    public static void showNotice(string text) =>
        News.showNotice(text, () => openNotice(text), showAbove: () => GlobalMessage.announce(text));

    static void openNotice(string text)
    {
        startOKDlg(text);
        told = (text, getTime());
    }

    /// <summary>
    /// Called before something other than the player ends the open dialog. A notice too new to have been read is shown again afterwards,
    /// or one from a long way into the game, and a question that still means something elsewhere.
    /// </summary>
    public static void keepDialog()
    {
        if (currentDlg is not YesNoDialog { text: var text }) return;
        if (requestAsked is { needsAsker: false }) GlobalMessage.putOffQuestion();
        else if (text == told.Text && (getTime() - told.Time < READING_TIME || currentScr is not MapScr))
        {
            endDlg();
            News.putBackNotice(text, () => openNotice(text));
        }
    }

    /// <summary>A table of the server's, or the result of a battle, which can only be read.</summary>
    public static void openTable(Action open)
    {
        open();
        table = (currentPop, () => openTable(open), getTime());
    }

    /// <summary>Called before something other than the player ends the open table. One too new to have been read is shown again afterwards.</summary>
    public static void keepTable()
    {
        bool isOpen = currentPop != null && currentPop == table.Window;
        if (!isOpen || getTime() - table.Time >= READING_TIME) return;
        endPopup();
        News.showEarningsAgain(table.Show);
    }

    public static void forgetNews()
    {
        News.forget();
        (told, table) = (default, default);
    }

    /// <summary>The open question ends if it was about one of these.</summary>
    public static void withdrawRequests(Predicate<PartyObj> isSettled)
    {
        if (requestAsked is not { } asked || !isSettled(asked)) return;
        endDlg();
        // The player was about to answer: neither his finger nor his next key or click means what comes in its place.
        msgdlg.objBg.Destroy();
        Surface.isPlaying = true;
    }

    public static void closeCurDlg()
    {
        if (currentDlg != null) attempt(currentDlg, static d => d.close());
        currentDlg = null;
    }

    public static void endPopup()
    {
        if (currentPop is not { } popup) return;
        attempt(popup, static p => p.close());
        // A popup that cannot even close must not stay on the screen.
        popup.destroy();
        currentPop = null;
        TakenItems.giveBackAll();
    }

    public static void closeMenu()
    {
        if (menu != null) attempt(menu, static m => m.closeM());
        menu = null;
    }
}
