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

    public bool TryTake(int width, int height, out int x, out int y)
    {
        foreach (Shelf shelf in shelves)
        {
            y = shelf.Y;
            bool suits = shelf.Height >= height && shelf.Height <= height * MostSlack + HeightStep;
            if (suits && shelf.Columns.TryTake(width, out x)) return true;
        }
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
