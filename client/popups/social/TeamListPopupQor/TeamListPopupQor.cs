using Kessar.Engine;

namespace Kessar;

/// <summary>The social window: the party, friends, players nearby and requests, beside the profile of the chosen player.</summary>
public partial class TeamListPopupQor : MapViewPopup
{
    public const int TAB_PARTY = 0, TAB_FRIENDS = 1, TAB_NEAR = 2, TAB_REQUESTS = 3;

    const int W_INFO = 150, W_TEAM = 250, SIDES = 30, OVERLAP = 10, H = 235, H_LOW = 210, INFO_PAPER = 0xE7D6D6;

    /// <summary>The greatest part of the screen's height; a window that would take more is the low one.</summary>
    const float MOST_OF_SCREEN = 0.8f;

    /// <summary>How much higher a row is than a face, and the gap between two rows.</summary>
    const int ROW_BEYOND_FACE = 5, ROW_GAP = 3;

    public static TeamListPopupQor me;

    public static TeamListPopupQor gI() => me ??= new();

    /// <summary>The hero's party with its leader first, and the parties that were found on the map.</summary>
    public static readonly List<PartyObj> listParty = [], listPtMap = [];
    public static bool isPaintTeam => GameCanvas.currentPop is TeamListPopupQor && listParty.Count > 0;
    public static bool isPaintFindTeam => GameCanvas.currentPop is TeamListPopupQor && listParty.Count == 0;

    /// <summary>Unread requests, for the badges of the map's button and of the tab.</summary>
    public static sbyte iNew, iNewYeuCau;

    /// <summary>Requests to join are accepted automatically.</summary>
    public bool isDuyetTuDong = true;

    public int indexTab { get; private set; }

    WindowFrame frame, column;
    SideTabs tabs;
    ScrollList scroll;
    StateWatch rows;
    CharacterSheet sheet;
    UIImage buttonAdd, buttonRefresh;
    TextButton buttonParty;

    public static bool isTeam(Char c)
    {
        foreach (PartyObj member in listParty)
            if (member.charId == c.charID) return true;
        return false;
    }

    public static int getIconClass(int classId) =>
        classId switch { 1 => 2599, 2 => 2603, 3 => 2600, 4 => 2602, 5 => 2601, 6 => 2604, 7 => 2339, 8 => 2338, _ => -1 };

    public void init()
    {
        // The chosen tab and a badge extend beyond the other tabs. On the narrowest screen the left column is narrower for them.
        const int SHIFT = 10, BEYOND_TABS = 7;
        float room = GameCanvas.w - SideTabs.wTab - BEYOND_TABS;
        float w = Math.Min(W_INFO + W_TEAM - OVERLAP, room), wInfo = w - W_TEAM + OVERLAP;
        int h = H > GameCanvas.h * MOST_OF_SCREEN ? H_LOW : H;
        openCover("TeamListPopup");
        scroll = null;
        float x = Math.Min(-SHIFT, room - (GameCanvas.w + w) / 2);
        frame = WindowFrame.bare(objBg, x, SHIFT, w, h, "objPopup");
        (WindowFrame info, column) = frame.addHalves(wInfo, "objInfo", W_TEAM, "objTeam", INFO_PAPER);
        sheet = new(info);
        createButtons();
        frame.addTitle("", closePopup);
        SideTabs.Tab[] captions = [.. mText.TAB_TEAM.Select((caption, i) => new SideTabs.Tab(caption, LoadData.sprIconTeam[i]))];
        tabs = new(frame.obj, w / 2, (SideTabs.hTab - h) / 2, captions, clickTab);

        iNew = 0;
        if (listParty.Count == 0) findParties();
        clickTab(TAB_PARTY);
    }

    /// <summary>On a tab without buttons the list reaches down to the frame.</summary>
    void createList(bool hasButtons)
    {
        const int RIM = 10, ROOM_FOR_BUTTONS = 40;
        int foot = hasButtons ? ROOM_FOR_BUTTONS : RIM;
        scroll?.obj.Destroy();
        scroll = new(column.body, 1, (RIM - foot) / 2f, W_TEAM - SIDES, column.h - RIM - foot, "scroll")
        {
            pitch = pitch, wRow = W_TEAM - SIDES - 2, hRow = pitch - ROW_GAP, sprRow = LoadData.sprBgBanbe, sprChosen = LoadData.sprBgBanBeFocus,
        };
    }

    void createButtons()
    {
        const int FOOT = 26;
        float y = column.h / 2 - FOOT;
        buttonAdd = mUILib.createButton(column.body, W_TEAM / 2 - 25, y, LoadData.sprAdd, new Call(FriendListPopupQor.gI().doAddFriend)).image;
        buttonRefresh = mUILib.createButton(column.body, SIDES - W_TEAM / 2, y, LoadData.sprRefresh, new Call(askAgain)).image;
        buttonParty = TextButton.ok(column.body, 0, y, "", clickPartyButton);
        (buttonAdd.Name, buttonRefresh.Name, buttonParty.obj.Name) = ("add", "refresh", "objCreateName");
    }

    public void clickTab(int index)
    {
        indexTab = index;
        tabs.select(index);
        frame.setTitle(mText.TAB_TEAM[index]);
        createList(hasButtons: index is TAB_PARTY or TAB_FRIENDS);
        rows = StateWatch.on(scroll.obj, () => stateOf(index), paintTab);
        // The server reports only on request whether a friend who has left the map is still online.
        if (index == TAB_FRIENDS) StateWatch.on(scroll.obj, stateOfFriends, Service.gI().requestFriend);
        update();
    }

    /// <summary>A checksum of what a tab shows and no message reports to the window.</summary>
    static int stateOf(int tab) => tab switch
    {
        TAB_PARTY => stateOfParty(),
        TAB_FRIENDS => stateOfFriends(),
        TAB_NEAR => PersonRow.stateOf(MapScr.listCharInMap),
        _ => 0,
    };

    void paintTab()
    {
        buttonAdd.Active = indexTab == TAB_FRIENDS;
        buttonRefresh.Active = indexTab == TAB_FRIENDS || (indexTab == TAB_PARTY && listParty.Count == 0);
        buttonParty.obj.Active = indexTab == TAB_PARTY;
        switch (indexTab)
        {
            case TAB_PARTY: createTabParty(); break;
            case TAB_FRIENDS: createTabFriends(); break;
            case TAB_NEAR: createTabNear(); break;
            case TAB_REQUESTS: createTabYeuCau(); break;
        }
    }

    void repaint(int tab)
    {
        if (objBg != null && indexTab == tab) rows.refresh();
    }

    void askAgain()
    {
        if (indexTab == TAB_FRIENDS) Service.gI().requestFriend();
        else Service.gI().openFindParty();
    }

    public override void update()
    {
        if (objBg == null) return;
        iNew = 0;
        if (indexTab == TAB_REQUESTS) iNewYeuCau = 0;
        tabs.setBadge(TAB_REQUESTS, iNewYeuCau > 0);
    }

    static float pitch => PersonRow.hFace + ROW_BEYOND_FACE + ROW_GAP;

    /// <summary>Creates a row. A click selects it, and requests the profile of the player named.</summary>
    Row rowOf(object key, object state, Action<PersonRow> paint, string viewed = null)
    {
        return new(key, state, row => paint(new(row)), click);

        void click(object listed)
        {
            MapScr.indexRow = scroll.slotOf(listed);
            scroll.select(listed);
            if (viewed != null) Service.gI().viewInfo(viewed, -1, false, 0);
        }
    }

    public void refreshInfo()
    {
        if (objBg != null && MapScr.curCharViewInfo is { } viewed) sheet.show(viewed);
    }

    /// <summary>Opens the private chat with a player, in place of any other window.</summary>
    public void chatFriend(string name)
    {
        GameCanvas.endPopup();
        MapScr.gI().resetButton();
        ChatManagerQor chat = ChatManagerQor.gI();
        chat.switchToTab(chat.findTab(name) ?? chat.addNewTab(name));
        MsgPopupQor.gI().init(chat);
    }
}
