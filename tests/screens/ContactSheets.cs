/*
 * Draws the game's pictures, skill effects and particle effects into captioned grids, saves the
 * grids as pictures, and asserts on the way that the drawn things are visible and distinct. The
 * tests gather entries, mostly from the resource folder through pathsOf, and hand them to save
 * together with a callback that fills one cell. save owns the page: it puts a paper on the shared
 * Stage.Canvas, calls back for the entries, writes the page and destroys the paper. The water test
 * compares pixels only and saves nothing.
 */
using Kessar.Engine;

namespace Kessar.Tests;

// Saves pictures of all resources in artifacts/pictures, a sheet for each family.
public sealed class ContactSheets : GameTest
{
    const int SHEET_WIDTH = 480, SHEET_HEIGHT = 270, CAPTION_HEIGHT = 7, PAPER = 0x8FA89B, NIGHT = 0x46586A;

    // A picture belongs to the first family that has the beginning of its path. The number of columns sets its size.
    static readonly (string Name, int Columns, string[] Paths)[] families =
    [
        ("frames", 7, ["ingame/UI/4/"]),
        ("account", 8, ["sdk/"]),
        ("menu-icons", 12, ["UI/menuIcon/"]),
        ("tab-icons", 14, ["UI/imgicontab/"]),
        ("controls", 12, ["UI/imgGame/"]),
        ("windows", 10, ["UI/"]),
        ("small-pictures", 14, ["ingame/imageSM/"]),
        ("tiles", 16, ["ingame/tile/"]),
        ("backgrounds", 6, ["ingame/background/"]),
        ("scenery", 7, ["objInMap/"]),
        ("npcs", 14, ["ingame/npcgame/"]),
        ("others", 12, [""]),
    ];

    // Parts of skeletons only make sense together.
    static readonly string[] leftOut = ["Char/", "pet/"];

    public ContactSheets()
    {
        begin(1920, 1080);
        MyFontLib.loadFont();
    }

    [Fact]
    public void Every_picture_can_be_drawn()
    {
        // Union keeps one entry for a path that exists both as .svg and as .png, since the endings
        // are already cut off.
        string[] paths = [.. pathsOf(".svg").Union(pathsOf(".png")).Where(path => !leftOut.Any(path.StartsWith))];
        Resources.Preload(paths);
        // The pattern also rejects null, so a missing sprite fails just like one that is a single
        // pixel wide or high.
        Assert.DoesNotContain(paths, path => Resources.Sprite(path) is not { Width: > 1, Height: > 1 });

        // First takes the earliest match, so "UI/menuIcon/" must stand before "UI/" in the table.
        // The empty beginning of "others" matches any path, so it must stay last and keeps First
        // from throwing.
        foreach (var family in paths.GroupBy(path => families.First(f => f.Paths.Any(path.StartsWith))))
            save(family.Key.Name, PAPER, family.Key.Columns, family, (cell, path) =>
            {
                Sprite sprite = Resources.Sprite(path);
                (float w, float h) = (sprite.Width / sprite.Density, sprite.Height / sprite.Density);
                // Shrinks but never enlarges: a picture of 100 x 50 in a cell of 60 x 40 gets
                // min(0.6, 0.8) = 0.6 and becomes 60 x 30.
                float size = Math.Min(1, Math.Min(mUILib.getWidth(cell.Width) / w, mUILib.getWidth(cell.Height) / h));
                mUILib.CreateImage(cell, 0, 0, w * size, h * size, sprite);
            });
    }

    // Neighbouring tiles show the three pictures in turn.
    [Fact]
    public void The_water_surface_continues_from_tile_to_tile()
    {
        const int Side = 96, Bytes = 4, Alpha = 3, Slack = 1;
        byte[][] pictures = [.. Enumerable.Range(0, 3).Select(i => Resources.Pixels($"ingame/tile/water{i}", Side, Side))];
        // Compares the right edge of a picture with the left edge of the next; the modulo makes
        // the third meet the first again. The surfaces may differ by one row.
        for (int i = 0; i < pictures.Length; i++)
            Assert.InRange(surface(pictures[i], Side - 1) - surface(pictures[(i + 1) % pictures.Length], 0), -Slack, Slack);

        // The surface is the topmost row whose alpha exceeds 127 in that column. A column without
        // such a pixel makes First throw, which fails the test too.
        static int surface(byte[] picture, int x) => Enumerable.Range(0, Side).First(y => picture[(y * Side + x) * Bytes + Alpha] > byte.MaxValue / 2);
    }

    // Each effect at three moments. Players could not tell two skills apart that look alike in their middle.
    [Theory]
    [InlineData("skills", "Char/cloneEff", 12)]
    [InlineData("casts-and-auras", "Char/cloneCharEff", 15)]
    [InlineData("skills-zorvek", "Char/ZorvekChar/export/cloneEffZorvek", 6)]
    [InlineData("skills-tavrix", "Char/ZorvekChar/export/cloneEffTavrix", 6)]
    public void Every_effect_has_a_look_of_its_own(string name, string path, int columns)
    {
        Template template = Resources.Template(path);
        EffectFilm[] films = [.. ((ISkeletonObject)template.Create()).Skeleton.Data.AnimationNames.Select(animation => new EffectFilm(template, animation))];
        Assert.Empty(films.Where(film => film.IsEmpty).Select(film => film.Animation).ToArray());

        // Captions such as "name 1" to "name 3" serve as keys, so two equal animation names would
        // throw here.
        var stills = films.SelectMany(film => film.Stills.Index(), (film, still) => (Caption: $"{film.Animation} {still.Index + 1}", film, still.Item))
            .ToDictionary(entry => entry.Caption);
        save(name, NIGHT, columns, stills.Keys, (cell, caption) => stills[caption].film.Show(stills[caption].Item, cell));

        // Stills[1] is the moment at half of the visible area. The check comes after save, so the
        // sheet is there to look at when two skills share a look.
        Assert.Empty(films.Where(film => film.Animation.StartsWith("skill", StringComparison.OrdinalIgnoreCase))
            .GroupBy(film => film.Stills[1].Look, film => film.Animation).Where(same => same.Count() > 1).ToArray());
    }

    [Fact]
    public void Every_particle_effect_is_visible()
    {
        const float SECONDS = 0.4f, FRAME = 0.02f;
        List<string> empty = [];
        save("particles", NIGHT, 5, pathsOf(".particles.json"), (cell, path) =>
        {
            // quads counts the whole stage, including cells filled earlier on the page, so only
            // the difference before and after shows what this effect draws.
            int before = quads();
            DisplayObject effect = Resources.Template(path).Create(cell);
            for (float time = 0; time < SECONDS; time += FRAME) ((IAnimated)effect).Advance(FRAME);
            if (quads() == before) empty.Add(path);
        });
        // Checked after the sheets are saved, so that one failure lists all invisible effects.
        Assert.Empty(empty);

        static int quads()
        {
            DrawList list = new();
            Resources.FinishShown();
            Painter.Paint(list);
            return list.Quads;
        }
    }

    /// <summary>
    /// Returns paths relative to the resource root, with forward slashes and without the ending.
    /// Numeric ordering puts "water2" before "water10".
    /// </summary>
    static IEnumerable<string> pathsOf(string ending) => Directory
        .EnumerateFiles(Resources.Files.Root, "*" + ending, SearchOption.AllDirectories)
        .Select(file => Path.GetRelativePath(Resources.Files.Root, file)[..^ending.Length].Replace('\\', '/'))
        .Order(StringComparer.Create(System.Globalization.CultureInfo.InvariantCulture, System.Globalization.CompareOptions.NumericOrdering));

    // Lays entries out in captioned cells, on as many pages as they need.
    static void save(string name, int paperColor, int columns, IEnumerable<string> entries, Action<UIObject, string> fill)
    {
        // Keeps cells nearly square: 12 columns give 12 * 270 / 480 = 6.75, so 7 rows and 84
        // entries a page.
        int rows = (int)MathF.Round((float)columns * SHEET_HEIGHT / SHEET_WIDTH), page = 0;
        (float w, float h) = ((float)SHEET_WIDTH / columns, (float)SHEET_HEIGHT / rows);
        foreach (string[] onPage in entries.Chunk(columns * rows))
        {
            UIImage paper = mUILib.createImageColor(Stage.Canvas, 0, 0, SHEET_WIDTH, SHEET_HEIGHT, mUILib.getColor(paperColor));
            foreach ((int i, string entry) in onPage.Index())
            {
                (float x, float y) = ((i % columns + 0.5f) * w - SHEET_WIDTH / 2, (i / columns + 0.5f) * h - SHEET_HEIGHT / 2);
                // x and y are the cell's middle, counted from the middle of the paper. The panel
                // moves up by half a caption to leave the strip below it free.
                fill(mUILib.CreatePanel(paper, x, y - CAPTION_HEIGHT / 2f, w - 2, h - CAPTION_HEIGHT - 2, entry), entry);
                mUILib.createFont(paper, Path.GetFileName(entry), x, y + (h - CAPTION_HEIGHT) / 2, mUILib.ROBOTO_TAB, 1).fit(w - 1);
            }
            Picture.Save(++page == 1 ? name : $"{name}-{page}", "pictures");
            // Without this the next page would be laid over the old one, and quads would go on
            // counting it.
            paper.Destroy();
        }
    }
}
