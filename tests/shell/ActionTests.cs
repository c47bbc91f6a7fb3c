/*
 * Checks how commands and numbered actions are carried out, and how amounts and durations are
 * written and read. Commands report to the shared log through Target and the test doubles for
 * screens and popups, so the log shows who was called and with which values. Actions of the canvas
 * run against a prepared character, dialog and input field, and are judged by the bytes in the
 * session and the dialog left open. The remaining tests are tables of input and expected text.
 */
namespace Kessar.Tests;

public class ActionTests : ShellTest
{
    /// <summary>
    /// Both overloads write to one log, so a test can tell which of them a command chose.
    /// </summary>
    sealed class Target(List<string> log) : IActionQor, IActionListenerQor
    {
        public void performAction() => log.Add("action");
        public void performAction(int idAction, mObjectQor p) => log.Add($"listener {idAction}/{p?.iValue}");
    }

    [Fact]
    public void A_command_has_one_target()
    {
        // Each command has more than it needs, which shows the precedence: the action comes before
        // screen and listener, a screen before a popup, a popup before a listener. The fourth
        // leaves no entry, since a listener is not called for id 0.
        Target act = new(log);
        new CommandGame("", act) { actionScr = new Screen(log), actionLis = act, idAction = 5 }.performAction();
        // A screen gets its id in 16 bits: 70000 - 65536 = 4464. The listener in the last command
        // gets 70000 whole.
        new CommandGame("", new Screen(log), 70000, 7) { actionPopup = new Popup(log) }.performAction();
        new CommandGame("", new Popup(log), -3) { indexAction = 9, actionLis = act }.performAction();
        new CommandGame("", act, 0, new mObjectQor(1)).performAction();
        new CommandGame("", act, 70000, new mObjectQor(2)).performAction();
        Assert.Equal(["action", "screen 4464/7", "popup -3/0", "listener 70000/2"], log);
    }

    // The request for an action with a value of 5 and a text, with 10 coins and a stack of 10 in slot 5; ends with the
    // text of the dialog that stays open.
    [Theory]
    [InlineData(8887, "", "50 00000005", "open")]
    [InlineData(8890, "", "6B 05")]
    [InlineData(88818, "tên", "5C 0005 000474C3AA6E")]
    [InlineData(88829, "", "", nameof(mText.INVALID_NUM))]
    [InlineData(88832, "", "", nameof(mText.INVALID_NUM))]
    [InlineData(88833, "10", "E4 A6 0000000A")]
    [InlineData(88833, "11", "")]
    [InlineData(88833, "x", "", nameof(mText.INVALID_NUMSPLIT))]
    [InlineData(88834, "0", "", nameof(mText.INVALID_NUMSPLIT))]
    [InlineData(88834, "99", "E4 A7 00000063")]
    [InlineData(88835, "9", "E4 AB 05 00000009")]
    [InlineData(88835, "10", "", nameof(mText.INVALID_NUMSPLIT))]
    [InlineData(88835, "", "", nameof(mText.INVALID_NUMSPLIT))]
    [InlineData(88843, "", "", nameof(mText.INVALID_NUM))]
    [InlineData(8883, "", "", "open")]
    public void Each_action_sends_its_request(int id, string text, string bytes, string dialog = null)
    {
        Char.itMe().xu = 10;
        Char.itMe().listItemBag = [null, null, null, null, null, new ItemGame { quantity = 10 }];
        // A dialog is open beforehand, so the test can tell whether the action closes it, leaves
        // it or puts a message in its place.
        GameCanvas.startOKDlg("open");
        GameCanvas.inputDlg.tfInput.text = text;

        GameMidlet.gameCanvas.performAction(id, new mObjectQor(5));

        // Texts are sent as UTF-8 after their length in bytes: "tên" has three letters but becomes
        // 0004 74C3AA6E.
        Assert.Equal(bytes.Replace(" ", ""), session.Bytes);
        string shown = GameCanvas.currentDlg == null ? null : GameCanvas.msgdlg.text;
        // Null means that no dialog is left and "open" that the first one stayed. Anything else
        // names a field of mText, read at run time so that the test holds in whichever language is
        // loaded.
        Assert.Equal(dialog is null or "open" ? dialog : typeof(mText).GetField(dialog)!.GetValue(null), shown);
    }

    /// <summary>
    /// Groups keep their zeros, as in 1.005. Below zero, -999 is still written, while -1000 gives
    /// an empty text.
    /// </summary>
    [Theory]
    [InlineData(-1000, "")]
    [InlineData(-999, "-999")]
    [InlineData(999, "999")]
    [InlineData(1005, "1.005")]
    [InlineData(1234567, "1.234.567")]
    public void Money_has_dots(long amount, string text) => Assert.Equal(text, GameCanvas.getMoneys(amount));

    /// <summary>
    /// Dots are accepted only where the game would put them: groups of three after a first group of
    /// one to three digits that is not 0. Anything else gives null, not a partly read number.
    /// </summary>
    [Theory]
    [InlineData("420000", 420_000)]
    [InlineData("420.000", 420_000)]
    [InlineData("1.234.567", 1_234_567)]
    [InlineData("-1.000", -1000)]
    [InlineData("1.5", null)]
    [InlineData("1234.567", null)]
    [InlineData("0.500", null)]
    [InlineData("1.000.", null)]
    [InlineData("", null)]
    public void An_amount_may_be_typed_as_the_game_writes_it(string typed, int? amount) => Assert.Equal(amount, (int?)GameCanvas.getAmount(typed));

    /// <summary>
    /// An expiry of null stands for mText.vinhVien, which an attribute cannot name because it is no
    /// constant. The last two calls differ only in the type of the argument: the cast to long
    /// selects the overload with the short form.
    /// </summary>
    [Theory]
    [InlineData(0, "0", "0", null, "00:00:00", "00")]
    [InlineData(59, "59", "59", "59 giây", "00:00:59", "59")]
    [InlineData(3600, "1h", "1h00'0", "1h0'", "1:00:00", "1:00")]
    [InlineData(3659, "1h", "1h00'59", "1h0'", "1:00:59", "1:59")]
    [InlineData(3661, "1h", "1h1m1", "1h1'", "1:1:1", "1:1:1")]
    [InlineData(86399, "23h", "23h59m59", "23h59'", "23:59:59", "23:59:59")]
    [InlineData(86460, "1d", "1d00h1m0", "1 ngày 1'", "1 ngày 00:1:00", "11:00")]
    [InlineData(90061, "1d", "1d1h1m1", "1 ngày 1h1'", "1 ngày 1:1:1", "11:1:1")]
    public void Durations_have_five_forms(int seconds, string unit, string full, string expiry, string clock, string shortClock) =>
        Assert.Equal([unit, full, expiry ?? mText.vinhVien, clock, shortClock],
        [
            GameCanvas.getTextTime(seconds), GameCanvas.getTextTimeFull(seconds), GameCanvas.getTimeString(seconds),
            GameCanvas.getTimeFromS(seconds), GameCanvas.getTimeFromS((long)seconds),
        ]);
}
