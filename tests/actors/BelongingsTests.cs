/*
 * Checks how the client moves, merges and spends items, and which requests it sends for that. The
 * tests put items straight into the arrays of Me, call a method of the game or let Tick run auto
 * play, and then compare the arrays or the messages recorded in session. They let time pass by
 * adding milliseconds to now. The settings of auto play are static fields, so a test sets those it
 * needs before its first Tick.
 */
namespace Kessar.Tests;

// Items between bag, body and chest.
public class BelongingsTests : CharTest
{
    public BelongingsTests()
    {
        (Me.level, Me.listItemBag, Me.listItemBody, Me.listItemChest) = (20, new ItemGame[6], new ItemGame[16], new ItemGame[8]);
        mText.loadLanguage();
    }

    /// <summary>
    /// Writes a slot as id, quantity, typeUI and indexUI, so that one string checks the content and
    /// also the place noted in the item itself: 10x1@5/2 is one item of template 10 with typeUI 5
    /// and indexUI 2. An empty slot gives a dash, which keeps the positions countable.
    /// </summary>
    static string Places(ItemGame[] items) =>
        string.Join(' ', items.Select(i => i == null ? "-" : $"{i.template.id}x{i.quantity}@{i.typeUI}/{i.indexUI}"));

    [Fact]
    public void Wearing_an_item_swaps_it_with_the_worn_one()
    {
        Me.listItemBag[2] = Item(ItemGame.T_AO, 10);
        Me.useItem(2);
        Assert.Equal(("10x1@5/2", true), (Places(Me.listItemBody[2..3]), Me.listItemBody[2].isLock));
        Me.listItemBag[4] = Item(ItemGame.T_AO, 11);
        // The worn item lands in slot 4, which the new one has just left, and its typeUI and
        // indexUI change to match. Slot 2, emptied by the first use, stays empty.
        Me.useItem(4);
        Assert.Equal("- - - - 10x1@3/4 -", Places(Me.listItemBag));

        Me.listItemBag[0] = Item(ItemGame.T_AO_CHOANG_NEW, 436);
        Me.useItem(0);
        Assert.Equal(2, Me.aoChoangID);

        (Me.listItemBag[0], Me.listItemBag[1]) = (Item(ItemGame.T_MON4, 443), Item(ItemGame.T_MON4, 485));
        Me.useItem(0);
        // Mounts go to index 4 of listItemThuNuoi and not to the body. The second one sends the
        // first back to bag slot 1, from which it came itself.
        Me.useItem(1);
        Assert.Equal(("- 443x1@3/1", "485x1@41/33"), (Places(Me.listItemBag[..2]), Places(Me.listItemThuNuoi[4..])));
    }

    // Speed and limits, then the slot that the item leaves and its slot in the bag.
    [Fact]
    public void An_item_taken_off_moves_to_the_slot_the_server_names()
    {
        // Hexadecimal 19 is 25 and gives a speed of 2.5, since speed travels in tenths; 3E8 is
        // 1000 for maxHP and 1F4 is 500 for maxMP.
        const string strength = "19 000003E8 000001F4";
        Me.listItemBag[0] = Item(ItemGame.T_MON4, 443);
        Me.useItem(0);
        // Set by hand, so that the test can see itemMonToBag clear it.
        Me.isThuCuoi = true;
        Me.itemMonToBag(new(0, Wire.Bytes(strength + "0405")));
        Assert.Equal((2.5f, 1000, 500, false), (Me.speed, Me.maxHP, Me.maxMP, Me.isThuCuoi));
        Assert.Equal("- - - - - 443x1@3/5", Places(Me.listItemBag));

        Me.listItemBag[0] = Item(ItemGame.T_AO_CHOANG_NEW, 434);
        Me.useItem(0);
        // 0E is body slot 14, which useItem has filled, and 00 is the bag slot.
        Me.itemBodyToBag(new(0, Wire.Bytes(strength + "0E00")));
        Assert.Equal((-1, "434x1@3/0"), (Me.aoChoangID, Places(Me.listItemBag[..1])));
        Assert.All(Me.listItemBody, Assert.Null);
    }

    [Fact]
    public void Sorting_the_chest_merges_equal_stacks()
    {
        ItemGame stack(int quantity, bool isLock = false, int id = 5) =>
            new() { template = new((short)id, 26, 2, "", "", 0, 0, 0, true), quantity = quantity, isLock = isLock };
        Me.listItemChest = [null, stack(2), Item(1, 9), stack(3, true), null, stack(4), stack(1, id: 6), null];
        // The unlocked stacks of 2 and 4 merge into 6 at the place of the first. The locked 3 of
        // the same template stays apart, and the gaps close, so indexUI runs from 0 to 3.
        Me.boxSort();
        Assert.Equal("5x6@0/0 9x1@0/1 5x3@0/2 6x1@0/3 - - - -", Places(Me.listItemChest));
        Assert.True(Me.listItemChest[2].isLock);
    }

    // The worn slots, the upgrade of each, and the active options: one digit for each of three of type 2, then 3 to 7.
    [Theory]
    [InlineData("0 5", 12, "10011100")]
    [InlineData("0 5 6", 3, "11000000")]
    [InlineData("0", 16, "00011111")]
    [InlineData("3 4 9", 4, "11010000")]
    public void A_set_activates_the_options_of_its_pieces(string slots, int upgrade, string active)
    {
        int[] worn = [.. slots.Split(' ').Select(int.Parse)];
        foreach (int slot in worn)
            (Me.listItemBody[slot] = Item(slot)).options = [.. new[] { 2, 2, 2, 3, 4, 5, 6, 7 }.Select(type => new ItemOption { optTemplate = new() { type = type } })];
        foreach (int slot in worn) Me.listItemBody[slot].upgrade = upgrade;
        // Needs the whole set in place with its upgrades. Two pieces activate one option of type
        // 2, three activate two, and a single piece none. Upgrade 3 activates none of the types 3
        // to 7, 4 activates type 3, 12 activates 3 to 5, and 16 all five.
        Me.updateKickOption();
        Assert.All(worn, slot => Assert.Equal(active, string.Concat(Me.listItemBody[slot].options.Select(o => o.active))));
    }

    // The levels of the potions in the bag, and the request for one.
    [Theory]
    [InlineData("21", "")]
    [InlineData("20", "0B00")]
    [InlineData("1 10 10 21", "0B01")]
    public void The_strongest_potion_allowed_by_the_level_is_used(string levels, string sent)
    {
        (Me.maxHP, Me.maxMP) = (Me.HP + 1, Me.MP + 1);
        foreach (int type in new[] { ItemGame.T_HP, ItemGame.T_MP })
        {
            Me.listItemBag = [.. levels.Split(' ').Select(level => Item(type, level: int.Parse(level)))];
            session.Sent.Clear();
            // The tuple is evaluated from left to right, so the request is sent before Bytes is
            // read. For levels 1 10 10 21 the last is above the character's 20, and the first of
            // the two tens wins: command 0B, bag slot 01.
            Assert.Equal((sent != "", sent), (Me.doUsePotion(type), session.Bytes));
        }
    }

    // Health, the running effect (id and type) and its age, and whether a potion is drunk.
    [Theory]
    [InlineData(500, -1, 0, false)]
    [InlineData(499, -1, 0, true)]
    [InlineData(499, 17, 0, false)]
    [InlineData(499, 17, 11, true)]
    [InlineData(499, 3, 0, true)]
    [InlineData(0, -1, 0, false)]
    public void Automatic_potions_are_used_below_the_chosen_health(int hp, int effectType, int age, bool isUsed)
    {
        (Char.isAHP, AutomaticPopupQor.perHp, Me.maxHP) = (true, 50, 1001);
        Me.listItemBag[0] = Item(ItemGame.T_HP);
        if (effectType >= 0) Me.listEff.Add(Effect(5, effectType));
        // The effect was added before the clock moves, so it is 3001 ms old where the age is 0,
        // and 14001 ms where it is 11.
        now += age * 1000 + 3001;
        Lay(floor);
        (Me.x, Me.y, Me.cxSend, Me.cySend, Me.HP) = (100, 120, 100, 120, hp);
        Tick();
        // Half of 1001 counts as 500: at 500 nothing is sent, at 499 a potion is.
        Assert.Equal(isUsed ? "0B00" : "", session.Bytes);
    }

    // The server refuses without an answer.
    [Fact]
    public void Unanswered_potion_requests_repeat_after_growing_pauses()
    {
        (Char.isAHP, AutomaticPopupQor.perHp, Me.maxHP, Me.HP) = (true, 50, 1000, 1);
        Me.listItemBag[0] = Item(ItemGame.T_HP);
        Lay(floor);
        (Me.x, Me.y, Me.cxSend, Me.cySend) = (100, 120, 100, 120);
        now += 3001;
        for (int drinks = 1, pause = 5000; drinks < 4; drinks++, pause *= 2)
        {
            Tick();
            // Stops 100 ms short of the pause, where the next Tick must not send. The requests
            // fall at 0, 5000 and 15000 ms after the first.
            now += pause - 100;
            Tick();
            Assert.Equal(drinks, session.Sent.Count(m => m.command == CmdMsg.ITEM_USE));
            now += 100;
        }
    }

    // The server has not answered yet.
    [Fact]
    public void The_potion_key_and_auto_play_wait_briefly_for_each_other()
    {
        (Char.isAHP, AutomaticPopupQor.perHp, Me.maxHP, Me.HP) = (true, 50, 1000, 1);
        Me.listItemBag[0] = Item(ItemGame.T_HP);
        Lay(floor);
        (Me.x, Me.y, Me.cxSend, Me.cySend) = (100, 120, 100, 120);
        Assert.True(Me.doUsePotion(ItemGame.T_HP));
        now += 3001;
        Tick();
        // The first request comes from the key, the second from auto play. Directly after it the
        // key is refused.
        Assert.Equal("0B00 | 0B00", session.Bytes);
        Assert.False(Me.doUsePotion(ItemGame.T_HP));
    }

    [Theory, InlineData(ItemGame.T_EAT), InlineData(ItemGame.T_HP)]
    public void Food_and_potions_wait_for_the_answer_to_a_clone_request(int type)
    {
        AutomaticPopupQor.isDungTA = Char.isAHP = true;
        (AutomaticPopupQor.perHp, Me.maxHP, Me.HP) = (50, 1000, 1);
        Me.listItemBag[0] = Item(type);
        now += 3001;
        Lay(floor);
        (Me.x, Me.y, Me.cxSend, Me.cySend) = (100, 120, 100, 120);
        MapScr.gI().performPopup(MapScr.DO_CHANGE_CHAR, 1);
        GameCanvas.gameTick = 9;
        Tick();
        Assert.Equal("E11401", session.Bytes);

        session.Answer();
        // Both ticks start from the same count, so that the answer makes the difference between
        // them.
        GameCanvas.gameTick = 9;
        Tick();
        Assert.Equal("E11401 | 0B00", session.Bytes);
    }

    [Fact]
    public void Auto_play_uses_the_best_food_and_the_missing_pills()
    {
        AutomaticPopupQor.isDungTA = AutomaticPopupQor.isDungDang = true;
        Me.listItemBag = [Item(ItemGame.T_EAT, level: 1), Item(ItemGame.T_EAT, level: 20), Item(ItemGame.T_EAT, level: 30), Item(ItemGame.T_ORDER, 275), Item(ItemGame.T_ORDER, 276)];
        Me.listEff.Add(Effect(24, 5));
        Lay(floor);
        (Me.x, Me.y, Me.cxSend, Me.cySend) = (100, 120, 100, 120);
        GameCanvas.gameTick = 9;
        Tick();
        // Food of level 30 is too high, so level 20 in slot 1 is eaten. The running effect stands
        // for pill 275, which leaves 276 in slot 4.
        Assert.Equal("0B01 | 0B04", session.Bytes);
    }
}
