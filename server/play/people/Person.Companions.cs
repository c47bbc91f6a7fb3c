namespace Kessar.Server;

// A person's companions: a pet that stays, and one that is summoned for a while.
partial class Person
{
    public const int NoPet = -1;

    /// <summary>Damage in percent of the owner's.</summary>
    const int PetPower = 15, SummonedPower = 40;

    /// <summary>Seconds from the command to the hit.</summary>
    const double PetDelay = 0.3, SummonedDelay = 0.6;

    double? summonedUntil;

    /// <summary>The pet's monster template.</summary>
    public int Pet { get; private set; } = NoPet;

    public void SetPet(int template)
    {
        Pet = template;
        NamePet();
        Room!.Tell(StateCommand.OtherPet, w => w.Int(Id).Byte(Pet).Byte(0), except: this);
    }

    public void NamePet() => (this as Player)?.Send(StateCommand.Pet, w => w.Short(Pet).Byte(0));

    /// <summary>Calls the pet whose item is worn, if any.</summary>
    public void CallOwnPet() => SetPet(Self.Body[ItemTypes.Pet] is { } item ? Game.World.Items[item.Template].Strength : NoPet);

    /// <summary>Seconds; null without a summoned companion.</summary>
    public double? SummonedFor => summonedUntil - Game.Thread.Now;

    /// <summary>Summons a companion, in place of an earlier one.</summary>
    public void Summon(double seconds)
    {
        double until = Game.Thread.Now + seconds;
        summonedUntil = until;
        Room!.Tell(FeatureCommand.SummonedComes, WriteSummoned);
        Game.Thread.After(seconds, () =>
        {
            if (summonedUntil != until) return;
            summonedUntil = null;
            Room?.Tell(FeatureCommand.SummonedLeaves, w => w.Int(Id));
        });
    }

    /// <summary>Shows this person's companions to a client that enters the map. A client keeps its own summoned companion by itself.</summary>
    public void ShowCompanions(Player to)
    {
        if (summonedUntil is not null && to != this) to.Send(FeatureCommand.SummonedComes, WriteSummoned);
        ShowClone(to);
    }

    void WriteSummoned(ByteWriter w)
    {
        w.Int(Id).Byte(Self.Hair).Int(MaxHp).Int(MaxHp);
        PersonRecord.WriteLooks(w, this);
        PersonRecord.WriteFashion(w, Self);
        w.Short(Self.X).Short(Self.Y).Short((int)SummonedFor!.Value);
        w.Bool(true).Text(Name); // a puppet, drawn smaller
    }

    /// <summary>The owner's client moves the companion; the others get its report unchanged.</summary>
    public static void MoveSummoned(Player player, ByteReader fields)
    {
        const int LaunchSize = 2;
        int x = fields.Short();
        int y = fields.Short();
        byte[] launch = fields.Left == LaunchSize ? [fields.Byte(), fields.Byte()] : [];

        if (player.summonedUntil is null) return;
        player.Room!.Tell(FeatureCommand.SummonedMoves, w => w.Int(player.Id).Short(x).Short(y).Raw(launch), except: player);
    }

    /// <summary>Pet and summoned companion attack a monster that has survived their owner's attack.</summary>
    void Assist(Monster monster)
    {
        if (monster.Hp <= 0) return;
        if (Pet != NoPet)
        {
            Room!.Tell(MainCommand.PetAttacks, w => w.Int(Id).Byte(monster.Index).Short(-1).Byte(0).Byte(0));
            HitLater(monster, PetDelay, PetPower);
        }
        if (summonedUntil is null) return;
        Room!.Tell(FeatureCommand.SummonedAttacks, w => w.Int(Id).Bool(false).Int(monster.Index));
        HitLater(monster, SummonedDelay, SummonedPower);
    }

    void HitLater(Monster monster, double seconds, int power)
    {
        Room room = Room!;
        Game.Thread.After(seconds, () =>
        {
            if (Room != room || IsDead) return;
            (int damage, bool critical) = Roll(power);
            room.Hit(monster, this, damage, critical);
        });
    }
}
