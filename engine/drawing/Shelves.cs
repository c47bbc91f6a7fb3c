namespace Kessar.Engine;

/// Shares out the room of a page: rectangles of about the same height stand side by side on a shelf.
sealed class Shelves(TexturePage page)
{
    const int HeightStep = 8;
    const float MostSlack = 1.4f;

    readonly Gaps rows = new(page.WhiteCorner ? TexturePage.Corner : 0, page.Height);
    readonly List<Shelf> shelves = [];

    public TexturePage Page => page;
    public bool IsEmpty => shelves.Count == 0;

    /// On a shelf that suits, else on a new one, else on any that is high enough.
    public bool TryTake(int width, int height, out int x, out int y) =>
        TryShelves(width, height, (int)(height * MostSlack) + HeightStep, out x, out y)
        || TryNewShelf(width, height, out x, out y)
        || TryShelves(width, height, page.Height, out x, out y);

    bool TryShelves(int width, int least, int most, out int x, out int y)
    {
        foreach (Shelf shelf in shelves)
        {
            y = shelf.Y;
            if (shelf.Height >= least && shelf.Height <= most && shelf.Columns.TryTake(width, out x)) return true;
        }
        x = y = 0;
        return false;
    }

    bool TryNewShelf(int width, int height, out int x, out int y)
    {
        x = 0;
        int rounded = Math.Min(page.Height, (height + HeightStep - 1) / HeightStep * HeightStep);
        if (!rows.TryTake(rounded, out y)) return false;
        shelves.Add(new(y, rounded, new(0, page.Width)));
        return shelves[^1].Columns.TryTake(width, out x);
    }

    public void Give(int x, int y, int width)
    {
        int index = 0;
        while (shelves[index].Y != y) index++;
        Shelf shelf = shelves[index];
        page.Erase(new(x, y, width, shelf.Height));
        shelf.Columns.Give(x, width);
        if (!shelf.Columns.IsAllFree) return;
        shelves.RemoveAt(index);
        rows.Give(y, shelf.Height);
    }

    readonly record struct Shelf(int Y, int Height, Gaps Columns);
}
