/*
 * Runs the client against a practice server in the same process, so a test can change the hero's
 * server-side items directly and watch the client's requests act on them. Such changes reach the
 * client only after SendBag and an exchange. Own and Kept read the server's side, Me the client's,
 * and many checks compare the two.
 */
using Kessar.Server;

namespace Kessar.Tests;

// Enhancement and fashion weapons against the practice server.
public sealed class EnhanceWorkTests : SteppedGame
{
    const int Sword = 97, Ornate = 967, Charm = 248;

    Character Own => server.Game.Players.Single().Self;

    public EnhanceWorkTests()
    {
        arrive("Mai");
        GameCanvas.closeTaskUI();
        // Starting from an empty bag makes the counts depend on the smith's gifts alone.
        Array.Clear(Own.Bag);
        command("/smith");
    }

    /// <summary>
    /// Returns the server's own item, so writing to it changes the game. The result is null if the
    /// bag has none.
    /// </summary>
    Item Kept(int template) => Array.Find(Own.Bag, item => item?.Template == template);

    [Theory]
    [InlineData(false, false, 0)]
    [InlineData(true, true, 3)]
    public void The_smith_takes_the_price_and_rolls_the_chance_shown(bool isVip, bool hasCharm, int gold)
    {
        const int TRIES = 400, STONE = 3, PRICE = 3100;
        Item sword = Kept(Sword);
        // One more than the tries need, so that the stack never runs out and the last check finds
        // exactly one stone left.
        Kept(STONE).Quantity = Kept(Charm).Quantity = TRIES + 1;
        server.Game.Players.Single().SendBag();
        exchange();
        (long yen, int goldBefore) = (Own.Yen, Own.Gold += TRIES * gold);
        ItemGame[] materials = new ItemGame[18];
        (materials[0], materials[17]) = (Me.getItemHanhTrang(STONE), hasCharm ? Me.getItemHanhTrang(Charm) : null);
        int shown = EnhanceSums.of(Me.getItemHanhTrang(Sword)).chance(materials, isVip);

        List<int> levels = [];
        for (int i = 0; i < TRIES; i++)
        {
            // Each try starts from 5 again. Otherwise successes and failures would move the level
            // and with it the chance.
            sword.Upgrade = 5;
            Service.gI().upgradeItem(Me.getItemHanhTrang(Sword), materials, isVip);
            exchange();
            levels.Add(sword.Upgrade);
        }
        // With 400 tries the standard deviation is at most 2.5 points, so 12 points leave ample
        // room for luck.
        Assert.InRange(levels.Count(level => level == 6) * 100 / TRIES, shown - 12, shown + 12);
        // Both outcomes must occur: a success gives 6, and a failure falls to 4 unless the charm
        // keeps the sword at 5.
        Assert.Equal([hasCharm ? 5 : 4, 6], levels.Distinct().Order());
        // 400 tries cost 1240000 yen, and with VIP also 1200 gold, the amount added before the
        // loop.
        Assert.Equal((yen - TRIES * PRICE, goldBefore - TRIES * gold, 1), (Me.yen, Me.luong, Kept(STONE).Quantity));
    }

    // The charm, and the highest level that it protects.
    [Theory]
    [InlineData(247, 7)]
    [InlineData(248, 13)]
    public void A_charm_is_used_only_up_to_the_level_that_it_protects(int charm, int highest)
    {
        const int FROST_SWORD = 291;
        command($"/item {FROST_SWORD}");
        command($"/item {charm} 2");
        ItemGame[] materials = new ItemGame[18];
        materials[0] = Me.getItemHanhTrang((short)charm);
        (long yen, int owned) = (Own.Yen, Kept(charm).Quantity);
        // At its highest level the charm is used and the sword keeps its level. One level higher,
        // neither charm nor yen may go, so the yen are noted after the first pass.
        foreach (int level in new[] { highest, highest + 1 })
        {
            Kept(FROST_SWORD).Upgrade = level;
            Service.gI().upgradeItem(Me.getItemHanhTrang(FROST_SWORD), materials, isGold: false);
            exchange();
            Assert.Equal(level, Kept(FROST_SWORD).Upgrade);
            Assert.Equal(owned - 1, Kept(charm).Quantity);
            if (level == highest) yen = Own.Yen;
        }
        Assert.Equal(yen, Own.Yen);
        Assert.Contains($"+{highest} ", Me.getItemHanhTrang((short)charm).template.description);
    }

    [Fact]
    public void Using_a_charm_from_a_stack_announces_no_received_item()
    {
        Kept(Charm).Quantity = 3;
        server.Game.Players.Single().SendBag();
        exchange();
        // Drops the notices that filling the bag has caused, so that only those of the enhancement
        // are searched.
        InfoMeObj.clear();
        ItemGame[] materials = new ItemGame[18];
        materials[0] = Me.getItemHanhTrang(Charm);
        Service.gI().upgradeItem(Me.getItemHanhTrang(Sword), materials, isGold: false);
        exchange();
        Assert.Equal((2, 2), (Kept(Charm).Quantity, Me.getItemHanhTrang(Charm).quantity));
        Assert.DoesNotContain(mText.RECEIVE, string.Concat(InfoMeObj.infoWaitToShow.Select(line => line.s)));
    }

    [Fact]
    public void A_fashion_weapon_can_be_raised_while_the_materials_last()
    {
        (long yen, int gold) = (Me.yen, Me.luong);
        // Looked up once, so the last check also requires that the answers update this same
        // object.
        ItemGame weapon = Me.getItemHanhTrang(Ornate);
        for (int i = 0; i < 3; i++)
        {
            Service.gI().luyenVkFushion(weapon.indexUI, 0, new sbyte[4]);
            exchange();
        }
        Assert.Equal((2, yen - 30_000, gold - 30), (weapon.upgrade, Me.yen, Me.luong));
        Assert.Equal([5, 17, 17, 17, 17], Enumerable.Range(975, 5).Select(id => Me.getItemHanhTrang((short)id).quantity));
    }
}
