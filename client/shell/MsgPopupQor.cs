using Kessar.Engine;

namespace Kessar;

/// The chat window: all tabs, all lines.
public class MsgPopupQor : PopupQor
{
    const int ROW = 12, PAPER = 0xE9D7C1;

    /// Height of the strip that the field stands on.
    const int FOOT = 31;

    /// What a button asks of clickTab.
    const int TAB = 0, LEAVE = 1, SEND = 2;
    const int CHOSEN = 0x923D16, OTHER = 0x854B5F;

    public static MsgPopupQor me;

    public static MsgPopupQor gI() => me ??= new();

    /// Chat lines are broken to this width, less a margin.
    public static short w = 240;

    public UIObject objListText;
    public int h = 200, wRect, hRect, hRectText;
    public float wTab = 60, hTab = 20;
    public ChatManagerQor manager;
    public ScrollView scrollText, scrollTab;

    /// Missing while the window is closed.
    public TFieldQor tfChat;
    public UIObject objListTab;
    public UIImage[] imgTab;
    public mTextLib[] textTab;

    public void init(ChatManagerQor man)
    {
        manager = man;
        (wRect, hRect, hRectText) = (w - 38, h - 24, h - 24);
        (wTab, hTab) = (mUILib.getWidth(LoadData.sprTab[2]), mUILib.getHeight(LoadData.sprTab[2]));
        if (objBg == null) createUI();
        changeTab(manager.currentTabIndex);
        show();
        tfChat.focus();
    }

    void createUI()
    {
        Modal modal = Modal.cover(GameCanvas.objPopup, "ChatWindow");
        objBg = modal.root;
        UIObject panel = mUILib.CreatePanel(objBg, 0, 0, w, h, "MsgPopup");
        mUILib.createImageColor(panel, 0, 0, w - 12, h - 12, mUILib.getColor(PAPER));
        scrollText = mUILib.createPannelScroll(panel, 0, -h / 2 + hRectText / 2 + 10, wRect, hRectText, "rect", true);
        mUILib.createImageColor(panel, 0, (h - 12 - FOOT) / 2f, w - 12, FOOT, mUILib.getColor(PAPER));

        tfChat = new() { width = wRect - 50, height = 20, name = "Chat" };
        tfChat.createUI(panel, -21, 75);
        tfChat.myTextSug.setColor(mUILib.getColor(0x854B5F));
        tfChat.onSubmit = () => clickTab(SEND, 0);
        IActionIconTab action = new(this, 0, SEND);
        DisplayObject send = mUILib.createButtonSlided(tfChat.rectBg, tfChat.width / 2 + 22, 0, 40, 22, LoadData.sprButOK, action).Object;
        mUILib.createFont(send, mText.chat, 0, -2, mUILib.TAHOMA_NO_BORDER, Colors.buttonOk, 1);

        mUILib.CreateImageSliced(panel, 0, 0, w, h, LoadData.sprBgPopup);
        scrollTab = mUILib.createPannelScroll(panel, 0, -h / 2, wRect, hTab + 10, "rectTab", false);
        createListTab();
        UIImage leave = mUILib.createButton(panel, w / 2 - 2, 2 - h / 2, LoadData.sprClose, new IActionIconTab(this, 0, LEAVE)).image;
        modal.setKeys(null, leave);
        modal.keys.text = scrollText;
    }

    public void createListTab()
    {
        objListTab?.Destroy();
        int count = manager.chatTabs.Count;
        float wList = Math.Max(wRect, count * wTab);
        objListTab = scrollTab.Content = mUILib.CreatePanel(scrollTab.Object, (wList - wRect) / 2, 0, wList, hTab, "list");
        imgTab = new UIImage[count];
        textTab = new mTextLib[count];
        for (int i = 0; i < count; i++)
        {
            string name = manager.chatTabs[i].addressee;
            imgTab[i] = mUILib.createButton(objListTab, (wTab - wList) / 2 + i * wTab, 0, LoadData.sprTab[2], new IActionIconTab(this, i, TAB)).image;
            imgTab[i].Name = "tab " + i;
            textTab[i] = mUILib.createFont(imgTab[i], PlainText.Of(name), 0, 0, mUILib.TAHOMA_WHITE, OTHER, 1);
            textTab[i].fit(wTab - 6);
            if (i >= ChatManagerQor.CHANNELS)
                mUILib.createButton(imgTab[i], wTab / 2 - 4, -hTab / 2, 12, 12, LoadData.sprClose, new IActionCloseTab(this, name));
        }
        highlight(manager.currentTabIndex);
    }

    void highlight(int index)
    {
        for (int i = 0; i < imgTab.Length; i++)
        {
            mUILib.setSprite(imgTab[i], LoadData.sprTab[i == index ? 3 : 2]);
            textTab[i].setColor(mUILib.getColor(i == index ? CHOSEN : OTHER));
        }
        scrollTab.Reveal(imgTab[index]);
    }

    public void changeTab(int index)
    {
        if (objBg == null) return;
        tfChat.setTextSub(ChatLines.hint(index));
        manager.currentTabIndex = index;
        MapScr.gI().openChatTab();
        if (imgTab.Length != manager.chatTabs.Count) createListTab();
        List<string> lines = manager.getCurrentChatTab().contents;
        objListText = ChatLines.show(scrollText, lines, 5, 10, ROW, wRect - 10, ROW * lines.Count + 38, mUILib.TAHOMA_WHITE);
    }

    public void clickTab(int type, int index)
    {
        if (type == LEAVE)
        {
            closePopup();
            return;
        }
        if (type == SEND) chat();
        else
        {
            changeTab(index);
            highlight(index);
        }
        tfChat.input.Activate(selectAll: false);
    }

    /// The player stays in the current tab, or comes to its neighbour when that was the one.
    public void closeTab(string ownerName)
    {
        ChatTabObj current = manager.getCurrentChatTab();
        manager.chatTabs.Remove(manager.findTab(ownerName));
        manager.removeFromWaitList(ownerName);
        int index = manager.chatTabs.IndexOf(current);
        changeTab(index >= 0 ? index : Math.Min(manager.currentTabIndex, manager.chatTabs.Count - 1));
    }

    public void chat() => manager.send(tfChat);

    /// While no caret needs them, left and right lead from tab to tab.
    public override void keyPress(int keyCode)
    {
        if (keyCode is not (-3 or -4) || tfChat.input.Text != "") return;
        if (keyCode == -3) manager.switchToPreviousTab();
        else manager.switchToNextTab();
        clickTab(TAB, manager.currentTabIndex);
    }

    public override void update()
    {
        if (GameCanvas.currentDlg == null) tfChat.keepFocus();
        tfChat.update();
    }

    public override void closePopup() => close();

    /// However the window goes, the map gets its keys back, and the small box shows where its lines will be sent.
    public override void close()
    {
        base.close();
        if (tfChat == null) return;
        tfChat = null;
        MapScr.gI().resetButton();
        if (manager.currentTabIndex >= ChatManagerQor.CHANNELS) manager.switchToTab(ChatManagerQor.TAB_PUBLIC);
        MsgMiniPoppupQor.gI().changeTab(manager.currentTabIndex);
    }

    public class IActionIconTab(MsgPopupQor popup, int index, int type) : IActionQor
    {
        public void performAction() => popup.clickTab(type, index);
    }

    public class IActionCloseTab(MsgPopupQor popup, string ownerName) : IActionQor
    {
        public void performAction() => popup.closeTab(ownerName);
    }
}
