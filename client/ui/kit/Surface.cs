using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// Something that appears over other things and takes the clicks there: a window, a panel in it, a banner.
/// What has just appeared takes no click that was on its way to something else.
public class Surface : Behaviour
{
    /// Milliseconds in which the second click of a double click comes.
    const int DOUBLE_CLICK = 250;

    /// Nobody has chosen a button that came in less.
    const int CHOOSING_TIME = 500;

    /// Nobody has read a question in less.
    const int READING_TIME = 1000;

    /// Design units that the mouse may move between the two clicks.
    const float SAME_PLACE = 9;

    static readonly object NO_WINDOW = new();

    /// The last click: where and when, and what took it (none: the map or its controls).
    static Vector2 placeClicked;
    static long timeClicked;
    static Surface clicked;

    /// The last click or key was for the game itself, not for a window: the player walks, fights or chats.
    public static bool isPlaying;

    /// The player has not had the time yet to aim at anything else.
    public static bool hasJustClicked => GameCanvas.getTime() - timeClicked < DOUBLE_CLICK;

    long timeShown;

    /// The player did not bring it up, and may be busy with something else.
    public bool isUnasked { get; private set; }

    /// Too young for an answer to be meant.
    public bool isUnread => isUnasked && GameCanvas.getTime() - timeShown < READING_TIME;

    public void appear(bool isUnasked = false)
    {
        timeShown = GameCanvas.getTime();
        this.isUnasked = isUnasked;
    }

    protected override void OnAttached() => appear();

    /// A press that nobody meant has never happened: neither a button nor the map hears of it.
    public static void dropStrayPresses()
    {
        for (int i = Input.Touches.Count - 1; i >= 0; i--)
        {
            Touch touch = Input.Touches[i];
            if (touch.Phase != TouchPhase.Began) continue;
            if (isTooEarly(touch.Position) || isOverdue(touch))
            {
                Input.Drop(touch.Id);
                // Those behind a press that had to wait follow from it.
                if (touch.Aim != null) Input.DropHeld();
                continue;
            }
            (placeClicked, timeClicked, clicked) = (touch.Position, GameCanvas.getTime(), nearest<Surface>(Pointers.Hit(touch.Position)));
            notePlaying(touch.Position);
        }
    }

    /// What a press was meant for that has to wait.
    public static object aim(Vector2 place)
    {
        notePlaying(place);
        return windowAt(place);
    }

    /// The window that it was meant for is gone, or lies beneath another.
    static bool isOverdue(Touch touch) => touch.Aim != null && !touch.Aim.Equals(windowAt(touch.Position));

    static void notePlaying(Vector2 place) => isPlaying = nearest<Surface>(hitBeneathWait(place)) == null;

    /// Which window, and since when: one that is shown again asks something else.
    static object windowAt(Vector2 place)
    {
        Modal window = nearest<Modal>(hitBeneathWait(place));
        return window == null ? NO_WINDOW : (window, window.Object.Get<Surface>().timeShown);
    }

    static UIObject hitBeneathWait(Vector2 place) => Pointers.Hit(place, except: GameCanvas.objWait);

    /// What is there has just appeared, or a first click there has just closed what lay above it.
    public static bool isTooEarly(Vector2 place)
    {
        UIObject hit = Pointers.Hit(place);
        Surface target = nearest<Surface>(hit);
        if (target != null && target.isUnread) return true;
        if (Vector2.Distance(place, placeClicked) > SAME_PLACE * GameMidlet.zoomLevel) return false;

        long now = GameCanvas.getTime();
        bool isNew = target != null && target.timeShown >= timeClicked;
        if (!isNew) return !ReferenceEquals(target, clicked) && now - timeClicked < DOUBLE_CLICK;
        // A tap beside the buttons chooses nothing: who clicks through a talk need not wait.
        bool isButton = hit != target.Object;
        return now - target.timeShown < (isButton ? CHOOSING_TIME : DOUBLE_CLICK);
    }

    /// What an object belongs to; none for the map and its controls.
    static T nearest<T>(DisplayObject o) where T : Behaviour
    {
        while (o != null && o.Get<T>() == null) o = o.Parent;
        return o == null ? null : o.Get<T>();
    }
}
