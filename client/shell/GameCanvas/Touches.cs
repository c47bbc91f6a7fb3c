namespace Kessar;

public partial class GameCanvas
{
    /// <summary>The most units that a touch may move to count as a click.</summary>
    public const int CLICK_RANGE = 9;

    public void onPointerPressed(int x, int y, int index)
    {
        isTouchRelease[index] = false;
        isTouchDown[index] = isTouchClick[index] = true;
        px[index] = pxLast[index] = x;
        py[index] = pyLast[index] = y;
        if (index == 0) currentScr?.pointerPress();
    }

    public void onPointerDragged(int x, int y, int index)
    {
        px[index] = x;
        py[index] = y;
        if (Math.Abs(x - pxLast[index]) > CLICK_RANGE || Math.Abs(y - pyLast[index]) > CLICK_RANGE) isTouchClick[index] = false;
    }

    public void onPointerReleased(int x, int y, int index)
    {
        isTouchRelease[index] = true;
        isTouchDown[index] = false;
        px[index] = x;
        py[index] = y;
    }

    /// <summary>Does nothing: the mouse is reported as touches.</summary>
    public void pointerMouse(float x, float y) { }

    public static bool isPointer(int x, int y, int w, int h, int index = 0) =>
        (isTouchDown[index] || isTouchRelease[index]) && isPoint(x, y, w, h, index);

    public static bool isPointerHoldIn(int x, int y, int w, int h) => isPointer(x, y, w, h);

    public static bool isPoint(float x, float y, float w, float h, int index) =>
        px[index] >= x && px[index] <= x + w && py[index] >= y && py[index] <= y + h;

    /// <summary>Whether a touch is in a rectangle of the map.</summary>
    public static bool isPointerInGame(int x, int y, int w, int h) =>
        isPoint(x - (int)LoadMapgame.cm.X, y - (int)LoadMapgame.cm.Y, w, h, 0);

    public static void clearAllPointer() => isTouchClick[0] = isTouchDown[0] = isTouchRelease[0] = false;

    /// <summary>Called when a button takes a touch, so that the screen below does not take it as a click.</summary>
    public static void clearKey()
    {
        clearClicks();
        MapScr.touched = null;
    }

    static void clearClicks()
    {
        Array.Clear(isTouchClick);
        Array.Clear(isTouchRelease);
    }
}
