using Kessar.Engine;

namespace Kessar;

/// <summary>The chat window: all tabs, all lines.</summary>
public class MsgPopupQor : MapViewPopup
{
    const int ROW = 12, PAPER = 0xE9D7C1;
    const int KEY_LEFT = -3, KEY_RIGHT = -4;

    // Height of the strip behind the field.
    const int FOOT = 31;

    // The size of a tab's close button, half of which extends above the tab.
    const int CROSS = 12;

    public static MsgPopupQor me;

    public static MsgPopupQor gI() => me ??= new();

    /// <summary>Chat lines are broken to this width, less a margin.</summary>
    public static short w = 240;

    public UIObject objListText;
    public int h = 200, wRect, hRect, hRectText;
    public ChatManagerQor manager;
    public ScrollView scrollText;

    /// <summary>Null while the window is closed.</summary>
    public TFieldQor tfChat;
    public TabStrip tabs;

    readonly List<UIImage> marks = [];

    /// <summary>Ignores the second click of a double click on a close button: the next tab has moved there.</summary>
    readonly ClickGuard closing = new();

    // The checksum of the visible lines.
    int stateShown;

    // The player has reached the tab by the arrow keys, and may only pass it.
    bool isPassing;

    List<string> lines => manager.getCurrentChatTab().contents;

    /// <summary>The newest line is visible.</summary>
    bool isAtNewest
    {
        get
        {
            float below = scrollText.Content.Height - ((UIObject)scrollText.Object).Height - scrollText.Offset.Y;
            return below < 1;
        }
    }

    public void init(ChatManagerQor man)
    {
        manager = man;
        (wRect, hRect, hRectText) = (w - 38, h - 24, h - 24);
        if (objBg == null) createUI();
        turnTo(manager.currentTabIndex);
    }

    void createUI()
    {
        openCover("ChatWindow");
        WindowFrame frame = WindowFrame.paper(objBg, 0, 0, w, h, "MsgPopup", LoadData.sprBgPopup, PAPER);
        scrollText = mUILib.createPannelScroll(frame.body, 0, -h / 2 + hRectText / 2 + 10, wRect, hRectText, "rect", true);
        mUILib.createImageColor(frame.body, 0, (h - 12 - FOOT) / 2f, w - 12, FOOT, mUILib.getColor(PAPER));

        tfChat = new() { width = wRect - 50, height = 20, name = "Chat" };
        tfChat.createUI(frame.body, -21, 75);
        tfChat.myTextSug.setColor(mUILib.getColor(0x854B5F));
        tfChat.onSubmit = chat;
        TextButton.ok(tfChat.rectBg, tfChat.width / 2 + 22, 0, mText.chat, chat, w: 40);

        tabs = new TabStrip(frame.obj, 0, -h / 2, wRect, mUILib.getHeight(LoadData.sprTab[2]) + CROSS, "rectTab", clickTab);
        createListTab();
        frame.addClose(w / 2 - 2, 2 - h / 2, close);
        modal.keys.text = scrollText;
    }

    public void createListTab()
    {
        tabs.follow([.. manager.chatTabs.Select(tab => ((object)tab, PlainText.Of(tab.caption)))], addMarks);
        marks.Clear();
        for (int i = 0; i < tabs.count; i++) marks.Add((UIImage)tabs[i].Find("unread"));
    }

    void addMarks(UIImage face, object key)
    {
        ChatLines.createMark(face);
        if (manager.chatTabs.IndexOf((ChatTabObj)key) < ChatManagerQor.CHANNELS) return;
        mUILib.createButton(face, (tabs.wTab - CROSS) / 2, -tabs.hTab / 2, CROSS, CROSS, LoadData.sprClose, new Call(() => clickClose((ChatTabObj)key)));
    }

    /// <summary>Shows the newest lines of that tab.</summary>
    public void changeTab(int index)
    {
        if (objBg == null) return;
        tfChat.setTextSub(ChatLines.hint(index));
        (manager.currentTabIndex, isPassing) = (index, false);
        tabs.select(index);
        manager.showLine(tfChat, manager.getCurrentChatTab());
        ChatTextFieldQor.gI().close();
        showLines();
    }

    void showLines()
    {
        MapScr.gI().openChatTab();
        objListText = ChatLines.show(scrollText, lines, 5, 10, ROW, wRect - 10, ROW * lines.Count + 38, mUILib.TAHOMA_WHITE);
        stateShown = StateWatch.sum(lines);
    }

    /// <summary>Shows new lines, but not while the player has scrolled up: then they appear once the player is back at the end.</summary>
    void followLines()
    {
        if (tabs.count != manager.chatTabs.Count) createListTab();
        if (isAtNewest && StateWatch.sum(lines) != stateShown) showLines();
        ChatLines.showMarks(marks, manager);
        tabs.pointTo(marks);
    }

    public void clickTab(int index)
    {
        manager.enter(index);
        turnTo(index);
    }

    void turnTo(int index)
    {
        changeTab(index);
        tfChat.input.Activate(selectAll: false);
    }

    void clickClose(ChatTabObj tab)
    {
        if (closing.isHoldingHere) return;
        closing.hold();
        closeTab(tab);
    }

    /// <summary>Closes a tab. If it is the current one, its neighbour is shown.</summary>
    public void closeTab(ChatTabObj tab)
    {
        ChatTabObj current = manager.getCurrentChatTab();
        manager.chatTabs.Remove(tab);
        manager.removeFromWaitList(tab);
        int index = manager.chatTabs.IndexOf(current);
        createListTab();
        if (index >= 0) manager.currentTabIndex = index;
        else changeTab(Math.Min(manager.currentTabIndex, manager.chatTabs.Count - 1));
    }

    /// <summary>Sends the typed line, and scrolls to it.</summary>
    public void chat()
    {
        if (manager.send(tfChat)) scrollText.Position = 1;
        tfChat.input.Activate(selectAll: false);
    }

    /// <summary>In an empty field, the left and right keys change the tab.</summary>
    public override void keyPress(int keyCode)
    {
        // The field may show only the unfinished word of an input method.
        if (keyCode is not (KEY_LEFT or KEY_RIGHT) || tfChat.input.Display.Text != "") return;
        if (keyCode == KEY_LEFT) manager.switchToPreviousTab();
        else manager.switchToNextTab();
        turnTo(manager.currentTabIndex);
        isPassing = true;
    }

    public override void update()
    {
        if (GameCanvas.currentDlg == null)
        {
            // While this window was covered, the line was in the line box.
            if (ChatTextFieldQor.gI().isShow && !Modal.isCovered(objBg)) turnTo(manager.currentTabIndex);
            tfChat.keepFocus();
        }
        tfChat.update();
        followLines();
    }

    /// <summary>Returns the keys to the map, and the small box to its channel.</summary>
    public override void close()
    {
        tfChat?.setFocus(false);
        base.close();
        if (tfChat == null) return;
        tfChat = null;
        if (isPassing) manager.enter(manager.currentTabIndex);
        manager.lastTab = manager.getCurrentChatTab();
        MsgMiniPoppupQor.gI().changeTab(manager.channel);
    }
}
