/*
 * Plays whole journeys from the start of the client to the map against a practice server. play()
 * restarts the client, if need be with another server list, press and until drive it by captions
 * and conditions, and adding to now moves its clock past waiting times. Chat commands such as
 * /drop or /ban make the server bring about a situation, and loseConnection waits for the login
 * screen that follows. What has to survive a restart lies in the data folder, the password store
 * and the server's accounts, so a test often acts, restarts and looks again.
 */
using Kessar.Engine;
using Kessar.Server;

namespace Kessar.Tests;

// Every way from the start into the game, against the practice server.
public class RoadTests() : LoginRoad(new() { Code = 4711, RegisterFirst = true })
{
    // Leaves the client on the map with a saved quick play account and a hero, so that a later
    // play() needs only vaoGame.
    void playAsNewcomer()
    {
        play();
        press(mText.vaoGame);
        press(mText.T_ChoiNhanh);
        createCharacter();
    }

    [Fact]
    public void A_new_player_needs_three_clicks_and_a_return_needs_one()
    {
        playAsNewcomer();
        string name = Char.itMe().name;

        play();
        press(mText.vaoGame);
        untilInTown();
        Assert.Equal(name, Char.itMe().name);
    }

    // With true, a change of map after the deletion gives the client an occasion to save. With
    // false, only Quit is left to write the login back.
    [Theory, InlineData(true), InlineData(false)]
    public void Deleting_the_data_folder_during_play_does_not_lose_the_hero(bool isMoreSaved)
    {
        playAsNewcomer();
        string name = Char.itMe().name;
        Directory.Delete(DataFolder.root, recursive: true);
        if (isMoreSaved) travel(2);
        GameLoop.Quit();

        play();
        press(mText.vaoGame);
        untilInTown();
        Assert.Equal(name, Char.itMe().name);
    }

    [Fact]
    public void An_unsaved_quick_play_account_is_reported_at_each_login()
    {
        Out.errorLog = TextWriter.Null;
        play();
        // A directory takes the name of a file that saving the login has to create, so saving
        // fails until it is deleted.
        string obstacle = Path.Combine(RmsQor.folder, RmsQor.LOGIN + ".new~");
        Directory.CreateDirectory(obstacle);
        press(mText.vaoGame);
        press(mText.T_ChoiNhanh);
        createCharacter();
        readNotice();
        travel(2);
        // The notice belongs to the login, so a change of map must not repeat it. The next login,
        // made from memory, brings it again.
        Assert.Null(GameCanvas.currentDlg);

        Service.gI().chat("/drop");
        until(() => GameCanvas.currentScr is ServerSelectScr && GameCanvas.currentDlg != null, "the login screen");
        press(mText.ok);
        press(mText.vaoGame);
        untilInTown();
        readNotice();

        // Closing the game is the last chance.
        Directory.Delete(obstacle);
        GameLoop.Quit();
        play();
        press(mText.vaoGame);
        untilInTown();

        void readNotice()
        {
            until(() => GameCanvas.currentDlg != null, "the notice");
            Assert.Equal(mText.khongLuuTaiKhoan, GameCanvas.msgdlg.text);
            press(mText.ok);
        }
    }

    [Fact]
    public void A_registered_password_is_kept_only_in_the_password_store()
    {
        play();
        register("lananh", "secret77");
        Assert.Equal("lananh", SDKPopup.gI().tfUserName.text);
        press(mText.T_login);
        createCharacter();

        // Latin1 turns each byte into one character, so binary records can be searched for the
        // password as well.
        foreach (string record in Directory.GetFiles(RmsQor.folder, "*", SearchOption.AllDirectories))
            Assert.DoesNotContain("secret77", File.ReadAllText(record, System.Text.Encoding.Latin1));
        Assert.Equal("secret77", passwords.Password);

        play();
        press(mText.vaoGame);
        untilInTown();

        // Without a password store, the player is asked again.
        passwords.Missing = true;
        play();
        press(mText.vaoGame);
        Assert.Equal(("lananh", ""), (SDKPopup.gI().tfUserName.text, SDKPopup.gI().tfUserPass.text));
    }

    // Sets the fields directly instead of typing; tfQorMail takes the account name. T_Reg first
    // opens the form and later sends it, and 4711 is the Code the server was set up with. Both
    // waits are needed because the form opens and closes only on an answer from the server.
    void register(string name, string password)
    {
        press(mText.CHANGE_ACC);
        press(mText.T_Reg);
        SDKPopup form = SDKPopup.gI();
        until(() => form.objPopupReg != null, "the form");
        form.tfQorMail.setText(name);
        form.tfQorPass.setText(password);
        form.tfQorPass_2.setText(password);
        form.tfIdXacThuc.setText("4711");
        press(mText.T_Reg);
        until(() => form.objPopupReg == null, "the account");
    }

    [Fact]
    public void A_refused_login_shows_the_reason_and_keeps_the_form()
    {
        play();
        register("lananh", "secret77");
        SDKPopup.gI().tfUserPass.setText("guessed");
        press(mText.T_login);
        press(mText.ok);
        // msgdlg keeps its text after the dialog is closed, so the reason can still be read here.
        Assert.Equal("Sai mật khẩu.", GameCanvas.msgdlg.text);
        Assert.False(SDKPopup.gI().isLoadding);

        SDKPopup.gI().tfUserName.setText("lanahn");
        press(mText.T_login);
        press(mText.ok);
        Assert.Equal("Tài khoản này chưa được đăng ký.", GameCanvas.msgdlg.text);

        SDKPopup.gI().tfUserName.setText("lananh");
        SDKPopup.gI().tfUserPass.setText("secret77");
        press(mText.T_login);
        until(() => GameCanvas.currentScr is CreatePlayerScr, "the creation screen");
    }

    [Fact]
    public void A_lost_connection_is_retried_even_without_a_server_list()
    {
        playAsNewcomer();

        // From here on no list can be fetched, so the client has to go back to the address it
        // already knows.
        Net.servers = () => "http://127.0.0.1:9";
        loseConnection("/drop");
        Assert.Equal(mText.serverDisconnect, GameCanvas.msgdlg.text);
        until(() => shown(mText.thuLai) != null, "the offer to try again");
        Assert.False(Session_ME.gI().connected);

        // No button is pressed: the passing of the waiting time alone has to start the retry.
        now += 20000;
        untilInTown();
    }

    [Fact]
    public void Only_a_hero_created_elsewhere_replaces_the_saved_server()
    {
        playAsNewcomer();
        string name = Char.itMe().name;
        using PracticeServer another = new(new());
        // The new server comes first in the longer list, so a return to Practice must come from
        // the saved choice and not from the order.
        string added = $"New:127.0.0.1:{another.Port}:2", both = $"{added}\nPractice:127.0.0.1:{server.Port}:1";

        // This visit stops at the creation screen. Without a hero on the new server, the saved
        // server has to stay as it was.
        visitNewServer();
        restartWithBothServers();
        Assert.Equal(name, Char.itMe().name);

        visitNewServer();
        createCharacter();
        string newcomer = Char.itMe().name;
        restartWithBothServers();
        Assert.Equal((newcomer, "New"), (Char.itMe().name, GameMidlet.nameSV[GameMidlet.indexServer]));

        void visitNewServer()
        {
            play(added);
            Assert.Equal("Practice: " + mText.T_MatMayChu, GameCanvas.msgdlg.text);
            press(mText.ok);
            press(mText.vaoGame);
            until(() => GameCanvas.currentScr is CreatePlayerScr, "the creation screen");
        }

        void restartWithBothServers()
        {
            play(both);
            press(mText.vaoGame);
            untilInTown();
        }
    }

    [Fact]
    public void Auto_play_resumes_after_a_restart_off_the_server_list()
    {
        const int Field = 2;
        // The accounts lie in a folder that outlives the server object, so the second server, with
        // the same options and port, finds the same hero.
        ServerOptions options = new() { Outfitted = true, AccountFolder = Path.Combine(DataFolder.root, "saved") };
        PracticeServer evening = new(options);
        int port = evening.Port;
        play($"One:127.0.0.1:{port}");
        press(mText.vaoGame);
        press(mText.T_ChoiNhanh);
        createCharacter();
        Service.gI().chat("/level 40");
        travel(Field);
        MapScr.gI().doButIcon(MapScr.BUT_AUTO_DOWN);
        MapScr.gI().doButIcon(MapScr.BUT_AUTO);

        // The server is listed again, under another name, before it runs.
        string away = "Another:127.0.0.1:9", back = $"One, as good as new:127.0.0.1:{port}";
        Net.download = _ => Task.FromResult(away);
        evening.Dispose();
        until(() => ServerSelectScr.isLoginAgain, "the end of the line");
        // Each round waits for the current list and then sets the one for the next fetch. The list
        // with the right port is thus on offer from the third round on, while the server is still
        // down.
        foreach (string next in (string[])[away, away, back])
        {
            until(hasList, "the list");
            Net.download = _ => Task.FromResult(next);
            // Closes the previous failure. Its text stays in msgdlg, so the wait below also asks
            // for an open dialog to recognize a new one.
            press(mText.ok);
            now += 30000;
            until(() => GameCanvas.msgdlg.text == mText.serverDisconnect && GameCanvas.currentDlg != null, "the failure");
        }
        until(hasList, "the list");

        using PracticeServer morning = new(options with { Port = port });
        now += 30000;
        until(() => isOnMap(Field), "the field");
        // Taken after the return, so a gain can come only from fighting that has resumed by
        // itself.
        long exp = Char.itMe().exp;
        until(() => Char.itMe().exp > exp, "a victory");

        static bool hasList() => ServerSelectScr.listCmd != null && !ServerSelectScr.isGetIP;
    }

    void loseConnection(string command)
    {
        now += 501; // an earlier end counts as a failed connection
        Service.gI().chat(command);
        until(() => GameCanvas.currentScr is ServerSelectScr, "the login screen");
    }

    [Fact]
    public void A_move_to_another_channel_keeps_the_listed_address()
    {
        play($"One:localhost:{server.Port}");
        press(mText.vaoGame);
        press(mText.T_ChoiNhanh);
        createCharacter();
        File.Delete(Path.Combine(RmsQor.folder, "saveIPSv"));

        loseConnection("/move");
        until(() => ServerSelectScr.listCmd != null, "the list of servers");
        now += 20000;
        until(() => ServerSelectScr.isChangeKenh, "the order to move");
        // With a useless port in the list, the login can succeed only with the port from the
        // order.
        GameMidlet.portList[0] = 9;
        now += 3000;
        untilInTown();
        Assert.Equal(("127.0.0.1", server.Port), (GameMidlet.ipList[0], GameMidlet.portList[0]));
        // The port is stored in four bytes: 5000 would be 00001388.
        Assert.Equal(Wire.Bytes($"00 01 'One' 'localhost' {server.Port:X8}"), RmsQor.loadRMS("saveIPSv"));
    }

    [Fact]
    public void A_missing_channel_leads_back_to_the_previous_server()
    {
        playAsNewcomer();
        string name = Char.itMe().name;
        Wire.Receive("E3 84 '127.0.0.1' 00000001");
        until(() => GameCanvas.currentScr is ServerSelectScr && ServerSelectScr.listCmd != null, "the login screen");
        now += 3001;
        until(() => GameCanvas.msgdlg.text == mText.serverDisconnect, "the end of the attempt");
        // The order to move has put port 1 into the list, so the right port shows that a fresh
        // list has arrived. Only then may the clock move on to the next attempt.
        until(() => GameMidlet.portList[0] == server.Port, "the new list");
        now += 30001;
        untilInTown();
        Assert.Equal(name, Char.itMe().name);
    }

    // Long enough for a waiting notice to appear although the data are still being fetched.
    const int LONG_SILENCE = 1600;

    // A notice, a question, a quiz, a table, a menu and a banner.
    static readonly string[] greetings =
        ["E6 'Welcome'", "6B 07 'Ready?'", "5C 'Capital?' 0007", "35 02 02 01 'Winners' 'Oaks' 0005 'Lan' '12'", "22 '' 02 'Stay' 0001 'Go' 0002", "E4 9A"];

    [Fact]
    public void Messages_during_the_data_fetch_are_shown_on_the_map()
    {
        play();
        press(mText.vaoGame);
        press(mText.T_ChoiNhanh);
        until(() => DownloadPopupQor.isFetching, "the data");
        foreach (string said in greetings)
        {
            Wire.Receive(said);
            // After a silence the notice is shown at once: it may explain why no data arrives.
            now += LONG_SILENCE;
            frames();
            Assert.True(DownloadPopupQor.isFetching, said);
        }
        createCharacter();

        // Welcome is missing because it was shown during the fetch. The other five were held back
        // and come up in the order of their arrival.
        Assert.Equal(["Ready?", "Capital?", "Winners", "Stay", "DialogOB"], closeMessages());
    }

    // Closes what is open, one item per round, and returns a text for each in the order shown. The
    // two frames between rounds let the next waiting message open before the loop looks again.
    List<string> closeMessages()
    {
        List<string> texts = [];
        pause();
        for (frames(2); GameCanvas.currentDlg != null || GameCanvas.currentPop != null || GameCanvas.menu != null; frames(2))
        {
            // The cases follow the order of closing: dialog, menu, window. A menu is known by its
            // first entry, the table by a fixed word and another window by its type name, such as
            // DialogOB.
            texts.Add(GameCanvas.currentDlg switch
            {
                YesNoDialog dialog => dialog.text,
                InputDialog dialog => dialog.textInfo,
                _ when GameCanvas.menu is MenuQor menu => menu.listMenu[0].caption,
                _ when GameCanvas.currentPop is TopPopupQor => "Winners",
                _ => GameCanvas.currentPop.GetType().Name,
            });
            if (GameCanvas.currentDlg != null) GameCanvas.endDlg();
            else if (GameCanvas.menu != null) GameCanvas.closeMenu();
            else GameCanvas.endPopup();
        }
        return texts;
    }

    [Theory]
    [InlineData("E4 AA 'This account is closed'")]
    [InlineData("E3 81 'This account is closed'")]
    public void A_refusal_ends_the_fetch(string refusal)
    {
        play();
        press(mText.vaoGame);
        press(mText.T_ChoiNhanh);
        until(() => DownloadPopupQor.isFetching, "the data");
        foreach (string said in greetings) Wire.Receive(said);
        Wire.Receive(refusal);
        frames(2);
        Assert.False(DownloadPopupQor.isFetching);
        // The refusal came last but is shown first. Of the greetings only the notice is left;
        // those meant for the map are dropped.
        Assert.Equal(["This account is closed", "Welcome"], closeMessages());
    }

    [Fact]
    public void A_notice_before_a_hang_up_during_the_fetch_is_shown()
    {
        play();
        press(mText.vaoGame);
        press(mText.T_ChoiNhanh);
        until(() => DownloadPopupQor.isFetching, "the data");
        Wire.Receive("E6 'The house is full'");
        frames();
        // The flag imitates a lost connection. Its dialog comes first, and the notice must still
        // follow, since it may hold the reason.
        GameCanvas.isDisconnect = true;
        frames(2);
        Assert.Equal([mText.serverDisconnect, "The house is full"], closeMessages());
    }

    [Fact]
    public void A_notice_before_a_change_of_channel_is_shown_afterwards()
    {
        playAsNewcomer();
        // Clears what the first login brought, so that it cannot be mistaken for the notice.
        closeMessages();
        Wire.Receive("E6 'Follow me'");
        Wire.Receive($"E3 84 '127.0.0.1' {server.Port:X8}");
        until(() => GameCanvas.currentScr is ServerSelectScr && ServerSelectScr.listCmd != null, "the login screen");
        now += 3000;
        untilInTown();
        Assert.Equal("Follow me", closeMessages().First());
    }

    // The entry of the first map must not close the question.
    [Fact]
    public void An_accepted_old_client_is_offered_the_new_one_on_the_map()
    {
        playAsNewcomer();
        play();
        press(mText.vaoGame);
        Wire.Receive("E1 32 'There is a new version' 'https://new.example/'");
        untilInTown();
        press(mText.YES);
        Assert.Equal("new.example", Assert.Single(pages).Host);
        Assert.DoesNotContain("There is a new version", closeMessages());
    }

    [Fact]
    public void The_picture_code_is_required_before_the_game()
    {
        playAsNewcomer();

        loseConnection("/verify");
        press(mText.ok);
        press(mText.vaoGame);
        SDKPopup form = SDKPopup.gI();
        until(() => form.objPopupReg != null, "the form");
        Assert.False(form.tfQorMail.objBg.Touchable);
        form.tfQorPass.setText("secret77");
        form.tfQorPass_2.setText("secret77");
        form.tfIdXacThuc.setText("1174");
        press(mText.T_Reg);
        press(mText.ok);
        Assert.Equal("Mã xác thực chưa đúng.", YesNoSDKDlg.gI().text);

        // Only the code is corrected, so the passwords must have stayed in the form. The right
        // code leads into the game without another press of vaoGame.
        form.tfIdXacThuc.setText("4711");
        press(mText.T_Reg);
        untilInTown();
        Assert.Equal("secret77", passwords.Password);
    }

    [Fact]
    public void Maintenance_and_a_locked_account_lead_back_to_the_login()
    {
        playAsNewcomer();

        loseConnection("/maintenance");
        press(mText.ok);
        press(mText.vaoGame);
        press(mText.T_QuayLai);
        press(mText.vaoGame);
        untilInTown();

        loseConnection("/ban");
        press(mText.ok);
        press(mText.vaoGame);
        // Waits for the text itself, because msgdlg may still hold the one from the lost
        // connection.
        until(() => GameCanvas.msgdlg.text == "Tài khoản này đã bị khóa.", "the reason");
    }

    [Fact]
    public void The_birth_date_is_required_before_the_game()
    {
        playAsNewcomer();
        loseConnection("/birthday");
        press(mText.ok);
        press(mText.vaoGame);
        until(() => shown(mText.T_CapNhat) != null, "the form");
        SDKPopup.gI().tfIdXacThuc.setText("4711");
        press(mText.T_CapNhat);
        untilInTown();
    }

    [Fact]
    public void A_new_language_applies_at_once_and_after_a_restart()
    {
        playAsNewcomer();
        string town = LoadMapgame.mapName;

        play();
        until(() => GameCanvas.linkDieuKhoan is { Length: > 0 }, "the greeting in the old language");
        press(mText.ngonNgu);
        // From here on captions are spelled out, because a field of mText would match in whichever
        // language is loaded.
        press("English");
        Assert.All(["Select", "Window size", "Change account"], caption => Assert.NotNull(shown(caption)));
        // The saved map data depend on the language, so the old record has to go. The new one
        // appears under another name once the map is entered.
        Assert.Null(RmsQor.loadRMS("saveDataMap1"));

        press("Enter the game");
        untilInTown();
        Assert.NotEqual(town, LoadMapgame.mapName);
        Assert.NotNull(RmsQor.loadRMS("saveDataMap2"));

        // Sets the language in memory back, so that English captions after play() can come only
        // from the saved setting.
        mText.lang = mText.L_VN;
        mText.loadLanguage();
        play();
        press("Change account");
        press("Yes");
        Assert.NotNull(shown("Account name"));
    }

    [Fact]
    public void Without_a_server_list_the_screen_offers_to_try_again()
    {
        Out.errorLog = TextWriter.Null;
        Net.servers = () => server.ListAddress + "/nothing";
        StartScene.load();
        until(() => shown(mText.khongTaiDuocServer) != null, "the notice");
        // With no server to enter, this button is missing. The language can still be changed, and
        // the offer to try again follows it.
        Assert.Null(shown(mText.vaoGame));
        press(mText.ngonNgu);
        press("English");

        Net.servers = () => server.ListAddress;
        press("Try again");
        press("Enter the game");
        Assert.Null(shown(mText.khongTaiDuocServer));
        press("Quick play");
        createCharacter();
    }
}
