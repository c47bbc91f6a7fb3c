/*
 * Calls into SDL go through the imports here, and the static constructor has them find the library
 * under its file name on each system. Small wrappers add what a bare import lacks: they choose
 * constants, turn results into .NET values and release native memory. The choice of a video driver
 * has to precede the start of the video part, because SDL reads it then.
 */
using System.Reflection;
using System.Runtime.InteropServices;

namespace Kessar.Engine.Desktop;

/// <summary>The few functions of the window system that the window library does not expose.</summary>
static unsafe partial class Sdl
{
    const string Library = "SDL2";

    /// <summary>The library's file on each system, as its package names it.</summary>
    public const string WindowsFile = "SDL2.dll", MacFile = "libSDL2-2.0.0.dylib", LinuxFile = "libSDL2-2.0.so.0";

    /// <summary>The type of a touch device that is the screen itself.</summary>
    public const int TouchScreen = 0;

    /// <summary>
    /// Runs before the first import is called, since any use of a static method here triggers it.
    /// An assembly can have only one resolver: setting a second one throws.
    /// </summary>
    static Sdl() => NativeLibrary.SetDllImportResolver(typeof(Sdl).Assembly, Resolve);

    /// <summary>
    /// Also asked about the assembly's other imports, such as SoundDevice's "openal". For those 0
    /// means that the runtime searches in its usual way, as it also does if the file here does not
    /// load.
    /// </summary>
    static nint Resolve(string name, Assembly assembly, DllImportSearchPath? path)
    {
        if (name != Library) return 0;
        string file = OperatingSystem.IsWindows() ? WindowsFile : OperatingSystem.IsMacOS() ? MacFile : LinuxFile;
        return NativeLibrary.TryLoad(file, assembly, path, out nint handle) ? handle : 0;
    }

    /// <summary>
    /// SDL may call the watch on whichever thread adds an event, so what it shares with other
    /// threads needs care. The function must stay valid as long as it is registered.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_AddEventWatch")]
    public static partial void AddEventWatch(delegate* unmanaged[Cdecl]<nint, SdlEvent*, int> watch, nint data);

    /// <summary>
    /// With null for the event, SDL only reports that one is there and keeps it in the queue. The
    /// result is 0 if the time runs out first.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_WaitEventTimeout")]
    private static partial int WaitForEvent(SdlEvent* taken, int milliseconds);

    /// <summary>Leaves the event to the library.</summary>
    public static void WaitForEvent(int milliseconds) => WaitForEvent(null, milliseconds);

    [LibraryImport(Library, EntryPoint = "SDL_SetHint", StringMarshalling = StringMarshalling.Utf8)]
    public static partial int SetHint(string name, string value);

    [LibraryImport(Library, EntryPoint = "SDL_SetHintWithPriority", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetHint(string name, string value, int priority);

    /// <summary>Overrides the environment.</summary>
    public static void Insist(string hint, string value)
    {
        // SDL's highest priority. The plain SetHint has normal priority and gives way to an
        // environment variable of the same name.
        const int AboveAll = 2;
        SetHint(hint, value, AboveAll);
    }

    /// <summary>Sets an environment variable for native libraries, which do not see those that .NET sets.</summary>
    [LibraryImport(Library, EntryPoint = "SDL_setenv", StringMarshalling = StringMarshalling.Utf8)]
    public static partial int SetVariable(string name, string value, int overwrites);

    /// <summary>
    /// The text belongs to SDL and must not be freed. The pointer is 0 until the video part has
    /// started, which makes VideoDriver null.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_GetCurrentVideoDriver")]
    private static partial nint GetVideoDriver();

    public const string Wayland = "wayland", X11 = "x11";

    /// <summary>
    /// Overrides a player's choice of Wayland for all programs: there the window would have no frame on some desktops, and no input method.
    /// Without a choice, the library would open an invisible window if it reached neither.
    /// </summary>
    public static void PreferX11()
    {
        const string Choice = "SDL_VIDEODRIVER";
        string? chosen = Environment.GetEnvironmentVariable(Choice);
        // "x11" or any other driver is left alone. "wayland", "wayland,x11", an empty value and
        // none at all are replaced.
        bool isForOther = !string.IsNullOrEmpty(chosen) && !chosen.StartsWith(Wayland);
        // SDL tries the names in order, so Wayland is used only if X11 cannot be reached.
        if (OperatingSystem.IsLinux() && !isForOther) Insist(Choice, $"{X11},{Wayland}");
    }

    public const uint Video = 0x20;

    /// <summary>
    /// Returns 0 on success and a negative number on failure.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_InitSubSystem")]
    public static partial int Start(uint part);

    public static string? VideoDriver => Marshal.PtrToStringUTF8(GetVideoDriver());

    /// <summary>A Wayland desktop shows the window through X11.</summary>
    public static bool IsGuestOfWayland =>
        VideoDriver == X11 && !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("WAYLAND_DISPLAY"));

    [LibraryImport(Library, EntryPoint = "SDL_GetWindowWMInfo")]
    private static partial int GetWindowInfo(nint window, WindowInfo* info);

    /// <summary>
    /// SDL fills in a union whose size depends on the system, and it is larger than the one handle
    /// declared here. The fixed size keeps its writing within the struct.
    /// </summary>
    [StructLayout(LayoutKind.Sequential, Size = 128)]
    struct WindowInfo
    {
        public byte Major, Minor, Patch;
        public int System;
        public nint Window;
    }

    /// <summary>The window's handle in Windows.</summary>
    public static nint SystemWindow(nint window)
    {
        // SDL reads the version first, to learn which layout the caller expects, and refuses if it
        // does not know it. On other systems the union starts with something else than a window
        // handle, so the result is meaningful only in Windows.
        WindowInfo info = new() { Major = 2 };
        return GetWindowInfo(window, &info) != 0 ? info.Window : 0;
    }

    [LibraryImport(Library, EntryPoint = "SDL_GetTouchDeviceType")]
    public static partial int GetTouchDeviceType(long device);

    [LibraryImport(Library, EntryPoint = "SDL_StartTextInput")]
    public static partial void StartTextInput();

    [LibraryImport(Library, EntryPoint = "SDL_StopTextInput")]
    public static partial void StopTextInput();

    /// <summary>
    /// State 0 drops events of this kind, 1 lets them through and -1 only asks. The result is the
    /// state before the call.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_EventState")]
    public static partial byte SetEventState(SdlEvent.Kind kind, int state);

    /// <summary>
    /// SDL reads four 32-bit integers: x, y, width and height. Clip must keep that layout, here and
    /// in the calls for display bounds.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_SetTextInputRect")]
    public static partial void SetTextInputRect(Clip* area);

    /// <summary>
    /// Returns a mask of the pressed buttons, the left one in the lowest bit. Null pointers leave
    /// out the position.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_GetGlobalMouseState")]
    private static partial uint GetButtons(int* x, int* y);

    /// <summary>Asks the system, whatever the window was told.</summary>
    public static bool IsLeftButtonDown() => (GetButtons(null, null) & 1) != 0;

    [LibraryImport(Library, EntryPoint = "SDL_GetMouseFocus")]
    private static partial nint GetMouseFocus();

    public static bool IsPointerOverWindow() => GetMouseFocus() != 0;

    [LibraryImport(Library, EntryPoint = "SDL_SetWindowSize")]
    public static partial void SetSize(nint window, int width, int height);

    /// <summary>
    /// The index is what the two calls for bounds take. It is negative on failure.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_GetWindowDisplayIndex")]
    public static partial int GetDisplayOf(nint window);

    [LibraryImport(Library, EntryPoint = "SDL_GetDisplayBounds")]
    public static partial int GetDisplayBounds(int display, Clip* bounds);

    [LibraryImport(Library, EntryPoint = "SDL_GetDisplayUsableBounds")]
    public static partial int GetFreeBounds(int display, Clip* bounds);

    /// <summary>
    /// The surface does not copy the pixels but points to them, so they must outlive it and stay in
    /// place.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_CreateRGBSurfaceWithFormatFrom")]
    private static partial nint CreateSurface(byte* pixels, int width, int height, int depth, int pitch, uint format);

    [LibraryImport(Library, EntryPoint = "SDL_FreeSurface")]
    private static partial void FreeSurface(nint surface);

    [LibraryImport(Library, EntryPoint = "SDL_SetWindowIcon")]
    private static partial void SetIcon(nint window, nint surface);

    /// <summary>
    /// The caller owns the returned text and must release it with Free, as it comes from SDL's
    /// allocator.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_GetClipboardText")]
    private static partial nint GetClipboardText();

    [LibraryImport(Library, EntryPoint = "SDL_SetClipboardText", StringMarshalling = StringMarshalling.Utf8)]
    public static partial int SetClipboardText(string text);

    [LibraryImport(Library, EntryPoint = "SDL_ShowSimpleMessageBox", StringMarshalling = StringMarshalling.Utf8)]
    public static partial int ShowMessageBox(uint kind, string title, string text, nint window);

    [LibraryImport(Library, EntryPoint = "SDL_free")]
    private static partial void Free(nint memory);

    /// <summary>Square, four bytes a pixel, red first.</summary>
    public static void SetIcon(nint window, byte[] pixels, int side)
    {
        const uint RedFirst = 0x16762004;
        const int PixelBytes = 4;
        // Keeps the array from being moved until the surface is freed. SDL makes its own copy for
        // the window, so nothing needs the pixels afterwards. A side of 32 takes rows of 128
        // bytes, 4096 in all.
        fixed (byte* first = pixels)
        {
            nint surface = CreateSurface(first, side, side, 8 * PixelBytes, side * PixelBytes, RedFirst);
            SetIcon(window, surface);
            FreeSurface(surface);
        }
    }

    public static string ClipboardText()
    {
        nint text = GetClipboardText();
        // The copy has to be made before the memory is freed. A null pointer gives an empty
        // string.
        string copy = Marshal.PtrToStringUTF8(text) ?? "";
        Free(text);
        return copy;
    }
}
