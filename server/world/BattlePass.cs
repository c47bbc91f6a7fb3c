namespace Kessar.Server.World;

/// The passes, and what clients get in the same reply: the reward centre and the recipes of scrolls.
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
