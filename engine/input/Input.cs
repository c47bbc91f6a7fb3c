using System.Numerics;

namespace Kessar.Engine;

public enum TouchPhase { Began, Moved, Stationary, Ended, Cancelled }

/// A finger, or the left mouse button (Id 0). Pixels from the lower left.
public readonly record struct Touch(int Id, TouchPhase Phase, Vector2 Position)
{
    /// Of a press that had to wait: what the game noted of its place.
    public object? Aim { get; init; }
}

/// A key by its one fixed name, the same for down and up; repeats are not reported.
public readonly record struct KeyEvent(Key Key, bool Down, bool Shift, bool Control);

/// What the devices said since the last frame. The window fills it; tests fill it by hand.
public static partial class Input
{
    static readonly List<Touch> touches = [];
    static readonly List<Touch> waiting = [];
    static readonly List<KeyEvent> keys = [];
    static readonly List<EditKey> edits = [];
    static readonly System.Text.StringBuilder typed = new();

    /// Presses wait while there is one.
    static Func<Vector2, object>? aim;

    /// Touches of this frame, in a stable order.
    public static IReadOnlyList<Touch> Touches => touches;

    public static IReadOnlyList<KeyEvent> Keys => keys;

    /// Keys for text fields, with repeats.
    public static IReadOnlyList<EditKey> Edits => edits;

    /// Text typed in this frame, by keys or by an input method.
    public static System.Text.StringBuilder Typed => typed;

    public static Vector2 Pointer { get; set; }

    /// Notches of the mouse wheel, positive away from the player.
    public static float Wheel { get; set; }

    /// The same of a wheel that is tilted, or of a touch pad; positive to the right.
    public static float WheelAcross { get; set; }

    public static bool Shift { get; set; }
    public static bool CapsLock { get; set; }

    public static IClipboard Clipboard { get; set; } = new PrivateClipboard();

    /// Reports a touch. A frame tells one step of a finger's way: after a press or a release the rest
    /// waits for the next frame, so that nobody misses a quick tap.
    public static void Touch(int id, TouchPhase phase, Vector2 position)
    {
        Pointer = position;
        object? aimed = phase == TouchPhase.Began ? aim?.Invoke(position) : null;
        Touch next = new(id, phase, position) { Aim = aimed };
        if (aimed != null || waiting.Exists(t => t.Id == id) || !Merge(next)) waiting.Add(next);
    }

    /// Forgets a finger until it presses again: nobody hears of this press, nor of what follows from it.
    public static void Drop(int id) => touches.RemoveAll(touch => touch.Id == id);

    /// From now on presses wait, with all that follows from them. Each keeps what `aim` tells of its place.
    public static void Hold(Func<Vector2, object> aim) => Input.aim = aim;

    /// The presses that have waited come, in their order.
    public static void Resume()
    {
        aim = null;
        HandOut();
    }

    /// The presses that have waited are forgotten. Fingers that were heard of before can still be lifted.
    public static void DropHeld()
    {
        aim = null;
        for (int i = waiting.Count - 1; i >= 0; i--)
            if (FollowsPress(i)) waiting.RemoveAt(i);
    }

    /// A press that waits, or something that its finger did afterwards.
    static bool FollowsPress(int index)
    {
        int id = waiting[index].Id;
        int press = waiting.FindIndex(t => t.Id == id && t.Phase == TouchPhase.Began);
        return press >= 0 && press <= index;
    }

    static void HandOut()
    {
        for (int i = 0; i < waiting.Count;)
        {
            bool isHeld = aim != null && FollowsPress(i);
            if (!isHeld && Merge(waiting[i])) waiting.RemoveAt(i);
            else i++;
        }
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

    /// What was typed in this frame has been used: no field gets it after this.
    public static void DropTyped()
    {
        edits.Clear();
        typed.Clear();
        otherKey = null;
    }

    /// Forgets every finger and key, as if the devices had never said anything.
    public static void Clear()
    {
        touches.Clear();
        waiting.Clear();
        aim = null;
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
