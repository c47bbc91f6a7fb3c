using System.Reflection;

namespace Kessar.Tests;

/// Each mark of an open view counts for some of the four questions and not for others.
public class ViewTests : MapTest
{
    const string Item = "isPaintUI isOpenUI isPaintPopup isNotPaintTouchControl", Sheet = "isOpenUI isPaintPopup isNotPaintTouchControl",
        Other = "isPaintPopup isNotPaintTouchControl";

    static string Answers()
    {
        MapScr map = MapScr.gI();
        Func<bool>[] questions = [map.isPaintUI, map.isOpenUI, map.isPaintPopup, map.isNotPaintTouchControl];
        return string.Join(' ', questions.Where(isSo => isSo()).Select(question => question.Method.Name));
    }

    [Theory]
    [InlineData(typeof(MapScr), nameof(MapScr.isShowAuto), Item)]
    [InlineData(typeof(MapScr), nameof(MapScr.isShowAuctionBuy), Item)]
    [InlineData(typeof(MapScr), nameof(MapScr.isShowAuctionSale), Item)]
    [InlineData(typeof(MapScr), nameof(MapScr.isShowConvert), Item)]
    [InlineData(typeof(MapScr), nameof(MapScr.isShowLuyenThach), Item)]
    [InlineData(typeof(MapScr), nameof(MapScr.isShowBox), Item)]
    [InlineData(typeof(MapScr), nameof(MapScr.isShowTrade), Item)]
    [InlineData(typeof(ShopItemPopup), nameof(ShopItemPopup.isPaintEliteShop), Item)]
    [InlineData(typeof(LatHinhPopupQor), nameof(LatHinhPopupQor.iOpenLathinh), Item)]
    [InlineData(typeof(UpgradePopupQor), nameof(UpgradePopupQor.isPaintUpGrade), Item)]
    [InlineData(typeof(TachHPPopupQor), nameof(TachHPPopupQor.isOpenTachDa), Item)]
    [InlineData(typeof(TachHPPopupQor), nameof(TachHPPopupQor.isOpenTinhluyen), Item)]
    [InlineData(typeof(TachHPPopupQor), nameof(TachHPPopupQor.isOpenDichChuyen), Item)]
    [InlineData(typeof(LuyenDaPopupQor), nameof(LuyenDaPopupQor.isPaintUpPearl), Item)]
    [InlineData(typeof(PlayerInfoPopupQor), nameof(PlayerInfoPopupQor.isPaintInfoMe), Sheet)]
    [InlineData(typeof(MapScr), nameof(MapScr.isShowRankedList), Other)]
    [InlineData(typeof(MapScr), nameof(MapScr.isShowTask), Other)]
    [InlineData(typeof(MapScr), nameof(MapScr.isShowList), Other)]
    [InlineData(typeof(MapScr), nameof(MapScr.isShowEnemies), Other)]
    [InlineData(typeof(MapScr), nameof(MapScr.isShowMessage), Other)]
    [InlineData(typeof(MapScr), nameof(MapScr.isShowHaiPhut), Other)]
    [InlineData(typeof(AlertPopupQor), nameof(AlertPopupQor.isPaintAlert), Other)]
    [InlineData(typeof(ZonePopupQor), nameof(ZonePopupQor.isShowZone), Other)]
    [InlineData(typeof(TeamListPopupQor), nameof(TeamListPopupQor.isPaintTeam), Other)]
    [InlineData(typeof(TeamListPopupQor), nameof(TeamListPopupQor.isPaintFindTeam), Other)]
    [InlineData(typeof(ClanPopupQor), nameof(ClanPopupQor.isPaintClan), Other)]
    [InlineData(typeof(FriendListPopupQor), nameof(FriendListPopupQor.isPaintFriend), Other)]
    [InlineData(typeof(ListCharInMapPopupQor), nameof(ListCharInMapPopupQor.isPaintCharInMap), Other)]
    public void A_view_counts_where_it_should_and_ends_with_the_reset(Type owner, string mark, string answers)
    {
        owner.GetField(mark, BindingFlags.Public | BindingFlags.Static).SetValue(null, true);
        Assert.Equal(answers, Answers());

        MapScr.gI().resetButton();
        Assert.Equal("", Answers());
    }
}
