using Kessar.Engine;

namespace Kessar;

/// <summary>
/// The queue of all notices, questions and windows from the server. An answer to the player is shown at once, unless a dialog is open;
/// everything else when the player pauses.
/// </summary>
public static class News
{
    /// <summary>Milliseconds without input after which the player has paused.</summary>
    const int PAUSE = 1500;

    /// <summary>The most milliseconds for which a notice waits after the last one while the player walks or fights.</summary>
    const int LONGEST_WAIT = 5000;

    /// <summary>Milliseconds after which another player's request ends, unless it has a row in the inbox.</summary>
    const int REQUEST_TIME = 30_000;

    static readonly List<Entry> waiting = [];

    // The entry that was shown last, when, and the view that it opened.
    static (Entry entry, long time, object view) last;

    // The entry that opened the last window, and the display objects of that window.
    static (Entry entry, UIObject obj) lastWindow;

    // When the player last held a key or the pad.
    static long timeHeld;

    /// <summary>Shows a text or a result that can only be read.</summary>
    public static void showNotice(string text, Action show) => add(new(Kind.Notice, text, show, null));

    public static void showQuestion(object subject, Action ask, PartyObj asker = null) => add(new(Kind.Question, subject, ask, asker));

    /// <summary>Opens a window or a menu that the server may send at any time.</summary>
    public static void showWindow(object subject, Action open) => add(new(Kind.Window, subject, open, null));

    /// <summary>Opens a window or a menu that the server sends only as a result of the player's action.</summary>
    public static void showRequestedWindow(object subject, Action open) => add(new(Kind.Window, subject, open, null) { isRequested = true });

    static void add(Entry entry)
    {
        if (entry.kind != Kind.Notice && entry.asker == null) Answers.onReply();
        if (entry.subject != null)
        {
            if (isOpen(entry)) return;
            withdraw(entry.subject);
            bool isRepeated = isLastOpen && entry.subject.Equals(last.entry.subject);
            if (isRepeated && entry.kind != Kind.Window) return;
        }
        if (entry.mayShow(isNew: true)) show(entry);
        else waiting.Add(entry);
    }

    // The server has sent the open window again. Opened a second time, a menu could sell or pay twice.
    static bool isOpen(Entry entry) =>
        entry.kind == Kind.Window && !entry.isAnswer && lastWindow.obj != null && entry.isSameAs(lastWindow.entry);

    /// <summary>Called once a frame.</summary>
    public static void showNext()
    {
        if (GameCanvas.isHolding) timeHeld = GameCanvas.getTime();
        waiting.RemoveAll(static entry => entry.isLapsed);
        if (waiting.Find(static entry => entry.mayShow(isNew: false)) is not { } next) return;
        waiting.Remove(next);
        show(next);
    }

    static void show(Entry next)
    {
        (Occasion occasion, object view, UIObject window) = (GlobalMessage.occasion, openView, openWindow);
        GlobalMessage.occasion = next.isAnswer ? Occasion.Answer : Occasion.Unrequested;
        GameCanvas.attempt(next, static entry => MapScr.keepLine(entry.show));
        GlobalMessage.occasion = occasion;
        // A banner is no view: it closes by itself.
        if (openView != view) last = (next, GameCanvas.getTime(), openView);
        if (openWindow != window) lastWindow = (next, openWindow);
    }

    static bool isMapDue => GameCanvas.isLoading && !GameCanvas.hasMap;

    /// <summary>A window covers the banner for invitations.</summary>
    public static bool isBannerCovered => Modal.isCovered(GameCanvas.objUIGame, except: GameCanvas.waitdlg?.modal);

    // A dialog is identified by its text, since the next one is the same object.
    static object openView => GameCanvas.currentDlg switch
    {
        YesNoDialog dialog => dialog.text,
        InputDialog dialog => dialog.textInfo,
        RewardDialog dialog => dialog.objBg,
        _ => GameCanvas.menu ?? (object)GameCanvas.currentPop,
    };

    static UIObject openWindow => GameCanvas.menu == null ? GameCanvas.currentPop?.objBg : GameCanvas.menu.objBg;

    static bool isLastOpen => last.view != null && last.view.Equals(openView);

    /// <summary>Called before a view closes that the player has not closed. If it has just appeared, it is shown again.</summary>
    public static void keepUnread()
    {
        if (isLastOpen && GameCanvas.getTime() - last.time < Surface.GLANCE) waiting.Insert(0, last.entry);
        last = default;
    }

    /// <summary>
    /// Called before a change of map, a death or a duel closes all views. Waiting entries are shown when the player pauses,
    /// except dialogues and menus that the player has requested at a place that the hero leaves.
    /// </summary>
    public static void interrupt(bool isLeaving = false)
    {
        keepUnread();
        lastWindow = default;
        if (isLeaving) waiting.RemoveAll(static entry => entry.isAnswer && entry.screen is MapScr && entry.kind != Kind.Notice);
        for (int i = 0; i < waiting.Count; i++) waiting[i] = waiting[i] with { isRequested = false, openRequest = null };
    }

    static void withdraw(object subject) => waiting.RemoveAll(entry => subject.Equals(entry.subject));

    public static void withdraw(Predicate<PartyObj> isOver) => waiting.RemoveAll(entry => entry.asker != null && isOver(entry.asker));

    /// <summary>Called when another hero enters the game than the last one. Notices that have arrived since the login are for the new hero.</summary>
    public static void endHero() => waiting.RemoveAll(static entry => entry.screen is MapScr);

    /// <summary>Called when the game has ended, or a login was refused. Only the server's notices stay in the queue.</summary>
    public static void forget() => waiting.RemoveAll(static entry => entry.kind != Kind.Notice || entry.subject == null);

    enum Kind { Notice, Question, Window }

    /// <param name="subject">A later entry with the same subject replaces a waiting one.</param>
    /// <param name="asker">The player whose request the entry asks about; null for none.</param>
    sealed record Entry(Kind kind, object subject, Action show, PartyObj asker)
    {
        readonly long timeArrived = GameCanvas.getTime();
        readonly sbyte[] message = GlobalMessage.current?.reader().buffer;

        /// <summary>The entry has arrived during the loading screen, perhaps instead of the map.</summary>
        readonly bool mayEndLoading = GameCanvas.isLoading && subject != null && asker == null;

        /// <summary>The screen on which it has arrived: before the game, it is shown there or on the map.</summary>
        public readonly mScreen screen = GameCanvas.currentScr;

        public bool isRequested { private get; init; } = asker == null && !GlobalMessage.isUnrequested;

        /// <summary>The request that was open when a notice arrived. If it stays unanswered, the notice refuses it.</summary>
        public Message openRequest { private get; init; } = kind == Kind.Notice && subject != null ? UnderWay.request : null;

        /// <summary>Answers the player's last choice or request.</summary>
        public bool isAnswer => isRequested || openRequest is { isUnanswered: true };

        public bool isLapsed => asker != null && GameCanvas.getTime() - timeArrived > REQUEST_TIME && !MapScr.listPartyInvite.Exists(asker.isRepeatOf);

        public bool isSameAs(Entry other) => subject.Equals(other.subject) && message.AsSpan().SequenceEqual(other.message);

        /// <summary>Returns whether the entry can be shown now. <c>isNew</c>: it has not waited.</summary>
        public bool mayShow(bool isNew)
        {
            if (isOnWay()) return false;
            if (asker is { isForTop: true } && !isBannerCovered) return GameCanvas.topRequestDialog == null;
            // The wait for the login may be replaced.
            bool isDialogOpen = GameCanvas.currentDlg is not (null or YesNoDialog { isWait: true });
            bool isTradeInTheWay = MapScr.isShowTrade && !(kind == Kind.Notice && isAnswer);
            if (isDialogOpen || isTradeInTheWay) return false;
            // A window that had to wait does not replace an open one.
            bool isAtOnce = isAnswer && (isNew || kind != Kind.Window);
            return isAtOnce || isPlayerFree();
        }

        /// <summary>The entry has to wait for the map or the game data.</summary>
        bool isOnWay()
        {
            bool isForMap = GameCanvas.currentScr is not MapScr && GameCanvas.currentScr != screen;
            // A notice that arrives just before the map or the data does not explain why they are missing.
            bool isFetching = GlobalMessage.messWait != null || DownloadPopupQor.isFetching;
            bool isDataDue = isFetching && (kind != Kind.Notice || GameCanvas.getTime() - timeArrived < PAUSE);
            return isForMap || isDataDue || (isMapDue && !mayEndLoading);
        }

        /// <summary>The player has paused and can answer. Outside the map nothing is interrupted.</summary>
        bool isPlayerFree()
        {
            if (GameCanvas.currentScr is not MapScr || isMapDue) return true;
            Char me = Char.itMe();
            long timeActive = Math.Max(Math.Max(timeHeld, LastInput.timeActive), Input.LastPress);
            bool isPausing = GameCanvas.getTime() - timeActive >= PAUSE && GameCanvas.waitdlg is not { isOpen: true };
            bool isAnyOpen = GameCanvas.currentPop != null || GameCanvas.menu != null;
            bool isWindowInTheWay = kind == Kind.Window && isAnyOpen;
            // The player may walk and fight without a pause. In a window, a notice would break a series of clicks.
            bool isOverdue = kind == Kind.Notice && !isAnyOpen && !Modal.isTyping && GameCanvas.getTime() - Math.Max(timeArrived, last.time) >= LONGEST_WAIT;
            bool canAnswer = asker == null || me.isAlive;
            return (isPausing || isOverdue) && me.testCharId == Char.NO_CHAR && !isWindowInTheWay && canAnswer;
        }
    }
}
