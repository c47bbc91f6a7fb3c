using Kessar.Engine;
using Kessar.Server;

namespace Kessar.Tests;

// An operator's server refuses automatic requests: with a text, by silence, or by doing something else.
public sealed class RefusalTests : SteppedGame
{
    const int Town = 1, Field = 2, Lake = 3, SnowTown = 72, Minutes = 10;
    const int Food = 23, Pill = 275, Potion = 13, Charm = 725;

    // The most seconds until the next attempt and its result.
    const int LongestPause = 50;

    sealed record Wish(Command Request, int MostAMinute, Action Begin, Func<bool> IsGranted);

    readonly Dictionary<string, Wish> wishes;
    long exp;

    public RefusalTests() => wishes = new()
    {
        ["food"] = new(MainCommand.UseItem, 4, () => use(Food, () => AutomaticPopupQor.isDungTA = true), () => Me.listEff.Count > 0),
        ["a pill"] = new(MainCommand.UseItem, 4, () => use(Pill, () => AutomaticPopupQor.isDungDang = true), () => Me.listEff.Count > 0),
        ["a potion"] = new(MainCommand.UseItem, 4, () => use(Potion, () => (Char.isAHP, Me.HP, player.Self.Hp) = (true, 1, 1)), () => Me.HP > 1),
        ["what monsters drop"] = new(MainCommand.PickUp, 90, () => hunt(Field), () => MapScr.listItemMap.Exists(item => item.isMePick)),
        ["a victory"] = new(MainCommand.AttackMonsters, 70, () => hunt(Field), () => Me.exp > exp),
        ["the return to town"] = new(MainCommand.ReturnToTown, 4, () => die(revivals: 0), () => Me.isAlive),
        ["a revival"] = new(MainCommand.ReviveHere, 4, () => die(revivals: 3), () => Me.isAlive && AutomaticPopupQor.numberHoiSinh == 2),
        ["the login after a lost line"] = new(LoginCommand.Login, 6, loseLineInPlay, () => isOnMap(Field)),
        ["the exit of a journey"] = new(MainCommand.TakeExit, 4, travelToTheLake, () => isOnMap(Field)),
        ["the exit on a quest's way"] = new(MainCommand.TakeExit, 4, followQuestToTown, () => isOnMap(Town)),
        ["the exit on the way back"] = new(MainCommand.TakeExit, 4, startWayBackToTheField, () => isOnMap(Field) && AutomaticPopupQor.isAuto),
    };

    Player player => server.Game.Players.Single();

    void comeAsVeteran()
    {
        arrive("Mai");
        command("/level 40");
    }

    void emptyBag()
    {
        Array.Clear(Me.listItemBag);
        Array.Clear(player.Self.Bag);
    }

    void use(int item, Action begin)
    {
        comeAsVeteran();
        command($"/item {item} 5");
        begin();
    }

    void hunt(int map)
    {
        comeAsVeteran();
        travel(map);
        startAutoPlay();
    }

    void startAutoPlay()
    {
        exp = Me.exp;
        pressAutoPlay();
    }

    void die(sbyte revivals)
    {
        hunt(Field);
        command("/money");
        (AutomaticPopupQor.numberHoiSinh, AutomaticPopupQor.isGoBack) = (revivals, revivals == 0);
        command("/die");
    }

    void loseLineInPlay()
    {
        hunt(Field);
        Service.gI().chat("/drop");
        until(() => GameCanvas.currentScr is ServerSelectScr, "the login screen");
        awaitServers();
    }

    // The list of servers arrives in real time.
    void awaitServers()
    {
        for (; ServerSelectScr.listCmd == null; frames()) Thread.Sleep(1);
    }

    void travelToTheLake()
    {
        comeAsVeteran();
        emptyBag();
        setOut(Lake);
    }

    void followQuestToTown()
    {
        comeAsVeteran();
        emptyBag();
        travel(Field);
        Map.clickTask(MapScr.SIDE_ROW, null);
    }

    void startWayBackToTheField()
    {
        hunt(Field);
        emptyBag();
        command("/die");
        within(30, () => isOnMap(Town), "the town");
    }

    void refuse(Command request, string how, Action<Player> otherwise)
    {
        Refusals refusals = server.Game.Refusals;
        if (how == "words") refusals.InWords(request);
        else if (how == "silence") refusals.BySilence(request);
        else if (how == "a dialog") refusals.Otherwise(request, player => player.Client.Tell(Notices.NothingHappens));
        else refusals.Otherwise(request, otherwise);
    }

    static void putBack(Player player)
    {
        const int Steps = 60;
        int middle = player.Room.Map.Width * LoadMapgame.size / 2;
        player.Self.X += Math.Sign(middle - player.Self.X) * Steps;
        player.Send(MainCommand.ResetPosition, w => w.Short(player.Self.X).Short(player.Self.Y));
    }

    [Theory]
    [InlineData("food", "words")]
    [InlineData("a pill", "silence")]
    [InlineData("a potion", "words")]
    [InlineData("what monsters drop", "words")]
    [InlineData("a victory", "silence")]
    [InlineData("the return to town", "silence")]
    [InlineData("a revival", "words")]
    [InlineData("the login after a lost line", "words")]
    [InlineData("the exit of a journey", "words")]
    [InlineData("the exit of a journey", "otherwise")]
    [InlineData("the exit on a quest's way", "otherwise")]
    [InlineData("the exit on the way back", "silence")]
    public void Refused_requests_are_repeated_until_they_succeed(string what, string how)
    {
        Wish wish = wishes[what];
        wish.Begin();
        refuse(wish.Request, how, putBack);

        int requests = 0;
        (sbyte group, sbyte number) = (wish.Request.Group, wish.Request.Number);
        line.OnSend += m => requests += m.kind == (group == 0 ? (number, 0) : (group, number)) ? 1 : 0;
        for (int minute = 0; minute < Minutes; minute++)
        {
            requests = 0;
            frames(60 * FRAMES_A_SECOND);
            Assert.InRange(requests, 1, wish.MostAMinute);
        }
        server.Game.Refusals.End(wish.Request);
        within(LongestPause, wish.IsGranted, what);
    }

    // A server that has just been started may lose a connection before it has sent the map.
    [Fact]
    public void The_way_back_survives_further_lost_connections()
    {
        loseLineInPlay();
        RmsQor.deleteAll("saveDataMap");
        int lines = 0;
        refuse(ServiceCommand.MapTiles, "otherwise", player =>
        {
            lines++;
            player.Client.Close();
        });
        for (int i = 1; i <= 3; i++)
        {
            awaitServers();
            within(LongestPause, () => lines == i, "the next attempt");
        }
        server.Game.Refusals.End(ServiceCommand.MapTiles);
        awaitServers();
        within(LongestPause, () => isOnMap(Field), "the map");
        exp = Me.exp;
        within(60, () => Me.exp > exp, "a victory");
    }

    [Fact]
    public void After_a_reconnection_the_player_can_leave_the_game()
    {
        loseLineInPlay();
        within(LongestPause, () => isOnMap(Field), "the map");
        Map.doOutGame();
        within(1, () => GameCanvas.currentScr is ServerSelectScr, "the login screen");
        awaitServers();
        frames(LongestPause * FRAMES_A_SECOND);
        Assert.IsType<ServerSelectScr>(GameCanvas.currentScr);
    }

    [Fact]
    public void Auto_play_drinks_and_loots_despite_rare_ping_answers()
    {
        const int Presses = 20;
        hunt(Field);
        command($"/item {Potion} {2 * Presses}");
        line.PingPause = 5000;
        List<sbyte> sent = [];
        line.OnSend += m => sent.Add(m.command);
        for (int i = 0; i < Presses; i++)
        {
            line.Push(() => player.Self.Hp = Me.maxHP / 2);
            Me.HP = Me.maxHP / 2;
            Map.doUseHP(false);
            frames(3 * FRAMES_A_SECOND);
        }
        Assert.Equal(Presses, sent.Count(command => command == CmdMsg.ITEM_USE));
        Assert.Contains(CmdMsg.MY_PICK_ITEM_MAP, sent);
        Assert.InRange(sent.Count(command => command == CmdMsg.PING), 10, 12);
    }

    // Several requests may be sent before the first has its answer.
    [Fact]
    public void Only_a_refusal_lengthens_the_next_pause()
    {
        arrive("Mai");
        foreach (int pause in new[] { 5, 10, 20, 30, 30 })
        {
            for (int i = 0; i < 4; i++) Attempts.begin(Charm, static () => false);
            frames((pause - 1) * FRAMES_A_SECOND);
            Assert.True(Attempts.isToWait(Charm), $"{pause} s");
            frames(2 * FRAMES_A_SECOND);
            Assert.False(Attempts.isToWait(Charm), $"{pause} s");
        }
    }

    void drop(params int[] things) => line.Push(() =>
    {
        foreach (int thing in things) player.Room.Drop(new() { Template = thing }, player.Self.X + 20, player.Self.Y);
    });

    // The map has its own items farther away.
    static ItemInMapObj lying(int thing) =>
        MapScr.listItemMap.Find(item => item.template.id == thing && !item.isMePick && Math.Abs(item.x - Me.x) < LoadMapgame.size);

    [Fact]
    public void A_full_bag_takes_only_items_that_need_no_slot()
    {
        const int Sword = 95, Silver = 12;
        arrive("Mai");
        command($"/item {Potion}");
        while (MapScr.roomInBag() > 1) command($"/item {Sword}");
        int requests = 0;
        line.OnSend += m => requests += m.command == CmdMsg.MY_PICK_ITEM_MAP ? 1 : 0;

        // Both swords are requested before the client knows that there is room for one.
        drop(Sword, Sword, Potion, Silver);
        frames(5 * FRAMES_A_SECOND);
        drop(Sword);
        frames(5 * FRAMES_A_SECOND);
        Assert.Equal((4, true, null, null), (requests, MapScr.isBagFull(), lying(Potion), lying(Silver)));

        Service.gI().throwItem(Me.getItemHanhTrang(Sword).indexUI, 1);
        within(2, () => requests == 6 && MapScr.isBagFull(), "the next sword");
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Refused_loot_is_requested_again_after_a_pause(bool isByKey)
    {
        arrive("Mai");
        refuse(MainCommand.PickUp, "words", null);
        drop(Potion);
        frames(2 * FRAMES_A_SECOND);
        server.Game.Refusals.End(MainCommand.PickUp);
        drop(Food);
        within(2, () => lying(Food) == null, "other loot");
        ItemInMapObj refused = lying(Potion);
        Assert.NotNull(refused);

        if (isByKey)
        {
            (Me.itemFocus, Char.isManualFocus) = (refused, true);
            strike(Key.Return);
        }
        within(isByKey ? 1 : 5, () => refused.isMePick, "the refused loot");
    }

    [Fact]
    public void Loot_reserved_for_others_does_not_block_attacks()
    {
        arrive("Mai");
        travel(Field);
        refuse(MainCommand.PickUp, "words", null);
        MonsterGame monster = MapScr.listMob.First(m => m.isAlive && !m.isFlying);
        Me.placeAt(monster.x - 30, monster.y);
        Me.sendMove(true);
        drop(Potion);
        int attacks = 0;
        line.OnSend += m => attacks += m.command == CmdMsg.PLAYER_ATTACK_NPC ? 1 : 0;
        for (int tap = 0; tap < 12; tap++)
        {
            strike(Key.Return);
            frames(FRAMES_A_SECOND / 4);
        }
        Assert.InRange(attacks, 2, 12);
    }

    [Fact]
    public void A_refused_bounty_is_handed_in_once_for_each_click()
    {
        arrive("Mai");
        line.Push(() =>
        {
            player.Self.Tasks[Daily.Boss] = new(Monster: 1, Field, Goal: 1) { Count = 1 };
            Daily.SendAll(player);
        });
        refuse(MainCommand.ChooseFromMenu, "silence", null);
        int requests = 0;
        line.OnSend += m => requests += m.command == CmdMsg.MENU ? 1 : 0;
        for (int clicks = 1; clicks <= 2; clicks++)
        {
            Map.clickTask(MapScr.FIRST_ORDER_ROW, MapScr.taskOrders.Single());
            frames(60 * FRAMES_A_SECOND);
            Assert.Equal(clicks, requests);
        }
        server.Game.Refusals.End(MainCommand.ChooseFromMenu);
        Map.clickTask(MapScr.FIRST_ORDER_ROW, MapScr.taskOrders.Single());
        within(5, () => MapScr.taskOrders.Count == 0, "the reward");
    }

    [Theory, InlineData("words"), InlineData("silence")]
    public void A_hero_at_a_closed_exit_can_still_act_and_leave(string how)
    {
        arrive("Mai");
        Me.placeAt(LoadMapgame.wMapFull - 100, Me.y);
        Me.sendMove(true);
        refuse(MainCommand.TakeExit, how, null);
        Input.Press(Key.RightArrow, true);
        within(5, () => Char.ischangingMap, "the exit");
        for (int i = 0; i < 10 * FRAMES_A_SECOND; i++)
        {
            frames();
            Assert.True(Map.objBg.Active && Map.isShowUI, "the displays flash");
        }
        Input.Press(Key.RightArrow, false);

        strike(Key.F1);
        Assert.IsType<BagPopupQor>(GameCanvas.currentPop);
        strike(Key.Escape);
        float x = Me.x;
        Input.Press(Key.LeftArrow, true);
        within(5, () => Me.x < x - 100, "the way out");
        Input.Press(Key.LeftArrow, false);

        server.Game.Refusals.End(MainCommand.TakeExit);
        Input.Press(Key.RightArrow, true);
        within(5, () => isOnMap(Field), "the next map");
        Input.Press(Key.RightArrow, false);
    }

    [Theory, InlineData("words"), InlineData("a dialog"), InlineData("silence"), InlineData("otherwise")]
    public void Auto_play_continues_in_the_zone_that_the_server_grants(string how)
    {
        const int Own = 2, Other = 4;
        comeAsVeteran();
        travel(Field);
        Service.gI().requestChangeZone(Own, 0);
        within(5, () => LoadMapgame.zoneID == Own && isOnMap(Field), "the zone");
        startAutoPlay();
        int requests = 0;
        line.OnSend += m => requests += m.command == CmdMsg.ZONE_CHANGE ? 1 : 0;
        refuse(MainCommand.ChangeZone, how, player => player.GoTo(player.Room.Map, player.Room.Map.Start, Other));
        command("/die");
        within(30, () => isOnMap(Town), "the town");
        within(60, () => isOnMap(Field) && AutomaticPopupQor.isAuto, "the auto-play map");
        exp = Me.exp;
        frames(60 * FRAMES_A_SECOND);
        Assert.Equal((1, how == "otherwise" ? Other : 0, true), (requests, LoadMapgame.zoneID, Me.exp > exp));
    }

    [Theory]
    [InlineData("a journey", "words")]
    [InlineData("a journey", "otherwise")]
    [InlineData("the way back", "silence")]
    [InlineData("the way back", "otherwise")]
    public void After_a_charm_without_effect_the_hero_walks(string way, string how)
    {
        comeAsVeteran();
        emptyBag();
        command($"/item {Charm} 5");
        int requests = 0;
        line.OnSend += m => requests += m.command == CmdMsg.ITEM_CHANGEMAP ? 1 : 0;
        refuse(MainCommand.UseTravelScroll, how, player => player.GoTo(player.Game.World.Maps[SnowTown]));
        if (way == "a journey") setOut(Lake);
        else
        {
            travel(Lake);
            startAutoPlay();
            command("/die");
            within(30, () => !isOnMap(Lake), "the town");
        }
        within(120, () => isOnMap(Lake), "the lake");
        Assert.Equal(1, requests);
    }
}
