namespace Kessar.Server.World;

/// A state that lasts for a while. The client knows some types and ids by number.
sealed record TimedEffect(int Id, int Type, int Icon, Text Name);

sealed record Badge(int Type, int Icon, int Effect, Text Name);

/// A frame effect: one picture after the other, each for Hold steps. Flip 1 adds a mirrored twin beside it, 2 one below.
sealed record FrameEffect(int Picture, int Count, int Hold, int X, int Y, int Flip)
{
    /// Exists by number and shows nothing.
    public static readonly FrameEffect Empty = new(-1, 1, 1, 0, 0, 0);

    public static FrameEffect Read(DataRow row) =>
        new(row.Int("picture"), row.Int("count"), row.Int("hold"), row.Int("dx"), row.Int("dy"), row.Int("flip"));
}

/// A projectile of characters with the icons of its three pictures.
sealed record Arrow(int Kind, int First, int Second, int Third);

/// An entry of the beginner's guide.
sealed record GuideEntry(Text Name, Text Info, int Npc, int Map, int Quest, int Level);

/// One number of Need for each level, and for a badge one of Food. A spirit beast is known by its item.
sealed record BookEntry(int Kind, int What, int Icon, int[] Need, int Price, OptionValue[] Options, int[] Food)
{
    public const int Monster = 0, Beast = 2, Badge = 3;

    public static BookEntry Read(DataRow row) =>
        new(row.Int("kind"), row.Int("what"), row.Int("icon"), row.Ints("need"), row.Int("price"), row.Options("option"), row.Ints("food"));

    public int PriceOf(int level) => Price * (level + 1);

    /// The item that advances a level; -1 where none does.
    public int FoodOf(int level) => Kind switch { Beast => What, Badge => Food[level], _ => -1 };
}

/// Page: its name on the server's own web site.
sealed record CommunityLink(Text Name, string Page, int Icon, Reward[] Rewards);

/// A look that is collected from pieces, in the list of the women or of the men; one number of Pieces and Values for each level.
sealed record CollectedLook(int Item, int Piece, int Icon, string Skin, int[] Pieces, int[] Options, int[] Values);

sealed class RefiningTables
{
    /// The worth of a star stone by grade.
    public int[] Crystals { get; init; } = [];
    /// The worth that makes 100 %, by the current upgrade.
    public int[] UpClothe { get; init; } = [];
    public int[] UpAdorn { get; init; } = [];
    public int[] UpWeapon { get; init; } = [];
    public int[] UpHoaThan { get; init; } = [];
    public int[] CoinUpCrystals { get; init; } = [];
    public int[] CoinUpClothes { get; init; } = [];
    public int[] CoinUpAdorns { get; init; } = [];
    public int[] CoinUpWeapons { get; init; } = [];
    public int[] CoinUpHoaThan { get; init; } = [];
    public int[] GoldUps { get; init; } = [];
    public int[] MaxPercents { get; init; } = [];
    public int[] KhamGem { get; init; } = [];
    public int[] Price_gem { get; init; } = [];
    public int[] GEM_EXP_LUYEN { get; init; } = [];
    public int[] GEM_EXP_UP { get; init; } = [];
    public int GEM_YEN_UP { get; init; }
    public int[] Price_gem_thao { get; init; } = [];
    public int[] Price_xu_got { get; init; } = [];
    public int[] Crystals_Kham { get; init; } = [];
    /// Options that refining adds, by kind of gear.
    public int[][] RefinedOptions { get; init; } = [];
    public WeaponRefining[] WeaponRefining { get; init; } = [];
    public int[] RefinableWeapons { get; init; } = [];
    public int[] GemOptions { get; init; } = [];
    public OrnateWeaponStep[] OrnateWeapons { get; init; } = [];
}

/// Scrolls: how many of each of the three grades.
sealed record WeaponRefining(int Price, int Percent, int[] Scrolls);

sealed record OrnateWeaponStep(int Fragments, int Stones, int Gold, int Yen);

sealed class BattlePass
{
    /// Two rows for each of the two passes: the free one and the bought one.
    public PassTrack[] Tracks { get; init; } = [];
    public Text Help { get; init; }
    /// The three sets of the card flip: nine or more prizes each, items or yen.
    public Reward[][] Cards { get; init; } = [];
    public int MakeUpGold { get; init; }
    public Text[] MakeUpText { get; init; } = [];
    /// Check-in, level, top-up, spending, time online, the two bundles; then two titles without gifts.
    public GiftGroup[] Groups { get; init; } = [];
    public Bundle[] Bundles { get; init; } = [];
    public Parcel[] Parcels { get; init; } = [];
    public Reward[] ForRating { get; init; } = [];
    public Text BundleText { get; init; }
    public Text[] Expiry { get; init; } = [default, default];
    public bool[] Offered { get; init; } = [false, false];
    public ScrollRecipe[] Scrolls { get; init; } = [];
}

sealed record PassTrack(int Gold, Text Text, Reward[][] Levels);

sealed record GiftGroup(Text Name, Text Text, Gift[]? Gifts = null);

/// At: the day, level, amount or number of minutes or buyers that opens it.
sealed record Gift(int At, Reward[] Rewards);

sealed record Parcel(Text Name, Reward[] Rewards);

sealed record Bundle(int Gold, Reward[] Rewards);

/// Odds: chance of each of the three grades. Seconds: how long it works, by grade.
sealed record ScrollRecipe(int Item, int Yen, int Gold, int CoolDown, ItemStack[] Materials, int[] Seconds, int[] Odds, int[] OddsWithGold);
