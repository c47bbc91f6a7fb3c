using System.Numerics;
using System.Runtime.CompilerServices;
using Kessar.Engine;

namespace Kessar;

/// <summary>
/// A window, a panel in it or a banner: it appears above other objects and takes the clicks there.
/// While it is new, it ignores clicks that were meant for something else.
/// </summary>
public class Surface : Behaviour
{
    /// <summary>Milliseconds within which the second click of a double click follows.</summary>
    public const int DOUBLE_CLICK = 500;

    // Milliseconds for which a protected surface ignores input.
    const int READING_TIME = 1000;

    // Milliseconds after a change within which a click may still be meant for what was there before.
    const int AIMING_TIME = 250;

    /// <summary>Milliseconds for which the player may not have noticed an unrequested surface.</summary>
    public const int GLANCE = 5000;

    static readonly object NO_WINDOW = new();

    // When a piece of a window was last moved.
    static readonly ConditionalWeakTable<DisplayObject, object> timesMoved = [];

    /// <summary>When the player last clicked, dragged, pressed a key or typed.</summary>
    public static long timeActive { get; private set; }

    public static Vector2 placeClicked { get; private set; }

    // When that click was, and the surface that took it; null for the map and its controls.
    public static long timeClicked { get; private set; }
    static Surface clicked;

    // It hit no button of that surface.
    static bool wasBesideButtons;

    /// <summary>The last click or key was for the game itself, not for a window: the player walks, fights or chats.</summary>
    public static bool isPlaying
    {
        get;
        set
        {
            field = value;
            if (value) GameHooks.playOn();
        }
    }

    /// <summary>The last click was so recent that the next one may complete a double click.</summary>
    public static bool hasJustClicked => Input.Moment - timeClicked < DOUBLE_CLICK;

    long timeShown;

    // Null if all input counts.
    Guard? guard;

    // The player has used it since it was shown.
    bool isUsed;

    bool isFromServer => guard is Guard.Notice or Guard.Question;

    /// <summary>The player uses it, or may be about to.</summary>
    public bool isLookedAt => !isFromServer || isUsed || CanvasState.getTime() - timeShown < GLANCE;

    /// <summary>Ignores input, because the player can't have read it.</summary>
    public bool isUnread => guard != null && CanvasState.getTime() - timeShown < READING_TIME;

    /// <summary>Records when it was shown: at the player's click if the player opened it (the click may have been delayed), else now.</summary>
    public void appear()
    {
        (guard, isUsed) = (null, false);
        timeShown = MessageState.occasion == Occasion.Player ? Input.Moment : CanvasState.getTime();
    }

    public void protect(Guard guard)
    {
        this.guard = guard;
        timeShown = CanvasState.getTime();
    }

    public void use() => isUsed = true;

    protected override void OnAttached()
    {
        appear();
        // A surface that is rebuilt in the same place counts as another one.
        Object.Key = this;
    }

    /// <summary>Records that a list has moved the piece: until the player can have seen that, a click there was meant for something else.</summary>
    public static void noteMoved(DisplayObject piece) => timesMoved.AddOrUpdate(piece, Input.Moment);

    static bool hasJustMoved(DisplayObject o)
    {
        for (; o != null; o = o.Parent)
            if (timesMoved.TryGetValue(o, out object time) && Input.Moment - (long)time < AIMING_TIME) return true;
        return false;
    }

    /// <summary>Drops each new press that was meant for what was there before: neither a button nor the map receives it.</summary>
    public static void dropStrayInput()
    {
        if (Input.Keys.Count > 0 || Input.Touches.Count > 0 || Input.Typed.Length > 0) timeActive = CanvasState.getTime();
        dropStrayKeys();
        noteUse();
        for (int i = Input.Touches.Count - 1; i >= 0; i--)
            if (Input.Touches[i] is { Phase: TouchPhase.Began } press && !dropStray(press)) noteClick(press.Position);
    }

    // Scrolling and typing count as use of a surface.
    static void noteUse()
    {
        if (Input.Wheel != 0) noteUse(Pointers.Hit(Input.Pointer));
        if (Input.Typed.Length > 0 && InputField.Current != null) noteUse(InputField.Current.Object);
    }

    static bool dropStray(Touch press)
    {
        bool isOverdue = press.Aim != null && !press.Aim.Equals(windowAt(press.Position));
        // Drop the delayed input after it too, which assumed that this click would work.
        if (isOverdue) Input.DropDelayed();
        if (!isOverdue && hasJustMoved(Pointers.Hit(press.Position)))
        {
            Input.Spend(press.Id);
            return true;
        }
        bool isStray = isOverdue || isPastDrag(press) || isTooEarly(press.Position);
        if (isStray) Input.Drop(press.Id);
        return isStray;
    }

    static void noteClick(Vector2 place)
    {
        UIObject hit = hitBeneathWait(place);
        (placeClicked, timeClicked, clicked) = (place, Input.Moment, nearest<Surface>(hit));
        wasBesideButtons = clicked != null && hit == clicked.Object;
        isPlaying = clicked == null;
        noteUse(hit);
    }

    // An object is part of its panel and of the window around that: both are used.
    static void noteUse(DisplayObject o)
    {
        for (; o != null; o = o.Parent) o.Get<Surface>()?.use();
    }

    // A delayed key was not meant for a window that has appeared since.
    static void dropStrayKeys()
    {
        Modal top = Input.AreKeysDelayed ? Modal.top : null;
        if (top == null || top.root.Get<Surface>().timeShown <= Input.Moment) return;
        Input.DropStrokes();
        Input.DropDelayed();
    }

    // A delayed press that has turned into a drag. On a list it is dropped, since the rows have not moved with it; elsewhere it counts as a click, or steers.
    static bool isPastDrag(Touch touch) => touch.IsDrag && nearest<IDragHandler>(Pointers.Hit(touch.Position)) is ScrollView;

    /// <summary>Walking keys work during a wait, unless they are typed or move a window's key cursor.</summary>
    public static bool isForWalking(Key key) => !Modal.isTyping && key switch
    {
        Key.W or Key.A or Key.S or Key.D => true,
        Key.UpArrow or Key.LeftArrow or Key.DownArrow or Key.RightArrow => !hasHand(Modal.beneathWait),
        _ => false,
    };

    static bool hasHand(Modal window) => window != null && window.keys.at != null;

    /// <summary>Called for a press that is delayed. Identifies the window for which it was meant.</summary>
    public static object aim(Vector2 place)
    {
        notePlaying(place);
        nearest<ImageClickButton>(hitBeneathWait(place))?.onDelayed?.Invoke();
        return windowAt(place);
    }

    /// <summary>The last click was there.</summary>
    public static bool isSamePlace(Vector2 place) => Pointers.IsSamePlace(place, placeClicked);

    static void notePlaying(Vector2 place) => isPlaying = nearest<Surface>(hitBeneathWait(place)) == null;

    // Identifies the window under a point. A window that is shown again counts as another one.
    static object windowAt(Vector2 place)
    {
        Modal window = nearest<Modal>(hitBeneathWait(place));
        return window == null ? NO_WINDOW : (window, window.Object.Get<Surface>().timeShown);
    }

    /// <summary>A click there leaves the window, whatever was clicked before.</summary>
    public static bool isWayOut(Vector2 place)
    {
        UIObject hit = hitBeneathWait(place);
        Modal window = nearest<Modal>(hit);
        return window != null && hit == window.keys.back;
    }

    static UIObject hitBeneathWait(Vector2 place) => Pointers.Hit(place, except: CanvasState.objWait);

    /// <summary>The object there has just appeared or moved, or the last click there has uncovered it.</summary>
    public static bool isTooEarly(Vector2 place)
    {
        UIObject hit = Pointers.Hit(place);
        Surface target = nearest<Surface>(hit);
        if ((target != null && target.isUnread) || hasJustMoved(hit)) return true;
        bool isNew = target != null && target.timeShown >= timeClicked;
        bool wasThere = ReferenceEquals(target, clicked) && !isNew;
        if (wasThere || !isSamePlace(place)) return false;
        // A tap beside the buttons chooses nothing, so the next one counts sooner: it skips another text, or is for what a menu has covered.
        bool isBesideButtons = isNew ? hit == target.Object : wasBesideButtons;
        long since = isNew ? target.timeShown : timeClicked;
        return Input.Moment - since < (isBesideButtons ? AIMING_TIME : DOUBLE_CLICK);
    }

    /// <summary>The object belongs to an unrequested surface that is no window, such as a request banner. A click there does not end text input.</summary>
    public static bool isBanner(DisplayObject o)
    {
        Surface surface = nearest<Surface>(o);
        return surface != null && surface.isFromServer && surface.Object.Get<Modal>() == null;
    }

    // The nearest T of an object or its parents; null for the map and its controls.
    static T nearest<T>(DisplayObject o) where T : class
    {
        while (o != null && o.Get<T>() == null) o = o.Parent;
        return o == null ? null : o.Get<T>();
    }
}
