namespace Kessar.Server.World;

/// <summary>The meaning of tile numbers in the client's physics.</summary>
[Flags]
enum TileFacts : byte
{
    None = 0,
    /// <summary>Characters stand on its upper edge.</summary>
    Top = 1,
    /// <summary>Stops a character that walks right.</summary>
    StopsRight = 2,
    /// <summary>Stops a character that walks left.</summary>
    StopsLeft = 4,
    Water = 8,
    Wall = StopsRight | StopsLeft
}

static class Tiles
{
    public const int Size = 24;

    /// <summary>Row by row. Stand cells carry a character although their tile would not.</summary>
    public static TileFacts[] Facts(byte[] tiles, int width, IEnumerable<Cell> standCells)
    {
        int lastRow = tiles.Length / width - 1;
        TileFacts[] facts = [.. tiles.Select((tile, i) => Facts(tile, i / width == lastRow))];
        foreach (Cell cell in standCells) facts[cell.Column + cell.Row * width] |= TileFacts.Top;
        return facts;
    }

    static TileFacts Facts(int tile, bool lastRow) => tile switch
    {
        1 or 2 or 3 or 4 or 6 or 8 or 18 or (>= 26 and <= 30) or 39 or 42 or 43 or 50 or 52 or 57 or 59 or 60 or 70 or 75 or 76 or 85 or 87 or 88
            or 91 or 92 or 93 or 95 or 96 or 106 or (>= 108 and <= 110) or (>= 118 and <= 128) or (>= 130 and <= 132) or 144 or 145
            or (>= 148 and <= 152) or 154 or 155 => TileFacts.Top,
        14 when lastRow => TileFacts.Top,
        19 or 22 or 37 or (>= 45 and <= 48) or 105 or 153 or 160 => TileFacts.Top | TileFacts.Wall,
        >= 62 and <= 64 => TileFacts.Top | TileFacts.StopsRight,
        >= 65 and <= 67 => TileFacts.Top | TileFacts.StopsLeft,
        68 or 69 => TileFacts.Water,
        _ => TileFacts.None
    };
}
