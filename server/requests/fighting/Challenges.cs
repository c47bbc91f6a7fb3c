/*
 * Serves the challenge menu of the arena. Open sends the ladder, the list of matches or the
 * tournament, and Choose acts on a name picked from the ladder, either describing that character
 * or starting a fight for the place. SendMatches stores its list on the player, and Watch later
 * finds a match there by the number sent with it. Places count from 0 inside the code and from 1
 * in what players see.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>The challenge menu: the ranking, the matches to watch, the tournament.</summary>
static class Challenges
{
    /// <summary>
    /// The first two are compared in Open, where another number brings the tournament. Inform is
    /// compared in Choose, where another number means a challenge.
    /// </summary>
    const int AskLadder = 0, AskMatches = 1, Inform = 0, MayChallenge = 1;
    const int LadderRows = 50, None = -1;

    // Clients recognise the first one by its text.
    static readonly Text
        open = new("có thể thách đấu", "can be challenged", "ท้าประลองได้"),
        tooHigh = new("còn quá cao", "out of your reach", "ยังสูงเกินไป"),
        own = new("hạng của bạn", "your place", "อันดับของคุณ"),
        title = new("Bảng thách đấu", "Arena ladder", "อันดับประลอง"),
        lost = new("Bạn chưa thắng, thứ hạng giữ nguyên.", "You did not win, and keep your place.", "คุณยังไม่ชนะ อันดับคงเดิม"),
        over = new("Trận đấu đã kết thúc.", "That match is over.", "การประลองจบแล้ว");

    public static void Open(Player player, ByteReader fields)
    {
        byte what = fields.Byte();

        if (what == AskLadder) SendLadder(player);
        else if (what == AskMatches) SendMatches(player);
        else Rankings.ShowTournament(player, isEntrants: false);
    }

    /// <summary>
    /// Only places above the player's own count, so the difference must be at least 1. From place
    /// 10, place 8 gives 2 and is in reach if Arena.Reach is 2 or more, while place 11 gives -1. A
    /// player who is not on the ladder has place -1 and reaches nobody.
    /// </summary>
    static bool IsInReach(int place, int ownPlace) => ownPlace - place is > 0 and <= Arena.Reach;

    // The top, the player's own place, and the places that the player can challenge.
    static void SendLadder(Player player)
    {
        List<Character> ladder = player.Game.Arena.Ladder;
        int ownPlace = ladder.IndexOf(player.Self);
        // One pass over the places keeps them in order and without duplicates. At place 80 the
        // player sees 0 to 49, then the places within reach above 80, then 80 itself.
        int[] places = [.. Enumerable.Range(0, ladder.Count).Where(place => place < LadderRows || place == ownPlace || IsInReach(place, ownPlace))];
        player.Send(MainCommand.Ranking, w => w.Byte(MayChallenge).Text(player.Read(title)).List(places, (_, place) =>
            WriteRow(w, player, ladder[place], place, Status(place, ownPlace))));
    }

    /// <summary>
    /// Places below the player's own get an empty text. So do all places if the player is not on
    /// the ladder, because no place is less than -1.
    /// </summary>
    static Text Status(int place, int ownPlace)
    {
        if (place == ownPlace) return own;
        if (IsInReach(place, ownPlace)) return open;
        return place < ownPlace ? tooHigh : Text.Empty;
    }

    static void WriteRow(ByteWriter w, Player reader, Character who, int place, Text status)
    {
        WorldData world = reader.Game.World;
        w.Text(who.Name).Int(place + 1).Text(reader.Read(status)).Byte(who.Hair);
        // An empty slot is written as -1 in place of a template number.
        foreach (int slot in (int[])[ItemTypes.Weapon, ItemTypes.Armour, ItemTypes.Trousers]) w.Short(who.Body[slot]?.Template ?? None).Byte(Stats.Look(world, who, slot));
        w.Byte(who.Gender).Byte(who.Class).Byte(PersonRecord.Cloak(who));
        w.Text($"Lv {Stats.Level(world, who.Exp)}"); // in place of a time, which this ranking does not have
    }

    public static void Choose(Player player, ByteReader fields)
    {
        byte what = fields.Byte();
        string name = fields.Text();

        List<Character> ladder = player.Game.Arena.Ladder;
        int ownPlace = ladder.IndexOf(player.Self);
        // The name comes from a list that may have aged, so reach is checked again on the present
        // ladder. This also holds for a mere description.
        int place = ladder.FindIndex(who => who.Name == name && IsInReach(ladder.IndexOf(who), ownPlace));
        if (place < 0) player.Refuse(Notices.NoQuarrelNow);
        else if (what == Inform) player.Client.Tell(Describe(player.Game.World, ladder[place], place + 1));
        else if (player.IsDead || player.Rival is not null) player.Refuse(Notices.NoQuarrelNow);
        else player.Game.Arena.Challenge(player, ladder[place], hasWon => player.Note(hasWon ? Risen(player) : lost));
    }

    static Text Describe(WorldData world, Character who, int rank)
    {
        Text @class = world.Classes[who.Class].Name;
        int level = Stats.Level(world, who.Exp);
        return new($"{who.Name}: hạng {rank}, {@class.Vi} cấp {level}.", $"{who.Name}: place {rank}, {@class.En} of level {level}.",
            $"{who.Name}: อันดับ {rank} {@class.In(Text.Thai)} เลเวล {level}");
    }

    /// <summary>
    /// Runs inside the callback of the challenge, so the rank is the one that the ladder shows at
    /// that moment.
    /// </summary>
    static Text Risen(Player player)
    {
        int rank = player.Game.Arena.Ladder.IndexOf(player.Self) + 1;
        return new($"Bạn lên hạng {rank}!", $"You rise to place {rank}!", $"คุณขึ้นสู่อันดับ {rank}!");
    }

    // The duels of other players, then the show fights, each in a zone of the arena.
    static void SendMatches(Player player)
    {
        Game game = player.Game;
        // The player's own duel is left out from both sides, whichever of the two is listed.
        IEnumerable<Match> duels = game.Players
            .Where(one => one != player && one.DuelWith != player && IsListed(one))
            .Select(one => Duel(one, one.DuelWith!));
        // Show fights take place on the arena map, so without that map in the data none are
        // offered.
        IEnumerable<Character[]> pairs = game.World.Maps.ContainsKey(Arena.Map) ? game.Arena.Shows : [];
        // The zone follows from the position among the shows: the first pair gets zone 1, the
        // second zone 2.
        IEnumerable<Match> shows = pairs.Select((pair, i) => ShowFight(game, pair, zone: i + 1));
        // The number of a match is sent as one byte, and the limit of 127 entries keeps it at 126
        // or less. The stored array must match what is sent, since Watch uses that number as an
        // index.
        player.Matches = [.. duels.Concat(shows).Take(sbyte.MaxValue)];
        player.Send(MainCommand.ListMatches, w => w.List(player.Matches, (_, match, id) => w.Byte(id).Text(match.First).Text(match.Second)));
    }

    // A duel of two players is listed once.
    static bool IsListed(Player one) => one.DuelWith is { } other && (other is Actor || one.Id < other.Id);

    /// <summary>
    /// The function runs when somebody asks to watch. It then gives the current room and position,
    /// or null if this duel is over.
    /// </summary>
    static Match Duel(Player one, Person other) =>
        new(one.Name, other.Name, () => one.DuelWith == other ? (one.Room!, new(one.Self.X, one.Self.Y)) : null);

    /// <summary>
    /// As with duels, the pair is looked up again when somebody asks to watch. Only then are the
    /// fighters staged in their room, and the watcher arrives at the start of the map.
    /// </summary>
    static Match ShowFight(Game game, Character[] pair, int zone) => new(pair[0].Name, pair[1].Name, () =>
    {
        if (!game.Arena.Shows.Contains(pair)) return null;
        Room room = game.Room(game.World.Maps[Arena.Map], zone);
        game.Arena.Stage(pair, room);
        return (room, room.Map.Start);
    });

    public static void Watch(Player player, ByteReader fields)
    {
        byte id = fields.Byte();

        // A number outside the list and a match that has ended both give null, and so the same
        // refusal.
        if (player.IsDead) player.Refuse(Notices.NothingHappens);
        else if (player.Matches.ElementAtOrDefault(id)?.Find() is var (room, at)) player.GoNear(room, at.X, at.Y);
        else player.Refuse(over);
    }
}
