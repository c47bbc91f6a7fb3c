/*
 * Opens each listed view of the map screen in turn and checks the flag that stands for it, then
 * closes it and checks that the flag has gone. Each data row gives the view, the type that owns
 * the flag, the flag's name and the answers expected from four MapScr methods. Answers asks those
 * four methods and joins the names of those that said yes, so one string comparison covers them
 * together.
 */
namespace Kessar.Tests;

// Each open view sets the flag of its own name, and some of four general ones.
public class ViewTests : MapTest
{
    /// <summary>
    /// The lists shrink step by step: Sheet lacks isPaintUI, and Other lacks isOpenUI as well. The
    /// names must stand in the order of the array in Answers, because the whole string is compared.
    /// </summary>
    const string Item = "isPaintUI isOpenUI isPaintPopup isNotPaintTouchControl", Sheet = "isOpenUI isPaintPopup isNotPaintTouchControl",
        Other = "isPaintPopup isNotPaintTouchControl";

    static string Answers()
    {
        MapScr map = MapScr.gI();
        Func<bool>[] questions = [map.isPaintUI, map.isOpenUI, map.isPaintPopup, map.isNotPaintTouchControl];
        // Method.Name gives the name of the method behind each delegate, so the array must hold
        // the methods themselves; a lambda would yield a generated name. If no method says yes,
        // the result is "", which the check after closing expects.
        return string.Join(' ', questions.Where(isSo => isSo()).Select(question => question.Method.Name));
    }

    /// <summary>
    /// The first argument is either a popup's type or a MapScr.Mode, hence the object parameter.
    /// The flag need not belong to the view: BagPopupQor raises one of PlayerInfoPopupQor. A view
    /// with two flags, such as MsgPopupQor, takes two rows.
    /// </summary>
    [Theory]
    [InlineData(typeof(AutomaticPopupQor), typeof(MapScr), nameof(MapScr.isShowAuto), Item)]
    [InlineData(typeof(GianHangPopupQor), typeof(MapScr), nameof(MapScr.isShowAuctionBuy), Item)]
    [InlineData(typeof(BanVatPhamPopupQor), typeof(MapScr), nameof(MapScr.isShowAuctionSale), Item)]
    [InlineData(typeof(ChuyenHoaPopupQor), typeof(MapScr), nameof(MapScr.isShowConvert), Item)]
    [InlineData(typeof(ShopItemPopup), typeof(MapScr), nameof(MapScr.isShowBox), Item)]
    [InlineData(typeof(TradePopupQor), typeof(MapScr), nameof(MapScr.isShowTrade), Item)]
    [InlineData(typeof(LatHinhPopupQor), typeof(LatHinhPopupQor), nameof(LatHinhPopupQor.iOpenLathinh), Item)]
    [InlineData(typeof(UpgradePopupQor), typeof(UpgradePopupQor), nameof(UpgradePopupQor.isPaintUpGrade), Item)]
    [InlineData(typeof(TachHPPopupQor), typeof(TachHPPopupQor), nameof(TachHPPopupQor.isOpenTachDa), Item)]
    [InlineData(typeof(LuyenDaPopupQor), typeof(LuyenDaPopupQor), nameof(LuyenDaPopupQor.isPaintUpPearl), Item)]
    [InlineData(MapScr.Mode.EliteShop, typeof(ShopItemPopup), nameof(ShopItemPopup.isPaintEliteShop), Item)]
    [InlineData(MapScr.Mode.Tempering, typeof(MapScr), nameof(MapScr.isShowLuyenThach), Item)]
    [InlineData(MapScr.Mode.Refining, typeof(TachHPPopupQor), nameof(TachHPPopupQor.isOpenTinhluyen), Item)]
    [InlineData(MapScr.Mode.Transfer, typeof(TachHPPopupQor), nameof(TachHPPopupQor.isOpenDichChuyen), Item)]
    [InlineData(typeof(PlayerInfoPopupQor), typeof(PlayerInfoPopupQor), nameof(PlayerInfoPopupQor.isPaintInfoMe), Sheet)]
    [InlineData(typeof(BagPopupQor), typeof(PlayerInfoPopupQor), nameof(PlayerInfoPopupQor.isPaintInfoMe), Sheet)]
    [InlineData(typeof(RandkedPopupQor), typeof(MapScr), nameof(MapScr.isShowRankedList), Other)]
    [InlineData(typeof(TaskListPopupQor), typeof(MapScr), nameof(MapScr.isShowTask), Other)]
    [InlineData(typeof(ListPopupQor), typeof(MapScr), nameof(MapScr.isShowList), Other)]
    [InlineData(typeof(FriendListPopupQor), typeof(MapScr), nameof(MapScr.isShowEnemies), Other)]
    [InlineData(typeof(MsgPopupQor), typeof(MapScr), nameof(MapScr.isShowMessage), Other)]
    [InlineData(typeof(MsgPopupQor), typeof(AlertPopupQor), nameof(AlertPopupQor.isPaintAlert), Other)]
    [InlineData(typeof(AlertPopupQor), typeof(AlertPopupQor), nameof(AlertPopupQor.isPaintAlert), Other)]
    [InlineData(typeof(TeamListPopupQor), typeof(TeamListPopupQor), nameof(TeamListPopupQor.isPaintFindTeam), Other)]
    [InlineData(typeof(TeamListPopupQor), typeof(FriendListPopupQor), nameof(FriendListPopupQor.isPaintFriend), Other)]
    [InlineData(typeof(ClanPopupQor), typeof(ClanPopupQor), nameof(ClanPopupQor.isPaintClan), Other)]
    [InlineData(typeof(ListCharInMapPopupQor), typeof(ListCharInMapPopupQor), nameof(ListCharInMapPopupQor.isPaintCharInMap), Other)]
    public void An_open_view_sets_its_flags_until_it_is_closed(object view, Type owner, string name, string answers)
    {
        // A popup is fetched by reflection through its public static gI, which must take no
        // arguments.
        if (view is MapScr.Mode mode) MapScr.startMode(mode);
        else GameCanvas.currentPop = (PopupQor)((Type)view).GetMethod("gI").Invoke(null, null);
        // GetProperty finds public properties and not fields, so turning a flag into a field would
        // break its row with a null reference.
        Assert.Equal((true, answers), (owner.GetProperty(name).GetValue(null), Answers()));

        // Both calls are made for each row, however the view was opened.
        GameCanvas.endPopup();
        MapScr.gI().resetButton();
        Assert.Equal((false, ""), (owner.GetProperty(name).GetValue(null), Answers()));
    }
}
