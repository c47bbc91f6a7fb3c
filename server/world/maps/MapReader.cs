/*
 * Parses one map file into a GameMap. Read checks the file's number and lets ReadLines collect the
 * things and the raw rows of signs in fields. It then mends the rows, has the dresser pick the
 * tiles, and derives the tile facts and from those the paths. Thing takes a line word by word
 * through Words, which throws at the first wrong word; TryThing catches that, so a bad line does
 * not stop the file. An instance reads its file once, since the fields hold its progress.
 */
using System.Globalization;

namespace Kessar.Server.World;

/// <summary>Reads a map file: a line for each thing with its place as column and row, then the rows of signs. A place is the cell above the floor.</summary>
sealed class MapReader(WorldFiles files, string file, MapDresser dresser, string[] decorationNames)
{
    // Clients read a map's number as one byte, and count one name more than the highest.
    const int HighestId = 254, MostTiles = 127;

    readonly List<MapExit> exits = [];
    readonly List<MapNpc> npcs = [];
    readonly List<MapMonster> monsters = [];
    readonly List<MapItem> items = [];
    readonly List<MapDummy> dummies = [];
    readonly List<MapActor> actors = [];
    readonly List<MapDecoration> decorations = [];
    readonly Dictionary<string, Layer> layers = [];
    readonly string[] lines = [.. files.Lines(file).Select(line => line.Trim())];
    Text? name;
    string ground = "grass";
    int kind;
    bool onDemand;
    Place? start;
    /// <summary>
    /// The index of the next line, and so also the number, counted from 1, of the line read last,
    /// which Here reports.
    /// </summary>
    int number;

    Spot Here => new(file, number);

    /// <summary>Returns null for a file without a number.</summary>
    public static GameMap? Read(WorldFiles files, string file, MapDresser dresser, string[] decorationNames) =>
        new MapReader(files, file, dresser, decorationNames).Read();

    GameMap? Read()
    {
        string id = Path.GetFileNameWithoutExtension(file);
        // Comparing the texts refuses other spellings of a number: "004" parses as 4 but is
        // written back as "4", so 4.txt and 004.txt cannot both be map 4.
        if (!byte.TryParse(id, out byte map) || map > HighestId || map.ToString(CultureInfo.InvariantCulture) != id)
        {
            files.Fault(new(file), $"a map's file is called by its number, such as 4.txt, and the highest is {HighestId}");
            return null;
        }

        ReadLines();
        if (name is null) files.Fault(new(file), "the map has no name");
        if (start is null) files.Fault(new(file), "the map has no start");
        // Without a row there is no width to work with, so reading ends here. A missing name or
        // start is only reported, and a default takes its place while the rest is still checked.
        if (layers.GetValueOrDefault("tiles") is not { Rows.Count: > 0 } below)
        {
            files.Fault(new(file), "a map needs a line \"tiles\", and the rows of signs right below it");
            return null;
        }

        string[] rows = Mended(below);
        string[]? top = layers.TryGetValue("top", out Layer? above) ? Over(rows, above) : null;
        int width = rows[0].Length;
        if (Math.Max(rows.Length, width) > MostTiles) files.Fault(below.At, $"a map is at most {MostTiles} tiles wide and high");
        // A "ground" line is accepted only if the dresser knows the ground, so this can fail only
        // for the preset one. Dress would throw on it.
        if (!dresser.HasGround(ground))
        {
            files.Fault(new("maps/grounds.tsv"), $"there is no ground \"{ground}\"");
            return null;
        }

        (byte[] tiles, byte[] topTiles) = dresser.Dress(rows, top, ground);
        // An unseen floor has no tile of its own, so the facts learn of it only through these
        // cells.
        Cell[] standCells = [.. StandCells(rows, top)];
        TileFacts[] facts = Tiles.Facts(tiles, width, standCells);
        return files.Keep(new GameMap
        {
            Id = map, Name = name ?? default, Kind = kind, OnDemand = onDemand,
            Width = width, Height = rows.Length, TileIds = tiles, Top = topTiles, Start = start ?? default,
            Exits = exits, Npcs = npcs, Monsters = monsters, Items = items, Dummies = dummies, Actors = actors, Decorations = decorations, StandCells = standCells,
            Facts = facts, Paths = PathBuilder.Build(facts, width, exits)
        }, new(file));
    }

    void ReadLines()
    {
        Layer? layer = null;
        while (number < lines.Length)
        {
            string line = lines[number++];
            if (line is "tiles" or "top")
            {
                layers[line] = layer = new(Here);
                ReadRows(layer);
            }
            else if (layer is not null && line.Length > 0 && dresser.StrangerIn(line) is null)
            {
                // Once a layer has begun, a line made only of known signs counts as a row, even
                // "####"; otherwise a leading '#' marks a remark.
                files.Fault(Here, "the rows of a map's signs stand together: take out the empty line above");
                // Steps back so that ReadRows takes this line too. The fault comes first, while
                // Here still names it.
                number--;
                ReadRows(layer);
            }
            else if (line.Length > 0 && line[0] != '#') TryThing(line);
        }
    }

    string[]? Over(string[] tiles, Layer above)
    {
        string[] top = Mended(above);
        (int width, int widthBelow) = (top.FirstOrDefault("").Length, tiles[0].Length);
        // The dresser walks both layers with one index, so their sizes must agree; if not, the map
        // goes without its top layer.
        if (top.Length == tiles.Length && width == widthBelow) return top;
        files.Fault(above.At, $"the top layer has {top.Length} rows of {width} signs, but the tiles have {tiles.Length} of {widthBelow}");
        return null;
    }

    // Clients find floors only in the first layer, so the invisible ones are sent to them. Over water these are marked in the top layer.
    static IEnumerable<Cell> StandCells(string[] rows, string[]? top) =>
        from row in Enumerable.Range(0, rows.Length)
        from column in Enumerable.Range(0, rows[0].Length)
        where rows[row][column] == MapDresser.UnseenFloor || top?[row][column] == MapDresser.UnseenFloor
        select new Cell(column, row);

    void ReadRows(Layer layer)
    {
        // Only an empty line or the end of the file closes a layer: an "npc" line right below the
        // rows would be taken as a row.
        while (number < lines.Length && lines[number].Length > 0)
        {
            string row = lines[number++];
            layer.Rows.Add((row, Here));
        }
    }

    // Replaces what is wrong by air, so that the rest of the world is still read.
    string[] Mended(Layer layer)
    {
        // The commonest length wins, and on a tie the one met first: lengths 40, 39 and 40 give
        // 40. A layer without rows gives 0.
        int width = layer.Rows.GroupBy(row => row.Signs.Length).MaxBy(alike => alike.Count())?.Key ?? 0;
        return [.. layer.Rows.Select(row => Mended(row.Signs, row.At, width))];
    }

    string Mended(string signs, Spot at, int width)
    {
        if (signs.Length != width) files.Fault(at, $"this row has {signs.Length} signs, but most have {width}");
        if (dresser.StrangerIn(signs) is { } stranger) files.Fault(at, $"\"{stranger}\" is no sign of signs.tsv");
        // A short row is filled with air on the right and a long one is cut: at width 5, "==#"
        // becomes "==#..".
        return string.Concat(signs.PadRight(width, MapDresser.Air).Take(width).Select(sign => dresser.Knows(sign) ? sign : MapDresser.Air));
    }

    void TryThing(string line)
    {
        try
        {
            Thing(line);
        }
        catch (InvalidDataException e)
        {
            files.Lose(Here, e.Message);
        }
    }

    void Thing(string line)
    {
        // Arguments are evaluated from left to right, so the order of the calls below is the order
        // of words in the file; swapping two of them changes the format.
        var words = new Words(line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));
        switch (words.Next())
        {
            case "name": name = Text.Parse(words.Rest()); break;
            case "ground": ground = dresser.HasGround(words.Next()) ? words.Last : throw Fault($"\"{words.Last}\" is no ground of grounds.tsv"); break;
            case "kind": kind = words.Int(); break;
            case "fetched": words.After("singly"); onDemand = true; break;
            case "start": start = words.Feet(); break;
            case "npc": npcs.Add(Keep(new MapNpc(words.Int(), words.At()))); break;
            case "item": items.Add(Keep(new MapItem(words.Int(), words.At()))); break;
            case "decoration":
                int picture = Array.IndexOf(decorationNames, words.Next());
                // An unknown picture is a fault only if the decorations count as whole; otherwise
                // the decoration is kept with template -1.
                if (picture < 0 && files.IsWhole("decorations")) throw Fault($"there is no decorations/{words.Last}.svg");
                decorations.Add(new(picture, words.After("at").Cells(), words.Cells()));
                break;
            case "dummy": dummies.Add(Keep(new MapDummy(words.At(), Text.Parse(words.Rest())))); break;
            case "exit":
                // For example, "exit 10 5 2 3 to 7 at 3 8" covers x 240 to 288 and y 120 to 192,
                // and leads to map 7.
                int x = words.Cells() * Tiles.Size, y = words.Cells() * Tiles.Size;
                exits.Add(Keep(new MapExit(x, y, x + words.Extent() * Tiles.Size, y + words.Extent() * Tiles.Size, words.After("to").Int(), words.At())));
                break;
            case "monster":
                int template = words.Int(), level = words.After("level").Int();
                // Both options may be missing, but rank must come before element: the other way
                // round, "rank" is left over and fails the check for the line's end.
                monsters.Add(Keep(new MapMonster(template, level, words.At(), words.Option("rank", 0), words.Option("element", 0))));
                break;
            case "actor":
                var place = words.At();
                actors.Add(Keep(new MapActor(place, words.After("class").Int(), words.After("gender").Int(), words.After("level").Int(), words.Option("pk", 0), words.Rest())));
                break;
            default: throw Fault($"a map has no \"{words.Last}\"");
        }
        if (!words.IsAtEnd) throw Fault($"\"{words.Next()}\" has no place here");
    }

    T Keep<T>(T thing) where T : notnull => files.Keep(thing, Here);

    static InvalidDataException Fault(string what) => new(what);

    sealed record Layer(Spot At)
    {
        public List<(string Signs, Spot At)> Rows { get; } = [];
    }

    sealed class Words(string[] words)
    {
        int next;

        public string Last => next == 0 ? "" : words[next - 1];

        public string Next() => next < words.Length ? words[next++] : throw Fault("the line ends too early");

        public int Int() => int.TryParse(Next(), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int value) ? value : throw Fault($"\"{Last}\" is no whole number");

        /// <summary>Reads a distance in cells within a map. Things at its edge may extend beyond it.</summary>
        public int Cells() => Int() is >= -MostTiles and <= MostTiles and var cells ? cells : throw Fault($"{Last} is beyond any map");

        public int Extent() => Cells() is > 0 and var cells ? cells : throw Fault("a width and a height are 1 or more");

        public Words After(string word) => Next() == word ? this : throw Fault($"\"{word}\" expected, not \"{Last}\"");

        /// <summary>
        /// Takes no word if another one comes next, so that the following call can read it. The
        /// word without its number is a fault.
        /// </summary>
        public int Option(string word, int otherwise) => next < words.Length && words[next] == word ? After(word).Int() : otherwise;

        public bool IsAtEnd => next == words.Length;

        public string Rest()
        {
            int first = next;
            // Called only for its fault when no word is left. The words are joined by single
            // blanks, so wider gaps in the line are not kept.
            Next();
            next = words.Length;
            return string.Join(' ', words[first..]);
        }

        public Place At() => After("at").Feet();

        /// <summary>
        /// The middle of the cell and its lower edge, where the feet stand: column 3, row 8 gives x
        /// 84 and y 216.
        /// </summary>
        public Place Feet() => new(Int() * Tiles.Size + Tiles.Size / 2, (Int() + 1) * Tiles.Size);
    }
}
