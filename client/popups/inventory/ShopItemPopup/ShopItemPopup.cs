namespace Kessar;

/// The window of every shop and of the chest: their goods on the left, the player's bag on the right.
public partial class ShopItemPopup : MapViewPopup
{
    public static ShopItemPopup me;

    public static ShopItemPopup gI() => me ??= new();

    /// The shop of the top icon row, with its five groups.
    public bool isNpc;

    /// The group on show.
    public sbyte indexTab;

    /// The list for the next change of tab, and the one that the grid shows.
    public ItemGame[] items, listItem;

    /// The cells with the frame: among the goods and in the bag.
    public int indexItem, indexInven = -1;

    public ItemGrid gridShop, gridInven;
    public SideTabs tabsGroup;
    public TabStrip tabsCate;
    public TextButton butLeft, butRight;

    /// The chest stands on no shelf.
    public bool isChest => shelf == null;

    /// What the two panels describe and their buttons act on. A cell that holds something else by now has lost its panel.
    ItemGame itemChosen, itemInven;

    /// Things come and go while the window is open, and not every message tells it so.
    public override void update()
    {
        if (objBg == null) return;
        createHanhTrang();
        if (isChest && listItem != null) followChest();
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

    /// A newcomer is shown how to buy the food of his quest.
    public void setShowTask()
    {
        const int FOOD_QUEST = 3;
        bool hasFood = isPaintThucAnLock && listItem is [not null, ..];
        if (hasFood && Char.itMe().questStep == (FOOD_QUEST, 0)) GameCanvas.setTaskUI(TutorialStep.BUY_FOOD);
    }
}
