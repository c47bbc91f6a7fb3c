using System.Diagnostics;
using Kessar.Engine;

namespace Kessar.Benchmarks;

/// <summary>A measured value and its limit.</summary>
sealed record Figure(string What, double Value, string Unit, double Limit, string Remark = "")
{
    // The game's cost relative to the plainest program that does the same.
    const double HighestRatio = 1.5;

    public const double Megabyte = 1 << 20;

    /// <summary>Milliseconds that the screen allows for a frame.</summary>
    public const double FrameMilliseconds = 1000.0 / GameLoop.FramesPerSecond;

    public bool IsMissed => Value > Limit;

    public static Figure Ratio(string what, double game, double plain, string unit) =>
        new(what, game / plain, "x", HighestRatio, $"{game:0.##} {unit} against {plain:0.##}");

    /// <summary>The 99th percentile beside the median shows stutter.</summary>
    public static Figure FrameRatio(string what, double[] game, double[] plain, string remark)
    {
        Figure ratio = Ratio(what, Median(game), Median(plain), "ms");
        return ratio with { Remark = $"{ratio.Remark}; 99th percentile {Percentile(game, 99):0.0} against {Percentile(plain, 99):0.0}; {remark}" };
    }

    /// <summary>The median of frames, or of other repeated work, and beside it the 99th percentile.</summary>
    public static Figure Frames(string what, double[] milliseconds, double limit, string remark = "") =>
        new(what, Median(milliseconds), "ms", limit, $"99th percentile {Percentile(milliseconds, 99):0.0}{(remark == "" ? "" : "; ")}{remark}");

    public static Figure Megabytes(string what, long bytes, double limit, string remark) => new(what, bytes / Megabyte, "MB", limit, remark);

    public static double Milliseconds(Action work)
    {
        long start = Stopwatch.GetTimestamp();
        work();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    public static double[] Times(Func<double> measure, int rounds) => [.. Enumerable.Range(0, rounds).Select(_ => measure())];

    public static double Median(IEnumerable<double> values) => Percentile(values, 50);

    public static double Median(Func<double> measure, int rounds) => Median(Times(measure, rounds));

    static double Percentile(IEnumerable<double> values, int percent)
    {
        double[] ordered = [.. values.Order()];
        return ordered[ordered.Length * percent / 100];
    }

    public override string ToString() => $"{(IsMissed ? "MISSED" : "ok"),-7}{What,-38}{Value,8:0.00} {Unit,-3} at most {Limit,-6:0.##}{Remark}";
}
