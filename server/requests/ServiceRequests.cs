/*
 * Assigns each service command in the table to its handler. Requests merges this table with the
 * others and looks up every incoming command there. The type of a handler's first parameter picks
 * the Add overload: one that takes a Client runs in any state, while one that takes a Player runs
 * only when the client has a player in a room, and is otherwise skipped without an answer.
 */
namespace Kessar.Server;

static class ServiceRequests
{
    /// <summary>
    /// A command listed twice here throws while the table is built, because Add uses
    /// Dictionary.Add. The same command in two tables does not throw: ToFrozenDictionary keeps the
    /// row of the later table. Commands that need no answer still need a row with Requests.Ignore,
    /// or the client is refused for an unknown request. The lambda for DropQuest names its
    /// parameter type to select the Player overload.
    /// </summary>
    public static readonly RequestTable Table = new()
    {
        // Game data
        { ServiceCommand.GameData, DataSync.SendData },
        { ServiceCommand.MapData, DataSync.SendMaps },
        { ServiceCommand.SkillData, DataSync.SendSkills },
        { ServiceCommand.ItemData, DataSync.SendItems },
        { ServiceCommand.BattlePassData, DataSync.SendBattlePass },
        { ServiceCommand.MapRecords, DataSync.SendMapRecords },
        { ServiceCommand.Decorations, DataSync.SendDecorations },
        { ServiceCommand.Exits, DataSync.SendExits },
        { ServiceCommand.MapTiles, DataSync.SendMap },
        { ServiceCommand.MonsterAnimation, DataSync.SendAnimation },
        { ServiceCommand.Icon, DataSync.SendIcon },
        { ServiceCommand.EffectPicture, Requests.Ignore },

        // Rankings and links
        { ServiceCommand.OpenRanking, Rankings.Open },
        { ServiceCommand.Challenge, Challenges.Open },
        { ServiceCommand.CommunityLinks, Community.Answer },

        // Character and account
        { ServiceCommand.Ready, Arrival.Ready },
        { ServiceCommand.CreateCharacter, Arrival.Create },
        { ServiceCommand.DeleteAccount, Arrival.DeleteAccount },
        { ServiceCommand.ChoosePack, Store.ChoosePack },
        { ServiceCommand.ChangeName, Renaming.Rename },
        { ServiceCommand.DropQuest, (Player player) => player.DropMainQuest() },

        // Events
        { ServiceCommand.FlipCard, LuckyCards.Flip },
        { ServiceCommand.DungeonReward, Earnings.TakeChests },
        { ServiceCommand.BattleReward, Earnings.TakeSpoils },

        // Clan
        { ServiceCommand.ClanInfo, ClanRecord.SendInfo },
        { ServiceCommand.ClanMembers, ClanRecord.SendMembers },
        { ServiceCommand.ClanStore, ClanRecord.SendStore },
        { ServiceCommand.ClanLog, ClanRecord.SendLog },
        { ServiceCommand.CreateClan, ClanJoining.BeginFounding },
        { ServiceCommand.LeaveClan, ClanJoining.Leave },
        { ServiceCommand.ExpelFromClan, ClanJoining.Expel },
        { ServiceCommand.ClanRank, ClanAffairs.Appoint },
        { ServiceCommand.ClanNotice, ClanAffairs.WriteNotice },
        { ServiceCommand.PayIntoClan, ClanAffairs.PayIn },
        { ServiceCommand.TakeFromClan, ClanAffairs.TakeOut },
        { ServiceCommand.RaiseClanLevel, ClanAffairs.RaiseLevel },
        { ServiceCommand.InviteToClanDungeon, ClanAffairs.Train },
        { ServiceCommand.InviteToClanBattle, ClanAffairs.CallToWar },
        { ServiceCommand.InviteClanToBattle, ClanAffairs.CallAllToWar },
        { ServiceCommand.JoinClanBattle, ClanAffairs.JoinWar },
        { ServiceCommand.GiveClanItem, ClanStore.Give },
        { ServiceCommand.UseClanItem, ClanStore.Use },
        { ServiceCommand.UnlockClanSlot, ClanStore.UnlockArt },

        // Bag
        { ServiceCommand.SplitStack, Belongings.SplitStack },
        { ServiceCommand.MoveUpgrade, GearWork.MoveUpgrade },
    };
}
