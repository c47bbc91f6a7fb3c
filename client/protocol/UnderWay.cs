using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>
/// The request that the player waits for: one that pays, uses something up, creates, or names a slot, a row or the next level.
/// Another before its answer would name what has changed by then, or pay twice. "Please wait" is its picture.
/// </summary>
public static class UnderWay
{
    // Milliseconds for which a wait that takes clicks away is seen, and stays after each of them: less would only flash.
    const int NOTICED = 600;

    // Milliseconds for which a window may be about to follow. Later nobody takes its coming for a flash.
    const int FOLLOWING = 600;

    // Milliseconds for which a server may be at a purchase. It may also have refused it by silence.
    const int LONGEST_PURCHASE = 10_000;

    // Pings that a quiet game may have under way without making room for more.
    const int USUAL_PINGS = 32;

    // Pings are answered in their order: when each was sent, and the request that it went out behind.
    static readonly Queue<(long time, Message request)> pings = new(USUAL_PINGS);

    // Requests about something whose pings came back before their answers: some servers answer pings before slower work.
    static readonly List<(long time, Message request)> late = [];

    /// <summary>What a request is about that can be made again, and would be paid again.</summary>
    public static readonly object PURCHASE = new();

    // A server answers pings on the map alone. Elsewhere whatever comes is the answer.
    static bool hasPing;

    /// <summary>After the answer something else may lie where the player clicks meanwhile.</summary>
    public static bool movesThings { get; private set; }

    public static Message request { get; private set; }

    public static bool isSortingBag => request?.kind == (CmdMsg.SUB_COMMAND, CmdMsg.BAG_SORT);

    // When he did what the last wait began with.
    static long timeAsked;

    // When the server last said something in words.
    static long timeTold;

    // The server has said nothing since the request went out.
    static bool isSilent;

    /// <summary>What the player has decided last, as far as something may still follow from it.</summary>
    /// <param name="timeForWindow">When he asked for or chose something that may open a window.</param>
    /// <param name="timeUntold">When he decided something of which no ping tells, or when its ping came back out of the silence: the answer is still to come.</param>
    readonly record struct Decision(long? timeForWindow, long? timeUntold);

    static Decision decision;

    public static void noteUntold() => decision = decision with { timeUntold = GameCanvas.getTime() };

    static YesNoDialog sign => GameCanvas.waitdlg;

    /// <summary>The player waits, or still sees that he had to.</summary>
    public static bool isWaiting => request != null || (sign != null && sign.isOpen);

    static bool isSeen => isWaiting && sign is { isSeen: true };

    /// <summary>Begins to wait for the answer to a request. What the player does before the wait can be seen comes after it.</summary>
    public static void begin(Message m, bool movesThings = false)
    {
        // If the last of its kind was refused, its answer does not come any more.
        forgetLate(m.kind);
        if (!isSeen) sign?.pleasewait();
        (request, hasPing, UnderWay.movesThings, timeAsked) = (m, false, movesThings, Input.Moment);
        Input.Delay(aim, Surface.isForWalking);
    }

    // Two sorts, or two claims of one reward, are no more than one.
    static object aim(Vector2 place) =>
        movesThings && Surface.hasJustClicked && Surface.isSamePlace(place) ? null : Surface.aim(place);

    /// <summary>Once a frame. As soon as the wait is seen, clicks delayed by it are dropped: a repeated click would pay twice.</summary>
    public static void update()
    {
        if (!isWaiting) return;
        sign.update();
        if (!isSeen && movesThings && Input.HasDelayed) sign.showWait();
        if (!isSeen) return;
        Input.DropDelayed();
        if (request == null && GameCanvas.getTime() - timeTaken >= NOTICED) sign.close();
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

    public static void addPing(Message behind)
    {
        // The next map has been asked for before, or comes of his death.
        bool isLeaving = Char.ischangingMap || !Char.itMe().isAlive;
        if (isLeaving && behind != null)
        {
            behind.isAside = true;
            noteUntold();
        }
        isSilent |= behind != null;
        if (behind is { isAside: false }) decision = decision with { timeForWindow = GameCanvas.getTime() };
        pings.Enqueue((GameCanvas.getTime(), behind));
        hasPing |= behind != null && behind == request;
    }

    /// <summary>An answer learns what it is about, and ends its own request.</summary>
    public static void onMessage(Message m)
    {
        if (isInWords(m)) timeTold = GameCanvas.getTime();
        isSilent &= m.command == CmdMsg.PING;
        if (request != null && isAnswer(m))
        {
            m.about = request.about;
            request.isAnswered = m.kind == request.kind;
            // Answers come in their order: what was asked before has none.
            forgetLate(m.kind);
            decision = default;
            end();
        }
        else if (late.Count > 0) answerLate(m);
    }

    static void forgetLate((sbyte, sbyte) kind) => late.RemoveAll(asked => asked.request.kind == kind);

    /// <summary>The server may still be at a purchase, though it has answered the ping behind it.</summary>
    public static bool isBuying => late.Exists(static asked => asked.request.about == PURCHASE && GameCanvas.getTime() - asked.time < LONGEST_PURCHASE);

    // Words just before the ping are the refusal. Others may be about anything, and he would pay twice.
    static bool isPurchaseRefused => request.about == PURCHASE && GameCanvas.getTime() - timeTold < GlobalMessage.TOGETHER;

    static void answerLate(Message m)
    {
        int index = late.FindIndex(asked => asked.request.kind == m.kind);
        if (index < 0) return;
        m.about = late[index].request.about;
        late.RemoveAt(index);
    }

    static bool isInWords(Message m) =>
        m.command is CmdMsg.SERVER_DIALOG or CmdMsg.SERVER_MESSAGE or CmdMsg.ALERT_MESSAGE || m.kind == (CmdMsg.CMD_INGAME, CmdMsg.NOT_USEACC);

    static bool isAnswer(Message m) => request.kind == m.kind || (!hasPing && m.command != CmdMsg.PING);

    /// <summary>
    /// Whatever was asked before the ping has its answer, a refusal in whatever words, or none.
    /// Tells of the ping; null if nobody has sent it.
    /// </summary>
    public static (long time, Message request)? onPing()
    {
        if (!pings.TryDequeue(out (long time, Message request) ping)) return null;
        if (isSilent && ping.request is { isAside: false }) noteUntold();
        if (request != null && ping.request == request)
        {
            if (request.about != null && !isPurchaseRefused) late.Add(ping);
            end();
        }
        return ping;
    }

    /// <summary>What lies in that bag slot was to be used, and has no answer yet. If it was the last piece, something else may lie there by now.</summary>
    public static bool isBeingUsed(int slot)
    {
        foreach ((_, Message asked) in pings)
            if (asked is { command: CmdMsg.ITEM_USE, about: int used } && used == slot) return true;
        return false;
    }

    /// <summary>What the player has chosen last from a menu, or answered somebody.</summary>
    public static Message choice { private get; set; }

    // When its ping went out, while that has not come back.
    static long? timeChoiceSent
    {
        get
        {
            foreach ((long time, Message asked) in pings)
                if (asked != null && asked == choice) return time;
            return null;
        }
    }

    /// <summary>What the player has chosen has no answer yet, and that may open a window.</summary>
    public static bool isChoiceDue => timeChoiceSent != null;

    /// <summary>A choice may open a window any moment: what would be seen only until then stays away.</summary>
    public static bool isWindowNear => GameCanvas.getTime() - timeChoiceSent < FOLLOWING;

    // Is an answer due? Each who asks means something else by it.

    /// <summary>What the server tells now may be what the player has asked for or chosen.</summary>
    public static bool isAnswerDue
    {
        get
        {
            foreach ((_, Message asked) in pings)
                if (asked is { isAside: false }) return true;
            // Some servers answer the ping before the NPC.
            return MapScr.isWaitChar;
        }
    }

    /// <summary>What the server says or asks now may be about what the player has just decided, though no ping tells.</summary>
    public static bool isDecisionOpen => GameCanvas.getTime() - decision.timeUntold < FOLLOWING;

    /// <summary>A window comes. True if it follows from what the player has decided last, however late: the next one does not.</summary>
    public static bool takeWindow()
    {
        bool isAnswer = decision.timeForWindow is { } time && !Hands.areUsedSince(time);
        decision = decision with { timeForWindow = null };
        return isAnswer;
    }

    /// <summary>The player can neither walk nor strike until an NPC has answered him, or the server has done what a banner tells of.</summary>
    public static bool locksKeys => MapScr.isWaitChar || InfoDialog.isLock;

    /// <summary>Nothing leads the hero on before the answer, from which a window may follow.</summary>
    public static bool keepsHero => locksKeys || isChoiceDue || request != null;

    /// <summary>Other news is shown after the answer. What comes behind the loading screen may come in place of the map, and ends it.</summary>
    public static bool delaysNews => isWaiting && !GameCanvas.isLoading;

    /// <summary>
    /// A server that stays silent now is lost: on the map each ping has an answer,
    /// elsewhere the player is shown that he waits, or the game logs in by itself.
    /// </summary>
    public static bool isServerDue => GameCanvas.currentScr is MapScr || GameCanvas.isLoading
        || request != null
        || (ServerSelectScr.isLoginAgain && GameCanvas.currentPop == null)
        || (GameCanvas.currentDlg is YesNoDialog { isWait: true } && !SDKPopup.gI().isPlayDue)
        || GameCanvas.currentPop is DownloadPopupQor or AccountWindow { isLoadding: true };

    /// <summary>He is about to change places with his clone. What is asked for now would be taken from the other's bag.</summary>
    public static bool isChangingChar
    {
        get
        {
            foreach ((_, Message asked) in pings)
                if (asked?.kind == (CmdMsg.CMD_NEW, CmdMsg.CMD_CHANGE_CHAR_PHAN_THAN)) return true;
            return false;
        }
    }

    /// <summary>A hero enters the game: what was sent before has no answer any more.</summary>
    public static void forgetPings() => pings.Clear();

    /// <summary>The connection is over: nothing has an answer any more.</summary>
    public static void forget()
    {
        forgetPings();
        late.Clear();
        choice = null;
        decision = default;
        Input.DropDelayed();
        end();
        sign?.close();
    }

    static void end()
    {
        if (!isSeen) sign?.close();
        (request, GlobalMessage.timeEnded) = (null, GameCanvas.getTime());
        Input.Resume();
    }
}
