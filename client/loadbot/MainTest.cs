using Kessar.Engine;

namespace Kessar;

/// <summary>Drives the load test: brings bots up to the wanted number, one a step, lets them play, and drops those whose connection ended.</summary>
public class MainTest : Behaviour
{
    /// <summary>Each bot has a socket and two threads, and a slip of the finger must not use those up.</summary>
    public const int MOST_PLAYERS = 2000;

    /// <summary>Steps before the first bot comes, and before another tries when the server has turned one away.</summary>
    const int START_DELAY = 10, RETRY_DELAY = 100;

    /// <summary>Without it the driver never comes onto the stage.</summary>
    public static bool isSwitchedOn;

    /// <summary>Bots that are wanted, and those there after the last step.</summary>
    public static int maxPlayer, countPlayer;

    public static readonly List<Session_Test> sessionTest = [];
    public static int countA = START_DELAY;

    /// <summary>Tests put their own in its place.</summary>
    public static Func<Session_Test> newSession = () => new();

    /// <summary>The server that the bots were asked for; none before.</summary>
    static (string host, int port)? home;

    static (string host, int port) chosenServer =>
        (GameMidlet.ipList?.ElementAtOrDefault(GameMidlet.indexServer), GameMidlet.portList?.ElementAtOrDefault(GameMidlet.indexServer) ?? 0);

    protected override void Start() => mText.loadLanguage();

    protected override void Step() => updateSessionTest();

    protected override void Quit()
    {
        closeAll();
        GameLoop.QuitRequested = true;
    }

    /// <summary>The tester wants so many more bots on the server where he plays.</summary>
    public static void ask(int more)
    {
        leaveOtherServer();
        maxPlayer += more;
    }

    public static void updateSessionTest()
    {
        if (GameCanvas.currentScr is not MapScr) return;

        leaveOtherServer();
        if (countA > 1) countA--;
        else if (sessionTest.Count < Math.Min(maxPlayer, MOST_PLAYERS)) addBot();

        foreach (Session_Test session in sessionTest) attempt(session, play);
        sessionTest.RemoveAll(closeIfOver);
        countPlayer = sessionTest.Count;
    }

    /// <summary>Bots do not follow the tester: on the next server he has to ask for others.</summary>
    static void leaveOtherServer()
    {
        if (home != null && home != chosenServer)
        {
            closeAll();
            (maxPlayer, home) = (0, null);
        }
        if (maxPlayer > 0) home = chosenServer;
    }

    static void closeAll()
    {
        foreach (Session_Test session in sessionTest) session.close();
        sessionTest.Clear();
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
        if (!isOver) return false;

        session.close();
        bool wasTurnedAway = session.messageHandler.p.classChar == null;
        if (wasTurnedAway) countA = RETRY_DELAY;
        return true;
    }
}
