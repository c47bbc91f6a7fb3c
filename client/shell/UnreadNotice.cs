namespace Kessar;

/// A change of map closes every dialog. What the server said just before it is shown again on the new map.
public static class UnreadNotice
{
    /// Milliseconds after which a notice counts as read.
    const int READING_TIME = 3000;

    static string text;
    static long timeShown;
    static bool isAside;

    /// The newest takes the place of the one before. Whatever else the player is at comes first.
    public static void show(string notice)
    {
        bool isNoticeOpen = GameCanvas.currentDlg is YesNoDialog { isQuestion: false };
        if (isNoticeOpen) open(notice);
        else GameCanvas.showInTurn(notice, () => open(notice), isQuestion: false);
    }

    static void open(string notice)
    {
        GameCanvas.startOKDlg(notice);
        (text, timeShown, isAside) = (notice, GameCanvas.getTime(), false);
    }

    /// The open dialog is about to be closed, and not by the player.
    public static void putAside()
    {
        bool isOpen = text != null && GameCanvas.currentDlg is YesNoDialog dialog && dialog.text == text;
        if (isOpen && GameCanvas.getTime() - timeShown < READING_TIME) isAside = true;
    }

    public static void bringBack()
    {
        if (isAside) show(text);
    }

    public static void forget() => (text, isAside) = (null, false);
}
