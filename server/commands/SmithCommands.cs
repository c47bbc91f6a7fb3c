/*
 * Hands a player a whole kit for trying out the smith with one command. Fill gathers the items
 * from ForGems, Equipment and Materials, checks that they fit, widens the bag if needed, puts each
 * item in a free slot and adds the money. Materials lists stacks, which InSlots turns into items.
 * Nothing on the character changes before the check has passed, and the bag and the money are sent
 * after all changes.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>Gives everything needed for the smith's work.</summary>
static class SmithCommands
{
    const int Money = 2_000_000, Gold = 500, Stack = 20, FreeSlots = 14, BagRow = 6, LargestBag = 120;

    public static readonly CommandTable Table = new(new("Thợ rèn", "The smith", "ช่างตีเหล็ก"))
    {
        { "smith", "", "trang bị, nguyên liệu và tiền để thử ở thợ rèn", "equipment, materials and money to try at the smith's", (player, _) => Fill(player) },
    };

    static void Fill(Player player)
    {
        Character self = player.Self;
        WorldData world = player.Game.World;
        Item[] kit = [.. ForGems(world), .. Equipment(), .. Materials(world).SelectMany(material => InSlots(world, material))];
        // The slots taken already plus one for each new item, as nothing is merged with stacks
        // that the bag holds.
        int used = self.Bag.Length - player.FreeSlots + kit.Length;
        if (used > LargestBag)
        {
            player.Refuse(Notices.BagFull);
            return;
        }
        // Leaves 14 slots free and rounds up to whole rows of 6: 40 used give 59 / 6 * 6 = 54.
        // Near the top the cap wins, so 110 used give 120, not 126.
        int size = Math.Min((used + FreeSlots + BagRow - 1) / BagRow * BagRow, LargestBag);
        if (size > self.Bag.Length) self.Bag = [.. self.Bag, .. new Item?[size - self.Bag.Length]];
        foreach (Item item in kit) self.Bag[Array.IndexOf(self.Bag, null)] = item;
        self.Silver += Money;
        self.Yen += Money;
        self.AddGold(Gold);
        player.SendBag();
        player.SendMoney();
    }

    static IEnumerable<Item> InSlots(WorldData world, ItemStack material)
    {
        // A stacking item takes one slot with the whole quantity; 3 of another kind become three
        // items of 1.
        int slots = world.Items[material.Item].Stacks ? 1 : material.Quantity;
        return Enumerable.Range(0, slots).Select(_ => new Item { Template = material.Item, Quantity = material.Quantity / slots });
    }

    static IEnumerable<Item> Equipment()
    {
        const int JadeSword = 97, MoonSword = 98, ThunderSword = 290, OrnateSword = 967;
        yield return new() { Template = JadeSword, Upgrade = 5 };
        yield return new() { Template = MoonSword };
        yield return new() { Template = ThunderSword, Upgrade = 14 };
        yield return new() { Template = OrnateSword };
    }

    static ItemStack[] Materials(WorldData world)
    {
        // FashionMaterials is a count, not an id: 975 to 979 are given, 20 of each.
        const int SmallStone = 1, MiddleStone = 3, FineStone = 5, TemperingStone = 10, Charm = 248, Fragment = 975, FashionMaterials = 5;
        return
        [
            new(FineStone, 3), new(MiddleStone, 4), new(SmallStone, 3),
            new(TemperingStone), new(StoneWork.LowAmethyst, 3), new(StoneWork.LowAmethyst + 1, 2),
            .. world.BattlePass.Scrolls.Take(2).SelectMany(recipe => recipe.Materials).Distinct(),
            new(Charm, Stack), .. Enumerable.Range(Fragment, FashionMaterials).Select(id => new ItemStack(id, Stack)),
            new(GearWork.FirstMovingStone), new(GearWork.FirstMovingStone + 2),
            new(GearWork.Essence, GearWork.Essences), new(GearWork.TransferCrystal, GearWork.TransferCrystals),
        ];
    }

    static IEnumerable<Item> ForGems(WorldData world)
    {
        RefiningTables tables = world.Refining;
        yield return new() { Template = tables.RefinableWeapons[0] };
        foreach ((int i, ItemTemplate gem) in world.Items.Where(item => item.Type == ItemTypes.Gem).Index())
        {
            // The position counts gems alone, not item ids, and two in a row share a level: 0 and
            // 1 get level 1, 2 and 3 get level 2.
            int level = 1 + i / 2;
            yield return new() { Template = gem.Id, Upgrade = level, Experience = tables.GEM_EXP_UP.Take(level).Sum() };
        }
        foreach (ScrollRecipe recipe in world.BattlePass.Scrolls) yield return new() { Template = recipe.Item };
    }
}
