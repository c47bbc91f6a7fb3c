using Kessar.Engine;

namespace Kessar;

/// <summary>The current areas of the displays over the map.</summary>
class Displays(MapScr screen)
{
    readonly List<Engine.Clip> areas = [];
    int timeMeasured;

    /// <summary>The picture of a display covers a part of this area of the map.</summary>
    public bool cover(Engine.Clip area)
    {
        if (timeMeasured != GameCanvas.gameTick)
        {
            timeMeasured = GameCanvas.gameTick;
            areas.Clear();
            if (screen.objBg != null) measure(screen.objBg);
        }
        foreach (Engine.Clip taken in areas)
            if (!taken.Cut(area).Empty) return true;
        return false;
    }

    void measure(DisplayObject parent)
    {
        for (int i = 0; i < parent.Children.Count; i++)
        {
            DisplayObject child = parent.Children[i];
            if (!child.Active) continue;
            if (child is UIImage image && image.Sprite != null && image.Color.A > 0) areas.Add(image.ScreenRect);
            measure(child);
        }
    }
}
