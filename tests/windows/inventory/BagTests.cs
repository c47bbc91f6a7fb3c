/*
 * Drives the bag window from both ends: tests put items straight into the hero's arrays or feed
 * hex messages through receive, and read the requests back from the session. The constructor gives
 * each test an empty bag and an open window. A typical test then calls Put to fill a slot,
 * PressInPanel to select it and press a button, Answer to fill in the number dialog, and compares
 * Dialog and Sent with hand-written values. Drawing follows the data when frames run, so the
 * helpers and tests run frames between a change and a look at the window.
 */
using Kessar.Engine;

namespace Kessar.Tests;

// The character window's bag, with answers written by hand.
public sealed class BagTests : PlayingTest
{
    /// <summary>
    /// Template ids for Put. It takes the item type from the known template, so an id without one
    /// needs an explicit type.
    /// </summary>
    const int SWORD = 0, POTION = 1, TIGER = 6, CAP = 7;

    // The parameters that come with every answer about worn items.
    const string Strength = "28 00000064 00000032";

    static BagPopupQor Bag => BagPopupQor.gI();

    public BagTests()
    {
        frames(60);
        // Eleven slots give indexes 0 to 10, so slot 0A in a message is the last one.
        Me.listItemBag = new ItemGame[11];
        // Put makes level 1 items by default, which this hero may use; a level 6 item is one level
        // too high.
        Me.level = 5;
        MapScr.gI().doHanhTrang();
    }

    /// <summary>
    /// Writes the item into the bag array without any message and returns that same object, so a
    /// test can change it later and the window sees the change. Whatever was in the slot is
    /// replaced by a new object, even if template and count are equal. A quantity above 1 also
    /// marks the template as usable in numbers, which makes the use button ask for a count.
    /// </summary>
    static ItemGame Put(int slot, short id, int quantity = 1, bool isLock = false, sbyte? type = null, sbyte gender = 2, short level = 1)
    {
        ItemGameTemplate known = ManagerDataGame.getItemTemplate(id);
        return Me.listItemBag[slot] = new()
        {
            template = new(id, type ?? known.type, gender, known?.name ?? "Thing", "", level, 0, 0, true) { isUseMuti = quantity > 1 },
            typeUI = ItemGame.U_BAG, indexUI = slot, quantity = quantity, isLock = isLock, expires = -1,
        };
    }

    /// <summary>
    /// Puts the sword on through the hero's own method, with no answer from a server, and returns
    /// the object that is now in body slot 1. Bag slot 0 must be free, because it is overwritten.
    /// </summary>
    ItemGame WearSword()
    {
        ItemGame sword = Put(0, SWORD);
        Me.useItem(0);
        frames(2);
        return sword;
    }

    /// <summary>
    /// Runs a frame first so that the grid shows the latest change of the bag. The sent requests
    /// are cleared between tap and press, because selecting a cell can itself ask for details; what
    /// is left in Sent comes from the button or later steps.
    /// </summary>
    void PressInPanel(int slot, string button)
    {
        frames();
        tap(Bag.grid[slot].obj);
        session.Sent.Clear();
        press(button);
    }

    /// <summary>
    /// Expects the number dialog to be in use already; button 1 confirms the typed text.
    /// </summary>
    void Answer(string typed)
    {
        GameCanvas.inputDlg.tfInput.setText(typed);
        GameCanvas.inputDlg.clickButton(1);
    }

    // The requests about items, without pings and moves.
    string Sent => string.Join(" | ", session.Bytes.Split(" | ").Where(request => request.Length > 2 && request[..2] is "0B" or "0F" or "2A" or "5A" or "F4")).Replace(" ", "");

    /// <summary>
    /// The text of the message box, or null when no dialog or another kind, such as the number
    /// input, is open.
    /// </summary>
    static string Dialog => GameCanvas.currentDlg == GameCanvas.msgdlg ? GameCanvas.msgdlg.text : null;

    /// <summary>
    /// The number dialog is tied to the item object and not to the slot where it was opened. After
    /// the move the request names slot 05 with count 00000009, although slot 2 again holds a
    /// potion. In the second half the object itself is replaced by an equal one, and the answer is
    /// refused.
    /// </summary>
    [Fact]
    public void A_split_follows_its_stack_to_another_slot()
    {
        ItemGame stack = Put(2, POTION, 30);
        PressInPanel(2, mText.tachItem);
        (Me.listItemBag[5], stack.indexUI) = (stack, 5);
        Put(2, POTION, 20);
        Answer("9");
        Assert.Contains("E4AB0500000009", session.Bytes.Replace(" ", ""));

        PressInPanel(5, mText.tachItem);
        Put(5, POTION, 20);
        Answer("9");
        Assert.Equal(mText.INVALID_NUMSPLIT, Dialog);
        Assert.DoesNotContain("E4AB", session.Bytes.Replace(" ", ""));
    }

    /// <summary>
    /// The cases run in order on one stack, each starting from the amount the last one left.
    /// Message 07 gives the new amount in 16 bits, 0E an amount to subtract and 09 one to add in 32
    /// bits. After 104,000 the value 963F is 38,463, which is 103,999 less 65,536, so the stack
    /// must become 103,999. Then FFFF takes away 65,535 and leaves 38,464.
    /// </summary>
    [Fact]
    public void Large_stacks_are_counted_by_their_low_bits()
    {
        ItemGame stack = Put(2, POTION, 50_000);
        (string message, int left)[] cases =
        [
            ("07 02 9C40", 40_000), ("0E 02 0000000000000001 8CA0", 4_000),
            ("09 02 000186A0", 104_000), ("07 02 963F", 104_000 - 1), ("0E 02 0000000000000001 FFFF", 38_464),
        ];
        foreach ((string message, int left) in cases)
        {
            receive(message);
            Assert.Equal((message, left), (message, stack.quantity));
        }
    }

    /// <summary>
    /// Message 0A empties a slot, here once while the mounts tab is open and once after a worn item
    /// was selected and the background clicked. Neither leaves a bag cell selected, so the update
    /// must not bring an item into focus.
    /// </summary>
    [Fact]
    public void No_item_panel_opens_when_a_bag_slot_is_cleared()
    {
        WearSword();
        Put(2, POTION);
        Put(3, POTION);
        Bag.clickTab(BagPopupQor.TAB_MOUNTS);
        receive("0A 02");
        frames(2);
        Assert.Null(MapScr.gI().itemFocus);

        Bag.clickTab(BagPopupQor.TAB_BAG);
        Bag.clickCell(BagPopupQor.BODY_SLOT, 1);
        Bag.clickBg();
        receive("0A 03");
        frames(2);
        Assert.Null(MapScr.gI().itemFocus);
    }

    /// <summary>
    /// The messages add 1,000,000 and then 10, so a tiny gain arrives while the display still lags
    /// behind a large one. A step worked out from the last gain alone would take far longer than 70
    /// frames.
    /// </summary>
    [Fact]
    public void The_displayed_gold_soon_catches_up_with_any_gain()
    {
        const int Ticks = 70;
        receive("E2 B9 000F4240");
        receive("E2 B9 0000000A");
        frames(Ticks);
        Assert.Equal(Me.luong, Bag.luong);
        Me.luong += 5_000_000;
        frames(Ticks);
        Assert.Equal(Me.luong, Bag.luong);
    }

    /// <summary>
    /// The typed 65537 is 1 more than 16 bits can hold and would pass as 1 if it were cut before
    /// the check. A count of 1 goes out as the plain request 0B02, while 30 is appended as 001E.
    /// </summary>
    [Fact]
    public void A_typed_count_is_used_only_when_the_stack_holds_it()
    {
        Put(2, POTION, 30);
        (string typed, string refusal, string sent)[] cases =
        [
            ("", mText.NOT_INPUT_QUANTITY, ""), .. new[] { "0", "-3", "31", "x", "65537" }.Select(typed => (typed, mText.INVALID_NUMSPLIT, "")),
            ("1", null, "0B02"), ("30", null, "0B02001E"),
        ];
        foreach ((string typed, string refusal, string sent) in cases)
        {
            PressInPanel(2, mText.suDung);
            Answer(typed);
            Assert.Equal((typed, refusal, sent), (typed, Dialog, Sent));
            // Closes a refusal so that the next case starts without a dialog.
            GameCanvas.endDlg();
        }
    }

    /// <summary>
    /// Zero and unreadable text share one refusal, while -1 and a number too long for an integer
    /// get the one for more than ten thousand. The case 10001 owns 20,000, so that the limit and
    /// not the stock refuses it. Dots count as thousands separators: 10.000 is sent as 2710, which
    /// is 10,000.
    /// </summary>
    [Fact]
    public void Throwing_away_refuses_invalid_counts()
    {
        ItemGame stack = Put(2, POTION, 10_000);
        (string typed, int owned, string refusal, string sent)[] cases =
        [
            ("", 20, mText.nhapDungSoLuong, ""), ("x", 20, mText.nhapDungSoLuong, ""), ("0", 20, mText.nhapDungSoLuong, ""),
            ("-1", 20, mText.quaMuoiNghin, ""), ("21", 20, mText.quaSoLuongDangCo, ""), ("10001", 20_000, mText.quaMuoiNghin, ""),
            ("99999999999999999999", 20, mText.quaMuoiNghin, ""), ("10.000", 10_000, null, "F4022710"),
        ];
        foreach ((string typed, int owned, string refusal, string sent) in cases)
        {
            stack.quantity = owned;
            PressInPanel(2, mText.boItem);
            Answer(typed);
            // A valid count leads to a question first; a refused one has no YES to press.
            if (shown(mText.YES) != null) press(mText.YES);
            Assert.Equal((typed, refusal, sent), (typed, Dialog, Sent));
            GameCanvas.endDlg();
        }

        // A locked item opens neither the number dialog nor a question.
        stack.isLock = true;
        PressInPanel(2, mText.boItem);
        Assert.Null(GameCanvas.currentDlg);
        Assert.Equal("", Sent);
    }

    /// <summary>
    /// The answer YES is checked against the bag as it is then. A count of 9 is refused once the
    /// stack has shrunk to 8, and a question about the sword sends nothing after the tiger has
    /// taken its slot.
    /// </summary>
    [Fact]
    public void A_question_stays_with_its_item_while_the_bag_changes()
    {
        ItemGame stack = Put(2, POTION, 9);
        PressInPanel(2, mText.boItem);
        Answer("9");
        stack.quantity = 8;
        press(mText.YES);
        Assert.Equal((mText.nhapDungSoLuong, ""), (Dialog, Sent));
        GameCanvas.endDlg();

        foreach (string button in new[] { mText.boItem, mText.suDung })
        {
            Put(3, SWORD);
            PressInPanel(3, button);
            Put(3, TIGER);
            press(mText.YES);
            Assert.Equal("", Sent);
            GameCanvas.endDlg();
        }

        // The tiger is still in slot 3, so this question is valid; resetting the soft keys must
        // not cancel it.
        PressInPanel(3, mText.suDung);
        MapScr.gI().resetButton();
        press(mText.YES);
        Assert.Equal("0B03", Sent);
    }

    /// <summary>
    /// The order of checks matters: the first sword fails on both gender and level, and the gender
    /// message wins. An unlocked wearable asks before it is sent, a locked one goes out at once.
    /// The item whose timeRequest is far ahead stays silent, with neither dialog nor request.
    /// </summary>
    [Fact]
    public void Using_asks_or_refuses_before_it_sends()
    {
        AutomaticPopupQor.isAuto = true;
        (Action put, string dialog, string sent)[] cases =
        [
            (() => Put(0, SWORD, gender: 0, level: 99), mText.BODY_ERROR, ""),
            (() => Put(0, SWORD, gender: -1), mText.LOCKITEM, ""),
            (() => Put(0, SWORD, level: 6), mText.LEVEL_ENOUGH, ""),
            (() => Put(0, 211, isLock: true, type: ItemGame.T_MATNA).timeRequest = long.MaxValue, null, ""),
            (() => Put(0, TIGER), mText.LOCKITEM, ""),
            (() => Put(0, TIGER, isLock: true), null, "0B00"),
            (() => Put(0, CAP), mText.LOCKITEM, ""),
            (() => Put(0, CAP, isLock: true), null, "0B00"),
            (() => Put(0, 750, 3, type: 27), mText.resetPhanThan, ""),
        ];
        foreach ((Action put, string dialog, string sent) in cases)
        {
            // Closed before a case and not after it, so that the last question is still open for
            // the YES below the loop.
            GameCanvas.endDlg();
            put();
            PressInPanel(0, mText.suDung);
            Assert.Equal((dialog, sent), (Dialog, Sent));
        }
        // The stack of three was asked about without a number dialog, and the request carries no
        // count.
        press(mText.YES);
        Assert.Equal("0B00", Sent);

        Put(0, ManagerDataGame.listQuyenTrucTemplate[0].idItemTemplate, type: 27);
        PressInPanel(0, mText.suDung);
        Assert.Equal((mText.quyenTrucDaChon, ""), (Notice, Sent));
    }

    /// <summary>
    /// Each of the four actions leaves the cell before its details arrive. The answer must still be
    /// stored in the item, 4B0 being a price of 1,200, but may not reopen the panel.
    /// </summary>
    [Fact]
    public void Details_open_the_panel_only_for_the_selected_cell()
    {
        const string Details = "2A 03 01 00 FFFFFFFF 000004B0";
        ItemGame potion = Put(1, POTION);
        foreach (Action goOn in new[] { () => tap(Bag.grid[5].obj), () => Bag.clickTab(BagPopupQor.TAB_BAG), Bag.clickBg, Bag.close })
        {
            // Zero makes the tap ask for details again, although an earlier pass has filled them
            // in.
            potion.expires = 0;
            tap(Bag.grid[1].obj);
            goOn();
            receive(Details);
            Assert.Equal((false, 1200), (Bag.isShowPopupInfo, potion.saleCoinLock));
        }

        MapScr.gI().doHanhTrang();
        potion.expires = 0;
        session.Sent.Clear();
        tap(Bag.grid[1].obj);
        Assert.Equal(("2A0301", true, null), (Sent, Bag.isShowPopupInfo, shown(mText.priceSell)));
        // Kept to prove that the late price is added to the open panel without building its
        // buttons anew; a replaced button could lose a press that is under way.
        DisplayObject use = shown(mText.suDung).Parent;
        receive(Details);
        Assert.NotNull(shown("1.200 " + mText.YEN));
        Assert.Same(use, shown(mText.suDung).Parent);

        // Emptying the slot takes the panel of its item along.
        receive("0A 01");
        Assert.False(Bag.isShowPopupInfo);
    }

    // The message holds the mount's level, remaining seconds, stars and one option.
    [Fact]
    public void A_mount_with_no_seconds_left_never_expires()
    {
        // The four FFFF leave mount places 0 to 3 empty and 0006 is the tiger in place 4, which
        // the take-off request 6C04 names. Level 2D is 45 and is displayed as 46, counted from
        // one. The option has the value 0007, shown as +7.
        receive("E2 82 00000001 FFFF FFFF FFFF FFFF 0006 2D 00000000 04 01 05 0007");
        Bag.clickTab(BagPopupQor.TAB_MOUNTS);
        session.Sent.Clear();
        tap((UIObject)Bag.objBg.Find("click"));
        // Zero seconds means no time limit, so there is no expiry row, and the tap asks for no
        // details.
        Assert.Equal(("", null), (Sent, shown(mText.EXPIRES)));
        Assert.NotNull(shown($"{mText.Level}: 46"));
        Assert.NotNull(shown("+7"));
        press(mText.boRa);
        Assert.Contains("6C04", session.Bytes);
    }

    /// <summary>
    /// No test step tells the window to refresh: after one frame the cells must show what the
    /// messages changed. Message 08 puts 5 potions into the last slot, and 07 then sets them to
    /// 004D, which is 77.
    /// </summary>
    [Fact]
    public void Cells_follow_the_messages_that_do_not_name_the_window()
    {
        receive("08 0A 0001 00 00 00000005");
        frames();
        Assert.Equal(11, Bag.grid.count);
        Assert.NotNull(shown("5"));
        receive("07 0A 004D");
        frames();
        Assert.NotNull(shown("77"));

        ItemGame sword = WearSword();
        // A character's record has no counts of worn items.
        sword.quantity = 0;
        Assert.Same(sword, Bag.equipment.body[1].item);
        // The last two bytes move body slot 1 to bag slot 4. The same object has to move, and its
        // count of 0 must become 1 because a bag cell holds a number of items.
        receive("0F" + Strength + "01 04");
        Assert.Equal((null, sword, 1), (Bag.equipment.body[1].item, Bag.grid[4].item, sword.quantity));
    }

    /// <summary>
    /// The first use gets a refusal instead of an answer, which has to free the item for another
    /// try without a wait. PressInPanel clears the first request, so the one seen at the end is the
    /// second.
    /// </summary>
    [Fact]
    public void An_item_can_be_put_on_again_at_once_after_a_refusal()
    {
        Put(0, TIGER, isLock: true);
        PressInPanel(0, mText.suDung);
        receive("E6 'Dismount first'");
        press(mText.ok);
        PressInPanel(0, mText.suDung);
        Assert.Equal("0B00", Sent);
    }

    /// <summary>
    /// The window is closed between request and answer. The sword must still reach body slot 1 and
    /// the hero's figure be built, but no popup may appear.
    /// </summary>
    [Fact]
    public void A_late_answer_dresses_the_hero_and_opens_no_window()
    {
        ItemGame sword = Put(0, SWORD, isLock: true);
        PressInPanel(0, mText.suDung);
        GameCanvas.endPopup();
        frames(2);
        DisplayObject before = Me.objSpine;
        receive("0B 00" + Strength);
        frames(2);
        Assert.Same(sword, Me.listItemBody[1]);
        Assert.True(before == null && Me.objSpine != null);
        Assert.Empty(GameCanvas.objPopup.Children);
    }

    // A weapon, and a costume for the head.
    [Theory]
    [InlineData("E2 B0 01", false)]
    [InlineData("E2 8F 00", true)]
    public void Expired_equipment_disappears_from_the_hero(string cleared, bool isInPortrait)
    {
        // The messages clear a body place each: the weapon changes the figure alone, the head
        // costume the portrait too.
        WearSword();
        GameCanvas.endPopup();
        frames(2);
        (DisplayObject body, DisplayObject face) = seen();
        receive(cleared);
        frames(2);
        // Compares object identity: a part that was redrawn is a new object, and the portrait must
        // stay the same one when the weapon goes.
        Assert.Equal((false, !isInPortrait), (seen().body == body, seen().face == face));

        // Single also fails when an old portrait is left beside the new one.
        static (DisplayObject body, DisplayObject face) seen() => (Me.objSpine, Stage.Canvas.Find("PanelAvatar").Children.Single());
    }

    /// <summary>
    /// The left key offers the menu of a worn item and is empty for the empty bag cell 4. The right
    /// key closes the window and must then remove itself.
    /// </summary>
    [Fact]
    public void Soft_keys_follow_the_chosen_cell_and_close_the_window()
    {
        MapScr map = MapScr.gI();
        WearSword();
        tap(Bag.equipment.body[1].obj);
        Assert.Equal(MapScr.WORN_MENU, map.left.idAction);
        Bag.clickCell(BagPopupQor.TAB_BAG, 4);
        Assert.Null(map.left);

        map.right.performAction();
        Assert.Equal((null, null, false), (GameCanvas.currentPop, map.right, map.isPaintPopup()));
    }

    /// <summary>
    /// At upgrade 5 the option of type 3 has its own colour and type 4 the one for not yet
    /// unlocked. Level 9 is above the hero's 5, so that row is red. The helper row uses Single, so
    /// a row that is missing or printed twice fails.
    /// </summary>
    [Fact]
    public void The_panel_tells_which_options_an_upgrade_has_unlocked()
    {
        ItemGame sword = Put(0, SWORD, level: 9);
        sword.upgrade = 5;
        sword.options = [.. new[] { 3, 4 }.Select(type => new ItemOption { param = type, optTemplate = new() { id = type, type = type, name = "HP #" } })];
        Bag.clickCell(BagPopupQor.TAB_BAG, 0);

        TextInfo row(string text) => Bag.listText.Single(row => row.text?.StartsWith(text, StringComparison.Ordinal) == true);
        Assert.NotNull(row("+5"));
        Assert.Equal(mUILib.tahoma_7_red, row(mText.LEVELNEED).font);
        Assert.True(row(mText.LINE[1]).y < row("HP 3").y);
        Assert.Equal((PopupQor.getColorOption(3), Colors.noUpgrade), (row("HP 3").color, row("HP 4").color));
    }

    /// <summary>
    /// A gain of 7530, which is 30,000, shows 10,000 after 10 frames, or 1,000 a frame. At that
    /// pace it needs 30 frames, and the 35 run here are enough.
    /// </summary>
    [Fact]
    public void The_displayed_gold_counts_up_to_the_real_amount()
    {
        int before = Me.luong;
        receive("E2 B9 00007530");
        frames(10);
        Assert.Equal(before + 10_000, Bag.luong);
        frames(25);
        Assert.NotNull(shown(GameCanvas.getMoneys(before + 30_000)));
    }

    /// <summary>
    /// Slot 57 lies outside the visible part of the list, so the tutorial has to scroll before it
    /// places its marker. The marker then moves from the cell to the use button, and taps on it
    /// must work like taps on what it covers. The request names slot 39, which is 57.
    /// </summary>
    [Fact]
    public void The_tutorial_points_at_an_item_far_down_the_bag()
    {
        Me.listItemBag = new ItemGame[60];
        Put(57, 40, type: 27);
        GameCanvas.setTaskUI(5);
        UIObject cell = Bag.grid[57].obj;
        Assert.Equal(cell.WorldPosition, GameCanvas.rectSubTaskUI.WorldPosition);
        // The cell has to end up within half a list height of the list's position, that is, in
        // view.
        Assert.InRange(Math.Abs(cell.WorldPosition.Y - Bag.grid.list.obj.WorldPosition.Y), 0, Bag.grid.list.obj.Height / 2);

        tap(GameCanvas.rectSubTaskUI);
        var use = (UIObject)Stage.Find("objPopupHanhTrangInfo").Children[1];
        Assert.True((use.WorldPosition - GameCanvas.rectSubTaskUI.WorldPosition).Length() < 1);
        session.Sent.Clear();
        tap(GameCanvas.rectSubTaskUI);
        Assert.Equal(("0B39", null), (Sent, GameCanvas.currentPop));
    }
}
