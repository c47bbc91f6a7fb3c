using Kessar.Engine;

namespace Kessar;

/// <summary>What messages have brought while the player was busy. Each is shown in its turn.</summary>
public static class News
{
    enum Kind { Result, Notice, Question, Window, Table }

    /// <summary>How something can be shown now.</summary>
    enum Way { NotYet, TopEdge, Middle }

    /// <param name="subject">The last word on it takes the place of those before.</param>
    /// <param name="request">What another player asks.</param>
    /// <param name="showAbove">Shows it at the top edge instead, where it takes nothing from busy hands.</param>
    sealed record Entry(Kind kind, Action show, string subject = null, PartyObj request = null, Action showAbove = null)
    {
        /// <summary>By default the player has chosen nothing that it follows from.</summary>
        public Occasion occasion = new(isTold: true, isUnasked: true, isAwaited: false);

        /// <summary>The request that was under way when it came.</summary>
        readonly Message asked = UnderWay.request;

        // A menu would take the letters of whoever writes on.
        readonly bool isForWriter = kind == Kind.Window && GlobalMessage.isWriting;

        bool mayAnswer => !isForWriter && (kind == Kind.Result || asked is not { isAnswered: true });

        /// <summary>
        /// The player has not asked for it. Words before the answer to a request are about something else, since a refusal has no other answer; a reward may belong to it.
        /// </summary>
        public bool comesByItself => occasion.isTold && mayComeByItself && (occasion.comesByItself || !mayAnswer);

        /// <summary>The server may put it before him at any time. Most windows only follow from what he does.</summary>
        public bool mayComeByItself { private get; init; } = kind is not (Kind.Window or Kind.Table);

        /// <summary>What the server asks with it, in words.</summary>
        public string question { get; init; } = kind == Kind.Question && request == null ? subject : null;

        /// <summary>It is from before the duel that he fights.</summary>
        public bool waitsForDuel = kind != Kind.Notice && MapScr.gI().isBellRinging;

        /// <summary>He was too busy to see it at the top edge: it is not asked again before he rests.</summary>
        public bool isForRest;

        /// <summary>When it came while data or a map was due.</summary>
        public long? timeOnTheWay;

        readonly long bytesHeard = Session_ME.gI().bytesHeard;

        /// <summary>What was due has still not come: the server says why. On a map others are heard of all the time.</summary>
        public bool comesInPlace =>
            kind == Kind.Notice && GameCanvas.getTime() - timeOnTheWay > LONGEST_GAP && (GameCanvas.currentScr is MapScr || bytesHeard == Session_ME.gI().bytesHeard);

        /// <summary>Where the player was when it came. He hears it there or on a map.</summary>
        public readonly mScreen screen = GameCanvas.currentScr;
    }

    // Milliseconds from a word of the server's to the data or the map, if both come.
    const int LONGEST_GAP = 1500;

    static readonly List<Entry> waiting = [];

    /// <summary>The last window or menu that had to wait.</summary>
    static object lastOpened;

    /// <summary>Shows a prize or another result, once the player is done with the open dialog or trade.</summary>
    public static void showResult(Action show) => showWhenFree(new(Kind.Result, show));

    /// <summary>Shows a result in the next frame at the earliest: what is being shown just now comes first.</summary>
    public static void showResultNext(Action show) => add(new(Kind.Result, show));

    /// <summary>Shows what the server says, once the open dialog is closed.</summary>
    public static void showNotice(string text, Action show, Action showAbove)
    {
        if (!isOpen(text)) showWhenFree(new(Kind.Notice, show, text, showAbove: showAbove));
    }

    /// <summary>
    /// Shows what the server or another player asks, once the open dialog is closed. A trade may wait for the answer.
    /// A question that is open already stays as it is, so that it can be answered.
    /// </summary>
    public static void showQuestion(string subject, Action show, PartyObj request = null, Action showAbove = null)
    {
        // What is asked may have been announced in the same words.
        bool isOnlyTold = GameCanvas.currentDlg is YesNoDialog { left: null };
        if (!isOpen(subject) || isOnlyTold) showWhenFree(new(Kind.Question, show, subject, request, showAbove));
    }

    /// <summary>The open dialog says or asks just that.</summary>
    public static bool isOpen(string subject) =>
        subject == GameCanvas.currentDlg switch { YesNoDialog dialog => dialog.text, InputDialog dialog => dialog.textInfo, _ => null };

    /// <summary>It is shown just now, or waits for its turn.</summary>
    public static bool isKnown(string subject) => isOpen(subject) || waiting.Exists(entry => entry.subject == subject);

    /// <summary>Opens a window or a menu that comes with a message, once the player has filled in what he is at and claimed his reward.</summary>
    public static void showWindow(string subject, Action open, bool mayComeByItself = false, string question = null) =>
        showWhenFree(new(Kind.Window, open, subject) { mayComeByItself = mayComeByItself, question = question });

    /// <summary>Opens a table that can only be read, once the player is at no window any more.</summary>
    public static void showTable(string subject, Action open) => showWhenFree(new(Kind.Table, open, subject));

    /// <summary>Opens what a battle has earned, once the player has paused and is at no window any more.</summary>
    public static void showEarnings(Action open) => showWhenFree(earnings(open));

    static Entry earnings(Action open) => new(Kind.Table, open) { mayComeByItself = true };

    /// <summary>Opens them again, or a table, though no message brings it, in the next frame at the earliest. Clicks that were under way do not count for it.</summary>
    public static void showEarningsAgain(Action open)
    {
        waiting.RemoveAll(entry => entry.show == open);
        add(earnings(open));
    }

    /// <summary>Shows a notice again, before all else that waits.</summary>
    public static void putBackNotice(string text, Action show) => waiting.Insert(0, new(Kind.Notice, show, text));

    /// <summary>Asks again, before all else that waits.</summary>
    public static void putBackQuestion(string subject, Action show, PartyObj request = null, Action showAbove = null, bool isForRest = false) =>
        waiting.Insert(0, new(Kind.Question, show, subject, request, showAbove) { isForRest = isForRest });

    static void showWhenFree(Entry news)
    {
        int place = news.subject == null ? -1 : waiting.FindIndex(entry => entry.subject == news.subject);
        if (place >= 0) waiting.RemoveAt(place);
        else place = placeOf(news.request);
        // An answer may be due, but not from another player.
        if (news.request != null) GlobalMessage.occasion = GlobalMessage.occasion with { isAwaited = false, isAfterDecision = false };
        news.occasion = GlobalMessage.occasion;
        if (isMapDue) news.timeOnTheWay = GameCanvas.getTime();
        if (wayFor(news) == Way.NotYet) waiting.Insert(place, news);
        else present(news);

        // It may have to be answered in time: he pauses for it, or goes on.
        if (!string.IsNullOrEmpty(news.question) && isInTheWay(news)) GlobalMessage.announce(news.question);
    }

    /// <summary>A chat line that the player is writing goes on above it.</summary>
    static void present(Entry news)
    {
        if (wayFor(news) == Way.TopEdge) news.showAbove();
        else MapScr.keepLine(news.show);
    }

    static void add(Entry news) => waiting.Insert(placeOf(news.request), news);

    /// <summary>Where a request joins the news that wait: at the end of its rank.</summary>
    static int placeOf(PartyObj request)
    {
        int rank = rankOf(request), next = waiting.FindIndex(entry => rankOf(entry.request) > rank);
        return next < 0 ? waiting.Count : next;
    }

    /// <summary>Friends are asked about first. Strangers who can wait in the inbox come after all else.</summary>
    static int rankOf(PartyObj request) => request switch
    {
        null => 1,
        _ when FriendListPopupQor.gI().isFriend(request.name) => 0,
        { isOnlyAsked: true } => 1,
        _ => 2,
    };

    /// <summary>Some window opens in this frame.</summary>
    public static bool isWindowDue => indexOfNext is >= 0 and int next && isWindow(waiting[next]);

    /// <summary>The place of what is shown next; -1 for none. One window does not follow upon the other.</summary>
    static int indexOfNext => waiting.FindIndex(static entry =>
        (!isOnTheWay || entry.comesInPlace) && isHeardHere(entry) && wayFor(entry) != Way.NotYet && !(isWindow(entry) && isLastOpen));

    static bool isWindow(Entry news) => news.kind is Kind.Window or Kind.Table;

    static bool isOnTheWay => GameCanvas.isLoading || GameCanvas.currentPop is DownloadPopupQor;

    static bool isBeforeGame => isOnTheWay && GameCanvas.currentScr is not MapScr;

    static bool isHeardHere(Entry news) => GameCanvas.currentScr is MapScr || GameCanvas.currentScr == news.screen;

    static object openView => (object)GameCanvas.menu ?? GameCanvas.currentPop;

    /// <summary>The last window that had to wait is still open. The next one comes after it, unless a quest route has to go on.</summary>
    static bool isLastOpen => lastOpened != null && lastOpened == openView && !MapScr.isTaskRoute;

    /// <summary>Once a frame.</summary>
    public static void showNext()
    {
        // What was due has come: the rest is heard on the map.
        if (!isMapDue) waiting.ForEach(static entry => entry.timeOnTheWay = null);
        int next = indexOfNext;
        if (next < 0) return;
        Entry news = waiting[next];
        waiting.RemoveAt(next);
        // As if the message had come only now: he may have turned back to the game since.
        bool isUnasked = GameCanvas.currentScr is MapScr && (news.occasion.isUnasked || Surface.isPlaying || GlobalMessage.isWriting);
        bool isAnswer = !news.comesByItself;
        GlobalMessage.occasion = new(isTold: true, isUnasked, isAnswer && news.occasion.isAwaited, isAnswer && news.occasion.isAfterDecision);
        GameCanvas.attempt(news, present);
        GlobalMessage.occasion = default;
        if (isWindow(news)) lastOpened = openView;
    }

    static bool isMapDue => GlobalMessage.messWait != null || DownloadPopupQor.isFetching;

    static Way wayFor(Entry news)
    {
        bool isForNextMap = isMapDue || (GameCanvas.isLoading && news.request is { isForTop: false });
        if (isForNextMap && !news.comesInPlace) return Way.NotYet;

        bool isBusy = isInTheWay(news), isForTop = news.request is { isForTop: true } && !isTopCovered;
        if (isBusy && news.isForRest) return Way.NotYet;
        if (!isBusy && !isForTop) return isOccupied(news) ? Way.NotYet : Way.Middle;
        if (!hasPlaceAbove(news)) return Way.NotYet;
        // Neither a notice nor an invitation keeps him from a trade or a duel.
        bool isAside = isForTop || news.kind == Kind.Notice;
        return isAside || !isOccupied(news) ? Way.TopEdge : Way.NotYet;
    }

    /// <summary>What another player asks there lies beneath the windows, and the last request slides away before the next comes.</summary>
    static bool hasPlaceAbove(Entry news) =>
        news.showAbove != null && (news.request == null || (GameCanvas.topRequestDialog == null && !isTopCovered));

    /// <summary>Something else is first: a dialog, a wait, a duel, a trade, or the window that he is at.</summary>
    static bool isOccupied(Entry news)
    {
        bool isAsked = GameCanvas.currentDlg is not (null or YesNoDialog { isWait: true });
        if (isAsked || UnderWay.delaysNews) return true;
        if (news.waitsForDuel && Char.itMe().testCharId != Char.NO_CHAR) return true;
        return news.kind switch
        {
            Kind.Result => MapScr.isShowTrade,
            Kind.Question => news.request != null && (MapScr.isShowTrade || UnderWay.isChoiceDue || !Char.itMe().isAlive),
            Kind.Table => isAtWindow || GlobalMessage.isInWindow || GameCanvas.menu != null || (GameCanvas.currentPop is TopPopupQor open && !open.takes(news.subject)),
            Kind.Window => isAtWindow,
            _ => false,
        };
    }

    /// <summary>Whatever opened now would take away what he is at, or go with the first map.</summary>
    static bool isAtWindow =>
        isBeforeGame || MapScr.isShowTrade || Earnings.isFirst || GameCanvas.currentPop is BanVatPhamPopupQor { tfPrice.text: not "" };

    /// <summary>It answers nothing that the player has done, and he is at something else.</summary>
    static bool isInTheWay(Entry news)
    {
        if (news.request != null) return isBusyForOthers;
        bool isFleeing = Hands.areSteering && Char.itMe().hasFoughtWithin(Hands.PAUSE);
        // Behind the loading screen his hands are at nothing.
        bool isOnMap = GameCanvas.currentScr is MapScr && !GameCanvas.isLoading;
        return (Hands.areBusy || isFleeing) && isOnMap && news.comesByItself;
    }

    /// <summary>Another player's question would disturb him. Whoever rests at a window has left off hunting, but no battle.</summary>
    public static bool isBusyForOthers
    {
        get
        {
            if (Hands.areBusy) return true;
            if (isTopCovered) return !isRestingAtWindow || Char.itMe().facesEnemies;
            return Hands.areSteering || Char.itMe().isAtWar;
        }
    }

    static bool isRestingAtWindow => !Modal.beneathWait.hasJustOpened && GameCanvas.currentPop is not ChatTaskPopupQor { answersByItself: true };

    /// <summary>A window lies over what other players ask at the top edge. The loading screen goes by itself.</summary>
    public static bool isTopCovered => !GameCanvas.isLoading && Modal.isCovered(GameCanvas.objUIGame, except: GameCanvas.waitdlg?.modal);

    /// <summary>Somebody asks the player something that he can't see before he pauses, or leaves his window.</summary>
    public static bool isSomebodyWaiting => waiting.Exists(static entry => entry.request != null);

    public static void withdraw(string subject) => waiting.RemoveAll(entry => entry.subject == subject);

    /// <summary>Other players wait for no answer to these any more.</summary>
    public static void withdraw(Predicate<PartyObj> isSettled) => waiting.RemoveAll(entry => entry.request != null && isSettled(entry.request));

    /// <summary>A duel begins: whatever waits now does so until it is over.</summary>
    public static void waitForDuel() => waiting.ForEach(static entry => entry.waitsForDuel = true);

    /// <summary>He goes to fight. Whoever has a row in the inbox can wait there.</summary>
    public static void leaveRequests() => waiting.RemoveAll(static entry => entry.request is { isOnlyAsked: false, isForTop: false });

    /// <summary>A question or a window that waits ends with the open ones. What the player is told waits on, and what can be answered elsewhere.</summary>
    public static void forgetQuestions() =>
        waiting.RemoveAll(static entry => entry.kind is Kind.Question or Kind.Window && entry.request is not { needsAsker: false });

    /// <summary>
    /// The game has ended, or he was not let in. He still reads what he was told on his way into it, or just before he goes on in another channel.
    /// </summary>
    public static void forget()
    {
        waiting.RemoveAll(static entry => !(ServerSelectScr.isChangeKenh
            ? entry.kind is Kind.Notice or Kind.Table
            : entry.kind == Kind.Notice && entry.screen == GameCanvas.currentScr));
        lastOpened = null;
    }
}
