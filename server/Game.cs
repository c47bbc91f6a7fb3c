/*
 * Holds what all players share: the connected clients, and the rooms opened so far by map and
 * zone. PracticeServer builds one Game and posts Tick and Close to the GameThread, so the list and
 * the dictionary need no locks. Room opens a room at its first use, and Tick drives it from then
 * on. Close ends the run with a last save.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>The running world: its players and its open rooms.</summary>
sealed class Game(WorldData world, AccountStore accounts, GameThread thread, ServerLog log, Faults faults)
{
    /// <summary>The address that clients are told to connect to.</summary>
    public const string Host = "127.0.0.1";

    /// <summary>
    /// Filled only by Room. Nothing removes an entry, so an opened room lasts as long as the Game.
    /// </summary>
    readonly Dictionary<(int Map, int Zone), Room> rooms = [];

    public WorldData World { get; } = world;
    public AccountStore Accounts { get; } = accounts;
    public GameThread Thread { get; } = thread;
    public ServerLog Log { get; } = log;
    public Faults Faults { get; } = faults;
    public Refusals Refusals { get; } = new();
    public required Random Random { get; init; }
    public List<Client> Clients { get; } = [];
    public required ServerList List { get; init; }
    public required int Port { get; init; }
    public int? FixedCode { get; init; }
    public bool RegisterFirst { get; init; }
    public bool Outfitted { get; init; }

    /// <summary>
    /// Built at first use, because each takes the finished Game, which a field initializer could
    /// not pass.
    /// </summary>
    public Market Market => field ??= new(this);
    public Clans Clans => field ??= new(this);
    public Arena Arena => field ??= new(this);

    /// <summary>
    /// A client without a player yet has null here, which OfType drops.
    /// </summary>
    public IEnumerable<Player> Players => Clients.Select(client => client.Player).OfType<Player>();
    public GameMap FirstMap => World.Maps.GetValueOrDefault(1) ?? World.Maps.Values.First();

    public Player? FindPlayer(string name) => Players.FirstOrDefault(player => player.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    public IEnumerable<Person> People => rooms.Values.SelectMany(room => room.People);

    /// <summary>Finds a person by name. An actor stands in every zone of its map: the one in the given room is preferred. Doubles are not found.</summary>
    public Person? FindPerson(string name, Room? near)
    {
        // Opens the first zone of the actor's map if nobody has been there yet.
        IEnumerable<Person> atHome = World.Maps.Values.Where(map => map.Actors.Any(actor => IsNamed(actor.Name))).SelectMany(map => Room(map, zone: 0).People);
        // The sequence is lazy, so atHome opens rooms only if no one before it fits. By then
        // People has been read to its end, and adding to the dictionary does not disturb it.
        return FindPlayer(name) ?? (near?.People ?? []).Concat(People).Concat(atHome)
            .FirstOrDefault(person => person is not Actor { IsDouble: true } && IsNamed(person.Name));

        bool IsNamed(string other) => other.Equals(name, StringComparison.OrdinalIgnoreCase);
    }

    public Room Room(GameMap map, int zone)
    {
        // Entering the room in the dictionary at once makes later calls for the same map and zone
        // share it.
        if (!rooms.TryGetValue((map.Id, zone), out Room? room)) rooms[(map.Id, zone)] = room = new Room(this, map, zone);
        return room;
    }

    /// <summary>
    /// Looks the room up directly instead of through Room, so that counting does not open one.
    /// </summary>
    public int CountPlayers(GameMap map, int zone) => rooms.TryGetValue((map.Id, zone), out Room? room) ? room.Players.Count() : 0;

    /// <summary>
    /// Counts each party once: two members of one party and a player without a party give 1.
    /// </summary>
    public int CountParties(GameMap map, int zone) =>
        rooms.TryGetValue((map.Id, zone), out Room? room) ? room.Players.Select(player => player.Party).OfType<Party>().Distinct().Count() : 0;

    public void Tick()
    {
        // Walks over a copy, since a tick that opens a room would change the dictionary during the
        // loop. The new room has its first tick in the next round.
        foreach (Room room in rooms.Values.ToArray()) room.Tick();
    }

    public void TellOfSaving()
    {
        // Fault is read as it is now: a text means that saving fails, null that it works again.
        Log.Line(Accounts.Fault is { } fault ? $"nothing is saved: {fault}" : "all is saved again");
        foreach (Player player in Players)
            if (!player.Client.IsBot) player.Client.Tell(Accounts.Fault is null ? Notices.SavedAgain : Notices.NotSaved);
    }

    public void Close()
    {
        // Goodbye, which takes clients off this list, is posted to the same thread and so cannot
        // run during the loop.
        foreach (Client client in Clients) client.Close();
        Accounts.Save();
    }

    /// <summary>The town of a class, as clients know it.</summary>
    public static int TownOf(int @class) => @class switch { 3 or 4 => 72, 5 or 6 => 27, 7 or 8 => 160, _ => 1 };

    /// <summary>
    /// Pairs the classes as TownOf does: 3 and 4 give 10, while 1, 2 and any unlisted number give
    /// 9.
    /// </summary>
    public static int MasterOf(int @class) => @class switch { 3 or 4 => 10, 5 or 6 => 11, 7 or 8 => 40, _ => 9 };

    /// <summary>
    /// The upper bound is exclusive, so a random code is 1000 to 9999 and has four digits.
    /// </summary>
    public CodePicture DrawCode() => CodePicture.Draw(FixedCode ?? Random.Next(1000, 10_000));

    public static Item Create(ItemStack stack, bool isLocked = false) =>
        new() { Template = stack.Item, Quantity = stack.Quantity, Upgrade = stack.Upgrade, Locked = isLocked };

    /// <summary>Puts on the first clothes of the character's class.</summary>
    public void Dress(Character who, bool isArmed = true)
    {
        // Gender 1 takes the men's list, any other value the women's. The item's type is its slot
        // on the body, so whatever was worn there is replaced.
        ClassTemplate own = World.Classes[who.Class];
        foreach (int template in who.Gender == 1 ? own.WornByMen : own.WornByWomen)
            if (isArmed || World.Items[template].Type != ItemTypes.Weapon)
                who.Body[World.Items[template].Type] = new Item { Template = template, Locked = true };
    }
}
