namespace Kessar;

/// <summary>
/// What the game asks for by itself, each by its subject. After every refusal it waits twice as long as before.
/// What it gets is forgotten, and the player's own requests wait for nothing.
/// </summary>
public static class Attempts
{
    /// <summary>Milliseconds.</summary>
    const int FIRST_PAUSE = 5000, LONGEST_PAUSE = 30000;

    sealed class Attempt(Message request, Func<bool> isGranted, Action onRefused, int pause)
    {
        public readonly Message request = request;
        public readonly Func<bool> isGranted = isGranted;
        public readonly Action onRefused = onRefused;

        /// <summary>Before the next attempt.</summary>
        public readonly int pause = pause;

        /// <summary>None until the server has answered.</summary>
        public long? timeRefused;

        public bool isResting => GameCanvas.getTime() - timeRefused < pause;
    }

    static readonly Dictionary<object, Attempt> attempts = [];

    /// <summary>The subject was asked for, and has not been granted yet.</summary>
    public static bool isOpen(object subject) => last(subject) != null;

    /// <summary>The request for the subject has no answer yet.</summary>
    public static bool isUnderWay(object subject) => last(subject) is { timeRefused: null };

    /// <summary>The subject is not to be asked for now: it has no answer yet, or was refused a moment ago.</summary>
    public static bool isToWait(object subject) => last(subject) is { timeRefused: null } or { isResting: true };

    static Attempt last(object subject) => attempts.TryGetValue(subject, out Attempt attempt) && !attempt.isGranted() ? attempt : null;

    /// <summary>
    /// The request has just gone out. If it is not granted when the ping behind it comes back, it was in vain.
    /// <c>request</c>: named if somebody else, too, is to know that it has no answer yet.
    /// </summary>
    public static void begin(object subject, Func<bool> isGranted, Action onRefused = null, Message request = null)
    {
        request ??= new(CmdMsg.PING) { isAside = true };
        int pause = last(subject) switch
        {
            null => FIRST_PAUSE,
            { timeRefused: null } unanswered => unanswered.pause,
            var refused => Math.Min(2 * refused.pause, LONGEST_PAUSE),
        };
        attempts[subject] = new(request, isGranted, onRefused, pause);
        Service.gI().ping(request);
    }

    public static void onPing(Message request)
    {
        foreach ((object subject, Attempt attempt) in attempts)
            if (attempt.isGranted()) attempts.Remove(subject);

        if (attempts.Values.FirstOrDefault(attempt => attempt.request == request) is not { } refused) return;
        refused.timeRefused = GameCanvas.getTime();
        refused.onRefused?.Invoke();
    }

    /// <summary>The player chooses the subject himself: earlier refusals do not count.</summary>
    public static void forget(object subject) => attempts.Remove(subject);

    /// <summary>On another map everything is worth another attempt.</summary>
    public static void forget() => attempts.Clear();
}
