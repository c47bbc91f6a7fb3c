using System.Collections.Concurrent;

namespace Kessar.Engine;

/// <summary>What was made of each path, also a null. Only a file that exists but could not be read is tried again on a later request: its network share may have been away.</summary>
sealed class Shelf<T>(Func<string, T?> make) where T : class
{
    // Some callers ask in every frame, and each attempt may block while the share is away.
    const int MillisecondsToRetry = 2000;

    readonly ConcurrentDictionary<string, Lazy<Attempt>> attempts = new(StringComparer.OrdinalIgnoreCase);

    sealed record Attempt(T? Made, long? RetryAt);

    /// <summary>If two threads ask at once, the second one waits.</summary>
    public T? this[string path]
    {
        get
        {
            Lazy<Attempt> attempt = attempts.GetOrAdd(path, static (path, shelf) => shelf.Begin(path), this);
            if (attempt.Value.RetryAt is not { } time) return attempt.Value.Made;
            if (time > Clock.Milliseconds) return null;
            attempts.TryUpdate(path, Begin(path), attempt);
            return attempts[path].Value.Made;
        }
    }

    Lazy<Attempt> Begin(string path) => new(() => Try(path));

    Attempt Try(string path)
    {
        try
        {
            T? made = make(path);
            Resources.EndGap(this, path);
            return new(made, null);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Resources.ReportUnread(path, e);
            Resources.NoteGap(this, path, () => _ = this[path]);
            return new(null, Clock.Milliseconds + MillisecondsToRetry);
        }
    }
}
