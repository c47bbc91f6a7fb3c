using System.Runtime.InteropServices;

namespace Kessar.Engine.Desktop;

/// The C library's memory, where pictures are drawn and a software driver keeps its textures.
static class NativeHeap
{
    const int MmapThreshold = -3, LargeBlock = 1 << 19;

    /// The GNU C library would keep freed large blocks for their thread, up to 64 MB for each worker.
    public static void GiveLargeBlocksBack()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libc.so.6", out nint libc)) return;
        if (!NativeLibrary.TryGetExport(libc, "mallopt", out nint mallopt)) return;
        unsafe
        {
            ((delegate* unmanaged<int, int, int>)mallopt)(MmapThreshold, LargeBlock);
        }
    }
}
