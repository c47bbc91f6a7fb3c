using static Kessar.ManagerDataGame;

namespace Kessar;

/// <summary>The requirements of the next level of equipment: <c>needed</c> points of stones for 100 %, coins, and the gold of VIP.</summary>
public record EnhanceSums(int needed, int yen, int gold, int mostPercent)
{
    /// <summary>Null for an item at its highest level, or without an entry in the tables.</summary>
    public static EnhanceSums of(ItemGame item)
    {
        if (item == null || item.upgrade >= item.getUpMax()) return null;
        (int[] needs, int[] prices) =
            item.isTypeClothe() ? (upClothe, coinUpClothes)
            : item.isTypeAdorn() ? (upAdorn, coinUpAdorns)
            : item.isTypeWeapon() ? (upWeapon, coinUpWeapons)
            : item.template.type == ItemGame.T_MATNA ? (upHoaThan, coinUpHoaThan)
            : (null, null);
        int level = item.upgrade;
        if (GemSums.at(needs, level) is not { } needed || GemSums.at(prices, level) is not { } yen) return null;
        return new(needed, yen, GemSums.at(goldUps, level) ?? 0, GemSums.at(maxPercents, level) ?? 0);
    }

    /// <summary>The part of the need that the stones cover, in percent and without a cap. A stack counts as one stone, a charm as none.</summary>
    public long coverage(IEnumerable<ItemGame> materials) =>
        needed == 0 ? 0 : GemSums.worthOf(materials.Where(item => item?.template.type == ItemGame.T_CRYSTAL)) * 100 / needed;

    /// <summary>The chance in percent. VIP adds half after the cap, and so can exceed it.</summary>
    public int chance(IEnumerable<ItemGame> materials, bool isVip)
    {
        int percent = (int)Math.Min(coverage(materials), mostPercent);
        return isVip ? Math.Min(percent * 3 / 2, 100) : percent;
    }
}
