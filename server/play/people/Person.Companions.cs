using Kessar.Server.World;

namespace Kessar.Server;

// Who fights at somebody's side: a pet that stays, and a companion that is summoned for a while.
partial class Person
{
    public const int NoPet = -1;

    /// <summary>Percent of their owner's damage.</summary>
    const int PetPower = 15, SummonedPower = 40;

    /// <summary>Seconds from the order to the blow.</summary>
    const double PetDelay = 0.3, SummonedDelay = 0.6;

    double? summonedUntil;

    /// <summary>A monster template.</summary>
    public int Pet { get; private set; } = NoPet;

    public void SetPet(int template)
    {
        Pet = template;
        NamePet();
        Room!.Tell(StateCommand.OtherPet, w => w.Int(Id).Byte(Pet).Byte(0), except: this);
    }

    public void NamePet() => (this as Player)?.Send(StateCommand.Pet, w => w.Short(Pet).Byte(0));

    /// <summary>The one whose item is worn; without the item, none.</summary>
    public void CallOwnPet() => SetPet(Self.Body[ItemTypes.Pet] is { } item ? Game.World.Items[item.Template].Strength : NoPet);

    /// <summary>Seconds that the summoned one still stays; null without one.</summary>
    public double? SummonedFor => summonedUntil - Game.Thread.Now;

    /// <summary>Calls a companion for some seconds, in place of the one who is there.</summary>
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

    /// <summary>On every map anew, but for the player's own summoned one: his client takes it along.</summary>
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

    /// <summary>The owner's client walks it; the others get the report as it came.</summary>
    public static void MoveSummoned(Player player, ByteReader fields)
    {
        const int LaunchSize = 2;
        int x = fields.Short();
        int y = fields.Short();
        byte[] launch = fields.Left == LaunchSize ? [fields.Byte(), fields.Byte()] : [];

        if (player.summonedUntil is null) return;
        player.Room!.Tell(FeatureCommand.SummonedMoves, w => w.Int(player.Id).Short(x).Short(y).Raw(launch), except: player);
    }

    /// <summary>Pet and summoned companion follow up a blow that the monster has survived.</summary>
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
