using Kessar.Engine;

namespace Kessar.Tests;

// The making of a character.
public class CreationTests : LoginTest
{
    static CreatePlayerScr form => CreatePlayerScr.gI();

    static void open(int tick)
    {
        GameCanvas.gameTick = tick;
        Wire.Receive("E4 84");
    }

    [Fact]
    public void The_queue_before_the_game_ends_with_the_form()
    {
        Wire.Receive("DE 0000000A");
        open(6);
        Assert.Null(GameCanvas.currentDlg);
    }

    [Theory]
    [InlineData(6, "01 01")]
    [InlineData(7, "00 02")]
    public void The_moment_decides_the_first_look(int tick, string genderAndHair)
    {
        open(tick);
        type("Lan");
        press(mText.CREATE);
        sent($"E4 84 'Lan' {genderAndHair} 01");
    }

    [Fact]
    public void What_is_chosen_is_shown_and_sent_and_outlasts_a_refusal()
    {
        open(6);
        type("Fifteen_letters");
        press(mText.nu);
        form.clickButton(4);
        tap(form.bgWP[7]);
        Assert.NotNull(shown(mText.HAIR_STYLE[0][2]));
        Assert.Contains("Kuraisono", string.Concat(form.objRectTextInfo.Children.OfType<UIText>().Select(text => text.Text)));

        Wire.Receive("E4 84 00");
        press(mText.CREATE);
        sent("E4 84 'Fifteen_letter' 00 03 08");
        Assert.True(GameCanvas.instance.isStartGame);
        Wire.Receive("E4 84 00");
        Assert.False(GameCanvas.instance.isStartGame);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_proposed_name_changes_places_with_the_one_in_the_field_and_typing_replaces_it(bool isFormLate)
    {
        if (!isFormLate) open(6);
        Wire.Receive("E1 1F 03 'Ann' 'Bo' 'Cy'");
        if (isFormLate) open(6);
        press("Cy");
        Assert.Equal("Cy", CreatePlayerScr.tfName.text);
        Assert.Equal(["Ann", "Bo"], form.objGoiY.Select(button => button.Children.OfType<UIText>().Single().Text));

        type("Di");
        form.onGoiY([]);
        Assert.Equal(("Di", null), (CreatePlayerScr.tfName.text, shown("Ann")));

        form.clickButton(1);
        open(6);
        Assert.Equal("Di", CreatePlayerScr.tfName.text);
    }

    [Fact]
    public void Back_ends_the_connection_and_the_class_waits_for_the_return()
    {
        open(6);
        tap(form.bgWP[3]);
        form.clickButton(1);
        Assert.Equal((screen, false), (GameCanvas.currentScr, Session_ME.gI().connected));

        open(6);
        Assert.Same(form.sprBgIcon[1], form.bgWP[3].Sprite);
    }

    [Fact]
    public void The_name_keeps_the_keys_and_return_creates_with_the_letters_of_its_own_frame()
    {
        open(6);
        type("La");
        tap(form.bgWP[2]);
        Input.Typed.Append("nh");
        strike(Key.Return);
        sent("E4 84 'Lanh' 01 01 03");
    }

    // He has struck Return while he logged in, or confirms the name that he has typed.
    [Fact]
    public void Return_creates_nobody_before_a_class_is_chosen_in_this_form()
    {
        open(6);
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

    // The first one only closes what lies over the form.
    [Fact]
    public void Escape_goes_back_as_the_close_button_does()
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
    public void Three_clicks_create_one_character_and_a_refusal_lets_the_player_try_again()
    {
        open(6);
        type("Lan");
        UIObject create = (UIObject)shown(mText.CREATE).Parent;
        doubleClick(create);
        tap(create);
        strike(Key.Return);
        sent("E4 84 'Lan' 01 01 01");

        Wire.Receive("E4 84 00");
        tap(create);
        sent("E4 84 'Lan' 01 01 01");

        Wire.Receive("E6 'Taken'");
        Wire.Receive("E4 84 00");
        frames();
        Assert.Equal("Taken", GameCanvas.msgdlg.text);
        Assert.Same(GameCanvas.msgdlg, GameCanvas.currentDlg);
    }

    // Pings are for the map: a server may pass over one that comes before.
    [Theory]
    [InlineData("E6 'Taken'")]
    [InlineData("E4 AA 'Taken'")]
    public void A_refusal_in_words_alone_is_read_and_heard_without_a_ping(string refusal)
    {
        int pings = 0;
        session.OnSend = request => pings += request.command == CmdMsg.PING ? 1 : 0;
        open(6);
        type("Lan");
        press(mText.CREATE);
        frames(50);
        Wire.Receive(refusal);
        do frames(); while (UnderWay.isWaiting);
        Assert.Equal(("Taken", GameCanvas.msgdlg, 0), (GameCanvas.msgdlg.text, GameCanvas.currentDlg, pings));

        press(mText.ok);
        session.Sent.Clear();
        press(mText.CREATE);
        sent("E4 84 'Lan' 01 01 01");
    }
}
