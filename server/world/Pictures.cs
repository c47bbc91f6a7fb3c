using System.Security.Cryptography;
using SkiaSharp;
using Svg.Model;
using Svg.Skia;

namespace Kessar.Server.World;

/// <summary>The pictures that clients request from the server, as PNG with four pixels a design unit.</summary>
sealed class Pictures
{
    const int Pixels = 4, IconSize = 24;

    static readonly Cell unknownIcon = new("icons/odds", 0, 0, IconSize, IconSize);

    readonly string folder;
    readonly Lazy<Decoration[]> decorations;
    readonly Dictionary<int, Cell> icons = [];
    readonly Dictionary<string, SKSvg> sheets = [];
    readonly Dictionary<Cell, byte[]> drawn = [];

    public Pictures(string folder, WorldFiles files)
    {
        this.folder = folder;
        foreach (DataRow row in files.Rows("icons")) ReadIcons(row, files);
        DecorationNames = [.. files.Names("decorations", "*.svg").Select(file => Path.GetFileNameWithoutExtension(file))];
        // If all threads of the pool drew pictures, the first client would wait for its list of servers.
        int workers = Math.Max(1, Environment.ProcessorCount / 2);
        decorations = new(() => [.. DecorationNames.AsParallel().AsOrdered().WithDegreeOfParallelism(workers).Select(DrawDecoration)]);
    }

    void ReadIcons(DataRow row, WorldFiles files)
    {
        string sheet = $"icons/{row["sheet"]}";
        if (files.IsWhole(row.At.File) && !files.Has(sheet + ".svg")) files.Fault(new(sheet + ".svg"), "icons.tsv needs this picture");
        int[] size = row["size"] == "" ? [IconSize, IconSize] : [.. row["size"].Split('x').Select(side => row.Number(side, "size"))];
        if (size is not [> 0, > 0])
        {
            row.Fault("a size is width x height");
            return;
        }
        for (int i = 0; i < row.Short("count"); i++)
        {
            int id = row.Short("first") + i;
            if (!icons.TryAdd(id, new Cell(sheet, row.Int("column") + i, row.Int("row"), size[0], size[1]))) row.Fault("some of these icons are in a line above already");
        }
    }

    /// <summary>A decoration's number is its position here.</summary>
    public string[] DecorationNames { get; }

    public Decoration[] Decorations => decorations.Value;

    /// <summary>Changes with every file from which icons and monsters are drawn.</summary>
    public byte[] Fingerprint()
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (string kind in (string[])["icons", "monsters"])
        {
            string sheets = Path.Combine(folder, kind);
            string[] files = [sheets + ".tsv", .. Directory.GetFiles(sheets, "*", SearchOption.AllDirectories)];
            foreach (string file in files.Order(StringComparer.Ordinal)) hash.AppendData(File.ReadAllBytes(file));
        }
        return hash.GetHashAndReset();
    }

    public bool HasIcon(int id) => icons.ContainsKey(id);

    public byte[] Icon(int id)
    {
        Cell cell = icons.GetValueOrDefault(id) ?? unknownIcon;
        lock (sheets)
        {
            if (!sheets.TryGetValue(cell.Sheet, out SKSvg? sheet)) sheets[cell.Sheet] = sheet = Load(cell.Sheet);
            return drawn.TryGetValue(cell, out byte[]? picture) ? picture : drawn[cell] = Draw(cell, sheet);
        }
    }

    Decoration DrawDecoration(string name)
    {
        using SKSvg sheet = Load("decorations/" + name);
        SKRect size = sheet.Picture!.CullRect;
        var whole = new Cell(name, 0, 0, (int)size.Width / Pixels, (int)size.Height / Pixels);
        return new(whole.Width, whole.Height, Draw(whole, sheet));
    }

    /// <summary>A monster's actions, each a row of so many pictures. They extend beyond its width and height by the margin on every side.</summary>
    public byte[][] Monster(MonsterTemplate monster, int[] rows, int margin)
    {
        string name = "monsters/" + monster.Look;
        using SKSvg sheet = Load(name, monster.Colours is [var main, var shade, var light] ? $"svg {{ --m: #{main}; --d: #{shade}; --l: #{light} }}" : "");
        return [.. rows.SelectMany((count, row) => Enumerable.Range(0, count)
            .Select(column => Draw(new Cell(name, column, row, monster.Width + 2 * margin, monster.Height + 2 * margin), sheet)))];
    }

    static byte[] Draw(Cell cell, SKSvg sheet)
    {
        using var surface = SKSurface.Create(new SKImageInfo(cell.Width * Pixels, cell.Height * Pixels));
        surface.Canvas.Translate(-cell.Column * cell.Width * Pixels, -cell.Row * cell.Height * Pixels);
        surface.Canvas.DrawPicture(sheet.Picture);
        using SKPixmap pixels = surface.PeekPixels();
        using SKData png = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, zLibLevel: 2))!; // sent within this machine: speed before size
        return png.ToArray();
    }

    // Colours given here override those of the sheet and of the style sheet that it names.
    SKSvg Load(string name, string ownColours = "")
    {
        string path = Path.Combine(folder, name + ".svg");
        var sheet = new SKSvg();
        if (sheet.Load(path, new SvgParameters(null, ownColours)) is null) throw new InvalidDataException($"{path} is no picture");
        return sheet;
    }

    // Column and row count cells of this size, which is in design units.
    sealed record Cell(string Sheet, int Column, int Row, int Width, int Height);
}

/// <summary>Width and height are in design units.</summary>
sealed record Decoration(int Width, int Height, byte[] Png);
