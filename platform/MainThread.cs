using System.Collections.Concurrent;

namespace Kessar;

/// <summary>The way back from all other threads: the game runs on the main thread only, which waits for none of them.</summary>
public abstract class MainThread : Engine.Behaviour
{
    public static string mainThreadName;

    /// <summary>The game is out of sight.</summary>
    public static volatile bool isPauseGame;

    static readonly ConcurrentQueue<Action> due = new();

    public static bool isHere => mainThreadName != null && Thread.CurrentThread.Name == mainThreadName;

    /// <summary>Only the thread of this name touches records.</summary>
    public static void nameThread()
    {
        if (Thread.CurrentThread.Name != "Main") Thread.CurrentThread.Name = "Main";
        mainThreadName = Thread.CurrentThread.Name;
    }

    /// <summary>Runs a job in the next frame, after all that was left before.</summary>
    public static void post(Action job) => due.Enqueue(job);

    /// <summary>At once when the work is done, else in the first frame after it.</summary>
    public static void whenDone<T>(Task<T> work, Action<T> then)
    {
        if (work.IsCompleted) then(work.Result);
        else work.ContinueWith(done => post(() => then(done.Result)), TaskContinuationOptions.ExecuteSynchronously);
    }

    /// <summary>For a worker that needs the answer: it waits. False when the main thread did not get to it in time; the job still runs then.</summary>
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
