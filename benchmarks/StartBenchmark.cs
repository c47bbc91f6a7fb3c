using System.Diagnostics;
using Kessar.Engine;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Color = Microsoft.Xna.Framework.Color;

namespace Kessar.Benchmarks;

/// <summary>
/// From the command to the first picture, and to the login screen, against an empty window of the same library; and on until all is loaded. Each start is
/// a process of its own, which prints its progress.
/// </summary>
static class StartBenchmark
{
    const string EmptyChild = "--empty-window", GameChild = "--game", LoginChild = "--login";
    const string Shown = "shown", Usable = "usable", Loaded = "loaded", Frame = "frame";
    const int Starts = 9;

    // Frames after the last picture: first the skipped ones, then the measured ones.
    const int Rest = GameLoop.FramesPerSecond, Frames = GameLoop.FramesPerSecond;

    // Multiples of the empty window's time.
    const double PictureLimit = 1.6, LoginLimit = 5;

    public static IEnumerable<Figure> Run()
    {
        DirectoryInfo data = Directory.CreateTempSubdirectory("kessar-benchmark-");
        List<double[]> game = [], login = [], empty = [];
        for (int i = 0; i < Starts; i++)
        {
            game.Add(Start([GameChild, data.FullName], [Shown, Loaded, .. Enumerable.Repeat(Frame, Frames + 1)]));
            login.Add(Start([LoginChild, data.FullName], Usable));
            empty.Add(Start([EmptyChild], Shown));
        }
        data.Delete(recursive: true);
        yield return Figure.Ratio("first picture", game.Min(t => t[0]), empty.Min(t => t[0]), "ms") with { Limit = PictureLimit };
        yield return Figure.Ratio("login screen usable", login.Min(t => t[0]), empty.Min(t => t[0]), "ms") with { Limit = LoginLimit };
        yield return new("load of all that the start asks for", game.Min(t => t[1] - t[0]), "ms", 1000);
        yield return Figure.Frames("frame of the window, a second later", [.. game.SelectMany(t => Lengths(t[2..]))], 17);
    }

    static IEnumerable<double> Lengths(double[] frames) => frames.Skip(1).Zip(frames, (end, start) => end - start);

    // When the child process printed each of these words.
    static double[] Start(string[] arguments, params string[] words)
    {
        Stopwatch watch = Stopwatch.StartNew();
        using var child = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, arguments) { RedirectStandardOutput = true })!;
        double[] times = [.. words.Select(Until)];
        child.Kill(entireProcessTree: true);
        child.WaitForExit();
        return times;

        double Until(string word) =>
            child.StandardOutput.ReadLine() == word ? watch.Elapsed.TotalMilliseconds : throw new InvalidOperationException($"never {word}");
    }

    /// <summary>Plays the child's part if the arguments ask for it.</summary>
    public static bool IsChild(string[] args)
    {
        if (args is [EmptyChild]) ShowNothing();
        else if (args is [GameChild, string data]) ShowGame(data);
        else if (args is [LoginChild, string folder]) ShowLogin(folder);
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
        int frame = 0, loaded = 0;
        Engine.Desktop.Window.FrameShown += () =>
        {
            if (++frame == 1) Console.WriteLine(Shown);
            else if (loaded == 0 && GameCanvas.selectsvScr != null && Resources.Pending == 0)
            {
                loaded = frame;
                Console.WriteLine(Loaded);
            }
            else if (loaded > 0 && frame > loaded + Rest) Console.WriteLine(Frame);
        };
        Play(data);
    }

    // The login screen is usable when the practice server has sent its list, and the button that enters the game is shown.
    static void ShowLogin(string data)
    {
        Engine.Desktop.Window.FrameShown += () =>
        {
            if (GameCanvas.selectsvScr?.click != null && !ServerSelectScr.isGetIP) Console.WriteLine(Usable);
        };
        Play(data);
    }

    static void Play(string data) => typeof(GameMidlet).Assembly.EntryPoint!.Invoke(null, [new[] { "--data", data }]);

    // The library shows the first frame of any window before it has its size, so the second one counts, as in the game.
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
            if (++frames == 2) Console.WriteLine(Shown);
        }
    }
}
