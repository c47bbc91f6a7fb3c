using Kessar.Server.World;

namespace Kessar.Server;

partial class Player
{
    ItemTemplate Template(Item item) => Game.World.Items[item.Template];

    public int FreeSlots => Self.Bag.Count(item => item is null);

    public bool HasRoomFor(IEnumerable<Item> items) => SlotsFor(items) <= FreeSlots;

    /// <summary>Free slots for all items together. Pieces that do not stack take a slot each; the others join equal stacks.</summary>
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

    /// <summary>Whether all items have room. If not, the player is told what they need.</summary>
    bool RequireRoomFor(IReadOnlyCollection<Item> items)
    {
        int slots = SlotsFor(items);
        if (slots <= FreeSlots) return true;
        Refuse(FreeSlots == 0 ? Notices.BagFull : Notices.NeedsSlots(slots));
        return false;
    }

    /// <summary>Returns false, with a refusal, if there is no room for all of it.</summary>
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

    public bool Holds(int slot, int type) => InBag(slot) is { } item && Template(item).Type == type;

    /// <summary>Takes from a stack. The caller's own message has told the client.</summary>
    public void Remove(int slot, int quantity)
    {
        if (InBag(slot) is not { } item) return;
        item.Quantity -= quantity;
        if (item.Quantity <= 0) Self.Bag[slot] = null;
    }

    /// <summary>Takes from a stack and tells the client.</summary>
    public void UseUp(int slot, int quantity = 1)
    {
        Remove(slot, quantity);
        Send(MainCommand.ItemConsumed, w => w.Byte(slot).Short(quantity));
    }

    /// <summary>Uses up one of each slot. Returns the slots that are empty now, which an answer empties at the client; larger stacks have messages of their own.</summary>
    public int[] UseUpOneOfEach(int[] slots)
    {
        int[] emptied = Array.FindAll(slots, slot => InBag(slot) is { Quantity: 1 });
        foreach (int slot in slots.Except(emptied)) UseUp(slot);
        foreach (int slot in emptied) Remove(slot, 1);
        return emptied;
    }

    /// <summary>Counts all stacks together.</summary>
    public bool Owns(ItemStack material) => Self.Bag.Sum(item => item?.Template == material.Item ? item.Quantity : 0) >= material.Quantity;

    /// <summary>Takes from as many stacks as necessary, the locked ones first.</summary>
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

    public void ShowMount() => Room?.Tell(StateCommand.Mounts, w => PersonRecord.WriteMounts(w, this));

    /// <summary>Shows the own equipment to the others, and the clone's to everybody.</summary>
    public void ShowLooks()
    {
        Room?.Tell(StateCommand.OtherLooks, w => PersonRecord.WriteDress(w.Int(Id).Int(Self.Hp).Int(MaxHp), this), except: this);
        if (HasClone) Room?.Tell(StateCommand.OtherLooks, w => PersonRecord.WriteDress(w.Int(CloneId).Int(MaxHp).Int(MaxHp), this));
    }

    /// <summary>Sends the full record: no smaller message says which clothes are hidden.</summary>
    public void ShowAnew()
    {
        Room?.Tell(StateCommand.OtherCharacter, w => PersonRecord.Write(w.Int(Id), this), except: this);
        if (HasClone) Room?.Tell(StateCommand.OtherCharacter, w => PersonRecord.Write(w.Int(CloneId), this, isClone: true));
    }
}
