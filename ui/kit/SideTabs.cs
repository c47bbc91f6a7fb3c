using Kessar.Engine;

namespace Kessar;

/// <summary>A column of tabs at a window's edge, each an icon under a caption.</summary>
public class SideTabs
{
    /// <summary>The icons are a pair: as it is, and chosen.</summary>
    public record Tab(string caption, Sprite[] icons);

    const int CAPTION = 0xFFE3C5, CHOSEN = 0xFFFFFF;
    const float ICON = 17, ICON_CHOSEN = 19, Y_ICON = 3.5f, Y_CAPTION = -8.5f, MARGIN = 2.25f;

    // The outline takes room at a tab's outer end only.
    const float INWARDS = 0.75f;

    public static float wTab => mUILib.getWidth(LoadData.sprTab[0]);
    public static float hTab => mUILib.getHeight(LoadData.sprTab[0]);

    public readonly UIObject obj;

    /// <summary>-1 until one is chosen.</summary>
    public int index { get; private set; } = -1;

    readonly View[] views;

    // 1 for tabs that extend to the right, -1 to the left.
    readonly int side;

    /// <summary>The tabs are on the edge at x, from <c>top</c> downwards; a null leaves a gap. A click chooses the tab, then calls <c>onClick</c>.</summary>
    public SideTabs(DisplayObject parent, float x, float top, IReadOnlyList<Tab> tabs, Action<int> onClick, float gap = 2, bool isLeft = false)
    {
        side = isLeft ? -1 : 1;
        float pitch = hTab + gap, h = pitch * tabs.Count;
        obj = mUILib.CreatePanel(parent, x + side * wTab / 2, top + h / 2, wTab, h, "listTab");
        views = new View[tabs.Count];
        for (int i = 0; i < tabs.Count; i++)
            if (tabs[i] != null) views[i] = createTab(tabs[i], i, (hTab - h) / 2 + pitch * i, onClick);
        select(-1);
    }

    View createTab(Tab tab, int place, float y, Action<int> onClick)
    {
        UIImage button = mUILib.createButton(obj, 0, y, wTab, hTab, null, new Call(click));
        button.Name = "tab " + place;
        UIImage face = mUILib.CreateImage(button, 0, 0, LoadData.sprTab[0]);
        face.Mirrored = side < 0;
        button.Get<ImageClickButton>().image = face;
        UIImage icon = mUILib.CreateImage(button, 0, Y_ICON, ICON, ICON, tab.icons[0]);
        mTextLib caption = Label.middle(button, tab.caption, 0, Y_CAPTION, mUILib.ROBOTO_TAB, CAPTION, wTab - 2 * MARGIN);
        UIImage badge = mUILib.CreateImage(button, side * wTab / 2, hTab / 2 - 5, LoadData.sprNew);
        badge.Active = false;
        return new(tab, button, face, icon, caption, badge);

        void click()
        {
            select(place);
            onClick(place);
        }
    }

    /// <summary>The button of a tab; none in a gap.</summary>
    public UIObject this[int place] => views[place]?.button;

    /// <summary>Moves the highlight without a call of <c>onClick</c>.</summary>
    public void select(int place)
    {
        index = place;
        for (int i = 0; i < views.Length; i++)
            if (views[i] != null) paint(views[i], i == place);
    }

    /// <summary>Shows or hides the mark of something new on a tab.</summary>
    public void setBadge(int place, bool isNew) => views[place].badge.Active = isNew;

    void paint(View view, bool isChosen)
    {
        int look = isChosen ? 1 : 0;
        float icon = isChosen ? ICON_CHOSEN : ICON;
        float xFace = side * (mUILib.getWidth(LoadData.sprTab[look]) - wTab) / 2;
        float x = xFace - side * INWARDS;
        mUILib.setSprite(view.face, view.face, LoadData.sprTab[look]);
        mUILib.setPosition(view.face, xFace, 0);
        mUILib.setSprite(view.icon, view.tab.icons[look]);
        mUILib.setSizeRect(view.icon, icon, icon);
        mUILib.setPosition(view.icon, x, Y_ICON);
        view.caption.setColor(mUILib.getColor(isChosen ? CHOSEN : CAPTION));
        view.caption.setPosition(x, Y_CAPTION);
    }

    record View(Tab tab, UIImage button, UIImage face, UIImage icon, mTextLib caption, UIImage badge);
}
