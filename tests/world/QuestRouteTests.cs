/*
 * Checks where guidance takes the hero after a click on a row of the main quest, the side quest or
 * an order. A test usually sets quest and step with At, places NPCs, monsters and items, clicks,
 * and then reads the outcome: Goal for the walk, Hunted for the monster, session.Bytes for the
 * requests sent and Notice for the text shown. Hero, map, quest tables and guidance flags are
 * shared state, so loops over many cases call Reset or undo their changes between rows. Many
 * assertions carry the row's own key in both tuples only to name the failing row.
 */
namespace Kessar.Tests;

// The results of one click on a quest row.
public sealed class QuestRouteTests : RouteTest
{
    /// <summary>
    /// Any is the value of huntedKind that names no particular monster.
    /// </summary>
    const int Giver = 25, Any = -1;

    // The requests of the last click count as answered.
    static void ClickMain()
    {
        UnderWay.forget();
        Map.clickTask(MapScr.MAIN_ROW, null);
    }

    /// <summary>
    /// Null means that nothing is hunted at all, which differs from Any, where hunting is on
    /// without a chosen kind.
    /// </summary>
    static int? Hunted => AutomaticPopupQor.isAuto ? MapScr.huntedKind : null;

    /// <summary>
    /// Builds the hexadecimal form that session.Bytes is compared with, two digits a byte: slot 1
    /// gives the command followed by 01.
    /// </summary>
    static string Use(int slot) => $"{CmdMsg.ITEM_USE:X2}{slot:X2}";

    /// <summary>
    /// The giver 25 is 19 in hexadecimal, so menu 0 with choice 3 ends in 190003.
    /// </summary>
    static string Menu(int menu, int choice) => $"{CmdMsg.MENU:X2}{Giver:X2}{menu:X2}{choice:X2}";

    [Fact]
    public void The_quest_tables_name_the_map_and_npc_for_each_class()
    {
        (ManagerDataGame.tasks[9], ManagerDataGame.mapTasks[9]) = ([7, -1], [8, -1]);
        (Me.ctaskId, Me.taskMaint) = (9, null);
        // Without a current quest, the first entry of each table row counts: map 8 and NPC 7. A
        // step reads the entry one further on, which is why other tests write to index step + 1.
        Assert.Equal((8, 7), (Map.getTaskMapId(), Map.getTaskNpcId()));
        At(9, 0);
        // For this step, map and NPC depend on the hero's class. Kinds 1 to 8 share them in pairs,
        // and kind 0 gets -2 for both.
        foreach ((sbyte kind, int map, int npc) in new (sbyte, int, int)[]
            { (0, -2, -2), (1, 1, 9), (2, 1, 9), (3, 72, 10), (4, 72, 10), (5, 27, 11), (6, 27, 11), (7, 160, 40), (8, 160, 40) })
        {
            Me.classMainID = kind;
            Assert.Equal((map, npc), (Map.getTaskMapId(), Map.getTaskNpcId()));
        }
        At(9, 1);
        Assert.Equal((-3, -1), (Map.getTaskMapId(), Map.getTaskNpcId()));
        At(43, 0);
        Assert.Equal((-3, -3, ""), (Map.getTaskMapId(), Map.getTaskNpcId(), Map.getTextTask_2()));

        // In quest 13 the NPC depends on the step and on the map the hero is on. In step 2, map 56
        // gives NPC 10 and no duel, while map 0 gives QuestNpc and a duel.
        foreach ((int step, short map, int npc, bool isDuel) in new (int, short, int, bool)[]
        {
            (1, 56, QuestNpc, true), (2, 56, 10, false), (2, 0, QuestNpc, true), (3, 0, 11, false), (3, 73, QuestNpc, true), (4, 73, 9, false),
            (4, 161, QuestNpc, true), (5, 161, 40, false), (5, 1, QuestNpc, false),
        })
        {
            At(13, step);
            LoadMapgame.mapID = map;
            Assert.Equal((step, npc, isDuel), (step, Map.getTaskNpcId(), Map.isTaskChallenge()));
        }
    }

    [Fact]
    public void Hunting_steps_target_the_nearest_living_monster_of_a_kind()
    {
        // Each entry is quest/step, monster kind and, if needed, rank: "29/1 44 1" is quest 29,
        // step 1, kind 44 of rank 1. A missing rank reads as 0.
        const string Steps = """
            2/0 0, 2/1 0, 3/2 1, 3/3 2, 4/1 3, 4/2 4, 5/1 54, 10/0 5, 10/1 6, 10/2 7, 14/2 15, 16/1 23, 16/2 24, 18/1 26, 18/2 27, 20/1 69,
            21/1 30, 21/2 31, 22/1 33, 25/1 37, 25/2 38, 27/1 41, 28/1 42, 28/2 43, 29/1 44 1, 31/1 47, 31/2 48, 33/1 51, 33/2 52, 36/1 57,
            37/1 58 1, 37/2 59 2, 38/1 60, 38/2 61
            """;
        foreach (string row in Steps.Split(',', StringSplitOptions.TrimEntries))
        {
            int[] n = [.. row.Split('/', ' ').Select(int.Parse)];
            int rank = n.ElementAtOrDefault(3);
            Reset();
            At(n[0], n[1]);
            // All but two of these monsters are decoys: a wrong kind at 110, a dead one at 120
            // and, where a rank is asked for, one without it at 130. Of the two that fit, 300 wins
            // over 600.
            Monster(n[2] + 1, 110, rank);
            Monster(n[2], 120, rank).status = 0;
            Monster(n[2], 600, rank);
            Monster(n[2], 300, rank, y: 10);
            if (rank > 0) Monster(n[2], 130);
            ClickMain();
            // The target at x 300 lies in column 300 / 24 = 12. Its height of 10 does not matter,
            // since the goal is in row 3 where the hero walks.
            Assert.Equal((row, n[2], (12, 3), QuestMap), (row, Hunted ?? -9, Goal.Value, AutomaticPopupQor.iDMapAuto));
        }
    }

    [Fact]
    public void Auto_play_hunts_a_quests_monsters_only_during_its_step()
    {
        const int Quests = 47, Chosen = 9;
        Me.listItemBody = [null, new()];
        AutomaticPopupQor.idTemplateMobAutoFire = Chosen;
        At(31, 1);
        Monster(Quests, 120);
        Monster(Chosen, 140);
        ClickMain();
        Assert.Equal(Quests, Hunted);
        // Two presses take the hunt from the quest's monsters over to the kind chosen for
        // auto-play.
        pressAutoPlay();
        pressAutoPlay();
        Assert.Equal(Chosen, Hunted);

        // After this step guidance ends, and auto-play continues.
        pressAutoPlay();
        Map.clickTaskAuto(null, false);
        Assert.Equal(Quests, Hunted);
        // This message ends the step, and the hunt has to fall back to the chosen kind instead of
        // stopping.
        receive("30");
        Assert.Equal(Chosen, Hunted);
    }

    [Fact]
    public void A_click_on_a_quest_without_a_route_gives_a_notice()
    {
        At(7, 1);
        LoadMapgame.mapID = 4;
        // Neither map has an exit, so no route can be found.
        LayExits((4, []), (QuestMap, []));
        // The automatic call comes first because it has to stay silent; only a click by the player
        // explains the failure.
        Map.clickTaskAuto(null, false);
        Assert.Equal("", Notice);

        ClickMain();
        Assert.Equal((null, mText.khongCoDuongDi), (Goal, Notice));
    }

    // Quest and step, the hero's map and item; then whether the row's guidance stays active, whether the hero walks, and the item that is used or the notice.
    [Fact]
    public void Some_quest_steps_use_an_item_or_give_a_notice()
    {
        foreach ((int quest, int step, short map, int item, bool leads, bool walks, string told) in new (int, int, short, int, bool, bool, string)[]
        {
            (7, 1, 5, 0, true, true, ""), (7, 1, 74, 0, true, false, ""), (18, 0, 5, 0, false, true, ""), (3, 0, 5, 0, false, false, ""),
            (11, 1, 5, 0, false, false, ""), (35, 1, 24, 0, false, false, ""), (35, 1, 63, 0, false, false, ""), (35, 1, 5, 0, true, true, ""),
            (35, 1, 24, 219, false, false, Use(1)), (35, 1, 5, 219, true, true, ""),
            (39, 1, 5, 0, false, false, mText.truyTimTaThu), (32, 1, 38, 0, false, false, mText.thuThachTinhKienNha), (32, 1, 5, 0, true, true, ""),
            (30, 1, 5, 0, false, false, mText.quayVeGap),
            (24, 1, 66, 233, true, false, Use(1)), (24, 1, 5, 233, false, false, ""), (24, 1, 66, 234, false, false, Use(1)), (24, 1, 5, 235, false, false, Use(1)),
            (23, 1, 35, 231, true, true, Use(1)), (23, 1, 5, 231, true, true, ""), (23, 1, 5, 0, true, true, mText.nhacLaiChiaKhoa),
        })
        {
            // Each row starts afresh, since guidance, items or a notice left by the row before
            // would change its result.
            Reset();
            At(quest, step);
            // Makes the hero's map the map of the step as well, so the result comes from the rule
            // for that map or item and not from a journey to the quest's map.
            LoadMapgame.mapID = ManagerDataGame.mapTasks[quest][step + 1] = map;
            LayExits((QuestMap, [QuestTables.MAP_OF_KEY]), (QuestTables.MAP_OF_KEY, []));
            Npc(QuestNpc, 400);
            Give(item);
            ClickMain();
            // Bytes and notice are joined into one string, so a row that expects a notice also
            // fails if a request is sent, and the other way round.
            Assert.Equal((quest, map, leads, walks, told), (quest, map, MapScr.isClickTaskMain, Goal != null, session.Bytes + Notice));
        }
        // The checks from here to the next Reset continue from the last row, quest 23 without item
        // 231, so that row has to stay last.
        Assert.Equal(48, Journey.mpoint);

        LoadMapgame.mapID = 48;
        Npc(23, 240);
        ClickMain();
        // The NPC at 240 stands in column 10, and the hero stops beside it in column 9.
        Assert.Equal((9, 3), Goal);

        LoadMapgame.mapID = 78;
        ClickMain();
        Assert.Equal(Any, Hunted);

        Reset();
        At(29, 1);
        // Step 29/1 asks for a monster 44 of rank 1. This one is given no rank, so the click
        // explains the matter and hunts nothing.
        Monster(44, 200);
        ClickMain();
        Assert.Equal((mText.tieuDietOMaQuy, null), (Notice, Hunted));

        Reset();
        At(3, 1);
        ClickMain();
        Assert.NotNull(GameCanvas.currentDlg);

        At(12, 1);
        Samples.LoadSmithTables();
        Samples.Carry(Samples.Item(0));
        Me.npcFocus = Npc(NpcGame.DA_LUYEN, 110);
        // Closes the dialog that the check of quest 3 left open, before a window is opened.
        GameCanvas.endDlg();
        // Stands for a window the player opened at the smith; the click has to leave it in place.
        // Once it is closed, the next click opens the forge for training and ends guidance.
        Map.openPopup(ItemGame.U_GHEP_NGOC);
        ClickMain();
        Assert.Same(LuyenDaPopupQor.gI(), GameCanvas.currentPop);

        GameCanvas.currentPop.closePopup();
        ClickMain();
        Assert.True(UpgradePopupQor.gI().istraining && !MapScr.isClickTaskMain);

        // The player may have opened the window.
        ClickMain();
        Assert.True(UpgradePopupQor.gI().istraining && !MapScr.isClickTaskMain);
    }

    // The player may want to combine stones, for instance.
    [Theory, InlineData(1, true), InlineData(2, false)]
    public void Only_during_the_lesson_a_walk_to_the_smith_opens_the_forge(int step, bool isLesson)
    {
        At(12, step);
        // Makes the smith the NPC of the step in both cases, so that only the step decides whether
        // the forge opens.
        ManagerDataGame.tasks[12][step + 1] = NpcGame.DA_LUYEN;
        Samples.LoadSmithTables();
        Samples.Carry(Samples.Item(0));
        Me.npcFocus = Npc(NpcGame.DA_LUYEN, 400);
        Me.setMoveAutoToTarget(Me.npcFocus);
        Me.finishFindPath();
        Assert.Equal(isLesson, GameCanvas.currentPop is UpgradePopupQor);
    }

    [Fact]
    public void The_dowsing_charm_is_used_only_over_water()
    {
        At(19, 1);
        // Index 2 belongs to step 1. Hero and quest share map 63, so no journey comes in between.
        LoadMapgame.mapID = ManagerDataGame.mapTasks[19][2] = 63;
        Give(219);
        // Gives x in pixels but the height as a tile row. In row 15, x 552 and 648 (columns 23 and
        // 27) lie over water and 1100 (column 45) does not; there the hero walks to column 30
        // instead of using the item.
        foreach ((int x, int row, bool isUsed) in new[] { (72, 10, true), (265, 10, false), (552, 15, true), (648, 15, true), (1272, 12, true), (1100, 15, false) })
        {
            // Requests of the row before would otherwise be counted again in session.Bytes.
            session.Sent.Clear();
            (Me.x, Me.y) = (x, (row + 1) * 24);
            ClickMain();
            Assert.Equal((x, isUsed ? Use(1) : "", isUsed ? null : 30), (x, session.Bytes, Goal?.Item1));
        }

        // The other rows have goals of their own.
        Monster(3, 240);
        ClickOrder(TaskOrderGame.TASK_DAY, isDone: false, map: 63);
        Assert.Equal(10, Goal?.Item1);
        ManagerDataGame.listTaskPhuTemplate = [new() { map = [63], npc = [7], monster = [-1] }];
        (Char.taskFinishPhu, Char.taskPhu) = (0, null);
        Npc(7, 480);
        Map.clickTask(MapScr.SIDE_ROW, null);
        // The hero is still at x 1100 from the last row, to the right of the NPC in column 20, so
        // the walk ends on that side, in column 21.
        Assert.Equal(21, Goal?.Item1);
    }

    [Theory]
    [InlineData(14, 212, 30)]
    [InlineData(34, 347, 30)]
    [InlineData(26, 236, 1000)]
    public void Guidance_waits_for_a_quest_item_and_walks_to_it(int quest, int item, int ticks)
    {
        At(quest, 1);
        ClickMain();
        // With no such item on the ground there is no goal, only the time until guidance looks
        // again.
        Assert.Equal((null, ticks), (Goal, Map.timeClickTask));

        // Another item lies at 120 and a second right one at 500. The goal must be the right item
        // at 250, in column 250 / 24 = 10, and arrival has to make it the focus.
        Lying(item + 1, 120);
        Lying(item, 500);
        ItemInMapObj near = Lying(item, 250);
        ClickMain();
        Assert.Equal((10, 3), Goal);
        Me.finishFindPath();
        Assert.Same(near, Me.itemFocus);
    }

    [Theory]
    [InlineData(MapScr.MAIN_ROW, 14, 212)]
    [InlineData(MapScr.MAIN_ROW, 26, 236)]
    [InlineData(MapScr.MAIN_ROW, 34, 347)]
    [InlineData(MapScr.SIDE_ROW, 4, 0)]
    public void A_friend_reached_during_quest_guidance_stays_the_target(int row, int quest, int item)
    {
        // With a side quest at its first step, the second entries of this table apply, so the side
        // row hunts monster 3.
        ManagerDataGame.listTaskPhuTemplate = [new() { map = [QuestMap, QuestMap], npc = [7, 8], monster = [-1, 3] }];
        (Char.taskFinishPhu, Char.taskPhu) = (0, new(0, 0, "", "", [""], [1], 0));
        At(quest, 1);
        Monster(3, 250);
        Lying(item, 250);
        Map.clickTask(row, null);
        // Guidance is on but its walk is stopped, as when the player takes over. The walk to the
        // friend then ends while guidance is active, and arrival must not swap the target for the
        // quest's monster or item.
        Me.stopFindPath();

        Char friend = Add(MapScr.listCharInMap, new() { charID = 9, x = 200, y = Floor, HP = 9, statusM = Char.S_STAND });
        Me.aimAt(friend);
        Me.setMoveAutoToTarget(friend);
        Me.finishFindPath();
        Assert.Same(friend, Me.target);
    }

    // The walk begins where the hero lands.
    [Fact]
    public void A_friend_at_the_landing_place_stays_the_target()
    {
        At(2, 0);
        Monster(0, 250);
        Char friend = Add(MapScr.listCharInMap, new() { charID = 9, x = Me.x, y = Floor, HP = 9, statusM = Char.S_STAND });
        Me.aimAt(friend);
        Me.setMoveAutoToTarget(friend);
        // A path of a single tile, the destination itself, lets the next updateAutoMove end the
        // walk at once.
        LoadMapgame.listTileSetPath = [new() { indexX = Me.xToFindPath, indexY = Me.yToFindPath }];
        Me.updateAutoMove();
        Assert.Equal((false, friend), (Me.isOnWay, Me.target));
    }

    [Fact]
    public void A_quest_item_reached_by_the_player_is_picked_up()
    {
        At(14, 1);
        ItemInMapObj thing = Lying(212, 145);
        ClickMain();
        Me.stopFindPath();
        Me.aimAt(thing);
        // The item is out of reach at first, so the action starts a walk to it. It is picked up
        // only when that walk ends.
        Map.doFire(false);
        Assert.True(Me.isOnWayTo(thing));
        Me.x = thing.x;
        Me.finishFindPath();
        Assert.Contains(session.Sent, m => m.command == CmdMsg.MY_PICK_ITEM_MAP);
    }

    [Fact]
    public void A_targeted_shard_is_gathered_without_a_walk()
    {
        At(26, 1);
        LoadMapgame.mapID = ManagerDataGame.mapTasks[26][2] = 64;
        Npc(QuestNpc, 400);
        MsgMiniPoppupQor.gI().init();
        // The focus is set before the click, so the item is requested at once. The NPC at 400 must
        // not draw the hero away.
        Me.itemFocus = Lying(236, 105);
        ClickMain();
        Assert.Null(Goal);
        Assert.Contains(session.Sent, m => m.command == CmdMsg.MY_PICK_ITEM_MAP);
    }

    [Fact]
    public void Each_lesson_opens_its_page_of_the_bag_with_the_book_first()
    {
        SkillTemplate plain = Me.classChar.skillTemplates[0], ofBook = Me.classChar.skillTemplates[1];
        (plain.maxPoint, ofBook.maxPoint) = (0, 5);
        // In step 1 the lesson opens the bag until the hero knows the book's skill, and the skills
        // page after that; step 2 opens the potential page.
        foreach ((int step, bool knowsSkill, int tab, int pointer) in new[]
            { (1, false, BagPopupQor.TAB_BAG, 5), (1, true, BagPopupQor.TAB_SKILLS, 7), (2, true, BagPopupQor.TAB_POTENTIAL, 8) })
        {
            At(9, step);
            // Takes away the book's skill that an earlier row may have added.
            Me.listSkill.RemoveAll(skill => skill.template != plain);
            if (knowsSkill) Me.listSkill.Add(ofBook.skills[0]);
            ClickMain();
            Assert.Equal((true, pointer, false), (BagPopupQor.gI().showsTab(tab), (int)GameCanvas.indexSubTask, MapScr.isClickTaskMain));
            GameCanvas.closeTaskUI();
            GameCanvas.endPopup();
        }
    }

    // A town has a shop; the quest's own map here has none.
    [Theory]
    [InlineData(1, true)]
    [InlineData(QuestMap, false)]
    public void A_click_on_the_row_reopens_the_lesson_in_buying_food(short map, bool isShown)
    {
        At(3, 0);
        LoadMapgame.mapID = map;
        // The automatic call must not open the lesson; only the click below may, and only on a map
        // with a shop.
        Map.clickTaskAuto(null, false);
        Assert.False(GameCanvas.isShowTaskUI);

        ClickMain();
        Assert.Equal((isShown, false), (GameCanvas.isShowTaskUI, MapScr.isClickTaskMain));
        GameCanvas.closeTaskUI();
    }

    [Fact]
    public void The_reminder_to_eat_waits_while_the_inventory_is_open()
    {
        At(3, 1);
        Map.doHanhTrang();
        // With the inventory open the reminder is held back, not lost: the same call shows it once
        // the window is closed.
        Map.clickTaskAuto(null, false);
        Assert.Null(GameCanvas.currentDlg);

        GameCanvas.endPopup();
        Map.clickTaskAuto(null, false);
        Assert.Equal(mText.sudungThucAn, GameCanvas.msgdlg.text);
        GameCanvas.endDlg();
    }

    [Fact]
    public void In_quest_30_a_daily_row_leads_only_out_of_a_school()
    {
        ItemGame compass = Give(725);
        TaskOrderGame daily = new(TaskOrderGame.TASK_DAY, 1, 5, "", "", 3, 9, "");
        At(30, 1);
        MapScr.lead = Lead.MainRow;
        // On this map the row cannot lead away: the notice appears, guidance ends and nothing is
        // sent. That is why lead is set again for the second attempt, made from map 27.
        Map.clickTaskAuto(daily, false);
        Assert.Equal((mText.quayVeGap, false, ""), (Notice, MapScr.isClickTaskMain, session.Bytes));

        (LoadMapgame.mapID, MapScr.lead) = (27, Lead.MainRow);
        Map.clickTaskAuto(daily, false);
        Assert.Equal(Teleport(compass, 9), session.Bytes);
    }

    [Theory]
    [InlineData(QuestMap, true)]
    [InlineData(6, false)]
    public void After_a_failed_return_scroll_the_route_resumes_once(short mapAfterwards, bool goesOn)
    {
        At(7, 1);
        Npc(QuestNpc, 240);
        MapScr.lead = Lead.MainRow;
        // Begins a wait of 3 seconds at the current time.
        Map.setTimeUsePhu(GameCanvas.getTimeSecond(), 3);
        LoadMapgame.mapID = ManagerDataGame.mapTasks[7][2] = mapAfterwards;
        // The checks fall 3, 4 and 5 seconds after the start. At 3 the wait still holds, at 4 the
        // walk may begin, and at 5 it must not begin a second time.
        foreach ((int seconds, bool walks) in new[] { (3, false), (1, goesOn), (1, false) })
        {
            // Clears the goal, so that a goal seen below comes from this round.
            Me.stopFindPath();
            now += seconds * 1000;
            Map.fixupdateUsePhu();
            Assert.Equal(walks, Goal != null);
        }
    }

    // The request that ends a step may have no answer yet, such as the use of an item.
    [Theory, InlineData("waits"), InlineData("shops"), InlineData("looks into the bag")]
    public void A_step_that_ends_while_the_player_is_busy_continues_later(string busy)
    {
        ItemGame compass = Give(725);
        At(18, 1);
        (LoadMapgame.mapID, MapScr.lead, session.IsSlow) = (2, Lead.MainRow, true);
        if (busy == "waits") Service.gI().useItem(5);
        else if (busy == "shops") Map.openPopup(ItemGame.U_DUOC_PHAM);
        else Map.doHanhTrang();
        // The step ends while the player is busy. The teleport that would follow has to wait, and
        // not be dropped.
        receive("30");
        frames(5);
        Assert.DoesNotContain(Teleport(compass, QuestMap), session.Bytes);

        // Lets answers arrive and closes any window, which removes all three hindrances; a few
        // frames later the journey must start without another click.
        session.IsSlow = false;
        GameCanvas.endPopup();
        frames(3);
        Assert.Contains(Teleport(compass, QuestMap), session.Bytes);
    }

    // The messages that bring the main quest, the side quest and the daily order to the next step.
    [Theory]
    [InlineData(MapScr.FIRST_ORDER_ROW + 1, "30", "E1 22 0000 01", "61 00 00000003")]
    [InlineData(MapScr.SIDE_ROW, "30", "61 00 00000003")]
    [InlineData(MapScr.MAIN_ROW, "E1 22 0000 01", "61 00 00000003")]
    public void Progress_of_another_quest_does_not_change_guidance(int leading, params string[] steps)
    {
        ManagerDataGame.listTaskPhuTemplate = [new() { map = [5, 5, 5], npc = [7, 7, 7], monster = [-1, -1, -1] }];
        (Char.taskFinishPhu, Char.taskPhu) = (0, new(0, 0, "", "", ["", ""], [1, 1], 0));
        At(18, 1);
        Npc(QuestNpc, 400);
        Npc(Giver, 240);
        Npc(7, 480);
        Monster(200, 600, rank: 3);
        receive("60 00 00000000 00000003 'Daily' '' 03 05 'Rat'");
        receive("60 01 00000000 00000001 'Boss' '' C8 05 'Stone'");
        // For the main and side rows the index lies outside the list, and ElementAtOrDefault then
        // gives null, as no order belongs to them.
        Map.clickTask(leading, MapScr.taskOrders.ElementAtOrDefault(leading - MapScr.FIRST_ORDER_ROW));
        // Taken once before the messages. Goal.Value also throws if the click started no walk, so
        // a case without guidance cannot pass by comparing nothing with nothing.
        var led = (Goal.Value, Hunted, MapScr.isClickTaskMain, MapScr.isClickTaskPhu, MapScr.isClickTaskOrder, Map.taskOrder);
        foreach (string step in steps)
        {
            receive(step);
            Assert.Equal((step, led), (step, (Goal.Value, Hunted, MapScr.isClickTaskMain, MapScr.isClickTaskPhu, MapScr.isClickTaskOrder, Map.taskOrder)));
        }
    }

    [Fact]
    public void Only_guidance_of_a_living_hero_leads_to_another_map()
    {
        ItemGame compass = Give(725);
        (LoadMapgame.mapID, Journey.mpoint) = (2, 9);
        At(18, 0);
        ClickMain();
        // Step 0 of this quest starts no journey although a compass is at hand; step 1 does.
        Assert.Empty(session.Sent);

        At(18, 1);
        ClickMain();
        Assert.Equal(Teleport(compass, QuestMap), session.Bytes);

        Me.HP = 0;
        ClickMain();
        Map.clickTaskAuto(null, false);
        // The single request is the teleport from before the hero's death; neither the click nor
        // the automatic call may add another.
        Assert.Single(session.Sent);
    }

    [Fact]
    public void The_side_row_leads_to_its_own_npcs_and_monsters()
    {
        ManagerDataGame.listTaskPhuTemplate = [new() { map = [5, 5], npc = [7, 8], monster = [-1, 3] }];
        (Char.taskFinishPhu, Char.taskPhu) = (0, null);
        // The main quest's NPC and monster 4 are there as decoys; the side row must pass them by.
        At(4, 2);
        Npc(QuestNpc, 400);
        NpcGame giver = Npc(7, 240);
        Monster(4, 130);
        Monster(3, 150);
        Monster(3, 60);
        Map.clickTask(MapScr.SIDE_ROW, null);
        // With no side quest taken, the first entries apply: NPC 7, here in column 10, and no
        // monster.
        Assert.Equal(((9, 3), null), (Goal.Value, Hunted));
        Me.finishFindPath();
        Assert.Same(giver, Me.npcFocus);

        Char.taskPhu = new(0, 0, "", "", [""], [1], 0);
        Map.clickTask(MapScr.SIDE_ROW, null);
        // Once it is taken, the next entries apply. The hero goes for monster 3 at 60, in column
        // 2, rather than the farther one at 150.
        Assert.Equal(((2, 3), 3), (Goal.Value, Hunted));
    }

    TaskOrderGame ClickOrder(int kind, bool isDone, int map)
    {
        // A finished order counts 5 of 5, an open one 1 of 5; both name monster 3.
        TaskOrderGame order = new(kind, isDone ? 5 : 1, 5, "", "", 3, map, "");
        Map.clickTask(MapScr.FIRST_ORDER_ROW, order);
        return order;
    }

    // Columns of the hero, the NPC, a hole and a wall, and the goal of guidance. An exit takes up columns 25 to 27.
    [Theory]
    [InlineData(4, 16, 0, 0, 15)]
    [InlineData(20, 16, 0, 0, 17)]
    [InlineData(4, 16, 15, 0, 17)]
    [InlineData(4, 16, 0, 15, 17)]
    [InlineData(4, 16, 15, 17, 16)]
    [InlineData(0, 0, 9, 9, 1)]
    [InlineData(28, 24, 0, 0, 23)]
    public void Guidance_ends_beside_an_npc_where_the_hero_can_stand(int player, int npc, int hole, int wall, int goal)
    {
        const int Ground = Floor / LoadMapgame.size;
        At(4, 2);
        // A hole is missing ground, while a wall stands one row higher, on top of the ground.
        LoadMapgame.setTileTypeAt(hole, Ground, LoadMapgame.T_EMPTY);
        LoadMapgame.setTileTypeAt(wall, Ground - 1, LoadMapgame.T_TOP | LoadMapgame.T_LEFT | LoadMapgame.T_RIGHT);
        LoadMapgame.vLink.Add(new(25 * 24, 72, 28 * 24 - 1, Floor, QuestMap, 9));
        Me.x = player * 24 + 11;
        Npc(QuestNpc, npc * 24 + 12);
        ClickMain();
        Assert.Equal((goal, 3), Goal);
    }

    // The giver's place (0: another map), the request sent at once or the compass's destination, and the request sent beside the giver.
    [Fact]
    public void Daily_and_boss_rows_lead_out_and_back_to_the_giver()
    {
        // A giver at 118 is near enough for a request at once, one at 160 has to be walked to, and
        // 0 leaves none on the map. A finished order then leads back to map 72, the school of
        // class 3, and an open one to its own map 9.
        foreach ((int kind, bool isDone, int giver, string atOnce, int map, string there) in new[]
        {
            (0, true, 118, Menu(0, 2), 0, ""), (0, true, 160, "", 0, Menu(0, 2)), (0, true, 0, "", 72, ""),
            (1, true, 118, Menu(0, 2), 0, ""), (1, true, 160, "", 0, Menu(1, 2)), (1, true, 0, "", 72, ""),
            (0, false, 118, Menu(0, 3), 0, ""), (0, false, 160, "", 0, Menu(0, 3)), (0, false, 0, "", 9, ""),
            (1, false, 118, "", 9, ""), (2, true, 118, "", 9, ""),
        })
        {
            Reset();
            At(7, 1);
            Me.classMainID = 3;
            ItemGame compass = Give(725);
            if (giver > 0) Npc(Giver, giver);
            ClickOrder(kind, isDone, 9);
            Map.autoChangeMapTaskOrder();
            Assert.Equal((kind, isDone, giver, map > 0 ? Teleport(compass, map) : atOnce), (kind, isDone, giver, session.Bytes));

            // Drops what was sent so far, so that the last check sees only what the arrival beside
            // the giver causes.
            session.Sent.Clear();
            Me.x = 120;
            Map.autoChangeMapTaskOrder();
            // The second call must send nothing, since a request is made once for each arrival.
            Map.autoChangeMapTaskOrder();
            Assert.Equal((kind, isDone, giver, there), (kind, isDone, giver, session.Bytes));
        }
    }

    [Fact]
    public void The_order_is_not_requested_while_the_bag_is_open()
    {
        At(7, 1);
        Npc(Giver, 160);
        ClickOrder(TaskOrderGame.TASK_DAY, isDone: false, 9);
        Me.x = 120;
        Map.doHanhTrang();
        // Cleared after the bag is opened, so that requests from opening it do not count.
        session.Sent.Clear();
        Map.autoChangeMapTaskOrder();
        Assert.Empty(session.Sent);

        GameCanvas.endPopup();
        Map.autoChangeMapTaskOrder();
        Assert.Equal(Menu(0, 3), session.Bytes);
    }

    [Fact]
    public void An_orders_row_hunts_on_its_map_if_the_monster_is_there()
    {
        At(7, 1);
        Npc(QuestNpc, 400);
        Monster(3, 240);
        ClickOrder(TaskOrderGame.TASK_BOSS, false, QuestMap);
        // The monster 3 at 240 has no rank and is not the boss, so the row gives a notice and
        // starts no hunt.
        Assert.Equal(("Tà thú chưa xuất hiện", null, null), (Notice, Hunted, Goal));

        Monster(3, 480, rank: 3);
        ClickOrder(TaskOrderGame.TASK_BOSS, false, QuestMap);
        Assert.Equal((3, true, (20, 3)), (Hunted, MapScr.isAtkBoss, Goal.Value));

        ClickOrder(TaskOrderGame.TASK_DAY, false, QuestMap);
        // On the same map the daily order goes for the ordinary monster in column 240 / 24 = 10,
        // and the boss flag is switched off again.
        Assert.Equal((3, false, (10, 3)), (Hunted, MapScr.isAtkBoss, Goal.Value));
    }

    [Fact]
    public void Orders_are_taken_replaced_counted_and_ended_by_their_kind()
    {
        At(7, 1);
        Npc(Giver, 240);
        receive("60 00 00000000 00000005 'Old' '' 03 05 'Rat'");
        receive("60 01 00000000 00000001 'Boss' '' C8 C9 'Stone'");
        // An order of a kind already held takes the old one's place in the list, so New stands
        // before Boss. C8 and C9 have to be read as unsigned bytes, 200 and 201.
        receive("60 00 00000001 00000003 'New' '' 03 05 'Rat'");
        Assert.Equal([("New", 3, 5), ("Boss", 200, 201)], MapScr.taskOrders.Select(order => (order.name, order.killId, order.mapId)));

        Map.clickTask(MapScr.FIRST_ORDER_ROW, MapScr.taskOrders[0]);
        // An unknown kind changes nothing, and a message cut off before its count leaves the 2 in
        // place.
        receive("61 07 00000003");
        receive("61 00 00000002");
        receive("61 00");
        Assert.Equal((2, null), (MapScr.taskOrders[0].count, Goal));
        // The count reaches the 3 that New asks for, so guidance turns back to the giver in column
        // 10 and stops in column 9.
        receive("61 00 00000003");
        Assert.Equal((9, 3), Goal);

        // Kind 7 matches no order and removes none. Ending kind 0 removes the guided order, and
        // its guidance ends with it.
        receive("62 07");
        receive("62 00");
        Assert.Equal(("Boss", false, null), (MapScr.taskOrders.Single().name, MapScr.isClickTaskOrder, Goal));
    }
}
