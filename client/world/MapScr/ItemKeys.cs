namespace Kessar;

/// The soft keys of the item windows, the details they show and the items they move.
public partial class MapScr
{
    public void updateItemInfo(int typeUI, ItemGame item) { }

    public ItemGame getItemFocus(int typeUI) => default;

    public void updateCommandForUI() { }

    public void updateKeyBuyItemUITitle() { }

    public void setLCR() { }

    public void convert(int slot) { }

    public void actConvert_HanhTrang() { }

    public void actConvertLeft() { }

    public void Convert() { }

    public void actItemConvertMoveOut() { }

    public void actItemConvertMoveOut2() { }

    public void doBagToStand(int bagCell) { }

    public void doStandToBag() { }

    public void openItemSaleUI() { }

    public void doLuyenThach() { }

    public void actTrangBiSelect() { }

    public void actUpPearlSelect() { }

    public void actLuyenThachSelect() { }
}
