using Kessar.Engine;

namespace Kessar;

/// <summary>The plate at the head of a page.</summary>
public static class NamePlate
{
    const int INK = 0x8B3117;
    const float ABOVE = 5, ENDS = 20;

    public static float h => mUILib.getHeight(LoadData.sprBgName);

    /// <summary>The height of the plate's middle, and of its lower edge, on a page of that height.</summary>
    public static float y(float hPage) => ABOVE + (h - hPage) / 2;
    public static float bottom(float hPage) => y(hPage) + h / 2;

    public static UIImage create(DisplayObject page, float hPage, string text)
    {
        UIImage plate = mUILib.CreateImage(page, 0, y(hPage), LoadData.sprBgName);
        plate.Name = "objBgName";
        Label.middle(plate, text, 0, 0, mUILib.TAHOMA_WHITE_BIG, INK, mUILib.getWidth(LoadData.sprBgName) - ENDS);
        return plate;
    }
}
