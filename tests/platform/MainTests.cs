/*
 * Feeds touches and keys to Input, steps the game and looks at what arrives: finger positions in
 * GameCanvas.px and py, codes at the current screen, held keys in kHold and messages in the
 * session. A test puts its own screen in place first, without dialog or popup, where it wants to
 * see the keys. The last test moves the clock itself, one step at a time.
 */
using Kessar.Engine;

namespace Kessar.Tests;

// How the entry behaviour handles fingers, keys and time.
public class MainTests : StartedTest
{
    sealed class KeyScreen : mScreen
    {
        public readonly List<int> keys = [];

        public override void keyPress(int keyCode) => keys.Add(keyCode);
    }

    void touch(int finger, TouchPhase phase, int x, int y = 0)
    {
        Input.Touch(finger, phase, new(x, y));
        frames();
    }

    [Fact]
    public void A_finger_keeps_its_index_when_the_other_is_lifted()
    {
        touch(0, TouchPhase.Began, 12);
        touch(1, TouchPhase.Began, 100, 720);
        // Positions are divided by 2.5 and cut to whole numbers, so 12 becomes 4 and 100 becomes
        // 40. Touches count y from the bottom and the game from the top: 0 becomes 288 and 720
        // becomes 0.
        Assert.Equal((4, 288, 40, 0), (GameCanvas.px[0], GameCanvas.py[0], GameCanvas.px[1], GameCanvas.py[1]));

        touch(0, TouchPhase.Ended, 12);
        touch(1, TouchPhase.Moved, 200);
        Assert.Equal((4, 80), (GameCanvas.px[0], GameCanvas.px[1]));

        touch(1, TouchPhase.Ended, 200);
        touch(1, TouchPhase.Began, 50);
        touch(1, TouchPhase.Ended, 50);
        // With both fingers gone, finger 1 gets index 0 when it comes back, and px[1] keeps its
        // last value of 80.
        Assert.Equal((20, 80), (GameCanvas.px[0], GameCanvas.px[1]));
    }

    [Theory]
    [InlineData("I", false, (int)'i')]
    [InlineData("I", true, (int)'I')]
    [InlineData("Alpha8", true, (int)'*')]
    [InlineData("UpArrow", true, -1)]
    [InlineData("Tab", false)]
    public void Keys_reach_the_screen_as_codes(string name, bool isShift, params int[] codes)
    {
        Key key = Enum.Parse<Key>(name);
        KeyScreen screen = new();
        (GameCanvas.currentScr, GameCanvas.currentDlg, GameCanvas.currentPop) = (screen, null, null);
        Input.Shift = isShift;
        Input.Press(key, down: true);
        // Down and up arrive before the same frame, and the tap must still give its code, once.
        // Tab gives none.
        Input.Press(key, down: false);
        Input.Shift = false;
        frames();
        Assert.Equal(codes, screen.keys);
    }

    [Fact]
    public void A_key_is_released_even_if_Shift_has_changed()
    {
        (GameCanvas.currentScr, GameCanvas.currentDlg, GameCanvas.currentPop) = (new KeyScreen(), null, null);
        Input.Press(Key.D, down: true);
        frames();
        Assert.True(GameCanvas.kHold[GameCanvas.RIGHT]);

        Input.Shift = true;
        // The key comes up under another Shift state than it went down with, yet it must clear the
        // same entry of kHold.
        Input.Press(Key.D, down: false);
        Input.Shift = false;
        frames();
        Assert.False(GameCanvas.kHold[GameCanvas.RIGHT]);
    }

    [Fact]
    public void The_speed_is_reported_after_16_windows_and_then_every_15()
    {
        List<int> windows = [];
        int window = 1;
        (GameCanvas.currentScr, GameMidlet.gameCanvas) = (MapScr.gI(), null);
        // 47 times 50 steps of 20 ms make 47 seconds, enough to reach window 46.
        for (int step = 0; step < 47 * 50; step++)
        {
            // Reports are off from window 20 to 40, so the one due in window 31 is missing and the
            // next comes in 46: the count goes on meanwhile.
            GameCanvas.isFPS = window is < 20 or > 40;
            session.Sent.Clear();
            now += 20;
            GameLoop.Step();
            if (Main.main.countFixUpdate == 1) window++;
            if (session.Sent.Count == 0) continue;
            windows.Add(window);
            Assert.StartsWith("580032", session.Bytes);
        }
        Assert.Equal([16, 46], windows);
    }
}
