/*
 * Shows the item description panel by itself, for a sword, a shop robe and a letter without
 * options. describe sets up the hero's class, the class list and the icon that the panel reads
 * from shared state, builds a bare PopupQor and fills it. The items are made here by hand with
 * option building their lines, so no item tables are loaded. describe returns the popup so that a
 * scene can go on with it, for example to scroll.
 */
namespace Kessar.Tests;

partial class Scenes
{
    /// <summary>Icons of items come from the server; here the icons of NPC menus replace them.</summary>
    const short SwordIcon = 3, RobeIcon = 4, LetterIcon = 1;

    /// <summary>
    /// The second scene uses the popup that describe returns to scroll the same sword to the end,
    /// which brings the last options into view.
    /// </summary>
    static readonly Scene[] items =
    [
        new("item-sword", () => describe(sword())),
        new("item-sword-options", () => describe(sword()).scrollInfo.Position = 1),
        new("item-shop", () => describe(new()
        {
            template = new(58, ItemGame.T_AO, 0, "Áo choàng lụa của nữ tướng thành Phong Lôi", "Nhẹ như gió.", 60, RobeIcon, 0, false),
            typeUI = ItemGame.U_AONU, expires = 604800, buyCoinLock = 1250000, options = [option(0, "Phòng thủ: +#", 90)],
        })),
        new("item-unknown", () => describe(new() { template = new(100, ItemGame.T_ORDER, 2, "Thư mời", "", 0, LetterIcon, 0, false), typeUI = ItemGame.U_BAG })),
    ];

    /// <summary>
    /// Builds a new sword on each call, so one scene cannot change the item of another. Its options
    /// span several types and include names with a [+4], [+8] or [+12] prefix, around an upgrade of
    /// 9.
    /// </summary>
    static ItemGame sword() => new()
    {
        template = new(45, ItemGame.T_WEAPON, 2, "Kiếm Nhật Nguyệt", "Lưỡi kiếm uống ánh trăng, mỗi đêm sắc thêm một phần.", 30, SwordIcon, 0, false),
        typeUI = ItemGame.U_BAG, upgrade = 9, sys = 1, expires = -1, isLock = true, saleCoinLock = 12500,
        options =
        [
            option(0, "Tấn công ngoại: +#", 120), option(0, "Chí mạng: +#", 8), option(2, "HP tối đa: +#", 300),
            option(3, "[+4]Kháng hỏa: +#", 12), option(4, "[+8]Né tránh: +#", 15), option(5, "[+12]Sát thương lên người: +#%", 5),
            option(8, "Phản đòn: +#", 4),
        ],
    };

    /// <summary>
    /// Counts the options made so far in all scenes; it is never reset.
    /// </summary>
    static int options;

    /// <summary>
    /// The remainder is taken before the sum, so ids run from 200 to 249 and then start again: the
    /// 1st option gets 200, the 50th 249 and the 51st 200. The seven options of one sword therefore
    /// have different ids.
    /// </summary>
    static ItemOption option(int type, string name, int value) =>
        new() { optTemplate = new() { id = 200 + options++ % 50, name = name, type = type }, param = value };

    /// <summary>Opens the shared panel on a window of its own.</summary>
    static PopupQor describe(ItemGame item)
    {
        Char me = Char.itMe();
        (me.level, me.classChar) = (45, new ClassChar { classId = 1 });
        // Makes nine classes with ids 0 to 8, so the hero's classId of 1 is among them.
        ManagerDataGame.listClasss = [.. Enumerable.Range(0, 9).Select(i => new ClassChar { classId = i, name = "Kiếm" })];
        ManagerDataGame.listQuyenTrucTemplate = [];
        // The icon is stored under the item's iconID as text and must be there before
        // updateItemInfo. The iconID also indexes sprIconMenuNpc, so it has to be a valid position
        // there.
        ManagerImgSmall.sprNew[$"{item.template.iconID}"] = new() { spr = LoadData.sprIconMenuNpc[item.template.iconID] };
        // No init runs for this popup, so its background is made here; show and updateItemInfo
        // come after it.
        PopupQor popup = new() { objBg = mUILib.CreateImageSliced(GameCanvas.objPopup, 0, 0, 174, 204, LoadData.sprBgCell) };
        Modal.uncovered(popup.objBg);
        popup.show();
        popup.updateItemInfo(item, 0, 0, new Nothing());
        popup.textButInfo.setText(mText.select);
        // Empties the whole table, so the borrowed icons do not stand in for real items in later
        // scenes.
        ManagerImgSmall.sprNew.Clear();
        return popup;
    }

    /// <summary>
    /// Fills the action parameter of updateItemInfo where a press of the button should do nothing.
    /// </summary>
    class Nothing : IActionQor
    {
        public void performAction() { }
    }
}
