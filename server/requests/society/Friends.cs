/*
 * Keeps each character's lists of friends and enemies by name, shows them to the client and takes
 * a player to a named person. A friendship is not stored as such: IsReturned derives it by looking
 * into the other character's list. Add sends new names to Befriend, which saves the change and
 * informs both sides, while a name already listed at most repeats the offer. People are found
 * through FindPerson, which can return an actor as well as a player.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>Each character has its own lists. Two that have added each other are friends; actors add everybody back.</summary>
static class Friends
{
    /// <summary>The text box in which the player names the friend to travel to.</summary>
    public const int TravelBox = 1;

    const int Added = 0, Confirmed = 1, Mutual = 3, MostFriends = 100, TravelOrder = 279;

    static readonly Text
        ListFull = new("Danh sách bạn bè đã đầy.", "Your list of friends is full.", "รายชื่อเพื่อนเต็มแล้ว"),
        NotYourself = new("Không thể kết bạn với chính mình.", "You cannot add yourself.", "เพิ่มตัวเองเป็นเพื่อนไม่ได้"),
        Listed = new("Người này đã có trong danh sách.", "That player is on your list already.", "ผู้เล่นนี้อยู่ในรายชื่อแล้ว");

    /// <summary>Adding a friend again repeats the offer, which clients forget with every change of map.</summary>
    public static void Add(Player player, ByteReader fields)
    {
        string name = fields.Text();

        Person? friend = player.Game.FindPerson(name, player.Room);
        if (friend is null) player.Refuse(Notices.NotOnline(name));
        else if (friend == player) player.Refuse(NotYourself);
        else if (player.Self.Friends.Contains(friend.Name))
        {
            // The offer is repeated only to a player who has not added this one back.
            if (friend is Player other && !IsReturned(player, other.Name)) Offer(player, other);
            player.Note(Listed);
            player.Progress(StepKind.Friend);
        }
        else if (player.Self.Friends.Count >= MostFriends) player.Refuse(ListFull);
        else Befriend(player, friend);
    }

    static void Befriend(Player player, Person friend)
    {
        player.Self.Friends.Add(friend.Name);
        // A new friend leaves the list of enemies, which keeps each name on one list. Remove
        // relies on this.
        player.Self.Enemies.Remove(friend.Name);
        player.Game.Accounts.Save();

        // If the other had added this player before, both are told that the friendship is
        // confirmed. Otherwise this player sees a one-sided entry and the other receives an offer.
        bool isMutual = IsReturned(player, friend.Name);
        Announce(player, friend, isMutual ? Confirmed : Added);
        if (friend is Player other)
        {
            if (isMutual) Announce(other, player, Confirmed);
            else Offer(player, other);
        }
        player.Progress(StepKind.Friend);
    }

    /// <summary>
    /// The asker is a Person, so an actor can make an offer too.
    /// </summary>
    public static void Offer(Person asker, Player other) => other.Send(MainCommand.InviteFriend, w => PersonRecord.WriteAsker(w, asker));

    static void Announce(Player player, Person friend, int relation) => player.Send(MainCommand.FriendAdded, w =>
    {
        w.Text(friend.Name).Byte(relation).Byte(friend.Self.Class).Short(friend.Level);
        PersonRecord.WriteVitals(w, friend);
        w.Byte(friend.Self.Hair).Byte(friend.Self.Gender);
    });

    /// <summary>
    /// A name without a stored character counts as returned, which is how actors add everybody
    /// back.
    /// </summary>
    static bool IsReturned(Player player, string name) => player.Game.Accounts.FindCharacter(name)?.Friends.Contains(player.Name) ?? true;

    public static void List(Player player) => player.Send(StateCommand.Friends, w => w.Each(player.Self.Friends, (_, name) =>
    {
        WorldData world = player.Game.World;
        Person? online = player.Game.FindPerson(name, player.Room);
        w.Text(name);
        // A person who is found supplies current values, and an absent character comes from the
        // accounts. If neither exists, zeros fill the same fields so that the row keeps its
        // layout.
        if ((online?.Self ?? player.Game.Accounts.FindCharacter(name)) is { } self)
        {
            // An absent character has no Stats at hand, so they are computed from the stored
            // record to get the maximum values.
            Stats stats = online?.Stats ?? new(world, self);
            w.Byte(self.Class).Short(Stats.Level(world, self.Exp)).Int(self.Hp).Int(stats.MaxHp).Int(self.Mp).Int(stats.MaxMp);
        }
        else w.Byte(0).Short(0).Int(0).Int(0).Int(0).Int(0);
        w.Bool(online is not null);
        // Gender and hair follow only when the flag before them is true.
        if (online is not null) w.Byte(online.Self.Gender).Short(online.Self.Hair);
        w.Byte(IsReturned(player, name) ? Mutual : Added);
    }));

    /// <summary>Clients that want only enemies online show the rows of the mutual kind.</summary>
    public static void ListEnemies(Player player) => player.Send(StateCommand.Enemies,
        w => w.Each(player.Self.Enemies, (_, name) => w.Text(name).Byte(player.Game.FindPerson(name, player.Room) is null ? Added : Mutual)));

    /// <summary>Each name is on one list only.</summary>
    public static void Remove(Player player, ByteReader fields)
    {
        string name = fields.Text();

        bool wasEnemy = player.Self.Enemies.Remove(name);
        // The friends are searched only if the name was no enemy. An unknown name changes nothing
        // and is not saved, but it is still answered as a removed friend.
        if (wasEnemy || player.Self.Friends.Remove(name)) player.Game.Accounts.Save();
        player.Send(wasEnemy ? StateCommand.RemoveEnemy : StateCommand.RemoveFriend, w => w.Text(name));
    }

    /// <summary>
    /// The travel order is looked for in the bag but not used up here. A person without a room is
    /// treated as not online, since there is nowhere to go.
    /// </summary>
    public static void TravelTo(Player player, string name)
    {
        if (!player.Self.Bag.Any(item => item?.Template == TravelOrder)) player.Refuse(Notices.NoSuchThing);
        else if (player.IsDead) player.Refuse(Notices.NothingHappens);
        else if (player.Game.FindPerson(name, player.Room) is not { Room: { } room } other) player.Refuse(Notices.NotOnline(name));
        else player.GoNear(room, other.Self.X, other.Self.Y);
    }
}
