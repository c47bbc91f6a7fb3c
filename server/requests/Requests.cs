using System.Collections.Frozen;

namespace Kessar.Server;

/// <summary>Passes every request to its row in one of the tables. None is left without an answer.</summary>
static class Requests
{
    public static readonly FrozenDictionary<Command, Action<Client, ByteReader>> Rows =
        new[] { LoginRequests.Table, ServiceRequests.Table, StateRequests.Table, FeatureRequests.Table, MainRequests.Table }
            .SelectMany(table => table).ToFrozenDictionary();

    public static void Answer(Client client, sbyte first, byte[] payload)
    {
        if (client.IsClosed) return;

        var fields = new ByteReader(payload);
        Command command = new(0, first);
        try
        {
            command = Command.Read(first, fields);
            client.Game.Log.Received(client, command, payload.Length);
            if (Rows.TryGetValue(command, out var answer)) client.Game.Refusals.Answer(client, command, () => answer(client, fields));
            else client.Refuse(Notices.UnknownRequest(command));
        }
        catch (EndOfStreamException e)
        {
            client.Game.Log.Line($"{client.Name} sent a damaged {command}: {e.Message}");
            Refuse(client, command, Notices.Failed);
        }
        catch (Exception e)
        {
            client.Game.Log.Line($"FAILED at {command} of {client.Name}: {e}");
            Refuse(client, command, Notices.Failed);
        }
    }

    // A client that logs in shows an overlay, which only a refused login removes.
    public static void Refuse(Client client, Command command, World.Text reason)
    {
        if (command == LoginCommand.Login || command == ServiceCommand.Ready) Login.Refuse(client, reason);
        else client.Refuse(reason);
    }

    /// <summary>Handles reports that need no answer.</summary>
    public static void Ignore(Client client)
    {
    }
}
