using System.Globalization;

namespace Kessar;

/// The line to the server itself: waiting, checking, the web pages that belong to it.
public partial class GlobalMessage
{
    const int SLOW_PING = 5001;

    /// Answers to pings so far; isA once a slow one has been pointed out.
    static int countPing;
    static bool isA;

    static void waitingRoom(Message m)
    {
        int seconds = m.reader().readInt();

        GameCanvas.startOKDlg(mText.choVaoGame);
        GameCanvas.msgdlg.timeS = seconds;
        GameCanvas.msgdlg.timeCur = GameCanvas.getTime();
    }

    static void loginPage(Message m)
    {
        string token = m.reader().readUTF();
        sbyte server = m.reader().readByte();
        sbyte channel = m.reader().readByte();

        GameMidlet.idServer = server;
        string page = string.Create(CultureInfo.InvariantCulture,
            $"/id/login_game.php?client_token={Uri.EscapeDataString(token)}&game_area_id={server}&channel_id={channel}&game=2");
        Net.OpenURL(Net.accountSite == "" ? "" : Net.accountSite + page);
    }

    /// The first two answers are never judged.
    static void pingAnswered(Message m)
    {
        const int UNJUDGED = 2;
        countPing++;
        bool isSlow = GameCanvas.getTime() - MapScr.timePing >= SLOW_PING;
        if (countPing <= UNJUDGED || isA || !isSlow) return;
        isA = true;
        GameCanvas.startOK(mText.mangKoOnDinh, CanvasAction.BACK_TO_LOGIN, null);
        GameCanvas.msgdlg.modal.setUnasked();
    }
}
