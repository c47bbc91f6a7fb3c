namespace Kessar.Engine.Desktop;

/// <summary>Where the picture of a window lies on its display, whether it has a border there, and whether it fills the whole screen.</summary>
readonly record struct Placement(int X, int Y, bool HasBorder, bool IsFullScreen)
{
    // Enough for any title bar. Its real height is known only when the window is open.
    const int TitleBar = 40;

    // More than panels take. X11 has one free area for all displays, so the panel of a smaller one seems to take a large part of the others.
    const int Panels = 160;

    public int FrameY => HasBorder && !IsFullScreen ? Y - TitleBar : Y;

    /// <summary>The free part of the display is what panels and task bars leave. A window without room for a border gets none.</summary>
    public static Placement Of(int width, int height, Clip display, Clip free)
    {
        // The system hides the border of a full screen. Without one, the next smaller window would lie off by it.
        if ((width, height) == (display.Width, display.Height)) return new(display.X, display.Y, HasBorder: true, IsFullScreen: true);
        bool hasBorder = height + TitleBar <= Math.Max(free.Height, display.Height - Panels);
        int top = hasBorder ? TitleBar : 0;
        Clip area = width <= free.Width && top + height <= free.Height ? free : display;
        return new(area.X + (area.Width - width) / 2, area.Y + top + (area.Height - top - height) / 2, hasBorder, IsFullScreen: false);
    }
}
