/*
 * Scores a victory over another person: on arena maps it extends a streak that Die resets to zero,
 * and on any map it counts for quests.
 */
using Kessar.Server.World;

namespace Kessar.Server;

partial class Player
{
    public override void Defeated(Person other)
    {
        if (other.Room!.Map.IsArena)
        {
            Self.ArenaWins++;
            Self.MostArenaWins = Math.Max(Self.MostArenaWins, Self.ArenaWins);
            SendArenaWins();
        }
        Progress(StepKind.Win);
    }

    /// <summary>Clients show the wins in the arena.</summary>
    void SendArenaWins() => Send(MainCommand.KillCount, w => w.Short(Self.ArenaWins).Short(Self.MostArenaWins));
}
