using System.Collections;
using System.Reflection;
using System.Text.RegularExpressions;
using Kessar.Engine;

namespace Kessar.Tests;

public partial class ResourceTests : GameTest
{
    static string listed(string name) => Path.Combine(Resources.Files.Root, "..", "tests", "ui", name);

    [Theory]
    [InlineData(1.5f, 2)]
    [InlineData(3.5f, 3)]
    [InlineData(4.5f, 4)]
    public void Every_field_of_the_store_is_filled(float zoomLevel, int density)
    {
        zoom(1280, 720, zoomLevel);
        SettingPopupQor.typeControl = 0;
        Action[] loads = [LoadData.init, LoadData.initSprPassB, LoadData.initVote, LoadData.initRanked, LoadData.initTanThu, LoadData.initHPBoss];
        foreach (Action load in loads) load();
        LoadData.getSprHandTask();
        LoadData.getSprBgLogin();

        string[] empty = [.. typeof(LoadData).GetFields(BindingFlags.Public | BindingFlags.Static)
            .Where(field => !field.IsInitOnly && field.Name != nameof(LoadData.sprTile) && hasGap(field.GetValue(null))).Select(field => field.Name).Order()];
        Assert.Equal([nameof(LoadData.sprAnalog), nameof(LoadData.sprRectMask), nameof(LoadData.sprRectMask1)], empty);
        Assert.Equal($"ingame/UI/{density}/bgCell0", LoadData.sprBgCell.Path);
        Assert.Equal("0123456789", string.Concat(LoadData.sprNumberRank.Select(digit => digit.Name)));
        Assert.Equal(4, LoadData.sprEffWalk.Length);

        static bool hasGap(object value) => value == null || value is IList list && (list.Count == 0 || list.Cast<object>().Any(hasGap));
    }

    [Fact]
    public void What_windows_and_actors_load_by_path_is_there()
    {
        string[] paths = [.. File.ReadLines(listed("loaded-by-path.txt")).Where(line => line is not ("" or ['#', ..])).SelectMany(expand)];

        Assert.NotEmpty(paths);
        Assert.Empty(paths.Where(path => Resources.Files.Find(path, ".svg", ".png", ".particles.json", ".bytes") == null).ToArray());
    }

    [Fact]
    public void A_frame_has_the_same_design_size_and_borders_in_every_density()
    {
        foreach (string folder in (string[])["ingame/UI", "sdk"])
            Assert.All(Resources.Sprites(folder + "/4"), finest =>
            {
                Assert.NotEqual(default, finest.Borders);
                foreach (int density in (int[])[2, 3])
                {
                    Sprite frame = Resources.Sprite($"{folder}/{density}/{finest.Name}");
                    Assert.All(measures(frame).Zip(measures(finest)), pair => Assert.Equal(pair.Second, pair.First, 0.3f));
                }
            });

        static IEnumerable<float> measures(Sprite s) =>
            new[] { s.Width, s.Height, s.Borders.Left, s.Borders.Top, s.Borders.Right, s.Borders.Bottom }.Select(pixels => pixels / s.Density);
    }

    [Fact]
    public void Only_the_chosen_controls_are_kept()
    {
        SettingPopupQor.typeControl = 2;
        LoadData.loadImageAnalog();
        Assert.Equal((true, false, false), loaded());

        SettingPopupQor.typeControl = 1;
        LoadData.loadImageAnalog();
        Assert.Equal((false, true, true), loaded());

        static (bool, bool, bool) loaded() => (LoadData.sprAnalog != null, LoadData.sprControl != null, LoadData.sprIconJump != null);
    }

    [Fact]
    public void A_png_beside_an_svg_takes_its_place_and_keeps_its_borders()
    {
        ResourceFiles own = Resources.Files;
        DirectoryInfo folder = Directory.CreateTempSubdirectory("kessar-art-");
        File.Copy(own.Find("ingame/UI/4/sprButOK", ".svg"), Path.Combine(folder.FullName, "repainted.svg"));
        File.WriteAllBytes(Path.Combine(folder.FullName, "repainted.png"), Pictures.png(120, 90));
        Borders borders = Resources.Sprite("ingame/UI/4/sprButOK").Borders;

        Resources.Files = new(folder.FullName);
        Sprite sprite = Resources.Sprite("repainted");
        Resources.Files = own;
        Resources.Finish();
        folder.Delete(recursive: true);

        Assert.Equal((120, 90, borders), (sprite.Width, sprite.Height, sprite.Borders));
        Assert.False(sprite.Texture.IsBlank);
    }

    // "a{1-2,x}" stands for a1, a2 and ax.
    static IEnumerable<string> expand(string pattern)
    {
        if (Choice().Match(pattern) is not { Success: true } choice) return [pattern];
        return choice.Groups[1].Value.Split(',')
            .SelectMany(item => item.Split('-') is [var from, var to] && int.TryParse(from, out int first) ? range(first, int.Parse(to)) : [item])
            .SelectMany(item => expand(pattern[..choice.Index] + item + pattern[(choice.Index + choice.Length)..]));

        static IEnumerable<string> range(int first, int last) => Enumerable.Range(first, last - first + 1).Select(number => $"{number}");
    }

    [GeneratedRegex(@"\{(.*?)\}")]
    private static partial Regex Choice();
}
