namespace Kessar.Engine;

/// <summary>One texture of the graphics device. It has no pixels itself, only a list of what is still to be written there.</summary>
public sealed class TexturePage
{
    /// <summary>The side of the white corner.</summary>
    internal const int Corner = 2;

    static readonly Band white = new([.. Enumerable.Repeat(uint.MaxValue, Corner * Corner)], Corner);
    static readonly uint[] strip = new uint[Band.MostPixels], unpacked = new uint[Band.MostPixels];
    static readonly Comparison<Entry> inReadingOrder = static (a, b) => a.Y != b.Y ? a.Y - b.Y : a.X - b.X;

    readonly List<Entry> waiting = [];

    internal TexturePage(int width, int height, bool whiteCorner)
    {
        (Width, Height, WhiteCorner) = (width, height, whiteCorner);
        BytesInUse += Bytes;
        if (whiteCorner) Write(white, 0, 0);
    }

    /// <summary>The memory of all pages on the graphics device.</summary>
    public static long BytesInUse { get; private set; }

    public int Width { get; }
    public int Height { get; }

    /// <summary>Created when the page is first drawn.</summary>
    public IDevicePage? Device { get; set; }

    /// <summary>The upper left corner is white: plain areas need no change of page.</summary>
    public bool WhiteCorner { get; }

    /// <summary>Number of places that may be written over.</summary>
    internal int Erasures { get; private set; }

    long Bytes => (long)Width * Height * sizeof(uint);

    internal void Write(Band band, int x, int y) => waiting.Add(new(band, x, y));

    internal void Erase(Clip area)
    {
        Erasures++;
        for (int i = waiting.Count - 1; i >= 0; i--)
            if (!area.Cut(new(waiting[i].X, waiting[i].Y, 1, 1)).Empty) waiting.RemoveAt(i);
    }

    internal void Release()
    {
        BytesInUse -= Bytes;
        Device?.Dispose();
        Device = null;
    }

    /// <summary>Writes what was added since the last call. Every transfer makes the device wait, so neighbours go in one strip.</summary>
    public void Flush()
    {
        if (waiting.Count == 0) return;
        waiting.Sort(inReadingOrder);
        for (int first = 0, end; first < waiting.Count; first = end)
        {
            Clip area = StripFrom(first, out end);
            for (int i = first; i < end; i++) Unpack(waiting[i], area);
            Device!.Write(area, strip);
        }
        waiting.Clear();
    }

    // Neighbours stand in one row: below the lower ones there is nothing that the strip could overwrite.
    Clip StripFrom(int first, out int end)
    {
        Clip area = new(waiting[first].X, waiting[first].Y, 0, 0);
        for (end = first; end < waiting.Count; end++)
        {
            (Band band, int x, int y) = waiting[end];
            Clip wider = area with { Width = area.Width + band.Width, Height = Math.Max(area.Height, band.Height) };
            if (y != area.Y || x != area.X + area.Width || wider.Width * wider.Height > strip.Length) break;
            area = wider;
        }
        return area;
    }

    static void Unpack(Entry entry, Clip area)
    {
        Band band = entry.Band;
        if (band.Width == area.Width)
        {
            band.Unpack(strip);
            return;
        }
        band.Unpack(unpacked);
        for (int row = 0; row < band.Height; row++)
            Array.Copy(unpacked, row * band.Width, strip, row * area.Width + entry.X - area.X, band.Width);
    }

    readonly record struct Entry(Band Band, int X, int Y);
}
