/*
 * Tests what appears over the game for a while: the banner of InfoDialog, the strip of notices at
 * the top and the dialog for requests. Time passes only through frames, so durations are exact
 * numbers of ticks. Messages come either from direct calls or as bytes through Wire.Receive. Tests
 * of the strip watch PopupTopInfo.info, which is null while nothing is shown, and showAll plays
 * the waiting notices and returns them in order.
 */
using Kessar.Engine;

namespace Kessar.Tests;

public class BannerTests : ShellTest
{
    /// <summary>
    /// Runs before each test, since the test framework makes a new instance for each.
    /// </summary>
    public BannerTests() => emptyScreen();

    /// <summary>
    /// A delay of 30 gives 90 ticks: the texts are still there after 89, on their way out above and
    /// below, and gone with the next.
    /// </summary>
    [Fact]
    public void The_banner_lasts_three_ticks_for_each_unit_of_delay()
    {
        GameCanvas.gameTick = 0;
        InfoDialog.show("town", "zone", 30);
        frames(89);
        Assert.True(place(shown("town")).Y < 0 && place(shown("zone")).Y > 0);
        frames();
        Assert.Null(shown("town"));
    }

    /// <summary>
    /// The wait began first, so the later banner changes its title but not its second line, which
    /// goes on counting from the 05 in the message.
    /// </summary>
    [Fact]
    public void A_wait_keeps_its_lock_and_countdown_under_a_new_title()
    {
        Wire.Receive("E2 B6 'digging' 05 0000");
        InfoDialog.show("town", "zone", 30);
        frames();
        MapScr.timeWaitAction = 0;
        frames();
        Assert.True(InfoDialog.isLock);
        Assert.NotNull(shown("5"));
        Assert.Null(shown("zone"));
    }

    /// <summary>
    /// The same message locks the keys or not depending on its last number: with 0000 the lock ends
    /// together with the banner, with 015B it is gone at once.
    /// </summary>
    [Fact]
    public void A_wait_after_an_NPCs_entry_locks_keys_only_with_its_banner()
    {
        MapScr.startWait();
        Wire.Receive("E2 B6 'digging' 3C 0000");
        Assert.True(MapScr.locksKeys);
        frames(303);
        Assert.False(MapScr.locksKeys);

        // This kind has no banner.
        MapScr.startWait();
        Wire.Receive("E2 B6 'digging' 3C 015B");
        Assert.False(MapScr.locksKeys);
    }

    /// <summary>
    /// Returns the notices in the order in which they appear within 2000 frames, including one that
    /// is already on show.
    /// </summary>
    string[] showAll()
    {
        List<string> told = [];
        ItemTextInfo last = null;
        for (int i = 0; i < 2000; i++)
        {
            frames();
            // The last notice is remembered even when it is null. One that stays is therefore
            // counted once, and one that comes back after a gap is counted again.
            if (PopupTopInfo.info != last && (last = PopupTopInfo.info) != null) told.Add(last.s);
        }
        return [.. told];
    }

    [Fact]
    public void Notices_are_shown_once_each_and_the_oldest_are_dropped()
    {
        // Twelve notices are added. The second b is a duplicate of one that waits, which leaves
        // eleven, and room for ten pushes out "lost".
        foreach (string notice in "lost a b b c d e f g h i j".Split(' ')) PopupTopInfo.addInfo(notice, 1, -1);
        Assert.Equal("abcdefghij", string.Concat(showAll()));
        Assert.Equal(0, PopupTopInfo.hTop);
        Assert.False(PopupTopInfo.objBg.Active);
    }

    [Theory]
    [InlineData("word", -1, 70)]
    [InlineData("four words in all", 2, 300)]
    public void A_notice_is_shown_longer_for_more_words_and_repeats(string notice, int repeats, int ticks)
    {
        PopupTopInfo.addInfo(notice, 1, repeats);
        // The time counts from when the notice has nearly reached its place, so the slide in,
        // which depends on widths, is not part of it.
        do frames();
        while (PopupTopInfo.pos.X - PopupTopInfo.posTo.X >= 10);
        frames(ticks - 2);
        Assert.NotNull(shown(notice));
        frames();
        Assert.Null(shown(notice));
    }

    [Fact]
    public void A_notice_in_Thai_stays_as_long_as_one_with_spaces()
    {
        // Thai is written without spaces, so counting words by spaces would make this sentence a
        // single word and take it away too soon.
        Assert.InRange(ticksOf("เซิร์ฟเวอร์จะปิดปรับปรุงในอีกห้านาที"), 120, 2 * ticksOf("The server closes in five minutes"));

        // Looks at the strip only after a frame, since a new notice is not on show before that.
        // Returning when the strip is empty also lets the next measurement start fresh.
        int ticksOf(string notice)
        {
            PopupTopInfo.addInfo(notice, 1, -1);
            int ticks = 0;
            do
            {
                frames();
                ticks++;
            }
            while (PopupTopInfo.info != null);
            return ticks;
        }
    }

    /// <summary>
    /// Sixty repeats would last far beyond these frames, so only the second notice can have ended
    /// the first. The empty strip at the end shows that the first does not come back.
    /// </summary>
    [Fact]
    public void A_repeated_notice_ends_when_another_one_waits()
    {
        PopupTopInfo.addInfo("Welcome", 1, 60);
        frames(500);
        Assert.Equal("Welcome", PopupTopInfo.info.s);
        PopupTopInfo.addInfo("The market is open", 1, -1);
        frames(100);
        Assert.Equal("The market is open", PopupTopInfo.info.s);
        frames(200);
        Assert.Null(PopupTopInfo.info);
    }

    [Fact]
    public void A_long_notice_scrolls_to_its_end_each_time()
    {
        PopupTopInfo.addInfo(string.Join(' ', Enumerable.Repeat("maintenance", 30)), 1, 1);
        // The notice must be on show before the loop, which ends as soon as there is none.
        frames();
        int shownWhole = 0;
        for (bool wasWhole = false; PopupTopInfo.info != null; frames())
        {
            Clip lines = PopupTopInfo.text.text.LinesRect;
            bool isWhole = lines.X + lines.Width <= Engine.Screen.Width;
            // Counts only the change from cut off to whole, not each frame in which the end is
            // visible. One repeat means two passes.
            if (isWhole && !wasWhole) shownWhole++;
            wasWhole = isWhole;
        }
        Assert.Equal(2, shownWhole);
    }

    [Fact]
    public void Chat_lines_wait_for_the_notices_of_the_server()
    {
        // The first line is on show when the notice arrives and may finish. The notice then passes
        // the two lines that still wait.
        foreach (string line in new[] { "one", "two", "three" }) Wire.Receive($"EB 'Lan' '{line}'");
        frames();
        PopupTopInfo.addInfo("restart", 1, -1);
        Assert.Equal(["Lan: one", "restart", "Lan: two", "Lan: three"], showAll());
    }

    [Fact]
    public void Chat_lines_wait_for_the_repeats_of_a_notice()
    {
        PopupTopInfo.addInfo("restart", 1, 3);
        frames();
        Wire.Receive("EB 'Lan' 'hello'");
        frames(100);
        // The same notice again while it is on show prolongs it and adds no second entry, so the
        // chat line still follows directly.
        PopupTopInfo.addInfo("restart", 1, 3);
        frames(180);
        Assert.Equal("restart", PopupTopInfo.info?.s);
        Assert.Equal(["restart", "Lan: hello"], showAll());
    }

    [Fact]
    public void Blank_and_endless_lines_do_not_block_the_strip()
    {
        // A line of nothing but spaces is not queued at all, and the next one has its run of
        // spaces reduced to one.
        Wire.Receive($"EB 'Lan' '{new string(' ', 300)}'");
        Assert.Empty(PopupTopInfo.infoWaitToShow);
        Wire.Receive($"EB 'Lan' 'a{new string(' ', 300)}b'");
        Wire.Receive($"EB 'Lan' '{string.Concat(Enumerable.Repeat("a ", 5000))}'");
        Assert.Equal("Lan: a b", PopupTopInfo.infoWaitToShow[0].s);

        // Both remaining lines together must be gone by then, although one of them has 5000 words.
        const int MostTicks = 1500;
        frames(MostTicks);
        Assert.Null(PopupTopInfo.info);
    }

    [Fact]
    public void Only_the_last_request_is_accepted_and_only_once()
    {
        TopRequestDialog.gI().show("first", command("first"));
        TopRequestDialog.gI().show("second", command("second"));
        frames(17);
        // The click after the press finds the dialog still on its way out. The single entry in the
        // log proves that it does not run the command again.
        press(mText.dongY);
        TopRequestDialog.gI().clickButton(1);
        frames(17);
        Assert.Equal(["second"], log);
        Assert.Null(GameCanvas.topRequestDialog);
    }

    [Fact]
    public void An_unanswered_request_disappears()
    {
        TopRequestDialog.gI().show("request", command("accepted"));
        // After 500 frames the dialog is still fully in place; it leaves within the next 17 and
        // runs no command.
        frames(500);
        Assert.Equal(TopRequestDialog.gI().yMax, place(TopRequestDialog.gI().obj).Y);
        frames(17);
        Assert.Null(shown("request"));
        Assert.Empty(log);
    }
}
