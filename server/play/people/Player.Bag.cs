using Kessar.Server.World;

namespace Kessar.Server;

partial class Player
{
    ItemTemplate Template(Item item) => Game.World.Items[item.Template];

    public int FreeSlots => Self.Bag.Count(item => item is null);

    public bool HasRoomFor(IEnumerable<Item> items) => SlotsFor(items) <= FreeSlots;

    /// <summary>For all of them together. What does not stack needs a slot for each piece; the rest joins its like.</summary>
    int SlotsFor(IEnumerable<Item> items)
    {
        List<Item> stacks = [.. Self.Bag.OfType<Item>()];
        int slots = 0;
        foreach (Item item in items)
        {
            if (!Template(item).Stacks) slots += item.Quantity;
            else if (!stacks.Exists(item.IsLike))
            {
                stacks.Add(item);
                slots++;
            }
        }
        return slots;
    }

    /// <summary>The bag has room for all these items. Else the player is told what they need.</summary>
    bool RequireRoomFor(IReadOnlyCollection<Item> items)
    {
        int slots = SlotsFor(items);
        if (slots <= FreeSlots) return true;
        Refuse(FreeSlots == 0 ? Notices.BagFull : Notices.NeedsSlots(slots));
        return false;
    }

    /// <summary>Puts an item into the bag; false, with a refusal, when there is no room for all of it.</summary>
    public bool Take(Item item)
    {
        if (!RequireRoomFor([item])) return false;
        bool stacks = Template(item).Stacks;
        int slot = stacks ? Array.FindIndex(Self.Bag, other => other?.IsLike(item) == true) : -1;
        if (slot >= 0)
        {
            Self.Bag[slot]!.Quantity += item.Quantity;
            Send(MainCommand.BagAddMore, w => w.Byte(slot).Int(item.Quantity));
        }
        else if (stacks) Put(Array.IndexOf(Self.Bag, null), item);
        else
            for (int i = 0; i < item.Quantity; i++) Put(Array.IndexOf(Self.Bag, null), item.With(1));
        Progress(StepKind.Take, item.Template, item.Quantity);
        return true;
    }

    public void Put(int slot, Item item)
    {
        Self.Bag[slot] = item;
        Send(MainCommand.BagAdd, w => ItemRecord.Write(w.Byte(slot), Game.World, item));
    }

    public Item? InBag(int slot) => slot >= 0 && slot < Self.Bag.Length ? Self.Bag[slot] : null;

    /// <summary>Whether the slot holds an item of this type.</summary>
    public bool Holds(int slot, int type) => InBag(slot) is { } item && Template(item).Type == type;

    /// <summary>Takes some of a stack away; the client has been told by the caller's own message.</summary>
    public void Remove(int slot, int quantity)
    {
        if (InBag(slot) is not { } item) return;
        item.Quantity -= quantity;
        if (item.Quantity <= 0) Self.Bag[slot] = null;
    }

    /// <summary>Takes some of a stack away and tells the client.</summary>
    public void UseUp(int slot, int quantity = 1)
    {
        Remove(slot, quantity);
        Send(MainCommand.ItemConsumed, w => w.Byte(slot).Short(quantity));
    }

    /// <summary>
    /// Takes one from each slot, for an answer that empties slots at the client: those that are empty now.
    /// The stacks are counted down apart from it.
    /// </summary>
    public int[] UseUpOneOfEach(int[] slots)
    {
        int[] emptied = Array.FindAll(slots, slot => InBag(slot) is { Quantity: 1 });
        foreach (int slot in slots.Except(emptied)) UseUp(slot);
        foreach (int slot in emptied) Remove(slot, 1);
        return emptied;
    }

    /// <summary>In all stacks of the bag together.</summary>
    public bool Owns(ItemStack material) => Self.Bag.Sum(item => item?.Template == material.Item ? item.Quantity : 0) >= material.Quantity;

    /// <summary>From as many stacks as it takes, the bound ones first.</summary>
    public void UseUp(ItemStack material)
    {
        for (int left = material.Quantity; left > 0;)
        {
            Item stack = Self.Bag.Where(item => item?.Template == material.Item).MaxBy(item => item!.Locked)!;
            int taken = Math.Min(left, stack.Quantity);
            UseUp(Array.IndexOf(Self.Bag, stack), taken);
            left -= taken;
        }
    }

    public void SendBag() =>
        Send(FeatureCommand.Bag, w => w.Byte(Self.Bag.Length).Each(Self.Bag, (_, item) => ItemRecord.WriteOwn(w, Game.World, item)));

    /// <summary>Everybody sees what somebody rides.</summary>
    public void ShowMount() => Room?.Tell(StateCommand.Mounts, w => PersonRecord.WriteMounts(w, this));

    /// <summary>Others see what somebody wears, and everybody sees it on his clone.</summary>
    public void ShowLooks()
    {
        Room?.Tell(StateCommand.OtherLooks, w => PersonRecord.WriteDress(w.Int(Id).Int(Self.Hp).Int(MaxHp), this), except: this);
        if (HasClone) Room?.Tell(StateCommand.OtherLooks, w => PersonRecord.WriteDress(w.Int(CloneId).Int(MaxHp).Int(MaxHp), this));
    }

    /// <summary>What he hides of his clothes stands only in the whole record.</summary>
    public void ShowAnew()
    {
        Room?.Tell(StateCommand.OtherCharacter, w => PersonRecord.Write(w.Int(Id), this), except: this);
        if (HasClone) Room?.Tell(StateCommand.OtherCharacter, w => PersonRecord.Write(w.Int(CloneId), this, isClone: true));
    }
}
