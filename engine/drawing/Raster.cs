using System.Numerics;
using System.Runtime.InteropServices;

namespace Kessar.Engine;

/// <summary>
/// Finished pixels: premultiplied RGBA rows from the top. They are kept compressed, and lie on a page of the graphics device only while they are shown.
/// Any thread may create a raster; only the painting thread shows it.
/// </summary>
sealed class Raster
{
    /// <summary>
    /// The outermost pixels are repeated this much further, so that smooth sampling at the picture's edge
    /// finds nothing of its neighbours and tiles join without a seam.
    /// </summary>
    public const int Rim = 1;

    readonly TextureAtlas atlas;
    Texels texels;

    public Raster(ReadOnlySpan<byte> rgba, int width, int height, Vector2 scale, TextureAtlas atlas)
    {
        this.atlas = atlas;
        texels = new(null!, 0, 0, width, height, scale);
        Bands = Pack(MemoryMarshal.Cast<byte, uint>(rgba), width, height);
    }

    public int Width => texels.Width;
    public int Height => texels.Height;

    /// <summary>The pixels from the top, with the rim.</summary>
    public Band[] Bands { get; }

    /// <summary>The frame in which the picture was last painted.</summary>
    public int LastSeen { get; private set; }

    /// <summary>Marks the picture as shown, and returns its place on a page.</summary>
    public ref readonly Texels Show()
    {
        LastSeen = GameLoop.LastFrame;
        if (texels.Page is null)
        {
            (TexturePage page, int x, int y) = atlas.Add(this);
            texels = texels with { Page = page, X = x + Rim, Y = y + Rim };
        }
        return ref texels;
    }

    /// <summary>Counted from the top left of the rim.</summary>
    public uint PixelAt(int x, int y)
    {
        int rowsEach = Bands[0].Height;
        Band band = Bands[y / rowsEach];
        using NativeBuffer<uint> pixels = new(band.Width * band.Height);
        band.Unpack(pixels.Span);
        return pixels.Span[y % rowsEach * band.Width + x];
    }

    /// <summary>The atlas has taken back the picture's place.</summary>
    public void Evict() => texels = texels with { Page = null! };

    static Band[] Pack(ReadOnlySpan<uint> pixels, int width, int height)
    {
        int across = width + 2 * Rim, down = height + 2 * Rim;
        int rowsEach = Math.Min(down, Band.MostPixels / across);
        var bands = new Band[(down + rowsEach - 1) / rowsEach];
        using NativeBuffer<uint> room = new(across * rowsEach);
        for (int i = 0; i < bands.Length; i++)
        {
            int top = i * rowsEach, rows = Math.Min(rowsEach, down - top);
            for (int row = 0; row < rows; row++)
            {
                ReadOnlySpan<uint> from = pixels.Slice(Math.Clamp(top + row - Rim, 0, height - 1) * width, width);
                Span<uint> to = room.Span.Slice(row * across, across);
                from.CopyTo(to[Rim..]);
                (to[0], to[^1]) = (from[0], from[^1]);
            }
            bands[i] = new(room.Span[..(rows * across)], across);
        }
        return bands;
    }
}
