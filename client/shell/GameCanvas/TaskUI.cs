using System.Numerics;
using Kessar.Engine;

namespace Kessar;

// The tutorial pointer: the screen is dimmed, and a copy of the one control to press pulses above it.
// A tap on the copy does what the control does, and leads to the next step.
public partial class GameCanvas
{
    /// <summary>Food that the first quests ask for, and how much of it.</summary>
    const int FOOD = 23, FOOD_NEEDED = 2;

    /// <summary>By how much the control grows when it pulses.</summary>
    const float PULSE = 0.2f;

    /// <summary>The item that each class learns to use, first class first.</summary>
    static readonly short[] classItems = [40, 49, 58, 67, 76, 85, 854, 855];

    /// <summary>Shows a step. A chat line that is being typed goes on above it.</summary>
    public static void setTaskUI(int index) => MapScr.keepLine(() => showStep(index));

    static void showStep(int index)
    {
        closeTaskUI();
        indexSubTask = (sbyte)index;
        objSubTaskUI = createStep(index);
        if (objSubTaskUI == null) return;
        isShowTaskUI = objTaskUI.Active = true;
        dirTaskUI = 1;
        // The one control that does not pulse is the food tab.
        keysTaskUI.at = rectSubTaskUI != null ? rectSubTaskUI : objSubTaskUI.Find("objClick") as UIObject;
        if (rectSubTaskUI == null) return;
        scaleSubTaskUI = new(rectSubTaskUI.ScaleX, rectSubTaskUI.ScaleY);
        scaleToSubTaskUI = scaleSubTaskUI + new Vector2(PULSE);
    }

    /// <summary>The bag shows the panel of an item: the first weapon's button is next.</summary>
    public static void pointAtUse()
    {
        const int WEAPON_QUEST = 2;
        if (!isShowTaskUI || indexShowTaskUI != TutorialStep.USE_WEAPON) return;
        if (Char.itMe().taskMaint?.taskId == WEAPON_QUEST) setTaskUI(TutorialStep.USE_WEAPON);
        // Without the quest no step follows, and the screen would stay dark with nothing to press.
        else if (objSubTaskUI == null) closeTaskUI();
    }

    /// <summary>The first step towards the food. What has led the player to it waits, and leads him on.</summary>
    public static void pointAtShop() => setTaskUI(MapScr.isShowMenuIconTop ? TutorialStep.SHOP : TutorialStep.ICON_ROWS);

    /// <summary>The server has refused a request, or the shop objects. Who cannot buy his food must be able to leave the shop, and is not led back.</summary>
    public static void giveUpPurchase()
    {
        if (!isShowTaskUI || indexSubTask != TutorialStep.BUY_FOOD) return;
        closeTaskUI();
        MapScr.gI().clearImgAuto();
    }

    public static void closeTaskUI()
    {
        objSubTaskUI?.Destroy();
        (objSubTaskUI, rectSubTaskUI, rectHandTask, textSubTaskUI) = (null, null, null, null);
        isShowTaskUI = objTaskUI.Active = false;
    }

    public static void updateTaskUI()
    {
        if (isShowTaskUI && isStepLost) closeTaskUI();
        // What another player asks is no objection: the lesson goes on after it.
        if (currentDlg != null && requestAsked == null) giveUpPurchase();
        if (!isShowTaskUI) return;
        // What has opened meanwhile lies beneath the pointer, where it could not be used. In a duel he needs the map.
        bool isInDuel = Char.itMe().testCharId != Char.NO_CHAR;
        objTaskUI.Active = !isInDuel && currentDlg == null && !(isStepOnMap && currentPop != null);
        if (rectSubTaskUI == null) return;
        pulse();
        switch (indexSubTask)
        {
            case TutorialStep.BUY_FOOD when gameTick % 4 == 0:
                textSubTaskUI.setText($"{mText.banCanMua}{missingFood()} x {ManagerDataGame.getItemTemplate(FOOD).name}");
                break;
            case TutorialStep.ICON_ROWS or TutorialStep.SHOP:
                placeTopIcon();
                break;
        }
    }

    /// <summary>The step cannot be done any more: death or a new map has closed its window.</summary>
    static bool isStepLost => indexSubTask switch
    {
        TutorialStep.BAG => menu is not MenuLeftQor,
        TutorialStep.WEAPON or TutorialStep.USE_WEAPON or TutorialStep.CLASS_ITEM or TutorialStep.USE_CLASS_ITEM
            or TutorialStep.SKILL or TutorialStep.POTENTIAL => currentPop is not BagPopupQor,
        _ => false,
    };

    /// <summary>The control is one of the map screen or of its menu, and of no window.</summary>
    static bool isStepOnMap =>
        indexSubTask is TutorialStep.FIRST_QUEST or TutorialStep.MENU or TutorialStep.BAG or TutorialStep.ICON_ROWS or TutorialStep.SHOP;

    /// <summary>How much is still to be bought. If the bag holds enough and the quest still asks, its own count decides.</summary>
    static int missingFood()
    {
        int owned = MapScr.getItemBag(FOOD)?.quantity ?? 0;
        if (owned >= FOOD_NEEDED) owned = Char.itMe().taskMaint?.count ?? 0;
        return Math.Max(FOOD_NEEDED - owned, 0);
    }

    static void pulse()
    {
        Vector2 target = dirTaskUI == 1 ? scaleToSubTaskUI : scaleSubTaskUI;
        Vector2 scale = new(rectSubTaskUI.ScaleX, rectSubTaskUI.ScaleY);
        Vector2 way = target - scale;
        scale = way.Length() <= Clock.Delta ? target : scale + Vector2.Normalize(way) * Clock.Delta;
        (rectSubTaskUI.ScaleX, rectSubTaskUI.ScaleY) = (scale.X, scale.Y);
        if (Vector2.Distance(scale, target) < 0.05f) dirTaskUI = (sbyte)-dirTaskUI;
    }

    /// <summary>A tap on the control of a step.</summary>
    public class IActionButIcon(int type, int index = 0) : IActionQor
    {
        public sbyte type = (sbyte)type;

        /// <summary>The cell of the bag that a step points at.</summary>
        public int index = index;

        public void performAction()
        {
            closeTaskUI();
            MapScr map = MapScr.gI();
            BagPopupQor bag = BagPopupQor.gI();
            switch (type)
            {
                case TutorialStep.MENU:
                    setTaskUI(TutorialStep.BAG);
                    break;
                case TutorialStep.BAG:
                    MenuLeftQor.gI().closeM();
                    map.doHanhTrang();
                    InfoMeObj.addInfo(mText.chonVuKhiDeSuDung);
                    setTaskUI(TutorialStep.WEAPON);
                    break;
                case TutorialStep.WEAPON:
                    // The bag's item panel goes on with step 3, at once when it knows the item.
                    indexShowTaskUI = TutorialStep.USE_WEAPON;
                    isShowTaskUI = objTaskUI.Active = true;
                    bag.clickCell(0, index);
                    break;
                case TutorialStep.USE_WEAPON:
                    bag.useItemInBag(1);
                    // The bag may ask whether to bind it, or say why he cannot wear it.
                    if (currentDlg == null) startOK(mText.daSuDungVuKhi, CanvasAction.RESUME_QUEST, null);
                    break;
                case TutorialStep.CLASS_ITEM:
                    bag.performPopup(BagPopupQor.CLICK_CELL, (short)index);
                    setTaskUI(TutorialStep.USE_CLASS_ITEM);
                    break;
                case TutorialStep.USE_CLASS_ITEM:
                    bag.clickButTrangBi(0, 0);
                    bag.closePopup();
                    break;
                case TutorialStep.SKILL:
                    bag.clickGanSkill(1);
                    bag.close();
                    praise(Char.itMe().sPoint, mText.congKyNangThanhCong);
                    break;
                case TutorialStep.POTENTIAL:
                    bag.clickCellTiemNang(1, 0);
                    praise(Char.itMe().pPoint, mText.congTiemNangThanhCong);
                    break;
                case TutorialStep.FIRST_QUEST:
                    map.clickTask(0, null);
                    if (map.rectTaskTick != null) map.rectTaskTick.Active = true;
                    break;
                case TutorialStep.ICON_ROWS:
                    map.doButIcon(MapScr.BUT_ROWS);
                    setTaskUI(TutorialStep.SHOP);
                    break;
                case TutorialStep.SHOP:
                    map.doButIcon(MapScr.BUT_SHOP);
                    setTaskUI(TutorialStep.FOOD_TAB);
                    break;
                case TutorialStep.FOOD_TAB:
                    ShopItemPopup.gI().clickTabLeft(Shelf.FOOD);
                    break;
            }
        }

        // The server has not answered yet: the points are those from before.
        static void praise(int points, string success)
        {
            if (points > 0) InfoMeObj.addInfo(success);
        }
    }
}
