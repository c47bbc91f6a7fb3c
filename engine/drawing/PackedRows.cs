namespace Kessar.Engine;

/// <summary>Divides the space of a page: rectangles of about the same height stand side by side in a row.</summary>
sealed class PackedRows(TexturePage page)
{
    const int HeightStep = 8;
    const float MostSlack = 1.4f;

    readonly Gaps heights = new(page.WhiteCorner ? TexturePage.Corner : 0, page.Height);
    readonly List<Row> rows = [];

    public TexturePage Page => page;
    public bool IsEmpty => rows.Count == 0;

    /// <summary>Takes room in a row of about this height, else in a new row, else in any that is high enough.</summary>
    public bool TryTake(int width, int height, out int x, out int y) =>
        TryRows(width, height, (int)(height * MostSlack) + HeightStep, out x, out y)
        || TryNewRow(width, height, out x, out y)
        || TryRows(width, height, page.Height, out x, out y);

    bool TryRows(int width, int least, int most, out int x, out int y)
    {
        foreach (Row row in rows)
        {
            y = row.Y;
            if (row.Height >= least && row.Height <= most && row.Columns.TryTake(width, out x)) return true;
        }
        x = y = 0;
        return false;
    }

    bool TryNewRow(int width, int height, out int x, out int y)
    {
        x = 0;
        int rounded = Math.Min(page.Height, (height + HeightStep - 1) / HeightStep * HeightStep);
        if (!heights.TryTake(rounded, out y)) return false;
        rows.Add(new(y, rounded, new(0, page.Width)));
        return rows[^1].Columns.TryTake(width, out x);
    }

    public void Give(int x, int y, int width)
    {
        int index = 0;
        while (rows[index].Y != y) index++;
        Row row = rows[index];
        page.Erase(new(x, y, width, row.Height));
        row.Columns.Give(x, width);
        if (!row.Columns.IsAllFree) return;
        rows.RemoveAt(index);
        heights.Give(y, row.Height);
    }

    readonly record struct Row(int Y, int Height, Gaps Columns);
}
