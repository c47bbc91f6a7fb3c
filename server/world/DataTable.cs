namespace Kessar.Server.World;

/// <summary>A table of the data folder: comments in front, one line of column names, then tab-separated rows. A spreadsheet may have saved it.</summary>
sealed class DataTable(WorldFiles files, Spot head, string[] columns)
{
    int Width => columns.Length;

    public static List<DataRow> Read(WorldFiles files, string file)
    {
        List<DataRow> rows = [];
        DataTable? table = null;
        int number = 0;
        foreach (string line in files.Lines(file))
        {
            string[] cells = Array.ConvertAll(line.TrimEnd().Split('\t'), Unquoted);
            Spot at = new(file, ++number);
            if (cells is [""] || (table is null && cells[0].StartsWith('#'))) continue;
            if (table is null)
            {
                table = new(files, at, cells);
                continue;
            }
            if (cells.Length > table.Width) files.Fault(at, "this line has more cells than there are columns");
            rows.Add(new(files, table, at, cells));
        }
        if (table is null && files.IsWhole(file)) files.Spoil(new(file), "the line with the names of the columns is missing");
        return rows;
    }

    // Spreadsheets put quotes round a cell with a comma or a quote in it, and double those inside.
    static string Unquoted(string cell)
    {
        cell = cell.Trim();
        if (cell.Length < 2 || cell[0] != '"' || cell[^1] != '"') return cell;
        string inner = cell[1..^1].Replace("\"\"", "\0");
        return inner.Contains('"') ? cell : inner.Replace('\0', '"');
    }

    /// <summary>-1 if the column is missing.</summary>
    public int PlaceOf(string column)
    {
        int place = Array.IndexOf(columns, column);
        if (place < 0) files.Spoil(head, Width == 1 ? "the columns have to be parted by tabs" : $"there is no column \"{column}\"");
        return place;
    }
}
