using Kessar.Server.World;

namespace Kessar.Server;

// A clone follows its owner for a while and can be played in his place. It is only shown: it shares all that he has, and nothing can touch it.
partial class Person
{
    /// <summary>Clients know clones by ids around this one.</summary>
    const int FirstCloneId = -1_200_000_000;

    const int CloneBehind = 60;

    static readonly Text NoClone = new("Bạn chưa gọi phân thân.", "You have not summoned a clone.", "คุณยังไม่ได้เรียกร่างแยก");

    double? cloneUntil;

    protected bool HasClone => cloneUntil is not null;

    public bool PlaysClone { get; private set; }

    public int CloneId => FirstCloneId - Id;

    /// <summary>On its owner's floor.</summary>
    public int CloneX => Room!.Map.WalkTo(Self.X - CloneBehind, Self.X, Self.Y);

    /// <summary>One that is there already stays longer.</summary>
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

    /// <summary>0 names the character itself. The answer puts a client on its feet and gives it its bag anew, so neither the dead nor traders get it.</summary>
    public static void SwitchClone(Player player, ByteReader fields)
    {
        bool toClone = fields.Byte() > 0;

        if (!player.HasClone) player.Refuse(NoClone);
        else if (player.IsDead || player.TradesWith is not null) player.Refuse(Notices.NothingHappens);
        else
        {
            player.PlaysClone = toClone;
            player.Send(StateCommand.RefreshOwnCharacter, w => OwnRecord.WriteChanged(w, player));
            // His client has let the pet go with the one whom it followed.
            player.NamePet();
            if (!toClone && player.cloneUntil <= player.Game.Thread.Now) player.DismissClone();
        }
    }
}
