/*
 * Checks how notices given to InfoMeObj.addInfo are merged, shown, held back and dropped. The
 * tests read the shared list infoWaitToShow, through Lines or directly, and count on it being
 * empty when they begin. Time passes only when a test calls fixUpdate and update, mostly in that
 * order through Ticks. TicksUntilGone measures a lifetime by running the list empty, so a notice
 * needed afterwards has to be added again.
 */
namespace Kessar.Tests;

public class NoticeTests : MapTest
{
    static IEnumerable<string> Lines => InfoMeObj.infoWaitToShow.Select(line => line.s);

    public NoticeTests() => mText.loadLanguage();

    /// <summary>
    /// The rows mark the limits of merging. Three texts fill a line, so the fourth, 2 gold, starts
    /// a new one; the second Ruby adds nothing, as it is already listed; a common beginning as
    /// short as "short " keeps notices apart.
    /// </summary>
    [Theory]
    [InlineData("same|same", "same")]
    [InlineData("+ 5 gold|+ 7 gold|+ 19 gold|+ 2 gold", "+ 5 gold, 7 gold, 19 gold|+ 2 gold")]
    [InlineData("+ Ruby ring|+ Ruby|+ Ruby|+ Ruby stone", "+ Ruby ring, Ruby, Ruby stone")]
    [InlineData("+ Red sword|+ Red shirt|same", "+ Red sword, Red shirt|same")]
    [InlineData("Received 5 gold|Received 7 gold|Received 9 gold|Received 2 gold", "Received 5 gold, 7 gold, 9 gold|Received 2 gold")]
    [InlineData("Bạn nhận được 5 xu|Bạn nhận được 7 xu", "Bạn nhận được 5 xu, 7 xu")]
    [InlineData("The winner is Lan1|The winner is Lan2", "The winner is Lan1, Lan2")]
    [InlineData("short 1|short 2", "short 1|short 2")]
    [InlineData("Trục luyện thành công 1|Trục luyện thành công 2", "Trục luyện thành công 1|Trục luyện thành công 2")]
    public void Similar_notices_share_a_line(string added, string shown)
    {
        foreach (string s in added.Split('|')) InfoMeObj.addInfo(s.Replace("+", mText.RECEIVE));
        Assert.Equal(shown.Replace("+", mText.RECEIVE).Split('|'), Lines);
    }

    [Fact]
    public void Text_added_to_an_expiring_line_prolongs_it()
    {
        const int FewTicks = 3, HoldTicks = 80;
        InfoMeObj.addInfo("You receive Ruby");
        int life = TicksUntilGone();

        // The measurement above used up the first notice. This one has 3 ticks left when Sword
        // joins it, and must then last at least 80 more.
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
        // One tick has to bring the drawn text up to date although the question stays open.
        Ticks(1);
        Assert.Equal(line.s, line.text.strText);
    }

    [Fact]
    public void Notices_wait_until_a_question_is_answered()
    {
        GameCanvas.currentDlg = new YesNoDialog { center = new("", 0) };
        foreach (string s in new[] { "one", "two", "three", "four" }) InfoMeObj.addInfo(s);
        Ticks(1000);
        GameCanvas.currentDlg = null;
        Ticks(80);
        Assert.Equal(4, Lines.Count());
        Assert.InRange(TicksUntilGone(), 1, 80);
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
        // The limit turns a line that stays forever into a result of 2000, which fails the range
        // checks instead of hanging the run.
        for (; Lines.Any() && ticks < 2000; ticks++) Ticks(1);
        return ticks;
    }

    [Fact]
    public void Too_many_notices_drop_the_oldest()
    {
        // From a to l there are twelve notices, one more than the list keeps, so only a is lost.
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
        // The upper bound is twice the distance from the banner's centre to the right edge of the
        // screen, so a banner that passes this edge fails.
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
            // Counts the updates that begin with p1 at 2; a notice added with 5 has exactly 21 of
            // them.
            if (line.p1 == 2) still++;
            InfoMeObj.update();
        }
        Assert.Equal(21, still);
        Assert.True(banner.Destroyed);
    }
}
