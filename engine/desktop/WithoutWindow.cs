using Microsoft.Xna.Framework.Graphics;

namespace Kessar.Engine.Desktop;

/// <summary>What can still be said when the window did not open, or is gone.</summary>
public static class WithoutWindow
{
    /// <summary>Whether the window did not open for want of a graphics driver.</summary>
    public static bool IsForWantOfDriver(object error) => error is NoSuitableGraphicsDeviceException;

    /// <summary>Shows a box of the system's own, which needs no such driver, and comes back when it is closed.</summary>
    public static void Tell(string title, string text)
    {
        const uint Error = 0x10;
        Sdl.PreferX11();
        Sdl.ShowMessageBox(Error, title, text, 0);
    }
}
