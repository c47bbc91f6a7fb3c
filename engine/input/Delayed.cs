using System.Numerics;

namespace Kessar.Engine;

// What the player does while he waits for the game: it is delayed, and told afterwards in its order, one thing a frame.
public static partial class Input
{
    abstract record Deed(long Time)
    {
        /// <summary>When he did what is told of it in this frame.</summary>
        public virtual long Moment => Time;

        /// <summary>The game has heard all of it.</summary>
        public abstract bool IsTold { get; }

        public abstract void Tell();
    }

    /// <summary>A press, and where its finger has gone so far.</summary>
    sealed record DelayedPress(Touch Touch, long Time) : Deed(Time)
    {
        Touch latest = Touch;
        long? timeLifted;
        bool isDrag;

        public int Id => Touch.Id;
        public bool IsLifted => timeLifted != null;

        /// <summary>A long press stays as long as it was.</summary>
        public override long Moment => touches.Exists(IsLifting) ? timeLifted ?? Clock.Milliseconds : Time;

        public void Follow(Touch next)
        {
            latest = next;
            if (IsLifting(next)) timeLifted = Clock.Milliseconds;
            isDrag |= Vector2.Distance(next.Position, Touch.Position) > Pointers.DragPixels;
        }

        /// <summary>A drag began where the finger was put down.</summary>
        public override void Tell()
        {
            waiting.Add(Touch with { IsDrag = isDrag });
            if (isDrag || IsLifted) waiting.Add(latest);
            HandOut();
        }

        public override bool IsTold => !waiting.Exists(IsStep) && !touches.Exists(IsStep);

        bool IsStep(Touch other) => other.Id == Id && other.Phase is TouchPhase.Began or TouchPhase.Ended;

        bool IsLifting(Touch other) => other.Id == Id && other.Phase is TouchPhase.Ended or TouchPhase.Cancelled;
    }

    /// <summary>What the keys did in one frame.</summary>
    sealed record DelayedStrokes(long Time, List<KeyEvent> Keys, EditKey[] Edits, string Typed) : Deed(Time)
    {
        public override void Tell()
        {
            keys.AddRange(Keys);
            foreach (EditKey edit in Edits) edits.Add(edit with { TypedBefore = edit.TypedBefore + typed.Length });
            typed.Append(Typed);
        }

        public override bool IsTold => true;
    }

    static readonly List<Deed> delayed = [];
    static bool isDelaying;

    /// <summary>What is being told in this frame.</summary>
    static Deed? told;

    static Func<Vector2, object?> aim = static _ => null;
    static Predicate<Key> isLasting = static _ => false;

    /// <summary>When the player did what the game hears of just now.</summary>
    public static long Moment => told?.Moment ?? Clock.Milliseconds;

    /// <summary>The keys of this frame had to wait.</summary>
    public static bool AreKeysDelayed => told is DelayedStrokes;

    /// <summary>Something waits to be told.</summary>
    public static bool HasDelayed => delayed.Count > 0;

    /// <summary>Something is delayed, or will be if it comes now.</summary>
    public static bool IsDelaying => isDelaying || told != null || HasDelayed;

    /// <summary>
    /// From now on all is delayed. Each press keeps what <c>aim</c> tells of its place, and is forgotten if that is nothing.
    /// Lasting keys, which mean something for as long as they are down, wait only behind something else.
    /// </summary>
    public static void Delay(Func<Vector2, object?> aim, Predicate<Key> isLasting)
    {
        (Input.aim, Input.isLasting) = (aim, isLasting);
        isDelaying = true;
        // Where frames are long, the next press may have come already.
        waiting.RemoveAll(DelayTouch);
    }

    /// <summary>What was delayed comes, and what is done meanwhile comes behind it.</summary>
    public static void Resume() => isDelaying = false;

    /// <summary>What was delayed is forgotten, but for the lasting keys. Fingers and keys that were heard of before can still be lifted.</summary>
    public static void DropDelayed()
    {
        isDelaying = false;
        if (!HasDelayed) return;
        List<KeyEvent> lasting = [.. delayed.OfType<DelayedStrokes>().SelectMany(strokes => strokes.Keys).Where(key => isLasting(key.Key))];
        delayed.Clear();
        if (lasting.Count > 0) delayed.Add(new DelayedStrokes(Clock.Milliseconds, lasting, [], ""));
    }

    /// <summary>Once a frame, when the game has heard its news: tells the next of what was delayed.</summary>
    public static void CatchUp()
    {
        if (!IsDelaying) return;
        DelayKeys();
        if (told is { IsTold: false }) return;
        told = null;
        if (isDelaying || !HasDelayed) return;
        do TellNext();
        while (IsTyping(told) && HasDelayed && IsTyping(delayed[0]));
    }

    static void TellNext()
    {
        told = delayed[0];
        delayed.RemoveAt(0);
        told.Tell();
    }

    /// <summary>A key that stays down types on and on.</summary>
    static bool IsTyping(Deed? deed) => deed is DelayedStrokes { Keys.Count: 0 };

    /// <summary>False for what the game can hear at once.</summary>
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

    /// <summary>Delays the keys. Into an open text field they go at once, unless something earlier is still delayed.</summary>
    static void DelayKeys()
    {
        bool isSilent = keys.Count == 0 && edits.Count == 0 && typed.Length == 0;
        bool isBehind = HasDelayed || told != null;
        if (isSilent || (!isBehind && InputField.Current != null)) return;
        List<KeyEvent> later = [];
        foreach (KeyEvent key in keys)
            if (key.Down ? isBehind || !isLasting(key.Key) : IsPressDelayed(key.Key, later)) later.Add(key);
        // The letter that a lasting key types is not delayed.
        if (later.Count == 0 && !isBehind) return;
        delayed.Add(new DelayedStrokes(Clock.Milliseconds, later, [.. edits], typed.ToString()));
        keys.RemoveAll(later.Contains);
        DropTyped();
    }

    static bool IsPressDelayed(Key key, List<KeyEvent> latest) =>
        delayed.OfType<DelayedStrokes>().SelectMany(static strokes => strokes.Keys).Concat(latest).Any(stroke => stroke.Down && stroke.Key == key);
}
