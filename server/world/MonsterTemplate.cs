namespace Kessar.Server.World;

sealed record MonsterTemplate(int Id, Text Name)
{
    /// <summary>0 stands, 1 walks, 2 hops, 4 flies, 5 flies and perches.</summary>
    public int Type { get; init; }
    public bool Flies => Type is 4 or 5;
    public int Level { get; init; }
    public int Hp { get; init; }
    public int Damage { get; init; }
    public int Exp { get; init; }
    public int Range { get; init; }
    public int Speed { get; init; }
    /// <summary>Size in design units.</summary>
    public int Width { get; init; }
    public int Height { get; init; }
    /// <summary>The sheet with its pictures.</summary>
    public string Look { get; init; } = "";
    /// <summary>Main, shaded and light, or none for those of the look.</summary>
    public string[] Colours { get; init; } = [];
    /// <summary>Effects on a target hit from near and from far, and the projectile, -1 for none.</summary>
    public int Near { get; init; }
    public int Far { get; init; }
    public int Shot { get; init; }
    /// <summary>Item templates that the monster may leave behind.</summary>
    public int[] Drops { get; init; } = [];

    public static MonsterTemplate Read(DataRow row) => new(row.Int("id"), row.Text("name"))
    {
        Type = row.Byte("type"), Level = row.Byte("level"), Hp = row.Int("hp"), Damage = row.Int("damage"), Exp = row.Int("exp"),
        Range = row.SignedByte("range"), Speed = row.SignedByte("speed"), Width = row.SignedByte("width"), Height = row.SignedByte("height"),
        Look = row["look"], Colours = row.Words("colours"), Near = row.Int("near"), Far = row.Int("far"), Shot = row.Int("shot"), Drops = row.Ints("drops"),
    };
}
