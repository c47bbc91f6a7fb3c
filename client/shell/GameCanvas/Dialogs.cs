namespace Kessar;

/// Messages and questions. Each replaces the dialog that is open.
public partial class GameCanvas
{
    /// Ticks after which a wait without a button ends.
    const int LONGEST_WAIT = 500;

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

    public static void startWaitDlg(string info)
    {
        msgdlg.setInfo(info, null, new CommandGame(mText.cancel, instance, CanvasAction.CLOSE), null);
        msgdlg.isWait = true;
    }

    public static void startWaitDlg() => startWaitDlg(mText.xinCho);

    /// Ends by itself.
    public static void startWaitDlgWithoutCancel()
    {
        msgdlg.pleasewait();
        msgdlg.timeShow = LONGEST_WAIT;
        msgdlg.isWait = true;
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

    public static void startTopDlg(string info, int iYes, mObjectQor pYes) =>
        TopRequestDialog.gI().show(info, new CommandGame(mText.YES, instance, iYes, pYes));

    public static void endDlg()
    {
        inputDlg.tfInput.maxTextLenght = LONGEST_INPUT;
        closeCurDlg();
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
        HeldItems.giveBackAll();
    }

    public static void closeMenu()
    {
        if (menu != null) attempt(menu, static m => m.closeM());
        menu = null;
    }
}
