/*
 * Writes a person for other clients: the full record for someone who joins or for a clone, and
 * smaller pieces for dress, vitals and mounts. A clone has no character of its own, so Write takes
 * its owner, and isClone changes the HP, pet, position, effects and a few markers. The ids ahead
 * of the record are the caller's work. Cloak and CloneIndex also serve the player's own record, so
 * a change to them shows there too.
 */
namespace Kessar.Server;

/// <summary>A person as other players see it.</summary>
static class PersonRecord
{
    /// <summary>
    /// The levels must stay in rising order, because Glow takes the last one that passes.
    /// </summary>
    static readonly int[] glowing = [16, 18, 20];

    public static void WriteJoining(ByteWriter w, Person person)
    {
        w.Int(0); // the owner of a clone
        w.Int(person.Id);
        Write(w, person);
    }

    /// <summary>
    /// Two Ints come first, the owner's id and the clone's. WriteJoining keeps the same shape, with
    /// 0 as the owner.
    /// </summary>
    public static void WriteClone(ByteWriter w, Person owner) => Write(w.Int(owner.Id).Int(owner.CloneId), owner, isClone: true);

    /// <summary>Writes the visible equipment of a person or its clone.</summary>
    public static void WriteDress(ByteWriter w, Person person)
    {
        WriteLooks(w, person);
        w.Byte(Cloak(person.Self));
        WriteFashion(w, person.Self);
        w.Byte(Glow(person.Self)).Byte(OrnateLevel(person.Self));
    }

    /// <summary>Clients count a character's clones from 0.</summary>
    public static int CloneIndex(bool isClone) => isClone ? 0 : -1;

    /// <summary>
    /// Writes no id itself: Party.Show puts one ahead of it, WriteJoining two.
    /// </summary>
    public static void Write(ByteWriter w, Person person) => Write(w, person, isClone: false);

    public static void Write(ByteWriter w, Person person, bool isClone)
    {
        Character self = person.Self;
        ClanRecord.WriteMembership(w, person);
        w.Bool(false); // invisible
        w.Byte(person.PkMode);
        w.Byte(self.Class);
        w.Byte(self.Gender);
        w.Byte(person.Stats.Speed);
        w.Short(0);
        w.Byte(self.Hair);
        w.Text(self.Name);
        // A clone is shown with full HP, but its MP is the owner's present value.
        w.Int(isClone ? person.MaxHp : self.Hp).Int(person.MaxHp).Int(self.Mp).Int(person.MaxMp);
        w.Byte(person.Level);
        w.Short(0).Byte(person.Look(ItemTypes.Weapon));
        w.Short(0).Byte(Math.Max(1, person.Look(ItemTypes.Armour)));
        w.Short(0).Byte(Math.Max(1, person.Look(ItemTypes.Trousers)));
        w.Byte(Cloak(self));
        WriteFashion(w, self);
        w.Byte(Glow(self));
        w.Byte(person.Badge ?? -1);
        w.Short(isClone ? Person.NoPet : person.Pet);
        // Only X is the clone's own; its Y is the owner's, so the two stand at the same height.
        w.Short(isClone ? person.CloneX : self.X).Short(self.Y).Short(0);
        // The single zero takes the place of the owner's effects, which are not written for a
        // clone.
        if (isClone) w.Byte(0);
        else person.WriteEffects(w);
        w.Bool(!isClone).Bool(isClone);
        w.Short(0).Short(0).Short(0).Short(0);
        w.Byte(CloneIndex(isClone));
        w.Byte(self.Costume).Byte(OrnateLevel(self)).Byte(Shortcuts.CloakKind(self));
        w.Byte(self.Class);
        w.Bool(Shortcuts.HidesFashion(self));
    }

    /// <summary>
    /// The level is an Int here but a Byte in Write, so the two layouts cannot share that step.
    /// </summary>
    public static void WriteAsker(ByteWriter w, Person person) => WriteVitals(w.Text(person.Name).Byte(person.Self.Class).Int(person.Level), person);

    public static void WriteVitals(ByteWriter w, Person person) => w.Int(person.Self.Hp).Int(person.MaxHp).Int(person.Self.Mp).Int(person.MaxMp);

    /// <summary>Shirt and trousers always have a drawing.</summary>
    public static void WriteLooks(ByteWriter w, Person person) =>
        w.Byte(person.Look(ItemTypes.Weapon)).Byte(Math.Max(1, person.Look(ItemTypes.Armour))).Byte(Math.Max(1, person.Look(ItemTypes.Trousers)));

    public static void WriteFashion(ByteWriter w, Character self) => w.Each(self.Fashion, (_, item) => w.Short(item?.Template ?? -1));

    public static void WriteMounts(ByteWriter w, Person person) => w.Int(person.Id).Each(person.Self.Mounts, (_, item) =>
    {
        w.Short(item?.Template ?? -1);
        if (item is not null) w.Byte(item.Upgrade).Int(-1).Byte(Mounts.Stars(item)).List(ItemDetails.Options(person.Game.World, item), (_, option) => w.Byte(option.Option).Short(option.Value));
    });

    /// <summary>The highest level that ten worn items have reached, from 0; -1 for none.</summary>
    static int Glow(Character self)
    {
        const int Worn = 10;
        // An empty slot never passes the comparison. With ten items at 18 or more, four of them at
        // 20, the levels 16 and 18 pass and 20 fails, so the result is 1; with only nine items at
        // 16 or more it is -1.
        return Array.FindLastIndex(glowing, upgrade => self.Body.Count(item => item?.Upgrade >= upgrade) >= Worn);
    }

    /// <summary>
    /// Subtracting the first fashion type turns the item type into an index in Fashion. An empty
    /// slot counts as level 0.
    /// </summary>
    static int OrnateLevel(Character self) => self.Fashion[ItemTypes.FashionWeapon - ItemTypes.Fashion]?.Upgrade ?? 0;

    /// <summary>The number of its drawing, computed from the template as clients do it.</summary>
    public static int Cloak(Character self) => self.Body[ItemTypes.Cloak] is { } cloak ? (sbyte)(cloak.Template + 78) : -1;
}
