using SkiaSharp;

namespace Kessar.Engine;

/// Paints the stage without a window: pictures of screens for tests and for whoever wants to look at them.
public static class SoftwarePainter
{
    static readonly DrawList list = new();

    /// Writes the stage as it would look now to a PNG file.
    public static void Save(string path)
    {
        using SKBitmap picture = Paint();
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        using FileStream file = File.Create(path);
        using SKPixmap pixels = picture.PeekPixels();
        pixels.Encode(file, new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 3));
    }

    public static SKBitmap Paint()
    {
        Resources.Finish();
        Painter.Paint(list);
        var picture = new SKBitmap(new SKImageInfo(Screen.Width, Screen.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(picture);
        Color background = Stage.Camera.Background;
        canvas.Clear(new SKColorF(background.R, background.G, background.B));
        foreach (Batch batch in list.Batches) Draw(canvas, batch);
        return picture;
    }

    static void Draw(SKCanvas canvas, Batch batch)
    {
        if (batch.Clip.Empty) return;
        var sampling = new SKSamplingOptions(batch.Sampling == Sampling.Nearest ? SKFilterMode.Nearest : SKFilterMode.Linear);
        using SKShader shader = Pixels(batch.Page).ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, sampling);
        using var paint = new SKPaint { Shader = shader };
        Clip c = batch.Clip;
        canvas.Save();
        canvas.ClipRect(new(c.X, c.Y, c.X + c.Width, c.Y + c.Height));
        ReadOnlySpan<Vertex> vertices = list.Vertices.Slice(batch.FirstQuad * 4, batch.Quads * 4);
        while (vertices.Length > 0)
        {
            bool light = IsLight(vertices[0]);
            int count = 4;
            while (count < vertices.Length && IsLight(vertices[count]) == light) count += 4;
            paint.BlendMode = light ? SKBlendMode.Plus : SKBlendMode.SrcOver;
            Draw(canvas, paint, vertices[..count], batch.Page);
            vertices = vertices[count..];
        }
        canvas.Restore();
    }

    /// A colour without alpha adds to what lies below.
    static bool IsLight(Vertex v) => v.Color >> 24 == 0;

    static void Draw(SKCanvas canvas, SKPaint paint, ReadOnlySpan<Vertex> vertices, TexturePage page)
    {
        int[] corners = [0, 1, 2, 0, 2, 3];
        var places = new SKPoint[vertices.Length / 4 * 6];
        var texels = new SKPoint[places.Length];
        var colors = new SKColor[places.Length];
        for (int i = 0; i < places.Length; i++)
        {
            Vertex v = vertices[i / 6 * 4 + corners[i % 6]];
            places[i] = new(v.X, v.Y);
            texels[i] = new(v.U * page.Width, v.V * page.Height);
            colors[i] = Straight(v.Color);
        }
        canvas.DrawVertices(SKVertexMode.Triangles, places, texels, colors, SKBlendMode.Modulate, null, paint);
    }

    /// The colour of a vertex without its alpha multiplied in.
    static SKColor Straight(uint packed)
    {
        uint a = packed >> 24;
        if (a == 0) a = 255;
        return new(Channel(packed), Channel(packed >> 8), Channel(packed >> 16), (byte)a);

        byte Channel(uint value) => (byte)Math.Min(255, ((value & 255) * 255 + a / 2) / a);
    }

    /// The page's pixels as a picture: here this painter is the graphics device.
    static SKImage Pixels(TexturePage page)
    {
        page.Flush((pixels, _, _) =>
        {
            (page.Device as SKImage)?.Dispose();
            page.Device = SKImage.FromPixelCopy(new SKImageInfo(page.Width, page.Height, SKColorType.Rgba8888, SKAlphaType.Premul), pixels);
        });
        return (SKImage)page.Device!;
    }
}
