using Kessar.Engine;

namespace Kessar;

/// <summary>The lines of a page's text, collected from the top down and then laid out in its area.</summary>
public class PageRows(ScrollList area, int labelColor, int valueColor)
{
    public const int PITCH = 12;
    public const sbyte PLAIN = mUILib.TAHOMA_WHITE;

    /// <summary>The colour that stands for the font type's own.</summary>
    public const int OWN = 0;

    const int MARGIN = 6, Y_TITLE = 11, BELOW_TITLE = 3;

    readonly List<TextInfo> rows = [];
    float y;

    float left => MARGIN - area.w / 2;
    int room => (int)area.w - 2 * MARGIN;

    public void title(string text)
    {
        rows.Add(new(text, mUILib.TAHOMA_BORDER_WHITE, 0, Y_TITLE, TextInfo.CENTER));
        y = Y_TITLE + BELOW_TITLE;
    }

    public TextInfo line(string text, sbyte font = PLAIN, int? color = null)
    {
        y += PITCH;
        rows.Add(new(text, font, color ?? valueColor, left, y, false));
        return rows[^1];
    }

    public bool fits(string text) => MyFontLib.getWidthTahoma(text) <= room;

    /// <summary>Adds as many lines as the text needs; none for a blank one.</summary>
    public void paragraph(string text)
    {
        foreach (string part in MyFontLib.splitFontListTahoma(text ?? "", room))
            if (!string.IsNullOrWhiteSpace(part)) line(part);
    }

    public TextInfo label(string text) => line(text, PLAIN, labelColor);

    public void pair(string name, object value, sbyte font = PLAIN, int? color = null)
    {
        label(name);
        rows.Add(new(FormattableString.Invariant($"{value}"), font, color ?? valueColor, left, y, true));
    }

    /// <summary>Replaces the texts on the page by those of the same rows with new values.</summary>
    public void rewrite(PageRows now)
    {
        foreach ((TextInfo row, TextInfo next) in rows.Zip(now.rows))
        {
            if (row.text == next.text) continue;
            row.text = next.text;
            Label.rewrite(row.mText, row.text, row.font, row.room);
        }
    }

    public UIObject show(string name, object about = null) => InfoRows.show(area, about, rows, y, name);
}
