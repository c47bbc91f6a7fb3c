namespace Kessar;

// Where the new client is. An old one hears of it just before the server refuses it or hangs up.
public partial class ServerSelectScr
{
    sealed record Page(string Info, string Link);

    /// <summary>The page that the server has named last, until the player has answered, and the one that he needs no more be asked about on his way back.</summary>
    static Page page, answered;

    /// <summary>He is asked about it just now. Whatever else there is to say comes after his answer.</summary>
    public static bool isAskedForPage => page != null && GameCanvas.currentDlg?.left is { idAction: OPEN_LINK, actionLis: ServerSelectScr };

    /// <summary>
    /// The server recommends a page. While the game logs in by itself, each attempt would ask anew. Another page takes the place of the last one,
    /// also in the open question.
    /// </summary>
    public void onPopupDownLoad(string info, string link)
    {
        Page named = new(info, link);
        if (named == page || (isLoginAgain && named == answered)) return;
        if (page != null) News.withdraw(page.Info);
        page = named;
        if (isAskedForPage) askForPage();
        else News.showQuestion(info, askForPage);
    }

    public void askForPage() =>
        GameCanvas.startY_NDlg(page.Info, this, OPEN_LINK, new mObjectQor(page.Link), DECLINE_LINK, null);

    /// <summary>Once a step: whatever has taken the question away, it comes back. What leads him would take it away again on each map, and ends first.</summary>
    public void keepPage()
    {
        bool isInTheWay = GameCanvas.currentScr is MapScr && MapScr.isClickAutoFind;
        if (page != null && !isInTheWay && !News.isKnown(page.Info)) News.putBackQuestion(page.Info, askForPage);
    }

    static void onPageAnswered()
    {
        (page, answered) = (null, page);
        if (GameCanvas.currentPop is SDKPopup account) account.setLoadding(false);
        GameCanvas.endDlg();
    }
}
