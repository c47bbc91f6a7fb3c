using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>The text behind a chat command, and its player's language.</summary>
readonly record struct Arguments(string Text, int Language)
{
    const int LongestWait = 3600;

    public string Or(Text otherwise) => Text != "" ? Text : otherwise.In(Language);

    public string Or(string vi, string en) => Or(new Text(vi, en));

    /// <summary>Limits a typed number to 0..most, because it reaches other players' clients.</summary>
    public int Number(int otherwise, int most, int position = 0) => Math.Clamp(
        int.TryParse(Text.Split(' ', StringSplitOptions.RemoveEmptyEntries).ElementAtOrDefault(position), out int number) ? number : otherwise, 0, most);

    /// <summary>Reads a position in a table.</summary>
    public int Of<T>(IReadOnlyCollection<T> table, int otherwise) => Number(otherwise, Math.Max(0, table.Count - 1));

    public int Seconds(int otherwise, int position = 0) => Number(otherwise, LongestWait, position);
}
