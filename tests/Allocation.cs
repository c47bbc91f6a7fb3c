namespace Kessar.Tests;

static class Allocation
{
    const int Rounds = 10;

    /// <summary>Returns the least memory that a round takes. The runtime itself allocates when it replaces a method by its optimised form.</summary>
    public static long Least(Action round)
    {
        long least = long.MaxValue;
        for (int i = 0; i < Rounds; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            round();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}
