/*
 * Compares Clock.Sleepless, in milliseconds, with the first number of /proc/uptime, in seconds; on
 * systems other than Linux the test passes without checking anything.
 */
using System.Globalization;

namespace Kessar.Engine.Tests;

public class ClockTests
{
    [Fact]
    public void The_sleepless_clock_counts_from_the_start_of_the_computer()
    {
        if (!OperatingSystem.IsLinux()) return;
        double seconds = double.Parse(File.ReadAllText("/proc/uptime").Split(' ')[0], CultureInfo.InvariantCulture);
        Assert.InRange(Clock.Sleepless() / 1000.0, seconds - 1, seconds + 10);
    }
}
