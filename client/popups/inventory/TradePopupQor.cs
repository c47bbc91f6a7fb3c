namespace Kessar;

public partial class TradePopupQor : PopupQor
{
    public static TradePopupQor me;

    public static TradePopupQor gI() => me ??= new();

    public string nameGiaoDich, itemNameGiaoDich;
    public int xuGiaoDich, xuGiaoDichOrder;
    public sbyte type_gd, type_GiaoDichOrder;
    public long timeGiaoDich;
    public static ItemGame[] listItemGiaoDichMe, listItemGiaoDichOrder;

    public void openUIGiaoDich() { }

    public void refreshTradeB() { }

    public void tradeAccept() { }

    public void reset() { }

    public void cleanTrade() { }
}
