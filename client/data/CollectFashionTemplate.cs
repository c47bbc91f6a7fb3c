namespace Kessar;

/// A costume that is put together from pieces.
public class CollectFashionTemplate
{
    public sbyte id;

    /// The costume, its piece, and its icon.
    public short idItem, idManh, idIcon;
    public string nameObj;

    /// Pieces needed by level.
    public int[] manhCollect;
    public short[] option;

    /// The options' value by level.
    public short[] upOption;
}
