using Kessar.Engine;

namespace Kessar;

/// <summary>A text of any length. The area grows with the text as far as the window has room; a longer text scrolls.</summary>
public class LongText
{
    // Between the text and the edges of its area.
    const float RIM = 3;

    public readonly mTextLib text;
    public readonly ScrollView view;

    readonly float w;

    /// <summary>The text wraps at that width.</summary>
    public LongText(DisplayObject parent, float w, Func<DisplayObject, mTextLib> createText)
    {
        this.w = w;
        view = mUILib.createPannelScroll(parent, 0, 0, w + 2 * RIM, 0, "words", true);
        text = createText(view.Object);
        text.text.LineSpacing = 1.1f;
        view.Content = text.text;
    }

    /// <summary>The view that the arrow keys scroll; null if the whole text is visible.</summary>
    public ScrollView scrolled => view.Content.Height > area.Height ? view : null;

    UIObject area => (UIObject)view.Object;

    /// <summary>Shows the beginning, and returns the height used. A shorter text is in the middle of the least height.</summary>
    public float show(string words, float least, float most)
    {
        text.setTextFix(words);
        text.setRect(w, 0);
        float whole = mUILib.getWidth(text.text.PreferredHeight) + 2 * RIM, h = Math.Min(Math.Max(whole, least), most);
        text.setRect(w, Math.Max(whole, h));
        mUILib.setSizeRect(area, w + 2 * RIM, h);
        area.Touchable = scrolled != null;
        view.Position = 0;
        return h;
    }

    public void setPosition(float x, float y) => mUILib.setPosition(area, x, y);
}
