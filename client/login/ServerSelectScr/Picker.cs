using Kessar.Engine;

namespace Kessar;

public partial class ServerSelectScr
{
    /// <summary>A list that drops out of a corner of the screen: a header with the current value, and the choices behind it.</summary>
    class Picker
    {
        const int H = 32, ROW = 24, ROWS = 4, MARGIN = 5, GOLD = 0xCDB356;

        readonly int w, hList, xSide, ySide, yMargin;
        readonly UIImage rectBg;
        readonly UIObject rectSelect;
        UIObject arrow;

        public readonly UIObject rectChon;
        public bool isOpen;

        /// <summary>The sides are -1 for left and top, 1 for right and bottom.</summary>
        public Picker(DisplayObject parent, int w, int xSide, int ySide, int yMargin,
            string label, string value, string[] rows, Func<int, IActionQor> choose)
        {
            (this.w, this.xSide, this.ySide, this.yMargin) = (w, xSide, ySide, yMargin);
            hList = Math.Min(rows.Length, ROWS) * ROW;
            rectBg = mUILib.CreateImageSliced(parent, 0, 0, w, H, LoadData.sprBgPannel);
            rectChon = mUILib.CreatePanel(rectBg, 0, 0, w, H, "chon");
            createHeader(label, value);
            rectSelect = mUILib.CreatePanel(rectBg, 0, 0, w, hList, "select");
            createRows(rows, choose);
            rectBg.Add<Surface>();
            open(false);
        }

        // The value is centred below the label, as far as the panel's edge allows.
        void createHeader(string label, string value)
        {
            mTextLib above = mUILib.createFont(rectChon, label, 0, 0, mUILib.TAHOMA_WHITE, 1);
            mTextLib below = mUILib.createFont(rectChon, value, 0, 0, mUILib.TAHOMA_WHITE, GOLD, 1);
            below.fit(above.width + 30);
            float x = above.width / 2 - w / 2 + 20;
            above.setPosition(x, -2 - above.height / 2);
            below.setPosition(x, below.height / 2);
        }

        void createRows(string[] rows, Func<int, IActionQor> choose)
        {
            ScrollView scroll = mUILib.createPannelScroll(rectSelect, 0, 0, w, hList, "list", true);
            int h = rows.Length * ROW;
            UIObject content = mUILib.CreatePanel(scroll.Object, 0, (h - hList) / 2f, w, h, "content");
            scroll.Content = content;
            for (int i = 0; i < rows.Length; i++)
            {
                UIImage row = mUILib.createButton(content, 0, ROW * i - h / 2 + ROW / 2, w, ROW, null, choose(i));
                mTextLib text = mUILib.createFont(row, rows[i], 0, 0, mUILib.TAHOMA_WHITE, GOLD, 1);
                text.fit(w - 25);
                text.setLeft(20 - w / 2, 1);
                row.Get<ImageClickButton>().text = text.text;
            }
            mUILib.createImageColor(rectSelect, 0, -hList / 2, w - 10, 1, mUILib.getColor(0x9A8556));
        }

        public void toggle() => open(!isOpen);

        // The edge at the screen's corner stays in its place. The open panel is opaque.
        void open(bool isOpen)
        {
            this.isOpen = isOpen;
            int h = isOpen ? H + hList : H;
            mUILib.setSizeRect(rectBg, w, h);
            mUILib.setPosition(rectBg, xSide * (GameCanvas.w / 2 - MARGIN - w / 2), ySide * (GameCanvas.h / 2 - yMargin - h / 2));
            mUILib.setPosition(rectChon, 0, (H - h) / 2);
            mUILib.setPosition(rectSelect, 0, (h - hList) / 2);
            rectSelect.Active = isOpen;
            rectBg.Color = Color.White.WithAlpha(isOpen ? 1 : 0.7f);
            if (arrow != null) arrow.Rotation = 90 * (isOpen ? -ySide : ySide);
            // The rows may now be under the mouse.
            rectBg.Get<Surface>().appear();
        }

        /// <summary>A click anywhere on the panel opens or closes it.</summary>
        public void makeTouchable(IActionQor action)
        {
            arrow = mUILib.CreateImage(rectChon, w / 2 - 15, 0, Resources.Sprite("UI/imgGame/sprArr"));
            arrow.Rotation = 90 * ySide;
            rectBg.Touchable = true;
            rectBg.Add<ImageClickButton>().actionUp = action;
        }

        public void close() => rectBg.Destroy();
    }
}
