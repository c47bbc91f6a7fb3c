namespace Kessar.Server;

/// <summary>What others have asked of a person, by the id of who asks. Each request lapses after a while.</summary>
sealed class OpenRequests(GameThread thread)
{
    const int Seconds = 30;

    readonly Dictionary<int, double> ends = [];

    public void Add(int asker) => ends[asker] = thread.Now + Seconds;

    /// <summary>Ends a request. False if there was none, or it has lapsed.</summary>
    public bool Remove(int asker) => ends.Remove(asker, out double end) && thread.Now < end;
}
