namespace Kessar.Server.World;

/// <summary>Reads a table of the data folder: comments in front, one line of column names, then tab-separated rows.</summary>
static class DataTable
{
    public static List<DataRow> Read(string path)
    {
        var rows = new List<DataRow>();
        Dictionary<string, int>? columns = null;
        int number = 0;
        foreach (string line in File.ReadLines(path))
        {
            number++;
            if (line.Length == 0 || (columns == null && line[0] == '#')) continue;
            string[] cells = line.Split('\t');
            if (columns == null) columns = cells.Select((name, i) => (name, i)).ToDictionary(c => c.name, c => c.i);
            else rows.Add(new DataRow(path, number, columns, cells));
        }
        return rows;
    }
}
