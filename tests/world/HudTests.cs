/*
 * Puts values straight into the client's model, such as Me, MapScr, Map and ManagerDataGame, runs
 * frames and reads the displays back from the canvas by object name. The constructor brings the
 * hero into the town and Settle closes the banner, so a test starts from a resting screen; Visit
 * does the same for another map. Part finds an object, and IsShown, Fill, Place and Lines reduce
 * it to a value to compare. The displays follow the model only when frames run, so a change needs
 * at least one frame before its check, and more where something slides.
 */
using System.Numerics;
using Kessar.Engine;
using Kessar.Server;
using Kessar.Server.World;

namespace Kessar.Tests;

// The displays of the map screen, fed from the model, in the practice server's town.
public sealed class HudTests : SteppedGame
{
    const int Field = 2;

    /// <summary>
    /// xUnit builds a new instance for each test and each row of a theory, so this arrival comes
    /// before every one of them.
    /// </summary>
    public HudTests()
    {
        arrive("Mai");
        Settle();
    }

    // The banner of the arrival keeps the left panel in place.
    void Settle()
    {
        InfoDialog.hide();
        frames(30);
    }

    void Visit(int map)
    {
        travel(map);
        Settle();
    }

    static UIObject Part(string name) => (UIObject)Stage.Canvas.Find(name);

    /// <summary>
    /// Accepts a name that is not on the canvas and counts it as not shown, whereas Fill, Place and
    /// Lines need an existing object. A hidden parent hides the part as well.
    /// </summary>
    static bool IsShown(string name) => Part(name) != null && Part(name).ActiveInTree;

    static float Fill(string name) => ((UIImage)Part(name)).Fill;

    // In design units from the top left.
    static Vector2 Place(string name) =>
        Part(name).WorldPosition / GameMidlet.zoomLevel * new Vector2(1, -1) + new Vector2(GameCanvas.w, GameCanvas.h) / 2;

    static string[] Lines(string name) => [.. Texts(Part(name))];

    /// <summary>
    /// Lists children before the object's own text, so expected texts stand in the order of the
    /// tree. It skips inactive branches and empty texts but does not look at parents above the
    /// start, so a part inside a hidden panel still gives its lines.
    /// </summary>
    static IEnumerable<string> Texts(DisplayObject o) =>
        !o.Active ? [] : o.Children.SelectMany(Texts).Concat(o is UIText { Text: not "" } text ? [text.Text] : []);

    static ItemGame Potion(int level, short icon) => new() { template = new(1, ItemGame.T_HP, 2, "", "", (sbyte)level, icon, 0, false) };

    [Fact]
    public void The_portrait_follows_health_experience_and_armour()
    {
        (Me.HP, Me.maxHP, Me.MP, Me.maxMP) = (50, 200, 0, 0);
        (ManagerDataGame.exps[Me.level], Me.cExpR) = (1000, 459);
        // Health is 50 / 200 = 0.25, and an empty maximum of mana must give 0 instead of a
        // division by zero. Experience is 459 of 1000, which is cut to 45% and not rounded to 46%.
        frames();
        Assert.Equal((0.25f, 0f), (Fill("sprPerHP"), Fill("sprPerMP")));
        Assert.Equal(["50/200", "0/0", " + 45%", "1"], Lines("objBgAvatar"));

        // Lost experience takes the place of the gain: 120 of 1000 gives - 12%. While the armour
        // lasts, its 30/40 replaces the health text and fills its bar to 0.75.
        Me.expDown = 120;
        EffectGame armor = HudSamples.buff(EffectGame.EFF_ARMOR, 60, 30, 40);
        frames();
        Assert.Equal(0.75f, Fill("sprPerArmor"));
        Assert.Equal(["0/0", "30/40", " - 12%", "1"], Lines("objBgAvatar"));

        Me.listEff.Remove(armor);
        // A level without an experience figure must show 0% and not divide by zero.
        ManagerDataGame.exps[Me.level] = 0;
        frames();
        Assert.Equal(["50/200", "0/0", " - 0%", "1"], Lines("objBgAvatar"));
    }

    [Fact]
    public void The_icon_rows_are_staggered_and_can_be_hidden()
    {
        HudSamples.allIcons();
        frames();
        string[] first = ["objShop", "objHuongDan", "objNhom", "objInApp", "objBook", "objBXH"];
        string[] second = ["objNews", "objPk", "objPassPattle", "objSubIcon", "objDaiLy"];
        // Icons stand 30 units apart, and the second row starts 15 further left, half a step, so
        // that its icons lie between those of the first.
        Assert.Equal([-53, -83, -113, -143, -173, -203], Offsets(first));
        Assert.Equal([-68, -98, -128, -158, -188], Offsets(second));
        // Place counts from the left edge and xPK2 from the middle of the screen, so half the
        // width is taken off.
        Assert.Equal(Place("objPk").X - GameCanvas.w / 2f, Map.xPK2, 0.01f);

        Visit(Field);
        Assert.False(IsShown("objShop"));
        // Without the shop the other icons close up: the five that remain take the first five
        // places.
        Assert.Equal([-53, -83, -113, -143, -173], Offsets(first[1..]));
        Assert.Equal([-68, -98, -128, -158, -188], Offsets(second));

        // Folding takes time, so the icons are still there after 3 frames and gone after 50. The
        // second call further down unfolds them again for the next maps.
        Map.setShowMenuTop();
        frames(3);
        Assert.True(IsShown("objNhom"));
        frames(50);
        Assert.False(IsShown("objNhom"));
        Map.setShowMenuTop();

        Visit(MapScr.MAP_ARENA);
        frames(50);
        Assert.False(IsShown("objNhom"));
        Visit(Field);
        frames(50);
        Assert.Equal(Map.yMenu, Place("objNhom").Y, 0.01f);

        static IEnumerable<int> Offsets(string[] icons) => icons.Select(icon => (int)MathF.Round(Place(icon).X) - MapScr.xC - 17);
    }

    // The fighters arrived last, each with a clone, and onlookers reach nobody on the stage.
    [Fact]
    public void Arena_fighters_are_drawn_despite_many_onlookers()
    {
        // Both heights are y values, so the stage lies 72 units above the floor. Inside this
        // method the name Stage means this number, not the engine's class.
        const int Floor = 432, Stage = 360, Onlookers = 22;
        Visit(MapScr.MAP_ARENA);
        Player own = server.Game.Players.Single();
        line.Push(() =>
        {
            for (int i = 0; i < Onlookers; i++) Join("Onlooker" + i, new(100 + 5 * i, Floor), Person.Peaceful);
            Join("<b>An", new(400, Stage), Person.FirstSide).CallClone(600);
            Join("Binh", new(500, Stage), Person.SecondSide).CallClone(600);
        });
        frames(50);
        Char an = Named("<b>An"), binh = Named("Binh");
        Assert.True(an.objSpine.ActiveInTree && binh.objSpine.ActiveInTree && Named("Onlooker0").objSpine.ActiveInTree);
        // The limit on drawn figures must fall on an onlooker. The null-safe access covers a
        // figure that was not even created.
        Assert.NotEqual(true, Named("Onlooker" + (Onlookers - 1)).objSpine?.ActiveInTree);
        Assert.True(an.HP < an.maxHP);
        string[] bars = Lines("battleBars");
        foreach (Char fighter in new[] { an, binh })
        {
            // An's name contains markup, and the bar has to show it in its plain form.
            Assert.Contains(PlainText.Of(fighter.name), bars);
            Assert.Contains($"{fighter.HP}/{fighter.maxHP}", bars);
        }

        float x = Me.x;
        foreach (int pkMode in new[] { Person.Peaceful, Person.FreeForAll })
        {
            // Whether peaceful or free to fight anyone, the hero must neither move nor look for a
            // path towards the fighter he has chosen by hand.
            Me.tPk = (sbyte)pkMode;
            (Me.charFocus, Char.isManualFocus) = (an, true);
            Map.doFire(false);
            frames(50);
            Assert.Equal((x, false), (Me.x, Me.isFindPath));
        }

        Person Join(string name, Place at, int pkMode)
        {
            Actor other = new(server.Game, new(at, 1, 1, 30, pkMode, name));
            // Taken off before the player joins, so the arrival already carries less than full
            // health and the bars have something to show.
            other.Self.Hp -= 10;
            own.Room.Join(other);
            return other;
        }

        // A clone bears its owner's name, so it is filtered out to leave a single match.
        static Char Named(string name) => MapScr.listCharInMap.Single(c => c.name == name && !c.isPhanThan());
    }

    [Fact]
    public void Quest_rows_show_the_next_step_and_make_room_for_buffs()
    {
        (Me.level, Me.pPoint, Char.taskFinishPhu) = (21, 3, -1);
        // The row joins the name at index 1 with the goal at index 2, whose own name is empty, and
        // gives Hunt with 4 of 10.
        Me.taskMaint = new(3, 2, "", "", ["Talk", "Hunt", ""], [-1, -1, 10], 4);
        frames();
        Assert.Equal(["Hunt", " (4/10)"], Lines("createPaintDebugInfo").Where(line => line != Map.getTextTask_2()));
        // The loop only adds missing buffs, so the counts have to rise. The quest row moves from
        // 63 to 77 with the first buff and to 89 with the seventh.
        foreach ((int buffs, int y) in new[] { (0, 63), (1, 77), (7, 89) })
        {
            while (Me.listEff.Count < buffs) HudSamples.buff(20 + Me.listEff.Count, 9);
            frames(30);
            Assert.Equal(y, Place("clickTask1").Y, 0.01f);
        }
        // The three free points are offered at levels 10 and 20 but not at 9.
        foreach ((int level, bool canSpend) in new[] { (9, false), (10, true), (20, true) })
        {
            Me.level = level;
            frames();
            Assert.Equal(canSpend, Lines("createPaintDebugInfo").Contains("+3 " + mText.diemTiemNang));
        }

        TaskOrderGame daily = HudSamples.order("Daily", "Snail", 7, 20), boss = HudSamples.order("Boss", "Tiger", 1, 1);
        frames();
        Assert.Equal(["Daily", mText.giet + " Snail", " (7/20)"], Lines("TaskOrder0"));
        Assert.Equal([boss.name, mText.finish], Lines("TaskOrder1"));
        float yFirst = Place("TaskOrder0").Y;
        // The remaining order has to move up: the same image takes over the name and the height of
        // the first row.
        MapScr.taskOrders.Remove(daily);
        frames();
        Assert.Null(shown("Daily"));
        Assert.Same(boss.imgUI, Part("TaskOrder0"));
        Assert.Equal(yFirst, Place("TaskOrder0").Y);

        Visit(MapScr.MAP_ARENA);
        Assert.False(IsShown("clickTask1") || IsShown("TaskOrder0"));
        Visit(Field);
        Assert.True(IsShown("clickTask1") && IsShown("TaskOrder0"));
    }

    [Fact]
    public void The_quest_row_returns_after_the_first_lesson()
    {
        (GameCanvas.instance.isStartGame, Me.level, Me.pPoint) = (true, 10, 5);
        frames(2);
        Assert.True(GameCanvas.isShowTaskUI);
        Assert.False(IsShown("clickTask1"));
        Assert.Null(shown("+5 " + mText.diemTiemNang));

        GameCanvas.closeTaskUI();
        frames();
        Assert.False(GameCanvas.isShowTaskUI);
        Assert.True(IsShown("clickTask1"));
    }

    [Fact]
    public void A_side_quests_giver_is_named_even_when_absent()
    {
        // Takes a character who has a template but does not stand on this map, so the name can
        // come only from the template.
        short absent = (short)Array.FindIndex(ManagerDataGame.listNpcTemplate, npc => npc != null && MapScr.getNpc(npc.npcTemplateId) == null);
        ManagerDataGame.listTaskPhuTemplate[0] = new() { name = "Errand", map = [1, Field], npc = [absent] };
        (Char.taskFinishPhu, Char.taskPhu, Map.yHandTask) = (0, null, 26);
        frames();
        Assert.Equal(["Errand", mText.Nhan_nv_tai + ManagerDataGame.listNpcTemplate[absent].name], Lines("clickTaskPhu"));

        // Once the quest is accepted, the row names its step and the second map of the template,
        // the Field, instead of the giver.
        Char.taskPhu = new(0, 0, "", "", ["Fish"], [-1], 0);
        frames();
        Assert.Equal(["Fish", LoadMapgame.listNameMap[Field]], Lines("clickTaskPhu"));

        // With -1 there is no side quest left, and the offset set to 26 above must go back to 0.
        Char.taskFinishPhu = -1;
        frames();
        Assert.Equal((false, 0), (IsShown("clickTaskPhu"), Map.yHandTask));
    }

    [Fact]
    public void The_party_has_a_row_for_every_member()
    {
        Me.HP = Me.maxHP / 2;
        foreach (int members in new[] { 4, 8 })
        {
            HudSamples.party(members);
            tap(Part("objParty"));
            frames(50);
            Assert.Equal(members, MapScr.countMember);
            // Up to four members fit without scrolling; with eight the list gets a ScrollView.
            Assert.Equal(members > 4, Part("scrollParty").Get<ScrollView>() != null);
        }
        Assert.False(IsShown("createPaintDebugInfo"));
        UIImage[] bars = [.. Part("partyRow").Parent.Children.Select(row => (UIImage)row.Find("partyHP"))];
        // The first row is the hero's. Halving an odd maximum falls a little short, as 52 / 105 =
        // 0.495, so the fill is rounded to one digit.
        Assert.Equal((0.5f, 1f), (MathF.Round(bars[0].Fill, 1), bars[0].Color.R));
        Assert.Equal((1f, 0.5f), (bars[1].Fill, bars[1].Color.R));

        // The number of members stays the same, so a row has to notice a changed entry and not
        // just a changed count.
        TeamListPopupQor.listParty[1] = new(77, 1, "Newcomer", 5, 1, 0, false);
        frames(4);
        Assert.NotNull(shown("Newcomer"));

        // A folded panel stays folded after a window was open.
        tap(Part("objArrLeft"));
        frames(50);
        GameCanvas.startOKDlg("?");
        frames();
        GameCanvas.endDlg();
        frames();
        Assert.False(IsShown("listParty") || IsShown("createPaintDebugInfo"));
        // Unfolding brings back the tab that was open before, the party and not the quests.
        tap(Part("objArrLeft"));
        Assert.Equal((true, false), (IsShown("listParty"), IsShown("createPaintDebugInfo")));

        TeamListPopupQor.listParty.Clear();
        Map.setOutParty();
        frames(4);
        Assert.Equal((false, true), (IsShown("partyRow"), IsShown("createPaintDebugInfo")));
    }

    [Theory]
    [InlineData("objQuest", "createPaintDebugInfo", false)]
    [InlineData("objParty", "listParty", false)]
    [InlineData("objQuest", "createPaintDebugInfo", true)]
    [InlineData("objParty", "listParty", true)]
    public void A_tab_opens_the_folded_panel_even_after_a_new_login(string tab, string panel, bool isNextLogin)
    {
        tap(Part("objArrLeft"));
        if (isNextLogin)
        {
            GameCanvas.doResetToLoginScr();
            login("Mai");
            until(() => isOnMap(1), "the town");
            Settle();
        }
        HudSamples.party(2);
        frames(50);
        // The panel has to be folded still, after the new login as well, or the tap below would
        // not show that a tab unfolds it.
        Assert.False(IsShown("createPaintDebugInfo") || IsShown("listParty"));

        tap(Part(tab));
        frames(50);
        Assert.Equal((panel == "createPaintDebugInfo", panel == "listParty"), (IsShown("createPaintDebugInfo"), IsShown("listParty")));
        Assert.False(((UIImage)Part("objArrLeft")).Mirrored);
    }

    [Fact]
    public void The_potion_button_shows_the_strongest_potion()
    {
        (Me.ctaskId, Me.level, Me.listItemBag) = (2, 15, [Potion(1, 4400), Potion(10, 4401), Potion(20, 4402)]);
        // Chosen so that after one frame exactly half of the waiting time is left; the 75 frames
        // below cover the rest.
        Me.lastUseHP = now - 1480;
        frames();
        (UIImage icon, UIImage sweep) = ((UIImage)Part("objPotion").Children[0], (UIImage)Part("objPotion").Children[1]);
        // At level 15 the potion of level 20 is out of reach, so the one of level 10 is the
        // strongest that he can use.
        Assert.Same(ManagerImgSmall.getSpr(4401).spr, icon.Sprite);
        Assert.Equal(0.5f, sweep.Fill);
        frames(75);
        Assert.False(sweep.Active);

        Map.doMenu();
        frames(2);
        Assert.False(IsShown("objPotion"));
        GameCanvas.closeMenu();
        frames(2);
        Assert.True(IsShown("objPotion"));
        // A bag with nothing but a potion above the hero's level counts as having none.
        Me.listItemBag = [Potion(20, 4402)];
        frames();
        Assert.False(IsShown("objPotion"));
    }

    [Fact]
    public void The_targets_health_is_updated_under_an_open_menu()
    {
        (Me.ctaskId, Me.level, Me.listItemBag) = (2, 15, [Potion(1, 4400)]);
        Me.charFocus = MapScr.listCharInMap[0];
        frames();
        Map.doMenu();
        Me.charFocus.HP = Me.charFocus.hpNew = Me.charFocus.maxHP / 2;
        frames(2);
        Assert.NotNull(GameCanvas.menu);
        // Halving an odd maximum gives slightly less than 0.5, such as 25 / 51 = 0.49, hence the
        // tolerance.
        Assert.Equal(0.5f, Fill("focusHP"), 0.02);
    }

    [Fact]
    public void A_duels_clock_runs_in_real_time()
    {
        MapScr.timeTiThi = 120;
        // Steps 100 seconds of frames, so exactly 120 - 100 = 20 must be left.
        frames(100 * FRAMES_A_SECOND);
        Assert.Equal(20, MapScr.timeTiThi);
    }

    [Fact]
    public void The_scroll_button_follows_the_bag_and_keeps_the_chosen_kind()
    {
        const int Sealing = 905, Summoning = 906, Cursing = 907;
        Me.listItemBag = Bag(Sealing, Summoning, Cursing);
        Map.useQuyenTruc(Me.listItemBag[1]);
        Assert.Equal("905 906* 907", Offered());

        // The offer follows the order of the bag and names each kind once, so the second 906 is
        // left out. The choice belongs to the kind and not to the slot.
        Me.listItemBag = Bag(Cursing, Summoning, Sealing, Summoning);
        Assert.Equal("907 906* 905", Offered());
        Map.useQuyenTruc(Me.listItemBag[2]);
        // An emptied slot is skipped, and the chosen 905 keeps its mark.
        Me.listItemBag[0] = null;
        Assert.Equal("906 905*", Offered());
        Me.listItemBag = [];
        Assert.Equal("", Offered());
        Assert.False(IsShown("objBgQuyenTruc"));

        static ItemGame[] Bag(params int[] kinds) => [.. kinds.Select((kind, slot) => new ItemGame { template = ManagerDataGame.getItemTemplate(kind), indexUI = slot })];

        // Runs a frame first, then checks that as many scrolls are drawn as the list holds; a
        // missing part counts as 0. The star marks the chosen kind.
        string Offered()
        {
            frames();
            Assert.Equal(Map.listQuyenTrucCur.Count, Part("objBgQuyenTruc")?.Children.Count(o => o.Name == "scroll") ?? 0);
            return string.Join(' ', Map.listQuyenTrucCur.Select(scroll => scroll.template.id + (scroll.template.id == MapScr.quyenTruc.idItemTemplate ? "*" : "")));
        }
    }

    [Fact]
    public void A_battle_bar_shows_the_last_fighter_of_its_side()
    {
        Visit(MapScr.MAP_ARENA);
        Char[] others = [.. MapScr.listCharInMap];
        // Takes everyone off both sides, so the left bar has no fighter and must be empty while
        // the hero alone fills the right one to 10 / 100.
        foreach (Char other in others) other.tPk = Char.T_PK_NORMAL;
        (Me.tPk, Me.HP, Me.maxHP) = (Char.T_PHE_2, 10, 100);
        frames();
        Assert.Equal((0, 0.1f), (Fill("barLeft"), Fill("barRight")));

        (others[0].tPk, others[1].tPk, others[1].HP, others[1].maxHP) = (Char.T_PHE_2, Char.T_PHE_2, 30, 60);
        frames();
        // Three fighters now share the side, and the bar shows the last of them in the list, with
        // 30/60 instead of the hero's 10/100.
        Assert.Equal(["30/60", others[1].getName()], Lines("battleBars"));

        HudSamples.buff(14, 8);
        until(() => shown(mText.batDauSau + "6") != null, "the wait");
        UIText wait = shown(mText.batDauSau + "6");
        // For the last seconds the text shrinks to the bare number, which starts at three times
        // its size and is back to normal 40 frames later.
        until(() => wait.Text == "5", "the last seconds");
        Assert.Equal(3, wait.ScaleX);
        frames(40);
        Assert.Equal(1, wait.ScaleX);

        travel(Field);
        Assert.False(IsShown("battleBars"));
    }

    [Fact]
    public void A_window_hides_the_displays_and_the_dead_keep_only_the_chat()
    {
        HudSamples.allIcons();
        HudSamples.buff(24, 600);
        frames(30);
        string[] displays = ["objBgAvatar", "buffs", "clickTask1", "objQuest", "objNhom", "objArrTop", "objBgZone", "minimap", "objGift", "objAuto", "objMenu"];
        GameCanvas.startOKDlg("?");
        frames();
        Assert.DoesNotContain(displays, IsShown);
        GameCanvas.endDlg();
        frames();
        // All displays are back, and the chat button is missing from the result because it is
        // shown only to the dead.
        Assert.Equal(displays, displays.Append("objChat").Where(IsShown));

        command("/die");
        until(() => Me.statusM == Char.S_DEAD, "death");
        frames();
        Assert.Equal(["objChat"], displays.Append("objChat").Where(IsShown));
    }

    [Theory]
    [InlineData("The gates close at nine.")]
    [InlineData("The gates close at nine, and whoever is still outside then has to walk round the whole lake before he finds a door that is open all night long.")]
    public void No_notice_covers_the_heros_health(string notice)
    {
        Clip portrait = Part("objBgAvatar").ScreenRect;
        PopupTopInfo.addInfo(notice, 150, -1);
        frames();
        // Checks each frame until the notice is gone. Its left edge must stay right of the
        // portrait and not pass the middle of the screen, so a long text has to run inside a
        // clipped area.
        for (; PopupTopInfo.info != null; frames())
        {
            Assert.True(PopupTopInfo.objBg.Clips);
            Assert.InRange(PopupTopInfo.objBg.ScreenRect.X, portrait.X + portrait.Width, Engine.Screen.Width / 2);
        }
    }

    // The banner of the arrival keeps the panel in place.
    [Fact]
    public void A_battles_title_is_hidden_on_the_next_map()
    {
        LoadMapgame.typeMap = LoadMapgame.M_BATTLE;
        frames(5);
        Assert.Contains(mText.TITLE_CT[Char.getCT()], Lines("createPaintDebugInfo"));
        travel(Field);
        // The banner must still be up, which is why travel is used without Settle: the panel is
        // held in place, and the old title would stay in sight if it were not cleared.
        Assert.True(InfoDialog.isShow);
        Assert.DoesNotContain(mText.TITLE_CT[Char.getCT()], Lines("createPaintDebugInfo"));
    }

    [Fact]
    public void The_minimap_shows_the_hero_and_nothing_beyond_the_map()
    {
        Camera camera = GameCanvas.cameraMiniMap;
        foreach (int x in new[] { 30, LoadMapgame.wMapFull / 2, LoadMapgame.wMapFull - 60 })
        {
            Me.arriveAt(x, (int)Me.y);
            frames(200);
            // The view is 70 wide for 42 high. The product comes first, as 70 / 42 alone would be
            // the integer 1.
            float halfWidth = camera.HalfHeight * 70 / 42, left = camera.WorldPosition.X - halfWidth - LoadMapgame.objMap.WorldPosition.X;
            // Turns map units into world units: with a zoom of 2 and 100 pixels per unit, x = 300
            // lies at 6.
            float unit = GameMidlet.zoomLevel / Stage.Camera.PixelsPerUnit;
            Assert.InRange(Me.x * unit, left, left + 2 * halfWidth);
            Assert.InRange(left, -0.01f, LoadMapgame.wMapFull * unit - 2 * halfWidth + 0.01f);
        }
    }

    [Fact]
    public void The_test_view_hides_the_controls_until_it_ends()
    {
        foreach (bool isShown in new[] { false, true })
        {
            Map.setShowUITest(isShown);
            frames(2);
            // The fight button is only made transparent and stays active in the tree, while the
            // other controls are switched off.
            Assert.Equal((isShown, isShown, isShown ? 1f : 0f), (IsShown("minimap"), IsShown("clickTask1"), Map.imgFight.Color.A));
            Assert.True(Map.imgFight.ActiveInTree);
        }
    }

    [Fact]
    public void A_standing_hero_causes_no_new_displays()
    {
        HudSamples.allIcons();
        HudSamples.buff(24, 600);
        HudSamples.order("Daily", "Snail", 7, 20);
        frames(30);
        // Serial grows with each object made, so a fresh one marks the border: whatever has a
        // higher number on the canvas was made while the hero stood still.
        int before = new DisplayObject().Serial;
        frames(300);
        Assert.Empty(All(Stage.Canvas).Where(o => o.Serial > before).Select(o => o.Name));

        static IEnumerable<DisplayObject> All(DisplayObject o) => o.Children.SelectMany(All).Append(o);
    }

    static bool IsSkillShown => ((UIObject)Map.imgFight.Find("sweep")).ActiveInTree;

    [Fact]
    public void Auto_play_that_stands_shows_no_target_out_of_reach()
    {
        Visit(Field);
        command("/freeze 600");
        MonsterGame monster = MapScr.listMob.MinBy(each => each.x);
        // The leftmost monster is 150 units away, so no other is nearer on that side, and the next
        // line keeps auto-play from walking to it.
        Me.placeAt(monster.x - 150, monster.y);
        AutomaticPopupQor.isTheoDuoiMucTieu = false;
        pressAutoPlay();
        int selected = 0;
        for (int i = 0; i < 5 * FRAMES_A_SECOND; i++)
        {
            frames();
            if (Me.target != null) selected++;
            Assert.False(IsShown("focusBar") || MonsterGame.sprLine is { obj.Visible: true });
        }
        // Auto-play must pick a target now and then, or the hidden bar would prove nothing, but it
        // must not hold on to one it cannot reach.
        Assert.InRange(selected, 5, 50);
    }

    // By hand, the hero also turns to loot between two enemies.
    [Theory, InlineData(true), InlineData(false)]
    public void The_fight_button_keeps_its_skill_between_two_enemies(bool isAuto)
    {
        // A gap in the skill's display counts as a flash only if it is shorter than this: after 3
        // hidden frames the return is counted, after 25 it is not.
        const int FLASH = 20;
        Visit(Field);
        command("/level 30");
        if (isAuto) pressAutoPlay();
        (int flashes, int hidden, long exp) = (0, 0, Me.exp);
        for (int i = 0; i < 60 * FRAMES_A_SECOND; i++)
        {
            if (!isAuto && i % 20 == 0) strike(Key.Return);
            frames();
            if (IsSkillShown && hidden is > 0 and < FLASH) flashes++;
            hidden = IsSkillShown ? 0 : hidden + 1;
        }
        // Gained experience shows that the hero really fought during the minute, so zero flashes
        // means something.
        Assert.True(Me.exp > exp);
        Assert.Equal(0, flashes);
    }
}
