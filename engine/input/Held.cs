using System.Numerics;

namespace Kessar.Engine;

// What the player does while he waits for the game: it is held, and told afterwards in its order, one thing a frame.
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
    sealed record HeldPress(Touch Touch, long Time) : Deed(Time)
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
    sealed record HeldStrokes(long Time, List<KeyEvent> Keys, EditKey[] Edits, string Typed) : Deed(Time)
    {
        public override void Tell()
        {
            keys.AddRange(Keys);
            foreach (EditKey edit in Edits) edits.Add(edit with { TypedBefore = edit.TypedBefore + typed.Length });
            typed.Append(Typed);
        }

        public override bool IsTold => true;
    }

    static readonly List<Deed> held = [];
    static bool isHolding;

    /// <summary>What is being told in this frame.</summary>
    static Deed? told;

    static Func<Vector2, object?> aim = static _ => null;
    static Predicate<Key> isLasting = static _ => false;

    /// <summary>When the player did what the game hears of just now.</summary>
    public static long Moment => told?.Moment ?? Clock.Milliseconds;

    /// <summary>The keys of this frame had to wait.</summary>
    public static bool AreKeysLate => told is HeldStrokes;

    /// <summary>Something waits to be told.</summary>
    public static bool HasHeld => held.Count > 0;

    /// <summary>Something is held, or will be if it comes now.</summary>
    public static bool IsHolding => isHolding || told != null || HasHeld;

    /// <summary>
    /// From now on all is held. Each press keeps what <c>aim</c> tells of its place, and is forgotten if that is nothing.
    /// Lasting keys, which mean something for as long as they are down, wait only behind something else.
    /// </summary>
    public static void Hold(Func<Vector2, object?> aim, Predicate<Key> isLasting)
    {
        (Input.aim, Input.isLasting) = (aim, isLasting);
        isHolding = true;
        // Where frames are long, the next press may have come already.
        waiting.RemoveAll(HoldTouch);
    }

    /// <summary>What was held comes, and what is done meanwhile comes behind it.</summary>
    public static void Resume() => isHolding = false;

    /// <summary>What was held is forgotten, but for the lasting keys. Fingers and keys that were heard of before can still be lifted.</summary>
    public static void DropHeld()
    {
        isHolding = false;
        if (!HasHeld) return;
        List<KeyEvent> lasting = [.. held.OfType<HeldStrokes>().SelectMany(strokes => strokes.Keys).Where(key => isLasting(key.Key))];
        held.Clear();
        if (lasting.Count > 0) held.Add(new HeldStrokes(Clock.Milliseconds, lasting, [], ""));
    }

    /// <summary>Once a frame, when the game has heard its news: tells the next of what was held.</summary>
    public static void CatchUp()
    {
        if (!IsHolding) return;
        HoldKeys();
        if (told is { IsTold: false }) return;
        told = null;
        if (isHolding || !HasHeld) return;
        do TellNext();
        while (IsTyping(told) && HasHeld && IsTyping(held[0]));
    }

    static void TellNext()
    {
        told = held[0];
        held.RemoveAt(0);
        told.Tell();
    }

    /// <summary>A key that stays down types on and on.</summary>
    static bool IsTyping(Deed? deed) => deed is HeldStrokes { Keys.Count: 0 };

    /// <summary>False for what the game can hear at once.</summary>
    static bool HoldTouch(Touch next)
    {
        if (!IsHolding) return false;
        if (next.Phase == TouchPhase.Began)
        {
            if (aim(next.Position) is { } aimed) held.Add(new HeldPress(next with { Aim = aimed }, Clock.Milliseconds));
            return true;
        }
        HeldPress? press = held.OfType<HeldPress>().LastOrDefault(press => press.Id == next.Id && !press.IsLifted);
        press?.Follow(next);
        return press != null;
    }

    /// <summary>Holds the keys back. Into an open text field they go at once, unless something earlier is still held.</summary>
    static void HoldKeys()
    {
        bool isSilent = keys.Count == 0 && edits.Count == 0 && typed.Length == 0;
        bool isBehind = HasHeld || told != null;
        if (isSilent || (!isBehind && InputField.Current != null)) return;
        List<KeyEvent> later = [];
        foreach (KeyEvent key in keys)
            if (key.Down ? isBehind || !isLasting(key.Key) : IsPressHeld(key.Key, later)) later.Add(key);
        // The letter that a lasting key types is not held.
        if (later.Count == 0 && !isBehind) return;
        held.Add(new HeldStrokes(Clock.Milliseconds, later, [.. edits], typed.ToString()));
        keys.RemoveAll(later.Contains);
        DropTyped();
    }

    static bool IsPressHeld(Key key, List<KeyEvent> latest) =>
        held.OfType<HeldStrokes>().SelectMany(static strokes => strokes.Keys).Concat(latest).Any(held => held.Down && held.Key == key);
}
