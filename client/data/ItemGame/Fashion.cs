namespace Kessar;

// Costumes: the slot and the look of each.
public partial class ItemGame
{
    /// <summary>The first and last item of a series of costumes, and the look of its first; three items share a look.</summary>
    static readonly (short first, short last, sbyte look)[] costumes =
        [(695, 724, 0), (763, 777, 10), (811, 840, 15), (980, 1006, 25), (1069, 1074, 35), (1076, 1087, 37), (1106, 1117, 41)];

    public int getIndexUIFashion() => type switch
    {
        T_QUAN_FASHION => U_QUAN_FASHION,
        T_AO_FASHION => U_AO_FASHION,
        T_VK_FASHION => UI_VK_FASHION,
        _ => U_HEAD_FASHION,
    };

    /// <summary>The look of a costume; -1 for items that don't change it.</summary>
    public static sbyte getIDFashion(int idItem)
    {
        short id = (short)idItem;
        if (id is >= 967 and <= 974) return 34;
        foreach ((short first, short last, sbyte look) in costumes)
            if (id >= first && id <= last) return (sbyte)(look + (id - first) / 3);
        return -1;
    }
}
