using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Audio;

namespace Kessar.Engine.Desktop;

/// <summary>
/// The machine's sound device, which may come late, go away and come back. If the system chooses another, the sound moves there. A call can take seconds,
/// so all are made on a thread of their own.
/// </summary>
sealed unsafe partial class SoundDevice
{
    const string Library = "openal";

    // The sound library's codes for asking whether a device is still connected, and for how long it has played.
    const int Connected = 0x313, Time = 0x1600;

    // Its codes for playback devices, and for the event that the system has chosen another one.
    const int Playback = 0x19D4, DefaultChanged = 0x19D6;

    static readonly TimeSpan pause = TimeSpan.FromSeconds(1);

    static volatile bool isElsewhere;

    readonly TaskCompletionSource opened = new(TaskCreationOptions.RunContinuationsAsynchronously);
    volatile bool hasReturned;

    public SoundDevice() => new Thread(Watch) { IsBackground = true, Name = "Sound device" }.Start();

    /// <summary>Completes when there is a device: never on a machine without one.</summary>
    public Task Opened => opened.Task;

    /// <summary>True once for each time that the device was gone, which ended everything it played.</summary>
    public bool TakeReturn()
    {
        bool result = hasReturned;
        if (result) hasReturned = false;
        return result;
    }

    void Watch()
    {
        // Otherwise Linux's sound library writes a dozen lines to the terminal for each device that it does not find.
        SystemErrors.Ignore("libasound.so.2", "snd_lib_error_set_handler");
        try
        {
            // The sound library tries only once to open a device, so there must be one by then.
            while (!IsThere()) Thread.Sleep(pause);
            SoundEffect.Initialize();
        }
        catch (Exception e) when (e is NoAudioHardwareException or DllNotFoundException)
        {
            return;
        }
        opened.SetResult();

        nint device = GetContextsDevice(GetCurrentContext());
        var reopen = (delegate* unmanaged[Cdecl]<nint, nint, nint, byte>)GetProcAddress(device, "alcReopenDeviceSOFT");
        var getLongs = (delegate* unmanaged[Cdecl]<nint, int, int, long*, void>)GetProcAddress(device, "alcGetInteger64vSOFT");
        ListenForDefault();
        long time = -1;
        while (reopen != null)
        {
            Thread.Sleep(pause);
            long before = time;
            getLongs(device, Time, 1, &time);
            // A restart of PipeWire leaves the device connected, but silent.
            bool isSilent = time == before;
            // Reopening a connected device while there is no sound server would never end.
            bool mustReopen = IsGone(device) || ((isElsewhere || isSilent) && IsThere());
            if (!mustReopen) continue;
            isElsewhere = false;
            // Asked again, because IsThere waits while a sound server hangs, and the device goes when that server ends.
            bool isGone = IsGone(device);
            bool isOpen = reopen(device, 0, 0) != 0;
            if (isGone && isOpen) hasReturned = true;
        }
    }

    static bool IsGone(nint device)
    {
        int isConnected = 1;
        GetIntegers(device, Connected, 1, &isConnected);
        return isConnected == 0;
    }

    static void ListenForDefault()
    {
        var listen = (delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<int, int, nint, int, byte*, nint, void>, nint, void>)GetProcAddress(0, "alcEventCallbackSOFT");
        var choose = (delegate* unmanaged[Cdecl]<int, int*, byte, byte>)GetProcAddress(0, "alcEventControlSOFT");
        if (listen == null || choose == null) return;
        listen(&Hear, 0);
        int news = DefaultChanged;
        choose(1, &news, 1);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Hear(int news, int kind, nint device, int length, byte* message, nint data)
    {
        if (kind == Playback) isElsewhere = true;
    }

    // A device may open and still refuse to play, as when another program uses it exclusively.
    static bool IsThere()
    {
        nint device = OpenDevice(0);
        if (device == 0) return false;
        nint context = CreateContext(device, 0);
        if (context != 0) DestroyContext(context);
        CloseDevice(device);
        return context != 0;
    }

    [LibraryImport(Library, EntryPoint = "alcOpenDevice")]
    private static partial nint OpenDevice(nint name);

    [LibraryImport(Library, EntryPoint = "alcCloseDevice")]
    private static partial byte CloseDevice(nint device);

    [LibraryImport(Library, EntryPoint = "alcCreateContext")]
    private static partial nint CreateContext(nint device, nint attributes);

    [LibraryImport(Library, EntryPoint = "alcDestroyContext")]
    private static partial void DestroyContext(nint context);

    [LibraryImport(Library, EntryPoint = "alcGetCurrentContext")]
    private static partial nint GetCurrentContext();

    [LibraryImport(Library, EntryPoint = "alcGetContextsDevice")]
    private static partial nint GetContextsDevice(nint context);

    [LibraryImport(Library, EntryPoint = "alcGetProcAddress", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint GetProcAddress(nint device, string name);

    [LibraryImport(Library, EntryPoint = "alcGetIntegerv")]
    private static partial void GetIntegers(nint device, int name, int count, int* values);
}
