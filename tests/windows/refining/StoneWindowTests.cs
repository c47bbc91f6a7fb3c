/*
 * Plays the smith's windows and trays through the client while the test itself stands in for the
 * server. A test fills the bag, opens a window, chooses items and compares the bytes sent with the
 * slots it chose; then it feeds in an answer as hex and reads the bag, the dialog and the drawn
 * objects. Requests name bag slots, while pickers and material lists count only what they offer,
 * so the two numbers often differ. The bag, the dialog, the tables and MapScr.indexSelect are
 * static state, which is why tests with several rounds end dialogs and reset the tray between
 * them.
 */
using Kessar.Engine;
using static Kessar.ManagerDataGame;
using static Kessar.Tests.Samples;

namespace Kessar.Tests;

// The rules of splitting, conversion, promotion, combining and the three modes, and their answers byte by byte.
public sealed class StoneWindowTests : SmithyTest
{
    // A bound stone of grade 1 for slot 5: as the answer has it, and as a new item of the bag.
    const string Combined = "13 01 05 0001 01 00 0000000000000007", Arrived = "08 05 0001 01 00 00000001";

    // Ticks cells, also those that are scrolled out of sight.
    void Tick(params IEnumerable<int> cells)
    {
        // Frames run first so that the list catches up with the window opened just before. A cell
        // is found by its place in the list, so cell 0 is the first item offered and not
        // necessarily bag slot 0.
        frames();
        foreach (int cell in cells) Stage.Find("materials").Find("item" + cell).Get<ImageClickButton>().action.performAction();
    }

    /// <summary>
    /// The expected lists fit worths of 1, 3 and 9 for stones 0, 1 and 2, paid out from the largest
    /// down with the odd half dropped. 37 gives 18 = 9 + 9, 11 gives 5 = 3 + 1 + 1, and 14 gives 7
    /// = 3 + 3 + 1. Type 11 returns nothing even at +5.
    /// </summary>
    [Theory]
    [InlineData(ItemGame.T_WEAPON, 3, new[] { 2, 2 })] // half of 6 + 11 + 20
    [InlineData(2, 2, new[] { 1, 0, 0 })] // half of 4 + 7
    [InlineData(3, 2, new[] { 1, 1, 0 })] // half of 5 + 9
    [InlineData(11, 5, new int[0])]
    public void Type_and_upgrade_decide_which_stones_a_split_returns(int type, int upgrade, int[] stones)
    {
        ItemGame item = Item(96, upgrade);
        item.template.type = (sbyte)type;
        Assert.Equal(stones, StoneSums.split(item));
    }

    [Theory]
    [InlineData(1, 0, new[] { 88, 3 })]
    [InlineData(1, 2, new[] { 89, 3 })]
    [InlineData(1, 4, new[] { 147, 136 })]
    [InlineData(3, 1, new[] { 108 })]
    [InlineData(12, 1, new[] { 100 })]
    public void Type_and_element_decide_what_a_promotion_may_add(int type, int element, int[] options)
    {
        // Only rows 0, 5 and 8 hold options, so the cases show which row a type reads: 5 for type
        // 1, 8 for type 3 and 0 for type 12. For type 1 the element matters too: element 0 gets
        // row 5 as it stands, while elements 2 and 4 get ids that are not in this table.
        optTinhLuyen = [[100], [], [], [], [], [88, 3], [], [], [108], []];
        Assert.Equal(options, TinhLuyenPopupQor.optionsFor(type, element));
    }

    [Fact]
    public void A_split_needs_room_and_its_stones_arrive_without_a_window()
    {
        // Three items and 36 single stones fill 39 of the 40 places. Two stones are due, and the
        // place of the chosen item does not count as room, so one free place is too few.
        Open(ItemGame.U_TACH_HUYEN_TINH, [Item(95), Item(96, 9), Item(97, 3, isLock: true), .. Singles(14, 36)]);
        Choose("equipment", 0);
        // The first choice took the +9 item out of the bag, so candidate 0 is now the +3 item in
        // slot 2. Choosing it puts the +9 item back into slot 1.
        Choose("equipment", 0);
        Assert.Equal((96, null), (Bag[1].template.id, Bag[2]));
        press(mText.BEGIN);
        Assert.Equal(mText.BAG_FULL, Dialog);
        press(mText.CLOSE);

        // Emptying slot 3 gives the second free place, and the same button now leads to the
        // question and the request, which names slot 2.
        receive("0A 03");
        press(mText.BEGIN);
        press(mText.YES);
        Assert.Equal("1602", session.Bytes);

        // Closing the window returns the item to slot 2 before the answer comes. The answer counts
        // two stones and gives a slot and a template for each: slot 3 and slot 39 (hex 27), both
        // template 2.
        GameCanvas.endPopup();
        receive("16 02 03 0002 27 0002");
        Assert.Equal((0, 0, false), (Bag[2].upgrade, Bag[2].expires, MapScr.gI().isPaintPopup()));
        Assert.All([Bag[3], Bag[39]], stone => Assert.Equal((2, 1, true), (stone.template.id, stone.quantity, stone.isLock)));
        Assert.Same(RewardDialog.gI(), GameCanvas.currentDlg);

        // With a single grade worth 1, each unit of worth takes a stone of its own; the list stops
        // at 40, as many as the bag has places.
        crystals = [1];
        Assert.Equal(40, StoneSums.split(Bag[1]).Count);
    }

    [Fact]
    public void A_conversion_previews_the_new_level_and_binds_both_items()
    {
        Open(ItemGame.U_HOAN_CHUYEN_TRANG_BI, Item(95), Item(96, 7), Item(97), Item(270, quantity: 3));
        Choose("target", 0);
        Choose("source", 0);
        Assert.NotNull(shown("+0"));
        // Item 95 is in the target slot already, so candidate 0 is now item 97 from slot 2. The +0
        // of the first target must go with it.
        Choose("target", 0);
        Assert.Null(shown("+0"));
        Assert.Equal(7, ChuyenHoaPopupQor.upgradeAfter(Item(96, 7), Item(96)));

        Choose("stone", 0);
        press(mText.BEGIN);
        press(mText.YES);
        Assert.Equal("E4A8010203", session.Bytes);
        // The answer holds two pairs of slot and level: slot 1 falls to 0 and slot 2 rises to 7.
        // It has no byte for the lock, so the client itself must bind both, while slots 0 and 3
        // stay unbound.
        receive("E4 A8 01 00 02 07");
        Assert.Equal([(0, false, -1), (0, true, 0), (7, true, 0), (0, false, -1)], Bag[..4].Select(item => (item.upgrade, item.isLock, (int)item.expires)));
        Assert.NotNull(Stage.Find("success"));
    }

    // Each window that works on a piece of equipment, and the slot for it.
    public static TheoryData<int, string> EquipmentSlots => new()
    {
        { ItemGame.U_CUONGHOA, "equipment" }, { ItemGame.U_KHAM_NGOC, "equipment" }, { ItemGame.U_THAO_NGOC, "equipment" },
        { ItemGame.U_TACH_HUYEN_TINH, "equipment" }, { ItemGame.U_HOAN_CHUYEN_TRANG_BI, "source" },
        { ItemGame.U_THAN_CAP_TINH_LUYEN, "equipment" }, { ItemGame.U_TRUC_LUYEN, "equipment" },
    };

    [Theory, MemberData(nameof(EquipmentSlots))]
    public void Worn_equipment_must_be_taken_off_before_work_on_it(int window, string slot)
    {
        // With nothing worn and only a stone in the bag, the refusal stands alone. The hint about
        // taking equipment off is added only when a worn piece would fit, and +14 suits each of
        // the windows listed.
        Me.listItemBody = [null];
        Open(window, Item(0));
        Touch(slot);
        Assert.Equal(mText.khongCoPhuHop, Dialog);

        Me.listItemBody = [Item(291, 14)];
        GameCanvas.endDlg();
        Touch(slot);
        Assert.Equal($"{mText.khongCoPhuHop} {mText.phaiGoRaTruoc}", Dialog);
    }

    [Theory, MemberData(nameof(EquipmentSlots))]
    public void Level_and_lock_tell_two_equal_items_apart(int window, string slot)
    {
        Open(window, Item(291, 14), Item(291, 15, isLock: true));
        Touch(slot);
        Assert.Equal(["+14", "+15 bound"], new[] { "item0", "item1" }.Select(cell => Marks("picker", cell)));
        Touch("picker", "item1");
        // Some windows take the item at the first tap, others ask for it to be confirmed, so the
        // button is pressed only if it is there.
        if (shown(mText.select) != null) press(mText.select);
        Assert.Equal("+15 bound", Marks(slot));

        static string Marks(params string[] path) =>
            Piece(path).Find("item").Children.OfType<UIText>().Single().Text + (Piece(path).Find("lock") == null ? "" : " bound");
    }

    [Fact]
    public void The_picker_explains_why_worn_equipment_is_missing()
    {
        // The bag holds a fitting item this time, so the picker opens instead of a refusal, and
        // the hint has to appear inside it.
        Me.listItemBody = [null];
        Open(ItemGame.U_CUONGHOA, Item(291));
        Touch("equipment");
        Assert.Null(shown(mText.phaiGoRaTruoc));

        strike(Key.Escape);
        Me.listItemBody = [Item(291)];
        Touch("equipment");
        Assert.NotNull(shown(mText.phaiGoRaTruoc));
    }

    [Fact]
    public void A_promotion_takes_the_first_fifteen_stones()
    {
        // The +13 item is not offered, so item0 is slot 1. The sixteen stones lie in slots 2 to
        // 17, and the request ends with hex 10, slot 16, leaving the last stone out.
        Open(ItemGame.U_THAN_CAP_TINH_LUYEN, [Item(96, 13), Item(291, 14), .. Singles(846, 16)]);
        Touch("equipment");
        Touch("picker", "item0");
        press(mText.BEGIN);
        Assert.Equal("7101" + "02030405060708090A0B0C0D0E0F10", session.Bytes);

        // The bytes after the success flag are slots to empty. Slots 2 and 3 are cleared and FF is
        // passed over, so 18 items become 16.
        receive("71 01 02 FF 03");
        Assert.Equal((mText.tinhLuyenThanhCong, 0, 96, 16), (Dialog, Bag[1].expires, Bag[0].template.id, Bag.Count(item => item != null)));
        GameCanvas.endDlg();
        session.Sent.Clear();
        // Fourteen stones are left, one short of fifteen, so the button must send nothing.
        Touch("equipment");
        Touch("picker", "item0");
        press(mText.BEGIN);
        Assert.Equal("", session.Bytes);
    }

    [Fact]
    public void A_failed_combination_is_shown_beside_the_stones()
    {
        Open(ItemGame.U_GHEP_NGOC_KHOA, Item(0), Item(0));
        Tick(0, 1);
        receive("14 00 05 0000 01 00 0000000000000007 0000000000000008");
        Assert.Equal((7, 8, false), (Me.yen, Me.xu, LuyenDaPopupQor.gI().isCanLuyenDa()));
        Assert.NotNull(Stage.Find("failure"));

        // The result needs frames to be laid out before its place can be compared with that of the
        // list; an overlap without width or height does not count.
        frames();
        UIObject result = Piece("cell");
        Assert.True(result.ActiveInTree);
        Assert.False(Piece("materials").ScreenRect.Cut(result.ScreenRect) is { Width: > 0, Height: > 0 });
    }

    [Theory]
    [InlineData(Combined)]
    [InlineData(Combined, Arrived)]
    [InlineData(Arrived, Combined)]
    public void A_combined_stone_lies_in_the_bag_once(params string[] messages)
    {
        // Nothing is ticked, so both materials stay and the third item is the new stone. Whichever
        // message comes first, the other must neither add a second stone nor raise the quantity.
        Open(ItemGame.U_GHEP_NGOC, Item(0), Item(0));
        foreach (string message in messages) receive(message);
        Assert.Equal((3, 1, 1, true), (Bag.Count(item => item != null), Bag[5].template.id, Bag[5].quantity, Bag[5].isLock));
    }

    // The stones of slots 0 and 1 become one in slot 0. The server reports that the other is gone, or that both are.
    [Theory]
    [InlineData("13 01 00 0001 01 00 0000000000000007", "0A 01")]
    [InlineData("0A 00", "0A 01", "13 01 00 0001 01 00 0000000000000007")]
    [InlineData("13 01 00 0001 01 00 0000000000000007", "0A 00", "0A 01", "08 00 0001 01 00 00000001")]
    public void A_combined_stone_may_lie_where_one_of_its_materials_was(params string[] messages)
    {
        Open(ItemGame.U_GHEP_NGOC, Item(0), Item(0));
        Tick(0, 1);
        // The request must be under way before the answers come, since slot 0 is both a material
        // and the place of the result. Clearing the materials late would wipe out the new stone.
        LuyenDaPopupQor.gI().upPearl();
        foreach (string message in messages) receive(message);
        Assert.Equal((1, null), (Bag[0].template.id, Bag[1]));
    }

    [Fact]
    public void Combining_takes_24_stones_and_keeps_them_after_a_refusal()
    {
        Open(ItemGame.U_GHEP_NGOC, [Item(455), .. Singles(0, 25)]);
        // The amethyst in slot 0 is not listed, so cells 0 to 24 are slots 1 to 25. The tick on
        // slot 25 is the twenty-fifth and is refused.
        Tick(Enumerable.Range(0, 25));
        Assert.Equal((mText.DA_FULL, false, true, false), (Dialog, Bag[0].isSelectLuyenDa, Bag[24].isSelectLuyenDa, Bag[25].isSelectLuyenDa));

        press(mText.CLOSE);
        receive("E4 AA 0001 78");
        frames(2);
        Assert.Equal(24, Bag.Count(item => item is { isSelectLuyenDa: true }));
        strike(Key.Escape);
        Assert.DoesNotContain(Bag, item => item is { isSelectLuyenDa: true });
        Assert.False(MapScr.gI().isPaintPopup());
    }

    [Fact]
    public void The_soft_keys_of_combining_add_a_stone_once_and_remove_it()
    {
        Open(ItemGame.U_GHEP_NGOC, Item(95), Item(1), Item(2));
        void Perform(int idAction, int selected)
        {
            MapScr.indexSelect = selected;
            MapScr.gI().actionPerform(idAction, null);
        }
        // Slot 0 holds equipment and is turned away, and the second 1 adds nothing. When taking
        // out, the index counts places among the chosen stones, so 0 removes the stone of slot 1.
        foreach (int slot in new[] { 0, 1, 1, 2 }) Perform(MapScr.STONES_PUT_IN, slot);
        Assert.Equal([Bag[1], Bag[2]], LuyenDaPopupQor.listItemLuyenDa.OfType<ItemGame>());
        Perform(MapScr.STONES_TAKE_OUT, 0);
        Assert.Equal([Bag[2]], LuyenDaPopupQor.listItemLuyenDa.OfType<ItemGame>());
    }

    [Theory]
    [InlineData(ItemGame.U_CUONGHOA)]
    [InlineData(ItemGame.U_KHAM_NGOC)]
    public void Amethysts_have_no_worth_and_are_not_offered_as_stones(int code)
    {
        Open(code, Item(455), Item(1));
        Tick(0);
        // One window may move the chosen stone out of the bag, another may only mark it; either
        // shows that cell 0 was slot 1.
        Assert.True(Bag[1] is null or { isSelect: true });
        Assert.False(Bag[0].isSelect);
    }

    [Fact]
    public void Tempering_accepts_only_stones_that_fit_together()
    {
        (int[] offered, string refusal, int chosen, bool canStart)[] cases =
        [
            ([457], mText.ONLY_LUYENTHACH1, 0, false), ([14], mText.ONLY_LUYENTHACH2, 0, false), ([9], mText.ONLY_LUYENTHACH5, 0, false),
            ([455, 456], mText.ONLY_LUYENTHACH6, 1, false), ([10, 455, 455, 455, 455], mText.MAX_LUYENTHACH1, 4, true),
            ([.. Enumerable.Repeat(456, 10)], mText.MAX_LUYENTHACH1, 9, true),
            ([10, 456, 456, 456], null, 4, false), ([10, 456, 456, 456, 11], null, 4, true), ([11, 455, 455, 455], null, 4, true),
        ];
        // A refused stone leaves the earlier choice as it was: the fourth 455 beside stone 10
        // still leaves four chosen. Stone 10 with three 456 cannot start, but offering 11 replaces
        // the 10, so the count stays at four and work can begin.
        foreach ((int[] offered, string refusal, int chosen, bool canStart) in cases)
        {
            Open(ItemGame.U_LUYEN_THACH, [.. offered.Select(id => Item(id))]);
            for (MapScr.indexSelect = 0; MapScr.indexSelect < offered.Length; MapScr.indexSelect++) LuyenDaPopupQor.gI().actgetLuyenThachItems();
            Assert.Equal((refusal, chosen, canStart), (Dialog, Bag.Count(item => item is { isSelectLuyenDa: true }), LuyenDaPopupQor.gI().isCanLuyenThach()));
            GameCanvas.endDlg();
        }
    }

    // The second time, the server removes the stone while the question is open.
    [Fact]
    public void A_yes_tempers_with_the_stone_that_the_question_names()
    {
        foreach (bool isTaken in new[] { false, true })
        {
            Open(ItemGame.U_LUYEN_THACH, [Item(10), .. Singles(455, 3)]);
            Tick(Enumerable.Range(0, 4));
            press(mText.BEGIN);
            Assert.Equal($"{Bag[0].template.name}: {mText.LUYENTHACH_MAT_DA}", Dialog);
            if (isTaken) receive("0A 00");
            press(mText.YES);
            Assert.Equal(isTaken ? ("", mText.choiceChanged) : ("6E00010203", null), (session.Bytes, Dialog));
            GameCanvas.endDlg();
            // The first round's request gets no answer, so it is dropped here lest it hold up the
            // second.
            UnderWay.forget();
            MapScr.gI().resetButton();
        }
    }

    [Fact]
    public void Answers_to_refining_and_transfer_reach_the_chosen_items()
    {
        ItemGame finished = Item(95), sword = Item(96, 12);
        (finished.options, sword.options) = ([new(85, 9)], [new(85, 8)]);
        Open(ItemGame.U_TINH_LUYEN_AO, finished, sword, Item(457), Item(455));
        Tick(0);
        Assert.Equal(mText.MAX_TINHLUYEN, Dialog);
        GameCanvas.endDlg();
        // The second tick on cell 3 takes that stone out again, so the request names only the
        // sword in slot 1 and the stone in slot 2.
        Tick(1, 3, 2, 3);
        session.Sent.Clear();
        press(mText.BEGIN);
        Assert.Equal("6F0102", session.Bytes);
        receive("6F 01 01");
        Assert.Equal((null, 0), (Dialog, sword.expires));

        MapScr.gI().resetButton();
        Open(ItemGame.U_TINH_LUYEN_THU, [Item(95, 11), sword, .. Singles(454, 21)]);
        // The +11 item is not listed, so these twenty cells are the sword and nineteen stones.
        // Cell 20 brings the twentieth stone, which is enough, and cell 21 is one too many.
        Tick(Enumerable.Range(0, 20));
        press(mText.BEGIN);
        Assert.Equal(mText.NOT_ENOUGH_DICHCHUYEN, Dialog);
        Tick(20, 21);
        Assert.Equal(mText.DA_FULL, Dialog);
        GameCanvas.endDlg();
        session.Sent.Clear();
        press(mText.BEGIN);
        Assert.Equal(($"{sword.template.name} +12: {mText.CONFIRMTRANSFER}", ""), (Dialog, session.Bytes));
        press(mText.YES);
        Assert.StartsWith("7001", session.Bytes);
        receive("70 01 0D");
        Assert.Equal((null, 13), (Dialog, sword.upgrade));
        strike(Key.Escape);
        // All 23 items are still there: this answer changes the sword but removes no stones.
        Assert.Equal(23, Bag.Count(item => item != null));
    }

    static bool IsAnyTicked => Bag.Any(item => item is { isSelectLuyenDa: true });

    [Fact]
    public void The_tray_returns_after_a_window_and_loses_ticks_when_left()
    {
        Action[] ways = [() => strike(Key.Escape), MapScr.gI().doHanhTrang, () => MapScr.gI().openPopup(ItemGame.U_TINH_LUYEN_AO)];
        foreach (Action leave in ways)
        {
            Open(ItemGame.U_LUYEN_THACH, [Item(10), .. Singles(455, 3)]);
            Tick(0, 1);
            // Another window hides the tray without ending it, so the ticks must outlast it; only
            // the three ways of leaving clear them.
            MapPopupQor.gI().init(null, null, false);
            frames();
            Assert.Null(Stage.Find("ModeTray"));
            GameCanvas.endPopup();
            frames();
            Assert.Equal((true, true), (Stage.Find("ModeTray") != null, IsAnyTicked));

            leave();
            Assert.False(IsAnyTicked);
            GameCanvas.endPopup();
        }
    }

    // On a slow line the smith may answer while the dead hero is still flying through the air.
    [Theory]
    [InlineData(ItemGame.U_LUYEN_THACH, false)]
    [InlineData(ItemGame.U_TINH_LUYEN_AO, false)]
    [InlineData(ItemGame.U_GHEP_NGOC, true)]
    [InlineData(ItemGame.U_CUONGHOA, true)]
    public void Death_ends_the_tray_and_clears_the_choice_in_a_window(int code, bool isWindow)
    {
        receive("F5 00 0190 0060");
        until(() => Me.statusM == Char.S_DEADFLY, "the flight");
        frames(2);
        Open(code, Item(1), Item(1), Item(455), Item(96, 3));
        Tick(0, 1);
        Assert.True(IsAnyTicked || Bag.Contains(null));
        Assert.Equal(Char.S_DEADFLY, Me.statusM);

        // The end of the flight closes a tray but leaves a window open. In both cases the choice
        // is undone and all four items are back in the bag.
        until(() => Me.statusM == Char.S_DEAD, "the end of the flight");
        frames(2);
        Assert.Equal((isWindow, false, false), (GameCanvas.currentPop != null, ModeTray.isNeeded, IsAnyTicked));
        Assert.Equal(4, Bag.Count(item => item != null));
        Assert.DoesNotContain(Bag, item => item?.isSelect == true);
    }

    /// <summary>
    /// Each answer breaks off early: the second announces two stones and brings one, the last has a
    /// single pair of slot and level. Nothing may reach the bag before the whole answer has been
    /// read.
    /// </summary>
    [Theory]
    [InlineData("13 01 00")]
    [InlineData("16 02 30 0001")]
    [InlineData("70")]
    [InlineData("71")]
    [InlineData("E4 A8 00 01")]
    public void A_truncated_answer_leaves_the_bag_unchanged(string answer)
    {
        ItemGame[] before = [.. Bag];
        receive(answer);
        Assert.Equal(before, Bag);
    }
}
