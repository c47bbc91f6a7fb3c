using Kessar.Server;

namespace Kessar.Tests;

/// All item windows together, against the practice server.
public sealed class BelongingsTests : SteppedGame
{
    static TradePopupQor Trade => TradePopupQor.gI();
    static GianHangPopupQor Market => GianHangPopupQor.gI();
    static BanVatPhamPopupQor Sale => BanVatPhamPopupQor.gI();
    static ShopItemPopup Shop => ShopItemPopup.gI();
    static BagPopupQor Bag => BagPopupQor.gI();

    readonly HashSet<sbyte> asked = [];
    Random dice;

    Character Kept => server.Game.Accounts.Characters.Single();

    public BelongingsTests()
    {
        arrive("Mai");
        GameCanvas.closeTaskUI();
        foreach (string gift in new[] { "/level 40", "/money", "/item 95", "/item 96", "/item 4 30", "/item 14 50" }) command(gift);
        line.OnSend = request => asked.Add(request.command);
    }

    static void Answer(string typed)
    {
        if (GameCanvas.currentDlg is not InputDialog input) return;
        input.tfInput.setText(typed);
        input.clickButton(1);
    }

    void StartTrade()
    {
        Service.gI().tradeInvite(server.Game.Players.Single().Room.People.OfType<Actor>().First().Id);
        exchange();
    }

    [Fact]
    public void Somebody_alone_finds_a_partner_a_seller_and_a_buyer()
    {
        long xu = Me.xu;
        StartTrade();
        Trade.clickCell(Me.getItemHanhTrang(95).indexUI);
        press(mText.select);
        press(mText.chuyenXu);
        Answer("240");
        press(mText.LOCK1);
        exchange();
        Trade.clickCellTrade(1, 0);
        exchange();
        Assert.True(Trade.objPopupInfo != null && Trade.objPopupInfo.Active);
        press(mText.dongY);
        exchange();
        Assert.Equal((xu += 720 - 240, null, 60), (Me.xu, Me.getItemHanhTrang(95), Me.listItemBag.Where(item => item?.template.id == 14).Sum(item => item.quantity)));

        Service.gI().requestListNameGianHang();
        press("Bách Kiếm");
        exchange();
        Market.clickCell(0);
        press(mText.buy);
        Answer("1");
        exchange();
        Assert.Equal((xu -= 12_000, 4), (Me.xu, Me.getItemHanhTrang(95).upgrade));

        Service.gI().requestBanVatPham();
        exchange();
        Sale.clickCell(Sale.listItemUpdate.IndexOf(Me.getItemHanhTrang(95)));
        press(mText.select);
        write("10000");
        press(mText.BEGIN);
        press(mText.YES);
        within(90, () => Me.xu == xu - 5000 + 9500, "the price less fee and tax");
        AssertSameAsKept();
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Nothing_is_lost_or_doubled_whatever_is_done_and_however_late_the_answers_come(int seed)
    {
        dice = new(seed);
        Map.openPopup(ItemGame.U_RUONG);
        exchange();
        Action[] visits = [Trading, Trading, Buying, Selling, Shopping, Rummaging];
        for (int turn = 0; turn < 120; turn++)
        {
            visits[dice.Next(visits.Length)]();
            if (dice.Next(2) == 0) GameCanvas.endPopup();
            if (turn % 10 < 9) continue;

            GameCanvas.endPopup();
            for (int i = 0; i < 3; i++) exchange();
            GameCanvas.endPopup();
            AssertSameAsKept();
        }
        Assert.Superset(new HashSet<sbyte>
        {
            CmdMsg.TRADE_ACCEPT, CmdMsg.BUY_ITEM_GIAN_HANG, CmdMsg.SEND_ITEM_TO_AUCTION, CmdMsg.ITEM_BUY, CmdMsg.ITEM_USE, CmdMsg.REMOVE_ITEM_BAG,
        }, asked);
    }

    /// One thing after the other while the window is open, with typed counts, late answers and interruptions in between.
    void Play(PopupQor window, params Action[] steps)
    {
        foreach (Action step in steps)
        {
            if (GameCanvas.currentPop != window) return;
            step();
            Answer($"{dice.Next(4)}");
            if (shown(mText.YES) != null) press(mText.YES);
            if (dice.Next(3) > 0) exchange();
            GameCanvas.endDlg();
            switch (dice.Next(60))
            {
                case 0: Map.resetButton(); break;
                case 1: command("/item 14 3"); break;
                case 2: travel(LoadMapgame.mapID == 1 ? 27 : 1); break;
            }
        }
    }

    int AnySlot => Me.listItemBag.Where(item => item != null).Select(item => item.indexUI).OrderBy(_ => dice.Next()).FirstOrDefault();

    void Trading()
    {
        if (server.Game.Players.Single().Room.People.Count < 2) command("/join");
        StartTrade();
        Action choose = () => Trade.clickCell(AnySlot), offer = () => Trade.clickButInven(0);
        Play(Trade, choose, offer, offer, choose, offer, () => Trade.clickButInven(1), Trade.clickTrade, () => frames(300), Trade.clickTrade);
    }

    void Buying()
    {
        Service.gI().requestListNameGianHang();
        exchange();
        Play(Market, () => Market.clickTab(dice.Next(2)), exchange, () => Market.clickCell(dice.Next(6)), () => Market.clickButton(GianHangPopupQor.BUY));
    }

    void Selling()
    {
        Service.gI().requestBanVatPham();
        exchange();
        Play(Sale, () => Sale.clickCell(dice.Next(4)), () => Sale.clickButton(BanVatPhamPopupQor.SELECT),
            () => Sale.tfPrice.setText($"{dice.Next(1, 8) * 5000}"), () => Sale.clickButton(BanVatPhamPopupQor.SELL));
    }

    void Shopping()
    {
        short[] buttons = [ShopItemPopup.LEFT_BUTTON, ShopItemPopup.RIGHT_BUTTON, ShopItemPopup.BAG_LEFT_BUTTON, ShopItemPopup.BAG_RIGHT_BUTTON];
        Map.openPopup(dice.Next(2) == 0 ? ItemGame.U_RUONG : ItemGame.U_DUOC_PHAM);
        Action click = () => Shop.performPopup(buttons[dice.Next(buttons.Length)], 0);
        Play(Shop, exchange, () => Shop.clickCell(0, dice.Next(4)), click, () => Shop.clickCellInven(0, AnySlot), click);
    }

    void Rummaging()
    {
        Map.doHanhTrang();
        Action choose = () => Bag.clickCell(BagPopupQor.TAB_BAG, AnySlot);
        Play(Bag, choose, Bag.doRemoveItemBag, () => Service.gI().inputNumSplit(AnySlot, 1),
            () => Bag.clickCell(BagPopupQor.TAB_BAG, Me.listItemBag.FirstOrDefault(item => item?.isTypeBody() == true)?.indexUI ?? 0), () => Bag.useItemInBag(1),
            () => Bag.performPopup(BagPopupQor.SORT, 0));
    }

    void AssertSameAsKept()
    {
        Assert.Equal((Kept.Coins, Kept.Yen, Kept.Gold), (Me.xu, Me.yen, Me.luong));
        Assert.Equal(
            Kept.Bag.Concat(Me.listItemChest == null ? [] : Kept.Chest).Select(item => (item?.Template, item?.Quantity, item?.Locked)),
            Me.listItemBag.Concat(Me.listItemChest ?? []).Select(item => ((int?)item?.template.id, item?.quantity, item?.isLock)));
        Assert.Equal(Kept.Body.Select(item => item?.Template), Me.listItemBody.Take(Kept.Body.Length).Select(item => (int?)item?.template.id));
    }
}
