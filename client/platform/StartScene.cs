using System.Globalization;
using Kessar.Engine;

namespace Kessar;

/// What stands on the stage before the game builds anything itself.
public static class StartScene
{
    const string SIZE = "window";

    /// Empties the stage and starts the game anew; static state stays.
    public static void load()
    {
        Stage.Clear();
        Stage.Camera.Hidden = 1u << Char.LAYER_DOT;
        _ = new DisplayObject(Stage.Camera, "minimap");
        _ = new Camera(Stage.World, "CameraUI") { Active = false };
        _ = new Camera(Stage.World, "cameraMini");
        new DisplayObject(Stage.World, "androidC").Add<ClassAndroid>();
        new DisplayObject(Stage.World, "Net").Add<Net>();
        new DisplayObject(Stage.World, "Main").Add<Main>();
    }

    /// The same in a window of another size, which the next run opens again.
    public static void load(int width, int height)
    {
        Preferences.set(SIZE, FormattableString.Invariant($"{width}x{height}"));
        Engine.Screen.Resize(width, height);
        load();
    }

    public static void restoreSize()
    {
        if (Preferences.get(SIZE)?.Split('x') is [var width, var height]
            && int.TryParse(width, CultureInfo.InvariantCulture, out int w) && int.TryParse(height, CultureInfo.InvariantCulture, out int h)
            && (w, h) is (1920, 1080) or (1280, 720) or (640, 480))
            Engine.Screen.Resize(w, h);
    }
}
