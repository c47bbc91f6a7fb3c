using System.Diagnostics;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Kessar.Benchmarks;

/// From the command to the first picture: the game against an empty window of the same library.
static class StartBenchmark
{
    public const string Empty = "empty", Game = "game";
    const int Starts = 5;

    public static (double Game, double Empty) Run()
    {
        List<double> game = [], empty = [];
        for (int i = 0; i < Starts; i++)
        {
            game.Add(Start(Game));
            empty.Add(Start(Empty));
        }
        return (game.Min(), empty.Min());
    }

    static double Start(string which)
    {
        long start = Stopwatch.GetTimestamp();
        using var child = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [which]) { RedirectStandardOutput = true })!;
        while (child.StandardOutput.ReadLine() is { } line && line != "shown") { }
        double time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        child.Kill(true);
        child.WaitForExit();
        return time;
    }

    /// The child's side.
    public static void Show(string which)
    {
        if (which == Empty)
        {
            using var window = new EmptyWindow();
            window.Run();
            return;
        }
        string data = Directory.CreateTempSubdirectory("kessar-benchmark-").FullName;
        Engine.Desktop.Window.Shown = static () => Console.WriteLine("shown");
        typeof(GameMidlet).Assembly.EntryPoint!.Invoke(null, [new[] { "--data", data }]);
    }

    sealed class EmptyWindow : Game
    {
        public EmptyWindow() => _ = new GraphicsDeviceManager(this) { PreferredBackBufferWidth = 1280, PreferredBackBufferHeight = 720, GraphicsProfile = GraphicsProfile.HiDef };

        protected override void Draw(GameTime time) => GraphicsDevice.Clear(Color.CornflowerBlue);

        protected override void EndDraw()
        {
            base.EndDraw();
            Console.WriteLine("shown");
        }
    }
}
