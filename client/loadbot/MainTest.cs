using Kessar.Engine;

namespace Kessar;

/// <summary>Drives the load test: adds bots up to the wanted number, one a step, lets them play, and drops those without a connection.</summary>
public class MainTest : Behaviour
{
    /// <summary>Each bot has a socket and two threads, and a typing mistake must not use those up.</summary>
    public const int MOST_PLAYERS = 2000;

    /// <summary>Steps before the first bot logs in, and before another tries after a refusal.</summary>
    const int START_DELAY = 10, RETRY_DELAY = 100;

    /// <summary>The driver is added to the scene.</summary>
    public static bool isSwitchedOn;

    /// <summary>Wanted bots, and those there after the last step.</summary>
    public static int maxPlayer, countPlayer;

    public static readonly List<Session_Test> sessionTest = [];
    public static int countA = START_DELAY;

    /// <summary>Tests replace it.</summary>
    public static Func<Session_Test> newSession = () => new();

    /// <summary>The server for which the bots were requested.</summary>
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

    /// <summary>Requests more bots on the tester's server.</summary>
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

    /// <summary>Bots do not follow the tester to another server: there new ones have to be requested.</summary>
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

    // A bot that gets no socket or thread, or cannot handle a message, is dropped like one without a connection.
    static void attempt(Session_Test session, Action<Session_Test> action)
    {
        try
        {
            action(session);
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
