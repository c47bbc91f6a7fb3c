using System.Collections.Concurrent;
using System.Diagnostics;

namespace Kessar.Server;

/// The one thread on which everything happens, so that nothing in the game needs a lock.
sealed class GameThread : IDisposable
{
    readonly BlockingCollection<Action> work = [];
    readonly PriorityQueue<Action, double> timers = new();
    readonly Stopwatch clock = Stopwatch.StartNew();
    readonly Action<Exception> failed;
    readonly Thread thread;

    public GameThread(Action<Exception> failed)
    {
        this.failed = failed;
        thread = new Thread(Work) { Name = "Game", IsBackground = true };
        thread.Start();
    }

    /// Seconds since the server started.
    public double Now => clock.Elapsed.TotalSeconds;

    /// From any thread.
    public void Post(Action action)
    {
        try
        {
            work.Add(action);
        }
        catch (InvalidOperationException)
        {
            // The server is closing.
        }
    }

    /// From any thread; ends when the action has run.
    public Task Run(Action action)
    {
        var done = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        Post(action);
        Post(done.SetResult);
        return done.Task;
    }

    /// From the game thread only.
    public void After(double seconds, Action action) => timers.Enqueue(action, Now + seconds);

    public void Every(double seconds, Action action) => After(seconds, () =>
    {
        Every(seconds, action);
        action();
    });

    void Work()
    {
        while (!work.IsCompleted)
        {
            while (timers.TryPeek(out Action? timer, out double due) && due <= Now)
            {
                timers.Dequeue();
                Try(timer);
            }
            if (work.TryTake(out Action? action, WaitForTimer())) Try(action);
        }
    }

    int WaitForTimer() => timers.TryPeek(out _, out double due) ? Math.Max(0, (int)Math.Ceiling((due - Now) * 1000)) : 1000;

    void Try(Action action)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            failed(e);
        }
    }

    public void Dispose()
    {
        work.CompleteAdding();
        thread.Join(2000);
    }
}
