/*
 * Writes the sheet of one person, player or actor, from the stored character, its computed Stats
 * and today's counts. The zeros are part of the layout: dropping one would shift every field after
 * it. Worn items go through ItemRecord, but fashion has a form of its own that names the slot.
 */
namespace Kessar.Server;

/// <summary>Everything about a character, for the window that shows it.</summary>
static class ViewRecord
{
    public static void Write(ByteWriter w, Person person)
    {
        Character self = person.Self;
        World.WorldData world = person.Game.World;
        Stats stats = person.Stats;
        w.Int(self.Id).Text(self.Name);
        w.Short(0);
        w.Byte(self.Hair).Byte(PersonRecord.Cloak(self)).Byte(self.Gender).Byte(self.Class);
        w.Byte(person.PkPoints);
        w.Int(self.Hp).Int(stats.MaxHp).Int(self.Mp).Int(stats.MaxMp);
        w.Byte(stats.Speed);
        w.Short(stats[Stat.Fire]).Short(stats[Stat.Water]).Short(stats[Stat.Wind]);
        w.Int(stats.Damage).Int(stats.Defence);
        w.Short(stats.Accuracy).Short(stats.Dodge);
        w.Short(0).Short(0).Short(0);
        w.Short(stats.Critical).Short(0).Short(0).Short(0); // then reflection, elements
        w.Byte(person.Level);
        w.Short(0); // activity
        ClanRecord.WriteMembership(w, person);
        w.Short(0);
        for (int i = 0; i < 10; i++) w.Short(0);
        // The hunt is given as done today, the boss and the clan's trainings as still left.
        // TrainingsLeft also begins the clan's day before it reads the number.
        w.Byte(Daily.DoneToday(self, Daily.Hunt)).Byte(Daily.LeftToday(self, Daily.Boss)).Byte(ClanRecord.TrainingsLeft(person));
        w.Byte(0).Byte(0); // books of points
        w.Each(self.Body, (_, item) => ItemRecord.WriteWorn(w, world, item));
        // The loop counts because each piece of fashion has to name its slot.
        for (int slot = 0; slot < self.Fashion.Length; slot++) WriteFashion(w, self.Fashion[slot], slot);
        w.Byte(PersonRecord.Cloak(self));
        w.Short(stats[Stat.Dark]).Short(0).Short(0).Short(0); // then special damage
        w.Byte(self.Class);
    }

    /// <summary>
    /// The last byte is 0 for any item, where OwnRecord.WriteChanged sends the element.
    /// </summary>
    static void WriteFashion(ByteWriter w, Item? item, int slot)
    {
        w.Short(item?.Template ?? -1);
        if (item is not null) w.Byte(slot).Byte(item.Upgrade).Byte(0);
    }
}
