using Kessar.Engine;

namespace Kessar;

/// <summary>The frame round the chosen one of a group of cells.</summary>
public class CellFocus
{
    const float MARGIN = 4;

    UIImage frame;

    /// <summary>Null for none. The frame stands beside the cell in the tree, above the glows of its neighbours.</summary>
    public void moveTo(UIObject cell)
    {
        if (frame != null) frame.Destroy();
        if (cell == null) return;
        float side = mUILib.getWidth(cell.Width) + MARGIN;
        frame = mUILib.CreateImage(cell.Parent, 0, 0, side, side, LoadData.sprBgCellIcon[1]);
        (frame.Name, frame.Position) = ("objFocus", cell.Position);
    }
}
