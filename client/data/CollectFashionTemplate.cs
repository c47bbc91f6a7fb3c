namespace Kessar;

/// <summary>A costume that is assembled from pieces.</summary>
public class CollectFashionTemplate
{
    public sbyte id;

    /// <summary>The costume, its piece, and its icon.</summary>
    public short idItem, idManh, idIcon;
    public string nameObj;

    /// <summary>Pieces needed by level.</summary>
    public int[] manhCollect;
    public short[] option;

    /// <summary>The value of the options by level.</summary>
    public short[] upOption;
}
