namespace Kessar.Server;

// Duels, which never kill, and vendettas, which end with a death. A person has only one rival at a time.
partial class Person
{
    const int DuelSeconds = 120;

    double duelEnds;

    /// <summary>Ids of people who wait for an answer.</summary>
    public OpenRequests Challengers => field ??= new(Game.Thread);

    /// <summary>Bets of silver in challenges as in the arena, by the challenger's id.</summary>
    public Dictionary<int, int> Bets { get; } = [];

    public Person? DuelWith { get; private set; }
    public Person? VendettaWith { get; private set; }
    public Person? Rival => DuelWith ?? VendettaWith;

    /// <summary>Called once with the winner of the duel; with null if it was broken off.</summary>
    public Action<Person?>? AfterDuel { get; set; }

    public bool MayQuarrelWith(Person other) => other != this && other.Room == Room && !IsDead && !other.IsDead && Rival is null && other.Rival is null;

    /// <summary>Challenges another person. Actors always accept.</summary>
    public void Challenge(Person other)
    {
        if (other is not Player player)
        {
            other.StartDuel(this);
            return;
        }
        player.Challengers.Add(Id);
        player.Send(MainCommand.InviteToDuel, w => w.Int(Id));
    }

    public void ChallengeForStake(Player other, int stake)
    {
        other.Bets[Id] = stake;
        other.Send(MainCommand.AcceptDungeonInvitation, w => w.Int(Id).Int(stake));
    }

    public void StartDuel(Person other)
    {
        foreach (Person fighter in (Person[])[this, other]) (fighter as Actor)?.Recover();
        (DuelWith, other.DuelWith) = (other, this);
        double end = duelEnds = other.duelEnds = Game.Thread.Now + DuelSeconds;
        Room!.Tell(MainCommand.AcceptDuel, w => w.Int(other.Id).Int(Id).Short(DuelSeconds));
        Game.Thread.After(DuelSeconds, () =>
        {
            if (duelEnds == end) EndDuel(isLost: false);
        });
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

    /// <summary>Ends duel and vendetta, after a death or when one of the two leaves the room.</summary>
    public void EndQuarrels()
    {
        EndDuel(isLost: false);
        if (VendettaWith is not { } other) return;
        VendettaWith = other.VendettaWith = null;
        (this as Player)?.Send(MainCommand.VendettaEnds, w => w.Int(other.Id));
        (other as Player)?.Send(MainCommand.VendettaEnds, w => w.Int(Id));
    }
}
