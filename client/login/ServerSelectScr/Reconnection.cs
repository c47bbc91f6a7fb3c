using Kessar.Engine;

namespace Kessar;

// Reaction to a lost connection: automatic login, change of channel, maintenance.
public partial class ServerSelectScr
{
    /// <summary>Milliseconds until the next automatic login, and until a new address is tried.</summary>
    const int LOGIN_AGAIN = 20000, CHANGE_CHANNEL = 3000;

    /// <summary>
    /// The most milliseconds that chance adds to the wait after a failed attempt:
    /// a restart of the server breaks a thousand connections at once, and it accepts only so many logins a second.
    /// </summary>
    const int SPREAD = 10000;

    /// <summary>Milliseconds after which a refusal counts as final. A server may hold the lost connection for a while.</summary>
    const int LONGEST_REFUSAL = 600000;

    /// <summary>The connection was lost in play: the game logs in again by itself, until <c>endReturn</c>.</summary>
    public static bool isLoginAgain { get; private set; }

    /// <summary>The first refusal of the latest attempts; null if the last one was not refused.</summary>
    static long? timeFirstRefused;

    static long loginAgainFrom;

    /// <summary>Threads of the connection set it too.</summary>
    public static long timeLoginAgain
    {
        get => Volatile.Read(ref loginAgainFrom);
        set => Volatile.Write(ref loginAgainFrom, value);
    }

    /// <summary>The server moves the player to another address.</summary>
    public static bool isChangeKenh;
    public static long timeChangeKenh;
    public static string IPChangeKenh;
    public static int portChangeKenh;

    /// <summary>The game logs in again by itself.</summary>
    public static bool isReconnecting => isLoginAgain || isChangeKenh;

    UIObject objBaoTri;

    /// <summary>The way to another address leads through the login screen.</summary>
    public void onChangeIP(string ip, int port)
    {
        Out.printLine($"onChangeIP: {ip}   {port}");
        (IPChangeKenh, portChangeKenh, isChangeKenh, timeChangeKenh) = (ip, port, true, GameCanvas.getTime());
        // If no server answers there, the game logs in again as after a lost connection.
        if (GameCanvas.currentScr is MapScr) onLineBroken();
        Endings.endConnection();
        if (GameCanvas.currentScr != this) GameCanvas.resetToLoginScr();
    }

    /// <summary>Closing the connection also drops answers that have arrived.</summary>
    public static void cancelLogin()
    {
        endReturn(ReturnEnd.Cancelled);
        isChangeKenh = false;
        Session_ME.gI().close();
        GameCanvas.resetToLoginScr();
    }

    public static void onLineBroken() => (isLoginAgain, timeLoginAgain, timeFirstRefused) = (true, GameCanvas.getTime(), null);

    public static void endReturn(ReturnEnd reason)
    {
        if (isLoginAgain) Out.printLine3("the game no longer logs in by itself: " + reason);
        isLoginAgain = false;
        // The player may have continued elsewhere: guidance and auto-play must not resume at the next login here.
        if (reason is ReturnEnd.SentAway or ReturnEnd.Refused) MapScr.gI().clearImgAuto();
    }

    /// <summary>Schedules the next automatic login. Refusals end the attempts after LONGEST_REFUSAL; a server that cannot be reached does not.</summary>
    public static void onLoginFailed(bool isRefused)
    {
        if (!isLoginAgain) return;
        Session_ME.gI().close();
        long now = GameCanvas.getTime();
        timeLoginAgain = now + Util.random(0, SPREAD);
        timeFirstRefused = isRefused ? timeFirstRefused ?? now : null;
        if (now - timeFirstRefused >= LONGEST_REFUSAL) endReturn(ReturnEnd.Refused);
    }

    /// <summary>The server has answered, but does not accept the login. By the next attempt the list may name another address.</summary>
    public void onTurnedAway(bool isRefused)
    {
        onLoginFailed(isRefused);
        if (isLoginAgain) getListIP();
    }

    static void updateLoginAgain()
    {
        if (!isLoginAgain || isChangeKenh || Session_ME.gI().connected) return;
        if (GameCanvas.getTime() - timeLoginAgain <= LOGIN_AGAIN) return;

        // The attempt needs the list of servers.
        if (listCmd == null) return;
        timeLoginAgain = GameCanvas.getTime();
        listCmd[0].performAction();
    }

    static void updateChangeKenh()
    {
        if (!isChangeKenh || listCmd == null || GameCanvas.getTime() - timeChangeKenh <= CHANGE_CHANNEL) return;
        isChangeKenh = false;
        Out.printLine(IPChangeKenh);
        GameMidlet.ipList[GameMidlet.indexServer] = IPChangeKenh;
        GameMidlet.portList[GameMidlet.indexServer] = portChangeKenh;
        listCmd[0].performAction();
    }

    /// <summary>The maintenance picture covers the screen until the player goes back to try again.</summary>
    public void onBaoTri()
    {
        GameCanvas.interruptLoading();
        GameCanvas.endDlg();
        onTurnedAway(isRefused: false);
        if (Service.CLIENT_TYPE != Service.PC || objBg == null) return;
        if (GameCanvas.currentPop is SDKPopup account) account.close();
        objBaoTri?.Destroy();
        Modal modal = Modal.cover(objBg, "maintenance", Modal.CLEAR);
        objBaoTri = modal.root;
        UIImage picture = mUILib.CreateImageScreen(objBaoTri, Resources.Sprite("UI/baotri"));
        mUILib.createFont(picture, mText.T_BaoTri, 0, 82, mUILib.TAHOMA_BORDER_Shadow, 1);
        UIObject back = createButtonOK(picture, 0, 107, 70, mText.T_QuayLai, new IActionBaoTri(objBaoTri));
        modal.setKeys(back, back);
    }

    class IActionBaoTri(UIObject picture) : IActionQor
    {
        public void performAction() => picture.Destroy();
    }
}
