using Kessar.Engine;

namespace Kessar;

/// <summary>A row of icons in an ornamented band, one of them framed. It scrolls if there are many.</summary>
public class IconStrip
{
    public const float H = 40;

    const float RIM = 5, END = 4, ICON = 20;

    public static float pitch => (int)(mUILib.getWidth(LoadData.sprCellKyNang[0]) + 2);

    readonly ScrollList list;
    readonly Action<int> onClick;
    int count, framed = -1;
    UIImage focus;

    public UIImage this[int place] => (UIImage)list.content.Children[place];

    /// <summary>A click passes the index of its icon.</summary>
    public IconStrip(DisplayObject parent, float y, float w, string name, Action<int> onClick)
    {
        this.onClick = onClick;
        UIImage band = mUILib.CreateImageSliced(parent, 0, y, w, H, LoadData.sprHoaVan);
        band.Name = "objHoaVan";
        list = new ScrollList(band, 0, 0, w - 2 * RIM, H, name, isVertical: false);
    }

    /// <summary>Shows the icons. A cell without an icon stays empty; what the player does not own is grey.</summary>
    public void show(IReadOnlyList<(int? icon, bool isOwned)> entries)
    {
        count = entries.Count;
        list.show(count * pitch + 2 * END, [.. entries.Select((entry, i) =>
            new Piece(i, "cell " + i, new(END + pitch * (i + 0.5f), 0), () => createCell(i, entry.icon, entry.isOwned), entry))]);
    }

    UIImage createCell(int place, int? icon, bool isOwned)
    {
        const float GREY = 0.55f;
        UIImage cell = mUILib.createButton(list.content, 0, 0, LoadData.sprCellKyNang[0], new Call(() => onClick(place))).image;
        if (icon is not { } id) return cell;

        UIImage picture = mUILib.CreateImage(cell, 0, 0, ICON, ICON, ManagerImgSmall.getSpr(id).spr);
        if (!isOwned) picture.Color = new(GREY, GREY, GREY, 1);
        IconWatch.on(picture, () => picture.Sprite = ManagerImgSmall.getSpr(id).spr);
        return cell;
    }

    /// <summary>Frames a cell, or none for any other index, and scrolls to a newly framed one.</summary>
    public void select(int place)
    {
        bool isAnother = place != framed;
        framed = place;
        focus?.Destroy();
        if (place < 0 || place >= count) return;
        focus = mUILib.CreateImage(list.content, 0, 0, LoadData.sprCellKyNang[1]);
        (focus.Name, focus.Position) = ("objFocus", this[place].Position);
        if (isAnother) list.view.Reveal(focus);
    }
}
