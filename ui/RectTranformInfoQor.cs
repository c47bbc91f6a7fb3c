using Kessar.Engine;

namespace Kessar;

/// <summary>A UI rectangle with its last design place, for passes that move objects all the time.</summary>
public class RectTranformInfoQor
{
    public UIObject rect;
    public float x, y;

    public RectTranformInfoQor() { }

    public RectTranformInfoQor(UIObject rect) => this.rect = rect;

    public void setPosition(float x, float y)
    {
        if (x == this.x && y == this.y) return;
        (this.x, this.y) = (x, y);
        mUILib.setPosition(rect, x, y);
    }

    public void setActive(bool isA)
    {
        if (rect != null) rect.Active = isA;
    }
}
