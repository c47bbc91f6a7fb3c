using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Kessar.Engine;

/// <summary>The system's clock that goes on in sleep. Unlike that of the day, nobody can set it.</summary>
static unsafe partial class SleeplessClock
{
    // The number that each system gives it.
    const int Linux = 7, Mac = 6;

    struct TimeSpec
    {
        public nint Seconds, Nanoseconds;
    }

    public static long Milliseconds()
    {
        // Windows counts sleep everywhere.
        if (OperatingSystem.IsWindows()) return (long)Stopwatch.GetElapsedTime(0).TotalMilliseconds;
        TimeSpec time;
        GetTime(OperatingSystem.IsMacOS() ? Mac : Linux, &time);
        return time.Seconds * 1000L + time.Nanoseconds / 1_000_000;
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, TimeSpec* time);
}
