/*
 * Plays the server's side of the data sync by hand: a test sets the versions the server offers,
 * calls init on DownloadPopupQor, and compares the requests sent with those expected. The helpers
 * login, answer and stepsToReady form that cycle, with a clock that moves only when a test moves
 * it. What is stored in the folder of RmsQor decides what the next login fetches, so many tests
 * sync once, spoil or outdate a record, and log in again. Three tests use a real socket, since
 * they depend on bytes as they arrive.
 */
using System.Net;
using System.Net.Sockets;

namespace Kessar.Tests;

// From an accepted login to a ready client.
public class SyncTests : StartedTest
{
    /// <summary>
    /// Everything lists the seven blocks in the order in which init asks for them; tests compare
    /// this text as a whole, so the order counts.
    /// </summary>
    const string Ready = "9B", Everything = "86 87 88 89 C5 C1 C0";

    readonly DownloadPopupQor sync;

    public SyncTests()
    {
        Out.errorLog = TextWriter.Null;
        GameCanvas.isSubmit = false;
        // A fresh instance keeps the progress of an earlier test out. The versions after it are
        // the ones the server offers, and they match the replies in Blobs, such as 3 for the map.
        sync = DownloadPopupQor.me = new();
        (DownloadPopupQor.vsData, DownloadPopupQor.vsMap, DownloadPopupQor.vsSkill, DownloadPopupQor.vsItem, DownloadPopupQor.verNewPassBattle,
            DownloadPopupQor.verNew_MapTemplateData, DownloadPopupQor.verNew_ItemInMapTemplate) = (7, 3, 2, 4, 5, 6, 8);
    }

    public override void Dispose()
    {
        sync.close();
        Out.errorLog = Console.Error;
        base.Dispose();
    }

    string login()
    {
        // Leaves only what init sends in the result.
        session.Sent.Clear();
        sync.init();
        return session.Payloads;
    }

    // Answers requests, each with its own payload unless another is given.
    void answer(string requests, string payload = null)
    {
        // Cleared before the replies arrive, so what is in Payloads afterwards was caused by them.
        session.Sent.Clear();
        foreach (string request in requests.Split(' ')) Wire.Receive($"E4 {request} {payload ?? Blobs.Replies[request]}");
    }

    // Counts the steps until the client reports that it is ready.
    int stepsToReady()
    {
        session.Sent.Clear();
        // 200 steps of 20 ms are 4 seconds of game time, well short of the 30 seconds after which
        // missing data is asked for again.
        for (int step = 1; step <= 200; step++)
        {
            now += 20;
            sync.update();
            // Ready must be the only message; any other request sent meanwhile makes the result
            // -1.
            if (session.Payloads == Ready) return step;
        }
        return -1;
    }

    /// <summary>
    /// The server offers version 7. A stored 7 keeps the pictures, while a stored 6 makes the sync
    /// delete them.
    /// </summary>
    [Theory]
    [InlineData(7, true)]
    [InlineData(6, false)]
    public void Pictures_are_dropped_when_the_general_tables_change(int versionHere, bool isKept)
    {
        string[] pictures = [MonsterGameTemplate.RECORD + "3", ManagerImgSmall.FILE + "9"];
        foreach (string record in pictures) RmsQor.saveRMS(record, [1]);
        RmsQor.saveRMSInt("dataVersion", versionHere);
        syncOnce();
        Assert.All(pictures, record => Assert.Equal(isKept, RmsQor.loadRMS(record) != null));
    }

    // The server was restarted with other pictures while the game runs.
    [Fact]
    public void Pictures_changed_on_the_server_replace_those_in_memory()
    {
        const int ICON = 7001;
        Samples.LoadIcon(ICON);
        ItemInMapTemplate old = ManagerDataGame.getItemInMapTemplate(7);
        Assert.Equal(0, old.MAX_IMG_FRAME);

        syncOnce();
        // The icon was loaded before, so a pending request means that its old picture was dropped.
        Assert.True(ManagerImgSmall.getSpr(ICON).isRequest);
        Assert.Equal(2, ManagerDataGame.getItemInMapTemplate(7).MAX_IMG_FRAME);
    }

    void syncOnce()
    {
        login();
        answer(Everything);
        // The bar climbs one percent a step, so a full sync takes exactly 100 steps even when the
        // data is already there.
        Assert.Equal(100, stepsToReady());
        sync.close();
    }

    [Fact]
    public void A_first_login_fetches_everything_and_the_next_one_nothing()
    {
        Assert.Equal(Everything, login());
        Assert.Same(sync, GameCanvas.currentPop);
        answer("86 87 88");
        // Three of seven blocks are 42.9 percent, so the bar halts at 43 and the client does not
        // report ready.
        Assert.Equal(-1, stepsToReady());
        Assert.Equal("43%", sync.textPer.getText());
        // The replies come in another order than the requests, which must not matter. The bar then
        // climbs the remaining 100 - 43 = 57 steps.
        answer("C0 C1 C5 89");
        Assert.Equal(57, stepsToReady());
        // Ready is sent once for each sync; further updates stay silent.
        Assert.Equal(-1, stepsToReady());
        sync.close();
        // Closing a second time must do no harm.
        sync.close();

        Assert.Equal(Wire.Bytes(Blobs.Map12), RmsQor.loadRMS("saveDataMap12"));
        Assert.Equal(Wire.Bytes(Blobs.Decoration7), RmsQor.loadRMS("QoritemInMapTemplate7"));
        Assert.Equal(Wire.Bytes(Blobs.Skill), RmsQor.loadRMS("skillnhanban"));

        // Emptied so that the next login has to fill it from the stored record.
        ManagerDataGame.listClasss = null;
        Assert.Equal(Ready, login());
        Assert.Equal((2, 0), (ManagerDataGame.listClasss.Length, DownloadPopupQor.byteMax));
    }

    [Fact]
    public void A_folder_that_cannot_be_written_does_not_prevent_a_login()
    {
        // A file stands where the folder should be, so writing below it fails whatever rights the
        // user has.
        string file = Path.Combine(DataFolder.root, "file");
        File.WriteAllText(file, "");
        RmsQor.folder = Path.Combine(file, "records");
        syncOnce();
        Assert.Single(ManagerDataGame.arrs);
        Assert.Equal(2, ManagerDataGame.getItemInMapTemplate(7).MAX_IMG_FRAME);
        // Nothing could be stored, yet the data in memory still has the right versions and needs
        // no new request.
        Assert.Equal(Ready, login());

        // Also drops what is held in memory; otherwise the next login would again ask for nothing.
        RmsQor.DeleteChangeNgonNgu();
        Assert.Equal(Everything, login());
    }

    [Theory]
    [InlineData("data", "86")]
    [InlineData("skillnhanban", "88")]
    [InlineData("item", "89")]
    [InlineData("passBattle", "C5")]
    public void A_damaged_or_missing_record_is_fetched_again(string record, string request)
    {
        syncOnce();
        sbyte[] whole = RmsQor.loadRMS(record);
        // Cuts the last 20 bytes off the content, then stores the rest as a record of its own.
        RmsQor.saveRMS(record, whole[..^20]);
        Assert.Equal(request, login());
        answer(request);
        Assert.Equal(100, stepsToReady());
        Assert.Equal(whole, RmsQor.loadRMS(record));

        File.Delete(Path.Combine(RmsQor.folder, record));
        Assert.Equal(request, login());
    }

    // The file may be cut short, or have its full length but not all of its content.
    [Theory]
    [InlineData("data", "86")]
    [InlineData("gameskill", Ready)] // part of the first record
    [InlineData("map", "87")]
    [InlineData("skillnhanban", "88")]
    [InlineData("item", "89")]
    [InlineData("passBattle", "C5")]
    [InlineData("waypoint", "C6")]
    public void A_record_damaged_by_a_power_failure_is_fetched_again(string record, string request)
    {
        // Exits are not among the seven blocks, so they need a version and a reply of their own.
        DownloadPopupQor.verWaypoint = 9;
        syncOnce();
        answer("C6", Blobs.Waypoints);
        string path = Path.Combine(RmsQor.folder, record);
        byte[] whole = File.ReadAllBytes(path);
        for (int length = 0; length < whole.Length; length++)
        {
            byte[] cut = whole[..length];
            // For each length, tries the bare start of the file and the same start filled up with
            // zeros to the full length.
            foreach (byte[] left in new[] { cut, [.. cut, .. new byte[whole.Length - length]] })
            {
                // When the rest of the file was zeros anyway, filling it up gives the undamaged
                // file, which rightly causes no request.
                if (left.SequenceEqual(whole)) continue;
                File.WriteAllBytes(path, left);
                session.Sent.Clear();
                // init does not load the exits, so this call must check their record.
                ManagerDataGame.loadWaypointTemplate();
                sync.init();
                // A damaged waypoint record gives "C6 9B", as the other blocks are whole; the
                // replacement leaves "C6". A lone 9B has no space before it and stays. The length
                // is compared only so that a failure shows it.
                Assert.Equal((length, request), (length, session.Payloads.Replace(" " + Ready, "")));
                sync.close();
            }
        }
    }

    [Fact]
    public void A_new_version_replaces_its_block_alone()
    {
        syncOnce();
        DownloadPopupQor.vsMap = 4;

        Assert.Equal("87", login());
        // The reply must carry the version offered, 4, since one with another version is refused.
        answer("87", Blobs.Map.Replace("00000003", "00000004").Replace("Town", "City"));

        Assert.Equal("City", LoadMapgame.listNameMap[0]);
        Assert.Equal(100, stepsToReady());
        Assert.Equal(Ready, login());
    }

    [Fact]
    public void A_stored_skill_record_does_not_undo_a_later_update()
    {
        syncOnce();
        // The skills of version 2 are received once more while iHuman is true. Later, version 3
        // arrives with iHuman false, and reloadSkill must not bring version 2 back.
        Char.itMe().iHuman = true;
        answer("88");
        Char.itMe().iHuman = false;
        DownloadPopupQor.vsSkill = 3;
        Assert.Equal("88", login());
        // The first eight digits of the notation are the version; the rest is reused unchanged.
        answer("88", "00000003" + Blobs.Skill.TrimStart()[8..]);

        Char.itMe().iHuman = true;
        DownloadPopupQor.reloadSkill();

        Assert.Equal(3, DownloadPopupQor.vcSkill);
    }

    [Fact]
    public void A_change_of_language_fetches_everything_again()
    {
        syncOnce();
        RmsQor.DeleteChangeNgonNgu();

        Assert.Equal(Everything, login());
    }

    [Fact]
    public void Review_mode_shows_no_progress_bar()
    {
        GameCanvas.isSubmit = true;
        login();
        Assert.Equal((null, true), (sync.textPer, GameCanvas.isLoading));

        answer(Everything);

        // The tuple is evaluated from left to right, so isLoading is read after the sync has
        // finished.
        Assert.Equal((100, false), (stepsToReady(), GameCanvas.isLoading));
    }

    [Fact]
    public void A_second_sync_closes_the_screen_of_the_first()
    {
        int before = GameCanvas.objPopup.Children.Count;
        login();
        // There is no close between the two logins, so the second has to remove the first screen
        // itself. The one close below then brings the number of children back.
        login();
        sync.close();

        Assert.Equal(before, GameCanvas.objPopup.Children.Count);
    }

    [Fact]
    public void Unrequested_data_is_used_without_a_reply()
    {
        syncOnce();

        // No login precedes this, so the server sends the items unasked: they are used, but no
        // ready message may follow.
        answer("89", Blobs.Item.Replace("Potion", "Elixir"));

        Assert.Equal(("Elixir", ""), (ManagerDataGame.getItemTemplate(1).name, session.Payloads));
        Assert.Equal(-1, stepsToReady());
    }

    /// <summary>
    /// Each change makes the payload promise more than it holds. Parts before the fault are whole,
    /// such as the first map, but must not be stored either.
    /// </summary>
    [Theory]
    [InlineData("86", "0000000A 0001 0005", "0000000A 0002 0005")] // a count of two arrows, of which one follows
    [InlineData("C1", "012C 01 01", "012C 7F 7F")] // the second map is larger than what follows
    [InlineData("C0", "0002 FFFF", "0003 FFFF")]
    public void Nothing_of_a_faulty_reply_is_stored(string request, string right, string wrong)
    {
        login();
        string[] before = Directory.GetFiles(RmsQor.folder);

        answer(request, Blobs.Replies[request].Replace(right, wrong));

        Assert.Equal(before, Directory.GetFiles(RmsQor.folder));
    }

    /// <summary>
    /// In the map tile reply, 7F 7F promises 127 * 127 = 16129 tiles while a single byte follows.
    /// </summary>
    public static TheoryData<string, string> BadReplies => new()
    {
        { "87", "00000003 02 \"Town\"" }, // cut short
        { "87", Blobs.Map.Replace("00000003", "00000002") }, // another version
        { "C1", "00000006 0001 000C 7F 7F 00" },
        { "C0", "0001 0007 00 7FFFFFFF 00000008" },
        { "86", Blobs.DataHead.Replace("00000022 0001 0000", "00000022 0001 0063") }, // an animation for an unknown skill
    };

    [Theory, MemberData(nameof(BadReplies))]
    public void Data_is_requested_once_more_after_a_bad_reply(string request, string bad)
    {
        syncOnce();
        // Deletes the records of the sync before, so that all seven blocks are asked for again.
        RmsQor.Delete();
        login();
        answer(string.Join(' ', Everything.Split(' ').Except([request])));
        answer(request, bad);
        // The first bad reply causes an immediate second request for that block alone, without
        // waiting for the 30 seconds.
        Assert.Equal(request, session.Payloads);
        Assert.Equal(-1, stepsToReady());

        answer(request);
        Assert.InRange(stepsToReady(), 1, 100);

        RmsQor.Delete();
        login();
        answer(string.Join(' ', Everything.Split(' ').Except([request])));
        answer(request, bad);
        Assert.False(GameCanvas.isDisconnect);
        answer(request, bad);
        // The second bad reply for the same block ends the attempts: no request follows, and the
        // player is disconnected with a message.
        Assert.Equal(("", true, mText.khongTaiDuocDuLieu), (session.Payloads, GameCanvas.isDisconnect, GlobalMessage.textDisconnect));
        // A good reply comes too late once the client has given up, and must not make it ready.
        answer(request);
        Assert.Equal(-1, stepsToReady());
    }

    [Fact]
    public void Missing_data_is_requested_again_once_and_then_given_up()
    {
        login();
        answer("86 87 88 89 C5");

        // Exactly 30 seconds is not yet too long; one millisecond more triggers the request, and
        // only for the two blocks still missing.
        now += 30000;
        sync.update();
        Assert.Equal("", session.Payloads);
        now += 1;
        sync.update();
        Assert.Equal("C1 C0", session.Payloads);
        now += 30001;
        sync.update();
        // Sent was not cleared, so the unchanged text shows that the second timeout adds no
        // request.
        Assert.Equal("C1 C0", session.Payloads);

        // Lets the game run on, so that it can return to the choice of servers and show the
        // message.
        frames();
        Assert.Equal((GameCanvas.selectsvScr, null), (GameCanvas.currentScr, sync.objBg));
        Assert.Equal(mText.khongTaiDuocDuLieu, GameCanvas.msgdlg.text);
    }

    // The server's end of a real connection.
    static TcpClient connect()
    {
        using TcpListener server = new(IPAddress.Loopback, 0);
        // Port 0 lets the system pick a free one, which is read back for the connection.
        server.Start();
        Session_ME.gI().connect("127.0.0.1", ((IPEndPoint)server.LocalEndpoint).Port);
        return server.AcceptTcpClient();
    }

    [Fact]
    public void A_notice_during_the_sync_is_shown_and_does_not_end_it()
    {
        login();
        // A notice from the server arrives as an ordinary message in the middle of the sync.
        Wire.Receive("E6 'No data before noon'");
        frames(100);
        Assert.Equal("No data before noon", (GameCanvas.currentDlg as YesNoDialog)?.text);
        answer(Everything);
        Assert.NotEqual(-1, stepsToReady());
    }

    [Fact]
    public void Data_that_is_still_arriving_is_not_requested_again()
    {
        using TcpClient slow = connect();
        login();
        Assert.Equal("0%", sync.textPer.getText());
        session.Sent.Clear();

        // The head of a long frame; then a byte every 20 seconds, for ten minutes.
        slow.GetStream().Write([0xE0, 0xE4, 0, 1, 0, 0]);
        // The head promises 00010000, or 65536 bytes, so 30 single bytes cannot complete the
        // frame.
        for (int i = 0; i < 30; i++)
        {
            // The socket works in real time while the clock is set by hand. Waiting for the byte
            // first keeps the clock from running ahead and making the connection look silent.
            long before = Session_ME.gI().bytesHeard;
            slow.GetStream().WriteByte(0);
            until(() => Session_ME.gI().bytesHeard > before, "a byte");
            now += 20000;
            sync.update();
        }
        Assert.Equal("", session.Payloads);

        // Now more than 30 seconds pass without a byte, so all seven blocks are asked for again.
        now += 30001;
        sync.update();
        Assert.Equal(Everything, session.Payloads);
    }

    [Fact]
    public void The_progress_bar_counts_parts_of_a_long_reply()
    {
        using TcpClient slow = connect();
        login();

        // Three quarters of one of seven replies.
        const int LENGTH = 1 << 20;
        // Three quarters of one seventh are 10.7 percent, shown as 11. The length bytes 00 10 00
        // 00 are 1048576.
        slow.GetStream().Write([0xE0, 0xE4, 0, LENGTH >> 16, 0, 0, .. new byte[LENGTH * 3 / 4]]);
        until(() => sync.textPer.getText() == "11%", "the eleventh percent");
        // Further frames must not move the bar past what has arrived.
        frames(50);
        Assert.Equal("11%", sync.textPer.getText());
    }

    [Fact]
    public void Only_a_new_version_of_the_maps_deletes_stored_tiles()
    {
        // A map of one tile, the smallest that still counts as whole.
        const string Tiny = "01 01 01 00 00000000 00";
        syncOnce();
        // The version is the same, 6, so this map joins the one already stored.
        answer("C1", $"00000006 0001 0005 {Tiny}");
        Assert.Equal(["saveDataMap12", "saveDataMap5"], maps());

        DownloadPopupQor.verNew_MapTemplateData = 7;
        login();
        answer("C1", $"00000007 0001 0004 {Tiny}");
        // With version 7, both older maps are gone and only the new one is left.
        Assert.Equal(["saveDataMap4"], maps());

        static IEnumerable<string> maps() => Directory.GetFiles(RmsQor.folder, "saveDataMap*").Select(Path.GetFileName).Order();
    }

    [Fact]
    public void Only_maps_with_a_number_below_256_are_stored()
    {
        login();
        string tiny(int tile) => $"01 01 {tile:X2} 00 00000000 00";
        // 0101 announces 257 maps: the numbers 0, 2, 4 up to 510, then map 4 once more with
        // another tile.
        answer("C1", $"00000006 0101 {string.Concat(Enumerable.Range(0, 256).Select(i => $"{i * 2:X4} {tiny(1)}"))} 0004 {tiny(2)}");

        // Of the even numbers, 0 to 254 lie below 256, which makes 128 files. For the duplicate
        // map 4, the later entry wins.
        Assert.Equal(128, Directory.GetFiles(RmsQor.folder, "saveDataMap*").Length);
        Assert.Equal(Wire.Bytes(tiny(2)), RmsQor.loadRMS("saveDataMap4"));
    }

    [Fact]
    public void Exits_are_stored_until_the_server_has_a_new_version()
    {
        DownloadPopupQor.verWaypoint = 9;
        ManagerDataGame.loadWaypointTemplate();
        Assert.Equal("C6", session.Payloads);
        answer("C6", Blobs.Waypoints);

        session.Sent.Clear();
        // Emptied so that the exits found below can only come from the stored record.
        ManagerDataGame.listMapTemplate.Clear();
        ManagerDataGame.loadWaypointTemplate();
        Assert.Equal("", session.Payloads);
        Assert.Equal([1, 2], ManagerDataGame.listMapTemplate.Select(map => (int)map.ID));
        WaypointMap exit = Assert.Single(ManagerDataGame.getMapTemplate(1).wPoint);
        Assert.Equal((1, 2, 24, 48, 1, 2), (exit.minX, exit.minY, exit.maxX, exit.maxY, exit.idMapFrom, exit.idMapTo));

        // Three bytes are missing at the end, so the first call must ask again; so must the
        // second, after the server moves on to version 10.
        RmsQor.saveRMS("waypoint", Wire.Bytes(Blobs.Waypoints)[..^3]);
        ManagerDataGame.loadWaypointTemplate();
        DownloadPopupQor.verWaypoint = 10;
        ManagerDataGame.loadWaypointTemplate();
        Assert.Equal("C6 C6", session.Payloads);
    }
}
