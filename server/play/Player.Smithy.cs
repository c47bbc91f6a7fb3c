using Kessar.Server.World;

namespace Kessar.Server;

/// Paying the smith, in money and in materials.
partial class Player
{
    /// Coin first and silver for the rest. False, with a refusal, when it is not enough; else the caller's answer tells the new amounts.
    public bool PaySmith(long yen, int gold = 0, long coins = 0)
    {
        long fromYen = Math.Min(yen, Self.Yen), fromCoins = coins + yen - fromYen;
        if (Self.Coins < fromCoins || Self.Gold < gold)
        {
            Refuse(Notices.NotEnoughMoney);
            return false;
        }
        Self.Yen -= fromYen;
        Self.Coins -= fromCoins;
        Self.Gold -= gold;
        return true;
    }

    /// Takes some of a stack away and tells the client.
    public void UseUp(int slot, int quantity = 1)
    {
        Remove(slot, quantity);
        Send(MainCommand.ItemConsumed, w => w.Byte(slot).Short(quantity));
    }

    /// In all stacks of the bag together.
    public bool Owns(ItemStack material) => Self.Bag.Sum(item => item?.Template == material.Item ? item.Quantity : 0) >= material.Quantity;

    /// From as many stacks as it takes, the bound ones first.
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

    /// Whether the slot holds an item of this type.
    public bool Holds(int slot, int type) => InBag(slot) is { } item && Template(item).Type == type;

    public bool Rolls(int percent) => Game.Random.Next(100) < percent;
}
