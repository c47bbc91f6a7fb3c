/*
 * Assigns state commands, from shortcuts and growth to parties and friends, to their handlers.
 * Requests reads the rows once into its merged lookup, so a row added to this table later would
 * have no effect.
 */
namespace Kessar.Server;

static class StateRequests
{
    /// <summary>
    /// Handlers take the reader and read their own fields. Travel.ToMap wants a plain number
    /// instead, so its lambda reads one byte first, which limits this request to map ids from 0 to
    /// 255.
    /// </summary>
    public static readonly RequestTable Table = new()
    {
        // Shortcuts
        { StateCommand.Shortcuts, Shortcuts.Load },
        { StateCommand.SaveShortcuts, Shortcuts.Save },

        // Moving
        { StateCommand.TravelToMap, (Player player, ByteReader fields) => Travel.ToMap(player, fields.Byte()) },

        // Growth
        { StateCommand.RaisePotential, Growth.RaisePotential },
        { StateCommand.RaiseSkill, Growth.RaiseSkill },

        // Clan
        { StateCommand.InviteToClan, ClanJoining.Invite },
        { StateCommand.AcceptClanInvitation, ClanJoining.AcceptInvitation },
        { StateCommand.AskToJoinClan, ClanJoining.Apply },
        { StateCommand.LetJoinClan, ClanJoining.AcceptApplicant },

        // Containers
        { StateCommand.OpenContainer, Shops.OpenContainer },
        { StateCommand.SortBag, Belongings.SortBag },
        { StateCommand.SortChest, Chest.Sort },
        { StateCommand.SilverIntoChest, Chest.PutSilver },
        { StateCommand.SilverFromChest, Chest.TakeSilver },

        // Parties
        { StateCommand.CreateParty, Parties.Found },
        { StateCommand.FindParties, Parties.Find },
        { StateCommand.LockParty, Parties.Lock },
        { StateCommand.ChangeLeader, Parties.HandOver },
        { StateCommand.ExpelFromParty, Parties.Expel },

        // People
        { StateCommand.Friends, Friends.List },
        { StateCommand.Enemies, Friends.ListEnemies },
        { StateCommand.RemoveFriend, Friends.Remove },
        { StateCommand.ChangePkMode, People.ChangePkMode },
        { StateCommand.ReviveOther, Fight.ReviveOther },
    };
}
