namespace Kessar.Engine;

/// <summary>The drawing area in pixels. The window never changes it by itself: only Resize does.</summary>
public static class Screen
{
    public static int Width { get; private set; } = 1280;
    public static int Height { get; private set; } = 720;

    /// <summary>Takes the canvas, y up from its centre, to pixels, y down.</summary>
    internal static System.Numerics.Matrix3x2 FromCanvas => new(1, 0, 0, -1, Width / 2f, Height / 2f);

    /// <summary>The size of the window's display. Without a window everything fits.</summary>
    public static Func<(int Width, int Height)>? Display { get; set; }

    public static bool Fits(int width, int height)
    {
        if (Display is null) return true;
        (int across, int down) = Display();
        return width <= across && height <= down;
    }

    public static event Action? Resized;

    public static void Resize(int width, int height)
    {
        (Width, Height) = (width, height);
        Resized?.Invoke();
    }
}
