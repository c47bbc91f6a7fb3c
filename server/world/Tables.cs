namespace Kessar.Server.World;

/// <summary>
/// A state that lasts for a while. The client knows some types and ids by number. It works as this skill option, 0 none;
/// without a value of its own, as much as whoever gave it says.
/// </summary>
sealed record TimedEffect(int Id, int Type, int Icon, int Option, int Value, Text Name);

sealed record Badge(int Type, int Icon, int Effect, Text Name);

/// <summary>A frame effect: one picture after the other, each for Hold steps. Flip 1 adds a mirrored twin beside it, 2 one below.</summary>
sealed record FrameEffect(int Picture, int Count, int Hold, int X, int Y, int Flip)
{
    /// <summary>Exists by number and shows nothing.</summary>
    public static readonly FrameEffect Empty = new(-1, 1, 1, 0, 0, 0);

    public static FrameEffect Read(DataRow row) =>
        new(row.Int("picture"), row.Int("count"), row.Int("hold"), row.Int("dx"), row.Int("dy"), row.Int("flip"));
}

/// <summary>A projectile of characters with the icons of its three pictures.</summary>
sealed record Arrow(int Kind, int First, int Second, int Third);

/// <summary>An entry of the beginner's guide.</summary>
sealed record GuideEntry(Text Name, Text Info, int Npc, int Map, int Quest, int Level);

/// <summary>One number of Need for each level, and for a badge one of Food. A spirit beast is known by its item.</summary>
sealed record BookEntry(int Kind, int What, int Icon, int[] Need, int Price, OptionValue[] Options, int[] Food)
{
    public const int Monster = 0, Beast = 2, Badge = 3;

    public static BookEntry Read(DataRow row) =>
        new(row.Int("kind"), row.Int("what"), row.Int("icon"), row.Ints("need"), row.Int("price"), row.Options("option"), row.Ints("food"));

    public int PriceOf(int level) => Price * (level + 1);

    /// <summary>The item that advances a level; -1 where none does.</summary>
    public int FoodOf(int level) => Kind switch { Beast => What, Badge => Food[level], _ => -1 };
}

/// <summary>Page: its name on the server's own web site.</summary>
sealed record CommunityLink(Text Name, string Page, int Icon, Reward[] Rewards);

/// <summary>A look that is collected from pieces, in the list of the women or of the men; one number of Pieces and Values for each level.</summary>
sealed record CollectedLook(int Item, int Piece, int Icon, string Skin, int[] Pieces, int[] Options, int[] Values);
