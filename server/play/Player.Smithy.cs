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

    /// Whether the slot holds an item of this type.
    public bool Holds(int slot, int type) => InBag(slot) is { } item && Template(item).Type == type;

    public bool Rolls(int percent) => Game.Random.Next(100) < percent;
}
