using Kessar.Engine;
using SkiaSharp;

namespace Kessar.Tests;

static class Pictures
{
    /// <summary>Creates a sprite that has a size and no pixels.</summary>
    public static Sprite blank(int w, int h) => new(new Texture(w, h));

    /// <summary>Creates the bytes of a PNG file full of noise.</summary>
    public static byte[] png(int w, int h)
    {
        using SKBitmap bitmap = new(w, h, isOpaque: true);
        new Random(1).NextBytes(bitmap.GetPixelSpan());
        using SKData file = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return file.ToArray();
    }
}
