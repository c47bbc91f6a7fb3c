namespace Kessar.Server.World;

/// <summary>Clients know some types and ids by number. The effect acts as the skill option Option, 0 for none. If Value is 0, the source of the effect decides the value.</summary>
sealed record TimedEffect(int Id, int Type, int Icon, int Option, int Value, Text Name)
{
    public static TimedEffect Read(DataRow row) => new(row.Byte("id"), row.Byte("type"), row.Short("icon"), row.Int("option"), row.Int("value"), row.Text("name"));
}

sealed record Badge(int Type, int Icon, int Effect, Text Name)
{
    public static Badge Read(DataRow row) => new(row.Byte("id"), row.Short("icon"), row.Short("effect"), row.Text("name"));
}

/// <summary>A frame effect: one picture after the other, each for Hold steps. Flip 1 adds a mirrored twin beside it, 2 one below.</summary>
sealed record FrameEffect(int Picture, int Count, int Hold, int X, int Y, int Flip)
{
    /// <summary>Shows nothing.</summary>
    public static readonly FrameEffect Empty = new(-1, 1, 1, 0, 0, 0);

    public static FrameEffect Read(DataRow row) =>
        new(row.Short("picture"), row.Byte("count"), row.Byte("hold"), row.Short("dx"), row.Short("dy"), row.Byte("flip"));
}

/// <summary>A projectile of characters with the icons of its three pictures.</summary>
sealed record Arrow(int Kind, int First, int Second, int Third)
{
    public static Arrow Read(DataRow row) => new(row.Short("kind"), row.Short("first"), row.Short("second"), row.Short("third"));
}

/// <summary>An entry of the beginner's guide.</summary>
sealed record GuideEntry(Text Name, Text Info, int Npc, int Map, int Quest, int Level);

/// <summary>One number of Need for each level, and for a badge one of Food. A spirit beast is known by its item.</summary>
sealed record BookEntry(int Kind, int What, int Icon, int[] Need, int Price, OptionValue[] Options, int[] Food)
{
    public const int Monster = 0, Beast = 2, Badge = 3;

    public static BookEntry Read(DataRow row) =>
        new(row.Int("kind"), row.Short("what"), row.Short("icon"), row.Ints("need"), row.Int("price"), row.Options("option"), row.Ints("food"));

    public int PriceOf(int level) => Price * (level + 1);

    /// <summary>The item that advances a level; -1 for none.</summary>
    public int FoodOf(int level) => Kind switch { Beast => What, Badge => Food.ElementAtOrDefault(level), _ => -1 };
}

/// <summary>Page: its name on the server's own web site.</summary>
sealed record CommunityLink(Text Name, string Page, int Icon, Reward[] Rewards);

/// <summary>A look that is collected from pieces, in the list of the women or of the men; one number of Pieces and Values for each level.</summary>
sealed record CollectedLook(int Item, int Piece, int Icon, string Skin, int[] Pieces, int[] Options, int[] Values);
