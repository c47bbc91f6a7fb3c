namespace Kessar;

/// <summary>How large things are drawn. <c>GameMidlet</c> derives from it, so the game names both by that.</summary>
public abstract class Zoom
{
    /// <summary>Screen pixels of a design unit, and those that pictures are drawn with.</summary>
    public static float zoomLevel = 1, ZoomMax = 4;
}
