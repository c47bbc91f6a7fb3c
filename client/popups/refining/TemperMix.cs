namespace Kessar;

/// <summary>The items chosen for tempering. Nine amethysts of a kind make a better one, or three with the right stone.</summary>
public readonly struct TemperMix
{
    public const int LOW_AMETHYST = 455, MID_AMETHYST = 456, HIGH_AMETHYST = 457, STONE_FOR_LOW = 10, STONE_FOR_MID = 11;
    public const int ALONE = 9, WITH_STONE = 3;

    readonly int low, mid, stones, stoneId;

    /// <summary>With <c>untilEnough</c> the cells after a complete recipe do not count.</summary>
    public TemperMix(ItemGame[] cells, bool untilEnough = false)
    {
        foreach (ItemGame item in cells ?? [])
        {
            if (item?.template is not { } template) continue;
            if (template.id == LOW_AMETHYST) low++;
            else if (template.id == MID_AMETHYST) mid++;
            else if (template.type == ItemGame.T_CRYSTAL) (stones, stoneId) = (stones + 1, template.id);
            if (untilEnough && (most >= ALONE || matchingStone >= WITH_STONE)) break;
        }
    }

    public static bool isAmethyst(ItemGame item) => item.template.id is >= LOW_AMETHYST and <= HIGH_AMETHYST;

    int most => Math.Max(low, mid);

    // The number of amethysts that match the stone.
    int matchingStone => stoneId switch { STONE_FOR_LOW => low, STONE_FOR_MID => mid, _ => 0 };

    int needed => stoneId >= STONE_FOR_LOW ? WITH_STONE : ALONE;

    public bool isRecipe => most == ALONE || (stones == 1 && matchingStone == WITH_STONE);

    public bool isEnough => most >= needed;

    /// <summary>Whether the start key works: for that, a higher stone than the recipe's is enough.</summary>
    public bool canStart => most >= ALONE || (stones == 1 && (matchingStone >= WITH_STONE || (stoneId > STONE_FOR_LOW && low >= WITH_STONE)));

    /// <summary>Why tempering cannot start; null when it can.</summary>
    public string refusal
    {
        get
        {
            if (stones > 1) return mText.ONLY_LUYENTHACH3;
            if (most > needed) return mText.MAX_LUYENTHACH1;
            if (low + mid < WITH_STONE) return mText.NOT_ENOUGH_LUYENTHACH1;
            bool isWrongStone = (stoneId == STONE_FOR_LOW && mid == WITH_STONE) || (stoneId == STONE_FOR_MID && low == WITH_STONE);
            return isWrongStone ? mText.ONLY_LUYENTHACH4 : null;
        }
    }
}
