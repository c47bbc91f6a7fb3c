namespace Kessar.Engine;

/// <summary>
/// The threads that draw pictures. In the pool, the network would wait behind a thousand pictures. They end when there is no work, which frees what the
/// SVG library keeps for each.
/// </summary>
static class Studio
{
    static readonly int mostWorkers = Math.Max(1, Environment.ProcessorCount - 1);
    static readonly TimeSpan patience = TimeSpan.FromSeconds(1);

    static readonly object gate = new();
    static readonly Queue<Artwork> urgent = [], later = [];
    static int workers, busy;

    public static int Pending
    {
        get
        {
            lock (gate) return urgent.Count + later.Count + busy;
        }
    }

    static bool IsIdle => urgent.Count == 0 && later.Count == 0;

    public static void Order(Artwork artwork, bool isUrgent)
    {
        lock (gate)
        {
            (isUrgent ? urgent : later).Enqueue(artwork);
            Monitor.Pulse(gate);
            if (workers == mostWorkers || workers >= Pending) return;
            workers++;
        }
        new Thread(Work) { Name = "Studio", IsBackground = true, Priority = ThreadPriority.BelowNormal }.Start();
    }

    static void Work()
    {
        while (Next() is { } artwork)
        {
            artwork.MakeAsOrdered();
            lock (gate) busy--;
        }
        if (workers == 0) Resources.AllDrawn?.Invoke();
    }

    // Null when the worker may end.
    static Artwork? Next()
    {
        lock (gate)
        {
            bool isWoken = true;
            while (IsIdle && isWoken) isWoken = Monitor.Wait(gate, patience);

            // A picture may have been ordered just as the wait ended.
            if (IsIdle)
            {
                workers--;
                return null;
            }
            busy++;
            return (urgent.Count > 0 ? urgent : later).Dequeue();
        }
    }
}
