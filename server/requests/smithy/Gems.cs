/*
 * Moves gems between the bag and the Gems list of a piece of equipment, and improves gems that lie
 * in the bag. A gem's level is worked out from its experience by Level, and it decides prices,
 * chances and displayed options. Many tables are indexed by level - 1, so handlers admit gems
 * through HasLevel first. The handlers that charge do so after their checks and before any change,
 * so a refusal or a failed payment leaves the items untouched.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>The smith's work on gems: socketing, removing, feeding and polishing.</summary>
static class Gems
{
    const int LastSocketedType = 9, LeastLevel = 10, FirstDrawback = 168, Drawbacks = 3, DrawbackStep = 5;

    static readonly Text
        OneOfAKind = new("Trang bị đã có loại ngọc này.", "This equipment has such a gem already.", "อุปกรณ์นี้มีอัญมณีชนิดนี้แล้ว"),
        TopLevel = new("Ngọc đã đạt cấp cao nhất.", "This gem is at the top level.", "อัญมณีนี้เลเวลสูงสุดแล้ว"),
        Flawless = new("Ngọc không còn thuộc tính bất lợi.", "This gem has no drawbacks left.", "อัญมณีนี้ไม่มีคุณสมบัติด้านลบแล้ว");

    /// <summary>
    /// Each entry of the table is the experience for one more level, not a running total. If it
    /// began with 100 and 200, 250 experience would give level 1 and 300 would give level 2. The
    /// result runs from 0 to the length of the table.
    /// </summary>
    public static int Level(WorldData world, Item gem)
    {
        int[] needs = world.Refining.GEM_EXP_UP;
        int level = 0, exp = gem.Experience;
        while (level < needs.Length && exp >= needs[level]) exp -= needs[level++];
        return level;
    }

    /// <summary>The gem's name with its level, its options, and the drawbacks that polishing has left. Each level adds the least that the first one gives.</summary>
    public static IEnumerable<OptionValue> Options(WorldData world, Item gem)
    {
        int level = Level(world, gem);
        foreach (OptionValue option in world.Items[gem.Template].Options)
        {
            // An option of 50 with a spread of 10 has a least value of 40, so at level 3 it shows
            // 50 + 2 * 40 = 130.
            int least = option.Value - ItemOption.SpreadOf(option.Option);
            yield return option with { Value = world.Refining.GemOptions.Contains(option.Option) ? level : option.Value + (level - 1) * least };
        }
        // An unpolished gem shows options 168, 169 and 170 with 5, 10 and 15. After one polish 169
        // and 170 remain with 5 and 10, and at three none is left.
        for (int i = gem.Polish; i < Drawbacks; i++) yield return new(FirstDrawback + i, DrawbackStep * (i + 1 - gem.Polish));
    }

    public static void Socket(Player player, ByteReader fields)
    {
        int slot = fields.Byte();
        int gemSlot = fields.Byte();
        bool isVip = fields.Bool();
        int[] offered = fields.Slots();

        WorldData world = player.Game.World;
        RefiningTables tables = world.Refining;
        bool isEquipment = player.InBag(slot) is { } any && world.Items[any.Template] is { Type: <= LastSocketedType, Level: >= LeastLevel };
        // A stone's template is also its index in Crystals. Empty slots and other items are
        // dropped silently, so they are neither counted nor used up.
        int[] stones = [.. offered.Where(stone => player.InBag(stone)?.Template < tables.Crystals.Length)];
        if (!isEquipment || !HasLevel(player, gemSlot) || stones.Length == 0)
        {
            player.Refuse(Notices.NotForThisWork);
            return;
        }
        Item item = player.InBag(slot)!, gem = player.InBag(gemSlot)!;
        // Gems are compared by template, so a gem of another level but the same template is
        // refused too.
        if (item.Gems.Exists(other => other.Template == gem.Template))
        {
            player.Refuse(OneOfAKind);
            return;
        }
        int level = Level(world, gem);
        if (!player.PaySmith(tables.Price_gem[level], isVip ? tables.GoldUps[level] : 0)) return;

        int worth = stones.Sum(stone => tables.Crystals[player.InBag(stone)!.Template]), needed = tables.KhamGem[level - 1];
        // The VIP half is added before the cap below, so it cannot lift the chance above the
        // level's maximum. Enhancing adds it after the cap.
        if (isVip) worth = worth * 3 / 2;
        // With 1000 needed and a maximum of 80 percent, a worth of 600 gives 60 percent. As VIP it
        // becomes 900, is cut to 800 and gives 80.
        bool isSuccess = player.Rolls(Math.Min(worth, needed * tables.MaxPercents[level] / 100) * 100 / needed);
        if (isSuccess)
        {
            // The same item object moves into the list, and its bag slot is cleared so that it
            // exists in one place. After a failure the gem stays in the bag.
            item.Gems.Add(gem);
            item.Locked = true;
            player.Self.Bag[gemSlot] = null;
        }

        // The stones are spent whether or not the roll succeeded.
        int[] emptied = player.UseUpOneOfEach(stones);
        Character self = player.Self;
        player.Send(MainCommand.InlayGem, w => w
            .Bool(isSuccess).Int(self.Gold).Long(self.Silver).Long(self.Yen).Byte(0).List(emptied, (_, stone) => w.Byte(stone)));
    }

    public static void List(Player player, ByteReader fields)
    {
        int slot = fields.Byte();

        List<Item> gems = player.InBag(slot)?.Gems ?? [];
        player.Send(FeatureCommand.GemsOfItem, w => w.Byte(slot).List(gems, (_, gem) => w.Short(gem.Template).Int(gem.Experience)));
    }

    public static void Remove(Player player, ByteReader fields)
    {
        int slot = fields.Byte();

        Item?[] bag = player.Self.Bag;
        WorldData world = player.Game.World;
        List<Item> gems = player.InBag(slot)?.Gems ?? [];
        // Take stops early when the bag has too few free slots. The check below then refuses, so
        // either every gem comes out or none does.
        int[] places = [.. Enumerable.Range(0, bag.Length).Where(place => bag[place] is null).Take(gems.Count)];
        if (gems.Count == 0 || places.Length < gems.Count)
        {
            player.Refuse(gems.Count == 0 ? Notices.NotForThisWork : Notices.BagFull);
            return;
        }
        // Socket adds only gems of level 1 or above, and the index level - 1 relies on that.
        if (!player.PaySmith(gems.Sum(gem => world.Refining.Price_gem_thao[Level(world, gem) - 1]))) return;

        foreach ((int place, Item gem) in places.Zip(gems)) bag[place] = gem;
        player.Send(FeatureCommand.RemoveGem, w => w
            .Byte(slot)
            .List(gems, (_, gem, i) => w.Byte(places[i]).Short(gem.Template).Bool(gem.Locked).Int(gem.Experience))
            .Long(player.Self.Yen));
        // The answer reads this list, so it is emptied only after sending. By then the gems are
        // already back in the bag.
        gems.Clear();
        player.SendMoney();
    }

    public static void Feed(Player player, ByteReader fields)
    {
        int slot = fields.Byte();
        bool isInYen = fields.Byte() == 0;
        int[] materials = fields.Slots();

        WorldData world = player.Game.World;
        RefiningTables tables = world.Refining;
        // A gem cannot be fed to itself, and its materials must be gems of level 1 or above.
        bool areMaterials = materials.Length > 0 && materials.All(material => material != slot && HasLevel(player, material));
        if (!player.Holds(slot, ItemTypes.Gem) || !areMaterials)
        {
            player.Refuse(Notices.NotForThisWork);
            return;
        }
        Item gem = player.InBag(slot)!;
        // A material counts by its level, so experience beyond that level adds nothing.
        int worth = materials.Sum(material => tables.GEM_EXP_LUYEN[Level(world, player.InBag(material)!) - 1]);
        // The cast comes before the multiplication, so the product is computed as a long and does
        // not overflow an int.
        long price = (long)worth * tables.GEM_YEN_UP;
        if (Level(world, gem) == tables.GEM_EXP_UP.Length) player.Refuse(TopLevel);
        else if (isInYen && player.Self.Yen < price) player.Refuse(Notices.NotEnoughMoney);
        else if (player.PaySmith(isInYen ? price : 0, silver: isInYen ? 0 : price))
        {
            // Paying in yen passes a material's lock on to the gem, while paying in silver leaves
            // the lock as it was. This must be read before the materials are removed.
            gem.Locked |= isInYen && materials.Any(material => player.InBag(material)!.Locked);
            gem.Experience += worth;
            // Upgrade holds a copy of the level and has to be renewed whenever the experience
            // changes.
            gem.Upgrade = Level(world, gem);
            foreach (int material in materials) player.Remove(material, 1);
            player.Send(MainCommand.FeedGem, w => w
                .Byte(slot).Int(gem.Experience).Long(player.Self.Silver).Long(player.Self.Yen).List(materials, (_, material) => w.Byte(material)));
        }
    }

    public static void Polish(Player player, ByteReader fields)
    {
        int slot = fields.Byte();

        WorldData world = player.Game.World;
        // HasLevel guarantees at least level 1, which the price lookup by level - 1 depends on.
        if (!HasLevel(player, slot) || player.InBag(slot) is not { } gem) player.Refuse(Notices.NotForThisWork);
        else if (gem.Polish >= Drawbacks) player.Refuse(Flawless);
        else if (player.PaySmith(0, silver: world.Refining.Price_xu_got[Level(world, gem) - 1]))
        {
            gem.Polish++;
            player.Send(FeatureCommand.PolishGem, w => w.Byte(slot).Long(player.Self.Silver));
        }
    }

    /// <summary>
    /// Experience below the first table entry means level 0, and such a gem can be fed but not
    /// socketed, polished or used as a material.
    /// </summary>
    static bool HasLevel(Player player, int slot) => player.Holds(slot, ItemTypes.Gem) && Level(player.Game.World, player.InBag(slot)!) > 0;
}
