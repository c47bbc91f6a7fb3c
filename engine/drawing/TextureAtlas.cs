using System.Numerics;

namespace Kessar.Engine;

/// Packs small pictures onto shared pages, shelf by shelf, so that many of them are drawn in one call.
sealed class TextureAtlas
{
    const int PageSize = 2048;
    const int LargestShared = 512;
    const int Rim = 1;
    const int Corner = 2;

    static readonly byte[] white = [.. Enumerable.Repeat((byte)255, Corner * Corner * 4)];

    readonly Lock gate = new();
    readonly List<Shelf> shelves = [];
    TexturePage? page;
    int nextShelf;

    public static TextureAtlas Pictures { get; private set; } = new();

    /// The parts of skeletons keep together: a body on two pages would change between them at every other part.
    public static TextureAtlas Parts { get; private set; } = new();

    /// Leaves the pages to the pictures on them and goes on with fresh ones.
    public static void Renew() => (Pictures, Parts) = (new(), new());

    /// Larger pictures are better off alone.
    public static bool Takes(int width, int height) => width <= LargestShared && height <= LargestShared;

    public Texels Add(ReadOnlySpan<byte> rgba, int width, int height)
    {
        if (!Takes(width, height))
        {
            var own = new TexturePage(width, height);
            own.Write(rgba, 0, 0, width, height);
            return new(own, 0, 0, width, height, Vector2.One);
        }
        (TexturePage shared, int x, int y) = Reserve(width + 2 * Rim, height + 2 * Rim);
        shared.WriteWithRim(rgba, x + Rim, y + Rim, width, height);
        return new(shared, x + Rim, y + Rim, width, height, Vector2.One);
    }

    (TexturePage Page, int X, int Y) Reserve(int width, int height)
    {
        lock (gate)
        {
            Shelf shelf = shelves.Where(s => s.Suits(width, height)).MinBy(s => s.Height) ?? NewShelf((height + 7) / 8 * 8);
            shelf.Used += width;
            return (shelf.Page, shelf.Used - width, shelf.Y);
        }
    }

    Shelf NewShelf(int height)
    {
        if (page is null || nextShelf + height > PageSize)
        {
            page = new TexturePage(PageSize, PageSize) { WhiteCorner = true };
            page.Write(white, 0, 0, Corner, Corner);
            nextShelf = Corner;
        }
        var shelf = new Shelf(page, nextShelf, height);
        shelves.Add(shelf);
        nextShelf += height;
        return shelf;
    }

    sealed record Shelf(TexturePage Page, int Y, int Height)
    {
        public int Used;

        public bool Suits(int width, int height) => Height >= height && Height <= height * 1.4f + 8 && Used + width <= PageSize;
    }
}
