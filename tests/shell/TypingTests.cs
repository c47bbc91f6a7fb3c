using Kessar.Engine;

namespace Kessar.Tests;

// Chat on the map, by mouse and keys, against the practice server.
public class TypingTests : SteppedGame
{
    public TypingTests()
    {
        arrive("Mai");
        frames(5);
    }

    // Waits for the server's echo of a last line, and gives what came back before it.
    string[] heard()
    {
        List<string> lines = ChatManagerQor.gI().chatTabs[ChatManagerQor.TAB_PUBLIC].contents;
        Service.gI().chat("over");
        until(() => lines.Contains("c0over"), "the echo");
        return [.. lines.Where((_, i) => i > 0 && lines[i - 1] == "c3@Mai").Select(line => line[2..]).SkipLast(1)];
    }

    [Fact]
    public void Return_arrives_twice_in_the_small_box_and_sends_one_line_while_a_click_beside_it_sends_none()
    {
        MsgMiniPoppupQor mini = MsgMiniPoppupQor.gI();
        tap(mini.rectArr);
        frames(40);
        tap(mini.tfChat.rectBg);
        float x = Char.itMe().x;
        strike(Key.D, Key.M, Key.Space);
        write("xin chào");
        strike(Key.Return);
        Assert.Equal(x, Char.itMe().x);
        Assert.False(GameCanvas.menu != null || ChatTextFieldQor.gI().isShow);

        tap(mini.tfChat.rectBg);
        write("half a");
        tap(GameCanvas.objGame);
        Assert.Null(InputField.Current);
        Assert.Equal(["xin chào"], heard());
    }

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
        Assert.Equal(["one", "two"], heard());
    }

    [Fact]
    public void The_line_box_sends_once_a_second_whatever_is_written_faster_and_Escape_drops_its_text()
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
        Assert.Equal("c0one", ChatManagerQor.gI().chatTabs[ChatManagerQor.TAB_PUBLIC].contents[^1]);
        frames(2 * FRAMES_A_SECOND);
        Assert.Equal(lines, heard());
    }

    [Theory]
    [InlineData("/trade")]
    [InlineData("/dialog")]
    public void A_line_that_is_being_typed_is_finished_under_whatever_arrives(string arriving)
    {
        strike(Key.Space);
        write("see");
        command(arriving);
        Assert.Null(GameCanvas.currentDlg);
        write(" you");
        strike(Key.Return);
        Assert.Contains("see you", heard());
    }

    // He has paused first: the wait, though unseen, has the keys then.
    [Theory]
    [InlineData("line box", 0)]
    [InlineData("line box", 2)]
    [InlineData("chat window", 2)]
    [InlineData("small box", 2)]
    public void The_letters_that_walk_are_typed_into_an_open_line_during_an_unseen_wait(string place, int pause)
    {
        beginLine(place);
        write("I ");
        frames(pause * FRAMES_A_SECOND);
        float x = Me.x;
        line.Lag = 4;
        Service.gI().itemBodyToBag(ItemGame.T_WEAPON);
        foreach (Key key in new[] { Key.S, Key.A, Key.W, Key.D, Key.LeftArrow })
        {
            Input.Press(key, true);
            if (key != Key.LeftArrow) write(key.ToString().ToLowerInvariant());
            frames(2);
            Input.Press(key, false);
        }
        Assert.True(UnderWay.isWaiting);
        frames(FRAMES_A_SECOND);
        strike(Key.Return);
        line.Lag = 0;
        Assert.Equal((x, "I sawd"), (Me.x, heard().LastOrDefault()));
    }

    // A quest route goes from map to map while one writes.
    [Theory]
    [InlineData("/go 2", "line box")]
    [InlineData("/go 2", "chat window")]
    [InlineData("/go 2", "small box")]
    [InlineData("/die", "line box")]
    [InlineData("/die", "chat window")]
    [InlineData("/die", "small box")]
    public void A_line_that_is_being_typed_is_finished_on_the_next_map_and_by_the_dead(string fate, string place)
    {
        beginLine(place);
        write("see");
        command(fate);
        until(() => fate == "/die" ? Me.statusM == Char.S_DEAD : LoadMapgame.mapID == 2 && !Char.ischangingMap, fate);
        frames(2 * FRAMES_A_SECOND);
        write(" you");
        strike(Key.Return);
        Assert.Contains("see you", heard());
    }

    // He thinks about his line for a while, before and after it comes.
    [Theory]
    [InlineData("line box")]
    [InlineData("small box")]
    [InlineData("chat window")]
    public void A_line_goes_on_above_what_comes_by_itself_and_Return_leaves_that_unanswered(string place)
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
            Assert.Equal($"see {each}", InputField.Current.Text);
            Assert.True(frameOf(each).ScreenRect.Cut(ChatTextFieldQor.gI().objBg.ScreenRect).Empty, each);
            strike(Key.Return, Key.Return);
            Assert.True(isAsked(), each);

            frames(2 * FRAMES_A_SECOND);
            strike(Key.Escape);
            Assert.False(isAsked(), each);
            GameCanvas.endPopup();
            frames(2);
        }
        Assert.Equal(arriving.Select(each => $"see {each}"), heard());

        static UIObject frameOf(string command) => command switch
        {
            "/input" => GameCanvas.inputDlg.rectBg,
            _ => (UIObject)GameCanvas.currentDlg.modal.root.Children[0],
        };

        static bool isAsked() => GameCanvas.currentDlg != null;
    }

    // A trade opens beneath his line.
    [Theory]
    [InlineData("line box", "/party")]
    [InlineData("small box", "/party")]
    public void Whoever_answers_at_the_top_edge_writes_on(string place, string asked)
    {
        beginLine(place);
        write("see");
        command(asked);
        frames(FRAMES_A_SECOND);
        write(" you");
        frames(FRAMES_A_SECOND);
        tap((UIObject)TopRequestDialog.gI().textOk.trans.Parent);
        Assert.Null(TopRequestDialog.gI().request);
        write(" soon");
        frames(FRAMES_A_SECOND);
        strike(Key.Return);
        Assert.Equal(["see you soon"], heard());
    }

    // The first comes too soon to mean what has just appeared.
    [Theory]
    [InlineData("line box", "/dialog")]
    [InlineData("small box", "/trade")]
    [InlineData("chat window", "/input")]
    [InlineData("chat window", "/reward")]
    public void Escape_closes_what_has_come_by_itself_before_it_gives_up_the_line(string place, string arriving)
    {
        beginLine(place);
        write("see");
        pause();
        command(arriving);
        strike(Key.Escape);
        Assert.NotNull(GameCanvas.currentDlg);
        frames(2 * FRAMES_A_SECOND);
        strike(Key.Escape);
        Assert.Null(GameCanvas.currentDlg);
        write(" you");
        Assert.Equal("see you", InputField.Current.Text);
    }

    [Fact]
    public void The_chat_icon_leaves_an_open_line_to_its_reader()
    {
        TeamListPopupQor.gI().chatFriend("Lan");
        write("dear");
        command("/die");
        frames(2);
        tap((UIObject)Stage.Find("objChat"));
        write(" Lan");
        strike(Key.Return);
        Assert.Equal([], heard());
        Assert.Contains("c0dear Lan", ChatManagerQor.gI().findTab("Lan").contents);
    }

    // An input method still holds the last word.
    [Theory]
    [InlineData("line box")]
    [InlineData("small box")]
    [InlineData("chat window")]
    public void A_line_outlasts_the_connection_but_is_not_for_another_hero(string place)
    {
        beginLine(place);
        write("see ");
        Input.Compose("bạ");
        frames(2);
        comeBack();
        strike(Key.Space);
        Assert.Equal("see bạ", InputField.Current.Text);

        loseLine();
        enter("Lan");
        frames(5);
        strike(Key.Space);
        Assert.Equal("", InputField.Current.Text);
    }

    void comeBack()
    {
        loseLine();
        login("Mai");
        until(() => isOnMap(1), "the map");
    }

    [Fact]
    public void A_line_that_is_finished_in_the_small_box_after_a_lost_connection_leaves_the_next_one_there()
    {
        beginLine("small box");
        write("see");
        comeBack();
        beginLine("small box");
        write(" you");
        strike(Key.Return);
        beginLine("small box");
        write("half a");
        tap(GameCanvas.objGame);
        frames(FRAMES_A_SECOND);
        strike(Key.Space);
        write("hello");
        strike(Key.Return);
        Assert.Equal(["see you", "hello"], heard());
    }

    // In the small box he has clicked elsewhere, and Escape closes the chat window.
    [Theory]
    [InlineData("small box", false)]
    [InlineData("chat window", false)]
    [InlineData("small box", true)]
    public void Whoever_has_left_a_line_begins_a_new_one_with_Space_and_finds_the_old_one_where_it_was(string place, bool isLineLost)
    {
        beginLine(place);
        write("half a");
        if (place == "small box") tap(GameCanvas.objGame);
        else strike(Key.Escape);
        frames(FRAMES_A_SECOND);
        if (isLineLost) comeBack();
        strike(Key.Space);
        write("hello");
        strike(Key.Return);
        Assert.Equal("half a", MsgMiniPoppupQor.gI().tfChat.input.Text);
        Assert.Equal("hello", heard()[^1]);
    }

    [Theory]
    [InlineData("small box")]
    [InlineData("chat window")]
    public void What_the_party_can_t_hear_is_still_in_the_field_and_the_chat_says_why(string place)
    {
        beginLine(place);
        if (place == "small box") MsgMiniPoppupQor.gI().clickTab(0, ChatManagerQor.TAB_PARTY);
        else MsgPopupQor.gI().clickTab(ChatManagerQor.TAB_PARTY);
        if (place == "small box") tap(MsgMiniPoppupQor.gI().tfChat.rectBg);
        write("see");
        strike(Key.Return);
        Assert.Equal(mText.NOT_IN_PARTY, string.Join(' ', ChatManagerQor.gI().getCurrentChatTab().contents[^1..]));
        if (place == "small box")
        {
            // He has been told, and runs on.
            float x = Me.x;
            Input.Press(Key.D, true);
            write("d");
            frames(10);
            Input.Press(Key.D, false);
            Assert.True(Me.x > x);
            tap(MsgMiniPoppupQor.gI().tfChat.rectBg);
        }
        write(" you");
        Assert.Equal("see you", InputField.Current.Text);

        // It goes on in the line box, which hides the chat.
        frames(4 * FRAMES_A_SECOND);
        command("/dialog");
        strike(Key.Return);
        Assert.Equal((mText.NOT_IN_PARTY, "see you"), (InfoMeObj.infoWaitToShow[^1].s, InputField.Current.Text));
    }

    // An input method still holds the last word when the lesson begins.
    [Theory]
    [InlineData("line box")]
    [InlineData("small box")]
    public void A_line_goes_on_above_a_lesson_whose_button_answers_to_the_mouse_meanwhile(string place)
    {
        Me.listItemBag = [null, new() { template = new(94, ItemGame.T_WEAPON, 2, "sword", "", 0, -1, 0, false), quantity = 1, indexUI = 1 }];
        beginLine(place);
        write("see ");
        Input.Compose("bạ");
        frames(2 * FRAMES_A_SECOND);
        GameCanvas.setTaskUI(TutorialStep.MENU);
        frames(2 * FRAMES_A_SECOND);
        Input.Type("bạn", byKey: false);
        frames();
        foreach (int next in new[] { TutorialStep.BAG, TutorialStep.WEAPON })
        {
            Assert.True(GameCanvas.rectSubTaskUI.ScreenRect.Cut(ChatTextFieldQor.gI().objBg.ScreenRect).Empty);
            tap(GameCanvas.rectSubTaskUI);
            frames(2 * FRAMES_A_SECOND);
            write($" {next}");
            Assert.Equal(next, GameCanvas.indexSubTask);
        }
        strike(Key.Return);
        Assert.Equal(["see bạn 1 2"], heard());
        Assert.True(GameCanvas.isShowTaskUI && GameCanvas.indexSubTask == TutorialStep.WEAPON);

        // Escape leaves the next line, and Return is the lesson's again.
        strike(Key.Space);
        write("never");
        strike(Key.Escape);
        Assert.False(ChatTextFieldQor.gI().isShow);
        Assert.Equal(TutorialStep.WEAPON, GameCanvas.indexSubTask);
        strike(Key.Return);
        Assert.Equal(TutorialStep.USE_WEAPON, GameCanvas.indexShowTaskUI);
    }

    [Fact]
    public void In_a_duel_the_keys_are_the_hero_s_while_a_lesson_waits_for_its_end()
    {
        GameCanvas.setTaskUI(TutorialStep.MENU);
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
        Assert.Equal(["see"], heard());
    }

    // The party's window opens at once, the zones with the server's answer, and refining has only a tray.
    [Theory]
    [InlineData("party")]
    [InlineData("zones")]
    [InlineData("refining")]
    public void Half_a_line_makes_room_for_the_window_that_he_opens_and_waits_in_the_small_box(string window)
    {
        strike(Key.Space);
        write("half ");
        Input.Compose("a");
        frames(2 * FRAMES_A_SECOND);
        PersonMenu menu = new(() => true);
        menu.add("party", Map.doShowTeam);
        menu.add("zones", Map.doOpenZone);
        menu.add("refining", () => Map.openPopup(ItemGame.U_TINH_LUYEN_AO));
        menu.open(3);
        press(window);
        until(() => GameCanvas.currentPop != null || MapScr.mode != MapScr.Mode.None, "the window");
        frames(2);
        Assert.False(ChatTextFieldQor.gI().isShow);

        strike(Key.Escape);
        tap(MsgMiniPoppupQor.gI().tfChat.rectBg);
        write(" line");
        strike(Key.Return);
        Assert.Equal(["half a line"], heard());
    }

    // He has clicked beside his line, and thinks about its end.
    [Theory]
    [InlineData("/rate")]
    [InlineData("/review")]
    public void Half_a_line_stays_above_a_window_that_comes_by_itself(string window)
    {
        strike(Key.Space);
        write("see");
        tap(GameCanvas.objGame);
        pause();
        if (window[0] == '/') command(window);
        else Wire.Receive(window);
        until(() => GameCanvas.currentPop != null, "the window");
        frames(2 * FRAMES_A_SECOND);
        write(" you");
        strike(Key.Return);
        Assert.Equal(["see you"], heard());
    }

    // He has clicked into the small box, but not written yet.
    [Fact]
    public void Whoever_was_about_to_write_in_the_small_box_writes_above_a_talk()
    {
        beginLine("small box");
        pause();
        Me.npcFocus = MapScr.listNpc[0];
        Wire.Receive($"27 {Me.npcFocus.template.npcTemplateId:X4} 'Will you?' 02 'Yes' 'No'");
        frames(2 * FRAMES_A_SECOND);
        write("was");
        strike(Key.Return);
        Assert.IsType<ChatTaskPopupQor>(GameCanvas.currentPop);

        // The keys are his hero's after the talk.
        strike(Key.Escape);
        float x = Me.x;
        Input.Press(Key.D, true);
        frames(10);
        Input.Press(Key.D, false);
        Assert.True(Me.x > x);
        Assert.Equal(["was"], heard());
    }

    // He sits at a window, and has not seen yet that the game is over.
    [Theory, InlineData(false), InlineData(true)]
    public void Whoever_is_thrown_out_while_he_writes_reads_why(bool hasSent)
    {
        beginLine("chat window");
        frames(FRAMES_A_SECOND);
        write("see you");
        if (hasSent) strike(Key.Return);
        command("/kick Bye");
        until(() => GameCanvas.currentScr is ServerSelectScr, "the login screen");
        strike(Key.Return);
        Assert.Equal((GameCanvas.msgdlg, "Bye"), (GameCanvas.currentDlg, GameCanvas.msgdlg.text));
        frames(FRAMES_A_SECOND);
        strike(Key.Return);
        Assert.Null(GameCanvas.currentDlg);
    }

    // He may also have sent a line just now, and be about to begin the next.
    [Theory]
    [InlineData("line box", "see")]
    [InlineData("chat window", "see")]
    [InlineData("chat window", "")]
    public void A_line_that_is_being_typed_does_not_become_the_answer_to_a_quiz(string place, string begun)
    {
        beginLine(place);
        frames(FRAMES_A_SECOND);
        write(begun);
        pause();
        Wire.Receive("5C 'Capital?' 0007");
        frames(5);
        write(" you");
        strike(Key.Return);
        Assert.Equal((GameCanvas.inputDlg, ""), (GameCanvas.currentDlg, GameCanvas.inputDlg.tfInput.text));
        Assert.Equal([$"{begun} you"], heard());
    }

    [Theory]
    [InlineData("5C 'Capital?' 0007", "5C0007000548616E6F69")]
    public void A_quiz_that_gives_way_to_a_word_on_his_sale_comes_back_after_it(string quiz, string answer)
    {
        MapScr.gI().openPopup(ItemGame.U_BAN_VAT_PHAM);
        frames(FRAMES_A_SECOND);
        Array.ForEach(quiz.Split('|'), message => Wire.Receive(message));
        frames(5);
        strike(Key.Return);
        Assert.Equal((GameCanvas.msgdlg, mText.banChuaNhapTien), (GameCanvas.currentDlg, GameCanvas.msgdlg.text));

        frames(FRAMES_A_SECOND);
        strike(Key.Escape);
        pause();
        Assert.Equal((GameCanvas.inputDlg, "Capital?"), (GameCanvas.currentDlg, GameCanvas.inputDlg.textInfo));

        frames(2 * FRAMES_A_SECOND);
        RecordingSession session = new();
        Service.gI().session = session;
        tap(GameCanvas.inputDlg.tfInput.rectBg);
        write("Hanoi");
        strike(Key.Return);
        Assert.Contains(answer, session.Bytes);
    }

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
    public void The_dead_get_up_before_their_line_is_finished()
    {
        strike(Key.Space);
        write("see");
        command("/die");
        until(() => Me.statusM == Char.S_DEAD, "death");
        frames(2);
        tap((UIObject)Stage.Find("clickCenter"));
        press(mText.dead[1]);
        until(() => Me.statusM == Char.S_STAND && !Char.ischangingMap, "the town");
        frames(2 * FRAMES_A_SECOND);
        write(" you");
        strike(Key.Return);
        Assert.Contains("see you", heard());
    }

    [Fact]
    public void The_line_box_stays_above_what_an_NPC_says_on_a_quest_route()
    {
        strike(Key.Space);
        Me.npcFocus = MapScr.listNpc[0];
        Wire.Receive($"27 {Me.npcFocus.template.npcTemplateId:X4} 'Will you?' 02 'Yes' 'No'");
        frames(2 * FRAMES_A_SECOND);
        write("was");
        strike(Key.Return);
        Assert.IsType<ChatTaskPopupQor>(GameCanvas.currentPop);
        Assert.Equal(["was"], heard());
    }

    // Nobody types into a rating or a trade: he goes on above it.
    [Theory]
    [InlineData("line box")]
    [InlineData("small box")]
    public void A_line_that_is_being_typed_outlasts_every_window_that_opens_by_itself(string place)
    {
        string[] arriving = ["/rate", "/review", "/topup", "/opening", "/alert", "/menu", "25 'Lan'"];
        foreach (string window in arriving)
        {
            beginLine(place);
            write("see");
            if (window[0] == '/') command(window);
            else Wire.Receive(window);
            frames(3 * FRAMES_A_SECOND);
            Assert.True(GameCanvas.menu != null || GameCanvas.currentPop is not (null or MsgPopupQor));
            // A menu has the keys for itself.
            if (GameCanvas.menu != null) strike(Key.Escape);
            write($" {window}");
            strike(Key.Return);
            GameCanvas.closeMenu();
            GameCanvas.endPopup();
            // What comes right after a line may be its answer.
            frames(FRAMES_A_SECOND);
        }
        Assert.Equal(arriving.Select(window => $"see {window}"), heard());
    }

    [Fact]
    public void A_line_that_is_being_typed_outlasts_two_trades_that_began_and_ended_in_his_fall()
    {
        strike(Key.Space);
        write("see");
        Me.startDie((short)(Me.x + 100), (short)Me.y);
        frames();
        Wire.Receive("25 'Lan'");
        Wire.Receive("25 'Bo'");
        Assert.True(MapScr.isShowTrade);
        until(() => Me.statusM == Char.S_DEAD, "the end of the fall");
        Assert.False(MapScr.isShowTrade);
        write(" you");
        strike(Key.Return);
        Assert.Equal(["see you"], heard());
    }

    [Theory]
    [InlineData("line box")]
    [InlineData("small box")]
    [InlineData("chat window")]
    public void A_line_goes_on_when_the_partner_ends_the_trade_beneath_it(string place)
    {
        beginLine(place);
        write("see");
        Wire.Receive("25 'Lan'");
        frames(2 * FRAMES_A_SECOND);
        write(" you");
        Wire.Receive("39");
        frames();
        Assert.False(MapScr.isShowTrade);
        write(" soon");
        strike(Key.Return);
        Assert.Equal(["see you soon"], heard());
    }

    [Theory]
    [InlineData(ItemGame.U_GOT_NGOC)]
    [InlineData(ItemGame.U_LUYEN_TRUC)]
    public void A_line_that_is_being_typed_outlasts_polishing_and_the_crafting_of_scrolls(int window)
    {
        strike(Key.Space);
        write("see");
        Map.openPopup(window);
        GameCanvas.currentPop.closePopup();
        write(" you");
        strike(Key.Return);
        Assert.Equal(["see you"], heard());
    }

    [Fact]
    public void The_line_box_hears_nothing_under_a_menu_and_outlasts_the_choice()
    {
        strike(Key.Space);
        write("see");
        pause();
        command("/menu");
        frames(2 * FRAMES_A_SECOND);
        write("never");
        strike(Key.DownArrow, Key.Return);
        exchange();
        Assert.Null(GameCanvas.menu);
        write(" you");
        strike(Key.Return);
        Assert.Equal(["see you"], heard());
    }

    // By touch the word is finished before the choice, by keys it may still be in the making.
    [Theory]
    [InlineData("", false, "view", false)]
    [InlineData("see", false, "view", true)]
    [InlineData("viê", true, "view", true)]
    [InlineData("", false, "chat", false)]
    [InlineData("see", false, "chat", false)]
    [InlineData("viê", true, "chat", false)]
    [InlineData("see", false, "number", false)]
    public void The_line_box_goes_with_a_choice_when_it_is_empty_or_another_field_opens(string line, bool isComposed, string choice, bool isKept)
    {
        strike(Key.Space);
        if (isComposed) Input.Compose(line);
        else write(line);
        frames();
        PersonMenu menu = new(() => true);
        menu.add("view", () => MapScr.gI().resetButton());
        menu.add("chat", () => TeamListPopupQor.gI().chatFriend("Lan"));
        menu.add("number", () => GameCanvas.inputDlg.show("?", new CommandGame("", 0), TFieldQor.INPUT_TYPE_NUMERIC));
        menu.open(3);
        press(choice);
        frames(3);
        Assert.Null(GameCanvas.menu);
        Assert.Equal((isKept, isKept ? line : ""), (ChatTextFieldQor.gI().isShow, ChatTextFieldQor.gI().tfChat.input.Display.Text));
        if (choice != "chat") return;

        write("hi");
        strike(Key.Return);
        exchange();
        Assert.Equal([], heard());
        Assert.Contains("c0hi", ChatManagerQor.gI().getCurrentChatTab().contents);
    }

    // He pauses in the middle of his word, as one does when the screen changes.
    [Theory]
    [InlineData("line box", "/rate", "/alert")]
    [InlineData("line box", "/go 2")]
    [InlineData("line box", "/die")]
    [InlineData("line box", "/dialog")]
    [InlineData("small box", "/dialog")]
    [InlineData("small box", "/go 2")]
    [InlineData("chat window", "/reward")]
    [InlineData("chat window", "/die", "/dialog")]
    public void An_input_method_finishes_its_word_whatever_comes(string place, params string[] arriving)
    {
        beginLine(place);
        write("toi ");
        Input.Compose("viê");
        foreach (string each in arriving)
        {
            frames(2 * FRAMES_A_SECOND);
            command(each);
        }
        until(() => !GameCanvas.isLoading, "the map");
        frames(2 * FRAMES_A_SECOND);
        Input.Type("việt", byKey: false);
        frames();
        write(new string('!', 50));
        strike(Key.Return);
        Assert.Equal(["toi việt" + new string('!', place == "line box" ? 32 : 50)], heard());
    }

    [Fact]
    public void Keys_alone_lead_through_the_menu_into_the_chat_window_and_out()
    {
        strike(Key.M, Key.DownArrow, Key.DownArrow, Key.DownArrow, Key.DownArrow, Key.Return);
        Assert.IsType<MsgPopupQor>(GameCanvas.currentPop);
        foreach (string line in new[] { "one", "two" })
        {
            write(line);
            strike(Key.Return);
        }
        strike(Key.Escape);
        Assert.Null(GameCanvas.currentPop);
        Assert.False(MapScr.gI().isLockKey);
        Assert.Equal(["one", "two"], heard());
    }
}
