using Kessar.Engine;

namespace Kessar.Tests;

// What comes by itself while the player is at something. Lan (10) stands beside him.
public sealed class HandsTests : PeopleListTest
{
    const string Trade = "2B 0000000A", Bet = "63 0000000A 000F4240 02", Duel = "41 0000000A";
    const string Restart = "E6 'Restart in five minutes'", Question = "6B 07 'Ready?'", Quiz = "5C 'Capital?' 0007", Reward = "E1 0E 'Won' 01 01 FFFF 0000000000001388";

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

    static bool IsAskedAbove => TopRequestDialog.gI().request != null;

    [Theory]
    [MemberData(nameof(Deeds))]
    public void Busy_hands_are_left_alone_until_he_pauses(string deed)
    {
        foreach (string coming in questions)
        {
            deeds[deed](this);
            receive(coming);
            frames(50);
            Assert.Null(GameCanvas.currentDlg);
            pause();
            Assert.True(GameCanvas.currentDlg != null || IsAskedAbove, coming);

            GameCanvas.endDlg();
            RewardDialog.me?.close();
            TopRequestDialog.gI().close();
            GameCanvas.closeMenu();
        }
    }

    [Fact]
    public void Idle_hands_are_asked_at_once()
    {
        foreach (string coming in questions)
        {
            receive(coming);
            Assert.NotNull(GameCanvas.currentDlg);
            GameCanvas.endDlg();
            RewardDialog.me?.close();
        }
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
        Assert.Null(GameCanvas.currentDlg);
    }

    // He goes on for longer than a request waits; the trade's lapses after 30 seconds.
    [Fact]
    public void Whoever_is_at_a_window_sees_at_once_that_somebody_waits()
    {
        OpenSocial(TeamListPopupQor.TAB_FRIENDS);
        Assert.False(IsSignShown());
        receive(Trade);
        for (int i = 0; i < 20; i++)
        {
            tap((UIObject)GameCanvas.currentPop.objBg.Find("tab " + (i % 2)));
            frames(20);
            Assert.Equal((null, true), (GameCanvas.currentDlg, IsSignShown()));
        }
        pause();
        Assert.Equal(("Lan", false), (GameCanvas.requestAsked?.name, IsSignShown()));

        static bool IsSignShown() => GameCanvas.currentPop.modal.root.Find("asker") is { Active: true };
    }

    // No ping tells when the server has done with it.
    [Fact]
    public void A_refusal_is_told_as_ever()
    {
        OpenSocial(TeamListPopupQor.TAB_FRIENDS);
        Service.gI().createParty();
        receive("E6 'Not on this map'");
        Assert.Equal("Not on this map", GameCanvas.msgdlg.text);
        Assert.Same(GameCanvas.msgdlg, GameCanvas.currentDlg);
    }
}
