/*
 * Plays the bag window against a server held in the same process, clicking fixed screen positions
 * instead of looking for buttons each time. Both tests first record where a cell and the buttons
 * of its panel lie, then repeat the clicks blindly through ClickInTurn and check that each round
 * took effect.
 */
using System.Numerics;
using Kessar.Engine;
using Kessar.Server;

namespace Kessar.Tests;

// The player clicks the same places again and again without looking, while the clicks change what the cells hold.
public sealed class CellClickTests : SteppedGame
{
    const int ROUNDS = 20, PACE = 15;
    const int Wolf = 443, Tiger = 1025, Sword = 95;

    static BagPopupQor Bag => BagPopupQor.gI();

    public CellClickTests()
    {
        arrive("Mai");
        until(() => Me.statusM == Char.S_STAND && Map.isShowUI, "the player standing");
        GameCanvas.closeTaskUI();
        command("/level 30");
    }

    /// <summary>
    /// Fills the server's bag from cell 0 in the order given, so an argument's position is its
    /// cell. The client learns of the change only through the pushed bag.
    /// </summary>
    void Carry(params Item[] items)
    {
        Player own = server.Game.Players.Single();
        Array.Clear(own.Self.Bag);
        items.CopyTo(own.Self.Bag, 0);
        line.Push(own.SendBag);
    }

    static Item Of(int template) => new() { Template = template, Locked = true };

    // The position of a button, once it is shown.
    Vector2 ButtonPlace(string caption)
    {
        until(() => shown(caption) != null, caption);
        return middle((UIObject)shown(caption).Parent);
    }

    void ClickInTurn(params Vector2[] places)
    {
        foreach (Vector2 place in places)
        {
            click(place);
            frames(PACE - 2);
        }
    }

    [Theory, InlineData(0), InlineData(1), InlineData(2), InlineData(3)]
    public void Quick_clicks_swap_two_mounts_in_one_cell(int lag)
    {
        Carry(Of(Wolf), Of(Tiger));
        Map.doHanhTrang();
        tap(Bag.grid[0].obj);
        press(mText.suDung);
        Vector2 cell = middle(Bag.grid[1].obj);
        tap(Bag.grid[1].obj);
        Vector2 use = ButtonPlace(mText.suDung);
        tap(Bag.grid[3].obj);
        frames(FRAMES_A_SECOND);

        line.Lag = lag;
        int changes = 0;
        // Attached after the Wolf was put on, so that first use is not counted. Each round swaps
        // the mount in the cell with the ridden one: 20 rounds must give exactly 20 requests at
        // each lag.
        line.OnSend += m => changes += m.command == CmdMsg.ITEM_USE ? 1 : 0;
        for (int i = 0; i < ROUNDS; i++) ClickInTurn(cell, use);
        Assert.Equal(ROUNDS, changes);
    }

    [Fact]
    public void An_item_just_taken_off_can_be_put_on_again()
    {
        Carry(Of(Sword));
        Map.doHanhTrang();
        Vector2 cell = middle(Bag.grid[0].obj), worn = middle(Bag.equipment.body[1].obj);
        tap(Bag.grid[0].obj);
        Vector2 use = ButtonPlace(mText.suDung);
        press(mText.suDung);
        frames(FRAMES_A_SECOND);
        tap(Bag.equipment.body[1].obj);
        Vector2 off = ButtonPlace(mText.MOVETOBAG);
        tap(Bag.grid[3].obj);
        frames(FRAMES_A_SECOND);

        for (int i = 0; i < ROUNDS; i++)
        {
            // A round ends with the Sword worn again, which is the state that the next round
            // starts from.
            ClickInTurn(worn, off);
            Assert.Null(Me.listItemBody[1]);
            ClickInTurn(cell, use);
            Assert.NotNull(Me.listItemBody[1]);
        }
    }
}
