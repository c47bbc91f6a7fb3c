/*
 * Plays the user and the server against dialogs, input forms, waits, alerts and NPC windows, then
 * checks what is shown, logged or sent. A typical test opens a window through GameCanvas or the
 * window's own class, feeds it keys, touches, frames or a received message, and compares the
 * outcome. Buttons made by command(caption) write their caption to log, so log tells which answer
 * was taken; session.Bytes tells what went to the server. Dialogs, the clock and the occasion of a
 * message are shared state, so the order of calls within a test matters.
 */
using Kessar.Engine;

namespace Kessar.Tests;

public class DialogTests : ShellTest
{
    // A line of the server. Outside the map, every message counts as the answer to a request.
    const string ANSWER = "E8 'Sold.'";

    /// <summary>
    /// Both properties read GameCanvas at each use, so they follow it if it gets another dialog
    /// object; a static field would keep the first one.
    /// </summary>
    static YesNoDialog dialog => GameCanvas.msgdlg;
    static InputDialog input => GameCanvas.inputDlg;

    /// <summary>
    /// xUnit creates a new instance for each test case, so every InlineData row starts from
    /// emptyScreen().
    /// </summary>
    public DialogTests() => emptyScreen();

    /// <summary>
    /// A button's place depends on which others exist: the left one stands at 0 when alone, but at
    /// -44 beside a centre button, which then moves to 44.
    /// </summary>
    [Theory]
    [InlineData("c", "c 0")]
    [InlineData("l", "l 0")]
    [InlineData("r", "r 0")]
    [InlineData("lc", "l -44, c 44")]
    [InlineData("cr", "c -44, r 44")]
    [InlineData("lr", "l -44, r 44")]
    [InlineData("lcr", "l -44, c -44, r 44")]
    public void Buttons_share_their_row(string commands, string places)
    {
        // Fills all three places first. The second setInfo passes null for a missing button, and
        // the check for "x" proves that null removes the earlier button instead of leaving it
        // there.
        dialog.setInfo("before", command("x"), command("x"), command("x"));
        dialog.setInfo("", only("l"), only("c"), only("r"));
        Assert.Equal(places, string.Join(", ", commands.Select(c => $"{c} {place((UIObject)shown($"{c}").Parent).X}")));
        Assert.Null(shown("x"));

        CommandGame only(string caption) => commands.Contains(caption) ? command(caption) : null;
    }

    /// <summary>
    /// "second" is opened from within the answer to "first", and "third" while "second" is still
    /// unanswered. A single OK must then leave no dialog at all, and must not close the menu
    /// underneath.
    /// </summary>
    [Fact]
    public void An_answer_can_ask_the_next_question_above_an_open_menu()
    {
        GameCanvas.startY_NDlg("first", new CommandGame("yes", new Act(() => GameCanvas.startOKDlg("second"))), command("no"));
        press("yes");
        MenuQor.gI().startAt([command("a"), command("b")], 0);
        GameCanvas.startOKDlg("third");
        press(mText.ok);
        Assert.Null(GameCanvas.currentDlg);
        Assert.True(MenuQor.gI().isShow);
    }

    // A single attack key, which may have been meant for a monster, answers no question.
    [Theory]
    [InlineData("", Key.Return)]
    [InlineData("yes", Key.Return, Key.Return)]
    [InlineData("no", Key.RightArrow, Key.RightArrow, Key.Return)]
    [InlineData("yes", Key.Return, Key.D, Key.S, Key.Return)]
    [InlineData("no", Key.F2)]
    [InlineData("no", Key.Escape)]
    public void Keys_that_answer_a_question_do_not_reach_the_map(string answer, params Key[] keys)
    {
        // An empty answer stands for a question that is still open, so the same value decides both
        // the expected log and whether currentDlg remains. The check of kPress also covers that
        // row: a lone Return answers nothing, yet the map must not see it either.
        GameCanvas.startY_NDlg("?", command("yes"), command("no"));
        strike(keys);
        Assert.Equal(answer, string.Concat(log));
        Assert.Equal(answer == "", GameCanvas.currentDlg != null);
        Assert.DoesNotContain(true, GameCanvas.kPress);
    }

    // Keys for walking, jumping and attacking answer nothing, at any pace. Down is no key of a fight.
    [Theory]
    [InlineData("", 0.2, Key.Return, Key.DownArrow, Key.Return)]
    [InlineData("", 0.2, Key.Escape)]
    [InlineData("", 1, Key.Return, Key.Return, Key.Return, Key.Return)]
    [InlineData("", 5, Key.Return, Key.LeftArrow, Key.Return, Key.RightArrow, Key.Return, Key.UpArrow, Key.Return)]
    [InlineData("", 1, Key.A, Key.Return, Key.D, Key.Return, Key.W, Key.S, Key.Return)]
    [InlineData("yes", 1, Key.Return, Key.DownArrow, Key.Return)]
    [InlineData("no", 1, Key.DownArrow, Key.RightArrow, Key.Return)]
    [InlineData("no", 1, Key.Escape)]
    public void Movement_and_attack_keys_answer_no_unrequested_question(string answer, double seconds, params Key[] keys)
    {
        // The occasion is set only while the question opens and is reset before the first key, so
        // the question has to remember how it was opened. Leaving it set would make the second
        // question below count as unrequested too.
        GlobalMessage.occasion = Occasion.Unrequested;
        GameCanvas.startY_NDlg("?", command("yes"), command("no"));
        GlobalMessage.occasion = default;
        foreach (Key key in keys)
        {
            // The clock moves before each key, the first included. Return, Down, Return answers
            // nothing at 0.2 s (200 ms) per key but gives "yes" at 1 s: the keys are the same and
            // only the pace differs.
            now += (long)(1000 * seconds);
            strike(key);
        }
        Assert.Equal(answer, string.Concat(log));

        // The player's own action opens the next question.
        log.Clear();
        GameCanvas.startY_NDlg("?", command("yes"), command("no"));
        strike(Key.Return, Key.Return);
        Assert.Equal(["yes"], log);
    }

    // Keys for walking and attacking would write a name and send it.
    [Fact]
    public void An_unrequested_form_has_no_caret_until_the_player_selects_it()
    {
        // The letters of "dad" are walking keys too, and the two Returns must not send the form.
        // Down then selects the field, so "Mai" is written and the next Return sends it. The final
        // text is exactly "Mai", which proves that nothing of "dad" got in.
        GlobalMessage.occasion = Occasion.Unrequested;
        input.show("name", command("ok"), 0);
        GlobalMessage.occasion = default;
        now += 1000;
        write("dad");
        strike(Key.Return, Key.Return, Key.DownArrow);
        Assert.Empty(log);
        write("Mai");
        strike(Key.Return);
        Assert.Equal(("ok", "Mai"), (string.Concat(log), input.tfInput.text));
    }

    // Before the map there is no fight that the form could interrupt.
    [Fact]
    public void A_form_before_the_map_has_its_caret_at_once()
    {
        // The form is opened by the received message, and the test sets no occasion and strikes no
        // selecting key afterwards. The text must arrive all the same.
        strike(Key.Return);
        Wire.Receive("E4 9F 00000001");
        write("Mai");
        Assert.Equal("Mai", input.tfInput.text);
    }

    /// <summary>
    /// The tick counts add up: after 49 frames the text still says 2, the 50th makes it 1, the 99th
    /// leaves it, and the 100th replaces it with mText.connecting. So 50 frames make one second
    /// here. The last 200 frames prove that the dialog does not close by itself.
    /// </summary>
    [Fact]
    public void A_countdown_ends_with_the_current_login_and_keeps_the_dialog()
    {
        GameCanvas.startOKDlg("in ");
        (dialog.timeS, dialog.timeCur) = (2, now);
        foreach ((int ticks, string text) in new[] { (49, "in 2 giây"), (1, "in 1 giây"), (49, "in 1 giây"), (1, mText.connecting), (200, mText.connecting) })
        {
            frames(ticks);
            Assert.NotNull(shown(text));
        }
    }

    // A login can be cancelled; a request that was sent can not.
    [Theory]
    [InlineData(true, 15)]
    [InlineData(false, 30)]
    public void A_wait_is_shown_only_when_the_answer_is_late(bool isLogin, int ticks)
    {
        // With a slow session the wait lasts long enough to watch. One frame before the limit its
        // modal is already on top although its text is not shown; the frame after that brings the
        // text. The limit is 15 frames for a login and 30 for a request.
        session.IsSlow = true;
        if (isLogin) GameCanvas.startWaitDlg(mText.xinCho, command(mText.cancel));
        else Service.gI().sellItem(1, 1);
        frames(ticks - 1);
        Assert.Equal((isLogin ? dialog : GameCanvas.waitdlg).modal, Modal.top);
        Assert.Null(shown(mText.xinCho));
        frames(1);
        Assert.NotNull(shown(mText.xinCho));
        Assert.Equal(isLogin, shown(mText.cancel) != null);
    }

    // Clicks before the wait is shown are replayed after the answer, in their order and only in the window in which they were made.
    [Theory]
    [InlineData("ok ok ", 5, "sell")]
    [InlineData("", 40, "sell")]
    [InlineData("", 5, "sell", "another window")]
    [InlineData("", 5, "sort")]
    public void A_wait_that_is_not_shown_yet_takes_no_click(string counted, int ticks, string request, string news = null)
    {
        // The button lies in a window under the wait. After 5 frames the wait is still hidden,
        // since it appears at 30, and both clicks count later; after 40 it was visible and they
        // are dropped.
        UIObject button = TextButton.ok(Modal.cover(GameCanvas.objPopup, "window").root, 0, 0, "", () => log.Add("ok ")).obj;
        frames(50);
        session.IsSlow = true;
        if (request == "sell") Service.gI().sellItem(1, 1);
        else Service.gI().bagSort();
        click();
        click();
        frames(ticks);
        // Clicks are held back, not carried out at once: log must stay empty until the answer has
        // come.
        Assert.Empty(log);

        // The alert opens before the answer, so at the time of the replay the clicked window is no
        // longer in front, and its clicks must be lost.
        if (news != null) AlertPopupQor.gI().showAlert(news, "", false);
        Wire.Receive(ANSWER);
        frames(10);
        Assert.Equal(counted, string.Concat(log));

        void click()
        {
            Input.Touch(0, TouchPhase.Began, middle(button));
            Input.Touch(0, TouchPhase.Ended, middle(button));
        }
    }

    // Where frames are slow, the answer arrives in the same frame as the next click.
    [Fact]
    public void A_wait_takes_no_click_once_its_answer_is_there()
    {
        dialog.setInfo("", null, command("ok"), null);
        Service.gI().sellItem(1, 1);
        frames();

        // The message comes in on a thread of its own. Join makes sure that it has been handed
        // over before the press, while the test runs no frame in between that could take the wait
        // away first.
        Thread line = new(() => Session_ME.onRecieveMsg(new(CmdMsg.SERVER_MESSAGE, [0, 0])));
        line.Start();
        line.Join();
        press("ok");
        Assert.Equal(["ok"], log);
    }

    /// <summary>
    /// The dialog opens between the two setLoading calls, so it meets the loading cover. Afterwards
    /// it must be the topmost modal; a cover left above it would take the clicks that close it.
    /// </summary>
    [Fact]
    public void The_end_of_loading_leaves_no_cover_behind()
    {
        load(() => GameCanvas.startOKDlg("message"));
        press(mText.ok);
        Assert.Null(shown("message"));

        load(() => input.show("name", command("ok"), 0));
        tap(input.rectClose);
        Assert.Null(shown("name"));

        static void load(Action open)
        {
            GameCanvas.setLoading(true);
            open();
            GameCanvas.setLoading(false);
            Assert.Equal(GameCanvas.currentDlg?.modal, Modal.top);
        }
    }

    /// <summary>
    /// A stake of "300" ends the message as 0000012C, and "2.000" as 000007D0, so the dot only
    /// groups digits. Eleven digits exceed a 32-bit integer and are refused like an empty stake.
    /// With isFree the empty stake is sent as 0.
    /// </summary>
    [Theory]
    [InlineData("Ai", "300", false, "5C 0002 00024169 0000012C")]
    [InlineData("Ai", "2.000", false, "5C 0002 00024169 000007D0")]
    [InlineData("Ai", "", false, "", nameof(mText.INVALID_NUMSPLIT))]
    [InlineData("", "300", false, "", nameof(mText.nhapDayDu))]
    [InlineData("Ai", "-99999999999", false, "", nameof(mText.INVALID_NUMSPLIT))]
    [InlineData("Ai", "99999999999", false, "", nameof(mText.INVALID_NUMSPLIT))]
    [InlineData("Ai", "", true, "5C 0002 00024169 00000000")]
    public void A_duel_request_needs_a_name_and_a_stake(string name, string stake, bool isFree, string bytes, string refusal = null)
    {
        GameCanvas.isHideChucNangThachDau = isFree;
        input.show("duel", input, 1001, 2, "ok", TFieldQor.INPUT_TYPE_ANY, TFieldQor.INPUT_TYPE_NUMERIC, "name", "stake");
        // The first Return moves on to the stake, the second submits the form.
        write(name);
        strike(Key.Return);
        write(stake);
        strike(Key.Return);
        Assert.Equal(bytes.Replace(" ", ""), session.Bytes);
        // Attribute arguments must be constants, so a row names the field of mText and reflection
        // reads its text. Without a refusal the cast has to yield null, meaning that no
        // YesNoDialog is open.
        Assert.Equal(refusal == null ? null : typeof(mText).GetField(refusal)!.GetValue(null), (GameCanvas.currentDlg as YesNoDialog)?.text);
    }

    /// <summary>
    /// The first form is closed with Escape, the second is replaced while open. The third must show
    /// neither their text, titles nor frame, and its OK must reach only its own receiver: "popup
    /// 8/0", not "first" or 7.
    /// </summary>
    [Fact]
    public void A_form_inherits_nothing_from_the_previous_one()
    {
        input.show(new Act(() => log.Add("first")), "", "ok", 0, isFrame: true);
        write("old");
        strike(Key.Escape);
        Assert.Null(GameCanvas.currentDlg);
        input.show("", new Popup(log), 7, "ok", 0, 0, 0, "day", "month", "year");
        input.show("", new Popup(log), 8, "ok", 0);

        Assert.All(new[] { "old", "day", "month", "year" }, text => Assert.Null(shown(text)));
        Assert.False(input.objFrame.Active);
        write("new");
        press("ok");
        Assert.Equal(["popup 8/0"], log);
        Assert.Equal("new", input.tfInput.text);
    }

    /// <summary>
    /// The number of titles picks the overload of show, for one, two or three fields.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("day", "month")]
    [InlineData("day", "month", "year")]
    public void A_long_question_ends_above_the_first_field(params string[] titles)
    {
        string question = string.Join('\n', Enumerable.Range(1, 40));
        if (titles.Length == 1) input.show(question, new Popup(log), 7, "ok", 0);
        else if (titles.Length == 2) input.show(question, input, 7, 0, "ok", 0, 0, titles[0], titles[1]);
        else input.show(question, new Popup(log), 7, "ok", 0, 0, 0, titles[0], titles[1], titles[2]);
        Clip words = ((UIObject)input.myTextInfo.trans.Parent).ScreenRect;
        int roundedUp = 1;
        // The lower bound is a check of its own: Y + Height >= Height holds only if Y is not
        // negative, so the question may not start above the screen either. The upper bound allows
        // one pixel of rounding.
        Assert.InRange(words.Y + words.Height, words.Height, input.tfInput.rectBg.ScreenRect.Y + roundedUp);
    }

    /// <summary>
    /// Cutting a rectangle to the 1280 x 720 screen leaves it unchanged only if no part of it lies
    /// outside.
    /// </summary>
    [Fact]
    public void A_speech_with_many_lines_keeps_its_answers_on_the_screen()
    {
        ChatTaskPopupQor.gI().start(string.Join('\n', Enumerable.Range(1, 40)), ["yes"], null);
        Clip answer = ((UIObject)shown("yes").Parent).ScreenRect;
        Assert.Equal(answer, answer.Cut(new(0, 0, 1280, 720)));
    }

    [Fact]
    public void An_alert_hides_the_banner_and_offers_the_maps_left_command()
    {
        InfoDialog.showWait();
        // "c4" at the start of a line chooses a colour and is not displayed, so the text to look
        // for is "red". "cat" begins with c too, but no digit follows: it stays whole, in the
        // normal colour.
        AlertPopupQor.gI().showAlert("title", "c4red\ncat", false);
        frames();
        Assert.Null(shown(mText.xinCho));
        Assert.Null(shown(mText.BEGIN));
        Assert.Equal(mUILib.getColor(0xEE4A4A), shown("red").Color);
        Assert.Equal(mUILib.getColor(0x94422C), shown("cat").Color);

        // Meanwhile a chat line gives the map screen other texts.
        (MapScr.gI().texts, MapScr.gI().left) = (["chat"], command("claim"));
        press("claim");
        Assert.Equal(["claim"], log);
        // Using the map's command must not close the alert; Escape does, and has to release the
        // map's key lock as well.
        Assert.NotNull(shown("red"));

        strike(Key.Escape);
        Assert.Null(shown("red"));
        Assert.False(AlertPopupQor.isPaintAlert || MapScr.gI().isLockKey);
    }

    /// <summary>
    /// Three lines fit and leave at most one unit to scroll; twelve do not fit and leave more.
    /// </summary>
    [Theory]
    [InlineData(3, false)]
    [InlineData(12, true)]
    public void An_alert_scrolls_no_further_than_its_text(int lines, bool isLong)
    {
        AlertPopupQor.gI().showAlert("title", string.Join('\n', Enumerable.Range(1, lines)), false);
        MapScr.gI().left = command("claim");
        frames(2);
        Assert.Equal(isLong, AlertPopupQor.gI().scroll.Rest.Y > 1);
    }

    [Fact]
    public void Down_scrolls_a_long_question_and_then_selects_its_answers()
    {
        string question = string.Join('\n', Enumerable.Range(1, 30));
        AlertPopupQor.gI().showAlert(null, question, true, [command("in"), command("out")]);
        ScrollView text = AlertPopupQor.gI().scroll;
        // Position reaches 1 at the end of the text. The limit of 40 strokes keeps the test from
        // running forever if the text does not move.
        for (int i = 0; i < 40 && text.Position < 1; i++)
        {
            strike(Key.DownArrow);
            frames(5);
        }
        // Once the end is reached, the first Down selects "in" and the second "out".
        strike(Key.DownArrow, Key.DownArrow, Key.Return);
        Assert.Equal(["out"], log);
    }

    /// <summary>
    /// Three answers stand 58 apart. A tap on the background closes the window; pressing "c" sends
    /// 09, the template id, and 02, its index counted from 0. The command's own action must not
    /// run, so log stays empty.
    /// </summary>
    [Fact]
    public void An_answer_to_an_NPC_is_sent_by_its_index()
    {
        NpcGame npc = Char.itMe().npcFocus = new() { template = new() { name = "Smith", npcTemplateId = 9 } };
        List<CommandGame> answers = [command("a"), command("b"), command("c")];
        NpcPopupYNQor.gI().start("words", answers, npc);
        Assert.Equal([-56, 2, 60], answers.Select(answer => place((UIObject)shown(answer.caption).Parent).X));
        tap(NpcPopupYNQor.gI().objBg);
        Assert.Null(GameCanvas.currentPop);

        NpcPopupYNQor.gI().start("words", answers, npc);
        press("c");
        Assert.Equal("1D090200", session.Bytes);
        Assert.Empty(log);
    }
}
