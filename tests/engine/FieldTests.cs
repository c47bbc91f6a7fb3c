/*
 * Drives one input field with scripted text, editing keys and the mouse, and compares its line.
 * Play queues the parts of a script in Input and runs a single frame, so the expected texts hold
 * only if typed text and keys keep their order within that frame. The tests cover editing by whole
 * characters, filters by content, the clipboard, moving between fields, selecting by mouse, the
 * ways to end the editing, and the length limit.
 */
using System.Numerics;

namespace Kessar.Engine.Tests;

public sealed class FieldTests : OnStage
{
    readonly InputField field;
    readonly UIImage box;

    public FieldTests()
    {
        box = new UIImage(Stage.Canvas, "field") { Size = new(400, 40) };
        field = box.Add<InputField>();
        field.Display = new UIText(box, "text") { Size = new(380, 40), FontSize = 20, Align = TextAlign.Left };
    }

    // Texts to type and names of editing keys, "+" for a held Shift. All come within one frame, as input methods send them.
    void Play(string script)
    {
        // A part that is exactly the name of an EditAction is a key; everything else is text.
        // Enum.TryParse also accepts numbers, hence the check for a leading digit.
        foreach (string part in script.Split('|'))
            if (Enum.TryParse(part.TrimStart('+'), out EditAction key) && !char.IsDigit(part[0])) Input.Edit(new(key, part[0] == '+'));
            else Input.Typed.Append(part);
        Frame();
    }

    /// <summary>
    /// Backspace removes a whole emoji, even one joined from several, but only the last mark of a
    /// Thai letter. In "một hai|WordLeft|+Home|X" the selection is "một ", which X replaces. The
    /// decimal filter drops letters and any minus that is not in front. Copying from a password has
    /// no effect; otherwise the line would become "secretsecret".
    /// </summary>
    [Theory]
    [InlineData("abc|Left|Backspace|x", "axc")]
    [InlineData("một hai|WordLeft|+Home|X", "Xhai")]
    [InlineData("một hai|DeleteWord", "một ")]
    [InlineData("abc|+Left|Copy|End|Paste", "abcc")]
    [InlineData("abc|SelectAll|Cut|x|Paste|Home|Delete", "abc")]
    [InlineData("abc|+WordLeft|Left|x", "xabc")]
    [InlineData("a😀|Backspace", "a")]
    [InlineData("a👩‍👩‍👧|Backspace", "a")]
    [InlineData("a❤️|Backspace", "a")]
    [InlineData("👍🏽🇻🇳|Backspace", "👍🏽")]
    [InlineData("tie|Backspace|ê|\u0301|ng", "tiếng")]
    [InlineData("ที่|Backspace", "ที")]
    [InlineData("-1a.500.200-", "-1.500.200", InputContent.Decimal)]
    [InlineData("nguyễn văn a", "Nguyễn Văn A", InputContent.Name)]
    [InlineData("a b@c", "abc", InputContent.LettersAndDigits)]
    [InlineData("secret|SelectAll|Copy|End|Paste", "secret", InputContent.Password)]
    public void Keys_edit_the_line(string script, string text, InputContent content = InputContent.Standard)
    {
        field.Content = content;
        field.Activate();
        Play(script);
        Assert.Equal(text, field.Text);
    }

    /// <summary>
    /// A line break inside the text becomes one space, a break at the end disappears, and so does
    /// the null character.
    /// </summary>
    [Theory]
    [InlineData("one\r\ntwo\0", "one two")]
    [InlineData("secret\r\n", "secret")]
    public void A_pasted_text_stays_on_one_line(string copied, string text)
    {
        Input.Clipboard.Text = copied;
        field.Activate();
        Play("Paste");
        Assert.Equal(text, field.Text);
    }

    [Fact]
    public void Tab_and_Shift_Tab_move_to_the_next_and_the_previous_field()
    {
        // Shift and Tab lead back to the first field, where "other" replaces "name": a field
        // reached this way has its whole text selected.
        InputField[] fields = [field, .. Enumerable.Range(0, 2).Select(_ => new UIObject(Stage.Canvas, "field").Add<InputField>())];
        field.Activate();
        Play("name|Tab|secret|+Tab|other");
        Assert.Equal(["other", "secret", ""], fields.Select(each => each.Text));
    }

    [Fact]
    public void The_mouse_places_the_caret_and_selects()
    {
        field.Text = "một hai";
        // The text area begins at x 450, so the left point lies on the first letter and the right
        // one behind the end of the text.
        Vector2 left = new(452, 360), right = new(820, 360);
        Tap(right);
        Play("!");
        Assert.Equal("một hai!", field.Text);

        // Enough time passes that the earlier tap does not count towards the double click below.
        Now += 1000;
        Tap(left);
        Tap(left);
        // The double click selects the word with the space behind it; without that space the
        // result would hold two.
        Play("bốn ");
        Assert.Equal("bốn hai!", field.Text);

        Press(right);
        Drag(left);
        Release(left);
        Play("x");
        Assert.Equal("x", field.Text);
    }

    [Theory]
    [InlineData(1, "123x5")]
    [InlineData(2, "x")]
    public void A_drag_selects_a_digit_and_a_shaky_double_click_a_word(int clicks, string expected)
    {
        field.Text = "12345";
        // The digit is 11 pixels wide.
        Vector2 before = new(483, 360), behind = new(494, 360);
        // The text starts at 450, so the 4 lies between 483 and 494 and dragging across it selects
        // just that digit. After a tap at the same place, the press is a double click, and a
        // movement of 4 pixels must not shrink the selected word to a part of it.
        if (clicks == 2)
        {
            Tap(before);
            behind = before + new Vector2(4, 0);
        }
        Press(before);
        Drag(behind);
        Release(behind);
        Play("x");
        Assert.Equal(expected, field.Text);
    }

    [Fact]
    public void Return_Escape_and_a_touch_elsewhere_end_the_editing()
    {
        List<string> ends = [];
        field.Ended += () => ends.Add($"{field.Text} {field.Submitted} {field.Cancelled}");
        field.Activate();
        // The "d" comes after Return in the same frame, when the editing is already over, so it is
        // lost. Escape later restores "abc", the text from before the "e", and the touch elsewhere
        // keeps "abcf" with neither flag set.
        Play("abc|Return|d");
        field.Activate(selectAll: false);
        Play("e|Escape");
        field.Activate(selectAll: false);
        Play("f");
        Tap(new(10, 10));
        Play("g");
        Assert.Equal(["abc True False", "abc False True", "abcf False False"], ends);
    }

    /// <summary>
    /// "xyabcd" is cut to "xyab" with the caret still behind the y, so Backspace and "!" give
    /// "x!ab". The emoji takes two of five places and the Thai letter with its marks three; a cut
    /// at 4 would split them, so they go as a whole.
    /// </summary>
    [Theory]
    [InlineData("abcd|Home|xy", "x!ab")]
    [InlineData("abc😀", "ab!")]
    [InlineData("abที่", "a!")]
    public void A_shortened_line_keeps_the_caret_and_whole_characters(string script, string text)
    {
        field.Activate();
        Play(script);
        field.Limit = 4;
        Play("Backspace|!");
        Assert.Equal(text, field.Text);
    }

    /// <summary>
    /// Text that does not fit is refused, and the existing end of the line is not pushed out. A
    /// selected letter makes room for one new letter. An accent that merges with ê needs no place
    /// of its own, while the Thai mark would be a fifth character; an emoji needs two places and
    /// finds one.
    /// </summary>
    [Theory]
    [InlineData("abcd|Left|x", "abcd")]
    [InlineData("abc|Home|xyz|!", "xabc")]
    [InlineData("abcd|+Left|xy", "abcx")]
    [InlineData("abc|Left|😀", "abc")]
    [InlineData("chuê|End|\u0301", "chuế")]
    [InlineData("xinก|End|ิ", "xinก")]
    public void A_full_line_keeps_its_text(string script, string text)
    {
        field.Limit = 4;
        field.Activate();
        Play(script);
        Assert.Equal(text, field.Text);
    }
}
