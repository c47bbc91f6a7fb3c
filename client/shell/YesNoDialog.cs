using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>The one message dialog: a text and up to three commands.</summary>
public class YesNoDialog : DialogGame
{
    // Ticks until a wait becomes visible: for a login, and for the answer to a request. Most answers arrive sooner, and it would only flash.
    const int UNSEEN = 15, UNSEEN_REQUEST = 30;

    // From the frame's edge to the buttons and to the text, and from the frame to the screen's edges.
    const int PADDING = 12, MARGIN = 30;

    protected static readonly Vector2 TOP = new(0.5f, 1);

    public string text;

    /// <summary>The dialog shows a wait, and closes by itself.</summary>
    public bool isWait;

    /// <summary>Seconds until the server admits the player, counted down after the text, and the time of the last count.</summary>
    public int timeS;
    public long timeCur;

    /// <summary>h0 is the least height: a long text needs more.</summary>
    public int w = 220, h0 = 120, wBut = 60, hBut = 22;
    public UIObject objBg;
    UIImage frame;
    int ticksUnseen;

    /// <summary>When it last became visible.</summary>
    public long timeSeen { get; private set; }

    /// <summary>Centres of the buttons.</summary>
    public int xLeft, yLeft, xCenter, yCenter, xRight, yRight;
    public mTextLib textInfo, textLeft, textCenter, textRight, textTitle;
    public UIObject rectLeft, rectCenter, rectRight;
    LongText words;

    public void setInfo(string info, CommandGame left, CommandGame center, CommandGame right)
    {
        makeRoom();
        fill(info, left, center, right);
        show();
    }

    void fill(string info, CommandGame left, CommandGame center, CommandGame right)
    {
        text = info;
        (this.left, this.center, this.right) = (left, center, right);
        (timeS, isWait) = (0, false);

        if (objBg == null) createUI();
        yLeft = yCenter = yRight = (int)(fitFrame() / 2) - hBut / 2 - PADDING;
        int side = wBut / 2 + 14;
        xLeft = center == null && right == null ? 0 : -side;
        // With all three commands the centre button covers the left one: both mean "Yes".
        xCenter = right != null ? -side : left != null ? side : 0;
        xRight = left == null && center == null ? 0 : side;
        initUI();
    }

    /// <summary>Shows "Please wait" above any open dialog, which stays open.</summary>
    public void pleasewait()
    {
        fill(mText.xinCho, null, null, null);
        startWait(UNSEEN_REQUEST);
    }

    /// <summary>Begins a wait. It takes the clicks at once, and becomes visible after some ticks.</summary>
    public void startWait(int ticks = UNSEEN)
    {
        isWait = true;
        ticksUnseen = ticks;
        setSeen(false);
    }

    /// <summary>Makes the wait visible, so that a player who clicks knows about it.</summary>
    public void showWait()
    {
        ticksUnseen = 0;
        setSeen(true);
    }

    public bool isOpen => objBg != null && objBg.Active;

    public bool isSeen => frame.Active;

    void setSeen(bool isSeen)
    {
        frame.Active = isSeen;
        if (isSeen) timeSeen = GameCanvas.getTime();
        ((UIImage)objBg).Color = Color.Black.WithAlpha(isSeen ? Modal.LIGHT : Modal.CLEAR);
        modal.show();
    }

    public override void show() => GameCanvas.currentDlg = this;

    public override void close()
    {
        if (objBg != null) objBg.Active = false;
        if (GameCanvas.currentDlg == this) GameCanvas.currentDlg = null;
    }

    /// <summary>Closes first, so that the command can open the next dialog.</summary>
    public void clickButton(int type)
    {
        close();
        (type switch { 0 => left, 1 => center, _ => right })?.performAction();
    }

    public override void update()
    {
        if (ticksUnseen >= 1 && --ticksUnseen == 0) showWait();
        if (textInfo != null && timeS >= 1) countDown();
    }

    void countDown()
    {
        const int SECOND = 1000;
        if (GameCanvas.getTime() - timeCur >= SECOND)
        {
            timeCur += SECOND;
            timeS--;
        }
        textInfo.setTextFix(timeS > 0 ? text + mText.count(timeS, mText.SECOND) : mText.connecting);
    }

    // Fits the frame to the text and its buttons. It is at the foot of the screen, and extends upwards as far as the text needs.
    float fitFrame()
    {
        int rest = hTitle + hBut + 2 * PADDING;
        float hWords = words.show(text, h0 - rest, GameCanvas.h - 2 * MARGIN - rest), h = hWords + rest;
        mUILib.setSizeRect(frame, w + 2 * rim, h + 2 * rim);
        mUILib.setPosition(frame, 0, GameCanvas.h / 2 - h / 2 - MARGIN);
        words.setPosition(0, (hWords - h) / 2 + hTitle + PADDING);
        return h;
    }

    void initUI()
    {
        ticksUnseen = 0;
        setSeen(true);
        textTitle.setText(title);
        place(rectLeft, textLeft, left, xLeft, yLeft);
        place(rectCenter, textCenter, center, xCenter, yCenter);
        place(rectRight, textRight, right, xRight, yRight);
        UIObject[] buttons = Array.FindAll([rectLeft, rectCenter, rectRight], static button => button.Active);
        modal.setKeys(buttons.FirstOrDefault(), buttons.LastOrDefault());
        modal.keys.text = words.scrolled;
        bool isNotice = left == null && right == null;
        // It may refuse a zone or a travel item that guidance has requested, and then guidance has to continue. An answer to the last choice stays until it is closed.
        modal.allowsGuidance = this == GameCanvas.waitdlg || (isNotice && GlobalMessage.occasion == Occasion.Answer && !LastChoice.isResultDue);
        if (GlobalMessage.isUnrequested) modal.protect(isNotice ? Guard.Notice : Guard.Question);
    }

    static void place(UIObject button, mTextLib caption, CommandGame command, int x, int y)
    {
        button.Active = command != null;
        if (command == null) return;
        mUILib.setPosition(button, x, y);
        caption.setTextFix(command.caption);
    }

    void createUI()
    {
        UIObject layer = this == GameCanvas.waitdlg ? GameCanvas.objWait : GameCanvas.objMenu;
        modal = Modal.cover(layer, GetType().Name, Modal.LIGHT);
        objBg = modal.root;
        frame = createFrame();
        (rectLeft, textLeft) = createButton(frame, 0);
        (rectCenter, textCenter) = createButton(frame, 1);
        (rectRight, textRight) = createButton(frame, 2);
        words = new(frame, w - 30, createText);
        textInfo = words.text;
    }

    protected virtual string title => mText.CLAN_MENU[2];

    /// <summary>How far the frame's rim extends around the dialog.</summary>
    protected virtual int rim => 0;

    /// <summary>The height that a title takes inside the frame.</summary>
    protected virtual int hTitle => 0;

    /// <summary>Creates the dialog's frame. Its title stays at the upper edge.</summary>
    protected virtual UIImage createFrame()
    {
        UIImage frame = mUILib.CreateImageSliced(objBg, 0, 0, w, h0, LoadData.sprBgCell);
        TitleBar head = new(frame, -2, w - 20, 14, title, 25, -3, -1.5f);
        head.bar.Anchor = TOP;
        textTitle = head.text;
        return frame;
    }

    protected virtual mTextLib createText(DisplayObject parent) => mUILib.createFont(parent, "", 0, 0, mUILib.TAHOMA_BROWM, 0);

    protected virtual Sprite face(int type) => type == 2 ? LoadData.sprButNO : LoadData.sprButOK;

    protected virtual mTextLib createCaption(DisplayObject button, int type) =>
        mUILib.createFont(button, "", 0, -1, mUILib.TAHOMA_NO_BORDER, type == 2 ? Colors.buttonNo : Colors.buttonOk, 0);

    (UIObject, mTextLib) createButton(UIImage frame, int type)
    {
        UIObject button = (UIObject)mUILib.createButtonSlided(frame, 0, 0, wBut, hBut, face(type), new IActionButton(this, type)).Object;
        mTextLib caption = createCaption(button, type);
        caption.setRect(wBut - 10, hBut - 8);
        return (button, caption);
    }

    public class IActionButton(YesNoDialog dialog, int type) : IActionQor
    {
        public void performAction() => dialog.clickButton(type);
    }
}
