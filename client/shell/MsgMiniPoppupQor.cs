using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>The small chat box at the bottom of the map screen.</summary>
public class MsgMiniPoppupQor
{
    /// <summary>Only the tabs, the tabs with two lines, or the whole box.</summary>
    public const sbyte HIDE = 0, MEDIUM = 1, FULL = 2;

    const int ROW = 9, ARROW = 14;
    const int MOST_LINES = 6;

    // The width between the left edge and the arrow, measured in the larger letters of the width table.
    const int LINE_WIDTH = 150;

    // Actions of clickTab.
    const int TAB = 0, LEAVE = 1, SEND = 2;
    const int CHOSEN = 0x923D16, OTHER = 0xE9D7C1;

    public static MsgMiniPoppupQor me;

    public static MsgMiniPoppupQor gI() => me ??= new();

    public static short w = 140;

    public UIObject objBg;
    public UIImage[] imgTab;
    public mTextLib[] textTab;
    readonly List<UIImage> marks = [];
    public ChatManagerQor manager;
    public ScrollView scrollText;
    public int h = 70, wRect = w - 8, hRectText;
    public float wTab = 60, hTab = 20;

    /// <summary>Null until the box is built.</summary>
    public TFieldQor tfChat;
    public UIObject objListText;
    public sbyte numTab = ChatManagerQor.CHANNELS;
    public Vector2 pos, posTo;
    public UIObject rectBg, rectScrollText, rectArr;

    /// <summary>False once the player has folded the full box, until a tab or a new line opens it again.</summary>
    public bool isShow = true;
    public sbyte type = MEDIUM;

    // The player is typing a line, which a dialog or an NPC's dialogue may hide for a while.
    bool isTyping;

    public void init()
    {
        if (objBg != null) return;
        manager = ChatManagerQor.gI();
        manager.introduceChannels();
        (wTab, hTab) = (mUILib.getWidth(LoadData.sprTabChatMini[0]), mUILib.getHeight(LoadData.sprTabChatMini[0]));
        type = MEDIUM;
        pos = posTo = place(MEDIUM);
        objBg = rectBg = mUILib.CreateImageSliced(MapScr.gI().objBg, pos.X, pos.Y, w, h, Resources.Sprite(LoadData.getPath() + "minichatbg"));
        objBg.Name = "MsgMiniPopup";
        hRectText = h - 50;
        scrollText = mUILib.createPannelScroll(objBg, 0, (hRectText - h) / 2, wRect, hRectText, "rectChat", true);
        rectScrollText = (UIObject)scrollText.Object;
        rectArr = mUILib.createButton(objBg, (w - ARROW) / 2, (ARROW - h) / 2, ARROW, ARROW, LoadData.sprArrow, new IActionArrow(this));

        tfChat = new() { width = wRect - 30, height = 12, name = "Chat" };
        tfChat.createUI(objBg, -16, h / 2 - 7);
        tfChat.onSubmit = chat;
        tfChat.action = new Call(endLine);
        IActionIconTab action = new(this, 0, SEND);
        DisplayObject send = mUILib.createButtonSlided(tfChat.rectBg, tfChat.width / 2 + 18, 0, 30, 16, LoadData.sprButChatMini, action).Object;
        send.Name = "send";
        mUILib.createFont(send, mText.chat, 0, -1.5f, mUILib.TAHOMA_BORDER_Red, 1);

        createTabs();
        unfold();
        changeTab(manager.channel);
    }

    void createTabs()
    {
        ScrollView row = mUILib.createPannelScroll(objBg, 0, -(h + hTab) / 2, wRect, hTab, "rectTab", false);
        // No clipping: all tabs fit, and the marks of unread lines extend above them.
        ((UIObject)row.Object).Clips = false;
        float wList = Math.Max(wRect, numTab * wTab);
        row.Content = mUILib.CreatePanel(row.Object, (wList - wRect) / 2, 0, wList, hTab, "list");
        imgTab = new UIImage[numTab];
        textTab = new mTextLib[numTab];
        marks.Clear();
        for (int i = 0; i < numTab; i++)
        {
            float x = (wTab - wList) / 2 + i * wTab;
            imgTab[i] = mUILib.createButton(row.Content, x, 0, LoadData.sprTabChatMini[1], new IActionIconTab(this, i, TAB)).image;
            imgTab[i].Name = "tab " + i;
            textTab[i] = mUILib.createFont(imgTab[i], mText.nameTabChat[i], 0, 1, mUILib.TAHOMA_WHITE_SMALL, OTHER, 1);
            textTab[i].fit(wTab - 4);
            marks.Add(ChatLines.createMark(imgTab[i]));
        }
    }

    public void changeTab(int index)
    {
        if (objBg == null) return;
        tfChat.setTextSub(ChatLines.hint(index));
        manager.switchToTab(index);
        showLine();
        openUIChatTabMini();
        List<string> lines = ChatLines.last(manager.getCurrentChatTab().contents, MOST_LINES, hRectText / ROW, LINE_WIDTH);
        objListText = ChatLines.show(scrollText, lines, 2, 1, ROW, wRect - ARROW, ROW * lines.Count + 2, mUILib.TAHOMA_WHITE_SMALL);
        for (int i = 0; i < numTab; i++)
        {
            bool isChosen = i == index;
            mUILib.setSprite(imgTab[i], LoadData.sprTabChatMini[isChosen ? 0 : 1]);
            textTab[i].setColor(mUILib.getColor(isChosen ? CHOSEN : OTHER));
            textTab[i].setPosition(0, isChosen ? 0 : 1);
        }
    }

    /// <summary>Shows the unfinished line of the current tab, unless another field is open.</summary>
    public void showLine()
    {
        if (tfChat == null || isUnderWindow || ChatTextFieldQor.gI().isShow) return;
        manager.showLine(tfChat, manager.getCurrentChatTab());
    }

    /// <summary>The chat window covers this box: lines are typed and read there.</summary>
    static bool isUnderWindow => MsgPopupQor.gI().tfChat != null;

    /// <summary>The map screen's message view follows the tab. Lines in a hidden box are not read yet.</summary>
    public void openUIChatTabMini()
    {
        ChatTabObj tab = manager.getCurrentChatTab();
        (MapScr.gI().textsTitle, MapScr.gI().texts) = (tab.ownerName, tab.contents);
        if (type != HIDE) manager.markRead(tab);
    }

    /// <summary>Changes the box from the middle size to the full one, back, and to the tabs only.</summary>
    public void clickArrow()
    {
        if (type == HIDE) return;
        tfChat.setFocus(false);
        if (!isShow) type = HIDE;
        else if (type == MEDIUM)
        {
            type = FULL;
            rectArr.Rotation = 180;
        }
        else (type, isShow) = (MEDIUM, false);

        hRectText = type == FULL ? h - 14 : h - 50;
        posTo = place(type);
        mUILib.setSizeRect(rectScrollText, wRect, hRectText);
        mUILib.setPosition(rectScrollText, 0, (hRectText - h) / 2);
        changeTab(manager.currentTabIndex);
    }

    public void clickTab(int type, int index)
    {
        if (tfChat == null) return;
        if (this.type == HIDE)
        {
            unfold();
            changeTab(manager.currentTabIndex);
            return;
        }
        tfChat.setFocus(false);
        if (type == SEND) chat();
        else if (type == LEAVE)
        {
            MapScr.gI().resetButton();
            close();
        }
        else
        {
            unfold();
            manager.enter(index);
            changeTab(index);
        }
    }

    void unfold()
    {
        isShow = true;
        if (type == FULL) return;
        type = MEDIUM;
        posTo = place(MEDIUM);
        rectArr.Rotation = 0;
    }

    /// <summary>Unfolds the box for a new line, and shows that at once unless the chat window covers the box.</summary>
    public void addText(int indexTab)
    {
        if (objBg == null || indexTab >= numTab) return;
        unfold();
        if (!isUnderWindow) changeTab(manager.currentTabIndex);
    }

    public void chat()
    {
        tfChat.setFocus(false);
        manager.send(tfChat);
        // A line that can't be sent stays. The chat tells the player why, except if the connection is lost: only then the field stays active.
        bool isUntold = tfChat.text != "" && !Service.gI().session.isConnected();
        if (isUntold) tfChat.input.Activate(selectAll: false);
    }

    // Escape deletes the whole line, even the part typed before a dialog hid it.
    void endLine()
    {
        isTyping = false;
        if (tfChat.input.Cancelled) tfChat.setText("");
    }

    /// <summary>Called when the player types in another field. A window may have taken the keys already.</summary>
    public void stopTyping()
    {
        tfChat.setFocus(false);
        isTyping = false;
    }

    public void update()
    {
        ChatLines.showMarks(marks, manager);
        if (isTyping && objBg.ActiveInTree) tfChat.keepFocus();
        if (tfChat != null && tfChat.getIsFocus())
        {
            isTyping = true;
            tfChat.update();
            // This click is for the caret, not for the map: one beside the field would have ended the typing.
            GameCanvas.isTouchClick[0] = false;
        }
        if (pos == posTo) return;
        pos += (posTo - pos) * Math.Clamp(10 * Clock.Delta, 0, 1);
        if (Vector2.Distance(pos, posTo) < 1) pos = posTo;
        mUILib.setPosition(rectBg, pos.X, pos.Y);
    }

    static Vector2 place(sbyte type) => new(-12, GameCanvas.h / 2 + type switch { FULL => -35, MEDIUM => 16, _ => 35 });

    public void setShow(bool isA)
    {
        if (objBg != null) objBg.Active = isA;
    }

    public void close()
    {
        (imgTab, textTab, tfChat, isTyping) = (null, null, null, false);
        marks.Clear();
        objBg?.Destroy();
    }

    public class IActionArrow(MsgMiniPoppupQor box) : IActionQor
    {
        public void performAction() => box.clickArrow();
    }

    public class IActionIconTab(MsgMiniPoppupQor box, int index, int type) : IActionQor
    {
        public void performAction() => box.clickTab(type, index);
    }
}
