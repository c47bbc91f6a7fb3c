using Kessar.Engine;

namespace Kessar.Tests;

static partial class Scenes
{
    /// The builders of the interface toolkit.
    static readonly Scene[] toolkit =
    [
        new("toolkit-buttons", buttons) { Wordless = true },
        new("toolkit-texts", texts) { Wordless = true },
        new("toolkit-titles", titles),
    ];

    static void buttons()
    {
        UIImage frame = mUILib.CreateImageSliced(GameCanvas.objPopup, 0, 0, 260, 160, LoadData.sprBgCell);
        string[] captions = ["OK", "Đồng ý", "Yes", "ตกลง"];
        for (int i = 0; i < captions.Length; i++)
        {
            float x = i * 60 - 90;
            ImageClickButton ok = mUILib.createButtonSlided(frame, x, -40, 54, 22, LoadData.sprButOK, null);
            mUILib.createFont(ok.Object, captions[i], 0, -1, mUILib.TAHOMA_NO_BORDER, Colors.buttonOk, 1);
            ImageClickButton no = mUILib.createButtonSlided(frame, x, -10, 54, 22, LoadData.sprButNO, null);
            mUILib.createFont(no.Object, captions[i], 0, -1, mUILib.TAHOMA_NO_BORDER, Colors.buttonNo, 1);
        }
    }

    /// Every type of text, in its own colours.
    static void texts()
    {
        const int ROWS = 11;
        UIImage paper = mUILib.createImageColor(GameCanvas.objPopup, 0, 0, GameCanvas.w, GameCanvas.h, mUILib.getColor(0x9FB7A9));
        for (int type = 0; type < mUILib.SIZE_FONT.Length; type++)
            mUILib.createFont(paper, $"{type} Ấm", (type / ROWS - 2) * 82, (type % ROWS - (ROWS - 1) / 2f) * 23, type, 1);
    }

    static void titles()
    {
        UIImage frame = mUILib.CreateImageSliced(GameCanvas.objPopup, 0, 0, 300, 180, LoadData.sprBgCell);
        string[] captions = [mText.xinCho, mText.ZONE, mText.dangTai];
        for (int i = 0; i < captions.Length; i++) _ = new TitleBar(frame, i * 50 - 45, 120 + i * 30, 24, captions[i]);
    }
}
