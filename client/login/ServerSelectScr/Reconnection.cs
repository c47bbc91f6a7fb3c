using Kessar.Engine;

namespace Kessar;

// What happens when the connection goes away under the player's feet.
public partial class ServerSelectScr
{
    /// <summary>Milliseconds until the next attempt to get back in, and until a new address is tried.</summary>
    const int LOGIN_AGAIN = 20000, CHANGE_CHANNEL = 3000;

    /// <summary>Milliseconds for which refusals are taken to pass. A server may hold the lost connection for a while.</summary>
    const int LONGEST_REFUSAL = 600000;

    /// <summary>The connection was lost in play: the game logs in again by itself, until it is on a map or the player chooses something else.</summary>
    public static bool isLoginAgain;

    /// <summary>Since the line broke.</summary>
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

    UIObject objBaoTri;

    /// <summary>From anywhere else the way leads through the login screen.</summary>
    public void onChangeIP(string ip, int port)
    {
        Out.printLine($"onChangeIP: {ip}   {port}");
        (IPChangeKenh, portChangeKenh, isChangeKenh, timeChangeKenh) = (ip, port, true, GameCanvas.getTime());
        Endings.endConnection();
        if (GameCanvas.currentScr != this) GameCanvas.resetToLoginScr();
    }

    /// <summary>The player has thought better of it. Without the connection no answer comes any more, and what has come is forgotten.</summary>
    public static void cancelLogin()
    {
        isLoginAgain = isChangeKenh = false;
        Session_ME.gI().close();
        GameCanvas.resetToLoginScr();
    }

    public static void onLineBroken() => (isLoginAgain, timeLoginAgain, timeFirstRefused) = (true, GameCanvas.getTime(), null);

    /// <summary>What the game has tried by itself is tried again, on a new connection.</summary>
    public static void onLoginRefused()
    {
        if (!isLoginAgain) return;
        timeLoginAgain = GameCanvas.getTime();
        timeFirstRefused ??= timeLoginAgain;
        isLoginAgain = timeLoginAgain - timeFirstRefused < LONGEST_REFUSAL;
        Session_ME.gI().close();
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
        isLoginAgain = isChangeKenh = false;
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
        onLoginRefused();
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
