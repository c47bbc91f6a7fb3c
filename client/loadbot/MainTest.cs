using Kessar.Engine;

namespace Kessar;

/// <summary>Drives the load test: brings bots up to the wanted number, one a step, lets them play, and drops those whose connection ended.</summary>
public class MainTest : Behaviour
{
    /// <summary>Each bot has a socket and two threads, and a slip of the finger must not use those up.</summary>
    public const int MOST_PLAYERS = 2000;

    const int START_DELAY = 10;

    /// <summary>Without it the driver never comes onto the stage.</summary>
    public static bool isSwitchedOn;

    /// <summary>Bots that are wanted, and those there after the last step.</summary>
    public static int maxPlayer, countPlayer;

    public static readonly List<Session_Test> sessionTest = [];
    public static int countA = START_DELAY;

    /// <summary>Tests put their own in its place.</summary>
    public static Func<Session_Test> newSession = () => new();

    protected override void Start() => mText.loadLanguage();

    protected override void Step() => updateSessionTest();

    protected override void Quit()
    {
        foreach (Session_Test session in sessionTest) session.close();
        sessionTest.Clear();
        GameLoop.QuitRequested = true;
    }

    public static void updateSessionTest()
    {
        if (GameCanvas.currentScr is not MapScr) return;

        if (countA > 1) countA--;
        else if (sessionTest.Count < Math.Min(maxPlayer, MOST_PLAYERS)) addBot();

        foreach (Session_Test session in sessionTest) attempt(session, play);
        sessionTest.RemoveAll(closeIfOver);
        countPlayer = sessionTest.Count;
    }

    static void addBot()
    {
        Session_Test session = newSession();
        (session.isGetIP, session.messageHandler) = (true, new(session));
        sessionTest.Add(session);
        attempt(session, connect);
    }

    static void connect(Session_Test session) =>
        session.connect(GameMidlet.ipList[GameMidlet.indexServer], GameMidlet.portList[GameMidlet.indexServer]);

    static void play(Session_Test session)
    {
        if (!session.isGetIP) session.fetchIP();
        session.update();
        session.messageHandler.update();
    }

    // A bot that gets no socket or thread, or cannot go on with what its server told it, is dropped like one without a connection.
    static void attempt(Session_Test session, Action<Session_Test> deed)
    {
        try
        {
            deed(session);
        }
        catch (Exception e)
        {
            Out.printError(e);
            session.messageHandler.isDisconnect = true;
        }
    }

    static bool closeIfOver(Session_Test session)
    {
        bool isOver = session.messageHandler.isDisconnect || !GameCanvas.bRun;
        if (isOver) session.close();
        return isOver;
    }
}
