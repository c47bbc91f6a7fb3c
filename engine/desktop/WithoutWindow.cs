using Microsoft.Xna.Framework.Graphics;

namespace Kessar.Engine.Desktop;

/// <summary>Messages for when the window did not open, or is gone.</summary>
public static class WithoutWindow
{
    public static bool IsForWantOfDriver(object error) => error is NoSuitableGraphicsDeviceException;

    /// <summary>Shows a message box of the system, which needs no graphics driver, and returns when it is closed.</summary>
    public static void Tell(string title, string text)
    {
        const uint Error = 0x10;
        Sdl.PreferX11();
        Sdl.ShowMessageBox(Error, title, text, 0);
    }
}
