using System.Numerics;
using Kessar.Engine;
using Kessar.Server;

namespace Kessar.Tests;

/// Clicks at a player's own pace, whatever the line: what he clicks before he can see that he waits counts, in its order.
public sealed class SlowLineTests : SteppedGame
{
    static ShopItemPopup Shop => ShopItemPopup.gI();
    static BagPopupQor Bag => BagPopupQor.gI();

    public SlowLineTests()
    {
        arrive("Mai");
        until(() => Me.statusM == Char.S_STAND && Map.isShowUI, "the player standing");
        GameCanvas.closeTaskUI();
        command("/money");
    }

    /// So many seconds apart, without a look at what comes of them.
    void Click(double apart, params UIObject[] buttons)
    {
        foreach (Vector2 place in buttons.Select(middle).ToArray())
        {
            Input.Touch(0, TouchPhase.Began, place);
            frames(2);
            Input.Touch(0, TouchPhase.Ended, place);
            frames((int)(apart * FRAMES_A_SECOND) - 2);
        }
    }

    void Open(int code)
    {
        Map.openPopup(code);
        exchange();
        exchange();
    }

    [Theory]
    [InlineData(0.1, 0)]
    [InlineData(0.3, 3)]
    [InlineData(0.2, 4)]
    public void Ten_clicks_are_ten_purchases(double apart, int lag)
    {
        Open(ItemGame.U_DUOC_PHAM);
        long before = Me.xu;
        line.Lag = lag;
        Click(apart, [.. Enumerable.Repeat(Shop.butLeft.obj, 10)]);
        frames(5 * FRAMES_A_SECOND);
        Assert.Equal(10 * Shop.listItem[0].buyCoin, before - Me.xu);
    }

    [Theory]
    [InlineData(0.15, 0)]
    [InlineData(0.15, 3)]
    [InlineData(0.3, 3)]
    [InlineData(0.2, 4)]
    public void Each_thing_goes_into_the_chest_that_was_clicked_for_it(double apart, int lag)
    {
        Open(ItemGame.U_RUONG);
        int[] slots = [.. Enumerable.Range(0, Me.listItemBag.Length).Where(slot => Me.listItemBag[slot] != null).Take(10)];
        foreach (int slot in slots)
        {
            tap(Shop.gridInven[slot].obj);
            exchange();
            exchange();
        }
        UIObject putIn = (UIObject)shown(mText.catVao).Parent;
        Shop.hideItemInfo();

        line.Lag = lag;
        foreach (int slot in slots) Click(apart, Shop.gridInven[slot].obj, putIn);
        frames(10 * FRAMES_A_SECOND);
        Assert.DoesNotContain(slots, slot => Me.listItemBag[slot] != null);
        Assert.Equal(slots.Length, server.Game.Accounts.Characters.Single().Chest.Count(item => item != null));
    }

    [Fact]
    public void Each_point_goes_where_it_was_chosen_to_go()
    {
        command("/level 30");
        Map.doHanhTrang();
        Bag.clickTab(BagPopupQor.TAB_POTENTIAL);
        UIObject add = Bag.potential.addOne.obj;
        UIObject[] stats = [.. Me.potential.Select((_, stat) => (UIObject)Bag.objBg.Find("stat " + stat))];
        foreach (double apart in new[] { 0.1, 0.3, 0.5, 1 })
            foreach (int lag in new[] { 1, 3, 10 })
            {
                int[] before = [.. Me.potential];
                line.Lag = lag;
                Click(apart, stats[0], add, stats[2], add, stats[1], add, add);
                frames(2 * FRAMES_A_SECOND);
                Assert.Equal((apart, lag, "1 2 1 0"), (apart, lag, string.Join(' ', Me.potential.Select((points, stat) => points - before[stat]))));
            }
    }

    /// Who sees that he waits pays for nothing that he clicked before he saw it.
    [Fact]
    public void Impatience_buys_nothing()
    {
        Open(ItemGame.U_DUOC_PHAM);
        long before = Me.xu;
        line.Lag = 30;
        Click(0.25, [.. Enumerable.Repeat(Shop.butLeft.obj, 10)]);
        frames(10 * FRAMES_A_SECOND);
        Assert.Equal(Shop.listItem[0].buyCoin, before - Me.xu);
    }
}
