using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>A cell that slides out of an arrow beside a body slot, and back into it.</summary>
public class FashionSlot : Behaviour
{
    const float FOLDED = 0.1f, ICON_SCALE = 0.75f, SMALLER = 6;

    // Parts of the remaining way in a second, and the rest at which it snaps.
    const float SLIDE = 10, SLIDE_SNAP = 5, GROW = 20, GROW_SNAP = 0.05f;

    public ItemCell cell { get; private set; }
    public UIImage arrow { get; private set; }

    Func<bool> isOpen;
    Vector2 folded, open, at;
    float scale = FOLDED;

    /// <summary><c>way</c> leads from the body slot's middle to where the cell opens, y down. It starts folded.</summary>
    public static FashionSlot create(DisplayObject parent, Vector2 body, float wBody, Vector2 way, Func<bool> isOpen, Action onArrow, Action onClick)
    {
        float side = wBody - SMALLER, wArrow = mUILib.getWidth(LoadData.sprArrFashion);
        Vector2 folded = body + way * (wBody + wArrow) / 2, open = body + way * ((wBody + side) / 2 + wArrow);
        ItemCell cell = new(parent, folded.X, folded.Y, side, onClick, look: CellLook.usual with { iconScale = ICON_SCALE });
        UIImage arrow = mUILib.createButton(parent, folded.X, folded.Y, LoadData.sprArrFashion, new Call(onArrow)).image;
        // The picture points to the left.
        arrow.Rotation = way.X > 0 ? 180 : way.Y > 0 ? 90 : 270;
        FashionSlot slot = arrow.Add(new FashionSlot { cell = cell, arrow = arrow, isOpen = isOpen, folded = folded, open = open, at = folded });
        slot.place();
        return slot;
    }

    /// <summary>Opens far enough to the right of another slot that both can be out.</summary>
    public void keepClearOf(FashionSlot other)
    {
        if (Math.Abs(open.Y - other.open.Y) < cell.side) open.X = Math.Max(open.X, other.open.X + cell.side + 1);
    }

    /// <summary>Ends the slide at once.</summary>
    public void snap()
    {
        (at, scale) = target;
        place();
    }

    (Vector2 at, float scale) target => isOpen() ? (open, 1) : (folded, FOLDED);

    protected override void Step()
    {
        (Vector2 to, float size) = target;
        if (at == to && scale == size) return;
        at = Vector2.Lerp(at, to, SLIDE * Clock.StepLength);
        scale = float.Lerp(scale, size, GROW * Clock.StepLength);
        if (Vector2.Distance(at, to) < SLIDE_SNAP) at = to;
        if (Math.Abs(scale - size) < GROW_SNAP) scale = size;
        place();
    }

    void place()
    {
        mUILib.setPosition(cell.obj, at.X, at.Y);
        cell.obj.ScaleX = cell.obj.ScaleY = scale;
        cell.obj.Active = scale > FOLDED;
    }
}
