using System.Numerics;

namespace Kessar.Engine;

/// <summary>Nearest shows a much enlarged picture as blocks. All others are smoothed, or they would fray and flicker.</summary>
public enum Sampling { Linear, Nearest }

/// <summary>A rectangle of whole texels on a page, and how many of them stand for a pixel of the picture.</summary>
readonly record struct Texels(TexturePage Page, int X, int Y, int Width, int Height, Vector2 Scale)
{
    /// <summary>Page coordinates, from 0 to 1, of a place counted in texels from the top left.</summary>
    public float U(float x) => (X + x) / Page.Width;
    public float V(float y) => (Y + y) / Page.Height;
}

/// <summary>A picture, which owns its pixels. Width and Height are the picture's own pixels, as layouts count them; it may be stored finer or coarser.</summary>
public sealed class Texture(int width, int height)
{
    public static readonly Texture Empty = new(1, 1);

    volatile Raster? raster;

    public int Width { get; } = width;
    public int Height { get; } = height;

    public Sampling Sampling { get; set; }

    /// <summary>Has a size but no picture, and none is to come.</summary>
    public bool IsBlank => Source is null && raster is null;

    internal TextureArt? Source { get; init; }

    /// <summary>Any thread may store pixels, also in place of shown ones.</summary>
    internal void Store(ReadOnlySpan<byte> rgba, int storedWidth, int storedHeight, Vector2 scale, TextureAtlas atlas) =>
        raster = new(rgba, storedWidth, storedHeight, scale, atlas);

    internal void Forget() => raster = null;

    /// <summary>Where a part of the picture, in its own pixels, lies; false while the picture is still being drawn.</summary>
    internal bool Find(float x, float y, float width, float height, out Texels found)
    {
        if (raster is null) Source?.Miss();
        if (raster is not { } pixels)
        {
            found = default;
            return false;
        }
        found = pixels.Show();
        if (width == Width && height == Height) return true;

        float kx = (float)found.Width / Width, ky = (float)found.Height / Height;
        int left = (int)MathF.Round(x * kx), top = (int)MathF.Round(y * ky);
        found = found with
        {
            X = found.X + left,
            Y = found.Y + top,
            Width = Math.Min(found.Width - left, WholeTexels(width * found.Scale.X)),
            Height = Math.Min(found.Height - top, WholeTexels(height * found.Scale.Y)),
        };
        return true;
    }

    internal static int WholeTexels(float length) => (int)MathF.Ceiling(length - 0.01f);
}
