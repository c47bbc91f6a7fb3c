/*
 * Drives the form that creates a character and checks the request that leaves it. open plays the
 * server's message that shows the form, the tests type, tap and press, and sent compares all
 * recorded bytes with the expected frame. That frame holds the name, gender, hair and class. The
 * form is one shared object, so a name or class can outlast a visit.
 */
using Kessar.Engine;

namespace Kessar.Tests;

// The creation of a character.
public class CreationTests : LoginTest
{
    static CreatePlayerScr form => CreatePlayerScr.gI();

    static void open(int tick)
    {
        // The tick must be set before the message, because the form takes its first gender and
        // hair from it: 6 gives 01 01, and 7 gives 00 02.
        GameCanvas.gameTick = tick;
        Wire.Receive("E4 84");
    }

    [Fact]
    public void The_creation_form_closes_the_queue_notice()
    {
        Wire.Receive("DE 0000000A");
        open(6);
        Assert.Null(GameCanvas.currentDlg);
    }

    [Theory]
    [InlineData(6, "01 01")]
    [InlineData(7, "00 02")]
    public void The_game_tick_decides_the_first_appearance(int tick, string genderAndHair)
    {
        open(tick);
        type("Lan");
        press(mText.CREATE);
        sent($"E4 84 'Lan' {genderAndHair} 01");
    }

    [Fact]
    public void Choices_are_shown_and_sent_and_outlast_a_refusal()
    {
        open(6);
        type("Fifteen_letters");
        press(mText.nu);
        form.clickButton(4);
        // Classes are sent counted from one, so bgWP[7] becomes 08 in the request.
        tap(form.bgWP[7]);
        Assert.NotNull(shown(mText.HAIR_STYLE[0][2]));
        Assert.Contains("Kuraisono", string.Concat(form.objRectTextInfo.Children.OfType<UIText>().Select(text => text.Text)));

        Wire.Receive("E4 84 00");
        press(mText.CREATE);
        // The name had 15 letters and is cut to 14. Gender 0 and hair 03 match HAIR_STYLE[0][2],
        // whose index counts from zero.
        sent("E4 84 'Fifteen_letter' 00 03 08");
        Assert.True(GameCanvas.instance.isStartGame);
        Wire.Receive("E4 84 00");
        Assert.False(GameCanvas.instance.isStartGame);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_proposed_name_swaps_with_the_field_and_typing_replaces_it(bool isFormLate)
    {
        // The names may arrive before or after the form opens, and both orders must end alike.
        if (!isFormLate) open(6);
        Wire.Receive("E1 1F 03 'Ann' 'Bo' 'Cy'");
        if (isFormLate) open(6);
        press("Cy");
        Assert.Equal("Cy", CreatePlayerScr.tfName.text);
        Assert.Equal(["Ann", "Bo"], form.objGoiY.Select(button => button.Children.OfType<UIText>().Single().Text));

        type("Di");
        // An empty list removes the proposals but must leave the typed name alone.
        form.onGoiY([]);
        Assert.Equal(("Di", null), (CreatePlayerScr.tfName.text, shown("Ann")));

        form.clickButton(1);
        open(6);
        Assert.Equal("Di", CreatePlayerScr.tfName.text);
    }

    [Fact]
    public void Back_ends_the_connection_and_keeps_the_chosen_class()
    {
        open(6);
        tap(form.bgWP[3]);
        form.clickButton(1);
        Assert.Equal((screen, false), (GameCanvas.currentScr, Session_ME.gI().connected));

        open(6);
        // sprBgIcon[1] marks the chosen class, which is still the one tapped on the first visit.
        Assert.Same(form.sprBgIcon[1], form.bgWP[3].Sprite);
    }

    [Fact]
    public void After_a_choice_Return_creates_with_the_letters_of_its_frame()
    {
        open(6);
        type("La");
        tap(form.bgWP[2]);
        // These letters arrive in the same frame as Return, so "La" and "nh" must be joined before
        // the request is made.
        Input.Typed.Append("nh");
        strike(Key.Return);
        sent("E4 84 'Lanh' 01 01 03");
    }

    // Return may still belong to the login, or only confirm the name.
    [Fact]
    public void Return_creates_no_character_before_a_class_is_chosen()
    {
        open(6);
        // This choice belongs to the first visit. After the form opens again, Return sends nothing
        // until a class is tapped anew.
        tap(form.bgWP[2]);
        form.clickButton(1);
        open(6);
        type("Lan");
        strike(Key.Return);
        sent();
        type("h");
        tap(form.bgWP[3]);
        strike(Key.Return);
        sent("E4 84 'Lanh' 01 01 04");
    }

    // The first Escape only closes the notice above the form.
    [Fact]
    public void Escape_goes_back_like_the_close_button()
    {
        open(6);
        type("Lan");
        frames(60);
        GameCanvas.startOKDlg("Taken");
        strike(Key.Escape);
        Assert.Equal<(object, string)>((form, "Lan"), (GameCanvas.currentScr, CreatePlayerScr.tfName.text));

        strike(Key.Escape);
        Assert.Equal((screen, false, null), (GameCanvas.currentScr, Session_ME.gI().connected, GameCanvas.currentDlg));
    }

    [Fact]
    public void Repeated_clicks_create_one_character_until_a_refusal()
    {
        open(6);
        type("Lan");
        UIObject create = (UIObject)shown(mText.CREATE).Parent;
        // A double click, a tap and Return all come before any answer. sent compares the whole
        // traffic, so a second request would fail the test.
        doubleClick(create);
        tap(create);
        strike(Key.Return);
        sent("E4 84 'Lan' 01 01 01");

        // The refusal frees the button, and the same request may go out again.
        Wire.Receive("E4 84 00");
        tap(create);
        sent("E4 84 'Lan' 01 01 01");

        // The reason comes just before the bare refusal, which must not replace or close the
        // notice.
        Wire.Receive("E6 'Taken'");
        Wire.Receive("E4 84 00");
        frames();
        Assert.Equal("Taken", GameCanvas.msgdlg.text);
        Assert.Same(GameCanvas.msgdlg, GameCanvas.currentDlg);
        strike(Key.Return);
        Assert.Null(GameCanvas.currentDlg);
    }

    // Pings are for the map: a server may ignore an earlier one.
    [Theory]
    [InlineData("E6 'Taken'")]
    [InlineData("E4 AA 'Taken'")]
    public void A_refusal_by_notice_alone_ends_the_wait_without_a_ping(string refusal)
    {
        int pings = 0;
        session.OnSend = request => pings += request.command == CmdMsg.PING ? 1 : 0;
        open(6);
        type("Lan");
        press(mText.CREATE);
        frames(50);
        Wire.Receive(refusal);
        // Runs a frame before it first reads isWaiting, then as many as the wait lasts.
        do frames(); while (UnderWay.isWaiting);
        Assert.Equal(("Taken", GameCanvas.msgdlg, 0), (GameCanvas.msgdlg.text, GameCanvas.currentDlg, pings));

        press(mText.ok);
        // Without this, sent would also find the first request.
        session.Sent.Clear();
        press(mText.CREATE);
        sent("E4 84 'Lan' 01 01 01");
    }
}
