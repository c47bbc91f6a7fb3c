using System.Diagnostics;
using Kessar.Engine;
using Kessar.Engine.Desktop;
using Kessar.Server;
using Kessar.Tests;

namespace Kessar.Benchmarks;

/// <summary>A thousand bots beside the game, in real time. Their server is a process of its own, so its memory is not counted as theirs.</summary>
sealed class BotBenchmark : PracticeGame
{
    const string Child = "--bot-server";
    const int Bots = 1000, Seconds = 30, MostSecondsToArrive = 120;

    // A bot that sends nothing but pings for so long is idle. Dead bots lie for five seconds.
    const int LastSeconds = 15;

    static readonly TimeSpan stepLength = TimeSpan.FromSeconds(Clock.StepLength);

    readonly Stopwatch clock = new();
    TimeSpan nextStep;
    int port;

    public static IEnumerable<Figure> Run()
    {
        using var child = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [Child]) { RedirectStandardInput = true, RedirectStandardOutput = true })!;
        using BotBenchmark game = new() { port = int.Parse(child.StandardOutput.ReadLine()!) };
        try
        {
            return game.All();
        }
        finally
        {
            MainTest.sessionTest.ForEach(session => session.close());
            child.StandardInput.Close();
            child.WaitForExit();
        }
    }

    /// <summary>Runs the server, until its input ends, if the arguments ask for it.</summary>
    public static bool IsChild(string[] args)
    {
        if (args is not [Child]) return false;
        using PracticeServer server = new(new());
        Console.WriteLine(server.Port);
        Console.In.ReadToEnd();
        return true;
    }

    protected override void login(string name)
    {
        (GameMidlet.ipList, GameMidlet.portList) = (["127.0.0.1"], [port]);
        login(name, port);
    }

    Figure[] All()
    {
        arrive("Mai");
        frames(100);
        long before = Resident();

        clock.Start();
        MainTest.maxPlayer = Bots;
        while (HaveArrived() < Bots && clock.Elapsed.TotalSeconds < MostSecondsToArrive) Step();
        double arrival = clock.Elapsed.TotalSeconds, end = arrival + Seconds;
        // Every replaced bot has used a further number.
        int replaced = Math.Max(ControllerTestGame.countName - Bots, 0);

        int messages = 0;
        HashSet<Session_Test> active = [];
        foreach (Session_Test session in MainTest.sessionTest)
            session.onTraffic = message =>
            {
                messages++;
                bool isSent = message.writer() != null;
                bool isLate = clock.Elapsed.TotalSeconds > end - LastSeconds;
                if (isSent && isLate && message.command != CmdMsg.PING) active.Add(session);
            };
        List<double> steps = [];
        while (clock.Elapsed.TotalSeconds < end) steps.Add(Step());

        int playing = MainTest.sessionTest.Count(active.Contains);
        return
        [
            new($"of {Bots} bots, dropped or idle", replaced + Bots - playing, "", 0, $"{playing} play, there after {arrival:0} s; {messages / Seconds} messages a second"),
            new("step of the bots' driver", steps.Average(), "ms", 10, $"on average; the longest {steps.Max():0.0}"),
            Figure.Megabytes("resident memory of a bot", (Resident() - before) / Bots, 1, "with its socket and threads"),
        ];
    }

    // On a map, and past the start-up routine.
    static int HaveArrived() => MainTest.sessionTest.Count(session => session.messageHandler.countTest != 0);

    static long Resident()
    {
        Heaps.Tidy();
        return Environment.WorkingSet;
    }

    // Waits for the next step, and returns the driver's time.
    double Step()
    {
        nextStep += stepLength;
        if (nextStep - clock.Elapsed is { Ticks: > 0 } rest) Thread.Sleep(rest);
        frames();
        return Figure.Milliseconds(MainTest.updateSessionTest);
    }
}
