/*
 * Checks the rows of text, pictures and colours that PopupQor.updateItemInfo lays out for an item.
 * The constructor sets up a hero of level 20 and class 3, the class list, one scroll template and
 * a panel for the popup. A test then makes an item, passes it through rows and compares
 * popup.listText, or asks shown for what stands on the screen.
 */
using Kessar.Engine;

namespace Kessar.Tests;

public class ItemPanelTests : ShellTest
{
    const int OPTION_COLOR = 0xC7894E, RED = 10;

    readonly PopupQor popup = new();

    public ItemPanelTests()
    {
        emptyScreen();
        (Char.itMe().level, Char.itMe().classChar) = (20, new() { classId = 3 });
        ManagerDataGame.listClasss = [.. Enumerable.Range(0, 9).Select(i => new ClassChar { classId = i, name = $"class {i}" })];
        // live is indexed by the scroll's upgrade: upgrade 1 gives the 25 that the scroll test
        // expects.
        ManagerDataGame.listQuyenTrucTemplate = [new() { idItemTemplate = 700, live = [10, 25] }];
        popup.objBg = mUILib.CreatePanel(GameCanvas.objPopup, 0, 0, 200, 200, "window");
    }

    static ItemGame item(short id = 1, sbyte type = ItemGame.T_WEAPON, short level = 1, string words = "") =>
        new() { template = new(id, type, 2, "name", words, level, -1, 0, false), typeUI = ItemGame.U_BAG, expires = -1 };

    static ItemOption option(int type, int id = 200) => new() { optTemplate = new() { id = id, name = $"type {type}", type = type } };

    List<TextInfo> rows(ItemGame item)
    {
        popup.updateItemInfo(item, 0, 0, null);
        return popup.listText;
    }

    [Fact]
    public void Rows_keep_their_order_and_the_price_follows_its_label()
    {
        ItemGame sword = item(58, level: 10, words: "sharp");
        (sword.template.gender, sword.upgrade, sword.sys, sword.expires, sword.saleCoinLock) = (1, 5, 2, 3700, 12500);
        // No option is named LINE[1]: that row comes up between types 0 and 3, as a heading.
        sword.options = [option(0), option(3), option(1), option(4)];

        // Expiry is in seconds: 3700 is one hour and 100 seconds, cut to 1h1'. The price and its
        // label share y 135.
        Assert.Equal(
        [
            (9, "name"), (39, null), (39, null), (52, "+5"), (63, mText.NOLOCK), (75, mText.GENDER[1]), (87, mText.LEVELNEED + " 10</color>"),
            (99, mText.CLASSNEED + "class 3"), (111, mText.EXPIRES + ": 1h1'"), (123, "sharp"), (135, mText.priceSell), (135, "12.500 " + mText.YEN),
            (147, mText.SYSITEM[2]), (159, "type 0"), (171, mText.LINE[1]), (183, "type 3"), (195, "type 1"), (207, "type 4"),
        ], rows(sword).Select(row => ((int)row.y, row.text)));

        Clip label = shown(mText.priceSell).ScreenRect, price = shown("12.500 " + mText.YEN).ScreenRect;
        Assert.InRange(price.X - label.X - label.Width, -1, 1);
        Assert.Same(LoadData.sprCellColor[1], popup.listText[1].img.Sprite);
        // The last row's y of 207 plus 9, the same margin as above the first row.
        Assert.Equal(216, mUILib.getWidth(popup.objListPopupInfo.Height), 0.01);
    }

    [Fact]
    public void The_remaining_time_counts_down_while_it_is_shown()
    {
        ItemGame charm = item(), good = item();
        charm.expires = good.expires = 7 * 86400;
        good.typeUI = ItemGame.U_AONU;
        Assert.Contains(rows(good), row => row.text == $"{mText.EXPIRES}: 1 {mText.WEEK}");
        rows(charm);
        // Of 604800 seconds, 60 leave 6 days 23h59', the next 604620 leave 120 seconds and 90 more
        // leave 30. The last 90 pass the end by a minute, where the text holds at 1 second.
        foreach ((int seconds, string left) in new[] { (60, "6 ngày 23h59'"), (7 * 86400 - 180, "2'"), (90, "30 giây"), (90, "1 giây") })
        {
            now += 1000 * seconds;
            frames();
            Assert.NotNull(shown($"{mText.EXPIRES}: {left}"));
        }
        // The clock is now past the whole week, yet an item with typeUI U_AONU still shows its
        // full time.
        Assert.Contains(rows(good), row => row.text == $"{mText.EXPIRES}: 1 {mText.WEEK}");
    }

    /// <summary>
    /// Level 21 is one above the hero's. Item 40 adds a second red row at that level, and 422 has
    /// one though its level is met.
    /// </summary>
    [Theory]
    [InlineData(58, 20, 0)]
    [InlineData(58, 21, 1)]
    [InlineData(40, 21, 2)]
    [InlineData(421, 1, 0)]
    [InlineData(422, 1, 1)]
    public void Unmet_requirements_are_red(short id, short level, int lacking) =>
        Assert.Equal(lacking, rows(item(id, level: level)).Count(row => row.font == RED));

    [Theory]
    [InlineData(5, 200, 11, 0, 0x878787)]
    [InlineData(5, 200, 12, 0, OPTION_COLOR)]
    [InlineData(9, 200, 19, 0, 0x878787)]
    [InlineData(5, 65, 0, 22, 0xC9884E)]
    [InlineData(8, 85, 0, 17, 0xC9884E)]
    [InlineData(2, 200, 0, 8, OPTION_COLOR)]
    public void An_options_font_and_colour_follow_its_kind_and_the_upgrade(int type, int id, sbyte upgrade, int font, int color)
    {
        ItemGame sword = item();
        (sword.upgrade, sword.options) = (upgrade, [option(type, id)]);
        TextInfo row = rows(sword)[^1];
        Assert.Equal(($"type {type}", font, color), (row.text, row.font, row.color));
    }

    [Fact]
    public void Options_wait_for_details_and_a_scroll_shows_its_grades_value()
    {
        ItemGame scroll = item(700, ItemGame.T_ORDER, words: "lasts # s");
        (scroll.upgrade, scroll.expires, scroll.options) = (1, 0, [option(0)]);
        rows(scroll);
        Assert.NotNull(shown("name " + mText.levelTruc[1]));
        Assert.NotNull(shown("lasts 25 s"));
        Assert.Null(shown("type 0"));
    }

    [Fact]
    public void The_first_call_sets_place_and_button_and_stalls_keep_rows()
    {
        popup.updateItemInfo(item(words: "first"), 10, 0, new Act(() => log.Add("first")));
        // Replaces the rows, but neither the place nor the button's action from the first call.
        popup.updateItemInfo(item(words: "second"), 50, 0, new Act(() => log.Add("second")));
        Assert.Null(shown("first"));
        Assert.Equal((10, 0), place(popup.objPopupInfo));
        tap((UIObject)popup.textButInfo.trans.Parent);
        Assert.Equal(["first"], log);

        ItemGame offer = item(words: "third");
        // With this typeUI the rows of the item before stay, and the new ones join them.
        offer.typeUI = ItemGame.U_MUA_VAT_PHAM;
        Assert.Equal(["second", "third"], rows(offer).Select(row => row.text).Where(text => text is "second" or "third"));
    }
}
