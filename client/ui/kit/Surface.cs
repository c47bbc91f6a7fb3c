using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// Something that appears over other things and takes the clicks there: a window, a panel in it, a banner.
/// What has just appeared takes no click that was on its way to something else.
public class Surface : Behaviour
{
    /// Milliseconds in which the second click of a double click comes.
    const int DOUBLE_CLICK = 500;

    /// Nobody has read a question in less.
    const int READING_TIME = 1000;

    /// Design units that the mouse may move between the two clicks.
    const float SAME_PLACE = 9;

    /// The last click: where and when, and what took it (none: the map or its controls).
    static Vector2 placeClicked;
    static long timeClicked;
    static Surface clicked;

    long timeShown;

    /// The player did not bring it up, and may be busy with something else.
    bool isUnasked;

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
            if (isTooEarly(touch.Position)) Input.Drop(touch.Id);
            else (placeClicked, timeClicked, clicked) = (touch.Position, GameCanvas.getTime(), at(touch.Position));
        }
    }

    /// What is there has just appeared. For a moment the place of a click belongs to what took it: a double click stays where it began.
    public static bool isTooEarly(Vector2 place)
    {
        Surface target = at(place);
        long timeThere = 0;
        if (target != null)
        {
            if (target.isUnread) return true;
            timeThere = target.timeShown;
        }
        bool isSamePlace = Vector2.Distance(place, placeClicked) <= SAME_PLACE * GameMidlet.zoomLevel;
        bool isOther = !ReferenceEquals(target, clicked) || timeThere >= timeClicked;
        return isSamePlace && isOther && GameCanvas.getTime() - Math.Max(timeThere, timeClicked) < DOUBLE_CLICK;
    }

    static Surface at(Vector2 place)
    {
        DisplayObject o = Pointers.Hit(place);
        while (o != null && o.Get<Surface>() == null) o = o.Parent;
        return o == null ? null : o.Get<Surface>();
    }
}
