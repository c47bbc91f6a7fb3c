using System.Collections.Concurrent;

namespace Kessar.Engine;

/// Pixels that are made as finely as the screen shows them, and anew when that changes.
abstract class Artwork
{
    static readonly ConcurrentQueue<Artwork> asked = [];
    static readonly HashSet<Artwork> missed = [];
    static int pending;

    readonly Lock gate = new();
    int isAsked, isQueued;
    volatile bool isMade;

    public static int Pending => Volatile.Read(ref pending);

    /// Somebody may show it soon.
    public void Ask()
    {
        if (isAsked != 0 || Interlocked.Exchange(ref isAsked, 1) != 0) return;
        asked.Enqueue(this);
        if (Resources.DrawsAhead) MakeLater();
    }

    /// The frame that is being painted would show it.
    public void Miss()
    {
        missed.Add(this);
        if (Resources.DrawsAhead && !isMade) MakeLater();
    }

    public static void FinishAll() => Parallel.ForEach(asked, static artwork => artwork.Make());

    public static void FinishShown()
    {
        var trial = new DrawList();
        // Backdrops learn their size in the second round.
        for (int round = 0; round < 2; round++)
        {
            missed.Clear();
            Painter.Paint(trial);
            if (missed.Count == 0) return;
            Parallel.ForEach(missed, static artwork => artwork.Make());
        }
    }

    /// Starts over, for a screen of another size.
    public static void RedrawAll()
    {
        foreach (Artwork artwork in asked) artwork.Release();
        TextureAtlas.Renew();
        if (Resources.DrawsAhead) BeginAll();
    }

    public static void BeginAll()
    {
        foreach (Artwork artwork in asked) artwork.MakeLater();
    }

    /// Gives up the pixels; they are made again when they are missed.
    protected void Release()
    {
        lock (gate)
        {
            isMade = false;
            Forget();
        }
    }

    /// The present pixels serve until the new ones are there.
    protected void Redraw()
    {
        lock (gate) isMade = false;
        if (Resources.DrawsAhead) MakeLater();
        else Miss();
    }

    /// Runs on any thread.
    protected abstract void Draw();

    protected abstract void Forget();

    void MakeLater()
    {
        if (Interlocked.Exchange(ref isQueued, 1) != 0) return;
        Interlocked.Increment(ref pending);
        ThreadPool.UnsafeQueueUserWorkItem(static artwork =>
        {
            Volatile.Write(ref artwork.isQueued, 0);
            artwork.Make();
            Interlocked.Decrement(ref pending);
        }, this, preferLocal: false);
    }

    void Make()
    {
        lock (gate)
        {
            if (isMade) return;
            isMade = true;
            try
            {
                Draw();
            }
            catch (Exception e) when (GameLoop.Reported(e)) { }
        }
    }
}
