/*
 * Dresses a map drawn in signs, giving one tile number per sign. The constructor loads the tiles
 * of plain signs and of grounds; Dress then asks Tile about each place, which looks at the
 * neighbours to choose ends and depths. Callers can test signs and ground names with Knows and
 * HasGround first, because Dress throws on unknown ones.
 */
namespace Kessar.Server.World;

/// Turns the signs of a map file into tile numbers: ends, cliffs and deeper earth follow from the neighbours.
sealed class MapDresser
{
    readonly Dictionary<char, int[]> signs = [];
    readonly Dictionary<string, DataRow> grounds = [];

    public MapDresser(string folder)
    {
        foreach (var row in DataTable.Read(Path.Combine(folder, "signs.tsv"))) signs[row["sign"][0]] = row.Ints("tile");
        foreach (var row in DataTable.Read(Path.Combine(folder, "grounds.tsv"))) grounds[row["ground"]] = row;
    }

    public bool Knows(char sign) => sign is '.' or '=' or '#' or '+' || signs.ContainsKey(sign);

    public bool HasGround(string name) => grounds.ContainsKey(name);

    /// <summary>
    /// The first row sets the width, so there must be one and the others must be as long. Tiles are
    /// stored row by row: with width 10, x 3 and y 2 is index 23.
    /// </summary>
    public byte[] Dress(string[] rows, string ground)
    {
        int width = rows[0].Length;
        var set = new GroundSet(grounds[ground]);
        var tiles = new byte[width * rows.Length];
        for (int y = 0; y < rows.Length; y++)
        for (int x = 0; x < width; x++)
            tiles[x + y * width] = (byte)Tile(rows, x, y, set);
        return tiles;
    }

    int Tile(string[] rows, int x, int y, GroundSet set)
    {
        char sign = rows[y][x], left = At(rows, x - 1, y), right = At(rows, x + 1, y);
        // Varies the tiles by place alone, so the same map is dressed alike each time.
        int turn = x * 7 + y * 13;
        switch (sign)
        {
            case '.': return 0;
            case '=':
                bool earth = At(rows, x, y + 1) == '#';
                // If both sides are open, the left end wins.
                if (Open(left)) return earth ? set.CliffLeft : set.Left;
                if (Open(right)) return earth ? set.CliffRight : set.Right;
                return GroundSet.Turn(set.Floor, turn);
            case '#':
                if (Open(left)) return set.FaceLeft;
                if (Open(right)) return set.FaceRight;
                // Counts this sign and the earth above it, up to 3: the first row under the
                // surface gets Below, the second Then, the rest Deep. In the map's top row the
                // count reaches 3, as the edge repeats itself.
                int depth = 0;
                while (At(rows, x, y - depth) == '#' && depth < 3) depth++;
                return GroundSet.Turn(depth switch { 1 => set.Below, 2 => set.Then, _ => set.Deep }, turn);
            case '+':
                // "+++" becomes FloatLeft, Float, FloatRight. A run that touches the map's edge
                // gets no end there.
                return left == '+' ? right == '+' ? set.Float : set.FloatRight : right == '+' ? set.FloatLeft : set.FloatAlone;
            default:
                // Three tiles are the first, middle and last of a run, and a lone sign takes the
                // first. With any other number of tiles, the first serves everywhere.
                return signs[sign] switch
                {
                    [var first, var middle, var last] => left != sign ? first : right != sign ? last : middle,
                    [var only, ..] => only,
                    _ => 0
                };
        }
    }

    /// Beyond the edge the map goes on as it ends.
    static char At(string[] rows, int x, int y) => rows[Math.Clamp(y, 0, rows.Length - 1)][Math.Clamp(x, 0, rows[0].Length - 1)];

    static bool Open(char sign) => sign is '.' or '~' or 'u';

    sealed class GroundSet(DataRow row)
    {
        public readonly int[] Floor = row.Ints("floor"), Below = row.Ints("below"), Then = row.Ints("then"), Deep = row.Ints("deep");
        public readonly int Left = row.Int("left"), Right = row.Int("right"), CliffLeft = row.Int("cliff-left"), CliffRight = row.Int("cliff-right"),
            FaceLeft = row.Int("face-left"), FaceRight = row.Int("face-right"),
            Float = row.Int("float"), FloatLeft = row.Int("float-left"), FloatRight = row.Int("float-right"), FloatAlone = row.Int("float-alone");

        /// <summary>
        /// The list must not be empty. With three tiles, turn 7 picks index 1.
        /// </summary>
        public static int Turn(int[] tiles, int turn) => tiles[turn % tiles.Length];
    }
}
