using Kessar.Engine;

namespace Kessar;

/// <summary>A scroll view that tells whether the player is dragging it, so that its cells can ignore the tap that ends it.</summary>
public class ScrollRectClick : ScrollView
{
    public bool isScroll;

    public override void OnBeginDrag(PointerEvent eventData)
    {
        isScroll = true;
        base.OnBeginDrag(eventData);
    }

    public override void OnEndDrag(PointerEvent eventData)
    {
        isScroll = false;
        base.OnEndDrag(eventData);
    }
}
