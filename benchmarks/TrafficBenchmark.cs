using Kessar.Server;
using Kessar.Tests;

namespace Kessar.Benchmarks;

/// <summary>The messages that one client sends in a minute. The server uses the game's clock, so the figures are exact.</summary>
sealed class TrafficBenchmark(int seed) : SteppedGame(new ServerOptions { SteppedWithSeed = seed })
{
    const int Field = 2, Newcomers = 30;
    const int Minute = 60 * FRAMES_A_SECOND, MinutesOfHunt = 10, Hunts = 6;

    int sent;

    public static IEnumerable<Figure> Run()
    {
        using (TrafficBenchmark game = new(seed: 1))
            foreach (Figure figure in game.InTown()) yield return figure;

        // A single hunt may meet more monsters than others.
        yield return new("messages a minute, hunting", Enumerable.Range(1, Hunts).Average(Hunt), "", 250, $"by auto-play, the mean of {Hunts} hunts");
    }

    static double Hunt(int seed)
    {
        using TrafficBenchmark game = new(seed);
        return game.Hunt();
    }

    void Begin()
    {
        arrive("Mai");
        command("/level 40");
        line.OnSend += Count;
    }

    IEnumerable<Figure> InTown()
    {
        Begin();
        yield return new("messages a minute, standing in town", InAMinute(), "", 16);
        yield return new($"the same while {Newcomers} people come", WhilePeopleCome(), "", 16);
        (double most, string window) = Windows.All.Select(w => (AtWindow(w.Name, w.Open), w.Name)).Max();
        yield return new("the same with a window open", most, "", 18, "the most: " + window);
    }

    double Hunt()
    {
        Begin();
        travel(Field);
        Map.doButIcon(MapScr.BUT_AUTO_DOWN);
        Map.doButIcon(MapScr.BUT_AUTO);
        return InAMinute(MinutesOfHunt);
    }

    // Neither pictures, which are requested once, nor the benchmark's own chat lines count.
    void Count(Message m)
    {
        bool isPicture = m.kind == (CmdMsg.CMD_INGAME, CmdMsg.REQUEST_ICON);
        if (!isPicture && m.command != CmdMsg.CHAT_MAP) sent++;
    }

    double InAMinute(int minutes = 1)
    {
        sent = 0;
        frames(minutes * Minute);
        return (double)sent / minutes;
    }

    // Players who arrive see the hero face right until the client reports otherwise.
    double WhilePeopleCome()
    {
        Me.dir = -1;
        frames(FRAMES_A_SECOND);
        sent = 0;
        for (int i = 0; i < Newcomers; i++)
        {
            command("/join");
            frames(Minute / Newcomers - TURN);
        }
        return sent;
    }

    double AtWindow(string name, Action open)
    {
        open();
        until(() => Windows.IsAnyOpen, name);
        double count = InAMinute();
        Windows.CloseAll();
        return count;
    }
}
