using Kessar.Engine;

namespace Kessar;

// Death and travel close the open windows, once: what the server shows afterwards stays.
public partial class MapScr
{
    bool wasDead;

    /// <summary>Windows that close now leave the line box open.</summary>
    static bool isLineKept;

    /// <summary>Called after every message too, so that a notice that arrives with the death counts as later.</summary>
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

    /// <summary>Closes all open views. Queued ones stay, since they may be about the map that is just beginning.</summary>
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
        if (locksKeys)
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
    /// Makes a change without ending a chat line that is being typed: it moves to the line box, which is above the windows.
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

    /// <summary>Performs a menu choice. A chat line under the menu continues, unless it is empty or the choice opens another text field.</summary>
    public static void choose(Action choice)
    {
        choice();
        ChatTextFieldQor box = ChatTextFieldQor.gI();
        // A quest route has made the choice.
        if (isLineKept || !box.isShow) return;

        box.leave();
        bool writesElsewhere = InputField.Current != null && !box.tfChat.isFocus;
        if (box.isEmpty || writesElsewhere) box.close();
    }

    /// <summary>Makes a change without closing the line box, even an empty one.</summary>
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
