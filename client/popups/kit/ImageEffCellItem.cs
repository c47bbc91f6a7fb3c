using Kessar.Engine;

namespace Kessar;

/// <summary>The glow over an item cell: its colour and its running lights tell the upgrade level.</summary>
public class ImageEffCellItem
{
    public static readonly Color[] COLOR = [.. new[] { 0xFF9600, 0x00FEFC, 0xA7F200, 0xFD00D5, 0xFD7600 }.Select(mUILib.getColor)];

    public sbyte type;
    public UIImage obj;

    public void setObj(UIImage obj, ItemGame item, int update)
    {
        this.obj = obj;
        int step = item?.template?.type == ItemGame.T_GEM ? 2 : 4;
        CellGlow glow = (CellGlow)LoadData.matEffCell.Clone();
        glow.Overlay = COLOR[Math.Clamp((update - 1) / step, 0, COLOR.Length - 1)];
        glow.Trails = update == 0 ? 0 : (update - 1) % step + 1;
        obj.Material = glow;
    }
}
