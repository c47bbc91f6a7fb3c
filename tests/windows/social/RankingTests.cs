/*
 * Feeds hand-written server messages to the client and compares the texts of the rows that appear,
 * and in some tests the bytes sent after a tap. Row gives all texts of a numbered row as one
 * string, or null if there is no such row, so one comparison covers both content and number of
 * rows. The messages repeat, change or break off, to show that a new table replaces the old one
 * without leftovers.
 */
using Kessar.Engine;

namespace Kessar.Tests;

// Rankings, the arena's lists and the community's links, from the server's bytes.
public class RankingTests : PeopleListTest
{
    /// <summary>
    /// The base constructor has run by now and may have sent messages, which would otherwise show
    /// up in the payloads that the tests compare.
    /// </summary>
    public RankingTests() => session.Sent.Clear();

    /// <summary>
    /// Goes through the children in order and drops empty texts, so an empty field leaves no double
    /// space in the expected strings.
    /// </summary>
    static string Texts(DisplayObject o) => o is UIText text ? text.Text : string.Join(' ', o.Children.Select(Texts).Where(each => each != ""));

    static string Row(int index) => Stage.Find("row " + index) is { } row ? Texts(row) : null;

    void TapRow(int index)
    {
        // A row that has just arrived gets a frame before it is tapped.
        frames();
        tap((UIObject)Stage.Find("row " + index));
    }

    [Fact]
    public void A_tab_requests_its_table_which_replaces_the_old_one()
    {
        // The amount is hexadecimal: F4240 is 1,000,000, shown with dots between the thousands.
        receive("35 02 00 01 'Rich' 'Lan' 00000000000F4240");
        Assert.Equal("Lan 1.000.000", Row(0));
        frames();

        tap((UIObject)Stage.Find("TopPopup").Find("tab 1"));
        receive("35 02 01 04 'Other' 'A' 0009 '' 'B' 0008 '' 'C' 0007 '' '<b>D' 0006 'Sword'");
        // Comes after the requested table, yet the rows checked below must still be those of the
        // ranking.
        receive("35 03 01 02 01 'Cup' 'Oaks' 00000064 FF 'Lan'");

        Assert.Equal("B301", session.Payloads);
        // The row at index 3 begins with its place, 4, while the first has no place among its
        // texts. The tag in the last name must appear as plain characters.
        Assert.Equal(("A Lv:  9", $"4 {PlainText.Of("<b>D")} Lv:  6 Sword"), (Row(0), Row(3)));
        Assert.NotNull(shown("Top cao thủ"));
    }

    [Fact]
    public void A_ranking_with_another_title_replaces_the_open_one()
    {
        receive("35 02 00 01 'Rich' 'Lan' 00000000000F4240");
        receive("35 02 00 01 'Generous' 'Mai' 0000000000000005");
        frames();
        Assert.Equal((null, "Mai 5"), (shown("Rich"), Row(0)));
        Assert.NotNull(shown("Generous"));
    }

    [Fact]
    public void Visible_rows_keep_their_place_when_the_table_is_updated()
    {
        const string Names = "ABCDEFGHIJKLMNOP";
        receive(table(Names));
        // Scrolls away from the top, so that there are rows above G whose number can change.
        Stage.Find("TopPopup").Find("rect").Get<ScrollRectClick>().Offset = new(0, 200 * GameMidlet.zoomLevel);
        // G has index 6 at first, then 7 behind the added X, then 3 when A, B and C are missing.
        // Its place on the screen must stay the same each time, so the scroll offset has to
        // follow.
        foreach (string names in new[] { "X" + Names, Names[3..] })
        {
            System.Numerics.Vector2 place = RowOf("G").WorldPosition;
            receive(table(names));
            Assert.Equal(place, RowOf("G").WorldPosition);
        }

        static string table(string names) => $"35 02 00 {names.Length:X2} 'Rich'" + string.Concat(names.Select(name => $" '{name}' 0000000000000005"));
    }

    [Theory]
    [InlineData("04", null)]
    [InlineData("01", "C c VS A a")]
    public void A_stage_shows_half_as_many_pairings_as_it_has_teams(string teams, string third)
    {
        // With four teams there are two rows: the first entry meets the third, and B stands alone
        // as no fourth entry was sent. With 01 there is a third row, C against A.
        receive($"35 03 00 {teams} 03 'Cup' 'A' 00000000 02 'a' 'B' 00000000 03 'b' 'C' 00000000 00 'c'");

        Assert.Equal(("A a VS C c", "B b", third), (Row(0), Row(1), Row(2)));
    }

    [Fact]
    public void A_new_list_of_matches_replaces_the_old_and_may_be_cut_off()
    {
        receive("64 01 07 'Lan' 'Kim'");
        // Announces three matches but ends after one name of the second, so only the first becomes
        // a row. Tapping it must send the new match's number, 09, and not the 07 of the old list.
        receive("64 03 09 'An' 'Bo' 0A 'Cut'");

        TapRow(0);

        Assert.Equal(("An vs Bo", null, "09"), (Row(0), Row(1), session.Payloads));
        strike(Key.Escape);
        Assert.True(Stage.Find("ListPopup") == null);
        // Closing the list must also release the keys, or the player could not move on.
        Assert.False(MapScr.isShowList || MapScr.gI().isLockKey);
    }

    [Theory]
    [InlineData("01", "có thể thách đấu", true)]
    [InlineData("01", "can be challenged", true)]
    [InlineData("01", "busy", false)]
    [InlineData("00", "có thể thách đấu", false)]
    public void Only_an_open_place_of_a_ladder_for_challenges_has_a_menu(string type, string status, bool hasMenu)
    {
        // Rank 12 is drawn as one image for each digit, which the last check reads as "1 2".
        receive($"79 {type} 'Ladder' 01" + Rung("Lan", 12, status));

        TapRow(0);

        Assert.Equal(hasMenu, GameCanvas.menu != null);
        Assert.Equal("1 2", string.Join(' ', Stage.Find("rank").Children.Select(digit => ((UIImage)digit).Sprite.Name)));
    }

    [Theory]
    [InlineData("00")]
    [InlineData("09")]
    [InlineData("63")]
    [InlineData("FF")]
    public void The_champion_may_be_of_any_class(string nClass)
    {
        // The rank -5 is written as FFFFFFFB. Its row shows the time "1:00" from the message
        // instead of a number.
        receive("79 00 'Ladder' 02" + Rung("Lan", 1, "", nClass) + Rung("Kim", -5, ""));

        Assert.Equal(("1 Lan", "1:00 Kim"), (Row(0), Row(1)));
    }

    [Fact]
    public void Joining_sends_the_rows_index_and_opens_its_link()
    {
        CongDongPopup.gI().init();
        // The list arrives again while the window is open.
        for (int i = 0; i < 2; i++) receive("E4 97 02 05 'Empty' 00 07 'Forum' 01 01 0000 0000000000000064 00 'https://example.org/' FFFF 00");
        frames();
        session.Sent.Clear();

        // The rows are named after the entries' numbers, 5 and 7, not after their positions. Only
        // the second entry may send something and open a page, and its message holds the position
        // 1 rather than the number 7.
        foreach (string row in (string[])["link 5", "link 7"]) tap((UIObject)Stage.Find(row).Children[^1]);

        Assert.Equal(("970101", "https://example.org/"), (session.Payloads, pages.Single().ToString()));
    }
}
