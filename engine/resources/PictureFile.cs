using System.Collections.Concurrent;
using System.Globalization;
using System.Runtime.CompilerServices;
using System.Xml;
using SkiaSharp;
using Svg.Skia;

namespace Kessar.Engine;

/// A picture file and the texture made of it. Vector pictures are drawn as finely as the screen shows them,
/// and anew when that changes.
sealed class PictureFile
{
    /// Pixels a design unit.
    const float FullDensity = 4;

    /// The first that exists wins: a finished bitmap replaces the vector picture.
    public static readonly string[] Endings = [".png", ".jpg", ".jpeg", ".svg"];

    static readonly ConcurrentBag<PictureFile> vectors = [];
    static readonly ConditionalWeakTable<Texture, byte[]> decoded = [];
    static readonly ManualResetEventSlim idle = new(true);
    static readonly Lock gate = new();
    static int pending;

    readonly string file;
    readonly float density;
    Texture texture = null!;

    PictureFile(string file, float density) => (this.file, this.density) = (file, density);

    public static int Pending => Volatile.Read(ref pending);

    public static void Finish() => idle.Wait();

    public static Sprite? Open(string file, string path)
    {
        try
        {
            // Pictures drawn for one zoom each lie in folders named after it.
            string folder = Path.GetFileName(Path.GetDirectoryName(file)!);
            float density = path.Contains('/') && folder is "2" or "3" or "4" ? folder[0] - '0' : FullDensity;
            var picture = new PictureFile(file, density);
            bool vector = file.EndsWith(".svg", StringComparison.OrdinalIgnoreCase);
            Borders borders = default;
            (int width, int height) = vector ? ReadRoot(file, out borders) : ReadHeader(file, out borders);
            picture.texture = new Texture(width, height);
            if (vector) vectors.Add(picture);
            Queue(vector ? picture.Draw : picture.Read);
            return new Sprite(picture.texture, Path.GetFileName(path)) { Path = path, Borders = borders, Density = density };
        }
        catch (Exception e) when (e is IOException or XmlException or InvalidDataException or FormatException)
        {
            return null;
        }
    }

    /// Draws all vector pictures and decoded bitmaps again, for a screen of another size.
    public static void Redraw()
    {
        TextureAtlas.Renew();
        foreach (PictureFile picture in vectors) Queue(picture.Draw);
        foreach ((Texture texture, byte[] picture) in decoded)
        {
            using SKBitmap bitmap = SKBitmap.Decode(picture);
            StoreForScreen(texture, bitmap);
        }
    }

    internal static void Queue(Action work)
    {
        lock (gate)
            if (pending++ == 0) idle.Reset();
        ThreadPool.UnsafeQueueUserWorkItem(static work =>
        {
            try
            {
                work();
            }
            catch (Exception e)
            {
                GameLoop.Reported(e);
            }
            finally
            {
                lock (gate)
                    if (--pending == 0) idle.Set();
            }
        }, work, false);
    }

    void Draw()
    {
        using var svg = new SKSvg();
        if (svg.Load(file) is not { } drawing) return;
        float zoom;
        do
        {
            zoom = UIImage.PixelsPerUnit;
            int width = Pixels(texture.Width), height = Pixels(texture.Height);
            using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
            using (var canvas = new SKCanvas(bitmap))
            {
                canvas.Scale((float)width / texture.Width, (float)height / texture.Height);
                canvas.DrawPicture(drawing);
            }
            texture.Store(bitmap.GetPixelSpan(), width, height);
        }
        while (zoom != UIImage.PixelsPerUnit);

        int Pixels(int size) => Math.Max(1, (int)MathF.Round(size * zoom / density));
    }

    void Read()
    {
        using SKBitmap bitmap = SKBitmap.Decode(file, new SKImageInfo(texture.Width, texture.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        if (bitmap is not null) texture.Store(bitmap.GetPixelSpan(), bitmap.Width, bitmap.Height);
    }

    public static Texture? Decode(ReadOnlySpan<byte> picture)
    {
        if (picture.IsEmpty) return null;
        using SKData data = SKData.CreateCopy(picture);
        using SKCodec? codec = SKCodec.Create(data);
        if (codec is null) return null;
        using SKBitmap? bitmap = SKBitmap.Decode(codec, new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        if (bitmap is null) return null;
        var texture = new Texture(bitmap.Width, bitmap.Height);
        decoded.Add(texture, picture.ToArray());
        StoreForScreen(texture, bitmap);
        return texture;
    }

    /// Shrinks a bitmap once, with care: shrunk unsmoothed at every frame, its outlines would fray.
    static void StoreForScreen(Texture texture, SKBitmap bitmap)
    {
        float scale = Math.Min(1, UIImage.PixelsPerUnit / FullDensity);
        var size = new SKImageInfo(Pixels(bitmap.Width), Pixels(bitmap.Height), SKColorType.Rgba8888, SKAlphaType.Premul);
        using SKBitmap shrunk = bitmap.Resize(size, new SKSamplingOptions(SKFilterMode.Linear, scale < 0.5f ? SKMipmapMode.Nearest : SKMipmapMode.None));
        texture.Store(shrunk.GetPixelSpan(), size.Width, size.Height);

        int Pixels(int length) => Math.Max(1, (int)MathF.Round(length * scale));
    }

    static (int Width, int Height) ReadHeader(string file, out Borders borders)
    {
        using SKCodec codec = SKCodec.Create(file) ?? throw new InvalidDataException(file);
        // A bitmap that replaces a vector picture keeps the borders that were declared there.
        string drawn = Path.ChangeExtension(file, ".svg");
        borders = default;
        if (File.Exists(drawn)) ReadRoot(drawn, out borders);
        return (codec.Info.Width, codec.Info.Height);
    }

    static (int Width, int Height) ReadRoot(string file, out Borders borders)
    {
        using var xml = XmlReader.Create(file, new XmlReaderSettings { DtdProcessing = DtdProcessing.Ignore });
        xml.MoveToContent();
        float[] box = Numbers(xml.GetAttribute("viewBox"));
        float width = Length(xml.GetAttribute("width"), box is [_, _, var w, _] ? w : 0);
        float height = Length(xml.GetAttribute("height"), box is [_, _, _, var h] ? h : 0);
        borders = Numbers(xml.GetAttribute("data-slice")) is [var left, var top, var right, var bottom] ? new(left, top, right, bottom) : default;
        if (!(width >= 1 && height >= 1)) throw new InvalidDataException($"{file} has no size");
        return ((int)MathF.Round(width), (int)MathF.Round(height));

        static float Length(string? text, float otherwise) =>
            text is null || text.EndsWith('%') ? otherwise : Numbers(text.Replace("px", "")) is [var n] ? n : otherwise;

        static float[] Numbers(string? text) => text is null ? []
            : [.. text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(n => float.Parse(n, CultureInfo.InvariantCulture))];
    }
}
