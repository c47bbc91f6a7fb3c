namespace Kessar.Server;

/// Duels, which nobody dies of, and vendettas, which end with a death. One of either at a time.
partial class Person
{
    const int DuelSeconds = 120;

    /// Who waits for an answer to his challenge.
    Person? challenger;
    double duelEnds;

    /// The silver that the challenger has bet.
    public int StakeOffered { get; private set; }

    public Person? DuelWith { get; private set; }
    public Person? VendettaWith { get; private set; }
    public Person? Rival => DuelWith ?? VendettaWith;

    /// Hears once who has won this person's duel; nobody when it was broken off.
    public Action<Person?>? AfterDuel { get; set; }

    public bool MayQuarrelWith(Person other) => other != this && other.Room == Room && !IsDead && !other.IsDead && Rival is null && other.Rival is null;

    /// Those whom the server plays never say no.
    public void Challenge(Person other)
    {
        (other.challenger, other.StakeOffered) = (this, 0);
        if (other is Player player) player.Send(MainCommand.InviteToDuel, w => w.Int(Id));
        else other.AcceptDuel(Id);
    }

    /// The same duel, asked for as the arena does.
    public void ChallengeForStake(Player other, int stake)
    {
        (other.challenger, other.StakeOffered) = (this, stake);
        other.Send(MainCommand.AcceptDungeonInvitation, w => w.Int(Id).Int(stake));
    }

    /// Returns false when there is no such challenge, or no longer.
    public bool AcceptDuel(int challengerId)
    {
        if (challenger is not { } other || other.Id != challengerId || !MayQuarrelWith(other)) return false;
        challenger = null;
        (DuelWith, other.DuelWith) = (other, this);
        double end = duelEnds = other.duelEnds = Game.Thread.Now + DuelSeconds;
        Room!.Tell(MainCommand.AcceptDuel, w => w.Int(other.Id).Int(Id).Short(DuelSeconds));
        Game.Thread.After(DuelSeconds, () =>
        {
            if (duelEnds == end) EndDuel(isLost: false);
        });
        return true;
    }

    void EndDuel(bool isLost)
    {
        if (DuelWith is not { } other) return;
        DuelWith = other.DuelWith = null;
        Room!.Tell(MainCommand.DuelEnds, w => w.Int(Id).Int(other.Id).Int(isLost ? Self.Hp : 0));
        foreach (Person fighter in (Person[])[this, other])
        {
            fighter.AfterDuel?.Invoke(isLost ? other : null);
            fighter.AfterDuel = null;
        }
    }

    public void SwearVendetta(Person other)
    {
        (VendettaWith, other.VendettaWith) = (other, this);
        other.HoldAgainst(this);
        (this as Player)?.Send(MainCommand.OwnVendetta, w => w.Int(other.Id));
        (other as Player)?.Send(MainCommand.DeclareVendetta, w => w.Int(Id));
    }

    /// With a death, or when one of the two leaves the room.
    public void EndQuarrels()
    {
        EndDuel(isLost: false);
        if (VendettaWith is not { } other) return;
        VendettaWith = other.VendettaWith = null;
        (this as Player)?.Send(MainCommand.VendettaEnds, w => w.Int(other.Id));
        (other as Player)?.Send(MainCommand.VendettaEnds, w => w.Int(Id));
    }
}
