using Kessar.Tests;

namespace Kessar.Texts.Tests;

// Captions of tabs, buttons and slots, and the room that they have in their windows.
public class CaptionTests : GameTest
{
    // Units that the rim of a button takes, both sides together.
    const int Rim = 4;

    // A long caption is written smaller; below this scale it would no longer look like its neighbours.
    const float Smallest = 0.8f;

    const int Button = mUILib.TAHOMA_NO_BORDER, Tab = mUILib.ROBOTO_TAB;

    static (string[] Captions, int Font, int Width)[] Places =>
    [
        ([.. mText.TAB_INVEN, .. mText.TAB_SHOP, .. mText.TAB_GIAN_HANG, .. mText.TAB_TEAM, .. mText.TAB_CLAN, .. mText.TAB_REWARD], Tab, SideTab),
        ([.. mText.TAB_TOP.Select(caption => caption.ToUpperInvariant())], Tab, SideTab),
        ([mText.cong, mText.congNhieu], Button, 52),
        ([mText.buy + " " + mText.level], Button, 55),
        ([mText.buy, mText.muaNhieu, mText.catXu, mText.rutXu, mText.layRa], Button, 60),
        ([mText.BEGIN, mText.YEN, mText.XU], Button, 60),
        ([mText.CREATE_TEAM, mText.OUT_TEAM, mText.dongY, mText.CREATE], Button, 60),
        ([mText.boSung, mText.nhanQua, mText.select, mText.lat10Lan, mText.CHANGE, mText.map], Button, 60),
        ([mText.moKhoa, mText.muaThem], mUILib.TAHOMA_BORDER_Red, 47),
        ([.. mText.ITEMNAME_NEW.SelectMany(lines => lines)], mUILib.TAHOMA_WHITE_SMALL, Slot),
    ];

    // A side tab has no rim: its caption may run from edge to edge.
    static int SideTab => (int)Engine.Resources.Sprite("UI/imgGame/sprtabshop0")!.Width / 4 + Rim;

    static int Slot => (int)Engine.Resources.Sprite("UI/bag/sprBgCellIcon2")!.Width / 4;

    [Theory]
    [InlineData(640, 480, 1.5f)]
    [InlineData(1280, 720, 2.5f)]
    [InlineData(1920, 1080, 4)]
    public void CaptionsFitInEveryLanguage(int width, int height, float zoomLevel)
    {
        zoom(width, height, zoomLevel);
        List<string> tooWide = [];
        for (mText.lang = mText.L_VN; mText.lang <= mText.L_TH; mText.lang++)
        {
            mText.loadLanguage();
            tooWide.AddRange(
                from place in Places
                from caption in place.Captions
                let units = mUILib.createFont(Engine.Stage.Canvas, caption, 0, 0, place.Font, 1).text.LinesRect.Width / zoomLevel
                where units * Smallest > place.Width - Rim
                select $"\"{caption}\" takes {units:0} of {place.Width - Rim} units");
        }
        Assert.True(tooWide.Count == 0, string.Join('\n', tooWide.Distinct()));
    }
}
