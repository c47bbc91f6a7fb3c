/*
 * Plays the later main quests, the side quests and the officer's orders through client and local
 * server together. SkipTo jumps to a quest and taps its row, then follow lets the guidance lead
 * the hero until a condition holds. Several tests interrupt that guidance with a menu, a bag, a
 * death, a login or a refusal, and check that it stops, resumes or ends as it should. Some reach
 * into the server's player directly, and then exchange has to bring the client up to date before
 * anything is compared.
 */
using Kessar.Engine;
using Kessar.Server;
using Kessar.Server.World;

namespace Kessar.Tests;

// The later main quests, the side quests and the bounty officer's orders, each started by its row.
public sealed class LaterQuestTests : StoryGame
{
    const int CAVE = 7, SNOW_TOWN = 72, ARENA = 91, OFFICER = 25, DAILY = 0, BOSS = 1, TAKE = 0, STRENGTH = 0;

    public LaterQuestTests() : base(isNewcomer: false)
    {
        // The hero must be in the world before a chat command can raise the level.
        arrive("Mai");
        command("/level 30");
    }

    // Whether the main row and the side row are ticked.
    static (bool, bool) Ticks => (IsTicked(Map.imgTaskTickUI), IsTicked(Map.imgTaskTickUIPhu));

    /// <summary>
    /// A row that is not there counts as not ticked.
    /// </summary>
    static bool IsTicked(UIImage row) => row?.Sprite == LoadData.sprPopupTask[2];

    static int Stones => Me.countInBag(item => item.id == 2);

    void SkipTo(int quest)
    {
        command("/quest " + quest);
        // The command may move the hero, and a row can be tapped only when the map is ready.
        until(() => isOnMap(LoadMapgame.mapID), "the map");
        tapRow();
    }

    [Fact]
    public void Befriending_the_player_named_in_the_quest_completes_it()
    {
        SkipTo(11);
        follow(() => Me.questStep == (11, 1) && Box == null);
        Assert.Equal(LoadMapgame.mapID, Map.getTaskMapId());
        Text row = server.Game.Players.Single().MainStep.Name;
        // The quest names the player to befriend in its own text. The right one is the character
        // whose name stands in all three languages, and Single fails if that fits none or several.
        Char friend = MapScr.listCharInMap.Single(someone => Array.TrueForAll([row.Vi, row.En, row.Th], words => words.Contains(someone.name)));
        Service.gI().addFriend(friend.name);
        exchange();
        tapRow();
        follow(() => Me.ctaskId == 12 && Box == null);
    }

    // Also while the hero is dead.
    [Theory, InlineData(""), InlineData("/die")]
    public void A_party_members_kills_advance_the_quest(string mishap)
    {
        const int FIELD = 2, SCARECROW = 0;
        SkipTo(2);
        follow(() => Me.questStep == (2, 1) && LoadMapgame.mapID == FIELD);
        Player player = server.Game.Players.Single();
        Room field = player.Room;
        Party party = new(field.Locals.First());
        // Pushed through the line, like the hits below, instead of being called directly from the
        // test.
        line.Push(() => party.Add(player));
        if (mishap != "") command(mishap);
        Assert.Equal(mishap != "", player.IsDead);
        Monster prey = field.Monsters.First(monster => monster.Template.Id == SCARECROW);
        while (player.Self.QuestStep == 1)
        {
            // The same monster is revived for each hit, and the leader strikes with its full
            // health, so each round is one kill. The hero never strikes, and the step can advance
            // through the party alone.
            field.Revive(prey, prey.Rank);
            line.Push(() => field.Hit(prey, party.Leader, prey.Hp, critical: false));
        }
        Assert.Equal((2, 2), Me.questStep);
        follow(() => Me.ctaskId == 3);
    }

    [Fact]
    public void Quest_steps_that_are_already_done_are_skipped()
    {
        Service.gI().upSkill(Me.listSkillFight[1].template.id, 1);
        Service.gI().upPotential(STRENGTH, 1);
        Service.gI().addFriend("Tiểu Mai");
        exchange();
        // Points must be left over. Otherwise the steps could have been skipped for want of points
        // rather than because they were done beforehand.
        Assert.True(Me.sPoint > 0 && Me.pPoint > 0);
        foreach ((int quest, int lastStep) in new[] { (9, 3), (11, 2) })
        {
            command("/quest " + quest);
            server.Game.Players.Single().TakeMainQuest();
            exchange();
            // The quest begins at its last step, as the skill, potential and friend from above
            // count for the earlier ones.
            Assert.Equal((quest, lastStep), Me.questStep);
        }
    }

    [Fact]
    public void The_story_leads_from_the_forge_through_two_bouts_to_its_end()
    {
        // The quest's own gifts are enough for it.
        Array.Clear(server.Game.Players.Single().Self.Bag);
        // Tells the client about the bag that was emptied on the server, so both start without
        // items.
        server.Game.Players.Single().SendBag();
        SkipTo(12);
        LearnToEnhance();
        WinBouts();
        follow(() => Me.ctaskId == 17 && Box != null);
        // The closing talk has to wait for the player instead of ending by itself.
        StaysFor(30 * FRAMES_A_SECOND, () => Box != null);
        press(Box.info);
        frames(10);
        Assert.True(Map.imgTaskTickUI == null);
    }

    [Fact]
    public void An_unclaimed_reward_does_not_stop_the_story()
    {
        SkipTo(11);
        command("/review 250");
        command("/result");
        follow(() => Me.questStep == (11, 1) && Box == null);
        travel(SNOW_TOWN);
        // Makes sure that a route is running, or the wait below would pass without proving
        // anything.
        Assert.True(MapScr.isTaskRoute);
        within(20, () => !MapScr.isTaskRoute, "the end of the route");
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 0)]
    [InlineData(true, 80)]
    public void Guidance_resumes_when_the_player_leaves_a_shop(bool isClick, int wait)
    {
        const int HEALER = 3, LONG_CHOICE = 30 * FRAMES_A_SECOND;
        SkipTo(12);
        follow(() => Me.questStep == (12, 1) && Me.isFindPath);
        // The delay starts only now, so the way to the forge is not affected.
        lag = wait;
        NpcGame healer = MapScr.getNpc(HEALER);
        // Stops the hero in the middle of the guided way, close enough to address the healer.
        until(() => Me.x > healer.x - 30, "the healer");
        Me.npcFocus = healer;
        if (isClick) clickOn(healer);
        else strike(Key.Return);
        until(() => GameCanvas.menu != null, "the menu");
        // The player takes 30 seconds to choose. Guidance must neither close the menu nor walk on.
        StaysFor(LONG_CHOICE, () => GameCanvas.menu != null);

        float place = Me.x;
        // The answers now come late. In the gap between menu and shop nothing is open, and the
        // hero must still not set off.
        line.Lag = 3;
        ChooseFirst();
        frames(FRAMES_A_SECOND);
        ChooseFirst();
        until(() => GameCanvas.currentPop is ShopItemPopup, "the shop");
        Assert.Equal(place, Me.x);
        StaysFor(LONG_CHOICE, () => GameCanvas.currentPop is ShopItemPopup);

        GameCanvas.currentPop.closePopup();
        // Closing the shop is enough for the route to continue. The row is not tapped again.
        within(25, () => GameCanvas.currentPop is UpgradePopupQor, "the forge");

        void ChooseFirst() => tap((UIObject)MenuQor.gI().rectVong.Children[0]);
    }

    [Theory]
    [InlineData("the row")]
    [InlineData("the world map")]
    [InlineData("the guide")]
    [InlineData("auto-play")]
    public void An_open_bag_stops_guidance_at_the_exit_until_it_closes(string leader)
    {
        const int FIELD = 2, LAKE = 3, LONG_CHOICE = 60 * FRAMES_A_SECOND;
        // No item is to shorten the way.
        Array.Clear(Me.listItemBag);
        // The bag is emptied on both sides, as the server would otherwise still hold the items.
        Array.Clear(server.Game.Players.Single().Self.Bag);
        BeLedToTheCave(leader);
        // The last exit is a hole in the ground.
        foreach (int next in (int[])[FIELD, LAKE, CAVE])
        {
            until(() => Me.isFindPath, "the way");
            // The bag is opened on the way. The hero may walk on to the exit but must wait there,
            // even for a minute, and leaves the map within a second after it closes.
            Map.doHanhTrang();
            frames(LONG_CHOICE);
            Assert.Equal((true, true), (GameCanvas.currentPop is BagPopupQor, Me.isInWaypoint()));

            strike(Key.Escape);
            within(1, () => isOnMap(next), "the next map");
        }
    }

    void BeLedToTheCave(string leader)
    {
        // Four kinds of guidance lead to the same cave and must treat an open bag alike.
        switch (leader)
        {
            case "the row":
                SkipTo(10);
                follow(() => Me.questStep == (10, 0) && Box == null);
                break;
            case "the world map":
                setOut(CAVE);
                break;
            case "the guide":
                Map.moveToNpc(CAVE, OFFICER, 0);
                break;
            default:
                travel(CAVE);
                // Auto-play is switched on in the cave, and the hero then leaves for map 1, so
                // auto-play itself leads back.
                Map.doButIcon(MapScr.BUT_AUTO_DOWN);
                Map.doButIcon(MapScr.BUT_AUTO);
                travel(1);
                break;
        }
    }

    [Theory]
    [InlineData(11, false)]
    [InlineData(12, true)]
    public void On_arrival_the_talk_begins_when_the_bag_is_closed(int quest, bool isAtForge)
    {
        SkipTo(quest);
        if (isAtForge) follow(() => Me.questStep == (12, 1) && Me.isFindPath);
        else until(() => Me.isFindPath, "the way to the chief");
        Map.doHanhTrang();
        frames(20 * FRAMES_A_SECOND);
        // Keys struck while the bag is open belong to the bag and must not start the talk or close
        // it.
        strike(Key.DownArrow, Key.A);
        Assert.IsType<BagPopupQor>(GameCanvas.currentPop);

        strike(Key.Escape);
        within(1, () => isAtForge ? GameCanvas.currentPop is UpgradePopupQor : Box != null, "the end of the way");
    }

    void StaysFor(int ticks, Func<bool> isOpen)
    {
        float x = 0;
        for (int i = 0; i < ticks; i++)
        {
            frames();
            // The hero may take a moment to come to rest, so the place is noted after GLANCE
            // ticks. The number of ticks must be larger than that, or x stays 0 and the last check
            // fails.
            if (i == GLANCE) x = Me.x;
            Assert.True(isOpen());
        }
        Assert.Equal(x, Me.x);
    }

    void LearnToEnhance()
    {
        follow(() => GameCanvas.currentPop is UpgradePopupQor);
        Assert.NotNull(shown(mText.enhanceLesson[0]));
        ChoosePiece();
        // The first stone of the last try leaves a gap.
        foreach ((int step, int place) in new[] { (2, 0), (3, 0), (4, 1) })
        {
            Touch("materials", "item" + place);
            press(mText.BEGIN);
            exchange();
            Assert.Equal((12, step), Me.questStep);
            // Leaving after the first try shows that the row leads back and the lesson goes on
            // from step 2. The piece has to be chosen anew.
            if (step == 2) GoAndComeBack();
        }
        strike(Key.Escape);
        tapRow();
        follow(() => Me.ctaskId == 13);
    }

    // Leaves the map; the row leads into the forge again.
    void GoAndComeBack()
    {
        travel(2);
        tapRow();
        follow(() => GameCanvas.currentPop is UpgradePopupQor);
        ChoosePiece();
    }

    void ChoosePiece()
    {
        Touch("equipment");
        Touch("picker", "item0");
        press(mText.select);
    }

    void Touch(params string[] path)
    {
        tap(SmithyTest.Piece(path));
        // Waits for the server after each tap, as the next piece of the path may appear only with
        // its answer.
        exchange();
    }

    void WinBouts()
    {
        follow(() => Me.questStep == (13, 3) && isOnMap(ARENA));
        // Goes through a copy, because the list can change when a fighter leaves or the map is
        // loaded again.
        foreach (Char fighter in MapScr.listCharInMap.ToArray())
        {
            int step = Me.questStep.step;
            until(() =>
            {
                // Repeated before each blow, since the fighters move and the hero could otherwise
                // lose distance and target.
                Me.placeAt(fighter.x - 20, fighter.y);
                (Me.charFocus, Char.isManualFocus) = (fighter, true);
                strike(Key.Return);
                return Me.questStep.step > step;
            }, "a victory");
            exchange();
            Assert.NotNull(shown($"{mText.thanhTich}: 1"));
            // Step 4 follows the first victory, so the death falls between the two bouts.
            if (Me.questStep.step == 4) DieAndComeBack();
        }
        tapRow();
        follow(() => Me.ctaskId == 14);
    }

    // Dies between the two bouts: the one that is won still counts.
    void DieAndComeBack()
    {
        command("/die");
        Service.gI().returnTownFromDead();
        until(() => isOnMap(1), "the town");
        tapRow();
        follow(() => Me.questStep == (13, 4) && isOnMap(ARENA));
    }

    [Fact]
    public void A_full_inventory_delays_a_quest_gift_but_does_not_lose_it()
    {
        const int SWORD = 95;
        while (Me.listItemBag.Contains(null)) command("/item " + SWORD);
        int stones = Stones;
        SkipTo(12);
        follow(() => Box is { isError: true });
        // The box with the error stays, and neither quest nor stones arrive while there is no
        // room.
        frames(30 * 50);
        Assert.Equal((true, null, stones), (Box.isError, Me.taskMaint, Stones));

        // Throws away the last five items to make room for the gift. The range yields a copy, so
        // the changing bag does not disturb the loop.
        foreach (ItemGame sword in Me.listItemBag[^5..])
        {
            Service.gI().throwItem(sword.indexUI, 1);
            exchange();
        }
        strike(Key.Return);
        tapRow();
        follow(() => Me.questStep == (12, 1));
        // The gift comes once, with its full four stones.
        Assert.Equal(stones + 4, Stones);
    }

    [Theory, InlineData(0), InlineData(80)]
    public void A_side_quest_is_offered_hunted_and_handed_in(int frames)
    {
        // The parameter hides the method frames inside this test, so waiting is left to
        // DoSideQuest and travel.
        lag = frames;
        DoSideQuest();
        Assert.Equal((0, null), (Me.ctaskId, Me.taskMaint));

        // The hero is not led back to the hunting ground.
        press(Box.info);
        // Another map is where a leftover route would show itself.
        travel(ARENA);
        Assert.False(MapPopupQor.gI().isRunGoBack);
    }

    // Otherwise a new map, a death or the next try of the route would lead the hero back later.
    [Theory, InlineData(MapScr.MAIN_ROW), InlineData(MapScr.SIDE_ROW)]
    public void Guidance_to_a_postponed_quest_ends(int row)
    {
        if (row == MapScr.MAIN_ROW) SkipTo(10);
        else tapRow(() => Map.imgTaskTickUIPhu);
        follow(() => Box is { vmenu.Count: 2 });
        // The box has two choices, and the second one postpones the quest.
        press(Box.vmenu[1].caption);
        hear();
        frames();
        Assert.Equal((false, false), Ticks);

        travel(SNOW_TOWN);
        // A full minute on a map that has nothing to do with the quest: the hero stays, and no
        // quest is taken and no window opens.
        frames(60 * FRAMES_A_SECOND);
        Assert.Equal((SNOW_TOWN, null, null, null), (LoadMapgame.mapID, Me.taskMaint, Char.taskPhu, GameCanvas.currentPop));
    }

    // The player has switched auto-play on. The chief, to whom both quests lead next, stands on another map.
    [Theory, InlineData(false), InlineData(true)]
    public void Auto_play_ends_with_a_quest_step_and_guidance_resumes(bool isSideQuest)
    {
        const int TOWN = 1, SCARECROWS = 2;
        command("/quest " + SCARECROWS);
        Player hunter = server.Game.Players.Single();
        // The quest is taken on the server without a talk, so no guidance is running when
        // auto-play starts.
        if (isSideQuest) hunter.TakeSideQuest();
        else hunter.TakeMainQuest();
        exchange();
        travel(isSideQuest ? MapScr.sideStep.Value.map : 2);
        Map.clearImgAuto();
        Map.doButIcon(MapScr.BUT_AUTO_DOWN);
        Map.doButIcon(MapScr.BUT_AUTO);
        within(300, () => isSideQuest ? Char.taskPhu.index == 1 : Me.questStep == (SCARECROWS, 2), "the prey");
        // With the last kill auto-play is off, and the row of the finished quest is the one that
        // leads on, not the other.
        Assert.Equal((false, !isSideQuest, isSideQuest), (AutomaticPopupQor.isAuto, MapScr.isClickTaskMain, MapScr.isClickTaskPhu));
        within(60, () => LoadMapgame.mapID == TOWN && Box != null, "the chief");
    }

    [Fact]
    public void A_quest_hunt_pursues_its_prey_and_keeps_the_setting()
    {
        SkipTo(10);
        // The hunt needs the pursuit and uses it regardless, but must not write it into the
        // player's setting.
        AutomaticPopupQor.isTheoDuoiMucTieu = false;
        follow(() => Me.questStep == (10, 3));
        Assert.False(AutomaticPopupQor.isTheoDuoiMucTieu);
    }

    [Fact]
    public void Each_side_quest_leads_to_its_giver_its_prey_and_back()
    {
        SkipTo(15);
        for (int quest = 0; quest < ManagerDataGame.listTaskPhuTemplate.Length; quest++)
        {
            // taskFinishPhu is the number of the next side quest. It rises by one with each quest
            // handed in and becomes -1 after the last.
            Assert.Equal(quest, Char.taskFinishPhu);
            DoSideQuest();
            press(Box.info);
        }
        Assert.Equal((-1, 15, null), (Char.taskFinishPhu, Me.ctaskId, Me.taskMaint));
    }

    // A server need not add words to the messages of a quest.
    [Fact]
    public void Guidance_needs_no_words_after_a_quest_has_advanced()
    {
        // The server now leaves out words it has not promised, so the guidance has to go by the
        // state of the quest.
        server.Game.Refusals.OnlyPromised = true;
        SkipTo(4);
        follow(() => Me.ctaskId == 6);

        int quest = Char.taskFinishPhu;
        tapRow(() => Map.imgTaskTickUIPhu);
        follow(() => Box is { isTaskPhu: true });
        press(mText.nhan);
        follow(() => Char.taskFinishPhu > quest);
    }

    void DoSideQuest()
    {
        // Remembered because its change is the sign that the quest was handed in.
        int quest = Char.taskFinishPhu;
        tapRow(() => Map.imgTaskTickUIPhu);
        follow(() => Box != null);
        press(mText.nhan);
        follow(() => Char.taskPhu != null);
        frames();
        // Once taken, the side quest owns the tick, and handing it in leaves both rows unticked.
        Assert.Equal((false, true), Ticks);
        follow(() => Char.taskFinishPhu != quest && Box != null);
        frames();
        Assert.Equal((false, false), Ticks);
    }

    [Fact]
    public void A_side_quest_takes_over_route_and_tick_even_after_a_login()
    {
        SkipTo(15);
        Assert.Equal((true, false), Ticks);

        server.Game.Players.Single().TakeSideQuest();
        exchange();
        Assert.Equal((false, true), Ticks);

        // A login rebuilds the rows, so the tick must come from the state of the quest, not from
        // the earlier tap.
        GameCanvas.doResetToLoginScr();
        login("Mai");
        until(() => Map.imgTaskTickUIPhu != null, "the rows");
        Assert.Equal((false, true), Ticks);
    }

    [Theory]
    [InlineData(DAILY)]
    [InlineData(BOSS)]
    public void An_order_outlasts_a_login_and_leads_to_its_prey_and_back(int kind)
    {
        command("/level 90");
        // Strength for the boss and the prey of this level.
        Service.gI().upPotential(STRENGTH, 800);
        Map.moveToNpc(1, OFFICER, 0);
        follow(() => GameCanvas.menu != null);
        GameCanvas.menu.closeM();
        // Takes the order by a direct request. The visit above was needed to stand before the
        // officer, and his menu is closed so that it does not stay in the way.
        Service.gI().menu(OFFICER, kind, TAKE);
        exchange();
        // Drops the client's orders and reports as after a login, so the order used below is the
        // one the server sends again.
        MapScr.taskOrders.Clear();
        Service.gI().clientOk();
        exchange();
        until(() => isOnMap(1), "the town");
        long yen = Me.yen;

        // The officer takes the hero to the prey, which ends the route, so the row is tapped once more on arrival.
        follow(() => MapScr.taskOrders.Count == 0, () =>
        {
            // Taps only while the order is unfinished and no route to it is running, so a running
            // route is not started anew.
            if (!MapScr.isClickTaskOrder && MapScr.taskOrders is [{ isDone: false } order]) tapRow(() => order.imgUI);
        });
        // The list is also empty when an order is dropped, and the pay in yen shows that it was
        // handed in.
        Assert.InRange(Me.yen - yen, 2000, 20_000);
    }
}
