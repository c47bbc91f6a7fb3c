namespace Kessar.Server;

partial class Player
{
    public void SendMoney() => Send(StateCommand.Money, w => w.Long(Self.Silver).Long(Self.Yen).Int(Self.Gold).Int(Self.Hp).Int(Self.Mp));

    public void Earn(long silver)
    {
        Self.Silver += silver;
        Send(MainCommand.SilverGained, w => w.Long(silver));
    }

    public void EarnYen(long yen)
    {
        Self.Yen += yen;
        Send(MainCommand.YenGained, w => w.Long(yen));
    }

    /// <summary>Negative amounts are spent.</summary>
    public void EarnGold(int gold)
    {
        int change = Self.AddGold(gold);
        if (change != 0) Send(StateCommand.GoldGained, w => w.Int(change));
        if (change < gold) Note(Notices.GoldFull);
    }

    /// <summary>Clients show the same price beside the line. Returns false if the player cannot pay.</summary>
    public bool PayForLineToWorld()
    {
        const int Price = 5, FreeLevel = 40;
        if (Level >= FreeLevel && Self.Presents.TakeFreeLine(Clans.Today)) return true;
        if (Self.Gold < Price) return false;
        EarnGold(-Price);
        return true;
    }

    /// <summary>Takes yen first, then silver. Returns false, with a refusal, if it is not enough; otherwise the caller's answer tells the new amounts.</summary>
    public bool PaySmith(long yen, int gold = 0, long silver = 0)
    {
        long fromYen = Math.Min(yen, Self.Yen), fromSilver = silver + yen - fromYen;
        if (Self.Silver < fromSilver || Self.Gold < gold)
        {
            Refuse(Notices.NotEnoughMoney);
            return false;
        }
        Self.Yen -= fromYen;
        Self.Silver -= fromSilver;
        Self.Gold -= gold;
        return true;
    }
}
