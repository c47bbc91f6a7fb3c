namespace Kessar.Tests;

/// <summary>The games of the tests that play at random.</summary>
public static class Seeds
{
    /// <summary>SEEDS=200 in the environment plays so many games, and SEEDS=17-19 just these.</summary>
    public static TheoryData<int> First(int usually)
    {
        string asked = Environment.GetEnvironmentVariable("SEEDS");
        int[] ends = string.IsNullOrEmpty(asked) ? [usually] : [.. asked.Split('-').Select(int.Parse)];
        int first = ends.Length > 1 ? ends[0] : 1;
        return [.. Enumerable.Range(first, ends[^1] - first + 1)];
    }
}
