/*
 * Checks the exploration book's window without a server that answers: Open puts made-up entries
 * into the game data, feeds in a progress message and opens a tab. The tests then read the page,
 * or press buttons and compare the bytes that the session recorded.
 */
using Kessar.Engine;

namespace Kessar.Tests;

// The exploration book with entries made for each case.
public class BookTests : PlayingTest
{
    const short Potion = 1, Tiger = 6, Hero = 3, Id = 8;
    const sbyte Monsters = BookExploreTemplate.T_MONSTER, Beasts = BookExploreTemplate.T_LINHTHU, Badges = BookExploreTemplate.T_HUY_HIEU;

    static BookPopup Book => BookPopup.gI();

    public BookTests() => until(() => !GameCanvas.isLoading, "the map");

    /// <summary>
    /// The needed counts are 10, 0 and 30 for the three levels. The zero gives a level that needs
    /// no count and shows as "0/0".
    /// </summary>
    static BookExploreTemplate Entry(int id, sbyte type) => new()
    {
        id = (short)id, type = type, idItem = type switch { Beasts => Tiger, Badges => Hero, _ => 0 }, icon = -1,
        unlock = [10, 0, 30], itemUnlock = [Potion, Potion, Potion], typeMoney = [0, 1, 2], moneyUnlock = [100, 200, 300], opts = [[], [], []],
    };

    // The progress is level, highest unlocked level and count, as the server writes them.
    void Open(sbyte tab, string progress, int entries = 2)
    {
        // Ids run upwards from 8, so two entries are 8 and 9, and the progress below belongs to
        // the first.
        ManagerDataGame.bookExploreTemplates = [.. Enumerable.Range(Id, entries).Select(id => Entry(id, tab))];
        // The four digits after 36 are the number of entries with progress. Null sends none,
        // otherwise one follows, with id 8.
        receive(progress == null ? "E1 36 0000" : "E1 36 0001 0008" + progress);
        Book.init();
        Book.clickBut(tab);
        frames();
        // Drops what opening the window has sent, so Payloads holds only the requests of the test
        // itself.
        session.Sent.Clear();
    }

    /// <summary>
    /// Lists the visible buttons from left to right, whatever their order among the children.
    /// </summary>
    static string Buttons => string.Join(", ", Book.objTabInfo.Children
        .Where(child => child.Active && child.Get<ImageClickButton>() != null).OrderBy(child => child.Position.X).Select(button => ((UIText)button.Children[0]).Text));

    /// <summary>
    /// "01 00 0000" is level 1 with only level 0 unlocked, so the page shows the second need, 0,
    /// and offers "Mở khoá 2". "03 02 0000" is past the last of three levels, so it shows 30/30,
    /// full, with nothing left to do. A badge can be worn from level 1 on.
    /// </summary>
    [Theory]
    [InlineData(Monsters, null, "0/10", 0, "Mở khoá 1")]
    [InlineData(Monsters, "00 00 0004", "4/10", 0.4f, "")]
    [InlineData(Monsters, "01 00 0000", "0/0", 0, "Mở khoá 2")]
    [InlineData(Beasts, "02 02 0000", "0/30", 0, "Nâng cấp")]
    [InlineData(Beasts, "03 02 0000", "30/30", 1, "")]
    [InlineData(Badges, null, "0/10", 0, "Mở khoá 1")]
    [InlineData(Badges, "02 01 0000", "0/30", 0, "Mở khoá 3, Sử dụng")]
    [InlineData(Badges, "09 02 0000", "30/30", 1, "Sử dụng")]
    [InlineData(Badges, "01 02 0000", "0/0", 0, "Nâng cấp, Sử dụng")]
    public void An_entry_shows_its_progress_and_what_can_be_done(sbyte tab, string progress, string figures, float fill, string buttons)
    {
        // With no badge worn, the button to wear one is not hidden.
        Me.setTypeHuyHieu(-1);
        Open(tab, progress);

        Assert.NotNull(shown(figures));
        Assert.Equal((fill, buttons), (((UIImage)Book.objTabInfo.Find("gauge").Children[0]).Fill, Buttons));
    }

    [Fact]
    public void A_long_grid_shows_its_last_row_and_an_empty_tab_no_page()
    {
        Open(Monsters, null, entries: 31);
        var last = (UIObject)Stage.Find("entry " + (Id + 30));
        // Positions count from the parent's middle, so the far edge of the entry may lie at most
        // half the parent's height away.
        Assert.True(Math.Abs(last.Position.Y) + last.Height / 2 <= ((UIObject)last.Parent).Height / 2);

        tap((UIObject)Stage.Find("BookPopup").Find("tab " + Beasts));
        Assert.False(Book.objTabInfo.Active);
    }

    [Fact]
    public void Another_tab_is_shown_from_its_start()
    {
        Open(Monsters, null, entries: 60);
        // The second tab needs entries enough to scroll as well. Their ids start at 100, which
        // shows below that its first entry was chosen.
        ManagerDataGame.bookExploreTemplates.AddRange(Enumerable.Range(100, 60).Select(id => Entry(id, Beasts)));
        ScrollView grid = Book.objPopup.Find("scroll").Get<ScrollRectClick>();
        grid.Position = 1;
        tap((UIObject)Stage.Find("BookPopup").Find("tab " + Beasts));
        Assert.Equal((100, 0f), ((int)Book.book.id, grid.Offset.Y));
    }

    [Fact]
    public void Yes_unlocks_the_entry_that_the_question_was_about()
    {
        Open(Monsters, null);
        tap((UIObject)Stage.Find("entry 9"));
        press("Mở khoá 1");
        Assert.StartsWith(ManagerDataGame.listMonsterTemplate[0].name, GameCanvas.msgdlg.text);
        // Moves the page from entry 9 to entry 8 while the question is still open. The request
        // must nevertheless name 9.
        Book.clickBut(Monsters);
        Assert.Equal(Id, Book.book.id);

        press(mText.YES);

        Assert.Equal("380009", session.Payloads);
        Assert.Null(GameCanvas.currentDlg);

        tap((UIObject)Stage.Find("entry 9"));
        // The answer to an unlock takes the page back to the first entry.
        receive("E1 38");
        Assert.Equal(Id, Book.book.id);
    }

    /// <summary>
    /// The third byte sent is the bag slot. With upgrades 0 and 12 the mount in slot 0 goes, and
    /// with 12 and 0 the one in slot 2. The last two bytes are entry 8.
    /// </summary>
    [Theory]
    [InlineData(0, 12, "3502000008")]
    [InlineData(12, 0, "3502020008")]
    public void The_least_trained_mount_is_given_up(int first, int second, string sent)
    {
        Open(Beasts, "00 00 0000");
        Array.Clear(Me.listItemBag);
        foreach ((int slot, int upgrade) in new[] { (0, first), (2, second) })
            Me.listItemBag[slot] = new() { indexUI = slot, template = ManagerDataGame.getItemTemplate(Tiger), upgrade = upgrade, isLock = true, expires = -1 };
        press(mText.nangCap);
        press(mText.YES);

        Assert.Equal(sent, session.Payloads);
    }

    [Theory]
    [InlineData("is there", "3503000008")]
    [InlineData("has moved", "3503020008")]
    [InlineData("has gone", "")]
    public void Only_the_item_that_the_question_names_is_given_up(string food, string sent)
    {
        Open(Badges, "00 00 0000");
        press(mText.nangCap);
        ItemGame named = Me.listItemBag[0];
        // A clone is the same kind of item but another object, so it must not be given up in place
        // of the named one.
        if (food != "is there") Me.listItemBag[0] = food == "has gone" ? named.clone() : null;
        // The item keeps its identity in slot 2, and the request has to carry the new slot, 02,
        // not the one it had when the question was asked.
        if (food == "has moved") (Me.listItemBag[2], named.indexUI) = (named, 2);

        press(mText.YES);

        Assert.Equal(sent, session.Payloads);
    }
}
