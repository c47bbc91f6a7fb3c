using Kessar.Engine;

namespace Kessar;

/// <summary>Lays the rows of an information panel out in a scroll area.</summary>
public static class InfoRows
{
    // Distance of texts from the sides.
    const int MARGIN = 6;

    /// <summary>From the middle of the last row to the end of the content: so little that the edge is not darkened for it.</summary>
    public const int TAIL = 9;

    /// <summary>Replaces the content of the area. The scroll position stays if <c>about</c>, the subject, is the same.</summary>
    public static UIObject show(ScrollList area, object about, List<TextInfo> rows, float yLast, string name = "list")
    {
        UIObject list = area.fill(yLast + TAIL, about, name);
        float top = -mUILib.getWidth(list.Height) / 2;
        TextInfo before = null;
        foreach (TextInfo row in rows)
        {
            if (row.type == TextInfo.TEXT) createText(list, row, before, top + row.y);
            else if (row.type == TextInfo.LINE)
                mUILib.createImageColor(list, 0, top + row.y, mUILib.getWidth(list.Width), 1, mUILib.getColor(row.colorLine).WithAlpha(0.3f));
            else if (row.iconId is { } id) row.img = IconWatch.createIcon(list, row.x, top + row.y, id);
            else if ((row.spr ?? row.sprs?[0]) is { } sprite) createImage(list, row, sprite, top + row.y);
            before = row;
        }
        return list;
    }

    static void createText(UIObject list, TextInfo row, TextInfo before, float y)
    {
        mTextLib text = row.mText =
            row.color == 0 ? mUILib.createFont(list, row.text, 0, y, row.font, 1)
            : row.colorBg == 0 ? mUILib.createFont(list, row.text, 0, y, row.font, row.color, 1)
            : mUILib.createFont(list, row.text, 0, y, row.font, row.color, row.colorBg, 1);
        float right = mUILib.getWidth(list.Width) / 2 - MARGIN;
        if (row.isFollow && before != null)
        {
            // The text before may be smaller already, because it did not fit by itself.
            Label.rewrite(before.mText, before.text, before.font, float.MaxValue);
            Label.shareRoom(before.mText, text, right - before.x);
            before.w = before.mText.width;
        }
        row.room = row.isFollow && before != null ? right - before.x - before.w : 2 * right;
        text.fit(row.room);
        row.w = text.width;
        float x =
            row.isFollow && before != null ? before.x + before.w + row.w / 2
            : row.anchor == TextInfo.LEFT ? row.x + row.w / 2
            : row.anchor == TextInfo.RIGHT ? row.x - row.w / 2
            : row.x;
        if (row.isFollow) row.x = x - row.w / 2;
        // Centring would ignore a space at the end, which counts in the width.
        text.text.Align = TextAlign.Left;
        text.setPosition(x, y);
        if (row.tell != null) Label.tick(text, row.tell, row.font, row.room);
        if (row.isLine) mUILib.createImageColor(list, x, y - 1 + text.height / 2, row.w, 1, text.text.Color.WithAlpha(0.7f));
    }

    static void createImage(UIObject list, TextInfo row, Sprite sprite, float y)
    {
        row.img =
            row.type == TextInfo.BUTTON ? mUILib.createButton(list, row.x, y, row.w, row.h, sprite, row.action)
            : row.w > 0 ? mUILib.CreateImage(list, row.x, y, row.w, row.h, sprite)
            : mUILib.CreateImage(list, row.x, y, sprite);
        if (row.item != null) ItemCell.glow(row.img, row.img, row.item, ItemCell.levelOf(row.item));
    }
}
