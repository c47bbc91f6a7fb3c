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

    /// Whoever was writing in the chat window or the small box goes on in the box for one line.
    public void closeWindows()
    {
        string line = MsgMiniPoppupQor.gI().takeLine() + MsgPopupQor.gI().takeLine();
        ChatTabObj to = ChatManagerQor.gI().getCurrentChatTab();

        GameCanvas.endPopup();
        GameCanvas.endDlg();
        GameCanvas.forgetQuestions();
        GameCanvas.closeMenu();
        objBgChangeChar?.Destroy();

        // The view of the chat window would outlive it, and keep the keys.
        cancelChat();
        if (line != "") ChatTextFieldQor.gI().startChat(this, to, line);
    }
}
