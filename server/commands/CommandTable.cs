/*
 * Keeps one titled group of commands in the order in which they were added. Add and IEnumerable
 * together allow the collection initializers in the command classes, where each inner pair of
 * braces becomes one call of Add.
 */
using System.Collections;
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>A chat command, which starts what only a server can start.</summary>
sealed record ChatCommand(string Name, Text Usage, Text Meaning, Action<Player, Arguments> Run);

sealed class CommandTable(Text title) : IEnumerable<ChatCommand>
{
    readonly List<ChatCommand> rows = [];

    public Text Title { get; } = title;

    public void Add(string name, string usage, string vi, string en, Action<Player, Arguments> run) => rows.Add(new(name, Text.Parse(usage), new(vi, en), run));

    public IEnumerator<ChatCommand> GetEnumerator() => rows.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
