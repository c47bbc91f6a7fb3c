/*
 * Keeps the state of a trade as plain fields, while its methods have empty bodies.
 */
namespace Kessar;

public partial class TradePopupQor : PopupQor
{
    public static TradePopupQor me;

    public static TradePopupQor gI() => me ??= new();

    public string nameGiaoDich, itemNameGiaoDich;
    public int xuGiaoDich, xuGiaoDichOrder;
    public sbyte type_gd, type_GiaoDichOrder;
    public long timeGiaoDich;
    public readonly HeldItems offer = new(8);
    public static ItemGame[] listItemGiaoDichOrder;

    /// <summary>
    /// Goes through gI(), so the first read creates the window object if there is none yet.
    /// </summary>
    public static ItemGame[] listItemGiaoDichMe => gI().offer.items;

    public void openUIGiaoDich() { }

    public void refreshTradeB() { }

    public void tradeAccept() { }

    public void reset() { }

    public void cleanTrade() { }
}
