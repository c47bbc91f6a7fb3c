/*
 * Sends the smith's requests to the practice server and checks that the client's bag and the
 * server's agree with the rules. EnterSmithy comes first and leaves the player with the kit of the
 * /smith command; each request is then followed by exchange(), which must run before results are
 * read. Me is the client's view and Own the server's, so items made by hand or removed between
 * steps have to be changed in both.
 */
using Kessar.Server;

namespace Kessar.Tests;

// Work on stones and upgraded equipment on the practice server. BelongingsTests covers the windows.
public sealed class StoneWorkTests : SteppedGame
{
    const int JadeSword = 97, MoonSword = 98, ThunderSword = 290;

    Character Own => server.Game.Players.Single().Self;

    void EnterSmithy(int @class)
    {
        arrive("Mai", @class);
        GameCanvas.closeTaskUI();
        Array.Clear(Own.Bag);
        command("/smith");
    }

    ItemGame One(int id) => Me.getItemHanhTrang((short)id);

    ItemGame[] All(int id) => Array.FindAll(Me.listItemBag, item => item?.template.id == id);

    /// <summary>
    /// Adds up quantities, so stones in one stack and in several slots count alike.
    /// </summary>
    int Count(int id) => All(id).Sum(item => item.quantity);

    [Theory, InlineData(1), InlineData(9), InlineData(10)]
    public void The_practice_kit_is_enough_for_each_kind_of_work(int @class)
    {
        EnterSmithy(@class);
        Service service = Service.gI();
        (ItemGame jade, ItemGame moon, ItemGame thunder) = (One(JadeSword), One(MoonSword), One(ThunderSword));
        int[] Bonuses() => Own.Bag[thunder.indexUI].Bonuses;
        void Work(Action request)
        {
            request();
            exchange();
            frames(6);
            // No request may be left open, which shows that the server answered; the dialog is
            // closed so that the next step starts without it.
            Assert.Null(UnderWay.request);
            GameCanvas.endDlg();
        }

        Work(() => service.doConvertUpgrade(thunder.indexUI, moon.indexUI, One(271).indexUI));
        Assert.Equal((14, 0), (thunder.upgrade, moon.upgrade));
        // The first item gives its level and the second receives it: the moon sword rises from 0
        // to 5.
        Work(() => service.doConvertUpgrade(jade.indexUI, moon.indexUI, One(269).indexUI));
        Assert.Equal((0, 5, 0), (jade.upgrade, moon.upgrade, Count(269)));

        Work(() => service.tinhLuyenUpdate(thunder, All(846)));
        Assert.Equal((0, 2), (Count(846), Bonuses().Intersect(TinhLuyenPopupQor.optionsFor(ItemGame.T_WEAPON, Me.getHe())).Count()));
        Work(() => service.dichchuyen(thunder, All(454)));
        Assert.Equal((0, 14, 2), (Count(454), thunder.upgrade, Bonuses().Length));

        (int low, int mid) = (Count(455), Count(456));
        Work(() => service.luyenthach([One(10), .. All(455)[..3]]));
        // Stone 10 and three 455 are used up for one 456. The refining below takes two of those,
        // hence mid + 1 - 2 = mid - 1.
        Assert.Equal((0, low - 3, mid + 1), (Count(10), Count(455), Count(456)));
        Work(() => service.tinhluyen(jade, All(456)[..2]));
        Assert.Equal((mid - 1, 1), (Count(456), Own.Bag[jade.indexUI].Refinement));

        ItemGame[] before = [.. Me.listItemBag];
        // Worked out before the request, because a split sets the level back to 0.
        List<int> expected = StoneSums.split(thunder);
        Work(() => service.splitItem(thunder));
        Assert.Equal(expected, Me.listItemBag.Except(before).Select(stone => (int)stone.template.id));
    }

    // The window does not list a mask's stones.
    [Fact]
    public void A_split_mask_gives_half_of_its_stones()
    {
        const int FOX_MASK = 211, UPGRADE = 10;
        EnterSmithy(1);
        Own.Bag[0] = new() { Template = FOX_MASK, Upgrade = UPGRADE };
        // No message announces the mask, so the client gets its own copy in the same slot.
        ItemGame mask = Me.listItemBag[0] = new() { template = ManagerDataGame.getItemTemplate(FOX_MASK), upgrade = UPGRADE };
        ItemGame[] before = [.. Me.listItemBag];
        Service.gI().splitItem(mask);
        exchange();
        int worth = Me.listItemBag.Except(before).Sum(stone => ManagerDataGame.crystals[stone.template.id]);
        Assert.Equal((0, ManagerDataGame.upHoaThan.Take(UPGRADE).Sum() / 2), (Own.Bag[0].Upgrade, worth));
    }

    [Fact]
    public void Combining_takes_the_price_and_rolls_the_chance_shown()
    {
        const int TRIES = 400;
        EnterSmithy(1);
        ItemGame[] stones = [One(3), One(1)];
        // Each try uses one of either stone, so the extra one keeps both stacks alive to the end.
        foreach (ItemGame stone in stones) stone.quantity = Own.Bag[stone.indexUI].Quantity = TRIES + 1;
        (int grade, int price, int shown) = StoneSums.combine(stones);
        (long xu, long yen, int place) = (Me.xu, Me.yen, Array.IndexOf(Own.Bag, null));

        List<int> grades = [];
        for (int i = 0; i < TRIES; i++)
        {
            bool isForYen = i % 2 == 0;
            if (isForYen) Service.gI().crystalCollectLock(stones);
            else Service.gI().crystalCollect(stones);
            exchange();
            Assert.Equal(isForYen, Me.listItemBag[place].isLock);
            grades.Add(Me.listItemBag[place].template.id);
            // The place is freed on both sides so that the next stone lands there again.
            Own.Bag[place] = null;
            Me.listItemBag[place] = null;
        }
        // Over 400 rolls the standard deviation is at most 2.5 points, so a margin of 12 rarely
        // fails by chance.
        Assert.InRange(grades.Count(made => made == grade) * 100 / TRIES, shown - 12, shown + 12);
        // A failure still yields a stone, one grade lower, and both outcomes must occur.
        Assert.Equal([grade - 1, grade], grades.Distinct().Order());
        Assert.Equal((xu - TRIES / 2 * price, yen - TRIES / 2 * price, 1), (Me.xu, Me.yen, stones[0].quantity));
    }
}
