using Kessar.Engine;

namespace Kessar;

// Death and travel end the windows that are open, once: what the server says afterwards stays to be read.
public partial class MapScr
{
    bool wasDead;

    /// <summary>What closes just now does not take the line box with it.</summary>
    static bool isLineKept;

    /// <summary>Asked after every message too, so that a notice which comes with the death counts as later.</summary>
    public void closeWindowsAtDeath()
    {
        bool isDeadNow = !Char.itMe().isAlive;
        bool hasDied = isDeadNow && !wasDead;
        wasDead = isDeadNow;
        if (hasDied) closeWindows();
    }

    /// <summary>Closes windows that the player ignores, before guidance addresses an NPC: its dialogue would otherwise wait for them.</summary>
    public void makeWay()
    {
        if (!Modal.isLookedAt) closeWindows();
    }

    public void closeWindows()
    {
        News.interrupt(isLeaving: true);
        closeWhatIsOpen();
    }

    /// <summary>Closes what is open. What waits for its turn may be about the map that is just beginning.</summary>
    public void closeWhatIsOpen() => keepLine(() =>
    {
        News.interrupt();
        GameCanvas.endPopup();
        GameCanvas.endDlg();
        GameCanvas.closeMenu();
        objBgChangeChar?.Destroy();
    });

    /// <summary>Closes all windows when a duel begins, but for a text that the player has begun to type.</summary>
    void clearForDuel()
    {
        News.interrupt();
        GameCanvas.stopSleep();
        if (UnderWay.locksKeys)
        {
            CloseWait();
            InfoDialog.hide();
        }
        // Only a line that is typed in the chat window needs another place.
        if (isShowMessage) keepLine(closeAll);
        else keepLineBox(closeAll);

        void closeAll()
        {
            GameCanvas.closeMenu();
            closeViews();
            bool isWriting = GameCanvas.currentDlg is InputDialog dialog && dialog.tfInput.input.Display.Text != "";
            if (!isWriting) GameCanvas.endDlg();
            RewardDialog.me?.close();
            objPka?.Destroy();
            objBgChangeChar?.Destroy();
        }
    }

    /// <summary>
    /// Makes a change without ending a chat line that is being typed: it moves to the line box, which lies above the windows.
    /// Under a menu the line waits.
    /// </summary>
    public static void keepLine(Action change)
    {
        ChatTextFieldQor box = ChatTextFieldQor.gI();
        if (!box.isShow) moveLineTo(box);
        MsgMiniPoppupQor small = MsgMiniPoppupQor.gI();
        bool isAboutToWrite = !box.isShow && small.tfChat is { isFocus: true };
        keepLineBox(change);
        if (isAboutToWrite && isListening && Modal.isCovered(small.objBg))
        {
            small.stopTyping();
            box.goOn(ChatManagerQor.gI().getCurrentChatTab());
        }
        if (box.isShow) box.rise();
    }

    /// <summary>Does what the player has chosen in a menu. A chat line under it goes on, unless it is empty or the choice opens another text field.</summary>
    public static void choose(Action choice)
    {
        choice();
        ChatTextFieldQor box = ChatTextFieldQor.gI();
        // A quest route chooses by itself.
        if (isLineKept || !box.isShow) return;

        box.leave();
        bool writesElsewhere = InputField.Current != null && !box.tfChat.isFocus;
        if (box.isEmpty || writesElsewhere) box.close();
    }

    /// <summary>Makes a change that leaves the line box open, also if nothing is typed in it yet.</summary>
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

    /// <summary>Moves the line that is being typed in the chat window or the small one to the line box.</summary>
    static void moveLineTo(ChatTextFieldQor box)
    {
        TFieldQor small = MsgMiniPoppupQor.gI().tfChat;
        TFieldQor field = small is { isFocus: true } ? small : MsgPopupQor.gI().tfChat;
        // An input method may still hold all that the field shows.
        if (field != null && field.input.Display.Text != "") box.goOn(ChatManagerQor.gI().getCurrentChatTab());
    }
}
