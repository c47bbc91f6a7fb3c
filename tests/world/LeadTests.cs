/*
 * Checks that automatic guidance, which walks the hero over several maps to a goal, survives
 * windows, menus, fights and refused exits, and that it ends when the player travels by other
 * means. The constructor empties the bag so that the way has to be walked. Tests set out through
 * StartWayToTownFrom, StartWayToTownBy or HuntIn, interrupt the walk, and then wait for the goal
 * or let a minute pass to show that nothing moves on. MapScr.lead tells an ended guidance from a
 * paused one: it is Lead.Nobody only after the end.
 */
using Kessar.Engine;
using Kessar.Server;
using Kessar.Server.World;

namespace Kessar.Tests;

// Guidance resumes after interruptions, and leaves the player's windows open.
public sealed class LeadTests : SteppedGame
{
    /// <summary>
    /// Minute is a number of frames for frames(), unlike the small bounds given to within().
    /// </summary>
    const int Town = 1, Field = 2, School = 72, FarSchool = 27, Herald = 32, Minute = 60 * FRAMES_A_SECOND;

    public LeadTests()
    {
        arrive("Mai");
        command("/level 40");
        // Removes the items that would shorten the way.
        Array.Clear(Me.listItemBag);
        // The server keeps a bag of its own, so both sides are emptied to stay in agreement.
        Array.Clear(server.Game.Players.Single().Self.Bag);
    }

    // The side quest starts in the town.
    void StartWayToTownFrom(int map)
    {
        // The journey comes first, because the click starts the way from the map on which the hero
        // then is. Waiting for isFindPath makes sure that a test interrupts a walk that has really
        // begun.
        travel(map);
        Map.clickTask(MapScr.SIDE_ROW, null);
        until(() => Me.isFindPath, "the way");
    }

    /// <summary>
    /// A dialog takes precedence over a popup, and null means that neither is open. The cast gives
    /// both operands a common type.
    /// </summary>
    static object Open => GameCanvas.currentDlg ?? (object)GameCanvas.currentPop;

    // From the ring of entries round an NPC.
    void Choose(string caption)
    {
        // Waits until the caption is listed, since IndexOf gives -1 before that. The position in
        // listMenu serves as the index among the children of rectVong, so the two must keep the
        // same order.
        until(() => GameCanvas.menu != null && IndexOf(caption) >= 0, caption);
        tap((UIObject)MenuQor.gI().rectVong.Children[IndexOf(caption)]);
    }

    static int IndexOf(string caption) => MenuQor.gI().listMenu.FindIndex(entry => entry.caption == caption);

    /// <summary>
    /// The value 1 starts the hero almost on top of the NPC, so guidance has to step away rather
    /// than approach.
    /// </summary>
    [Theory, InlineData(-200), InlineData(200), InlineData(1)]
    public void Guidance_stops_beside_an_npc_so_that_both_are_visible(int from)
    {
        NpcGame chief = MapScr.getNpc(Map.getMainRowNpcId());
        Me.placeAt(chief.x + from, chief.y);
        Map.clickTask(MapScr.MAIN_ROW, null);
        within(10, () => GameCanvas.currentPop is ChatTaskPopupQor, "the quest");
        // The sign makes the distance positive on the side where the hero started. From -200 with
        // the NPC at 500, a stop at 476 gives (476 - 500) * -1 = 24, and a stop on the far side
        // would be negative and fail.
        Assert.InRange((Me.x - chief.x) * Math.Sign(from), 18, 30);
    }

    [Theory, InlineData(-200), InlineData(200)]
    public void Guidance_jumps_up_to_an_npc_on_a_higher_floor(int from)
    {
        NpcGame jeweller = MapScr.getNpc(NpcGame.TRANG_SUC);
        // World y grows downwards, so this is three tiles below her floor.
        Me.placeAt(jeweller.x + from, jeweller.y + 3 * LoadMapgame.size);
        Map.moveToNpc(Town, NpcGame.TRANG_SUC, 0);
        until(() => GameCanvas.menu != null, "her menu");
        // Her menu alone would not prove the climb, as it might open from below. The equal height
        // does.
        Assert.Equal(jeweller.y, Me.y);
        Assert.InRange(Math.Abs(Me.x - jeweller.x), 18, 30);
    }

    [Theory]
    [InlineData("friends")]
    [InlineData("messages")]
    [InlineData("settings")]
    [InlineData("the quest log")]
    [InlineData("a player's sheet")]
    [InlineData("a text of the game")]
    [InlineData("an answer to the player")]
    public void A_window_opened_on_the_way_pauses_guidance_until_closed(string window)
    {
        StartWayToTownFrom(Field);
        switch (window)
        {
            case "friends": Map.doShowFriendUI(); break;
            case "messages": Map.doShowListChatTab(); break;
            case "settings": SettingPopupQor.gI().init(); break;
            case "the quest log": Map.doTaskPopup(); break;
            case "a text of the game": GameCanvas.startOKDlg(mText.BAG_FULL); break;
            case "an answer to the player":
                // The refusal is set up before the request, so that the window is an answer to
                // something the player asked for.
                server.Game.Refusals.Otherwise(MainCommand.InviteFriend, player => player.Client.Tell(Notices.NothingHappens));
                Service.gI().addFriend("Lan");
                break;
            default:
                command("/join Lan");
                Service.gI().viewInfo("Lan", Char.NO_CHAR, false, 0);
                break;
        }
        until(() => Open != null, window);
        // The same object must be open a minute later, so a window that was closed and replaced
        // would fail as well.
        object opened = Open;
        frames(Minute);
        // The hero may walk on behind the window, but only into the exit, and waits there. This is
        // why a bound of 2 is enough once the window is closed.
        Assert.Equal((opened, true), (Open, Me.isInWaypoint()));

        // Both are called because the window under test may be a popup or a dialog.
        GameCanvas.endPopup();
        GameCanvas.endDlg();
        within(2, () => isOnMap(Town), "the next map");
    }

    [Fact]
    public void Guidance_waits_while_the_player_names_a_clan()
    {
        StartWayToTownFrom(FarSchool);
        // The way to the town leads through this map. isFindPath must be set again here, or the
        // walk has not yet gone on after the arrival.
        until(() => isOnMap(School) && Me.isFindPath, "the herald's town");
        NpcGame herald = MapScr.getNpc(Herald);
        // Guidance itself carries the hero past the herald, and the test steps in when he is less
        // than a tile away.
        until(() => Math.Abs(herald.x - Me.x) < LoadMapgame.size, "the herald");
        Me.npcFocus = herald;
        strike(Key.Return);
        Choose("Gia tộc");
        Choose("Lập gia tộc");
        until(() => GameCanvas.currentDlg is InputDialog, "the question for its name");
        write("Sao");
        frames(Minute);
        // The typed text must survive too, so guidance may neither close the question nor open it
        // again.
        Assert.Equal((true, "Sao", School), (GameCanvas.currentDlg is InputDialog, GameCanvas.inputDlg.tfInput.text, (int)LoadMapgame.mapID));

        strike(Key.Escape);
        within(60, () => isOnMap(Town), "the next map");
    }

    // The player is away, and nobody closes the dialog.
    [Fact]
    public void A_refused_automatic_admission_to_the_party_does_not_stop_guidance()
    {
        StartWayToTownFrom(Field);
        // The client now answers requests to join by itself, so the refusal that follows is not an
        // answer to the player.
        TeamListPopupQor.gI().isDuyetTuDong = true;
        server.Game.Refusals.Otherwise(MainCommand.LetJoinParty, player => player.Client.Tell(Notices.NothingHappens));
        Wire.Receive("17 'Bo' 01 00000005 0000000A 0000000B 0000000C 0000000D");
        until(() => GameCanvas.currentDlg != null, "the refusal");
        // Nothing here closes the dialog, yet the town must be reached, unlike with a window that
        // the player opened.
        within(20, () => isOnMap(Town), "the next map");
    }

    // The player gives no input.
    [Fact]
    public void Unrequested_windows_do_not_stop_a_quest()
    {
        Map.clickTask(MapScr.SIDE_ROW, null);
        until(() => GameCanvas.currentPop is ChatTaskPopupQor, "the quest");
        press(mText.nhan);
        within(1, () => Me.isFindPath, "the way");
        pause();
        // The commands from here on bring up something unasked at different stages: on the way, at
        // the quest's ground, in the hunt and after it.
        command("/menu");
        until(() => isOnMap(Field), "its ground");
        command("/trade");
        within(60, () => AutomaticPopupQor.isAuto, "the hunt");
        command("/menu");
        // The index moves to 1 when the hunt is done, and the way back to the giver begins.
        within(120, () => Char.taskPhu.index == 1, "the last of its monsters");
        command("/dialog");
        command("/menu");
        within(60, () => GameCanvas.currentPop is ChatTaskPopupQor, "the thanks");
    }

    // The NPC's words wait until the reward is read.
    [Fact]
    public void A_reward_before_an_NPC_speaks_does_not_stop_a_quest()
    {
        bool isTalking = false;
        // Notes the moment when the client has asked for the NPC's menu. The |= keeps it set when
        // other requests follow.
        line.OnSend = request => isTalking |= request.command == CmdMsg.OPEN_UI_MENU;
        Map.clickTask(MapScr.MAIN_ROW, null);
        until(() => isTalking, "the talk");
        // Comes between the request and the NPC's answer. The dialog is checked without stepping a
        // frame, so the message has to be handled at once.
        Wire.Receive("E1 0E 'Won' 01 01 FFFF 0000000000001388");
        Assert.IsType<RewardDialog>(GameCanvas.currentDlg);
        within(60, () => Me.taskMaint != null, "the quest");
    }

    /// <summary>
    /// Ends with the hero in the field and on the way to the town, whichever leader was chosen. For
    /// auto-play the town is the goal because the hunt was started there before the hero was taken
    /// away.
    /// </summary>
    void StartWayToTownBy(string leader)
    {
        switch (leader)
        {
            case "a side quest":
                StartWayToTownFrom(Field);
                break;
            case "the world map":
                travel(Field);
                setOut(Town);
                break;
            case "the guide":
                travel(Field);
                Map.clearImgAuto();
                Map.moveToNpc(Town, NpcGame.TRANG_SUC, 0);
                break;
            default:
                HuntIn(Town);
                travel(Field);
                break;
        }
        until(() => Me.isFindPath, "the way");
    }

    void HuntIn(int map)
    {
        travel(map);
        pressAutoPlay();
    }

    // The server moves the hero back a few steps.
    [Theory]
    [InlineData("a side quest")]
    [InlineData("the world map")]
    [InlineData("the guide")]
    [InlineData("auto-play")]
    public void A_refused_exit_is_tried_again_after_pauses(string leader)
    {
        StartWayToTownBy(leader);
        int asked = 0;
        line.OnSend = m => asked += m.command == CmdMsg.MAP_CHANGE ? 1 : 0;
        IDictionary<int, GameMap> maps = (IDictionary<int, GameMap>)server.Game.World.Maps;
        // With the town gone from the server's world the exit cannot be granted, while the client
        // still knows it and keeps asking.
        maps.Remove(Town, out GameMap town);
        try
        {
            frames(Minute);
        }
        finally
        {
            // Other servers share this world.
            maps[Town] = town;
        }
        // At least 2 shows that the exit is tried again, and at most 4 in a minute shows that
        // pauses lie between the tries.
        Assert.InRange(asked, 2, 4);
        within(30, () => isOnMap(Town), "the next map");
    }

    [Fact]
    public void A_click_on_the_row_retries_a_closed_exit_at_once()
    {
        server.Game.Refusals.BySilence(MainCommand.TakeExit);
        StartWayToTownFrom(Field);
        within(30, () => Char.ischangingMap, "the exit");
        // The server stays silent, so the client has to give up waiting on its own.
        within(6, () => !Char.ischangingMap, "the refusal");
        server.Game.Refusals.End(MainCommand.TakeExit);
        Map.clickTask(MapScr.SIDE_ROW, null);
        // The bound is short so that the click, and not a later automatic try, has to bring the
        // hero over.
        within(3, () => isOnMap(Town), "the next map");
    }

    // On the way back after a death, or while auto-play runs.
    [Theory]
    [InlineData("by home charm", false)]
    [InlineData("by home charm", true)]
    [InlineData("to a friend", false)]
    [InlineData("to a friend", true)]
    [InlineData("by the coachman", true)]
    public void Travel_by_the_player_ends_auto_play_and_its_way_back(string how, bool isLedBack)
    {
        const int HomeCharm = 36, TravelOrder = 279, Coachman = 7, Lake = 3, Harbour = 10;
        HuntIn(Lake);
        if (isLedBack)
        {
            command("/die");
            until(() => isOnMap(Town) && Me.isAlive, "the town");
            // The coachman is met in the town, so in his case the wait ends at once. In the others
            // auto-play has already led the hero one map towards the lake.
            until(() => how == "by the coachman" || isOnMap(Field), "the way back");
        }
        int destination = Town;
        switch (how)
        {
            case "by home charm":
                command($"/item {HomeCharm}");
                // The item is looked up by its number, but it is used by its place in the bag.
                Service.gI().useItem(MapScr.getItemBag(HomeCharm).indexUI);
                break;
            case "to a friend":
                command($"/item {TravelOrder}");
                Map.actionPerform(MapScr.MOVE_TO_FRIEND, new mObjectQor("Tiểu Mai"));
                break;
            default:
                destination = Harbour;
                NpcGame coachman = MapScr.getNpc(Coachman);
                until(() => Math.Abs(coachman.x - Me.x) < LoadMapgame.size, "the coachman");
                Me.npcFocus = coachman;
                strike(Key.Return);
                Choose("Đi xe");
                Choose("Bến Đá");
                break;
        }
        until(() => isOnMap(destination), "the place");
        frames(Minute);
        // After a minute auto-play would have led the hero away again. Nobody in the lead shows
        // that it has ended and is not merely waiting.
        Assert.Equal((destination, Lead.Nobody), (LoadMapgame.mapID, MapScr.lead));
    }

    [Fact]
    public void Guidance_resumes_after_the_players_fight()
    {
        StartWayToTownFrom(3);
        until(() => isOnMap(Field), "the field");
        // The hero comes from the right, so the monster with the greatest x is the first one met.
        MonsterGame monster = MapScr.listMob.MaxBy(other => other.x);
        until(() => Me.x - monster.x < 100, "a monster");
        command("/freeze 60");
        Me.monsterFocus = monster;
        for (int press = 0; press < 20; press++)
        {
            strike(Key.Return);
            frames(FRAMES_A_SECOND);
            // The range is wider on the right, where the hero arrives: with the monster at 500 he
            // must stay between 440 and 600. Guidance may not walk on in the second between two
            // blows.
            Assert.InRange(Me.x, monster.x - 60, monster.x + 100);
        }
        within(60, () => isOnMap(Town), "the town");
    }

    /// <summary>
    /// Null stands for a click on the NPC instead of a key.
    /// </summary>
    [Theory, InlineData(null), InlineData(Key.Return), InlineData(Key.Alpha1)]
    public void An_npc_targeted_on_the_way_is_reached_before_the_goal(Key? key)
    {
        StartWayToTownFrom(FarSchool);
        until(() => isOnMap(School) && Me.isFindPath, "the next town");
        NpcGame herald = MapScr.getNpc(Herald);
        until(() => herald.x - Me.x < 100, "the herald in sight");
        Me.npcFocus = herald;
        Char.isManualFocus = true;
        TurnTo();
        // The first turn only brings the hero near, more than one tile away and at most two, and
        // leaves him standing. The second one opens the menu.
        within(3, () => Math.Abs(herald.x - Me.x) is > LoadMapgame.size and <= 2 * LoadMapgame.size && Me.statusM == Char.S_STAND, "the end of the walk");
        TurnTo();
        within(1, () => GameCanvas.menu != null, "the menu");
        Assert.Same(herald, Me.npcFocus);

        GameCanvas.closeMenu();
        within(60, () => isOnMap(Town), "the next map");

        void TurnTo()
        {
            if (key == null) clickOn(herald);
            else strike(key.Value);
        }
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_menu_opened_by_a_skill_key_pauses_guidance(bool isPlayer)
    {
        StartWayToTownFrom(FarSchool);
        until(() => isOnMap(School) && Me.isFindPath, "the next town");
        NpcGame herald = MapScr.getNpc(Herald);
        until(() => herald.x - Me.x < 40, "the herald");
        if (isPlayer)
        {
            // Lan has to join before she can be found in listCharInMap. She is then placed 30 to
            // the right, and the NPC focus is cleared so that the key applies to her.
            command("/join Lan");
            (Me.npcFocus, Me.charFocus) = (null, MapScr.listCharInMap.Find(c => c.name == "Lan"));
            Me.charFocus.placeAt(Me.x + 30, Me.y);
        }
        else Me.npcFocus = herald;
        Char.isManualFocus = true;
        // A player who could be attacked by mistake gets a menu only at the second press.
        strike(isPlayer ? [Key.Alpha1, Key.Alpha1] : [Key.Alpha1]);
        within(1, () => GameCanvas.menu != null, "the menu");
        float x = Me.x;
        frames(Minute);
        // A small step of up to a tile is allowed, but in a minute guidance would have gone much
        // farther.
        Assert.InRange(Math.Abs(Me.x - x), 0, LoadMapgame.size);

        GameCanvas.closeMenu();
        within(60, () => isOnMap(Town), "the next map");
    }

    [Fact]
    public void The_auto_play_button_is_lit_on_the_way_back_and_ends_it()
    {
        HuntIn(3);
        command("/die");
        // Death returns the hero to the town, from where auto-play sets out for map 3 again. The
        // button must show it as running although no hunt is on.
        until(() => isOnMap(Town) && Me.isFindPath, "the way back");
        Assert.Same(LoadData.sprIconAuto[1], Map.imgSprAuto.Sprite);

        strike(Key.F2);
        frames(Minute);
        Assert.Equal((Town, false, Lead.Nobody), (LoadMapgame.mapID, AutomaticPopupQor.isAuto, MapScr.lead));
        Assert.Same(LoadData.sprIconAuto[0], Map.imgSprAuto.Sprite);
    }
}
