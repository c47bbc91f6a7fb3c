using static Kessar.ManagerDataGame;

namespace Kessar;

/// <summary>Calculates the result of combining stones, and the stones that a split returns. A stone's template is its grade, counted from 0.</summary>
public static class StoneSums
{
    public const int MOST_SPLIT = 40;

    /// <summary>Amethysts have the stones' type too, but no worth.</summary>
    public static bool hasGrade(ItemGame item) => item.template.type == ItemGame.T_CRYSTAL && item.template.id < crystals?.Length;

    /// <summary>The lowest grade that is worth as much as the stones together. A stack counts as one stone.</summary>
    public static (int grade, int price, int percent) combine(IEnumerable<ItemGame> stones)
    {
        long worth = stones.Sum(stone => (long)crystals[stone.template.id]);
        int grade = Array.FindIndex(crystals, needed => needed >= worth);
        if (grade < 0) grade = crystals.Length - 1;
        return (grade, coinUpCrystals[grade], worth >= crystals[grade] ? 100 : (int)(worth * 100 / crystals[grade]));
    }

    /// <summary>The grades of the stones that a split returns, the highest first: half of the worth spent on the item.</summary>
    public static List<int> split(ItemGame item)
    {
        int[] needs = item.isTypeClothe() ? upClothe : item.isTypeAdorn() ? upAdorn : item.isTypeWeapon() ? upWeapon : null;
        List<int> grades = [];
        if (needs == null) return grades;

        long rest = needs.Take(item.upgrade).Sum(need => (long)need) / 2;
        for (int grade = crystals.Length - 1; grade >= 0; grade--)
            for (; rest >= crystals[grade] && grades.Count < MOST_SPLIT; rest -= crystals[grade]) grades.Add(grade);
        return grades;
    }
}
