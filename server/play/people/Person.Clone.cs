using Kessar.Server.World;

namespace Kessar.Server;

// A clone follows its owner for a while, and the player can switch to it. It shares everything with its owner, and cannot be attacked.
partial class Person
{
    /// <summary>Clients identify clones by ids around this one.</summary>
    const int FirstCloneId = -1_200_000_000;

    const int CloneBehind = 60;

    static readonly Text NoClone = new("Bạn chưa gọi phân thân.", "You have not summoned a clone.", "คุณยังไม่ได้เรียกร่างแยก");

    double? cloneUntil;

    protected bool HasClone => cloneUntil is not null;

    public bool PlaysClone { get; private set; }

    public int CloneId => FirstCloneId - Id;

    /// <summary>Behind the owner, on the same floor.</summary>
    public int CloneX => Room!.Map.WalkTo(Self.X - CloneBehind, Self.X, Self.Y);

    /// <summary>Summons a clone, or prolongs its stay.</summary>
    public void CallClone(int seconds)
    {
        if (!HasClone) Room!.Tell(MainCommand.OtherJoins, w => PersonRecord.WriteClone(w, this));
        double until = Game.Thread.Now + seconds;
        cloneUntil = until;
        Game.Thread.After(seconds, () =>
        {
            if (cloneUntil == until && !PlaysClone) DismissClone();
        });
    }

    void DismissClone()
    {
        HideClone();
        cloneUntil = null;
    }

    void ShowClone(Player to)
    {
        if (HasClone) to.Send(MainCommand.OtherJoins, w => PersonRecord.WriteClone(w, this));
    }

    public void HideClone()
    {
        if (HasClone) Room?.Tell(MainCommand.OtherLeaves, w => w.Int(CloneId));
    }

    public void LeadClone()
    {
        if (HasClone) Room!.Tell(MainCommand.Move, w => w.Int(CloneId).Short(CloneX).Short(Self.Y));
    }

    /// <summary>Switches to the character (0) or its clone. Refused while dead or trading: the answer revives the character in the client and resends the bag.</summary>
    public static void SwitchClone(Player player, ByteReader fields)
    {
        bool toClone = fields.Byte() > 0;

        if (!player.HasClone) player.Refuse(NoClone);
        else if (player.IsDead || player.TradesWith is not null) player.Refuse(Notices.NothingHappens);
        else
        {
            player.PlaysClone = toClone;
            player.Send(StateCommand.RefreshOwnCharacter, w => OwnRecord.WriteChanged(w, player));
            // The client has removed the pet together with the previous character: send it again.
            player.NamePet();
            if (!toClone && player.cloneUntil <= player.Game.Thread.Now) player.DismissClone();
        }
    }
}
