/*
 * Pairs the name of each window with the action that opens it, and tells whether something is
 * open. The benchmarks call Open, wait until IsAnyOpen holds, measure, and call CloseAll before
 * they go on to the next entry. The state lies in GameCanvas, not here, so the entries work only
 * while a game is running on a map.
 */
namespace Kessar.Benchmarks;

/// <summary>Every window that can be opened on a map, for the memory figures. It may open at once, or when the practice server has answered.</summary>
static class Windows
{
    /// <summary>
    /// The actions run only when called, so building the table touches no window. Names must
    /// differ, because RoundsBenchmark groups its opening times by them. The five bag pages take
    /// their tab from their place in the array: "skills" opens TAB_SKILLS + 0 and "mounts"
    /// TAB_SKILLS + 3, so their order must follow the tabs. "another player" takes the first
    /// character in the map's list and fails if that is empty, while "quest box" passes null if
    /// there is no NPC.
    /// </summary>
    public static readonly (string Name, Action Open)[] All =
    [
        ("message", () => GameCanvas.startOKDlg(mText.serverDisconnect)),
        ("input", () => GameCanvas.inputDlg.show(mText.INPUT_COIN, new CommandGame(mText.ok, 1), TFieldQor.INPUT_TYPE_NUMERIC)),
        ("notice", () => AlertPopupQor.gI().showAlert(mText.ketQua, mText.choVaoGame, false)),
        ("speech", () => NpcPopupYNQor.gI().start(mText.choVaoGame, [new(mText.ok, 1)], null)),
        ("quest box", () => ChatTaskPopupQor.gI().start(mText.choVaoGame, [mText.nhan], MapScr.listNpc.FirstOrDefault())),
        ("quest log", () => MapScr.gI().doTaskPopup()),
        ("handbook", () => TanThuPopupQor.gI().init()),
        ("auto-play", () => MapScr.gI().openPopup(ItemGame.U_AUTO)),
        ("reward centre", () => DiemDanhRewardPopupQor.gI().init()),
        ("battle pass", () => PassBattlePopupQor.gI().init()),
        ("card flip", () => MapScr.gI().openPopup(ItemGame.U_LUCKY_SPIN)),
        ("gifts", () => ListGiftPopupQor.gI().init()),
        ("reward", () => RewardDialog.gI().init([new() { type = RewardObj.T_XU, number = 5000 }], mText.nhanDuoc)),
        ("rating", () => Service.gI().chat("/rate")),
        ("exploration book", () => BookPopup.gI().init()),
        ("rankings", () => Service.gI().openTop(TopPopupQor.T_LEVEL)),
        ("ladder", () => Service.gI().doThachDau(0)),
        ("matches", () => Service.gI().doThachDau(1)),
        ("community", () => CongDongPopup.gI().init()),
        ("social", () => MapScr.gI().doShowTeam()),
        ("friends", () => MapScr.gI().doShowFriendUI()),
        ("players on the map", () => ListCharInMapPopupQor.gI().doShowCharInMap()),
        ("zones", () => Service.gI().openUIZone()),
        ("chat", () => MsgPopupQor.gI().init(ChatManagerQor.gI())),
        ("menu bar", () => MenuQor.gI().startAt([new(mText.view, 1), new(mText.chat, 1)], 0)),
        ("slide-in menu", () => MapScr.gI().doSetting()),
        ("shop", () => ShopItemPopup.gI().openShop()),
        ("chest", () => MapScr.gI().openPopup(ItemGame.U_RUONG)),
        ("trade", () => TradePopupQor.gI().openUIGiaoDich()),
        ("stall market", () => Service.gI().requestListNameGianHang()),
        ("stall sale", () => Service.gI().requestBanVatPham()),
        ("clan", () => MapScr.gI().doClan()),
        ("character", () => MapScr.gI().doHanhTrang()),
        ("splitting", () => MapScr.gI().openPopup(ItemGame.U_TACH_HUYEN_TINH)),
        ("conversion", () => MapScr.gI().openPopup(ItemGame.U_HOAN_CHUYEN_TRANG_BI)),
        ("promotion", () => MapScr.gI().openPopup(ItemGame.U_THAN_CAP_TINH_LUYEN)),
        ("stone combining", () => MapScr.gI().openPopup(ItemGame.U_GHEP_NGOC)),
        ("enhancement", () => MapScr.gI().openPopup(ItemGame.U_CUONGHOA)),
        ("fashion weapon", () => MapScr.gI().openPopup(ItemGame.UI_LUYEN_VK_FUSHION)),
        ("gem socketing", () => MapScr.gI().openPopup(ItemGame.U_KHAM_NGOC)),
        ("gem removal", () => MapScr.gI().openPopup(ItemGame.U_THAO_NGOC)),
        ("gem feeding", () => MapScr.gI().openPopup(ItemGame.U_LUYEN_NGOC)),
        ("gem polishing", () => MapScr.gI().openPopup(ItemGame.U_GOT_NGOC)),
        ("scroll refining", () => MapScr.gI().openPopup(ItemGame.U_LUYEN_TRUC)),
        ("weapon refining", () => MapScr.gI().openPopup(ItemGame.U_TRUC_LUYEN)),
        ("settings", () => SettingPopupQor.gI().init()),
        ("world map", () => MapPopupQor.gI().init(null, null, false)),
        ("opening banner", () => DialogOB.gI().init()),
        .. new[] { "skills", "potential", "account", "mounts", "collection" }.Select((page, i) => (page, (Action)(() => OpenPage(BagPopupQor.TAB_SKILLS + i)))),
        ("another player", () => Service.gI().viewInfo(MapScr.listCharInMap[0].name, MapScr.listCharInMap[0].charID, false, 0)),
        ("first top-up", () => NapDauSDKPopup.gI().init()),
    ];

    /// <summary>
    /// Serves the entries for the bag's pages; "account", the third, arrives here with TAB_SKILLS +
    /// 2.
    /// </summary>
    static void OpenPage(int tab)
    {
        MapScr.gI().doHanhTrang();
        // The tab is chosen after the call that the "character" entry uses to bring up the window.
        BagPopupQor.gI().clickTab(tab);
    }

    /// <summary>
    /// Does not tell which window is open, so one left over from an earlier entry would end the
    /// next wait at once. A new entry must show up in one of these three fields, or the wait for it
    /// cannot succeed.
    /// </summary>
    public static bool IsAnyOpen => GameCanvas.currentPop != null || GameCanvas.currentDlg != null || GameCanvas.menu != null;

    /// <summary>
    /// Goes through dialog, popup and menu alike, as the caller does not know which kind its entry
    /// opened.
    /// </summary>
    public static void CloseAll()
    {
        GameCanvas.endDlg();
        GameCanvas.endPopup();
        // Without a menu the field is null and the call is skipped.
        GameCanvas.menu?.closeM();
    }
}
