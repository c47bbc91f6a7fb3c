namespace Kessar;

/// Takes up the results of work done aside, so that the frame loop never waits for it.
public static class MainThread
{
    static readonly List<(Task Work, Action Then)> waiting = [];

    /// At once when the work is done, else in the first frame after it.
    public static void whenDone<T>(Task<T> work, Action<T> then)
    {
        if (work.IsCompleted) then(work.Result);
        else waiting.Add((work, () => then(work.Result)));
    }

    public static void update()
    {
        while (waiting.FindIndex(static w => w.Work.IsCompleted) is >= 0 and var i)
        {
            Action then = waiting[i].Then;
            waiting.RemoveAt(i);
            then();
        }
    }
}
