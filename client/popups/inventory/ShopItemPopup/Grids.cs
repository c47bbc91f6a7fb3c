namespace Kessar;

// The two grids, and the chosen items.
public partial class ShopItemPopup
{
    /// <summary>Shows another list, from its first cell.</summary>
    public void refresh(ItemGame[] item)
    {
        if (objBg == null) return;
        (items, isListDue) = (item, false);
        (indexItem, MapScr.indexSelect, MapScr.indexMenu) = (0, 0, shelf?.category ?? 0);
        if (item != null) createTabItem(item);
        setShowTask();
    }

    /// <summary>Updates the goods of the current shelf. The chosen item stays chosen for as long as it is sold.</summary>
    void follow(ItemGame[] goods)
    {
        if (objBg == null) return;
        items = listItem = goods;
        gridShop.refresh(goods);
        bool isAskedGone = itemAsked != null && isFromShop(itemAsked) && !goods.Contains(itemAsked);
        if (isAskedGone) endQuestion();

        indexItem = Array.IndexOf(goods, itemChosen);
        gridShop.select(indexItem);
        if (indexItem < 0)
        {
            hideShopInfo();
            return;
        }
        interimShop.begin();
        Service.gI().requestItemInfo(itemChosen.typeUI, itemChosen.indexUI);
    }

    /// <summary>Updates the chest after a move or a sorting; the frame stays on its cell.</summary>
    public void refresh(int indexTab, ItemGame[] item)
    {
        if (objBg == null || item == null) return;
        items = listItem = item;
        hideItemInfo();
        followChest();
    }

    void followChest()
    {
        gridShop.refresh(listItem);
        if (itemChosen != null && listItem.ElementAtOrDefault(indexItem) != itemChosen) hideShopInfo();
    }

    void createTabItem(ItemGame[] shown)
    {
        listItem = shown;
        gridShop.show(shown);
        if (isChest) hideShopInfo();
        else choose(0);
    }

    public void clickCell(int indexTab, int index)
    {
        if (objBg == null || indexTab != 0) return;
        if (isListDue)
        {
            UnderWay.refuseClick();
            return;
        }
        hideItemInfo();
        choose(index);
    }

    void choose(int index)
    {
        gridShop.select(index);
        if (listItem != null && index >= 0 && index < listItem.Length) indexItem = MapScr.indexSelect = index;
        if (listItem?.ElementAtOrDefault(index) is not { template: not null } item)
        {
            hideShopInfo();
            return;
        }
        itemChosen = item;
        showShopButtons();
        if (isChest) showShopInfo();
        else interimShop.begin();
        actView(item.typeUI);
    }

    /// <summary>Updates the bag, and closes the panel of an item that has left its cell.</summary>
    public void createHanhTrang()
    {
        if (objBg == null) return;
        gridInven.refresh(bag);
        if (itemInven == null || bag.ElementAtOrDefault(indexInven) == itemInven) return;
        itemInven = null;
        gridInven.select(-1);
        hideItemInfo();
    }

    public void clickCellInven(int indexTab, int index)
    {
        if (objBg == null || indexTab != 0) return;
        gridInven.select(index);
        if (bag.ElementAtOrDefault(index) == null) hideItemInfo();
        if (index < 0 || index >= bag.Length) return;

        indexInven = MapScr.indexSelect = index;
        itemInven = bag[index];
        if (itemInven != null) showInvenInfo();
        MapScr.gI().updateCommandForUI();
    }
}
