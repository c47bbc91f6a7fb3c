using Kessar.Engine;

namespace Kessar;

/// <summary>A row of tabs with captions, which scrolls when they are many. A click chooses the tab, then calls <c>onClick</c>.</summary>
public class TabStrip(DisplayObject parent, float x, float y, float w, float h, string name, Action<int> onClick)
{
    const float MARGIN = 3, MARK = 9;

    public readonly ScrollList list = new(parent, x, y, w, h, name, isVertical: false);

    public float wTab { get; init; } = mUILib.getWidth(LoadData.sprTab[2]);
    public float hTab { get; init; } = mUILib.getHeight(LoadData.sprTab[2]);
    public float gap { get; init; }
    public int color { get; init; } = 0x854B5F;
    public int colorChosen { get; init; } = 0x923D16;

    object[] keys = [];

    // The key of the chosen tab.
    object chosen;

    // Marks at the two ends.
    UIImage markBefore, markAfter;

    public int count => keys.Length;

    public UIImage this[int index] => (UIImage)list.content.Children[index];

    /// <summary>Shows other tabs, one of them chosen and in sight.</summary>
    public void show(IReadOnlyList<string> captions, int chosen = 0)
    {
        follow([.. captions.Index().Select(tab => ((object)(captions, tab.Index), tab.Item))], about: captions);
        select(chosen);
    }

    /// <summary>Updates the tabs, of which some may be new or gone. <c>paint</c> adds the parts of a new tab besides its caption.</summary>
    public void follow(IReadOnlyList<(object key, string caption)> tabs, Action<UIImage, object> paint = null, object about = null)
    {
        keys = [.. tabs.Select(tab => tab.key)];
        float pitch = wTab + gap;
        list.show(tabs.Count * pitch - gap, [.. tabs.Select((tab, i) => new Piece(tab.key, "tab " + i, new(wTab / 2 + i * pitch, 0), () => createTab(tab.key, tab.caption, paint), tab.caption))], about);
    }

    UIImage createTab(object key, string caption, Action<UIImage, object> paint)
    {
        UIImage face = mUILib.createButtonSlided(list.content, 0, 0, wTab, hTab, LoadData.sprTab[2], new Call(click)).image;
        Label.middle(face, caption, 0, 0, mUILib.TAHOMA_WHITE, color, wTab - 2 * MARGIN);
        dress(face, key);
        paint?.Invoke(face, key);
        return face;

        void click()
        {
            int index = Array.IndexOf(keys, key);
            select(index);
            onClick(index);
        }
    }

    void dress(UIImage face, object key)
    {
        bool isChosen = key.Equals(chosen);
        mUILib.setSprite(face, LoadData.sprTab[isChosen ? 3 : 2]);
        face.Find<UIText>().Color = mUILib.getColor(isChosen ? colorChosen : color);
    }

    /// <summary>Moves the highlight and brings it into sight, without a call of <c>onClick</c>.</summary>
    public void select(int index)
    {
        chosen = keys.ElementAtOrDefault(index);
        for (int i = 0; i < keys.Length; i++) dress(this[i], keys[i]);
        if (chosen != null) list.view.Reveal(this[index]);
    }

    /// <summary>Shows a mark at each end of the strip beyond which one of these marks is out of sight.</summary>
    public void pointTo(List<UIImage> marks)
    {
        if (markBefore == null) (markBefore, markAfter) = (createMarkAt(-1), createMarkAt(1));

        // An end is shaded if there is more behind it.
        float shade = list.view.Rim * Zoom.zoomLevel;
        Clip area = list.obj.ScreenRect;
        float start = area.X + Math.Min(shade, list.view.Offset.X);
        float end = area.X + area.Width - Math.Min(shade, list.view.Rest.X);
        bool isBefore = false, isAfter = false;
        foreach (UIImage mark in marks)
        {
            if (!mark.Active) continue;
            Clip place = mark.ScreenRect;
            float middle = place.X + place.Width / 2f;
            isBefore |= middle < start;
            isAfter |= middle > end;
        }
        (markBefore.Active, markAfter.Active) = (isBefore, isAfter);
    }

    UIImage createMarkAt(int side) => createMark(parent, x + side * (w - MARK) / 2, y - hTab / 2);

    /// <summary>Creates the mark of something new.</summary>
    public static UIImage createMark(DisplayObject parent, float x, float y)
    {
        UIImage mark = mUILib.CreateImage(parent, x, y, MARK, MARK, LoadData.sprNew);
        mark.Name = "unread";
        mark.Active = false;
        return mark;
    }
}
