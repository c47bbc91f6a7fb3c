/*
 * Builds the scenes for a trade between two players, for the market stall and for the sale window.
 * Each opener loads the sample hero, opens its window and returns the window's gI() instance, on
 * which the scene goes on clicking. The openers for trade and market also give Service a
 * RecordingSession first, so that it is in place before the scene's clicks.
 */
namespace Kessar.Tests;

partial class Scenes
{
    static readonly Scene[] trade =
    [
        new("trade-empty", () => openTrade().clickCell(0)),
        new("trade-waiting", () => openTrade().clickTrade()),
        new("trade-locked", lockBothOffers),
        new("stall-market", () => openMarket(97, 113, 140, 158, 290, 185, 203, 96, 122, 147, 197, 211)),
        new("stall-market-item", () => openMarket(97, 113, 140).clickCell(2)),
        new("stall-market-buy", askCount),
        new("stall-market-empty", () => openMarket()),
        new("stall-sale-empty", () => openSale()),
        new("stall-sale", holdForSale),
    ];

    static TradePopupQor openTrade()
    {
        Samples.Hero();
        Service.gI().session = new RecordingSession();
        TradePopupQor.gI().begin("Bách Kiếm");
        TradePopupQor.gI().openUIGiaoDich();
        return TradePopupQor.gI();
    }

    /// <summary>
    /// Fills the player's own side first, then writes the other side's coins, goods and LOCKED
    /// state straight into the window, as no second player is there to send them. The click comes
    /// last because it has to find both offers complete.
    /// </summary>
    static void lockBothOffers()
    {
        TradePopupQor window = openTrade();
        window.doTradeItemNumber(0, false);
        window.offer.takeUnits(Char.itMe().listItemBag[5], 40);
        (window.xuGiaoDich, window.xuGiaoDichOrder, window.type_GiaoDichOrder) = (2500, 1_250_000, TradePopupQor.LOCKED);
        TradePopupQor.listItemGiaoDichOrder = [Samples.Item(122, 9), Samples.Item(197, 14), Samples.Item(4)];
        window.clickTrade();
    }

    static GianHangPopupQor openMarket(params int[] goods)
    {
        Samples.Hero();
        Service.gI().session = new RecordingSession();
        GianHangPopupQor market = GianHangPopupQor.gI();
        // With no goods the list of names is empty too, so stall-market-empty opens with neither.
        market.open(goods.Length == 0 ? [] : ["Bách Kiếm", "Tiểu Mai", "Lam Tiễn"]);
        // The second argument varies with the place: places 0 to 4 give 0, 5, 10, 15 and 20 % 17 =
        // 3. No two of the twelve goods in stall-market get the same one, because 17 is prime.
        MapScr.arrItemStands = [.. goods.Select((id, place) => new ItemStandObj(Samples.Item(id, place * 5 % 17), "12", 200_000_000)
        {
            timeStart = (int)GameCanvas.getTimeSecond(), timeEnd = 8000,
        })];
        // The options depend on the template id of the finished item, hence a second pass, which
        // must end before showGoods.
        foreach (ItemStandObj listing in MapScr.arrItemStands) (listing.item.typeUI, listing.item.options) = (ItemGame.U_MUA_VAT_PHAM, Samples.Options(listing.item.template.id));
        market.showGoods();
        return market;
    }

    static void askCount()
    {
        GianHangPopupQor market = openMarket(97, 113, 140);
        market.clickCell(2);
        market.clickButton(GianHangPopupQor.BUY);
    }

    static BanVatPhamPopupQor openSale()
    {
        Samples.Hero();
        MapScr.gI().openPopup(ItemGame.U_BAN_VAT_PHAM);
        return BanVatPhamPopupQor.gI();
    }

    static void holdForSale()
    {
        BanVatPhamPopupQor window = openSale();
        window.clickCell(1);
        window.clickButton(BanVatPhamPopupQor.SELECT);
        window.tfPrice.setText("250000");
    }
}
