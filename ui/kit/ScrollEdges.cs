using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>Darkens each edge of a scrolling area behind which there is more, and puts an arrow on it. Every area has them.</summary>
public class ScrollEdges(ScrollView view) : Behaviour
{
    // Design units. Less than BLANK hidden is the rim of the content; over the next BLANK the shade appears gradually.
    const float DEPTH = 10, BLANK = 5, W_ARROW = 10, H_ARROW = 7;

    // A smaller area would show little else.
    const float LEAST_LENGTH = 25;

    // Degrees that turn the picture, which is dark at its foot.
    const int DOWN = 0, RIGHT = 90, UP = 180, LEFT = -90;

    UIImage top, bottom, left, right;

    UIObject area => (UIObject)Object;

    protected override void OnAttached() => view.Rim = DEPTH;

    protected override void LateFrame()
    {
        Vector2 before = view.Offset, after = view.Rest;
        shade(ref top, before.Y, UP);
        shade(ref bottom, after.Y, DOWN);
        shade(ref left, before.X, LEFT);
        shade(ref right, after.X, RIGHT);
    }

    void shade(ref UIImage edge, float hidden, int side)
    {
        bool isAcross = side is LEFT or RIGHT;
        (float length, float breadth) = isAcross ? (area.Width, area.Height) : (area.Height, area.Width);
        bool hasRoom = mUILib.getWidth(length) >= LEAST_LENGTH;
        float strength = hasRoom ? Math.Clamp(mUILib.getWidth(hidden) / BLANK - 1, 0, 1) : 0;
        if (edge == null && strength == 0) return;
        if (edge == null) edge = create(side);
        edge.Active = strength > 0;
        edge.Color = ((UIImage)edge.Children[0]).Color = Color.White.WithAlpha(strength);
        edge.Size = new(breadth, edge.Height);
    }

    UIImage create(int side)
    {
        UIImage edge = mUILib.CreateImage(area, 0, 0, 0, DEPTH, Resources.Sprite("UI/sprMore"));
        edge.Name = "more";
        (edge.Pivot, edge.Rotation) = (new(0.5f, 0), side);
        edge.Anchor = side switch { UP => new(0.5f, 1), DOWN => new(0.5f, 0), LEFT => new(0, 0.5f), _ => new(1, 0.5f) };
        mUILib.CreateImage(edge, 0, (DEPTH - H_ARROW) / 2, W_ARROW, H_ARROW, LoadData.sprArrTop).Rotation = UP;
        return edge;
    }
}
