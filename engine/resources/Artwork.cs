using System.Runtime.CompilerServices;

namespace Kessar.Engine;

/// <summary>Pixels that are made as finely as the screen shows them, and anew when that changes.</summary>
abstract class Artwork
{
    // All that were asked for or made. Being listed keeps none of them alive.
    static readonly ConditionalWeakTable<Artwork, object?> known = [];

    // Gathered only for somebody who waits for them.
    static HashSet<Artwork>? missed;

    readonly Lock gate = new();
    int isAsked, isOrdered, isUrged;
    volatile bool isMade;

    /// <summary>It is made at once by the frame that misses it.</summary>
    public bool IsMadeOnDemand { get; set; }

    static IEnumerable<Artwork> Asked => known.Select(entry => entry.Key).Where(artwork => artwork.isAsked != 0);

    /// <summary>Somebody may show it soon.</summary>
    public void Ask()
    {
        if (isAsked != 0 || Interlocked.Exchange(ref isAsked, 1) != 0) return;
        known.TryAdd(this, null);
        if (Resources.DrawsAhead) MakeLater();
    }

    /// <summary>The frame that is being painted would show it.</summary>
    public void Miss()
    {
        if (isMade && missed is null) return;
        if (IsMadeOnDemand) Make();
        else if (Resources.DrawsAhead) MakeNext();
        missed?.Add(this);
    }

    public static void FinishAll() => Parallel.ForEach(Asked, static artwork => artwork.Make());

    public static void FinishShown()
    {
        var trial = new DrawList();
        // Backdrops learn their size in the second round.
        for (int round = 0; round < 2; round++)
        {
            HashSet<Artwork> wanted = missed = [];
            Painter.Paint(trial);
            missed = null;
            if (wanted.Count == 0) return;
            Parallel.ForEach(wanted, static artwork => artwork.Make());
        }
    }

    /// <summary>Starts over, for a screen of another size.</summary>
    public static void RedrawAll()
    {
        foreach ((Artwork artwork, _) in known) artwork.Release();
        if (Resources.DrawsAhead) BeginAll();
    }

    public static void BeginAll()
    {
        foreach (Artwork artwork in Asked) artwork.MakeLater();
    }

    // Gives up the pixels; they are made again when they are missed.
    void Release()
    {
        lock (gate)
        {
            isMade = false;
            Forget();
        }
    }

    /// <summary>The present pixels serve until the new ones are there.</summary>
    protected void Redraw()
    {
        lock (gate) isMade = false;
        if (Resources.DrawsAhead) MakeNext();
        else Miss();
    }

    /// <summary>Runs on any thread.</summary>
    protected abstract void Draw();

    protected abstract void Forget();

    void MakeLater()
    {
        if (Interlocked.Exchange(ref isOrdered, 1) == 0) Studio.Order(this, isUrgent: false);
    }

    // Ahead of all that nobody sees yet.
    void MakeNext()
    {
        if (Interlocked.Exchange(ref isUrged, 1) == 0) Studio.Order(this, isUrgent: true);
    }

    /// <summary>A wish that comes from now on needs an order of its own.</summary>
    public void MakeAsOrdered()
    {
        Volatile.Write(ref isOrdered, 0);
        Volatile.Write(ref isUrged, 0);
        Make();
    }

    void Make()
    {
        lock (gate)
        {
            if (isMade) return;
            isMade = true;
            known.TryAdd(this, null);
            try
            {
                Draw();
            }
            catch (Exception e) when (GameLoop.Reported(e)) { }
        }
    }
}
