/*
 * Checks which window gets the keys and clicks when several are open, and which of them survive a
 * death, a journey or a new login. The constructor brings a hero onto the map. A test then lets a
 * window arrive, through Wire.Receive with a written-out message or through command with a line
 * that starts with a slash, strikes keys, and reads GameCanvas and Modal.top. Time matters here:
 * the same key may be refused just after a window arrives and accepted later, so the frames
 * between the strikes are part of the test.
 */
using Kessar.Engine;

namespace Kessar.Tests;

// Windows over the map and over each other, against the practice server.
public class ModalTests : SteppedGame
{
    const string Notice = "E6 'Welcome'";

    public ModalTests()
    {
        arrive("Mai");
        frames(30);
    }

    [Fact]
    public void A_dialog_borrows_the_chat_windows_keys_and_returns_them()
    {
        MapScr.gI().doShowListChatTab();
        InputField chat = MsgPopupQor.gI().tfChat.input;
        foreach (Key answer in new[] { Key.Return, Key.Escape })
        {
            pause();
            Wire.Receive(Notice);
            // A notice takes no key until it has been up for a while, so a second passes first.
            frames(FRAMES_A_SECOND);
            strike(answer);
            Assert.Null(GameCanvas.currentDlg);
        }
        write("half");
        GameCanvas.inputDlg.show("name", new CommandGame(), TFieldQor.INPUT_TYPE_ANY);
        // Goes to the dialog although the chat is still open beneath it. Once the dialog closes,
        // the chat goes on from "half".
        Input.Typed.Append("Lan");
        strike(Key.Return);
        Assert.Equal(("Lan", null), (GameCanvas.inputDlg.tfInput.text, GameCanvas.currentDlg));

        write(" a line");
        Assert.Equal("half a line", chat.Text);
    }

    [Fact]
    public void The_slide_in_menu_stops_the_hero_and_ends_with_the_map()
    {
        // The key stays down while the menu opens, so an unchanged x shows that the menu stops a
        // hero who is still told to walk.
        Input.Press(Key.D, true);
        frames(5);
        strike(Key.M);
        frames(15);
        float x = Me.x;
        strike(Key.Space, Key.A, Key.F1);
        frames(10);
        Assert.Equal((x, false, null), (Me.x, ChatTextFieldQor.gI().isShow, GameCanvas.currentPop));

        Input.Press(Key.D, false);
        Input.Press(Key.KeypadMultiply, true);
        frames();
        Assert.DoesNotContain(true, GameCanvas.kPress);
        Input.Press(Key.KeypadMultiply, false);

        // The keys struck above must not have closed the menu, or the check after the journey
        // would prove nothing.
        Assert.IsType<MenuLeftQor>(GameCanvas.menu);
        travel(2);
        Assert.Equal((null, null), (GameCanvas.menu, Modal.top));
    }

    [Fact]
    public void In_the_smallest_window_a_quick_second_click_counts()
    {
        begin(640, 480);
        arrive("Lan");
        frames(30);
        click(middle((UIObject)Map.objBg.Find("objMenu")));
        frames(20);
        // This click comes 20 frames after the one that opened the menu, and it must still choose
        // its entry.
        click(middle((UIObject)shown(mText.nameMenuLeft[4]).Parent));
        frames(10);
        Assert.IsType<MsgPopupQor>(GameCanvas.currentPop);
    }

    [Fact]
    public void A_menu_that_arrives_during_a_question_waits_beneath_it()
    {
        Wire.Receive(Notice);
        MenuQor.gI().startAt([new("one", 0), new("two", 0)], 0);
        press(mText.ok);
        Assert.Null(GameCanvas.currentDlg);
        Assert.Same(MenuQor.gI().objBg, Modal.top.root);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Death_closes_the_window_and_keeps_the_notice(bool isNoticeFirst)
    {
        SettingPopupQor.gI().init();
        // The notice arrives before the death or after it. In both orders it has to outlive the
        // settings window.
        if (isNoticeFirst) Wire.Receive(Notice);
        Me.HP = 0;
        Wire.Receive("E7 'You fell'");
        if (!isNoticeFirst) Wire.Receive(Notice);
        frames(20);
        Assert.Null(GameCanvas.currentPop);
        Assert.NotNull(shown("Welcome"));
    }

    // A question waits until the player reads it, and a notice stays long enough to be seen.
    [Theory]
    [InlineData("/trade", false)]
    [InlineData("/duel", false)]
    [InlineData("/wager 5000", false)]
    [InlineData("/clanwar", false)]
    [InlineData("/clanwar 5000", false)]
    [InlineData("/rename", false)]
    [InlineData("/ask", false)]
    [InlineData("/input", false)]
    [InlineData("/dialog", true)]
    [InlineData("/reward", true)]
    public void Attack_keys_answer_no_question_that_arrives_in_a_fight(string arriving, bool isNotice)
    {
        strike(Key.Return);
        pause();
        command(arriving);
        DialogGame asked = GameCanvas.currentDlg;
        Assert.NotNull(asked);
        for (int i = 0; i < 4; i++)
        {
            strike(Key.Return, Key.LeftArrow, Key.Return, Key.D, Key.UpArrow);
            Assert.Same(asked, GameCanvas.currentDlg);
            // Four rounds, half a second apart, show that a question does not give in with time. A
            // notice would, so its rounds follow without a wait.
            frames(isNotice ? 0 : FRAMES_A_SECOND / 2);
        }
        if (!isNotice) return;
        frames(FRAMES_A_SECOND);
        strike(Key.Return);
        Assert.Null(GameCanvas.currentDlg);
    }

    // A rating, menus, a single entry under a text, and an NPC's question.
    [Theory]
    [InlineData("E1 2F 'http://127.0.0.1/rate' 00", true)]
    [InlineData("22 '' 02 'Sell' 0001 'Mend' 0002")]
    [InlineData("22 'The gate is open' 01 'Go in' 0007")]
    [InlineData("3F 01 '' 'Sell' 'Mend'")]
    [InlineData("3F 01 'Well?' 'Yes' 'No'")]
    public void Attack_keys_choose_nothing_in_a_window_that_arrives(string arriving, bool leadsToPage = false)
    {
        strike(Key.Return);
        pause();
        // A single entry would run at once, but with a text above it a window opens and waits.
        Wire.Receive(arriving);
        Modal asked = Modal.top;
        Assert.NotNull(asked);
        for (int i = 0; i < 4; i++)
        {
            strike(Key.Return, Key.LeftArrow, Key.Return, Key.D, Key.UpArrow);
            Assert.Same(asked, Modal.top);
            frames(FRAMES_A_SECOND / 2);
        }
        // The down arrow is not among the keys struck above. It shows a deliberate choice, after
        // which Return counts.
        strike(Key.DownArrow, Key.Return);
        frames(5);
        Assert.NotSame(asked, Modal.top);
        Assert.Equal(leadsToPage, pages.Count == 1);
    }

    [Fact]
    public void Return_answers_an_NPC_at_once_but_not_another_player()
    {
        bool isChosen = false;
        MenuQor.gI().startAt([new("trade", new Call(() => isChosen = true)), new("talk", 0)], 0);
        strike(Key.Return, Key.Return);
        frames(5);
        Assert.True(isChosen);
        // With a choice just sent, the question that follows passes as its answer and takes Return
        // at once. The trade comes after a pause, unasked, and stays open.
        Service.gI().menuId(0);
        command("/ask");
        strike(Key.Return, Key.Return);
        Assert.Null(GameCanvas.currentDlg);
        pause();
        command("/trade");
        strike(Key.Return, Key.Return);
        Assert.NotNull(GameCanvas.currentDlg);
    }

    [Theory]
    [InlineData(0)] // the map does not arrive
    [InlineData(10)] // the map is there, and its last loading ticks run
    public void A_notice_during_loading_can_be_read_and_answered(int ticksLeft)
    {
        GameCanvas.setLoading(true);
        LoadMapgame.countLoad = ticksLeft;
        Wire.Receive(Notice);
        frames(80);
        // Loading has to be over in both cases, even when no map arrives to end it.
        Assert.False(GameCanvas.isLoading);
        Assert.NotNull(shown("Welcome"));
        strike(Key.Return);
        Assert.Null(shown("Welcome"));
    }

    [Fact]
    public void A_second_login_renews_the_banner_and_the_death_button()
    {
        GameCanvas.startTopDlg("first", 0, null);
        GameCanvas.doResetToLoginScr();
        Assert.Null(shown("first"));

        // Changed between the two logins, so the last check passes only if the second login renews
        // the caption.
        mText.lang = mText.L_TH;
        login("Mai");
        until(() => GameCanvas.currentScr is MapScr && !GameCanvas.isLoading, "the town");
        GameCanvas.startTopDlg("second", 0, null);
        Assert.True(shown("second").IsDrawnAfter(MapScr.gI().objBg));
        Assert.Equal(mText.dead[0], MapScr.gI().cmdDead.caption);
    }

    [Fact]
    public void The_music_button_switches_the_music_off_and_on_again()
    {
        SettingPopupQor window = SettingPopupQor.gI();
        window.init();
        // The first tap must switch the music off, so the test relies on music that plays from the
        // start.
        foreach (bool isOn in new[] { false, true })
        {
            tap(window.textIcon[1].text);
            frames(60);
            Assert.Equal(isOn, MySound.audioMusic[MySound.indexMusicPLaying].Playing);
        }
    }

    [Fact]
    public void Tags_in_a_players_line_are_shown_as_text()
    {
        const string forged = "hi|<color=#C8372D>Admin</color>\nx";
        ChatManagerQor chat = ChatManagerQor.gI();
        int before = chat.chatTabs[ChatManagerQor.TAB_WORLD].contents.Count;
        Wire.Receive($"EB 'Lan' '{forged}'");
        frames(2);

        UIText marquee = PopupTopInfo.text.text;
        // The same line with rich text off serves as the measure. If the marquee obeyed the tag,
        // it would be narrower.
        UIText asWritten = new(null, "plain") { Text = "Lan: " + forged.Replace('\n', ' '), RichText = false, Font = marquee.Font, FontSize = marquee.FontSize };
        Assert.Equal(asWritten.PreferredWidth, marquee.PreferredWidth);

        List<string> lines = chat.chatTabs[ChatManagerQor.TAB_WORLD].contents;
        Assert.Equal(before + 2, lines.Count);
        Wire.Receive($"EB 'Lan' '<3{string.Concat(Enumerable.Repeat(" love", 30))}'");
        // The forged line added 2 rows, so this one must add at least 4. Its 152 characters begin
        // with a "<" that opens no tag and must not stop the wrapping.
        Assert.True(lines.Count > before + 5);
    }
}
