using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>The ranking of all fighters, and the fights in which doubles represent them.</summary>
sealed class Arena(Game game)
{
    public const int Map = 91;

    /// <summary>How many places above their own players can challenge.</summary>
    public const int Reach = 3;

    const int PointsPerLevel = 100, YenPerLevel = 4321, GoldPerLevel = 15, SecondsToLeave = 3, SecondsBetweenShows = 5, ShowFights = 3;

    // Leaves room for players between two actors of the same level.
    const int PointsPerPlace = 5;

    // All actors, whether or not their room is open.
    readonly Character[] regulars = [.. game.World.Maps.Values.SelectMany(map => map.Actors)
        .OrderByDescending(role => role.Level).DistinctBy(role => role.Name).Select((role, place) => Regular(game, role, place))];

    public IEnumerable<Character> Everybody => regulars.Concat(game.Accounts.SavedCharacters);

    /// <summary>The ranking. Of two characters with the same points, the older one is higher.</summary>
    public List<Character> Ladder => [.. Everybody.OrderByDescending(who => who.ArenaPoints).ThenBy(who => who.Id)];

    // Actors in pairs. The first pairs fight for show, the others wait for their turn.
    List<Character[]> Pairs => field ??= [.. regulars.Chunk(2).Where(pair => pair.Length == 2)];

    /// <summary>The pairs that fight for show, one in each of the first zones.</summary>
    public IEnumerable<Character[]> Shows => Pairs.Take(ShowFights);

    static Character Regular(Game game, MapActor role, int place)
    {
        Character who = Actor.Dress(game, role);
        who.ArenaPoints = role.Level * PointsPerLevel - place * PointsPerPlace;
        (who.Yen, who.Gold) = (role.Level * YenPerLevel, role.Level * GoldPerLevel);
        return who;
    }

    public void Challenge(Player player, Character rival, Action<bool> afterwards)
    {
        Actor standIn = CallDouble(rival, player.Room!, Opposite(player));
        Fight(player, standIn, winner =>
        {
            if (winner == player) Raise(player.Self, rival);
            afterwards(winner == player);
        });
    }

    /// <summary>A few steps from the player, on the side with more room.</summary>
    static Place Opposite(Player player)
    {
        const int Distance = 4 * Tiles.Size;
        (GameMap map, int x, int y) = (player.Room!.Map, player.Self.X, player.Self.Y);
        int there = new[] { x + Distance, x - Distance }.Select(goal => map.WalkTo(goal, x, y)).MaxBy(place => Math.Abs(place - x));
        return map.SafePlace(there, y);
    }

    // Moves the winner just above the loser. Characters above get more points where they need them to stay there.
    void Raise(Character winner, Character loser)
    {
        List<Character> ladder = Ladder;
        int place = ladder.IndexOf(loser);
        if (ladder.IndexOf(winner) < place) return;

        int points = winner.ArenaPoints = loser.ArenaPoints + 1;
        for (int above = place - 1; above >= 0 && ladder[above].ArenaPoints <= points; above--) ladder[above].ArenaPoints = ++points;
    }

    /// <summary>Does nothing if a show fight is going on in that room. The next pair follows while somebody watches.</summary>
    public void Stage(Character[] pair, Room room)
    {
        const int FirstColumn = 11, SecondColumn = 16;
        if (HasShow(room)) return;
        Actor first = CallDouble(pair[0], room, room.Map.Start with { X = FirstColumn * Tiles.Size });
        Fight(first, CallDouble(pair[1], room, room.Map.Start with { X = SecondColumn * Tiles.Size }), _ =>
        {
            Dismiss(first);
            game.Thread.After(SecondsBetweenShows, () =>
            {
                if (room.Players.Any() && !HasShow(room)) Stage(Relieve(pair), room);
            });
        });
    }

    static bool HasShow(Room room) => room.People.Any(person => person is Actor { DuelWith: Actor });

    /// <summary>Replaces the pair by the one that has waited longest, if any.</summary>
    Character[] Relieve(Character[] pair)
    {
        if (Pairs.Count <= ShowFights) return pair;
        Character[] next = Pairs[ShowFights];
        Pairs.RemoveAt(ShowFights);
        Pairs[Pairs.IndexOf(pair)] = next;
        Pairs.Add(pair);
        return next;
    }

    Actor CallDouble(Character who, Room room, Place at)
    {
        Actor standIn = new(game, new MapActor(at, who.Class, who.Gender, Stats.Level(game.World, who.Exp), 0, who.Name)) { IsDouble = true };
        room.Join(standIn);
        return standIn;
    }

    void Fight(Person challenger, Actor standIn, Action<Person?> afterwards)
    {
        standIn.AfterDuel = winner =>
        {
            Dismiss(standIn);
            afterwards(winner);
        };
        challenger.Challenge(standIn);
    }

    void Dismiss(Actor standIn) => game.Thread.After(SecondsToLeave, () => standIn.Room?.Leave(standIn));
}
