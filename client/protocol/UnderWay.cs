using System.Numerics;
using Kessar.Engine;
using static Kessar.CmdMsg;

namespace Kessar;

/// <summary>
/// The request that the player waits for: one that pays, uses something up, creates, or names a slot, a row or the next level.
/// Another before its answer would name what has changed by then, or pay twice. "Please wait" is its picture.
/// </summary>
public static class UnderWay
{
    // Milliseconds for which a wait that takes clicks away is seen, and stays after each of them: less would only flash.
    const int NOTICED = 600;

    // Milliseconds after which a request has no answer any more. A purchase has one later, or it would be paid twice.
    const int LONGEST = 5000, LONGEST_PURCHASE = 10_000;

    // Milliseconds after a choice in which something may follow from it, and in which a window that opens would make the displays flash.
    const int FOLLOWING = 2000, FLASHING = 600;

    /// <summary>What a request is about that can be made again, and would be paid again.</summary>
    public static readonly object PURCHASE = new();

    // Most requests are answered by a message of their own kind. The success of these is told by what it changes.
    static readonly HashSet<(sbyte, sbyte)> toldByChange =
    [
        (ITEM_USE, 0), (REMOVE_ITEM_BAG, 0), (CMD_INGAME, ITEM_SPLIT), (CMD_NEW, CMD_NEW_USE_ITEM_BOOK_EXP), (CMD_NEW, CMD_CHANGE_CHAR_PHAN_THAN),
        (SUB_COMMAND, MOVE_MEMBER), (CMD_INGAME, CLAN_UP_LEVEL), (CMD_INGAME, OUTPUT_COIN_CLAN), (CMD_INGAME, CLAN_SEND_ITEM), (CMD_INGAME, CLAN_USE_ITEM),
        (OPEN_TEXT_BOX_ID, 0), (OPEN_UI_CONFIRM_ID, 0),
    ];

    // The bag, the hero, the party and the clan.
    static readonly HashSet<(sbyte, sbyte)> changes =
    [
        (ITEM_BAG_ADD, 0), (ITEM_BAG_UPDATE_NUMBER, 0), (ITEM_BAG_REFRESH, 0), (ITEM_BAG_CLEAR, 0), (ITEM_USE_UPTOUP, 0), (CMD_NEW, CMD_NEW_BAG),
        (SUB_COMMAND, USE_BOOK_SKILL), (SUB_COMMAND, UPDATE_INFO_ME), (PLAYER_IN_PARTY, 0), (CMD_INGAME, REQUEST_CLAN_INFO),
    ];

    /// <summary>After the answer something else may lie where the player clicks meanwhile.</summary>
    public static bool movesThings { get; private set; }

    // The last request, whether the player still waits for its answer, and whether that may be the message which is handled just now.
    static Message last;
    static bool isOpen, isAnswering;

    public static Message request => isOpen || isAnswering ? last : null;

    public static bool isSortingBag => request?.kind == (SUB_COMMAND, BAG_SORT);

    /// <summary>The player is about to change places with his clone. What is asked for now would be taken from the other's bag.</summary>
    public static bool isChangingChar => request?.kind == (CMD_NEW, CMD_CHANGE_CHAR_PHAN_THAN);

    // When the player did what the last wait began with, and when that ends at the latest.
    static long timeAsked, timeLimit;

    // What the player has chosen last from a menu or answered somebody, and when. None once it is answered, or the player plays on.
    static Message choice;
    static long timeChosen;

    /// <summary>Counts the messages that may answer any request: words, windows, rewards and maps.</summary>
    public static int replies { get; private set; }

    static YesNoDialog sign => GameCanvas.waitdlg;

    /// <summary>The player waits, or still sees that he had to.</summary>
    public static bool isWaiting => isOpen || (sign != null && sign.isOpen);

    static bool isSeen => isWaiting && sign is { isSeen: true };

    /// <summary>Begins to wait for the answer to a request. What the player does before the wait can be seen comes after it.</summary>
    public static void begin(Message m, bool movesThings = false)
    {
        if (!isSeen) sign?.pleasewait();
        // The next map has been asked for before, or comes of a death.
        m.isAside = Char.ischangingMap || !Char.itMe().isAlive;
        (last, isOpen, UnderWay.movesThings, timeAsked) = (m, true, movesThings, Input.Moment);
        timeLimit = GameCanvas.getTime() + (m.about == PURCHASE ? LONGEST_PURCHASE : LONGEST);
        Input.Delay(aim, Surface.isForWalking);
    }

    // Two sorts, or two claims of one reward, are no more than one.
    static object aim(Vector2 place) =>
        movesThings && Surface.hasJustClicked && Surface.isSamePlace(place) ? null : Surface.aim(place);

    /// <summary>Once a frame. As soon as the wait is seen, clicks delayed by it are dropped: a repeated click would pay twice.</summary>
    public static void update()
    {
        if (GameCanvas.getTime() >= timeLimit) end();
        if (!isWaiting) return;
        sign.update();
        if (!isSeen && movesThings && Input.HasDelayed) sign.showWait();
        if (!isSeen) return;
        Input.DropDelayed();
        if (!isOpen && GameCanvas.getTime() - timeTaken >= NOTICED) sign.close();
    }

    // In a window, what follows from a click that was taken means something else without it: a pause tells that he begins anew.
    static long timeTaken => isAlone ? sign.timeSeen : Math.Max(sign.timeSeen, Input.LastPress);

    // Nothing follows on the map, from the one button that he presses again and again, or from the way out.
    static bool isAlone => Surface.isPlaying || Input.LastTurn <= timeAsked || Surface.isWayOut(Input.Pointer);

    /// <summary>For a click on what has not arrived yet: shows "Please wait" at once.</summary>
    public static void refuseClick()
    {
        if (!isWaiting)
        {
            sign.pleasewait();
            timeAsked = Input.Moment;
        }
        if (!isSeen) sign.showWait();
    }

    /// <summary>Ends the wait if the message answers the request. The answer learns what the request was about.</summary>
    public static void onMessage(Message m)
    {
        if (m.kind == choice?.kind) endChoice();
        if (m.kind == last?.kind)
        {
            m.about = last.about;
            last.isAnswered = true;
            end();
            last = null;
        }
        isAnswering = isOpen;
        if (isReply(m)) onReply();
        else if (changes.Contains(m.kind) && toldByChange.Contains(last?.kind ?? default)) end();
    }

    static bool isReply(Message m) => m.command switch
    {
        // They may be about anything: after a purchase the player would pay twice.
        SERVER_MESSAGE or SERVER_ALERT or ALERT_MESSAGE => request?.about != PURCHASE,
        SERVER_DIALOG or OPEN_UI_SAY or OPEN_TEXT_BOX_ID or OPEN_UI_CONFIRM_ID or MAP_INFO => true,
        _ => m.kind is (CMD_INGAME, NOT_USEACC) or (CMD_NEW, CMD_NEW_REWARD),
    };

    /// <summary>The message has been handled.</summary>
    public static void onHandled() => isAnswering = false;

    /// <summary>Something has come that may answer any request.</summary>
    public static void onReply()
    {
        replies++;
        endChoice();
        end();
    }

    static void endChoice()
    {
        if (isChoiceDue) GlobalMessage.timeEnded = GameCanvas.getTime();
        choice = null;
    }

    /// <summary>Notes what the player chooses from a menu or answers somebody.</summary>
    public static void onChoice(Message m) => (choice, timeChosen) = (m, GameCanvas.getTime());

    /// <summary>The player plays on, and awaits no window any more.</summary>
    public static void forgetChoice() => choice = null;

    static bool hasChosenWithin(int time) => GameCanvas.getTime() - timeChosen < time;

    /// <summary>What the player has chosen has no answer yet, and that may open a window.</summary>
    public static bool isChoiceDue => choice != null && hasChosenWithin(FOLLOWING);

    /// <summary>A choice may open a window any moment: what would be seen only until then stays away.</summary>
    public static bool isWindowNear => choice != null && hasChosenWithin(FLASHING);

    /// <summary>What the server sends now may answer the player.</summary>
    public static bool isAnswerDue => isOpen || GlobalMessage.hasJustAnswered || isChoiceDue || MapScr.isWaitChar;

    /// <summary>The player can neither walk nor strike until an NPC has answered him, or the server has done what a banner tells of.</summary>
    public static bool locksKeys => MapScr.isWaitChar || InfoDialog.isLock;

    /// <summary>Nothing leads the hero on before the answer, from which a window may follow.</summary>
    public static bool keepsHero => locksKeys || isChoiceDue || isOpen;

    /// <summary>
    /// A server that stays silent now is lost: on the map each ping has an answer,
    /// elsewhere the player is shown that he waits, or the game logs in by itself.
    /// </summary>
    public static bool isServerDue => GameCanvas.currentScr is MapScr || GameCanvas.isLoading
        || isOpen
        || (ServerSelectScr.isLoginAgain && GameCanvas.currentPop == null)
        || (GameCanvas.currentDlg is YesNoDialog { isWait: true } && !SDKPopup.gI().isPlayDue)
        || GameCanvas.currentPop is DownloadPopupQor or AccountWindow { isLoadding: true };

    /// <summary>The connection is over: nothing has an answer any more.</summary>
    public static void forget()
    {
        (last, choice, replies) = (null, null, 0);
        Input.DropDelayed();
        end();
        sign?.close();
    }

    static void end()
    {
        if (!isOpen) return;
        if (!isSeen) sign?.close();
        (isOpen, GlobalMessage.timeEnded) = (false, GameCanvas.getTime());
        Input.Resume();
    }
}
