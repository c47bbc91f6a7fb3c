using System.Collections;

namespace Kessar.Server;

/// <summary>The requests of clients and their handlers, one row each. Handlers read their fields in order, one per line.</summary>
sealed class RequestTable : IEnumerable<KeyValuePair<Command, Action<Client, ByteReader>>>
{
    readonly Dictionary<Command, Action<Client, ByteReader>> rows = [];

    public void Add(Command command, Action<Client, ByteReader> answer) => rows.Add(command, answer);
    public void Add(Command command, Action<Client> answer) => rows.Add(command, (client, _) => answer(client));

    /// <summary>Adds a request that is valid only from a player on a map.</summary>
    public void Add(Command command, Action<Player, ByteReader> answer) => rows.Add(command, (client, fields) =>
    {
        if (client.Player is { Room: not null } player) answer(player, fields);
    });
    public void Add(Command command, Action<Player> answer) => Add(command, (Player player, ByteReader _) => answer(player));

    public IEnumerator<KeyValuePair<Command, Action<Client, ByteReader>>> GetEnumerator() => rows.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
