/*
 * Plays scripted input-method events into two input fields and compares the resulting lines. The
 * constructor activates the first field and records its text in sent whenever its editing ends;
 * Play turns a script into calls of Input and ends a frame at each bar, so events between two bars
 * arrive together. The tests cover the order of word and key, the length limit, and what becomes
 * of an unfinished word when the focus, the field or a covering window changes.
 */
using System.Numerics;

namespace Kessar.Engine.Tests;

// Two fields, and the events of Vietnamese input methods in the orders in which the window system sends them.
public sealed class CompositionTests : OnStage
{
    static readonly Vector2 OnSecond = new(640, 160), Beside = new(10, 10);

    readonly InputField first, second;
    readonly List<string> sent = [];

    public CompositionTests()
    {
        Input.KeysEndWords = true;
        (first, second) = (Field(0), Field(-200));
        first.Ended += () => sent.Add(first.Text);
        first.Activate();
    }

    public override void Dispose()
    {
        // Input keeps these settings beyond one test, so they are put back for the tests that
        // follow.
        Input.KeysEndWords = false;
        Input.CompositionKept = null;
        base.Dispose();
    }

    static InputField Field(float y)
    {
        UIImage box = new(Stage.Canvas, "field") { Size = new(400, 40), Y = y };
        InputField field = box.Add<InputField>();
        field.Display = new UIText(box, "text") { Size = new(380, 40), FontSize = 20, Align = TextAlign.Left };
        return field;
    }

    // "~tiê" is composed, "=tiên" typed by the method, "'a" by a key; else an editing key. A bar ends the frame.
    void Play(string script)
    {
        // The order of the parts within a frame is what the tests are about. A lone "~" composes
        // an empty text, which ends the composition, and an unknown key name makes Enum.Parse
        // throw.
        foreach (string frame in script.Split('|'))
        {
            foreach (string part in frame.Split(';'))
                if (part.StartsWith('~')) Input.Compose(part[1..]);
                else if (part.StartsWith('=')) Input.Type(part[1..], byKey: false);
                else if (part.StartsWith('\'')) Input.Type(part[1..], byKey: true);
                else Input.Edit(new(Enum.Parse<EditAction>(part)));
            Frame();
        }
    }

    /// <summary>
    /// The key may arrive before the word it finished, as in "Return;=Việt;~", yet the word has to
    /// be in the line first. With "~tôi|Left;=tôi;~" the caret moves only after "tôi" is in, so the
    /// following "à " lands before the i and gives "tôà i". Escape drops the word together with the
    /// editing.
    /// </summary>
    [Theory]
    [InlineData("~Vi|~Việt|Return;=Việt;~", "Việt")]
    [InlineData("~tét|Return;=test;~", "test")]
    [InlineData("~n|Return;~nh;~nhé;=nhé;~", "nhé")]
    [InlineData("Return;~3;=3;~", "3")]
    [InlineData("~hahaha|Return;=haha;=ha;~", "hahaha")]
    [InlineData("~ch|~chào;=chào ;~;~b;~bạn|Return;=bạn;~", "chào bạn")]
    [InlineData("~tôi|Left;=tôi;~|~à;=à ;~|Return", "tôà i")]
    [InlineData("~tôi|SelectAll;=tôi;~|~an|Return;=an;~", "an")]
    [InlineData("~tôi|DeleteWord;=tôi;~|Return", "")]
    [InlineData("~là|~l|~|'x|Backspace|Backspace|Return", "")]
    [InlineData("~là|',;=là;~|Return", "là,")]
    [InlineData("~xa|Escape;=xa;~", "")]
    public void A_composition_precedes_the_key_that_ended_it(string script, string line)
    {
        Play(script);
        Assert.Equal([line], sent);
        Assert.Equal(first.Text, first.Display!.Text);
    }

    /// <summary>
    /// The composed text gets only the room that is left: "tôi " takes 4 of 7, so "việt" shows as
    /// "việ". A selection counts as free room, since the composition replaces it, and "tiếng việt"
    /// shows 7 letters.
    /// </summary>
    [Theory]
    [InlineData("'tôi |~vi|~việt", "tôi việ")]
    [InlineData("'tôi |Home|~việt", "việtôi ")]
    [InlineData("'hai|SelectAll|~tiếng việt", "tiếng v")]
    public void A_composition_shows_no_letter_beyond_the_limit(string script, string kept)
    {
        first.Limit = 7;
        Play(script);
        Assert.Equal(kept, first.Display!.Text);

        // Ending the editing has to send what was shown, not the longer text that the method
        // composed.
        Tap(Beside);
        Assert.Equal([kept], sent);
    }

    // Some input methods type the word again when they are told to forget it, others do not.
    [Theory]
    [InlineData("~|=người;~")]
    [InlineData("~|=ngươ;=ì;~")]
    [InlineData("~")]
    public void A_composition_is_kept_once_and_in_its_own_field(string echo)
    {
        // Counts how often the method is told to forget its word: twice by a tap, once by a field
        // that is switched off and once by FinishComposition, which makes the 4 at the end.
        int forgotten = 0;
        Input.CompositionKept = () => forgotten++;

        Play("~người");
        Tap(OnSecond);
        Play(echo + "|=/;~|~gò|=gò ;~");
        Assert.Equal(("người", "/gò "), (first.Text, second.Text));

        // The echo still spells the first word here, so it differs from the word just kept, and it
        // must not enter the newly active field either.
        Play("~đi");
        Tap(Beside);
        first.Activate(selectAll: false);
        Play(echo + "|'!");
        Assert.Equal(("người!", "/gò đi"), (first.Text, second.Text));

        Play("~ta");
        first.Object.Active = false;
        second.Activate(selectAll: false);
        Play(echo);
        Assert.Equal(("người!ta", "/gò đi"), (first.Text, second.Text));

        Play("~nhé");
        Input.FinishComposition();
        Play(echo + "|~a|=a ;~");
        Assert.Equal(("/gò đinhéa ", 4), (second.Text, forgotten));
    }

    // The word may arrive again once a field uses the input method. A keyboard layout of the method's own types letters without composing.
    [Fact]
    public void A_late_repeat_of_a_kept_composition_is_ignored()
    {
        Play("~người");
        Tap(Beside);
        Wait();
        second.Content = InputContent.Password;
        second.Activate();
        Wait();
        second.Content = InputContent.Standard;
        // More than 120 frames lie between the kept word and this repeat, and a password field was
        // active in the meantime; the repeat is still recognised and dropped.
        Play("~;=người");
        Wait();
        // These letters come from the method without a composition, so they must not be mistaken
        // for another repeat.
        Play("=q|=a");
        Assert.Equal(("người", "qa"), (first.Text, second.Text));

        void Wait()
        {
            for (int i = 0; i < 60; i++) Frame();
        }
    }

    [Fact]
    public void A_composition_continues_when_another_field_takes_the_line()
    {
        Input.CompositionKept = () => Assert.Fail("The method has to begin anew.");
        Play("'toi |~viê");
        Now += 5000;
        // TakeOver carries the line and the running composition to the second field. The method is
        // not told to forget, so its later "=việt" has to replace the shown "viê" instead of being
        // dropped as an echo.
        second.TakeOver(first);
        Assert.Equal(("", "toi viê"), (first.Display!.Text, second.Display!.Text));
        Play("~|=việt;~|'!|Home|'>");
        Assert.Equal(("", ">toi việt!"), (first.Text, second.Text));
    }

    [Fact]
    public void A_click_into_a_composition_finishes_it()
    {
        Play("~một|=một ;~|~hai");
        // The text area starts at x 450, so this tap puts the caret before the first letter. "hai"
        // stays at the end where it was composed, its echo is dropped, and ">" goes to the front.
        Tap(new(452, 360));
        Play("~|=hai;~|'>");
        Assert.Equal(">một hai", first.Text);
    }

    [Fact]
    public void A_window_over_the_field_leaves_the_composition_in_it()
    {
        Predicate<DisplayObject> before = InputField.IsCovered;
        try
        {
            Play("~việt");
            Now += 5000;
            // While the field counts as covered, the word stays under composition, so the commit
            // that follows is taken once and is not treated as an echo.
            InputField.IsCovered = _ => true;
            Frame();
            Play("~|=việt;~");
            InputField.IsCovered = _ => false;
            Play("'!");
            Assert.Equal("việt!", first.Text);
        }
        finally
        {
            // The predicate is shared by the input fields, so a failed assertion must not leave it
            // replaced.
            InputField.IsCovered = before;
        }
    }
}
