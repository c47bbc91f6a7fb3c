/*
 * Offers the window's members with empty bodies: apart from gI, a call to a method here changes
 * nothing. Callers share one instance, which gI creates on first use and keeps in me; setting me
 * to null makes the next call create another. The selected tab and the two flags are static, so
 * they can be read and set without an instance, while the measures belong to the instance.
 */
namespace Kessar;

public partial class BagPopupQor : PopupQor
{
    public static BagPopupQor me;

    public static BagPopupQor gI() => me ??= new();

    public static int indexTab;
    public static bool isAutoTiemNang, isCongDiemYes;
    public int subLuong;
    public float xPopup, w, wPopup, wRect, hRect, hPopup, hCell;
    public int numberCellHanhTrang;

    public void init() { }

    public void clickEye() { }

    public void updateItemInfo() { }

    public void createCharTrangBi() { }

    /// On tab 0, arriving icons rebuild the list: see IconWatch.
    public void createHanhTrang() { }

    public void updateYen() { }

    public void refreshItemMon() { }

    public void refeshCharInfo() { }

    public void refreshThongTinThu() { }

    public void updatePointSkill() { }

    public void upPotential() { }

    public void refreshCollectFashion() { }

    public void clickTab(int tab) { }

    public void setLCR(int index) { }

    public void setItemFashionShow(int index) { }

    public void refreshTrangBi() { }

    public void clickBg() { }

    public void useItemInBag(int count) { }

    public void clickCell(int tab, int index) { }

    public void clickButTrangBi(int type, int index) { }

    public void clickCellTiemNang(int type, int index) { }

    public void ganSkill() { }

    public void clickGanSkill(int type) { }
}
