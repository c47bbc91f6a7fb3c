using System.Runtime.InteropServices;

namespace Kessar.Engine.Desktop;

/// Keeps the process from holding memory that it no longer uses.
static unsafe class Heaps
{
    const int MmapThreshold = -3, LargeBlock = 1 << 19;
    const int ArenaMax = -8, MostHeaps = 2;

    /// Drawing new pictures leaves that much garbage soon, playing in minutes.
    const long WorthTidying = 16 << 20;

    static long allocatedWhenTidied;

    /// The GNU C library would keep a heap for each worker, and freed large blocks in it, up to 64 MB.
    public static void KeepSmall()
    {
        var mallopt = (delegate* unmanaged<int, int, int>)Export("mallopt");
        if (mallopt == null) return;
        mallopt(MmapThreshold, LargeBlock);
        mallopt(ArenaMax, MostHeaps);
    }

    public static void TidyIfWorthIt()
    {
        if (GC.GetTotalAllocatedBytes() - allocatedWhenTidied >= WorthTidying) Tidy();
    }

    /// Stops all threads for a frame or two.
    public static void Tidy()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        var trim = (delegate* unmanaged<nuint, int>)Export("malloc_trim");
        if (trim != null) trim(0);
        allocatedWhenTidied = GC.GetTotalAllocatedBytes();
    }

    /// Zero on a system with another C library.
    static nint Export(string name) =>
        OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out nint libc) && NativeLibrary.TryGetExport(libc, name, out nint found) ? found : 0;
}
