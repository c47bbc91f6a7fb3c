using static Kessar.ManagerDataGame;

namespace Kessar;

/// <summary>Prices and chances of the gem windows. Null: the tables have no entry for such a gem, and the work cannot start.</summary>
public static class GemSums
{
    /// <summary>The price in coins, and the gold of VIP.</summary>
    public static (int yen, int gold)? socketPrice(ItemGame gem)
    {
        int level = ItemCell.levelOf(gem);
        if (ofLevel(khamGem, gem) == null || at(maxPercents, level) == null || at(price_gem, level) is not { } yen) return null;
        return (yen, at(goldUps, level) ?? 0);
    }

    /// <summary>The chance in percent. A stack counts as one stone.</summary>
    public static int socketChance(ItemGame gem, IEnumerable<ItemGame> stones, bool isVip)
    {
        long needed = ofLevel(khamGem, gem) ?? 0;
        if (needed == 0) return 0;
        long worth = worthOf(stones);
        if (isVip) worth = worth * 3 / 2;
        long cap = needed * (at(maxPercents, ItemCell.levelOf(gem)) ?? 0) / 100;
        return (int)(Math.Min(worth, cap) * 100 / needed);
    }

    /// <summary>The points of one stone from each stack.</summary>
    public static long worthOf(IEnumerable<ItemGame> stones) => stones.Sum(stone => (long)(at(crystals, stone.template.id) ?? 0));

    /// <summary>A gem without an entry in the table counts as 0: the server decides whether to remove it.</summary>
    public static long removalPrice(IEnumerable<ItemGame> gems) => gems.Sum(gem => (long)(ofLevel(price_gem_thao, gem) ?? 0));

    /// <summary>The price of feeding these to a gem, the same in coins and in silver.</summary>
    public static long? feedingPrice(IEnumerable<ItemGame> materials) => total(GEM_EXP_LUYEN, materials) * GEM_YEN_UP;

    /// <summary>The experience that the materials give.</summary>
    public static long? feedingWorth(IEnumerable<ItemGame> materials) => total(GEM_EXP_LUYEN, materials);

    public static int? polishPrice(ItemGame gem) => ofLevel(price_xu_got, gem);

    /// <summary>The experience in the gem's level; all of the last level for a gem at the top.</summary>
    public static (int have, int need) progress(ItemGame gem)
    {
        if (at(GEM_EXP_UP, ItemCell.levelOf(gem)) is { } need) return (need - ItemGame.getExpRemainGem(gem.exp), need);
        return (GEM_EXP_UP[^1], GEM_EXP_UP[^1]);
    }

    static long? total(int[] table, IEnumerable<ItemGame> gems) => gems.Aggregate((long?)0, (sum, gem) => sum + ofLevel(table, gem));

    // Looks up a gem's level in a table that begins at level 1.
    static int? ofLevel(int[] table, ItemGame gem) => at(table, ItemCell.levelOf(gem) - 1);

    public static int? at(int[] table, int index) => table != null && index >= 0 && index < table.Length ? table[index] : null;
}
