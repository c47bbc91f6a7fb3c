namespace Kessar.Benchmarks;

static class Tour
{
    public const int Town = 1;

    /// <summary>All maps of the practice server, ending in town.</summary>
    public static readonly int[] Maps = [2, 3, 7, 10, 27, 72, 91, 111, 160, Town];
}
