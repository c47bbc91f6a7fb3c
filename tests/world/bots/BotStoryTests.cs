using Kessar.Server;

namespace Kessar.Tests;

// Bots with the practice server, on the test's clock and in turns: every run is the same.
public class BotStoryTests : SteppedGame
{
    const int Bots = 4, Minute = 60 * 50, LongestStory = 180 * Minute, Afterwards = 30 * Minute;

    // Whoever has stood in no more columns than these did not walk.
    const int FewPlaces = 10;

    // The server has its turn at least so often, in steps.
    const int LongestTurn = 250;

    readonly List<LockstepBot> lines = [];
    int step;

    static IEnumerable<ControllerTestGame> Crowd => MainTest.sessionTest.Select(session => session.messageHandler);

    public override void Dispose()
    {
        MainTest.sessionTest.ForEach(session => session.close());
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    [Fact]
    public void Bots_finish_the_story_play_on_and_leave_the_tester_alone()
    {
        arrive("Mai", language: mText.L_EN);
        command("/quest 2");
        frames(100);
        string before = Tester();
        object[] tables = Tables();
        List<sbyte> requests = [];
        line.OnSend = request => requests.Add(request.command);

        (MainTest.newSession, GameCanvas.gameTick) = (() => new LockstepBot(), 0);
        Map.chatFromMe("checkccu" + Bots, ChatManagerQor.gI().chatTabs[ChatManagerQor.TAB_PUBLIC]);
        int story = server.Game.World.Quests.Length;
        while (MainTest.countPlayer < Bots || Crowd.Any(bot => bot.p.ctaskId < story))
        {
            if (step == LongestStory) Assert.Fail(string.Join('\n', Crowd.Select(Whereabouts)));
            Step();
        }
        // It went on although the gifts had filled their bags.
        Assert.All(Crowd, bot => Assert.DoesNotContain(null, bot.p.listItemBag));
        PlayOn();
        frames(TURN * 2);

        Assert.Equal(Bots, ControllerTestGame.countName);
        Assert.Equal(Bots, Crowd.Select(bot => bot.zoneID).Distinct().Count());
        Assert.All(Crowd, bot => Assert.Equal(Self(bot).Exp, bot.p.exp));
        Assert.Equal(before, Tester());
        Assert.Equal(tables, Tables(), ReferenceEqualityComparer.Instance);
        Assert.DoesNotContain(requests, command => command is not (CmdMsg.PING or CmdMsg.SPEED_CLIENT or CmdMsg.CMD_INGAME));
        Assert.True(Session_ME.gI().isConnected() && isOnMap(1) && !GameCanvas.isDisconnected);
    }

    // Everybody still walks and wins fights.
    void PlayOn()
    {
        Dictionary<ControllerTestGame, int> kills = Crowd.ToDictionary(bot => bot, bot => Self(bot).Kills);
        HashSet<(ControllerTestGame Bot, int Map, int Column)> places = [];
        for (int end = step + Afterwards; step < end; Step())
            foreach (ControllerTestGame bot in Crowd) places.Add((bot, Self(bot).Map, Self(bot).X / ControllerTestGame.size));

        Assert.All(Crowd, bot =>
        {
            bool hasWalked = places.Count(place => place.Bot == bot) > FewPlaces;
            Assert.True(hasWalked && Self(bot).Kills > kills[bot], Whereabouts(bot));
        });
    }

    Character Self(ControllerTestGame bot) => server.Game.FindPlayer(bot.p.name).Self;

    static string Tester() => string.Join('\n',
        (Me.name, Me.x, Me.y, Me.HP, Me.MP, Me.exp, Me.level, Me.xu, Me.yen, Me.ctaskId, Me.taskMaint?.index, Me.statusM),
        string.Join(' ', Me.listItemBag.Concat(Me.listItemBody).Select(item => (item?.template.id, item?.quantity))),
        (LoadMapgame.mapID, LoadMapgame.wMap, LoadMapgame.vLink.Count, MapScr.listNpc.Count, MapScr.listMob.Count, MapScr.listItemMap.Count),
        (GameCanvas.currentPop, GameCanvas.menu));

    static object[] Tables() => [ManagerDataGame.listClasss, ManagerDataGame.listMonsterTemplate, ManagerDataGame.getItemTemplate(13), LoadMapgame.types];

    static string Whereabouts(ControllerTestGame bot) =>
        $"class {bot.p.classId}, quest {bot.p.ctaskId}.{bot.p.taskMaint?.index}: state {bot.p.statusM} on map {bot.mapID} at {bot.p.x / 24:0.0}, {bot.p.y / 24 - 1:0.0}"
        + $" for {bot.xToFindPath}, {bot.yToFindPath}";

    // A step of the driver alone: hours of whole frames would take too long.
    void Step()
    {
        now += 20;
        GameCanvas.gameTick++;
        MainTest.updateSessionTest();
        if (lines.Count < MainTest.sessionTest.Count) Welcome((LockstepBot)MainTest.sessionTest[^1]);

        if (step % LongestTurn == 0)
        {
            server.Advance(LongestTurn * 0.02);
            frames(TURN);
            lines.ForEach(bot => bot.Exchange());

            // The tester's frames draw from the same source, as often as his pictures happen to need.
            Util.r = new(step);
        }
        foreach (LockstepBot bot in lines)
            while (bot.IsAsking) bot.Exchange();
        step++;
    }

    void Welcome(LockstepBot bot)
    {
        bot.AwaitLogin();
        lines.Add(bot);
    }
}
