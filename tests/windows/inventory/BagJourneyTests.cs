/*
 * Uses the bag window as a player would and checks that client and server agree on what lies
 * where, above all when an answer is late. Requests name a slot, so an item that moves in the
 * meantime could be used or thrown away by mistake. Tests provoke this with line.IsHeld or
 * line.Lag, often after emptying the bags on both sides to know the slots. Owned looks an item up
 * in the client's bag, PressForNew gives one and presses a button of its panel, and Confirm
 * answers the question that follows.
 */
using Kessar.Engine;
using Kessar.Server;

namespace Kessar.Tests;

// The bag against the practice server.
public sealed class BagJourneyTests : SteppedGame
{
    const int SWORD = 95, POTION = 14, MP_POTION = 19, HAT = 698, TOWN_CHARM = 35, HOME_CHARM = 36, BOOK_OF_POTENTIAL = 258, SECOND_THOUGHTS = 260;

    static BagPopupQor Bag => BagPopupQor.gI();

    public BagJourneyTests()
    {
        arrive("Mai");
        GameCanvas.closeTaskUI();
        command("/level 30");
        Map.doHanhTrang();
    }

    /// <summary>
    /// Looks the item up anew at each call, because its slot and its object can change with every
    /// answer. The result is null when none is left.
    /// </summary>
    static ItemGame Owned(int id) => Me.getItemHanhTrang((short)id);

    // Gets an item and presses a button of its panel.
    void PressForNew(int id, string button, int count = 1)
    {
        command($"/item {id} {count}");
        // The cell is brought into view before the tap, and the exchange after it lets the item's
        // details arrive before a button is pressed.
        tap(Bag.reveal(Owned(id).indexUI).obj);
        exchange();
        press(button);
        exchange();
    }

    void Confirm()
    {
        press(mText.YES);
        exchange();
    }

    /// <summary>
    /// Writes each slot as a word, such as 95x1L for one bound sword or - for an empty slot.
    /// Sorted, these words compare two bags regardless of the order of their slots.
    /// </summary>
    static string Listed(ItemGame[] items) => string.Join(' ', items.Select(item => item == null ? "-" : $"{item.template.id}x{item.quantity}{(item.isLock ? "L" : "")}"));

    [Fact]
    public void The_bag_agrees_with_the_server_after_each_action()
    {
        // The player clicks again before the answer.
        command($"/item {SWORD}");
        for (int i = 0; i < 2; i++)
        {
            tap(Bag.reveal(Owned(SWORD).indexUI).obj);
            exchange();
            // The line stays held into the second round, so the sword is used again while the
            // first request is unanswered. Captions are pressed only if shown, since the client
            // may no longer offer them.
            line.IsHeld = true;
            foreach (string caption in new[] { mText.suDung, mText.YES })
                if (shown(caption) != null) press(caption);
        }
        line.IsHeld = false;
        exchange();
        PressForNew(HAT, mText.suDung);
        Confirm();
        Assert.Equal((SWORD, HAT), (Bag.equipment.body[1].item.template.id, Bag.equipment.fashion[0].cell.item.template.id));

        PressForNew(POTION, mText.boItem, 20);
        write("7");
        press(mText.dongY);
        Confirm();
        // Of 20 potions 7 are thrown away, which leaves 13 for the split below.
        Assert.Equal(13, Owned(POTION).quantity);
        PressForNew(SWORD, mText.boItem);
        Confirm();
        Assert.Null(Owned(SWORD));

        foreach (ItemCell worn in new[] { Bag.equipment.fashion[0].cell, Bag.equipment.body[1] })
        {
            tap(worn.obj);
            exchange();
            press(mText.MOVETOBAG);
            exchange();
            Assert.Null(worn.item);
        }
        Bag.clickCell(BagPopupQor.TAB_BAG, Owned(HAT).indexUI);
        exchange();
        // The sale price is not known to the client until the details of the item have been
        // requested.
        Assert.True(Owned(HAT).saleCoinLock > 0);

        string[] before = [.. Listed(Me.listItemBag).Split(' ').Order()];
        tap(Bag.reveal(Owned(POTION).indexUI).obj);
        exchange();
        press(mText.tachItem);
        write("3");
        press(mText.dongY);
        exchange();
        Assert.Equal([3, 10], Me.listItemBag.Where(item => item?.template.id == POTION).Select(item => item.quantity).Order());
        Bag.performPopup(BagPopupQor.SORT, 0);
        exchange();
        // Splitting turns 14x13 and an empty slot into 14x3 and 14x10. Sorting must join them
        // again, so the words equal those from before the split.
        Assert.Equal(before, Listed(Me.listItemBag).Split(' ').Order());
        Assert.Equal(Me.listItemBag, Enumerable.Range(0, Bag.grid.count).Select(cell => Bag.grid[cell].item));
        Assert.Equal(ItemGame.T_WEAPON, Bag.grid[0].item.template.type);
    }

    [Fact]
    public void Sorting_puts_the_best_of_a_kind_first()
    {
        const int WOODEN_SWORD = 194, STEEL_SWORD = 96, STONE = 0;
        // This is the server's own array, so writing to it fills the bag there without telling the
        // client, which learns of the items from the answer to the sorting.
        Item[] kept = server.Game.Players.Single().Self.Bag;
        Array.Clear(kept);
        (int id, int upgrade)[] items = [(STONE, 0), (SWORD, 0), (WOODEN_SWORD, 20), (STONE + 1, 0), (STEEL_SWORD, 0), (SWORD, 0)];
        foreach ((int slot, (int id, int upgrade)) in items.Index()) kept[slot] = new() { Template = id, Upgrade = upgrade };
        Bag.performPopup(BagPopupQor.SORT, 0);
        exchange();
        // Weapons come before stones. Among them the upgrade counts first, so the wooden sword
        // with 20 leads, then the higher template: 96 before 95, and stone 1 before stone 0.
        Assert.Equal([WOODEN_SWORD, STEEL_SWORD, SWORD, SWORD, STONE + 1, STONE], Me.listItemBag.Where(item => item != null).Select(item => (int)item.template.id));
    }

    // A request names a slot, which holds another item by the time it arrives.
    [Fact]
    public void No_wrong_item_is_thrown_away_while_the_bag_is_sorted()
    {
        command($"/item {SWORD}");
        // The details are fetched beforehand so that the panel can offer its buttons later, while
        // the line is held.
        tap(Bag.reveal(Owned(SWORD).indexUI).obj);
        exchange();
        Bag.hideItemInfo();
        int[] others = Others();

        line.IsHeld = true;
        tap((UIObject)Bag.objBg.Find("sort"));
        if (shown(mText.cancel) != null) press(mText.cancel);
        tap(Bag.reveal(Owned(SWORD).indexUI).obj);
        foreach (string caption in new[] { mText.boItem, mText.YES })
            if (shown(caption) != null) press(caption);
        line.IsHeld = false;
        exchange();
        exchange();
        // The sword is left out of the comparison: whether it is thrown away or kept is open, but
        // nothing else may be missing.
        Assert.Equal(others, Others());
        Assert.Null(GameCanvas.currentDlg);

        static int[] Others() => [.. Me.listItemBag.Where(item => item != null && item.template.id != SWORD).Select(item => (int)item.template.id).Order()];
    }

    // Of two swords that look alike one is bound, and changes places with the other.
    [Fact]
    public void After_sorting_nothing_stays_chosen()
    {
        Item[] kept = server.Game.Players.Single().Self.Bag;
        Array.Clear(kept);
        Array.Clear(Me.listItemBag);
        command($"/item {SWORD} 2");
        // Bound on the server after the client was told of both swords, so the client still sees
        // them as alike.
        kept[0].Locked = true;
        tap(Bag.reveal(1).obj);
        exchange();
        Assert.True(Bag.isShowPopupInfo);
        ItemGame chosen = Me.listItemBag[1];

        tap((UIObject)Bag.objBg.Find("sort"));
        exchange();
        frames();
        // The answer brings new item objects, so the one chosen before is no longer in the bag. A
        // choice kept by slot could now mean the other sword.
        Assert.Equal((false, -1, false), (Bag.isShowPopupInfo, Bag.grid.selected, Me.hasInBag(chosen)));
    }

    // The practice server refuses it. On another server the potion may heal over time.
    [Theory]
    [InlineData(POTION, MapScr.BUT_POTION, GameCanvas.HP_POTION, "HP đang đầy.")]
    [InlineData(MP_POTION, MapScr.BUT_MP_POTION, GameCanvas.MP_POTION, "MP đang đầy.")]
    public void At_full_health_the_server_decides_whether_to_use_a_potion(int potion, int button, int key, string refusal)
    {
        restAfterPotions();
        // The order matters: the first way also gives the five potions which the button and the
        // key rely on.
        Action[] ways = [() => PressForNew(potion, mText.suDung, 5), () => Map.doButIcon(button), () => GameCanvas.kPress[key] = true];
        foreach (Action drink in ways)
        {
            InfoMeObj.infoWaitToShow.Clear();
            drink();
            exchange();
            Assert.Equal((5, refusal), (Owned(potion).quantity, InfoMeObj.infoWaitToShow[^1].s));
            GameCanvas.endPopup();
            restAfterPotions();
        }

        server.Game.Refusals.Otherwise(MainCommand.UseItem, player => player.UseUp(Owned(potion).indexUI));
        // Now the server uses a potion up each time, so 4 remain after the button and 3 after the
        // key. The panel is skipped because it would give five more.
        for (int way = 1; way < ways.Length; way++)
        {
            ways[way]();
            exchange();
            Assert.Equal(5 - way, Owned(potion).quantity);
            restAfterPotions();
        }
    }

    // The new level has hurt the hero, and potions are used automatically. The button rests after each.
    void restAfterPotions() => frames(4 * FRAMES_A_SECOND);

    [Theory]
    [InlineData(POTION, GameCanvas.HP_POTION)]
    [InlineData(MP_POTION, GameCanvas.MP_POTION)]
    public void A_potion_key_pressed_again_before_the_answer_uses_one(int potion, int key)
    {
        GameCanvas.endPopup();
        restAfterPotions();
        command($"/item {potion} 5");
        Character own = server.Game.Players.Single().Self;
        (own.Hp, own.Mp) = (1, 1);
        line.IsHeld = true;
        for (int i = 0; i < 3; i++)
        {
            GameCanvas.kPress[key] = true;
            frames();
        }
        line.IsHeld = false;
        exchange();
        // Three presses while the line is held must cost one potion, so 5 become 4.
        Assert.Equal(4, Owned(potion).quantity);
    }

    [Fact]
    public void An_automatic_potion_puts_nothing_on_while_sorting()
    {
        // With both bags empty the potion gets slot 0 and the sword slot 1. Sorting puts the
        // weapon first, so a late request for the potion's old slot would put the sword on.
        Array.Clear(server.Game.Players.Single().Self.Bag);
        Array.Clear(Me.listItemBag);
        command($"/item {POTION} 20");
        command($"/item {SWORD}");
        ItemGame worn = Me.listItemBody[ItemGame.T_WEAPON];

        line.IsHeld = true;
        tap((UIObject)Bag.objBg.Find("sort"));
        (Char.isAHP, AutomaticPopupQor.perHp, Me.HP) = (true, 100, 1);
        // The server's health must be low too, because it refuses a potion at full health.
        server.Game.Players.Single().Self.Hp = 1;
        frames(100);
        line.IsHeld = false;
        exchange();
        exchange();
        Assert.Same(worn, Me.listItemBody[ItemGame.T_WEAPON]);
        // The potion may be put off by the sorting but must not be forgotten.
        until(() => Owned(POTION).quantity < 20, "the potion");
    }

    // A new item lies in the slot before the potion would be requested again.
    [Fact]
    public void Nothing_is_worn_in_place_of_the_last_potion_on_a_slow_line()
    {
        const int SIX_SECONDS = 60;
        Array.Clear(server.Game.Players.Single().Self.Bag);
        Array.Clear(Me.listItemBag);
        command($"/item {POTION}");
        ItemGame worn = Me.listItemBody[ItemGame.T_WEAPON];

        // Ten turns make a second here. The lag outlasts the usual rest between potions, so
        // without an answer the client could ask for the same slot again.
        line.Lag = SIX_SECONDS;
        (Char.isAHP, AutomaticPopupQor.perHp, Me.HP) = (true, 100, 1);
        until(() => Me.lastUseHP == now, "the potion");
        // Sent right behind the potion request: the server first empties slot 0 and then puts the
        // sword there. A repeated request for that slot would change the weapon.
        Service.gI().chat($"/item {SWORD}");
        until(() => Owned(SWORD) != null, "the sword");
        frames(4 * FRAMES_A_SECOND);
        Assert.Same(worn, Me.listItemBody[ItemGame.T_WEAPON]);
    }

    // The server refuses in its ticker.
    [Fact]
    public void A_refusal_to_put_an_item_on_ends_the_wait()
    {
        command($"/item {SWORD}");
        tap(Bag.reveal(Owned(SWORD).indexUI).obj);
        exchange();
        // Emptied on the server alone, so the client still offers the sword but the request to
        // wear it must fail.
        Array.Clear(server.Game.Players.Single().Self.Bag);

        press(mText.suDung);
        press(mText.YES);
        // The request counts as under way from the confirmation until the server's answer, here a
        // refusal, clears it.
        Assert.NotNull(UnderWay.request);
        exchange();
        exchange();
        Assert.Null(UnderWay.request);
    }

    [Fact]
    public void Books_and_charms_have_the_effects_described()
    {
        int points = Me.pPoint;
        PressForNew(BOOK_OF_POTENTIAL, mText.suDung);
        Service.gI().upPotential(0, 20);
        exchange();
        // The book gives 5 points and 20 are spent. The second item returns those 20, so 5 more
        // than at the start remain.
        Assert.Equal(points + 5 - 20, Me.pPoint);
        PressForNew(SECOND_THOUGHTS, mText.suDung);
        Assert.Equal(points + 5, Me.pPoint);

        PressForNew(TOWN_CHARM, mText.suDung);
        // Using the charm just opens the map, which remembers the item. The charm is spent later,
        // when a town is chosen, so the count is taken in between.
        Assert.Same(Owned(TOWN_CHARM), Assert.IsType<MapPopupQor>(GameCanvas.currentPop).itemTele);
        int charms = Owned(TOWN_CHARM).quantity;
        Service.gI().useItemChangeMap(Owned(TOWN_CHARM).indexUI, 27);
        until(() => isOnMap(27), "the chosen town");
        // No charm may be left after the journey, in which case the lookup gives null and counts
        // as 0.
        Assert.Equal(charms - 1, Owned(TOWN_CHARM)?.quantity ?? 0);

        Map.doHanhTrang();
        PressForNew(HOME_CHARM, mText.suDung);
        // This charm asks for no destination: it leads straight to map 1 and is used up.
        until(() => isOnMap(1), "home");
        Assert.Null(Owned(HOME_CHARM));
    }
}
