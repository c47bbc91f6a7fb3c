namespace Kessar.Server;

/// <summary>A character on a map, played by a player or by the server.</summary>
abstract partial class Person(Game game, Character self)
{
    public Game Game { get; } = game;
    public Character Self { get; } = self;
    public Room? Room { get; set; }
    /// <summary>Decides who may attack whom: from <c>Peaceful</c> to <c>SecondSide</c>.</summary>
    public int PkMode { get; set; }

    /// <summary>Points for killing players.</summary>
    public int PkPoints { get; set; }
    public int? Badge
    {
        get => Self.Badge;
        set => Self.Badge = value;
    }

    public int Id => Self.Id;
    public string Name => Self.Name;
    public bool IsDead => Self.Hp <= 0;

    public bool IsMounted => Self.Mounts.Any(item => item is not null);

    public int Level => Stats.Level(Game.World, Self.Exp);
    public Stats Stats => new(Game.World, Self, States);
    public int MaxHp => Stats.MaxHp;
    public int MaxMp => Stats.MaxMp;

    public int Look(int slot) => Stats.Look(Game.World, Self, slot);

    public bool IsNear(int x, int y, int dx, int dy) => Math.Abs(Self.X - x) <= dx && Math.Abs(Self.Y - y) <= dy;

    public bool Rolls(int percent) => Game.Random.Next(100) < percent;

    public virtual void Die()
    {
        EndEffects([Shield, Burning, .. hindrances]); // the end of a hindrance unlocks a client's keys, which death must lock
        EndQuarrels();
        CancelTrade(SomebodyDied);
        Self.Hp = 0;
        if (Room is not null) Self.Y = Room.Map.FloorBelow(Self.X, Self.Y); // the grave stands on the ground
        Room?.Tell(MainCommand.OtherDies, w => w.Int(Id).Byte(0).Short(Self.X).Short(Self.Y), except: this);
    }

    public virtual void Revive()
    {
        (Self.Hp, Self.Mp) = (MaxHp, MaxMp);
        Room?.Tell(StateCommand.OtherRevives, w => w.Int(Id).Int(Self.Hp).Int(MaxHp).Short(Self.X).Short(Self.Y), except: this);
    }

    public void Say(string text) => Room?.Tell(MainCommand.ChatOnMap, w => w.Int(Id).Text(text));
}
