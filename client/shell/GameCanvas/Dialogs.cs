namespace Kessar;

// Messages and questions. Each replaces the dialog that is open.
public partial class GameCanvas
{
    const int LONGEST_INPUT = 500;

    public static void startOK(string info, int actionID, mObjectQor p) =>
        msgdlg.setInfo(info, null, new CommandGame(mText.ok, instance, actionID, p), null);

    public static void startOKDlg(string info)
    {
        Out.printLine("startOKDlg: " + info);
        interruptLoading();
        startOK(info, CanvasAction.CLOSE, null);
    }

    public static void startOKDlg(string info, bool isError) => startOKDlg(info);

    /// <summary>Shows a wait with a button that cancels it. Requests can't be cancelled: their wait is <c>waitdlg</c>.</summary>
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

    /// <summary>Asks about another player's request.</summary>
    public static void startRequestDlg(string question, CommandGame yes, PartyObj asker) =>
        startY_NDlg(question, yes, new(mText.khong, instance, CanvasAction.REFUSE, new(asker)));

    /// <summary>The other player's request in the open dialog; null if that is about something else.</summary>
    public static PartyObj requestAsked => currentDlg?.right is { idAction: CanvasAction.REFUSE } no ? no.p.partyValue : null;

    public static void startTopDlg(string info, int iYes, mObjectQor pYes) =>
        TopRequestDialog.gI().show(info, new CommandGame(mText.YES, instance, iYes, pYes));

    public static void endDlg()
    {
        inputDlg.tfInput.maxTextLenght = LONGEST_INPUT;
        closeCurDlg();
    }

    /// <summary>Shows a text of the server, in its turn.</summary>
    public static void showNotice(string text) => News.showNotice(text, () => startOKDlg(text));

    /// <summary>Closes the open question if it is about one of these requests.</summary>
    public static void withdrawRequests(Predicate<PartyObj> isSettled)
    {
        if (requestAsked is { } asked && isSettled(asked)) endDlg();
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
        // A popup that fails to close must not stay on the screen.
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
