/*
 * Sends made-up reward messages to the client and checks how the reward dialog uncovers, queues
 * and divides them. Present builds the message, frames() moves the dialog on, and Uncovered counts
 * the rewards visible so far.
 */
using Kessar.Engine;

namespace Kessar.Tests;

public class RevealTests : PlayingTest
{
    const string Silver = "01 FFFF 0000000000001388", Badge = "06 0003 0000000000000001";

    public RevealTests() => until(() => !GameCanvas.isLoading, "the map");

    static int Uncovered => RewardDialog.gI().objBg.Children.Count(o => o.Name == "reward" && o.Active);

    /// <summary>
    /// The number of rewards goes before them as one byte in hexadecimal, so 24 rewards are
    /// announced as 18.
    /// </summary>
    static void Present(string title, params string[] rewards) => receive($"E1 0E '{title}' {rewards.Length:X2} {string.Join(' ', rewards)}");

    [Fact]
    public void Rewards_are_uncovered_in_turn()
    {
        Present("A", Silver, Badge, Silver, Silver);
        // The steps add up: nothing at frame 4, the first reward at 5, still one at 19, the second
        // at 20. Rewards thus come 15 frames apart.
        foreach ((int steps, int uncovered) in new[] { (4, 0), (1, 1), (14, 1), (1, 2) })
        {
            frames(steps);
            Assert.Equal(uncovered, Uncovered);
        }
    }

    [Fact]
    public void Each_of_six_rewards_is_uncovered_with_a_chime()
    {
        using Listener listener = new();
        Present("A", [.. Enumerable.Repeat(Silver, 6)]);
        // The sixth reward is due at frame 5 + 5 * 15 = 80, so 100 frames are enough.
        frames(100);
        Assert.Equal((6, 6), (Uncovered, listener.heard.Count));
    }

    [Fact]
    public void Reward_sets_wait_for_the_map_and_end_with_the_session()
    {
        GameCanvas.setLoading(true);
        foreach (string title in new[] { "A", "B", "C" }) Present(title, Silver);
        Assert.Null(shown("A"));

        GameCanvas.setLoading(false);
        frames();
        Assert.Equal(10, RewardDialog.gI().count);
        GameCanvas.startOKDlg("Meanwhile");
        GameCanvas.endDlg();
        frames(10);
        Assert.Equal((true, 1), (shown("A") != null, Uncovered));

        // Sets B and C are still waiting here and must not open after the session has ended.
        GameCanvas.doResetToLoginScr();
        frames();
        Assert.Null(Stage.Find("RewardDlg"));
    }

    [Fact]
    public void More_rewards_than_fit_the_screen_come_as_further_sets()
    {
        Present("A", [.. Enumerable.Repeat(Silver, 24)]);
        int seen = 0;
        while (GameCanvas.currentDlg is RewardDialog dialog)
        {
            Assert.True(((UIObject)Stage.Find("RewardDlg")).Width <= Engine.Screen.Width);
            seen += dialog.objBg.Children.Count(o => o.Name == "reward");
            dialog.close();
            frames();
        }
        Assert.Equal(24, seen);
    }
}
