using Kessar.Engine;

namespace Kessar;

/// <summary>The box for one chat line, opened over the map.</summary>
public class ChatTextFieldQor : IActionListenerQor
{
    const int SEND = 8000, CANCEL = 8001;
    const int KEY_FIRE = -5, KEY_SOFT_RIGHT = -22;

    // From the screen's edge to the middle of the box.
    const int INSET = 62;

    // Milliseconds between two lines.
    const int PAUSE = 1000;

    const int MOST_LETTERS = 40, MOST_LETTERS_BEGUN = 100;

    public static ChatTextFieldQor instance;

    public static ChatTextFieldQor gI() => instance ??= new();

    public TFieldQor tfChat;
    public bool isShow;

    /// <summary>Set by the map screen, which sends the lines.</summary>
    public IChatableText parentScreen;
    public long lastChatTime;
    public int w0 = 220, h0 = 85;

    /// <summary>The channel or the partner that the line is for.</summary>
    public ChatTabObj to;
    public UIObject objBg;

    /// <summary>The field shows no text, not even one that an input method has not completed.</summary>
    public bool isEmpty => tfChat.input.Display.Text == "";

    Modal modal;
    TitleBar head;
    mTextLib captionSend;

    // The text when the player last left the box. If it differs now, the player is typing again.
    string textLeft;

    // The view beneath the box when it was last checked.
    (PopupQor window, MapScr.Mode mode) view;

    public ChatTextFieldQor() => tfChat = new() { x = 16, width = w0 - 40, height = 20, isFocus = true, name = "chat", maxTextLenght = MOST_LETTERS };

    /// <summary>Opens the box for a new line. An unfinished line for the same reader in another field stays there.</summary>
    public void startChat(IChatableText parentScreen, ChatTabObj to)
    {
        if (GameCanvas.currentDlg != null) return;
        ChatManagerQor chat = ChatManagerQor.gI();
        bool hasLine = (isShow && !isEmpty) || chat.cutOff == to;
        if (!hasLine) chat.beginLine(tfChat, to);
        chat.cutOff = null;
        goOn(to);
    }

    /// <summary>Opens the box with the unfinished line for that reader, even from another field. The title names the reader.</summary>
    public void goOn(ChatTabObj to)
    {
        // An open box keeps its line, and the reader for whom it is.
        if (!isShow || isEmpty) this.to = to;
        isShow = true;
        (textLeft, view) = (null, openView);
        createUI();
        head.setTitle(PlainText.Of(this.to.caption));
        tfChat.maxTextLenght = MOST_LETTERS_BEGUN;
        ChatManagerQor.gI().showLine(tfChat, this.to);
        if (isEmpty) tfChat.maxTextLenght = MOST_LETTERS;
        tfChat.input.Activate(selectAll: false);
    }

    /// <summary>Shows the box above a view that has just opened, except a menu, which takes all keys.</summary>
    public void rise()
    {
        if (giveWay()) return;
        if (GameCanvas.menu == null) modal.show();
        tfChat.input.Activate(selectAll: false);
    }

    /// <summary>Called when the player clicks or chooses something beside the box.</summary>
    public void leave() => textLeft = tfChat.input.Display.Text;

    static (PopupQor window, MapScr.Mode mode) openView => (GameCanvas.currentPop, MapScr.mode);

    /// <summary>Closes the box if the player has left it and opened a window; the line moves to the small box. Returns whether the box is closed.</summary>
    bool giveWay()
    {
        var last = view;
        view = openView;
        bool isOpen = view.window?.modal != null || view.mode != MapScr.Mode.None;
        bool isOpened = isOpen && view != last && !GlobalMessage.isUnrequested;
        // A dialogue leaves room for the box, and a lesson is shown below it.
        bool needsRoom = isOpened && view.window?.speech == null && !GameCanvas.isLessonSeen;
        bool isLeft = textLeft == tfChat.input.Display.Text;
        if (needsRoom && isLeft) close();
        return !isShow;
    }

    // A lesson is above the windows, and the box above the lesson.
    void keepInSight() => objBg.SetParent(GameCanvas.isLessonSeen ? GameCanvas.objLine : GameCanvas.objMenu);

    public void createUI()
    {
        if (objBg != null)
        {
            keepInSight();
            modal.show();
            // The language may have changed since the box was built.
            captionSend.setText(mText.chat);
            return;
        }
        // Above the windows: an NPC's dialogue on a quest route does not end a line.
        objBg = mUILib.CreateImageSliced(GameCanvas.objMenu, 0, GameCanvas.h / 2 - INSET, w0, h0, LoadData.sprBgCell);
        objBg.Name = "ChatTextField";
        modal = Modal.uncovered(objBg);
        modal.allowsGuidance = true;
        head = new(objBg, -44, w0 - 48, 14, "", 25, -2, -1.5f);
        mUILib.createButton(head.bar, w0 / 2 - 2, -7, LoadData.sprClose, new IActionButton(this, 1));
        tfChat.createUI(objBg, 0, -10);
        tfChat.action = new IActionEscape(this);
        tfChat.onSubmit = () => clickButton(0);
        // Needed from the frame in which a lesson begins, or an input method would lose its unfinished word.
        GameCanvas.objTaskUI?.Get<Modal>().sparedField = tfChat.objBg;
        keepInSight();
        DisplayObject send = mUILib.createButtonSlided(objBg, 0, 17, 60, 22, LoadData.sprButOK, new IActionButton(this, 0)).Object;
        captionSend = mUILib.createFont(send, mText.chat, 0, -1.5f, mUILib.TAHOMA_NO_BORDER, Colors.buttonOk, 1);
    }

    public void keyPressed(int keyCode)
    {
        if (!isShow) return;
        int action = GameCanvas.keyPress switch { KEY_FIRE => SEND, KEY_SOFT_RIGHT => CANCEL, _ => 0 };
        if (action == 0) return;
        performAction(action, null);
        MySound.playClick();
        GameCanvas.keyPress = 0;
        GameCanvas.clearKeyPressed();
        GameCanvas.kPress[GameCanvas.FIRE] = false;
    }

    public void performAction(int idAction, mObjectQor p)
    {
        tfChat.update();
        if (idAction == SEND) send();
        else if (idAction == CANCEL) cancel();
    }

    void send()
    {
        if (parentScreen == null) return;
        if (tfChat.text != "")
        {
            bool isTooSoon = isPausing || due.Count > 0;
            if (isTooSoon) due.Enqueue((tfChat.text, to));
            else if (!say(tfChat.text, to))
            {
                rise();
                return;
            }
        }
        tfChat.setText("");
        close();
    }

    static Queue<(string text, ChatTabObj reader)> due => ChatManagerQor.gI().due;

    bool isPausing => GameCanvas.getTime() - lastChatTime < PAUSE;

    bool say(string text, ChatTabObj reader)
    {
        bool isSent = parentScreen.chatFromMe(text, reader);
        if (isSent) lastChatTime = GameCanvas.getTime();
        return isSent;
    }

    void sayDue()
    {
        bool hasDue = ChatManagerQor.instance?.due.Count > 0;
        if (!hasDue || isPausing || !Service.gI().session.isConnected()) return;
        (string text, ChatTabObj reader) = due.Dequeue();
        if (!say(text, reader)) reader.line = text;
    }

    void cancel()
    {
        bool isEmpty = tfChat.text == "";
        tfChat.setText("");
        close();
        if (isEmpty) parentScreen?.cancelChat();
    }

    public void clickButton(int type)
    {
        MySound.playClick();
        performAction(type == 0 ? SEND : CANCEL, null);
    }

    public void update()
    {
        sayDue();
        if (!isShow) return;
        tfChat.update();
        if (giveWay()) return;
        keepInSight();
        int place = GameCanvas.h / 2 - INSET;
        mUILib.setPosition(objBg, 0, isFootTaken ? -place : place);
        // The open box keeps the keys, unless the player clicks a dialog, which is then shown above the box.
        if (GameCanvas.currentDlg == null) tfChat.keepFocus();
        else if (!tfChat.isFocus) objBg.SetIndex(0);
        if (!tfChat.justReturnFromTextBox) return;
        tfChat.justReturnFromTextBox = false;
        send();
    }

    /// <summary>The foot of the screen must stay visible: a dialog or a dialogue is shown there, or a control to which a lesson points.</summary>
    static bool isFootTaken
    {
        get
        {
            if (GameCanvas.currentDlg is YesNoDialog or InputDialog) return true;
            UIObject control = GameCanvas.rectSubTaskUI;
            return GameCanvas.isLessonSeen
                ? control != null && control.ScreenRect.Y > Screen.Height / 2
                : GameCanvas.currentPop is { speech.isAtFoot: true };
        }
    }

    /// <summary>Closes the box. An unfinished line is kept.</summary>
    public void close()
    {
        if (!isShow) return;
        ChatManagerQor.gI().putLineAway(tfChat);
        isShow = objBg.Active = false;
        MsgMiniPoppupQor.gI().showLine();
    }

    public class IActionEscape(ChatTextFieldQor box) : IActionQor
    {
        public void performAction()
        {
            if (box.tfChat.input.Cancelled) box.performAction(CANCEL, null);
            else if (!box.tfChat.input.Submitted) box.leave();
        }
    }

    public class IActionButton(ChatTextFieldQor box, int type) : IActionQor
    {
        public void performAction() => box.clickButton(type);
    }
}
