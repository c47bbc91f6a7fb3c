using Kessar.Engine;

namespace Kessar;

/// <summary>One row of an information panel.</summary>
public class TextInfo
{
    public const sbyte TEXT = 0, IMAGE = 1, BUTTON = 2, LINE = 3;
    public const sbyte LEFT = 0, CENTER = 1, BOTTOM_RIGHT = 2, BOTTOM_LEFT = 3;

    /// <summary>The text ends at x. Every other anchor but LEFT centres it there.</summary>
    public const sbyte RIGHT = 4;

    public string text;

    /// <summary>Returns the current text of a row that shows a running time.</summary>
    public Func<string> tell;
    public sbyte font, type;

    /// <summary>The item whose level determines the picture and its glow.</summary>
    public ItemGame item;

    /// <summary>x from the panel's middle, y from the top of the list.</summary>
    public float x, y, w, h;

    /// <summary>Where a value begins that is replaced later.</summary>
    public float x0, y0;

    /// <summary>A text that is wider is written smaller.</summary>
    public float room;
    public Sprite spr;

    /// <summary>An icon in place of a picture. It may still be requested.</summary>
    public int? iconId;

    /// <summary>Two pictures that take turns.</summary>
    public Sprite[] sprs;
    public UIImage img;
    public sbyte anchor;
    public IActionQor action;

    /// <summary>The text continues where the row before it ends.</summary>
    public bool isFollow;

    /// <summary>Underlined.</summary>
    public bool isLine;

    /// <summary>0 for the font's own.</summary>
    public int color, colorBg;
    public int colorLine;
    public mTextLib mText;

    public TextInfo(int colorLine, sbyte font, float x, float y) =>
        (type, this.colorLine, this.font, this.x, this.y) = (LINE, colorLine, font, x, y);

    public TextInfo(string text, sbyte font, float x, float y) => (this.text, this.font, this.x, this.y) = (text, font, x, y);

    public TextInfo(string text, sbyte font, float x, float y, bool isF) : this(text, font, x, y) => isFollow = isF;

    public TextInfo(string text, sbyte font, float x, float y, sbyte anchor) : this(text, font, x, y) => this.anchor = anchor;

    public TextInfo(string text, sbyte font, int color, float x, float y, bool isA) : this(text, font, x, y, isA) => this.color = color;

    public TextInfo(string text, sbyte font, int color, int colorBg, float x, float y, bool isA, sbyte anchor) : this(text, font, color, x, y, isA) =>
        (this.colorBg, this.anchor) = (colorBg, anchor);

    public TextInfo(Sprite spr, float x, float y) => (type, this.spr, this.x, this.y) = (IMAGE, spr, x, y);

    public TextInfo(Sprite spr, float x, float y, float w, float h) : this(spr, x, y) => (this.w, this.h) = (w, h);

    public TextInfo(Sprite spr, float x, float y, float w, float h, IActionQor action) : this(spr, x, y, w, h) =>
        (type, this.action) = (BUTTON, action);

    public TextInfo(Sprite[] sprs, float x, float y) => (type, this.sprs, this.x, this.y) = (IMAGE, sprs, x, y);

    public static TextInfo icon(int id, float x, float y) => new((Sprite)null, x, y) { iconId = id };

    public void update(bool isChop)
    {
        if (sprs != null && img != null) mUILib.setSprite(img, sprs[isChop ? 0 : 1]);
    }
}
