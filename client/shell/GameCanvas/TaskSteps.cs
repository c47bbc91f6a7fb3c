/*
 * Builds what the player sees in one tutorial step: a copy of a real control under objTaskUI, and
 * a hand pointing at it. createStep picks the builder, which usually leaves the copy in
 * rectSubTaskUI and the hand in rectHandTask for later use. Tapping a copy generally runs an
 * IActionButIcon with the step's number, while the copies in the food step call the shop directly.
 * Several helpers read indexSubTask instead of a parameter, so it must already equal the index
 * given to createStep. Coordinates start at the middle of the screen, with y growing downwards.
 */
using Kessar.Engine;

namespace Kessar;

// The steps of the tutorial pointer. Each returns the object that contains its display, or null if there is nothing to point at.
public partial class GameCanvas
{
    /// <summary>Rotations of the hand, whose picture points up and left.</summary>
    const float TO_LOWER_RIGHT = -172.89f, TO_UPPER_RIGHT = -80, TO_LOWER_LEFT = 80, TO_LEFT = 45;

    static UIObject createStep(int index)
    {
        BagPopupQor bag = BagPopupQor.gI();
        Sprite shop = LoadData.sprIconGame[0];
        switch (index)
        {
            case TutorialStep.MENU: return pointMenu();
            case TutorialStep.BAG: return pointBag();
            case TutorialStep.WEAPON: return pointWeapon();
            // The place is computed from the bag's layout fields, not taken from the real button
            // as in pointButton, so a change to the bag's layout must be repeated here.
            case TutorialStep.USE_WEAPON: return pointCommand(index, xUse(bag), bag.hPopupInfo / 2 - 15, 55, 20, mText.suDung);
            case TutorialStep.BUY_FOOD: return pointFood();
            case TutorialStep.CLASS_ITEM: return pointClassItem();
            case TutorialStep.USE_CLASS_ITEM: return pointCommand(index, xUse(bag), bag.hPopupInfo / 2 - 15, 50, 20, mText.suDung);
            case TutorialStep.SKILL: return bag.skills == null ? null : pointButton(index, bag.skills.buttons.left);
            case TutorialStep.POTENTIAL: return bag.potential == null ? null : pointButton(index, bag.potential.addOne);
            case TutorialStep.FIRST_QUEST: return pointQuest();
            case TutorialStep.ICON_ROWS: return pointTopIcon(LoadData.sprArrTop, 20, 16);
            case TutorialStep.SHOP: return pointTopIcon(shop, mUILib.getWidth(shop), mUILib.getHeight(shop));
            case TutorialStep.FOOD_TAB: return pointFoodTab();
            // A step without a case gets an invisible holder instead of null, so it does not count
            // as having nothing to point at.
            default: return createStepHolder();
        }
    }

    static float xUse(BagPopupQor bag) => bag.xInfo - BagPopupQor.X_BUTTON;

    static UIImage createStepHolder() => mUILib.CreateImageTrans(objTaskUI, 0, 0, 20, 30);

    static void createHand(UIObject at, float x, float y, float turn)
    {
        rectHandTask = mUILib.CreateImage(at, x, y, LoadData.getSprHandTask());
        // The name depends on the order of the TutorialStep constants: a new one from ICON_ROWS
        // upwards also gets "objHandTask".
        rectHandTask.Name = indexSubTask is TutorialStep.MENU or >= TutorialStep.ICON_ROWS ? "objHandTask" : "handTask";
        rectHandTask.Rotation = turn;
    }

    /// <summary>Creates the hand at the right end of a button, beside its caption.</summary>
    static void createHandBeside(float wButton) => createHand(rectSubTaskUI, wButton / 2 + 4, 4, TO_LEFT);

    static UIObject pointMenu()
    {
        if (MapScr.gI().objMenu != null) MapScr.gI().objMenu.Active = false;
        // Puts the picture flush with the right edge: with w = 400 and a picture 40 wide, x is 200
        // - 20 = 180.
        float x = w / 2f - mUILib.getWidth(LoadData.sprMenu) / 2;
        rectSubTaskUI = mUILib.createButton(objTaskUI, x, 0, 20, 30, null, new IActionButIcon(TutorialStep.MENU));
        mUILib.CreateImage(rectSubTaskUI, 0, 0, LoadData.sprMenu);
        createHand(rectSubTaskUI, -20, -14, TO_LOWER_RIGHT);
        return rectSubTaskUI;
    }

    static UIObject pointBag()
    {
        MapScr map = MapScr.gI();
        // Undoes the hiding in pointMenu.
        if (map.objMenu != null) map.objMenu.Active = true;
        map.doMenu();
        MenuLeftQor menu = MenuLeftQor.gI();
        // The button covers the first cell of a menu at the right edge. With w = 400 and wMenu =
        // 100, x is 150, the menu's middle; with hCell = 30 and hList = 150, y is -60, the middle
        // of the top cell.
        UIImage holder = createStepHolder();
        (float x, float y) = ((w - menu.wMenu) / 2f, (menu.hCell - menu.hList) / 2f);
        rectSubTaskUI = mUILib.createButton(holder, x, y, LoadData.sprIconMenuLeft[1], new IActionButIcon(TutorialStep.BAG)).image;
        createHand(rectSubTaskUI, -20, -14, TO_LOWER_RIGHT);
        return holder;
    }

    /// <summary>Points at a weapon that the hero can wear, a bound one if possible: friends may have given others, which are never bound, for later.</summary>
    static UIObject pointWeapon()
    {
        ItemGame[] items = Char.itMe().listItemBag;
        ItemGame[] fit = Array.FindAll(items, item => item?.isTypeWeapon() == true && BagPopupQor.isFit(item.template));
        ItemGame weapon = Array.Find(fit, item => item.isLock) ?? fit.FirstOrDefault();
        // The index is searched in the whole bag, not in the filtered array, because empty cells
        // count in the cell's number.
        return weapon == null ? null : pointCell(TutorialStep.WEAPON, Array.IndexOf(items, weapon));
    }

    static UIObject pointClassItem()
    {
        MapScr.gI().doHanhTrang();
        int nClass = Char.itMe().classChar.classId;
        // Class numbers start at 1 and the table at 0, so class 1 takes classItems[0]. Class 0 or
        // one beyond the table has no item to point at.
        if (nClass < 1 || nClass > classItems.Length) return null;
        return pointCell(TutorialStep.CLASS_ITEM, Array.FindIndex(Char.itMe().listItemBag, item => item?.template.id == classItems[nClass - 1]));
    }

    static UIObject pointCell(int step, int cell)
    {
        if (BagPopupQor.gI().reveal(cell) is not { } real) return null;
        UIImage holder = createStepHolder();
        rectSubTaskUI = createCell(holder, 0, 0, real.side, real.item);
        // The copy and the real cell have different parents, so only the world position can be
        // carried over.
        rectSubTaskUI.WorldPosition = real.obj.WorldPosition;
        // createCell leaves the action empty. The cell's number goes along, since the action could
        // not tell from the step alone which item is meant.
        rectSubTaskUI.Get<ImageClickButton>().action = new IActionButIcon(step, cell);
        createHand(rectSubTaskUI, -25, -20, TO_LOWER_RIGHT);
        return holder;
    }

    static UIImage createCell(UIObject holder, float x, float y, float size, ItemGame item)
    {
        // The cast gives the null a type, by which the overload is chosen. Callers set the action
        // afterwards.
        UIImage cell = mUILib.createButton(holder, x, y, size, size, LoadData.sprBgCellIcon[3], (IActionQor)null);
        if (item != null && item.template.iconID != -1) IconWatch.createIcon(cell, 0, 0, item.template.iconID);
        return cell;
    }

    static UIObject pointCommand(int step, float x, float y, float wButton, float hButton, string caption)
    {
        UIImage holder = createStepHolder();
        ImageClickButton button = mUILib.createButtonSlided(holder, x, y, wButton, hButton, LoadData.sprButOK, new IActionButIcon(step));
        rectSubTaskUI = createCommand(button, caption);
        // SKILL arrives here through pointButton.
        if (step is TutorialStep.USE_CLASS_ITEM or TutorialStep.SKILL) rectSubTaskUI.Name = "objCellS";
        createHandBeside(wButton);
        return holder;
    }

    /// <summary>Creates the step's button exactly above the window's own.</summary>
    static UIObject pointButton(int step, TextButton real)
    {
        if (!real.obj.Active) return null;
        UIObject holder = pointCommand(step, 0, 0, mUILib.getWidth(real.obj.Width), mUILib.getWidth(real.obj.Height), real.caption.strText);
        // The caption and the hand are children of the button, so they move with it; the holder
        // stays where it is.
        rectSubTaskUI.WorldPosition = real.obj.WorldPosition;
        return holder;
    }

    static UIImage createCommand(ImageClickButton button, string caption)
    {
        mUILib.createFont(button.Object, caption, 0, -1, mUILib.TAHOMA_NO_BORDER, Colors.buttonOk, 1);
        return button.image;
    }

    /// <summary>
    /// Points at the food in the shop and at the button that buys it. The shop handles both controls itself; the step ends with the
    /// quest's own.
    /// </summary>
    static UIObject pointFood()
    {
        ShopItemPopup shop = ShopItemPopup.gI();
        // The first cell is read below, so an empty grid must end the step here.
        if (shop.objBg == null || shop.gridShop.count == 0) return null;
        UIImage holder = mUILib.CreateImageTrans(objTaskUI, 0, 0, w, h);
        UIImage cell = createCell(holder, 0, 0, shop.hCell, shop.gridShop[0].item);
        cell.Get<ImageClickButton>().action = new Call(() => shop.performPopup(ShopItemPopup.SHOP_CELL, 0));
        cell.WorldPosition = shop.gridShop[0].obj.WorldPosition;
        const float W_BUY = 60;
        Call buy = new(() => shop.performPopup(ShopItemPopup.LEFT_BUTTON, 0));
        // The buy button, not the food cell, becomes rectSubTaskUI, so the hint and the hand are
        // attached to it.
        rectSubTaskUI = createCommand(mUILib.createButtonSlided(holder, 0, 0, W_BUY, 22, LoadData.sprButOK, buy), mText.buy);
        rectSubTaskUI.WorldPosition = shop.butLeft.obj.WorldPosition;
        textSubTaskUI = mUILib.createFont(rectSubTaskUI, mText.banCanMua, 0, 21, mUILib.TAHOMA_BORDER_Red, 1);
        createHandBeside(W_BUY);
        return holder;
    }

    static UIObject pointQuest()
    {
        const float W_ROW = 150, W_BALLOON = 70;
        MapScr map = MapScr.gI();
        if (map.rectTaskTick != null) map.rectTaskTick.Active = false;
        float wArrow = mUILib.getWidth(LoadData.sprArrLeft);
        // Measured from the left edge: with w = 400, an arrow 20 wide and xScreen = 0, x is -180.
        // The row's centre is then at -100, and the row reaches from -175 to -25.
        float x = wArrow - w / 2f + MapScr.xScreen;
        float y = mUILib.getHeight(LoadData.sprBgAvatar) - h / 2f + mUILib.getHeight(LoadData.sprArrLeft) / 2;
        UIImage holder = createStepHolder();
        rectSubTaskUI = mUILib.createButtonSlided(holder, x + 80, y + 7, W_ROW, 26, LoadData.sprPopupTask[0], new IActionButIcon(TutorialStep.FIRST_QUEST)).image;
        // A map number outside the list gives null, which leaves the place blank in the text.
        string place = LoadMapgame.listNameMap.ElementAtOrDefault(map.getTaskMapId());
        mTextLib text = mUILib.createFont(rectSubTaskUI, $"{mText.TASK_RECEIVE} {place}", 0, 0, mUILib.tahoma_7_yellow, 1);
        // A long name may extend further right, so that it stays readable.
        const float LEFT = -70, RIGHT = 30;
        text.fit(-2 * LEFT);
        // Up to a width of 100 the text ends at RIGHT: a width of 60 gives the centre 0. Beyond
        // that it starts at LEFT and grows to the right: a width of 120 gives -10, so it spans -70
        // to 50.
        text.setPosition(Math.Max(RIGHT - text.width / 2, LEFT + text.width / 2), -2);

        // Beside the row at its largest: the text may fill it.
        float wTail = mUILib.getHeight(LoadData.sprPopupChat[1]);
        // Positions are centres, hence the halves: from the row's centre at x + 80, half the
        // enlarged row, the tail, then half the balloon.
        float xBalloon = x + 80 + W_ROW / 2 * (1 + PULSE) + wTail + W_BALLOON / 2;
        UIImage balloon = mUILib.CreateImageSliced(holder, xBalloon, 60 - h / 2f, W_BALLOON, 40, LoadData.sprPopupChat[0]);
        mUILib.createFont(balloon, mText.bamVaoNhiemVu, 0, 0, mUILib.TAHOMA_WHITE, 0x913D16, 0).setRect(60, 40);
        HelpBubble.addTail(balloon, W_BALLOON, HelpBubble.LEFT);
        // The hand belongs to the holder, not to the row, so scaling the row does not move it.
        createHand(holder, x + 125, y + 22, 0);
        return holder;
    }

    static UIObject pointTopIcon(Sprite icon, float wIcon, float hIcon)
    {
        UIImage holder = createStepHolder();
        rectSubTaskUI = mUILib.createButton(holder, 0, 0, wIcon, hIcon, icon, new IActionButIcon(indexSubTask));
        createHand(holder, 0, 0, TO_UPPER_RIGHT);
        // Must come last, since it positions both the icon and the hand, which were created at 0,
        // 0.
        placeTopIcon();
        return holder;
    }

    /// <summary>The icons at the top edge move with the map screen's and make room for a notice.</summary>
    static void placeTopIcon()
    {
        // Turns distances from the left and top edges into ones from the middle: with w = 400 and
        // xC = 380, x is 180, so the icon rows lie at 169 and their hand at 149.
        float x = MapScr.xC - w / 2f, y = PopupTopInfo.hTop - h / 2f;
        (float xIcon, float yIcon, float xHand) = indexSubTask == TutorialStep.ICON_ROWS
            ? (x - 11, y + 8, x - 31)
            : (x - (GameMidlet.isTaiTho ? 46 : 36), y + 13.5f, x - 56);
        mUILib.setPosition(rectSubTaskUI, xIcon, yIcon);
        mUILib.setPosition(rectHandTask, xHand, yIcon + 20);
    }

    static UIObject pointFoodTab()
    {
        ShopItemPopup shop = ShopItemPopup.gI();
        // The food tab is pointed at only in a shop whose isNpc is set.
        if (shop.objBg == null || !shop.isNpc) return null;
        UIImage holder = createStepHolder();
        // Moving the holder onto the real tab lets the copy and the hand use offsets from that
        // tab.
        holder.WorldPosition = shop.tabsGroup[Shelf.FOOD].WorldPosition;
        SideTabs.Tab food = new(mText.TAB_SHOP[Shelf.FOOD], LoadData.sprIconShop[Shelf.FOOD]);
        IActionButIcon action = new(TutorialStep.FOOD_TAB);
        // The copy has a single tab, so the callback can ignore which one was chosen.
        SideTabs copy = new(holder, SideTabs.wTab / 2, -SideTabs.hTab / 2, [food], _ => action.performAction(), gap: 0, isLeft: true);
        copy[0].Name = "objClick";
        createHand(holder, SideTabs.wTab / 2 + 8, 0, TO_LOWER_LEFT);
        return holder;
    }
}
