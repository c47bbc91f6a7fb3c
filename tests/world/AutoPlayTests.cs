/*
 * Plays the client in simulated frames against a practice server and checks that auto-play,
 * journeys and quest guidance start, pause, resume and end when they should. A test logs a hero in
 * with arrive, sets the scene with chat commands such as /level and /die, starts guidance, and
 * then advances frames until a condition holds or its time runs out. The state lives in statics of
 * the client, such as Me, MapScr, GameCanvas and AutomaticPopupQor, so the tests cannot run side
 * by side. Several tests build on huntAtTheLake, whose death sends the hero from the town over the
 * field back to the lake.
 */
using Kessar.Engine;
using Kessar.Server;

namespace Kessar.Tests;

// Auto-play and guidance on the practice server.
public sealed class AutoPlayTests : SteppedGame
{
    /// <summary>
    /// Minute counts frames, not seconds: 3000 frames a minute make 50 a second. The others are map
    /// numbers.
    /// </summary>
    const int Town = 1, Field = 2, Lake = 3, Cave = 7, Harbour = 10, Minute = 3000;

    const string NewPage = "There is a new version";

    // NPCs of the town who stand close together.
    const int Keeper = 5, Changer = 24;

    // NIGHTS=30 in the environment lets each class play so many minutes by itself on each ground, at three levels.
    static readonly string asked = Environment.GetEnvironmentVariable("NIGHTS");
    /// <summary>
    /// Static initializers run from top to bottom, so this must stay below the field it reads;
    /// above it, it would see null and give 9 whatever the environment says.
    /// </summary>
    static readonly int nightMinutes = string.IsNullOrEmpty(asked) ? 9 : int.Parse(asked);

    /// <summary>
    /// Without the variable there is a single case, class 5 in the cave at level 25. With it there
    /// are 8 classes times 5 grounds times 3 levels, 120 cases.
    /// </summary>
    public static TheoryData<int, int, int> Nights()
    {
        TheoryData<int, int, int> nights = [];
        if (string.IsNullOrEmpty(asked)) nights.Add(5, Cave, 25);
        else
            for (int nClass = 1; nClass <= 8; nClass++)
                foreach (int ground in new[] { Field, Lake, Cave, 27, 72 })
                    foreach (int level in new[] { 10, 25, 60 }) nights.Add(nClass, ground, level);
        return nights;
    }

    /// <summary>
    /// The options are set before the press so that auto-play starts with them. During a way back
    /// one call only ends it, and a second is needed to start anew.
    /// </summary>
    void startAutoPlay(bool isChasing = true)
    {
        (AutomaticPopupQor.isGoBack, AutomaticPopupQor.isTheoDuoiMucTieu) = (true, isChasing);
        pressAutoPlay();
    }

    // Removes the items that would shorten the way.
    void emptyBag()
    {
        // Both copies of the bag are emptied, the client's and the server's, or the two would
        // disagree about what the hero carries. Single throws unless exactly one player is on the
        // server, so call this before anybody else joins.
        Array.Clear(Me.listItemBag);
        Array.Clear(server.Game.Players.Single().Self.Bag);
    }

    /// <summary>
    /// Leaves Mai at level 40 with an empty bag, hunting at the lake with pursuit and return
    /// switched on. The bag is emptied before the journey, while she is the only player.
    /// </summary>
    void huntAtTheLake()
    {
        arrive("Mai");
        command("/level 40");
        command("/money");
        emptyBag();
        travel(Lake);
        startAutoPlay();
    }

    // Kills the hero at the lake and returns halfway through the way back.
    void startWayBackToTheLake()
    {
        // Auto-play must be running at the moment of death, since that is what the way back
        // returns to. The field lies between town and lake, so standing on it proves that the way
        // has begun but not ended.
        huntAtTheLake();
        command("/die");
        within(60, () => isOnMap(Field), "the way back");
    }

    [Fact]
    public void A_journey_reaches_a_far_map_and_the_guide_an_npc()
    {
        arrive("Mai");
        emptyBag();
        setOut(Harbour);
        within(120, () => isOnMap(Harbour), "the harbour");
        frames(100);
        // Arrival alone is not enough: two seconds later neither the journey nor a path may still
        // be active, or the hero would wander on.
        Assert.False(MapScr.isGoToMap || Me.isFindPath);

        // The hero stands at the harbour while the NPC is in town, so the guide has to cross maps
        // before it opens the menu.
        Map.moveToNpc(Town, NpcGame.TRANG_SUC, 0);
        within(120, () => GameCanvas.menu != null, "the jeweller's menu");
        Assert.Equal<(int, int)>((Town, NpcGame.TRANG_SUC), (LoadMapgame.mapID, Me.npcFocus.template.npcTemplateId));
    }

    [Fact]
    public void Auto_play_without_a_weapon_ends_with_one_message()
    {
        arrive("Mai");
        command("/level 30");
        command("/skills");
        travel(Field);
        Array.Fill(MapScr.isAutoSelectSkillBuff[0], true);
        pressAutoPlay();
        // The weapon goes while auto-play is already running, so the check has to happen during
        // play and not only at the start.
        Service.gI().itemBodyToBag(ItemGame.T_WEAPON);

        press(mText.ok);
        frames(100);
        // The dialog object keeps its last text after it is closed. The text therefore shows which
        // message came, and the null dialog after 100 more frames shows that it was not repeated.
        Assert.Equal((mText.WEAPON_EMPTY, null, false), (GameCanvas.msgdlg.text, GameCanvas.currentDlg, AutomaticPopupQor.isAuto));
    }

    // Frames for which the key is held; 0 for one that is let go before the next frame.
    [Theory]
    [InlineData(Key.RightArrow, 25, true)]
    [InlineData(Key.D, 25, true)]
    [InlineData(Key.LeftArrow, 0, false)]
    [InlineData(Key.W, 25, false)]
    public void A_movement_key_ends_auto_play_and_its_walk(Key key, int held, bool isWalk)
    {
        arrive("Mai", nClass: 2);
        travel(Field);
        // Five rounds wait 0, 10, 20, 30 and 40 frames first, so that the key meets auto-play at
        // different moments of its cycle.
        for (int i = 0; i < 5; i++)
        {
            startAutoPlay();
            frames(10 * i);
            until(() => Me.isFindPath && Me.statusM == Char.S_RUN, "a monster to run to");
            float x = Me.x;
            Input.Press(key, true);
            frames(held);
            // The hero must have gained at least one unit a frame: held for 25 frames from x =
            // 300, she has to be at 325 or beyond. The upper bound is open.
            if (isWalk) Assert.InRange(Me.x, x + held, float.MaxValue);
            Input.Press(key, false);
            frames(50);
            // Standing still after the release shows that neither the key's walk nor the path of
            // auto-play goes on.
            Assert.Equal((false, false, Char.S_STAND), (AutomaticPopupQor.isAuto, Me.isFindPath, Me.statusM));
        }
    }

    // Down selects the buttons of another player's request.
    [Theory, InlineData(false), InlineData(true)]
    public void The_down_keys_do_not_end_auto_play(bool isWaiting)
    {
        arrive("Mai", nClass: 2);
        travel(Field);
        startAutoPlay();
        // Sorting the bag leaves a request open. The assertion below includes isWaiting, so the
        // case fails if the answer arrived before the keys were tried.
        if (isWaiting) Service.gI().bagSort();
        strike(Key.DownArrow, Key.S);
        Assert.Equal((isWaiting, true), (UnderWay.isWaiting, AutomaticPopupQor.isAuto));
    }

    // The next attack of auto-play must not consume the key.
    [Fact]
    public void A_movement_key_ends_auto_play_during_a_request()
    {
        arrive("Mai", nClass: 2);
        travel(Field);
        startAutoPlay();
        // Waiting for an attack to begin and then to end places the key press in the gap before
        // the next one.
        until(() => Me.skillPaint != null, "a fight");
        until(() => Me.skillPaint == null, "the next attack");
        Service.gI().bagSort();
        // Marks the attack key as pressed together with the movement key, so that both compete in
        // the same frame.
        Me.isPress5 = true;
        Input.Press(Key.D, true);
        frames();
        Assert.Equal((true, true, false), (UnderWay.isWaiting, GameCanvas.kHold[GameCanvas.RIGHT], AutomaticPopupQor.isAuto));
    }

    [Fact]
    public void Keys_do_not_end_auto_play_when_dead_or_logged_out()
    {
        arrive("Mai");
        travel(Field);
        startAutoPlay();
        command("/die");
        // This key falls while the hero is dead and the later one on the login screen. Neither can
        // move her, so neither may count as a wish to stop.
        strike(Key.RightArrow);
        until(() => isOnMap(Town), "the town");
        until(() => isOnMap(Field) && AutomaticPopupQor.isAuto, "the way back");

        GameCanvas.doResetToLoginScr();
        strike(Key.RightArrow);
        login("Mai");
        until(() => isOnMap(Field), "the field");
        Assert.True(AutomaticPopupQor.isAuto);
    }

    // Another computer may have moved the hero meanwhile.
    [Theory]
    [InlineData("auto-play", "7F 'In use'")]
    [InlineData("a quest's row", "7F 'In use'")]
    [InlineData("auto-play", "E3 81 'In use'")]
    public void A_login_elsewhere_shows_the_reason_and_ends_guidance(string leader, string farewell)
    {
        arrive("Mai");
        command("/level 40");
        travel(Field);
        if (leader == "auto-play") startAutoPlay();
        else Map.clickTask(MapScr.SIDE_ROW, null);
        frames(10);
        // Makes sure that guidance was running; otherwise the last assertion would hold without
        // proving anything.
        Assert.True(AutomaticPopupQor.isAuto || MapScr.isClickTaskPhu);

        Wire.Receive(farewell);
        // The farewell comes first and the connection drops afterwards, so the client has to keep
        // the reason across the loss of the line.
        command("/drop");
        until(() => GameCanvas.currentScr is ServerSelectScr, "the login screen");
        strike(Key.Return);
        // Return has just been struck, and the reason must still be on the screen.
        Assert.Equal((GameCanvas.msgdlg, "In use"), (GameCanvas.currentDlg, GameCanvas.msgdlg.text));
        login("Mai");
        // Accepts whichever map the login leads to, because only the end of guidance matters here.
        until(() => isOnMap(LoadMapgame.mapID), "the map");
        Assert.Equal((false, Lead.Nobody), (AutomaticPopupQor.isAuto, MapScr.lead));
    }

    [Theory, MemberData(nameof(Nights))]
    public void Auto_play_keeps_gaining_experience_for_a_night(int nClass, int ground, int level)
    {
        server.Game.Refusals.OnlyPromised = true;
        arrive("Mai", nClass);
        command($"/level {level}");
        command("/skills");
        // The query is lazy and runs inside string.Join below, before that command is sent. It
        // keeps usable attacks within the hero's level, and TakeLast picks the last six in list
        // order.
        var attacks = Me.listSkillFight.Where(skill => skill.isAttack() && !skill.isSkillUseAvailableNo() && skill.level <= level);
        command("/skills " + string.Join(' ', attacks.Select(skill => skill.template.id).TakeLast(6)));
        Array.Fill(MapScr.isAutoSelectSkill[0], true);
        // Saves the selection made just above, so that it is not only a change in the client's
        // memory.
        Map.saveSkillAll();
        travel(ground);
        startAutoPlay();

        // The player answers neither menus nor questions.
        command("/menu");
        playAThird();
        command("/die");
        // Without this wait the next condition, HP above zero, could be met by the life before the
        // death.
        until(() => Me.statusM == Char.S_DEAD, "death");
        until(() => Me.HP > 0, "the town");
        command("/menu");
        playAThird();
        // The last third starts on a new connection, and auto-play is not started again by hand:
        // it has to resume by itself after the login.
        loseLine();
        login("Mai");
        until(() => GameCanvas.currentScr is MapScr, "the map's screen");
        command("/ask");
        playAThird();

        void playAThird()
        {
            // Experience must grow within each stretch of three minutes, so a hero who gets stuck
            // is noticed soon. The default of 9 minutes gives thirds of 3 and one stretch each; 30
            // gives thirds of 10 and four stretches, at 0, 3, 6 and 9.
            const int Patience = 3;
            for (int minutes = 0; minutes < nightMinutes / 3; minutes += Patience) AssertGains(() => frames(Patience * Minute));
        }
    }

    [Fact]
    public void An_hour_of_auto_play_gains_experience_and_leaks_no_objects()
    {
        arrive("Mai");
        command("/item 94");
        Service.gI().useItem(MapScr.getItemBag(94).indexUI);
        travel(Field);
        startAutoPlay();

        List<int> early = Play(5), late = [];
        // The free places are counted once, before the first command, and each command fills one.
        // A full bag makes the rest of the hour the harder case, as drops no longer fit.
        for (int free = Me.listItemBag.Count(item => item == null); free > 0; free--) command("/item 95");
        Assert.True(MapScr.isBagFull());
        for (int minutes = 5; minutes < 60; minutes += 5)
        {
            // Deaths come at minutes 5, 20, 35 and 50, so the hour includes four ways back.
            if (minutes % 15 == 5) command("/die");
            // Only the last five minutes are kept for the comparison. The lowest late count is
            // held against the average early one, so a passing burst of objects does not fail the
            // test but steady growth does.
            late = Play(5);
        }

        // Hits and drops come and go.
        Assert.InRange(late.Min(), 0, early.Average());
    }

    // The monster is on a floor without a path to it, on a ledge without any path, or too high in the air for a shot.
    [Theory]
    [InlineData(1, 2, false)]
    [InlineData(1, -3, false)]
    [InlineData(4, -8, true)]
    public void Auto_play_leaves_out_a_monster_that_it_cannot_reach(int nClass, int rowsBelow, bool isFlying)
    {
        arrive("Mai", nClass);
        command("/level 20");
        travel(Field);
        until(() => MapScr.listMob[0].isUpdate() && Me.statusM == Char.S_STAND, "the field");
        // The first monster of the wanted kind is put 30 units beside the hero and the given
        // number of rows below her; y grows downwards, so -3 is above. Being so near, it is the
        // tempting target. Its home position is moved as well.
        MonsterGame nearest = MapScr.listMob.First(monster => monster.isFlying == isFlying);
        (nearest.x, nearest.y) = ((int)Me.x + 30, (int)Me.y + rowsBelow * LoadMapgame.size);
        (nearest.xFirst, nearest.yFirst) = ((short)nearest.x, (short)nearest.y);
        nearest.setDontMove(true);
        startAutoPlay();
        // Twelve seconds are allowed for trying and giving up. Only the ten seconds after them
        // must bring experience, which then has to come from other monsters.
        frames(12 * FRAMES_A_SECOND);
        AssertGains(() => frames(10 * FRAMES_A_SECOND));
    }

    [Fact]
    public void Auto_play_does_not_give_up_on_a_long_way()
    {
        const int Slowed = 5;
        arrive("Mai");
        command("/level 25");
        travel(Lake);
        until(() => MapScr.listMob[0].isUpdate() && Me.statusM == Char.S_STAND, "the lake");
        MonsterGame last = MapScr.listMob.First(monster => !monster.isFlying);
        // The copy by ToArray is needed because the loop removes from the list it walks through.
        // With one monster left, auto-play has no nearer target to turn to.
        foreach (MonsterGame other in MapScr.listMob.Where(monster => monster != last).ToArray())
        {
            other.close();
            MapScr.listMob.Remove(other);
        }
        // The hero starts at 1476 and the monster stands at 204, a way of 1272 units that the
        // slowing effect makes longer in time.
        Me.placeAt(1476, Me.y);
        Me.sendMove(true);
        frames(FRAMES_A_SECOND);
        (last.x, last.y) = (204, (int)Me.y);
        last.setDontMove(true);
        command($"/effect {Slowed}");
        startAutoPlay();
        until(() => Me.monsterFocus == last, "the target");
        long start = now;
        while (Me.skillPaint == null && Me.monsterFocus == last) frames();
        // The loop ends either with the first attack or with a change of target; this tells the
        // two apart.
        Assert.Same(last, Me.monsterFocus);
        // The lower limit guards the test itself: a quick arrival would not show that auto-play is
        // patient.
        Assert.InRange(now - start, 10_000, 20_000);
    }

    [Fact]
    public void Auto_play_resumes_after_a_death_at_the_home_town()
    {
        const int SnowMountain = 72, ClassOfSnowMountain = 3;
        arrive("Mai", ClassOfSnowMountain);
        command("/level 40");
        travel(SnowMountain);
        startAutoPlay();
        command("/die");
        within(60, () => Me.HP > 0, "the town");
        // Read after the revival, so the gain can only come from a fight after the way back.
        long before = Me.exp;
        within(120, () => Me.exp > before, "the next victory");
    }

    [Theory]
    [InlineData("an NPC")]
    [InlineData("an NPC, by mouse")]
    [InlineData("an NPC, and a notice comes before the menu")]
    [InlineData("a player")]
    [InlineData("nobody")]
    [InlineData("the quest's NPC")]
    public void A_menu_opened_on_the_way_back_pauses_guidance(string spokenTo)
    {
        const int Hatter = 4;
        arrive("Mai");
        emptyBag();
        travel(Field);
        startAutoPlay();
        command("/die");
        within(60, () => isOnMap(Town) && Me.HP > 0, "the town");
        int who = spokenTo == "the quest's NPC" ? MapScr.sideStep.Value.npc : Hatter;
        NpcGame npc = MapScr.listNpc.Find(npc => npc.template.npcTemplateId == who);
        // The hero is already walking back, and the key has to be struck as she passes within a
        // tile of the NPC.
        within(20, () => Math.Abs(npc.x - Me.x) < LoadMapgame.size, "the meeting");
        bool isByMouse = spokenTo == "an NPC, by mouse";
        if (spokenTo == "a player")
        {
            command("/join Lan");
            Me.charFocus = MapScr.listCharInMap.Single(c => c.name == "Lan");
            // The first press makes the hero walk to Lan.
            strike(Key.Return);
            until(() => !Me.isMoveAutoToTarget, "Lan");
            frames(FRAMES_A_SECOND);
        }
        else if (spokenTo != "nobody") Me.npcFocus = npc;
        if (isByMouse) clickOn(npc);
        else strike(spokenTo == "nobody" ? Key.M : Key.Return);
        if (spokenTo == "an NPC, and a notice comes before the menu")
        {
            Wire.Receive("E6 'Maintenance at ten'");
            frames(2 * FRAMES_A_SECOND);
            // The notice has to hold the menu back until Return closes it.
            Assert.False(isChoosing());
            strike(Key.Return);
        }
        within(5, () => isChoosing(), "the menu");
        // Half a minute would be ample for leaving the town, so still being there with the menu
        // open proves the pause.
        frames(Minute / 2);
        Assert.Equal((Town, true), (LoadMapgame.mapID, isChoosing()));

        // A click has ended auto-play.
        if (isByMouse) return;
        GameCanvas.closeMenu();
        GameCanvas.endPopup();
        within(5, () => Me.isFindPath, "the way back");
        // An unrequested menu does not stop the way back.
        command("/menu");
        within(60, () => isOnMap(Field) && AutomaticPopupQor.isAuto, "the auto-play map");

        // An NPC may answer with a menu or with a quest dialogue, and both count as the player's
        // choice.
        static bool isChoosing() => GameCanvas.menu != null || GameCanvas.currentPop is ChatTaskPopupQor;
    }

    [Theory]
    [InlineData("a menu")]
    [InlineData("a sleep")]
    [InlineData("a revival on the spot")]
    [InlineData("an offer to trade while the bag is sorted")]
    public void The_way_back_survives_interruptions(string what)
    {
        huntAtTheLake();
        // Here the hero leaves the lake by an ordinary journey, not by death, and auto-play has to
        // turn her round all the same.
        travel(Town);
        until(() => Me.isFindPath, "the way");
        if (what == "a menu") command("/menu");
        else if (what == "a sleep") command("/effect 54 2");
        else if (what == "an offer to trade while the bag is sorted")
        {
            command("/join Lan");
            // The sorting request is still open when the offer arrives. X8 writes Lan's number as
            // the eight hexadecimal digits that the message needs.
            Service.gI().bagSort();
            Wire.Receive($"2B {MapScr.listCharInMap.Single(c => c.name == "Lan").charID:X8}");
        }
        else
        {
            command("/die");
            until(() => Me.statusM == Char.S_DEAD, "death");
            Service.gI().wakeUpFromDead();
        }
        within(5, () => Me.isAlive && !Me.isBiThoiMien && Me.statusM == Char.S_RUN, "the way on");
        within(90, () => isOnMap(Lake) && AutomaticPopupQor.isAuto, "the lake");
    }

    [Fact]
    public void Used_revivals_stay_used_after_a_reconnection()
    {
        huntAtTheLake();
        Map.openPopup(ItemGame.U_AUTO);
        // The number is set while the settings are open, and closing them follows, as when a
        // player edits them.
        AutomaticPopupQor.numberHoiSinh = 3;
        GameCanvas.endPopup();
        command("/die");
        until(() => Me.statusM == Char.S_DEAD, "death");
        within(30, () => Me.isAlive, "the revival");
        exchange();
        loseLine();
        login("Mai");
        until(() => isOnMap(Lake), "the lake");
        exchange();
        // Three less the one used leaves two. A value of 3 would mean that the login brought back
        // the number from before the death.
        Assert.Equal(2, AutomaticPopupQor.numberHoiSinh);
    }

    // The hero attacks or talks to an NPC, then guidance resumes.
    [Theory]
    [InlineData("the world map")]
    [InlineData("the guide")]
    [InlineData("the guide on the last map")]
    [InlineData("a row")]
    public void The_attack_key_does_not_end_guidance(string leader)
    {
        arrive("Mai");
        emptyBag();
        // In the excepted case the hero stays in town, where the guide's NPC is, so no change of
        // map is involved.
        if (leader != "the guide on the last map") travel(Field);
        if (leader == "the world map") setOut(Town);
        else if (leader == "a row") Map.clickTask(MapScr.SIDE_ROW, null);
        else
        {
            // The first entry of the guide is redirected to the jeweller in town and to level 1,
            // which a new hero has reached.
            TanThuTemplate entry = TanThuPopupQor.listTanThu[0];
            (entry.mapId, entry.npcID, entry.level) = (Town, NpcGame.TRANG_SUC, 1);
            Map.doButIcon(MapScr.BUT_GUIDE);
            press(mText.thucHien);
        }
        until(() => Me.isFindPath && Me.statusM == Char.S_RUN, "the way");
        strike(Key.Return);
        within(30, () => leader == "the world map" ? isOnMap(Town) : GameCanvas.menu != null || GameCanvas.currentPop is ChatTaskPopupQor, "the goal");
    }

    [Fact]
    public void Quest_hunting_resumes_after_an_attack_by_the_player()
    {
        arrive("Mai");
        command("/level 40");
        Map.clickTask(MapScr.SIDE_ROW, null);
        until(() => GameCanvas.currentPop is ChatTaskPopupQor, "the quest");
        press(mText.nhan);
        within(120, () => AutomaticPopupQor.isAuto, "the hunt");
        new MapScr.IActionButIcon(Map, MapScr.BUT_FIGHT).performAction();
        // The player's attack does switch auto-play off; the point is that the quest turns it on
        // again without another click.
        Assert.False(AutomaticPopupQor.isAuto);
        within(10, () => AutomaticPopupQor.isAuto, "the hunt to go on");
    }

    [Theory]
    [InlineData(Keeper)]
    [InlineData(Changer)]
    public void Guidance_waits_for_another_menu_and_opens_each_once(int spokenTo)
    {
        arrive("Mai");
        NpcGame npc = MapScr.getNpc(spokenTo);
        Map.moveToNpc(Town, Changer, 0);
        // The key is struck between the two NPCs, when the hero has passed the Keeper by more than
        // two tiles and is still on her way to the Changer.
        until(() => Me.x > MapScr.getNpc(Keeper).x + 2 * LoadMapgame.size, "the place between them");
        Me.npcFocus = npc;
        strike(Key.Return);
        within(2, () => GameCanvas.menu != null, "the menu");
        frames(FRAMES_A_SECOND);
        Assert.Equal(npc, Me.npcFocus);
        GameCanvas.closeMenu();
        // After the Keeper's menu, guidance must still open the Changer's. If the player opened
        // the Changer's menu herself, that was the goal already and none may follow.
        if (spokenTo != Changer)
        {
            within(10, () => GameCanvas.menu != null, "the other's menu");
            Assert.Equal(Changer, Me.npcFocus.template.npcTemplateId);
            GameCanvas.closeMenu();
        }
        frames(5 * FRAMES_A_SECOND);
        Assert.Null(GameCanvas.menu);
    }

    [Fact]
    public void Quest_guidance_resumes_after_a_death_and_a_menu()
    {
        const int Master = 9;
        arrive("Mai");
        emptyBag();
        travel(Field);
        Map.clickTask(MapScr.SIDE_ROW, null);
        // Remembered before the death, to compare with the NPC who speaks at the end.
        int giver = MapScr.sideStep.Value.npc;
        command("/die");
        within(60, () => isOnMap(Town) && Me.HP > 0, "the town");
        NpcGame master = MapScr.listNpc.Find(npc => npc.template.npcTemplateId == Master);
        within(20, () => Math.Abs(master.x - Me.x) < LoadMapgame.size, "the meeting");
        Me.npcFocus = master;
        clickOn(master);
        within(5, () => GameCanvas.menu != null, "the menu");
        GameCanvas.closeMenu();
        within(30, () => GameCanvas.currentPop is ChatTaskPopupQor, "the quest");
        Assert.Equal(giver, Me.npcFocus.template.npcTemplateId);
    }

    [Theory]
    [InlineData("questions")]
    [InlineData("a player's sheet")]
    public void A_quest_dialogue_waits_until_the_player_is_free(string busyWith)
    {
        arrive("Mai");
        Map.clickTask(MapScr.SIDE_ROW, null);
        command("/join Lan");
        if (busyWith == "questions")
        {
            // A question, a trade and a menu pile up, so guidance has to wait for the last of them
            // and not just the first.
            command("/ask");
            command("/trade");
            command("/menu");
        }
        else Service.gI().viewInfo("Lan", Char.NO_CHAR, false, 0);
        frames(Minute / 2);
        while (GameCanvas.currentDlg != null || GameCanvas.currentPop is PlayerInfoPopupQor) strike(Key.A, Key.Escape);
        // The loop above has closed the questions or the sheet one by one; only after the menu is
        // gone too may the quest speak.
        GameCanvas.closeMenu();
        within(5, () => GameCanvas.currentPop is ChatTaskPopupQor, "the quest");
    }

    [Fact]
    public void An_update_notice_does_not_stop_quest_guidance()
    {
        arrive("Mai");
        Map.clickTask(MapScr.SIDE_ROW, null);
        Wire.Receive($"E1 32 '{NewPage}' 'https://new.example/'");
        Assert.Equal(NewPage, GameCanvas.msgdlg.text);
        within(30, () => GameCanvas.currentPop is ChatTaskPopupQor, "the quest");
        // No button of the notice was pressed, so it must have given way by itself.
        Assert.Null(GameCanvas.currentDlg);
    }

    [Fact]
    public void An_update_notice_does_not_stop_the_way_back()
    {
        huntAtTheLake();
        Wire.Receive($"E1 32 '{NewPage}' 'https://new.example/'");
        frames(6 * FRAMES_A_SECOND);
        command("/die");
        // On each map of the way the hero must be running within two seconds of her arrival, so a
        // halt on either one is caught.
        foreach (int map in new[] { Town, Field })
        {
            within(60, () => isOnMap(map) && Me.isAlive, "the next map");
            within(2, () => Me.statusM == Char.S_RUN, "the way");
        }
        within(60, () => AutomaticPopupQor.isAuto, "the lake");
    }

    // No monster comes into the hero's reach at the entrance.
    [Theory, InlineData(false), InlineData(true)]
    public void Auto_play_without_pursuit_resumes_at_its_old_place(bool hasAttacked)
    {
        arrive("Mai");
        command("/level 40");
        travel(Field);
        // Walks in among the monsters, so that some come within reach although auto-play will not
        // pursue them.
        Me.moveAutoToTarget(MapScr.listMob[3].x, Me.y);
        until(() => Me.x > MapScr.listMob[2].xFirst, "the monsters");
        startAutoPlay(isChasing: false);
        float place = Me.x;
        if (hasAttacked) strike(Key.Return);
        command("/die");
        within(60, () => isOnMap(Town), "the town");
        // Being on the field is not enough: the hero has to return to within a tile of where
        // auto-play was started.
        within(120, () => isOnMap(Field) && isInPlace(), "the old place");
        AssertGains(() => frames(3 * Minute));
        Assert.True(isInPlace());

        bool isInPlace() => Math.Abs(Me.x - place) <= LoadMapgame.size;
    }

    // Other servers revive the hero only after the arrival in town, or send only the health there.
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Every_kind_of_revival_in_town_starts_the_way_back(bool isRevived)
    {
        arrive("Mai");
        command("/level 40");
        emptyBag();
        travel(Field);
        startAutoPlay();
        command("/die");
        until(() => Me.statusM == Char.S_DEAD, "death");
        Player player = server.Game.Players.Single();
        line.Push(() =>
        {
            // Moves the player to town still dead. One case revives her only after the client has
            // arrived; the other sets her health directly and sends it without a revival.
            player.GoTo(player.Town);
            if (isRevived) return;
            player.Self.Hp = player.MaxHp;
            player.SendMoney();
        });
        until(() => isOnMap(Town), "the town");
        if (isRevived) line.Push(player.Revive);
        until(() => !Char.isLockKey, "life");
        within(60, () => isOnMap(Field) && AutomaticPopupQor.isAuto, "the way back");
    }

    // The player's request has no answer yet when the next map arrives: the town, or the one behind its exit.
    [Theory]
    [InlineData(CmdMsg.ME_BACK, false)]
    [InlineData(CmdMsg.ME_BACK, true)]
    [InlineData(CmdMsg.MAP_CHANGE, true)]
    public void A_request_before_the_next_map_does_not_stop_the_way_back(sbyte travel, bool isChoice)
    {
        huntAtTheLake();
        command("/die");
        bool isTravelling = false;
        // Once the awaited message is sent the flag stays true, whatever follows it. The extra
        // request below thus goes out after the request for the map.
        line.OnSend = m => isTravelling |= m.command == travel;
        until(() => isTravelling, "the request for the map");
        if (isChoice) Service.gI().wakeUpFromDead();
        else Service.gI().bagSort();
        within(60, () => isOnMap(Lake) && AutomaticPopupQor.isAuto, "the lake");
    }

    // The hero leaves two maps within seconds of a refusal.
    [Fact]
    public void A_refused_change_of_zone_does_not_stop_the_way_back()
    {
        huntAtTheLake();
        command("/die");
        within(60, () => isOnMap(Town), "the town");
        server.Game.Refusals.InWords(MainCommand.ChangeZone);
        // Up to 20 refused requests, three seconds apart, cover a minute of the way, so that
        // refusals fall close to the changes of map.
        for (int time = 0; time < 20 && !isOnMap(Lake); time++)
        {
            Service.gI().requestChangeZone(1, -1);
            frames(3 * FRAMES_A_SECOND);
        }
        within(10, () => isOnMap(Lake) && AutomaticPopupQor.isAuto, "the lake");
    }

    [Fact]
    public void The_way_back_survives_a_second_death()
    {
        startWayBackToTheLake();
        command("/die");
        until(() => Me.statusM == Char.S_DEAD, "death");
        // The revival on the spot ends the first death away from town. The second death must still
        // lead to the lake, not to the place where it happened.
        Service.gI().wakeUpFromDead();
        until(() => Me.HP > 0, "life");
        command("/die");
        within(60, () => isOnMap(Town), "the town");
        within(120, () => isOnMap(Lake) && AutomaticPopupQor.isAuto, "the lake");
    }

    [Fact]
    public void A_restart_on_the_way_back_moves_the_auto_play_map()
    {
        startWayBackToTheLake();
        command("/effect 54 1");
        frames(100);
        // The first click ends the way back.
        startAutoPlay();
        // This second press starts auto-play on the field, which therefore replaces the lake as
        // the place to return to.
        startAutoPlay();
        command("/die");
        within(60, () => isOnMap(Town), "the town");
        within(120, () => AutomaticPopupQor.isAuto, "the way back");
        Assert.Equal(Field, LoadMapgame.mapID);
    }

    [Fact]
    public void A_teleport_ends_the_way_back()
    {
        startWayBackToTheLake();
        teleportToTheHarbour();
        // Half a minute gives a way back that wrongly survived time to leave the harbour.
        frames(Minute / 2);
        Assert.Equal(Harbour, LoadMapgame.mapID);
    }

    void teleportToTheHarbour()
    {
        const int TownCharm = 35;
        command($"/item {TownCharm}");
        MapPopupQor journey = MapPopupQor.gI();
        journey.init(MapPopupQor.mapTele0, MapScr.getItemBag(TownCharm), false);
        (int x, int y) = WorldPlaces.POS_MAP[Harbour];
        // Picks the harbour by its position on the world map, as a click there would, before the
        // teleport button is used.
        journey.findMapNearestPoint(x, y);
        journey.clickButton(MapPopupQor.TELEPORT);
        within(10, () => isOnMap(Harbour), "the harbour");
    }

    [Theory]
    [InlineData(Lake, 2)]
    [InlineData(Harbour, 0)]
    public void The_way_back_leads_to_the_map_and_zone_of_the_death(int map, int zone)
    {
        huntAtTheLake();
        if (map == Harbour) teleportToTheHarbour();
        else Service.gI().requestChangeZone(zone, -1);
        // The hero changes place while auto-play runs, so the place of death differs from the one
        // where it was started, and the former must win.
        until(() => isOnMap(map) && LoadMapgame.zoneID == zone, "the other place");
        command("/die");
        within(60, () => isOnMap(Town), "the town");
        within(120, () => AutomaticPopupQor.isAuto, "the way back");
        Assert.Equal((map, zone), (LoadMapgame.mapID, LoadMapgame.zoneID));
    }

    // Returns the number of objects in each second of the last minute, in which the hero must gain experience.
    List<int> Play(int minutes)
    {
        // For five minutes, four pass unmeasured and the fifth yields 60 samples, one after each
        // 50 frames.
        frames((minutes - 1) * Minute);
        List<int> objects = [];
        AssertGains(() =>
        {
            for (int second = 0; second < 60; second++)
            {
                frames(Minute / 60);
                objects.Add(Count(Stage.World) + Count(Stage.Canvas));
            }
        });
        return objects;
    }

    /// <summary>
    /// Experience has to be strictly higher after the action than before it. The message names map
    /// and position, which shows where the hero got stuck.
    /// </summary>
    static void AssertGains(Action play)
    {
        long before = Me.exp;
        play();
        Assert.True(Me.exp > before, $"idle on map {LoadMapgame.mapID} at {Me.x}, {Me.y}");
    }

    /// <summary>
    /// Counts the object itself and all its descendants: a node with two leaves gives 3.
    /// </summary>
    static int Count(DisplayObject o) => 1 + o.Children.Sum(Count);
}
