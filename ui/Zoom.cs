namespace Kessar;

/// <summary>The scale of all drawing. <c>GameMidlet</c> derives from it, so the game uses that name.</summary>
public abstract class Zoom
{
    /// <summary>Screen pixels of a design unit, and those that pictures are drawn with.</summary>
    public static float zoomLevel = 1, ZoomMax = 4;
}
