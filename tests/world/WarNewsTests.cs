/*
 * Plays the end of a war to the client and checks when its result window opens, stays, returns or
 * is gone for good. Each test feeds server messages with receive, lets time pass with frames, and
 * then looks at GameCanvas.currentPop. A map change is played as MapIsLeft followed by MapArrival.
 * The hero starts on the war's map and on one side, which the constructor sets for each test.
 */
using Kessar.Engine;

namespace Kessar.Tests;

// The result of a war, which the server announces in a window.
public sealed class WarNewsTests : PlayingTest
{
    const int TicksASecond = 50, SunMoonMap = 130;

    public WarNewsTests() => (LoadMapgame.mapID, Me.tPk) = (SunMoonMap, Char.T_PHE_1);

    /// <summary>
    /// Won lacks its last byte, so one of the two reward bytes must be appended. RewardClaimed has
    /// no spaces because it is searched for in the session's plain hex text.
    /// </summary>
    const string Won = "E4 B0 'Your side has won.'", WithReward = "01", WithoutReward = "00", MapIsLeft = "F0", RewardClaimed = "E4B1";

    // The player has not noticed the end of the war. The server may move the hero home before the player pauses.
    [Theory]
    [InlineData(WithReward, false)]
    [InlineData(WithReward, true)]
    [InlineData(WithoutReward, false)]
    [InlineData(WithoutReward, true)]
    public void Attack_keys_neither_close_the_result_nor_claim_the_reward(string reward, bool isBroughtHome)
    {
        // The attack is already going on when the result arrives, and goes on after it and after
        // the map change.
        keepAttacking();
        receive($"{Won} {reward}");
        keepAttacking();
        if (isBroughtHome)
        {
            receive(MapIsLeft);
            receive(MapArrival);
            keepAttacking();
        }
        Assert.Null(GameCanvas.currentPop);
        // The window has been held back until now. It opens once the keys rest, and a single
        // Return after that must not close it or claim the reward.
        pause();
        Assert.IsType<AlertPopupQor>(GameCanvas.currentPop);
        strike(Key.Return);
        Assert.IsType<AlertPopupQor>(GameCanvas.currentPop);
        Assert.DoesNotContain(RewardClaimed, session.Bytes);

        void keepAttacking()
        {
            // The division is whole, 50 / 4 = 12, so the twelve presses are spread over 144
            // frames, almost three seconds.
            for (int press = 0; press < 12; press++)
            {
                strike(Key.Return);
                frames(TicksASecond / 4);
            }
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_result_waits_for_an_open_window_and_is_shown_once(bool isBroughtHome)
    {
        SettingPopupQor.gI().init();
        receive($"{Won} {WithoutReward}");
        frames(5 * TicksASecond);
        Assert.IsType<SettingPopupQor>(GameCanvas.currentPop);
        // The settings window goes away in one of two ways, by the map change or by endPopup, and
        // the result must follow in both.
        if (isBroughtHome)
        {
            receive(MapIsLeft);
            receive(MapArrival);
        }
        else GameCanvas.endPopup();
        frames(5 * TicksASecond);
        Assert.IsType<AlertPopupQor>(GameCanvas.currentPop);
        // This time the player closes the result, which settles it: five more seconds bring
        // nothing back.
        GameCanvas.endPopup();
        frames(5 * TicksASecond);
        Assert.Null(GameCanvas.currentPop);
    }

    [Fact]
    public void An_unread_result_returns_after_the_next_window()
    {
        receive($"{Won} {WithoutReward}");
        // One second on screen does not count as read, so the map change takes the window away but
        // not the news. It then queues behind the settings window.
        frames(TicksASecond);
        Assert.IsType<AlertPopupQor>(GameCanvas.currentPop);
        receive(MapIsLeft);
        receive(MapArrival);
        SettingPopupQor.gI().init();
        frames(5 * TicksASecond);
        Assert.IsType<SettingPopupQor>(GameCanvas.currentPop);
        GameCanvas.endPopup();
        frames(5 * TicksASecond);
        Assert.IsType<AlertPopupQor>(GameCanvas.currentPop);
    }

    // The result is shown there, and not again on the map after that.
    [Theory]
    [InlineData(0, true)]
    [InlineData(2, true)]
    [InlineData(6, false)]
    public void A_result_unread_before_a_map_change_is_shown_after_it(int seconds, bool isShownAgain)
    {
        receive($"{Won} {WithoutReward}");
        frames(seconds * TicksASecond);
        // The first round is the map after the war, the second the map after that. Six seconds on
        // screen before the change count as read, while none or two do not. The eight seconds of
        // the first round are long enough as well, so the second expects no window in any row.
        foreach (bool isShown in new[] { isShownAgain, false })
        {
            receive(MapIsLeft);
            receive(MapArrival);
            frames(8 * TicksASecond);
            Assert.Equal(isShown, GameCanvas.currentPop is AlertPopupQor);
        }
    }
}
