using Kessar.Engine;

namespace Kessar;

/// <summary>A bar that fills from the left, with figures on it if wanted.</summary>
public class Gauge
{
    const int FIGURES = 0xEAFECD, OUTLINE = 0x423316;

    public readonly UIImage obj, fill;
    public readonly mTextLib text;

    /// <summary>Both pictures keep their own size.</summary>
    public Gauge(DisplayObject parent, float x, float y, Sprite sprTrack, Sprite sprFill)
    {
        obj = mUILib.CreateImage(parent, x, y, sprTrack);
        obj.Name = "gauge";
        fill = mUILib.CreateImage(obj, 0, 0, sprFill);
        (fill.Mode, fill.Fill) = (ImageMode.FillLeft, 0);
        text = mUILib.createFont(obj, "", 0, 0, mUILib.ROBOTO_BORDER, FIGURES, OUTLINE, 1);
    }

    /// <summary>Shows a part of the whole; empty if the whole is 0.</summary>
    public void set(long part, long whole, string figures = "")
    {
        fill.Fill = whole > 0 ? (float)part / whole : 0;
        text.setText(figures);
    }
}
