/*
 * Sends keyboard messages through DeviceTests.receive and checks that a held key acts only on the
 * field where it went down. The constructor brings the player into the game. Each case then
 * prepares a place, hold() plays a press, its repeats and the release, and the text length, the
 * open dialog and the focus are compared.
 */
using Kessar.Engine;

namespace Kessar.Tests;

// Keys that stay down, as keyboards report them.
public class HeldKeyTests : SteppedGame
{
    const string Return = "28000000 0D000000", Escape = "29000000 1B000000", Backspace = "2A000000 08000000", Space = "2C000000 20000000";

    public HeldKeyTests()
    {
        arrive("Mai");
        frames(5);
    }

    // After half a second, the key repeats.
    void hold(string key)
    {
        press("00");
        frames(FRAMES_A_SECOND / 2);
        // With the first press this makes 31, so Space turns the 4 letters of "half" into 35, and
        // Backspace has far more than it needs to empty the field.
        for (int i = 0; i < 30; i++) press("01");
        DeviceTests.receive("0103", $"01000000 00 00 0000 {key} 0000");
        frames();

        void press(string repeated)
        {
            DeviceTests.receive("0003", $"01000000 01 {repeated} 0000 {key} 0000");
            if (key == Space) DeviceTests.receive("0303", "01000000 20");
            frames(2);
        }
    }

    // The length of the text that the field with the keys holds afterwards.
    [Theory]
    [InlineData("a chat line", Backspace, 0)]
    [InlineData("a chat line", Space, 35)]
    [InlineData("a notice over a chat line", Return, 4)]
    [InlineData("a notice over a chat line", Escape, 4)]
    [InlineData("the map", Space, 0)]
    [InlineData("a form", Return, 0)]
    public void A_held_key_repeats_only_in_its_own_field(string place, string key, int length)
    {
        // "a notice over a chat line" meets this condition and the next, so its notice lies over a
        // field that already holds text.
        if (place.EndsWith("chat line"))
        {
            Map.doShowListChatTab();
            write("half");
            frames(2 * FRAMES_A_SECOND);
        }
        if (place.StartsWith("a notice")) GameCanvas.startOKDlg("notice");
        if (place == "a form") GameCanvas.inputDlg.show("", BagPopupQor.gI(), 0, "", 0, 0, 0, "first", "second", "third");
        frames(FRAMES_A_SECOND);

        hold(key);
        // Without a current field this is null and fails even against 0, so Space on the map must
        // have opened a field and left it empty.
        Assert.Equal(length, InputField.Current?.Text.Length);
        Assert.Equal(place == "a form" ? GameCanvas.inputDlg : null, GameCanvas.currentDlg);
        // After 31 presses of Return the form must still be open with the focus on tfInput2.
        Assert.Equal(place == "a form", GameCanvas.inputDlg.tfInput2.getIsFocus());
    }
}
