/*
 * Checks when the game logs in again by itself after a lost connection, a refusal, maintenance or
 * a move to another channel, and what ends these retries. The constructor brings each test to the
 * same point: a guest has logged in once and the connection has just broken. logsInAfter then
 * moves the clock and tells whether a login went out, while longer waits for an answer run as
 * frames. A retry also needs a list of servers, which is why many tests call screen.setIP after
 * the loss.
 */
using Kessar.Engine;

namespace Kessar.Tests;

// The waits after a lost connection and before another channel.
public class ReconnectionTests : LoginTest
{
    /// <summary>
    /// Turns seconds into frames for waits that are played out in full: 175 seconds are 8750
    /// frames.
    /// </summary>
    const int FRAMES_A_SECOND = 50;

    public ReconnectionTests()
    {
        account.onLoginSuccessToServerGame(SDKPopup.T_CHOI_NHANH, "guest", "");
        // The break is played only once timeLoginAgain shows that the first connection was begun.
        until(() => ServerSelectScr.timeLoginAgain != 0, "the first connection");
        Session_ME.gI().close();
        ServerSelectScr.onLineBroken();
    }

    /// <summary>
    /// Earlier requests are cleared first, so only a login made by this one update counts. The
    /// clock is never set back, so calls add up: 20000 and then 1 make 20001.
    /// </summary>
    bool logsInAfter(int milliseconds)
    {
        session.Sent.Clear();
        now += milliseconds;
        screen.update();
        return session.Payloads.Contains(" 81");
    }

    [Fact]
    public void Login_is_retried_after_20_seconds_and_waits_for_the_answer()
    {
        // The limit itself is still too early. The login goes out one millisecond past it.
        Assert.False(logsInAfter(20000));
        Assert.True(logsInAfter(1));
        Assert.True(GameCanvas.msgdlg.isWait);
        until(() => !Session_ME.gI().connecting, "the connection");
        // The connection is open but unanswered, and even a further minute must not bring a second
        // login on top of the first.
        Assert.False(logsInAfter(60000));
    }

    [Fact]
    public void The_notice_of_a_lost_connection_stays_during_a_retry()
    {
        // The flag stands for the loss, and the next frame lets the game act on it.
        GameCanvas.isDisconnect = true;
        frames();
        screen.setIP($"One:127.0.0.1:{port}");
        // Pauses between attempts differ but stay within 30 seconds, so at 30001 an attempt is due
        // whatever its pause.
        Assert.True(logsInAfter(30001));
        for (int i = 0; i < 30; i++)
        {
            // The retry fails in the middle of the loop. The check runs after every frame because
            // the notice must not vanish even for one.
            if (i == 20) GameCanvas.isConnectFail = true;
            frames();
            Assert.True(GameCanvas.msgdlg.isOpen && GameCanvas.msgdlg.isSeen);
            Assert.NotNull(shown(mText.serverDisconnect));
        }
    }

    [Fact]
    public void A_refusal_in_place_of_the_map_is_shown_after_a_retry()
    {
        GameCanvas.isDisconnect = true;
        frames();
        screen.setIP($"One:127.0.0.1:{port}");
        Assert.True(logsInAfter(30001));
        // The player is waiting for the map at this moment, so the refusal has to end the overlay
        // as well as replace the older notice.
        GameCanvas.setLoading(true);
        Wire.Receive("E6 'No room'");
        frames();
        Assert.Equal(("No room", false), (GameCanvas.msgdlg.text, GameCanvas.isLoading));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_retry_whose_notice_was_closed_can_be_cancelled(bool isRefusal)
    {
        if (isRefusal)
        {
            Assert.True(logsInAfter(30001));
            Wire.Receive(InUse);
        }
        else GameCanvas.isDisconnect = true;
        frames();
        screen.setIP($"One:127.0.0.1:{port}");
        Assert.True(logsInAfter(30001));
        // This closes only the notice, and the attempt goes on beneath it. The cancel button
        // reached next ends the attempt and its connection.
        press(mText.ok);
        press(mText.cancel);
        frames();
        Assert.Equal((false, null), (Session_ME.gI().connected, GameCanvas.currentDlg));
    }

    [Fact]
    public void The_music_plays_on_while_the_server_is_down()
    {
        using Listener listener = new();
        for (int i = 0; i < 3; i++)
        {
            Assert.True(logsInAfter(30001));
            GameCanvas.isConnectFail = true;
            frames(100);
            screen.setIP($"One:127.0.0.1:{port}");
        }
        // The listener has not heard the login music begin again, and the next line shows that it
        // was not stopped either.
        Assert.DoesNotContain(MySound.musicMusic[MySound.MLogin].Name, listener.heard.Select(sound => sound.Clip));
        Assert.True(MySound.audioMusic[MySound.MLogin].Playing);
    }

    const string InUse = "E3 81 'In use'", InMaintenance = "E3 82";

    /// <summary>
    /// An accepted login that no data follow. waitForData relies on that gap.
    /// </summary>
    const string Accepted = """
        E4 85 00000007 00000003 00000002 00000004 00000009 00000005 00 00 0B 'Dawn' 01 '' 00000006 02 00000008
        01 00 02 'guest' '' 00 00000000
        """;

    // The server still holds the old connection, or is in maintenance. An impatient player may press the login button.
    [Theory]
    [InlineData(InUse, false, 10)]
    [InlineData(InUse, true, 10)]
    [InlineData(InMaintenance, false, 60)]
    public void Login_retries_end_after_refusals_but_not_during_maintenance(string refusal, bool isByHand, int minutes)
    {
        account.onLoginSuccessToServerGame(SDKPopup.T_Qor, "lan", "secret77");
        // Set so that the test can see whether the end of the retries switches it off.
        AutomaticPopupQor.isAuto = true;
        // A login by hand and an automatic one must lead to the same series of retries.
        if (isByHand) press(mText.vaoGame);
        else Assert.True(logsInAfter(20001));
        List<int> pauses = pausesWithin(60 * 60, refusal);
        // The pauses follow one another, so their sum tells when the last attempt was made. After
        // InUse that is between 570 and 630 seconds. During maintenance it is at least 3570, so
        // the retries last until the watched hour ends.
        Assert.InRange(pauses.Sum(), 60 * minutes - 30, 60 * minutes + 30);
        // More than 20 seconds each, and not alike: otherwise a thousand clients would all come at once.
        Assert.InRange(pauses.Min(), 20, 24);
        Assert.InRange(pauses.Max(), 26, 30);
        // The reason may be that the player is in the game at another computer.
        Assert.Equal(refusal == InMaintenance, AutomaticPopupQor.isAuto);

        press(refusal == InMaintenance ? mText.T_QuayLai : mText.ok);
        ServerSelectScr.endReturn(ReturnEnd.Cancelled);
        press(mText.vaoGame);
        // Once the return is cancelled, a login by hand stands alone, and its refusal starts no
        // retries in a whole hour.
        Assert.Empty(pausesWithin(60 * 60, refusal));
    }

    // Returns the seconds from each refusal to the next attempt.
    List<int> pausesWithin(int seconds, string refusal)
    {
        List<int> pauses = [];
        Wire.Receive(refusal);
        // Each step is one second and each attempt is refused at once, so the next pause starts
        // there. Steps count from 0: attempts at steps 22 and 47 give pauses of 22 and 25.
        for (int second = 0, last = 0; second < seconds; second++)
        {
            if (!logsInAfter(1000)) continue;
            pauses.Add(second - last);
            last = second;
            Wire.Receive(refusal);
        }
        return pauses;
    }

    // The server may accept logins before it has its data.
    [Theory, InlineData(false), InlineData(true)]
    public void Refusals_before_and_after_a_long_restart_do_not_add_up(bool isAccepted)
    {
        Assert.True(logsInAfter(20001));
        // One refusal comes before the restart and one after it, 15 minutes apart. Counted as one
        // series they would pass the ten minutes after which retries end, and the last attempt
        // would be missing.
        Wire.Receive(InUse);
        for (int minute = 0; minute < 15; minute++)
        {
            Assert.True(logsInAfter(60000));
            if (isAccepted) waitForData();
            else GameCanvas.isConnectFail = true;
            frames();
            screen.setIP($"One:127.0.0.1:{port}");
        }
        Assert.True(logsInAfter(60000));
        Wire.Receive(InUse);
        Assert.True(logsInAfter(60000));

        void waitForData()
        {
            Wire.Receive(Accepted);
            // The numbers only count the rounds. Two steps of 30001 milliseconds, each with a
            // frame, bring the game to report the missing data.
            foreach (int _ in (int[])[1, 2])
            {
                now += 30001;
                frames();
            }
            Assert.Equal(mText.khongTaiDuocDuLieu, GameCanvas.msgdlg.text);
        }
    }

    [Fact]
    public void A_disconnect_with_a_reason_ends_the_login_retries()
    {
        Assert.True(logsInAfter(20001));
        // The reason arrives before the connection ends. It must stay on the screen instead of the
        // general notice, and it also ends the retries.
        Wire.Receive("7F 'Bye'");
        GameCanvas.isDisconnect = true;
        frames();
        screen.setIP($"One:127.0.0.1:{port}");
        Assert.Equal("Bye", GameCanvas.msgdlg.text);
        Assert.False(logsInAfter(60000));
    }

    [Fact]
    public void Leaving_the_creation_screen_ends_the_login_retries()
    {
        Assert.True(logsInAfter(20001));
        Wire.Receive("E4 84");
        // Going back from the form is the player's own wish, so the lost connection must not start
        // another login.
        strike(Key.Escape);
        Assert.Same(screen, GameCanvas.currentScr);
        Assert.False(logsInAfter(60000));
    }

    [Fact]
    public void A_map_that_cannot_be_entered_ends_the_login_retries()
    {
        // The message below comes without contents. The error is expected and kept out of the
        // test's output.
        Out.errorLog = TextWriter.Null;
        Assert.True(logsInAfter(20001));
        Wire.Receive("EE");
        frames();
        screen.setIP($"One:127.0.0.1:{port}");
        Assert.Equal(mText.serverDisconnect, GameCanvas.msgdlg.text);
        Assert.False(logsInAfter(60000));
    }

    [Fact]
    public void An_unlisted_server_is_retried_by_its_old_or_new_address()
    {
        screen.clickSelectSv(0);
        string list = "New:n.example:1";
        // The lambda reads the variable list at each download, so the line added to it further
        // down reaches the game without a new assignment.
        Net.download = _ => Task.FromResult(list);
        screen.setIP(list);
        // The chosen server is missing from the new list but keeps its entry, so the retry can
        // still use the old address.
        Assert.Equal(["One", "New"], GameMidlet.nameSV);
        Assert.True(logsInAfter(20001));
        Assert.Equal("127.0.0.1", Session_ME.gI().host);

        list += $"\nOne:localhost:{port}";
        // Maintenance makes the game fetch the list again, which now names the server with its new
        // address.
        Wire.Receive(InMaintenance);
        until(() => GameMidlet.ipList.Contains("localhost"), "the new list");
        Assert.True(logsInAfter(30000));
        Assert.Equal("localhost", Session_ME.gI().host);
    }

    [Fact]
    public void A_late_list_without_the_server_does_not_end_a_new_login()
    {
        screen.clickSelectSv(0);
        Assert.True(logsInAfter(20001));
        Wire.Receive(InMaintenance);
        press(mText.T_QuayLai);
        press(mText.CHANGE_ACC);
        press(mText.YES);
        // The list without the chosen server arrives between opening the form and pressing its
        // button. The login must still go to the old address and not be broken off.
        screen.setIP("New:n.example:1");
        press(mText.T_ChoiNhanh);
        Assert.Equal(("127.0.0.1", true, true), (Session_ME.gI().host, Session_ME.gI().connected, account.isLoadding));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_failed_attempt_is_repeated_20_seconds_after_its_failure(bool isByHand)
    {
        // Nothing is expected to answer at this port, so the attempt fails.
        GameMidlet.portList[0] = 9;
        if (isByHand) press(mText.vaoGame);
        else Assert.True(logsInAfter(20001));
        until(() => GameCanvas.msgdlg.text == mText.serverDisconnect, "the message");

        // Takes off the time that has passed since the failure: if 300 milliseconds are gone,
        // 19700 remain. That is exactly the limit, which is still too early.
        Assert.False(logsInAfter((int)(ServerSelectScr.timeLoginAgain + 20000 - now)));
        Assert.True(logsInAfter(1));
    }

    [Fact]
    public void Choosing_a_server_pauses_the_login_retries()
    {
        press(mText.select);
        // While the player is choosing, even a minute brings no retry.
        Assert.False(logsInAfter(60000));
    }

    [Fact]
    public void A_connection_lost_outside_the_map_is_not_retried()
    {
        // Ends the return that the constructor began, so a retry seen below could only come from
        // the loss outside the map.
        ServerSelectScr.endReturn(ReturnEnd.Cancelled);
        CreatePlayerScr.gI().show();
        GameCanvas.isDisconnect = true;
        frames();
        Assert.Same(screen, GameCanvas.currentScr);
        Assert.Null(shown(mText.T_TaoNhanVat));
        // Return was meant for the hero's name.
        strike(Key.Return);
        Assert.NotNull(GameCanvas.currentDlg);
        Assert.False(logsInAfter(60000));
    }

    [Fact]
    public void A_cancelled_login_is_not_retried()
    {
        Assert.True(logsInAfter(20001));
        press(mText.cancel);
        Assert.Equal((false, null), (Session_ME.gI().connected, GameCanvas.currentDlg));
        Assert.False(logsInAfter(60000));

        // In the login form, the close button cancels.
        press(mText.CHANGE_ACC);
        press(mText.YES);
        press(mText.T_ChoiNhanh);
        strike(Key.Escape);
        Assert.Equal((false, null), (Session_ME.gI().connected, GameCanvas.currentPop));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_move_to_another_address_continues_the_current_login(bool isDisconnected)
    {
        press(mText.CHANGE_ACC);
        press(mText.YES);
        account.tfUserName.setText("lan");
        account.tfUserPass.setText("secret77");
        press(mText.T_login);
        // The server may hang up before or after its message about the move is handled. The login
        // has to survive both.
        GameCanvas.isDisconnect = isDisconnected;
        // The port is written as eight hexadecimal digits, so 50000 would be 0000C350.
        Wire.Receive($"E3 84 'localhost' {port:X8}");
        frames();
        session.Sent.Clear();
        // A move is carried out after more than 3 seconds, not after the 20 of a retry.
        now += 3001;
        frames();
        // The name and password of the interrupted login are sent again. Other requests may
        // precede them, hence the comparison of the end only.
        Assert.EndsWith(Convert.ToHexString(Util.cast(Wire.Bytes($"E3 81 03 'lan' 'secret77' {Version} 00"))), session.Bytes);
        Assert.Equal(("localhost", true), (Session_ME.gI().host, account.isLoadding));
    }

    [Fact]
    public void A_move_to_another_address_is_shown_and_carried_out()
    {
        ServerSelectScr.endReturn(ReturnEnd.Cancelled);
        // The move arrives during the creation of a character, so the game must first return to
        // the login screen.
        CreatePlayerScr.gI().show();
        Wire.Receive($"E3 84 'localhost' {port:X8}");
        frames();
        Assert.Same(screen, GameCanvas.currentScr);
        Assert.NotNull(shown(mText.dangChuyenKenh));
        Assert.True(logsInAfter(3001));
    }

    // A connection that was open for less than half a second counts as none.
    [Theory]
    [InlineData("no", false)]
    [InlineData("no", true)]
    [InlineData("as before", false)]
    [InlineData("by browser", false)]
    [InlineData("with a new account", false)]
    public void A_refusal_outlasts_the_hang_up_unless_login_is_tried_again(string triesAgain, bool isAtOnce)
    {
        press(mText.CHANGE_ACC);
        press(mText.YES);
        press(mText.T_ChoiNhanh);
        Wire.Receive("E3 81 'Banned'");
        frames();
        if (triesAgain != "no")
        {
            press(mText.ok);
            press(triesAgain switch { "by browser" => "Google", "as before" => mText.T_ChoiNhanh, _ => mText.T_Reg });
        }
        (GameCanvas.isDisconnect, GameCanvas.isConnectFail) = (!isAtOnce, isAtOnce);
        frames();
        // The reason stays if the player has done nothing since. After a new attempt the loss
        // concerns that attempt, so the general notice is right.
        Assert.Equal((triesAgain == "no" ? "Banned" : mText.serverDisconnect, false), (GameCanvas.msgdlg.text, GameCanvas.isDisconnect));
    }

    // Another kind of login was tried meanwhile, and refused.
    [Fact]
    public void A_browser_login_is_repeated_after_a_lost_connection()
    {
        press(mText.CHANGE_ACC);
        press(mText.YES);
        press("Google");
        press(mText.T_ChoiNhanh);
        Wire.Receive("E3 81 'Banned'");
        press(mText.ok);
        Wire.Receive("""
            E4 85 00000007 00000003 00000002 00000004 00000009 00000005 00 00 0B 'Dawn' 01 '' 00000006 02 00000008
            01 00 04 '' '' 00 00000000
            """);
        ServerSelectScr.endReturn(ReturnEnd.Cancelled);
        // The loss must happen on the map, because elsewhere no retry follows.
        GameCanvas.currentScr = new MapScr();
        GameCanvas.isDisconnect = true;
        frames();
        Assert.Equal((mText.serverDisconnect, true), (GameCanvas.msgdlg.text, ServerSelectScr.isLoginAgain));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_refusal_during_creation_shows_its_reason_at_the_login(bool isDisconnected)
    {
        CreatePlayerScr.gI().show();
        // Plays a creation that is still waiting for its answer. The refusal has to end this wait,
        // or the flag would stay set at the login.
        GameCanvas.instance.isStartGame = true;
        GameCanvas.isDisconnect = isDisconnected;
        Wire.Receive("E3 81 'Banned'");
        frames();
        Assert.Equal(("Banned", null, false), (GameCanvas.msgdlg.text, shown(mText.T_TaoNhanVat), GameCanvas.instance.isStartGame));
        Assert.Same(screen, GameCanvas.currentScr);
    }

    [Theory]
    [InlineData("waits")]
    [InlineData("is sent away")]
    [InlineData("gives up")]
    public void A_place_in_the_queue_extends_the_login_timeout(string player)
    {
        press(mText.CHANGE_ACC);
        press(mText.YES);
        press(mText.T_ChoiNhanh);
        until(() => !Session_ME.gI().connecting, "the connection");
        Wire.Receive("DE 00000078");
        press(mText.ok);
        if (player == "waits")
        {
            // A place in the queue keeps the login waiting after 175 seconds, where an ordinary
            // one is given up after about 65.
            frames(175 * FRAMES_A_SECOND);
            Assert.True(account.isLoadding);
        }
        else
        {
            // A refusal and a cancel must both take the longer limit away, so that the next login
            // has the ordinary one again.
            if (player == "is sent away")
            {
                Wire.Receive("E3 81 'Full'");
                press(mText.ok);
            }
            else
            {
                press(mText.cancel);
                press(mText.CHANGE_ACC);
                press(mText.YES);
            }
            press(mText.T_ChoiNhanh);
            until(() => !Session_ME.gI().connecting, "the connection");
        }

        // The queue has not called the player, or the server does not answer.
        frames((player == "waits" ? 10 : 65) * FRAMES_A_SECOND);
        until(() => GameCanvas.msgdlg.text == mText.serverDisconnect, "the end of the wait");
    }

    // An unattended game would otherwise wait for ever.
    [Fact]
    public void A_queue_that_falls_silent_ends_and_login_is_retried()
    {
        Assert.True(logsInAfter(20001));
        until(() => !Session_ME.gI().connecting, "the connection");
        Wire.Receive("DE 00000078");
        // The limit of the queue also holds for a retry: the connection is open after 175 seconds
        // and given up some 10 seconds later.
        frames(175 * FRAMES_A_SECOND);
        Assert.True(Session_ME.gI().connected);
        frames(10 * FRAMES_A_SECOND);
        until(() => GameCanvas.msgdlg.text == mText.serverDisconnect, "the end of the wait");
        screen.setIP($"One:127.0.0.1:{port}");
        Assert.True(logsInAfter(30001));
    }

    [Fact]
    public void A_change_of_channel_precedes_the_retry_and_changes_one_entry()
    {
        // The ordinary retry would be due at 20001. The message comes at 19000 and starts its own
        // wait of 3 seconds, so nothing is sent at 22000, and the login at 22001 goes to the new
        // address.
        now += 19000;
        Wire.Receive($"E3 84 'localhost' {port:X8}");
        Assert.False(logsInAfter(3000));
        Assert.True(logsInAfter(1));
        // Both servers had the same address, and only the entry of the current one is changed.
        Assert.Equal(["localhost", "127.0.0.1"], GameMidlet.ipList);
        Assert.Equal(("localhost", false), (Session_ME.gI().host, ServerSelectScr.isChangeKenh));

        // The server may still hold the lost connection.
        Wire.Receive(InUse);
        Assert.True(logsInAfter(30001));
    }

    [Fact]
    public void A_login_retry_waits_for_a_late_list()
    {
        screen.close();
        // The login screen has been opened anew and its list has not come, so the retry is held
        // back although its time is over.
        screen.checkLoginAuto();
        Assert.False(logsInAfter(20001));

        screen.setIP($"One:127.0.0.1:{port}");
        // No more time has to pass, since the wait was already over when the list came.
        Assert.True(logsInAfter(0));
    }

    [Fact]
    public void A_login_made_before_the_list_arrived_is_also_retried()
    {
        string list = $"One:127.0.0.1:{port}";
        // Starts over without a list. The server is then entered directly, so the login is made
        // before setIP has been called.
        start(hasList: false);
        account.onLoginSuccessToServerGame(SDKPopup.T_CHOI_NHANH, "guest", "");
        (GameMidlet.nameSV, GameMidlet.ipList, GameMidlet.portList, GameMidlet.idServerList) = (["One"], ["127.0.0.1"], [port], [0]);
        GameCanvas.connect();
        GameCanvas.currentScr = new MapScr();
        GameCanvas.isDisconnect = true;
        frames();
        screen.setIP(list);
        Assert.True(logsInAfter(20001));
    }

    [Fact]
    public void A_change_of_channel_waits_for_a_late_list()
    {
        screen.close();
        screen.onChangeIP("localhost", port);
        screen.checkLoginAuto();
        Assert.NotNull(shown(mText.dangChuyenKenh));
        // The 3 seconds of a move are over, but like a retry it waits for the list.
        Assert.False(logsInAfter(5000));

        screen.setIP("One:a.example:1");
        Assert.True(logsInAfter(0));
        // The address given by the move wins over the one that the list names for the same server.
        Assert.Equal(("localhost", port), (Session_ME.gI().host, Session_ME.gI().port));
    }

    [Fact]
    public void Maintenance_covers_the_login_until_the_player_goes_back()
    {
        account.onLoginSuccessToServerGame(SDKPopup.T_GG, "", "");
        account.init();
        press(mText.T_ChoiNhanh);
        Wire.Receive("E3 82");
        // During maintenance this button has no effect: neither the form nor the list of servers
        // appears until the player goes back.
        press(mText.select);
        Assert.Equal((null, null), (GameCanvas.currentPop, shown("Two")));

        press(mText.T_QuayLai);
        press(mText.select);
        Assert.NotNull(shown("Two"));
    }
}
