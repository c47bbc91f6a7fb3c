namespace Kessar.Tests;

partial class Scenes
{
    static readonly Scene[] items =
    [
        new("item-sword", () => describe(new()
        {
            template = new(45, ItemGame.T_WEAPON, 2, "Kiếm Nhật Nguyệt", "Lưỡi kiếm uống ánh trăng, mỗi đêm sắc thêm một phần.", 30, 1000, 0, false),
            typeUI = ItemGame.U_BAG, upgrade = 9, sys = 1, expires = -1, isLock = true, saleCoinLock = 12500,
            options =
            [
                option(0, "Tấn công ngoại: +#", 120), option(0, "Chí mạng: +#", 8), option(2, "HP tối đa: +#", 300),
                option(3, "[+4]Kháng hỏa: +#", 12), option(4, "[+8]Né tránh: +#", 15), option(5, "[+12]Sát thương lên người: +#%", 5),
                option(8, "Phản đòn: +#", 4),
            ],
        })),
        new("item-shop", () => describe(new()
        {
            template = new(58, ItemGame.T_AO, 0, "Áo choàng lụa của nữ tướng thành Phong Lôi", "Nhẹ như gió.", 60, 1060, 0, false),
            typeUI = ItemGame.U_AONU, expires = 604800, buyCoinLock = 1250000, options = [option(0, "Phòng thủ: +#", 90)],
        })),
        new("item-unknown", () => describe(new() { template = new(100, ItemGame.T_ORDER, 2, "Thư mời", "", 0, 1082, 0, false), typeUI = ItemGame.U_BAG })),
    ];

    static int options;

    static ItemOption option(int type, string name, int value) =>
        new() { optTemplate = new() { id = 200 + options++ % 50, name = name, type = type }, param = value };

    /// The shared panel, beside a window of its own.
    static void describe(ItemGame item)
    {
        Char me = Char.itMe();
        (me.level, me.classChar) = (45, new ClassChar { classId = 1 });
        ManagerDataGame.listClasss = [.. Enumerable.Range(0, 9).Select(i => new ClassChar { classId = i, name = "Kiếm" })];
        ManagerDataGame.listQuyenTrucTemplate = [];
        PopupQor popup = new();
        popup.objBg = mUILib.CreateImageSliced(GameCanvas.objPopup, 0, 0, 180, 200, LoadData.sprBgPopup);
        popup.show();
        popup.updateItemInfo(item, 0, 0, new Nothing());
        popup.textButInfo.setText(mText.select);
    }

    class Nothing : IActionQor
    {
        public void performAction() { }
    }
}
