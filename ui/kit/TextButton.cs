using Kessar.Engine;

namespace Kessar;

/// <summary>A button with a caption that always fits it.</summary>
public class TextButton
{
    /// <summary>The usual size.</summary>
    public const int WIDTH = 60, HEIGHT = 22;

    /// <summary>The alpha of a caption whose action cannot start.</summary>
    public const float DIM = 0.3f;

    const float MARGIN = 4;

    static readonly int[] giftOutlines = [0x410E75, 0x8C3B00];

    public readonly UIImage obj;
    public readonly mTextLib caption;

    readonly int font;

    /// <summary>A golden button, for the window's purpose.</summary>
    public static TextButton ok(DisplayObject parent, float x, float y, string caption, Action onClick, float w = WIDTH, float h = HEIGHT) =>
        new(mUILib.createButtonSlided(parent, x, y, w, h, LoadData.sprButOK, new Call(onClick)).image, caption, Colors.buttonOk);

    /// <summary>A grey button, for the alternative.</summary>
    public static TextButton no(DisplayObject parent, float x, float y, string caption, Action onClick, float w = WIDTH, float h = HEIGHT) =>
        new(mUILib.createButtonSlided(parent, x, y, w, h, LoadData.sprButNO, new Call(onClick)).image, caption, Colors.buttonNo);

    /// <summary>A button among gifts: style 0 is violet, 1 gold.</summary>
    public static TextButton gift(DisplayObject parent, float x, float y, string caption, Action onClick, float w, float h, int style) =>
        bright(parent, x, y, caption, onClick, w, h, LoadData.sprBtGift[style], giftOutlines[style]);

    /// <summary>White letters in an outline, on a picture of strong colour.</summary>
    public static TextButton bright(DisplayObject parent, float x, float y, string caption, Action onClick, float w, float h, Sprite face, int outline)
    {
        TextButton button = new(mUILib.createButtonSlided(parent, x, y, w, h, face, new Call(onClick)).image, caption, 0xFFFFFF, mUILib.TAHOMA_BORDER, -1);
        button.caption.text.OutlineColor = mUILib.getColor(outline);
        return button;
    }

    TextButton(UIImage obj, string text, int color, int font = mUILib.TAHOMA_NO_BORDER, float yCaption = -2)
    {
        (this.obj, this.font) = (obj, font);
        caption = Label.middle(obj, "", 0, yCaption, font, color);
        setCaption(text);
    }

    public void setCaption(string text)
    {
        if (text == caption.strText) return;
        Label.rewrite(caption, text, font, mUILib.getWidth(obj.Width) - 2 * MARGIN);
        obj.Key = text;
    }

    public void setAlpha(float alpha) => caption.setColor(caption.text.Color.WithAlpha(alpha));

    /// <summary>Changes only the look: a dim button can still be clicked.</summary>
    public void setReady(bool isReady) => setAlpha(isReady ? 1 : DIM);
}
