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

    // Milliseconds after a choice in which a window may result from it, and in which displays stay hidden: if one opened, they would only flash.
    const int FOLLOWING = 2000, FLASHING = 600;

    /// <summary>The subject of a purchase, which would be paid again if it was repeated.</summary>
    public static readonly object PURCHASE = new();

    static readonly (sbyte, sbyte) reward = (CMD_NEW, CMD_NEW_REWARD);

    // Most requests are answered by a message of the same kind. The success of these shows only in a message of another kind.
    static readonly (HashSet<(sbyte, sbyte)> requests, HashSet<(sbyte, sbyte)> successes)[] toldOtherwise =
    [
        // Changes of the bag, the hero, the party and the clan
        (
            [
                (ITEM_USE, 0), (REMOVE_ITEM_BAG, 0), (CMD_INGAME, ITEM_SPLIT), (CMD_NEW, CMD_NEW_USE_ITEM_BOOK_EXP), (CMD_NEW, CMD_CHANGE_CHAR_PHAN_THAN),
                (SUB_COMMAND, MOVE_MEMBER), (CMD_INGAME, CLAN_UP_LEVEL), (CMD_INGAME, OUTPUT_COIN_CLAN), (CMD_INGAME, CLAN_SEND_ITEM), (CMD_INGAME, CLAN_USE_ITEM),
                (OPEN_TEXT_BOX_ID, 0), (OPEN_UI_CONFIRM_ID, 0),
            ],
            [
                (ITEM_BAG_ADD, 0), (ITEM_BAG_UPDATE_NUMBER, 0), (ITEM_BAG_REFRESH, 0), (ITEM_BAG_CLEAR, 0), (ITEM_USE_UPTOUP, 0), (CMD_NEW, CMD_NEW_BAG),
                (SUB_COMMAND, USE_BOOK_SKILL), (SUB_COMMAND, UPDATE_INFO_ME), (PLAYER_IN_PARTY, 0), (CMD_INGAME, REQUEST_CLAN_INFO),
            ]
        ),
        // Claims
        (
            [
                (CMD_INGAME, REWARD_PB), (CMD_INGAME, REWARD_CT), (CMD_NEW, CMD_NEW_NHAN_QUA_DIEM_DANH), (CMD_NEW, CMD_NEW_GET_REWARD_FROM_GIFT),
                (CMD_NEW, CMD_NEW_NHAN_QUA_PASS_BATTLE), (CMD_NEW, CMD_NEW_NHAN_QUA_ONE_PASS_BATTLE),
            ],
            [reward]
        ),
        // Words to an NPC about a quest
        (
            [(TASK_GET, 0)],
            [(TASK_NEXT, 0), (TASK_FINISH, 0), (CMD_NEW, CMD_NEW_TASK_GET), (CMD_NEW, CMD_NEW_TASK_NEXT), (CMD_NEW, CMD_NEW_TASK_FINISH)]
        ),
    ];

    /// <summary>The answer may move something else to where the player clicks meanwhile.</summary>
    public static bool movesThings { get; private set; }

    // The last request, and whether the player still waits for its answer.
    static Message last;
    static bool isOpen;

    public static Message request => isOpen ? last : null;

    public static bool isSortingBag => request?.kind == (SUB_COMMAND, BAG_SORT);

    static bool isSorting => isSortingBag || request?.kind == (SUB_COMMAND, BOX_SORT);

    /// <summary>The hero and the clone are changing places. A request would now use the other one's bag.</summary>
    public static bool isChangingChar => request?.kind == (CMD_NEW, CMD_CHANGE_CHAR_PHAN_THAN);

    // When the player made the click that started the last wait, and when that ends at the latest.
    static long timeAsked, timeLimit;

    // The player's last choice, when it was sent, and when it was answered. Null once the player returns to the game.
    static Message choice;
    static long timeChosen;
    static long? timeChoiceEnded;

    /// <summary>Counts the messages that may answer any request: texts, windows, rewards and maps.</summary>
    public static int replies;

    static YesNoDialog sign => GameCanvas.waitdlg;

    /// <summary>The player waits, or the wait is still visible.</summary>
    public static bool isWaiting => isOpen || (sign != null && sign.isOpen);

    static bool isSeen => isWaiting && sign is { isSeen: true };

    /// <summary>Begins to wait for the answer to a request. Input from before the wait is visible is replayed after it.</summary>
    public static void begin(Message m, bool movesThings = false)
    {
        if (!isSeen) sign?.pleasewait();
        (last, isOpen, UnderWay.movesThings, timeAsked) = (m, true, movesThings, Input.Moment);
        timeLimit = GameCanvas.getTime() + LONGEST;
        Input.Delay(aim, StrayInput.isForWalking);
    }

    // While the answer may move things, a double click counts once, as for sorting or claiming.
    static object aim(Vector2 place) =>
        movesThings && LastInput.hasJustClicked && LastInput.isSamePlace(place) ? null : StrayInput.aim(place);

    /// <summary>Called once a frame. As soon as the wait is visible, clicks delayed by it are dropped: a repeated click would pay twice.</summary>
    public static void update()
    {
        if (isOpen && GameCanvas.getTime() >= timeLimit)
        {
            last.isRefused = true;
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

    /// <summary>Ends the wait if the message answers the request, and gives it the request's subject. Returns whether the message answers one.</summary>
    public static bool onMessage(Message m)
    {
        // A reward may follow the request's own answer.
        bool isResult = m.kind == reward && GlobalMessage.hasJustAnswered;
        if (isAnswer(m, choice)) endChoice();
        // A late answer still needs its subject.
        if (isAnswer(m, request) || m.kind == last?.kind)
        {
            m.about = last.about;
            end();
            last = null;
            isResult = true;
        }
        if (isReply(m)) onReply(isText: m.command is SERVER_MESSAGE or SERVER_ALERT or ALERT_MESSAGE);
        return isResult;
    }

    static bool isAnswer(Message m, Message request)
    {
        if (request == null) return false;
        foreach ((HashSet<(sbyte, sbyte)> requests, HashSet<(sbyte, sbyte)> successes) in toldOtherwise)
            if (successes.Contains(m.kind) && requests.Contains(request.kind)) return true;
        return m.kind == request.kind;
    }

    static bool isReply(Message m) => m.command switch
    {
        // A text may be about anything. If it ended the wait for a purchase, the player might pay twice.
        SERVER_MESSAGE or SERVER_ALERT or ALERT_MESSAGE => request?.about != PURCHASE,
        SERVER_DIALOG or OPEN_UI_SAY or MAP_INFO => true,
        PING => false,
        // Before the game, nothing else arrives.
        _ => GameCanvas.currentScr is not MapScr || m.kind == reward || m.kind == (CMD_INGAME, NOT_USEACC),
    };

    /// <summary>
    /// Called when something has arrived that may answer any request. It may also be about something else, and the answer follow at once.
    /// Until then no delayed click is replayed: it could pay twice.
    /// </summary>
    /// <param name="isText">On busy servers such texts arrive all the time: the menu or text box that a choice opens may still follow.</param>
    public static void onReply(bool isText = false)
    {
        replies++;
        if (!isText) endChoice();
        timeLimit = Math.Min(timeLimit, GameCanvas.getTime() + (isSorting ? SORTING : GlobalMessage.TOGETHER));
    }

    static void endChoice()
    {
        if (isChoiceDue) timeChoiceEnded = GlobalMessage.timeEnded = GameCanvas.getTime();
    }

    /// <summary>Records a choice of the player that was sent.</summary>
    public static void onChoice(Message m)
    {
        // The next map was requested before, or results from a death.
        m.isAside = Char.ischangingMap || !Char.itMe().isAlive;
        (choice, timeChosen, timeChoiceEnded) = (m, GameCanvas.getTime(), null);
    }

    /// <summary>Called when the player returns to the game or begins a trade, or the game itself has sent the request: the player expects no window.</summary>
    public static void forgetChoice() => choice = null;

    static bool hasChosenWithin(int time) => choice != null && timeChoiceEnded == null && GameCanvas.getTime() - timeChosen < time;

    /// <summary>The player's last choice has no answer yet, which may open a window.</summary>
    public static bool isChoiceDue => hasChosenWithin(FOLLOWING);

    /// <summary>What arrives now may result from the player's last choice. The server may answer with several messages together.</summary>
    public static bool isResultDue => isChoiceDue || (choice != null && GameCanvas.getTime() - timeChoiceEnded < GlobalMessage.TOGETHER);

    /// <summary>A map that arrives now results from what the player has asked for.</summary>
    public static bool isMapWished => choice is { isAside: false } && (isResultDue || request == choice);

    /// <summary>A choice may open a window any moment: displays that the window would hide again stay hidden.</summary>
    public static bool isWindowNear => hasChosenWithin(FLASHING);

    /// <summary>A message that arrives now may answer the player.</summary>
    public static bool isAnswerDue => isOpen || GlobalMessage.hasJustAnswered || isChoiceDue;

    /// <summary>The hero can neither walk nor attack until an NPC has answered, or the action that a banner shows is finished.</summary>
    public static bool locksKeys => MapScr.isWaitChar || InfoDialog.isLock;

    /// <summary>Guidance waits for the answer, because a window may result from it.</summary>
    public static bool pausesGuidance => locksKeys || isChoiceDue || isOpen;

    /// <summary>
    /// The server has to send something now; if it does not, the connection is lost. On the map it answers each ping;
    /// elsewhere the player sees a wait, or the game logs in automatically.
    /// </summary>
    public static bool isServerDue => GameCanvas.currentScr is MapScr || GameCanvas.isLoading
        || isOpen
        || (ServerSelectScr.isLoginAgain && GameCanvas.currentPop == null)
        || (GameCanvas.currentDlg is YesNoDialog { isWait: true } && !SDKPopup.gI().isPlayDue)
        || GameCanvas.currentPop is DownloadPopupQor or AccountWindow { isLoadding: true };

    /// <summary>Called when the connection has ended: no request will be answered.</summary>
    public static void forget()
    {
        (last, choice, timeChoiceEnded) = (null, null, null);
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
