using System.Numerics;
using Kessar.Engine;

namespace Kessar;

// The tutorial pointer: the screen is dimmed, and a copy of the one control to press pulses above it.
// A tap on the copy does the same as the control, and starts the next step.
public partial class GameCanvas
{
    /// <summary>Food that the first quests ask for, and how much of it.</summary>
    const int FOOD = 23, FOOD_NEEDED = 2;

    /// <summary>How much the control grows when it pulses.</summary>
    const float PULSE = 0.2f;

    /// <summary>The item that each class learns to use, first class first.</summary>
    static readonly short[] classItems = [40, 49, 58, 67, 76, 85, 854, 855];

    /// <summary>Shows a step. A chat line that is being typed stays open above it.</summary>
    public static void setTaskUI(int index) => MapScr.keepLine(() => showStep(index));

    static void showStep(int index)
    {
        closeTaskUI();
        indexSubTask = (sbyte)index;
        objSubTaskUI = createStep(index);
        if (objSubTaskUI == null) return;
        isShowTaskUI = objTaskUI.Active = true;
        dirTaskUI = 1;
        // Only the food tab does not pulse.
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
        // Without the quest no step follows, and the screen would stay dark without a control.
        else if (objSubTaskUI == null) closeTaskUI();
    }

    /// <summary>Shows the first step towards the food. Guidance waits, and resumes afterwards.</summary>
    public static void pointAtShop() => setTaskUI(MapScr.isShowMenuIconTop ? TutorialStep.SHOP : TutorialStep.ICON_ROWS);

    /// <summary>Called when the server has refused a request, or the shop has. A player who can't buy the food must be able to leave the shop, without guidance back to it.</summary>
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
        // Another player's request is no refusal: the lesson continues after it.
        if (currentDlg != null && requestAsked == null) giveUpPurchase();
        if (!isShowTaskUI) return;
        // Hide the pointer while it would cover a view that has opened meanwhile, or the map in a duel.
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

    /// <summary>The step has become impossible: death or a new map has closed its window.</summary>
    static bool isStepLost => indexSubTask switch
    {
        TutorialStep.BAG => menu is not MenuLeftQor,
        TutorialStep.WEAPON or TutorialStep.USE_WEAPON or TutorialStep.CLASS_ITEM or TutorialStep.USE_CLASS_ITEM
            or TutorialStep.SKILL or TutorialStep.POTENTIAL => currentPop is not BagPopupQor,
        _ => false,
    };

    /// <summary>The control belongs to the map screen or its menu, not to a window.</summary>
    static bool isStepOnMap =>
        indexSubTask is TutorialStep.FIRST_QUEST or TutorialStep.MENU or TutorialStep.BAG or TutorialStep.ICON_ROWS or TutorialStep.SHOP;

    /// <summary>The amount of food that is still to be bought. If the bag contains enough but the quest is not finished, its own count decides.</summary>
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

    /// <summary>The action of a step's control.</summary>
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
                    // The bag's item panel shows the next step, at once if it has the item's details.
                    indexShowTaskUI = TutorialStep.USE_WEAPON;
                    isShowTaskUI = objTaskUI.Active = true;
                    bag.clickCell(0, index);
                    break;
                case TutorialStep.USE_WEAPON:
                    bag.useItemInBag(1);
                    // The bag may ask whether to bind the weapon, or explain why the hero can't wear it.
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

        // The server has not answered yet: <c>points</c> is the number before the click.
        static void praise(int points, string success)
        {
            if (points > 0) InfoMeObj.addInfo(success);
        }
    }
}
