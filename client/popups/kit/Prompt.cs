using Kessar.Engine;

namespace Kessar;

/// <summary>Questions and refusals of windows, in the message dialog. "No" and "Close" only close it.</summary>
public static class Prompt
{
    /// <summary>The subject of the question may change or disappear while it is open: <c>onYes</c> has to check that.</summary>
    public static void confirm(string question, Action onYes) =>
        GameCanvas.startY_NDlg(question, new CommandGame(mText.YES, new Call(onYes)), dismiss(mText.khong));

    /// <summary>"Yes" runs the window's action with that id.</summary>
    public static void confirm(string question, PopupQor window, short idYes) => confirm(question, () => window.performPopup(idYes, 0));

    /// <summary>Puts the name of the player or item before a question that does not contain it.</summary>
    public static string about(string subject, string question) => $"{PlainText.Of(subject)}: {question}";

    public static void refuse(string reason, string caption = null) => GameCanvas.msgdlg.setInfo(reason, null, dismiss(caption ?? mText.CLOSE), null);

    static CommandGame dismiss(string caption) => new(caption, new Call(GameCanvas.endDlg));
}
