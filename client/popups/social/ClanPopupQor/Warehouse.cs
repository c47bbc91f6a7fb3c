using Kessar.Engine;

namespace Kessar;

// The left half: the clan's goods, which are handed to members or used for the clan.
public partial class ClanPopupQor
{
    /// <summary>The only item that is used in the warehouse itself.</summary>
    const int CLAN_ORDER = 281;

    /// <summary>The slot that the requests to give and to use name.</summary>
    public static sbyte indexCellKho;

    public ItemGrid grid;

    int columns, rowsInSight;

    static float hCell => mUILib.getWidth(LoadData.sprBgCellIcon[0]) - 3;

    float wNhaKho => columns * (hCell + 5);
    float hNhaKho => rowsInSight * hCell + 28;

    static ItemGame[] goods => Char.clan?.listItem ?? [];

    void measureWarehouse()
    {
        columns = GameMidlet.zoomLevel == 2 ? 4 : 6;
        rowsInSight = GameCanvas.h < 6 * hCell ? 4 : 5;
        if (SideTabs.wTab + wThongTin + wNhaKho > GameCanvas.w) columns = Math.Min(columns, 5);
    }

    void createNhaKho(UIObject half)
    {
        grid = new ItemGrid(half, 1, 0, columns * hCell, rowsInSight * hCell, columns, (index, _) => clickCell(index), "rect1")
        {
            pitch = hCell, minCells = ClanInfo.WAREHOUSE_SLOTS,
        };
        refreshNhaKho();
    }

    public void refreshNhaKho()
    {
        if (objBg != null) grid.refresh(goods);
    }

    public void clickCell(int index)
    {
        if (goods.ElementAtOrDefault(index)?.template is not { } template) return;
        indexCellKho = (sbyte)index;
        if (template.id == CLAN_ORDER) Prompt.confirm(Prompt.about(template.name, mText.suDungItem), () => withGoods(template, index, () => performPopup(USE_ITEM, 0)));
        else ask(Prompt.about(template.name, mText.INPUT_MEM_NAME), TFieldQor.INPUT_TYPE_ANY, () => withGoods(template, index, () => tellCanvas(CanvasAction.SEND_CLAN_ITEM)));
    }

    /// <summary>Sends a request with the goods' current slot: they move when another officer takes some. Sends nothing if none are left.</summary>
    static void withGoods(ItemGameTemplate template, int slot, Action send)
    {
        if (goods.ElementAtOrDefault(slot)?.template != template) slot = Array.FindIndex(goods, item => item?.template == template);
        if (slot < 0) return;
        indexCellKho = (sbyte)slot;
        send();
    }
}
