using System.Diagnostics;

namespace Kessar.Benchmarks;

/// Something measured, and the most that it may be.
sealed record Figure(string What, double Value, string Unit, double Limit, string Remark = "")
{
    /// What the game may cost beside the plainest program that does the same.
    const double HighestRatio = 1.5;

    public const double Megabyte = 1 << 20;

    public bool IsMissed => Value > Limit;

    public static Figure Ratio(string what, double game, double plain, string unit) =>
        new(what, game / plain, "x", HighestRatio, $"{game:0.##} {unit} against {plain:0.##}");

    public static Figure Megabytes(string what, long bytes, double limit, string remark) => new(what, bytes / Megabyte, "MB", limit, remark);

    public static double Milliseconds(Action work)
    {
        long start = Stopwatch.GetTimestamp();
        work();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    public static double Median(IEnumerable<double> values)
    {
        double[] ordered = [.. values.Order()];
        return ordered[ordered.Length / 2];
    }

    public static double Median(Func<double> measure, int rounds) => Median(Enumerable.Range(0, rounds).Select(_ => measure()));

    public override string ToString() => $"{(IsMissed ? "MISSED" : "ok"),-7}{What,-38}{Value,8:0.00} {Unit,-3} at most {Limit,-6:0.#}{Remark}";
}
