/*
 * Lays captioned tabs side by side in a horizontal scroll list and keeps one of them highlighted.
 * show rebuilds the row and selects a tab silently; a click goes through select first and then to
 * the callback.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>A row of tabs with captions, which scrolls when they are many. A click chooses the tab, then tells of it.</summary>
public class TabStrip(DisplayObject parent, float x, float y, float w, float h, string name, Action<int> onClick)
{
    const float MARGIN = 3;

    public readonly ScrollList list = new(parent, x, y, w, h, name, isVertical: false);

    public float wTab { get; init; } = mUILib.getWidth(LoadData.sprTab[2]);
    public float hTab { get; init; } = mUILib.getHeight(LoadData.sprTab[2]);
    public float gap { get; init; }
    public int color { get; init; } = 0x854B5F;
    public int colorChosen { get; init; } = 0x923D16;

    readonly List<(UIImage face, mTextLib caption)> tabs = [];

    public int count => tabs.Count;

    public UIImage this[int index] => tabs[index].face;

    public void show(IReadOnlyList<string> captions, int chosen = 0)
    {
        tabs.Clear();
        // There is one gap fewer than there are tabs: three tabs of 40 with a gap of 5 need 3 * 45
        // - 5 = 130.
        list.fill(captions.Count * (wTab + gap) - gap);
        for (int i = 0; i < captions.Count; i++) createTab(captions[i], i);
        select(chosen);
    }

    void createTab(string caption, int index)
    {
        // Half a width in from the start, then a tab and a gap further each time: offsets 20, 65,
        // 110 for that row.
        float xTab = list.start + wTab / 2 + index * (wTab + gap);
        UIImage face = mUILib.createButtonSlided(list.content, xTab, 0, wTab, hTab, LoadData.sprTab[2], new Call(click)).image;
        face.Name = "tab " + index;
        tabs.Add((face, Label.middle(face, caption, 0, 0, mUILib.TAHOMA_WHITE, color, wTab - 2 * MARGIN)));

        void click()
        {
            select(index);
            onClick(index);
        }
    }

    /// <summary>Moves the highlight, brings it into sight and tells nobody.</summary>
    public void select(int index)
    {
        // Each tab is repainted, so the old highlight needs no memory. An index outside the row
        // leaves none highlighted.
        for (int i = 0; i < tabs.Count; i++)
        {
            mUILib.setSprite(tabs[i].face, LoadData.sprTab[i == index ? 3 : 2]);
            tabs[i].caption.setColor(mUILib.getColor(i == index ? colorChosen : color));
            if (i == index) list.view.Reveal(tabs[i].face);
        }
    }
}
