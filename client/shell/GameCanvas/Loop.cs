namespace Kessar;

public partial class GameCanvas
{
    /// <summary>Runs one step of the game. Many windows depend on this order.</summary>
    public void update()
    {
        setSizeCanvas();
        if (taskTick > 0) taskTick--;
        if (++gameTick > 10000) gameTick = 0;
        if (LoadingDialog.isShow) attempt(LoadingDialog.gI(), static d => d.update());

        attempt(this, static _ => UnderWay.update());
        attempt(this, static _ => PictureQueue.update());

        if (currentScr != null)
        {
            if (currentDlg != null) run(currentDlg, static d => d.update());
            else if (menu != null) run(menu, static m => m.updateM());
            if (currentPop != null) run(currentPop, static p => p.update());
            run(currentScr, static s => s.update());
            if (currentDlg == null && currentPop == null) run(currentScr, static s => s.updateKey());
            attempt(topRequestDialog, static d => d?.update());
        }
        News.showNext();
        attempt(this, static _ => InfoDialog.update());
        attempt(this, static _ => PopupTopInfo.update());

        // Read these first: the return to the login screen resets them.
        bool isLinkOver = isConnectFail || isDisconnect;
        if (resetToLogin)
        {
            resetToLogin = false;
            doResetToLoginScr();
        }
        if (isLinkOver) doDisconnect();
        if (!attempt(this, static _ => updateTaskUI())) closeTaskUI();
        if (timeStartSleep != -1 && getTime() > timeStartSleep) startSleep();
    }

    /// <summary>Updates the display objects to the state of the game.</summary>
    public void fixUpdate()
    {
        if (currentScr != null) run(currentScr, static s => s.fixUpdate());
        attempt(this, static _ => InfoDialog.fixUpdate());
    }

    /// <summary>Called when the connection has failed or is lost.</summary>
    static void doDisconnect()
    {
        bool isAtLogin = currentScr == selectsvScr;
        // A connection of less than half a second counts as failed, but a login may have been refused in it.
        bool hasHeard = isDisconnect || isAtLogin;
        string reason = hasHeard ? GlobalMessage.textDisconnect : null;

        // Reconnect only after a lost connection, not after an end that the server has announced.
        bool isBroken = isDisconnect && reason == null;
        // While game data is downloading, the login has already been accepted.
        bool isRefused = reason != null && currentPop is not DownloadPopupQor;
        if (isBroken && currentScr is MapScr) ServerSelectScr.onLineBroken();
        else ServerSelectScr.onLoginFailed(isRefused);
        doResetToLoginScr();
        isConnectFail = isDisconnect = false;
        startOK(string.IsNullOrEmpty(reason) ? mText.serverDisconnect : reason, CanvasAction.BACK_TO_SERVERS, null);
        msgdlg.modal.protect(Guard.Notice);
    }

    public static void setLoading(bool isLoad)
    {
        if (isLoading == isLoad) return;
        isLoading = isLoad;
        if (!isLoad)
        {
            Engine.GameLoop.Rest();
            LoadingDialog.gI().close();
            return;
        }
        if (currentScr is MapScr map) map.closeWindows();
        LoadingDialog.gI().start(ServerSelectScr.isChangeKenh ? mText.dangChuyenKenh : mText.xinCho + "...");
    }

    /// <summary>Closes the loading overlay, because the server has sent something else than the expected map. Over a loaded map it closes by itself.</summary>
    public static void interruptLoading()
    {
        if (!hasMap) setLoading(false);
    }

    /// <summary>The next map is loaded, and the overlay closes in a moment.</summary>
    public static bool hasMap => currentScr is MapScr && LoadMapgame.countLoad > 0;

    /// <summary>Whether a point of the map lies on the screen, or up to 30 units below it.</summary>
    public static bool isPaint(int x, int y) => isInView(x, y);

    public static bool isPaint(float x, float y) => isInView(x, y) && !Char.itMe().isBiThoiMien;

    static bool isInView(float x, float y)
    {
        (float cx, float cy) = (LoadMapgame.cm.X, LoadMapgame.cm.Y);
        return x >= cx && x <= cx + w && y >= cy && y <= cy + h + 30;
    }

    public static void addTest(string line) => keep(listTest, line, 20);

    public static void addText(string line) => keep(listText, line, 10);

    static void keep(List<string> lines, string line, int most)
    {
        lines.Add(line);
        if (lines.Count > most) lines.RemoveAt(0);
    }
}
