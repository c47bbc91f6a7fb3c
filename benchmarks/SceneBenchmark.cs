using Kessar.Engine;

namespace Kessar.Benchmarks;

/// Frames of a busy scene against the same quads drawn straight through the library's sprite batch.
/// A frame counts from its first step until the device has drawn it.
static class SceneBenchmark
{
    const int WarmUp = 60, Rounds = 200;

    public static IEnumerable<Figure> Run()
    {
        Device device = Device.Only;
        using PlainPicture plain = new(device);
        UIImage.PixelsPerUnit = 2.5f;
        BusyScene.Build();
        Resources.Finish();
        for (int i = 0; i < WarmUp; i++) EngineFrame();
        plain.Copy();
        for (int i = 0; i < WarmUp; i++) plain.Draw();

        (double Engine, double Plain)[] times =
            [.. Enumerable.Range(0, Rounds).Select(_ => (Figure.Milliseconds(EngineFrame), Figure.Milliseconds(plain.Draw)))];
        yield return Figure.FrameRatio($"busy scene, {plain.Quads} quads", times);

        void EngineFrame()
        {
            GameLoop.Frame(1f / GameLoop.FramesPerSecond);
            device.DrawStage();
            device.Show();
        }
    }
}
