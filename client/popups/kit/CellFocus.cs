using Kessar.Engine;

namespace Kessar;

/// <summary>The frame around the chosen cell of a group.</summary>
public class CellFocus
{
    const float MARGIN = 4;

    UIImage frame;

    /// <summary>Moves the frame to a cell; null for none. As the cell's sibling, it lies above the glows of the neighbours.</summary>
    public void moveTo(UIObject cell)
    {
        if (frame != null) frame.Destroy();
        if (cell == null) return;
        float side = mUILib.getWidth(cell.Width) + MARGIN;
        frame = mUILib.CreateImage(cell.Parent, 0, 0, side, side, LoadData.sprBgCellIcon[1]);
        (frame.Name, frame.Position) = ("objFocus", cell.Position);
    }
}
