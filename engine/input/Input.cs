using System.Numerics;

namespace Kessar.Engine;

public enum TouchPhase { Began, Moved, Stationary, Ended, Cancelled }

/// <summary>A finger, or the left mouse button (Id 0). Pixels from the lower left.</summary>
public readonly record struct Touch(int Id, TouchPhase Phase, Vector2 Position)
{
    /// <summary>The target of a queued press, and whether the finger has dragged since.</summary>
    public object? Aim { get; init; }
    public bool IsDrag { get; init; }

    /// <summary>The press clicks nothing, but may still become a drag.</summary>
    public bool IsSpent { get; init; }
}

/// <summary>A key by its one fixed name, the same for press and release; repeats are not reported.</summary>
public readonly record struct KeyEvent(Key Key, bool Down, bool Shift);

/// <summary>Input since the last frame, filled in by the window or by tests.</summary>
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

    /// <summary>Time of the last press, even if the game has not received it yet.</summary>
    public static long LastPress { get; private set; }

    /// <summary>Time of the last press that was at another place than the one before.</summary>
    public static long LastTurn { get; private set; }

    static Vector2 placePressed;

    /// <summary>Notches of the mouse wheel, positive away from the player.</summary>
    public static float Wheel { get; set; }

    /// <summary>Notches of a wheel that is tilted, or of a touch pad; positive to the right.</summary>
    public static float WheelAcross { get; set; }

    public static bool Shift { get; set; }
    public static bool CapsLock { get; set; }

    public static IClipboard Clipboard { get; set; } = new PrivateClipboard();

    /// <summary>Reports a touch. A frame gets one step of a finger's path: the rest waits, so that no quick tap is missed.</summary>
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

    /// <summary>Ignores a finger until its next press.</summary>
    public static void Drop(int id) => touches.RemoveAll(touch => touch.Id == id);

    /// <summary>Makes a new press click nothing; it may still become a drag.</summary>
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

    public static void Press(Key key, bool down) => keys.Add(new(key, down, Shift));

    public static void Edit(EditKey key)
    {
        // The input method uses Backspace on its own word.
        if (key.Action != EditAction.Backspace) NoteOtherKey();
        edits.Add(key with { TypedBefore = typed.Length });
    }

    /// <summary>The typed text has been used: no field gets it.</summary>
    public static void DropTyped()
    {
        edits.Clear();
        typed.Clear();
        otherKey = null;
    }

    /// <summary>Drops the frame's key presses and text. Releases stay.</summary>
    public static void DropStrokes()
    {
        keys.RemoveAll(static key => key.Down);
        DropTyped();
    }

    /// <summary>Forgets all input, held fingers and keys too.</summary>
    public static void Clear()
    {
        touches.Clear();
        waiting.Clear();
        delayed.Clear();
        (isPaused, replayed, LastPress, LastTurn) = (false, null, 0, 0);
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
