using Kessar.Engine;

namespace Kessar;

public partial class ServerSelectScr
{
    /// A list that drops out of a corner of the screen: a header with the value in force, and the choices behind it.
    class Picker
    {
        const int H = 32, ROW = 24, ROWS = 4, GOLD = 0xCDB356;

        readonly int w, hList, xSide, ySide, margin, yMargin;
        readonly UIObject rectBg, rectSelect;
        readonly mTextLib label, value;
        UIObject arrow;

        public readonly UIObject rectChon;
        public bool isOpen;

        /// The sides are -1 for left and top, 1 for right and bottom.
        public Picker(DisplayObject parent, int w, int xSide, int ySide, int margin, int yMargin, string label, string value, string[] rows, Func<int, IActionQor> choose)
        {
            (this.w, this.xSide, this.ySide, this.margin, this.yMargin) = (w, xSide, ySide, margin, yMargin);
            hList = Math.Min(rows.Length, ROWS) * ROW;
            UIImage panel = mUILib.CreateImageSliced(parent, 0, 0, w, H, LoadData.sprBgPannel);
            panel.Color = Color.White.WithAlpha(0.7f);
            rectBg = panel;
            rectChon = mUILib.CreatePanel(rectBg, 0, 0, w, H, "chon");
            this.label = mUILib.createFont(rectChon, label, 0, 0, mUILib.TAHOMA_WHITE, 1);
            this.value = mUILib.createFont(rectChon, value, 0, 0, mUILib.TAHOMA_WHITE, GOLD, 1);
            setText(label, value);

            rectSelect = mUILib.CreatePanel(rectBg, 0, 0, w, hList, "select");
            ScrollView scroll = mUILib.createPannelScroll(rectSelect, 0, 0, w, hList, "list", true);
            int h = rows.Length * ROW;
            UIObject content = mUILib.CreatePanel(scroll.Object, 0, (h - hList) / 2f, w, h, "content");
            scroll.Content = content;
            for (int i = 0; i < rows.Length; i++)
            {
                UIImage row = mUILib.createButton(content, 0, ROW * i - h / 2 + ROW / 2, w, ROW, null, choose(i));
                mUILib.createFont(row, rows[i], 0, 0, mUILib.TAHOMA_WHITE, GOLD, 1).setLeft(20 - w / 2, 1);
            }
            mUILib.createImageColor(rectSelect, 0, -hList / 2, w - 10, 1, mUILib.getColor(0x9A8556));
            open(false);
        }

        public void setText(string label, string value)
        {
            this.label.setText(label);
            this.value.setText(value);
            float x = this.label.width / 2 - w / 2 + 20;
            this.label.setPosition(x, -2 - this.label.height / 2);
            this.value.setPosition(x, this.value.height / 2);
        }

        public void toggle() => open(!isOpen);

        /// The edge at the screen's corner stays in its place.
        void open(bool isOpen)
        {
            this.isOpen = isOpen;
            int h = isOpen ? H + hList : H;
            mUILib.setSizeRect(rectBg, w, h);
            mUILib.setPosition(rectBg, xSide * (GameCanvas.w / 2 - margin - w / 2), ySide * (GameCanvas.h / 2 - yMargin - h / 2));
            mUILib.setPosition(rectChon, 0, (H - h) / 2);
            mUILib.setPosition(rectSelect, 0, (h - hList) / 2);
            rectSelect.Active = isOpen;
            if (arrow != null) arrow.Rotation = isOpen ? 90 : -90;
        }

        /// A release anywhere on the panel opens or closes it.
        public void makeTouchable(IActionQor action)
        {
            arrow = mUILib.CreateImage(rectChon, w / 2 - 15, 0, Resources.Sprite("UI/imgGame/sprArr"));
            arrow.Rotation = -90;
            rectBg.Touchable = true;
            rectBg.Add<ImageClickButton>().actionUp = action;
        }

        public void close() => rectBg.Destroy();
    }
}
