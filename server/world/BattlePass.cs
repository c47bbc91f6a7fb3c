namespace Kessar.Server.World;

/// <summary>The passes, and the other data of the same reply: the reward centre and the recipes of scrolls.</summary>
sealed class BattlePass
{
    /// <summary>Two rows for each of the two passes: the free one and the bought one.</summary>
    public PassTrack[] Tracks { get; init; } = [];
    public Text Help { get; init; }
    /// <summary>The three sets of the card flip: nine or more prizes each, items or yen.</summary>
    public Reward[][] Cards { get; init; } = [];
    public int MakeUpGold { get; init; }
    public Text[] MakeUpText { get; init; } = [];
    /// <summary>Check-in, level, top-up, spending, time online, the two bundles; then two titles without gifts.</summary>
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

/// <summary>At: the day, level, amount or number of minutes or buyers that opens it.</summary>
sealed record Gift(int At, Reward[] Rewards);

sealed record Parcel(Text Name, Reward[] Rewards);

sealed record Bundle(int Gold, Reward[] Rewards);

/// <summary>Odds: chance of each of the three grades. Seconds: how long the scroll's effect lasts, by grade.</summary>
sealed record ScrollRecipe(int Item, int Yen, int Gold, int CoolDown, ItemStack[] Materials, int[] Seconds, int[] Odds, int[] OddsWithGold);
