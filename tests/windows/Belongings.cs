using Kessar.Server;

namespace Kessar.Tests;

/// <summary>What the hero owns, as the game shows it and as the server keeps it.</summary>
static class Belongings
{
    public static void AssertSameAsKept(Game game)
    {
        Char me = Char.itMe();
        Character kept = game.Accounts.Characters.Single();
        Assert.Equal((kept.Silver, kept.Yen, kept.Gold), (me.xu, me.yen, me.luong));
        AssertSame(kept.Bag, me.listItemBag);
        AssertSame(kept.Body, me.listItemBody);
        AssertSame(kept.Fashion, me.listItemFushion);
        AssertSame(kept.Mounts, me.listItemThuNuoi);
        if (me.listItemChest == null) return;
        Assert.Equal(kept.ChestSilver, me.xuRuong);
        AssertSame(kept.Chest, me.listItemChest);

        // Worn items have no count, and only equipment shows its upgrade in every list.
        void AssertSame(Item[] items, ItemGame[] shown)
        {
            bool isWorn = items != kept.Bag && items != kept.Chest;
            Assert.Equal(
                items.Select(item => item == null ? "-"
                    : $"{item.Template} x{item.Quantity} +{(game.World.Items[item.Template].IsWorn() ? item.Upgrade : 0)} {item.Locked}"),
                shown.Take(items.Length).Select(item => item == null ? "-"
                    : $"{item.template.id} x{(isWorn ? 1 : item.quantity)} +{(item.isTypeBody() ? item.upgrade : 0)} {item.isLock}"));
        }
    }
}
