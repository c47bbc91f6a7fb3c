namespace Kessar.Engine.Desktop;

/// <summary>Where the picture of a window lies on its display, whether it has a border there, and whether it fills the whole screen.</summary>
readonly record struct Placement(int X, int Y, bool HasBorder, bool IsFullScreen)
{
    // Enough for any title bar. Its real height is known only when the window is open.
    const int TitleBar = 40;

    public int FrameY => HasBorder && !IsFullScreen ? Y - TitleBar : Y;

    /// <summary>The free part of the display is what panels and task bars leave. A window that fills all of it, or more, gets no border.</summary>
    public static Placement Of(int width, int height, Clip display, Clip free)
    {
        // The system hides the border of a full screen. Without one, the next smaller window would lie off by it.
        if ((width, height) == (display.Width, display.Height)) return new(display.X, display.Y, HasBorder: true, IsFullScreen: true);
        bool hasBorder = height + TitleBar <= free.Height;
        Clip area = width <= free.Width && height <= free.Height ? free : display;
        int top = hasBorder ? TitleBar : 0;
        return new(area.X + (area.Width - width) / 2, area.Y + top + (area.Height - top - height) / 2, hasBorder, IsFullScreen: false);
    }
}
