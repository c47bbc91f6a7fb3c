/*
 * Runs the bots of MainTest against a local listener that the test controls, and checks that bad
 * connections and bad messages stay with the bots. Bots come from MainTest.updateSessionTest and
 * reach the listener through the address in GameMidlet; the test accepts them, sends or withholds
 * bytes, and watches the shared session list and name counter. One test skips the network and
 * hands its messages straight to a bot. Most end with AssertTesterPlaysOn, which compares the
 * tester's own game with its starting values.
 */
using System.Net;
using System.Net.Sockets;
using Kessar.Engine;

namespace Kessar.Tests;

// Bots against a server that the test plays by hand. Its faults must not affect the tester.
public class BotFaultTests : PlayingTest
{
    const int Patience = 60_000;

    /// <summary>
    /// Port 0 lets the system choose a free port.
    /// </summary>
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly TextWriter errorLog = Out.errorLog;

    static List<Session_Test> Sessions => MainTest.sessionTest;

    public BotFaultTests()
    {
        // The listener must be started before its port is read, since the real number is known
        // only once it is bound.
        listener.Start();
        (GameMidlet.ipList, GameMidlet.portList, GameMidlet.indexServer) = (["127.0.0.1"], [((IPEndPoint)listener.LocalEndpoint).Port], 0);
    }

    protected override void start()
    {
        MainTest.isSwitchedOn = true;
        base.start();
    }

    public override void Dispose()
    {
        // ForEach throws if the list changes on the way, so closing a bot here must not remove it
        // from the list.
        Sessions.ForEach(bot => bot.close());
        listener.Dispose();
        Out.errorLog = errorLog;
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    [Fact]
    public void Bots_log_in_one_a_step_after_a_delay_and_only_on_the_map()
    {
        MainTest.maxPlayer = 3;
        int[] counts = [.. Enumerable.Range(0, 13).Select(_ => StepAndCount())];
        // Nine steps pass without a bot, then one is added in each step until the limit of three
        // holds.
        Assert.Equal([0, 0, 0, 0, 0, 0, 0, 0, 0, 1, 2, 3, 3], counts);

        MainTest.maxPlayer = 4;
        // There is now room for a fourth bot, but away from the map screen none is added.
        GameCanvas.currentScr = GameCanvas.selectsvScr;
        Assert.Equal(3, StepAndCount());

        static int StepAndCount()
        {
            MainTest.updateSessionTest();
            return MainTest.countPlayer;
        }
    }

    /// <summary>
    /// The cut frame announces 0010, that is 16 bytes, and brings two. The long frames carry a
    /// four-byte length, once the lowest int and once the highest, so the bot must neither trust
    /// the number nor wait for the rest.
    /// </summary>
    [Theory]
    [InlineData("", "closed at once")]
    [InlineData("EE 0010 0102", "a frame cut short")]
    [InlineData("E0 EE 80000000", "a long frame of negative length")]
    [InlineData("E0 EE 7FFFFFFF 00", "a long frame that never comes")]
    public void A_bot_whose_connection_breaks_is_replaced(string bytes, string how)
    {
        MainTest.maxPlayer = 1;
        using Socket first = Accept();
        Session_Test dropped = Sessions[0];
        first.Send(Util.cast(Wire.Bytes(bytes)));
        // This closes just the sending side: the bot reads the end of the stream while the test's
        // socket stays open.
        first.Shutdown(SocketShutdown.Send);

        using Socket second = Accept();
        // The name counter reaches 2 when the replacement logs in. The list must then hold that
        // one alone, so the dropped session was taken out and not merely closed.
        until(() => ControllerTestGame.countName == 2, how);
        Assert.NotSame(dropped, Assert.Single(Sessions));
        Assert.False(dropped.isConnected());
        AssertTesterPlaysOn();
    }

    [Fact]
    public void Bots_do_not_pile_up_while_the_server_is_down()
    {
        using DeafPort deaf = new();
        GameMidlet.portList = [deaf.Number];
        int attempts = 0;
        // newSession is the hook through which MainTest makes its sessions, so counting here also
        // catches attempts that never log in.
        MainTest.newSession = () =>
        {
            attempts++;
            return new();
        };
        MainTest.maxPlayer = 3;

        // Seven attempts under a limit of three show that failed bots make room for others; the
        // checks below show that none of them stays on or counts as a login.
        until(() => attempts > 6, "further attempts");

        Assert.InRange(Sessions.Count, 0, 3);
        Assert.Equal(0, ControllerTestGame.countName);
        AssertTesterPlaysOn();
    }

    [Fact]
    public void Bots_that_cannot_connect_are_dropped_and_retried_rarely()
    {
        const int Minute = 60 * 50;
        int attempts = 0;
        MainTest.newSession = () =>
        {
            attempts++;
            return new();
        };
        (Out.errorLog, GameMidlet.portList) = (TextWriter.Null, []);
        (MainTest.maxPlayer, MainTest.countA) = (100, 1);

        // The steps are called directly, without frames between them. The port list is empty, so
        // no attempt can succeed.
        for (int i = 0; i < Minute; i++) MainTest.updateSessionTest();

        Assert.Empty(Sessions);
        // Over 3000 steps this allows one attempt in 50 to 300 steps, although there is room for a
        // hundred bots.
        Assert.InRange(attempts, 10, 60);
    }

    [Fact]
    public void Random_messages_to_a_bot_do_not_affect_the_tester()
    {
        Out.errorLog = TextWriter.Null;
        // The seed is fixed, so a message that does harm comes again in the next run.
        Random random = new(1);
        DownloadPopupQor.verWaypoint = DownloadPopupQor.verNew_MapTemplateData = 1;
        ManagerDataGame.listMonsterTemplate[0].clearSprite();
        object[] tables = Tables();
        string[] records = Records();
        ControllerTestGame bot = new(new RecordingSession());

        foreach (sbyte[] start in Commands())
            foreach ((int length, bool isZeros) in new[] { (0, true), (1, false), (3, false), (9, true), (40, true), (40, false) })
            {
                byte[] noise = new byte[length];
                if (!isZeros) random.NextBytes(noise);
                // The two arrival frames come before each random one, so the bot is back in a
                // known state whatever the last message did to it. Byte 0 is the command and the
                // rest its data.
                foreach (sbyte[] frame in new[] { Wire.Bytes(OwnArrival), Wire.Bytes(MapArrival), [.. start, .. Util.cast(noise)] })
                    bot.onMessage(new(frame[0], frame[1..]));
                Assert.False(GameCanvas.isDisconnected, string.Join('/', start));
            }

        // The tables are compared by reference: even an equal copy in their place would mean that
        // a bot's message had replaced the tester's data.
        Assert.Equal(tables, Tables(), ReferenceEqualityComparer.Instance);
        Assert.Equal(records, Records());
        AssertTesterPlaysOn();

        // The files are sorted because GetFiles promises no order, and the contents are part of
        // the text, so a changed file shows as well as a new one.
        static string[] Records() => [.. Directory.GetFiles(RmsQor.folder).Order().Select(file => file + Convert.ToHexString(File.ReadAllBytes(file)))];

        static object[] Tables() =>
            [ManagerDataGame.listMapTemplate, ManagerDataGame.listClasss, ManagerDataGame.listNpcTemplate, ManagerDataGame.listItemOPTTemplates, ManagerDataGame.listEffectTemplate];

        // Five starts with 256 commands each make 1280; the empty start sends the command without
        // a group. With six kinds of noise that is 7680 messages.
        static IEnumerable<sbyte[]> Commands() =>
            from sbyte[] groupOrNone in new sbyte[][] { [], [CmdMsg.CMD_LOGIN], [CmdMsg.CMD_INGAME], [CmdMsg.SUB_COMMAND], [CmdMsg.CMD_NEW] }
            from command in Enumerable.Range(sbyte.MinValue, 256)
            select (sbyte[])[.. groupOrNone, (sbyte)command];
    }

    [Fact]
    public void Closing_the_window_ends_every_session_and_thread()
    {
        MainTest.maxPlayer = 5;
        Socket[] peers = [.. Enumerable.Range(0, 5).Select(_ => Accept())];
        until(() => ControllerTestGame.countName == 5, "all logins");
        if (OperatingSystem.IsLinux()) until(() => BotThreads() == 10, "two threads a bot");

        GameLoop.Quit();

        Assert.Empty(Sessions);
        // Each peer must see its connection end, which shows that the sockets were closed and not
        // just dropped from the list.
        foreach (Socket peer in peers)
            using (peer) ReadToEnd(peer);
        Assert.True(SpinWait.SpinUntil(() => BotThreads() == 0, Patience));
    }

    Socket Accept()
    {
        // AcceptSocket blocks, so it is called once Pending has reported a connection.
        until(listener.Pending, "a bot");
        return listener.AcceptSocket();
    }

    static void ReadToEnd(Socket peer)
    {
        peer.ReceiveTimeout = Patience;
        SocketError error;
        // This overload returns errors instead of throwing them. It yields 0 both at the end of
        // the stream and on an error, so the timeout is told apart by the error code; a reset
        // connection counts as ended.
        while (peer.Receive(new byte[256], SocketFlags.None, out error) > 0) { }
        Assert.NotEqual(SocketError.TimedOut, error);
    }

    // Only Linux tells the threads' names.
    static int BotThreads() => !OperatingSystem.IsLinux() ? 0 : Directory.GetDirectories("/proc/self/task").Count(task =>
    {
        // A thread may end between the listing and the reading, and then counts as gone. Linux
        // cuts thread names to 15 characters, which Session_Test fits, and ends the file with a
        // line break, hence the Trim.
        try
        {
            return File.ReadAllText(task + "/comm").Trim() == nameof(Session_Test);
        }
        catch (IOException)
        {
            return false;
        }
    });

    void AssertTesterPlaysOn()
    {
        frames(5);
        Assert.IsType<MapScr>(GameCanvas.currentScr);
        Assert.False(GameCanvas.isDisconnected || GameCanvas.isDisconnect || GameCanvas.isConnectFail);
        // These are the values with which the tester starts, so a bot's message that reached the
        // wrong player would show here.
        Assert.Equal(("Mai", 80, 1000, 5, 2), (Me.name, Me.HP, Me.xu, Me.listItemBag[0].quantity, MapScr.listMob.Count));
    }
}
