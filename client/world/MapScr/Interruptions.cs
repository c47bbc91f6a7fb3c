using Kessar.Engine;

namespace Kessar;

/// Death and travel end the windows that are open, once: what the server says afterwards stays to be read.
public partial class MapScr
{
    bool wasDead;

    /// What closes just now does not take the line box with it.
    static bool isLineKept;

    /// Asked after every message too, so that a notice which comes with the death counts as later.
    public void closeWindowsAtDeath()
    {
        bool isDeadNow = !Char.itMe().isAlive;
        bool hasDied = isDeadNow && !wasDead;
        wasDead = isDeadNow;
        if (hasDied) closeWindows();
    }

    public void closeWindows() => keepLine(() =>
    {
        GameCanvas.keepNotice();
        GameCanvas.endPopup();
        GameCanvas.endDlg();
        GameCanvas.forgetQuestions();
        GameCanvas.closeMenu();
        objBgChangeChar?.Destroy();
    });

    /// Makes a change without ending a chat line that is being typed: it moves to the line box, which lies above the windows.
    /// Under a menu the line waits.
    public static void keepLine(Action change)
    {
        ChatTextFieldQor box = ChatTextFieldQor.gI();
        if (!box.isShow) moveLineTo(box);
        keepLineBox(change);
        // A new window may have begun to edit a field of its own.
        if (box.isShow) box.tfChat.input.Activate(selectAll: false);
    }

    /// Does what the player has chosen in a menu. A chat line under it goes on, unless it is empty or the choice opens another text field.
    public static void choose(Action choice)
    {
        keepLineBox(choice);
        ChatTextFieldQor box = ChatTextFieldQor.gI();
        // A quest route chooses by itself.
        if (isLineKept || !box.isShow) return;

        bool writesElsewhere = InputField.Current != null && !box.tfChat.isFocus;
        if (box.isEmpty || writesElsewhere) box.close();
    }

    /// The same for a line that is in the line box already.
    public static void keepLineBox(Action change)
    {
        bool wasKept = isLineKept;
        isLineKept = true;
        try
        {
            change();
        }
        finally
        {
            isLineKept = wasKept;
        }
    }

    /// From the chat window or the small one.
    static void moveLineTo(ChatTextFieldQor box)
    {
        TFieldQor small = MsgMiniPoppupQor.gI().tfChat;
        TFieldQor field = small is { isFocus: true } ? small : MsgPopupQor.gI().tfChat;
        string line = field?.takeText() ?? "";
        if (line != "") box.startChat(gI(), ChatManagerQor.gI().getCurrentChatTab(), line);
    }
}
