using Kessar.Engine;

namespace Kessar;

/// <summary>The two buttons at the foot of a page; a single one stands in the middle.</summary>
public class ButtonPair
{
    public const float H = 25;

    const float X = 35;

    public readonly TextButton left, right;

    readonly Surface foot;
    (string left, string right) shown;

    public ButtonPair(DisplayObject page, float y, Action onLeft, Action onRight)
    {
        UIObject holder = mUILib.CreatePanel(page, 0, y, 0, 0, "buttons");
        foot = holder.Add<Surface>();
        left = TextButton.ok(holder, -X, 0, "", onLeft, PopupQor.wBut, H);
        right = TextButton.ok(holder, X, 0, "", onRight, PopupQor.wBut, H);
    }

    /// <summary>A button without a caption is hidden. The second half of a double click does nothing to what has taken a button's place.</summary>
    public void show(string leftCaption, string rightCaption)
    {
        if (shown != (leftCaption, rightCaption)) foot.appear();
        shown = (leftCaption, rightCaption);
        float x = leftCaption != null && rightCaption != null ? X : 0;
        place(left, -x, leftCaption);
        place(right, x, rightCaption);
    }

    static void place(TextButton button, float x, string caption)
    {
        button.obj.Active = caption != null;
        button.setCaption(caption ?? "");
        mUILib.setPosition(button.obj, x, 0);
    }
}
