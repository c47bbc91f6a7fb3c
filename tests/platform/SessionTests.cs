using System.Net;
using System.Net.Sockets;

namespace Kessar.Tests;

public class SessionTests : GameTest, IMessageHandler
{
    const int Patience = 60_000;

    readonly TcpListener server = new(IPAddress.Loopback, 0);
    readonly List<Message> received = [];
    int ok, failed, lost;

    public SessionTests()
    {
        server.Start();
        Session_ME.gI().setHandler(this);
    }

    public override void Dispose()
    {
        base.Dispose();
        server.Dispose();
    }

    void IMessageHandler.onMessage(Message message) => received.Add(message);
    void IMessageHandler.onConnectOK() => Interlocked.Increment(ref ok);
    void IMessageHandler.onConnectionFail() => Interlocked.Increment(ref failed);
    void IMessageHandler.onDisconnected() => Interlocked.Increment(ref lost);
    void IMessageHandler.update() { }

    NetworkStream connect()
    {
        Session_ME.gI().connect("127.0.0.1", ((IPEndPoint)server.LocalEndpoint).Port);
        NetworkStream peer = server.AcceptTcpClient().GetStream();
        peer.ReadTimeout = Patience;
        until(() => ok > 0, "connected");
        return peer;
    }

    void drain(Func<bool> isDone, string what) => until(() =>
    {
        Session_ME.update();
        return isDone();
    }, what);

    [Fact]
    public void What_was_sent_before_the_connection_goes_out_first()
    {
        Message first = new(13);
        first.writer().write([1, 2, 3]);
        Session_ME.gI().sendMessage(first);
        NetworkStream peer = connect();
        Session_ME.gI().sendMessage(new Message(-29));
        byte[] frames = new byte[9];
        peer.ReadExactly(frames);
        Assert.Equal("0D0003010203E30000", Convert.ToHexString(frames));
    }

    [Fact]
    public void A_fault_in_the_sender_drops_what_waits_and_the_sender_goes_on()
    {
        Message damaged = new(13);
        damaged.writer().posWrite = ushort.MaxValue;
        Session_ME.gI().sendMessage(damaged);
        Session_ME.gI().sendMessage(new Message(14));
        NetworkStream peer = connect();
        until(() => GameCanvas.isDisconnected, "the fault");

        Session_ME.gI().sendMessage(new Message(15));
        Assert.Equal(15, peer.ReadByte());
    }

    [Fact]
    public void A_payload_too_long_for_its_frame_is_refused_and_logged()
    {
        Out.errorLog = new StringWriter();
        NetworkStream peer = connect();
        foreach (int length in new[] { 65536, 65535 })
        {
            Message message = new(13);
            message.writer().write(new sbyte[length]);
            Session_ME.gI().sendMessage(message);
        }
        byte[] head = new byte[3];
        peer.ReadExactly(head);
        Assert.Equal("0DFFFF", Convert.ToHexString(head));
        Assert.Contains("65536", Out.errorLog.ToString());
    }

    [Fact]
    public void Nothing_of_a_closed_link_arrives_however_busy_it_was()
    {
        byte[] flood = [.. Enumerable.Repeat<byte[]>([7, 0, 0], 5000).SelectMany(frame => frame)];
        for (int round = 0; round < 20; round++)
        {
            ok = 0;
            using NetworkStream peer = connect();
            peer.Write(flood);
            drain(() => received.Count > 0, "the first of many");
            Session_ME.gI().close();
            received.Clear();
            Thread.Sleep(2);
            Session_ME.update();
            Assert.Empty(received);
        }
        Assert.Equal((0, 0), (failed, lost));
    }

    [Fact]
    public void Short_and_long_frames_arrive_in_order_however_they_are_cut()
    {
        NetworkStream peer = connect();
        byte[] bytes = [7, 1, 0, .. new byte[256], 0xE0, 5, 0, 1, 0, 0, .. new byte[65536], 9, 0, 0];
        foreach (byte[] piece in bytes.Chunk(20000)) peer.Write(piece);
        drain(() => received.Count == 3, "three messages");
        Assert.Equal([(7, 256), (5, 65536), (9, 0)], received.Select(m => ((int)m.command, m.reader().available())));
    }

    [Fact]
    public void A_link_that_ends_at_once_is_a_failed_connect()
    {
        Session_ME.gI().connect("127.0.0.1", ((IPEndPoint)server.LocalEndpoint).Port);
        server.AcceptTcpClient().Close();
        // Without frames, the game's clock stands still.
        Assert.True(SpinWait.SpinUntil(() => failed + lost > 0, Patience));
        Assert.False(Session_ME.gI().connected);
        Assert.Equal((1, 0), (failed, lost));
    }

    [Fact]
    public void A_link_that_ends_later_is_a_lost_one()
    {
        NetworkStream peer = connect();
        now += 501;
        peer.Write([7, 0, 9, 1]);
        peer.Socket.Close();
        until(() => lost == 1, "loss");
        Assert.Equal(0, failed);
        Assert.Empty(received);
    }

    [Theory, InlineData(0x7F), InlineData(0xFF)]
    public void A_wrong_length_costs_no_memory_and_ends_the_link(byte high)
    {
        NetworkStream peer = connect();
        long before = GC.GetTotalAllocatedBytes();
        peer.Write([0xE0, 5, high, 0xFF, 0xFF, 0xFF, 1, 2, 3]);
        peer.Socket.Close();
        until(() => failed + lost == 1, "end of the link");
        Assert.True(GC.GetTotalAllocatedBytes() - before < 5_000_000);
    }

    [Fact]
    public void An_old_attempt_reports_nothing_into_the_new_one()
    {
        NetworkStream old = connect();
        Session_ME.gI().close();
        ok = 0;
        NetworkStream fresh = connect();
        old.Socket.Close();
        fresh.Write([9, 0, 0]);
        drain(() => received.Count == 1, "a message on the new link");
        Thread.Sleep(50);
        Assert.Equal((0, 0), (failed, lost));
        Assert.True(Session_ME.gI().connected);
    }

    [Fact]
    public void A_refused_connection_is_told_once_and_stays_until_closed()
    {
        using DeafPort deaf = new();
        Session_ME.gI().connect("127.0.0.1", deaf.Number);
        until(() => failed == 1, "failure");
        Assert.True(Session_ME.gI().connecting);
        Session_ME.gI().close();
        Assert.False(Session_ME.gI().connected);
    }
}
