using Kessar.Engine;

namespace Kessar;

// What happens when the connection goes away under the player's feet.
public partial class ServerSelectScr
{
    /// <summary>Milliseconds until the next attempt to get back in, and until a new address is tried.</summary>
    const int LOGIN_AGAIN = 20000, CHANGE_CHANNEL = 3000;

    /// <summary>
    /// Most milliseconds that chance adds to the wait after a failed attempt:
    /// a restart of the server breaks a thousand connections at once, and it takes only so many logins a second.
    /// </summary>
    const int SPREAD = 10000;

    /// <summary>Milliseconds for which refusals are taken to pass. A server may hold the lost connection for a while.</summary>
    const int LONGEST_REFUSAL = 600000;

    /// <summary>The connection was lost in play: the game logs in again by itself, until <c>endReturn</c>.</summary>
    public static bool isLoginAgain { get; private set; }

    /// <summary>The first of the refusals in a row that the last attempts have met with.</summary>
    static long? timeFirstRefused;

    static long loginAgainFrom;

    /// <summary>Set by the connection's threads too.</summary>
    public static long timeLoginAgain
    {
        get => Volatile.Read(ref loginAgainFrom);
        set => Volatile.Write(ref loginAgainFrom, value);
    }

    /// <summary>The player goes to another address.</summary>
    public static bool isChangeKenh;
    public static long timeChangeKenh;
    public static string IPChangeKenh;
    public static int portChangeKenh;

    /// <summary>Without his doing, the game leads the player back to where he was.</summary>
    public static bool isOnWayBack => isLoginAgain || isChangeKenh;

    UIObject objBaoTri;

    /// <summary>Goes on at another address. From anywhere but the login screen the way leads through it.</summary>
    public void onChangeIP(string ip, int port)
    {
        Out.printLine($"onChangeIP: {ip}   {port}");
        (IPChangeKenh, portChangeKenh, isChangeKenh, timeChangeKenh) = (ip, port, true, GameCanvas.getTime());
        // Nobody may be there: then he is led back as after a lost line.
        if (GameCanvas.currentScr is MapScr) onLineBroken();
        Endings.endConnection();
        if (GameCanvas.currentScr != this) GameCanvas.resetToLoginScr();
    }

    /// <summary>The player has thought better of it. Without the connection no answer comes any more, and what has come is forgotten.</summary>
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
        (isLoginAgain, answered) = (false, null);
        // He may have played on elsewhere: at his next login here, nothing that has led him before runs off with him.
        if (reason is ReturnEnd.SentAway or ReturnEnd.Refused or ReturnEnd.Slept) MapScr.gI().clearImgAuto();
        // With most others, the end of a connection tells.
        if (reason is ReturnEnd.Refused or ReturnEnd.OtherServer or ReturnEnd.OtherAccount) SDKPopup.onPlayerLeft();
    }

    /// <summary>What the game has tried by itself is tried again, on a new connection. A server that is away comes back, but a refusal may be meant for good.</summary>
    public static void onLoginFailed(bool isRefused)
    {
        if (!isLoginAgain) return;
        Session_ME.gI().close();
        long now = GameCanvas.getTime();
        timeLoginAgain = now + Util.random(0, SPREAD);
        timeFirstRefused = isRefused ? timeFirstRefused ?? now : null;
        if (now - timeFirstRefused >= LONGEST_REFUSAL) endReturn(ReturnEnd.Refused);
    }

    /// <summary>The server has answered, but does not let him in. By the next attempt the list may name another address.</summary>
    public void onTurnedAway(bool isRefused)
    {
        onLoginFailed(isRefused);
        if (isLoginAgain) getListIP();
    }

    static void updateLoginAgain()
    {
        if (!isLoginAgain || isChangeKenh || Session_ME.gI().connected) return;
        if (GameCanvas.getTime() - timeLoginAgain <= LOGIN_AGAIN) return;

        // The attempt waits for the list of servers.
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

    /// <summary>The server is being worked on. Its picture covers the screen until the player goes back to try again.</summary>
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
