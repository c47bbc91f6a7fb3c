using System.Numerics;
using System.Runtime.CompilerServices;
using Kessar.Engine;

namespace Kessar;

/// <summary>Finds clicks and keys that were meant for what was there before, and drops them.</summary>
public static class StrayInput
{
    // Milliseconds after a change within which a click may still be meant for what was there before.
    const int AIMING_TIME = 250;

    static readonly object NO_WINDOW = new();

    // When a piece of a window was last moved.
    static readonly ConditionalWeakTable<DisplayObject, object> timesMoved = [];

    /// <summary>Drops each new press that was meant for what was there before: neither a button nor the map receives it. The others become the last input.</summary>
    public static void drop()
    {
        LastInput.noteActivity();
        dropStrayKeys();
        LastInput.noteUse();
        for (int i = Input.Touches.Count - 1; i >= 0; i--)
            if (Input.Touches[i] is { Phase: TouchPhase.Began } press && !dropIfStray(press))
                LastInput.noteClick(press.Position, hitBeneathWait(press.Position));
    }

    static bool dropIfStray(Touch press)
    {
        bool isOtherWindow = press.Aim != null && !press.Aim.Equals(windowAt(press.Position));
        // Drop the delayed input after it too, which assumed that this click would work.
        if (isOtherWindow) Input.DropDelayed();
        if (!isOtherWindow && hasJustMoved(Pointers.Hit(press.Position)))
        {
            Input.Spend(press.Id);
            return true;
        }
        bool isStray = isOtherWindow || isPastDrag(press) || isTooEarly(press.Position);
        if (isStray) Input.Drop(press.Id);
        return isStray;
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
    static bool isPastDrag(Touch touch) => touch.IsDrag && Pointers.Nearest<IDragHandler>(Pointers.Hit(touch.Position)) is ScrollView;

    /// <summary>The object there has just appeared or moved, or the last click there has uncovered it.</summary>
    public static bool isTooEarly(Vector2 place)
    {
        UIObject hit = Pointers.Hit(place);
        Surface target = Pointers.Nearest<Surface>(hit);
        if ((target != null && target.isUnread) || hasJustMoved(hit)) return true;
        bool isNew = target != null && target.timeShown >= LastInput.timeClicked;
        bool wasThere = ReferenceEquals(target, LastInput.clicked) && !isNew;
        if (wasThere || !LastInput.isSamePlace(place)) return false;
        // A click beside the buttons chooses nothing, so it may skip another text sooner. After a menu was closed, the next click may be for what it has covered.
        bool isBesideButtons = isNew ? hit == target.Object : LastInput.wasBesideMenu;
        long since = isNew ? target.timeShown : LastInput.timeClicked;
        return Input.Moment - since < (isBesideButtons ? AIMING_TIME : LastInput.DOUBLE_CLICK);
    }

    /// <summary>Records that a list has moved the piece: until the player can have seen that, a click there was meant for something else.</summary>
    public static void noteMoved(DisplayObject piece) => timesMoved.AddOrUpdate(piece, Input.Moment);

    static bool hasJustMoved(DisplayObject o)
    {
        for (; o != null; o = o.Parent)
            if (timesMoved.TryGetValue(o, out object time) && Input.Moment - (long)time < AIMING_TIME) return true;
        return false;
    }

    /// <summary>Called for a press that is delayed. Identifies the window for which it was meant.</summary>
    public static object aim(Vector2 place)
    {
        LastInput.isPlaying = Pointers.Nearest<Surface>(hitBeneathWait(place)) == null;
        Pointers.Nearest<ImageClickButton>(hitBeneathWait(place))?.onDelayed?.Invoke();
        return windowAt(place);
    }

    // Identifies the window under a point. A window that is shown again counts as another one.
    static object windowAt(Vector2 place)
    {
        Modal window = Pointers.Nearest<Modal>(hitBeneathWait(place));
        return window == null ? NO_WINDOW : (window, window.Object.Get<Surface>().timeShown);
    }

    /// <summary>A click there leaves the window, whatever was clicked before.</summary>
    public static bool isWayOut(Vector2 place)
    {
        UIObject hit = hitBeneathWait(place);
        Modal window = Pointers.Nearest<Modal>(hit);
        return window != null && hit == window.keys.back;
    }

    static UIObject hitBeneathWait(Vector2 place) => Pointers.Hit(place, except: CanvasState.objWait);
}
