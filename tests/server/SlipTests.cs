/*
 * Each test damages a scratch copy of the world's data files, lets WorldCopy read it, and compares
 * the reported faults with what the test expects. Edit rewrites one file and returns the line
 * number that the expected messages are filled in with, Faults gives the reports as strings, and
 * Read gives the loaded world. The theory covers one mistake per row; two facts cover a mistake
 * with several consequences and several mistakes together. The last fact goes the other way: its
 * changes have to leave the loaded data equal to that of the untouched world.
 */
using System.Text;
using System.Text.RegularExpressions;
using Kessar.Server.World;

namespace Kessar.Server.Tests;

// Mistakes of people who edit the world: the server names each place before it accepts players, or they do no harm.
public sealed class SlipTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance for each row of the theory and for each fact, so every case
    /// starts from an undamaged copy and no edit leaks into another case.
    /// </summary>
    readonly WorldCopy copy = new();

    public void Dispose() => copy.Dispose();

    // A pattern, its replacement, and how all messages about it begin. Files grow: {edited} stands for the line of the mistake, {next} for the one below.
    [Theory]
    // rows deleted, copied and moved
    [InlineData("monsters.tsv", @"^6\t.*\n", "", "monsters.tsv, line 11: no row above has the number 6, and none may be left out")]
    [InlineData("maps/names.tsv", @"^5\t.*\n", "", "maps/names.tsv, line 8: no row above has the number 5, and none may be left out")]
    [InlineData("timed-effects.tsv", @"^9\t.*\n", "", "timed-effects.tsv, line 13: no row above has the number 9, and none may be left out")]
    [InlineData("classes.tsv", @"^4\t.*\n", "", "classes.tsv, line 10: no row above has the number 4, and none may be left out")]
    [InlineData("badges.tsv", @"^2\t.*\n", "", "badges.tsv, line 5: no row above has the number 2, and none may be left out")]
    [InlineData("items.tsv", @"^(13\t.*\n)", "$1$1", "items.tsv, line 22: number 13 is taken by line 21: each row needs a number of its own")]
    [InlineData("shops.tsv", @"^(6\t.*\n)", "$1$1", "shops.tsv, line 7: number 6 is taken by line 6: each row needs a number of its own")]
    [InlineData("items.tsv", @"^194\t.*\n", "", "classes.tsv, line 6: there is no item 194 in items.tsv", "shops.tsv, line 5: there is no item 194 in items.tsv")]
    [InlineData("items.tsv", @"^13\t", "13 ml\t", "items.tsv, line 21: \"13 ml\" in column \"id\" cannot be the number of a row")]
    [InlineData("monsters.tsv", @"^5\t", "5    ", "monsters.tsv, line 10: \"5    5\" in column \"id\" cannot be the number of a row")]
    // columns deleted
    [InlineData("skills.tsv", @"^[^#\t\n]+\t", "", "skills.tsv, line 7: there is no column \"class\"")]
    [InlineData("items.tsv", @"^([^#\t\n]+\t)[^\t\n]+\t", "$1", "items.tsv, line 7: there is no column \"type\"")]
    [InlineData("icons.tsv", @"^([^#\t\n]+\t[^\t\n]+\t)[^\t\n]+\t", "$1", "icons.tsv, line 3: there is no column \"sheet\"")]
    [InlineData("stalls.tsv", @"^([^#\t\n]+\t)[^\t\n]+\t", "$1", "stalls.tsv, line 3: there is no column \"item\"")]
    [InlineData("maps/signs.tsv", @"^[^#\t\n]+\t", "", "maps/signs.tsv, line 4: there is no column \"sign\"")]
    // cells
    [InlineData("monsters.tsv", @"^(2\t\d+\t\d+\t)\d+", "${1}54.5", "monsters.tsv, line 7: \"54.5\" in column \"hp\" is no whole number")]
    [InlineData("monsters.tsv", @"^(2\t\d+\t)\d+", "${1}300", "monsters.tsv, line 7: 300 in column \"level\" is too large: the highest is 255")]
    [InlineData("monsters.tsv", @"^(1\t.*\t)toad\t", "$1toat\t", "monsters.tsv, line 6: there is no picture monsters/toat.svg")]
    [InlineData("levels.tsv", @"^level\texp", "level\texperience", "levels.tsv, line 2: there is no column \"exp\"")]
    [InlineData("levels.tsv", @"^level\texp\n", "", "levels.tsv, line 2: there is no column \"level\"")]
    [InlineData("levels.tsv", @"\t", ",", "levels.tsv, line 2: the columns have to be parted by tabs")]
    [InlineData("shops.tsv", "13-22 39 275", "13-l7 39 275", "shops.tsv, line 6: \"13-l7\" in column \"items\" is neither a number nor a range like 13-17")]
    [InlineData("shops.tsv", "13-22 39 275", "22-13 39 275", "shops.tsv, line 6: \"22-13\" in column \"items\" is neither a number nor a range like 13-17")]
    [InlineData("shops.tsv", "13-22 39 275", "13-22 31000 275", "shops.tsv, line 6: there is no item 31000 in items.tsv")]
    [InlineData("stalls.tsv", @"\t95\+4\t", "\t13y5\t", "stalls.tsv, line {edited}: \"13y5\" is no item")]
    [InlineData("classes.tsv", @"94\+4 42", "94+442", "classes.tsv, line {edited}: \"94+442\" is no item")]
    [InlineData("stalls.tsv", @"\t95\+4\t", "\t95x0\t", "stalls.tsv, line {edited}: \"95x0\" is no item")]
    // maps
    [InlineData("maps/2.txt", "monster 0 level 1 at 10", "monster 400 level 1 at 10", "maps/2.txt, line {edited}: there is no monster 400 in monsters.tsv")]
    [InlineData("maps/2.txt", "monster 0 level 1 at 10", "monstre 0 level 1 at 10", "maps/2.txt, line {edited}: a map has no \"monstre\"")]
    [InlineData("maps/2.txt", "(monster 0 level 1 at 10 .*)", "$1 rang 3", "maps/2.txt, line {edited}: \"rang\" has no place here")]
    [InlineData("maps/1.txt", @"^(npc 12 at \d+) .*", "$1", "maps/1.txt, line {edited}: the line ends too early")]
    [InlineData("maps/3.txt", @"^(decoration bamboo-grove at) \d+", "$1 70000", "maps/3.txt, line {edited}: 70000 is beyond any map")]
    [InlineData("maps/2.txt", "exit 0 15 1 1", "exit 0 15 0 1", "maps/2.txt, line {edited}: a width and a height are 1 or more")]
    [InlineData("maps/2.txt", "exit 0 15 1 1", "exit 0 15 -1 1", "maps/2.txt, line {edited}: a width and a height are 1 or more")]
    [InlineData("maps/2.txt", "exit 0 15 1 1", "exit 0 15 1 0", "maps/2.txt, line {edited}: a width and a height are 1 or more")]
    [InlineData("maps/2.txt", @"^tiles[\s\S]*", "", "maps/2.txt: a map needs a line \"tiles\", and the rows of signs right below it")]
    [InlineData("maps/2.txt", "to 3 at", "to 99 at", "maps/2.txt, line {edited}: there is no map 99 in maps")]
    [InlineData("maps/2.txt", "to 3 at 5 ", "to 3 at 500 ", "maps/2.txt, line {edited}: 500 15 is beyond map 3, whose last column and row are 63 and 18")]
    [InlineData("maps/2.txt", "to 3 at 5 ", "to 3 at -1 ", "maps/2.txt, line {edited}: -1 15 is beyond map 3, whose last column and row are 63 and 18")]
    [InlineData("maps/1.txt", "dummy at 17 ", "dummy at 170 ", "maps/1.txt, line {edited}: 170 15 is beyond map 1")]
    [InlineData("maps/2.txt", @"(tiles\n\.+)\.\.", "$1", "maps/2.txt, line {edited}: this row has 70 signs, but most have 72")]
    [InlineData("maps/2.txt", @"(tiles\n.*\n)", "$1\n", "maps/2.txt, line {next}: the rows of a map's signs stand together: take out the empty line above")]
    // lists
    [InlineData("npcs.json", @"^  \{ ""name"": ""Chú Giáp", "  \"name\": \"Chú Giáp", "npcs.json, line 6: a comma, a quote or a bracket is missing or too many, here or on the line before")]
    [InlineData("npcs.json", "\"do\": \"lantern\"", "\"do\": \"lamp\"", "npcs.json, \"Sky lantern\": a menu cannot do \"lamp\"")]
    [InlineData("npcs.json", "\"do\": \"daily drop\"", "\"do\": \"daily frop\"", "npcs.json, \"Bounty officer\": a menu cannot do \"daily frop\"")]
    [InlineData("npcs.json", "\"do\": \"open 10\"", "\"do\": \"open shop\"", "npcs.json, \"Coal the Smith\": \"open shop\" needs a number behind \"open\"")]
    [InlineData("side-quests.json", "\"yen\": 300", "\"yenn\": 300", "side-quests.json, line {edited}: \"yenn\" is not known here")]
    [InlineData("side-quests.json", @"""steps"": \[", "\"steps\": [null,", "side-quests.json, line {edited}: \"null\" stands for nothing: take it out")]
    [InlineData("side-quests.json", @"(Rei's kite[\s\S]*?""map"": )2, ""monster"": 0", "${1}1, \"monster\": 0",
        "side-quests.json, \"Rei's kite\": monster 0 of \"Search the scarecrows\" does not live on map 1")]
    [InlineData("side-quests.json", @"(Rei's kite[\s\S]*?""kind"": )""kill""", "$1\"arrive\"",
        "side-quests.json, \"Rei's kite\": a side quest can ask to kill, win, take, use, skill, point, friend or upgrade, and then comes the report")]
    [InlineData("side-quests.json", @"(Rei's kite[\s\S]*?""map"": )1,", "${1}255,",
        "side-quests.json, \"Rei's kite\": there is no map 255 in maps", "side-quests.json, \"Rei's kite\": a side quest can name no map beyond 254")]
    [InlineData("side-quests.json", "Hoàng tử cóc", "Con diều của Rei", "side-quests.json, \"Rei's kite\": another side quest has this Vietnamese name, by which heroes know it",
        "side-quests.json, \"The toad prince\": another side quest has this Vietnamese name, by which heroes know it")]
    [InlineData("guide.json", "\"level\": 14", "\"level\": 1400", "guide.json: 1400 is more than clients can take")]
    [InlineData("skills.tsv", @"^(5\t117\t0\t50\t10\t)0", "${1}70000", "skills.tsv: 70000 is more than clients can take")]
    [InlineData("skills.tsv", @"^10\t146(\t.*\n)", "$&10\t200$1", "skills.tsv, line {edited}: number 200 is too large")]
    [InlineData("effects.tsv", @"^(1\t\d+\t)\d+\t\d+", "${1}20\t20", "effects.tsv: 400 is more than clients can take")]
    [InlineData("refining.json", "\"stones\": 1,", "\"stones\": 100000,", "refining.json: 100000 is more than clients can take")]
    [InlineData("battle-pass.json", @"\[""735x2"", ""736x2"",", "$& \"737x2\",", "battle-pass.json: a scroll needs seconds for each material, and three odds")]
    [InlineData("battle-pass.json", "\"item 13 x5\"", "\"itm 13 x5\"", "battle-pass.json: \"itm 13 x5\" is no reward")]
    public void A_mistake_in_the_data_is_reported_with_its_place(string file, string pattern, string replacement, params string[] told)
    {
        // Multiline lets ^ match at each line, and Replace changes every match. A pattern like
        // ^6\t therefore hits one row, while ^[^#\t\n]+\t takes the first cell from the header and
        // all rows, but spares comment lines, which start with #. Replacements such as ${1}54.5
        // need the braces: $154.5 would not be read as group 1 followed by 54.5.
        int edited = copy.Edit(file, text => Regex.Replace(text, pattern, replacement, RegexOptions.Multiline));

        // If Edit returns 40, {edited} becomes 40 and {next} becomes 41. Messages with a fixed
        // line number, or with none, pass through unchanged.
        IEnumerable<string> beginnings = told.Select(message => message.Replace("{edited}", $"{edited}").Replace("{next}", $"{edited + 1}"));
        // The two sequences are compared pair by pair, so the number and the order of the faults
        // count too: one unexpected extra report fails the row. Of each message just the beginning
        // has to agree, which leaves its ending free to change. Deleting item 194, for instance,
        // must give two faults, classes.tsv before shops.tsv.
        Assert.Equal(beginnings, copy.Faults(), (beginning, fault) => fault.StartsWith(beginning, StringComparison.Ordinal));
    }

    /// <summary>
    /// One deleted row does harm in several places, and each of them has to be named, since the
    /// editor may want to repair the maps rather than the table.
    /// </summary>
    [Fact]
    public void A_missing_ground_is_reported_for_each_map_that_uses_it()
    {
        copy.Edit("maps/grounds.tsv", text => Regex.Replace(text, @"^grass\t.*\n", "", RegexOptions.Multiline));
        string[] faults = copy.Faults();

        // Unlike the theory, these three look for the whole message, but in any position and among
        // others, because further maps may use the same ground.
        Assert.Contains("maps/2.txt, line 2: \"grass\" is no ground of grounds.tsv", faults);
        Assert.Contains("maps/3.txt, line 2: \"grass\" is no ground of grounds.tsv", faults);
        Assert.Contains("maps/grounds.tsv: there is no ground \"grass\"", faults);
        // Guards against follow-on reports: a map without its ground must not also cause
        // complaints about something else.
        Assert.All(faults, fault => Assert.Contains("\"grass\"", fault));
    }

    /// <summary>
    /// Six kinds of damage in one world, to show that reading goes on after each fault instead of
    /// stopping at the first.
    /// </summary>
    [Fact]
    public void All_mistakes_are_reported_at_once()
    {
        // The map can still be parsed; what fails is the lookup of its monster in another file.
        copy.Edit("maps/2.txt", text => text.Replace("monster 0 level 1 at 10", "monster 400 level 1 at 10"));
        // Puts a comma into the cell, so that 1,00 is no whole number any more.
        copy.Edit("levels.tsv", text => text.Replace("\t100\n", "\t1,00\n"));
        // Without this comma the file is not valid JSON, so the parser itself fails rather than a
        // check of some value.
        copy.Edit("clans.json", text => text.Replace("\"level\": 6,", "\"level\": 6"));
        // The copy is made after the edit above and so contains monster 400 as well. Still, one
        // fault is expected for it, not two.
        File.Copy(copy.In("maps/2.txt"), copy.In("maps/4 (copy).txt"));
        // A missing file and a missing folder have to become entries in the list too, not an
        // exception that hides the other faults.
        File.Delete(copy.In("badges.tsv"));
        Directory.Delete(copy.In("decorations"), recursive: true);

        Assert.Equal(["badges.tsv", "clans.json", "decorations", "levels.tsv", "maps/2.txt", "maps/4 (copy).txt"], copy.Faults().Select(fault => fault.Split(',', ':')[0]));
    }

    // A spreadsheet adds quotes around cells, tabs up to the same width in every line, and a mark at the beginning.
    [Fact]
    public void Spreadsheet_formatting_and_row_order_change_nothing()
    {
        // Includes the tables in subfolders such as maps, and within each table the comment lines
        // and the header.
        foreach (string path in Directory.GetFiles(copy.Folder, "*.tsv", SearchOption.AllDirectories))
        {
            // ReadLines is lazy and keeps the file open, so all rows are collected here before the
            // same path is written below.
            string[][] rows = [.. File.ReadLines(path).Select(line => line.Split('\t').Select(Quoted).ToArray())];
            // One more than the widest row, so that even that row ends in an empty cell.
            int width = 1 + rows.Max(cells => cells.Length);
            // A row of 3 cells at width 5 has 2 tabs from Join and gets 2 more, which makes 5
            // cells. The last line consists of tabs alone, like an empty spreadsheet row.
            // Encoding.UTF8 is passed because it writes the byte order mark, which WriteAllLines
            // leaves out by default.
            File.WriteAllLines(path, [.. rows.Select(cells => string.Join('\t', cells) + new string('\t', width - cells.Length)), new('\t', width)], Encoding.UTF8);
        }
        // $1 is the row of monster 5 and $2 everything below it, so the row moves to the very end,
        // even behind the line of tabs. Its number, not its position, has to decide which monster
        // it is.
        copy.Edit("monsters.tsv", text => Regex.Replace(text, @"^(5\t.*\n)([\s\S]*)", "$2$1", RegexOptions.Multiline));

        // Both sides are built with the same argument, so a difference can come from nothing but
        // the edited files.
        DataBlobs before = ServerFixture.World.Blobs(1), after = copy.Read().Blobs(1);
        // Versions stand in for the contents here: the test relies on a blob's version changing
        // when its data does. Maps are compared one by one, in order.
        Assert.Equal(before.Maps, after.Maps, (one, other) => one!.Version == other!.Version);
        Assert.Equal(before.Items.Version, after.Items.Version);
        Assert.Equal(before.Skills.Version, after.Skills.Version);
        Assert.Equal(before.MapRecords.Version, after.MapRecords.Version);

        // Quotes a cell as CSV does, doubling the quotes inside: a "b", c becomes "a ""b"", c".
        // Cells without a comma or a quote stay as they are, which is why the pattern for monster
        // 5 still finds its number bare.
        static string Quoted(string cell) => cell.AsSpan().ContainsAny(',', '"') ? $"\"{cell.Replace("\"", "\"\"")}\"" : cell;
    }
}
