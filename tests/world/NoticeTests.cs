namespace Kessar.Tests;

public class NoticeTests : MapTest
{
    static IEnumerable<string> Lines => InfoMeObj.infoWaitToShow.Select(line => line.s);

    [Theory]
    [InlineData("same|same", "same")]
    [InlineData("+ 5 gold|+ 7 gold|+ 19 gold|+ 2 gold", "+ 5 gold, 7 gold, 19 gold|+ 2 gold")]
    [InlineData("+ Ruby ring|+ Ruby|+ Ruby|+ Ruby stone", "+ Ruby ring, Ruby, Ruby stone")]
    [InlineData("+ Red sword|+ Red shirt|same", "+ Red sword, Red shirt|same")]
    [InlineData("You cannot sell that|You cannot sell this", "You cannot sell that|You cannot sell this")]
    [InlineData("Refined, you get Stone 5|Refined, you get Stone 6", "Refined, you get Stone 5, Stone 6")]
    [InlineData("Bạn nhận được 5 xu|Bạn nhận được 7 xu", "Bạn nhận được 5 xu, 7 xu")]
    [InlineData("Received 5 gold|Received 7 gold|Received 9 gold|Received 2 gold", "Received 5 gold, 7 gold, 9 gold|Received 2 gold")]
    [InlineData("Nhận được 5 xu|Nhận được 7 xu", "Nhận được 5 xu, 7 xu")]
    [InlineData("The race starts in 1 minute|The race starts in 2 seconds|The race starts in 1 second", "The race starts in 1 second")]
    [InlineData("3|2|Go!", "2|Go!")]
    [InlineData("Còn 10s|+ Ruby|Còn 9s|+ Sword", "Còn 9s|+ Ruby, Sword")]
    [InlineData("อีก10วินาที|อีก9วินาที", "อีก9วินาที")]
    [InlineData("You and 1234567890 are now friends.|You and 9876543210 are now friends.", "You and 1234567890 are now friends.|You and 9876543210 are now friends.")]
    [InlineData("The winner is Lan1|The winner is Lan2", "The winner is Lan1|The winner is Lan2")]
    [InlineData("Sold: Sword +5|Sold: Sword +8", "Sold: Sword +5|Sold: Sword +8")]
    [InlineData("5 points for Lan|3 points for Mai", "5 points for Lan|3 points for Mai")]
    public void Similar_notices_share_a_line(string added, string shown)
    {
        foreach (string s in added.Split('|')) InfoMeObj.addInfo(s.Replace("+ ", "You receive "));
        Assert.Equal(shown.Replace("+ ", "You receive ").Split('|'), Lines);
    }

    [Fact]
    public void A_notice_already_read_is_replaced_by_a_newer_number()
    {
        foreach (string s in new[] { "Wave 1", "Wave 2", "Wave 3" })
        {
            InfoMeObj.addInfo(s, 50);
            Ticks(100);
        }
        Assert.Equal(["Wave 3"], Lines);
    }

    [Fact]
    public void Text_added_to_an_expiring_line_prolongs_it()
    {
        const int FewTicks = 3, HoldTicks = 80;
        InfoMeObj.addInfo("You receive Ruby");
        int life = TicksUntilGone();

        InfoMeObj.addInfo("You receive Ruby");
        Ticks(life - FewTicks);
        InfoMeObj.addInfo("You receive Sword");
        Assert.Single(Lines);
        Assert.InRange(TicksUntilGone(), HoldTicks, life + HoldTicks);
    }

    [Fact]
    public void Text_added_under_an_open_question_is_shown()
    {
        InfoMeObj.addInfo("You receive Ruby");
        Ticks(60);
        GameCanvas.currentDlg = new YesNoDialog { center = new("", 0) };
        InfoMeObj.addInfo("You receive Sword");
        ItemTextInfo line = InfoMeObj.infoWaitToShow[0];
        Ticks(1);
        Assert.Equal(line.s, line.text.strText);
    }

    [Fact]
    public void Notices_without_room_on_the_screen_wait()
    {
        foreach (string s in new[] { "one", "two", "three", "four" }) InfoMeObj.addInfo(s);
        Ticks(1);
        Assert.Equal([true, true, true, false], InfoMeObj.infoWaitToShow.Select(line => line.rect != null));
        while (Lines.First() != "four") Ticks(1);
        Assert.InRange(TicksUntilGone(), 80, 2000);
    }

    static void Ticks(int count)
    {
        for (int i = 0; i < count; i++)
        {
            InfoMeObj.fixUpdate();
            InfoMeObj.update();
        }
    }

    static int TicksUntilGone()
    {
        int ticks = 0;
        for (; Lines.Any() && ticks < 2000; ticks++) Ticks(1);
        return ticks;
    }

    [Fact]
    public void Too_many_notices_drop_the_oldest()
    {
        for (char c = 'a'; c <= 'l'; c++) InfoMeObj.addInfo($"{c}");
        Assert.Equal((11, "b"), (Lines.Count(), Lines.First()));
    }

    [Fact]
    public void A_banner_fits_its_text_and_lets_touches_through()
    {
        InfoMeObj.addInfo(string.Concat(Enumerable.Repeat("a long story, ", 12)));
        InfoMeObj.fixUpdate();
        ItemTextInfo line = InfoMeObj.infoWaitToShow[0];
        Engine.Clip banner = line.rect.ScreenRect;
        Assert.InRange(banner.Width, line.text.w, 2 * (Engine.Screen.Width - banner.X - banner.Width / 2));
        Assert.Null(Engine.Pointers.Hit(new(banner.X + banner.Width / 2, Engine.Screen.Height - banner.Y - banner.Height / 2)));
    }

    [Fact]
    public void A_notice_is_removed_after_its_time()
    {
        InfoMeObj.addInfo("hello", 5);
        InfoMeObj.fixUpdate();
        ItemTextInfo line = InfoMeObj.infoWaitToShow[0];
        Engine.UIObject banner = line.rect;
        int still = 0, ticks = 0;
        while (InfoMeObj.infoWaitToShow.Count > 0 && ++ticks < 2000)
        {
            if (line.p1 == 2) still++;
            InfoMeObj.update();
        }
        Assert.Equal(21, still);
        Assert.True(banner.Destroyed);
    }
}
