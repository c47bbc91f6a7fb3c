/*
 * Runs the game's session against a real TCP listener on the loopback interface, with the test
 * playing the server. The class registers itself as the session's message handler, so callbacks
 * fill `received` and the counters that the tests check. A typical test opens a link with
 * connect(), exchanges raw bytes through the peer stream and lets drain() call Session_ME.update()
 * until the expected messages have come. The session is one shared instance, so a test that
 * connects again must close it and reset `ok` first.
 */
using System.Net;
using System.Net.Sockets;

namespace Kessar.Tests;

public class SessionTests : GameTest, IMessageHandler
{
    const int Patience = 60_000;

    readonly TcpListener server = new(IPAddress.Loopback, 0);
    readonly List<Message> received = [];
    int ok, failed, lost, handedOver;
    /// <summary>
    /// Runs after each message is stored, which lets a test move the clock as if handling the
    /// message had taken time.
    /// </summary>
    Action onEach;

    // Bytes that the thread of the last connection allocated.
    long taken;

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

    void IMessageHandler.onMessage(Message message)
    {
        received.Add(message);
        onEach?.Invoke();
    }

    void IMessageHandler.onConnectOK() => Interlocked.Increment(ref ok);
    void IMessageHandler.onConnectionFail() => end(ref failed);
    void IMessageHandler.onDisconnected() => end(ref lost);
    void IMessageHandler.update() { }

    /// <summary>
    /// The allocation count belongs to the calling thread, so it has to be read inside the
    /// callback. It is stored before the counter rises because tests wait for the counter and then
    /// read `taken`.
    /// </summary>
    void end(ref int count)
    {
        taken = GC.GetAllocatedBytesForCurrentThread();
        Interlocked.Increment(ref count);
    }

    /// <summary>
    /// Returns the server's end of the link once the session has reported success. It does not
    /// reset `ok`, so a count left from an earlier link would end the wait too soon.
    /// </summary>
    NetworkStream connect()
    {
        Session_ME.gI().connect("127.0.0.1", ((IPEndPoint)server.LocalEndpoint).Port);
        NetworkStream peer = server.AcceptTcpClient().GetStream();
        peer.ReadTimeout = Patience;
        until(() => ok > 0, "connected");
        return peer;
    }

    /// <summary>
    /// Each check first runs one Session_ME.update(), so isDone sees what that pass delivered.
    /// </summary>
    void drain(Func<bool> isDone, string what) => until(() =>
    {
        Session_ME.update();
        return isDone();
    }, what);

    [Fact]
    public void Messages_sent_before_the_connection_go_out_first()
    {
        Message first = new(13);
        first.writer().write([1, 2, 3]);
        Session_ME.gI().sendMessage(first);
        NetworkStream peer = connect();
        Session_ME.gI().sendMessage(new Message(-29));
        // A frame is a command byte, a two-byte length with the high byte first, and the payload.
        // 0D 0003 010203 is command 13 with three bytes; E3 0000 is command -29 (256 - 29 = 0xE3)
        // with none.
        byte[] frames = new byte[9];
        peer.ReadExactly(frames);
        Assert.Equal("0D0003010203E30000", Convert.ToHexString(frames));
    }

    [Fact]
    public void A_fault_in_the_sender_drops_its_queue_and_sending_goes_on()
    {
        Message damaged = new(13);
        damaged.writer().posWrite = ushort.MaxValue;
        Session_ME.gI().sendMessage(damaged);
        Session_ME.gI().sendMessage(new Message(14));
        NetworkStream peer = connect();
        // Message 15 must wait for the fault, or it could be dropped together with message 14,
        // which was queued behind the damaged one.
        until(() => GameCanvas.isDisconnected, "the fault");

        Session_ME.gI().sendMessage(new Message(15));
        Assert.Equal(15, peer.ReadByte());
    }

    [Fact]
    public void A_payload_too_long_for_its_frame_is_refused_and_logged()
    {
        Out.errorLog = new StringWriter();
        NetworkStream peer = connect();
        // 65535 is FFFF, the largest length that two bytes hold; 65536 is one too many. Since the
        // first bytes read are 0D FFFF, the refused message has left nothing on the wire.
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
    public void A_closed_connection_delivers_no_more_messages()
    {
        byte[] flood = [.. Enumerable.Repeat<byte[]>([7, 0, 0], 5000).SelectMany(frame => frame)];
        // Closing races with the thread that reads the flood, so one round could pass by luck.
        for (int round = 0; round < 20; round++)
        {
            ok = 0;
            using NetworkStream peer = connect();
            peer.Write(flood);
            drain(() => received.Count > 0, "the first of many");
            Session_ME.gI().close();
            // Whatever came before the close is discarded here. The pause gives a late reader time
            // to queue more, which the next update must not deliver.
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
        // The frames are command 7 with 01 00 = 256 bytes, command 5 with 65536 bytes, and an
        // empty command 9. The leading E0 announces a four-byte length, here 00 01 00 00. Pieces
        // of 20000 bytes cut the long payload several times.
        byte[] bytes = [7, 1, 0, .. new byte[256], 0xE0, 5, 0, 1, 0, 0, .. new byte[65536], 9, 0, 0];
        foreach (byte[] piece in bytes.Chunk(20000)) peer.Write(piece);
        drain(() => received.Count == 3, "three messages");
        Assert.Equal([(7, 256), (5, 65536), (9, 0)], received.Select(m => ((int)m.command, m.reader().available())));
    }

    [Fact]
    public void A_connection_that_ends_at_once_has_failed()
    {
        Session_ME.gI().connect("127.0.0.1", ((IPEndPoint)server.LocalEndpoint).Port);
        server.AcceptTcpClient().Close();
        // Without frames, the game's clock stands still.
        Assert.True(SpinWait.SpinUntil(() => failed + lost > 0, Patience));
        Assert.False(Session_ME.gI().connected);
        Assert.Equal((1, 0), (failed, lost));
    }

    [Fact]
    public void A_connection_that_ends_later_is_lost()
    {
        NetworkStream peer = connect();
        // This step decides between loss and failure: in the test above the clock stands still and
        // the same kind of end counts as failed.
        now += 501;
        // The header promises nine bytes but only one follows, so no message may be delivered.
        peer.Write([7, 0, 9, 1]);
        peer.Socket.Close();
        until(() => lost == 1, "loss");
        Assert.Equal(0, failed);
        Assert.Empty(received);
    }

    [Fact]
    public void A_flood_waits_in_the_socket_and_arrives_whole()
    {
        const int COUNT = 1000, LENGTH = 60_000, MOST_TAKEN_IN = 10_000_000;
        NetworkStream peer = connect();
        now += 501;
        Task flood = Task.Run(() =>
        {
            // The length 60000 is sent as 234 and 96 (234 * 256 + 96). The loop puts its index
            // into the first two payload bytes, so readShort() later reveals any lost or reordered
            // frame.
            byte[] frame = [7, LENGTH >> 8, LENGTH & 0xFF, .. new byte[LENGTH]];
            for (int i = 0; i < COUNT; i++)
            {
                (frame[3], frame[4]) = ((byte)(i >> 8), (byte)i);
                peer.Write(frame);
            }
            peer.Socket.Close();
        }, TestContext.Current.CancellationToken);
        long before = Session_ME.gI().bytesHeard;
        long bytesReceived() => Session_ME.gI().bytesHeard - before;
        until(() => bytesReceived() > MOST_TAKEN_IN / 2, "the flood");
        // Gives the session time to read on if nothing held it back. The writer must still be
        // blocked afterwards, as about 60 million bytes cannot leave while the session takes in at
        // most 10 million.
        Thread.Sleep(100);
        Assert.InRange(bytesReceived(), 0, MOST_TAKEN_IN);
        Assert.False(flood.IsCompleted);

        // The loss may only be reported after the last message, because the full list is checked
        // as soon as `lost` rises.
        drain(() => lost > 0, "the end");
        Assert.Equal(Enumerable.Range(0, COUNT), received.Select(message => (int)message.reader().readShort()));
    }

    [Fact]
    public void A_frame_delivers_only_the_messages_that_its_time_allows()
    {
        const int COUNT = 10, TIME = 4, MOST = 3;
        // Each message costs 4 ms of game time, so a pass has to stop after three messages, or 12
        // ms.
        onEach = () => now += TIME;
        NetworkStream peer = connect();
        for (byte i = 0; i < COUNT; i++) peer.Write([i, 0, 0]);
        // Lets a backlog build up; otherwise a pass could stay within the limit merely because
        // little had arrived.
        Thread.Sleep(100);

        drain(() =>
        {
            Assert.InRange(received.Count - handedOver, 0, MOST);
            handedOver = received.Count;
            return handedOver == COUNT;
        }, "all messages");
        Assert.Equal(Enumerable.Range(0, COUNT), received.Select(message => (int)message.command));
    }

    [Fact]
    public void Silence_counts_only_while_the_game_waits_for_an_answer()
    {
        const int MINUTE = 60;
        NetworkStream peer = connect();
        pass(5 * MINUTE);
        GameCanvas.isLoading = true;
        pass(MINUTE - 1);
        // One jump of 1000 seconds without an update must not count as silence. The message that
        // still gets through shows that the link is open.
        now += 1000 * 1000;
        Session_ME.gI().sendMessage(new Message(1));
        Assert.Equal(1, peer.ReadByte());

        long before = Session_ME.gI().bytesHeard;
        // A single byte, not even a whole frame, restarts the count: 59 seconds before it and 60
        // after it are tolerated, and two more end the link.
        peer.WriteByte(7);
        until(() => Session_ME.gI().bytesHeard > before, "a byte");
        pass(MINUTE);
        Assert.Equal((0, 0), (failed, lost));
        pass(2);
        until(() => lost == 1, "the end of a silent line");

        void pass(int seconds)
        {
            for (int i = 0; i < seconds; i++)
            {
                now += 1000;
                Session_ME.update();
            }
        }
    }

    [Theory, InlineData(0x02), InlineData(0x7F), InlineData(0xFF)]
    public void A_wrong_length_costs_no_memory_and_ends_the_connection(byte high)
    {
        // This is the smallest of the three announced lengths, about 50 million. The largest,
        // FFFFFFFF, would be -1 as a signed number. Allocating less than half the smallest shows
        // that no buffer of the announced size was made.
        const int ANNOUNCED_AT_LEAST = 0x02FFFFFF;
        NetworkStream peer = connect();
        peer.Write([0xE0, 5, high, 0xFF, 0xFF, 0xFF, 1, 2, 3]);
        until(() => failed + lost == 1, "end of the link");
        Assert.InRange(taken, 1, ANNOUNCED_AT_LEAST / 2);
    }

    [Fact]
    public void An_old_connection_reports_nothing_to_the_new_one()
    {
        NetworkStream old = connect();
        Session_ME.gI().close();
        // Without this reset, connect() would take the first link's success for the second's.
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
    public void A_refused_connection_is_reported_once_and_lasts_until_closed()
    {
        StringWriter log = new();
        Out.debugLog = log;
        using DeafPort deaf = new();
        Session_ME.gI().connect("127.0.0.1", deaf.Number);
        until(() => failed == 1, "failure");
        Assert.Contains("refused", log.ToString());
        // A failure alone does not end the connecting state; close() does.
        Assert.True(Session_ME.gI().connecting);
        Session_ME.gI().close();
        Assert.False(Session_ME.gI().connected);
    }
}
