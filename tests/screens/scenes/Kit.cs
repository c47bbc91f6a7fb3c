/*
 * Tries out the window kit on three windows made for the purpose: a bag with equipment, a list
 * with tabs, and a forge with an item picker. Their constructors do all the building, so creating
 * the object opens the window. They first open a cover or a window and then attach the other
 * pieces to its background, frame or body. Two scenes go a step further through the public methods
 * describe and pick, which the windows also use as their own click handlers.
 */
using Kessar.Engine;

namespace Kessar.Tests;

partial class Scenes
{
    /// <summary>The pieces of the window kit, in windows that exist only here.</summary>
    static readonly Scene[] kit =
    [
        new("kit-bag", () => new KitBag()) { Steps = 20 },
        new("kit-bag-item", () => new KitBag().describe(1)) { Steps = 20 },
        new("kit-list", () => new KitList()),
        new("kit-forge", () => new KitForge()),
        new("kit-picker", () => new KitForge().pick()),
    ];

    /// <summary>
    /// Captions and icons are paired by position, so there must be at least as many icon sets as
    /// captions.
    /// </summary>
    static SideTabs.Tab[] tabsOf(string[] captions, Sprite[][] icons) => [.. captions.Select((caption, i) => new SideTabs.Tab(caption, icons[i]))];

    class KitBag : PopupQor
    {
        /// <summary>
        /// Kept as a field because describe needs the grid after the constructor has ended.
        /// </summary>
        readonly ItemGrid grid;

        public KitBag()
        {
            Char me = Samples.Hero();
            me.listItemFushion[2] = Samples.Item(697);
            // The page is 5 * 34 + 24 = 194 wide and centred at x 80, so it spans -17 to 177. The
            // equipment panel at x - w - 2 = -116 spans -213 to -19, which leaves a gap of 2
            // between them.
            float cell = 34, w = 5 * cell + 24, h = 210, x = w / 2 - 17;

            openCover("bag");
            WindowFrame page = WindowFrame.paper(objBg, x, 5, w, h, "page", LoadData.sprBgPopup);
            new SideTabs(page.obj, w / 2, 12 - h / 2, tabsOf(mText.TAB_INVEN, LoadData.sprIconInven), _ => { }, gap: 3).select(0);
            page.addClose(w / 2 + 13, -h / 2, close);
            // The cells are two units smaller than their pitch. A click goes to describe with the
            // index, the same path that the scene kit-bag-item takes from outside.
            grid = new ItemGrid(page.body, 0, 0, 5 * cell, h - 30, 5, (i, _) => describe(i)) { pitch = cell, side = cell - 2 };
            grid.show(me.listItemBag);
            grid.select(5);

            new EquipmentPanel(objBg, x - w - 2, 5, w, h, cell + 2, [false, false, true, true]).show(me);
            // The origin is the centre of the canvas, so minus half the height is the top edge,
            // and the boxes lie 10 below it.
            float top = 10 - GameCanvas.h / 2f;
            MoneyBox.xu(objBg, -100, top, 80);
            MoneyBox.gold(objBg, 0, top, 80);
            MoneyBox.yen(objBg, 100, top, 80);
        }

        /// <summary>
        /// Reads the item straight from the cell, so the index should point at a filled one.
        /// </summary>
        public void describe(int index)
        {
            grid.select(index);
            updateItemInfo(grid[index].item, -100, 0, new Call(close));
            textButInfo.setText(mText.suDung);
        }
    }

    class KitList : PopupQor
    {
        public KitList()
        {
            const int W = 260, H = 200, ROW = 25;
            string[] names = ["Linh", "Tùng", "Bảo Ngọc", "Khải", "Minh", "Sơn", "Thu Hà", "Quân"];
            WindowFrame frame = openWindow("list", W, H, mText.TAB_TEAM[1], close, y: 8, border: LoadData.sprBgPopup_1);
            SideTabs tabs = new(frame.obj, W / 2, 15 - H / 2, tabsOf(mText.TAB_TEAM, LoadData.sprIconTeam), _ => { });
            tabs.select(1);
            // Set on a tab other than the selected one, so the badge and the selection can be seen
            // apart.
            tabs.setBadge(3, true);
            new SideTabs(frame.obj, -W / 2, 15 - H / 2, tabsOf(mText.TAB_SHOP, LoadData.sprIconShop), _ => { }, isLeft: true).select(2);
            new TabStrip(frame.body, 0, 24 - H / 2, W - 30, 23, "kinds", _ => { }) { gap = 2 }.show(mText.nameTabChat, 1);

            // The list is 124 high and eight rows of 25 take 200, so it scrolls. Rows are 23 high,
            // which leaves 2 between them.
            ScrollList list = new(frame.body, 0, -2, W - 24, H - 76) { pitch = ROW, wRow = W - 32, hRow = ROW - 2 };
            // The rows carry no item; paint draws their content and gets its index from the
            // closure.
            list.showRows(names.Select((_, i) => new Row(i, null, row => paint(row, i), _ => { })), "");
            list.select(2);
            CheckBox.create(frame.body, 24 - W / 2, H / 2 - 23, mText.tietKiemPin, 0x57606F, () => true, () => { }, room: 70);
            TextButton.ok(frame.body, W / 2 - 110, H / 2 - 23, mText.CREATE_TEAM, close);
            TextButton.no(frame.body, W / 2 - 46, H / 2 - 23, mText.map, close);

            void paint(UIImage row, int i)
            {
                mTextLib name = Label.left(row, names[i], 26 - W / 2, 0, mUILib.TAHOMA_WHITE, Colors.textNameParty);
                // The level is placed after the name, whatever its length, and grows by 7 per row:
                // 12, 19, 26.
                Label.after(name, $"  {mText.level} {12 + 7 * i}", mUILib.TAHOMA_WHITE, 0xC6884E).setItalic(true);
                // The gauge rises by a quarter per row, so row 0 is empty and row 2 shows 50/100.
                new Gauge(row, W / 2 - 64, 0, Resources.Sprite("UI/bag/sprExp0"), Resources.Sprite("UI/bag/sprExp2")).set(25 * i, 100, $"{25 * i}/100");
            }
        }
    }

    class KitForge : PopupQor
    {
        /// <summary>
        /// Six cells of 33 and a margin of 30 make the window 228 wide; the stone grid below relies
        /// on the same six columns.
        /// </summary>
        const int CELL = 33, W = 6 * CELL + 30, H = 220;

        readonly ItemPicker picker;

        public KitForge()
        {
            ItemGame[] bag = Samples.Hero().listItemBag;
            WindowFrame frame = openWindow("forge", W, H, mText.khamNgoc, close, y: 10);
            // CELL / 2 is an integer division, so this is 16 + 15 - 110 = -79, the centre line of
            // the two upper cells.
            float top = CELL / 2 + 15 - H / 2;
            // pick is handed over before picker is assigned at the end of the constructor. That
            // works because it runs on a touch and not here.
            new ItemCell(frame.body, -CELL, top, CELL, pick).show(bag[2]);
            new ItemCell(frame.body, CELL, top, CELL, pick).show(bag[9]);
            ItemGrid stones = new(frame.body, 0, top + 2 * CELL + 5, 6 * CELL, 3 * CELL, 6, (_, _) => { }) { pitch = CELL, minCells = 18 };
            // Quantities repeat as 0, 9, 18 and the ids 0, 4 and 8 are locked, so the cells vary.
            // Eleven stones in a grid of at least 18 cells leave seven empty.
            stones.show([.. Enumerable.Range(0, 11).Select(id => Samples.Item(id, quantity: id % 3 * 9, isLock: id % 4 == 0))]);
            // Ticks belong to the cells, so they are set after show has filled the grid.
            stones[1].isTicked = stones[4].isTicked = true;
            TextButton.ok(frame.body, 0, H / 2 - 23, mText.BEGIN, close).setReady(false);
            CheckBox.create(frame.body, W / 2 - 24, H / 2 - 23, "VIP", 0x8C3313, () => false, () => { }, isCaptionLeft: true);
            picker = new ItemPicker(this, 6 * CELL, CELL, (_, _) => { });
        }

        public void pick()
        {
            // Empty places in the bag are null; for them the test yields null, which is not true,
            // so they drop out along with items that are not worn on the body.
            picker.open([.. Char.itMe().listItemBag.Where(item => item?.isTypeBody() == true)]);
            // Index 1 is the second candidate, so the hero's bag must hold at least two items worn
            // on the body.
            picker.grid.select(1);
        }
    }
}
