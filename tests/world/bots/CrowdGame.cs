using Kessar.Server;

namespace Kessar.Tests;

/// <summary>A tester and several bots with the practice server, on the test's clock and in turns: every run is the same.</summary>
public abstract class CrowdGame : SteppedGame
{
    protected const int Minute = 60 * 50;

    // The server has its turn at least so often, in steps.
    const int LongestTurn = 250;

    readonly HashSet<LockstepBot> loggedIn = [];

    static IEnumerable<LockstepBot> Lines => MainTest.sessionTest.Cast<LockstepBot>();

    /// <summary>Steps of the driver so far.</summary>
    protected int steps { get; private set; }

    protected static IEnumerable<ControllerTestGame> Crowd => MainTest.sessionTest.Select(session => session.messageHandler);

    public override void Dispose()
    {
        MainTest.sessionTest.ForEach(session => session.close());
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static void CallBots(int count)
    {
        (MainTest.newSession, GameCanvas.gameTick) = (() => new LockstepBot(), 0);
        Map.chatFromMe("checkccu" + count, ChatManagerQor.gI().chatTabs[ChatManagerQor.TAB_PUBLIC]);
    }

    private protected Character Self(ControllerTestGame bot) => server.Game.FindPlayer(bot.p.name).Self;

    protected static string Whereabouts(ControllerTestGame bot) =>
        $"class {bot.p.classId}, quest {bot.p.ctaskId}.{bot.p.taskMaint?.index}: state {bot.p.statusM} on map {bot.mapID} at {bot.p.x / 24:0.0}, {bot.p.y / 24 - 1:0.0}"
        + $" for {bot.xToFindPath}, {bot.yToFindPath}";

    /// <summary>A step of the driver alone: hours of whole frames would take too long.</summary>
    protected void Step()
    {
        now += 20;
        GameCanvas.gameTick++;
        MainTest.updateSessionTest();
        foreach (LockstepBot bot in Lines)
            if (loggedIn.Add(bot)) bot.AwaitLogin();

        if (steps % LongestTurn == 0)
        {
            server.Advance(LongestTurn * 0.02);
            frames(TURN);
            foreach (LockstepBot bot in Lines) bot.Exchange();

            // The tester's frames draw random numbers from the same source, as often as the pictures happen to need.
            Util.r = new(steps);
        }
        foreach (LockstepBot bot in Lines)
            while (bot.IsAsking) bot.Exchange();
        steps++;
    }
}
