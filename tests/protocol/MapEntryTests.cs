/*
 * Plays the server's side of a map change and checks what the client shows, sends and keeps. F0
 * starts the change and an EE entry describes the new map; if its tiles are not stored, the client
 * requests them and holds the entry until an E4 95 message brings them. Many tests put other
 * messages, pings or a second entry into that gap, because the map has to open with their effects
 * included. The rest cover the hero's record, the notice of a slow connection and the login
 * screen. The hero is already on a stored map when a test begins.
 */
using Kessar.Engine;

namespace Kessar.Tests;

// The entry of a map, and the hero's own record that comes before it.
public class MapEntryTests : PlayingTest
{
    // Three columns, two rows, no top tiles, no paths.
    const string Template = "E4 95 03 02 000000 010101 000000 000000 00000006 000000000000";

    // The hero's place, an empty map, its name and no cells to stand on.
    const string Empty = "0030 0018 00 00 00 00 00 'Far Field' 00";

    /// <summary>
    /// The map number becomes two hex digits, so Entry(9) starts with EE 09. A rest given by the
    /// caller replaces Empty as a whole and must start with the hero's place: 0030 0018 puts him at
    /// (48, 24).
    /// </summary>
    static string Entry(int map, string rest = Empty) => $"EE {map:X2} 00 00 00 'Field' 03 {rest}";

    /// <summary>
    /// The hp becomes eight hex digits, so 10 is written 0000000A, and the template two, so 99 is
    /// written 63.
    /// </summary>
    static string Monster(int template, int hp) => $"000000000000000000 {template:X2} 00 {hp:X8} 05 00000064 012C 0060 05 00 00";

    // The settings arrive after the hero, who has been drawn by then.
    [Fact]
    public void Costumes_hidden_by_the_settings_are_taken_off_at_once()
    {
        // The spine is set before the message, as for a hero already drawn, so the null below
        // shows that the settings themselves remove it and do not merely keep a new one from being
        // made.
        Me.objSpine = new(Stage.World, "body");
        receive("E2 BF 00 01 00 00 FFFF 00 01 01 00 00 00 00 01 14 14 01 01");
        Assert.Equal((1, true, null), (AutomaticPopupQor.typeThoiTrang, Me.isHideFS, Me.objSpine));
    }

    [Fact]
    public void A_stored_map_opens_at_once_with_all_its_objects()
    {
        // Nothing is received in this test: the map comes from the setup, and no wait is left
        // because its tiles were stored.
        Assert.Null(GlobalMessage.messWait);
        Assert.Equal((100, 96, Char.S_FALL), (Me.x, Me.y, Me.statusM));
        Assert.Equal((24, 2), (Assert.Single(LoadMapgame.vLink).maxX, LoadMapgame.vLink[0].idMapTo));
        Assert.Equal([(310, -1), (400, Boss.dir)], MapScr.listMob.Select(m => (m.x, m.dir)));
        Assert.Same(Boss, MapScr.bossMap);
        Assert.Equal((1, 2, 1), (MapScr.listBuNhin.Count, MapScr.listNpc.Count, MapScr.listItemMap.Count));
        Assert.Equal(("Town Square", $"{mText.ZONE} 2"), (InfoDialog.title, InfoDialog.subtitke));
        Assert.Equal(LoadMapgame.T_TOP, LoadMapgame.getTypeAt(5, 2));

        // Loading outlasts the opening of a map by ten frames, which is why other tests run ten
        // frames before they act and twelve after the tiles.
        frames(9);
        Assert.True(GameCanvas.isLoading);
        frames();
        Assert.False(GameCanvas.isLoading);
    }

    /// <summary>
    /// A notice counts as read if it was on screen for 5000 before the change or was dismissed. One
    /// that comes during loading or just before F0 must return on the new map.
    /// </summary>
    [Theory]
    [InlineData(false, 0, false, true)]
    [InlineData(true, 0, false, true)]
    [InlineData(false, 5000, false, false)]
    [InlineData(false, 0, true, false)]
    public void A_notice_outlasts_a_change_of_map_unless_it_was_read(bool isWhileLoading, int shownFor, bool isDismissed, bool isShownAgain)
    {
        frames(10);
        if (isWhileLoading) receive("F0");
        receive("E6 'Your time is up'");
        now += shownFor;
        if (isDismissed) GameCanvas.msgdlg.clickButton(1);
        if (!isWhileLoading) receive("F0");
        receive(Entry(9));
        // This time passes during loading and must not count as reading: the first two cases still
        // expect the notice after it.
        now += 5000;
        receive(Template);
        frames(12);

        Assert.False(GameCanvas.isLoading);
        Assert.Equal(isShownAgain ? "Your time is up" : null, (GameCanvas.currentDlg as YesNoDialog)?.text);
    }

    // The game waits for the answer to a journey.
    [Fact]
    public void A_notice_in_place_of_a_map_is_shown()
    {
        frames(10);
        session.IsSlow = true;
        Service.gI().useItemChangeMap(1, 9);
        receive("F0");
        // No entry follows F0 here, so the notice is the whole answer. It has to end the loading
        // itself, as there are no tiles to wait for.
        receive("E6 'The gate is closed'");
        session.IsSlow = false;
        frames(5);
        Assert.Equal((false, "The gate is closed"), (GameCanvas.isLoading, (GameCanvas.currentDlg as YesNoDialog)?.text));
    }

    [Theory]
    [InlineData("E6 'The quiz begins'")]
    [InlineData("5C 'Capital?' 0007")]
    [InlineData("6B 07 'Ready?'")]
    [InlineData("22 '' 02 'Stay' 0001 'Go' 0002")]
    [InlineData("35 02 02 01 'Winners' 'Oaks' 0005 'Lan' '12'")]
    public void Messages_after_the_start_of_a_map_change_wait_for_its_tiles(string said)
    {
        frames(10);
        receive("F0");
        receive(Entry(9));
        receive(said);
        // Fifty frames must not bring up the held message. A notice does appear without tiles
        // after a hundred, as the next test shows.
        frames(50);
        Assert.True(GameCanvas.isLoading);
        receive(Template);
        frames(12);
        Assert.Equal((false, 9), (GameCanvas.isLoading, LoadMapgame.mapID));
        // Which of the three opens depends on the message, so any one of them will do.
        Assert.True(GameCanvas.currentDlg != null || GameCanvas.menu != null || GameCanvas.currentPop != null);
    }

    [Fact]
    public void A_notice_in_place_of_tiles_is_shown_and_they_may_still_come()
    {
        frames(10);
        receive("F0");
        receive(Entry(9));
        receive("E6 'This map is closed'");
        frames(100);
        Assert.Equal("This map is closed", (GameCanvas.currentDlg as YesNoDialog)?.text);
        // Closing the notice must not drop the held entry for map 9, or the late tiles would have
        // nothing to open.
        press(mText.ok);
        receive(Template);
        frames(12);
        Assert.Equal((false, 9), (GameCanvas.isLoading, LoadMapgame.mapID));
    }

    [Fact]
    public void A_character_of_an_unknown_class_appears_on_the_map()
    {
        // Both the id and the class are 0B, which is 11. The unknown class turns into 1, and the
        // name behind it is still read correctly. Replace does nothing when its text is missing,
        // so the pattern must follow the layout of Lan.
        receive("03 00000000 0000000B" + Lan.Replace("'' 00 00 01 00", "'' 00 00 0B 00").Replace("'Lan'", "'Yen'"));
        Char yen = MapScr.getCharInMap(11);
        Assert.Equal(("Yen", 200, 1), (yen.name, yen.level, yen.classId));
    }

    /// <summary>
    /// Each case has to count as a map that is not stored: nothing saved, an empty record, one that
    /// promises 3 by 2 tiles but holds two bytes, one that ends early, and one with sizes of FF.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData("")]
    [InlineData("0302 0101")]
    [InlineData("0101 01 00 00000000")] // ends before the number of decorations
    [InlineData("FFFF 01 00 00000000 00")]
    public void A_map_without_a_valid_record_is_fetched_first(string record)
    {
        const string VERSION = "verOld_MapTemplateData";
        // The version starts at 3 so that the last check can tell two outcomes apart: it stays
        // when the map had no record, and drops to -1 when a damaged record was found.
        RmsQor.saveRMSInt(VERSION, 3);
        if (record != null) RmsQor.saveRMS("saveDataMap9", Wire.Bytes(record));
        receive("F0");
        // The key is held down across the change to check that the new map releases it along with
        // the lock on the keys.
        GameCanvas.kHold[GameCanvas.RIGHT] = true;
        receive(Entry(9));
        Assert.Equal("E4950009", session.Bytes);
        Assert.True(Char.isLockKey);

        receive(Template);
        Assert.Equal((3, 48, 24, "Far Field"), (LoadMapgame.wMap, Me.x, Me.y, LoadMapgame.mapName));
        Assert.False(Char.isLockKey || Char.ischangingMap || GameCanvas.kHold[GameCanvas.RIGHT]);
        Assert.Null(GlobalMessage.messWait);

        // The map's decorations come with the records of all maps.
        Assert.Equal(record == null ? 3 : -1, RmsQor.loadRMSInt(VERSION));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_companion_changes_maps_unless_the_server_removes_it(bool isOver)
    {
        receive("E1 15 00000001 02 00000005 00000006 01 02 03 FFFF FFFF FFFF FFFF 0050 0048 0007 01 'Fox'");
        SumonQuyenTruc fox = Me.sumonQuyenTruc;
        receive("F0");
        // The server may put the hero a little into the floor.
        receive(Entry(9, Empty.Replace("0030 0018", "0030 001A")));
        // The removal arrives while the entry still waits for its tiles, yet it must hold on the
        // map that opens later. Without it, the same companion object moves over and keeps its
        // remaining time of 7.
        if (isOver) receive("E1 18 00000001");
        receive(Template);
        Assert.Same(isOver ? null : fox, Me.sumonQuyenTruc);
        if (isOver) return;
        Assert.Equal((Me.x, Me.y, 7), (fox.x, fox.y, fox.timeLive));
        // The hero was sent to 001A, which is 26, and the companion starts beside him; after these
        // frames it stands on the floor at 24.
        frames(40);
        Assert.Equal((48, 24, Char.S_STAND), (fox.x, fox.y, fox.statusM));
    }

    // Not every server sends a revival with the return to a town: a report of health is as good, before the map or after it.
    [Theory]
    [InlineData("00000000", true, false)]
    [InlineData("00000064", true, true)]
    [InlineData("00000000", false, false)]
    [InlineData("00000064", false, true)]
    public void The_hero_revives_in_town_once_the_server_has_sent_health(string health, bool isReportFirst, bool isAlive)
    {
        string report = $"E2 85 0000000000000001 0000000000000002 00000003 {health} 00000005";
        receive("F5 00 0064 0060");
        // The fallen hero needs some frames to reach S_DEAD, the state from which the town has to
        // revive him.
        frames(60);
        Assert.Equal(Char.S_DEAD, Me.statusM);
        if (isReportFirst) receive(report);
        receive("F0");
        receive(Entry(1));
        if (!isReportFirst) receive(report);
        frames(2);
        // A health of 00000064, which is 100, revives him whether it comes before or after the
        // map. With zero he stays fallen and the keys stay locked.
        Assert.Equal((!isAlive, !isAlive), (Me.isFallen, Char.isLockKey));
    }

    [Fact]
    public void Of_two_requested_maps_the_latest_gets_its_own_tiles()
    {
        // Tile messages carry no map number, so they are matched to the requests by their order.
        // These two columns answer the request for map 9, which the entry of map 8 has replaced,
        // so they are dropped and the wait goes on.
        const string FirstTemplate = "E4 95 02 02 0000 0101 0000 0000 00000006 000000000000";
        receive(Entry(9, "0001 0001 00 00 00 00 00 'Old' 00"));
        receive(Entry(8));
        receive(FirstTemplate);
        Assert.NotNull(GlobalMessage.messWait);
        receive(Template);
        Assert.Equal((8, 3, 48f), (LoadMapgame.mapID, LoadMapgame.wMap, Me.x));
    }

    // Monsters, NPCs, items, dummies and players that change, arrive or go meanwhile.
    [Theory]
    [InlineData("FC 00 00000000 00 00", "50/0 500/2 | 1 15 | 7 | Doll | Mai 48")]
    [InlineData("FC 00 0000000A 00 00 0008 0001 0096 0060", "0/1 500/2 | 1 15 | 7 8 | Doll | Mai 48")]
    [InlineData("FF 01 00000064 0000000A 00 00", "50/5 100/2 | 1 15 | 7 | Doll | Mai 48")]
    [InlineData("F1 0007", "50/5 500/2 | 1 15 |  | Doll | Mai 48")]
    [InlineData("E2 A2 00 0F", "50/5 500/2 | 15 15 | 7 | Doll | Mai 48")]
    [InlineData("4D 0000", "50/5 500/2 | 1 15 | 7 |  | Mai 48")]
    [InlineData("03 00000000 0000000A" + Lan + "| 01 0000000A 0040 0060", "50/5 500/2 | 1 15 | 7 | Doll | Mai 48 Lan 64")]
    [InlineData("03 00000000 0000000A" + Lan + "| 02 0000000A", "50/5 500/2 | 1 15 | 7 | Doll | Mai 48")]
    [InlineData("34 0020 0018", "50/5 500/2 | 1 15 | 7 | Doll | Mai 32")]
    public void A_map_includes_the_changes_that_arrived_before_its_tiles(string news, string map)
    {
        // Without any news this entry would give "50/5 500/2 | 1 15 | 7 | Doll | Mai 48": monsters
        // with 00000032 and 000001F4 hp, NPCs with statuses 01 and 0F, item 0007, one dummy and
        // the hero at 0030. The expected text of each case differs from this by what its news
        // changed; "34 0020 0018", for example, moves Mai to 32. Lan's arrival followed by a
        // departure leaves it as it was.
        receive(Entry(9, """
            0030 0018 00
            02 000000000000000000 00 00 00000032 05 00000064 012C 0060 05 00 00 000000000000000000 01 00 000001F4 06 000001F4 0190 0060 02 01 01
            01 'Doll' 00C8 0060 02 01 00C8 0060 00 0F 00D2 0060 1F 01 0007 0001 0096 0060 'Far Field' 00
            """));
        frames(50);
        // A case can hold several messages, split at the bar. Their order counts: Lan has to
        // arrive before the move or departure for the same id, 0000000A.
        foreach (string frame in news.Split('|')) receive(frame);
        frames(50);
        Assert.True(GameCanvas.isLoading && Char.isLockKey);

        receive(Template);
        IEnumerable<string>[] seen =
        [
            MapScr.listMob.Select(m => $"{m.hp}/{m.status}"),
            MapScr.listNpc.Select(npc => $"{npc.statusM}"),
            MapScr.listItemMap.Select(item => $"{item.itemMapID}"),
            MapScr.listBuNhin.Select(doll => doll.name),
            MapScr.listCharInMap.Prepend(Me).Select(c => $"{c.name} {c.x}"),
        ];
        // An empty list joins to an empty text, hence the two spaces between bars where the item
        // or the dummy is gone.
        Assert.Equal(map, string.Join(" | ", seen.Select(things => string.Join(' ', things))));
    }

    // A server may ignore the request for a map that the player has left. The answer to a ping tells that nothing else will come.
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_missing_answer_does_not_block_the_tiles_of_other_maps(bool isNextStored)
    {
        const string FarEntry = "E4950008";
        receive(Entry(9));
        if (isNextStored) receive(Entry(1));
        else
        {
            receive(Entry(8));
            // By order this answers the older request, for map 9, so map 8 still lacks its tiles.
            receive(Template);
        }
        // With no ping pending and more than 5000 gone by, the next frame sends a ping. It leaves
        // after the tile requests, so its reply, 7E, tells that their answers would have come by
        // now. Sent is cleared in between so that the check sees what the reply alone causes.
        GlobalMessage.timePinged = null;
        now += 5001;
        frames();
        session.Sent.Clear();
        receive("7E");
        // Map 8 is still waiting, so its tiles are requested again. If the stored map 1 came next,
        // there is nothing to ask for.
        Assert.Equal(isNextStored ? "" : FarEntry, session.Bytes);

        if (isNextStored) receive(Entry(8));
        receive(Template);
        Assert.Equal((8, 3, 48f), (LoadMapgame.mapID, LoadMapgame.wMap, Me.x));
    }

    [Fact]
    public void A_reply_to_an_older_ping_does_not_end_the_wait_for_a_map()
    {
        // Here the ping leaves before the tiles of map 9 are requested. Its reply says nothing
        // about that request, so the client must go on waiting and send nothing.
        GlobalMessage.timePinged = null;
        now += 5001;
        frames();
        receive(Entry(9));
        session.Sent.Clear();
        receive("7E");
        Assert.Equal("", session.Bytes);
    }

    /// <summary>
    /// The entries for map 1 need no tiles. The one for map 9 does, so its tiles follow, and the
    /// entry that breaks off after 0064 has to fail then.
    /// </summary>
    [Theory]
    [InlineData("EE 01 00 00")]
    [InlineData("EE 01 00 00 00 'Town' 02 0064 0060 01 0000")]
    [InlineData("EE 09 00 00 00 'Town' 02 0064 | " + Template)]
    public void A_map_that_cannot_be_entered_leads_to_the_login_screen(string messages)
    {
        receive("F0");
        foreach (string message in messages.Split('|')) receive(message);
        frames(2);
        Assert.False(GameCanvas.isLoading);
        Assert.Same(GameCanvas.selectsvScr, GameCanvas.currentScr);
        Assert.Equal(mText.serverDisconnect, Assert.IsType<YesNoDialog>(GameCanvas.currentDlg).text);
    }

    [Fact]
    public void An_unknown_monster_or_NPC_does_not_shift_the_others()
    {
        // The second monster, with template 99, and the first NPC, with template 63, are unknown.
        // They are left out of the lists but keep their numbers, so a number is not a position in
        // a list: the hit on monster 1 changes nothing, the one on monster 2 reaches the second in
        // the list, and NPC 1 is listNpc[0].
        receive(Entry(1, $"0030 0018 00 03 {Monster(0, 10)} {Monster(99, 20)} {Monster(0, 30)} 00 02 01 00C8 0060 63 01 00D2 0060 00 00 'Town' 00"));
        receive("FF 01 00000001 00000001 00 00");
        receive("FF 02 00000002 00000001 00 00");
        Assert.Equal([10, 2], MapScr.listMob.Select(m => m.hp));

        receive("E2 A2 00 0F");
        Assert.Equal(Char.S_STAND, Assert.Single(MapScr.listNpc).statusM);
        receive("E2 A2 01 0F");
        Assert.Equal(Char.S_HIDE, MapScr.listNpc[0].statusM);
    }

    [Fact]
    public void A_monster_replaced_under_its_number_is_no_target()
    {
        // The focus refers to the monster object, not to its number, so it must be cleared when
        // the number passes to another monster; otherwise the hero would keep a target that has
        // been replaced.
        Me.monsterFocus = Rat;
        receive("7A 00 01 00 00000000000000 00 02 00000014 07 0000001E 012C 0060 05 00 00 01 00");
        Assert.Null(Me.monsterFocus);
    }

    [Fact]
    public void A_new_map_ends_the_wait_for_the_server()
    {
        MapScr.startWait();
        receive(Entry(1));
        frames(60);
        Assert.False(MapScr.isWaitChar);
    }

    [Fact]
    public void The_heros_record_is_read_past_an_unknown_item()
    {
        // An unknown item must still have its fields consumed in full, or everything behind it,
        // down to the user name, would be read from the wrong bytes.
        Assert.Equal(["Potion", "Sword", null, "Ruby", "Tiger", null], Me.listItemBag.Select(item => item?.template.name));
        Assert.Equal((4, 150, 2), (Me.listItemBag[1].upgrade, Me.listItemBag[3].exp, Me.listItemBag[4].upgrade));
        Assert.Equal(("Cape", 5), (Assert.Single(Me.listItemBody, item => item != null).template.name, Me.listItemBody[14].upgrade));
        Assert.Equal(("Cap", 9, "mai1", "1/2"), (Me.listItemFushion[0].template.name, Me.userID, Me.username, Me.bd));
    }

    [Fact]
    public void Each_new_bag_replaces_the_previous_counts()
    {
        // The setup has received this same record before, so a count that was added to instead of
        // started anew would be 10.
        receive(OwnArrival);
        Assert.Equal(5, MapScr.hpPotion);
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(0, false)]
    public void A_changed_record_closes_the_window_only_for_a_new_class(int nClass, bool isOpen)
    {
        SettingPopupQor.gI().init();
        // Putting 01 in place of 01 changes nothing, so the window stays open, while 00 makes it
        // another class. In the tail, 03 and 05 end up in indexColectFashion and classMainID.
        receive("E2 73" + OwnRecord.Replace("01 0003 0001 0002", $"{nClass:X2} 0003 0001 0002") + "0007 02 01 00 FFFF FFFF FFFF 01 FF 03 04 05");
        Assert.Equal(("Cap", 3, 5), (Me.listItemFushion[2].template.name, Me.indexColectFashion, Me.classMainID));
        Assert.Equal(isOpen, GameCanvas.currentPop != null);
    }

    // The bag and the settings of auto-play both save the skills on keys.
    [Theory]
    [InlineData(true, "BD 07 0000 FF00 FF00 FF00 FF00 FF00 FF00 00")]
    [InlineData(false, "BD 01 0001 00")]
    public void A_window_closed_by_a_clone_saves_the_heros_settings(bool isBag, string save)
    {
        receive("E2 BF 00 01 01 00 01");
        if (isBag) BagPopupQor.gI().init();
        else AutomaticPopupQor.gI().init();
        BagPopupQor.gI().resetSkill = isBag;
        // Drops what was sent while the window was opened, so that Single below finds the save
        // made on closing.
        session.Sent.Clear();

        // Class 00 closes the window, which saves as it goes. The save has to hold the hero's
        // settings although the record that triggers it is the clone's.
        receive("E2 73" + OwnRecord.Replace("01 0003 0001 0002", "00 0003 0001 0002") + "0007 02 01 00 FFFF FFFF FFFF 00 00 03 04 05");
        Assert.Null(GameCanvas.currentPop);
        Message sent = Assert.Single(session.Sent, m => m.kind == (CmdMsg.SUB_COMMAND, CmdMsg.SAVE_SKILL_SELECT));
        Assert.StartsWith(save.Replace(" ", ""), Convert.ToHexString(Util.cast(sent.getData())));
    }

    [Fact]
    public void A_clone_keeps_its_skills_when_the_templates_are_reloaded()
    {
        DownloadPopupQor.gI().createSkill(Wire.Reader(Blobs.Skill));
        RmsQor.saveRMS("skillnhanban", Wire.Bytes(Blobs.Skill));
        receive(OwnArrival.Replace("FFFF 01 FF 0000000000000000", "FFFF 00 00 0000000000000000"));
        receive("E2 83 32 00000064 00000032 0001 01 0065");
        // The lookup starts from a template of the hero's current class, so it finds the 2 points
        // only if the clone's skills still match the templates in use after the reload.
        Assert.Equal(2, Me.getSkill(Me.classChar.skillTemplates[0])?.point);
    }

    [Fact]
    public void A_player_whose_record_is_cut_short_does_not_appear()
    {
        // The record breaks off after the name, when part of the character has already been read.
        // It must not be added half filled; Lan was there before.
        receive("03 00000000 0000000B '' 00 00 01 00 23 0000 03 'Half' 0000");
        Assert.Equal("Lan", Assert.Single(MapScr.listCharInMap).name);
    }

    /// <summary>
    /// The flags are the expected result of four pings in a row: of four slow ones the third alone
    /// brings the notice, and quick ones bring none.
    /// </summary>
    [Theory]
    [InlineData(5001, false, false, true, false)]
    [InlineData(100, false, false, false, false)]
    public void The_first_slow_ping_after_two_is_reported(int wait, params bool[] isPointedOut)
    {
        GlobalMessage.timePinged = null;
        // The flags serve twice, as the expected results and, by their number, as the count of
        // pings. Each round closes the dialog first, so an earlier notice is not counted again,
        // and ToArray runs the rounds in order before the comparison.
        Assert.Equal(isPointedOut, isPointedOut.Select(_ =>
        {
            GameCanvas.endDlg();
            Service.gI().ping();
            now += wait;
            receive("7E");
            return GameCanvas.currentDlg != null;
        }).ToArray());
    }

    [Fact]
    public void The_notice_of_a_slow_connection_waits_for_an_open_question()
    {
        GameCanvas.startY_NDlg("Sell?", CanvasAction.CLOSE, null, CanvasAction.CLOSE, null);
        // Three slow pings are what it takes to earn the notice, but the open question must keep
        // its place, since replacing it would take the player's choice away.
        for (int i = 0; i < 3; i++)
        {
            Service.gI().ping();
            now += 5001;
            receive("7E");
        }
        Assert.Equal("Sell?", GameCanvas.msgdlg.text);

        GameCanvas.msgdlg.clickButton(2);
        // The notice was put off, not dropped: it appears without another ping once the question
        // is answered.
        until(() => GameCanvas.currentDlg != null, "the notice");
        Assert.Equal(mText.mangKoOnDinh, GameCanvas.msgdlg.text);
        GameCanvas.msgdlg.clickButton(1);
        frames();
        Assert.Null(GameCanvas.currentDlg);
        Assert.IsType<MapScr>(GameCanvas.currentScr);
    }

    [Fact]
    public void The_login_screen_stays_hidden_from_the_creation_to_the_map()
    {
        GameCanvas.doResetToLoginScr();
        StartGameScr.isStart = false;
        GameCanvas.selectsvScr.setIP("One:127.0.0.1:9");
        UIImage enter = GameCanvas.selectsvScr.click[0].image;
        // Shows that the button can be hit to begin with; without this, the checks in the loop
        // would pass even if it had never been on screen.
        Assert.Same(enter, Pointers.Hit(middle(enter)));
        receive("E4 84", isInGame: false);
        foreach (string message in (string[])[OwnArrival, MapArrival])
        {
            frames();
            // Runs before each message, so it covers the time after the creation starts and the
            // time between the hero's record and the map. The login button must not come back
            // under the pointer in either.
            Assert.NotSame(enter, Pointers.Hit(middle(enter)));
            receive(message);
        }
        frames();
        Assert.IsType<MapScr>(GameCanvas.currentScr);
        Assert.True(enter.Destroyed);
    }
}
