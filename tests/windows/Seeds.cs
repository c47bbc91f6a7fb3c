namespace Kessar.Tests;

/// <summary>The seeds for tests that play at random.</summary>
public static class Seeds
{
    /// <summary>SEEDS=200 in the environment plays 200 games, SEEDS=17-19 only these three.</summary>
    public static TheoryData<int> First(int usually)
    {
        string asked = Environment.GetEnvironmentVariable("SEEDS");
        int[] ends = string.IsNullOrEmpty(asked) ? [usually] : [.. asked.Split('-').Select(int.Parse)];
        int first = ends.Length > 1 ? ends[0] : 1;
        return [.. Enumerable.Range(first, ends[^1] - first + 1)];
    }
}
