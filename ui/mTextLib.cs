using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>The handle of one UI text.</summary>
public class mTextLib : EngineObject
{
    public UIText text;
    public float x, y;

    /// <summary>Measured size, in canvas pixels and in design units.</summary>
    public float w, h, width, height;
    public string strText = "";
    public UIObject trans;

    public override bool Destroyed => text == null;

    public mTextLib(UIText text, string message)
    {
        trans = this.text = text;
        setText(message);
    }

    public void setText(string tex)
    {
        if (text == null || tex == strText) return;
        strText = text.Text = tex;
        remeasure();
    }

    /// <summary>Shows the text without measuring it: the box stays as it is.</summary>
    public void setTextFix(string tex)
    {
        if (text != null && tex != strText) strText = text.Text = tex;
    }

    public void setText(string tex, float w0, float h0)
    {
        strText = tex;
        if (text == null) return;
        measure(w0, h0, CanvasState.perZoom);
        text.Text = tex;
    }

    public string getText() => text != null ? text.Text : strText;

    public void setPosition(float x, float y)
    {
        (this.x, this.y) = (x, y);
        trans.Position = place;
    }

    /// <summary>Puts the text's left end at x.</summary>
    public void setLeft(float x, float y)
    {
        text.Align = TextAlign.Left;
        putAt(x + width / 2, y);
    }

    /// <summary>Puts the text's right end at x.</summary>
    public void setRight(float x, float y) => putAt(x - width / 2, y);

    /// <summary>Places the middle at once, without a glide: another text has another middle, even if its end has not moved.</summary>
    public void putAt(float x, float y)
    {
        (this.x, this.y) = (x, y);
        trans.PutAt(place);
    }

    Vector2 place => new Vector2(x, -y) * Zoom.zoomLevel;

    /// <summary>The text is measured anew.</summary>
    public void setItalic(bool isItalic)
    {
        text.Italic = isItalic;
        remeasure();
    }

    /// <summary>Gives the text a box in which it is centred and, in mode 0, wrapped.</summary>
    public void setRect(float w, float h) => mUILib.setSizeRect(trans, w, h);

    /// <summary>Writes a line smaller if it is wider than w.</summary>
    public void fit(float w)
    {
        if (width <= w) return;
        text.FontSize = (int)(text.FontSize * w / width);
        remeasure();
    }

    /// <summary>
    /// Breaks a caption into lines of like length, and centres them in a box. Letters too large for it are written smaller,
    /// so that no word is broken.
    /// </summary>
    public void fitBox(float w, float h)
    {
        text.Wrap = true;
        setRect(w, h);
        while (text.FontSize > 1 && (text.BreaksWords || text.PreferredHeight > text.Height)) text.FontSize--;

        int lines = text.LineCount;
        for (float narrower = w - 1; narrower > 0; narrower--)
        {
            setRect(narrower, h);
            if (text.LineCount > lines || text.BreaksWords) break;
            w = narrower;
        }
        setRect(w, h);
    }

    public void setColor(Color color) => text.Color = color;

    public void setColor(float r, float g, float b, float a) => setColor(new Color(r, g, b, a));

    public void setColorByFont(int typeFont)
    {
        if (!text.Color.SameAs(mUILib.COLOR[typeFont])) text.Color = mUILib.COLOR[typeFont];
    }

    public void setActive(bool isA) => trans.Active = isA;

    public void close()
    {
        text?.Destroy();
        text = null;
    }

    void remeasure()
    {
        measure(text.PreferredWidth, text.PreferredHeight, Zoom.zoomLevel);
        trans.Size = new(w, h);
    }

    void measure(float w, float h, float perUnit) => (this.w, this.h, width, height) = (w, h, w / perUnit, h / perUnit);
}
