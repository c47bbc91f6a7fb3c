using Kessar.Engine;

namespace Kessar;

/// <summary>A row of icons in an ornamented band, one of them framed. It scrolls when they are many.</summary>
public class IconStrip
{
    public const float H = 40;

    const float RIM = 5, END = 4, ICON = 20;

    public static float pitch => (int)(mUILib.getWidth(LoadData.sprCellKyNang[0]) + 2);

    readonly ScrollList list;
    readonly List<UIImage> cells = [];
    readonly Action<int> onClick;
    UIImage focus;

    public UIImage this[int place] => cells[place];

    /// <summary>A click tells the place of its icon.</summary>
    public IconStrip(DisplayObject parent, float y, float w, string name, Action<int> onClick)
    {
        this.onClick = onClick;
        UIImage band = mUILib.CreateImageSliced(parent, 0, y, w, H, LoadData.sprHoaVan);
        band.Name = "objHoaVan";
        list = new ScrollList(band, 0, 0, w - 2 * RIM, H, name, isVertical: false);
    }

    /// <summary>A cell without an icon stays empty; what the player has not got yet is greyed. The strip stays scrolled as it was.</summary>
    public void show(IReadOnlyList<(int? icon, bool isOwned)> entries)
    {
        list.fill(entries.Count * pitch + 2 * END, keepPlace: true);
        cells.Clear();
        foreach ((int? icon, bool isOwned) in entries) createCell(cells.Count, icon, isOwned);
        focus = mUILib.CreateImage(list.content, 0, 0, LoadData.sprCellKyNang[1]);
        (focus.Name, focus.Active) = ("objFocus", false);
    }

    void createCell(int place, int? icon, bool isOwned)
    {
        const float GREY = 0.55f;
        float x = list.start + END + pitch * (place + 0.5f);
        UIImage cell = mUILib.createButton(list.content, x, 0, LoadData.sprCellKyNang[0], new Call(() => onClick(place))).image;
        cell.Name = "cell " + place;
        cells.Add(cell);
        if (icon is not { } id) return;

        UIImage picture = mUILib.CreateImage(cell, 0, 0, ICON, ICON, ManagerImgSmall.getSpr(id).spr);
        if (!isOwned) picture.Color = new(GREY, GREY, GREY, 1);
        IconWatch.on(picture, () => picture.Sprite = ManagerImgSmall.getSpr(id).spr);
    }

    /// <summary>Frames a cell and brings it into sight; any other place frames none.</summary>
    public void select(int place)
    {
        focus.Active = place >= 0 && place < cells.Count;
        if (!focus.Active) return;
        focus.Position = cells[place].Position;
        list.view.Reveal(focus);
    }
}
