/*
 * Checks that check-ins, bundles, gifts and ratings are paid once and cost what the player was
 * told. Most requests go to the practice server, and the tests compare the client's purse, bag and
 * progress after exchange(). To provoke a double payment, line.IsHeld keeps the first answer back
 * while the same action is repeated. One test works on a made-up gift list in the client alone, to
 * follow the scrolling.
 */
using Kessar.Engine;

namespace Kessar.Tests;

// The reward centre, gifts and the rating against the practice server.
public class RewardTests : SteppedGame
{
    const int Potion = 13;

    static DiemDanhRewardPopupQor Centre => DiemDanhRewardPopupQor.gI();

    public RewardTests() => arrive("Mai", language: mText.L_EN);

    /// <summary>
    /// Adds up all stacks of the template. Empty slots are null and match no template, so they drop
    /// out before the sum.
    /// </summary>
    static int Count(int template) => Me.listItemBag.Where(item => item?.template.id == template).Sum(item => item.quantity);

    void TapNamed(string name)
    {
        tap((UIObject)Stage.Find(name));
        exchange();
    }

    /// <summary>
    /// Doubles as a check: it fails unless a reward dialog is open, then closes it with the
    /// keyboard.
    /// </summary>
    void Dismiss()
    {
        Assert.IsType<RewardDialog>(GameCanvas.currentDlg);
        strike(Key.Return);
    }

    [Fact]
    public void A_day_is_paid_once_and_a_missed_one_can_be_bought()
    {
        (int potions, int gold) = (Count(Potion), Me.luong);
        Assert.True(Map.objNewsGift.Active);
        Map.clickTypeSubMenu(MapScr.SUB_CHECK_IN);

        line.IsHeld = true;
        TapNamed("claim 0");
        TapNamed("claim 0");
        line.IsHeld = false;
        exchange();
        Dismiss();
        Assert.Equal((potions + 3, false), (Count(Potion), Map.objNewsGift.Active));
        Assert.NotNull(Stage.Find("ladder 0").Find("tier 0").Find("claimed"));
        // After the day is paid, another claim gives just a notice, and its button is pressed to
        // close it.
        TapNamed("claim 0");
        press(mText.ok);

        // The missed day is set on the server alone, so the client has to learn of it before it
        // can offer the purchase.
        server.Game.Players.Single().Self.Presents.MissedDays = 1;
        press(mText.boSung);
        press(mText.YES);
        exchange();
        Assert.Equal((gold - RewardGiftTemplateQor.LUONG_BO_SUNG, 1, potions + 3), (Me.luong, MapScr.indexRewardGift[0], Count(Potion)));
    }

    [Fact]
    public void A_bundle_opens_its_ladder_and_costs_what_was_asked()
    {
        Centre.indexTab = 2;
        Centre.init();
        int gold = Me.luong;
        Assert.False(Stage.Find("claim 6").Active);

        tap((UIObject)shown(mText.moKhoa).Parent);
        press(mText.YES);
        exchange();
        Dismiss();

        // The first unlock button belongs to bundle 1, which is now open, while bundle 0 is still
        // locked. The next unlock button is therefore that of bundle 0, whose price the last check
        // names.
        Assert.Equal((gold - ManagerDataGame.goiMuaChung[1].price, 2, -1), (Me.luong, Centre.getOnlockGoiMuaChung(1), Centre.getOnlockGoiMuaChung(0)));
        TapNamed("claim 6");
        Dismiss();
        Assert.Equal(0, MapScr.indexDaNhanRewardGift[6]);

        Me.luong = 1;
        tap((UIObject)shown(mText.moKhoa).Parent);
        // Set before the confirmation: with 1 in the purse the client must refuse by itself and
        // send no purchase.
        line.OnSend = request => Assert.NotEqual(CmdMsg.CMD_NEW, request.command);
        press(mText.YES);
        Assert.NotNull(shown($"{mText.khongDuTien}{ManagerDataGame.goiMuaChung[0].price} {mText.LUONG}"));
    }

    [Fact]
    public void Two_quick_clicks_collect_one_gift_and_a_full_bag_none()
    {
        command("/gifts");
        Map.clickTypeSubMenu(MapScr.SUB_GIFTS);
        TapNamed("row 2");
        line.IsHeld = true;
        ListGiftPopupQor.gI().performPopup(1002, 0);
        // If this call were sent as a second request, it could take the next gift too, and the
        // three gifts would shrink to 1 instead of 2.
        ListGiftPopupQor.gI().performPopup(1002, 0);
        line.IsHeld = false;
        exchange();
        Dismiss();
        Assert.Equal((2, 4), (MapScr.listGift.Count, Me.listHuyHieu.Single().type));

        while (!MapScr.isBagFull()) command("/item 94");
        ListGiftPopupQor.gI().performPopup(1002, 0);
        exchange();
        Assert.Equal(2, MapScr.listGift.Count);
    }

    [Theory, InlineData(0), InlineData(5)]
    public void After_a_gift_is_collected_the_list_begins_with_the_next(int collected)
    {
        MapScr.listGift = [.. Enumerable.Range(0, 8).Select(i => new RewardGiftTemplateQor { name = $"Gift {i}", type = [1], idReward = [0], number = [1], expire = [0] })];
        Map.clickTypeSubMenu(MapScr.SUB_GIFTS);
        while (MapScr.listGift.Count > 1)
        {
            // Once the list is shorter than the chosen index, its last gift is taken. For 5 and a
            // list of 5 gifts that is index 4.
            int gift = Math.Min(collected, MapScr.listGift.Count - 1);
            var row = (UIObject)Stage.Find("row " + gift);
            ((UIObject)row.Parent.Parent).Get<ScrollRectClick>().Reveal(row);
            tap(row);
            MapScr.listGift.RemoveAt(gift);
            ListGiftPopupQor.gI().refeshList();
            frames();
            var first = (UIObject)shown(MapScr.listGift[0].name).Parent;
            Clip area = ((UIObject)first.Parent.Parent).ScreenRect;
            // Wherever the list was scrolled, the next gift must be chosen at index 0 and lie
            // wholly inside the visible area.
            Assert.Equal(("row 0", 0, first.ScreenRect), (first.Name, ListGiftPopupQor.gI().indexCell, first.ScreenRect.Cut(area)));
        }
    }

    [Fact]
    public void A_rating_opens_its_page_and_is_paid_once()
    {
        long silver = Me.xu;
        for (int time = 0; time < 2; time++)
        {
            command("/rate");
            press(mText.dongY);
            exchange();
            GameCanvas.endDlg();
        }
        // The page opens on both occasions, but the 5000 silver are paid for the first one only.
        Assert.Equal((2, silver + 5000), (pages.Count, Me.xu));
    }
}
