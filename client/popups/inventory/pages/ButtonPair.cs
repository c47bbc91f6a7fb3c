using Kessar.Engine;

namespace Kessar;

/// <summary>The two buttons at the foot of a page. One that is alone stands in the middle.</summary>
public class ButtonPair(DisplayObject page, float y, Action onLeft, Action onRight)
{
    public const float H = 25;

    const float X = 35;

    public readonly TextButton left = TextButton.ok(page, -X, y, "", onLeft, PopupQor.wBut, H);
    public readonly TextButton right = TextButton.ok(page, X, y, "", onRight, PopupQor.wBut, H);

    /// <summary>A button without a caption is hidden.</summary>
    public void show(string leftCaption, string rightCaption)
    {
        float x = leftCaption != null && rightCaption != null ? X : 0;
        place(left, -x, leftCaption);
        place(right, x, rightCaption);
    }

    void place(TextButton button, float x, string caption)
    {
        button.obj.Active = caption != null;
        button.setCaption(caption ?? "");
        mUILib.setPosition(button.obj, x, y);
    }
}
