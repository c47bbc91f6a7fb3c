/*
 * Writes the whole state of a player's own character, in Write at full length and in WriteChanged
 * after a switch to or from the clone. Both begin with WriteUpToFashion, so a field changed there
 * changes both messages; after it they differ in how fashion is laid out and in what ends the
 * record. Fields carry no names on the wire, so the order and width of the calls are the format.
 * The client must have an account by the time Write runs.
 */
namespace Kessar.Server;

/// <summary>The full state of the player's own character.</summary>
static class OwnRecord
{
    public static void Write(ByteWriter w, Player player)
    {
        Character self = player.Self;
        WriteUpToFashion(w, player);
        // No slot is named here. Each one is written in turn, an empty one as -1 alone, so the
        // position tells which slot it is.
        w.Each(self.Fashion, (_, item) => ItemRecord.WriteWorn(w, player.Game.World, item));
        WriteWhoIsPlayed(w, player);
        w.Short(0).Short(0).Short(0).Short(0);
        w.Int(self.Id); // account
        WriteBadges(w, player);
        w.Byte(player.Client.Account!.Channel);
        w.Short(-1); // map in focus
        // player.SideQuest decides whether there is a quest and self.SideQuest only gives its
        // number, so without a running quest -1 goes out whatever number the character holds.
        w.Short(player.SideQuest is null ? -1 : self.SideQuest);
        w.Bool(false); // potential points are spent by hand
        w.Text(player.Client.Account.Name);
        w.Text(player.Client.Account.Phone);
        w.Byte(self.Class);
        w.Text(player.Client.Account.Birthday);
    }

    /// <summary>Writes the character after a switch to or from the clone. Here each piece of fashion names its slot.</summary>
    public static void WriteChanged(ByteWriter w, Player player)
    {
        Character self = player.Self;
        WriteUpToFashion(w, player);
        foreach ((int slot, Item? item) in self.Fashion.Index())
        {
            // Slot, upgrade and element follow only when there is an item; after -1 the next slot
            // begins at once.
            w.Short(item?.Template ?? -1);
            if (item is not null) w.Byte(slot).Byte(item.Upgrade).Byte(player.Game.World.Items[item.Template].Element);
        }
        WriteWhoIsPlayed(w, player);
        w.Byte(self.Costume);
        w.Byte(Shortcuts.CloakKind(self));
        w.Byte(self.Class);
    }

    /// <summary>
    /// The character itself gives true and -1, its clone false and 0.
    /// </summary>
    static void WriteWhoIsPlayed(ByteWriter w, Player player) => w.Bool(!player.PlaysClone).Byte(PersonRecord.CloneIndex(player.PlaysClone));

    static void WriteUpToFashion(ByteWriter w, Player player)
    {
        Character self = player.Self;
        w.Int(self.Id);
        ClanRecord.WriteMembership(w, player);
        w.Byte(self.Quest);
        w.Byte(self.Gender);
        w.Short(0);
        w.Byte(self.Hair);
        w.Byte(PersonRecord.Cloak(self));
        w.Byte(player.Stats.Speed);
        w.Text(self.Name);
        w.Byte(player.PkPoints);
        w.Byte(player.PkMode);
        w.Int(player.MaxHp).Int(self.Hp).Int(player.MaxMp).Int(self.Mp);
        w.Long(self.Exp).Long(0);
        w.Byte(self.Class);
        w.Short(self.PotentialPoints);
        WritePotential(w, self);
        w.Short(player.SkillPoints);
        w.List(player.SkillRanks, (_, rank) => w.Short(rank.Id));
        w.Long(self.Silver).Long(self.Yen).Int(self.Gold);
        // The length is written by hand ahead of the slots. Empty slots go out as -1 and are not
        // left out, so that the items after them keep their places in the bag.
        w.Byte(self.Bag.Length).Each(self.Bag, (_, item) => ItemRecord.WriteOwn(w, player.Game.World, item));
        w.Each(self.Body, (_, item) => ItemRecord.WriteWorn(w, player.Game.World, item));
    }

    /// <summary>The owned badges, none of which expires, then the worn one.</summary>
    public static void WriteBadges(ByteWriter w, Player player) =>
        w.List([.. player.Self.Badges], (ByteWriter _, int badge) => w.Byte(badge).Int(0)).Byte(player.Badge ?? -1);

    /// <summary>
    /// Strength and agility take a Short, stamina and chakra an Int. A changed width would make the
    /// client read everything after it from the wrong place.
    /// </summary>
    public static void WritePotential(ByteWriter w, Character self) =>
        w.Short(self.Potential[Stats.Strength]).Short(self.Potential[Stats.Agility]).Int(self.Potential[Stats.Stamina]).Int(self.Potential[Stats.Chakra]);

    public static void WriteParameters(ByteWriter w, Player player) => w.Byte(player.Stats.Speed).Int(player.MaxHp).Int(player.MaxMp);
}
