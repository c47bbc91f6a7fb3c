using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// The tutorial pointer: the screen is dimmed, and a copy of the one control to press pulses above it.
/// A tap on the copy does what the control does, and leads to the next step.
public partial class GameCanvas
{
    const int WEAPON_CHOSEN = 3;

    /// Food that the first quests ask for, and how much of it.
    const int FOOD = 23, FOOD_NEEDED = 2;

    /// The item that each class learns to use, first class first.
    static readonly short[] classItems = [40, 49, 58, 67, 76, 85, 854, 855];

    public static void setTaskUI(int index)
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
        scaleToSubTaskUI = scaleSubTaskUI + new Vector2(0.2f);
    }

    /// The bag shows the panel of an item: the first weapon's button is next.
    public static void pointAtUse()
    {
        const int WEAPON_QUEST = 2;
        if (isShowTaskUI && indexShowTaskUI == WEAPON_CHOSEN && Char.itMe().taskMaint?.taskId == WEAPON_QUEST) setTaskUI(WEAPON_CHOSEN);
    }

    public static void closeTaskUI()
    {
        objSubTaskUI?.Destroy();
        (objSubTaskUI, rectSubTaskUI, rectHandTask, textSubTaskUI) = (null, null, null, null);
        isShowTaskUI = objTaskUI.Active = false;
    }

    public static void updateTaskUI()
    {
        if (!isShowTaskUI || rectSubTaskUI == null) return;
        pulse();
        switch (indexSubTask)
        {
            case 4 when gameTick % 4 == 0:
                textSubTaskUI.setText($"{mText.banCanMua}{missingFood()} {ManagerDataGame.getItemTemplate(FOOD).name}");
                break;
            case 5 when currentPop is not BagPopupQor:
                closeTaskUI();
                break;
            case 10 or 11:
                placeTopIcon();
                break;
        }
    }

    /// Who owns enough already and is still asked has to buy by the quest's own count.
    static int missingFood()
    {
        int owned = MapScr.getItemBag(FOOD)?.quantity ?? 0;
        if (owned >= FOOD_NEEDED) owned = Char.itMe().taskMaint?.count ?? 0;
        return Math.Max(FOOD_NEEDED - owned, 0);
    }

    static void pulse()
    {
        Vector2 target = dirTaskUI == 1 ? scaleToSubTaskUI : scaleSubTaskUI, scale = new(rectSubTaskUI.ScaleX, rectSubTaskUI.ScaleY);
        Vector2 way = target - scale;
        scale = way.Length() <= Clock.Delta ? target : scale + Vector2.Normalize(way) * Clock.Delta;
        (rectSubTaskUI.ScaleX, rectSubTaskUI.ScaleY) = (scale.X, scale.Y);
        if (Vector2.Distance(scale, target) < 0.05f) dirTaskUI = (sbyte)-dirTaskUI;
    }

    /// A tap on the control of a step.
    public class IActionButIcon(int type, int index = 0) : IActionQor
    {
        public sbyte type = (sbyte)type;

        /// The cell of the bag that a step points at.
        public int index = index;

        public void performAction()
        {
            closeTaskUI();
            MapScr map = MapScr.gI();
            BagPopupQor bag = BagPopupQor.gI();
            switch (type)
            {
                case 0:
                    setTaskUI(1);
                    break;
                case 1:
                    MenuLeftQor.gI().closeM();
                    map.doHanhTrang();
                    InfoMeObj.addInfo(mText.chonVuKhiDeSuDung);
                    setTaskUI(2);
                    break;
                case 2:
                    // The bag's item panel goes on with step 3, at once when it knows the item.
                    indexShowTaskUI = WEAPON_CHOSEN;
                    isShowTaskUI = objTaskUI.Active = true;
                    bag.clickCell(0, index);
                    map.showHelpAuto(mText.bamGiuNutAuto, (int)map.xMenu - w / 2 - 40, (int)map.yMenu - h / 2 + 70, 3);
                    break;
                case 3:
                    bag.useItemInBag(1);
                    startOK(mText.daSuDungVuKhi, 10003, null);
                    break;
                case 5:
                    bag.performPopup(BagPopupQor.CLICK_CELL, (short)index);
                    setTaskUI(6);
                    break;
                case 6:
                    bag.clickButTrangBi(0, 0);
                    bag.closePopup();
                    break;
                case 7:
                    bag.clickGanSkill(1);
                    bag.close();
                    InfoMeObj.addInfo(mText.congKyNangThanhCong);
                    break;
                case 8:
                    bag.clickCellTiemNang(1, 0);
                    InfoMeObj.addInfo(mText.congTiemNangThanhCong);
                    break;
                case 9:
                    map.clickTask(0, null);
                    if (map.rectTaskTick != null) map.rectTaskTick.Active = true;
                    break;
                case 10:
                    map.doButIcon(13);
                    setTaskUI(11);
                    break;
                case 11:
                    map.doButIcon(5);
                    setTaskUI(12);
                    break;
                case 12:
                    ShopItemPopup.gI().clickTabLeft(2);
                    break;
            }
        }
    }
}
