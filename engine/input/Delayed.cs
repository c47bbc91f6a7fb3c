using System.Numerics;

namespace Kessar.Engine;

// Queues input while the game waits for an answer, and replays it in order afterwards, one event per frame.
public static partial class Input
{
    static readonly List<DelayedInput> delayed = [];
    static bool isPaused;

    /// <summary>Replayed in this frame.</summary>
    static DelayedInput? replayed;

    static Func<Vector2, object?> aim = static _ => null;
    static Predicate<Key> isLasting = static _ => false;

    /// <summary>When the input of this frame was made; earlier than now if it was queued.</summary>
    public static long Moment => replayed?.Moment ?? Clock.Milliseconds;

    public static bool AreKeysDelayed => replayed is DelayedStrokes;

    public static bool HasDelayed => delayed.Count > 0;

    /// <summary>Input is queued, or would be if it came now.</summary>
    public static bool IsDelaying => isPaused || replayed != null || HasDelayed;

    /// <summary>Starts to queue input. A press for which aim returns null is dropped. Keys that act while held (isLasting) are queued only behind other input.</summary>
    public static void Delay(Func<Vector2, object?> aim, Predicate<Key> isLasting)
    {
        (Input.aim, Input.isLasting) = (aim, isLasting);
        isPaused = true;
        // If frames are long, the next press may be here already.
        waiting.RemoveAll(DelayTouch);
    }

    /// <summary>Replays the queue. Input that comes meanwhile is queued behind it.</summary>
    public static void Resume() => isPaused = false;

    /// <summary>Keeps keys that act while held. Fingers and keys whose press the game has received can still be released.</summary>
    public static void DropDelayed()
    {
        isPaused = false;
        if (!HasDelayed) return;
        List<KeyEvent> lasting = [.. delayed.OfType<DelayedStrokes>().SelectMany(strokes => strokes.Keys).Where(key => isLasting(key.Key))];
        delayed.Clear();
        if (lasting.Count > 0) delayed.Add(new DelayedStrokes(Clock.Milliseconds, lasting, [], ""));
    }

    /// <summary>Called once a frame, after the game has processed its messages: replays the next input.</summary>
    public static void CatchUp()
    {
        if (!IsDelaying) return;
        DelayKeys();
        if (replayed is { IsDone: false }) return;
        replayed = null;
        if (isPaused || !HasDelayed) return;
        do ReplayNext();
        while (IsTyping(replayed) && HasDelayed && IsTyping(delayed[0]));
    }

    static void ReplayNext()
    {
        replayed = delayed[0];
        delayed.RemoveAt(0);
        replayed.Replay();
    }

    /// <summary>Text without a key event, as from a held key, is replayed together.</summary>
    static bool IsTyping(DelayedInput? input) => input is DelayedStrokes { Keys.Count: 0 };

    /// <summary>Queues the touch if necessary. False: the game may get it now.</summary>
    static bool DelayTouch(Touch next)
    {
        if (!IsDelaying) return false;
        if (next.Phase == TouchPhase.Began)
        {
            if (aim(next.Position) is { } aimed) delayed.Add(new DelayedPress(next with { Aim = aimed }, Clock.Milliseconds));
            return true;
        }
        DelayedPress? press = delayed.OfType<DelayedPress>().LastOrDefault(press => press.Id == next.Id && !press.IsLifted);
        press?.Follow(next);
        return press != null;
    }

    /// <summary>An open text field gets its keys at once, unless earlier input is still queued.</summary>
    static void DelayKeys()
    {
        bool isSilent = keys.Count == 0 && edits.Count == 0 && typed.Length == 0;
        bool isBehind = HasDelayed || replayed != null;
        if (isSilent || (!isBehind && InputField.Current != null)) return;
        List<KeyEvent> later = [];
        foreach (KeyEvent key in keys)
            if (key.Down ? isBehind || !isLasting(key.Key) : IsPressDelayed(key.Key, later)) later.Add(key);
        // The letter that such a key types is not queued either.
        if (later.Count == 0 && !isBehind) return;
        delayed.Add(new DelayedStrokes(Clock.Milliseconds, later, [.. edits], typed.ToString()));
        keys.RemoveAll(later.Contains);
        DropTyped();
    }

    static bool IsPressDelayed(Key key, List<KeyEvent> latest) =>
        delayed.OfType<DelayedStrokes>().SelectMany(static strokes => strokes.Keys).Concat(latest).Any(stroke => stroke.Down && stroke.Key == key);

    abstract record DelayedInput(long Time)
    {
        /// <summary>When the player made this input.</summary>
        public virtual long Moment => Time;

        /// <summary>Whether the game has received all of it.</summary>
        public abstract bool IsDone { get; }

        public abstract void Replay();
    }

    /// <summary>A delayed press, and the path of its finger so far.</summary>
    sealed record DelayedPress(Touch Touch, long Time) : DelayedInput(Time)
    {
        Touch latest = Touch;
        long? timeLifted;
        bool isDrag;

        public int Id => Touch.Id;
        public bool IsLifted => timeLifted != null;

        /// <summary>The time of the release once that is replayed: a long press stays long.</summary>
        public override long Moment => touches.Exists(IsLifting) ? timeLifted ?? Clock.Milliseconds : Time;

        public void Follow(Touch next)
        {
            latest = next;
            if (IsLifting(next)) timeLifted = Clock.Milliseconds;
            isDrag |= Vector2.Distance(next.Position, Touch.Position) > Pointers.DragPixels;
        }

        /// <summary>A drag begins where the finger came down.</summary>
        public override void Replay()
        {
            waiting.Add(Touch with { IsDrag = isDrag });
            if (isDrag || IsLifted) waiting.Add(latest);
            HandOut();
        }

        public override bool IsDone => !waiting.Exists(IsStep) && !touches.Exists(IsStep);

        bool IsStep(Touch other) => other.Id == Id && other.Phase is TouchPhase.Began or TouchPhase.Ended;

        bool IsLifting(Touch other) => other.Id == Id && other.Phase is TouchPhase.Ended or TouchPhase.Cancelled;
    }

    sealed record DelayedStrokes(long Time, List<KeyEvent> Keys, EditKey[] Edits, string Typed) : DelayedInput(Time)
    {
        public override void Replay()
        {
            keys.AddRange(Keys);
            foreach (EditKey edit in Edits) edits.Add(edit with { TypedBefore = edit.TypedBefore + typed.Length });
            typed.Append(Typed);
        }

        public override bool IsDone => true;
    }
}
