using System.Buffers.Binary;
using System.Net.Sockets;

namespace Kessar;

/// <summary>A connection to a game server: queues in both directions and the current attempt.</summary>
public abstract class Session : ISession
{
    // A link that ends sooner than this after it came up counts as a failed connect.
    const int SHORTEST_LINK = 501;

    // The most bytes that one frame may hold.
    const int LONGEST_FRAME = 32 << 20;

    // Milliseconds that handing over messages may take per drawn frame. A message that takes longer is the last one of that frame.
    const int DELIVERY_TIME = 10;

    readonly Lock gate = new();
    readonly Inbox received = new();
    readonly Queue<Message> sendingMessage = new();
    volatile Link link;
    long heard;

    // Only for the receiving thread: the length of the arriving message frame, and the bytes received before it.
    int frameLength;
    long heardBeforeFrame;
    double share;

    public string host;
    public int port;

    /// <summary>The connection is open or being opened.</summary>
    public bool connected => link != null;

    /// <summary>An attempt is under way, or has failed and was not closed yet.</summary>
    public bool connecting => link is { isOpen: false };

    /// <summary>The bytes received so far, also within a long frame: a sign that the server is alive.</summary>
    public long bytesHeard => Volatile.Read(ref heard);

    /// <summary>The received share of the message that is just arriving, from 0 to 1.</summary>
    public double shareHere
    {
        get => Volatile.Read(ref share);
        set => Volatile.Write(ref share, value);
    }

    protected abstract IMessageHandler handler { get; }

    public bool isConnected() => connected;

    public abstract void setHandler(IMessageHandler messageHandler);

    public void connect(string host, int port)
    {
        Out.debugLog.WriteLine($"connect ...{host}  :  {port}   {connected}   {connecting}");
        Link fresh;
        lock (gate)
        {
            if (link != null) return;
            (this.host, this.port) = (host, port);
            link = fresh = new Link(this);
        }
        Out.debugLog.WriteLine("connecting...!");
        start(() => fresh.open(host, port), ThreadPriority.Highest);
    }

    public virtual void sendMessage(Message message)
    {
        if (message.writer().posWrite is > ushort.MaxValue and var length)
        {
            Out.printError($"message {message.command} of {length} bytes is too long to send");
            return;
        }
        lock (sendingMessage)
        {
            sendingMessage.Enqueue(message);
            Monitor.Pulse(sendingMessage);
        }
    }

    /// <summary>Ends the connection and drops both queues, without a call to the handler.</summary>
    public void close()
    {
        end(link);
        received.clear();
        lock (sendingMessage) sendingMessage.Clear();
    }

    /// <summary>Breaks the connection off, as if the other side had ended it.</summary>
    protected void breakOff() => link?.release();

    public static long currentTimeMillis() => Engine.Clock.Milliseconds;

    /// <summary>Main thread: hands over the messages received so far, for DELIVERY_TIME at most. The rest waits, so that a flood cannot block the caller.</summary>
    protected void deliver()
    {
        long end = currentTimeMillis() + DELIVERY_TIME;
        for (int waiting = received.count; waiting > 0 && received.next() is { } message; waiting--)
        {
            hand(message);
            if (currentTimeMillis() >= end) return;
        }
    }

    protected virtual void hand(Message message) => handler?.onMessage(message);

    protected void arrive(Message message)
    {
        if (MainThread.isHere) hand(message);
        else received.add(message);
    }

    // Called on threads of the connection. Only the game's own session uses them.

    protected virtual void onSendFailed() { }
    protected virtual void countSent(int payload) { }
    protected virtual void countReceived(int payload) { }

    void start(ThreadStart work, ThreadPriority priority = ThreadPriority.Normal) =>
        new Thread(work) { IsBackground = true, Name = GetType().Name, Priority = priority }.Start();

    void end(Link old)
    {
        lock (gate)
            if (link == old) link = null;
        old?.release();
        lock (sendingMessage) Monitor.PulseAll(sendingMessage);
        received.wake();
    }

    // One attempt to connect and the resulting link. Its threads act only while it is the current one.
    sealed class Link(Session session)
    {
        readonly CancellationTokenSource end = new();
        HeardStream line;
        long timeConnected;

        public volatile bool isOpen;

        bool isCurrent => session.link == this;
        IMessageHandler handler => session.handler;

        public void open(string host, int port)
        {
            Out.debugLog.WriteLine("NetworkInit");
            try
            {
                Socket socket = Dialer.connect(host, port, end.Token);
                line = new HeardStream(socket, session);
                // Runs at once if the link has already been released.
                end.Token.Register(line.Dispose);
            }
            catch (Exception e)
            {
                // A socket that is closed while it connects may throw any exception.
                // The attempt stays current until it is closed: a new one cannot hide the failure.
                ifCurrent(() => failToOpen(e));
                return;
            }
            ifCurrent(begin);
        }

        void failToOpen(Exception reason)
        {
            Out.debugLog.WriteLine("no connection: " + reason.Message);
            handler?.onConnectionFail();
        }

        // The link cannot be closed or replaced between the check and the call.
        void ifCurrent(Action act)
        {
            lock (session.gate)
                if (isCurrent) act();
        }

        void begin()
        {
            (timeConnected, isOpen) = (currentTimeMillis(), true);
            try
            {
                // The system may have no thread left.
                session.start(send);
                session.start(receive);
                handler?.onConnectOK();
            }
            catch (Exception e)
            {
                Out.printError(e);
                session.close();
                handler.onConnectionFail();
            }
        }

        public void release() => end.Cancel();

        void send()
        {
            while (take() is { } message)
                try
                {
                    write(message);
                    if (message.sent != null) MainThread.post(message.sent);
                }
                catch (Exception e) when (e is IOException or ObjectDisposedException or InvalidOperationException)
                {
                    // The receiver notices the dead link and reports it.
                    if (isCurrent) Out.printError(e);
                }
                catch (Exception e)
                {
                    Out.debugLog.WriteLine("error send message!: " + e);
                    ifCurrent(dropUnsent);
                }
        }

        void dropUnsent()
        {
            lock (session.sendingMessage) session.sendingMessage.Clear();
            session.onSendFailed();
        }

        // The next message to send; null once the link is over.
        Message take()
        {
            Queue<Message> queue = session.sendingMessage;
            lock (queue)
            {
                while (isCurrent && queue.Count == 0) Monitor.Wait(queue);
                return isCurrent ? queue.Dequeue() : null;
            }
        }

        void write(Message message)
        {
            sbyte[] data = message.getData() ?? [];
            byte[] frame = new byte[3 + data.Length];
            frame[0] = (byte)message.command;
            BinaryPrimitives.WriteUInt16BigEndian(frame.AsSpan(1), (ushort)data.Length);
            Buffer.BlockCopy(data, 0, frame, 3, data.Length);
            line.Write(frame);
            session.countSent(data.Length);
        }

        void receive()
        {
            Func<bool> isWanted = () => isCurrent;
            try
            {
                BufferedStream stream = new(line, 16384);
                while (isCurrent)
                {
                    session.received.waitForRoom(isWanted);
                    Message message = read(stream);
                    ifCurrent(() => session.arrive(message));
                }
            }
            catch (Exception e)
            {
                if (isCurrent) Out.debugLog.WriteLine("error read message!" + Environment.NewLine + e.Message);
            }

            // The last messages of a connection are handled before its end.
            session.received.waitUntilEmpty(isWanted);
            ifCurrent(tellEnd);
        }

        void tellEnd()
        {
            session.end(this);
            if (currentTimeMillis() - timeConnected < SHORTEST_LINK) handler?.onConnectionFail();
            else handler?.onDisconnected();
        }

        Message read(Stream stream)
        {
            Span<byte> head = stackalloc byte[5];
            stream.ReadExactly(head[..1]);
            long begun = currentTimeMillis();
            sbyte command = (sbyte)head[0];
            int length;
            if (command == CmdMsg.FULL_SIZE)
            {
                stream.ReadExactly(head);
                command = (sbyte)head[0];
                length = BinaryPrimitives.ReadInt32BigEndian(head[1..]);
                if (length is < 0 or > LONGEST_FRAME) throw new InvalidDataException($"frame of {length} bytes");
            }
            else
            {
                stream.ReadExactly(head[..2]);
                length = BinaryPrimitives.ReadUInt16BigEndian(head);
            }
            (session.heardBeforeFrame, session.frameLength) = (session.bytesHeard, length);
            sbyte[] payload = Payload.read(stream, length);
            (session.frameLength, session.shareHere) = (0, 0);
            session.countReceived(length);
            return new Message(command, payload) { isInGame = !MainThread.isPauseGame, timeBegun = begun, timeComplete = currentTimeMillis() };
        }
    }

    // Counts the bytes that it reads.
    sealed class HeardStream(Socket socket, Session session) : NetworkStream(socket, ownsSocket: true)
    {
        public override int Read(byte[] buffer, int offset, int count) => Read(buffer.AsSpan(offset, count));

        public override int Read(Span<byte> buffer)
        {
            int count = Socket.Receive(buffer);
            long heard = Interlocked.Add(ref session.heard, count);
            if (session.frameLength > 0) session.shareHere = Math.Min(1, (heard - session.heardBeforeFrame) / (double)session.frameLength);
            return count;
        }
    }
}
