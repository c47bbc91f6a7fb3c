/*
 * Handles requests about a player's items: picking up, throwing away, using, taking off, splitting
 * and sorting. A slot number from the client is checked before anything changes, and a bad one is
 * refused. Use is the branching point, which sends an item on to Wear, Read or Consume by its
 * template. Worn items live in three arrays, for body, mounts and fashion, and PlaceOf maps a
 * template to the right one. After each change the client gets a message that matches the new
 * state.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>The bag, the equipment, and items on the ground.</summary>
static class Belongings
{
    public static void PickUp(Player player, ByteReader fields)
    {
        short id = fields.Short();

        Room room = player.Room!;
        // Somebody else may have been faster. The client is told that the item is gone, so that it
        // stops showing it.
        if (room.FindItem(id) is not { } lying)
        {
            player.Send(MainCommand.GroundItemGone, w => w.Short(id));
            return;
        }
        bool money = player.Game.World.Items[lying.Item.Template].Type == ItemTypes.Money;
        // Money needs no place in the bag. Other items must be taken in first; if that fails, the
        // item stays on the ground.
        if (!money && !player.Take(lying.Item)) return;

        room.Take(lying);
        player.Send(MainCommand.PickUp, w =>
        {
            // The amount follows only for money, so the length of the message depends on the type
            // of the item.
            w.Short(id);
            if (money) w.Short(lying.Item.Quantity);
        });
        if (money) player.Self.Yen += lying.Item.Quantity;
        room.Tell(MainCommand.OtherPicksUp, w => w.Short(id).Int(player.Id), except: player);
        // Clients that saw the item fly to the player still list it.
        player.Game.Thread.After(1, () => room.Tell(MainCommand.GroundItemGone, w => w.Short(id)));
    }

    public static void ThrowAway(Player player, ByteReader fields)
    {
        byte slot = fields.Byte();
        short count = fields.Short();

        // The count must lie between 1 and what the slot holds, so a throw can neither create
        // items nor leave a negative stack.
        if (player.InBag(slot) is not { } item || count < 1 || count > item.Quantity) player.Refuse(Notices.NoSuchThing);
        else if (item.Locked) player.Refuse(Notices.Bound);
        else Throw(player, slot, item, count);
    }

    static void Throw(Player player, int slot, Item item, int count)
    {
        Character self = player.Self;
        // The copy with the thrown count is made before Remove lowers the stack. After that,
        // item.Quantity is what remains.
        Item thrown = item.With(count);
        // The answer depends on the rest. An empty slot gets the short message, and a rest up to
        // 32767 is sent as a new quantity. A larger one does not fit into a short: 40000 less 1
        // leaves 39999, and the whole bag is sent.
        player.Remove(slot, count);
        // At this answer clients empty the whole slot.
        if (player.InBag(slot) is null) player.Send(MainCommand.ThrowAway, w => w.Byte(slot));
        else if (item.Quantity <= short.MaxValue) player.Send(MainCommand.BagQuantity, w => w.Byte(slot).Short(item.Quantity));
        else player.SendBag();

        GroundItem lying = player.Room!.Place(thrown, self.X, self.Y);
        player.Room.Tell(MainCommand.OtherThrowsAway,
            w => w.Int(player.Id).Short(lying.Id).Short(item.Template).Short(lying.X).Short(lying.Y), except: player);
        player.Send(MainCommand.GroundItemAppears, w => w.Short(lying.Id).Short(item.Template).Short(lying.X).Short(lying.Y).Bool(false)); // not for automatic picking
    }

    public static void Use(Player player, ByteReader fields)
    {
        byte slot = fields.Byte();
        // Messages without a count mean one item.
        short count = fields.Left > 0 ? fields.Short() : (short)1;

        if (player.InBag(slot) is not { } item)
        {
            player.Refuse(Notices.NoSuchThing);
            return;
        }
        ItemTemplate template = player.Game.World.Items[item.Template];
        if (template.Level > player.Level) player.Refuse(Notices.TooLow);
        else if (!template.Suits(player.Self.Gender, player.Game.World.Classes[player.Self.Class])) player.Refuse(Notices.NotForYou);
        else if (template.IsWorn() || template.IsMount() || template.IsFashion()) Wear(player, slot, item, template);
        else if (template.IsBook()) Read(player, slot, template);
        else Consume(player, slot, template, Math.Clamp((int)count, 1, item.Quantity));
    }

    /// <summary>
    /// The array returned is the character's own, so callers change the equipment through it.
    /// Mounts and fashion count from the first type of their group, so type Tack has place 0; for
    /// the body the type itself is the index.
    /// </summary>
    public static (Item?[] Worn, int Place) PlaceOf(Character self, ItemTemplate template) => template switch
    {
        _ when template.IsMount() => (self.Mounts, template.Type - ItemTypes.Tack),
        _ when template.IsFashion() => (self.Fashion, template.Type - ItemTypes.Fashion),
        _ => (self.Body, template.Type),
    };

    static void Wear(Player player, int slot, Item item, ItemTemplate template)
    {
        // The two items swap places: what was worn lands in the bag slot of the new item, or
        // leaves it empty. No free slot is needed.
        Character self = player.Self;
        (Item?[] worn, int place) = PlaceOf(self, template);
        (self.Bag[slot], worn[place]) = (worn[place], item);
        // Wearing binds the item for good as far as throwing goes, since ThrowAway refuses locked
        // items.
        item.Locked = true;
        player.Send(MainCommand.UseItem, w => OwnRecord.WriteParameters(w.Byte(slot), player));
        // Compares the arrays themselves, not their contents, to tell mounts from the rest.
        if (worn == self.Mounts) player.ShowMount();
        else player.KeepToLimits();
        if (template.Type == ItemTypes.Pet) player.CallOwnPet();
        player.PassStepIfMet();
    }

    // The skill comes with its first point.
    static void Read(Player player, int slot, ItemTemplate book)
    {
        // TryAdd changes nothing if the skill is known, so the book is then kept.
        if (!player.Self.Skills.TryAdd(book.Strength, 1))
        {
            player.Refuse(Notices.KnownSkill);
            return;
        }
        player.Self.Bag[slot] = null;
        // The rank exists here because the skill was added above.
        player.Send(StateCommand.LearnFromBook, w => w.Byte(slot).Short(player.RankOf(book.Strength)!.Id));
        player.ShowLimits(); // also the points that the skill takes
    }

    static void Consume(Player player, int slot, ItemTemplate template, int count)
    {
        // Caps the request at what is of use now. The result is never above count, so the cast
        // back to int loses nothing.
        count = (int)Math.Min(count, Consumables.Useful(player, template));
        // Effect gives back an action, or null if the item does nothing. The action runs only
        // after the count has been checked and the items are used up.
        if (player.IsDead || Consumables.Effect(player, template, count) is not { } effect)
        {
            player.Refuse(Notices.NothingHappens);
            return;
        }
        if (count == 0)
        {
            // A dialog would interrupt the fight in which a potion is used.
            if (template.Type is ItemTypes.Health or ItemTypes.Mana) player.Note(Consumables.WhyUseless(template));
            else player.Refuse(Consumables.WhyUseless(template));
            return;
        }
        // From here the items are spent. The action, prepared for this same count, comes next, and
        // then the progress of a quest step.
        player.UseUp(slot, count);
        effect();
        player.Progress(StepKind.Use, template.Id, count);
    }

    public static void TakeOff(Player player, ByteReader fields) =>
        Undress(player, MainCommand.TakeOff, player.Self.Body, fields.Byte());

    public static void TakeOffFashion(Player player, ByteReader fields) =>
        Undress(player, MainCommand.TakeOffFashion, player.Self.Fashion, fields.Byte());

    /// <summary>Clients name a mount by its slot or, just after putting it on, by its type.</summary>
    public static void TakeOffMount(Player player, ByteReader fields)
    {
        // Numbers from Tack upwards are types, so Tack + 1 becomes slot 1. Smaller ones are slots
        // already.
        int slot = fields.Byte();
        Undress(player, MainCommand.TakeOffMount, player.Self.Mounts, slot >= ItemTypes.Tack ? slot - ItemTypes.Tack : slot);
    }

    /// <summary>
    /// Shared by body, fashion and mounts. The item moves to the first free bag slot, and the
    /// answer names both slots. The array passed in decides what follows: only mounts call
    /// ShowMount, and only the pet slot of the body calls CallOwnPet.
    /// </summary>
    static void Undress(Player player, Command command, Item?[] worn, int slot)
    {
        int free = Array.IndexOf(player.Self.Bag, null);
        if (slot >= worn.Length || worn[slot] is null) player.Refuse(Notices.NoSuchThing);
        else if (free < 0) player.Refuse(Notices.BagFull);
        else
        {
            (player.Self.Bag[free], worn[slot]) = (worn[slot], null);
            player.Send(command, w =>
            {
                OwnRecord.WriteParameters(w, player);
                w.Byte(slot).Byte(free);
            });
            if (worn == player.Self.Mounts) player.ShowMount();
            else player.KeepToLimits();
            if (worn == player.Self.Body && slot == ItemTypes.Pet) player.CallOwnPet();
        }
    }

    public static void SplitStack(Player player, ByteReader fields)
    {
        byte slot = fields.Byte();
        int amount = fields.Int();

        int free = Array.IndexOf(player.Self.Bag, null);
        // At least 1 must stay behind: a stack of 10 can give away 1 to 9.
        if (player.InBag(slot) is not { } item || amount < 1 || amount >= item.Quantity) player.Refuse(Notices.NoSuchThing);
        else if (free < 0) player.Refuse(Notices.BagFull);
        else
        {
            item.Quantity -= amount;
            player.Self.Bag[free] = item.With(amount);
            player.SendBag();
        }
    }

    /// <summary>Sorts by kind, the best first, and joins equal stacks.</summary>
    public static void SortBag(Player player)
    {
        Item?[] bag = player.Self.Bag;
        WorldData world = player.Game.World;
        ItemTemplate[] templates = world.Items;
        List<Item> sorted = [];
        // The minus signs turn the order round, so higher worth comes first within a type. OrderBy
        // works out its keys before the first item comes out, so joining stacks in the loop does
        // not disturb the order.
        foreach (Item item in bag.OfType<Item>().OrderBy(item =>
            (templates[item.Template].Type, -Stats.Worth(world, item), -item.Template, item.Locked, -item.Experience)))
        {
            // Only the last item of the result is compared, which works because the sorting brings
            // equal items together.
            bool joins = templates[item.Template].Stacks && sorted.Count > 0 && sorted[^1].IsLike(item);
            if (joins) sorted[^1].Quantity += item.Quantity;
            else sorted.Add(item);
        }
        // Cleared only now, since the loop above reads from the bag. Joining can only lower the
        // number of items, so they all fit back, with the empty slots at the end.
        Array.Clear(bag);
        for (int slot = 0; slot < sorted.Count; slot++) bag[slot] = sorted[slot];
        player.SendBag();
        player.Send(StateCommand.SortBag);
    }
}
