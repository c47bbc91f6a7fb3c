using System.Numerics;

namespace Kessar.Engine;

public enum TouchPhase { Began, Moved, Stationary, Ended, Cancelled }

/// <summary>A finger, or the left mouse button (Id 0). Pixels from the lower left.</summary>
public readonly record struct Touch(int Id, TouchPhase Phase, Vector2 Position)
{
    /// <summary>Of a press that was delayed: what the game noted of its place, and whether the finger has gone elsewhere since.</summary>
    public object? Aim { get; init; }
    public bool IsDrag { get; init; }

    /// <summary>It presses nothing, but may still turn into a drag.</summary>
    public bool IsSpent { get; init; }
}

/// <summary>A key by its one fixed name, the same for down and up; repeats are not reported.</summary>
public readonly record struct KeyEvent(Key Key, bool Down, bool Shift, bool Control);

/// <summary>What the devices said since the last frame. The window fills it; tests fill it by hand.</summary>
public static partial class Input
{
    static readonly List<Touch> touches = [];
    static readonly List<Touch> waiting = [];
    static readonly List<KeyEvent> keys = [];
    static readonly List<EditKey> edits = [];
    static readonly System.Text.StringBuilder typed = new();

    /// <summary>Touches of this frame, in a stable order.</summary>
    public static IReadOnlyList<Touch> Touches => touches;

    public static IReadOnlyList<KeyEvent> Keys => keys;

    /// <summary>Keys for text fields, with repeats.</summary>
    public static IReadOnlyList<EditKey> Edits => edits;

    /// <summary>Text typed in this frame, by keys or by an input method.</summary>
    public static System.Text.StringBuilder Typed => typed;

    public static Vector2 Pointer { get; set; }

    /// <summary>When a finger was last put down, whether or not the game has heard of it.</summary>
    public static long LastPress { get; private set; }

    /// <summary>When that was last at another place than the time before.</summary>
    public static long LastTurn { get; private set; }

    static Vector2 placePressed;

    /// <summary>Notches of the mouse wheel, positive away from the player.</summary>
    public static float Wheel { get; set; }

    /// <summary>Notches of a wheel that is tilted, or of a touch pad; positive to the right.</summary>
    public static float WheelAcross { get; set; }

    public static bool Shift { get; set; }
    public static bool CapsLock { get; set; }

    public static IClipboard Clipboard { get; set; } = new PrivateClipboard();

    /// <summary>
    /// Reports a touch. A frame tells one step of a finger's way: after a press or a release the rest
    /// waits for the next frame, so that nobody misses a quick tap.
    /// </summary>
    public static void Touch(int id, TouchPhase phase, Vector2 position)
    {
        Pointer = position;
        if (phase == TouchPhase.Began) NotePress(position);
        Touch next = new(id, phase, position);
        if (DelayTouch(next)) return;
        if (waiting.Exists(t => t.Id == id) || !Merge(next)) waiting.Add(next);
    }

    static void NotePress(Vector2 position)
    {
        LastPress = Clock.Milliseconds;
        if (!Pointers.IsSamePlace(position, placePressed)) LastTurn = LastPress;
        placePressed = position;
    }

    /// <summary>Forgets a finger until it presses again: nobody hears of this press, nor of what follows from it.</summary>
    public static void Drop(int id) => touches.RemoveAll(touch => touch.Id == id);

    /// <summary>A press that just began was meant for something else than what lies there. Whoever scrolls may go on.</summary>
    public static void Spend(int id)
    {
        int at = touches.FindIndex(touch => touch.Id == id);
        touches[at] = touches[at] with { IsSpent = true };
    }

    static void HandOut()
    {
        for (int i = 0; i < waiting.Count;)
            if (Merge(waiting[i])) waiting.RemoveAt(i);
            else i++;
    }

    static bool Merge(Touch next)
    {
        int at = touches.FindIndex(t => t.Id == next.Id);
        if (at < 0)
        {
            if (next.Phase is TouchPhase.Began) touches.Add(next);
            return true;
        }
        if (touches[at].Phase is not (TouchPhase.Moved or TouchPhase.Stationary)) return false;
        touches[at] = next;
        return true;
    }

    public static void Press(Key key, bool down, bool control = false) => keys.Add(new(key, down, Shift, control));

    public static void Edit(EditKey key)
    {
        // The method itself takes letters off its word.
        if (key.Action != EditAction.Backspace) NoteOtherKey();
        edits.Add(key with { TypedBefore = typed.Length });
    }

    /// <summary>What was typed in this frame has been used: no field gets it after this.</summary>
    public static void DropTyped()
    {
        edits.Clear();
        typed.Clear();
        otherKey = null;
    }

    /// <summary>No key was struck in this frame, and nothing typed. Keys can still be let go.</summary>
    public static void DropStrokes()
    {
        keys.RemoveAll(static key => key.Down);
        DropTyped();
    }

    /// <summary>Forgets every finger and key, as if the devices had never said anything.</summary>
    public static void Clear()
    {
        touches.Clear();
        waiting.Clear();
        delayed.Clear();
        (isDelaying, told, LastPress, LastTurn) = (false, null, 0, 0);
        EndFrame();
        (Composition, echoFrames) = ("", 0);
        Pointer = Vector2.Zero;
        Shift = CapsLock = false;
    }

    internal static void EndFrame()
    {
        for (int i = touches.Count - 1; i >= 0; i--)
            if (touches[i].Phase is TouchPhase.Ended or TouchPhase.Cancelled) touches.RemoveAt(i);
            else touches[i] = touches[i] with { Phase = TouchPhase.Stationary };
        HandOut();
        keys.Clear();
        DropTyped();
        Wheel = WheelAcross = 0;
        AwaitEcho();
    }
}
