using Kessar.Engine;

namespace Kessar;

/// <summary>What a window asks or refuses in the message dialog. "No" and "Close" only end the dialog.</summary>
public static class Prompt
{
    /// <summary>The model may change while the question stands: <c>onYes</c> keeps the thing that it is about, and looks whether that is still there.</summary>
    public static void confirm(string question, Action onYes) =>
        GameCanvas.startY_NDlg(question, new CommandGame(mText.YES, new Call(onYes)), dismiss(mText.khong));

    /// <summary>A yes is one of the window's own actions.</summary>
    public static void confirm(string question, PopupQor window, short idYes) => confirm(question, () => window.performPopup(idYes, 0));

    /// <summary>Says first whom or what the question is about, where the menu or the cell before it has not.</summary>
    public static string about(string subject, string question) => $"{PlainText.Of(subject)}: {question}";

    public static void refuse(string reason, string caption = null) => GameCanvas.msgdlg.setInfo(reason, null, dismiss(caption ?? mText.CLOSE), null);

    static CommandGame dismiss(string caption) => new(caption, new Call(GameCanvas.endDlg));
}
