using Kessar.Server.World;

namespace Kessar.Server;

/// What stands behind a chat command, and the language of who typed it.
readonly record struct Arguments(string Text, int Language)
{
    const int LongestWait = 3600;

    public string Or(Text otherwise) => Text != "" ? Text : otherwise.In(Language);

    public string Or(string vi, string en) => Or(new Text(vi, en));

    /// From 0 to the most, whatever was typed: these numbers reach other players' clients.
    public int Number(int otherwise, int most, int position = 0) => Math.Clamp(
        int.TryParse(Text.Split(' ', StringSplitOptions.RemoveEmptyEntries).ElementAtOrDefault(position), out int number) ? number : otherwise, 0, most);

    /// A position in a table.
    public int Of<T>(IReadOnlyCollection<T> table, int otherwise) => Number(otherwise, Math.Max(0, table.Count - 1));

    public int Seconds(int otherwise, int position = 0) => Number(otherwise, LongestWait, position);
}
