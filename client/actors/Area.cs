namespace Kessar;

/// <summary>A rectangle of the map; its edges belong to it.</summary>
public readonly record struct Area(float left, float top, float right, float bottom)
{
    /// <summary>The camera's view, and a little more.</summary>
    public static Area screen()
    {
        (float x, float y) = (LoadMapgame.cm.X, LoadMapgame.cm.Y);
        return new(x - 10, y, x + GameCanvas.w + 10, y + GameCanvas.h + 2);
    }

    public static Area around(mObj middle, float across, float upAndDown) => around(middle, across, upAndDown, upAndDown);

    public static Area around(mObj middle, float across, float up, float down) =>
        new(middle.X() - across, middle.Y() - up, middle.X() + across, middle.Y() + down);

    /// <summary>Whether the object's feet are in the area; false for null.</summary>
    public bool holds(mObj o) => o != null && spans(o) && levels(o);

    /// <summary>Whether the object's feet are between the left and the right edge, at any height.</summary>
    public bool spans(mObj o) => o.X() >= left && o.X() <= right;

    /// <summary>Whether the object's feet are between the upper and the lower edge.</summary>
    public bool levels(mObj o) => o.Y() >= top && o.Y() <= bottom;
}
