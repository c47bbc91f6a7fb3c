/*
 * Follows items from the bag into the open window's TakenItems and back. The bag starts as sword,
 * stack (10 units) and spare in slots 0 to 2. A whole item leaves its slot empty while it is
 * taken; part of a stack stays in its slot and is counted in numberTrade. Closing the window
 * returns what is left, after any server messages that changed the slots in between.
 */
namespace Kessar.Tests;

public class TakenItemTests : KitTest
{
    TakenItems taken => window.taken;

    /// <summary>
    /// A window whose close fails, to show that the next window opens all the same.
    /// </summary>
    sealed class Careless : PopupQor
    {
        public override void close() => throw new InvalidOperationException("cannot close");
    }

    [Theory]
    [InlineData("close")]
    [InlineData("escape")]
    [InlineData("replace")]
    [InlineData("alert")]
    public void A_closed_window_leaves_no_object_and_returns_its_items(string how)
    {
        taken.take(sword);
        taken.takeUnits(stack, 4);
        Assert.Equal([null, stack, spare], Bag);

        if (how == "close") window.close();
        if (how == "escape") strike(Engine.Key.Escape);
        // Showing another window closes the current one, which has to return its items too. The
        // alert does the same but stays open itself, hence the one child expected below.
        if (how == "replace") new PopupQor().show();
        if (how == "alert") AlertPopupQor.gI().showAlert("", "News", false);

        Assert.Equal([sword, stack, spare], Bag);
        Assert.Equal((10, 0, 0), (stack.quantity, stack.numberTrade, taken.count));
        Assert.Equal(how == "alert" ? 1 : 0, GameCanvas.objPopup.Children.Count);
        Assert.Equal(how == "alert", AlertPopupQor.isPaintAlert);
    }

    [Fact]
    public void A_replaced_window_that_fails_to_close_is_removed()
    {
        Careless careless = new() { objBg = mUILib.CreatePanel(GameCanvas.objPopup, 0, 0, 9, 9, "careless") };
        careless.show();
        // These items belong to no window, yet opening one has to return the sword to slot 0.
        new TakenItems(1).take(sword);
        window.open();
        Assert.True(careless.objBg == null);
        Assert.Equal((window, sword), (GameCanvas.currentPop, Bag[0]));
    }

    [Fact]
    public void Closing_another_window_leaves_the_open_one_and_its_items()
    {
        taken.take(sword);
        // This window was never shown, so closing it must not touch currentPop or the items taken
        // by the open one.
        new Window().close();
        Assert.Equal((window, sword), (GameCanvas.currentPop, taken[0]));
    }

    [Fact]
    public void A_new_item_replaces_the_old_one_and_none_is_taken_twice()
    {
        taken.take(sword, 0);
        // Place 0 is in use, so the sword goes back to its slot as the spare comes in.
        taken.take(spare, 0);
        Assert.False(taken.take(spare, 1));
        Assert.False(taken.take(item(ItemGame.T_WEAPON), 1));
        Assert.Equal([sword, stack, null], Bag);

        Assert.True(taken.take(sword));
        // The spare and the sword are taken by now, and a third item is refused whole or in part.
        Assert.False(taken.take(stack) || taken.takeUnits(stack, 1));
    }

    [Theory]
    [InlineData(4, 6)]
    [InlineData(10)]
    [InlineData(1, 2, 3)]
    public void A_stack_taken_in_steps_returns_whole_or_less_the_units_used(params int[] steps)
    {
        takeAll();
        Assert.Equal((1, steps.Sum()), (taken.count, stack.numberTrade));
        // One unit more than is left: after 1 + 2 + 3 = 6 of 10, it asks for 5 while 4 remain.
        Assert.False(taken.takeUnits(stack, 11 - steps.Sum()));
        // Another holder may not take units of a stack that is already taken from.
        Assert.False(new TakenItems(1).takeUnits(stack, 1));
        MapScr.gI().resetButton();
        Assert.Equal(10, Bag[1].quantity);

        takeAll();
        // The server reports the taken units as used. For 6 units the message ends in 0006, and 10
        // - 6 = 4 return. If all 10 are used, the slot is null and counts as 0.
        Wire.Receive($"12 01 {steps.Sum():X4}", true);
        window.close();
        Assert.Equal(10 - steps.Sum(), Bag[1]?.quantity ?? 0);

        void takeAll() => Assert.All(steps, units => Assert.True(taken.takeUnits(stack, units)));
    }

    // The whole stack is taken, or four of it; then the server sets its count, adds to it, clears its slot or sends the bag anew.
    [Theory]
    [InlineData(10, "07 01 0007", 7)]
    [InlineData(4, "07 01 0007", 7)]
    [InlineData(10, "09 01 00000005", 15)]
    [InlineData(10, "0A 01", 0)]
    [InlineData(4, "0A 01", 0)]
    [InlineData(10, "E1 27 03 FFFF FFFF FFFF", 0)]
    public void Server_changes_to_a_slot_apply_to_its_taken_item(int units, string message, int left)
    {
        int losses = 0;
        taken.onLost = () => losses++;
        taken.takeUnits(stack, units);
        Wire.Receive(message, true);
        // The window is told of a loss once, and only if nothing of the stack is left. A changed
        // count is no loss.
        Assert.Equal(left == 0 ? 1 : 0, losses);
        window.close();
        Assert.Equal(left, Bag[1]?.quantity ?? 0);
    }

    // The player takes off a cape, and the server puts it where the sword was.
    [Fact]
    public void A_taken_item_does_not_return_to_a_slot_filled_meanwhile()
    {
        const int Back = 14;
        ItemGame cape = item(ItemGame.T_AO_CHOANG_NEW);
        (Char.itMe().listItemBody = new ItemGame[16])[Back] = cape;
        cape.indexUI = Back;
        taken.take(sword);
        // 0E is Back, the place the cape leaves, and 00 is the bag slot it goes to. The taken
        // sword had left that slot empty, and on closing it must not overwrite the cape.
        Wire.Receive("0F 28 00000064 00000032 0E 00");
        window.close();
        Assert.Equal([cape, stack, spare], Bag);
    }

    [Fact]
    public void Details_reach_a_taken_item()
    {
        taken.take(stack);
        // The slot in the message is empty, because the whole stack is taken, so the details have
        // to reach the taken item. FFFFFFFF is read as a signed number, -1.
        Wire.Receive("2A 03 01 01 FFFFFFFF 00000009", true);
        Assert.Equal((true, -1, 9), (stack.isLock, stack.expires, stack.saleCoinLock));
    }
}
