using System.Runtime.CompilerServices;

namespace Kessar.Engine;

/// <summary>A picture drawn as finely as the screen shows it, and again when that changes.</summary>
abstract class Artwork
{
    // Requested or drawn ones, as weak references.
    static readonly ConditionalWeakTable<Artwork, object?> known = [];

    // The pictures that a paint has missed, collected only by <c>FinishShown</c>.
    static HashSet<Artwork>? missed;

    readonly Lock gate = new();
    int isAsked, isOrdered, isUrged;
    volatile bool isMade;

    /// <summary>The frame that needs the picture draws it at once.</summary>
    public bool IsMadeOnDemand { get; set; }

    static IEnumerable<Artwork> Asked => known.Select(entry => entry.Key).Where(artwork => artwork.isAsked != 0);

    /// <summary>The picture may be shown soon.</summary>
    public void Ask()
    {
        if (isAsked != 0 || Interlocked.Exchange(ref isAsked, 1) != 0) return;
        known.TryAdd(this, null);
        if (Resources.DrawsAhead) MakeLater();
    }

    /// <summary>A frame needs pixels that may not be ready: draws them at once, or puts them first in the queue.</summary>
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

    /// <summary>Draws all pictures again, for a screen of another size.</summary>
    public static void RedrawAll()
    {
        foreach ((Artwork artwork, _) in known) artwork.Release();
        if (Resources.DrawsAhead) BeginAll();
    }

    public static void BeginAll()
    {
        foreach (Artwork artwork in Asked) artwork.MakeLater();
    }

    // Drops the pixels until a frame needs them.
    void Release()
    {
        lock (gate)
        {
            isMade = false;
            Forget();
        }
    }

    /// <summary>The current pixels are shown until the new ones are ready.</summary>
    protected void Redraw()
    {
        lock (gate) isMade = false;
        if (Resources.DrawsAhead) MakeNext();
        else Miss();
    }

    /// <summary>Any thread may call it.</summary>
    protected abstract void Draw();

    protected abstract void Forget();

    void MakeLater()
    {
        if (Interlocked.Exchange(ref isOrdered, 1) == 0) Studio.Order(this, isUrgent: false);
    }

    // Comes before pictures that are not on the screen yet.
    void MakeNext()
    {
        if (Interlocked.Exchange(ref isUrged, 1) == 0) Studio.Order(this, isUrgent: true);
    }

    /// <summary>Clears the queue marks before drawing: a redraw requested from now on is queued again.</summary>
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
