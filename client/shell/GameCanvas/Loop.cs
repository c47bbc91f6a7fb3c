namespace Kessar;

public partial class GameCanvas
{
    /// <summary>One step of the game. The order is a contract: many windows count on it.</summary>
    public void update()
    {
        setSizeCanvas();
        ServerSelectScr.watchSleep();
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
        selectsvScr?.keepPage();
        News.showNext();
        attempt(this, static _ => InfoDialog.update());
        attempt(this, static _ => PopupTopInfo.update());

        // The way back to the login screen forgets it.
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

    /// <summary>The paint pass: objects move to the state of the game.</summary>
    public void fixUpdate()
    {
        if (currentScr != null) run(currentScr, static s => s.fixUpdate());
        attempt(this, static _ => InfoDialog.fixUpdate());
    }

    /// <summary>The connection could not be made, or was lost.</summary>
    static void doDisconnect()
    {
        bool isAtLogin = currentScr == selectsvScr;
        // A link of less than half a second counts as none, but a login may have been refused in it.
        bool hasHeard = isDisconnect || isAtLogin;
        string reason = hasHeard ? GlobalMessage.textDisconnect : null;

        // Only a line that broke is taken up again. A server that has announced the end means it.
        bool isBroken = isDisconnect && reason == null;
        // Whoever was fetching the game's data had been let in.
        bool isRefused = reason != null && currentPop is not DownloadPopupQor;
        if (isBroken && currentScr is MapScr) ServerSelectScr.onLineBroken();
        else ServerSelectScr.onLoginFailed(isRefused);
        bool staysOut = ServerSelectScr.staysOut(), isAskedForPage = ServerSelectScr.isAskedForPage;
        doResetToLoginScr();
        isConnectFail = isDisconnect = false;
        if (staysOut)
        {
            selectsvScr.askToReturn();
            return;
        }
        if (string.IsNullOrEmpty(reason)) reason = mText.serverDisconnect;
        if (isAskedForPage)
        {
            selectsvScr.askForPage();
            showNotice(reason);
            return;
        }
        startOK(reason, CanvasAction.BACK_TO_SERVERS, null);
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

    /// <summary>The server has something else for the player than what the overlay waits for. Over a map that is there it ends by itself.</summary>
    public static void interruptLoading()
    {
        if (!hasMap) setLoading(false);
    }

    /// <summary>The next map is there, and the overlay closes in a moment.</summary>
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
