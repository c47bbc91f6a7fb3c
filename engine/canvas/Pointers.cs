using System.Numerics;

namespace Kessar.Engine;

/// <summary>Brings touches to the topmost touchable object under them, or to its nearest ancestor that handles the event.</summary>
public static class Pointers
{
    // Design units that turn a press into a drag: a hand is never quite still. In small windows it is no calmer, hence the least number of pixels.
    const float DragUnits = 5, LeastDragPixels = 12;

    // Design units between two taps on the same place, at most: in a small window the buttons are nearer to each other.
    const float TapUnits = 15;

    internal static float DragPixels => Math.Max(DragUnits * UIImage.PixelsPerUnit, LeastDragPixels);

    public static bool IsSamePlace(Vector2 a, Vector2 b) => Vector2.Distance(a, b) <= TapUnits * UIImage.PixelsPerUnit;

    static readonly Dictionary<int, Finger> fingers = [];

    internal static void Reset() => fingers.Clear();

    internal static void Dispatch()
    {
        IReadOnlyList<Touch> touches = Input.Touches;
        for (int i = 0; i < touches.Count; i++)
            try
            {
                Touch(touches[i]);
            }
            catch (Exception error) when (GameLoop.Reported(error)) { }

        bool turned = Input.Wheel != 0 || Input.WheelAcross != 0;
        if (turned) Nearest<IWheelHandler>(Hit(Input.Pointer))?.OnWheel(Input.Wheel, Input.WheelAcross);
    }

    /// <summary>The topmost touchable object at a point, in pixels from the lower left. One object can be ignored.</summary>
    public static UIObject? Hit(Vector2 position, DisplayObject? except = null) =>
        Hit(Stage.Canvas, Screen.FromCanvas, new(position.X, Screen.Height - position.Y), except);

    static UIObject? Hit(DisplayObject o, in Matrix3x2 parent, Vector2 point, DisplayObject? except)
    {
        if (!o.Active || o == except) return null;
        Matrix3x2 here = o.LocalMatrix * parent;
        var ui = o as UIObject;
        if (ui != null && ui.Clips && !ui.Contains(here, point)) return null;
        IReadOnlyList<DisplayObject> children = o.Children;
        for (int i = children.Count - 1; i >= 0; i--)
        {
            UIObject? found = Hit(children[i], here, point, except);
            if (found != null) return found;
        }
        return ui != null && ui.Touchable && ui.Contains(here, point) ? ui : null;
    }

    /// <summary>The enabled T of an object, or of its nearest parent that has one; null if none has.</summary>
    public static T? Nearest<T>(DisplayObject? o) where T : class
    {
        for (; o != null; o = o.Parent)
            if (o.Get<T>() is { } found && found is Behaviour { Enabled: true }) return found;
        return null;
    }

    static IDragHandler? Around(IDragHandler inner) => Nearest<IDragHandler>(((Behaviour)inner).Object.Parent);

    static void Touch(Touch touch)
    {
        if (touch.Phase == TouchPhase.Began)
        {
            Finger pressing = fingers[touch.Id] = new();
            pressing.Down(touch.Position, touch.IsSpent);
            return;
        }
        if (!fingers.TryGetValue(touch.Id, out Finger? finger)) return;
        finger.Move(touch.Position);
        if (touch.Phase is not (TouchPhase.Ended or TouchPhase.Cancelled)) return;
        fingers.Remove(touch.Id);
        finger.Up(touch.Phase == TouchPhase.Ended);
    }

    sealed class Finger
    {
        public readonly PointerEvent Event = new();
        IPressHandler? pressed, over;
        IDragHandler? dragged;

        public void Down(Vector2 at, bool isSpent)
        {
            Event.Position = Event.PressPosition = at;
            UIObject? hit = Hit(at);
            Over(Nearest<IPressHandler>(hit));
            dragged = Nearest<IDragHandler>(hit);
            Event.IsSpent = StopLists() || isSpent;
            pressed = over;
            Alive(pressed)?.OnPointerDown(Event);
        }

        // Stops the lists under the finger. Returns whether one was moving.
        bool StopLists()
        {
            bool hasStopped = false;
            for (IDragHandler? each = dragged; each != null; each = Around(each)) hasStopped |= each.OnGrab();
            return hasStopped;
        }

        public void Move(Vector2 at)
        {
            Event.Delta = at - Event.Position;
            Event.Position = at;
            if (Event.Delta == Vector2.Zero) return;

            if (!Event.Dragging && Alive(dragged) is { } nearest && IsFarEnough(nearest))
            {
                Event.Dragging = true;
                dragged = Meant(nearest);
                dragged.OnBeginDrag(Event);
            }
            if (Event.Dragging) Alive(dragged)?.OnDrag(Event);
            Over(Nearest<IPressHandler>(Hit(at)));
        }

        // The innermost handler that takes a drag in this direction.
        IDragHandler Meant(IDragHandler nearest)
        {
            Vector2 way = Event.Position - Event.PressPosition;
            IDragHandler? drag = nearest;
            while (drag != null && !drag.Takes(way)) drag = Around(drag);
            return drag ?? nearest;
        }

        // Only a press on the handler itself is followed at once: a button inside it is still clicked.
        bool IsFarEnough(IDragHandler drag)
        {
            bool isPressedItself = ReferenceEquals(drag, pressed);
            return (drag.FollowsAtOnce && isPressedItself) || Vector2.Distance(Event.Position, Event.PressPosition) > DragPixels;
        }

        public void Up(bool regular)
        {
            IPressHandler? beneath = Nearest<IPressHandler>(Hit(Event.Position)), target = Alive(pressed) ?? PressAgain(beneath);
            bool click = regular && !Event.Dragging && !Event.IsSpent && target is not null && ReferenceEquals(target, beneath);
            target?.OnPointerUp(Event);
            if (click) Alive(target)?.OnPointerClick(Event);
            if (Event.Dragging) Alive(dragged)?.OnEndDrag(Event);
            Over(null);
            pressed = null;
            dragged = null;
        }

        // An object rebuilt during the press takes the place of the pressed one.
        IPressHandler? PressAgain(IPressHandler? now)
        {
            if (pressed is not Behaviour old || now is not Behaviour next || !next.Object.Replaces(old.Object)) return null;
            now.OnPointerDown(Event);
            return Alive(now);
        }

        void Over(IPressHandler? now)
        {
            if (ReferenceEquals(over, now)) return;
            Alive(over)?.OnPointerExit(Event);
            over = now;
            over?.OnPointerEnter(Event);
        }

        static T? Alive<T>(T? handler) where T : class => handler is Behaviour { Destroyed: false } ? handler : null;
    }
}
