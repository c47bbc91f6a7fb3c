namespace Kessar.Server;

/// <summary>Requests of others to a person, by the sender's id. Each lapses after a while.</summary>
sealed class OpenRequests(GameThread thread)
{
    const int Seconds = 30;

    readonly Dictionary<int, double> ends = [];

    public void Add(int asker) => ends[asker] = thread.Now + Seconds;

    /// <summary>Ends a request. False if there was none, or it has lapsed.</summary>
    public bool Remove(int asker) => ends.Remove(asker, out double end) && thread.Now < end;
}
