using Kessar.Engine;
using Kessar.Server;
using Kessar.Server.World;

namespace Kessar.Tests;

// Surprises for the random player from the server and the line.
sealed partial class RandomPlayer
{
    /// <summary>Every chat command, except those that prevent a login or disturb the timing of the line.</summary>
    static readonly string[] commands = [.. ChatCommands.Names.Except(ConnectionCommands.Table.Select(command => command.Name)).Order(StringComparer.Ordinal)];

    void Surprise()
    {
        WorldData world = server.Game.World;
        if (OneIn(60)) RunCommand(Any("/drop", "/kick"));
        else if (OneIn(25)) RunCommand("/die");
        else if (OneIn(15)) RunCommand($"/go {Any([.. world.Maps.Keys.Order()])}");
        else if (OneIn(5)) RunCommand($"/item {AnyItem(world)} {dice.Next(1, 20)}");
        else RunCommand($"/{Any(commands)}{(OneIn(3) ? $" {dice.Next(12)}" : "")}");
    }

    /// <summary>Chooses an item, with the same chance for each kind.</summary>
    int AnyItem(WorldData world)
    {
        var kinds = Enumerable.Range(0, world.Items.Length).GroupBy(id => world.Items[id].Type);
        return Any([.. Any([.. kinds])]);
    }

    void RunCommand(string chat) => Push(chat, player => ChatCommands.Run(player, chat));

    void Push(string what, Action<Player> act)
    {
        Note("server: " + what);
        line.Push(() =>
        {
            if (server.Game.Players.SingleOrDefault(player => player.Room != null) is { } player) act(player);
        });
    }

    /// <summary>Takes the hero to an NPC, which random walking seldom reaches. NPCs with more services are visited more often.</summary>
    void VisitNpc()
    {
        WorldData world = server.Game.World;
        var visits =
            from town in world.Maps.Values.OrderBy(town => town.Id)
            from host in town.Npcs
            from entry in world.Npcs[host.Template].Menu
            from choice in entry.Sub ?? [entry]
            group (town, host) by choice.Do;
        (GameMap map, MapNpc npc) = Any([.. Any([.. visits])]);
        ReleaseKeys();
        HoldLine(false);
        Push($"to NPC {npc.Template} on map {map.Id}", player => player.GoTo(map, npc.At));
        frames(TURN);
        until(() => !GameCanvas.isLoading, "the map");
        frames(TURN);
        NoteAndClick(OnScreen(npc.At.X, npc.At.Y), "the NPC");
        NoteAndStrike(Key.Return);
    }

    void HoldLine(bool isHeld)
    {
        if (line.IsHeld != isHeld) Note(isHeld ? "the line stalls" : "the line goes on");
        line.IsHeld = isHeld;
    }
}
