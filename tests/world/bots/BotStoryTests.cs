using System.Diagnostics;

namespace Kessar.Tests;

/// Bots with the practice server, on the test's clock.
public class BotStoryTests : SteppedGame
{
    const int Bots = 4, LastQuest = 10, Minute = 60 * 50;

    /// The server has its turn at least so often, in steps.
    const int LongestTurn = 250;

    readonly HashSet<Session_Test> known = [], asking = [];
    int pingsUnderWay, stepsOwed;

    static IEnumerable<ControllerTestGame> Crowd => MainTest.sessionTest.Select(session => session.messageHandler);

    public override void Dispose()
    {
        MainTest.sessionTest.ForEach(session => session.close());
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    [Fact]
    public void Bots_finish_the_first_quests_and_leave_the_tester_alone()
    {
        arrive("Mai", language: mText.L_EN);
        command("/quest 2");
        frames(100);
        string before = Tester();
        object[] tables = Tables();
        List<sbyte> requests = [];
        line.OnSend = request => requests.Add(request.command);

        Map.chatFromMe("checkccu" + Bots, mText.PUBLICCHAT[0]);
        int step = 0;
        for (; MainTest.countPlayer < Bots || Crowd.Any(bot => bot.p.ctaskId <= LastQuest); step++)
        {
            if (step == 180 * Minute) Assert.Fail(string.Join('\n', Crowd.Select(Whereabouts)));
            Step();
        }
        frames(TURN * 2);

        Assert.Equal(Bots, ControllerTestGame.countName);
        Assert.Equal(Bots, Crowd.Select(bot => bot.zoneID).Distinct().Count());
        Assert.All(Crowd, bot => Assert.Equal(server.Game.FindPlayer(bot.p.name).Self.Exp, bot.p.exp));
        Assert.Equal(before, Tester());
        Assert.Equal(tables, Tables(), ReferenceEqualityComparer.Instance);
        Assert.DoesNotContain(requests, command => command is not (CmdMsg.PING or CmdMsg.SPEED_CLIENT or CmdMsg.CMD_INGAME));
        Assert.True(Session_ME.gI().isConnected() && isOnMap(1) && !GameCanvas.isDisconnected);
    }

    static string Tester() => string.Join('\n',
        (Me.name, Me.x, Me.y, Me.HP, Me.MP, Me.exp, Me.level, Me.xu, Me.yen, Me.ctaskId, Me.taskMaint?.index, Me.statusM),
        string.Join(' ', Me.listItemBag.Concat(Me.listItemBody).Select(item => (item?.template.id, item?.quantity))),
        (LoadMapgame.mapID, LoadMapgame.wMap, LoadMapgame.vLink.Count, MapScr.listNpc.Count, MapScr.listMob.Count, MapScr.listItemMap.Count),
        (GameCanvas.currentPop, GameCanvas.menu));

    static object[] Tables() => [ManagerDataGame.listClasss, ManagerDataGame.listMonsterTemplate, ManagerDataGame.getItemTemplate(13), LoadMapgame.types];

    static string Whereabouts(ControllerTestGame bot) =>
        $"class {bot.p.classId}, quest {bot.p.ctaskId}.{bot.p.taskMaint?.index}: state {bot.p.statusM} on map {bot.mapID} at {bot.p.x / 24:0.0}, {bot.p.y / 24 - 1:0.0}"
        + $" for {bot.xToFindPath}, {bot.yToFindPath}";

    /// A step of the driver alone: hours of whole frames would take too long.
    void Step()
    {
        now += 20;
        GameCanvas.gameTick++;
        MainTest.updateSessionTest();
        if (known.Count < MainTest.sessionTest.Count) Welcome(MainTest.sessionTest[^1]);

        if (++stepsOwed == LongestTurn)
        {
            server.Advance(stepsOwed * 0.02);
            stepsOwed = 0;
            frames(TURN);
            asking.UnionWith(known);
        }
        while (asking.Count > 0) Exchange();
    }

    void Welcome(Session_Test session)
    {
        known.Add(session);
        session.onTraffic = message =>
        {
            bool isRequest = message.writer() != null;
            if (!isRequest && message.command == CmdMsg.PING) pingsUnderWay--;
            if (isRequest && message.command is not (CmdMsg.PING or CmdMsg.PLAYER_MOVE or CmdMsg.CMD_LOGIN)) asking.Add(session);
        };
        Await(() => session.messageHandler.p.name != null, [session]);
    }

    /// The answers to all that the bots have asked: a ping behind their requests tells when they are there.
    void Exchange()
    {
        Session_Test[] sessions = [.. asking];
        asking.Clear();
        pingsUnderWay = sessions.Length;
        foreach (Session_Test session in sessions) session.sendMessage(new(CmdMsg.PING));
        Await(() => pingsUnderWay == 0, sessions);
    }

    static void Await(Func<bool> isDone, Session_Test[] sessions)
    {
        Stopwatch waited = Stopwatch.StartNew();
        for (SpinWait spin = new(); !isDone(); spin.SpinOnce(sleep1Threshold: 200))
        {
            Assert.True(waited.Elapsed.TotalSeconds < 60, "the server's turn");
            foreach (Session_Test session in sessions) session.update();
        }
    }
}
