using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Kessar.Engine;

/// One texture of the graphics device. Its pixels stay here too, since parts of it are written at any time.
public sealed class TexturePage(int width, int height)
{
    static readonly ConditionalWeakTable<TexturePage, byte[]> inUse = [];

    readonly Lock gate = new();
    byte[]? pixels;
    int dirtyTop = int.MaxValue, dirtyBottom;

    /// What all pages take of the graphics device, if all of them are drawn.
    public static long BytesInUse => inUse.Sum(page => (long)page.Value.Length);

    public int Width { get; } = width;
    public int Height { get; } = height;

    /// What the graphics device made of the page.
    public object? Device { get; set; }

    /// Counts the writes, so that the device can see quickly that nothing changed.
    public int Version { get; private set; }

    /// The pixel in the upper left corner is white: plain areas can be drawn without a change of page.
    public bool WhiteCorner { get; init; }

    internal ReadOnlySpan<uint> Pixels => MemoryMarshal.Cast<byte, uint>(pixels);

    public void Write(ReadOnlySpan<byte> rgba, int x, int y, int w, int h)
    {
        lock (gate)
        {
            Copy(rgba, x, y, w, h);
            Changed(y, y + h);
        }
    }

    /// Writes the pixels and repeats their outermost ones one pixel further, so that smooth sampling
    /// at the picture's edge finds nothing of its neighbours and tiles join without a seam.
    public void WriteWithRim(ReadOnlySpan<byte> rgba, int x, int y, int w, int h)
    {
        lock (gate)
        {
            Copy(rgba, x, y, w, h);
            Span<byte> all = pixels;
            for (int row = y; row < y + h; row++)
            {
                Pixel(all, x, row).CopyTo(Pixel(all, x - 1, row));
                Pixel(all, x + w - 1, row).CopyTo(Pixel(all, x + w, row));
            }
            Row(all, x - 1, y, w + 2).CopyTo(Row(all, x - 1, y - 1, w + 2));
            Row(all, x - 1, y + h - 1, w + 2).CopyTo(Row(all, x - 1, y + h, w + 2));
            Changed(y - 1, y + h + 1);
        }
    }

    /// Hands over all pixels with the rows written since the last call.
    public void Flush(Action<byte[], int, int> upload)
    {
        lock (gate)
        {
            if (pixels is null || dirtyTop >= dirtyBottom) return;
            upload(pixels, dirtyTop, dirtyBottom - dirtyTop);
            (dirtyTop, dirtyBottom) = (int.MaxValue, 0);
        }
    }

    void Copy(ReadOnlySpan<byte> rgba, int x, int y, int w, int h)
    {
        if (pixels is null) inUse.Add(this, pixels = new byte[Width * Height * 4]);
        for (int row = 0; row < h; row++) rgba.Slice(row * w * 4, w * 4).CopyTo(Row(pixels, x, y + row, w));
    }

    void Changed(int top, int bottom)
    {
        dirtyTop = Math.Min(dirtyTop, top);
        dirtyBottom = Math.Max(dirtyBottom, bottom);
        Version++;
    }

    Span<byte> Pixel(Span<byte> all, int x, int y) => Row(all, x, y, 1);

    Span<byte> Row(Span<byte> all, int x, int y, int w) => all.Slice((y * Width + x) * 4, w * 4);
}
