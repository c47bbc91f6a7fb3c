using Kessar.Engine;

namespace Kessar;

/// <summary>Words of any length. Their place grows with them as far as the window has room; what is longer still scrolls.</summary>
public class LongText
{
    // Between the words and the edges of their place.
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

    /// <summary>What the arrow keys move; none when all can be seen.</summary>
    public ScrollView scrolled => view.Content.Height > area.Height ? view : null;

    UIObject area => (UIObject)view.Object;

    /// <summary>Shows the beginning, and gives the height that is taken. Shorter words stand in the middle of the least height.</summary>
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
