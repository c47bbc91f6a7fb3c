/*
 * Checks the game's texts in two forms: the rows that TextTable parses from texts.tsv, and the
 * static fields of mText after loadLanguage has filled them. Tests of the rows look for gaps,
 * wrong numbering and untranslated words, and need no language. Tests of the fields call Load
 * first, because the language and the loaded texts are static and keep what an earlier test left.
 * Reflection collects the fields, so a new public text is checked without being listed here.
 */
using System.Reflection;
using System.Text;
using System.Text.RegularExpressions;

namespace Kessar.Texts.Tests;

public class TextTests
{
    static readonly FieldInfo[] Fields =
        [.. typeof(mText).GetFields().Where(f => f.FieldType == typeof(string) || f.FieldType == typeof(string[]) || f.FieldType == typeof(string[][]))];

    /// <summary>
    /// The language must be set before loadLanguage, which reads it and also corrects it: an
    /// unknown value becomes L_VN.
    /// </summary>
    static void Load(int language)
    {
        mText.lang = (sbyte)language;
        mText.loadLanguage();
    }

    /// <summary>
    /// Names carry the indexes, as in DAI_LY[1][0], so that a failure points at one entry. Type
    /// patterns do not match null, so an unset field reaches the last arm and counts as a null
    /// text.
    /// </summary>
    static IEnumerable<(string Name, string Text)> Texts(FieldInfo field) => field.GetValue(null) switch
    {
        string text => [(field.Name, text)],
        string[] list => list.Select((text, i) => ($"{field.Name}[{i}]", text)),
        string[][] lists => lists.SelectMany((list, i) => list.Select((text, j) => ($"{field.Name}[{i}][{j}]", text))),
        _ => [(field.Name, null!)],
    };

    [Fact]
    public void ATableMayHaveTheLineEndsOfWindows()
    {
        // If the carriage return stayed, the second language would not equal "en", and the empty
        // English cell of "no" would not be empty. That cell must fall back to the first language,
        // which gives "Không".
        TextTable table = new(new MemoryStream("field\ti\tj\tvi\ten\r\n\r\n# note\r\nyes\t\t\tCó\tYes\r\nno\t\t\tKhông\t\r\n"u8.ToArray()));
        Assert.Equal(("en", "Yes", "Không"), (table.languages[1], table.text("yes", 1), table.text("no", 1)));
    }

    [Fact]
    public void FieldsAndRowsBelongTogether()
    {
        var rows = new TextTable("texts.tsv").fields;
        // datDiemChar is a method, which Fields cannot find, so its name is added by hand. A row
        // without a field fails just like a field without rows.
        Assert.Equal(Fields.Select(f => f.Name).Append(nameof(mText.datDiemChar)).Order(), rows.Select(field => field.Key).Order());

        foreach (var field in Fields)
        {
            var places = rows[field.Name].Select(row => (row.i, row.j)).ToArray();
            // The numbers are rebuilt from the order of the rows. In a nested list the places
            // (0,0), (0,1), (1,0) pass; (0,0), (2,0) fail, because the second is expected to be
            // (1,0). An entry whose rows are not together fails too.
            var expected = field.FieldType == typeof(string) ? [("", "")]
                : field.FieldType == typeof(string[]) ? places.Select((_, i) => ($"{i}", "")).ToArray()
                : places.GroupBy(place => place.i).SelectMany((entry, i) => entry.Select((_, j) => ($"{i}", $"{j}"))).ToArray();
            Assert.True(expected.SequenceEqual(places), $"{field.Name} is not numbered from 0 on: {string.Join(' ', places)}");
        }
    }

    [Theory]
    [InlineData(mText.L_VN)]
    [InlineData(mText.L_EN)]
    [InlineData(mText.L_TH)]
    public void EveryTextCanBeShown(int language)
    {
        // Texts that are empty on purpose: a caption without words, or a kind that has no name.
        string[] blank = ["inforMe", "BOSS", "SYSITEM", "KICKSYS", "TEXT_BG_AUTO_INFO", "textReward", "nameMenuLeft"];
        Load(language);

        // The null test comes first because the others read the text. Rows may hold names in
        // braces, but none may be left once a language is loaded. The names of the faults are
        // compared below, so LEVELNEED must be the one fault in Vietnamese.
        var faults = Fields.SelectMany(field => Texts(field).Where(t =>
            t.Text is null || (t.Text == "" && !blank.Contains(field.Name)) || t.Text.IndexOfAny(['{', '}', '\\', '\t', '~']) >= 0 || !TagsClose(t.Text)));

        // The code that reads this text adds the level and closes the colour.
        Assert.Equal(language is mText.L_EN or mText.L_TH ? [] : ["LEVELNEED"], faults.Select(t => t.Name));
    }

    [Fact]
    public void ThaiNamesTheSameMoneyAsEnglish()
    {
        static IEnumerable<string> Names(string text) => Regex.Matches(text, @"\{\w+\}").Select(name => name.Value).Order();

        // The colour of a hair style is composed only in languages where the word for silver fits.
        var rows = new TextTable("texts.tsv").fields.SelectMany(field => field).Where(row => row.field != nameof(mText.HAIR_STYLE));
        // Names are sorted, so the languages may order them differently but must use each equally
        // often. A row that lacks either text is skipped here and reported by
        // NoTextIsLeftUntranslated.
        Assert.DoesNotContain(rows, row => row.texts is [_, { } english, { } thai, ..] && !Names(english).SequenceEqual(Names(thai)));
    }

    static bool TagsClose(string text)
    {
        // Complete tags are cut out, so any angle bracket that remains is a fault. Upper-case
        // digits, empty content and nested tags all leave some behind.
        string rest = Regex.Replace(text, "<color=#[0-9a-f]{6}>[^<>]+</color>", "");
        return !rest.Contains('<') && !rest.Contains('>');
    }

    [Fact]
    public void NoTextIsLeftUntranslated()
    {
        // FormD splits "ó" into "o" and U+0301, which the range catches; "đ" does not decompose
        // and is therefore listed itself.
        static bool IsVietnamese(string text) => Regex.IsMatch(text.Normalize(NormalizationForm.FormD), @"[đĐ\u0300-\u036f]");
        static bool HoldsEnglish(string text, string english) => IsVietnamese(text) && english.Trim().Contains(' ') && text.Contains(english);

        // The null test must come first, since IsVietnamese would throw on null. The last column
        // is left out of these checks and may be null.
        var faults =
            from row in new TextTable("texts.tsv").fields.SelectMany(field => field)
            where row.field != nameof(mText.listNgonNgu)
            where row.texts[..^1].Contains(null) || row.texts[mText.L_EN..^1].Any(IsVietnamese) || HoldsEnglish(row.texts[mText.L_VN], row.texts[mText.L_EN])
            select $"{row.field} {row.i} {row.j}";
        Assert.Empty(faults);
    }

    [Fact]
    public void ACaptionHasTheLinesThatItsLanguageNeeds()
    {
        Load(mText.L_VN);
        Assert.Equal((2, 1), (mText.DAI_LY[1].Length, mText.quaCuaGoiLevel[0].Length));

        Load(mText.L_EN);
        Assert.Equal(["Sell items"], mText.DAI_LY[1]);
        Assert.Equal(["Normal pack's gift", "Level "], mText.quaCuaGoiLevel[0]);
    }

    [Theory]
    [InlineData(mText.L_VN, "1 giây, 5 giây")]
    [InlineData(mText.L_EN, "1 second, 5 seconds")]
    public void ANumberStandsWithItsUnit(int language, string text)
    {
        Load(language);
        Assert.Equal(text, $"{mText.count(1, mText.SECOND)}, {mText.count(5, mText.SECOND)}");
    }

    [Theory]
    [InlineData(mText.L_VN)]
    [InlineData(mText.L_EN)]
    [InlineData(mText.L_TH)]
    public void AServersTextIsKnownInAnyLanguageAndNormalForm(int language)
    {
        Load(language);

        // The accents arrive here as separate marks, so says has to match the text whatever its
        // normal form.
        Assert.True(mText.says("NV Giải cứu".Normalize(NormalizationForm.FormD), mText.TASK_77));
        Assert.True(mText.says("có thể thách đấu", mText.canThachDau));
        Assert.True(mText.says("Complete quest", mText.FINISH_TASK));
        Assert.True(mText.says("NV Hạ Tinh Anh", mText.TASK_59));
        Assert.False(mText.says("Complete quest", mText.TASK_77));
        Assert.False(mText.says("Complete", mText.FINISH_TASK));
        Assert.Throws<ArgumentException>(() => mText.says(mText.CLOSE, mText.CLOSE));
    }

    [Fact]
    public void ChangingTheLanguageLeavesOldListsAlone()
    {
        Load(mText.L_VN);
        // loadLanguage must build new arrays: if it refilled the existing ones, this held list
        // would turn Thai.
        var old = mText.CHAR_ORDER;
        Load(mText.L_TH);

        Assert.Equal("Tặng quà", old[0]);
        Assert.Equal("แลกเปลี่ยน", mText.CHAR_ORDER[0]);
        Assert.Equal("ถอนเหรียญ", mText.rutXu);
    }

    [Fact]
    public void ReviewModeChangesTheVietnameseMoneyWords()
    {
        // Loading depends on this static flag, so it is set before Load. The finally block clears
        // it even after a failed assertion, or later tests would load the changed words.
        GameCanvas.isThamDinh = true;
        try
        {
            Load(mText.L_VN);
            Assert.Equal(("Rút KNB khóa", "KNB", "Tóc trắng", "Đóng"), (mText.rutXu, mText.LUONG, mText.HAIR_STYLE[1][1], mText.CLOSE));
            Load(mText.L_EN);
            Assert.Equal("Withdraw silver", mText.rutXu);
        }
        finally
        {
            GameCanvas.isThamDinh = false;
        }
        Load(mText.L_VN);
        Assert.Equal(("Rút xu", "vàng", "Tóc bạc"), (mText.rutXu, mText.LUONG, mText.HAIR_STYLE[1][1]));
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(3)]
    [InlineData(-128)]
    public void AnUnknownLanguageCountsAsNoneChosen(int language)
    {
        Load(language);

        Assert.Equal(mText.L_VN, mText.lang);
        Assert.Equal("Đóng", mText.CLOSE);
    }

    [Theory]
    [InlineData(mText.L_VN, "Ám")]
    [InlineData(mText.L_EN, "Dark")]
    [InlineData(mText.L_TH, "มืด")]
    public void EachClassIsDescribedAsItself(int language, string dark)
    {
        Load(language);
        var classes = mText.datDiemChar();

        // Positions count from the end because the lengths differ: the entry at index 5 has 7 + 3
        // lines, the one at index 2 has 7 + 5.
        Assert.Equal(["Hinonaga", "Hinonaga", "Mizuteri", "Mizuteri", "Vedorero", "Vedorero", "Kuraisono", "Kuraisono"], classes.Select(c => c[^4]));
        Assert.Equal([4, 4, 5, 5, 4, 3, 4, 4], classes.Select(c => c.Length - 7));
        Assert.Equal([dark, dark], classes[6..].Select(c => c[^6]));
        Assert.Equal(8, classes.Select(c => string.Join(' ', c)).Distinct().Count());
    }
}
