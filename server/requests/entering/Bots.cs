using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>The scripted clients of a load test, recognised by a short greeting, and helped where they have no rule.</summary>
static class Bots
{
    const string TravelWord = "map";

    // Leaves room for people in every zone.
    const int MostInZone = 15;

    const double LiesFor = 5;

    /// <summary>A bot walks, talks, reports and fights. It answers no questions, spends no points, and has no use for a shop.</summary>
    public static bool HaveNoRuleFor(QuestStep step) => step.Entry is not null
        || step.Kind is not (StepKind.Talk or StepKind.Deliver or StepKind.Report or StepKind.Level or StepKind.Arrive or StepKind.Kill or StepKind.Arm);

    /// <summary>No path leads to an arena or a battlefield.</summary>
    public static bool CannotPlay(Quest quest, WorldData world) => quest.Steps.Any(step => world.Maps.GetValueOrDefault(step.Map) is { IsOpenWorld: false });

    /// <summary>The zone with the fewest bots. Once the listed zones are full, further ones are used.</summary>
    public static int FreeZone(Game game)
    {
        int[] taken = [.. game.Players.Where(player => player.Client.IsBot && player.Room is not null).Select(player => player.Room!.Zone)];
        var counts = new int[Math.Clamp(taken.Length / MostInZone + 1, Travel.Zones, sbyte.MaxValue)];
        foreach (int zone in taken.Where(zone => zone < counts.Length)) counts[zone]++;
        return Array.IndexOf(counts, counts.Min());
    }

    /// <summary>A line such as "map21" takes the bot to that map or, if the world has none such, to an NPC on its own map, out of the crowd.</summary>
    public static bool Travels(Player bot, string line)
    {
        if (!line.StartsWith(TravelWord, StringComparison.Ordinal) || !ushort.TryParse(line.AsSpan(TravelWord.Length), out ushort id)) return false;

        Room room = bot.Room!;
        if (bot.Game.World.Maps.TryGetValue(id, out GameMap? map)) bot.GoTo(map);
        else if (room.Map.Npcs.Count > 0) bot.GoTo(room.Map, room.Map.Npcs[bot.Game.Random.Next(room.Map.Npcs.Count)].At, room.Zone);
        return true;
    }

    /// <summary>Clients have to request the record of such a map, which a bot never does.</summary>
    public static void Brief(Player bot, GameMap map)
    {
        if (!map.OnDemand) return;
        int version = bot.Game.World.Blobs(bot.Client.Language).MapRecords.Version;
        bot.Send(ServiceCommand.MapRecords, w => MapRecordData.WriteMaps(w.Int(version), [map]));
    }

    /// <summary>Revives a bot where it died, before it asks to return to town.</summary>
    public static void ReviveSoon(Player bot) => bot.Game.Thread.After(LiesFor, () =>
    {
        if (bot is { IsDead: true, Room: not null }) bot.Revive();
    });
}
