/*
 * Checks the cache of small icons, from the request through memory and disk to the display. getSpr
 * returns an entry at once and asks the server if no usable picture is at hand; reciveImage later
 * fills that same entry and stores the file. The recording session shows which requests were sent.
 * Further tests cover the windows that IconWatch rebuilds when icons arrive, the removal of idle
 * entries and the glow of item cells.
 */
using Kessar.Engine;

namespace Kessar.Tests;

public class IconCacheTests : GameTest
{
    /// <summary>
    /// IDLE is three minutes in milliseconds, the unit of now.
    /// </summary>
    const int ICON = 7001, IDLE = 180_000;
    const string FILE = "QorsaveImgSmall7001";

    static readonly byte[] picture = Pictures.png(40, 24);
    readonly RecordingSession session = new();

    public IconCacheTests()
    {
        // The cache is static and would carry entries from one test to the next, so it is emptied
        // before each.
        ManagerImgSmall.sprNew.Clear();
        Service.instance = new() { session = session };
    }

    /// <summary>
    /// An empty file, a text that is no picture, and the first half of a valid PNG.
    /// </summary>
    public static TheoryData<byte[]> Damaged => [Array.Empty<byte>(), "no picture at all, though long enough"u8.ToArray(), picture[..(picture.Length / 2)]];

    static void sweep(int calls = 10)
    {
        for (int i = 0; i < calls; i++) ManagerImgSmall.checkTimeUseImg();
    }

    [Fact]
    public void An_icon_is_requested_once_and_then_read_from_the_disk()
    {
        MyImageQor entry = ManagerImgSmall.getSpr(ICON);
        Assert.Same(entry, ManagerImgSmall.getSpr(ICON));
        Assert.Equal((true, 1), (entry.isRequest, entry.spr.Width));
        // The message ends with the icon's id as four bytes: 00001B59 is 7001.
        Assert.Equal("E48D00001B59", session.Bytes);

        ManagerImgSmall.reciveImage(ICON, Util.cast(picture));
        Assert.Equal((false, 40), (entry.isRequest, entry.spr.Width));
        Assert.Equal(picture, Util.readFiles(FILE, true));

        // With the memory emptied, the width of 40 can only come from the file, and the single
        // request proves that the server was not asked again.
        ManagerImgSmall.sprNew.Clear();
        Assert.Equal(40, ManagerImgSmall.getSpr(ICON).spr.Width);
        Assert.Single(session.Sent);
    }

    // The first portion has room for 8 icons.
    [Fact]
    public void Unanswered_icons_delay_others_only_until_the_next_answer()
    {
        for (int i = 0; i < 16; i++) ManagerImgSmall.getSpr(ICON + i);
        Assert.Equal(8, session.Sent.Count);
        // The answer to the seventh icon lets seven more requests out, 8 + 7 = 15, as though the
        // six unanswered ones before it no longer held a place. One icon still waits.
        ManagerImgSmall.reciveImage(ICON + 6, Util.cast(picture));
        PictureQueue.update();
        Assert.Equal(15, session.Sent.Count);

        // Once the connection has ended, ICON is requested again although it has had an entry
        // since the loop.
        PictureQueue.endConnection();
        ManagerImgSmall.getSpr(ICON);
        Assert.Equal(16, session.Sent.Count);
    }

    [Fact]
    public void A_damaged_built_in_icon_is_requested_once()
    {
        const int DAMAGED = 7002;
        // The resource files are shared by the whole program, so they are exchanged only for the
        // two lookups and then put back.
        ResourceFiles own = Resources.Files;
        string folder = Path.Combine(RmsQor.folder, "resources"), icons = Path.Combine(folder, "ingame", "imageSM");
        Directory.CreateDirectory(icons);
        File.WriteAllText(Path.Combine(icons, $"img{DAMAGED}.svg"), "no picture");
        Resources.Files = new(folder);
        // The unreadable built-in picture leads to a request; the second lookup finds the entry
        // and sends none.
        MyImageQor entry = ManagerImgSmall.getSpr(DAMAGED);
        Assert.Same(entry, ManagerImgSmall.getSpr(DAMAGED));
        Resources.Files = own;
        Assert.Single(session.Sent);
    }

    // The picture is 10 units wide, of which each is 2.5 pixels here.
    [Theory]
    [InlineData(10.5f, 0.8f)]
    [InlineData(12, 0.85f)]
    [InlineData(20, 1)]
    public void An_icon_is_fitted_to_its_cell_by_its_own_width(float cell, float fit)
    {
        const float Scale = 0.7f;
        ManagerImgSmall.reciveImage(ICON, Util.cast(picture));
        // For the cell of 10.5 this is 10 * 2.5 * 0.7 * 0.8 = 14 pixels; in the cell of 20 the
        // icon keeps its full 17.5.
        Assert.Equal(10 * 2.5f * Scale * fit, IconWatch.createIcon(Stage.Canvas, 0, 0, ICON, Scale, cell).Width, 0.01f);
    }

    [Fact]
    public void New_icons_rebuild_a_visible_window_once_a_frame()
    {
        UIObject window = new(Stage.Canvas, "window");
        UIImage icon = IconWatch.createIcon(window, 0, 0, ICON);
        int rebuilt = 0;
        IconWatch.on(window, () => rebuilt++);

        // Three icons arrive before the next frame and cause one rebuild. The icon already on
        // display takes its real width of 10 * 2.5 = 25 pixels.
        arrive(ICON, ICON + 1, ICON + 2);
        Assert.Equal((1, 25), (rebuilt, icon.Size.X));

        // A hidden window is not rebuilt, but the change is remembered and made up for when it is
        // shown again.
        window.Active = false;
        arrive(ICON + 3);
        Assert.Equal(1, rebuilt);
        window.Active = true;
        frames();
        Assert.Equal(2, rebuilt);

        // A destroyed window must no longer be called, whatever arrives.
        window.Destroy();
        arrive(ICON + 4);
        Assert.Equal(2, rebuilt);

        void arrive(params int[] ids)
        {
            foreach (int id in ids) ManagerImgSmall.reciveImage(id, Util.cast(picture));
            frames(3);
        }
    }

    [Fact]
    public void A_built_in_icon_precedes_a_stored_one_and_minus_one_is_none()
    {
        // Icon 961 now exists both as a built-in picture and as a file; the path of the sprite
        // tells which one was taken.
        Util.writeFile("QorsaveImgSmall961", Util.cast(picture), true);

        Assert.Equal("ingame/imageSM/img961", ManagerImgSmall.getSpr(961).spr.Path);
        Assert.Null(ManagerImgSmall.getSpr(-1).spr);
        Assert.Empty(session.Sent);
    }

    [Theory, MemberData(nameof(Damaged)), InlineData(null)]
    public void An_invalid_icon_keeps_the_placeholder_and_is_not_stored(byte[] bytes)
    {
        MyImageQor entry = ManagerImgSmall.getSpr(ICON);
        Sprite placeholder = entry.spr;
        ManagerImgSmall.reciveImage(ICON, bytes == null ? null : Util.cast(bytes));

        // Even a useless answer ends the request, while the entry keeps its placeholder and no
        // file is written.
        Assert.False(entry.isRequest);
        Assert.Same(placeholder, entry.spr);
        Assert.Null(Util.readFiles(FILE, true));
    }

    [Fact]
    public void Icons_have_a_size_limit_and_unrequested_ones_a_total_limit()
    {
        const int ROOM = 32 << 20;
        Out.errorLog = new StringWriter();
        sbyte[] tooLarge = Util.cast(Pictures.png(320, 320)), large = Util.cast(Pictures.png(250, 250));
        Assert.False(isKept(ICON, tooLarge));
        Assert.Contains($"{ICON}", Out.errorLog.ToString());

        // ROOM is 32 MiB. The division rounds down, so this many large icons fit into it without
        // exceeding it.
        int first = ICON + 1, count = ROOM / large.Length;
        Assert.All(Enumerable.Range(first, count), id => Assert.True(isKept(id, large)));
        // One icon may still be taken as the limit is reached, so the test fails only if both are
        // kept.
        Assert.False(isKept(first + count + 1, large) && isKept(first + count + 2, large));

        // An unrequested icon does not replace a stored one either.
        string stored = ManagerImgSmall.FILE + first;
        ManagerImgSmall.reciveImage(first, Util.cast(picture));
        Assert.Equal(large.Length, Util.readFiles(stored, true).Length);

        // An icon that was asked for is stored even though the total for unrequested ones is used
        // up.
        int asked = first + count + 3;
        ManagerImgSmall.getSpr(asked);
        Assert.True(isKept(asked, large));

        static bool isKept(int id, sbyte[] icon)
        {
            ManagerImgSmall.reciveImage(id, icon);
            return Util.readFiles(ManagerImgSmall.FILE + id, true) != null;
        }
    }

    [Theory, MemberData(nameof(Damaged))]
    public void A_damaged_icon_file_is_requested_again_and_replaced(byte[] bytes)
    {
        // The damaged file must exist before the first lookup, which then has to treat it as
        // missing.
        Util.writeFile(FILE, Util.cast(bytes), true);

        Assert.True(ManagerImgSmall.getSpr(ICON).isRequest);
        Assert.Single(session.Sent);
        ManagerImgSmall.reciveImage(ICON, Util.cast(picture));
        Assert.Equal(picture, Util.readFiles(FILE, true));
    }

    [Fact]
    public void Every_tenth_call_drops_icons_unused_for_three_minutes()
    {
        ManagerImgSmall.getSpr(1);
        ManagerImgSmall.getSpr(2);
        now++;
        ManagerImgSmall.getSpr(2);
        // Icon 1 has now been unused for 180001 ms and icon 2 for exactly 180000, so only the
        // first is over the limit.
        now += IDLE;

        sweep(9);
        Assert.Equal(2, ManagerImgSmall.sprNew.Count);
        sweep(1);
        Assert.Equal(["2"], ManagerImgSmall.sprNew.Keys);
    }

    /// <summary>
    /// Four upgrades give four lights in tier 0, and the fifth starts tier 1 with a single light. A
    /// gem is there at its third.
    /// </summary>
    [Theory]
    [InlineData(0, false, 0, 0)]
    [InlineData(4, false, 0, 4)]
    [InlineData(5, false, 1, 1)]
    [InlineData(30, false, 4, 2)]
    [InlineData(3, true, 1, 1)]
    public void The_glow_of_a_cell_shows_the_upgrade(int upgrade, bool isGem, int tier, int lights)
    {
        LoadData.init();
        UIImage cell = mUILib.CreateImage(Stage.Canvas, 0, 0, 40, 40);
        ItemGame gem = new() { template = new(1, ItemGame.T_GEM, 2, "", "", 1, 0, 0, false) };
        new ImageEffCellItem().setObj(cell, isGem ? gem : null, upgrade);

        var glow = (CellGlow)cell.Material;
        Assert.Equal((ImageEffCellItem.COLOR[tier], lights), (glow.Overlay, glow.Trails));
        // Each cell needs its own material: settings made on the shared one would show in other
        // cells too.
        Assert.NotSame(LoadData.matEffCell, glow);
    }
}
