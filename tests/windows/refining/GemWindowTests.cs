/*
 * Checks the price and chance formulas directly, then the windows for socketing, removing,
 * polishing and feeding gems and for refining with scrolls. The constructor replaces the static
 * tables with small numbers, on which the expected values rest. Window tests fill the bag, choose
 * by touch, confirm and compare the bytes sent, and many then feed in an answer in hex. A
 * recurring rule is that a choice or a question may outlive its item, so the bag can change
 * between BEGIN and YES.
 */
using Kessar.Engine;
using static Kessar.ManagerDataGame;
using static Kessar.Tests.Samples;

namespace Kessar.Tests;

// The sums and refusals of the gem and scroll windows, and their answers byte by byte.
public sealed class GemWindowTests : SmithyTest
{
    public GemWindowTests()
    {
        // Not all tables start at the same level. GEM_EXP_UP, price_gem, goldUps and maxPercents
        // are indexed by the gem's level. In khamGem, GEM_EXP_LUYEN, price_gem_thao and
        // price_xu_got the first entry belongs to level 1.
        GEM_EXP_UP = [100, 200, 300];
        (khamGem, price_gem, goldUps, maxPercents) = ([10, 51, 0], [1, 800, 1600, 3200], [0, 0, 4, 5], [0, 90, 85, 80]);
        (GEM_EXP_LUYEN, GEM_YEN_UP, price_gem_thao, price_xu_got) = ([30, 60, 120], 20, [900, 1800], [1500, 3000]);
    }

    void LoadSocketing()
    {
        // The weapon is in slot 0, the gems are in 1 and 2 and the stones in 3 and 4. The first
        // gem, of level 2, and the stone in slot 3 are chosen.
        Open(ItemGame.U_KHAM_NGOC, Item(291), Gem(640, 2), Gem(641, 1), Item(2), Item(3, quantity: 5));
        Choose("equipment", 0);
        Choose("gem", 0);
        Touch("materials", "item0");
    }

    /// <summary>
    /// The last byte announces that no slots of used stones follow.
    /// </summary>
    static string Socketed(bool isSuccess) => $"7C {(isSuccess ? "01" : "00")} 00000006 {Money} 00 00";

    /// <summary>
    /// The chance is the stones' worth over the points that the gem's level needs, rounded down and
    /// capped. Items 1, 2 and 3 are worth 3, 9 and 27, and a stack counts as one stone despite its
    /// quantity of 9. So items 2 and 3 give 36 of 51, or 70 %. VIP adds half to the worth before
    /// rounding.
    /// </summary>
    [Theory]
    [InlineData(2, new[] { 2 }, false, 17)] // 9 of 51
    [InlineData(2, new[] { 2 }, true, 25)] // 13.5 is 13
    [InlineData(2, new[] { 2, 3 }, false, 70)]
    [InlineData(2, new[] { 2, 3 }, true, 84)] // the cap of 85 % is 43 whole points
    [InlineData(1, new[] { 11, 11 }, false, 90)]
    [InlineData(1, new[] { 1 }, true, 40)] // VIP counts also where it costs nothing
    [InlineData(1, new[] { 455 }, false, 0)] // a stone without a worth
    [InlineData(3, new[] { 5 }, false, 0)] // nothing is needed
    [InlineData(0, new[] { 5 }, false, 0)]
    public void Gem_level_stones_and_VIP_decide_the_chance_of_socketing(int level, int[] stones, bool isVip, int percent) =>
        Assert.Equal(percent, GemSums.socketChance(Gem(640, level), stones.Select(id => Item(id, quantity: 9)), isVip));

    [Fact]
    public void Prices_follow_the_tables_and_a_level_outside_them_has_none()
    {
        // Index and level agree, from a raw gem at 0 to 3. Removal adds up the prices by level,
        // 900 + 1800 + 1800 = 4500, and counts gems outside the table as nothing.
        ItemGame[] gem = [.. Enumerable.Range(0, 4).Select(level => Gem(640, level))];
        Assert.Equal([null, (800, 0), (1600, 4), (3200, 5)], gem.Select(GemSums.socketPrice));
        Assert.Equal([null, 1500, 3000, null], gem.Select(GemSums.polishPrice));
        // The server may still take such a gem out.
        Assert.Equal([4500, 900, 0], new ItemGame[][] { [gem[1], gem[2], gem[2]], [gem[1], gem[0], gem[3]], [] }.Select(GemSums.removalPrice));
        // Feeding costs 20 yen for each point of worth: (30 + 120) * 20 = 3000. A single raw gem
        // leaves the whole choice without a price.
        Assert.Equal([3000, null], new ItemGame[][] { [gem[1], gem[3]], [gem[1], gem[0]] }.Select(GemSums.feedingPrice));

        gem[1].exp += 50;
        // exp counts from level 0, so progress subtracts what the lower levels took. The top level
        // shows a full bar.
        Assert.Equal([(0, 100), (50, 200), (0, 300), (300, 300)], gem.Select(GemSums.progress));
        GEM_YEN_UP = int.MaxValue;
        // The product exceeds an int, so the price must be computed as a long.
        Assert.Equal(120L * int.MaxValue, GemSums.feedingPrice([gem[3]]));
    }

    [Fact]
    public void A_gem_without_a_price_can_be_removed()
    {
        Open(ItemGame.U_THAO_NGOC, Item(291));
        Choose("equipment", 0);
        // Sends two gems for slot 0: 640 with no experience and 641 with 100 (hex 64), which is
        // just enough for level 1. The raw one is missing from the price table, yet the removal
        // must still go out.
        receive("E1 1C 00 02 0280 00000000 0281 00000064");
        Assert.Equal([0, 1], Bag[0].listGem.Select(gem => gem.upgrade));
        session.Sent.Clear();
        press(mText.BEGIN);
        press(mText.YES);
        Assert.Equal("E11D00", session.Bytes);
    }

    [Fact]
    public void Scrolls_with_a_chance_of_0_percent_are_sent_after_a_yes()
    {
        // A weapon without options uses row 0, so this sets the chance for the weapon below.
        PER_TRUC_TINH_LUYEN[0] = 0;
        ItemGame weapon = Item(291, 14);
        weapon.options = [];
        Open(ItemGame.U_TRUC_LUYEN, weapon, Item(905), Item(905), Item(905));
        Touch("equipment");
        Touch("picker", "item0");
        for (int scroll = 0; scroll < 3; scroll++) Touch("materials", "item" + scroll);
        session.Sent.Clear();
        press(mText.BEGIN);
        Assert.Equal((mText.noChance, ""), (Dialog, session.Bytes));
        press(mText.YES);
        // After the weapon's slot and the number of scrolls come the scrolls' slots, 1 to 3.
        Assert.Equal("6F0003010203", session.Bytes);
    }

    [Theory]
    [InlineData(291, null, 0)]
    [InlineData(291, 3, 2)]
    [InlineData(97, 2, 1)]
    [InlineData(97, null, null)]
    [InlineData(291, 4, null)]
    [InlineData(291, 0, null)]
    public void Type_and_refinement_of_a_weapon_decide_its_row(int id, int? refined, int? row)
    {
        ItemGame weapon = Item(id, 14);
        // Option 85 holds the refinement, and the row is one less: 3 gives 2. Without the option,
        // 291 starts at row 0 while 97 has no row. The values 0 and 4 lie outside the table.
        weapon.options = refined == null ? [] : [new(85, refined.Value)];
        Assert.Equal(row, TrucTinhLuyenPopupQor.rowOf(weapon));
    }

    [Fact]
    public void Socketing_checks_gold_first_and_takes_the_gem_that_was_sent()
    {
        LoadSocketing();
        Touch("vip");
        Assert.NotNull(shown($"{mText.PERCENT}: 25%"));
        // The gem costs 4 gold and 1600 in coins and yen together. With 3 gold the first refusal
        // is about gold, although 800 + 799 is also one short. With 4 gold the missing coin shows,
        // and one more yen is enough.
        foreach ((int gold, string refusal) in new[] { (3, mText.NOT_ENOUGH_GOLD_UPGRADE), (4, mText.NOT_ENOUGH_COIN_UPGRADE) })
        {
            (Me.luong, Me.xu, Me.yen) = (gold, 800, 799);
            // Without this, the notice of the first pass could satisfy the second.
            InfoMeObj.infoWaitToShow.Clear();
            press(mText.BEGIN);
            GameCanvas.msgdlg.clickButton(0);
            Assert.Equal((refusal, ""), (Notice, session.Bytes));
        }
        Me.yen++;
        press(mText.BEGIN);
        press(mText.YES);
        Assert.Equal("7C0001010103", session.Bytes);

        MapScr.gI().closeWindows();
        // Four slots are announced: one is valid, two are not, and the last is missing.
        receive($"7C 01 00000006 {Money} 00 04 03 FF 64");
        // The gem has left slot 1 and the stone slot 3, the one valid slot announced. The invalid
        // slots must not disturb anything.
        Assert.Equal([0, 2, 4], Bag.Where(item => item != null).Select(item => item.indexUI));
        Assert.Equal((0, 6, 7, 8), (Bag[0].expires, Me.luong, Me.xu, Me.yen));
        Assert.DoesNotContain(Bag, item => item is { isSelect: true });
    }

    [Fact]
    public void An_unrelated_refusal_leaves_no_socketed_gem_in_the_bag()
    {
        LoadSocketing();
        press(mText.BEGIN);
        press(mText.YES);
        // The refusal concerns something else, so the gem must still be remembered when the real
        // answer comes.
        receive(Refusal);
        receive(Socketed(true));
        Assert.Null(Bag[1]);
    }

    [Fact]
    public void A_choice_or_a_yes_has_no_effect_if_its_item_is_gone()
    {
        Open(ItemGame.U_THAO_NGOC, Item(291));
        Touch("equipment");
        Touch("picker", "item0");
        // The button is fetched while the item exists and pressed after message 0A has removed it
        // from slot 0. Nothing may be sent for an item that is gone.
        ImageClickButton select = shown(mText.select).Parent.Get<ImageClickButton>();
        receive("0A 00");
        select.press();
        Assert.Empty(session.Sent);

        LoadSocketing();
        press(mText.BEGIN);
        // The gem in slot 1 vanishes while the question is open, so YES drops the choice and says
        // so instead of sending.
        receive("0A 01");
        press(mText.YES);
        Assert.Equal(("", null, mText.choiceChanged), (session.Bytes, KhamNgocPopupQor.itemNgoc, Dialog));

        GameCanvas.endDlg();
        Choose("gem", 0);
        session.Sent.Clear();
        press(mText.BEGIN);
        // Adds items to slot 20 (hex 14), which is not part of the choice. Such a change must not
        // cancel the YES, and the gem from slot 2 is sent.
        receive("08 14 0001 00 00 00000003");
        press(mText.YES);
        Assert.StartsWith("7C0002", session.Bytes);
    }

    [Fact]
    public void At_most_nineteen_stones_can_be_chosen()
    {
        Open(ItemGame.U_KHAM_NGOC, [.. Enumerable.Range(0, 20).Select(_ => Item(0))]);
        // Marks 18 stones. The next touch makes nineteen, and the one after it is refused.
        foreach (ItemGame stone in Bag[2..20]) stone.isSelect = true;
        Touch("materials", "item0");
        Touch("materials", "item1");
        Assert.Equal((true, false, mText.DA_FULL), (Bag[0].isSelect, Bag[1].isSelect, Dialog));
        press(mText.CLOSE);
        // The limit blocks only additions, so a touch on a chosen stone still takes it back.
        Touch("materials", "item0");
        Assert.False(Bag[0].isSelect);
    }

    [Fact]
    public void A_tap_in_the_picker_only_shows_the_gem()
    {
        Open(ItemGame.U_GOT_NGOC, Gem(640, 1), Gem(641, 2));
        Choose("gem", 0);
        Bag[1].expires = 0;
        Touch("gem");
        Touch("picker", "item1");
        strike(Key.Escape);
        // This message arrives after the gem's panel was closed and must not bring the select
        // button back.
        receive("2A 03 01 00 FFFFFFFF 00000001 00 00 0000012C");
        Assert.Null(shown(mText.select));
        strike(Key.Escape);

        session.Sent.Clear();
        Me.xu = 1499;
        press(mText.BEGIN);
        Assert.Equal(mText.KHONG_DU_XU_LUYEN_NGOC, Dialog);
        press(mText.CLOSE);
        Me.xu++;
        press(mText.BEGIN);
        press(mText.YES);
        // Slot 0 is sent, the gem that was chosen, and not slot 1, which was only tapped.
        Assert.Equal("E11E00", session.Bytes);
    }

    [Fact]
    public void A_raw_gem_shows_its_level_in_the_polishers_slot_only()
    {
        Open(ItemGame.U_GOT_NGOC, Gem(640, 0));
        Touch("gem");
        Assert.Null(shown("+0"));

        Touch("picker", "item0");
        press(mText.select);
        Assert.NotNull(shown("+0"));
    }

    [Fact]
    public void Feeding_checks_money_and_warns_of_binding_and_higher_gems()
    {
        Open(ItemGame.U_LUYEN_NGOC, Gem(640, 1), Gem(641, 2, isLock: true));
        Choose("gem", 0);
        Touch("materials", "item0");
        press(mText.select);
        // The material is of level 2 and worth 60, so the price is 60 * 20 = 1200 in either
        // currency.
        string inYen = $"{GameCanvas.getMoneys(1200)} {mText.YEN}", inXu = $"{GameCanvas.getMoneys(1200)} {mText.XU}";
        (string button, int yen, string dialog, string answer)[] steps =
        [
            (inYen, 1199, mText.KHONG_DU_YEN_LUYEN_NGOC, mText.CLOSE),
            (inXu, 0, mText.CO_LEVEL_CAO_HON, mText.khong),
            (inYen, 1200, mText.NGOC_SAU_LUYEN_SE_BI_KHOA, mText.khong),
            (inYen, 1200, mText.NGOC_SAU_LUYEN_SE_BI_KHOA, mText.YES),
        ];
        // With 1199 yen the money is short. Paying in coins goes straight to the warning about the
        // higher gem, while yen first bring the warning about binding. Nothing may be sent during
        // these steps, and the last YES only leads on to the second question.
        foreach ((string button, int yen, string dialog, string answer) in steps)
        {
            Me.yen = yen;
            press(button);
            Assert.Equal((dialog, ""), (Dialog, session.Bytes));
            press(answer);
        }
        press(mText.YES);
        Assert.Equal("7D00000101", session.Bytes);

        // Hex A0 is 160 experience. Level 1 began at 100, so the bar shows 60 of 200, or 30 %. The
        // last byte is the slot of the gem fed.
        receive($"7D 00 000000A0 {Money} 01 01");
        Assert.Equal((null, null), (Dialog, Bag[1]));
        Assert.NotNull(shown("60/200"));
        Assert.Equal("Luyện ngọc thành công. Cấp: 1 + 30%", InfoMeObj.infoWaitToShow[^1].s);
        strike(Key.Escape);
        Assert.Null(GameCanvas.currentPop);
    }

    [Fact]
    public void A_material_can_be_removed_when_no_more_can_be_added()
    {
        Open(ItemGame.U_LUYEN_NGOC, [.. Enumerable.Range(0, 25).Select(_ => Gem(640, 1))]);
        // Marks 24 gems, which fills the window, so the one in slot 0 is refused.
        foreach (ItemGame gem in Bag[1..25]) gem.isSelect = true;
        Touch("materials", "item0");
        press(mText.select);
        Assert.Equal((mText.DA_FULL, false), (Dialog, Bag[0].isSelect));

        // The panel closes first, and the choice stays.
        press(mText.CLOSE);
        // Escape and the close button must each leave only the panel and not undo the choice.
        foreach (Action leave in new[] { () => strike(Key.Escape), () => doubleClick(Piece("close")) })
        {
            Touch("materials", "item1");
            leave();
            Assert.Equal((null, true), (shown(mText.boRa), Bag[1].isSelect));
        }

        Touch("materials", "item1");
        press(mText.boRa);
        Assert.False(Bag[1].isSelect);
    }

    [Theory]
    [InlineData("7C 01 0000")]
    [InlineData("7D 00 00")]
    [InlineData("6F")]
    [InlineData("15 01 0000")]
    [InlineData("E1 2B 00")]
    [InlineData("E1 13 00")]
    [InlineData("E1 1D 00 01")]
    [InlineData("E1 1E 00")]
    public void A_truncated_answer_leaves_the_bag_unchanged(string answer)
    {
        // A copy, because the answer could change the bag's own array in place.
        ItemGame[] before = [.. Bag];
        receive(answer);
        Assert.Equal(before, Bag);
    }
}
