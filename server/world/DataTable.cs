using System.Globalization;

namespace Kessar.Server.World;

/// Reads a table of the data folder: comments in front, one line of column names, then tab-separated rows.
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
            if (line.Length == 0 || columns == null && line[0] == '#') continue;
            string[] cells = line.Split('\t');
            if (columns == null) columns = cells.Select((name, i) => (name, i)).ToDictionary(c => c.name, c => c.i);
            else rows.Add(new DataRow(path, number, columns, cells));
        }
        return rows;
    }
}

sealed class DataRow(string path, int line, Dictionary<string, int> columns, string[] cells)
{
    public string this[string column] =>
        !columns.TryGetValue(column, out int i) ? throw Fault($"no column \"{column}\"") : i < cells.Length ? cells[i] : "";

    /// An empty cell is 0.
    public int Int(string column) =>
        this[column] is not { Length: > 0 } cell ? 0
        : int.TryParse(cell, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int value) ? value
        : throw Fault($"\"{cell}\" in column \"{column}\" is no number");

    public bool Flag(string column) => Int(column) != 0;

    public Text Text(string column) => World.Text.Parse(this[column]);

    public int[] Ints(string column) => [.. Words(column).Select(w => Number(w, column))];

    /// "1 2 / 3 4" is two rows of two numbers.
    public int[][] IntRows(string column) => [.. this[column].Split('/', StringSplitOptions.RemoveEmptyEntries)
        .Select(part => Array.ConvertAll(part.Split(' ', StringSplitOptions.RemoveEmptyEntries), w => Number(w, column)))];

    /// "3:20 14:5" is 20 of option 3 and 5 of option 14.
    public OptionValue[] Options(string column) => [.. Words(column).Select(w =>
        w.Split(':') is [var option, var value] ? new OptionValue(Number(option, column), Number(value, column)) : throw Fault($"\"{w}\" is not number:value"))];

    public string[] Words(string column) => this[column].Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// "12+3" is 12 at first and 3 more with each step.
    public Growth Growth(string column) => Growing(this[column], column);

    public Growth Growing(string text, string column) =>
        text.Length == 0 ? default : text.Split('+') is [var first, var more] ? new(Number(first, column), Number(more, column)) : new(Number(text, column), 0);

    public InvalidDataException Fault(string what) => new($"{path}, line {line}: {what}");

    int Number(string word, string column) =>
        int.TryParse(word, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int value) ? value : throw Fault($"\"{word}\" in column \"{column}\" is no number");
}

readonly record struct Growth(int First, int More)
{
    public int At(int step) => First + More * step;
}
