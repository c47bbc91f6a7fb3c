/*
 * Dresses one hero in the clothes of each tier and gender and paints the result, for pictures to
 * look at and for checks of colour. Two tests fill a grid of figures and save it; a third compares
 * the pixels of an icon with those of the figure that wears the item; the last compares the colour
 * tables of the game and the server as text. The hero is shared within a test, so dress must come
 * before the figure is created. The painted helper clears the canvas after each use.
 */
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Kessar.Engine;
using Kessar.Server;
using SkiaSharp;

namespace Kessar.Tests;

// Saves pictures of all clothes on the hero, each tier beside its icons, in artifacts/screens.
public sealed partial class Wardrobe : GameTest
{
    const int TIERS = 7, GENDERS = 2, PAPER = 0x9FB7A9;

    readonly Char hero;

    /// <summary>
    /// xUnit makes a new instance for each test case, so every case starts with this setup and an
    /// undressed state left by no other.
    /// </summary>
    public Wardrobe()
    {
        begin(1920, 1080);
        LoadData.preload();
        hero = Samples.Hero();
    }

    [Fact]
    public void Every_tier_of_clothes_is_drawn_beside_its_icons()
    {
        const int WIDTH = 480 / TIERS, HEIGHT = 270 / GENDERS, ICON = 24;
        UIImage paper = mUILib.createImageColor(Stage.Canvas, 0, 0, 480, 270, mUILib.getColor(PAPER));
        for (int gender = 0; gender < GENDERS; gender++)
            for (int tier = 0; tier < TIERS; tier++)
            {
                // Cells are centred on the canvas: tiers 0, 3 and 6 give x = -204, 0 and 204, and
                // the genders give y = 67.5 and -67.5.
                float x = (tier + 0.5f - TIERS / 2f) * WIDTH, y = (0.5f - gender) * HEIGHT;
                dress(gender, tier);
                CharModel.create(paper, x - ICON / 2, y + 40, hero, 1.8f, 1);
                // Empty slots are dropped before counting, so the icons close up. Five of them are
                // centred on y, from -52 to 52.
                foreach ((int row, ItemGame item) in hero.listItemBody.Where(item => item != null).Index())
                    icon(paper, x + ICON, y + (row - 2) * (ICON + 2), item);
            }
        Picture.Save("wardrobe");
    }

    [Fact]
    public void Every_tier_of_clothes_can_be_animated()
    {
        const int COLUMNS = TIERS * GENDERS, ROWS = 6;
        const float WIDTH = 480f / COLUMNS, HEIGHT = 270f / ROWS, MOMENT = 0.2f;
        string[] movements = ["stand", "move", "jump", "attack_sword", "injure", "ride"];
        UIImage paper = mUILib.createImageColor(Stage.Canvas, 0, 0, 480, 270, mUILib.getColor(PAPER));
        for (int column = 0; column < COLUMNS; column++)
        {
            // Genders alternate from column to column within a tier: column 5 is gender 1 of tier
            // 2.
            dress(column % GENDERS, column / GENDERS);
            foreach ((int row, string movement) in movements.Index())
            {
                // Each cell has a figure of its own, so that all movements can be shown at once.
                // The y is 4 units short of the row's far edge: -94 for row 0, 131 for row 5.
                var model = (UISkeleton)CharModel.create(paper, (column + 0.5f - COLUMNS / 2f) * WIDTH, (row + 1 - ROWS / 2f) * HEIGHT - 4, hero, 1, 1);
                model.Skeleton.SetAnimation(movement, false);
                // Moves on from the start of the animation, so that the picture shows a pose from
                // within the movement.
                model.Skeleton.Advance(MOMENT);
            }
        }
        Picture.Save("wardrobe-moving");
    }

    // The hero's other clothes have other colours.
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Clothes_have_the_colours_of_their_icons(int gender)
    {
        const int FEWEST = 100, JADE = 4;
        List<string> faults = [];
        for (int tier = 0; tier < TIERS; tier++)
            foreach (ItemGame item in Samples.Clothes(gender, tier).Where(item => item != null))
            {
                // The rest of the outfit is of tier 4, or of tier 0 when tier 4 itself is tested,
                // so that matching pixels come from the tested piece and not from its neighbours.
                dress(gender, tier == JADE ? 0 : JADE);
                // The item's type is also its slot, so this replaces just the one piece.
                hero.listItemBody[item.template.type] = item;
                SKColor[] colours = mainColours(painted(() => icon(Stage.Canvas, 0, 0, item)));
                int covered = painted(() => CharModel.create(Stage.Canvas, 0, 0, hero, 1.8f, 1)).Count(pixel => colours.Any(colour => isLike(pixel, colour)));
                // Faults are gathered so that one run reports every bad item. An icon without a
                // main colour matches no pixel and is reported too.
                if (covered < FEWEST) faults.Add($"{item.template.name}: {covered} pixels of {string.Join(' ', colours)}");
            }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    // The game and the server can each be had without the other, so each has a table of its own.
    [Fact]
    public void Clothes_and_icons_are_made_of_the_same_materials()
    {
        // Each colour in the skeletons, and its name in the sheets of icons.
        (string Drawn, string Name)[] colours = [("D8432F", "m"), ("A92F22", "d"), ("FF8A70", "l"), ("FFB640", "a"), ("D98A22", "b")];
        string sheets = File.ReadAllText(Path.Combine(new ServerOptions().WorldFolder, "icons", "materials.css"));
        JsonNode body = JsonNode.Parse(File.ReadAllText(Resources.Files.Find("Char/clone1.skel.json", "")));
        // Takes the word after the space in names of the form "clothes/part material", once for
        // each material.
        string[] materials = [.. WornMaterial().Matches(body["skins"].ToJsonString()).Select(match => match.Groups[1].Value).Distinct()];

        // Without this the checks below would pass on an empty list, for example if the pattern no
        // longer matched.
        Assert.True(materials.Length >= TIERS);
        // A material's own rule comes first; a colour that it lacks is taken from the "svg" rule,
        // which serves as the default.
        Assert.All(materials, material => Assert.All(colours, colour =>
            Assert.Equal(inSheets(material, colour.Name) ?? inSheets("svg", colour.Name), (string)body["palettes"][material][colour.Drawn])));

        // Stays within the braces of one rule and returns the digits without the #, or null if the
        // rule or the colour is missing. If a colour is set twice, the greedy match takes the
        // last.
        string inSheets(string rule, string colour) =>
            Regex.Match(sheets, $@"(?m)^\.?{rule} \{{[^}}]*--{colour}: #(\w+)") is { Success: true } match ? match.Groups[1].Value : null;
    }

    [GeneratedRegex("clothes/[a-z/]+ ([a-z]+)")]
    private static partial Regex WornMaterial();

    /// <summary>
    /// Replaces the whole outfit, and with it any single piece that a test put on. Hair runs
    /// through 1, 2, 3 and starts again at tier 3.
    /// </summary>
    void dress(int gender, int tier)
    {
        (hero.cgender, hero.hair) = (gender, (short)(1 + tier % 3));
        hero.listItemBody = Samples.Clothes(gender, tier);
    }

    static void icon(DisplayObject parent, float x, float y, ItemGame item) =>
        mUILib.CreateImage(parent, x, y, ManagerImgSmall.sprNew[$"{item.template.iconID}"].spr);

    // Returns the pixels of an object alone on the canvas, without its outlines.
    static IEnumerable<SKColor> painted(Action create)
    {
        // The object is created, painted and destroyed before this returns; only the filter over
        // the pixels runs later. The corner pixel stands for the background, so the object must
        // not reach it.
        create();
        using SKBitmap picture = SoftwarePainter.Paint();
        Stage.Canvas.DestroyChildren();
        SKColor empty = picture.GetPixel(0, 0), ink = new(0xFF27322E);
        return picture.Pixels.Where(pixel => pixel != empty && pixel != ink);
    }

    static SKColor[] mainColours(IEnumerable<SKColor> pixels)
    {
        const float SHARE = 0.12f;
        SKColor[] all = [.. pixels];
        // A colour must cover more than 12% to count: of 1000 pixels, at least 121. So no icon has
        // more than 8 main colours, and blended edges drop out.
        return [.. all.GroupBy(pixel => pixel).Where(same => same.Count() > all.Length * SHARE).Select(same => same.Key)];
    }

    static bool isLike(SKColor a, SKColor b)
    {
        // Allows each channel to differ by 3, so 200 matches 203 but not 204. Alpha is not
        // compared.
        const int ROUNDING = 3;
        return Math.Abs(a.Red - b.Red) <= ROUNDING && Math.Abs(a.Green - b.Green) <= ROUNDING && Math.Abs(a.Blue - b.Blue) <= ROUNDING;
    }
}
