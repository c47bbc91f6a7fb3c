namespace Kessar.Engine;

/// <summary>One playing of an animation. It stays readable when something else plays or the object is gone.</summary>
public sealed class TrackEntry
{
    internal TrackEntry(string name, SkeletonAnimation? animation, bool loop)
    {
        Name = name;
        Animation = animation;
        Loop = loop;
    }

    internal SkeletonAnimation? Animation { get; }

    public string Name { get; }
    public bool Loop { get; }

    /// <summary>Seconds into the animation, in its own time.</summary>
    public float Time { get; internal set; }

    public float Duration => Animation?.Duration ?? 0;

    /// <summary>The end was reached, also once in a loop.</summary>
    public bool IsComplete { get; private set; }

    /// <summary>Raised at the end of every round.</summary>
    public event Action<TrackEntry>? Completed;

    internal void Complete()
    {
        IsComplete = true;
        Completed?.Invoke(this);
    }
}
