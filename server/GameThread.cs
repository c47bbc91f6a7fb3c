using System.Collections.Concurrent;
using System.Diagnostics;

namespace Kessar.Server;

/// <summary>The one thread on which everything happens, so that nothing in the game needs a lock.</summary>
sealed class GameThread : IDisposable
{
    // The last work saves the accounts, which may take long on a busy disk.
    static readonly TimeSpan timeToFinish = TimeSpan.FromSeconds(30);

    readonly BlockingCollection<Action> work = [];
    readonly PriorityQueue<Action, double> timers = new();
    readonly Stopwatch clock = new();
    readonly Action<Exception> failed;
    readonly Thread thread;
    double advanced;

    /// <summary>The time of a stepped thread passes only through Advance.</summary>
    public GameThread(Action<Exception> failed, bool isStepped)
    {
        if (!isStepped) clock.Start();
        this.failed = failed;
        thread = new Thread(Work) { Name = "Game", IsBackground = true };
        thread.Start();
    }

    /// <summary>Seconds since the server started.</summary>
    public double Now => clock.Elapsed.TotalSeconds + advanced;

    /// <summary>Runs an action on the game thread, from any thread.</summary>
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

    /// <summary>Like Post, but completes when the action has run.</summary>
    public Task Run(Action action)
    {
        var done = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        Post(action);
        Post(done.SetResult);
        return done.Task;
    }

    /// <summary>Runs slow work while the game goes on, then takes its result. A stepped thread waits, so that the order is always the same.</summary>
    public void Aside<T>(Func<T> slow, Action<T> then)
    {
        if (clock.IsRunning) Task.Run(slow).ContinueWith(done => Post(() => then(done.Result)));
        else then(slow());
    }

    /// <summary>Runs an action after some seconds. Only for the game thread.</summary>
    public void After(double seconds, Action action) => timers.Enqueue(action, Now + seconds);

    public void Every(double seconds, Action action) => After(seconds, () =>
    {
        Every(seconds, action);
        action();
    });

    /// <summary>Lets time pass for the timers. Only for the game thread.</summary>
    public void Advance(double seconds)
    {
        advanced += seconds;
        RunTimers();
    }

    void RunTimers()
    {
        while (timers.TryPeek(out Action? timer, out double due) && due <= Now)
        {
            timers.Dequeue();
            Try(timer);
        }
    }

    void Work()
    {
        while (!work.IsCompleted)
        {
            RunTimers();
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
        thread.Join(timeToFinish);
    }
}
