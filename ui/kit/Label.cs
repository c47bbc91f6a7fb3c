using Kessar.Engine;

namespace Kessar;

/// <summary>One line of text, placed by its left end, its middle or its right end. A line wider than <c>room</c> is written smaller.</summary>
public static class Label
{
    /// <summary>As a colour: the font type's own.</summary>
    public const int OWN = -1;

    const float ANY = float.MaxValue;

    public static mTextLib middle(DisplayObject parent, string text, float x, float y, int font, int color = OWN, float room = ANY)
    {
        mTextLib label = color == OWN ? mUILib.createFont(parent, text, x, y, font, 1) : mUILib.createFont(parent, text, x, y, font, color, 1);
        label.fit(room);
        label.setPosition(x, y);
        return label;
    }

    public static mTextLib left(DisplayObject parent, string text, float x, float y, int font, int color = OWN, float room = ANY)
    {
        mTextLib label = middle(parent, text, x, y, font, color, room);
        label.setLeft(x, y);
        return label;
    }

    public static mTextLib right(DisplayObject parent, string text, float x, float y, int font, int color = OWN, float room = ANY)
    {
        mTextLib label = middle(parent, text, x, y, font, color, room);
        label.setRight(x, y);
        return label;
    }

    /// <summary>Continues where another label ends. They share the room.</summary>
    public static mTextLib after(mTextLib before, string text, int font, int color = OWN, float room = ANY)
    {
        mTextLib label = left(before.trans.Parent, text, before.x, before.y, font, color);
        shareRoom(before, label, room);
        label.setLeft(before.x + before.width / 2, before.y);
        return label;
    }

    /// <summary>Writes a label and the one after it smaller if they are too wide together.</summary>
    public static void shareRoom(mTextLib label, mTextLib next, float room)
    {
        float scale = room / (label.width + next.width);
        if (scale >= 1) return;
        float start = label.x - label.width / 2;
        label.fit(scale * label.width);
        next.fit(scale * next.width);
        label.setLeft(start, label.y);
    }

    /// <summary>Changes a label's text, at its font type's size again if there is room. A label placed by its left end keeps that.</summary>
    public static void rewrite(mTextLib label, string text, int font, float room)
    {
        float start = label.x - label.width / 2;
        label.text.FontSize = mUILib.getSizeFont(font);
        label.strText = null;
        label.setText(text ?? "");
        label.fit(room);
        if (label.text.Align == TextAlign.Left) label.setLeft(start, label.y);
    }

    /// <summary>Keeps a label up to date that shows a running time.</summary>
    public static void tick(mTextLib label, Func<string> tell, int font, float room) =>
        StateWatch.on(label.trans, () => (int)CanvasState.getTimeSecond(), () =>
        {
            string now = tell();
            if (now != label.strText) rewrite(label, now, font, room);
        });
}
