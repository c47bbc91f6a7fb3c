namespace Kessar.Engine;

/// The drawing area in pixels. The window never changes it by itself: only Resize does.
public static class Screen
{
    public static int Width { get; private set; } = 1280;
    public static int Height { get; private set; } = 720;

    public static event Action? Resized;

    public static void Resize(int width, int height)
    {
        (Width, Height) = (width, height);
        Resized?.Invoke();
    }
}
