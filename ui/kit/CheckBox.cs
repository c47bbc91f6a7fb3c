using Kessar.Engine;

namespace Kessar;

/// <summary>A box with a caption; both take the click. Its mark follows the model, so boxes that read the same value form a group.</summary>
public class CheckBox : Behaviour
{
    const float MARK = 9, GAP = 3, REACH = 3;

    public UIObject obj => (UIObject)Object;
    public mTextLib caption { get; private set; }
    public UIImage mark { get; private set; }

    Func<bool> isOn;

    public static float side => mUILib.getWidth(LoadData.sprBgCheck[0]);

    /// <summary>(x, y) is the middle of the box. A caption wider than <c>room</c> is written smaller.</summary>
    public static CheckBox create(DisplayObject parent, float x, float y, string caption, int color, Func<bool> isOn, Action onClick,
        float room = float.MaxValue, bool isCaptionLeft = false)
    {
        CheckBox box = new() { isOn = isOn };
        UIImage area = mUILib.createButton(parent, x, y, side, side, null, new Call(click));
        area.Name = "check";
        area.Add(box);
        box.caption = Label.middle(area, caption, 0, 0, mUILib.TAHOMA_WHITE, color, room);

        float direction = isCaptionLeft ? -1 : 1;
        float wCaption = caption == "" ? 0 : GAP + box.caption.width;
        float xBox = -direction * wCaption / 2;
        mUILib.setSizeRect(area, side + wCaption + 2 * REACH, side + 2 * REACH);
        mUILib.setPosition(area, x - xBox, y);
        box.caption.setPosition(direction * (side + GAP) / 2, 0);
        UIImage frame = area.Get<ImageClickButton>().image = mUILib.CreateImage(area, xBox, 0, LoadData.sprBgCheck[0]);
        box.mark = mUILib.CreateImage(frame, 0, 0, MARK, MARK, LoadData.sprBgCheck[1]);
        box.refresh();
        return box;

        void click()
        {
            onClick();
            if (box != null) box.refresh();
        }
    }

    void refresh() => mark.Active = isOn();

    protected override void LateFrame() => refresh();
}
