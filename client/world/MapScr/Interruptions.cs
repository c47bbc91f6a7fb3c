namespace Kessar;

/// Death and travel end the windows that are open, once: what the server says afterwards stays to be read.
public partial class MapScr
{
    bool wasDead;

    /// Asked after every message too, so that a notice which comes with the death counts as later.
    public void closeWindowsAtDeath()
    {
        bool isDeadNow = isDead(Char.itMe());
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

        // The view of the chat window would outlive it, and keep the keys.
        cancelChat();
    });

    /// Whoever is writing in the chat window or in one of the boxes goes on in the box for one line, above whatever has changed.
    public static void keepLine(Action change)
    {
        ChatTextFieldQor box = ChatTextFieldQor.gI();
        bool isInBox = box.isShow;
        ChatTabObj to = isInBox ? box.to : ChatManagerQor.gI().getCurrentChatTab();
        string line = isInBox ? box.takeLine() : MsgMiniPoppupQor.gI().takeLine() + MsgPopupQor.gI().takeLine();

        change();
        if (isInBox || line != "") box.startChat(gI(), to, line);
    }
}
