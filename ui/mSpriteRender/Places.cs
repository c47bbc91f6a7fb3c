/*
 * Converts coordinates whose y grows downwards into engine positions whose y grows upwards, scaled
 * by pw and ph. The setters for an anchor end in place, which records the point and shifts the
 * picture's centre away from it. The static methods for a DisplayObject convert the point alone,
 * without dx, dy or a shift.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar;

public partial class mSpriteRender
{
    public static Vector2 getPositionWorld(float x, float y) => new(x * pw, -y * ph);

    public static void setPositionObj(DisplayObject obj, float x, float y) => obj.Position = getPositionWorld(x, y);

    public static void setPositionGameObject(DisplayObject obj, float x, float y) => setPositionObj(obj, x, y);

    /// <summary>
    /// The centre lies half a width right of the point and half a height below it, so the top left
    /// corner meets the point.
    /// </summary>
    public void setPositionTopLeft(float x, float y) => place(x, y, 0.5f, -0.5f);
    public void setPositionCenter(float x, float y) => place(x, y, 0, 0);
    public void setPositionScreenLocalCenter(float x, float y) => place(x, y, 0, 0);
    public void setPositionTopCenter(float x, float y) => place(x, y, 0, -0.5f);
    public void setPositionBottomCenter(float x, float y) => place(x, y, 0, 0.5f);
    public void setPositionBottomLeft(float x, float y) => place(x, y, 0.5f, 0.5f);
    public void setPositionBottomRight(float x, float y) => place(x, y, -0.5f, 0.5f);

    /// <summary>Keeps a whole picture's distance from the point, not half of one.</summary>
    public void setPositionTopRight(float x, float y) => place(x, y, -1, -1);

    /// <summary>Knows the anchors top left, centre and bottom centre.</summary>
    public static mSpriteRender setPositionSprite(mSpriteRender sprRender, int x, int y, int othor)
    {
        // With another anchor the sprite keeps its position and its recorded x and y.
        if (othor is TOP_LEFT or CENTER or BOTTOM_CENTER) sprRender.placeBy(othor, x, y);
        return sprRender;
    }

    /// <summary>
    /// A value without a case here moves nothing.
    /// </summary>
    public void placeBy(int othor, float x, float y)
    {
        switch (othor)
        {
            case TOP_LEFT: setPositionTopLeft(x, y); break;
            case CENTER: setPositionCenter(x, y); break;
            case BOTTOM_CENTER: setPositionBottomCenter(x, y); break;
            case TOP_CENTER: setPositionTopCenter(x, y); break;
            case BOTTTOM_LEFT: setPositionBottomLeft(x, y); break;
            case BOTTOM_RIGHT: setPositionBottomRight(x, y); break;
        }
    }

    /// <summary>Puts the picture's centre that many widths and heights, right and up, from the point.</summary>
    void place(float x, float y, float across, float up)
    {
        (this.x, this.y) = (x, y);
        // dx and dy are scaled like x and y, while w and h are added unscaled, so they must
        // already be in engine units. With w = 2, an across of -0.5 moves the centre 1 unit left.
        obj.Position = new((x + dx) * pw + w * across, -(y + dy) * ph + h * up);
    }
}
