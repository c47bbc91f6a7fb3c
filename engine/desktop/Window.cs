using System.Diagnostics;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Kessar.Engine.Desktop;

/// <summary>The program's window: runs the game loop sixty times a second and shows what it draws.</summary>
public sealed class Window : Game
{
    // By then, a window manager has removed or added the border, and moved the window by it.
    const int FramesToChangeBorder = 15;

    // Pixels. Docks show the icon in this size or smaller.
    const int IconSide = 128;

    readonly GraphicsDeviceManager graphics;
    readonly DrawList list = new();
    readonly Action start;
    readonly Speakers speakers = new();
    readonly Stopwatch watch = Stopwatch.StartNew();
    readonly Task fonts;
    readonly string icon;
    Renderer renderer = null!;
    Pace pace = null!;
    int framesToPlace;
    Action? opened;
    Task<byte[]?>? iconPixels;
    bool paused, sized, shown, rested, isInFrame;

    // Fingerprint of the dark picture that is on the screen; null while the scene is lit.
    int? darkPicture;

    Window(string title, string icon, Task fonts, Action start, Action opened)
    {
        (this.icon, this.fonts, this.start, this.opened) = (icon, fonts, start, opened);
        graphics = new GraphicsDeviceManager(this)
        {
            GraphicsProfile = GraphicsProfile.HiDef,
            PreferredBackBufferWidth = Screen.Width,
            PreferredBackBufferHeight = Screen.Height,
            PreferredDepthStencilFormat = DepthFormat.None,
            SynchronizeWithVerticalRetrace = true,
            // The full screen keeps the display's mode.
            HardwareModeSwitch = false,
        };
        base.Window.Title = title;
        base.Window.AllowUserResizing = false;
        IsMouseVisible = true;
        IsFixedTimeStep = false;
        InactiveSleepTime = TimeSpan.Zero;
    }

    internal static bool Minimised { get; set; }

    /// <summary>Called whenever a new picture is on the screen.</summary>
    internal static Action? FrameShown { get; set; }

    /// <summary>Connects to the display; false if none can be reached.</summary>
    public static bool ReachDisplay()
    {
        Devices.Prepare();
        return Sdl.Start(Sdl.Video) == 0;
    }

    /// <summary>Opens the window and returns when the game has ended. The icon is a picture of the resources. Start is called before the first picture, opened after it.</summary>
    public static void Run(string title, string icon, Action start, Action opened)
    {
        Heaps.KeepSmall();
        GameLoop.Resting += Heaps.TidyIfWorthIt;
        Resources.AllDrawn = Heaps.ReturnUnused;
        Task fonts = Task.Run(Font.WarmUp);
        try
        {
            Open();
        }
        catch (NoSuitableGraphicsDeviceException) when (Sdl.VideoDriver == Sdl.X11)
        {
            // Some remote displays have OpenGL only by EGL.
            Sdl.SetHint("SDL_VIDEO_X11_FORCE_EGL", "1");
            Open();
        }

        void Open()
        {
            // The end of an earlier window has cleared the hints.
            Devices.Prepare();
            Sdl.SetHint("SDL_APP_NAME", title);
            using var window = new Window(title, icon, fonts, start, opened);
            window.Run();
        }
    }

    protected override void Initialize()
    {
        base.Initialize();
        renderer = new Renderer(GraphicsDevice);
        Devices.Listen();
        if (OperatingSystem.IsWindows()) TitleBar.PlayOnWhileHeld(Sdl.SystemWindow(base.Window.Handle), PlayOn);
        Audio.Speaker = speakers;
        Screen.Display = DisplaySize;
        Screen.Resized += Resize;
        fonts.Wait();
        start();
        Place();
    }

    double Now => watch.Elapsed.TotalSeconds;

    // Until the pointer has been over one of their windows, X11 programs on a Wayland desktop are told that it is in the middle of all displays. The
    // window library would open the window there.
    int DisplayIndex => !shown && Sdl.IsGuestOfWayland ? 0 : Sdl.GetDisplayOf(base.Window.Handle);

    unsafe (int, int) DisplaySize()
    {
        Clip display = default;
        Sdl.GetDisplayBounds(DisplayIndex, &display);
        return (display.Width, display.Height);
    }

    void Resize()
    {
        if ((graphics.PreferredBackBufferWidth, graphics.PreferredBackBufferHeight) == (Screen.Width, Screen.Height)) return;
        // If the window left the full screen in the screen's size, MATE would take that for a wish to return to it.
        Sdl.SetSize(base.Window.Handle, Screen.Width, Screen.Height);
        graphics.IsFullScreen = false;
        graphics.PreferredBackBufferWidth = Screen.Width;
        graphics.PreferredBackBufferHeight = Screen.Height;
        graphics.ApplyChanges();
        Place();
        framesToPlace = FramesToChangeBorder;
    }

    unsafe void Place()
    {
        if (graphics.IsFullScreen) return;
        int index = DisplayIndex;
        Clip display, free;
        if (Sdl.GetDisplayBounds(index, &display) != 0) return;
        if (Sdl.GetFreeBounds(index, &free) != 0) free = display;
        Placement place = Placement.Of(Screen.Width, Screen.Height, display, free);
        base.Window.IsBorderless = !place.HasBorder;
        // Under X11, a window that is not open yet is placed by its frame.
        bool isFramePlaced = !shown && OperatingSystem.IsLinux();
        base.Window.Position = new(place.X, isFramePlaced ? place.FrameY : place.Y);
        // Without a window manager, this works only once the window has its size and place.
        if (place.IsFullScreen) graphics.ToggleFullScreen();
    }

    void PlayOn()
    {
        if (!isInFrame) Tick();
    }

    protected override void Update(GameTime gameTime)
    {
        isInFrame = true;
        if (paused != Minimised)
        {
            paused = Minimised;
            GameLoop.Pause(paused);
        }
        Mouse.Follow(Sdl.IsLeftButtonDown, Sdl.IsPointerOverWindow);
        GameLoop.Frame((float)FrameLength());
        Typing.Follow();
        speakers.Update();
        if (iconPixels is { IsCompleted: true }) ShowIcon();
        if (framesToPlace > 0 && --framesToPlace == 0) Place();
        if (GameLoop.QuitRequested) Exit();
    }

    void ShowIcon()
    {
        if (iconPixels!.Result is { } pixels) Sdl.SetIcon(base.Window.Handle, pixels, IconSide);
        iconPixels = null;
    }

    double FrameLength()
    {
        if (shown) return rested ? pace.Pass(Now) : pace.Next(Now);
        // Game time begins with the first picture.
        pace = new(Now);
        return Pace.Usual;
    }

    protected override bool BeginDraw()
    {
        bool isDue = !sized || IsPictureDue();
        rested = !isDue;
        if (rested) Rest();
        return isDue;
    }

    // A minimised window needs no picture, a dark scene only one that has changed. After any event the screen may have lost its picture.
    bool IsPictureDue()
    {
        bool hasNews = Devices.TakeNews();
        if (Minimised) return !shown;
        Painter.Paint(list);
        int? before = darkPicture;
        darkPicture = Stage.IsDark ? list.Fingerprint : null;
        return hasNews || darkPicture == null || darkPicture != before;
    }

    protected override void Draw(GameTime gameTime)
    {
        Color back = Stage.Camera.Background;
        GraphicsDevice.Clear(new Microsoft.Xna.Framework.Color(back.R, back.G, back.B));
        if (sized) renderer.Draw(list);
    }

    protected override void EndDraw()
    {
        base.EndDraw();
        // The window takes its size with the first frame that it shows: nothing is drawn on that one.
        (sized, shown) = (true, sized);
        if (shown)
        {
            FrameShown?.Invoke();
            if (opened != null)
            {
                // Drawn earlier, the icon would have delayed the first picture.
                iconPixels = Task.Run(() => Resources.Pixels(icon, IconSide, IconSide));
                opened();
                opened = null;
            }
            WaitForNextFrame();
        }
        isInFrame = false;
    }

    // Limits the frame rate on a faster display, or without one.
    void WaitForNextFrame() => Thread.Sleep((int)(1000 * pace.Wait(Now, Pace.Shortest)));

    // Waits for an event, or until the next frame is due.
    void Rest()
    {
        isInFrame = false;
        if (!TitleBar.IsHeld) Sdl.WaitForEvent((int)(1000 * pace.Wait(Now, Pace.Resting)));
    }

    protected override void OnExiting(object sender, ExitingEventArgs args)
    {
        GameLoop.Quit();
        base.OnExiting(sender, args);
    }
}
