using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Kessar.Engine;

/// <summary>The system clock that also counts sleep. Unlike the time of day, it cannot be set.</summary>
static unsafe partial class SleeplessClock
{
    // The clock's number on each system.
    const int Linux = 7, Mac = 6;

    struct TimeSpec
    {
        public nint Seconds, Nanoseconds;
    }

    public static long Milliseconds()
    {
        // On Windows, every clock counts sleep.
        if (OperatingSystem.IsWindows()) return (long)Stopwatch.GetElapsedTime(0).TotalMilliseconds;
        TimeSpec time;
        GetTime(OperatingSystem.IsMacOS() ? Mac : Linux, &time);
        return time.Seconds * 1000L + time.Nanoseconds / 1_000_000;
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, TimeSpec* time);
}
