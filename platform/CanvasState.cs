namespace Kessar;

/// <summary>The part of the canvas that the lower layers need. <c>GameCanvas</c> derives from it, so the game uses that name.</summary>
public abstract class CanvasState
{
    public const int UP = 2, LEFT = 4, FIRE = 5, RIGHT = 6, DOWN = 8, HP_POTION = 10, MP_POTION = 11, SOFT_LEFT = 12, SOFT_RIGHT = 13;

    /// <summary>The screen in design units.</summary>
    public static int w, h;

    /// <summary>The size of the world that the main camera shows, and that one pixel shows.</summary>
    public static float wScreen, hScreen, perWScreen, perHScreen;
    public static float perZoom = 1, perW, perH;

    /// <summary>Scales a world sprite to the size that its picture has in the interface.</summary>
    public static float perScale = 1;

    /// <summary>The canvas and its layers, from bottom to top.</summary>
    public static Engine.UIObject objCanvas, objGame, objUIGame, objPopup, objMenu, objWait, objSleep, objTaskUI, objLine, objLoading;

    public static bool isTestShowUI, lowGraphic, isDisconnected;

    /// <summary>The current pad, as <c>SettingPopupQor</c> numbers them.</summary>
    public static sbyte typeControl;

    /// <summary>Counts the steps from 0 to 10000, then starts again.</summary>
    public static int gameTick;

    /// <summary>Milliseconds.</summary>
    public static long getTime() => Engine.Clock.Milliseconds;

    public static long getTimeSecond() => getTime() / 1000;
}
