/*
 * Checks that bots keep moving or fighting without flooding the server, and that they leave a
 * server when the tester does. The first test steps through StepAmongPlayers, which clears the bot
 * flag and logs each session's requests; Live empties those logs, gathers a minute and judges each
 * bot by its requests and places. The second uses plain steps and counts players on both servers.
 */
using Kessar.Server;

namespace Kessar.Tests;

// On an operator's server, which treats every client as a player.
public class BotsAmongPlayersTests : CrowdGame
{
    const int Bots = 10, MostRequests = 40;

    readonly Dictionary<Session_Test, List<sbyte>> requests = [];

    [Theory]
    [InlineData(0, false)]
    [InlineData(20, false)]
    [InlineData(0, true)]
    public void Bots_keep_a_players_pace_for_long_and_after_a_death(double secondsToAnswer, bool areExitsClosed)
    {
        const int Before = 10, Observed = 5;
        arrive("Mai", language: mText.L_EN);
        foreach (Command talk in (Command[])[MainCommand.TalkToNpc, MainCommand.ChooseFromMenu, MainCommand.TakeQuest])
            if (secondsToAnswer > 0) server.Game.Refusals.Late(talk, secondsToAnswer);
        if (areExitsClosed) server.Game.Refusals.InWords(MainCommand.TakeExit);
        CallBots(Bots);
        for (int i = 0; i < Before * Minute; i++) StepAmongPlayers();
        Assert.Equal(Bots, ControllerTestGame.countName);

        server.Game.Thread.Post(() => server.Game.Players.Where(player => player.Name != "Mai").ToList().ForEach(bot => bot.Die()));
        // Each of the five minutes has to pass by itself, so walking in one does not excuse a bot
        // stuck in another.
        for (int minute = 0; minute < Observed; minute++) Assert.All(Live(), bot => Assert.True(bot.IsAtPace, bot.Life));
    }

    // Returns what each bot does within a minute.
    List<(bool IsAtPace, string Life)> Live()
    {
        HashSet<(ControllerTestGame Bot, int Map, int Column)> places = [];
        foreach (List<sbyte> sent in requests.Values) sent.Clear();
        for (int i = 0; i < Minute; i++)
        {
            StepAmongPlayers();
            foreach (ControllerTestGame bot in Crowd) places.Add((bot, bot.mapID, (int)bot.p.x / ControllerTestGame.size));
        }
        return [.. MainTest.sessionTest.Select(session =>
        {
            ControllerTestGame bot = session.messageHandler;
            List<sbyte> sent = requests[session];
            // A bot may fight from one column: only a single place without any attack in 3,000
            // steps counts as standing still.
            bool standsStill = places.Count(place => place.Bot == bot) == 1 && !sent.Contains(CmdMsg.PLAYER_ATTACK_NPC);
            return (!standsStill && sent.Count <= MostRequests, $"{Whereabouts(bot)}: {string.Join(' ', sent)}");
        })];
    }

    void StepAmongPlayers()
    {
        Step();
        // Repeated on each step to cover bots that join later.
        foreach (Player player in server.Game.Players) player.Client.IsBot = false;
        // TryAdd succeeds once per session, so the handler is set only when a session first
        // appears.
        foreach (Session_Test session in MainTest.sessionTest.Where(session => requests.TryAdd(session, [])))
            session.onTraffic = message =>
            {
                // Pings come from LockstepBot.Exchange, at least 12 a minute at one per 250 steps,
                // and would use up the limit of 40.
                bool isRequest = message.writer() != null && message.command != CmdMsg.PING;
                if (isRequest) requests[session].Add(message.command);
            };
    }

    [Fact]
    public void Bots_leave_when_the_tester_plays_on_another_server()
    {
        using PracticeServer next = new(new());
        arrive("Mai");
        CallBots(3);
        Play();
        Assert.Equal((4, 3), (server.Game.Players.Count(), MainTest.countPlayer));

        Net.servers = () => next.ListAddress;
        GameCanvas.doResetToLoginScr();
        login("Mai", next.Port);
        until(() => GameCanvas.currentScr is CreatePlayerScr, "the creation screen");
        Service.gI().createChar("Mai", 1, 1, 1);
        until(() => isOnMap(1), "the town");
        Play();
        Assert.Equal((0, 1), (MainTest.countPlayer, next.Game.Clients.Count));
        // Waits in real time, at most 60 s, as no step runs meanwhile.
        Assert.True(SpinWait.SpinUntil(() => server.Game.Clients.Count == 0, 60_000));

        CallBots(2);
        Play();
        Assert.Equal((2, 3), (MainTest.countPlayer, next.Game.Players.Count()));

        void Play()
        {
            for (int i = 0; i < Minute / 2; i++) Step();
        }
    }
}
