using System.Collections.Concurrent;
using System.Diagnostics;

namespace Kessar.Tests;

/// <summary>A bot's connection on which both sides move only in turns, so that no thread decides what a bot or the server gets first.</summary>
sealed class LockstepBot : Session_Test
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(60);

    readonly ConcurrentQueue<Message> requests = [];
    readonly Queue<Message> arrived = [];
    bool isPingUnderWay;

    /// <summary>A request waits for its answer.</summary>
    public bool IsAsking => requests.Any(request => request.command != CmdMsg.PLAYER_MOVE);

    /// <summary>Greeting and login come from a thread of the connection.</summary>
    public void AwaitLogin() => Await(() => requests.Count == 2);

    /// <summary>A ping behind the requests marks the end of the server's turn. What comes after it waits for the next.</summary>
    public void Exchange()
    {
        while (requests.TryDequeue(out Message request)) base.sendMessage(request);
        isPingUnderWay = true;
        base.sendMessage(new(CmdMsg.PING));
        Await(() => !isPingUnderWay);

        while (arrived.Dequeue() is { command: not CmdMsg.PING } answer) base.hand(answer);
    }

    public override void sendMessage(Message message) => requests.Enqueue(message);

    protected override void hand(Message message)
    {
        arrived.Enqueue(message);
        if (message.command == CmdMsg.PING) isPingUnderWay = false;
    }

    void Await(Func<bool> isDone)
    {
        Stopwatch waited = Stopwatch.StartNew();
        for (SpinWait spin = new(); !isDone(); spin.SpinOnce(sleep1Threshold: 200))
        {
            if (waited.Elapsed > patience) throw new TimeoutException("the server's turn");
            update();
        }
    }
}
