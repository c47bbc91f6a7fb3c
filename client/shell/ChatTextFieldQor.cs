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

    /// <summary>An input method may still hold all that the field shows.</summary>
    public bool isEmpty => tfChat.input.Display.Text == "";

    Modal modal;
    TitleBar head;
    mTextLib captionSend;

    // What stood there when he turned to something else. He has written on since if it is another text.
    string textLeft;

    // What he writes over.
    (PopupQor window, MapScr.Mode mode) view;

    public ChatTextFieldQor() => tfChat = new() { x = 16, width = w0 - 40, height = 20, isFocus = true, name = "chat", maxTextLenght = MOST_LETTERS };

    /// <summary>Opens for a new line. What he has left in another field for the same reader stays there.</summary>
    public void startChat(IChatableText parentScreen, ChatTabObj to)
    {
        if (GameCanvas.currentDlg != null) return;
        ChatManagerQor chat = ChatManagerQor.gI();
        bool hasLine = (isShow && !isEmpty) || chat.cutOff == to;
        if (!hasLine) chat.beginLine(tfChat, to);
        chat.cutOff = null;
        goOn(to);
    }

    /// <summary>Opens with what was begun for that reader, in whichever field. The title tells who he is.</summary>
    public void goOn(ChatTabObj to)
    {
        // An open box goes on with its line, which is for nobody else.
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

    /// <summary>Above whatever has just come. Only a menu has the keys for itself.</summary>
    public void rise()
    {
        if (giveWay()) return;
        if (GameCanvas.menu == null) modal.show();
        tfChat.input.Activate(selectAll: false);
    }

    /// <summary>He turns to something else: has clicked it, or chosen it in a menu.</summary>
    public void leave() => textLeft = tfChat.input.Display.Text;

    static (PopupQor window, MapScr.Mode mode) openView => (GameCanvas.currentPop, MapScr.mode);

    /// <summary>Whoever has left his line and opens a window wants to see all of it: the line goes to the small box.</summary>
    bool giveWay()
    {
        var last = view;
        view = openView;
        bool isOpen = view.window?.modal != null || view.mode != MapScr.Mode.None;
        bool isOpened = isOpen && view != last && !GlobalMessage.isUnrequested;
        // A talk leaves room for the line, and a lesson lies beneath it.
        bool needsRoom = isOpened && view.window?.speech == null && !GameCanvas.isLessonSeen;
        bool isLeft = textLeft == tfChat.input.Display.Text;
        if (needsRoom && isLeft) close();
        return !isShow;
    }

    // A lesson lies above the windows, and the line above that.
    void keepInSight() => objBg.SetParent(GameCanvas.isLessonSeen ? GameCanvas.objLine : GameCanvas.objMenu);

    public void createUI()
    {
        if (objBg != null)
        {
            keepInSight();
            modal.show();
            // The language may be another than when it was built.
            captionSend.setText(mText.chat);
            return;
        }
        // Above the windows: what an NPC says on a quest route does not end a line.
        objBg = mUILib.CreateImageSliced(GameCanvas.objMenu, 0, GameCanvas.h / 2 - INSET, w0, h0, LoadData.sprBgCell);
        objBg.Name = "ChatTextField";
        modal = Modal.uncovered(objBg);
        modal.allowsGuidance = true;
        head = new(objBg, -44, w0 - 48, 14, "", 25, -2, -1.5f);
        mUILib.createButton(head.bar, w0 / 2 - 2, -7, LoadData.sprClose, new IActionButton(this, 1));
        tfChat.createUI(objBg, 0, -10);
        tfChat.action = new IActionEscape(this);
        tfChat.onSubmit = () => clickButton(0);
        // Also in the frame in which a lesson begins, or an input method would lose its word.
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
        // The keys are the box's as long as it is open, unless the player turns to a dialog. He finds that above it then.
        if (GameCanvas.currentDlg == null) tfChat.keepFocus();
        else if (!tfChat.isFocus) objBg.SetIndex(0);
        if (!tfChat.justReturnFromTextBox) return;
        tfChat.justReturnFromTextBox = false;
        send();
    }

    /// <summary>While he writes he can read a dialog or a talk, and press what a lesson points at.</summary>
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

    /// <summary>What was not sent waits for the next time.</summary>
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
