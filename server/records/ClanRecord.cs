/*
 * Writes what a client is told about the player's clan: name and rank inside a character's record,
 * and separate messages for info, members, store and log. Everything starts from Clans.Of, and a
 * person without a clan leads to empty text, empty lists or zero. The day's numbers need
 * clan.Begin(Clans.Today) before they are read, which TrainingsLeft and SendInfo do themselves.
 */
using System.Globalization;
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>The player's own clan. Without one, all lists are empty.</summary>
static class ClanRecord
{
    static readonly Text[] advice =
    [
        new($"Lập gia tộc tốn {ClanJoining.FoundingGold} vàng.", $"Founding one costs {ClanJoining.FoundingGold} gold.", $"ก่อตั้งแคลนใช้ {ClanJoining.FoundingGold} โกลด์"),
        new("Hoặc xin một tộc trưởng ở gần:", "Or join the clan of a chief nearby:", "หรือขอเข้าแคลนของหัวหน้าที่อยู่ใกล้:"),
        new("mở Nhóm, Gần đây, bấm ba gạch", "open Party, Nearby, click his three", "เปิด ปาร์ตี้ > ใกล้เคียง กดสามขีด"),
        new("cạnh tên, rồi chọn \"Xin vào tộc\".", "bars, then \"Apply to the clan\".", "ข้างชื่อเขา แล้วกด \"ขอเข้าแคลน\""),
    ];

    /// <summary>Writes the clan inside a character's record.</summary>
    public static void WriteMembership(ByteWriter w, Person person)
    {
        // The rank byte follows only when there is a clan, so a reader must take the empty name as
        // the sign that no rank comes.
        if (person.Game.Clans.Of(person) is { } clan) w.Text(clan.Name).Byte((int)clan.Find(person)!.Rank);
        else w.Text("");
    }

    public static int TrainingsLeft(Person person)
    {
        Clan? clan = person.Game.Clans.Of(person);
        // Begin comes first so that Trainings is read for today and not for an earlier day.
        clan?.Begin(Clans.Today);
        return clan?.Trainings ?? 0;
    }

    public static void SendInfo(Player player) => player.Send(ServiceCommand.ClanInfo, w =>
    {
        if (player.Game.Clans.Of(player) is not { } clan)
        {
            // The leading false tells the client that lines of advice follow in place of the
            // clan's fields.
            w.Bool(false).List(advice, (_, line) => w.Text(player.Read(line)));
            return;
        }
        clan.Begin(Clans.Today);
        w.Bool(true).Text(clan.Name).Text(clan.Chief.Name).Text(clan.Deputy?.Name ?? "");
        w.Short(clan.Members.Count).Byte(clan.Trainings).Byte(clan.Level);
        w.Int(clan.Exp).Int(clan.NextExp);
        w.Int(clan.Silver).Int(clan.Upkeep).Int(clan.NextFee);
        w.Text(clan.Founded.ToString("dd/MM/yyyy", CultureInfo.InvariantCulture));
        // The motto is shown only while the notice is empty, and in the player's language; a
        // notice goes out as it was written.
        w.Text(clan is { Notice: "", Motto: { } motto } ? player.Read(motto) : clan.Notice);
        w.Int(clan.Tokens).Byte(clan.Arts);
    });

    public static void SendMembers(Player player) => player.Send(ServiceCommand.ClanMembers, w =>
    {
        Game game = player.Game;
        List<ClanMember> members = game.Clans.Of(player)?.Members ?? [];
        w.LongList(members, (_, member) =>
        {
            // For actors, and when no character of that name is found, class and level come from
            // the ClanMember. Otherwise the level is worked out from the character's present
            // experience.
            Character? self = member.IsActor ? null : game.Accounts.FindCharacter(member.Name);
            w.Byte(self?.Class ?? member.Class).Byte(self is null ? member.Level : Stats.Level(game.World, self.Exp));
            w.Byte((int)member.Rank).Text(member.Name).Int(member.Points).Bool(game.Clans.IsOnline(member));
        });
        // This second pass must use the same list in the same order: the third number here belongs
        // to the third member above.
        w.Each(members, (_, member) => w.Int(member.WeekPoints));
    });

    public static void SendStore(Player player) => player.Send(ServiceCommand.ClanStore,
        w => w.List(player.Game.Clans.Of(player)?.Store ?? [], (_, item) => w.Short(item.Quantity).Short(item.Template)));

    public static void SendLog(Player player) => player.Send(ServiceCommand.ClanLog,
        w => w.Text(string.Join('\n', player.Game.Clans.Of(player)?.Log ?? [])));
}
