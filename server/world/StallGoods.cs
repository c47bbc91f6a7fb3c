namespace Kessar.Server.World;

/// <summary>Goods that an actor sells in the stall market.</summary>
sealed record StallGoods(string Owner, ItemStack Item, int Price)
{
    public static StallGoods Read(DataRow row) => new(row["owner"], row.Stack(row["item"]), row.Int("price"));
}
