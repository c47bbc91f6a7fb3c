namespace Kessar;

/// An entry of the exploration book. The arrays have one place for each of its levels.
public class BookExploreTemplate
{
    public const sbyte T_MONSTER = 0, T_NGOC_BOSS = 1, T_LINHTHU = 2, T_HUY_HIEU = 3;

    /// idItem is a monster, an item or a badge, by the entry's type.
    public short id, idItem, icon;
    public sbyte type;

    /// The count that reaches the level.
    public int[] unlock;
    public ItemOption[][] opts;
    public short[] itemUnlock;
    public sbyte[] typeMoney;
    public int[] moneyUnlock;
}
