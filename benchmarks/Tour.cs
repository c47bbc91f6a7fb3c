namespace Kessar.Benchmarks;

static class Tour
{
    public const int Town = 1;

    /// All maps of the practice server; the way ends in town.
    public static readonly int[] Maps = [2, 3, 7, 10, 27, 72, 91, 111, 160, Town];
}
