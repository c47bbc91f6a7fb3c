using Kessar.Engine;

namespace Kessar;

/// <summary>The small framed panel that describes an item: rows that scroll, above a foot for its buttons.</summary>
public class InfoPanel
{
    public const int FOOT = 30;
    const int W_BUTTON = 50, H_BUTTON = 20;

    // The rows keep off the frame's upper line.
    const int RIM = 3;

    public readonly UIImage obj;
    readonly ScrollList list;
    readonly Interim interim;

    /// <summary>The item, listing or other subject that the rows describe.</summary>
    public object subject { get; private set; }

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

    /// <summary>Shows the panel above its siblings, with rows of which the last is at <c>yLast</c>. Returns the parent of the rows.</summary>
    public UIObject show(object subject, List<TextInfo> rows, float yLast)
    {
        this.subject = subject;
        interim.end();
        obj.Active = true;
        obj.SetIndex(int.MaxValue);
        return InfoRows.show(list, subject, rows, yLast);
    }

    /// <summary>Keeps the current rows for a moment, until the details of the newly chosen item arrive.</summary>
    public void keep() => interim.begin();

    public void hide() => obj.Active = false;
}
