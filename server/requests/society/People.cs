/*
 * Answers requests to look at other people and to change the player's own PK mode, phone and
 * birthday. Lookups by id try the player's room first and then the whole game, so somebody who has
 * just left the room can still be viewed. Changes are stored before they are sent, and the
 * messages carry the stored values.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>Views of other players, and the player's own details.</summary>
static class People
{
    public static void View(Player player, ByteReader fields)
    {
        string name = fields.Text();
        fields.Byte(); // how the client shows it
        int id = fields.Int();

        // The id decides if that person is in the room; otherwise the name is searched for.
        if ((player.Room!.Find(id) ?? player.Game.FindPerson(name, player.Room)) is not { } person)
        {
            player.Refuse(Notices.NotOnline(name));
            return;
        }
        player.Send(MainCommand.ViewPlayer, w => ViewRecord.Write(w, person));
        player.Send(MainCommand.ViewedPlayerExtras, w => w.Int(0).Byte(0).Byte(0)); // dungeons and cakes, which this world lacks
    }

    public static void ViewItem(Player player, ByteReader fields)
    {
        int id = fields.Int();
        bool fashion = fields.Bool();
        byte slot = fields.Byte();

        Character? who = (player.Room!.Find(id) ?? player.Game.People.FirstOrDefault(other => other.Id == id))?.Self;
        // An unknown person, an empty slot and a slot past the end all end in the same refusal.
        if ((fashion ? who?.Fashion : who?.Body)?.ElementAtOrDefault(slot) is not { } item)
        {
            player.Refuse(Notices.NoSuchThing);
            return;
        }
        ItemTemplate template = player.Game.World.Items[item.Template];
        player.Send(MainCommand.ViewPlayerItem, w => w
            .Bool(fashion).Byte(slot)
            .Int(-1).Int(Shops.Value(template)).Byte(template.Element)
            .LongList(ItemDetails.Options(player.Game.World, item), (_, option) => w.Byte(option.Option).Short(option.Value)));
    }

    public static void Refresh(Player player, ByteReader fields)
    {
        List<Person> people = [];
        // Each id is read even if its person has left the room, which keeps the reader in step;
        // such people are missing from the reply. A count of 0 gives an empty list.
        for (int left = fields.Byte(); left > 0; left--)
            if (player.Room!.Find(fields.Int()) is { } person) people.Add(person);
        player.Send(MainCommand.RefreshPlayers,
            w => w.List(people, (_, person) => w.Int(person.Id).Short(person.Self.X).Short(person.Self.Y).Int(person.Self.Hp)));
    }

    public static void ChangePkMode(Player player, ByteReader fields)
    {
        // A byte cannot be negative, so only the upper end needs a limit: anything above
        // SecondSide becomes SecondSide.
        player.PkMode = Math.Min((int)fields.Byte(), Person.SecondSide);
        player.Room!.Tell(StateCommand.PkModeChanged, w => w.Int(player.Id).Byte(player.PkMode));
    }

    public static void ChangePhone(Player player, ByteReader fields) => SetPhone(player, fields.Line());

    /// <summary>
    /// Needs a client that is logged in to an account. The reply carries the birthday along with
    /// the phone.
    /// </summary>
    public static void SetPhone(Player player, string phone)
    {
        Account account = player.Client.Account!;
        account.Phone = phone;
        player.Send(FeatureCommand.Phone, w => w.Text(account.Phone).Text(account.Birthday));
    }

    public static void ChangeBirthday(Player player, ByteReader fields)
    {
        Account account = player.Client.Account!;
        account.Birthday = fields.Line();
        player.Send(FeatureCommand.Birthday, w => w.Text(account.Birthday));
    }
}
