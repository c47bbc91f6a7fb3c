using Kessar.Engine;

namespace Kessar;

/// <summary>The small framed panel that describes a thing: rows that scroll, above a foot for its buttons.</summary>
public class InfoPanel
{
    public const int FOOT = 30;
    const int W_BUTTON = 50, H_BUTTON = 20;

    // The rows keep off the frame's upper line.
    const int RIM = 3;

    public readonly UIImage obj;
    readonly ScrollList list;
    readonly Interim interim;

    /// <summary>What it described last.</summary>
    public object thing { get; private set; }

    readonly float h;

    public InfoPanel(DisplayObject parent, float x, float y, float w, float h, float wRows, string name)
    {
        this.h = h;
        obj = mUILib.CreateImageSliced(parent, x, y, w, h, LoadData.sprBgPannel);
        obj.Name = name;
        obj.Add<TouchSink>();
        obj.Add<Surface>();
        list = new(obj, 0, (RIM - FOOT) / 2f, wRows, h - FOOT - RIM);
        interim = obj.Add(new Interim(hide));
    }

    public TextButton addButton(float x, string caption, Action onClick, float w = W_BUTTON) =>
        interim.guard(TextButton.ok(obj, x, (h - FOOT) / 2, caption, onClick, w, H_BUTTON));

    public ScrollView scroll => list.view;

    /// <summary>Shows the panel above its siblings, with the rows that describe a thing, the last at <c>yLast</c>; gives the object that holds them.</summary>
    public UIObject show(object thing, List<TextInfo> rows, float yLast)
    {
        this.thing = thing;
        interim.end();
        obj.Active = true;
        obj.SetIndex(int.MaxValue);
        return InfoRows.show(list, thing, rows, yLast);
    }

    /// <summary>Another thing has been chosen. Until it is shown the panel stays as it is.</summary>
    public void keep() => interim.begin();

    public void hide() => obj.Active = false;
}
