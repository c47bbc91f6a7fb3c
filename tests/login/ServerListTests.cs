/*
 * Checks how the text of a server list becomes the game's parallel arrays of names, addresses,
 * ports and ids, and how the chosen server survives new lists and new runs. Most tests hand text
 * to screen.setIP, choose with clickSelectSv and then look at GameMidlet, the connection and the
 * dialogs. The choice and the list are kept in the record saveIPSv, which the next start() reads.
 * The remaining tests cover the controls around the list: languages, window sizes, the age badge
 * and links to web pages.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar.Tests;

// The list of servers, and the controls at the edges of its screen.
public class ServerListTests : LoginTest
{
    /// <summary>
    /// Joins the four arrays by index into name@address:port#id, so a row that got out of step in
    /// one of them shows up in the comparison.
    /// </summary>
    static string list() => string.Join(' ', GameMidlet.nameSV.Select((name, i) =>
        $"{name}@{GameMidlet.ipList[i]}:{GameMidlet.portList[i]}#{GameMidlet.idServerList[i]}"));

    /// <summary>
    /// A line is name, address, port and an optional id, which becomes 0 if it is missing. Empty
    /// parts are dropped and parts after the id ignored, and one fixed address turns into
    /// localhost. In the fourth row A has no port, B and C have a word where a number belongs and
    /// the port of D is above 65535, so E alone remains.
    /// </summary>
    [Theory]
    [InlineData("A:a.example:1:5\r\n\r\nB:b.example:2\r\n", "A@a.example:1#5 B@b.example:2#0")]
    [InlineData("A::a.example:1:5:more", "A@a.example:1#5")]
    [InlineData("A:10.173.61.219:1", "A@localhost:1#0")]
    [InlineData("A:a.example\nB:b.example:x\nC:c.example:3:x\nD:d.example:70000\nE:e.example:5", "E@e.example:5#0")]
    public void Each_valid_line_is_a_server(string text, string servers)
    {
        screen.setIP(text);
        Assert.Equal(servers, list());
    }

    // The login page of a public network names the computer by its hardware address.
    [Fact]
    public void A_web_page_in_place_of_the_list_offers_to_try_again()
    {
        // Starts without a list, so that a null ipList at the end means that the page was turned
        // down.
        start(hasList: false);
        // Split at its colons, the value line would pass as a server: a name, the address 83, the
        // port 12 and the id 45. The parts of a line alone therefore do not tell a page from a
        // list.
        Net.download = _ => Task.FromResult("\r\n<html>\nvalue=\"A4:83:12:45:9E:01\">\n</html>");
        screen.getListIP();
        until(() => shown(mText.thuLai) != null, "the offer to try again");
        Assert.Null(GameMidlet.ipList);
    }

    [Fact]
    public void A_double_click_opens_the_list_of_languages_and_chooses_none()
    {
        (int chosen, UIObject header) = (mText.lang, (UIObject)shown(mText.listNgonNgu[mText.lang]).Parent);
        // The first click opens the list, which may then lie under the pointer. The second must
        // neither choose a language there nor close the list.
        doubleClick(header);
        Assert.Equal((chosen, true), (mText.lang, ServerSelectScr.isSelectNgonNgu));

        press("English");
        Assert.Equal(mText.L_EN, mText.lang);
    }

    /// <summary>
    /// The first list makes the game connect by itself. A list that arrives after the connection
    /// was closed updates the servers and leaves the connection closed.
    /// </summary>
    [Fact]
    public void Only_the_first_list_of_a_run_connects()
    {
        start(hasList: false);
        Assert.Null(shown(mText.vaoGame));
        screen.setIP($"One:127.0.0.1:{port}");
        Assert.True(Session_ME.gI().connected);
        Assert.StartsWith("E38302", session.Bytes);

        Session_ME.gI().close();
        screen.setIP($"One:127.0.0.1:{port}");
        Assert.False(Session_ME.gI().connected);
    }

    [Fact]
    public void Choosing_a_server_disconnects_and_lasts_while_it_is_listed()
    {
        press(mText.select);
        press("Two");
        Assert.False(Session_ME.gI().connected);
        // The record starts with the index of the chosen server, 1 for Two, and the number of
        // servers, 2. Name, address and a port of four bytes follow for each server.
        Assert.Equal(Wire.Bytes($"01 02 'One' '127.0.0.1' {port:X8} 'Two' '127.0.0.1' {port:X8}"), RmsQor.loadRMS("saveIPSv"));

        start();
        Assert.Equal((false, true), (shown("One") != null, shown("Two") != null));

        // The saved choice is not in this list, so the index goes back to 0 instead of pointing
        // past its end.
        screen.setIP("Alone:a.example:1");
        Assert.Equal(0, GameMidlet.indexServer);
        Assert.NotNull(shown("Alone"));
    }

    /// <summary>
    /// The choice is B at b.example with port 2. A server with the same name and address is
    /// preferred, then one that shares either of them. In the second row both servers are called B,
    /// so the address has to decide; in the last row neither matches, and the first server is
    /// taken.
    /// </summary>
    [Theory]
    [InlineData("New:n.example:1\nA:a.example:1\nB:b.example:2", "B", true)] // another index
    [InlineData("B:a.example:1\nB:b.example:2", "b.example", true)] // another server with its name
    [InlineData("A:b.example:2\nB:c.example:3", "c.example", true)] // another address
    [InlineData("New:n.example:1\nC:b.example:2", "C", true)] // another name
    [InlineData("New:n.example:1\nA:a.example:1", "New", false)] // removed
    public void The_chosen_server_is_found_in_the_new_list(string list, string expected, bool isFound)
    {
        screen.setIP("A:a.example:1\nB:b.example:2");
        screen.clickSelectSv(1);
        screen.setIP(list);
        Assert.Contains(expected, (string[])[GameMidlet.nameSV[GameMidlet.indexServer], GameMidlet.ipList[GameMidlet.indexServer]]);
        // The player is told about the lost server by its old name, and gets no dialog if the
        // server was found again.
        string told = isFound ? null : "B: " + mText.T_MatMayChu;
        Assert.Equal(told, (GameCanvas.currentDlg as YesNoDialog)?.text);
    }

    /// <summary>
    /// Replacing the server during a login would cut the connection that the answer is to come
    /// through. A new list is therefore held off until the login has been cancelled or its form
    /// closed.
    /// </summary>
    [Theory, InlineData(false), InlineData(true)]
    public void A_server_missing_from_the_list_is_left_unless_a_login_runs(bool hasAccount)
    {
        screen.clickSelectSv(0);
        if (hasAccount) account.onLoginSuccessToServerGame(SDKPopup.T_CHOI_NHANH, "guest", "");
        press(mText.vaoGame);
        if (!hasAccount) press(mText.T_ChoiNhanh);
        screen.setIP("New:n.example:1");
        Assert.Equal(("One", true), (GameMidlet.nameSV[0], Session_ME.gI().connected));

        if (hasAccount) press(mText.cancel);
        else strike(Key.Escape);
        // Connects again, so that the false below can come from the new list alone.
        screen.setClient();
        screen.setIP("New:n.example:1");
        Assert.Equal(("New", false), (GameMidlet.nameSV[0], Session_ME.gI().connected));
    }

    [Fact]
    public void Choosing_a_server_while_connecting_shows_no_failure()
    {
        // Whether an attempt is cut off before or after it fails depends on timing, hence the many
        // rounds.
        for (int i = 0; i < 50; i++)
        {
            screen.setClient();
            screen.clickSelectSv(i % 2);
        }
        // Gives late reports of abandoned attempts the chance to appear.
        frames(2);
        Assert.Equal((false, null), (Session_ME.gI().connected, GameCanvas.currentDlg));
    }

    [Fact]
    public void Announcements_of_one_server_do_not_apply_to_the_next()
    {
        // With a site set and a page due, the token below would open a page if the choice of
        // another server did not cancel it.
        Net.accountSite = "https://id.example";
        GlobalMessage.loginPagesDue = 1;
        Wire.Receive("7F 'Bye'");
        screen.clickSelectSv(1);

        Wire.Receive("DF 'token' 01 02");
        Assert.Empty(pages);
        GameCanvas.isDisconnect = true;
        frames();
        // The farewell text came from the first server, so the end of the second connection has to
        // show the general text.
        Assert.Equal(mText.serverDisconnect, GameCanvas.msgdlg.text);
    }

    /// <summary>
    /// The record counts in a signed byte, which ends at 127. Index 126 is thus the last one that
    /// can be chosen, S127, and it has to survive the next start.
    /// </summary>
    [Fact]
    public void A_list_longer_than_the_record_can_count_is_cut()
    {
        screen.setIP(string.Join('\n', Enumerable.Range(1, 200).Select(i => $"S{i}:a.example:{i}")));
        screen.clickSelectSv(126);
        start(hasList: false);
        Assert.Equal((127, "S127"), (GameMidlet.nameSV.Length, GameMidlet.nameSV[GameMidlet.indexServer]));
    }

    /// <summary>
    /// The first record promises two servers but breaks off inside the second name, the second
    /// chooses index 5 out of one server, and the third has a count of FF with nothing after it.
    /// </summary>
    [Theory]
    [InlineData("00 02 'One' 'a.example' 00000001 0003 54")]
    [InlineData("05 01 'One' 'a.example' 00000001")]
    [InlineData("00 FF")]
    public void A_damaged_record_gives_no_list(string record)
    {
        RmsQor.saveRMS("saveIPSv", Wire.Bytes(record));
        start(hasList: false);
        Assert.Null(GameMidlet.ipList);
    }

    [Fact]
    public void After_three_empty_answers_the_screen_offers_to_try_again()
    {
        start(hasList: false);
        // A blank line counts as an empty answer just as no text does.
        screen.setIP("\r\n");
        screen.setIP("");
        Assert.Null(shown(mText.thuLai));
        screen.setIP("");
        Assert.NotNull(shown(mText.thuLai));
    }

    [Fact]
    public void A_new_window_size_restarts_the_login_screen()
    {
        screen.setClient();
        press(mText.T_KichThuoc);
        press("640x480");
        Assert.False(Session_ME.gI().connected);
        // The restart takes several frames, and the new width shows that it is over.
        until(() => GameCanvas.w == 427 && GameCanvas.currentScr is ServerSelectScr, "the small screen");
        screen.setIP($"One:127.0.0.1:{port}");
        press(mText.vaoGame);
        press(mText.T_login);
        Assert.NotNull(shown(mText.T_VuiLongDienDuThongTin));
    }

    [Fact]
    public void A_tap_turns_the_age_badge_and_a_drag_ends_at_an_edge()
    {
        tap(screen.ageBadge.image);
        Assert.Equal(1, screen.ageBadge.face);

        Engine.Clip badge = screen.ageBadge.image.ScreenRect;
        Vector2 to = new(100, 360);
        // Touches count their height from the bottom of a window of 720 and ScreenRect from the
        // top, hence the subtraction.
        Input.Touch(0, TouchPhase.Began, new(badge.X + badge.Width / 2f, 720 - badge.Y - badge.Height / 2f));
        frames();
        Input.Touch(0, TouchPhase.Moved, to);
        frames(2);
        // The screen is scaled by 2.5: 100 / 2.5 = 40 across and (720 - 360) / 2.5 = 144 down.
        Assert.Equal((40, 144), (screen.ageBadge.x, screen.ageBadge.y));
        Input.Touch(0, TouchPhase.Ended, to);
        frames();
        // Released, the badge moves to the left edge, half its width in, and keeps its height. Its
        // face is still 1, because a drag must not count as a tap.
        Assert.Equal((1, mUILib.getWidth(LoadData.sprLogo18[1]) / 2, 144f), ((int)screen.ageBadge.face, screen.ageBadge.x, screen.ageBadge.y));
    }

    /// <summary>
    /// Declining the page has to end the waiting as well, or the open form would refuse another
    /// submission.
    /// </summary>
    [Fact]
    public void A_login_answered_with_a_newer_clients_page_can_be_repeated()
    {
        account.init();
        press(mText.T_ChoiNhanh);
        Wire.Receive("E1 32 'There is a new version' 'https://new.example/'");
        press(mText.khong);
        Assert.Equal((account, false), (GameCanvas.currentPop, account.isLoadding));
        Assert.Empty(pages);
    }

    [Theory]
    [InlineData("https://news.example/a", 1)]
    [InlineData("file:///etc/passwd", 0)]
    [InlineData("ssh://news.example", 0)]
    [InlineData("/bin/sh", 0)]
    [InlineData("", 0)]
    public void Server_links_open_as_web_pages_or_give_a_notice(string link, int opens)
    {
        Out.errorLog = TextWriter.Null;
        screen.onPopupDownLoad("News", link);
        follow(mText.YES);

        GameCanvas.linkDieuKhoan = GameCanvas.linkFogotPass = link;
        account.init();
        follow(mText.T_DieuKhoan);
        follow(mText.T_QMK);

        Wire.Receive($"E4 96 01 01 '' 00 '{link}' 01 01");
        follow(mText.T_Nap);
        // The link was followed from four places, so a web page opens four times and the other
        // links not once.
        Assert.Equal(Enumerable.Repeat(link, 4 * opens), pages.Select(page => page.AbsoluteUri));

        // The notice has to appear exactly when the link is refused. It is closed here so that it
        // does not cover the next button.
        void follow(string caption)
        {
            press(caption);
            Assert.Equal(opens == 0, shown(mText.khongMoDuocTrang) != null);
            GameCanvas.endDlg();
        }
    }

    /// <summary>
    /// In the second row no host is given, so hosts is empty and no page may open.
    /// </summary>
    [Theory]
    [InlineData("https://id.example", "id.example")]
    [InlineData("")]
    public void The_sign_in_token_goes_to_the_account_site_or_nowhere(string site, params string[] hosts)
    {
        Net.accountSite = site;
        GlobalMessage.loginPagesDue = 1;
        Wire.Receive("DF 'token' 01 02");
        Assert.Equal(hosts, pages.Select(page => page.Host));
    }

    [Fact]
    public void The_offered_sizes_fit_the_current_display()
    {
        foreach ((int width, int height, int offered) in new[] { (3840, 2160, 4), (1920, 1080, 3), (1366, 768, 2), (1024, 600, 1) })
        {
            // The display is asked for at the click, so the offer follows a window that was moved
            // to another display.
            Engine.Screen.Display = () => (width, height);
            screen.clickChonSize();
            Assert.Equal(offered, ServerSelectScr.listSize.Length);
            screen.clickChonSize();
        }
    }
}
