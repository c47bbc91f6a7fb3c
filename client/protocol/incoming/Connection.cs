using System.Globalization;

namespace Kessar;

// The connection itself: the queue of a full server, pings, and the login page.
public partial class GlobalMessage
{
    const int SLOW_PING = 5001;

    /// <summary>The number of answered pings, and whether the player was told of a slow one.</summary>
    static int countPing;
    static bool isA;

    /// <summary>When the unanswered ping was sent; null if there is none.</summary>
    public static long? timePinged;

    /// <summary>The number of unanswered pings.</summary>
    public static int pingsUnderWay;

    /// <summary>The number of logins by browser that the player has begun and whose page has not arrived.</summary>
    public static int loginPagesDue;

    static void waitingRoom(Message m)
    {
        int seconds = m.reader().readInt();

        Session_ME.gI().expectAnswerIn(seconds);
        GameCanvas.startOKDlg(mText.choVaoGame);
        // At the login, "OK" leads to the wait, which can be cancelled.
        if (GameCanvas.currentScr is ServerSelectScr login) GameCanvas.msgdlg.center = new(mText.ok, login, ServerSelectScr.WAIT);
        GameCanvas.msgdlg.timeS = seconds;
        GameCanvas.msgdlg.timeCur = GameCanvas.getTime();
    }

    static void loginPage(Message m)
    {
        string token = m.reader().readUTF();
        sbyte server = m.reader().readByte();
        sbyte channel = m.reader().readByte();

        GameMidlet.idServer = server;
        if (loginPagesDue == 0)
        {
            Out.printLine3("a page to sign in on that nobody asked for is not opened");
            return;
        }
        loginPagesDue--;
        string page = string.Create(CultureInfo.InvariantCulture,
            $"/id/login_game.php?client_token={Uri.EscapeDataString(token)}&game_area_id={server}&channel_id={channel}&game=2");
        Net.OpenURL(Net.accountSite == "" ? "" : Net.accountSite + page);
    }

    /// <summary>Tells the player once if an answer is slow. The first two don't count.</summary>
    static void pingAnswered(Message m)
    {
        const int UNJUDGED = 2;
        pingsUnderWay--;
        UnderWay.onPing();
        if (timePinged is not { } sent) return;
        timePinged = null;
        endMapsUnderWay(sent);
        countPing++;
        bool isSlow = GameCanvas.getTime() - sent >= SLOW_PING;
        if (countPing <= UNJUDGED || isA || !isSlow) return;
        isA = true;
        GameCanvas.showNotice(mText.mangKoOnDinh);
    }
}
