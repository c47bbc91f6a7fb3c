/*
 * Feeds messages of the server to a client whose player is busy, and checks whether they open,
 * wait or are told elsewhere. A test makes the hands busy with an entry of deeds or a call of its
 * own, passes a message to receive and looks at the places where it may show:
 * GameCanvas.currentDlg, the top edge, the sign in an open window, or the menu and pop-up. Fifty
 * frames are too short to count as a pause; pause() is long enough, and what has waited may then
 * open.
 */
using Kessar.Engine;

namespace Kessar.Tests;

// What comes by itself while the player is at something. Lan (10) stands beside him.
public sealed class HandsTests : PeopleListTest
{
    /// <summary>
    /// Messages are written in hex with their texts in quotes, as receive takes them. 0000000A is
    /// 10, Lan's number.
    /// </summary>
    const string Trade = "2B 0000000A", Bet = "63 0000000A 000F4240 02", Duel = "41 0000000A";
    const string Restart = "E6 'Restart in five minutes'", Question = "6B 07 'Ready?'", Quiz = "5C 'Capital?' 0007", Reward = "E1 0E 'Won' 01 01 FFFF 0000000000001388";
    const string Menu = "22 '' 02 'Sell' 0001 'Mend' 0002";

    const short Village = 1, Field = 2;

    /// <summary>
    /// The entries are static and shared, so they are given the running test, whose helpers they
    /// need. The theories pass only the key, which also names the case.
    /// </summary>
    static readonly Dictionary<string, Action<HandsTests>> deeds = new()
    {
        ["a click in a window"] = test => test.OpenSocial(TeamListPopupQor.TAB_FRIENDS),
        ["a key in a menu"] = test =>
        {
            MenuQor.gI().startAt([new("one", 0), new("two", 0)], 0);
            test.strike(Key.DownArrow);
        },
        ["a letter"] = test =>
        {
            test.strike(Key.Space);
            test.write("a");
        },
        ["a blow"] = _ => new MapScr.IActionButIcon(MapScr.gI(), MapScr.BUT_FIGHT).performAction(),
    };

    static readonly string[] questions = [Trade, Bet, Duel, Question, Quiz, Reward];

    public static TheoryData<string> Deeds => [.. deeds.Keys];

    /// <summary>
    /// Needs an open window, as currentPop is read without a check. A window without an "asker"
    /// counts as showing no sign.
    /// </summary>
    static bool IsSignShown => GameCanvas.currentPop.modal.root.Find("asker") is { Active: true };

    static bool IsAskedAbove => TopRequestDialog.gI().request != null;

    [Theory]
    [MemberData(nameof(Deeds))]
    public void Busy_hands_are_left_alone_until_he_pauses(string deed)
    {
        foreach (string coming in questions)
        {
            deeds[deed](this);
            receive(coming);
            // Nothing may open in these frames, though the deed is over. The deed is done again
            // for every message, because the pause below leaves the hands idle.
            frames(50);
            Assert.Null(GameCanvas.currentDlg);
            pause();
            Assert.True(GameCanvas.currentDlg != null || IsAskedAbove, coming);

            // The question may have ended in any of these places, and one left open would spoil
            // the next round.
            GameCanvas.endDlg();
            RewardDialog.me?.close();
            TopRequestDialog.gI().close();
            GameCanvas.closeMenu();
        }
    }

    // A menu, a question with its answers, a rating, the opening, and an offer.
    [Theory]
    [InlineData("a click in a window")]
    [InlineData("a letter")]
    [InlineData("a blow")]
    public void No_window_of_the_servers_comes_between_busy_hands_and_what_they_are_at(string deed)
    {
        string[] windows =
            [Menu, "22 'The gate is open' 01 'Go in' 0007", "E1 2F 'link' 00", "E4 9A", "E4 96 01 02 'Gold' 00 'shop' 01 02"];
        foreach (string coming in windows)
        {
            deeds[deed](this);
            (PopupQor, MyMenuQor) before = open();
            receive(coming);
            frames(50);
            // Menus and pop-ups are kept apart, so both are compared: the same two objects must
            // still be there.
            Assert.Equal(before, open());
            pause();
            Assert.NotEqual(before, open());

            GameCanvas.endPopup();
            GameCanvas.closeMenu();
            ChatTextFieldQor.gI().close();
        }

        static (PopupQor, MyMenuQor) open() => (GameCanvas.currentPop, GameCanvas.menu);
    }

    // Frames after which a message belongs to no answer that came before.
    const int TOGETHER = 6;

    static readonly Dictionary<string, Action<Service>> choices = new()
    {
        ["an entry"] = service => service.menuId(1),
        ["an NPC's entry"] = service => service.menu(1, 1, 0),
        ["a thing"] = service => service.useItem(1),
        ["a yes"] = service => service.sendUIConfirmID(1),
    };

    // The server takes its time for the menu. Others have walked meanwhile.
    [Theory]
    [InlineData("an entry", 5)]
    [InlineData("an entry", 50)]
    [InlineData("an NPC's entry", 50)]
    [InlineData("a thing", 50)]
    [InlineData("a yes", 50)]
    public void A_menu_that_he_has_chosen_opens_at_once_and_the_next_one_waits(string choice, int ticks)
    {
        OpenSocial(TeamListPopupQor.TAB_FRIENDS);
        session.IsSlow = true;
        choices[choice](Service.gI());
        // Lan's step arrives between the request and the menu. It must not pass for the answer, or
        // the menu would wait as an unrequested one.
        receive("01 0000000A 0010 0010");
        frames(ticks);
        receive(Menu);
        seeWaitEnd();
        frames();
        MyMenuQor chosen = GameCanvas.menu;
        Assert.NotNull(chosen);

        GameCanvas.closeMenu();
        // The first menu has used up the choice. After these frames an equal menu belongs to no
        // request, and as the hands are still busy it must wait.
        frames(TOGETHER);
        receive(Menu);
        Assert.Null(GameCanvas.menu);
    }

    // Somebody sells a whole bag.
    [Fact]
    public void No_menu_comes_between_two_things_that_he_sorts()
    {
        OpenSocial(TeamListPopupQor.TAB_FRIENDS);
        Service.gI().bagSort();
        receive("E2 95");
        frames(TOGETHER);
        // The sort has had its reply, so this menu is not taken for its answer, although he has
        // only just clicked.
        receive(Menu);
        Assert.Null(GameCanvas.menu);
    }

    [Fact]
    public void Idle_hands_are_asked_at_once()
    {
        foreach (string coming in questions)
        {
            receive(coming);
            // No frame passes between the message and this check: with idle hands the dialog opens
            // while the message is handled.
            Assert.NotNull(GameCanvas.currentDlg);
            GameCanvas.endDlg();
            RewardDialog.me?.close();
        }
    }

    // Nobody may be there, while auto-play goes on or a stranger strikes him.
    [Theory]
    [InlineData("he is struck", false)]
    [InlineData("auto-play strikes somebody", false)]
    [InlineData("he strikes somebody", true)]
    [InlineData("he strikes somebody in a village", true)]
    public void Only_what_he_does_himself_keeps_a_notice_from_being_shown_until_it_is_read(string deed, bool isAtWork)
    {
        LoadMapgame.mapID = deed.Contains("village") ? Village : Field;
        // noteStroke is called for auto-play too, and only this flag tells its strokes from his
        // own. In the fourth case the flag is false and the map is Village, so the stroke counts
        // and the notice stays away.
        AutomaticPopupQor.isAuto = deed.StartsWith("auto-play");
        if (deed == "he is struck") receive("3D 0000000A 00 0001 00000001");
        else Char.itMe().noteStroke(Other);
        receive(Restart);
        Assert.Equal(!isAtWork, GameCanvas.currentDlg != null);
    }

    [Fact]
    public void Whoever_flees_is_stopped_by_no_notice()
    {
        Input.Press(Key.RightArrow, true);
        frames(5);
        receive("3D 0000000A 00 0001 00000001");
        receive(Restart);
        // The key is still down, so he is busy although he is being struck. The text must be on
        // the screen all the same, without a dialog to close.
        frames(2);
        Assert.Null(GameCanvas.currentDlg);
        Assert.NotNull(shown("Restart in five minutes"));
        Input.Press(Key.RightArrow, false);
    }

    [Fact]
    public void Whoever_runs_is_asked_at_the_top_edge()
    {
        foreach (string coming in new[] { Trade, Duel, Bet })
        {
            Input.Press(Key.RightArrow, true);
            frames(5);
            receive(coming);
            Assert.Equal((null, true), (GameCanvas.currentDlg, IsAskedAbove));
            Input.Press(Key.RightArrow, false);
            TopRequestDialog.gI().close();
        }
    }

    // He may just have come into the game.
    [Theory, InlineData(false), InlineData(true)]
    public void Whoever_closes_one_notice_reads_the_next_as_well(bool isByKey)
    {
        Surface.isPlaying = false;
        receive("E6 'One'");
        receive("E6 'Two'");
        if (isByKey) strike(Key.Return);
        else press(mText.ok);
        // Closing a notice is input as well, but it must not count as being busy: the second one
        // follows within two frames, without a pause.
        frames(2);
        Assert.Equal("Two", (GameCanvas.currentDlg as YesNoDialog)?.text);
    }

    [Fact]
    public void The_dead_see_at_once_what_they_have_claimed()
    {
        Char.itMe().HP = 0;
        frames(2);
        // Makes the hands busy. Without this the test would prove nothing, since idle hands are
        // shown a reward at once anyway.
        Hands.use();
        Service.gI().rewardPB();
        receive(Reward);
        session.Answer();
        frames(2);
        Assert.IsType<RewardDialog>(GameCanvas.currentDlg);
    }

    // He reads it there, and has nothing to close.
    [Theory]
    [InlineData("a click in a window")]
    [InlineData("a letter")]
    [InlineData("a blow")]
    public void What_cannot_wait_is_told_at_the_top_edge(string deed)
    {
        deeds[deed](this);
        receive(Restart);
        frames(2);
        Assert.NotNull(shown("Restart in five minutes"));
        pause();
        // Having been told at the top edge, the notice must not come again as a dialog.
        Assert.Null(GameCanvas.currentDlg);
    }

    // The answer may be due soon, and he may go on for minutes.
    [Theory]
    [InlineData("a click in a window", Question)]
    [InlineData("a key in a menu", Question)]
    [InlineData("a letter", Question)]
    [InlineData("a blow", Question)]
    [InlineData("a blow", "22 'Ready?' 02 'Yes' 0001 'No' 0002")]
    public void What_the_server_is_about_to_ask_is_told_ahead(string deed, string coming)
    {
        deeds[deed](this);
        receive(coming);
        frames(2);
        Assert.Null(GameCanvas.currentDlg);
        Assert.NotNull(shown("Ready?"));
    }

    [Fact]
    public void Whoever_writes_a_long_line_is_asked_above_it()
    {
        strike(Key.Space);
        write("a");
        receive(Trade);
        Assert.True(IsAskedAbove);
        Assert.True(ChatTextFieldQor.gI().isShow);
    }

    [Theory]
    [InlineData("a letter", Trade)]
    [InlineData("a letter", Duel)]
    [InlineData("a blow", Trade)]
    [InlineData("a blow", Bet)]
    public void Whoever_opens_a_window_above_a_question_is_asked_when_he_pauses(string deed, string coming)
    {
        deeds[deed](this);
        receive(coming);
        Assert.True(IsAskedAbove);
        ChatTextFieldQor.gI().close();
        OpenSocial(TeamListPopupQor.TAB_FRIENDS);
        frames(50);
        // The window has taken the question from the top edge, where it now shows only as a sign,
        // and nobody is asked yet. The pause then opens it as a dialog, and the top edge is empty.
        Assert.Equal((null, true), (GameCanvas.requestAsked, IsSignShown));
        pause();
        Assert.Equal(("Lan", false), (GameCanvas.requestAsked?.name, IsAskedAbove));
    }

    // He clicks an NPC on the map: his next click is for what the menu offers.
    [Fact]
    public void Whoever_has_just_opened_a_menu_is_not_asked_in_its_place()
    {
        Char.itMe().noteBlow();
        receive(Trade);
        pause();
        // In a fight the pause alone leaves the question at the top edge. Once a menu is open it
        // takes a further pause, counted from the opening, to bring up the dialog.
        Assert.True(IsAskedAbove);
        MenuQor.gI().startAt([new("one", 0), new("two", 0)], 0);
        frames(50);
        Assert.Null(GameCanvas.currentDlg);
        pause();
        Assert.Equal("Lan", GameCanvas.requestAsked?.name);
    }

    // He goes on at once, and his next "Yes" would be for somebody else.
    [Theory, InlineData(true), InlineData(false)]
    public void Whoever_has_just_said_no_to_a_question_of_his_own_is_asked_after_a_pause(bool isByKey)
    {
        OpenSocial(TeamListPopupQor.TAB_FRIENDS);
        Prompt.confirm("Sell it?", () => { });
        pause();
        // Comes while his own question is still open. The "No" that closes it starts the pause
        // anew, by key and by click alike.
        receive(Bet);
        if (isByKey) strike(Key.Escape);
        else press(mText.khong);
        frames(50);
        Assert.Null(GameCanvas.currentDlg);
        pause();
        Assert.Equal("Lan", GameCanvas.requestAsked?.name);
    }

    // By a click on the map: nothing else tells that he is at work.
    [Theory]
    [InlineData(Trade)]
    [InlineData(Bet)]
    [InlineData(Question)]
    public void No_question_opens_over_a_menu_that_he_has_just_opened(string coming)
    {
        // startAt itself must count as use of the hands, since no key or click is simulated here.
        MenuQor.gI().startAt([new("one", 0), new("two", 0)], 0);
        receive(coming);
        frames(50);
        Assert.Null(GameCanvas.currentDlg);
        pause();
        Assert.NotNull(GameCanvas.currentDlg);
    }

    // The server may have refused the last one in words.
    [Fact]
    public void No_menu_takes_the_letters_of_his_next_line()
    {
        Service.gI().chat("hello");
        strike(Key.Space);
        write("a");
        // The chat line could have asked for this menu, but he is already writing again. The
        // second letter must still reach the text field.
        receive(Menu);
        write("b");
        Assert.Equal((null, "ab"), (GameCanvas.menu, ChatTextFieldQor.gI().tfChat.input.Display.Text));
    }

    // The loading screen covers it as a window would.
    [Fact]
    public void What_is_asked_above_ends_with_the_map()
    {
        deeds["a blow"](this);
        receive(Duel);
        receive("F0");
        pause();
        receive(MapArrival);
        pause();
        // The question is dropped, not put off: even a pause on the new map does not bring it
        // back.
        Assert.Equal((null, false), (GameCanvas.requestAsked, IsAskedAbove));
    }

    // A trade waits for 30 seconds.
    [Theory]
    [InlineData(10, true)]
    [InlineData(35, false)]
    public void Whoever_is_at_a_window_sees_while_somebody_waits(int seconds, bool isStillOpen)
    {
        OpenSocial(TeamListPopupQor.TAB_FRIENDS);
        Assert.False(IsSignShown);
        receive(Trade);
        frames();
        Assert.True(IsSignShown);
        for (int i = 0; i < seconds; i++)
        {
            // Going back and forth between two tabs keeps the hands busy; with the 48 frames it
            // makes about a second. After 10 rounds the trade is still on and the pause opens it,
            // after 35 its 30 seconds are over and nothing is left to ask.
            tap((UIObject)GameCanvas.currentPop.objBg.Find("tab " + (i % 2)));
            frames(48);
            Assert.Null(GameCanvas.currentDlg);
        }
        Assert.Equal(isStillOpen, IsSignShown);
        pause();
        Assert.Equal((isStillOpen, false), (GameCanvas.requestAsked?.name == "Lan", IsSignShown));
    }

    static readonly Dictionary<string, Action<Service>> decisions = new()
    {
        ["a party"] = service => service.createParty(),
        ["a revival"] = service => service.wakeUpFromDead(),
        ["a match"] = service => service.acceptInviteDun(10),
        ["a skill"] = service => service.upSkill(1, 1),
        ["a chat line"] = service => service.chat("/help"),
        ["an NPC"] = service => service.openMenu(1),
    };

    public static TheoryData<string> Decisions => [.. decisions.Keys];

    [Theory]
    [MemberData(nameof(Decisions))]
    public void A_refusal_is_told_as_ever(string decision)
    {
        OpenSocial(TeamListPopupQor.TAB_FRIENDS);
        session.IsSlow = true;
        decisions[decision](Service.gI());
        frames(10);
        receive("E6 'Not on this map'");
        Assert.Equal("Not on this map", GameCanvas.msgdlg.text);
        // The player is busy in a window, yet the text opens as a dialog, because it arrives as
        // the answer to his own request.
        Assert.Same(GameCanvas.msgdlg, GameCanvas.currentDlg);
    }
}
