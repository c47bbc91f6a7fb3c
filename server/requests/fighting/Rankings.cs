/*
 * Builds the ranking tables and the view of the tournament. Show picks the source, the order and
 * the row format for a kind, and the generic Send cuts the result to the top rows and writes it
 * under the title. ShowTournament takes its teams straight from the arena ladder. Both views use
 * the same command, told apart by its first byte.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>The rankings of all characters and actors, and the tournament of the best in the arena.</summary>
static class Rankings
{
    /// <summary>
    /// Clients send these numbers to choose a table and get them back with it. A kind that is
    /// passed to Send needs an entry in titles, or the lookup throws.
    /// </summary>
    const int Wealth = 0, Level = 1, Clans = 2, Strengthening = 5, OwnClass = 6;
    const int Table = 2, Tournament = 3, Rows = 20, Entrants = 8;

    static readonly Dictionary<int, Text> titles = new()
    {
        [Wealth] = new("Top đại gia", "Top wealth", "อันดับเศรษฐี"),
        [Level] = new("Top cao thủ", "Top masters", "อันดับยอดฝีมือ"),
        [Clans] = new("Top gia tộc", "Top clans", "อันดับแคลน"),
        [Strengthening] = new("Top cường hóa", "Top equipment", "อันดับอุปกรณ์"),
        [OwnClass] = new("Top lớp của bạn", "Top of your class", "อันดับในอาชีพ"),
    };

    static readonly Text entrantsTitle = new("Ghi danh", "Entrants", "ผู้สมัคร"), pairingsTitle = new("Tứ kết", "Quarter-finals", "รอบ 8 คนสุดท้าย");

    public static void Open(Player player, ByteReader fields) => Show(player, fields.Byte());

    public static void Show(Player player, int kind)
    {
        WorldData world = player.Game.World;
        IEnumerable<Character> all = player.Game.Arena.Everybody;
        switch (kind)
        {
            case Wealth:
                Send(player, kind, all.OrderByDescending(who => who.Yen), (w, who) => w.Text(who.Name).Long(who.Yen));
                break;
            case Level or OwnClass:
                // For Level the first half of the filter is true for everybody; for OwnClass the
                // class decides. Sorting by experience also orders characters within one level.
                Send(player, kind, all.Where(who => kind == Level || who.Class == player.Self.Class).OrderByDescending(who => who.Exp),
                    (w, who) => WriteLevel(w, who).Text(ClassOf(player, who)));
                break;
            case Clans:
                // Tuples compare their first part first, so a clan of level 5 with little
                // experience stands before one of level 4 with much.
                Send(player, kind, player.Game.Clans.All.OrderByDescending(clan => (clan.Level, clan.Exp)),
                    (w, clan) => w.Text(clan.Name).Short(clan.Level).Text(clan.Chief.Name).Text($"{clan.Members.Count}/{clan.Places}"));
                break;
            case Strengthening:
                // Characters who wear nothing are dropped first, and this is what makes the "!"
                // after BestWorn valid here and in the row.
                Send(player, kind, all.Where(who => BestWorn(who) is not null).OrderByDescending(who => BestWorn(who)!.Upgrade),
                    (w, who) => WriteLevel(w, who).Text(Describe(BestWorn(who)!)));
                break;
            default:
                player.Refuse(Notices.NothingHere);
                break;
        }

        ByteWriter WriteLevel(ByteWriter w, Character who) => w.Text(who.Name).Short(Stats.Level(world, who.Exp));
        string Describe(Item item) => $"{player.Read(world.Items[item.Template].Name)} +{item.Upgrade}";
    }

    /// <summary>
    /// OfType skips the empty slots, and MaxBy gives null when no item is left.
    /// </summary>
    static Item? BestWorn(Character who) => who.Body.OfType<Item>().MaxBy(item => item.Upgrade);

    static string ClassOf(Player reader, Character who) => reader.Read(reader.Game.World.Classes[who.Class].Name);

    static void Send<T>(Player player, int kind, IEnumerable<T> inOrder, Action<ByteWriter, T> writeRow)
    {
        // Made into an array first, because the number of rows is written before the rows, and a
        // ranking may have fewer than 20.
        T[] best = [.. inOrder.Take(Rows)];
        player.Send(MainCommand.Alert, w => w.Byte(Table).Byte(kind).Byte(best.Length).Text(player.Read(titles[kind])).Each(best, writeRow));
    }

    /// <summary>Everybody is a team of one, named after the class. The first meets the last.</summary>
    public static void ShowTournament(Player player, bool isEntrants)
    {
        Character[] teams = [.. player.Game.Arena.Ladder.Take(Entrants)];
        // The last number but one in a row is the index of the opponent: among 8 teams, 0 meets 7
        // and 3 meets 4. The flag for entrants changes only the title and the byte before the
        // counts.
        player.Send(MainCommand.Alert, w => w
            .Byte(Tournament).Bool(isEntrants).Byte(teams.Length).Byte(teams.Length).Text(player.Read(isEntrants ? entrantsTitle : pairingsTitle))
            .Each(teams.Index(), (_, team) => w.Text(ClassOf(player, team.Item)).Int(team.Item.Gold).Byte(teams.Length - 1 - team.Index).Text(team.Item.Name)));
    }
}
