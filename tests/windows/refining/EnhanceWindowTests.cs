/*
 * Plays the server by hand: a test fills the bag, picks items by touch, confirms the work and then
 * feeds in an answer written as hex bytes. Chosen items leave their bag slots while the window
 * holds them, so the tests read the bag, the window's fields and the sent bytes together. Most of
 * the cases concern answers that arrive late, out of order or unasked, since an answer does not
 * name the request that it belongs to.
 */
using Kessar.Engine;
using static Kessar.Tests.Samples;

namespace Kessar.Tests;

// What the enhancement and fashion weapon windows hold, and their answers byte by byte.
public sealed class EnhanceWindowTests : SmithyTest
{
    static UpgradePopupQor Forge => UpgradePopupQor.gI();

    /// <summary>
    /// After the result byte come gold (6), then coins and yen from Money (7 and 8), then the new
    /// level. An empty level gives an answer that ends early.
    /// </summary>
    static string Enhanced(bool isSuccess, string level) => $"15 {(isSuccess ? "01" : "00")} 00000006 {Money} {level}";

    void Load(int upgrade = 3)
    {
        // The order of the items fixes their slots: the sword is in 0, the stones are in 1 to 3
        // and a second weapon is in 4. The two touches below take slots 1 and 2.
        Open(ItemGame.U_CUONGHOA, Item(95, upgrade), Item(0), Item(1, quantity: 5), Item(2), Item(96));
        Choose("equipment", 0);
        Touch("materials", "item0");
        Touch("materials", "item1");
    }

    void StartWork()
    {
        press(mText.BEGIN);
        press(mText.YES);
    }

    [Theory]
    [InlineData("button")]
    [InlineData("another window")]
    public void Chosen_items_outlast_a_refusal_and_return_to_their_slots(string way)
    {
        Load();
        // The sword and both stones have left slots 0 to 2, so only the last two items remain.
        Assert.Equal([3, 4], Bag.OfType<ItemGame>().Select(item => item.indexUI));
        // Weapon 95 is out of the bag, so the first entry in the picker is now 96. Choosing it
        // swaps the two: 95 goes back to slot 0 and slot 4 empties.
        Choose("equipment", 0);
        receive(Refusal);
        Assert.Equal((95, null), (Bag[0].template.id, Bag[4]));

        if (way == "button") strike(Key.Escape);
        else SettingPopupQor.gI().init();
        Assert.Equal([95, 0, 1, 2, 96], Bag[..5].Select(item => (int)item.template.id));
        Assert.Equal((false, null), (UpgradePopupQor.isPaintUpGrade, UpgradePopupQor.itemUp));
    }

    [Fact]
    public void At_most_eighteen_materials_can_be_chosen()
    {
        Open(ItemGame.U_CUONGHOA, [.. Enumerable.Range(0, 19).Select(_ => Item(0))]);
        // Slots 1 to 18 fill all eighteen places directly, which leaves slot 0 as the nineteenth
        // stone to be refused.
        foreach (ItemGame stone in Bag[1..19]) Forge.actUpgrade_HanhTrang(stone);
        Touch("materials", "item0");
        Assert.Equal((mText.DA_FULL, 18, true), (Dialog, Forge.materials.count, Bag[0] != null));
    }

    [Fact]
    public void A_success_binds_the_target_and_uses_up_whole_stacks()
    {
        Load();
        StartWork();
        receive(Enhanced(true, "04"));
        ItemGame sword = UpgradePopupQor.itemUp;
        // The new level comes from the answer's last byte, and the three sums replace the hero's
        // own instead of being added to them.
        Assert.Equal((4, true, 0, 6, 7, 8), (sword.upgrade, sword.isLock, sword.expires, Me.luong, Me.xu, Me.yen));
        // Slot 2 held five stones and is empty as well: the client drops the whole stack, and the
        // server has to send back what is left.
        Assert.Equal((null, null, null, mText.CUONGHOA_THANH_CONG[0] + 4), (Bag[1], Bag[2], Dialog, Notice));
        Assert.NotNull(Stage.Find("success"));

        Assert.NotNull(shown(mText.cuongHoaDes[3]));
        // Once both stacks are gone, a touch on the first place and BEGIN send nothing, even with
        // 100000 yen.
        Me.yen = 100_000;
        session.Sent.Clear();
        Touch("materials", "item0");
        press(mText.BEGIN);
        Assert.Equal("", session.Bytes);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_rest_of_a_stack_may_return_before_or_after_the_answer(bool isBefore)
    {
        // Puts four of item 1 into slot 2, which is the stack of five less the one used.
        const string rest = "08 02 0001 00 00 00000004";
        Load();
        StartWork();
        foreach (string message in isBefore ? [rest, Enhanced(true, "04")] : new[] { Enhanced(true, "04"), rest }) receive(message);
        // Whichever message comes first, the answer must clear the used stacks without deleting a
        // rest that has already returned.
        Assert.Equal((null, 4), (Bag[1], Bag[2].quantity));

        // The rest keeps its place for the next try.
        frames();
        Touch("materials", "item1");
        Assert.Equal(2, Forge.materials[0]?.indexUI);
    }

    // A server may answer pings before slower work.
    [Theory, InlineData(false), InlineData(true)]
    public void An_answer_counts_also_after_its_window_and_its_ping(bool isPingFirst)
    {
        Load();
        StartWork();
        MapScr.gI().closeWindows();
        if (isPingFirst) session.Answer();
        // The answered ping alone ends the wait, so the later answer has to find its items without
        // a pending request.
        Assert.Equal(!isPingFirst, UnderWay.request != null);
        receive(Enhanced(false, "02"));
        // A failure also binds the sword and uses up the stones. The stone in slot 3 was not
        // chosen and stays.
        Assert.Equal((2, true), (Bag[0].upgrade, Bag[0].isLock));
        Assert.Equal((null, 2, mText.CUONGHOA_THANH_CONG[1] + 2), (Bag[1], Bag[3].template.id, Notice));
    }

    // A text about something else has ended the wait for the first answer.
    [Fact]
    public void An_answer_counts_also_after_another_request()
    {
        Load();
        StartWork();
        MapScr.gI().closeWindows();
        receive("E8 'Lan has won'");
        frames(6);
        // The sale becomes the pending request, so the enhancement's answer can no longer be
        // matched to the request under way.
        Service.gI().sellItem(4, 1);
        receive(Enhanced(true, "04"));
        Assert.Equal((4, null, null), (Bag[0].upgrade, Bag[1], Bag[2]));
        // The sale is still unanswered, and the enhancement's answer must not end its wait.
        Assert.NotNull(UnderWay.request);
    }

    // The first request was refused by a text, or not answered.
    [Fact]
    public void An_answer_after_its_ping_belongs_to_the_last_request()
    {
        Open(ItemGame.U_CUONGHOA, Item(95, 3), Item(96, 3), Item(0));
        foreach (int slot in new[] { 0, 1 })
        {
            Service.gI().upgradeItem(Bag[slot], [Bag[2]], isGold: false);
            session.Answer();
        }
        receive(Enhanced(true, "04"));
        // Both requests were pinged, so the answer goes to the later one: slot 1 rises to 4 and
        // slot 0 stays at 3.
        Assert.Equal((3, 4), (Bag[0].upgrade, Bag[1].upgrade));
    }

    [Fact]
    public void An_unrequested_answer_shows_no_level()
    {
        receive(Enhanced(true, ""));
        Assert.Equal((null, 8, mText.CUONGHOA_THANH_CONG[0]), (Dialog, Me.yen, Notice));
    }

    [Fact]
    public void Luck_is_shown_only_for_VIP_and_from_its_level_on()
    {
        Load();
        string luck = mText.lucky + "12%";
        // 0C is the 12 percent and the last byte the lowest level that has it. The sword is at 3,
        // so 03 includes it and 04 does not.
        receive("E1 33 0C 03");
        Assert.Null(shown(luck));
        Touch("vip");
        Assert.NotNull(shown(luck));
        receive("E1 33 0C 04");
        Assert.Null(shown(luck));
    }

    [Fact]
    public void The_lesson_allows_one_step_at_a_time_and_asks_nothing()
    {
        Forge.istraining = true;
        Open(ItemGame.U_CUONGHOA, Item(95), Item(9));
        // The lesson still waits for the equipment, so this touch must choose nothing.
        Touch("materials", "item0");
        Touch("equipment");
        Assert.Equal((0, true), (Forge.materials.count, shown(mText.enhanceLesson[1]) != null));
        strike(Key.Escape);
        Assert.NotNull(shown(mText.enhanceLesson[0]));

        Choose("equipment", 0);
        Touch("vip");
        Assert.Equal((false, true), (UpgradePopupQor.isPaintUpGradeGold, shown(mText.enhanceLesson[2]) != null));
        Assert.Equal("lesson", Stage.Find("hint").Parent.Name);
        Touch("materials", "item0");
        Assert.NotNull(shown(mText.enhanceLesson[3]));
        // Unlike StartWork, no YES follows: in the lesson BEGIN sends at once, and that also ends
        // the lesson.
        press(mText.BEGIN);
        Assert.StartsWith("15000001FF", session.Bytes);
        Assert.Equal((false, null), (Forge.istraining, Stage.Find("lesson")));
    }

    [Theory]
    [InlineData(95)]
    [InlineData(0)]
    public void The_lesson_ends_if_there_is_nothing_to_practise_with(int only)
    {
        // Practice needs both a weapon and a stone, and each case offers just one of them.
        Forge.istraining = true;
        Open(ItemGame.U_CUONGHOA, Item(only));
        Touch("equipment");
        Assert.Equal((false, null), (Forge.istraining, Stage.Find("lesson")));
    }

    [Fact]
    public void A_fashion_weapon_stays_chosen_up_to_its_top_level()
    {
        Open(ItemGame.UI_LUYEN_VK_FUSHION, Item(967, 9), Item(968, 7), Item(975, quantity: 99));
        Choose("weapon", 0);
        Assert.Equal((mText.fashionWeaponAtTop, null), (Dialog, UpgradeWPFSPopupQor.gI().itemWPFS));
        strike(Key.Return);
        Choose("weapon", 1);
        Touch("materials", "item0");
        // Level 7 asks for 40 of the material. After the answer raises the weapon to 8, the window
        // asks for 45 and the choice is empty again.
        Assert.NotNull(shown("40/40"));

        receive("E1 2B 01 08");
        Assert.Equal((8, 0, true), (Bag[1].upgrade, Bag[1].expires, shown("0/45") != null));
        receive("E1 2B 01 09");
        press(mText.BEGIN);
        Assert.Equal((mText.fashionWeaponAtTop, ""), (Dialog, session.Bytes));
    }
}
