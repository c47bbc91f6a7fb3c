using System.Runtime.InteropServices;
using SkiaSharp;

namespace Kessar.Engine;

/// <summary>Paints the stage without a window, for tests and for people who look at its pictures.</summary>
public static class SoftwarePainter
{
    static readonly DrawList list = new();

    public static SKBitmap Paint() => Take().Paint();

    /// <summary>Writes a PNG file on a worker thread, with the stage as it looks now: the game may go on at once.</summary>
    public static Task Save(string path)
    {
        Snapshot snapshot = Take();
        return Task.Run(() =>
        {
            using SKBitmap picture = snapshot.Paint();
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
            using SKPixmap pixels = picture.PeekPixels();
            using SKData png = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Up, zLibLevel: 1))!;
            File.WriteAllBytes(path, png.Span);
        });
    }

    static Snapshot Take()
    {
        Resources.FinishShown();
        Painter.Paint(list);
        Batch[] batches = [.. list.Batches];
        uint[][] pages = [.. batches.Select(batch => SoftwarePage.PixelsOf(batch.Page))];
        return new(Screen.Width, Screen.Height, Stage.Camera.Background, batches, pages, [.. list.Vertices]);
    }

    // The quads of one frame, and the pixels for each of its batches.
    sealed record Snapshot(int Width, int Height, Color Background, Batch[] Batches, uint[][] Pages, Vertex[] Vertices)
    {
        public SKBitmap Paint()
        {
            var picture = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Opaque));
            Span<uint> pixels = MemoryMarshal.Cast<byte, uint>(picture.GetPixelSpan());
            pixels.Fill(Background.WithAlpha(1).Packed);
            var rasterizer = new Rasterizer(pixels, Width);
            foreach ((Batch batch, uint[] page) in Batches.Zip(Pages))
                for (int quad = batch.FirstQuad; quad < batch.FirstQuad + batch.Quads; quad++)
                    rasterizer.Draw(Vertices.AsSpan(quad * 4, 4), batch, page);
            return picture;
        }
    }
}
