/*
 * Checks the calculations and texts of items without a map or server: how options are written, how
 * upgrades and gems grow, and which look or level a number leads to. The tests build bare items
 * and options with the two helpers, or put small tables into ManagerDataGame so that limits can be
 * worked out by hand. Expected texts are either English or read from mText, so the constructor has
 * to load that language before each test.
 */
namespace Kessar.Tests;

public class ItemTests : GameTest
{
    /// <summary>
    /// Only type, level and id vary; the other values of the template play no part in these tests.
    /// </summary>
    static ItemGame item(int type, int level = 0, int id = 0) =>
        new() { template = new((short)id, (sbyte)type, 2, "", "", (short)level, 0, 0, false) };

    static ItemOption option(int id, int param, string name = "#") => new() { param = param, optTemplate = new() { id = id, name = name } };

    public ItemTests()
    {
        // The language must be chosen before loading, which fills in the texts for it.
        mText.lang = mText.L_EN;
        mText.loadLanguage();
    }

    /// <summary>
    /// The value replaces the first # only, so "&lt;b&gt;#%&lt;/b&gt;#" keeps its second one. Shops
    /// add a range whose lower end depends on the option's id: for 100 it is 51 with id 0, 91 with
    /// id 19 and 98 with id 16. A level in brackets is coloured only at the start of the name. With
    /// id 164 the value is a time, 3661 = 3600 + 60 + 1 seconds, which the shop leaves as a number.
    /// </summary>
    [Theory]
    [InlineData(5, "Attack +#", 12, "Attack +12", "Attack +12 (8-12)")]
    [InlineData(5, "Attack +#%", 12, "Attack +12%", "Attack +12% (8-12)")]
    [InlineData(5, "<b>#%</b>#", 12, "<b>12%</b>#", "<b>12 (8-12)%</b>#")]
    [InlineData(5, "<b>#</b> #", 12, "<b>12</b> #", "<b>12 (8-12)</b> #")]
    [InlineData(50, "[+4] HP #", 7, "<color=#ff9600>[+4]</color> HP 7", "<color=#ff9600>[+4]</color> HP 7")]
    [InlineData(50, "[+12] #", 7, "<color=#A7F200>[+12]</color> 7", "<color=#A7F200>[+12]</color> 7")]
    [InlineData(50, "[+99] #", 7, "<color=#FD7600>[+99]</color> 7", "<color=#FD7600>[+99]</color> 7")]
    [InlineData(50, "[+5] #", 7, "<color=#>[+5]</color> 7", "<color=#>[+5]</color> 7")]
    [InlineData(50, "#[new]", 7, "7[new]", "7[new]")]
    [InlineData(164, "Lasts #", 3661, "Lasts 1h1m1", "Lasts 3661")]
    [InlineData(165, "Lasts #", 3661, "Lasts 3661", "Lasts 3661")]
    [InlineData(0, "#", 100, "100", "100 (51-100)")]
    [InlineData(19, "#", 100, "100", "100 (91-100)")]
    [InlineData(16, "#", 100, "100", "100 (98-100)")]
    [InlineData(27, "#", 100, "100", "100")]
    public void Options_show_their_value_and_in_shops_its_range(int id, string name, int param, string text, string shopText)
    {
        ItemOption o = option(id, param, name);

        Assert.Equal((text, shopText), (o.getOptString(), o.getOptShopString()));
    }

    /// <summary>
    /// The book paints level and value in one colour and replaces the colour already in the name.
    /// The first call passes true and level 1, the second false and level 3.
    /// </summary>
    [Fact]
    public void The_book_colours_options_by_level()
    {
        ItemOption o = option(50, 7, "[+4] HP <color=#FFFFFF>#</color>");

        Assert.Equal("<color=#23d9da>[+4]</color> HP <color=#23d9da>7</color>", o.getOptBookString(true, 1));
        Assert.Equal("<color=#a9b2c5>[+4]</color> HP <color=#a9b2c5>7</color>", o.getOptBookString(false, 3));
    }

    /// <summary>
    /// Id 37 divides by 10 and id 62 by 1000; id 36 shows the number as it is.
    /// </summary>
    [Theory]
    [InlineData(37, 15, "1.5")]
    [InlineData(62, 2500, "2.5")]
    [InlineData(36, 15, "15")]
    public void Skill_options_are_shown_in_their_unit(int id, int param, string text) =>
        Assert.Equal(text, new SkillOPT { param = param, optionTemplate = new() { id = id, name = "#" } }.getOptionString());

    [Fact]
    public void A_preview_grows_options_and_leaves_the_item_unchanged()
    {
        ItemGame sword = item(ItemGame.T_WEAPON);
        (sword.upgrade, sword.exp, sword.options) = (2, 9, [option(6, 100), option(9, 100), option(20, 100), option(16, 100), option(26, 100), option(5, 100)]);

        // From upgrade 2 to 5 is three steps. At a value of 100 a step adds 15 to id 6, 10 to id
        // 9, 5 to id 20, 3 to id 16 and 150 to id 26, while id 5 stays.
        Assert.Equal([145, 130, 115, 109, 550, 100], sword.viewNext(5).options.Select(o => o.param));
        // One step down takes the same amounts away, even below zero: 100 - 150 = -50.
        Assert.Equal([85, 90, 95, 97, -50, 100], sword.viewNext(1).options.Select(o => o.param));
        Assert.Equal((true, 5, 0), (sword.viewNext(5).isLock, sword.viewNext(5).upgrade, sword.viewNext(5).exp));
        // The previews must own their options; sharing them would have changed these values.
        Assert.All(sword.options, o => Assert.Equal(100, o.param));
        Assert.Null(item(ItemGame.T_HP).clone().options);
    }

    /// <summary>
    /// The limit rises in bands of the level, from 4 at level 19 to 20 at level 70. Level 0 does
    /// not belong to the lowest band but allows 20, and so does T_MATNA at level 45, where T_AO
    /// would be held lower.
    /// </summary>
    [Theory]
    [InlineData(ItemGame.T_MATNA, 45, 20)]
    [InlineData(ItemGame.T_AO, 0, 20)]
    [InlineData(ItemGame.T_AO, 19, 4)]
    [InlineData(ItemGame.T_AO, 20, 8)]
    [InlineData(ItemGame.T_AO, 49, 12)]
    [InlineData(ItemGame.T_AO, 59, 14)]
    [InlineData(ItemGame.T_AO, 69, 16)]
    [InlineData(ItemGame.T_AO, 70, 20)]
    public void The_level_limits_upgrades(int type, int level, int most) => Assert.Equal(most, item(type, level).getUpMax());

    /// <summary>
    /// Level 10 is the first that can be upgraded, and an item that already has an upgrade gives
    /// null. Attributes accept only constants, so the cases name a field of mText and its text is
    /// read when the test runs.
    /// </summary>
    [Theory]
    [InlineData(ItemGame.T_AOCHOANG, 50, 0, nameof(mText.dungVPDatBiet))]
    [InlineData(ItemGame.T_AO, 9, 0, nameof(mText.koTheCuongHoa))]
    [InlineData(ItemGame.T_THUNUOI, 50, 0, nameof(mText.koTheCuongHoa))]
    [InlineData(ItemGame.T_MATNA, 9, 0, nameof(mText.koTheCuongHoa))]
    [InlineData(ItemGame.T_MATNA, 10, 0, nameof(mText.chuaCuongHoa))]
    [InlineData(ItemGame.T_AO, 10, 1, null)]
    public void The_panel_says_why_an_item_has_no_upgrade(int type, int level, int upgrade, string text)
    {
        ItemGame thing = item(type, level);
        thing.upgrade = upgrade;

        Assert.Equal(text == null ? null : typeof(mText).GetField(text)!.GetValue(null), thing.getUpgradeString());
    }

    [Fact]
    public void Gems_level_by_experience()
    {
        ManagerDataGame.GEM_EXP_UP = [100, 200, 300];

        // The table holds the cost of each level, so the levels begin at 100, 300 and 600 in
        // total. 350 is therefore level 2 with 600 - 350 = 250 to go; from 600 on nothing remains.
        Assert.Equal([(0, 100), (0, 1), (1, 200), (2, 250), (3, 0), (3, 0)],
            new[] { 0, 99, 100, 350, 600, 9999 }.Select(exp => (ItemGame.getLevelGem(exp), ItemGame.getExpRemainGem(exp))));
        // 350 is 50 into a level of 300, which is 16 percent after rounding down. The last level
        // shows no percentage.
        Assert.Equal([$"{mText.Level}: 2 + 16%", $"{mText.Level}: 3"], [ItemGame.getLevelPer(350), ItemGame.getLevelPer(600)]);
    }

    /// <summary>
    /// Zero means without end, and less than a minute gives no text. Units are rounded down: 604799
    /// is one second short of 7 days and shows 6, while 2592000 is 30 days and makes a month.
    /// </summary>
    [Fact]
    public void Shops_name_the_largest_unit_of_a_duration() => Assert.Equal(
        [mText.vinhVien, "", "1 hour", "6 days", "1 month"],
        new[] { 0, 59, 3600, 604799, 2592000 }.Select(expires => new ItemGame { expires = expires }.getExpiresShopString()));

    [Fact]
    public void Three_costume_items_share_one_look()
    {
        // The ids test both ends of each range and the gaps, which give -1. Within a range every
        // third id starts a new look: 777 is 14 after 763, and 14 / 3 = 4 steps beyond look 10
        // gives 14. Ids 967 and 974 share look 34 although they are further apart.
        int[] ids = [694, 695, 697, 698, 724, 725, 763, 777, 840, 967, 974, 975, 980, 1006, 1069, 1074, 1075, 1076, 1087, 1106, 1117, 1118];
        int[] looks = [-1, 0, 0, 1, 9, -1, 10, 14, 24, 34, 34, -1, 25, 33, 35, 36, -1, 37, 40, 41, 44, -1];

        Assert.Equal(looks, ids.Select(id => (int)ItemGame.getIDFashion(id)));
    }

    [Fact]
    public void Experience_gives_the_level_and_a_missing_entry_is_zero()
    {
        ManagerDataGame.exps = [100, 200, 300];

        // The second number is the experience gained within the level, not what is missing: 350 -
        // 300 = 50. Beyond the table the level stays at 3 and the rest keeps growing.
        Assert.Equal([[0, 99], [2, 50], [3, 0], [3, 7]], new long[] { 99, 350, 600, 607 }.Select(ManagerDataGame.getLevelExp));
        // getMaxExp adds up the entries through the given index: nothing for -1, 600 for 2, and
        // still 600 for an index past the end.
        Assert.Equal([0L, 100, 600, 600], new[] { -1, 0, 2, 9 }.Select(ManagerDataGame.getMaxExp));
        Assert.Equal(0, ManagerDataGame.getExp(3));
    }
}
