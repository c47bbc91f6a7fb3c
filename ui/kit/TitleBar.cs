using Kessar.Engine;

namespace Kessar;

/// <summary>The bar on a window's top edge: a stretched middle between two caps, and a plate with the title.</summary>
public class TitleBar
{
    const int PLATE_ENDS = 26;

    public readonly UIImage bar;
    public readonly mTextLib text;

    /// <summary>w is the middle's width. The caps keep their own width unless one is given.</summary>
    public TitleBar(DisplayObject frame, float y, float w, float h, string title, float wCap = 0, float yPlate = -2, float yTitle = -2)
    {
        bar = mUILib.CreateImageSliced(frame, 0, y, w, h, LoadData.sprTabTitle[1]);
        bar.Name = "title";
        if (wCap == 0) wCap = mUILib.getWidth(LoadData.sprTabTitle[2]);
        mUILib.CreateImageSliced(bar, -(w + wCap) / 2, 0, wCap, h, LoadData.sprTabTitle[2]);
        mUILib.CreateImageSliced(bar, (w + wCap) / 2, 0, wCap, h, LoadData.sprTabTitle[3]);
        UIImage plate = mUILib.CreateImage(bar, 0, yPlate, LoadData.sprTabTitle[0]);
        text = mUILib.createFont(plate, title ?? "", 0, yTitle, mUILib.TAHOMA_BORDER_Shadow, 0xFFFCFE, 0x7B3E39, 1);
    }

    public void setTitle(string title) =>
        Label.rewrite(text, title, mUILib.TAHOMA_BORDER_Shadow, mUILib.getWidth(LoadData.sprTabTitle[0]) - PLATE_ENDS);
}
