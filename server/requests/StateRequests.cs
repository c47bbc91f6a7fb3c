namespace Kessar.Server;

static class StateRequests
{
    public static readonly RequestTable Table = new()
    {
        // Shortcuts
        { StateCommand.Shortcuts, Shortcuts.Load },
        { StateCommand.SaveShortcuts, Shortcuts.Save },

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
        { StateCommand.CoinsIntoChest, Chest.PutCoins },
        { StateCommand.CoinsFromChest, Chest.TakeCoins },

        // People
        { StateCommand.Friends, People.ListFriends },
        { StateCommand.Enemies, People.ListEnemies },
        { StateCommand.RemoveFriend, People.RemoveFriend },
        { StateCommand.ChangeStance, People.ChangeStance },
        { StateCommand.ReviveOther, Fight.ReviveOther },
    };
}
