/*
 * Checks how keys and touches become the flags that the game reads: kPress for a stroke and kHold
 * for a key that is down, both indexed by slot. The tests feed events to Input or to the canvas,
 * let frames run where keys are involved, and then read these static arrays. Screen, Popup and
 * Dialog objects that write to log show which window received a key.
 */
using Kessar.Engine;

namespace Kessar.Tests;

public class InputTests : ShellTest
{
    /// <summary>
    /// A slot of -1 means that the key has none, because Array.IndexOf returns -1 when no flag is
    /// set; the test then stops before using it as an index. After the release, kPress is set for
    /// Alpha2, Alpha5 and Alpha6 but not for the others.
    /// </summary>
    [Theory]
    [InlineData(Key.Alpha0, 0, false)]
    [InlineData(Key.Alpha2, 30, true)]
    [InlineData(Key.Alpha5, 32, true)]
    [InlineData(Key.Alpha6, 14, true)]
    [InlineData(Key.W, 2, false)]
    [InlineData(Key.W, 2, false, true)]
    [InlineData(Key.UpArrow, 2, false)]
    [InlineData(Key.RightArrow, 6, false)]
    [InlineData(Key.Return, 5, false)]
    [InlineData(Key.F1, 12, false)]
    [InlineData(Key.KeypadMultiply, 10, false)]
    [InlineData(Key.Alpha8, -1, false)]
    public void Keys_have_their_slots(Key key, int slot, bool isPressedAgain, bool isShift = false)
    {
        Input.Shift = isShift;
        GameCanvas.currentScr = new Screen(log);
        press(key, true);
        Assert.Equal(slot, Array.IndexOf(GameCanvas.kPress, true));
        Assert.Equal(slot, Array.IndexOf(GameCanvas.kHold, true));
        if (slot < 0) return;

        Assert.True(GameCanvas.isKeyPressed(slot));
        press(key, false);
        Assert.False(GameCanvas.kHold[slot]);
        Assert.Equal(isPressedAgain, GameCanvas.kPress[slot]);
    }

    /// <summary>
    /// Sends one half of a stroke and runs the frames that handle it, so the flags can be read
    /// right after the call.
    /// </summary>
    void press(Key key, bool isDown)
    {
        Input.Press(key, isDown);
        frames();
    }

    [Fact]
    public void Keys_typed_into_a_text_field_are_no_commands()
    {
        GameCanvas.currentScr = new Screen(log);
        TFieldQor field = new() { width = 100, height = 20 };
        field.createUI(GameCanvas.objPopup, 0, 0);
        field.input.Activate();

        foreach (Key key in new[] { Key.KeypadMultiply, Key.Alpha5, Key.W, Key.Alpha0 }) press(key, true);
        Assert.DoesNotContain(true, GameCanvas.kPress);
        // Left and F2 still reach their slots, 4 and 13, while the field is active.
        press(Key.LeftArrow, true);
        press(Key.F2, true);
        Assert.True(GameCanvas.kPress[4] && GameCanvas.kPress[13]);

        field.input.Deactivate();
        // Alpha5 went down while the field was active, so its release must not count as a command,
        // although a release normally leaves slot 32 pressed.
        press(Key.Alpha5, false);
        Assert.False(GameCanvas.kPress[32]);
        press(Key.Alpha5, true);
        Assert.True(GameCanvas.kPress[32]);
    }

    /// <summary>
    /// 119 is the character code of "w". Each window put in front must take the key alone: a second
    /// line for one press would mean that a covered window received it too.
    /// </summary>
    [Fact]
    public void Only_the_topmost_window_gets_a_key()
    {
        GameCanvas.currentScr = new Screen(log);
        press(Key.W, true);
        GameCanvas.currentPop = new Popup(log);
        press(Key.W, true);
        GameCanvas.currentDlg = new Dialog(log);
        GameCanvas.clearKeyPressed();
        press(Key.W, true);
        Assert.Equal(["screen key 119", "popup key 119", "dialog key 119"], log.Where(line => line.Contains("key 119")));
    }

    // Otherwise the hero would drink a potion and walk off as soon as the window is closed.
    [Theory]
    [InlineData("window")]
    [InlineData("form")]
    public void Keys_pressed_in_an_uncovered_window_are_no_later_commands(string what)
    {
        // Alpha5 is still down when the window opens. Its release must neither press slot 32 nor
        // leave it held.
        GameCanvas.currentScr = new Screen(log);
        press(Key.Alpha5, true);
        Array.Clear(GameCanvas.kPress);
        if (what == "window") new Popup(log).show();
        else GameCanvas.inputDlg.show("name", command("ok"), 0);
        // With the caret in the field, the keys would be taken as text and the form's row would
        // prove nothing.
        GameCanvas.inputDlg.tfInput.setFocus(false);

        press(Key.Alpha5, false);
        foreach (Key key in new[] { Key.KeypadMultiply, Key.UpArrow, Key.F1, Key.Alpha4, Key.D })
        {
            press(key, true);
            press(key, false);
        }
        Assert.DoesNotContain(true, GameCanvas.kPress);
        Assert.DoesNotContain(true, GameCanvas.kHold);
    }

    /// <summary>
    /// Slots 4 and 6 are left and right, 30 is the item key Alpha2. Of the held directions only 4
    /// survives.
    /// </summary>
    [Fact]
    public void Clearing_spares_item_keys_and_one_direction()
    {
        foreach (int slot in new[] { 4, 6, 5, 30 }) GameCanvas.kPress[slot] = GameCanvas.kHold[slot] = true;
        GameCanvas.clearKeyPressed();
        GameCanvas.clearKeyHoldNotKeyMove();
        Assert.Equal([30], slots(GameCanvas.kPress));
        Assert.Equal([4, 30], slots(GameCanvas.kHold));

        static IEnumerable<int> slots(bool[] keys) => Enumerable.Range(0, keys.Length).Where(i => keys[i]);
    }

    /// <summary>
    /// The finger returns to its starting point before the release, so a drag of 10 must be
    /// remembered, not judged by the final position. A distance of 9 on both axes is still a click.
    /// </summary>
    [Theory]
    [InlineData(9, -9, true)]
    [InlineData(10, 0, false)]
    [InlineData(0, -10, false)]
    public void A_touch_that_moves_too_far_is_no_click(int x, int y, bool isClick)
    {
        GameCanvas canvas = GameMidlet.gameCanvas;
        canvas.onPointerPressed(50, 50, 1);
        canvas.onPointerDragged(50 + x, 50 + y, 1);
        canvas.onPointerDragged(50, 50, 1);
        canvas.onPointerReleased(50, 50, 1);
        Assert.Equal(isClick, GameCanvas.isTouchClick[1]);
        Assert.True(GameCanvas.isPointer(50, 50, 0, 0, 1));
        Assert.False(GameCanvas.isPointer(51, 50, 9, 9, 1));
    }
}
