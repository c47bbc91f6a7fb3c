using System.Globalization;

namespace Kessar.Server.World;

/// <summary>One line of a table. An unreadable cell is reported as a fault and counts as 0, so that the rest is still read.</summary>
sealed class DataRow(WorldFiles files, DataTable table, Spot at, string[] cells)
{
    public Spot At => at;

    /// <summary>Empty if the row is too short.</summary>
    public string this[string column] => cells.ElementAtOrDefault(table.PlaceOf(column)) ?? "";

    /// <summary>An empty cell is 0.</summary>
    public int Int(string column) => this[column] == "" ? 0 : Number(this[column], column);

    /// <summary>Reads a number that clients read as one byte.</summary>
    public int Byte(string column) => Int(column, 0, byte.MaxValue);

    /// <summary>Reads a number that clients read as one signed byte, though it is never negative.</summary>
    public int SignedByte(string column) => Int(column, 0, sbyte.MaxValue);

    /// <summary>Reads a number that clients read as two bytes.</summary>
    public int Short(string column) => Int(column, short.MinValue, short.MaxValue);

    public int Int(string column, int least, int most = int.MaxValue)
    {
        int value = Int(column);
        if (value > most) Fault($"{value} in column \"{column}\" is too large: the highest is {most}");
        if (value < least) Fault($"{value} in column \"{column}\" is too small: the lowest is {least}");
        return Math.Clamp(value, least, most);
    }

    public bool Flag(string column) => Int(column) != 0;

    /// <summary>Reads the name of a value, in any case; an empty cell is the first.</summary>
    public T Name<T>(string column) where T : struct, Enum
    {
        string name = this[column];
        if (name == "") return default;
        if (Enum.TryParse(name, ignoreCase: true, out T value) && Enum.IsDefined(value)) return value;
        Fault($"\"{name}\" in column \"{column}\" is unknown");
        return default;
    }

    public Text Text(string column) => World.Text.Parse(this[column]);

    public int[] Ints(string column) => [.. Words(column).Select(w => Number(w, column))];

    /// <summary>"1 2 / 3 4" is two rows of two numbers.</summary>
    public int[][] IntRows(string column) => [.. this[column].Split('/', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
        .Select(part => Array.ConvertAll(part.Split(' ', StringSplitOptions.RemoveEmptyEntries), w => Number(w, column)))];

    /// <summary>"3:20 14:5" is 20 of option 3 and 5 of option 14. A value may grow with the step.</summary>
    public OptionValue[] Options(string column, int step = 0) => [.. Words(column).Select(word => Option(word, column, step))];

    OptionValue Option(string word, string column, int step)
    {
        if (word.Split(':') is [var option, var value]) return new(Number(option, column), Growing(value, column).At(step));
        Fault($"\"{word}\" in column \"{column}\" is not number:value");
        return default;
    }

    public string[] Words(string column) => this[column].Split(' ', StringSplitOptions.RemoveEmptyEntries);

    public ItemStack[] Stacks(string column) => [.. Words(column).Select(Stack)];

    public ItemStack Stack(string word)
    {
        if (ItemStack.TryParse(word) is { } stack) return stack;
        Fault($"\"{word}\" is no item");
        return default;
    }

    /// <summary>"12+3" is 12 at first and 3 more with each step.</summary>
    public Growth Growth(string column) => Growing(this[column], column);

    Growth Growing(string text, string column) =>
        text.Length == 0 ? default : text.Split('+') is [var first, var more] ? new(Number(first, column), Number(more, column)) : new(Number(text, column), 0);

    public void Fault(string what) => files.Fault(at, what);

    public T Keep<T>(T thing) where T : notnull => files.Keep(thing, at);

    public int Number(string word, string column)
    {
        if (int.TryParse(word, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int value)) return value;
        bool isHuge = word != "" && word.All(char.IsAsciiDigit);
        Fault($"\"{word}\" in column \"{column}\" is {(isHuge ? "too large" : "no whole number")}");
        return 0;
    }
}

readonly record struct Growth(int First, int More)
{
    public int At(int step) => First + More * step;
}
