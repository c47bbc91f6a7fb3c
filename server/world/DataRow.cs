using System.Globalization;

namespace Kessar.Server.World;

/// <summary>One line of a table. What cannot be read is a fault that names the file and the line.</summary>
sealed class DataRow(string path, int line, Dictionary<string, int> columns, string[] cells)
{
    public string this[string column] =>
        !columns.TryGetValue(column, out int i) ? throw Fault($"no column \"{column}\"") : i < cells.Length ? cells[i] : "";

    /// <summary>An empty cell is 0.</summary>
    public int Int(string column) => this[column] == "" ? 0 : Number(this[column], column);

    public bool Flag(string column) => Int(column) != 0;

    /// <summary>The name of one of these, in any case; an empty cell is the first.</summary>
    public T Name<T>(string column) where T : struct, Enum =>
        this[column] == "" ? default : Enum.TryParse(this[column], ignoreCase: true, out T value) ? value : throw Fault($"\"{this[column]}\" in column \"{column}\" is unknown");

    public Text Text(string column) => World.Text.Parse(this[column]);

    public int[] Ints(string column) => [.. Words(column).Select(w => Number(w, column))];

    /// <summary>"1 2 / 3 4" is two rows of two numbers.</summary>
    public int[][] IntRows(string column) => [.. this[column].Split('/', StringSplitOptions.RemoveEmptyEntries)
        .Select(part => Array.ConvertAll(part.Split(' ', StringSplitOptions.RemoveEmptyEntries), w => Number(w, column)))];

    /// <summary>"3:20 14:5" is 20 of option 3 and 5 of option 14. A value may grow with the step.</summary>
    public OptionValue[] Options(string column, int step = 0) => [.. Words(column).Select(word => word.Split(':') is [var option, var value]
        ? new OptionValue(Number(option, column), Growing(value, column).At(step))
        : throw Fault($"\"{word}\" is not number:value"))];

    public string[] Words(string column) => this[column].Split(' ', StringSplitOptions.RemoveEmptyEntries);

    public ItemStack[] Stacks(string column) => [.. Words(column).Select(Stack)];

    public ItemStack Stack(string word) => ItemStack.TryParse(word) ?? throw Fault($"\"{word}\" is no item");

    /// <summary>"12+3" is 12 at first and 3 more with each step.</summary>
    public Growth Growth(string column) => Growing(this[column], column);

    Growth Growing(string text, string column) =>
        text.Length == 0 ? default : text.Split('+') is [var first, var more] ? new(Number(first, column), Number(more, column)) : new(Number(text, column), 0);

    public InvalidDataException Fault(string what) => new($"{path}, line {line}: {what}");

    public int Number(string word, string column) =>
        int.TryParse(word, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int value) ? value : throw Fault($"\"{word}\" in column \"{column}\" is no number");
}

readonly record struct Growth(int First, int More)
{
    public int At(int step) => First + More * step;
}
