namespace Kessar.Server.World;

/// <summary>What one of the server's own players keeps on sale.</summary>
sealed record StallGoods(string Owner, ItemStack Item, int Price)
{
    public static StallGoods Read(DataRow row) => new(row["owner"], row.Stack(row["item"]), row.Int("price"));
}
