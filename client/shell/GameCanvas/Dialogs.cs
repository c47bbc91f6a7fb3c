namespace Kessar;

// Messages and questions. Each replaces the dialog that is open.
public partial class GameCanvas
{
    const int LONGEST_INPUT = 500;

    /// <summary>Milliseconds after which a notice counts as read.</summary>
    const int READING_TIME = 3000;

    enum News { Result, Notice, Question, Banner, Window }

    /// <summary>What messages have brought while the player was busy, whether it followed from his own choice, and what another player asks in it.</summary>
    static readonly List<(string Subject, News Kind, bool IsUnasked, Action Show, PartyObj Request)> news = [];

    /// <summary>The last window or menu that had to wait.</summary>
    static object lastOpened;

    /// <summary>The last notice, and when it was opened.</summary>
    static (string Text, long Time) told;

    public static void startOK(string info, int actionID, mObjectQor p) =>
        msgdlg.setInfo(info, null, new CommandGame(mText.ok, instance, actionID, p), null);

    public static void startOKDlg(string info)
    {
        Out.printLine("startOKDlg: " + info);
        interruptLoading();
        startOK(info, CanvasAction.CLOSE, null);
    }

    public static void startOKDlg(string info, bool isError) => startOKDlg(info);

    /// <summary>A wait with a button that calls it off. Requests cannot be called off: their wait is <c>waitdlg</c>.</summary>
    public static void startWaitDlg(string info, CommandGame cancel)
    {
        msgdlg.setInfo(info, null, cancel, null);
        msgdlg.startWait();
    }

    public static void startY_NDlg(string info, IActionListenerQor action, int iYes, mObjectQor pYes, int iNo, mObjectQor pNo)
    {
        interruptLoading();
        CommandGame yes = new(mText.YES, action, iYes, pYes);
        msgdlg.setInfo(info, yes, yes, new CommandGame(mText.khong, action, iNo, pNo));
        msgdlg.show();
    }

    public static void startY_NDlg(string info, int iYes, mObjectQor pYes, int iNo, mObjectQor pNo) =>
        startY_NDlg(info, instance, iYes, pYes, iNo, pNo);

    public static void startY_NDlg(string info, CommandGame cmdYes, CommandGame cmdNo)
    {
        msgdlg.setInfo(info, cmdYes, null, cmdNo);
        msgdlg.show();
    }

    /// <summary>What another player asks in the open dialog; none in any other.</summary>
    public static PartyObj requestAsked => currentDlg?.right is { idAction: CanvasAction.REFUSE } no ? no.p.partyValue : null;

    public static void startTopDlg(string info, int iYes, mObjectQor pYes) =>
        TopRequestDialog.gI().show(info, new CommandGame(mText.YES, instance, iYes, pYes));

    public static void endDlg()
    {
        inputDlg.tfInput.maxTextLenght = LONGEST_INPUT;
        closeCurDlg();
    }

    /// <summary>Shows a prize or another result, once the player is done with the open dialog or trade.</summary>
    public static void showNews(Action show) => showWhenFree(null, News.Result, show);

    /// <summary>Shows a result in the next frame at the earliest: what is being shown just now comes first.</summary>
    public static void showNewsNext(Action show) => news.Insert(placeOf(null), (null, News.Result, true, show, null));

    /// <summary>
    /// Shows what the server or another player says or asks, once the open dialog is closed. A trade may wait for the answer.
    /// A question that is open already stays as it is, so that it can be answered.
    /// </summary>
    public static void showInTurn(string subject, Action show, bool isQuestion = true, PartyObj request = null)
    {
        string open = currentDlg switch { YesNoDialog dialog => dialog.text, InputDialog dialog => dialog.textInfo, _ => null };
        if (open != subject) showWhenFree(subject, isQuestion ? News.Question : News.Notice, show, request);
    }

    /// <summary>Shows what another player asks at the top edge, once the request there has gone.</summary>
    public static void showInBanner(string subject, Action show, PartyObj request) => showWhenFree(subject, News.Banner, show, request);

    /// <summary>One after the other: each stays until the player closes it.</summary>
    public static void showNotice(string text) => showInTurn(text, () => openNotice(text), isQuestion: false);

    static void openNotice(string text)
    {
        startOKDlg(text);
        told = (text, getTime());
    }

    /// <summary>Called before something other than the player ends the open dialog: a notice too new to have been read is shown again afterwards.</summary>
    public static void keepNotice()
    {
        (string text, long time) = told;
        bool isOpen = currentDlg is YesNoDialog dialog && dialog.text == text;
        if (!isOpen || getTime() - time >= READING_TIME) return;
        endDlg();
        news.Insert(0, (text, News.Notice, true, () => openNotice(text), null));
    }

    /// <summary>Opens a window or a menu that comes with a message, once the player has filled in what he is at and claimed his reward.</summary>
    public static void showWindow(string subject, Action open) => showWhenFree(subject, News.Window, () => MapScr.keepLine(open));

    /// <summary>Opens a window that no message brings, in the next frame at the earliest. Clicks that were under way do not count for it.</summary>
    public static void showWindowNext(Action open) => news.Insert(placeOf(null), (null, News.Window, true, () => MapScr.keepLine(open), null));

    /// <summary>Some window opens in this frame.</summary>
    public static bool isWindowDue => indexOfNext is >= 0 and int next && news[next].Kind == News.Window;

    /// <summary>One window does not follow upon the other.</summary>
    static int indexOfNext =>
        isLoading ? -1 : news.FindIndex(static held => !isBusy(held.Kind, held.Request) && (held.Kind != News.Window || !isLastOpen));

    /// <summary>The player trades, fights a duel, or has just said yes to somebody. Others can wait in the inbox.</summary>
    static bool isEngaged => MapScr.isShowTrade || UnderWay.isChoiceDue || Char.itMe().testCharId != Char.NO_CHAR;

    /// <summary>The last word on a subject takes the place of those before.</summary>
    static void showWhenFree(string subject, News kind, Action show, PartyObj request = null)
    {
        int place = subject == null ? -1 : news.FindIndex(held => held.Subject == subject);
        if (place >= 0) news.RemoveAt(place);
        else place = placeOf(request);
        if (isBusy(kind, request)) news.Insert(place, (subject, kind, GlobalMessage.isUnasked, show, request));
        else show();
    }

    /// <summary>At the end of its rank.</summary>
    static int placeOf(PartyObj request)
    {
        int rank = rankOf(request), next = news.FindIndex(held => rankOf(held.Request) > rank);
        return next < 0 ? news.Count : next;
    }

    /// <summary>Friends are asked about first. Strangers who can wait in the inbox come after all else.</summary>
    static int rankOf(PartyObj request) => request switch
    {
        null => 1,
        _ when FriendListPopupQor.gI().isFriend(request.name) => 0,
        { isOnlyAsked: true } => 1,
        _ => 2,
    };

    static void showNextNews()
    {
        int next = indexOfNext;
        if (next < 0) return;
        (_, News kind, bool isUnasked, Action show, _) = news[next];
        news.RemoveAt(next);
        // As if the message had come only now.
        GlobalMessage.isTelling = true;
        GlobalMessage.isUnasked = currentScr is MapScr && (isUnasked || Surface.isPlaying);
        attempt(show, static s => s());
        GlobalMessage.isTelling = GlobalMessage.isUnasked = false;
        if (kind == News.Window) lastOpened = openView;
    }

    static object openView => (object)menu ?? currentPop;

    /// <summary>The next one that waits comes after it, unless a quest route has to go on.</summary>
    static bool isLastOpen => lastOpened != null && lastOpened == openView && !MapScr.isTaskRoute;

    public static void withdraw(string subject) => news.RemoveAll(held => held.Subject == subject);

    /// <summary>Other players wait for no answer to these any more, be they asked just now or in turn.</summary>
    public static void withdrawRequests(Predicate<PartyObj> isSettled)
    {
        news.RemoveAll(held => held.Request != null && isSettled(held.Request));
        if (requestAsked is not { } asked || !isSettled(asked)) return;
        endDlg();
        // The player was about to answer: neither his finger nor his next key or click means what comes in its place.
        msgdlg.objBg.Destroy();
        Surface.isPlaying = true;
    }

    /// <summary>He goes to fight. Whoever has a row in the inbox can wait there.</summary>
    static void leaveRequests() => news.RemoveAll(static held => held.Kind == News.Question && held.Request is { isOnlyAsked: false });

    public static void forgetNews()
    {
        news.Clear();
        (lastOpened, told) = (null, default);
    }

    /// <summary>A question or a window that waits ends with the open ones. What the player is told waits on.</summary>
    public static void forgetQuestions() => news.RemoveAll(static held => held.Kind is News.Question or News.Window);

    static bool isBusy(News kind, PartyObj request)
    {
        // The last request slides away before the next comes.
        if (kind == News.Banner) return topRequestDialog != null;
        bool isAsked = currentDlg is not (null or YesNoDialog { isWait: true });
        // What comes behind the loading screen may come in place of the map, and ends it.
        bool isAsking = UnderWay.isWaiting && !isLoading;
        if (isAsked || isAsking) return true;
        return kind switch
        {
            News.Result => MapScr.isShowTrade,
            News.Question => isEngaged && request is { isOnlyAsked: false },
            News.Window => MapScr.isShowTrade || Earnings.isFirst || currentPop is BanVatPhamPopupQor { tfPrice.text: not "" },
            _ => false,
        };
    }

    public static void closeCurDlg()
    {
        if (currentDlg != null) attempt(currentDlg, static d => d.close());
        currentDlg = null;
    }

    public static void endPopup()
    {
        if (currentPop is not { } popup) return;
        attempt(popup, static p => p.close());
        // A popup that cannot even close must not stay on the screen.
        popup.destroy();
        currentPop = null;
        HeldItems.giveBackAll();
    }

    public static void closeMenu()
    {
        if (menu != null) attempt(menu, static m => m.closeM());
        menu = null;
    }
}
