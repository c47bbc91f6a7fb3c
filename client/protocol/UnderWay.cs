using System.Numerics;
using Kessar.Engine;
using static Kessar.CmdMsg;

namespace Kessar;

/// <summary>
/// The request that blocks others until it is answered: one that pays, uses something up, creates, or names a slot, a row or the next level.
/// A second one could pay twice, or name a slot whose content has changed. The player sees "Please wait".
/// </summary>
public static class UnderWay
{
    // Milliseconds for which a visible wait stays at least, also after each click that it has dropped: less would only flash.
    const int NOTICED = 600;

    // Milliseconds after which a request counts as unanswered.
    const int LONGEST = 10_000;

    // Milliseconds for which a sorted bag may still follow a text: until then, a click there would hit another item.
    const int SORTING = 1000;

    /// <summary>The subject of a purchase, which would be paid again if it was repeated.</summary>
    public static readonly object PURCHASE = new();

    /// <summary>The answer may move something else to where the player clicks meanwhile.</summary>
    public static bool movesThings { get; private set; }

    /// <summary>The last request. Its answer may still come after the wait for it.</summary>
    public static Message last { get; private set; }
    static bool isOpen;

    /// <summary>The subject of the last request of each kind, by which a late answer finds it after other requests.</summary>
    public static readonly Dictionary<(sbyte, sbyte), object> subjects = [];

    /// <summary>The request for whose answer the player waits; null for none.</summary>
    public static Message request => isOpen ? last : null;

    public static bool isSortingBag => request?.kind == (SUB_COMMAND, BAG_SORT);

    static bool isSorting => isSortingBag || request?.kind == (SUB_COMMAND, BOX_SORT);

    /// <summary>The hero and the clone are changing places. A request would now use the other one's bag.</summary>
    public static bool isChangingChar => request?.kind == (CMD_NEW, CMD_CHANGE_CHAR_PHAN_THAN);

    // When the player made the click that started the last wait, and when that ends at the latest.
    static long timeAsked, timeLimit;

    // The pings sent before the request whose answers are due.
    static int pingsBefore;

    static YesNoDialog sign => GameCanvas.waitdlg;

    /// <summary>The player waits, or the wait is still visible.</summary>
    public static bool isWaiting => isOpen || (sign != null && sign.isOpen);

    static bool isSeen => isWaiting && sign is { isSeen: true };

    /// <summary>Begins to wait for the answer to a request. Input from before the wait is visible is replayed after it.</summary>
    public static void begin(Message m, bool movesThings = false)
    {
        if (!isSeen) sign?.pleasewait();
        (last, isOpen, UnderWay.movesThings, timeAsked) = (m, true, movesThings, Input.Moment);
        subjects[m.kind] = m.about;
        timeLimit = GameCanvas.getTime() + LONGEST;
        pingsBefore = GlobalMessage.pingsUnderWay;
        Input.Delay(aim, isForWalking);
    }

    // While the answer may move things, a double click counts once, as for sorting or claiming.
    static object aim(Vector2 place) =>
        movesThings && LastInput.hasJustClicked && LastInput.isSamePlace(place) ? null : StrayInput.aim(place);

    // Walking keys work during a wait, unless they are typed or move a window's key cursor.
    static bool isForWalking(Key key) => !Modal.isTyping && key switch
    {
        Key.W or Key.A or Key.S or Key.D => true,
        Key.UpArrow or Key.LeftArrow or Key.DownArrow or Key.RightArrow => !hasHand(Modal.beneathWait),
        _ => false,
    };

    static bool hasHand(Modal window) => window != null && window.keys.at != null;

    /// <summary>Called once a frame. As soon as the wait is visible, clicks delayed by it are dropped: a repeated click would pay twice.</summary>
    public static void update()
    {
        if (isOpen && GameCanvas.getTime() >= timeLimit)
        {
            last.isUnanswered = true;
            end();
        }
        if (!isWaiting) return;
        sign.update();
        if (!isSeen && movesThings && Input.HasDelayed) sign.showWait();
        if (!isSeen) return;
        Input.DropDelayed();
        if (!isOpen && GameCanvas.getTime() - timeTaken >= NOTICED) sign.close();
    }

    // In a window, clicks build on each other: after one was dropped, the wait stays visible until the player has paused.
    static long timeTaken => isAlone ? sign.timeSeen : Math.Max(sign.timeSeen, Input.LastPress);

    // Clicks that do not build on each other: on the map, again on the same button, or on the one that leaves the window.
    static bool isAlone => LastInput.isPlaying || Input.LastTurn <= timeAsked || StrayInput.isWayOut(Input.Pointer);

    /// <summary>Shows "Please wait" at once, after a click on something that has not arrived yet.</summary>
    public static void refuseClick()
    {
        if (!isWaiting)
        {
            sign.pleasewait();
            timeAsked = Input.Moment;
        }
        if (!isSeen) sign.showWait();
    }

    /// <summary>Ends the wait, and gives the answer the request's subject.</summary>
    public static void onAnswer(Message m)
    {
        m.about = last.about;
        end();
        last = null;
    }

    /// <summary>Called when something has arrived that may be the answer. If it is not, the answer may follow at once, and a click replayed before it could pay twice.</summary>
    public static void endSoon() => endWithin(isSorting ? SORTING : GlobalMessage.TOGETHER);

    static void endWithin(int time) => timeLimit = Math.Min(timeLimit, GameCanvas.getTime() + time);

    /// <summary>Called when a ping is answered. The server handles messages in order: if the ping was sent after the request, no answer will follow.</summary>
    public static void onPing()
    {
        bool isPassedOver = pingsBefore-- <= 0;
        // Paid twice, gold is lost: a purchase with gold waits on.
        bool isPaidInGold = last?.about == PURCHASE || last?.about is ItemGame { buyGold: > 0 };
        if (isPassedOver && !isPaidInGold) endWithin(GlobalMessage.TOGETHER);
    }

    /// <summary>Called when the connection has ended: no request will be answered.</summary>
    public static void forget()
    {
        last = null;
        subjects.Clear();
        LastChoice.forget();
        Input.DropDelayed();
        end();
        sign?.close();
    }

    /// <summary>Ends the wait. The answer may still come.</summary>
    public static void end()
    {
        if (!isOpen) return;
        if (!isSeen) sign?.close();
        (isOpen, GlobalMessage.timeEnded) = (false, GameCanvas.getTime());
        Input.Resume();
    }
}
