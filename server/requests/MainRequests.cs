/*
 * Maps the main commands, which travel without a group header, to the handlers that carry them
 * out. The table is built once, when the class is first used, and holds no state of any player; it
 * only decides which handler a command gets. Most handlers are static methods of a class for one
 * subject, such as Travel, Fight or Trading, and a few entries call the player directly. Groups
 * -29 and -31 have tables of their own in LoginRequests and FeatureRequests, so the same number
 * can stand for something else there.
 */
namespace Kessar.Server;

/// <summary>
/// MainCommand also numbers messages that the server sends, such as PartyMembers and DailyTask, and
/// those have no entry here. A new request needs its command, a handler whose parameters fit a form
/// of RequestTable.Add, and a pair in the table.
/// </summary>
static class MainRequests
{
    /// <summary>
    /// Go by the handler and not by the command's name: AcceptDungeonInvitation leads to
    /// Quarrels.AcceptBet, AcceptBattleInvitation to ClanAffairs.JoinWar and Ranking to
    /// Challenges.Choose. AttackMonstersFirst and AttackPlayersFirst share Fight.AttackBoth, so a
    /// change there touches both. CombineStones and CombineLockedStones have separate handlers, one
    /// for silver and one for yen. The two lambdas for trade state the type Player, which tells the
    /// compiler which form of Add is meant; they take nothing from the message itself.
    /// </summary>
    public static readonly RequestTable Table = new()
    {
        // Connection
        { MainCommand.Ping, Connecting.Ping },
        { MainCommand.ReportSpeed, Requests.Ignore },
        { MainCommand.BrowserSignIn, Connecting.SignInByBrowser },

        // Moving
        { MainCommand.Move, Travel.Move },
        { MainCommand.TakeExit, Travel.TakeExit },
        { MainCommand.ListZones, Travel.ListZones },
        { MainCommand.ChangeZone, Travel.ChangeZone },
        { MainCommand.UseTravelScroll, Travel.UseScroll },

        // Fighting
        { MainCommand.SelectSkill, Fight.SelectSkill },
        { MainCommand.AttackMonsters, Fight.AttackMonsters },
        { MainCommand.AttackPlayers, Fight.AttackPlayers },
        { MainCommand.AttackMonstersFirst, Fight.AttackBoth },
        { MainCommand.AttackPlayersFirst, Fight.AttackBoth },
        { MainCommand.AutoAttackMove, Requests.Ignore },
        { MainCommand.CastBuff, Fight.CastBuff },
        { MainCommand.ReviveHere, Fight.ReviveHere },
        { MainCommand.ReturnToTown, Fight.ReturnToTown },
        { MainCommand.ScrollAtMonster, Scrolls.AtMonster },
        { MainCommand.ScrollAtPerson, Scrolls.AtPerson },
        { MainCommand.InviteToDuel, Quarrels.Challenge },
        { MainCommand.AcceptDuel, Quarrels.Accept },
        { MainCommand.AcceptDungeonInvitation, Quarrels.AcceptBet },
        { MainCommand.DeclareVendetta, Quarrels.SwearVendetta },
        { MainCommand.Ranking, Challenges.Choose },
        { MainCommand.ListMatches, Challenges.Watch },

        // Belongings
        { MainCommand.PickUp, Belongings.PickUp },
        { MainCommand.ThrowAway, Belongings.ThrowAway },
        { MainCommand.UseItem, Belongings.Use },
        { MainCommand.TakeOff, Belongings.TakeOff },
        { MainCommand.TakeOffFashion, Belongings.TakeOffFashion },
        { MainCommand.TakeOffMount, Belongings.TakeOffMount },
        { MainCommand.ItemDetails, ItemDetails.Send },

        // Shops and the chest
        { MainCommand.Buy, Shops.Buy },
        { MainCommand.Sell, Shops.Sell },
        { MainCommand.ChestToBag, Chest.ToBag },
        { MainCommand.BagToChest, Chest.FromBag },

        // Gems and scrolls
        { MainCommand.Enhance, Enhancing.Enhance },
        { MainCommand.InlayGem, Gems.Socket },
        { MainCommand.FeedGem, Gems.Feed },

        // Stones, and what else is done to equipment
        { MainCommand.CombineStones, StoneWork.CombineForSilver },
        { MainCommand.CombineLockedStones, StoneWork.CombineForYen },
        { MainCommand.SplitItem, StoneWork.Split },
        { MainCommand.RefineStoneOfSoul, StoneWork.Temper },
        { MainCommand.RefineWeapon, GearWork.Refine },
        { MainCommand.TransferOptions, GearWork.Shift },
        { MainCommand.RefineFurther, GearWork.Promote },

        // Trade and the stall market
        { MainCommand.InviteToTrade, Trading.Invite },
        { MainCommand.AcceptTradeInvitation, Trading.AcceptInvitation },
        { MainCommand.DeclineTradeInvitation, Requests.Ignore }, // names nobody, so no invitation ends with it
        { MainCommand.LockTrade, Trading.Lock },
        { MainCommand.AcceptTrade, (Player player) => player.AcceptOffers() },
        { MainCommand.CancelTrade, (Player player) => player.WalkOutOfTrade() },
        { MainCommand.StallMarket, Stalls.Open },
        { MainCommand.StallItemDetails, Stalls.Describe },
        { MainCommand.BuyFromStall, Stalls.Buy },
        { MainCommand.OfferOnStall, Stalls.Offer },

        // NPCs and quests
        { MainCommand.TalkToNpc, Npcs.Talk },
        { MainCommand.ChooseFromMenu, Npcs.Choose },
        { MainCommand.TakeQuest, Npcs.AnswerQuest },

        // Talk
        { MainCommand.ChatOnMap, Chat.OnMap },
        { MainCommand.ChatPrivately, Chat.Privately },
        { MainCommand.ChatWithWorld, Chat.WithWorld },
        { MainCommand.ChatWithParty, Parties.Talk },
        { MainCommand.ChatWithClan, ClanAffairs.Chat },
        { MainCommand.ChooseById, Chat.ChooseById },
        { MainCommand.Confirm, Chat.Confirm },
        { MainCommand.TextBox, Chat.AnswerTextBox },

        // Parties
        { MainCommand.InviteToParty, Parties.Invite },
        { MainCommand.AcceptPartyInvitation, Parties.AcceptInvitation },
        { MainCommand.DeclinePartyInvitation, Parties.DeclineInvitation },
        { MainCommand.AskToJoinParty, Parties.AskToJoin },
        { MainCommand.LetJoinParty, Parties.LetJoin },
        { MainCommand.LeaveParty, Parties.Leave },

        // People
        { MainCommand.ViewPlayer, People.View },
        { MainCommand.ViewPlayerItem, People.ViewItem },
        { MainCommand.InviteFriend, Friends.Add },
        { MainCommand.RefreshPlayers, People.Refresh },

        // Clan
        { MainCommand.AcceptBattleInvitation, ClanAffairs.JoinWar },
    };
}
