using Kessar.Engine;

namespace Kessar;

/// <summary>The stage before the game builds anything itself.</summary>
public static class StartScene
{
    const string SIZE = "window";

    static readonly (int W, int H) usual = (1280, 720), smallest = (640, 480);
    static readonly (int W, int H)[] larger = [(2560, 1440), (1920, 1080), usual];

    /// <summary>The sizes of the window that fit on this display, largest first. The smallest is always listed.</summary>
    public static (int W, int H)[] sizes => [.. larger.Where(size => Engine.Screen.Fits(size.W, size.H)), smallest];

    public static string sizeText(int w, int h) => FormattableString.Invariant($"{w}x{h}");

    /// <summary>Empties the stage and restarts the game; static state stays, except the connection.</summary>
    public static void load()
    {
        Endings.endConnection();
        Stage.Clear();
        Stage.Camera.Hidden = 1u << Char.LAYER_DOT;
        _ = new Camera(Stage.World, "CameraUI") { Active = false };
        _ = new Camera(Stage.World, "cameraMini") { Hidden = ~(1u << LoadMapgame.LAYER_TILE | 1u << Char.LAYER_DOT) };
        new DisplayObject(Stage.World, "androidC").Add<ClassAndroid>();
        new DisplayObject(Stage.World, "Net").Add<Net>();
        new DisplayObject(Stage.World, "Main").Add<Main>();
        if (MainTest.isSwitchedOn) new DisplayObject(Stage.World, "MainTest").Add<MainTest>();
    }

    /// <summary>Restarts the game in a window of another size, which the next run uses too.</summary>
    public static void load(int width, int height)
    {
        Preferences.set(SIZE, sizeText(width, height));
        Engine.Screen.Resize(width, height);
        load();
    }

    /// <summary>Sets the size that was chosen last, or the next smaller one that fits.</summary>
    public static void restoreSize()
    {
        string chosen = Preferences.get(SIZE);
        (int W, int H) wanted = larger.Append(smallest).FirstOrDefault(size => sizeText(size.W, size.H) == chosen, firstSize());
        (int w, int h) = sizes.First(size => size.W <= wanted.W);
        Engine.Screen.Resize(w, h);
    }

    // Leaves a quarter of the display's height free, but never goes below the usual size for that.
    static (int W, int H) firstSize() => sizes.First(size => size.W <= usual.W || Engine.Screen.Fits(size.W, size.H * 4 / 3));
}
