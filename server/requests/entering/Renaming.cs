using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>A character can be renamed once after each offer.</summary>
static class Renaming
{
    public static void Offer(Player player)
    {
        player.MayRename = true;
        player.Send(ServiceCommand.ChangeName, w => w.Int(player.Id));
    }

    public static void Rename(Player player, ByteReader fields)
    {
        int offer = fields.Int();
        string name = fields.Name();

        if (!player.MayRename || offer != player.Id) player.Refuse(Notices.NothingHappens);
        else if (FaultOf(player, name) is { } fault)
        {
            player.Refuse(fault);
            Offer(player);
        }
        else
        {
            // No message renames a person on a map: the player leaves and comes back.
            double? companionFor = player.SummonedFor;
            player.Client.LeaveGame();
            player.Game.Accounts.Rename(player.Self, name);
            Arrival.Ready(player.Client);
            if (companionFor is { } seconds) player.Client.Player!.Summon(seconds);
        }
    }

    // In the player's clan, the names of actors are taken too.
    static Text? FaultOf(Player player, string name) =>
        player.Game.Clans.Of(player)?.Find(name) is not null ? Notices.NameTaken : Arrival.FaultOf(player.Game, name);
}
