using Kessar.Engine;

namespace Kessar;

/// <summary>
/// Keeps a window, or a part of one, up with the game. One number tells what the part is built from;
/// it is built anew when that has changed, at most twice a second.
/// </summary>
public sealed class StateWatch(Func<int> state, Action build) : Behaviour
{
    // Milliseconds between two builds.
    const int PAUSE = 500;

    // Nothing yet, or no longer so.
    int? built;
    long timeNext;

    /// <summary>Builds at once, and anew for as long as the owner lives. A hidden owner catches up when it is shown.</summary>
    public static StateWatch on(DisplayObject owner, Func<int> state, Action build)
    {
        StateWatch watch = owner.Add(new StateWatch(state, build));
        watch.refresh();
        return watch;
    }

    /// <summary>One number for several.</summary>
    public static int sum(params ReadOnlySpan<int> parts)
    {
        HashCode all = new();
        foreach (int part in parts) all.Add(part);
        return all.ToHashCode();
    }

    /// <summary>Of which things a list consists, and in what order.</summary>
    public static int sum<T>(List<T> things) where T : class
    {
        HashCode all = new();
        foreach (T thing in things) all.Add(thing);
        return all.ToHashCode();
    }

    /// <summary>Builds without a pause, for the player may have brought the change about.</summary>
    public void refresh()
    {
        built = state();
        build();
    }

    protected override void LateFrame()
    {
        if (CanvasState.getTime() < timeNext) return;
        if (state() == built) return;
        timeNext = CanvasState.getTime() + PAUSE;
        refresh();
    }
}
