/*
 * Checks, without the practice server, how the map screen reacts to items placed straight into its
 * lists. The tests set up the bag or a popup, call the method that refreshes the soft key or acts
 * on it, and read the outcome from the left key, the message dialog and the requests collected in
 * the session. Much of this state is static, so the cases within a test run in a fixed order and
 * clear what they count.
 */
namespace Kessar.Tests;

// The soft keys and details that the map screen keeps for the item windows.
public sealed class ItemKeyTests : PlayingTest
{
    static MapScr Map => MapScr.gI();

    /// <summary>
    /// Expiry starts at -1 because 0 marks details that have not arrived, as the first test shows
    /// by setting it.
    /// </summary>
    static ItemGame Item(short id, sbyte type, int slot = 0) =>
        new() { template = new(id, type, 2, "Thing", "", 1, 0, 0, false), typeUI = ItemGame.U_BAG, indexUI = slot, quantity = 1, expires = -1 };

    int RequestsFor(ItemGame item)
    {
        // Cleared first, so the count covers this call alone and the request stays in the list for
        // a closer look.
        session.Sent.Clear();
        Map.updateItemInfo(ItemGame.U_BAG, item);
        return session.Sent.Count;
    }

    [Fact]
    public void Missing_or_outdated_item_details_are_requested()
    {
        ItemGame unknown = Item(1, ItemGame.T_HP), mask = Item(211, ItemGame.T_MATNA);
        unknown.expires = 0;
        // The calls run in array order: the unknown item is requested both times, the mask only
        // the first time, although its expiry is set. Once 10,001 has been added to the clock, the
        // mask is requested again.
        Assert.Equal([1, 1, 1, 0], new[] { unknown, unknown, mask, mask }.Select(RequestsFor));
        now += 10_001;
        Assert.Equal(1, RequestsFor(mask));

        GameCanvas.currentPop = GianHangPopupQor.gI();
        RequestsFor(unknown);
        Assert.Equal(CmdMsg.VIEW_ITEM_GIAN_HANG, Assert.Single(session.Sent).command);
    }

    [Fact]
    public void Tempering_needs_a_recipe_and_asks_before_using_a_stone()
    {
        string question = $"Thing: {mText.LUYENTHACH_MAT_DA}";
        (int low, int mid, short[] stones, int key, string said)[] cases =
        [
            (9, 0, [], MapScr.TEMPER_MENU, null), (3, 0, [10], MapScr.TEMPER_MENU, question), (0, 3, [11], MapScr.TEMPER_MENU, question),
            (0, 3, [10], MapScr.STONES_TAKE_OUT, mText.ONLY_LUYENTHACH4), (3, 0, [10, 10], MapScr.STONES_TAKE_OUT, mText.ONLY_LUYENTHACH3),
            (4, 0, [10], MapScr.TEMPER_MENU, mText.MAX_LUYENTHACH1), (1, 1, [], MapScr.STONES_TAKE_OUT, mText.NOT_ENOUGH_LUYENTHACH1),
        ];
        foreach ((int low, int mid, short[] stones, int key, string said) in cases)
        {
            Map.openPopup(ItemGame.U_LUYEN_THACH);
            ItemGame[] mix =
            [
                .. stones.Select(id => Item(id, ItemGame.T_CRYSTAL)), .. Enumerable.Repeat(Item(455, 27), low), .. Enumerable.Repeat(Item(456, 27), mid),
            ];
            // Overwrites only as many slots as the mix has, so after the nine items of the first
            // case the shorter mixes need the other slots to be empty already.
            mix.CopyTo(LuyenDaPopupQor.listItemLuyenDa, 0);
            Map.updateCommandForUI();
            // The amounts stand on both sides only so that a failure names its case.
            Assert.Equal((low, mid, key), (low, mid, Map.left.idAction));

            session.Sent.Clear();
            Map.doLuyenThach();
            // Without an expected message the request goes out at once; with a question or a
            // refusal nothing may be sent yet.
            Assert.Equal((said, said == null ? 1 : 0), (GameCanvas.currentDlg == null ? null : GameCanvas.msgdlg.text, session.Sent.Count));
            GameCanvas.endDlg();
            frames();
        }
    }

    [Fact]
    public void Items_go_to_their_conversion_slots_and_back()
    {
        ItemGame[] owned = [Item(0, ItemGame.T_WEAPON, 0), Item(0, ItemGame.T_WEAPON, 1), Item(270, 27, 2), Item(0, ItemGame.T_WEAPON, 3), Item(1, ItemGame.T_HP, 4)];
        (Me.listItemBag, owned[1].upgrade) = ([.. owned], 4);
        // The loop variable is the screen's own selection. Item 0 is not upgraded and is turned
        // away while the first slot is empty; item 1, at upgrade 4, fills that slot, after which
        // the plain item 3 is accepted.
        for (MapScr.indexSelect = 0; MapScr.indexSelect < owned.Length; MapScr.indexSelect++) Map.actConvert_HanhTrang();
        Assert.Equal([owned[1], owned[3], owned[2]], MapScr.arrItemConvert);
        Assert.Equal([owned[0], null, null, null, owned[4]], Me.listItemBag);
        Assert.Equal(mText.ONLY_CONVERT, GameCanvas.msgdlg.text);

        Map.Convert();
        // The request ends with the bag places of the three slots in slot order: 1, 3, 2.
        Assert.EndsWith("010302", session.Bytes.Replace(" ", ""));
        Map.resetButton();
        session.Sent.Clear();
        Map.Convert();
        Assert.Empty(session.Sent);
        Assert.Equal(owned, Me.listItemBag);
    }

    [Fact]
    public void The_sale_key_needs_an_unbound_item_a_price_and_the_fee()
    {
        Me.listItemBag = [Item(0, ItemGame.T_WEAPON, 0), Item(0, ItemGame.T_WEAPON, 1)];
        Me.listItemBag[0].isLock = true;
        GameCanvas.currentPop = BanVatPhamPopupQor.gI();
        Map.doBagToStand(0);
        Assert.Equal((null, mText.ONLY_NO_EXPIRE), (MapScr.itemSell, GameCanvas.msgdlg.text));

        Map.doBagToStand(1);
        // The fee is 5000, so 4999 is just too little; a price must be a number above zero.
        foreach ((string price, long xu, bool isOffered) in new[] { ("7", 5000L, true), ("7", 4999, false), ("x", 5000, false), ("0", 5000, false) })
        {
            (BanVatPhamPopupQor.gI().tfPrice, Me.xu) = (new() { text = price }, xu);
            Map.updateCommandForUI();
            Assert.Equal(isOffered, Map.left != null);
        }
    }
}
