namespace Kessar.Server;

/// What stands behind a chat command.
readonly record struct Arguments(string Text)
{
    public string Or(string otherwise) => Text != "" ? Text : otherwise;

    public int Number(int position, int otherwise) =>
        int.TryParse(Text.Split(' ', StringSplitOptions.RemoveEmptyEntries).ElementAtOrDefault(position), out int number) ? number : otherwise;
}
