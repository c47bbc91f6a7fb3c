using System.Runtime.InteropServices;

namespace Kessar.Engine.Desktop;

/// <summary>Keeps the process from holding memory that it no longer uses.</summary>
static unsafe class Heaps
{
    const int MmapThreshold = -3, LargeBlock = 1 << 19;
    const int ArenaMax = -8, MostHeaps = 2;
    const int TrimThreshold = -1, RoomForFrame = 1 << 24;

    // Bytes allocated until another collection is worth while. Drawing new pictures takes moments for that, playing minutes.
    const long WorthTidying = 16 << 20;

    static readonly delegate* unmanaged<int, int, int> mallopt = (delegate* unmanaged<int, int, int>)Export("mallopt");
    static readonly delegate* unmanaged<nuint, int> malloc_trim = (delegate* unmanaged<nuint, int>)Export("malloc_trim");

    static long allocatedWhenTidied;

    /// <summary>
    /// The GNU C library would keep a heap for each worker, with freed large blocks in it, up to 64 MB. But it keeps what a software driver needs for a
    /// frame: returning those megabytes each time, and requesting them again, costs more than all else on the drawing thread.
    /// </summary>
    public static void KeepSmall()
    {
        Set(MmapThreshold, LargeBlock);
        Set(ArenaMax, MostHeaps);
        Set(TrimThreshold, RoomForFrame);
    }

    public static void TidyIfWorthIt()
    {
        if (GC.GetTotalAllocatedBytes() - allocatedWhenTidied >= WorthTidying) Tidy();
    }

    /// <summary>Stops all threads for a frame or two.</summary>
    public static void Tidy()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        ReturnUnused();
        allocatedWhenTidied = GC.GetTotalAllocatedBytes();
    }

    /// <summary>Returns freed memory to the system. Threads that need the C library's heaps wait for about a millisecond.</summary>
    public static void ReturnUnused()
    {
        if (malloc_trim != null) malloc_trim(0);
    }

    static void Set(int option, int value)
    {
        if (mallopt != null) mallopt(option, value);
    }

    // Zero on a system with another C library.
    static nint Export(string name) =>
        OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out nint libc) && NativeLibrary.TryGetExport(libc, name, out nint found) ? found : 0;
}
