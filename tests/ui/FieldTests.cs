/*
 * Checks what a text field accepts, shows and reports. field() builds one with this test object as
 * its action, so performAction counts how often editing has ended. Text goes through Input.Typed
 * into the focused field, and update() then carries it over into the field's text.
 */
using Kessar.Engine;

namespace Kessar.Tests;

public class FieldTests : GameTest, IActionQor
{
    int ended;

    void IActionQor.performAction() => ended++;

    TFieldQor field(int inputType = TFieldQor.INPUT_TYPE_ANY, string text = "")
    {
        TFieldQor made = new() { width = 120, height = 20, inputType = inputType, textSug = "Name", action = this };
        made.setText(text);
        made.createUI(Stage.Canvas, 0, 0);
        frames();
        return made;
    }

    void type(string text)
    {
        Input.Typed.Append(text);
        frames();
    }

    /// <summary>
    /// Each row types the same ten characters, so the expected text shows what the type filters
    /// out. A password keeps all ten and shows ten bullets; type 7 filters nothing.
    /// </summary>
    [Theory]
    [InlineData(TFieldQor.INPUT_TYPE_ANY, "<b>an 1.5@", "<b>an 1.5@")]
    [InlineData(TFieldQor.INPUT_TYPE_NUMERIC, "1.5", "1.5")]
    [InlineData(TFieldQor.INPUT_TYPE_PASSWORD, "<b>an 1.5@", "••••••••••")]
    [InlineData(TFieldQor.INPUT_ALPHA_NUMBER_ONLY, "ban15", "ban15")]
    [InlineData(TFieldQor.INPUT_EMAIL, "ban1.5@", "ban1.5@")]
    [InlineData(TFieldQor.INPUT_NAME, "Ban ", "Ban ")]
    [InlineData(7, "<b>an 1.5@", "<b>an 1.5@")]
    public void The_input_type_decides_what_is_accepted_and_shown(int inputType, string taken, string shown)
    {
        TFieldQor tf = field(inputType);
        tap(tf.objBg);
        type("<b>an 1.5@");
        tf.update();

        Assert.Equal((taken, shown), (tf.text, tf.myText.text.Text));
    }

    [Fact]
    public void A_text_beyond_the_limit_is_cut_before_it_is_read()
    {
        TFieldQor tf = field(text: "ab");
        tf.maxTextLenght = 5;
        // Null leaves the present text in place.
        tf.setText(null);
        Assert.Equal("ab", tf.input.Text);
        tf.focus();
        type("abcdefgh");

        // Typing has replaced "ab", otherwise the result would be "ababc". The cut text is also
        // written back to the input.
        tf.update();
        Assert.Equal(("abcde", "abcde"), (tf.text, tf.input.Text));
    }

    [Fact]
    public void A_touch_elsewhere_ends_the_editing_and_tells_the_owner()
    {
        TFieldQor tf = field();
        UIImage elsewhere = mUILib.CreateImage(Stage.Canvas, 0, 200, 40, 40);
        tap(tf.objBg);
        Assert.Equal((true, 0), (tf.getIsFocus(), ended));

        tap(elsewhere);
        Assert.Equal((false, 1), (tf.getIsFocus(), ended));
    }
}
