/*
 * Checks that the files named by LoadData and by a list of paths can be found and loaded. Two
 * tests look for gaps in the whole store and in that list; the others compare drawings across
 * densities, switch the player's controls, and put a painted file in place of a drawing.
 * Resources.Files, SettingPopupQor.typeControl and the fields of LoadData are static, so a setting
 * has to be made before the load that reads it.
 */
using System.Collections;
using System.Reflection;
using System.Text.RegularExpressions;
using Kessar.Engine;

namespace Kessar.Tests;

public partial class ResourceTests : GameTest
{
    static string listed(string name) => Path.Combine(Resources.Files.Root, "..", "tests", "ui", name);

    /// <summary>
    /// Zoom 1.5 takes the pictures of folder 2, but 3.5 those of folder 3 and 4.5 those of folder
    /// 4.
    /// </summary>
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

        // Reflection covers a newly added field without a change here. If the field may stay
        // empty, its name has to join the expected ones below.
        string[] empty = [.. typeof(LoadData).GetFields(BindingFlags.Public | BindingFlags.Static)
            .Where(field => !field.IsInitOnly && field.Name != nameof(LoadData.sprTile) && hasGap(field.GetValue(null))).Select(field => field.Name).Order()];
        Assert.Equal([nameof(LoadData.sprAnalog), nameof(LoadData.sprRectMask), nameof(LoadData.sprRectMask1)], empty);
        Assert.Equal($"ingame/UI/{density}/bgCell0", LoadData.sprBgCell.Path);
        Assert.Equal("0123456789", string.Concat(LoadData.sprNumberRank.Select(digit => digit.Name)));
        Assert.Equal(4, LoadData.sprEffWalk.Length);

        // A list is also a gap if it is empty or holds a gap at any depth, as in {a, {b, null}}.
        static bool hasGap(object value) => value == null || value is IList list && (list.Count == 0 || list.Cast<object>().Any(hasGap));
    }

    [Fact]
    public void Every_resource_that_is_loaded_by_path_exists()
    {
        string[] paths = [.. File.ReadLines(listed("loaded-by-path.txt")).Where(line => line is not ("" or ['#', ..])).SelectMany(expand)];

        // Without this, a list with no paths would pass.
        Assert.NotEmpty(paths);
        Assert.Empty(paths.Where(path => Resources.Files.Find(path, ".svg", ".png", ".particles.json", ".bytes") == null).ToArray());
    }

    [Fact]
    public void One_drawing_of_a_frame_serves_every_density()
    {
        foreach (string folder in (string[])["ingame/UI", "sdk"])
        {
            Sprite[] finest = Resources.Sprites(folder + "/4");
            Assert.All(finest, frame => Assert.NotEqual(default, frame.Borders));
            foreach (int density in (int[])[2, 3])
                Assert.Equal(finest.Select(measures), Resources.Sprites($"{folder}/{density}").Select(measures));
        }

        static (string, float, float, Borders, float) measures(Sprite s) => (s.Name, s.Width, s.Height, s.Borders, s.Density);
    }

    [Fact]
    public void Only_the_chosen_controls_are_kept()
    {
        SettingPopupQor.typeControl = 2;
        LoadData.loadImageAnalog();
        Assert.Equal((true, false, false), loaded());

        SettingPopupQor.typeControl = 1;
        // The second load also has to drop what the first one left: sprAnalog becomes null again.
        LoadData.loadImageAnalog();
        Assert.Equal((false, true, true), loaded());

        static (bool, bool, bool) loaded() => (LoadData.sprAnalog != null, LoadData.sprControl != null, LoadData.sprIconJump != null);
    }

    [Theory]
    [InlineData("buttons/repainted", "buttons/repainted", 4)]
    [InlineData("frames/4/repainted", "frames/2/repainted", 2)]
    public void A_png_takes_the_place_of_an_svg_and_keeps_its_borders(string drawn, string painted, int density)
    {
        ResourceFiles own = Resources.Files;
        DirectoryInfo folder = Directory.CreateTempSubdirectory("kessar-art-");
        foreach (string path in (string[])[drawn, painted]) folder.CreateSubdirectory(Path.GetDirectoryName(path));
        File.Copy(own.Find("ingame/UI/4/sprButOK", ".svg"), Path.Combine(folder.FullName, drawn + ".svg"));
        File.WriteAllBytes(Path.Combine(folder.FullName, painted + ".png"), Pictures.png(120, 90));
        // Read while Resources.Files still leads to the game's own drawings. The borders follow
        // the density of the painted file: 2 / 4 halves them, 4 / 4 keeps them.
        Borders borders = Resources.Sprite("ingame/UI/4/sprButOK").Borders.Scaled(density / 4f);

        Resources.Files = new(folder.FullName);
        Sprite sprite = Resources.Sprite(painted);
        // Put back before the assertions, so that a failed one does not leave later tests with a
        // deleted folder.
        Resources.Files = own;
        Resources.Finish();
        folder.Delete(recursive: true);

        Assert.Equal((120, 90, borders, density), (sprite.Width, sprite.Height, sprite.Borders, sprite.Density));
        Assert.False(sprite.Texture.IsBlank);
    }

    // "a{1-2,x}" stands for a1, a2 and ax.
    static IEnumerable<string> expand(string pattern)
    {
        // Replaces the first pair of braces and calls itself for the rest: a{1-2}b{3,4} becomes
        // a1b3, a1b4, a2b3 and a2b4. A pattern without braces ends the recursion. An item such as
        // left-top stays as it is, because its first half is no number.
        if (Choice().Match(pattern) is not { Success: true } choice) return [pattern];
        return choice.Groups[1].Value.Split(',')
            .SelectMany(item => item.Split('-') is [var from, var to] && int.TryParse(from, out int first) ? range(first, int.Parse(to)) : [item])
            .SelectMany(item => expand(pattern[..choice.Index] + item + pattern[(choice.Index + choice.Length)..]));

        static IEnumerable<string> range(int first, int last) => Enumerable.Range(first, last - first + 1).Select(number => $"{number}");
    }

    /// <summary>
    /// The lazy match stops at the nearest closing brace. A greedy one would run on to the end of
    /// the last group.
    /// </summary>
    [GeneratedRegex(@"\{(.*?)\}")]
    private static partial Regex Choice();
}
