namespace Kessar;

// The grid of the bag, and the panel of worn items.
public partial class BagPopupQor
{
    public ItemGrid grid { get; private set; }
    public EquipmentPanel equipment { get; private set; }

    public int indexFashion;

    /// <summary>Whether a fashion slot is unfolded; kept for the next opening.</summary>
    readonly bool[] isFashionOpen = new bool[EquipmentPanel.FASHION_SLOTS];

    float xTrangBi => xPopup - wPopup / 2 - wTrangBi / 2 - 2;

    void createGrid() =>
        grid = new ItemGrid(frame.body, 0, 0, wRect, hRect - 10, numberCellHanhTrang, (index, _) => performPopup(CLICK_CELL, (short)index))
        {
            pitch = hCell, side = hCell - 2, hasFullRows = false, onDelayed = learnAhead,
        };

    void createTrangBi()
    {
        const float CORNER = 3;
        equipment = new EquipmentPanel(objBg, xTrangBi, Y_HALVES, wTrangBi, hTrangBi, wCellTrangBi, isFashionOpen)
        {
            onBody = (slot, _) => performPopup(CLICK_BODY, (short)slot),
            onFashion = (slot, _) => performPopup(CLICK_FASHION, (short)slot),
            onArrow = slot => performPopup(CLICK_ARROW, (short)slot),
        };
        equipment.show(hero);
        float x = (wTrangBi - mUILib.getWidth(LoadData.sprSort)) / 2 - CORNER;
        float y = (hTrangBi - mUILib.getHeight(LoadData.sprSort)) / 2 - CORNER;
        mUILib.createButton(equipment.obj, x, y, LoadData.sprSort, this, SORT, 0).image.Name = "sort";
    }

    public void createHanhTrang()
    {
        if (showsTab(TAB_BAG)) grid.refresh(bag);
    }

    /// <summary>Scrolls to a cell of the bag, and updates it; null if the cell is not shown.</summary>
    public ItemCell reveal(int cell)
    {
        createHanhTrang();
        if (!showsTab(TAB_BAG) || cell < 0 || cell >= grid.count) return null;
        grid.list.view.Reveal(grid[cell].obj);
        return grid[cell];
    }

    public void refreshTrangBi()
    {
        if (objBg != null) equipment.follow(hero);
    }

    /// <summary>Redraws the model after a change of looks that leaves the worn items the same.</summary>
    public void createCharTrangBi()
    {
        if (objBg != null) equipment.show(hero);
    }

    /// <summary>Updates the cells and the item panel, since many messages add, remove and change items.</summary>
    void followItems()
    {
        if (showsTab(TAB_BAG)) grid.refresh(bag);
        refreshTrangBi();
        if (isShowPopupInfo && MapScr.gI().itemFocus != selectedItem) dropItemInfo();
    }

    public void setItemFashionShow(int index) => isFashionOpen[index] = true;

    /// <summary>Called after the panel has folded a slot in or out.</summary>
    public void clickArrFushion(int index)
    {
        if (indexTab == FASHION_SLOT && indexFashion == index) dropItemInfo();
    }

    public void clickCellFushion(int index)
    {
        if (objBg == null) return;
        startSelection(FASHION_SLOT);
        indexFashion = index;
        equipment.select(equipment.fashion[index].cell);
        MapScr.gI().updateItemInfo(ItemGame.U_BODY_FASHION, selectedItem);
    }

    /// <summary>Selects a cell of the bag, or a body slot.</summary>
    public void clickCell(int tab, int index)
    {
        if (objBg == null) return;
        startSelection(tab);
        (MapScr.indexTitle, MapScr.indexSelect) = (1, index);
        if (tab == BODY_SLOT)
        {
            equipment.select(equipment.body[index]);
            setLCR(MENU_BODY);
        }
        else
        {
            grid.select(index);
            MapScr.gI().updateItemInfo(ItemGame.U_BAG, selectedItem);
        }
    }

    /// <summary>Ends the last selection, with its panel and soft keys, before a new one.</summary>
    void startSelection(int tab)
    {
        dropItemInfo();
        grid.select(-1);
        equipment.select(null);
        indexTab = tab;
        MapScr.gI().left = MapScr.gI().center = null;
        MySound.playClick();
    }
}
