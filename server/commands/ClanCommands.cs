/*
 * Lets one player try clan features with the actors in the room as the other side. The methods
 * look for a suitable actor through Near or Clanless, then hand over to ClanJoining, ClanAffairs
 * or Clans, which do the actual work. Appoint and Grow need no actor nearby: they change the
 * player's own clan and report it with Clans.Changed.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>Commands for what otherwise takes other clan members, or months.</summary>
static class ClanCommands
{
    static readonly Text
        NobodyFree = new("Ở đây không có ai như vậy: hãy thử /join.", "Nobody here can do that: try /join.", "ที่นี่ไม่มีใครทำได้ ลองใช้ /join"),
        AskYourChief = new("Hãy hỏi tộc trưởng của bạn.", "Ask your chief for that.", "ลองขอหัวหน้าแคลนของคุณ");

    public static readonly CommandTable Table = new(new("Gia tộc", "Clans", "แคลน"))
    {
        { "clan", "", "mời vào gia tộc", "an invitation to a clan", (player, _) => Invite(player) },
        { "joinclan", "", "xin vào gia tộc của bạn", "a request to join your clan", (player, _) => Apply(player) },
        { "clanrank", "[0-4]", "tộc trưởng của máy chủ bổ nhiệm bạn", "one of the server's own chiefs appoints you", Appoint },
        { "clanlevel", "[1-30]", "cấp gia tộc, kèm ngân sách", "your clan's level, and a budget to go with it", Grow },
        { "clanwar", "[xu] | [silver]", "mời vào gia tộc chiến; có tiền cược là lời thách", "a call to a clan war; with a bet, a challenge", Call },
    };

    /// <summary>
    /// Starts at the end of Locals, so without a filter the first match is the same actor that
    /// PeopleCommands acts on.
    /// </summary>
    static IEnumerable<Actor> Near(Player player) => player.Room!.Locals.Reverse();

    static Actor? Clanless(Player player) => Near(player).FirstOrDefault(actor => player.Game.Clans.Of(actor) is null);

    static void Invite(Player player)
    {
        Clans clans = player.Game.Clans;
        // An actor who is already an elder or higher is preferred. Only when there is none does
        // Recruit change a clan's members to provide one.
        if ((Near(player).FirstOrDefault(actor => clans.RankOf(actor) >= ClanRank.Elder) ?? Recruit(player)) is { } officer)
            ClanJoining.SendInvitation(officer, clans.Of(officer)!, player);
        else player.Refuse(NobodyFree);
    }

    // Makes a nearby actor an elder in a clan of actors.
    static Actor? Recruit(Player player)
    {
        if (Clanless(player) is not { } actor) return null;
        // The clan must be led by an actor, have a free place, and have no member with this
        // actor's name, because members can be looked up by name.
        Clan? clan = player.Game.Clans.All.Find(clan => clan.Chief.IsActor && clan.Members.Count < clan.Places && clan.Find(actor.Name) is null);
        if (clan is null) return null;
        player.Game.Clans.Add(clan, actor, ClanRank.Elder);
        return actor;
    }

    static void Apply(Player player)
    {
        // The player's own clan is settled first; without one from Require the command ends before
        // any actor is chosen.
        if (player.Game.Clans.Require(player, ClanRank.Elder) is not { } clan) return;
        if (Clanless(player) is { } actor) ClanJoining.SendApplication(actor, clan, player);
        else player.Refuse(NobodyFree);
    }

    static void Appoint(Player player, Arguments number)
    {
        Clans clans = player.Game.Clans;
        if (clans.Require(player) is not { } clan) return;
        if (!clan.Chief.IsActor)
        {
            player.Refuse(AskYourChief);
            return;
        }
        // The number is cast straight to the enum, so the commands depend on the order of the
        // ranks. Without a number it is Deputy, and anything above Chief is limited to Chief.
        var rank = (ClanRank)number.Number((int)ClanRank.Deputy, (int)ClanRank.Chief);
        // The present deputy steps down to elder first, so that the clan doesn't get two. If that
        // deputy is the player, the next call gives the rank back.
        if (rank == ClanRank.Deputy && clan.Deputy is { } former) clans.Appoint(clan, former, ClanRank.Elder);
        clans.Appoint(clan, clan.Find(player)!, rank);
        clans.Changed(clan);
    }

    static void Grow(Player player, Arguments number)
    {
        const int SilverALevel = 3_000_000;
        if (player.Game.Clans.Require(player) is not { } clan) return;
        // Without a number the clan rises by one level, up to TopLevel. Number lets 0 through, so
        // Max keeps the level at 1 or more.
        clan.Level = Math.Max(1, number.Number(clan.Level + 1, Clan.TopLevel));
        // Silver is topped up but never lowered: at level 5 a clan with 2,000,000 gets 15,000,000,
        // and one with 20,000,000 keeps what it has.
        clan.Silver = Math.Max(clan.Silver, clan.Level * SilverALevel);
        player.Game.Clans.Changed(clan);
    }

    static void Call(Player player, Arguments number)
    {
        // A missing, unreadable or negative bet becomes 0, which means a plain call instead of a
        // challenge.
        int bet = number.Number(0, Clan.MostSilver);
        if (Near(player).FirstOrDefault() is not { } actor) player.Refuse(NobodyFree);
        else if (bet == 0) ClanAffairs.Call(actor, player);
        else
        {
            // The actor is remembered on the player as well as sent, so that the server and the
            // client mean the same caller.
            player.ClanCaller = actor;
            player.Send(MainCommand.AcceptBattleInvitation, w => w.Int(actor.Id).Int(bet));
        }
    }
}
