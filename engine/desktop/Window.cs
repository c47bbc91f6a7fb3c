using System.Diagnostics;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Kessar.Engine.Desktop;

/// <summary>The program's window: runs the game loop sixty times a second and shows what it draws.</summary>
public sealed class Window : Game
{
    const double FrameSeconds = 1.0 / GameLoop.FramesPerSecond;

    // What a single frame reports at most, however long the machine was away.
    const double LongestFrame = 0.25;

    // Seconds. A shorter sleep would end too late.
    const double ShortestSleep = 0.0015;

    // After so many, a window manager has taken the border off, or put it on, and moved the window by that.
    const int FramesToChangeBorder = 15;

    // Pixels. Docks show it in this size or smaller.
    const int IconSide = 128;

    readonly GraphicsDeviceManager graphics;
    readonly DrawList list = new();
    readonly Action start;
    readonly Speakers speakers = new();
    readonly Stopwatch watch = Stopwatch.StartNew();
    readonly Task fonts = Task.Run(Font.WarmUp);
    readonly string icon;
    Renderer renderer = null!;
    double last, due;
    int framesToPlace;
    Action? opened;
    Task<byte[]?>? iconPixels;
    bool paused, sized, shown;

    Window(string title, string icon, Action start, Action opened)
    {
        (this.icon, this.start, this.opened) = (icon, start, opened);
        graphics = new GraphicsDeviceManager(this)
        {
            GraphicsProfile = GraphicsProfile.HiDef,
            PreferredBackBufferWidth = Screen.Width,
            PreferredBackBufferHeight = Screen.Height,
            PreferredDepthStencilFormat = DepthFormat.None,
            SynchronizeWithVerticalRetrace = true,
        };
        base.Window.Title = title;
        base.Window.AllowUserResizing = false;
        IsMouseVisible = true;
        IsFixedTimeStep = false;
        InactiveSleepTime = TimeSpan.Zero;
    }

    internal static bool Minimised { get; set; }

    /// <summary>Called whenever a picture has come on the screen.</summary>
    internal static Action? FrameShown { get; set; }

    /// <summary>
    /// Opens the window and comes back when the game has ended. The icon is a picture of the resources. Start is called before the first picture, opened after it.
    /// </summary>
    public static void Run(string title, string icon, Action start, Action opened)
    {
        Heaps.KeepSmall();
        GameLoop.Resting += Heaps.TidyIfWorthIt;
        Devices.Prepare();
        using var window = new Window(title, icon, start, opened);
        window.Run();
    }

    protected override void Initialize()
    {
        base.Initialize();
        renderer = new Renderer(GraphicsDevice);
        Devices.Listen();
        Audio.Speaker = speakers;
        Screen.Display = DisplaySize;
        Screen.Resized += Resize;
        fonts.Wait();
        start();
        Place();
        last = due = watch.Elapsed.TotalSeconds;
    }

    (int, int) DisplaySize()
    {
        DisplayMode mode = GraphicsDevice.Adapter.CurrentDisplayMode;
        return (mode.Width, mode.Height);
    }

    void Resize()
    {
        if ((graphics.PreferredBackBufferWidth, graphics.PreferredBackBufferHeight) == (Screen.Width, Screen.Height)) return;
        graphics.PreferredBackBufferWidth = Screen.Width;
        graphics.PreferredBackBufferHeight = Screen.Height;
        graphics.ApplyChanges();
        Place();
        framesToPlace = FramesToChangeBorder;
    }

    unsafe void Place()
    {
        int index = Sdl.GetDisplayOf(base.Window.Handle);
        Clip display, free;
        if (Sdl.GetDisplayBounds(index, &display) != 0) return;
        if (Sdl.GetFreeBounds(index, &free) != 0) free = display;
        Placement place = Placement.Of(Screen.Width, Screen.Height, display, free);
        base.Window.IsBorderless = !place.HasBorder;
        // Under X11, a window that is not open yet is placed by its frame.
        bool isFramePlaced = !shown && OperatingSystem.IsLinux();
        base.Window.Position = new(place.X, isFramePlaced ? place.FrameY : place.Y);
    }

    protected override void Update(GameTime gameTime)
    {
        if (paused != Minimised)
        {
            paused = Minimised;
            GameLoop.Pause(paused);
        }
        Mouse.Follow(Sdl.IsLeftButtonDown, Sdl.IsPointerOverWindow);
        // The game must not run ahead of the first picture.
        GameLoop.Frame((float)(shown ? FrameLength() : FrameSeconds));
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

    // The screen shows frames at an even pace, though they begin a little early or late: so the game's time runs evenly too.
    double FrameLength()
    {
        double now = watch.Elapsed.TotalSeconds, behind = now - last;
        if (Math.Abs(behind - FrameSeconds) > FrameSeconds / 4)
        {
            last = now;
            return Math.Clamp(behind, 0, LongestFrame);
        }
        last += FrameSeconds;
        return FrameSeconds;
    }

    protected override void Draw(GameTime gameTime)
    {
        Color back = Stage.Camera.Background;
        GraphicsDevice.Clear(new Microsoft.Xna.Framework.Color(back.R, back.G, back.B));
        if (Minimised || !sized) return;
        Painter.Paint(list);
        renderer.Draw(list);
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
                // Drawn before, the icon would have kept the first picture waiting.
                iconPixels = Task.Run(() => Resources.Pixels(icon, IconSide, IconSide));
                opened();
                opened = null;
            }
            WaitForNextFrame();
        }
    }

    // A display of another rate, or none, does not set the pace.
    void WaitForNextFrame()
    {
        due = Math.Max(due + FrameSeconds, watch.Elapsed.TotalSeconds - FrameSeconds);
        while (due - watch.Elapsed.TotalSeconds is > 0 and var rest)
            if (rest > ShortestSleep) Thread.Sleep((int)(rest * 1000 - 0.5));
            else Thread.SpinWait(50);
    }

    protected override void OnExiting(object sender, ExitingEventArgs args)
    {
        GameLoop.Quit();
        base.OnExiting(sender, args);
    }
}
