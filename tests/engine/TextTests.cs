/*
 * Measures, lays out and paints texts and checks tags, line breaks, fonts, outlines and
 * allocation. Text builds a label on the canvas, Painter.Paint fills the shared list, and the
 * tests read back preferred sizes or quads of four vertices each. LooksOf counts how many
 * different pictures a row of letters gets. One test starts this assembly again as a second
 * process with other font settings; Main then prints that count instead of running the tests.
 */
using System.Diagnostics;
using CsCheck;
using Kessar.Tests;
using SkiaSharp;
using Xunit.Runner.InProc.SystemConsole;

namespace Kessar.Engine.Tests;

public class TextTests : OnStage
{
    /// <summary>
    /// The parent passes this word and Main looks for it, so both must use the same constant.
    /// </summary>
    const string CountLooks = "count-looks";

    /// <summary>
    /// Each Paint fills it anew, so vertices needed after the next Paint must be copied first.
    /// </summary>
    readonly DrawList list = new();

    /// <summary>
    /// A width of 0 also turns wrapping off, which lets a test measure the text on one line before
    /// it sets a size.
    /// </summary>
    static UIText Text(string text, int size = 28, float width = 0, string font = "font/Roboto-Bold") => new(Stage.Canvas, "text")
    {
        Text = text, FontSize = size, Size = new(width, 40), Wrap = width > 0, Font = Resources.Font(font),
    };

    [Fact]
    public void A_letter_shows_at_most_three_combining_marks()
    {
        // Three hundred marks follow each letter. The count starts again at "b", so both letters
        // keep three.
        string heap = new('\u0301', 300);
        Assert.Equal("a\u0301\u0301\u0301b\u0301\u0301\u0301", PlainText.Of($"a{heap}b{heap}"));
        // Text within the limit must come back as the same string object, not as an equal copy.
        foreach (string word in new[] { "e\u0302\u0301", "o\u031B\u0323", "ที่นี่", "🙂" }) Assert.Same(word, PlainText.Of(word));
    }

    /// <summary>
    /// Tags count in either case, and an empty colour, a stray closing tag and an unclosed tag are
    /// hidden too. Colour names, wrong digits, unfinished tags and unknown tags stay visible as
    /// plain letters.
    /// </summary>
    [Theory]
    [InlineData("<color=#FF0000>ab</color>c", "abc")]
    [InlineData("<COLOR=#FF0000>AB</COLOR>C", "ABC")]
    [InlineData("<color=#>ab</color>c", "abc")]
    [InlineData("a</color>b</b>c", "abc")]
    [InlineData("a<color=#ff00Aa>bc", "abc")]
    [InlineData("<3 a < b <>", "<3 a < b <>")]
    [InlineData("<color=red>a", "<color=red>a")]
    [InlineData("<color=#12345G>a", "<color=#12345G>a")]
    [InlineData("<color=#123456", "<color=#123456")]
    [InlineData("<i>a</i>", "<i>a</i>")]
    public void Only_valid_tags_are_hidden(string text, string shown)
    {
        // The plain text shows its characters as they are, so equal widths mean that the rich text
        // hides just the tags.
        UIText rich = Text(text), plain = Text(shown);
        plain.RichText = false;

        Assert.Equal(plain.PreferredWidth, rich.PreferredWidth, 0.01f);
    }

    /// <summary>
    /// In the second row the empty colour keeps red but still takes a place in the nesting: the
    /// closing tag ends it and not the red, so "c" stays red. In the last row the closing tag ends
    /// red although the bold inside it is still open.
    /// </summary>
    [Theory]
    [InlineData("a<color=#FF0000>b<color=#00FF00>c</color>d</color>e", "WRGRW")]
    [InlineData("<color=#FF0000>a<color=#>b</color>c", "RRR")]
    [InlineData("a</color>b<color=#00FF00>c", "WWG")]
    [InlineData("<color=#FF0000>a<b>b</color>c</b>d", "RRWW")]
    public void Colours_nest_and_run_to_the_end(string text, string colors)
    {
        Text(text);
        Painter.Paint(list);

        var seen = "";
        // A letter is one quad here, and its first vertex gives its colour. Red is in the lowest
        // byte, so opaque red reads 0xFF0000FF.
        for (int i = 0; i < list.Quads; i++)
            seen += list.Vertices[i * 4].Color switch { 0xFFFFFFFF => 'W', 0xFF0000FF => 'R', 0xFF00FF00 => 'G', _ => '?' };
        Assert.Equal(colors, seen);
    }

    [Theory]
    [InlineData("font/Roboto-Regular")]
    [InlineData("font/Roboto-Bold")]
    [InlineData("font/Roboto-Italic")]
    [InlineData("font/RobotoCondensed-Bold")]
    [InlineData("font/MyriadPro-Bold")]
    [InlineData("font/FredokaOne-Regular")]
    [InlineData("FONT/dokyo_")]
    [InlineData("font/UTM Alexander")]
    [InlineData("font/UTM ALTER GOTHIC")]
    public void Every_typeface_shows_every_letter(string font)
    {
        // Letters here and below must be single UTF-16 units and appear only once, because the
        // expected count is taken from the string lengths.
        const string letters = "aÂẦẤẨẪẬăđơợưữỹ0123456789กขคงจฉชซฌญฎฏฐฑฒณดตถทธนบปผฝพฟภมยรลวศษสหฬอฮ";
        // Players write these letters too. Debian has the Chinese and Japanese ones in fonts-droid-fallback.
        const string others = "★●→♪✓①≤♥☺中文龍日本のカسمשלनम";
        const string knownToNobody = "\uFFFF";

        // The extra one is the empty box of the unknown letter. A letter missing from the fonts
        // would share that box and make the count too small.
        Assert.Equal(letters.Length + others.Length + 1, LooksOf(letters + others + knownToNobody, font));
    }

    /// <summary>
    /// The five Latin letters have pictures of their own and the other two share one, which makes 5
    /// + 1 = 6.
    /// </summary>
    [Fact]
    public void Any_font_is_used_when_no_named_family_is_installed()
    {
        // Holds the settings, the cache and a single font. The child gets the settings through its
        // environment, so the fonts of this process stay as they are.
        DirectoryInfo system = Directory.CreateTempSubdirectory("kessar-fonts-");
        try
        {
            string settings = Path.Combine(system.FullName, "fonts.conf");
            File.WriteAllText(settings, $"<fontconfig><dir>{system.FullName}</dir><cachedir>{system.FullName}</cachedir></fontconfig>");
            using SKData font = SKData.Create(SKTypeface.FromFamilyName("Noto Serif").OpenStream());
            File.WriteAllBytes(Path.Combine(system.FullName, "only.ttf"), font.ToArray());

            // See Main.
            using Process other = Process.Start(new ProcessStartInfo("dotnet", [typeof(TextTests).Assembly.Location, CountLooks, "aếơựĐ★中"])
            {
                RedirectStandardOutput = true, Environment = { ["FONTCONFIG_FILE"] = settings },
            })!;
            // The last two letters share the picture of an empty box.
            Assert.Equal("6", other.StandardOutput.ReadToEnd());
        }
        finally
        {
            // Runs after a failed assertion too, so no folder is left behind.
            system.Delete(recursive: true);
        }
    }

    // Runs the tests or, in a process with other fonts, prints how many letters look different.
    static async Task<int> Main(string[] arguments)
    {
        // Only exactly two arguments, the first being the marker, lead to counting; all others go
        // to the test runner.
        if (arguments is not [CountLooks, var letters]) return await ConsoleRunner.Run(arguments);
        using TextTests here = new();
        // Written without a line end, because the parent compares the whole output with "6".
        Console.Write(here.LooksOf(letters, "font/Roboto-Bold"));
        return 0;
    }

    // Letters that no family knows share the picture of an empty box.
    int LooksOf(string letters, string font)
    {
        // Letters are told apart by where their picture lies in the texture, taken from the first
        // corner of the first quad. Two letters with the same place count once in the set.
        UIText text = Text("", font: font);
        HashSet<(float, float)> pictures = [];
        foreach (char letter in letters)
        {
            text.Text = letter.ToString();
            Painter.Paint(list);
            pictures.Add((list.Vertices[0].U, list.Vertices[0].V));
        }
        return pictures.Count;
    }

    [Fact]
    public void A_text_fits_its_measured_width_whatever_its_last_letter()
    {
        foreach (char last in "aTPFVYWAĐƯỢ.")
        {
            UIText text = Text("a");
            float one = text.PreferredWidth;
            text.Text = $"Lên cấp {last}a";
            // The room is the width of the text with an "a" behind it, less the width of a lone
            // "a". If a pair such as "Ta" is set closer together, this is narrower than the last
            // letter alone would ask for, and the text must still fit.
            text.Size = new(text.PreferredWidth - one, 40);
            text.Text = text.Text[..^1];
            text.Wrap = true;
            // At size 28 one line is lower than 40 and two are higher.
            Assert.True(text.PreferredHeight < 40, $"wrapped before '{last}'");
        }
    }

    [Fact]
    public void A_question_mark_takes_the_word_before_it_to_the_next_line()
    {
        UIText text = Text("một hai ba");
        // Just wide enough without the question mark. With " ?" added, the break must come before
        // "ba", so that the mark does not stand alone on the next line.
        text.Size = new(text.PreferredWidth, 40);
        text.Wrap = true;

        Assert.Equal(Drawn("một hai\nba ?"), Drawn("một hai ba ?"));

        Vertex[] Drawn(string words)
        {
            text.Text = words;
            Painter.Paint(list);
            // Copied, because the second call paints into the same list.
            return [.. list.Vertices];
        }
    }

    [Theory]
    [InlineData("ทหารทหารทหารทหาร")]
    [InlineData("ทหาร ทหาร<color=#FF0000>ทหาร</color>ทหาร")]
    public void Thai_breaks_between_its_words(string fourWords)
    {
        UIText word = Text("ทหาร");

        // A line of 1.8 words has room for one word only, so four words need four lines. Spaces
        // and tags between them must not change that.
        Assert.Equal(4 * word.PreferredHeight, Text(fourWords, width: 1.8f * word.PreferredWidth).PreferredHeight, 0.01f);
    }

    [Fact]
    public void A_Thai_loanword_stays_whole()
    {
        const string hint = "แตะที่นี่เพื่อทำเควสอัตโนมัติ";
        int quest = hint.IndexOf("เควส", StringComparison.Ordinal);
        ThaiWords.Loanwords = ["เควส"];

        // The index points at the last of the four letters of the loanword; the word must be found
        // to start at its first.
        Assert.Equal(quest, ThaiWords.StartOf(hint, quest + 3));
    }

    /// <summary>
    /// Empty text still has the height of one line, and a line end at the very end opens another.
    /// The row of "m" has no place to break, so it must be cut inside the word.
    /// </summary>
    [Theory]
    [InlineData("", 1)]
    [InlineData("một\nhai\n", 3)]
    [InlineData("một hai ba bốn năm sáu bảy tám chín mười", 3)]
    [InlineData("mmmmmmmmmmmmmmmmmmmmmm", 3)]
    [InlineData("<color=#FF0000>một hai ba bốn</color> <b>năm sáu bảy tám</b> chín mười", 3)]
    [InlineData("กำลังโหลดข้อมูลของเกมโปรดรอสักครู่นะครับ", 3)]
    public void Lines_break_at_the_width_and_lose_nothing(string words, int lines)
    {
        UIText wrapped = Text(words, width: 210), line = Text("x");
        wrapped.LineSpacing = 0.8f;

        // The first line counts in full and each further one 0.8 of it: three lines are 2.6 line
        // heights.
        Assert.Equal(line.PreferredHeight * (1 + (lines - 1) * 0.8f), wrapped.PreferredHeight, 0.01f);

        // Hidden so that the quads counted below belong to the wrapped text alone.
        line.Active = false;
        Painter.Paint(list);
        int shown = list.Quads;
        // The text is centred at 640 and 210 wide, so it reaches 105 to each side; 5 more are
        // allowed for letters that stick out.
        foreach (Vertex v in list.Vertices) Assert.InRange(v.X, 640 - 110, 640 + 110);
        // The same text on a single line must give as many quads, or a break has swallowed or
        // added a letter.
        wrapped.Wrap = false;
        Painter.Paint(list);
        Assert.Equal(list.Quads, shown);
    }

    [Fact]
    public void Alpha_of_the_text_holds_for_outline_and_shadow()
    {
        UIText text = Text("a");
        text.Color = Color.White.WithAlpha(0.5f);
        (text.OutlineDistance, text.ShadowDistance, text.ShadowColor) = (1.5f, -3.7f, Color.Black);
        Painter.Paint(list);

        // One letter gives three quads, with the letter itself last and so on top. The opaque
        // black ones take over the half alpha of the text. White at half alpha is 0x80808080, as
        // colours are multiplied by their alpha.
        Assert.Equal([0x80000000, 0x80000000, 0x80808080], [list.Vertices[0].Color, list.Vertices[4].Color, list.Vertices[8].Color]);
    }

    [Theory]
    [InlineData(1, 0, 4, 7)]
    [InlineData(0, 1, 0, 2)]
    public void Dark_outlines_grow_with_the_letters_and_light_ones_do_not(float letters, float outline, int least, int most)
    {
        UIText text = Text("a");
        (text.FontSize, text.OutlineDistance) = (40, 1);
        (text.Color, text.OutlineColor) = (new(letters, letters, letters), new(outline, outline, outline));
        Painter.Paint(list);

        // The first quad is the outline and the second the letter, so the difference is how far
        // the outline reaches beyond the letter. The same distance of 1 gives 4 to 7 pixels for a
        // dark outline and at most 2 for a light one.
        Assert.InRange(list.Vertices[4].X - list.Vertices[0].X, least, most);
    }

    [Fact]
    public void A_text_can_be_aligned_to_the_top_and_set_in_italics()
    {
        UIText text = new(Stage.Canvas, "text") { Text = "Illness", FontSize = 40, Size = new(300, 200), AlignTop = true };
        Assert.Equal(text.ScreenRect.Y, text.LinesRect.Y);

        byte[] upright = Painted();
        text.Italic = true;
        Assert.NotEqual(upright, Painted());
        text.Italic = false;
        // Going back to upright must give the very same pixels, so nothing of the slant may
        // remain.
        Assert.Equal(upright, Painted());

        static byte[] Painted()
        {
            using SkiaSharp.SKBitmap screen = SoftwarePainter.Paint();
            return screen.Bytes;
        }
    }

    // The systems' fonts hold emoji as pictures. Debian has them in fonts-noto-color-emoji.
    // Some are plain signs too, which a mark turns into a picture. No other text has this typeface in italics.
    [Theory]
    [InlineData("🔥👍")]
    [InlineData("❤️")]
    [InlineData("a 1️⃣")]
    public void An_emoji_keeps_its_colours_in_a_black_text(string emoji)
    {
        UIText text = Text(emoji, size: 64, font: "font/DOKYO_");
        (text.Color, text.Italic) = (Color.Black, true);
        using SkiaSharp.SKBitmap screen = SoftwarePainter.Paint();
        // Black letters have as much red as blue in every pixel. A clear difference can only come
        // from the coloured picture.
        Assert.Contains(screen.Pixels, pixel => Math.Abs(pixel.Red - pixel.Blue) > 60);
    }

    [Fact]
    public void World_texts_are_as_high_as_their_size_says()
    {
        var parent = new DisplayObject(Stage.World, "actor") { ScaleX = 2, ScaleY = 2 };
        var small = new WorldText(Stage.World, "name") { Text = "Minh Khôi", FontSize = 35 };
        var large = new WorldText(parent, "name") { Text = "Minh Khôi", FontSize = 35 };

        // A size of 35 is 0.35 world units; the upper bound leaves room for the line being higher
        // than its letters.
        Assert.InRange(small.Bounds.Y, 0.35f, 0.35f * 1.3f);
        Assert.Equal(small.Bounds * 2, large.Bounds);

        // Only the small text is left to paint. A world unit is 72 pixels here, and the text
        // starts at the middle of the screen, 640.
        large.Active = false;
        Painter.Paint(list);
        float left = list.Vertices.ToArray().Min(v => v.X), right = list.Vertices.ToArray().Max(v => v.X);
        Assert.InRange(left, 640 - 2, 640 + 4);
        Assert.InRange(right - left, small.Bounds.X * 72 - 4, small.Bounds.X * 72 + 4);
    }

    [Fact]
    public void Any_text_of_a_player_can_be_shown()
    {
        // Mixes whole and broken tags, half surrogate pairs, joined emoji, right-to-left letters
        // and control characters with random ones, since a player can type or paste any of them.
        Gen<string> piece = Gen.OneOf(
            Gen.OneOf("<b>", "</b>", "<color=#", "<color=#FF0000>", "<color=#>", "</color>", "<", ">", "\n", "\r", "\t", " ", "\0", "12",
                "ẤN", "a\u0302\u0301", "น้ำใจ", "\u0E49", "\uD83D", "\uDE00", "😀", "👩‍👩‍👧", "שלום", "مرحبا", "漢字", "\u200D", "\uFEFF", "\uFFFF"),
            Gen.Char.Array[0, 6].Select(c => new string(c)));
        UIText text = Text("");
        text.OutlineDistance = 1;
        var name = new WorldText(Stage.World, "name");

        // Widths of 0 and sizes of 0 and -1 are included on purpose.
        var cases = Gen.Select(piece.Array[0, 12], Gen.Float[0, 300], Gen.Int[-1, 60], Gen.Bool);
        // Sample would choose other cases in every run.
        PCG random = new(stream: 1, seed: 1);

        for (int i = 0; i < 2000; i++)
        {
            (string[] pieces, float width, int size, bool rich) = cases.Generate(random, null, out _);
            (text.Text, text.FontSize, text.RichText, text.Wrap, text.Size) = (string.Concat(pieces), size, rich, true, new(width, 20));
            (name.Text, name.FontSize) = (text.Text, size);
            Painter.Paint(list);
            // One sum is enough: if any part is infinite or not a number, the sum is not finite
            // either.
            Assert.True(float.IsFinite(text.PreferredWidth + text.PreferredHeight + name.Bounds.Length()), $"case {i}");
        }
    }

    [Fact]
    public void A_steady_frame_allocates_nothing()
    {
        UIText text = Text("Nhận <color=#FFB640>+12</color> kinh nghiệm", width: 200);
        text.OutlineDistance = 1;
        new WorldText(Stage.World, "name") { Text = "Cô Lan", OutlineDistance = 0.01f };
        // The first paints may still allocate; only what follows is measured.
        for (int i = 0; i < 3; i++) Painter.Paint(list);

        long allocated = Allocation.Least(() =>
        {
            for (int i = 0; i < 100; i++)
            {
                // Moves the text each time, so the measured paints are not all of an unchanged
                // scene.
                text.X = i;
                Painter.Paint(list);
            }
        });
        Assert.Equal(0, allocated);
    }
}
