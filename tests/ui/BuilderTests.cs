/*
 * Checks the helpers that build the user interface: mUILib places pictures, texts and panels given
 * in design units, MyFontLib measures and wraps text, and mTextLib keeps a text with its box.
 * Tests whose numbers depend on the scale set the zoom first, since it is shared static state.
 * Blank pictures of known size make the expected pixels easy to compute.
 */
using System.Diagnostics;
using System.Numerics;
using Kessar.Engine;

namespace Kessar.Tests;

public class BuilderTests : GameTest
{
    [Fact]
    public void Design_units_become_pixels_by_the_zoom()
    {
        zoom(960, 540, 2);
        UIImage image = mUILib.CreateImage(Stage.Canvas, 10, 20, Pictures.blank(40, 24));
        // Pictures hold four pixels to a design unit: 40 / 4 × 2 = 20 wide and 24 / 4 × 2 = 12
        // high. Positions are scaled by the zoom alone, and y is negated because it grows upwards
        // on the canvas.
        Assert.Equal(new Vector2(20, 12), image.Size);
        Assert.Equal(new Vector2(20, -40), image.Position);
        Assert.False(image.Touchable);

        zoom(640, 480, 1.5f);
        Assert.Equal(15, mUILib.CreateImage(Stage.Canvas, 0, 0, Pictures.blank(40, 24)).Width);
        Assert.Equal(10, mUILib.getWidth(Pictures.blank(40, 24)));
        // Each channel is divided by 256, not 255, so white becomes 255 / 256.
        Assert.Equal(new Color(0.99609375f, 0.99609375f, 0.99609375f), mUILib.getColor(0xFFFFFF));
    }

    [Theory]
    [InlineData(1.5f, mUILib.TAHOMA_NEW, 11)]
    [InlineData(2, mUILib.TAHOMA_NEW, 17)]
    [InlineData(2.5f, mUILib.TAHOMA_NEW, 22)]
    [InlineData(3.5f, mUILib.TAHOMA_NEW, 32)]
    [InlineData(4.5f, mUILib.TAHOMA_NEW, 36)]
    public void Font_sizes_lie_between_those_of_the_neighbouring_zooms(float zoomLevel, int type, int size)
    {
        zoom(1280, 720, zoomLevel);
        Assert.Equal(size, mUILib.createFont(Stage.Canvas, "a", 0, 0, type, 1).text.FontSize);
    }

    [Fact]
    public void Outlines_and_shadows_depend_on_the_text_type()
    {
        zoom(1920, 1080, 4);
        UIText text = mUILib.createFont(Stage.Canvas, "a", 0, 0, mUILib.NUMBER_BLUE_BORDER, 1).text;
        Assert.Equal((2, -5), (text.OutlineDistance, text.ShadowDistance));
        Assert.Equal(0, mUILib.createFont(Stage.Canvas, "a", 0, 0, mUILib.TAHOMA_NEW, 1).text.OutlineDistance);
    }

    /// <summary>
    /// A bar or newline ends a line; an empty line between two bars stays, but a final newline adds
    /// none. The space at a break is dropped. A word that is too wide is cut between whole
    /// characters, so accents, Thai vowel signs and skin tones stay with their base. Even width 1
    /// puts one letter on each line.
    /// </summary>
    [Theory]
    [InlineData("one|two", 100, "one", "two")]
    [InlineData("a||b", 100, "a", "", "b")]
    [InlineData("a\n", 100, "a")]
    [InlineData("   ", 100)]
    [InlineData("aa bb cc", 22, "aa bb", "cc")]
    [InlineData("<3 aa bb cc", 22, "<3 aa", "bb cc")]
    [InlineData("aaaaaa", 14, "aaa", "aaa")]
    [InlineData("ภาษาไทย", 15, "ภา", "ษา", "ไทย")]
    [InlineData("กลับหมู่บ้านของเรา", 27, "กลับ", "หมู่บ้าน", "ของ", "เรา")]
    [InlineData("mmm", 1, "m", "m", "m")]
    [InlineData("Привет, мир", 40, "Привет,", "мир")]
    [InlineData("e\u0301e\u0301e\u0301", 11, "e\u0301e\u0301", "e\u0301")]
    [InlineData("🙂🙂🙂", 22, "🙂🙂", "🙂")]
    [InlineData("👍🏽👍🏽👍🏽", 50, "👍🏽👍🏽", "👍🏽")]
    [InlineData("<color=#112233>aa</color>", 10, "<color=#112233>aa</color>")]
    [InlineData("<color=#112233>aa bb cc</color>", 22, "<color=#112233>aa bb", "<color=#112233>cc</color>")]
    [InlineData("<Aa bb> cc", 22, "<Aa bb>", "cc")]
    [InlineData("<color=#12> aa", 22, "<color=", "#12>", "aa")]
    [InlineData("<color=#112233 aa bb", 22, "<color=", "#112", "233", "aa bb")]
    public void Lines_break_at_spaces_and_lose_no_letter(string text, int width, params string[] lines)
    {
        zoom(960, 540, 2);
        MyFontLib.loadFont();
        // A valid colour tag takes no width and is repeated at the start of the next line, while
        // the broken line stays unclosed. A malformed tag is measured and cut like ordinary
        // letters.
        Assert.Equal(lines, MyFontLib.splitFontArrayTahoma(text, width));
    }

    [Theory]
    [InlineData("Ж")]
    [InlineData("!")]
    [InlineData("ก")]
    [InlineData("\u0301")]
    [InlineData("\u3164")]
    public void A_long_text_of_one_character_is_wrapped_quickly(string sign)
    {
        // Long enough that work growing with the square of the length would break the time limit
        // below. The text has no spaces, so the joined lines must equal it exactly.
        const int Signs = 32_000;
        MyFontLib.loadFont();
        string text = string.Concat(Enumerable.Repeat(sign, Signs));
        Stopwatch watch = Stopwatch.StartNew();
        string[] lines = MyFontLib.splitFontArrayTahoma(text, 190);
        Assert.Equal(text, string.Concat(lines));
        Assert.InRange(watch.ElapsedMilliseconds, 0, 2000);
    }

    [Fact]
    public void Widths_follow_the_table()
    {
        zoom(960, 540, 2);
        Assert.Equal(9, MyFontLib.getWidthTahoma("<color=#112233>ab</color>"));
        // Accented letters are as wide as their base letter.
        Assert.Equal(MyFontLib.getWidthTahoma("oooo"), MyFontLib.getWidthTahoma("ộồọỗ"));
        Assert.True(MyFontLib.getWidthTahoma("ภาษาไทย") > 20);
        Assert.Equal(197, MyFontLib.chaText.Length);
        // Each row needs one width per character of chaText, so a new character means a new entry
        // in all these rows.
        Assert.All(MyFontLib.SIZE_TAHOMA[1..], row => Assert.Equal(197, row.Length));
    }

    [Fact]
    public void Changing_a_text_resizes_its_box_and_replacing_it_does_not()
    {
        mTextLib t = mUILib.createFont(Stage.Canvas, "", 0, 0, mUILib.TAHOMA_NEW, 1);
        Assert.Equal((0, 0), (t.w, t.h));

        t.setText("one");
        Vector2 box = t.trans.Size;
        Assert.Equal(new Vector2(t.width, t.height) * GameMidlet.zoomLevel, box);
        t.setTextFix("one and two");
        Assert.Equal(box, t.trans.Size);
        t.setText("one ");
        Assert.True(t.w > box.X);
        t.setText("");
        // Emptying a text keeps the height of its box, whereas a text created empty has no height
        // at all.
        Assert.Equal((0, box.Y), (t.w, t.h));

        t.close();
        // After close, setText must be ignored without throwing.
        t.setText("late");
        Assert.Equal("", t.getText());
    }

    [Fact]
    public void A_panel_placed_on_the_screen_ignores_where_its_parent_stands()
    {
        zoom(960, 540, 2);
        (GameCanvas.h, GameCanvas.perZoom) = (270, 2);
        UIObject parent = mUILib.CreatePanel(Stage.Canvas, 70, -20, 50, 50, "parent");

        UIObject panel = mUILib.CreatePanelG(parent, 100, 40, 30, 10, "panel", mUILib.RIGHT + mUILib.TOP);

        // The anchor makes x = 100 the right edge: (100 - 30) × 2 = 140 and 40 × 2 = 80. The
        // parent's 70 and -20 do not enter.
        Assert.Equal(new Clip(140, 80, 60, 20), panel.ScreenRect);
    }
}
