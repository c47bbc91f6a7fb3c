/*
 * Works out the tile numbers a map is drawn with from its rows of signs. The constructor loads a
 * table of signs with fixed tiles and a table of grounds with tiles for floor, earth and floating
 * pieces. Dress then picks a tile for each cell from its sign, its neighbours and the chosen
 * ground. It needs rows of one length with only signs that Knows accepts, and a ground that
 * HasGround accepts, so callers check these first.
 */
namespace Kessar.Server.World;

/// <summary>Turns the signs of a map file into tile numbers: ends, cliffs and deeper earth follow from the neighbours.</summary>
sealed class MapDresser
{
    public const char UnseenFloor = '\'';
    public const char Air = '.';
    /// <summary>
    /// Only the first three get their tiles from the ground. Water, bed and path take theirs from
    /// the table of signs, so Knows accepts them only if they are listed there; here they decide
    /// how their neighbours look.
    /// </summary>
    const char Floor = '=', Earth = '#', Floating = '+', Water = '~', Bed = 'u', TroddenPath = ':';

    readonly Dictionary<char, int[]> signs = [];
    readonly Dictionary<string, Ground> grounds = [];

    public MapDresser(WorldFiles files)
    {
        foreach (DataRow row in files.Rows("maps/signs"))
        {
            int[] tiles = row.Ints("tile");
            if (row["sign"].Length != 1 || tiles.Length is not (1 or 3)) row.Fault("a sign is one letter, and stands for one tile or for three");
            else if (!signs.TryAdd(row["sign"][0], tiles)) row.Fault($"the sign {row["sign"]} is in a line above already");
        }
        foreach (DataRow row in files.Rows("maps/grounds"))
            if (!grounds.TryAdd(row["ground"], new(row))) row.Fault($"the ground \"{row["ground"]}\" is in a line above already");
    }

    public bool Knows(char sign) => sign is Air or UnseenFloor or Floor or Earth or Floating || signs.ContainsKey(sign);

    /// <summary>The first unknown sign of the row.</summary>
    public char? StrangerIn(string row)
    {
        foreach (char sign in row)
            if (!Knows(sign)) return sign;
        return null;
    }

    public bool HasGround(string name) => grounds.ContainsKey(name);

    /// <summary>Both layers, row by row.</summary>
    public (byte[] Tiles, byte[] Top) Dress(string[] rows, string[]? topRows, string groundName)
    {
        Ground ground = grounds[groundName];
        int width = rows[0].Length;
        byte[] tiles = new byte[width * rows.Length], top = new byte[tiles.Length];
        for (int i = 0; i < tiles.Length; i++)
        {
            (int y, int x) = Math.DivRem(i, width);
            int tile = Tile(rows, x, y, ground), before = topRows is null ? 0 : Tile(topRows, x, y, ground);
            // An empty cell shows the ground's backdrop in this layer only; the top layer keeps 0
            // there.
            tiles[i] = (byte)(tile != 0 ? tile : ground.Behind(x, y));
            // Clients let water spill a tile over its banks, unless the top layer covers it there.
            top[i] = (byte)(before == 0 && IsBank(rows, x, y) ? tile : before);
        }
        return (tiles, top);
    }

    /// <summary>
    /// Cases are tried in order, and the left side comes first: a floor one cell wide gets the tile
    /// of a left end.
    /// </summary>
    int Tile(string[] rows, int x, int y, Ground ground)
    {
        char sign = rows[y][x], left = At(rows, x - 1, y), right = At(rows, x + 1, y);
        bool onEarth = At(rows, x, y + 1) == Earth;
        // Varies the tiles by place alone, so a map is dressed alike each time: of 4 tiles, column
        // 2 in row 1 gets number 27 % 4 = 3.
        int Turn(int[] tiles) => tiles[(x * 7 + y * 13) % tiles.Length];
        return sign switch
        {
            Air or UnseenFloor => 0,
            Floor when IsOpen(left) => onEarth ? ground.CliffLeft : ground.Left,
            Floor when IsOpen(right) => onEarth ? ground.CliffRight : ground.Right,
            Floor => Turn(ground.Floor),
            Earth when IsOpen(left) => ground.FaceLeft,
            Earth when IsOpen(right) => ground.FaceRight,
            Earth => Turn(y == rows.Length - 1 ? ground.Deep : ground.Earth),
            Floating when left != Floating && right != Floating => ground.FloatAlone,
            _ => (sign == Floating ? ground.Floating : signs[sign]) switch
            {
                [var first, var middle, var last] => left != sign ? first : right != sign ? last : middle,
                var only => only[0],
            },
        };
    }

    // Beyond its edge the map continues as it ends.
    static char At(string[] rows, int x, int y) => rows[Math.Clamp(y, 0, rows.Length - 1)][Math.Clamp(x, 0, rows[0].Length - 1)];

    /// <summary>
    /// Every other sign counts as open, even water or a floating piece, and gives the floor or
    /// earth beside it an end.
    /// </summary>
    static bool IsOpen(char sign) => sign is not (Floor or Earth or Bed or TroddenPath);

    static bool IsBank(string[] rows, int x, int y) => rows[y][x] != Water && (At(rows, x - 1, y) == Water || At(rows, x + 1, y) == Water);

    sealed class Ground(DataRow row)
    {
        readonly int[][] behind = row.IntRows("behind");

        public readonly int[] Floor = Some(row, "floor"), Earth = Some(row, "earth"), Deep = Some(row, "deep"),
            Floating = [row.Int("float-left"), row.Int("float"), row.Int("float-right")];
        public readonly int Left = row.Int("left"), Right = row.Int("right"), CliffLeft = row.Int("cliff-left"), CliffRight = row.Int("cliff-right"),
            FaceLeft = row.Int("face-left"), FaceRight = row.Int("face-right"), FloatAlone = row.Int("float-alone");

        static int[] Some(DataRow row, string column)
        {
            if (row.Ints(column) is { Length: > 0 } tiles) return tiles;
            row.Fault($"a ground needs a tile in column \"{column}\"");
            // Turn divides by the length of this list, so it must not be empty even after the
            // fault.
            return [0];
        }

        /// <summary>
        /// The pattern repeats from the top left corner: with 2 rows of 3 tiles, column 4 in row 3
        /// gets tile 1 of row 1. Without a pattern the backdrop is 0.
        /// </summary>
        public int Behind(int x, int y) => behind.Length > 0 && behind[y % behind.Length] is var tiles ? tiles[x % tiles.Length] : 0;
    }
}
