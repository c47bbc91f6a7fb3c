using Kessar.Engine;

namespace Kessar;

/// A button with a caption that always fits it.
public class TextButton
{
    /// The alpha of a caption whose action cannot start.
    public const float DIM = 0.3f;

    const int FONT = mUILib.TAHOMA_NO_BORDER;
    const float MARGIN = 4;

    public readonly UIImage obj;
    public readonly mTextLib caption;

    /// In gold: what the window is for.
    public static TextButton ok(DisplayObject parent, float x, float y, string caption, Action onClick, float w = PopupQor.wBut, float h = PopupQor.hBut) =>
        new(mUILib.createButtonSlided(parent, x, y, w, h, LoadData.sprButOK, new Call(onClick)).image, caption, Colors.buttonOk);

    /// In grey: the other thing that can be done.
    public static TextButton no(DisplayObject parent, float x, float y, string caption, Action onClick, float w = PopupQor.wBut, float h = PopupQor.hBut) =>
        new(mUILib.createButtonSlided(parent, x, y, w, h, LoadData.sprButNO, new Call(onClick)).image, caption, Colors.buttonNo);

    TextButton(UIImage obj, string text, int color)
    {
        this.obj = obj;
        caption = Label.middle(obj, "", 0, -2, FONT, color);
        setCaption(text);
    }

    public void setCaption(string text)
    {
        if (text != caption.strText) Label.rewrite(caption, text, FONT, mUILib.getWidth(obj.Width) - 2 * MARGIN);
    }

    public void setAlpha(float alpha) => caption.setColor(caption.text.Color.WithAlpha(alpha));

    /// Only the look: a dim button is still clicked.
    public void setReady(bool isReady) => setAlpha(isReady ? 1 : DIM);
}
