namespace Kessar.Engine;

/// <summary>The free parts of a line from which pieces are taken and given back in any order.</summary>
sealed class Gaps(int from, int to)
{
    // Sorted; no two touch.
    readonly List<(int Start, int End)> gaps = new(8) { (from, to) };

    public bool IsAllFree => gaps.Count == 1 && gaps[0] == (from, to);

    public bool TryTake(int length, out int start)
    {
        for (int i = 0; i < gaps.Count; i++)
        {
            (start, int end) = gaps[i];
            if (end - start < length) continue;
            if (end - start == length) gaps.RemoveAt(i);
            else gaps[i] = (start + length, end);
            return true;
        }
        start = 0;
        return false;
    }

    public void Give(int start, int length)
    {
        int end = start + length, i = 0;
        while (i < gaps.Count && gaps[i].End < start) i++;
        while (i < gaps.Count && gaps[i].Start <= end)
        {
            (start, end) = (Math.Min(start, gaps[i].Start), Math.Max(end, gaps[i].End));
            gaps.RemoveAt(i);
        }
        gaps.Insert(i, (start, end));
    }
}
