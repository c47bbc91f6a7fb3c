using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Kessar.Engine.Desktop;

static unsafe class SystemErrors
{
    /// <summary>Gives one of Linux's libraries an error handler that does nothing, in place of its own.</summary>
    public static void Ignore(string library, string setHandler)
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad(library, out nint loaded)) return;
        if (NativeLibrary.TryGetExport(loaded, setHandler, out nint set))
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<int>, nint>)set)(&DoNothing);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int DoNothing() => 0;
}
