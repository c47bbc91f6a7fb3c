/*
 * Runs four bots through all quests beside an idle tester, then checks that they still walk and
 * fight and have left the tester's state untouched. Snapshots of the tester and of shared tables
 * are taken before the bots are called and compared after the extra play. CrowdGame.Step drives
 * both phases, and its step count limits them.
 */
namespace Kessar.Tests;

public class BotStoryTests : CrowdGame
{
    /// <summary>
    /// In steps of 20 ms: 540,000 for the story, 90,000 for the play after it.
    /// </summary>
    const int Bots = 4, LongestStory = 180 * Minute, Afterwards = 30 * Minute;

    // A bot that has stood in no more columns than these did not walk.
    const int FewPlaces = 10;

    [Fact]
    public void Bots_finish_the_story_play_on_and_leave_the_tester_alone()
    {
        arrive("Mai", language: mText.L_EN);
        command("/quest 2");
        frames(100);
        string before = Tester();
        object[] tables = Tables();
        List<sbyte> requests = [];
        // Hooked after the tester's own setup, so that only what goes out from here on is judged.
        line.OnSend = request => requests.Add(request.command);

        CallBots(Bots);
        int story = server.Game.World.Quests.Length;
        // Crowd.Any is false while no bot has a session; without the count the loop would end at
        // once.
        while (MainTest.countPlayer < Bots || Crowd.Any(bot => bot.p.ctaskId < story))
        {
            if (steps == LongestStory) Assert.Fail(string.Join('\n', Crowd.Select(Whereabouts)));
            Step();
        }
        // The quests continued although their gifts had filled the bags.
        Assert.All(Crowd, bot => Assert.DoesNotContain(null, bot.p.listItemBag));
        PlayOn();
        frames(TURN * 2);

        Assert.Equal(Bots, ControllerTestGame.countName);
        Assert.Equal(Bots, Crowd.Select(bot => bot.zoneID).Distinct().Count());
        Assert.All(Crowd, bot => Assert.Equal(Self(bot).Exp, bot.p.exp));
        Assert.Equal(before, Tester());
        // Compares the elements by identity: a table loaded again fails even with equal contents.
        Assert.Equal(tables, Tables(), ReferenceEqualityComparer.Instance);
        Assert.DoesNotContain(requests, command => command is not (CmdMsg.PING or CmdMsg.SPEED_CLIENT or CmdMsg.CMD_INGAME));
        Assert.True(Session_ME.gI().isConnected() && isOnMap(1) && !GameCanvas.isDisconnected);
    }

    // Every bot still walks and wins fights.
    void PlayOn()
    {
        Dictionary<ControllerTestGame, int> kills = Crowd.ToDictionary(bot => bot, bot => Self(bot).Kills);
        HashSet<(ControllerTestGame Bot, int Map, int Column)> places = [];
        for (int end = steps + Afterwards; steps < end; Step())
            foreach (ControllerTestGame bot in Crowd) places.Add((bot, Self(bot).Map, Self(bot).X / ControllerTestGame.size));

        Assert.All(Crowd, bot =>
        {
            // The set holds a column once per bot and map, so pacing between two columns counts as
            // 2, not the 11 needed.
            bool hasWalked = places.Count(place => place.Bot == bot) > FewPlaces;
            Assert.True(hasWalked && Self(bot).Kills > kills[bot], Whereabouts(bot));
        });
    }

    static string Tester() => string.Join('\n',
        (Me.name, Me.x, Me.y, Me.HP, Me.MP, Me.exp, Me.level, Me.xu, Me.yen, Me.ctaskId, Me.taskMaint?.index, Me.statusM),
        string.Join(' ', Me.listItemBag.Concat(Me.listItemBody).Select(item => (item?.template.id, item?.quantity))),
        (LoadMapgame.mapID, LoadMapgame.wMap, LoadMapgame.vLink.Count, MapScr.listNpc.Count, MapScr.listMob.Count, MapScr.listItemMap.Count),
        (GameCanvas.currentPop, GameCanvas.menu));

    static object[] Tables() => [ManagerDataGame.listClasss, ManagerDataGame.listMonsterTemplate, ManagerDataGame.getItemTemplate(13), LoadMapgame.types];
}
