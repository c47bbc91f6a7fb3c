namespace Kessar.Server.World;

/// <summary>The smith's numbers, under the names that clients have for them.</summary>
sealed class RefiningTables
{
    /// <summary>The worth of a star stone by grade.</summary>
    public int[] Crystals { get; init; } = [];
    /// <summary>The worth that makes 100 %, by the current upgrade.</summary>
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
    /// <summary>Options that refining adds, by kind of gear.</summary>
    public int[][] RefinedOptions { get; init; } = [];
    public WeaponRefining[] WeaponRefining { get; init; } = [];
    public int[] RefinableWeapons { get; init; } = [];
    public int[] GemOptions { get; init; } = [];
    public OrnateWeaponStep[] OrnateWeapons { get; init; } = [];
}

/// <summary>Scrolls: how many of each of the three grades.</summary>
sealed record WeaponRefining(int Price, int Percent, int[] Scrolls);

sealed record OrnateWeaponStep(int Fragments, int Stones, int Gold, int Yen);
