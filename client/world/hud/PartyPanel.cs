/*
 * Keeps one PartyRow per member, in the order of the list that update receives. Each update
 * compares rows and members: if they match, the rows are placed and refreshed, otherwise the whole
 * list is built anew. Rows and members are paired by index, so nothing is refreshed until they
 * match.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>The party's members, one row each, in the place of the quests.</summary>
class PartyPanel(MapScr screen)
{
    const int PITCH = 27, MOST_WITHOUT_SCROLLING = 4, TICKS_BETWEEN_BUILDS = 4;

    // A little less than four rows: the cut one says that there is more.
    const float SCROLL_HEIGHT = 102.6f;

    public readonly Drawer drawer = new(screen, "listParty", MapScr.isShowPaintDebug && !MapScr.isShowQuest);

    readonly List<PartyRow> rows = [];
    UIObject view;

    public int count => rows.Count;

    public void update(List<PartyObj> members, int rowsOfBuffs)
    {
        if (!isOf(members))
        {
            // A changed party waits for a tick divisible by four; until then the old rows stay as
            // they are.
            if (GameCanvas.gameTick % TICKS_BETWEEN_BUILDS != 0) return;
            build(members);
        }
        // Also guards view, which is null before the first build and refers to a destroyed object
        // after clear.
        if (rows.Count == 0) return;

        float x = mUILib.getWidth(view.Width) / 2 + mUILib.getWidth(LoadData.sprArrLeft) / 2 + 15 - GameCanvas.w / 4f;
        float top = Portrait.bottom + rowsOfBuffs * BuffRows.PITCH - GameCanvas.h / 2f;
        mUILib.setPosition(view, x, top + mUILib.getWidth(view.Height) / 2);
        for (int i = 0; i < rows.Count; i++) rows[i].refresh(members[i]);
    }

    bool isOf(List<PartyObj> members)
    {
        if (members.Count != rows.Count) return false;
        for (int i = 0; i < rows.Count; i++)
            if (!rows[i].isOf(members[i])) return false;
        return true;
    }

    void build(List<PartyObj> members)
    {
        clear();
        float width = mUILib.getWidth(LoadData.sprBgAvt_Party), height = PITCH * members.Count;
        UIObject list;
        if (members.Count <= MOST_WITHOUT_SCROLLING) list = view = mUILib.CreatePanel(drawer.panel, 0, 0, width, height, "scrollParty");
        else
        {
            ScrollView scroll = mUILib.createPannelScroll(drawer.panel, 0, 0, width, SCROLL_HEIGHT, "scrollParty", true);
            view = (UIObject)scroll.Object;
            list = mUILib.createList(scroll, height);
        }
        // Rows are centred on the middle of the list: three members give a height of 81 and places
        // -27, 0 and 27.
        foreach (PartyObj member in members) rows.Add(new(list, (rows.Count + 0.5f) * PITCH - height / 2, member));
    }

    public void clear()
    {
        drawer.panel.DestroyChildren();
        rows.Clear();
    }
}
