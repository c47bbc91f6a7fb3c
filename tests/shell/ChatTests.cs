/*
 * Tests the chat as a whole: the tabs kept by ChatManagerQor, the small box on the map, the large
 * window and the box for typing. Tabs 0 to 3 are the channels and private tabs follow from
 * CHANNELS on, so closing one moves those behind it. Lines come in through say, which writes to
 * the public tab directly, or as messages through Wire.Receive, and answers are judged by the
 * bytes in the session. The views share the manager's current tab and its list of waiting letters,
 * so many tests open one view, change something and look at another. Views follow only after
 * frames or an update.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar.Tests;

// The tabs, and the views that show them.
public class ChatTests : ShellTest
{
    /// <summary>
    /// Asked for at each use and not kept in a field, so a test works with whichever instance is
    /// current.
    /// </summary>
    static ChatManagerQor chat => ChatManagerQor.gI();
    static MsgMiniPoppupQor mini => MsgMiniPoppupQor.gI();

    /// <summary>
    /// The hero's name decides which private lines are his own: whisper addresses Mai unless told
    /// otherwise, and a line from Mai is one that the player wrote.
    /// </summary>
    public ChatTests()
    {
        emptyScreen();
        Char.itMe().name = "Mai";
        MapScr.gI().objBg = mUILib.CreatePanel(GameCanvas.objUIGame, 0, 0, GameCanvas.w, GameCanvas.h, "map");
        mini.init();
    }

    static void say(string text) => chat.addChat(ChatManagerQor.TAB_PUBLIC, "Ai", text);

    /// <summary>
    /// Takes the way of a real message, with sender, receiver and text, so it also opens tabs and
    /// fills the list of waiting letters.
    /// </summary>
    static void whisper(string from, string to = "Mai") => Wire.Receive($"EA '{from}' '{to}' 'from {from}'");

    // The last text alone has more lines than a tab keeps.
    [Theory]
    [InlineData(1)]
    [InlineData(900)]
    public void A_full_tab_keeps_its_explanation_and_the_newest_lines(int words)
    {
        List<string> lines = chat.chatTabs[ChatManagerQor.TAB_PUBLIC].contents;
        string intro = lines[0];
        // A text takes a line for the speaker and at least one for its words, so 40 texts already
        // exceed the 50 lines of a tab.
        for (int i = 0; i < 40; i++) say($"hello {i}");
        say(string.Join(' ', Enumerable.Repeat("word", words)) + " end");
        // The explanation stays at index 0 while the oldest lines after it are dropped. With 900
        // words the last text alone fills the rest, so "hello 39" is gone too.
        Assert.Equal((50, intro), (lines.Count, lines[0]));
        Assert.EndsWith("end", lines[^1], StringComparison.Ordinal);
        Assert.Equal(words == 1, lines.Contains("c0hello 39"));
    }

    [Fact]
    public void A_new_language_applies_to_the_channels_and_the_chat_box()
    {
        ChatTextFieldQor box = ChatTextFieldQor.gI();
        // Opens the box once in the old language, so that the test covers a box that already
        // exists and not only a new one.
        box.startChat(null, chat.getCurrentChatTab());
        box.close();
        say("hello");
        // The view is removed so that init builds it again with the new texts.
        mini.objBg.Destroy();
        mText.lang = mText.L_TH;
        mText.loadLanguage();
        mini.init();
        box.startChat(null, chat.getCurrentChatTab());

        ChatTabObj tab = chat.getCurrentChatTab();
        // The explanation may be wrapped into several lines, so they are joined before the
        // comparison. The last two lines are what was said before the change, which is kept.
        Assert.Equal((mText.PUBLICCHAT[0], $"c8{mText.PUBLICCHAT[1]}"), (tab.ownerName, string.Concat(tab.contents[..^2])));
        Assert.Equal(["c3@Ai", "c0hello"], tab.contents[^2..]);
        Assert.Equal([mText.PUBLICCHAT[0], mText.chat], texts(box.objBg));

        static IEnumerable<string> texts(DisplayObject o) => o.Children.SelectMany(texts).Concat(o is UIText { Text: not "" } text ? [text.Text] : []);
    }

    // The box closes in the middle of a word.
    [Fact]
    public void A_line_of_a_closed_chat_box_moves_to_the_small_box()
    {
        ChatTextFieldQor box = ChatTextFieldQor.gI();
        box.startChat(null, chat.getCurrentChatTab());
        write("xin ");
        // The syllable is only composed, not yet typed. Closing the box must keep it along with
        // the finished text.
        Input.Compose("chà");
        frames();
        box.close();
        frames();
        Assert.Equal("xin chà", mini.tfChat.myText.text.Text);
        // The line has moved and not been copied, so the chat box is empty for other readers and
        // for the public tab as well.
        foreach (int reader in new[] { ChatManagerQor.TAB_PARTY, ChatManagerQor.TAB_PUBLIC })
        {
            box.startChat(null, chat.chatTabs[reader]);
            frames();
            Assert.Equal("", box.tfChat.myText.text.Text);
        }
        // Closing the box while it is empty must not wipe the line that the small box holds.
        box.close();
        Assert.Equal("xin chà", mini.tfChat.myText.text.Text);
    }

    [Fact]
    public void Private_lines_go_to_the_partners_tab_and_own_ones_are_read()
    {
        whisper("Bo");
        whisper("Bo");
        whisper("Mai", to: "Bo");
        whisper("Mai", to: "Cam");
        // Each whisper adds two lines, one for the speaker and one for the text. Bo's tab has two
        // letters and an answer, which makes 6, and Cam's has one answer.
        Assert.Equal([("Bo", 6), ("Cam", 2)], chat.chatTabs[4..].Select(tab => (tab.ownerName, tab.contents.Count)));
        // Bo wrote twice but waits once, and Cam is not listed because only the player has written
        // there. The current tab stays 0, and 4 is the index of Bo's tab.
        Assert.Equal(["Bo"], chat.waitList);
        Assert.Equal((0, 4), (chat.currentTabIndex, chat.postWaitPerson()));
    }

    [Fact]
    public void The_envelope_opens_one_letter_after_the_other()
    {
        whisper("Bo");
        whisper("Cam");
        // Opening a letter takes its sender off the list, so the next click on the envelope finds
        // Cam.
        foreach (string sender in new[] { "Bo", "Cam" })
        {
            MapScr.gI().doButIcon(MapScr.BUT_MAIL);
            Assert.Equal(sender, chat.getCurrentChatTab().ownerName);
            MsgPopupQor.gI().close();
        }
    }

    // A private tab opens again despite new lines of the party, but not despite a new letter.
    [Theory]
    [InlineData("", "Bo")]
    [InlineData("party", "Bo")]
    [InlineData("letter party", "Cam")]
    [InlineData("closed", "clan")]
    [InlineData("closed party", "party")]
    [InlineData("world", "world")]
    [InlineData("world party", "party")]
    public void The_envelope_opens_a_waiting_letter_or_the_last_tab(string since, string expected)
    {
        // The clan is the channel and Bo's letter has been read, so Bo's tab is the last one
        // opened. The public line that follows is in each case and must have no effect.
        mini.clickTab(0, ChatManagerQor.TAB_CLAN);
        whisper("Bo");
        openAndClose();
        say("hello");
        if (since.Contains("world")) mini.clickTab(0, ChatManagerQor.TAB_WORLD);
        if (since.Contains("letter")) whisper("Cam");
        if (since.Contains("party")) Wire.Receive("EC 'Dan' 'hello'");
        // Without Bo's tab the envelope falls back to the channel, unless a party line is waiting.
        if (since.Contains("closed")) chat.chatTabs.Remove(chat.findTab("Bo"));

        string tab = openAndClose();
        Assert.Equal(expected switch { "clan" => mText.CLANCHAT[0], "party" => mText.PARTYCHAT[0], "world" => mText.GLOBALCHAT[0], _ => expected }, tab);
        // Reading through the envelope does not change the channel. Only the click on the small
        // box does.
        Assert.Equal(since.Contains("world") ? ChatManagerQor.TAB_WORLD : ChatManagerQor.TAB_CLAN, chat.channel);

        static string openAndClose()
        {
            MapScr.gI().doButIcon(MapScr.BUT_MAIL);
            // Read before closing, since closing puts the small box's channel back as the current
            // tab.
            string name = chat.getCurrentChatTab().ownerName;
            MsgPopupQor.gI().close();
            return name;
        }
    }

    // A window may have no cover, and the smith's tray has none.
    [Fact]
    public void The_sign_of_a_waiting_letter_stays_in_the_same_corner()
    {
        whisper("Bo");
        ZonePopupQor.gI().init();
        Vector2 corner = placeOfSign();
        ClanPopupQor.gI().init();
        Assert.Equal(corner, placeOfSign());
        // The popup must be gone before the smith's tray opens, so that the sign is placed by the
        // tray alone.
        GameCanvas.endPopup();
        MapScr.gI().openPopup(ItemGame.U_TINH_LUYEN_AO);
        ModeTray.create(MapScr.gI().objBg);
        Assert.Equal(corner, placeOfSign());

        // Lets a frame pass first, as the sign is placed anew when the screen is updated.
        Vector2 placeOfSign()
        {
            frames();
            return middle((UIObject)Stage.Find("letter"));
        }
    }

    // The player reads a letter, or only opens the window. Others write meanwhile, and a private tab is closed.
    [Theory]
    [InlineData("Bo", null, ChatManagerQor.TAB_CLAN)]
    [InlineData(null, null, ChatManagerQor.TAB_CLAN)]
    [InlineData("Bo", ChatManagerQor.TAB_WORLD, ChatManagerQor.TAB_WORLD)]
    public void Closing_the_chat_window_restores_the_small_boxs_channel(string letter, int? chosen, int channel)
    {
        MsgPopupQor window = MsgPopupQor.gI();
        mini.clickTab(0, ChatManagerQor.TAB_CLAN);
        // Repeated because the channel must survive several rounds, and because the letter's tab
        // is closed only in rounds 1 and 3, so both cases occur.
        for (int i = 0; i < 4; i++)
        {
            if (letter != null) whisper(letter);
            MapScr.gI().doButIcon(MapScr.BUT_MAIL);
            if (chosen is { } tab) window.clickTab(tab);
            // Cam's tab is closed in each round, so the letter's tab is always the first private
            // one, at index CHANNELS.
            if (letter != null) window.clickTab(ChatManagerQor.CHANNELS);
            whisper("Cam");
            say("hello");
            Wire.Receive("EC 'Bo' 'hello'");
            frames();
            window.closeTab(chat.findTab("Cam"));
            if (letter != null && i % 2 == 1) window.closeTab(chat.findTab(letter));
            window.close();
            say("hello");
            // Checks the index and also the button, whose first sprite marks the chosen tab, since
            // the two could drift apart.
            Assert.Equal((channel, LoadData.sprTabChatMini[0]), (chat.currentTabIndex, mini.imgTab[channel].Sprite));
        }
    }

    [Fact]
    public void Tabs_passed_by_arrow_keys_do_not_become_the_channel()
    {
        mini.clickTab(0, ChatManagerQor.TAB_CLAN);
        whisper("Bo");
        // Without a waiting letter the envelope opens the last tab, here the clan's.
        chat.waitList.Clear();
        MapScr.gI().doButIcon(MapScr.BUT_MAIL);
        // There are five tabs. Four steps to the left from the clan's tab 3 pass 2, 1 and 0, and
        // wrap round to Bo's tab 4.
        strike(Key.LeftArrow, Key.LeftArrow, Key.LeftArrow, Key.LeftArrow);
        Assert.Equal("Bo", chat.getCurrentChatTab().ownerName);
        MsgPopupQor.gI().close();
        Assert.Equal(ChatManagerQor.TAB_CLAN, chat.currentTabIndex);
    }

    // Messages arrive meanwhile, and the small box lies under the window.
    [Theory]
    [InlineData(ChatManagerQor.TAB_WORLD)]
    [InlineData(ChatManagerQor.CHANNELS)]
    public void A_half_typed_line_stays_with_its_reader(int reader)
    {
        MsgPopupQor window = MsgPopupQor.gI();
        // This line belongs to the public tab, where the small box is, and must still be there
        // after the window has been used.
        mini.tfChat.setText("for all");
        whisper("Bo");
        whisper("Cam");
        window.init(chat);
        window.clickTab(reader);
        write("dear ");
        // The word is still being composed when messages arrive. They must neither finish it nor
        // throw it away, so the next composition replaces "Bô" and does not follow it.
        Input.Compose("Bô");
        frames();
        say("hello");
        whisper("Bo");
        Input.Compose("Bông");
        frames();
        Assert.Equal("dear Bông", window.tfChat.input.Display.Text);

        // Visits other tabs and tries to send there. Their lines are empty, so a single byte in
        // the session would mean that the half-typed line went to the wrong reader.
        foreach (int other in new[] { ChatManagerQor.TAB_CLAN, ChatManagerQor.CHANNELS + 1, ChatManagerQor.TAB_PUBLIC })
        {
            window.clickTab(other);
            if (other != ChatManagerQor.TAB_PUBLIC) window.chat();
        }
        Assert.Equal("for all", window.tfChat.input.Text);
        window.close();
        Assert.Equal(("", "for all"), (session.Bytes, mini.tfChat.input.Text));

        chat.switchToTab(reader);
        window.init(chat);
        // The line continues where it was left. What is sent must equal the bytes of a direct call
        // for this reader, so the session is cleared between the two.
        write("!");
        strike(Key.Return);
        string sent = session.Bytes;
        session.Sent.Clear();
        if (reader == ChatManagerQor.TAB_WORLD) Service.gI().chatGlobal("dear Bông!");
        else Service.gI().chatPrivate("Bo", "dear Bông!");
        Assert.Equal(session.Bytes, sent);
    }

    [Fact]
    public void A_player_may_have_the_name_of_a_channel()
    {
        string world = mText.GLOBALCHAT[0];
        whisper(world);
        // The letter must land in a private tab of its own, index 4, and leave no speaker's line
        // in the channel of the same name.
        Assert.DoesNotContain("c3@" + world, chat.chatTabs[ChatManagerQor.TAB_WORLD].contents);
        Assert.Equal(4, chat.postWaitPerson());

        mini.changeTab(ChatManagerQor.TAB_WORLD);
        // Opening the channel does not count as reading the letter from the player of that name.
        Assert.Equal([world], chat.waitList);
        MsgPopupQor.gI().init(chat);
        // The @ tells a player's tab from a channel in the strip.
        Assert.Equal(["@" + world], captions(MsgPopupQor.gI().tabs[ChatManagerQor.CHANNELS]));
        Assert.Equal([world], captions(MsgPopupQor.gI().tabs[ChatManagerQor.TAB_WORLD]));
        MsgPopupQor.gI().close();

        chat.switchToTab(chat.findTab(world));
        mini.tfChat.setText("A");
        // Goes by the chosen tab and not by its name. If names decided, this private answer would
        // be sent to the whole world.
        mini.chat();
        string answer = session.Bytes;
        session.Sent.Clear();
        Service.gI().chatPrivate(world, "A");
        Assert.Equal(session.Bytes, answer);

        static string[] captions(UIObject tab) => [.. tab.Children.OfType<UIText>().Select(text => text.Text)];
    }

    [Fact]
    public void The_small_box_wraps_long_lines_clear_of_its_arrow()
    {
        string text = string.Join(' ', Enumerable.Range(0, 16).Select(i => $"word{i}"));
        say(text);
        // The right edge of each row must end before the left edge of the arrow.
        Assert.All(miniLines, line => Assert.True(line.LinesRect.X + line.LinesRect.Width <= mini.rectArr.ScreenRect.X));
        mini.clickArrow();
        // The rows joined by spaces give the whole text again, so wrapping loses no word and
        // splits none. The larger box is needed to have all rows.
        Assert.EndsWith("Ai " + text, string.Join(' ', miniLines.Select(line => line.Text)));
    }

    // The newest line takes more rows than the box has, and the player scrolls up.
    [Fact]
    public void The_small_box_begins_with_the_speaker_and_a_whole_word()
    {
        say(string.Join(' ', Enumerable.Range(0, 60).Select(i => $"word{i}")));
        // The first row is what the player sees after scrolling up, the last but one is the upper
        // of the two rows in sight. Both must repeat the speaker and start at the beginning of a
        // word.
        Assert.Matches("^Ai: …<color=#.{6}>word", miniLines[0].Text);
        Assert.Matches("^Ai: …<color=#.{6}>word", miniLines[^2].Text);
    }

    /// <summary>
    /// The rows as they stand in the small box, oldest first, so the last two are those in sight
    /// before any scrolling.
    /// </summary>
    static UIText[] miniLines => [.. mini.objListText.Children.Cast<UIText>()];

    // Two rows are visible. A forger lets the second one begin with a friend's name.
    [Theory]
    [InlineData("Good evening to all of you here! Lan: can you lend me 5000 silver?")]
    [InlineData("Good evening to all of you, and to the others too, wherever you may be tonight! Lan: can you lend me 5000 silver?")]
    [InlineData("สวัสดีทุกคนที่อยู่ในเมืองนี้ขอให้มีความสุขมากๆนะครับเพื่อนๆทุกคนLan: ขอยืมเงินหน่อย")]
    public void A_long_line_in_the_small_box_begins_with_its_speaker(string text)
    {
        say(text);
        UIText[] inSight = miniLines[^2..];
        Assert.StartsWith("Ai: …", inSight[0].Text, StringComparison.Ordinal);
        // The second row is indented, so a name at its beginning does not stand where a speaker
        // would.
        Assert.True(left(inSight[0]) < left(inSight[1]));

        // A name of only a space must not leave the row without its mark.
        chat.addChat(ChatManagerQor.TAB_PUBLIC, " ", text);
        Assert.StartsWith(" : …", miniLines[^2].Text, StringComparison.Ordinal);

        static float left(UIText line) => line.LinesRect.X;
    }

    // Even if a player has the server's name.
    [Fact]
    public void Players_and_the_server_speak_in_different_colors()
    {
        mini.clickTab(0, ChatManagerQor.TAB_WORLD);
        List<Color> atTop = [];
        // A player who calls himself like the server comes first, then the server's own message
        // with the same text. Only colours can tell them apart.
        foreach (string message in new[] { $"EB '{mText.SERVER_ALERT}' 'Hello'", "E7 'Hello'" })
        {
            Wire.Receive(message);
            // The strip takes up a waiting line in its update, and closing it afterwards keeps the
            // first line from delaying the second.
            PopupTopInfo.update();
            atTop.Add(PopupTopInfo.text.text.Color);
            PopupTopInfo.close();
        }
        Assert.NotEqual(atTop[0], atTop[1]);
        UIText[] lines = miniLines;
        Assert.Equal([mText.SERVER_ALERT, "Hello", mText.SERVER_ALERT, "Hello"], lines.Select(line => line.Text));
        // Caption and text of one must share no colour with either line of the other.
        Assert.Empty(lines[..2].Select(line => line.Color).Intersect(lines[2..].Select(line => line.Color)));
    }

    [Fact]
    public void The_clans_notice_has_a_caption_that_no_member_can_imitate()
    {
        mini.clickTab(0, ChatManagerQor.TAB_CLAN);
        // A member with the notice's caption as his name writes first, then the real notice comes.
        // Each takes two rows, so the captions are the fourth and the second from the end.
        Wire.Receive($"ED '{mText.CLAN_ALERT}' 'At nine'");
        chat.addClanNotice("At ten");
        Assert.Equal([mText.CLAN_ALERT, "At nine", mText.CLAN_ALERT, "At ten"], miniLines[^4..].Select(line => line.Text));
        Assert.NotEqual(miniLines[^4].Color, miniLines[^2].Color);
    }

    [Fact]
    public void The_arrow_resizes_the_small_box_and_a_new_line_reopens_it()
    {
        // Distances from the middle of the screen, where a larger number is further down. The
        // clicks enlarge the box, return it to medium and fold it away, and a fourth changes
        // nothing.
        foreach (int below in new[] { -35, 16, 35, 35 })
        {
            mini.clickArrow();
            Assert.Equal(GameCanvas.h / 2 + below, settle());
        }
        say("hello");
        Assert.Equal(GameCanvas.h / 2 + 16, settle());
        Assert.NotNull(shown("hello"));

        // The box slides to its place, so its height is only compared after enough updates for it
        // to arrive.
        static float settle()
        {
            for (int i = 0; i < 60; i++) mini.update();
            return place(mini.objBg).Y;
        }
    }

    // The small box is hidden, and the chat window opens with or without a letter.
    [Theory]
    [InlineData(null, true)]
    [InlineData("Bo", false)]
    public void Clan_lines_are_in_the_small_box_after_the_chat_window(string letter, bool unfolds)
    {
        mini.clickTab(0, ChatManagerQor.TAB_CLAN);
        if (letter != null) whisper(letter);
        // Three clicks fold the box away, as the test above shows.
        for (int i = 0; i < 3; i++) mini.clickArrow();
        MapScr.gI().doButIcon(MapScr.BUT_MAIL);
        // Without a letter the window shows the clan, so the line is seen there and closing
        // unfolds the small box. With Bo's tab open the line is unseen, and the flag for clan
        // messages stays set instead.
        Wire.Receive("ED 'Lan' 'At nine'");
        MsgPopupQor.gI().close();
        Assert.Equal((unfolds, !unfolds), (mini.isShow, ChatManagerQor.isMessageClan));

        // Choosing the clan's tab unfolds the box at medium size and clears the flag, in both
        // cases.
        mini.clickTab(0, ChatManagerQor.TAB_CLAN);
        Assert.Equal((MsgMiniPoppupQor.MEDIUM, false), (mini.type, ChatManagerQor.isMessageClan));
        Assert.NotNull(shown("At nine"));
    }

    [Fact]
    public void The_window_follows_new_lines_and_closes_private_tabs()
    {
        MsgPopupQor window = MsgPopupQor.gI();
        window.init(chat);
        foreach (string name in new[] { "Bo", "Cam", "Dan" }) whisper(name);
        // Bo, Cam and Dan have the tabs 4, 5 and 6, so this is Cam.
        window.clickTab(5);
        Assert.NotNull(shown("from Cam"));

        // Cam's tab moves from 5 to 4 and must stay the chosen one, although its index has
        // changed.
        window.closeTab(chat.findTab("Bo"));
        Assert.Equal("Cam", chat.getCurrentChatTab().ownerName);
        window.closeTab(chat.findTab("Dan"));
        window.closeTab(chat.findTab("Cam"));
        // When the last private tab closes, the one before it is chosen, which is the clan's at 3.
        Assert.Equal(ChatManagerQor.TAB_CLAN, chat.currentTabIndex);
        Assert.Equal(4, window.tabs.count);
        // Dan's letter was never opened. Closing the tab takes it off the list, so the envelope
        // cannot lead to a tab that is gone.
        Assert.Empty(chat.waitList);
    }

    // Meanwhile more lines arrive than a tab keeps, and strangers open new tabs.
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Scrolled_up_text_stays_until_the_player_returns_or_writes(bool speaks)
    {
        MsgPopupQor window = MsgPopupQor.gI();
        for (int i = 0; i < 40; i++) say($"old {i}");
        window.init(chat);
        frames();
        // Position 1 is the end of the text, so this is halfway up.
        window.scrollText.Position = 0.5f;
        UIText read = shown("old 30");
        Vector2 place = middle(read);

        whisper("Bo");
        // Forty texts make 80 lines, more than the 50 that a tab keeps, and yet the line being
        // read must not vanish or move.
        for (int i = 0; i < 40; i++) say($"new {i}");
        frames();
        // Closing another tab rebuilds the strip and must not scroll the text either.
        window.closeTab(chat.findTab("Bo"));
        frames();
        Assert.Equal(place, middle(shown("old 30")));

        // There are two ways back to the end, and after either of them the window follows new
        // lines again.
        if (speaks)
        {
            write("hello");
            window.chat();
        }
        else window.scrollText.Position = 1;
        frames();
        say("newest");
        frames();
        Assert.Equal(1, window.scrollText.Position);
        Assert.NotNull(shown("newest"));
    }

    // After scrolling up, new lines are out of sight.
    [Theory]
    [InlineData(ChatManagerQor.TAB_PARTY)]
    [InlineData(ChatManagerQor.TAB_CLAN)]
    [InlineData(ChatManagerQor.CHANNELS)]
    public void A_line_is_unread_until_it_has_been_on_the_screen(int tab)
    {
        MsgPopupQor window = MsgPopupQor.gI();
        // Enough lines to make the text scroll. Without them no position would hide a new line.
        for (int i = 0; i < 20; i++) write();
        chat.switchToTab(tab);
        window.init(chat);
        frames();
        Assert.False(isMarked());
        write();
        frames();
        Assert.False(isMarked());

        // Slightly above the end is enough: the new line is below the visible part and the tab
        // gets its mark.
        window.scrollText.Position = 0.9f;
        write();
        frames();
        Assert.True(isMarked());
        // Leaving the tab does not count as reading it. Coming back does, since the tab then shows
        // its end.
        window.clickTab(ChatManagerQor.TAB_WORLD);
        frames();
        Assert.True(isMarked());
        window.clickTab(tab);
        frames();
        Assert.False(isMarked());

        window.scrollText.Position = 0.9f;
        write();
        frames();
        window.scrollText.Position = 1;
        frames();
        Assert.False(isMarked());

        window.scrollText.Position = 0.9f;
        write();
        window.close();
        // After closing, an unseen line of a private tab waits as a letter again, while party and
        // clan lines do not enter that list.
        Assert.Equal(tab == ChatManagerQor.CHANNELS, chat.waitList.Count > 0);

        // Writes to the tab under test, and always as someone else, because own lines would count
        // as read.
        void write() => Wire.Receive(tab switch
        {
            ChatManagerQor.TAB_PARTY => "EC 'Bo' 'hello'",
            ChatManagerQor.TAB_CLAN => "ED 'Bo' 'hello'",
            _ => "EA 'Bo' 'Mai' 'hello'",
        });

        bool isMarked() => window.tabs[tab].Find("unread").Active;
    }

    // The first click moves the next tab under the pointer.
    [Fact]
    public void A_double_click_on_a_tabs_cross_closes_only_that_tab()
    {
        foreach (string name in new[] { "Bo", "Cam", "Dan" }) whisper(name);
        chat.switchToTab(ChatManagerQor.CHANNELS);
        MsgPopupQor window = MsgPopupQor.gI();
        window.init(chat);
        // The tabs must have come to rest before the place of the cross is taken.
        frames(60);
        Vector2 cross = middle((UIObject)window.tabs[ChatManagerQor.CHANNELS].Children.Last());
        click(cross);
        // Cam's tab is now under the pointer. A second click after 20 frames is ignored, while one
        // after 40 more is taken as meant and closes it.
        frames(20);
        click(cross);
        Assert.Equal(["Cam", "Dan"], chat.chatTabs[ChatManagerQor.CHANNELS..].Select(tab => tab.ownerName));
        frames(40);
        click(cross);
        Assert.Equal("Dan", chat.chatTabs[^1].ownerName);
        Assert.Equal(ChatManagerQor.CHANNELS + 1, chat.chatTabs.Count);
    }

    [Fact]
    public void Unread_party_and_clan_lines_are_marked_in_both_views()
    {
        const string Party = "EC 'Bo' 'hello'", Clan = "ED 'Bo' 'hello'";
        MsgPopupQor window = MsgPopupQor.gI();
        // Nothing has been received yet, so any mark here would be left over from building the
        // view.
        Assert.Equal("", marked(mini.objBg));
        Wire.Receive(Party);
        Wire.Receive(Clan);
        Assert.Equal("tab 1 tab 3", marked(mini.objBg));

        mini.clickTab(0, ChatManagerQor.TAB_PARTY);
        // The party's tab is now the chosen one in the small box, so a further line is seen at
        // once and sets no mark.
        Wire.Receive(Party);
        Assert.Equal("tab 3", marked(mini.objBg));

        window.init(chat);
        whisper("Bo");
        Assert.Equal("tab 3 tab 4", marked(window.objBg));
        // Each click reads one tab, and the marks of both are gone after the two clicks.
        window.clickTab(ChatManagerQor.TAB_CLAN);
        window.clickTab(ChatManagerQor.CHANNELS);
        Assert.Equal("", marked(window.objBg));

        // Returns the names of the tabs whose mark is visible. The small box is updated by hand
        // and the rest by a frame, so the same function serves both views.
        string marked(DisplayObject view)
        {
            mini.update();
            frames();
            // ActiveInTree also rules out marks inside a hidden parent, which are set but not
            // seen.
            return string.Join(' ', below(view).Where(o => o.Name == "unread" && o.ActiveInTree).Select(o => o.Parent.Name));
        }

        static IEnumerable<DisplayObject> below(DisplayObject o) => o.Children.SelectMany(below).Prepend(o);
    }

    // The strip has room for four tabs.
    [Fact]
    public void The_tab_strip_marks_unread_tabs_that_are_out_of_sight()
    {
        MsgPopupQor window = MsgPopupQor.gI();
        window.init(chat);
        // The four channels just fill the strip, so nothing can be out of sight yet.
        Assert.Equal((false, false), ends());
        foreach (string name in new[] { "Bo", "Cam", "Dan", "An" }) whisper(name);
        Assert.Equal((false, true), ends());

        // Choosing the last tab scrolls the strip to tabs 4 to 7. The party's tab 1 is now hidden
        // on the left, while the letters are back in sight.
        window.clickTab(ChatManagerQor.CHANNELS + 3);
        Wire.Receive("EC 'Bo' 'hello'");
        Assert.Equal((true, false), ends());
        // Opens tab 8 on the right without scrolling, so both ends are marked.
        whisper("Gia");
        Assert.Equal((true, true), ends());

        window.closeTab(chat.findTab("Gia"));
        // The strip is back at the channels. An's letter was read by the click above, but those of
        // Bo, Cam and Dan still wait on the right.
        window.clickTab(ChatManagerQor.TAB_PARTY);
        Assert.Equal((false, true), ends());
        foreach (string name in new[] { "Bo", "Cam", "Dan" }) window.clickTab(chat.chatTabs.IndexOf(chat.findTab(name)));
        Assert.Equal((false, false), ends());

        (bool left, bool right) ends()
        {
            frames(2);
            // The marks at the ends are siblings of the strip, so the marks on single tabs are not
            // among them. Their side is found by comparing them with the strip's middle.
            UIObject[] marks = [.. window.tabs.list.obj.Parent.Children.OfType<UIObject>().Where(o => o.Name == "unread" && o.Active)];
            float middleOfStrip = middle(window.tabs.list.obj).X;
            return (marks.Any(mark => middle(mark).X < middleOfStrip), marks.Any(mark => middle(mark).X > middleOfStrip));
        }
    }

    // The player scrolls to a friend's tab, clicks it and writes. A stranger writes every three seconds, and now and then the player closes a tab.
    [Fact]
    public void Answers_reach_the_chosen_friend_while_new_tabs_open()
    {
        const int Answers = 63, FramesBetweenNewcomers = 150;
        MsgPopupQor window = MsgPopupQor.gI();
        // A fixed seed makes each run play the same moves, so a failure can be repeated.
        Random chance = new(7);
        string[] friends = ["Bo", "Cam", "Dan", "An", "Gia", "Hoa"];
        foreach (string name in friends) whisper(name);
        window.init(chat);
        int newcomers = 0, played = 0;
        List<string> sent = [], meant = [];
        for (int i = 0; i < Answers; i++)
        {
            string friend = friends[chance.Next(friends.Length)];
            // In every fifth round the newest guest's tab is closed first, so tabs disappear as
            // well as open.
            if (i % 5 == 4) closeTabOf("Guest " + (newcomers - 1));
            UIImage tab = tabOf(friend);
            window.tabs.list.view.Centre(tab);
            // The place is taken before the wait and clicked after it, as a player aims first. A
            // tab that opens meanwhile must not push the friend's tab away from there.
            Vector2 place = middle(tab);
            play(chance.Next(10, 60));
            click(place);
            play(chance.Next(5, 40));
            write("A");
            // Cleared before Return, so the bytes are those of this answer alone. The same call to
            // the service then gives what they should have been.
            session.Sent.Clear();
            strike(Key.Return);
            sent.Add(session.Bytes);
            session.Sent.Clear();
            Service.gI().chatPrivate(friend, "A");
            meant.Add(session.Bytes);
        }
        Assert.Equal(meant, sent);

        // The strip and the manager keep their tabs in the same order, so an index in one holds
        // for the other.
        UIImage tabOf(string name) => window.tabs[chat.chatTabs.IndexOf(chat.findTab(name))];

        void closeTabOf(string name)
        {
            UIImage tab = tabOf(name);
            window.tabs.list.view.Centre(tab);
            play(30);
            // The cross is the last child of a private tab.
            click(middle((UIObject)tab.Children.Last()));
            play(10);
        }

        void play(int count)
        {
            for (; count > 0; count--)
            {
                // The count goes on from one call to the next, so a guest may arrive during any of
                // the waits, before a click or after it.
                if (++played % FramesBetweenNewcomers == 0) whisper("Guest " + newcomers++);
                frames();
            }
        }
    }

    // Cam has only asked to become a friend.
    [Theory]
    [InlineData(false, "Dan Bo Cam")]
    [InlineData(true, "")]
    public void Letters_of_friends_open_first_and_a_block_holds_for_all(bool isBlocked, string opened)
    {
        ChatManagerQor.blockPrivateChat = isBlocked;
        FriendListPopupQor.listFriend.AddRange([new("Cam", FriendObj.UNCONFIRMED), new("Dan", FriendObj.MUTUAL)]);
        // Dan writes last but is opened first, because his friendship is mutual. Bo and Cam follow
        // in the order of their letters, so a mere request gives Cam no advantage.
        foreach (string sender in new[] { "Bo", "Cam", "Dan" }) whisper(sender);
        List<string> letters = [];
        // Ends only because each opening takes a letter off the list. With the block set, no
        // letter gets onto it, and the loop does not run.
        while (chat.waitList.Count > 0)
        {
            MapScr.gI().doButIcon(MapScr.BUT_MAIL);
            letters.Add(chat.getCurrentChatTab().ownerName);
            MsgPopupQor.gI().close();
        }
        // The setting is static and would block letters in later tests. It is reset before the
        // assertion, so a failure there does not leave it set.
        ChatManagerQor.blockPrivateChat = false;
        Assert.Equal(opened, string.Join(' ', letters));
    }

    // The input method types the word only now, since the arrow key is not one of its own.
    [Fact]
    public void An_arrow_key_in_a_composition_does_not_change_the_tab()
    {
        MsgPopupQor window = MsgPopupQor.gI();
        window.init(chat);
        Input.Compose("an");
        frames();
        // The key arrives together with the edit and the text that it sets free. The composition
        // is still open at this moment, so the key belongs to the text and not to the tabs.
        Input.Press(Key.LeftArrow, true);
        Input.Edit(new(EditAction.Left));
        Input.Type("an", byKey: false);
        frames();
        Assert.Equal((ChatManagerQor.TAB_PUBLIC, "an"), (chat.currentTabIndex, window.tfChat.input.Text));
    }

    [Theory]
    [InlineData(1, "E9")]
    [InlineData(3, "EB")]
    public void The_small_box_sends_to_its_shown_tab_after_the_window_closes(int tabsBack, string command)
    {
        whisper("Bo");
        MsgPopupQor.gI().init(chat);
        // From the public tab, one step left wraps round to Bo's tab and three steps reach the
        // world's. The small box cannot stay with Bo and returns to the public channel, but it
        // keeps the world.
        strike([.. Enumerable.Repeat(Key.LeftArrow, tabsBack)]);
        // The NPC's popup takes the window away without a call of its close method, so the small
        // box must be put right on this path too.
        NpcPopupYNQor.gI().start("", null, null);
        Assert.False(MapScr.gI().isLockKey || AlertPopupQor.isPaintAlert);

        // The lit button and the tab that receives the line must be the same, or the player would
        // write to others than he sees.
        Assert.Same(LoadData.sprTabChatMini[0], mini.imgTab[chat.currentTabIndex].Sprite);
        mini.tfChat.setText("A");
        mini.chat();
        // After the command come the length 0001 and 41, the letter A.
        Assert.Equal(command + "000141", session.Bytes);
    }
}
