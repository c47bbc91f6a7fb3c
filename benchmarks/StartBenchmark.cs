using System.Diagnostics;
using Kessar.Engine;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Color = Microsoft.Xna.Framework.Color;

namespace Kessar.Benchmarks;

/// From the command to the first picture, against an empty window of the same library; and on until all is loaded.
/// Each start is a process of its own, which tells how far it has come.
static class StartBenchmark
{
    const string EmptyChild = "--empty-window", GameChild = "--game", Shown = "shown", Loaded = "loaded";
    const int Starts = 11;

    public static IEnumerable<Figure> Run()
    {
        DirectoryInfo data = Directory.CreateTempSubdirectory("kessar-benchmark-");
        List<(double Shown, double Loaded)> game = [], empty = [];
        for (int i = 0; i < Starts; i++)
        {
            game.Add(Start(GameChild, data.FullName));
            empty.Add(Start(EmptyChild));
        }
        data.Delete(recursive: true);
        yield return Figure.Ratio("first picture", game.Min(t => t.Shown), empty.Min(t => t.Shown), "ms");
        yield return new("load behind the loading screen", game.Min(t => t.Loaded - t.Shown), "ms", 1000);
    }

    static (double Shown, double Loaded) Start(params string[] arguments)
    {
        Stopwatch watch = Stopwatch.StartNew();
        using var child = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, arguments) { RedirectStandardOutput = true })!;
        (double, double) times = (Until(Shown), Until(Loaded));
        child.Kill(entireProcessTree: true);
        child.WaitForExit();
        return times;

        double Until(string word) =>
            child.StandardOutput.ReadLine() == word ? watch.Elapsed.TotalMilliseconds : throw new InvalidOperationException($"never {word}");
    }

    /// Plays the child's part when the arguments ask for it.
    public static bool IsChild(string[] args)
    {
        if (args is [EmptyChild]) ShowNothing();
        else if (args is [GameChild, string data]) ShowGame(data);
        else return false;
        return true;
    }

    static void ShowNothing()
    {
        using EmptyWindow window = new();
        window.Run();
    }

    static void ShowGame(string data)
    {
        bool isShown = false;
        Engine.Desktop.Window.FrameShown += () =>
        {
            if (Resources.Pending > 0 && isShown) return;
            if (!isShown) Console.WriteLine(Shown);
            else if (GameCanvas.selectsvScr != null) Console.WriteLine(Loaded);
            isShown = true;
        };
        typeof(GameMidlet).Assembly.EntryPoint!.Invoke(null, [new[] { "--data", data }]);
    }

    /// The library shows the first frame of any window before it has its size, so the second one counts, as in the game.
    sealed class EmptyWindow : Game
    {
        int frames;

        public EmptyWindow()
        {
            _ = new GraphicsDeviceManager(this)
            {
                GraphicsProfile = GraphicsProfile.HiDef,
                PreferredBackBufferWidth = Device.Width,
                PreferredBackBufferHeight = Device.Height,
                PreferredDepthStencilFormat = DepthFormat.None,
            };
            (IsFixedTimeStep, InactiveSleepTime) = (false, TimeSpan.Zero);
        }

        protected override void Draw(GameTime time) => GraphicsDevice.Clear(Color.CornflowerBlue);

        protected override void EndDraw()
        {
            base.EndDraw();
            if (++frames != 2) return;
            Console.WriteLine(Shown);
            Console.WriteLine(Loaded);
        }
    }
}
