using static Kessar.CmdMsg;

namespace Kessar;

/// <summary>
/// Decides which messages answer the player. None names its request: an answer is known by its kind,
/// while a reply (a text, a window, a reward or a map) may answer any request.
/// </summary>
public static class Answers
{
    static readonly (sbyte, sbyte) reward = (CMD_NEW, CMD_NEW_REWARD);

    // Most requests are answered by a message of the same kind. The success of these shows only in a message of another kind.
    static readonly (HashSet<(sbyte, sbyte)> requests, HashSet<(sbyte, sbyte)> successes)[] toldOtherwise =
    [
        // Changes of the bag, the hero, the party and the clan
        (
            [
                (ITEM_USE, 0), (REMOVE_ITEM_BAG, 0), (CMD_INGAME, ITEM_SPLIT), (CMD_NEW, CMD_NEW_USE_ITEM_BOOK_EXP), (CMD_NEW, CMD_CHANGE_CHAR_PHAN_THAN),
                (SUB_COMMAND, MOVE_MEMBER), (CMD_INGAME, CLAN_UP_LEVEL), (CMD_INGAME, OUTPUT_COIN_CLAN), (CMD_INGAME, CLAN_SEND_ITEM), (CMD_INGAME, CLAN_USE_ITEM),
                (CMD_INGAME, OPEN_CLAN_ITEM), (OPEN_TEXT_BOX_ID, 0), (OPEN_UI_CONFIRM_ID, 0), (LUYEN_THACH, 0),
            ],
            [
                (ITEM_BAG_ADD, 0), (ITEM_BAG_UPDATE_NUMBER, 0), (ITEM_BAG_REFRESH, 0), (ITEM_BAG_CLEAR, 0), (ITEM_USE_UPTOUP, 0), (CMD_NEW, CMD_NEW_BAG),
                (SUB_COMMAND, UPDATE_BAG_COUNT), (SUB_COMMAND, USE_BOOK_SKILL), (SUB_COMMAND, UPDATE_INFO_ME), (CMD_NEW, CMD_NEW_UPDATE_BOOK_EXP),
                (PLAYER_IN_PARTY, 0), (CMD_INGAME, REQUEST_CLAN_INFO), (CMD_INGAME, REQUEST_CLAN_ITEM), (CMD_INGAME, UPDATE_OUT_CLAN),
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
        // The items or the money of a dungeon or a battle
        (
            [(CMD_INGAME, REWARD_PB), (CMD_INGAME, REWARD_CT)],
            [
                (ITEM_BAG_ADD, 0), (ITEM_BAG_UPDATE_NUMBER, 0), (CMD_NEW, CMD_NEW_BAG),
                (ME_UP_COIN_LOCK, 0), (ME_UP_COIN_BAG, 0), (SUB_COMMAND, ME_UP_GOLD), (SUB_COMMAND, ME_LOAD_GOLD), (SUB_COMMAND, ME_LOAD_INFO),
            ]
        ),
        // Lists that the server sends anew
        ([(CMD_NEW, CMD_NEW_NHAN_QUA_DIEM_DANH)], [(CMD_NEW, CMD_NEW_DAY_DIEM_DANH)]),
        ([(CMD_NEW, CMD_NEW_GET_REWARD_FROM_GIFT)], [(CMD_NEW, CMD_NEW_LIST_GIFT)]),
        ([(ITEM_BUY, 0)], [(CMD_INGAME, REQUEST_CLAN_ITEM)]),
        ([(SUB_COMMAND, REQUEST_ITEM)], [(OPEN_UI_SHOP, 0), (OPEN_UI_BOX, 0)]),
        ([(REQUEST_GIAN_HANG, 0)], [(LOAD_ITEM_GIAN_HANG, 0)]),
        // Talks to an NPC, who may answer without words
        (
            [(OPEN_UI_MENU, 0), (MENU, 0), (TASK_GET, 0)],
            [
                (TASK_GET, 0), (TASK_NEXT, 0), (TASK_UPDATE, 0), (TASK_FINISH, 0),
                (CMD_NEW, CMD_NEW_TASK_GET), (CMD_NEW, CMD_NEW_TASK_NEXT), (CMD_NEW, CMD_NEW_TASK_UPDATE), (CMD_NEW, CMD_NEW_TASK_FINISH),
                (OPEN_UI, 0), (OPEN_TEXT_BOX_ID, 0), (OPEN_UI_CONFIRM_ID, 0),
            ]
        ),
    ];

    /// <summary>Counts the replies.</summary>
    public static int replies;

    /// <summary>A message that arrives now may answer the player.</summary>
    public static bool areDue => UnderWay.request != null || GlobalMessage.hasJustAnswered || LastChoice.isOpen;

    /// <summary>Returns whether the message answers the player, and ends the wait or the choice that it answers.</summary>
    public static bool take(Message m)
    {
        // A reward may follow the request's own answer.
        bool isResult = m.kind == reward && GlobalMessage.hasJustAnswered;
        bool answersChoice = isAnswer(m, LastChoice.request), mayAnswer = isReply(m);
        if (answersChoice) LastChoice.end();
        // A late answer still needs its subject.
        if (isAnswer(m, UnderWay.request) || m.kind == UnderWay.last?.kind)
        {
            UnderWay.onAnswer(m);
            Earnings.onAnswer(m.about as Earnings);
            isResult = true;
        }
        else m.about = UnderWay.subjects.GetValueOrDefault(m.kind);
        if (mayAnswer) onReply(isText: m.command is SERVER_MESSAGE or SERVER_ALERT or ALERT_MESSAGE);
        // An NPC has answered, unless it is a notice to all players.
        if (MapScr.isWaitChar && m.command != SERVER_ALERT && (answersChoice || mayAnswer)) GlobalMessage.endWait();
        return isResult || LastChoice.isResultDue || GameCanvas.currentScr is not MapScr;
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
        SERVER_MESSAGE or SERVER_ALERT or ALERT_MESSAGE => UnderWay.request?.about != UnderWay.PURCHASE,
        SERVER_DIALOG or OPEN_UI_SAY or MAP_INFO => true,
        PING => false,
        // Before the game, nothing else arrives.
        _ => GameCanvas.currentScr is not MapScr || m.kind == reward || m.kind == (CMD_INGAME, NOT_USEACC),
    };

    /// <summary>Shortens the wait for a request, and ends the last choice. A text leaves the choice open: on busy servers texts arrive all the time.</summary>
    public static void onReply(bool isText = false)
    {
        replies++;
        if (!isText) LastChoice.end();
        UnderWay.endSoon();
    }
}
