namespace Kessar.Server;

// Duels, which nobody dies of, and vendettas, which end with a death. One of either at a time.
partial class Person
{
    const int DuelSeconds = 120;

    double duelEnds;

    /// <summary>The ids of those who wait for an answer to their challenge.</summary>
    public OpenRequests Challengers => field ??= new(Game.Thread);

    /// <summary>Those who have challenged as the arena does, by id, with the silver that each has bet.</summary>
    public Dictionary<int, int> Bets { get; } = [];

    public Person? DuelWith { get; private set; }
    public Person? VendettaWith { get; private set; }
    public Person? Rival => DuelWith ?? VendettaWith;

    /// <summary>Hears once who has won this person's duel; nobody when it was broken off.</summary>
    public Action<Person?>? AfterDuel { get; set; }

    public bool MayQuarrelWith(Person other) => other != this && other.Room == Room && !IsDead && !other.IsDead && Rival is null && other.Rival is null;

    /// <summary>Those whom the server plays never say no.</summary>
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

    /// <summary>With a death, or when one of the two leaves the room.</summary>
    public void EndQuarrels()
    {
        EndDuel(isLost: false);
        if (VendettaWith is not { } other) return;
        VendettaWith = other.VendettaWith = null;
        (this as Player)?.Send(MainCommand.VendettaEnds, w => w.Int(other.Id));
        (other as Player)?.Send(MainCommand.VendettaEnds, w => w.Int(Id));
    }
}
