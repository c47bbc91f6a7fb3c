/*
 * Checks the clan window message by message, with no practice server behind it. Messages written
 * in hex are fed in through receive or the ClanWire helpers, and Sent returns what the client
 * sends during an action, with " | " between messages and an empty string for none. Most tests
 * begin with Open, which sets the player's rank and fills the window, and then act on it through
 * taps, captions or direct calls. The window, the member list and the sorting options are static
 * and shared, so each test sets the state it depends on.
 */
using Kessar.Engine;
using static Kessar.ClanPopupQor;
using static Kessar.Tests.ClanWire;

namespace Kessar.Tests;

// The clan's window against messages written by hand. The player is Mai.
public sealed class ClanTests : PeopleListTest
{
    /// <summary>
    /// The first four are requests as Sent returns them, without spaces; Refusal is a message to
    /// the client, in the looser form that receive accepts.
    /// </summary>
    const string AskInfo = "E48F", AskGoods = "E491", AskMembers = "E490", AskLog = "E48E", Refusal = "E4 AA 'No'";

    static ClanPopupQor Window => ClanPopupQor.gI();

    /// <summary>
    /// Types into the open input dialog, confirms it and returns the resulting request, or an empty
    /// string if nothing was sent.
    /// </summary>
    string Answer(string typed) => Sent(() =>
    {
        GameCanvas.inputDlg.tfInput.setText(typed);
        GameCanvas.inputDlg.clickButton(1);
    });

    void PressAndWait(string caption)
    {
        frames();
        press(caption);
        frames(3);
    }

    [Fact]
    public void Each_opening_starts_on_page_one_and_requests_members_once()
    {
        for (int opening = 0; opening < 2; opening++)
        {
            Assert.Equal($"{AskInfo} | {AskGoods}", Sent(MapScr.gI().doClan));
            Assert.Equal(TAB_INFO, Window.tabs.index);
            receive(Refusal);
            // Visits members, log, members, log: the members are requested on the first visit
            // only, the log on both. The window is left on the log, so the next round also proves
            // that opening goes back to the first page.
            Assert.Equal([AskMembers, AskLog, "", AskLog], new[] { 1, 2, 1, 2 }.Select(tab => Sent(() => Window.changeTab(tab))));

            receive(Refusal);
            receive(Particulars);
            receive("E4 8E 'Lan,9,1,now'");
            frames();
            Assert.True(isPaintClan);
            Assert.NotNull(shown("Lan"));
            strike(Key.Escape);
            Assert.Equal((null, false), (GameCanvas.currentPop, isPaintClan));
        }
    }

    /// <summary>
    /// Messages that arrive while another page is open must still show up on the first page. After
    /// 0000000A the members are requested again; after 00000001 nothing is sent, the page and its
    /// goods are emptied, and a clan can be created.
    /// </summary>
    [Fact]
    public void Hidden_pages_follow_the_clan_and_empty_after_an_expulsion()
    {
        Open(ClanInfo.T_NORMAL, TAB_INFO, new Member("Lan"));
        Stock(1);
        Assert.NotNull(shown("12/60"));

        Window.changeTab(TAB_MEMBERS);
        receive("E4 A1 '<b>a|b'");
        Assert.Equal(AskMembers, Sent(() => receive("E4 A3 0000000A")));
        Window.changeTab(TAB_INFO);
        // The notice contains markup characters, so it is compared in the form PlainText gives it.
        Assert.NotNull(shown(PlainText.Of("<b>a|b")));

        Assert.Equal("", Sent(() => receive("E4 A3 00000001")));
        Assert.Null(shown("12/60"));
        Assert.Null(Window.grid[0].item);
        Assert.Equal("E4A0", Sent(() => PressAndWait(mText.CREATE)));
    }

    [Fact]
    public void The_clan_window_shows_that_a_letter_is_unread()
    {
        Open(ClanInfo.T_TOCTRUONG, TAB_MEMBERS, new Member("Lan"));
        Assert.False(IsLetterShown());
        receive("EA 'Lan' 'Mai' 'Where are you?'");
        Assert.True(IsLetterShown());
        MapScr.gI().doButIcon(MapScr.BUT_MAIL);
        MapScr.gI().doClan();
        // Opening the mail counts as reading, so the reopened clan window must no longer show the
        // letter.
        Assert.False(IsLetterShown());

        bool IsLetterShown()
        {
            frames();
            // False both when there is no letter object and when it is inactive.
            return Window.objBg.Find("letter") is { Active: true };
        }
    }

    // A server may send the notice at every login.
    [Fact]
    public void The_clans_notice_is_shown_again_only_if_it_has_changed()
    {
        // A notice is compared with the latest one and not with all before it: the second "At
        // nine" is dropped, but the one after "At ten" is shown again. The filter on "At " ignores
        // whatever else the tab holds.
        foreach (string notice in new[] { "At nine", "At nine", "", "", "At ten", "At nine" }) receive($"E4 A1 '{notice}'");
        List<string> lines = ChatManagerQor.gI().chatTabs[ChatManagerQor.TAB_CLAN].contents;
        Assert.Equal(["c0At nine", "c0At ten", "c0At nine"], lines.Where(line => line.Contains("At ")));
        Assert.True(ChatManagerQor.isMessageClan);
    }

    [Theory]
    [InlineData("E2 C2 00000001 'Wind' 00")]
    [InlineData("E4 A0 'Wind' 00000010")] // founded by the player
    public void A_new_clan_appears_in_the_open_window(string news)
    {
        MapScr.gI().doClan();
        receive("E4 8F 00 00");
        // Visits the members page while there is still no clan, so that the last visit proves the
        // new clan's members are requested afresh.
        Window.changeTab(TAB_MEMBERS);
        Window.changeTab(TAB_INFO);
        Assert.NotNull(shown(mText.CREATE));

        Assert.Equal($"{AskInfo} | {AskGoods}", Sent(() => receive(news)));
        Assert.Null(shown(mText.CREATE));
        receive(Particulars);
        Assert.NotNull(shown("12/60"));
        Assert.Equal(AskMembers, Sent(() => Window.changeTab(TAB_MEMBERS)));
        // A new rank.
        Assert.Equal("", Sent(() => receive("E2 C2 00000001 'Wind' 03")));
    }

    /// <summary>
    /// Normally rank decides first (Boss 4, Old 2), then points (Rich), week (Busy), level (High)
    /// and name (Ann, Bob). By week, Busy with 5 and Old with 1 lead, followed by points, rank and
    /// name, which puts High last. The online option moves Old to the end but doesn't remove him.
    /// </summary>
    [Theory]
    [InlineData(false, false, "Boss Old Rich Busy High Ann Bob")]
    [InlineData(true, false, "Busy Old Rich Boss Ann Bob High")]
    [InlineData(false, true, "Boss Rich Busy High Ann Bob Old")]
    public void Members_are_sorted_as_the_player_has_chosen(bool byWeek, bool isOnlineOnly, string order)
    {
        (isSortClanByPointWeek, isViewClanMemOnline) = (byWeek, isOnlineOnly);

        List(new("Boss", Rank: 4), new("Old", 2, 9, 1, IsOnline: false), new("Rich", Points: 9), new("Busy", Week: 5), new("Bob"), new("Ann"), new("High", Level: 9));

        Assert.Equal(order, string.Join(' ', listClan.Select(member => member.name)));
    }

    /// <summary>
    /// Rank 4 can appoint, expel and hand over the clan but isn't offered "Rời khỏi". Rank 3 can
    /// expel a lower rank, as 2, but not rank 4; rank 2 gets only the common entries. Map 98
    /// changes which invitation is offered, and the chief's own row holds the list options instead.
    /// </summary>
    [Theory]
    [InlineData(4, "Lan", 0, 1, "Bổ nhiệm|Mời vào Thí luyện|Trục xuất|Nhường tộc|Cấu hình")]
    [InlineData(4, "Lan", 3, 98, "Bãi nhiệm|Mời vào Gia tộc chiến|Trục xuất|Nhường tộc|Cấu hình")]
    [InlineData(4, "Mai", 4, 1, "Chỉ hiện Online: Bật|SX theo C.Hiến tuần")]
    [InlineData(3, "Lan", 2, 1, "Trục xuất|Mời vào Thí luyện|Cấu hình|Rời khỏi")]
    [InlineData(3, "Lan", 4, 1, "Cấu hình|Rời khỏi")]
    [InlineData(3, "Mai", 3, 1, "Cấu hình|Rời khỏi")]
    [InlineData(2, "Lan", 0, 1, "Cấu hình|Rời khỏi")]
    public void A_row_offers_what_the_ranks_allow(int myRank, string name, int rank, short map, string menu)
    {
        // Set before the click, because the menu depends on the current map.
        LoadMapgame.mapID = map;

        Open(myRank, TAB_MEMBERS, new Member(name, rank)).clickItemThanhVien(name);

        Assert.Equal(menu, string.Join('|', MenuQor.gI().listMenu.Select(entry => entry.caption)));
    }

    /// <summary>
    /// Slot 1 holds item 2 when it is tapped. If the goods change before the name is entered, the
    /// request must follow the item: slot 01 while nothing moved, slot 00 once item 1 is gone, and
    /// no request when item 2 itself is gone.
    /// </summary>
    [Theory]
    [InlineData(new[] { 1, 2, 3 }, "E4B80100034C616E")]
    [InlineData(new[] { 2, 3 }, "E4B80000034C616E")]
    [InlineData(new[] { 1, 3 }, "")]
    public void Only_the_clicked_item_is_handed_out(int[] goodsMeanwhile, string request)
    {
        Open(ClanInfo.T_TOCTRUONG, TAB_INFO);
        Stock(1, 2, 3);
        frames();
        tap(Window.grid[1].obj);

        Stock(goodsMeanwhile);

        Assert.Equal(request, Answer("Lan"));
    }

    [Fact]
    public void The_next_item_is_chosen_from_the_updated_goods()
    {
        Open(ClanInfo.T_TOCTRUONG, TAB_INFO);
        Stock(1, 2, 3);
        Choose(0);
        // Keeps the first request waiting; until it is settled, a second choice must not open the
        // input dialog.
        session.IsSlow = true;
        Answer("Lan");

        Choose(1);
        Assert.NotSame(GameCanvas.inputDlg, GameCanvas.currentDlg);
        Stock(2, 3);
        session.IsSlow = false;
        // After the update slot 0 holds item 2, so the request names slot 00 again but means
        // another item.
        Choose(0);
        Assert.Equal("E4B80000034C616E", Answer("Lan"));

        void Choose(int slot)
        {
            frames();
            tap(Window.grid[slot].obj);
        }
    }

    [Fact]
    public void The_first_page_sends_what_its_buttons_say()
    {
        Open(ClanInfo.T_TOCPHO, TAB_INFO);

        PressAndWait(mText.CLAN_MENU[3]);
        Assert.Equal("E4A600000007", Answer("7"));

        PressAndWait(mText.CLANS[1]);
        PressAndWait(mText.CLAN_MENU[2]);
        // Of the 200 letters typed 180 are sent: 00B4 is 180, and 61 is the letter a.
        Assert.Equal("E4A100B4" + string.Concat(Enumerable.Repeat("61", 180)), Answer(new('a', 200)));

        session.IsSlow = true;
        // While the first request waits, closing and double-clicking again must not send a second
        // one.
        Assert.Equal("E4C200", Sent(() =>
        {
            doubleClick((UIObject)Window.objBg.Find("art 2"));
            strike(Key.Escape);
            doubleClick((UIObject)Window.objBg.Find("art 2"));
        }));
        receive("E4 C2 03 00000064");
        session.IsSlow = false;
        Assert.Equal("E4C201", Sent(() => PressAndWait(mText.YES)));
        // The question was answered with the previous press, so a repeated confirmation sends
        // nothing.
        Assert.Equal("", Sent(() => Window.performPopup(SECRET_ART, 1)));
        GameCanvas.endDlg();

        // Switches the option and checks that it is stored under a key beginning with the player's
        // name; the clan invitation that follows must then leave no entry.
        Window.performPopup(SWITCH_APPLICATIONS, 0);
        Assert.Equal(1, RmsQor.loadRMSInt("Maiviewclanin"));
        receive("E2 C3 0000000A 01 00000005" + Vitals);
        Assert.Empty(MapScr.listPartyInvite);

        // An input dialog opened from the window has to disappear together with it.
        PressAndWait(mText.CLAN_MENU[3]);
        Window.close();
        Assert.Null(GameCanvas.currentDlg);
    }
}
