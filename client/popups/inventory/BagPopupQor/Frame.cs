using Kessar.Engine;

namespace Kessar;

// The window's measures, its frame and its tabs.
public partial class BagPopupQor
{
    /// <summary>Distance of both halves below the middle of the screen.</summary>
    const float Y_HALVES = 5;

    public void init()
    {
        if (GameCanvas.currentPop == this && objBg != null) return;
        indexTab = TAB_BAG;
        measure();
        openCover("Invetory").onTap(this, TAP_BESIDE);
        frame = WindowFrame.paper(objBg, xPopup, Y_HALVES, wPopup, hPopup, "objPopup", LoadData.sprBgPopup);
        createTabs();
        createGrid();
        createTrangBi();
        createMoney();
        changeTab();
    }

    void measure()
    {
        const int ROWS = 6, MIN_HEIGHT = 240;
        float cell = mUILib.getWidth(LoadData.sprBgCellIcon[0]);
        w = GameCanvas.w;
        h = Math.Max(GameCanvas.h > ROWS * cell ? ROWS * cell + 20 : GameCanvas.h, MIN_HEIGHT);
        hPopup = hTrangBi = h - 30;
        hRect = hPopup - 20;

        hCell = cell;
        wRect = numberCellHanhTrang * hCell;
        wPopup = wTrangBi = wRect + 24;
        wCellTrangBi = cell + 2;
        xPopup = wPopup / 2 - 17;
        if (2 * wPopup + SideTabs.wTab <= w) return;

        hCell = cell - 3;
        wRect = numberCellHanhTrang * hCell;
        wPopup = wRect + 28;
        wTrangBi = wPopup - hCell;
        wCellTrangBi = cell - 12;
        xPopup = wPopup / 2 - 31;
    }

    /// <summary>Creates the tabs. In the server's review mode, there is a gap in place of the collection.</summary>
    void createTabs()
    {
        const float BELOW_CLOSE = 12, GAP = 3;
        List<SideTabs.Tab> all = [.. Enumerable.Range(0, TAB_COLLECTION).Select(tab)];
        if (GameCanvas.isSieuTap) all.Add(GameCanvas.isSubmit ? null : tab(TAB_COLLECTION));
        tabs = new SideTabs(frame.obj, wPopup / 2, BELOW_CLOSE - hPopup / 2, all, index => performPopup(CLICK_TAB, (short)index), GAP);
        frame.addClose(wPopup / 2 + SideTabs.wTab / 2 - 2, -hPopup / 2, () => performPopup(CLOSE, 0));

        static SideTabs.Tab tab(int index) => new(mText.TAB_INVEN[index], LoadData.sprIconInven[index]);
    }

    void createMoney()
    {
        const float W = 80, PITCH = 100;
        float y = 10 - GameCanvas.h / 2f;
        luong = hero.luong;
        MoneyBox.xu(objBg, -PITCH, y, W);
        MoneyBox.gold(objBg, 0, y, W, () => luong);
        MoneyBox.yen(objBg, PITCH, y, W);
    }

    public void clickTab(int index)
    {
        if (objBg == null) return;
        indexTab = index;
        MapScr.indexMenu = menuOf(index);
        if (index == TAB_MOUNTS) MapScr.indexSelect = 0;
        clickBg();
        MapScr.gI().doMiniMenuInforMe();
        changeTab();
    }

    /// <summary>Ends the selection in the bag, since its items have changed places.</summary>
    public void unchoose()
    {
        if (objBg != null && indexTab == TAB_BAG) clickTab(TAB_BAG);
    }

    void changeTab()
    {
        tabs.select(indexTab);
        page?.Destroy();
        grid.list.obj.Active = indexTab == TAB_BAG;
        grid.select(-1);
        equipment.select(null);
        switch (indexTab)
        {
            case TAB_BAG: createHanhTrang(); break;
            case TAB_SKILLS: createKyNang(); break;
            case TAB_POTENTIAL: createTiemNang(); break;
            case TAB_ACCOUNT: createThongTin(); break;
            case TAB_MOUNTS: createThuCuoi(); break;
            case TAB_COLLECTION: createFashion(); break;
        }
    }

    /// <summary>Replaces the page in the middle of the right half.</summary>
    void newPage(string name, Func<UIObject, Behaviour> build)
    {
        page?.Destroy();
        page = mUILib.CreatePanel(frame.body, 0, 0, wRect, hRect, name);
        page.Add(build(page));
    }

    /// <summary>The page of that kind while it is shown, else null.</summary>
    T shown<T>() where T : Behaviour => page == null ? null : page.Get<T>();

    /// <summary>Closes whatever lies over the two halves.</summary>
    public void clickBg()
    {
        if (objBg == null) return;
        dropItemInfo();
        closeKeyOverlay();
    }
}
