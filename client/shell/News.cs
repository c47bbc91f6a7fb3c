using Kessar.Engine;

namespace Kessar;

/// <summary>
/// The one queue of what messages show: notices, questions and windows. An answer to the player is shown at once, unless a dialog is open;
/// everything else when the player pauses.
/// </summary>
public static class News
{
    enum Kind { Notice, Question, Window }

    /// <param name="subject">A later entry about the same replaces a waiting one.</param>
    /// <param name="request">What another player asks.</param>
    sealed record Entry(Kind kind, object subject, Action show, PartyObj request)
    {
        public readonly long timeArrived = GameCanvas.getTime();

        /// <summary>The request that was open when the words arrived. They refuse it if no other answer follows at once, or else are about something else.</summary>
        readonly Message refused = kind == Kind.Window || subject == null || request != null ? null : UnderWay.request;

        public bool mayAnswer { private get; init; } = request == null && !GlobalMessage.isUnrequested;

        public bool isAnswer => mayAnswer && refused is not { isAnswered: true };

        public bool isUndecided => refused is { isAnswered: false } && GameCanvas.getTime() - timeArrived < GlobalMessage.TOGETHER;

        /// <summary>What arrives behind the loading screen may come in place of the map.</summary>
        public readonly bool mayEndLoading = GameCanvas.isLoading && subject != null && request == null;

        /// <summary>What arrives on the way into the game is shown there or on the map.</summary>
        public readonly mScreen screen = GameCanvas.currentScr;
    }

    /// <summary>Milliseconds without input after which the player has paused.</summary>
    const int PAUSE = 1500;

    /// <summary>Milliseconds after which a request ends that has no row in the inbox.</summary>
    const int REQUEST_TIME = 30_000;

    static readonly List<Entry> waiting = [];

    // What was shown last, when, and what it opened.
    static (Entry entry, long time, object view) last;

    // When the player last held a key or the pad.
    static long timeHeld;

    /// <summary>Shows words or a result that can only be read.</summary>
    public static void showNotice(string text, Action show) => add(new(Kind.Notice, text, show, null));

    public static void showQuestion(object subject, Action ask, PartyObj request = null) => add(new(Kind.Question, subject, ask, request));

    /// <summary>Opens a window or a menu that the server may send at any time.</summary>
    public static void showWindow(object subject, Action open) => add(new(Kind.Window, subject, open, null));

    /// <summary>Opens a window or a menu that only follows from what the player has done.</summary>
    public static void showRequestedWindow(object subject, Action open) => add(new(Kind.Window, subject, open, null) { mayAnswer = true });

    static void add(Entry entry)
    {
        if (entry.kind == Kind.Window) UnderWay.onReply();
        if (entry.subject != null && entry.subject.Equals(openView)) return;
        if (entry.subject != null) withdraw(entry.subject);
        if (mayShow(entry, isNew: true)) show(entry);
        else waiting.Add(entry);
    }

    /// <summary>Called once a frame.</summary>
    public static void showNext()
    {
        if (GameCanvas.isHolding) timeHeld = GameCanvas.getTime();
        waiting.RemoveAll(isLapsed);
        if (waiting.Find(static entry => mayShow(entry, isNew: false)) is not { } next) return;
        waiting.Remove(next);
        show(next);
    }

    static void show(Entry next)
    {
        (Occasion occasion, object view) = (GlobalMessage.occasion, openView);
        GlobalMessage.occasion = next.isAnswer ? Occasion.Answer : Occasion.Unrequested;
        GameCanvas.attempt(next, static entry => MapScr.keepLine(entry.show));
        GlobalMessage.occasion = occasion;
        // A banner closes by itself.
        if (openView != view) last = (next, GameCanvas.getTime(), openView);
    }

    static bool isLapsed(Entry entry) =>
        entry.request is { } request && GameCanvas.getTime() - entry.timeArrived > REQUEST_TIME && !MapScr.listPartyInvite.Exists(request.isRepeatOf);

    static bool mayShow(Entry entry, bool isNew)
    {
        if (entry.isUndecided || isOnWay(entry)) return false;
        if (entry.request is { isForTop: true } && !isBannerCovered) return GameCanvas.topRequestDialog == null;
        // A wait for the login makes room.
        bool isDialogOpen = GameCanvas.currentDlg is not (null or YesNoDialog { isWait: true });
        bool isTradeInTheWay = entry.kind == Kind.Window && MapScr.isShowTrade;
        if (isDialogOpen || isTradeInTheWay) return false;
        // A window that had to wait replaces no other.
        bool isAtOnce = entry.isAnswer && (isNew || entry.kind != Kind.Window);
        return isAtOnce || isPlayerFree(entry);
    }

    /// <summary>The map or the data comes first.</summary>
    static bool isOnWay(Entry entry)
    {
        bool isForMap = GameCanvas.currentScr is not MapScr && GameCanvas.currentScr != entry.screen;
        // What the server says just before it sends the map or the data is no reason why none comes.
        bool isFetching = GlobalMessage.messWait != null || DownloadPopupQor.isFetching;
        bool isDataDue = isFetching && (entry.kind != Kind.Notice || GameCanvas.getTime() - entry.timeArrived < PAUSE);
        return isForMap || isDataDue || (isMapDue && !entry.mayEndLoading);
    }

    static bool isMapDue => GameCanvas.isLoading && !GameCanvas.hasMap;

    /// <summary>The player has paused and can answer. Nothing is disturbed outside the map.</summary>
    static bool isPlayerFree(Entry entry)
    {
        if (GameCanvas.currentScr is not MapScr || isMapDue) return true;
        Char me = Char.itMe();
        long timeActive = Math.Max(Math.Max(timeHeld, Surface.timeActive), Input.LastPress);
        bool isPausing = GameCanvas.getTime() - timeActive >= PAUSE && GameCanvas.waitdlg is not { isOpen: true };
        bool isWindowInTheWay = entry.kind == Kind.Window && (GameCanvas.currentPop != null || GameCanvas.menu != null);
        bool canAnswer = entry.request == null || me.isAlive;
        return isPausing && me.testCharId == Char.NO_CHAR && !isWindowInTheWay && canAnswer;
    }

    /// <summary>A window lies over the banner in which players are invited.</summary>
    public static bool isBannerCovered => Modal.isCovered(GameCanvas.objUIGame, except: GameCanvas.waitdlg?.modal);

    // The words of a dialog tell it from the next one, which is the same object.
    static object openView => GameCanvas.currentDlg switch
    {
        YesNoDialog dialog => dialog.text,
        InputDialog dialog => dialog.textInfo,
        RewardDialog dialog => dialog.objBg,
        _ => GameCanvas.menu ?? (object)GameCanvas.currentPop,
    };

    /// <summary>Called before something closes that the player has not closed. What has just appeared is shown again.</summary>
    public static void keepUnread()
    {
        bool isOpen = last.view != null && last.view.Equals(openView);
        if (isOpen && GameCanvas.getTime() - last.time < Surface.GLANCE) waiting.Insert(0, last.entry);
        last = default;
    }

    /// <summary>
    /// Called before a change of map, a death or a duel closes everything. What waits is shown when the player pauses,
    /// but for talks and menus that the player has asked for at a place which the hero leaves.
    /// </summary>
    public static void interrupt(bool isLeaving = false)
    {
        keepUnread();
        if (isLeaving) waiting.RemoveAll(static entry => entry.isAnswer && entry.screen is MapScr && entry.kind != Kind.Notice);
        for (int i = 0; i < waiting.Count; i++) waiting[i] = waiting[i] with { mayAnswer = false };
    }

    public static void withdraw(object subject) => waiting.RemoveAll(entry => subject.Equals(entry.subject));

    public static void withdraw(Predicate<PartyObj> isOver) => waiting.RemoveAll(entry => entry.request != null && isOver(entry.request));

    /// <summary>The game has ended, or the player was not let in. Only what the server has said can still be read.</summary>
    public static void forget() => waiting.RemoveAll(static entry => entry.kind != Kind.Notice || entry.subject == null);
}
