namespace Kessar.Tests;

public class BannerTests : ShellTest
{
    public BannerTests() => emptyScreen();

    [Fact]
    public void The_banner_lasts_three_ticks_for_each_of_its_delay()
    {
        GameCanvas.gameTick = 0;
        InfoDialog.show("town", "zone", 30);
        frames(89);
        Assert.True(place(shown("town")).Y < 0 && place(shown("zone")).Y > 0);
        frames();
        Assert.Null(shown("town"));
    }

    [Fact]
    public void A_wait_stays_locked_under_a_new_title_and_shows_its_seconds()
    {
        InfoDialog.showWait("digging");
        MapScr.timeWaitAction = 5;
        InfoDialog.show("town", "zone", 30);
        frames();
        MapScr.timeWaitAction = 0;
        frames();
        Assert.True(InfoDialog.isLock);
        Assert.NotNull(shown("5"));
        Assert.Null(shown("zone"));
    }

    [Fact]
    public void Notices_follow_each_other_without_repeats_and_the_oldest_give_way()
    {
        foreach (string notice in "lost a b b c d e f g h i j".Split(' ')) PopupTopInfo.addInfo(notice, 1, -1);
        ItemTextInfo last = null;
        for (int i = 0; i < 2000; i++)
        {
            frames();
            if (PopupTopInfo.info != last && (last = PopupTopInfo.info) != null) log.Add(last.s);
        }
        Assert.Equal("abcdefghij", string.Concat(log));
        Assert.Equal(0, PopupTopInfo.hTop);
        Assert.False(PopupTopInfo.objBg.Active);
    }

    [Theory]
    [InlineData("word", -1, 70)]
    [InlineData("four words in all", 2, 300)]
    public void A_notice_is_held_by_its_words_and_repeats(string notice, int repeats, int ticks)
    {
        PopupTopInfo.addInfo(notice, 1, repeats);
        do frames();
        while (PopupTopInfo.pos.X - PopupTopInfo.posTo.X >= 10);
        frames(ticks - 2);
        Assert.NotNull(shown(notice));
        frames();
        Assert.Null(shown(notice));
    }

    [Fact]
    public void Only_the_last_request_is_accepted_and_only_once()
    {
        TopRequestDialog.gI().show("first", command("first"));
        TopRequestDialog.gI().show("second", command("second"));
        frames(17);
        press(mText.dongY);
        TopRequestDialog.gI().clickButton(1);
        frames(17);
        Assert.Equal(["second"], log);
        Assert.Null(GameCanvas.topRequestDialog);
    }

    [Fact]
    public void A_request_left_alone_goes_away()
    {
        TopRequestDialog.gI().show("request", command("accepted"));
        frames(500);
        Assert.Equal(TopRequestDialog.gI().yMax, place(TopRequestDialog.gI().obj).Y);
        frames(17);
        Assert.Null(shown("request"));
        Assert.Empty(log);
    }
}
