namespace Kessar;

/// <summary>The game's one connection to its server.</summary>
public class Session_ME : Session
{
    // The assumed bytes of a message frame besides its payload.
    const int FRAME_BYTES = 5;

    // Seconds without a byte after which the connection counts as lost.
    const int LONGEST_SILENCE = 60;

    static readonly Session_ME me = new();

    public static IMessageHandler messageHandler;
    public static int sendByteCount, recvByteCount;

    public string strRecvByteCount = "";

    long timeWatched, heardBefore;
    int silence;

    // The server has announced that it will send nothing before this time.
    long answerDueFrom;

    protected override IMessageHandler handler => messageHandler;

    public static Session_ME gI() => me;

    public override void setHandler(IMessageHandler messageHandler) => Session_ME.messageHandler = messageHandler;

    /// <summary>Connects to the server chosen at the start.</summary>
    public void connect()
    {
        if (!connected) connect(GameMidlet.ipList[GameMidlet.indexServer], GameMidlet.portList[GameMidlet.indexServer]);
    }

    /// <summary>Called once a frame, on the main thread.</summary>
    public static void update()
    {
        me.deliver();
        me.watchSilence();
    }

    public static void onRecieveMsg(Message msg) => me.arrive(msg);

    /// <summary>Bytes travel as they are: there is no cipher.</summary>
    public static sbyte readKey(sbyte b) => b;
    public static sbyte writeKey(sbyte b) => b;
    public static byte[] convertSbyteToByte(sbyte[] data) => Util.cast(data);

    /// <summary>Called when a server is full: it sends nothing to a client in its queue until that one's turn, which may come sooner.</summary>
    public void expectAnswerIn(int seconds) => answerDueFrom = currentTimeMillis() + seconds * 1000L;

    /// <summary>
    /// The server has to send something now; if it does not, the connection is lost. On the map it answers each ping;
    /// elsewhere the player sees a wait, or the game logs in automatically.
    /// </summary>
    public static bool isServerDue => GameCanvas.currentScr is MapScr || GameCanvas.isLoading
        || UnderWay.request != null
        || (ServerSelectScr.isLoginAgain && GameCanvas.currentPop == null)
        || (GameCanvas.currentDlg is YesNoDialog { isWait: true } && !SDKPopup.gI().isPlayDue)
        || GameCanvas.currentPop is DownloadPopupQor or AccountWindow { isLoadding: true };

    // Counts only seconds in which the game runs. While it was stopped or asleep it received nothing either, even on a working connection.
    void watchSilence()
    {
        const int SECOND = 1000;
        long now = currentTimeMillis();
        if (!connected) answerDueFrom = 0;
        bool isMissingAnswer = connected && isServerDue && now >= answerDueFrom && bytesHeard == heardBefore;
        if (!isMissingAnswer) (timeWatched, heardBefore, silence) = (now, bytesHeard, 0);
        if (now - timeWatched < SECOND) return;
        timeWatched = now;
        silence++;
        if (silence == LONGEST_SILENCE) breakOff();
    }

    protected override void onSendFailed() => GameCanvas.isDisconnected = true;

    protected override void countSent(int payload) => Interlocked.Add(ref sendByteCount, payload + FRAME_BYTES);

    protected override void countReceived(int payload)
    {
        recvByteCount += payload + FRAME_BYTES;
        int total = sendByteCount + recvByteCount;
        strRecvByteCount = $"{total / 1024}.{total % 1024 / 102}Kb";
    }
}
