namespace Kessar;

/// <summary>
/// Automatic requests, each with its subject. They are repeated until the server grants them, after pauses that grow.
/// The player's own requests never wait.
/// </summary>
public static class Attempts
{
    /// <summary>Milliseconds.</summary>
    const int FIRST_PAUSE = 5000, LONGEST_PAUSE = 30000;

    /// <param name="time">When the request was sent.</param>
    /// <param name="pause">Before the next attempt.</param>
    /// <param name="replies"><c>Answers.replies</c> when the request was sent.</param>
    sealed record Attempt(Func<bool> isGranted, long time, int pause, int replies)
    {
        public bool isWithin(int span) => GameCanvas.getTime() - time < span;
    }

    static readonly Dictionary<object, Attempt> attempts = [];

    static Attempt last(object subject) => attempts.TryGetValue(subject, out Attempt attempt) && !attempt.isGranted() ? attempt : null;

    /// <summary>The subject was requested, and has not been granted yet.</summary>
    public static bool isOpen(object subject) => last(subject) != null;

    /// <summary>The subject must not be requested again yet.</summary>
    public static bool isToWait(object subject) => last(subject) is { } attempt && attempt.isWithin(attempt.pause);

    /// <summary>The request for the subject may still be granted: the server has refused nothing since.</summary>
    public static bool isUnderWay(object subject, int longest = FIRST_PAUSE) =>
        last(subject) is { } attempt && attempt.isWithin(longest) && attempt.replies == Answers.replies;

    /// <summary>Records that the subject has just been requested.</summary>
    public static void begin(object subject, Func<bool> isGranted)
    {
        int pause = last(subject) switch
        {
            null => FIRST_PAUSE,
            { } attempt when attempt.isWithin(attempt.pause) => attempt.pause,
            { } attempt => Math.Min(2 * attempt.pause, LONGEST_PAUSE),
        };
        foreach ((object granted, Attempt attempt) in attempts)
            if (attempt.isGranted()) attempts.Remove(granted);
        attempts[subject] = new(isGranted, GameCanvas.getTime(), pause, Answers.replies);
    }

    /// <summary>Called when the player chooses the subject: earlier refusals do not count.</summary>
    public static void forget(object subject) => attempts.Remove(subject);

    /// <summary>Called on another map, where every request may be granted.</summary>
    public static void forget() => attempts.Clear();
}
