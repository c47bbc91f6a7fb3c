namespace Kessar;

// Upgrade levels, and the levels of gems.
public partial class ItemGame
{
    const int TOP_GEM_LEVEL = 10, FIRST_UPGRADABLE_LEVEL = 10;

    /// <summary>A copy of the item at another level.</summary>
    public ItemGame viewNext(int up)
    {
        ItemGame next = clone();
        next.isLock = true;
        next.upgrade = up;
        foreach (ItemOption option in next.options ?? []) option.param += (up - upgrade) * growth(option.optTemplate.id);
        return next;
    }

    /// <summary>The gain of an option at each level.</summary>
    static int growth(int optionId) => optionId switch
    {
        6 or 7 => 15,
        8 or 9 or 19 => 10,
        >= 10 and <= 15 or 17 or 18 or 20 => 5,
        16 => 3,
        >= 21 and <= 26 => 150,
        _ => 0,
    };

    public int getUpMax() => template.level switch
    {
        _ when type == T_MATNA => 20,
        < 1 => 20,
        < 20 => 4,
        < 40 => 8,
        < 50 => 12,
        < 60 => 14,
        < 70 => 16,
        _ => 20,
    };

    public bool isUpMax() => upgrade == getUpMax();

    /// <summary>Checks the selected item of the bag, not this one.</summary>
    public bool isCanUpdate() => Char.itMe().listItemBag[MapScr.indexSelect].isUpgradable();

    public bool isUpgradable() => template.level >= FIRST_UPGRADABLE_LEVEL && type is (< T_THUNUOI or T_MATNA);

    /// <summary>The gem level that this experience reaches.</summary>
    public static int getLevelGem(int exp) => gemLevel(exp).level;

    /// <summary>The experience missing to the next level; 0 at the top.</summary>
    public static int getExpRemainGem(int exp) => gemLevel(exp).missing;

    public static string getLevelPer(int exp)
    {
        (int level, int missing) = gemLevel(exp);
        if (level == TOP_GEM_LEVEL || missing == 0) return $"{mText.Level}: {level}";
        int need = ManagerDataGame.GEM_EXP_UP[level];
        return $"{mText.Level}: {level} + {(need - missing) * 100L / need}%";
    }

    static (int level, int missing) gemLevel(int exp)
    {
        int level = 0;
        foreach (int need in ManagerDataGame.GEM_EXP_UP)
        {
            if (exp < need) return (level, need - exp);
            exp -= need;
            level++;
        }
        return (level, 0);
    }
}
