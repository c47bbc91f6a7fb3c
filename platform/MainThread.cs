using System.Collections.Concurrent;

namespace Kessar;

/// <summary>Runs jobs of other threads on the main thread. The game runs only there, and never waits for other threads.</summary>
public abstract class MainThread : Engine.Behaviour
{
    public static string mainThreadName;

    /// <summary>The game is not visible.</summary>
    public static volatile bool isPauseGame;

    static readonly ConcurrentQueue<Action> due = new();

    public static bool isHere => mainThreadName != null && Thread.CurrentThread.Name == mainThreadName;

    /// <summary>Only the thread of this name touches records.</summary>
    public static void nameThread()
    {
        if (Thread.CurrentThread.Name != "Main") Thread.CurrentThread.Name = "Main";
        mainThreadName = Thread.CurrentThread.Name;
    }

    /// <summary>Runs a job in the next frame, after all jobs posted before.</summary>
    public static void post(Action job) => due.Enqueue(job);

    /// <summary>Calls <c>then</c> at once if the work is done, else in the first frame after it.</summary>
    public static void whenDone<T>(Task<T> work, Action<T> then)
    {
        if (work.IsCompleted) then(work.Result);
        else work.ContinueWith(done => post(() => then(done.Result)), TaskContinuationOptions.ExecuteSynchronously);
    }

    /// <summary>For a worker that needs the result: waits for it. False if the main thread was too late; the job still runs then.</summary>
    public static bool ask<T>(Func<T> job, int milliseconds, out T answer)
    {
        Task<T> work = new(job);
        post(work.RunSynchronously);
        bool isDone = work.Wait(milliseconds);
        answer = isDone ? work.Result : default;
        return isDone;
    }

    /// <summary>Once a frame.</summary>
    public static void update()
    {
        while (due.TryDequeue(out Action job)) job();
    }
}
