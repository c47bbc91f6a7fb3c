using System.Numerics;
using System.Runtime.CompilerServices;
using Kessar.Engine;

namespace Kessar;

/// <summary>
/// Something that appears over other things and takes the clicks there: a window, a panel in it, a banner.
/// What has just appeared takes no click that was on its way to something else.
/// </summary>
public class Surface : Behaviour
{
    // Milliseconds in which the second click of a double click comes.
    const int DOUBLE_CLICK = 250;

    // The same for a slow hand: systems wait half a second and more.
    public const int SLOW_DOUBLE_CLICK = 650;

    // Milliseconds that a new button takes no click, at the place of the last one.
    const int CHOOSING_TIME = 500;

    // Milliseconds for which a protected surface ignores input.
    const int READING_TIME = 1000;

    // Milliseconds after which a hand no longer aims at what lay somewhere before.
    const int AIMING_TIME = 250;

    // Milliseconds from a click or a key to the step of the game in which it has its effect, at most.
    const int EFFECT_TIME = 50;

    /// <summary>Milliseconds for which the player may not have noticed an unrequested surface.</summary>
    public const int GLANCE = 5000;

    static readonly object NO_WINDOW = new();

    // When a piece of a window was last put elsewhere.
    static readonly ConditionalWeakTable<DisplayObject, object> timesMoved = [];

    // Those that can be seen, and the places that others have bared without his doing.
    static readonly List<Surface> all = [];
    static readonly List<(Clip area, long time)> bared = [];

    // When he last let go of a button or struck a key. What went in the last frame went by his own doing if that was just before.
    static long timeActed;
    static bool hasActed;

    /// <summary>When the player last clicked, dragged, pressed a key or typed.</summary>
    public static long timeActive { get; private set; }

    public static Vector2 placeClicked { get; private set; }

    // When that was, and what took the click (none: the map or its controls).
    public static long timeClicked { get; private set; }
    static Surface clicked;

    // Whoever taps beside the buttons to put something away may mean what lies beneath next.
    static bool isButtonClicked;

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

    /// <summary>The last click is no longer ago than the first of a double click.</summary>
    public static bool hasJustClicked => Input.Moment - timeClicked < DOUBLE_CLICK;

    long timeShown;

    // Since when it is in sight without a break; none while it is hidden.
    long? timeInSight;

    // None if all input counts.
    Guard? guard;

    // The player has used it since it was shown.
    bool isUsed;

    bool isUnrequested => guard is Guard.Notice or Guard.Question;

    /// <summary>The player uses it, or may be about to.</summary>
    public bool isLookedAt => !isUnrequested || isUsed || CanvasState.getTime() - timeShown < GLANCE;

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
        all.Add(this);
        // What is built anew in its place stands for something else.
        Object.Key = this;
    }

    /// <summary>A list has put the piece elsewhere: until he has had the time to see it, a click there was meant for something else.</summary>
    public static void noteMoved(DisplayObject piece) => timesMoved.AddOrUpdate(piece, Input.Moment);

    static bool hasJustMoved(DisplayObject o)
    {
        for (; o != null; o = o.Parent)
            if (timesMoved.TryGetValue(o, out object time) && Input.Moment - (long)time < AIMING_TIME) return true;
        return false;
    }

    static void noteBared()
    {
        long now = CanvasState.getTime();
        if (bared.Count > 0 && now - bared[^1].time >= AIMING_TIME) bared.Clear();
        for (int i = all.Count - 1; i >= 0; i--)
        {
            Surface surface = all[i];
            bool isShown = surface.Object.ActiveInTree, hasGone = surface.timeInSight != null && !isShown;
            // Nobody clicks anything in a wait itself.
            bool isWait = surface.Object.Parent == CanvasState.objWait || surface.Object.Parent == CanvasState.objLoading;
            if (hasGone && !hasActed && !isWait) bared.Add((((UIObject)surface.Object).ScreenRect, now));
            surface.timeInSight = isShown ? surface.timeInSight ?? now : null;
            if (surface.Destroyed) all.RemoveAt(i);
        }
    }

    /// <summary>Drops each new press that was meant for what lay there before: neither a button nor the map hears of it.</summary>
    public static void dropStrayInput()
    {
        // What has gone by now did not go by what he does only now.
        noteBared();
        noteActing();
        dropStrayKeys();
        noteUse();
        for (int i = Input.Touches.Count - 1; i >= 0; i--)
            if (Input.Touches[i] is { Phase: TouchPhase.Began } press && !dropStray(press)) noteClick(press.Position);
    }

    static void noteActing()
    {
        bool isActing = Input.Keys.Count > 0;
        for (int i = 0; i < Input.Touches.Count; i++) isActing |= Input.Touches[i].Phase == TouchPhase.Ended;
        if (isActing) timeActed = CanvasState.getTime();
        if (isActing || Input.Touches.Count > 0 || Input.Typed.Length > 0) timeActive = CanvasState.getTime();
        hasActed = CanvasState.getTime() - timeActed < EFFECT_TIME;
    }

    // The player uses what is scrolled, and where something is typed.
    static void noteUse()
    {
        if (Input.Wheel != 0) noteUse(Pointers.Hit(Input.Pointer));
        if (Input.Typed.Length > 0 && InputField.Current != null) noteUse(InputField.Current.Object);
    }

    static bool dropStray(Touch press)
    {
        bool isOverdue = press.Aim != null && !press.Aim.Equals(windowAt(press.Position));
        // What follows from a click means nothing without it.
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
        UIObject hit = Pointers.Hit(place);
        (placeClicked, timeClicked, clicked) = (place, Input.Moment, nearest<Surface>(hit));
        isButtonClicked = clicked != null && hit != clicked.Object;
        notePlaying(place);
        noteUse(hit);
    }

    // Also of the window that the object is part of.
    static void noteUse(DisplayObject o)
    {
        for (; o != null; o = o.Parent) o.Get<Surface>()?.use();
    }

    // A key that had to wait was not struck for what has come since.
    static void dropStrayKeys()
    {
        Modal top = Input.AreKeysDelayed ? Modal.top : null;
        if (top == null || top.root.Get<Surface>().timeShown <= Input.Moment) return;
        Input.DropStrokes();
        Input.DropDelayed();
    }

    // A delayed press that has turned into a drag. On a list it is dropped, since the rows have not moved with it; elsewhere it counts as a click, or steers.
    static bool isPastDrag(Touch touch) => touch.IsDrag && nearest<IDragHandler>(Pointers.Hit(touch.Position)) is ScrollView;

    /// <summary>Walking keys work during a wait, unless they are typed or lead a window's hand.</summary>
    public static bool isForWalking(Key key) => !Modal.isTyping && key switch
    {
        Key.W or Key.A or Key.S or Key.D => true,
        Key.UpArrow or Key.LeftArrow or Key.DownArrow or Key.RightArrow => !hasHand(Modal.beneathWait),
        _ => false,
    };

    static bool hasHand(Modal window) => window != null && window.keys.at != null;

    /// <summary>The window that a press was meant for that has to wait; null if it never meant anything.</summary>
    public static object aim(Vector2 place)
    {
        notePlaying(place);
        nearest<ImageClickButton>(hitBeneathWait(place))?.onDelayed?.Invoke();
        return windowAt(place);
    }

    /// <summary>The last click was there.</summary>
    public static bool isSamePlace(Vector2 place) => Pointers.IsSamePlace(place, placeClicked);

    static void notePlaying(Vector2 place) => isPlaying = nearest<Surface>(hitBeneathWait(place)) == null;

    // Which window, and since when: one that is shown again asks something else.
    static object windowAt(Vector2 place)
    {
        Modal window = nearest<Modal>(hitBeneathWait(place));
        return window == null ? NO_WINDOW : (window, window.Object.Get<Surface>().timeShown);
    }

    /// <summary>A click there leaves the window, whatever he has clicked before.</summary>
    public static bool isWayOut(Vector2 place)
    {
        UIObject hit = hitBeneathWait(place);
        Modal window = nearest<Modal>(hit);
        return window != null && hit == window.keys.back;
    }

    static UIObject hitBeneathWait(Vector2 place) => Pointers.Hit(place, except: CanvasState.objWait);

    /// <summary>What is there has just appeared, or a first click there has just closed what lay above it.</summary>
    public static bool isTooEarly(Vector2 place)
    {
        noteBared();
        UIObject hit = Pointers.Hit(place);
        Surface target = nearest<Surface>(hit);
        if (target != null && target.isUnread) return true;
        if (target != null && isBared(place, target)) return true;
        if (hasJustMoved(hit)) return true;
        if (!isSamePlace(place)) return false;

        long now = Input.Moment;
        bool isNew = target != null && target.timeShown >= timeClicked;
        if (!isNew)
        {
            int doubleClick = isButtonClicked ? SLOW_DOUBLE_CLICK : DOUBLE_CLICK;
            return !ReferenceEquals(target, clicked) && now - timeClicked < doubleClick;
        }
        // A tap beside the buttons chooses nothing: who clicks through a talk need not wait.
        bool isButton = hit != target.Object;
        return now - target.timeShown < (isButton ? CHOOSING_TIME : DOUBLE_CLICK);
    }

    // Something has just gone from there, and the window that is there now lay beneath it.
    static bool isBared(Vector2 place, Surface target)
    {
        Clip point = new((int)place.X, Engine.Screen.Height - (int)place.Y, 1, 1);
        foreach ((Clip area, long time) in bared)
        {
            bool wasBeneath = target.timeInSight < time && !area.Cut(point).Empty;
            if (wasBeneath && Input.Moment - time < AIMING_TIME) return true;
        }
        return false;
    }

    /// <summary>The object belongs to an unrequested surface that is no window, such as a request banner. A click there does not end text input.</summary>
    public static bool isBanner(DisplayObject o)
    {
        Surface surface = nearest<Surface>(o);
        return surface != null && surface.isUnrequested && surface.Object.Get<Modal>() == null;
    }

    // What an object belongs to; none for the map and its controls.
    static T nearest<T>(DisplayObject o) where T : class
    {
        while (o != null && o.Get<T>() == null) o = o.Parent;
        return o == null ? null : o.Get<T>();
    }
}
