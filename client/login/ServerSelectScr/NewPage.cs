namespace Kessar;

// The server names the download page of a newer client just before it refuses this one: asks the player whether to open it.
public partial class ServerSelectScr
{
    sealed record Page(string Info, string Link);

    /// <summary>The page that waits for the player's answer, and the last answered one, which automatic logins do not offer again.</summary>
    static Page page, answered;

    /// <summary>The question is open. All other messages wait for its answer.</summary>
    public static bool isAskedForPage => page != null && GameCanvas.currentDlg?.left is { idAction: OPEN_LINK, actionLis: ServerSelectScr };

    /// <summary>During automatic logins, each attempt recommends the page again. Another page replaces the last one, also in the open question.</summary>
    public void onPopupDownLoad(string info, string link)
    {
        Page named = new(info, link);
        if (named == page || (isLoginAgain && named == answered)) return;
        if (page != null) News.withdraw(page);
        page = named;
        if (isAskedForPage) askForPage();
        else News.showQuestion(page, askForPage);
    }

    public void askForPage() =>
        GameCanvas.startY_NDlg(page.Info, this, OPEN_LINK, new mObjectQor(page.Link), DECLINE_LINK, null);

    /// <summary>Called once a step: outside the map the question comes back, whatever has closed it.</summary>
    public void keepPage()
    {
        if (page != null && GameCanvas.currentScr is not MapScr && !isAskedForPage) News.showQuestion(page, askForPage);
    }

    static void onPageAnswered()
    {
        (page, answered) = (null, page);
        if (GameCanvas.currentPop is SDKPopup account) account.setLoadding(false);
        GameCanvas.endDlg();
    }
}
