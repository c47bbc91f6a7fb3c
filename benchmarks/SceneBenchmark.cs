using Kessar.Engine;

namespace Kessar.Benchmarks;

/// <summary>Frames of a busy scene against the same quads drawn straight through the library's sprite batch.</summary>
static class SceneBenchmark
{
    const int WarmUp = 60, Rounds = 200;

    public static IEnumerable<Figure> Run()
    {
        UIImage.PixelsPerUnit = 2.5f;
        BusyScene.Build();
        Resources.Finish();
        return [SameQuads.Compare("busy scene", Frame, WarmUp, Rounds)];
    }

    static void Frame()
    {
        GameLoop.Frame(1f / GameLoop.FramesPerSecond);
        Device.Only.DrawStage();
        Device.Only.Show();
    }
}
