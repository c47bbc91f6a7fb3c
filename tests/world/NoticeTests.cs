namespace Kessar.Tests;

public class NoticeTests : MapTest
{
    static IEnumerable<string> Lines => InfoMeObj.infoWaitToShow.Select(line => line.s);

    [Theory]
    [InlineData("same|same", "same")]
    [InlineData("Received 5 gold|Received 7 gold|Received 9 gold|Received 2 gold", "Received 5 gold, 7 gold, 9 gold|Received 2 gold")]
    [InlineData("Received sword|Received shirt", "Received sword, shirt")]
    [InlineData("คุณได้รับ ยาแดงเล็ก|คุณได้รับ ยาน้ำเงินเล็ก", "คุณได้รับ ยาแดงเล็ก, ยาน้ำเงินเล็ก")]
    [InlineData("short 1|short 2", "short 1|short 2")]
    [InlineData("Trục luyện thành công 1|Trục luyện thành công 2", "Trục luyện thành công 1|Trục luyện thành công 2")]
    public void Similar_notices_share_a_line(string added, string shown)
    {
        foreach (string s in added.Split('|')) InfoMeObj.addInfo(s);
        Assert.Equal(shown.Split('|'), Lines);
    }

    [Fact]
    public void The_oldest_of_too_many_goes()
    {
        for (char c = 'a'; c <= 'l'; c++) InfoMeObj.addInfo($"{c}");
        Assert.Equal((11, "b"), (Lines.Count(), Lines.First()));
    }

    [Fact]
    public void A_banner_holds_its_text_on_the_screen_and_lets_touches_through()
    {
        InfoMeObj.addInfo(string.Concat(Enumerable.Repeat("a long story, ", 12)));
        InfoMeObj.fixUpdate();
        ItemTextInfo line = InfoMeObj.infoWaitToShow[0];
        Engine.Clip banner = line.rect.ScreenRect;
        Assert.InRange(banner.Width, line.text.w, 2 * (Engine.Screen.Width - banner.X - banner.Width / 2));
        Assert.Null(Engine.Pointers.Hit(new(banner.X + banner.Width / 2, Engine.Screen.Height - banner.Y - banner.Height / 2)));
    }

    [Fact]
    public void A_line_comes_stays_and_goes()
    {
        InfoMeObj.addInfo("hello", 5);
        InfoMeObj.fixUpdate();
        ItemTextInfo line = InfoMeObj.infoWaitToShow[0];
        Engine.UIObject banner = line.rect;
        int held = 0, ticks = 0;
        while (InfoMeObj.infoWaitToShow.Count > 0 && ++ticks < 2000)
        {
            if (line.p1 == 2) held++;
            InfoMeObj.update();
        }
        Assert.Equal(21, held);
        Assert.True(banner.Destroyed);
    }
}
