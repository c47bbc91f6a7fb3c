namespace Kessar.Engine;

/// The threads that draw pictures. They are not the pool's, where the network would wait behind a thousand pictures,
/// and they end when there is no work, so that what the SVG library keeps for each thread goes with them.
static class Studio
{
    static readonly int mostWorkers = Math.Max(1, Environment.ProcessorCount - 1);
    static readonly TimeSpan patience = TimeSpan.FromSeconds(1);

    static readonly object gate = new();
    static readonly Queue<Artwork> urgent = [], later = [];
    static int workers, busy;

    /// Orders that wait or are being worked on.
    public static int Pending
    {
        get
        {
            lock (gate) return urgent.Count + later.Count + busy;
        }
    }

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
    }

    /// Null when the worker may go.
    static Artwork? Next()
    {
        lock (gate)
        {
            for (bool isWoken = true; ; isWoken = Monitor.Wait(gate, patience))
            {
                if (urgent.TryDequeue(out Artwork? next) || later.TryDequeue(out next))
                {
                    busy++;
                    return next;
                }
                if (!isWoken) break;
            }
            workers--;
            return null;
        }
    }
}
