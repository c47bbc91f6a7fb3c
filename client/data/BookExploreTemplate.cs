namespace Kessar;

/// <summary>An entry of the exploration book. The arrays have one element for each of its levels.</summary>
public class BookExploreTemplate
{
    public const sbyte T_MONSTER = 0, T_NGOC_BOSS = 1, T_LINHTHU = 2, T_HUY_HIEU = 3;

    /// <summary>idItem is a monster, an item or a badge, by the entry's type.</summary>
    public short id, idItem, icon;
    public sbyte type;

    /// <summary>The count at which each level is reached.</summary>
    public int[] unlock;
    public ItemOption[][] opts;
    public short[] itemUnlock;
    public sbyte[] typeMoney;
    public int[] moneyUnlock;
}
