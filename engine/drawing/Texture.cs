namespace Kessar.Engine;

public enum Sampling { Linear, Nearest }

/// A picture in memory: premultiplied RGBA rows from the top, on a page of its own or shared with others.
/// Width and Height are the picture's own pixels, as layouts count them; it may be stored finer or coarser.
public sealed class Texture(int width, int height)
{
    public static readonly Texture Empty = new(1, 1);

    volatile Place? place;

    public int Width { get; } = width;
    public int Height { get; } = height;

    public Sampling Sampling { get; set; }

    /// Where the stored pixels lie; no page while the picture is still being drawn.
    public TexturePage? Page => place?.Page;
    public int PageX => place?.X ?? 0;
    public int PageY => place?.Y ?? 0;
    public int StoredWidth => place?.Width ?? 0;
    public int StoredHeight => place?.Height ?? 0;

    /// Stores pixels of a picture that may be drawn at another density than its size says.
    /// Any thread may call it, also for a picture that is shown already.
    public void Store(ReadOnlySpan<byte> rgba, int storedWidth, int storedHeight, bool shared = true)
    {
        if (shared && TextureAtlas.Place(storedWidth, storedHeight) is var (page, x, y))
            page.WriteWithRim(rgba, x, y, storedWidth, storedHeight);
        else
        {
            (page, x, y) = (new TexturePage(storedWidth, storedHeight), 0, 0);
            page.Write(rgba, 0, 0, storedWidth, storedHeight);
        }
        place = new(page, x, y, storedWidth, storedHeight);
    }

    /// A part of the picture, in its own pixels, as page coordinates from 0 to 1.
    internal TexturePage? Region(float x, float y, float width, float height,
        out float u0, out float v0, out float u1, out float v1)
    {
        if (place is not { } p)
        {
            u0 = v0 = u1 = v1 = 0;
            return null;
        }
        float kx = (float)p.Width / Width, ky = (float)p.Height / Height;
        u0 = (p.X + x * kx) / p.Page.Width;
        v0 = (p.Y + y * ky) / p.Page.Height;
        u1 = (p.X + (x + width) * kx) / p.Page.Width;
        v1 = (p.Y + (y + height) * ky) / p.Page.Height;
        return p.Page;
    }

    sealed record Place(TexturePage Page, int X, int Y, int Width, int Height);
}
