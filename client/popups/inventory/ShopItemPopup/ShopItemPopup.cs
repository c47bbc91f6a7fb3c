namespace Kessar;

/// <summary>The window of every shop and of the chest: their goods on the left, the hero's bag on the right.</summary>
public partial class ShopItemPopup : MapViewPopup
{
    public static ShopItemPopup me;

    public static ShopItemPopup gI() => me ??= new();

    /// <summary>The shop of the top icon row, with its five groups.</summary>
    public bool isNpc;

    /// <summary>The current group.</summary>
    public sbyte indexTab;

    /// <summary>The list for the next change of tab, and the one that the grid shows.</summary>
    public ItemGame[] items, listItem;

    /// <summary>The cells with the frame: among the goods and in the bag.</summary>
    public int indexItem, indexInven = -1;

    public ItemGrid gridShop, gridInven;
    public SideTabs tabsGroup;
    public TabStrip tabsCate;
    public TextButton butLeft, butRight;

    /// <summary>The chest belongs to no shelf.</summary>
    public bool isChest => shelf == null;

    /// <summary>The items that the two panels describe and their buttons act on. A panel closes when its item leaves the cell.</summary>
    ItemGame itemChosen, itemInven;

    /// <summary>Follows changes of the items, since not every message reports them to the window.</summary>
    public override void update()
    {
        if (objBg == null) return;
        createHanhTrang();
        if (isChest && listItem != null) followChest();
        if (!isChest && !isListDue && isOutdated) askForList();
    }

    public void reset()
    {
        (shelf, items, listItem, itemChosen, itemInven, itemAsked, isListDue) = (null, null, null, null, null, null, false);
        listText.Clear();
    }

    public override void close()
    {
        bool wasOpen = objBg != null;
        base.close();
        if (!wasOpen) return;

        reset();
        if (GameCanvas.isShowTaskUI && (GameCanvas.indexSubTask is TutorialStep.BUY_FOOD or TutorialStep.FOOD_TAB)) GameCanvas.closeTaskUI();
    }

    /// <summary>Shows beginners how to buy the food for their quest.</summary>
    public void setShowTask()
    {
        const int FOOD_QUEST = 3;
        bool hasFood = isPaintThucAnLock && listItem is [not null, ..];
        if (hasFood && Char.itMe().questStep == (FOOD_QUEST, 0)) GameCanvas.setTaskUI(TutorialStep.BUY_FOOD);
    }
}
