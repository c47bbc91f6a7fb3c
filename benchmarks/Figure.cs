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

    /// The median frame of the game beside that of the plainest program.
    public static Figure FrameRatio(string what, IReadOnlyCollection<(double Game, double Plain)> milliseconds)
    {
        double[] game = [.. milliseconds.Select(t => t.Game)];
        Figure ratio = Ratio(what, Median(game), Median(milliseconds.Select(t => t.Plain)), "ms");
        return ratio with { Remark = $"{ratio.Remark}; {Slowest(game)}" };
    }

    /// The median of many frames.
    public static Figure Frame(string what, double[] milliseconds, double limit, string remark = "") =>
        new(what, Median(milliseconds), "ms", limit, Slowest(milliseconds) + (remark == "" ? "" : "; " + remark));

    /// What a median hides: a game that stutters.
    static string Slowest(double[] milliseconds) => $"99 % within {milliseconds.Order().ElementAt(milliseconds.Length * 99 / 100):0.0} ms";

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

    public static double Median(Func<double> measure, int rounds) => Median(Times(measure, rounds));

    public static double[] Times(Func<double> measure, int rounds) => [.. Enumerable.Range(0, rounds).Select(_ => measure())];

    public override string ToString() => $"{(IsMissed ? "MISSED" : "ok"),-7}{What,-38}{Value,8:0.00} {Unit,-3} at most {Limit,-6:0.##}{Remark}";
}
