/*
 * Checks that a chat line being typed is neither lost, sent by mistake nor robbed of its keys,
 * whatever else the game shows. A line can be typed in three places: the line box, the small box
 * on the map and the chat window; beginLine() opens one by name. A test types with write() or an
 * input method's composition, lets something interrupt, finishes the line with Return and compares
 * what echoes() gets back from the practice server. Waits are counted in frames, since the game
 * treats a key right after a change differently from one after a pause.
 */
using Kessar.Engine;

namespace Kessar.Tests;

// Chat on the map, by mouse and keys, against the practice server.
public class TypingTests : SteppedGame
{
    public TypingTests()
    {
        // The name must match the one that echoes() looks for.
        arrive("Mai");
        frames(5);
    }

    // Sends a last line, waits for the server's echo, and returns the echoes before it.
    string[] echoes()
    {
        // This is the live list, so the wait below sees new lines arrive. The line "over" marks
        // the end: once its echo is there, the lines sent before it have been answered too. A
        // second call in the same test would find the old mark and not wait.
        List<string> lines = ChatManagerQor.gI().chatTabs[ChatManagerQor.TAB_PUBLIC].contents;
        Service.gI().chat("over");
        until(() => lines.Contains("c0over"), "the echo");
        // An echo is two entries, the speaker "c3@Mai" and then the text with a colour prefix,
        // such as "c0one". The filter keeps entries that follow the speaker, cuts the two
        // characters "c0", and drops the closing "over".
        return [.. lines.Where((_, i) => i > 0 && lines[i - 1] == "c3@Mai").Select(line => line[2..]).SkipLast(1)];
    }

    [Fact]
    public void Return_sends_a_small_box_line_once_and_a_click_beside_none()
    {
        MsgMiniPoppupQor mini = MsgMiniPoppupQor.gI();
        tap(mini.rectArr);
        // Gives the small box time to unfold before its field is tapped.
        frames(40);
        tap(mini.tfChat.rectBg);
        float x = Char.itMe().x;
        // On the map these keys walk, open the menu and open the line box. While the field has the
        // keys they must do none of this, which the position and the two windows show.
        strike(Key.D, Key.M, Key.Space);
        write("xin chào");
        strike(Key.Return);
        Assert.Equal(x, Char.itMe().x);
        Assert.False(GameCanvas.menu != null || ChatTextFieldQor.gI().isShow);

        tap(mini.tfChat.rectBg);
        write("half a");
        // A click beside the field takes the keys from it but must not send "half a", so only the
        // first line comes back.
        tap(GameCanvas.objGame);
        Assert.Null(InputField.Current);
        Assert.Equal(["xin chào"], echoes());
    }

    /// <summary>
    /// The send button lies inside the field, so a click on it must count as sending and not as one
    /// more click into the text. Both the small box and the chat window are tried.
    /// </summary>
    [Fact]
    public void A_click_on_the_button_in_a_text_field_sends_its_line()
    {
        MsgMiniPoppupQor mini = MsgMiniPoppupQor.gI();
        tap(mini.tfChat.rectBg);
        write("one");
        tap((UIObject)mini.tfChat.rectBg.Find("send"));

        MsgPopupQor window = MsgPopupQor.gI();
        window.init(ChatManagerQor.gI());
        tap(window.tfChat.rectBg);
        write("two");
        tap((UIObject)shown(mText.chat).Parent);
        window.close();
        Assert.Equal(["one", "two"], echoes());
    }

    /// <summary>
    /// The box closes at each Return, but its lines go out at intervals of a second. Three lines
    /// typed at once therefore have to queue and keep their order.
    /// </summary>
    [Fact]
    public void The_line_box_sends_once_a_second_and_Escape_drops_its_text()
    {
        ChatTextFieldQor box = ChatTextFieldQor.gI();
        string[] lines = ["one", "two", "three"];
        foreach (string line in lines)
        {
            strike(Key.Space);
            write(line);
            strike(Key.Return);
            Assert.False(box.isShow);
        }
        strike(Key.Space);
        write("never");
        strike(Key.Escape);
        Assert.False(box.isShow);
        exchange();
        // After one exchange with the server only the first line has been echoed; the other two
        // are still held back.
        Assert.Equal("c0one", ChatManagerQor.gI().chatTabs[ChatManagerQor.TAB_PUBLIC].contents[^1]);
        // Two lines are left at one a second, and both must be out before echoes() sends its own.
        frames(2 * FRAMES_A_SECOND);
        Assert.Equal(lines, echoes());
    }

    [Theory]
    [InlineData("/trade")]
    [InlineData("/dialog")]
    public void An_arriving_dialog_does_not_interrupt_a_line(string arriving)
    {
        strike(Key.Space);
        write("see");
        command(arriving);
        // The dialog is held back while the player is in the middle of typing, so the second half
        // joins the first.
        Assert.Null(GameCanvas.currentDlg);
        write(" you");
        strike(Key.Return);
        Assert.Contains("see you", echoes());
    }

    // After a pause, the wait has the keys although it is not shown.
    [Theory]
    [InlineData("line box", 0)]
    [InlineData("line box", 2)]
    [InlineData("chat window", 2)]
    [InlineData("small box", 2)]
    public void Movement_keys_type_into_an_open_line_during_a_hidden_wait(string place, int pause)
    {
        beginLine(place);
        write("I ");
        frames(pause * FRAMES_A_SECOND);
        float x = Me.x;
        // Delays the server's answer, so that the wait begun by the next request lasts while the
        // keys below are typed.
        line.Lag = 4;
        Service.gI().itemBodyToBag(ItemGame.T_WEAPON);
        foreach (Key key in new[] { Key.S, Key.A, Key.W, Key.D, Key.LeftArrow })
        {
            // A held key and the character it types are separate inputs. Both are given, because
            // the hero would walk by the first and the line grows by the second.
            Input.Press(key, true);
            // The arrow key types no character; it is there to show that it does not move the hero
            // either.
            if (key != Key.LeftArrow) write(key.ToString().ToLowerInvariant());
            frames(2);
            Input.Press(key, false);
        }
        // Makes sure that the wait was still on during the keys; without it the test would show
        // nothing.
        Assert.True(UnderWay.isWaiting);
        frames(FRAMES_A_SECOND);
        strike(Key.Return);
        // The delay has to end before echoes() waits for the server.
        line.Lag = 0;
        // LastOrDefault() gives null when nothing was sent, so the test then fails by comparison
        // and not by an exception.
        Assert.Equal((x, "I sawd"), (Me.x, echoes().LastOrDefault()));
    }

    // A quest route changes maps while the player types.
    [Theory]
    [InlineData("/go 2", "line box")]
    [InlineData("/go 2", "chat window")]
    [InlineData("/go 2", "small box")]
    [InlineData("/die", "line box")]
    [InlineData("/die", "chat window")]
    [InlineData("/die", "small box")]
    public void A_half_typed_line_outlasts_a_new_map_and_death(string interruption, string place)
    {
        beginLine(place);
        write("see");
        command(interruption);
        // Death is reached when the fall is over, and the new map when it is number 2 and the
        // change has finished; only then does the rest of the line follow.
        until(() => interruption == "/die" ? Me.statusM == Char.S_DEAD : LoadMapgame.mapID == 2 && !Char.ischangingMap, interruption);
        frames(2 * FRAMES_A_SECOND);
        write(" you");
        strike(Key.Return);
        Assert.Contains("see you", echoes());
    }

    // The player pauses before and after the dialog arrives.
    [Theory]
    [InlineData("line box")]
    [InlineData("small box")]
    [InlineData("chat window")]
    public void Return_sends_the_line_and_leaves_an_arriving_dialog_open(string place)
    {
        string[] arriving = ["/trade", "/input"];
        foreach (string each in arriving)
        {
            beginLine(place);
            write("see");
            frames(4 * FRAMES_A_SECOND);
            command(each);
            frames(2 * FRAMES_A_SECOND);
            write($" {each}");
            // The full text is in the field that has the keys, so nothing was lost when the dialog
            // opened.
            Assert.Equal($"see {each}", InputField.Current.Text);
            // The dialog and the line box are both in use, so neither may cover the other.
            Assert.True(frameOf(each).ScreenRect.Cut(ChatTextFieldQor.gI().objBg.ScreenRect).Empty, each);
            // The first Return sends the line. The second follows at once and must not answer the
            // dialog, which the player may not have read.
            strike(Key.Return, Key.Return);
            Assert.True(isAsked(), each);

            frames(2 * FRAMES_A_SECOND);
            // After two seconds the key is taken as meant for the dialog and closes it.
            strike(Key.Escape);
            Assert.False(isAsked(), each);
            // Clears what the dialog leaves behind, such as the trade's window, before the next
            // round begins.
            GameCanvas.endPopup();
            frames(2);
        }
        Assert.Equal(arriving.Select(each => $"see {each}"), echoes());

        // Finds the visible frame: the input dialog has its own, while the other is the first
        // child of the modal's root.
        static UIObject frameOf(string command) => command switch
        {
            "/input" => GameCanvas.inputDlg.rectBg,
            _ => (UIObject)GameCanvas.currentDlg.modal.root.Children[0],
        };

        static bool isAsked() => GameCanvas.currentDlg != null;
    }

    [Theory]
    [InlineData("line box", "/party")]
    [InlineData("small box", "/party")]
    public void Answering_the_request_banner_does_not_interrupt_a_line(string place, string asked)
    {
        beginLine(place);
        write("see");
        command(asked);
        frames(FRAMES_A_SECOND);
        write(" you");
        frames(FRAMES_A_SECOND);
        // The arrow key and the tap on the banner's button must leave the line with the keys, so
        // that " soon" still lands in it.
        strike(Key.DownArrow);
        tap((UIObject)TopRequestDialog.gI().textOk.trans.Parent);
        Assert.Null(TopRequestDialog.gI().request);
        write(" soon");
        frames(FRAMES_A_SECOND);
        strike(Key.Return);
        Assert.Equal(["see you soon"], echoes());
    }

    // The first Escape comes too soon to be meant for the new dialog.
    [Theory]
    [InlineData("line box", "/dialog")]
    [InlineData("small box", "/trade")]
    [InlineData("chat window", "/input")]
    [InlineData("chat window", "/reward")]
    public void Escape_closes_an_arriving_dialog_before_the_line(string place, string arriving)
    {
        beginLine(place);
        write("see");
        pause();
        command(arriving);
        // Escape in the same moment as the arrival neither closes the dialog nor drops the line.
        // Two seconds later it closes the dialog alone, and the text "see" is still there to go on
        // with.
        strike(Key.Escape);
        Assert.NotNull(GameCanvas.currentDlg);
        frames(2 * FRAMES_A_SECOND);
        strike(Key.Escape);
        Assert.Null(GameCanvas.currentDlg);
        write(" you");
        Assert.Equal("see you", InputField.Current.Text);
    }

    [Fact]
    public void The_chat_icon_does_not_change_the_reader_of_an_open_line()
    {
        TeamListPopupQor.gI().chatFriend("Lan");
        write("dear");
        command("/die");
        frames(2);
        // The chat icon normally leads to the chat, but here a line to Lan is open and must keep
        // its reader.
        tap((UIObject)Stage.Find("objChat"));
        write(" Lan");
        strike(Key.Return);
        // Nothing may appear in the public chat; the complete line belongs in the tab for Lan.
        Assert.Equal([], echoes());
        Assert.Contains("c0dear Lan", ChatManagerQor.gI().findTab("Lan").contents);
    }

    // An input method still holds the last word.
    [Theory]
    [InlineData("line box")]
    [InlineData("small box")]
    [InlineData("chat window")]
    public void A_line_outlasts_a_lost_connection_but_not_a_change_of_hero(string place)
    {
        beginLine(place);
        write("see ");
        // The syllable is shown but not yet typed as text. Losing the connection must turn it into
        // part of the line, so "see bạ" is found again.
        Input.Compose("bạ");
        frames(2);
        logInAgain();
        strike(Key.Space);
        Assert.Equal("see bạ", InputField.Current.Text);

        // With another hero the field must be empty, so that one character's words are not sent by
        // the next.
        loseLine();
        enter("Lan");
        frames(5);
        strike(Key.Space);
        Assert.Equal("", InputField.Current.Text);
    }

    /// <summary>
    /// Ends the connection and returns with the same hero, and goes on only when map 1 is shown.
    /// </summary>
    void logInAgain()
    {
        loseLine();
        login("Mai");
        until(() => isOnMap(1), "the map");
    }

    [Fact]
    public void After_a_reconnection_an_unfinished_line_stays_in_its_box()
    {
        beginLine("small box");
        write("see");
        logInAgain();
        // The same field opens with "see" still in it, so " you" completes the line.
        beginLine("small box");
        write(" you");
        strike(Key.Return);
        beginLine("small box");
        write("half a");
        // This line is given up by clicking beside it. After a second, Space opens the line box
        // for a new line, which must not take over "half a".
        tap(GameCanvas.objGame);
        frames(FRAMES_A_SECOND);
        strike(Key.Space);
        write("hello");
        strike(Key.Return);
        Assert.Equal(["see you", "hello"], echoes());
    }

    // The player has clicked beside the small box, or closed the chat window with Escape.
    [Theory]
    [InlineData("small box", false)]
    [InlineData("chat window", false)]
    [InlineData("small box", true)]
    public void Space_begins_a_new_line_and_leaves_an_abandoned_one_in_place(string place, bool isLineLost)
    {
        beginLine(place);
        write("half a");
        // The two ways to give up a line without sending it: a click beside the small box, or
        // Escape in the chat window.
        if (place == "small box") tap(GameCanvas.objGame);
        else strike(Key.Escape);
        frames(FRAMES_A_SECOND);
        if (isLineLost) logInAgain();
        strike(Key.Space);
        write("hello");
        strike(Key.Return);
        // In both places the abandoned text is expected in the small box, even if it was typed in
        // the chat window, and also after a new login.
        Assert.Equal("half a", MsgMiniPoppupQor.gI().tfChat.input.Text);
        Assert.Equal("hello", echoes()[^1]);
    }

    [Theory]
    [InlineData("small box")]
    [InlineData("chat window")]
    public void A_line_without_a_party_stays_in_the_field_with_a_reason(string place)
    {
        beginLine(place);
        // The hero has no party, so the server has nobody to pass the line to, and sending must
        // fail with a reason.
        if (place == "small box") MsgMiniPoppupQor.gI().clickTab(0, ChatManagerQor.TAB_PARTY);
        else MsgPopupQor.gI().clickTab(ChatManagerQor.TAB_PARTY);
        if (place == "small box") tap(MsgMiniPoppupQor.gI().tfChat.rectBg);
        write("see");
        strike(Key.Return);
        // The reason is the newest entry of the tab. The range yields a list of one line, which
        // Join turns into a string.
        Assert.Equal(mText.NOT_IN_PARTY, string.Join(' ', ChatManagerQor.gI().getCurrentChatTab().contents[^1..]));
        if (place == "small box")
        {
            // The reason has been shown, and the keys move the hero again.
            float x = Me.x;
            Input.Press(Key.D, true);
            // The character comes with the held key, but the field no longer has the keys, so the
            // "d" must not show up in "see you" below.
            write("d");
            frames(10);
            Input.Press(Key.D, false);
            Assert.True(Me.x > x);
            tap(MsgMiniPoppupQor.gI().tfChat.rectBg);
        }
        write(" you");
        Assert.Equal("see you", InputField.Current.Text);

        // The line continues in the line box, which hides the chat.
        frames(4 * FRAMES_A_SECOND);
        command("/dialog");
        // Sending fails again. The chat is hidden now, so the reason goes to the messages that
        // wait above the hero, and the text must stay in the line box.
        strike(Key.Return);
        Assert.Equal((mText.NOT_IN_PARTY, "see you"), (InfoMeObj.infoWaitToShow[^1].s, InputField.Current.Text));
    }

    // An input method still holds the last word when the tutorial step begins.
    [Theory]
    [InlineData("line box")]
    [InlineData("small box")]
    public void A_line_continues_above_a_tutorial_step_that_takes_clicks(string place)
    {
        // indexUI has to equal the position in the bag, 1, so that the tutorial can find the
        // weapon's cell.
        Me.listItemBag = [null, new() { template = new(94, ItemGame.T_WEAPON, 2, "sword", "", 0, -1, 0, false), quantity = 1, indexUI = 1 }];
        beginLine(place);
        write("see ");
        Input.Compose("bạ");
        frames(2 * FRAMES_A_SECOND);
        GameCanvas.setTaskUI(TutorialStep.MENU);
        frames(2 * FRAMES_A_SECOND);
        // The input method completes the syllable "bạ" to "bạn" only after the step has begun, and
        // the text must still go to the line.
        Input.Type("bạn", byKey: false);
        frames();
        foreach (int next in new[] { TutorialStep.BAG, TutorialStep.WEAPON })
        {
            // The player needs both, the control to tap and the line to read, so they must not
            // overlap.
            Assert.True(GameCanvas.rectSubTaskUI.ScreenRect.Cut(ChatTextFieldQor.gI().objBg.ScreenRect).Empty);
            tap(GameCanvas.rectSubTaskUI);
            frames(2 * FRAMES_A_SECOND);
            // Types the number of the step just reached, 1 and then 2. The echo "see bạn 1 2" thus
            // shows that no tap took the keys from the line.
            write($" {next}");
            Assert.Equal(next, GameCanvas.indexSubTask);
        }
        strike(Key.Return);
        Assert.Equal(["see bạn 1 2"], echoes());
        // Return has sent the line and must not also have counted as a tap on the control.
        Assert.True(GameCanvas.isShowTaskUI && GameCanvas.indexSubTask == TutorialStep.WEAPON);

        // Escape drops the next line, and Return belongs to the tutorial again.
        strike(Key.Space);
        write("never");
        strike(Key.Escape);
        Assert.False(ChatTextFieldQor.gI().isShow);
        Assert.Equal(TutorialStep.WEAPON, GameCanvas.indexSubTask);
        // With the line box closed, the same key taps the weapon and moves the tutorial on.
        strike(Key.Return);
        Assert.Equal(TutorialStep.USE_WEAPON, GameCanvas.indexShowTaskUI);
    }

    [Fact]
    public void A_waiting_tutorial_step_takes_no_keys_during_a_duel()
    {
        GameCanvas.setTaskUI(TutorialStep.MENU);
        // Puts the hero in a duel, during which the step waits. Its keys must then go to the game:
        // D walks, and Space opens the line box.
        Me.testCharId = 5;
        frames(2);
        float x = Me.x;
        Input.Press(Key.D, true);
        frames(10);
        Input.Press(Key.D, false);
        Assert.True(Me.x > x);
        strike(Key.Space);
        write("see");
        strike(Key.Return);
        Assert.Equal(["see"], echoes());
    }

    // The party window opens at once, the zones with the server's answer, and refining has only a tray.
    [Theory]
    [InlineData("party")]
    [InlineData("zones")]
    [InlineData("refining")]
    public void A_window_the_player_opens_moves_the_line_to_the_small_box(string window)
    {
        strike(Key.Space);
        write("half ");
        Input.Compose("a");
        frames(2 * FRAMES_A_SECOND);
        // The condition of the menu holds throughout, so the menu stays until something is chosen.
        PersonMenu menu = new(() => true);
        menu.add("party", Map.doShowTeam);
        menu.add("zones", Map.doOpenZone);
        menu.add("refining", () => Map.openPopup(ItemGame.U_TINH_LUYEN_AO));
        menu.open(3);
        press(window);
        // The zones arrive only with the server's answer, and refining shows no popup but changes
        // the map's mode, hence the two conditions.
        until(() => GameCanvas.currentPop != null || MapScr.mode != MapScr.Mode.None, "the window");
        frames(2);
        // The player asked for this window, so the line box makes way. Its text, with the
        // unfinished "a", moves to the small box, where " line" completes it.
        Assert.False(ChatTextFieldQor.gI().isShow);

        strike(Key.Escape);
        tap(MsgMiniPoppupQor.gI().tfChat.rectBg);
        write(" line");
        strike(Key.Return);
        Assert.Equal(["half a line"], echoes());
    }

    // The player has clicked beside the line, and pauses.
    [Theory]
    [InlineData("/rate")]
    [InlineData("/review")]
    public void A_half_typed_line_stays_above_an_unrequested_window(string window)
    {
        strike(Key.Space);
        write("see");
        // After the click beside the line nothing is being typed, yet the window came unasked, so
        // the line box must stay and take the next words.
        tap(GameCanvas.objGame);
        pause();
        if (window[0] == '/') command(window);
        else Wire.Receive(window);
        until(() => GameCanvas.currentPop != null, "the window");
        frames(2 * FRAMES_A_SECOND);
        write(" you");
        strike(Key.Return);
        Assert.Equal(["see you"], echoes());
    }

    // The player has clicked into the small box, but typed nothing yet.
    [Fact]
    public void A_talk_does_not_interrupt_an_empty_line_in_the_small_box()
    {
        beginLine("small box");
        pause();
        Me.npcFocus = MapScr.listNpc[0];
        // A message is written as its number, here 27, followed by its fields in hex and quoted
        // texts: the character who speaks, the question, the count 02 and two answers.
        Wire.Receive($"27 {Me.npcFocus.template.npcTemplateId:X4} 'Will you?' 02 'Yes' 'No'");
        frames(2 * FRAMES_A_SECOND);
        write("was");
        strike(Key.Return);
        // The talk is still open, so Return has sent the line and not chosen an answer.
        Assert.IsType<ChatTaskPopupQor>(GameCanvas.currentPop);

        // After the talk, the keys move the hero again.
        strike(Key.Escape);
        float x = Me.x;
        Input.Press(Key.D, true);
        frames(10);
        Input.Press(Key.D, false);
        Assert.True(Me.x > x);
        Assert.Equal(["was"], echoes());
    }

    // The player is typing in a window and has not seen yet that the game is over.
    [Theory, InlineData(false), InlineData(true)]
    public void A_player_disconnected_while_typing_sees_the_reason(bool hasSent)
    {
        beginLine("chat window");
        frames(FRAMES_A_SECOND);
        write("see you");
        if (hasSent) strike(Key.Return);
        command("/kick Bye");
        until(() => GameCanvas.currentScr is ServerSelectScr, "the login screen");
        // This Return was meant for the chat. It comes just as the login screen appears and must
        // not close the message that gives the reason.
        strike(Key.Return);
        Assert.Equal((GameCanvas.msgdlg, "Bye"), (GameCanvas.currentDlg, GameCanvas.msgdlg.text));
        frames(FRAMES_A_SECOND);
        // A second later the player has had time to read, and the same key closes the message.
        strike(Key.Return);
        Assert.Null(GameCanvas.currentDlg);
    }

    // The player may also have sent a line just now, and be about to begin the next.
    [Theory]
    [InlineData("line box", "see")]
    [InlineData("chat window", "see")]
    [InlineData("chat window", "")]
    public void A_half_typed_line_does_not_become_the_answer_to_a_quiz(string place, string begun)
    {
        beginLine(place);
        frames(FRAMES_A_SECOND);
        write(begun);
        pause();
        Wire.Receive("5C 'Capital?' 0007");
        frames(5);
        write(" you");
        strike(Key.Return);
        // The quiz is open but its field is empty: the words went on into the line. With nothing
        // typed before, the line is " you", with its leading space kept.
        Assert.Equal((GameCanvas.inputDlg, ""), (GameCanvas.currentDlg, GameCanvas.inputDlg.tfInput.text));
        Assert.Equal([$"{begun} you"], echoes());
    }

    [Theory]
    [InlineData("5C 'Capital?' 0007", "5C0007000548616E6F69")]
    public void A_quiz_that_gives_way_to_a_sale_notice_comes_back_after_it(string quiz, string answer)
    {
        MapScr.gI().openPopup(ItemGame.U_BAN_VAT_PHAM);
        frames(FRAMES_A_SECOND);
        // A row may list several messages, separated by a bar, which are received in order.
        Array.ForEach(quiz.Split('|'), message => Wire.Receive(message));
        frames(5);
        // Return tries to sell without a price. The notice about this takes the place of the quiz,
        // which has to wait until the notice is closed.
        strike(Key.Return);
        Assert.Equal((GameCanvas.msgdlg, mText.banChuaNhapTien), (GameCanvas.currentDlg, GameCanvas.msgdlg.text));

        frames(FRAMES_A_SECOND);
        strike(Key.Escape);
        pause();
        Assert.Equal((GameCanvas.inputDlg, "Capital?"), (GameCanvas.currentDlg, GameCanvas.inputDlg.textInfo));

        frames(2 * FRAMES_A_SECOND);
        // From here on a recorder takes the outgoing messages, so that the answer can be compared
        // byte by byte. It ends with the length 0005 and the five letters of "Hanoi", 48616E6F69.
        RecordingSession session = new();
        Service.gI().session = session;
        tap(GameCanvas.inputDlg.tfInput.rectBg);
        write("Hanoi");
        strike(Key.Return);
        Assert.Contains(answer, session.Bytes);
    }

    /// <summary>
    /// Gives the keys to the field at the named place. A name other than the first two opens the
    /// chat window, and there the public tab, which is the one echoes() reads.
    /// </summary>
    void beginLine(string place)
    {
        if (place == "line box") strike(Key.Space);
        else if (place == "small box") tap(MsgMiniPoppupQor.gI().tfChat.rectBg);
        else
        {
            MapScr.gI().doShowListChatTab();
            MsgPopupQor.gI().clickTab(ChatManagerQor.TAB_PUBLIC);
        }
    }

    [Fact]
    public void A_hero_can_revive_while_a_line_is_being_typed()
    {
        strike(Key.Space);
        write("see");
        command("/die");
        until(() => Me.statusM == Char.S_DEAD, "death");
        frames(2);
        // Both taps, on the map's centre and on the choice to revive, must work with the line box
        // open.
        tap((UIObject)Stage.Find("clickCenter"));
        press(mText.dead[1]);
        // Standing alone is not enough: the hero also has to have finished the change to the
        // town's map.
        until(() => Me.statusM == Char.S_STAND && !Char.ischangingMap, "the town");
        frames(2 * FRAMES_A_SECOND);
        write(" you");
        strike(Key.Return);
        Assert.Contains("see you", echoes());
    }

    [Fact]
    public void The_line_box_stays_above_an_NPCs_speech_on_a_quest_route()
    {
        strike(Key.Space);
        Me.npcFocus = MapScr.listNpc[0];
        Wire.Receive($"27 {Me.npcFocus.template.npcTemplateId:X4} 'Will you?' 02 'Yes' 'No'");
        frames(2 * FRAMES_A_SECOND);
        write("was");
        strike(Key.Return);
        // The speech stays open below the line box, and Return has sent the line instead of
        // choosing an answer.
        Assert.IsType<ChatTaskPopupQor>(GameCanvas.currentPop);
        Assert.Equal(["was"], echoes());
    }

    // Ratings and trades need no text: the line continues above them.
    [Theory]
    [InlineData("line box")]
    [InlineData("small box")]
    public void A_half_typed_line_outlasts_every_unrequested_window(string place)
    {
        string[] arriving = ["/rate", "/review", "/topup", "/opening", "/alert", "/menu", "25 'Lan'"];
        foreach (string window in arriving)
        {
            beginLine(place);
            write("see");
            // A text with a slash is a command to the practice server, which then sends the
            // window; the trade has none and is received directly as a message.
            if (window[0] == '/') command(window);
            else Wire.Receive(window);
            frames(3 * FRAMES_A_SECOND);
            // Makes sure that the window has really come. The chat window does not count, since
            // typing could have opened it.
            Assert.True(GameCanvas.menu != null || GameCanvas.currentPop is not (null or MsgPopupQor));
            // A menu takes all keys.
            if (GameCanvas.menu != null) strike(Key.Escape);
            write($" {window}");
            // Each round sends its own text, such as "see /rate", so the comparison at the end
            // shows which window broke a line.
            strike(Key.Return);
            GameCanvas.closeMenu();
            GameCanvas.endPopup();
            // A window right after a line may be the answer to it.
            frames(FRAMES_A_SECOND);
        }
        Assert.Equal(arriving.Select(window => $"see {window}"), echoes());
    }

    [Fact]
    public void A_half_typed_line_outlasts_trades_closed_by_death()
    {
        strike(Key.Space);
        write("see");
        // Starts the fall towards a point 100 units to the right. Death comes only when it ends,
        // so both trades arrive while the hero is dying.
        Me.startDie((short)(Me.x + 100), (short)Me.y);
        frames();
        Wire.Receive("25 'Lan'");
        Wire.Receive("25 'Bo'");
        Assert.True(MapScr.isShowTrade);
        // Reaching this state closes the trade, even with a second request behind the first, and
        // the line must not go with it.
        until(() => Me.statusM == Char.S_DEAD, "the end of the fall");
        Assert.False(MapScr.isShowTrade);
        write(" you");
        strike(Key.Return);
        Assert.Equal(["see you"], echoes());
    }

    [Theory]
    [InlineData("line box")]
    [InlineData("small box")]
    [InlineData("chat window")]
    public void A_line_continues_when_the_partner_ends_the_trade(string place)
    {
        beginLine(place);
        write("see");
        Wire.Receive("25 'Lan'");
        frames(2 * FRAMES_A_SECOND);
        write(" you");
        // This message has no fields; it tells that the partner has ended the trade.
        Wire.Receive("39");
        frames();
        Assert.False(MapScr.isShowTrade);
        write(" soon");
        // All three parts, from before, during and after the trade, make up one line.
        strike(Key.Return);
        Assert.Equal(["see you soon"], echoes());
    }

    [Theory]
    [InlineData(ItemGame.U_GOT_NGOC)]
    [InlineData(ItemGame.U_LUYEN_TRUC)]
    public void A_half_typed_line_outlasts_polishing_and_scroll_crafting(int window)
    {
        strike(Key.Space);
        write("see");
        Map.openPopup(window);
        // Opens and closes the window between two halves of the line without any frame, so its own
        // code must leave the keys with the line.
        GameCanvas.currentPop.closePopup();
        write(" you");
        strike(Key.Return);
        Assert.Equal(["see you"], echoes());
    }

    [Fact]
    public void The_line_box_takes_no_keys_under_a_menu_and_outlasts_it()
    {
        strike(Key.Space);
        write("see");
        pause();
        command("/menu");
        frames(2 * FRAMES_A_SECOND);
        // An open menu has the keys, so these characters must vanish and not appear in the line.
        write("never");
        // Picks an entry by keys alone; Return must reach the menu and not send "see".
        strike(Key.DownArrow, Key.Return);
        exchange();
        Assert.Null(GameCanvas.menu);
        write(" you");
        strike(Key.Return);
        Assert.Equal(["see you"], echoes());
    }

    // A touch ends the composition before the choice, but keys may leave it unfinished.
    [Theory]
    [InlineData("", false, "view", false)]
    [InlineData("see", false, "view", true)]
    [InlineData("viê", true, "view", true)]
    [InlineData("", false, "chat", false)]
    [InlineData("see", false, "chat", false)]
    [InlineData("viê", true, "chat", false)]
    [InlineData("see", false, "number", false)]
    public void A_choice_closes_the_line_box_if_it_is_empty_or_replaced(string line, bool isComposed, string choice, bool isKept)
    {
        strike(Key.Space);
        if (isComposed) Input.Compose(line);
        else write(line);
        // The frame lets the composition show in the field before the menu opens above it.
        frames();
        PersonMenu menu = new(() => true);
        menu.add("view", () => MapScr.gI().resetButton());
        menu.add("chat", () => TeamListPopupQor.gI().chatFriend("Lan"));
        menu.add("number", () => GameCanvas.inputDlg.show("?", new CommandGame("", 0), TFieldQor.INPUT_TYPE_NUMERIC));
        menu.open(3);
        press(choice);
        frames(3);
        Assert.Null(GameCanvas.menu);
        // An empty line is closed by any choice. A line with text stays after "view" but gives way
        // to a chat with a friend or to the number dialog. Display.Text also contains an
        // unfinished composition, so "viê" counts as text.
        Assert.Equal((isKept, isKept ? line : ""), (ChatTextFieldQor.gI().isShow, ChatTextFieldQor.gI().tfChat.input.Display.Text));
        // Only the chat opens a new line, whose reader is checked below.
        if (choice != "chat") return;

        write("hi");
        strike(Key.Return);
        exchange();
        // The new line goes to Lan alone, so the public chat has no echo and the current tab has
        // the line.
        Assert.Equal([], echoes());
        Assert.Contains("c0hi", ChatManagerQor.gI().getCurrentChatTab().contents);
    }

    // The player pauses in the middle of a word when the screen changes.
    [Theory]
    [InlineData("line box", "/rate", "/alert")]
    [InlineData("line box", "/go 2")]
    [InlineData("line box", "/die")]
    [InlineData("line box", "/dialog")]
    [InlineData("small box", "/dialog")]
    [InlineData("small box", "/go 2")]
    [InlineData("chat window", "/reward")]
    [InlineData("chat window", "/die", "/dialog")]
    public void Nothing_that_arrives_interrupts_a_composition(string place, params string[] arriving)
    {
        beginLine(place);
        write("toi ");
        Input.Compose("viê");
        foreach (string each in arriving)
        {
            frames(2 * FRAMES_A_SECOND);
            command(each);
        }
        // The map may still be loading, and the composition must last until it is there.
        until(() => !GameCanvas.isLoading, "the map");
        frames(2 * FRAMES_A_SECOND);
        // The input method replaces the unfinished "viê" by the whole word, so the letters must
        // not appear twice.
        Input.Type("việt", byKey: false);
        frames();
        // More characters than the line box takes, to show that its limit still holds after the
        // interruption.
        write(new string('!', 50));
        strike(Key.Return);
        // The line box ends at 40 characters: "toi việt" has 8, so 32 of the 50 marks fit. The
        // other two fields take all 58.
        Assert.Equal(["toi việt" + new string('!', place == "line box" ? 32 : 50)], echoes());
    }

    [Fact]
    public void Keys_alone_open_the_chat_window_by_the_menu_and_close_it()
    {
        // M opens the menu, four steps down reach the chat, and Return opens it.
        strike(Key.M, Key.DownArrow, Key.DownArrow, Key.DownArrow, Key.DownArrow, Key.Return);
        Assert.IsType<MsgPopupQor>(GameCanvas.currentPop);
        foreach (string line in new[] { "one", "two" })
        {
            // No field is clicked: the window must give the keys to its field when it opens and
            // leave them there after the first Return.
            write(line);
            strike(Key.Return);
        }
        strike(Key.Escape);
        Assert.Null(GameCanvas.currentPop);
        // Closing the window must release the map's keys, or the hero could not be moved
        // afterwards.
        Assert.False(MapScr.gI().isLockKey);
        Assert.Equal(["one", "two"], echoes());
    }
}
