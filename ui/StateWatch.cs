using Kessar.Engine;

namespace Kessar;

/// <summary>
/// Keeps a window, or a part of one, up to date: builds it anew when the checksum of its data has changed,
/// at most twice a second.
/// </summary>
public sealed class StateWatch(Func<int> state, Action build) : Behaviour
{
    // Milliseconds between two builds.
    const int PAUSE = 500;

    // The checksum at the last build; null before the first.
    int? built;
    long timeNext;

    /// <summary>Builds at once, and again after each change for as long as the owner exists. A hidden owner catches up when it is shown.</summary>
    public static StateWatch on(DisplayObject owner, Func<int> state, Action build)
    {
        StateWatch watch = owner.Add(new StateWatch(state, build));
        watch.refresh();
        return watch;
    }

    /// <summary>The checksum of several numbers.</summary>
    public static int sum(params ReadOnlySpan<int> parts)
    {
        HashCode all = new();
        foreach (int part in parts) all.Add(part);
        return all.ToHashCode();
    }

    /// <summary>The checksum of a list's objects and their order.</summary>
    public static int sum<T>(List<T> things) where T : class
    {
        HashCode all = new();
        foreach (T thing in things) all.Add(thing);
        return all.ToHashCode();
    }

    /// <summary>Builds without a pause, since the player may have caused the change.</summary>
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
