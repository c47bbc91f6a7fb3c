using Kessar.Engine;

namespace Kessar;

/// <summary>The clan's window: its warehouse on the left; on the right its data, its members or its log.</summary>
public partial class ClanPopupQor : MapViewPopup
{
    public const int TAB_INFO = 0, TAB_MEMBERS = 1, TAB_LOG = 2;

    const int wThongTin = 180, LINE = 12;

    /// <summary>How far the two halves overlap.</summary>
    const int OVERLAP = 10;

    static readonly int[] INDEX_ICON = [18, 19, 20];

    public static ClanPopupQor me;

    public static ClanPopupQor gI() => me ??= new();

    public static bool isPaintClan => GameCanvas.currentPop is ClanPopupQor;

    public SideTabs tabs;

    /// <summary>The parent of the three pages.</summary>
    UIObject objPopup;
    float hThongTin;

    /// <summary>The list of members has still to be requested, once an opening.</summary>
    bool isRequestMember;

    float hPopup => hThongTin - 20;

    /// <summary>The data of the hero's clan has arrived. The log alone makes a record without a name.</summary>
    static bool hasClan => !string.IsNullOrEmpty(Char.clan?.name);

    static bool isMember => !string.IsNullOrEmpty(Char.itMe().cClanName);

    static int myRank => isMember ? Char.itMe().ctypeClan : -1;

    public void doShowClan()
    {
        isRequestMember = true;
        isSortClanByPointWeek = false;
        Service.gI().requestClanInfo();
        init();
    }

    public void init()
    {
        const int TABS_BELOW_TOP = 21;
        measureWarehouse();
        hThongTin = hNhaKho;
        float w = wNhaKho + wThongTin - OVERLAP;

        WindowFrame frame = WindowFrame.bare(openCover("cover").root, -SideTabs.wTab / 2, 0, w, hThongTin, "Clan");
        (WindowFrame warehouse, WindowFrame pages) = frame.addHalves(wNhaKho, "objPopupNhaKho", wThongTin, "objPopup");
        SideTabs.Tab[] captions = [.. INDEX_ICON.Select((icon, i) => new SideTabs.Tab(mText.TAB_CLAN[i], LoadData.SprIconTab[icon]))];
        tabs = new SideTabs(frame.obj, w / 2, TABS_BELOW_TOP - hThongTin / 2, captions, changeTab);
        frame.addTitle(mText.TAB_CLAN[TAB_INFO], close);

        objPopup = pages.body;
        buildInfoPage();
        scrollThanhVien = new(objPopup, 0, 0, wThongTin - 20, hPopup - 5, "createThanhVien") { pitch = ROW, wRow = W_ROW, hRow = ROW, rim = 3 };
        scrollThongKe = new(objPopup, 0, 0, wThongTin - 20, hPopup - 5, "createThongKe");
        Service.gI().requestClanItem();
        createNhaKho(warehouse.body);
        changeTab(MapScr.indexMenu);
    }

    public void changeTab(int index)
    {
        MapScr.indexMenu = index;
        tabs.select(index);
        hideItemInfo();
        listInfo.Active = index == TAB_INFO;
        scrollThanhVien.obj.Active = index == TAB_MEMBERS;
        scrollThongKe.obj.Active = index == TAB_LOG;
        if (index == TAB_LOG) Service.gI().requestClanLog();
        if (index == TAB_MEMBERS && isRequestMember)
        {
            isRequestMember = false;
            Service.gI().requestClanMember();
        }
        refresh();
    }

    /// <summary>Rebuilds the current page, and keeps its scroll position.</summary>
    public void refresh()
    {
        if (objBg == null) return;
        switch (tabs.index)
        {
            case TAB_INFO: createThongTin(); break;
            case TAB_MEMBERS: createThanhVien(); break;
            case TAB_LOG: createThongKe(); break;
        }
    }

    /// <summary>Called when the hero has left the clan, or the server knows of none.</summary>
    public void forgetClan()
    {
        (Char.itMe().cClanName, Char.itMe().ctypeClan) = ("", -1);
        Char.clan = null;
        listClan.Clear();
        refresh();
        refreshNhaKho();
    }

    /// <summary>Called when the hero has founded or joined a clan: requests its data, also for an open window.</summary>
    public void onJoined()
    {
        Service.gI().requestClanInfo();
        if (objBg == null) return;
        Service.gI().requestClanItem();
        isRequestMember = true;
        changeTab(tabs.index);
    }

    public override void update()
    {
        if (objBg == null) return;
        GameCanvas.clearKeyPressed();
        GameCanvas.clearKeyHold();
        paintButtons();
    }

    public override void close()
    {
        if (objBg != null) (selectedName, linesWithoutClan) = (null, []);
        base.close();
    }
}
