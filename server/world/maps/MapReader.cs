using System.Globalization;

namespace Kessar.Server.World;

/// <summary>Reads a map file: a line for each thing with its place as column and row, then the rows of signs. A place is the cell above the floor.</summary>
sealed class MapReader(string path, MapDresser dresser, string[] decorationNames)
{
    readonly List<MapExit> exits = [];
    readonly List<MapNpc> npcs = [];
    readonly List<MapMonster> monsters = [];
    readonly List<MapItem> items = [];
    readonly List<MapDummy> dummies = [];
    readonly List<MapActor> actors = [];
    readonly List<MapDecoration> decorations = [];
    readonly Dictionary<string, string[]> layers = [];
    Text name;
    string ground = "grass";
    int kind;
    bool onDemand;
    Place start;
    int number;

    public static GameMap Read(string path, MapDresser dresser, string[] decorationNames) => new MapReader(path, dresser, decorationNames).Read();

    GameMap Read()
    {
        string[] lines = File.ReadAllLines(path);
        while (number < lines.Length)
        {
            string line = lines[number++];
            if (line is "tiles" or "top") layers[line] = Rows(lines);
            else if (line.Length > 0 && line[0] != '#') Thing(line);
        }
        if (!layers.TryGetValue("tiles", out string[]? rows)) throw Fault("no tiles");
        if (layers.TryGetValue("top", out string[]? top) && (top.Length != rows.Length || top[0].Length != rows[0].Length)) throw Fault("the top layer has another size");

        (byte[] tiles, byte[] topTiles) = dresser.Dress(rows, top, ground);
        Cell[] standCells = [.. StandCells(rows, top)];
        TileFacts[] facts = Tiles.Facts(tiles, rows[0].Length, standCells);
        return new GameMap
        {
            Id = int.Parse(Path.GetFileNameWithoutExtension(path), CultureInfo.InvariantCulture), Name = name, Kind = kind, OnDemand = onDemand,
            Width = rows[0].Length, Height = rows.Length, TileIds = tiles, Top = topTiles, Start = start,
            Exits = exits, Npcs = npcs, Monsters = monsters, Items = items, Dummies = dummies, Actors = actors, Decorations = decorations, StandCells = standCells,
            Facts = facts, Paths = PathBuilder.Build(facts, rows[0].Length, exits)
        };
    }

    // Clients know floors only by the first layer: they are told of the unseen ones. Over water these are marked in the top layer.
    static IEnumerable<Cell> StandCells(string[] rows, string[]? top) =>
        from row in Enumerable.Range(0, rows.Length)
        from column in Enumerable.Range(0, rows[0].Length)
        where rows[row][column] == MapDresser.UnseenFloor || top?[row][column] == MapDresser.UnseenFloor
        select new Cell(column, row);

    string[] Rows(string[] lines)
    {
        int first = number;
        while (number < lines.Length && lines[number].Length > 0)
        {
            if (lines[number].Length != lines[first].Length) throw Fault($"{lines[number].Length} signs in place of {lines[first].Length}");
            if (lines[number].FirstOrDefault(s => !dresser.Knows(s)) is var stranger and not '\0') throw Fault($"\"{stranger}\" is no sign of signs.tsv");
            number++;
        }
        return number - first is > 0 and < 128 && lines[first].Length < 128 ? lines[first..number] : throw Fault("a map is 1 to 127 tiles wide and high");
    }

    void Thing(string line)
    {
        var words = new Words(line.Split(' ', StringSplitOptions.RemoveEmptyEntries), Fault);
        switch (words.Next())
        {
            case "name": name = Text.Parse(line[5..]); break;
            case "ground": ground = dresser.HasGround(words.Next()) ? words.Last : throw Fault($"\"{words.Last}\" is no ground of grounds.tsv"); break;
            case "kind": kind = words.Int(); break;
            case "fetched": onDemand = true; break;
            case "start": start = words.Feet(); break;
            case "npc": npcs.Add(new(words.Int(), words.At())); break;
            case "item": items.Add(new(words.Int(), words.At())); break;
            case "decoration":
                int picture = Array.IndexOf(decorationNames, words.Next());
                if (picture < 0) throw Fault($"there is no decorations/{words.Last}.svg");
                decorations.Add(new(picture, words.After("at").Int(), words.Int()));
                break;
            case "dummy": dummies.Add(new(At: words.At(), Name: Text.Parse(words.Rest()))); break;
            case "exit":
                int x = words.Int() * Tiles.Size, y = words.Int() * Tiles.Size;
                exits.Add(new(x, y, x + words.Int() * Tiles.Size, y + words.Int() * Tiles.Size, words.After("to").Int(), words.At()));
                break;
            case "monster":
                int template = words.Int(), level = words.After("level").Int();
                monsters.Add(new(template, level, words.At(), words.Option("rank", 0), words.Option("element", 0)));
                break;
            case "actor":
                var place = words.At();
                actors.Add(new(place, words.After("class").Int(), words.After("gender").Int(), words.After("level").Int(), words.Option("pk", 0), words.Rest()));
                break;
            default: throw Fault($"a map has no \"{words.Last}\"");
        }
    }

    InvalidDataException Fault(string what) => new($"{path}, line {number}: {what}");

    sealed class Words(string[] words, Func<string, Exception> fault)
    {
        int next;

        public string Last => next == 0 ? "" : words[next - 1];

        public string Next() => next < words.Length ? words[next++] : throw fault("the line ends too early");

        public int Int() => int.TryParse(Next(), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int value) ? value : throw fault($"\"{Last}\" is no number");

        public Words After(string word) => Next() == word ? this : throw fault($"\"{word}\" expected, not \"{Last}\"");

        public int Option(string word, int otherwise) => next < words.Length && words[next] == word ? After(word).Int() : otherwise;

        public string Rest() => string.Join(' ', words[next..]);

        public Place At() => After("at").Feet();

        public Place Feet() => new(Int() * Tiles.Size + Tiles.Size / 2, (Int() + 1) * Tiles.Size);
    }
}
