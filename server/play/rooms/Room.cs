/*
 * Holds the people, monsters and ground items of one zone and passes their messages to the players
 * in it. The constructor fills the room from the map; Enter brings in a player and sends it the
 * room's state, while Join adds anybody and tells those already there. Tick drives monsters,
 * recovery and actors, and Leave undoes a person's ties to the room. The other parts of the class
 * share these lists and send through Tell.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>One zone of a map, with everybody and everything in it.</summary>
sealed partial class Room
{
    readonly List<Person> people = [];
    readonly List<GroundItem> items = [];
    readonly List<Monster> monsters;
    /// <summary>
    /// Counts up for item ids; Add masks it to 15 bits, so 0 follows 32767.
    /// </summary>
    int nextItem;

    public Room(Game game, GameMap map, int zone)
    {
        Game = game;
        Map = map;
        Zone = zone;
        // A monster's index equals its position here. Summoned ones are appended, so removing them
        // leaves the indexes of the map's own monsters valid.
        monsters = [.. map.Monsters.Select((spawn, i) => new Monster(i, spawn, game.World.Monsters[spawn.Template]))];
        foreach (MapItem item in map.Items) Grow(item.Template, item.At.X, item.At.Y);
        foreach (MapActor actor in map.Actors) people.Add(new Actor(game, actor) { Room = this });
    }

    public Game Game { get; }
    public GameMap Map { get; }
    public int Zone { get; }
    public IReadOnlyList<Monster> Monsters => monsters;
    public IReadOnlyList<GroundItem> Items => items;
    public IReadOnlyList<Person> People => people;
    public IEnumerable<Player> Players => people.OfType<Player>();

    /// <summary>All actors that accept requests: doubles only fight.</summary>
    public IEnumerable<Actor> Locals => people.OfType<Actor>().Where(actor => !actor.IsDouble);

    /// <summary>Clients know villages by these numbers, and allow only duels there.</summary>
    public bool IsVillage => Map.Id is 1 or 10 or 17 or 22 or 27 or 32 or 38 or 43 or 48 or 72;

    public Person? Find(int id) => people.Find(person => person.Id == id);

    /// <summary>The first free place at or beside this one, on the same floor; the place itself if all are taken.</summary>
    public Place FreePlace(Place at, Person? except = null)
    {
        // In tiles. A walk ends one tile before its goal.
        int[] goals = [0, 3, -3, 5, -5];
        // Evaluated lazily in the order of the goals, so nearer places win: an unobstructed goal
        // of 3 ends two tiles away, 5 four.
        return goals.Select(goal => at with { X = Map.WalkTo(at.X + goal * Tiles.Size, at.X, at.Y) }).FirstOrDefault(IsFree, at);

        bool IsFree(Place place) => !Map.IsBesideExit(place.X, place.Y) && !Map.IsBesideNpc(place.X, place.Y)
            && !people.Exists(person => person != except && person.IsNear(place.X, place.Y, Tiles.Size, Tiles.Size));
    }

    public void Tell(Command command, Action<ByteWriter> fields, Person? except = null)
    {
        // Written once, then the same bytes go to each recipient.
        var payload = new ByteWriter();
        fields(payload);
        foreach (Player player in Players.ToArray())
            if (player != except) player.Client.Send(command, payload.Written);
    }

    public void Enter(Player player, Place at)
    {
        player.Game.Log.Line($"{player.Name} enters map {Map.Id}");
        player.Room = this;
        (player.Self.Map, player.Self.X, player.Self.Y) = (Map.Id, at.X, at.Y);
        player.Client.Send(MainCommand.ClearMap);
        player.Client.Send(MainCommand.MapInfo, w => MapRecord.Write(w, this, player));
        foreach (Person other in people)
        {
            player.Send(MainCommand.OtherJoins, w => PersonRecord.WriteJoining(w, other));
            if (other.IsMounted) player.Send(StateCommand.Mounts, w => PersonRecord.WriteMounts(w, other));
        }
        // Only after the list above, which would otherwise include the player itself.
        Join(player);
        foreach (Person other in people) other.ShowCompanions(player);
        if (player.IsMounted) player.ShowMount();
    }

    public void Join(Person person)
    {
        person.Room = this;
        Tell(MainCommand.OtherJoins, w => PersonRecord.WriteJoining(w, person));
        foreach (Player player in Players) person.ShowCompanions(player);
        // Added after Tell, so a player gets no message of its own arrival.
        people.Add(person);
    }

    public void Leave(Person person)
    {
        person.EndQuarrels();
        person.CancelTrade(Person.SomebodyLeft);
        if (person is Actor) person.Party?.Remove(person); // for good: only players go on to another room
        people.Remove(person);
        person.HideClone();
        person.Room = null;
        // Otherwise a monster would keep fighting somebody who is gone.
        foreach (Monster monster in Monsters)
            if (monster.Target == person) monster.Target = null;
        Tell(MainCommand.OtherLeaves, w => w.Int(person.Id));
        // Actors don't count: summoned monsters go with the last player.
        if (!Players.Any()) SendSummonedAway();
    }

    public void Tick()
    {
        // Without players the room stands still, though delayed actions such as revivals still
        // run.
        if (!Players.Any()) return;
        foreach (Monster monster in Monsters) Live(monster);
        foreach (Player player in Players) player.Recover();
        // Copied, because a change of the list during the loop would throw.
        foreach (Actor actor in people.OfType<Actor>().ToArray()) actor.Act();
    }
}
