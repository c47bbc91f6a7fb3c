using System.Diagnostics;

namespace Kessar.Engine;

public static class Clock
{
    /// <summary>The length of a fixed step in seconds.</summary>
    public const float StepLength = 0.02f;

    /// <summary>Steps that one frame may catch up. Time beyond that is dropped.</summary>
    public const int MostSteps = 100;

    static readonly long origin = DateTimeOffset.Now.ToUnixTimeMilliseconds();
    static readonly Stopwatch watch = Stopwatch.StartNew();

    /// <summary>Milliseconds since 1970, never set back while the program runs. Tests put their own clock here.</summary>
    public static Func<long> Source { get; set; } = SystemTime;

    public static long Milliseconds => Source();

    /// <summary>Seconds since the last frame; inside a fixed step the step's length.</summary>
    public static float Delta { get; internal set; }

    public static float Scale { get; set; } = 1;

    /// <summary>Length of the last whole frame in seconds.</summary>
    public static float FrameLength { get; internal set; }

    public static long SystemTime() => origin + watch.ElapsedMilliseconds;
}
