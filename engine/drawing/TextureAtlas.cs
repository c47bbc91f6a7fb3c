namespace Kessar.Engine;

/// Packs small pictures onto shared pages, shelf by shelf, so that many of them are drawn in one call.
public static class TextureAtlas
{
    const int PageSize = 2048;
    const int LargestShared = 512;
    const int Gap = 2;
    const int Corner = 2;

    static readonly byte[] white = [.. Enumerable.Repeat((byte)255, Corner * Corner * 4)];

    static readonly Lock gate = new();
    static readonly List<Shelf> shelves = [];
    static TexturePage? page;
    static int nextShelf;

    /// Leaves the pages to the pictures on them and goes on with fresh ones.
    internal static void Renew()
    {
        lock (gate)
        {
            shelves.Clear();
            page = null;
        }
    }

    /// A free place with a gap around it, or none for pictures that are better off alone.
    public static (TexturePage Page, int X, int Y)? Place(int width, int height)
    {
        if (width > LargestShared || height > LargestShared) return null;
        int w = width + Gap, h = height + Gap;
        lock (gate)
        {
            Shelf? best = null;
            foreach (Shelf shelf in shelves)
                if (shelf.Height >= h && shelf.Height <= h * 1.4f + 8 && shelf.Used + w <= PageSize
                    && (best is null || shelf.Height < best.Height))
                    best = shelf;
            if (best is null)
            {
                int shelfHeight = (h + 7) / 8 * 8;
                if (page is null || nextShelf + shelfHeight > PageSize)
                {
                    page = new TexturePage(PageSize, PageSize) { WhiteCorner = true };
                    page.Write(white, 0, 0, Corner, Corner);
                    nextShelf = Corner + 1;
                }
                best = new Shelf(page, nextShelf, shelfHeight);
                shelves.Add(best);
                nextShelf += shelfHeight;
            }
            int x = best.Used + 1;
            best.Used += w;
            return (best.Page, x, best.Y);
        }
    }

    sealed class Shelf(TexturePage page, int y, int height)
    {
        public readonly TexturePage Page = page;
        public readonly int Y = y, Height = height;
        public int Used;
    }
}
