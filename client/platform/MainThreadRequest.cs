namespace Kessar;

/// One job at a time that a worker thread leaves to the main thread and waits for.
sealed class MainThreadRequest<T>(int milliseconds)
{
    readonly Lock gate = new();
    readonly ManualResetEventSlim idle = new(true);
    Func<T> job;
    T result;

    /// What the job under way is about.
    public string name { get; private set; }

    public static bool isMainThread => Thread.CurrentThread.Name == Main.mainThreadName && Main.mainThreadName != null;

    /// Leaves a job; false when another one is still under way.
    public bool post(string name, Func<T> job)
    {
        lock (gate)
        {
            if (!idle.IsSet) return false;
            idle.Reset();
            (this.name, this.job, result) = (name, job, default);
            return true;
        }
    }

    public bool waitForTurn() => idle.Wait(milliseconds);

    /// Waits for the job left; false when the main thread did not get to it in time. It still runs then.
    public bool wait(out T answer)
    {
        bool done = idle.Wait(milliseconds);
        answer = done ? result : default;
        return done;
    }

    /// Main thread, once a frame.
    public void serve()
    {
        if (idle.IsSet) return;
        lock (gate)
        {
            try
            {
                result = job();
            }
            catch (Exception e)
            {
                Out.printError(e);
            }
            idle.Set();
        }
    }
}
