using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>The smith raises the level of equipment and of ornate weapons.</summary>
static class Enhancing
{
    const int Places = 18, LeastLevel = 10, Fragment = 975, KindsOfStone = 4;

    // From this level on, this percentage of the failed VIP attempts keeps the level.
    const int LuckyLevel = 8, Luck = 10;

    public static void TellLuck(Player player) => player.Send(FeatureCommand.UpgradeLuck, w => w.Byte(Luck).Byte(LuckyLevel));

    /// <summary>Takes one of each stack. A failure costs a level, unless a charm among the materials prevents it.</summary>
    public static void Enhance(Player player, ByteReader fields)
    {
        bool isVip = fields.Bool();
        int slot = fields.Byte();
        int[] materials = [.. Enumerable.Range(0, Places).Select(_ => (int)(sbyte)fields.Byte()).Where(place => place >= 0).Distinct()];

        RefiningTables tables = player.Game.World.Refining;
        int[] charms = Array.FindAll(materials, place => player.Holds(place, ItemTypes.Charm));
        int[] stones = Array.FindAll(materials, place => player.InBag(place)?.Template < tables.Crystals.Length);
        bool areMaterials = materials.Length > 0 && stones.Length + charms.Length == materials.Length;
        if (!areMaterials || player.InBag(slot) is not { } item || NextLevel(player.Game.World, item) is not var (needed, price))
        {
            player.Refuse(Notices.NotForThisWork);
            return;
        }
        if (charms.Any(charm => player.Game.World.Items[player.InBag(charm)!.Template].Strength < item.Upgrade))
        {
            player.Refuse(Notices.CharmTooWeak);
            return;
        }
        if (!player.PaySmith(price, isVip ? tables.GoldUps[item.Upgrade] : 0)) return;

        long worth = stones.Sum(stone => tables.Crystals[player.InBag(stone)!.Template]);
        int percent = (int)Math.Min(worth * 100 / needed, tables.MaxPercents[item.Upgrade]);
        bool isSuccess = player.Rolls(isVip ? percent * 3 / 2 : percent);
        bool isKept = charms.Length > 0 || (isVip && item.Upgrade >= LuckyLevel && player.Rolls(Luck));
        if (isSuccess) item.Upgrade++;
        else if (!isKept && item.Upgrade > 0) item.Upgrade--;
        item.Locked = true;

        Character self = player.Self;
        player.UseUpOneOfEach(materials);
        player.Send(MainCommand.Enhance, w => w.Bool(isSuccess).Int(self.Gold).Long(self.Silver).Long(self.Yen).Byte(item.Upgrade));
        player.Progress(StepKind.Upgrade);
    }

    /// <summary>Never fails. The named stacks only show that the player agrees: the materials come from the whole bag.</summary>
    public static void RaiseFashionWeapon(Player player, ByteReader fields)
    {
        int slot = fields.Byte();

        Item? weapon = player.Holds(slot, ItemTypes.FashionWeapon) ? player.InBag(slot) : null;
        if (weapon is null || player.Game.World.Refining.OrnateWeapons.ElementAtOrDefault(weapon.Upgrade) is not { } step)
        {
            player.Refuse(Notices.NotForThisWork);
            return;
        }
        ItemStack[] needs = [new(Fragment, step.Fragments), .. Enumerable.Range(Fragment + 1, KindsOfStone).Select(stone => new ItemStack(stone, step.Stones))];
        if (!needs.All(player.Owns)) player.Refuse(Notices.NotForThisWork);
        else if (player.PaySmith(step.Yen, step.Gold))
        {
            weapon.Upgrade++;
            foreach (ItemStack need in needs) player.UseUp(need);
            player.SendMoney();
            player.Send(FeatureCommand.RefineFashionWeapon, w => w.Byte(slot).Byte(weapon.Upgrade));
        }
    }

    // The worth of stones that makes 100 %, and the price; null for an item that can go no higher.
    static (int Needed, int Price)? NextLevel(WorldData world, Item item)
    {
        ItemTemplate template = world.Items[item.Template];
        RefiningTables tables = world.Refining;
        (int[] needs, int[] prices) = CostsOf(tables, template);
        bool canRise = template.Level >= LeastLevel && item.Upgrade < Math.Min(needs.Length, TopLevel(template));
        return canRise ? (needs[item.Upgrade], prices[item.Upgrade]) : null;
    }

    /// <summary>For each level, the worth of stones and the price. Empty for an item that cannot be enhanced.</summary>
    public static (int[] Needs, int[] Prices) CostsOf(RefiningTables tables, ItemTemplate template) => template.Type switch
    {
        ItemTypes.Weapon => (tables.UpWeapon, tables.CoinUpWeapons),
        _ when template.IsClothing() => (tables.UpClothe, tables.CoinUpClothes),
        _ when template.IsAdornment() => (tables.UpAdorn, tables.CoinUpAdorns),
        ItemTypes.Mask => (tables.UpHoaThan, tables.CoinUpHoaThan),
        _ => ([], []),
    };

    public static int TopLevel(ItemTemplate template) =>
        template.Type == ItemTypes.Mask ? 20 : template.Level switch { < 20 => 4, < 40 => 8, < 50 => 12, < 60 => 14, < 70 => 16, _ => 20 };
}
