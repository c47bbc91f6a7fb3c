using Kessar.Server.World;

namespace Kessar.Server;

/// What it takes to try all of the smith's work.
static class SmithCommands
{
    const int Money = 2_000_000, Gold = 500, Stack = 20, FreeSlots = 14, BagRow = 6, LargestBag = 120;

    public static readonly CommandTable Table = new(new("Thợ rèn", "The smith"))
    {
        { "smith", "", "trang bị, nguyên liệu và tiền để thử ở thợ rèn", "equipment, materials and money to try at the smith's", (player, _) => Fill(player) },
    };

    /// The bag grows as far as it must.
    static void Fill(Player player)
    {
        Character self = player.Self;
        Item[] kit = [.. ForGems(player.Game.World), .. ForEquipment(), .. SentOneByOne()];
        int slots = self.Bag.Count(item => item is not null) + kit.Length + FreeSlots;
        if (slots > LargestBag)
        {
            player.Refuse(Notices.BagFull);
            return;
        }
        int size = (slots + BagRow - 1) / BagRow * BagRow;
        if (size > self.Bag.Length) self.Bag = [.. self.Bag, .. new Item?[size - self.Bag.Length]];
        foreach (Item item in kit) self.Bag[Array.IndexOf(self.Bag, null)] = item;
        self.Coins += Money;
        self.Yen += Money;
        self.Gold += Gold;
        player.SendBag();
        player.SendMoney();
    }

    static IEnumerable<Item> ForEquipment()
    {
        const int JadeSword = 97, MoonSword = 98, ThunderSword = 290, OrnateSword = 967, FineStone = 7, Charm = 248, Fragment = 975;
        yield return new() { Template = JadeSword, Upgrade = 5 };
        yield return new() { Template = MoonSword };
        yield return new() { Template = ThunderSword, Upgrade = 14 };
        yield return new() { Template = OrnateSword };
        int[] stacks = [FineStone, Charm, .. Enumerable.Range(Fragment, 5)];
        foreach (int material in stacks) yield return new() { Template = material, Quantity = Stack };
    }

    /// Requests name these by their slots, so each needs one of its own.
    static IEnumerable<Item> SentOneByOne()
    {
        const int TemperingStone = 10, SmallStone = 2;
        ItemStack[] needs =
        [
            new(SmallStone, 2), new(TemperingStone, 1), new(StoneWork.LowAmethyst, 3), new(StoneWork.LowAmethyst + 1, 2),
            new(GearWork.FirstMovingStone, 1), new(GearWork.FirstMovingStone + 2, 1),
            new(GearWork.Essence, GearWork.Essences), new(GearWork.ShiftingStone, GearWork.ShiftingStones),
        ];
        return needs.SelectMany(need => Enumerable.Range(0, need.Quantity).Select(_ => new Item { Template = need.Item }));
    }

    static IEnumerable<Item> ForGems(WorldData world)
    {
        RefiningTables tables = world.Refining;
        yield return new() { Template = tables.RefinableWeapons[0] };
        foreach ((int i, ItemTemplate gem) in world.Items.Where(item => item.Type == ItemTypes.Gem).Index())
        {
            int level = 1 + i / 2;
            yield return new() { Template = gem.Id, Upgrade = level, Experience = tables.GEM_EXP_UP.Take(level).Sum() };
        }

        ScrollRecipe[] recipes = world.BattlePass.Scrolls;
        IEnumerable<int> stones = Enumerable.Range(0, tables.Crystals.Length / 2);
        foreach (int material in stones.Union(recipes.Take(2).SelectMany(recipe => recipe.Materials).Select(material => material.Item)))
            yield return new() { Template = material, Quantity = Stack };
        foreach (ScrollRecipe recipe in recipes) yield return new() { Template = recipe.Item };
    }
}
