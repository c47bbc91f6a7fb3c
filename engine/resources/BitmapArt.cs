using SkiaSharp;

namespace Kessar.Engine;

/// <summary>A PNG or JPEG picture. It is shrunk once, with care: shrunk in every frame, its outlines would fray.</summary>
sealed class BitmapArt : TextureArt
{
    readonly byte[] encoded;

    BitmapArt(byte[] encoded, SKImageInfo size, float density) : base(size.Width, size.Height, density) => this.encoded = encoded;

    /// <summary>Null for bytes that are no picture.</summary>
    public static BitmapArt? Open(byte[] encoded, float density) =>
        encoded.Length > 0 && SKBitmap.DecodeBounds(encoded) is { Width: > 0, Height: > 0 } size
            ? new(encoded, size, density)
            : null;

    /// <summary>Reads every pixel: a file may be cut off after a valid beginning.</summary>
    public bool IsWhole()
    {
        using var codec = SKCodec.Create(new MemoryStream(encoded));
        using var bitmap = new SKBitmap(Rgba(Texture.Width, Texture.Height));
        return codec.GetPixels(bitmap.Info, bitmap.GetPixels()) == SKCodecResult.Success;
    }

    protected override void Paint(SKBitmap bitmap)
    {
        using SKBitmap? full = SKBitmap.Decode(encoded, Rgba(Texture.Width, Texture.Height));
        SKMipmapMode steps = bitmap.Width * 2 < Texture.Width ? SKMipmapMode.Nearest : SKMipmapMode.None;
        full?.ScalePixels(bitmap, new SKSamplingOptions(SKFilterMode.Linear, steps));
    }
}
