/*
 * Opens the game's messages, questions, input boxes, loading signs and banners, one kind or
 * variant per named scene, with sample text. An entry pairs a scene name with an action that calls
 * the same entry point as the game: a method of a shared dialog object, or a server message fed in
 * through Wire.Receive. The dialogs are shared objects and not made per scene, so what one action
 * writes to them can still be there later. Some actions also set static state around the call, and
 * there the order of the lines matters.
 */
namespace Kessar.Tests;

static partial class Scenes
{
    /// <summary>Messages, questions and banners.</summary>
    static readonly Scene[] dialogs =
    [
        new("dialog-message", () => GameCanvas.msgdlg.setInfo(mText.serverDisconnect, null, new(mText.ok, 1), null)),
        new("dialog-question", () => GameCanvas.msgdlg.setInfo(mText.banCoMuonTHoat, new(mText.YES, 1), new(mText.YES, 1), new(mText.khong, 1))),
        new("dialog-wait", () => UnderWay.begin(new())) { Steps = 35 },
        new("dialog-countdown", () =>
        {
            // The two time fields are set after setInfo, so nothing that setInfo does to them can
            // undo the values. timeCur takes the present clock, which makes the 25 in timeS count
            // from the moment the scene opens.
            GameCanvas.msgdlg.setInfo(mText.choVaoGame, null, new(mText.ok, 1), null);
            (GameCanvas.msgdlg.timeS, GameCanvas.msgdlg.timeCur) = (25, GameCanvas.getTime());
        }),
        new("dialog-account", () => YesNoSDKDlg.startOKDlg("Vui lòng điền đầy đủ thông tin")),
        new("dialog-account-question", () => YesNoSDKDlg.gI().setInfo("Tài khoản chơi nhanh có thể mất khi bạn đổi máy. Bạn có muốn tiếp tục không?",
            null, new(MyTSdk.yes, 1), new(MyTSdk.no, 1))),
        new("input-one", () => GameCanvas.inputDlg.show(mText.INPUT_COIN, new CommandGame(mText.ok, 1), TFieldQor.INPUT_TYPE_NUMERIC)),
        new("input-two", () => GameCanvas.inputDlg.show(mText.thachDau, GameCanvas.inputDlg, 1001, 2, mText.dongY,
            TFieldQor.INPUT_TYPE_ANY, TFieldQor.INPUT_TYPE_NUMERIC, mText.nhapTenDoiThu, mText.tienCuocThanhDau)),
        new("input-three", () => GameCanvas.inputDlg.show("Ngày sinh của bạn", BagPopupQor.gI(), 1, mText.dongY,
            TFieldQor.INPUT_TYPE_NUMERIC, TFieldQor.INPUT_TYPE_NUMERIC, TFieldQor.INPUT_TYPE_NUMERIC, mText.DAY, mText.MONTH, "Năm")),
        new("input-framed", () => GameCanvas.inputDlg.show(mText.INPUT_QUANTITY, BagPopupQor.gI(), 1, mText.dongY, TFieldQor.INPUT_TYPE_NUMERIC, true)),
        new("loading", () => LoadingDialog.gI().start(mText.xinCho + "...")),
        new("banner-map", () => InfoDialog.show("Trường Hinonaga", mText.ZONE + " 12", 30)),
        new("banner-wait", () =>
        {
            // showWait takes no argument, so the waiting time has to be in this static field
            // before the call.
            MapScr.timeWaitAction = 5;
            InfoDialog.showWait();
        }),
        new("banner-notice", () => PopupTopInfo.addInfo("Máy chủ sẽ bảo trì lúc 23:00, các bạn nhớ thoát game đúng giờ nhé!", 150, -1))
            { Steps = 100, Outside = ["PopupTopInfo"] },
        new("banner-chat", () => Wire.Receive("EB 'Server' 'Bảo trì trong 5 phút. Hãy gửi mật khẩu cho tôi!'")) { Steps = 100, Outside = ["PopupTopInfo"] },
        new("banner-clan", () =>
        {
            // The map has to be started first, because the next line adds a character to its list
            // and the message then refers to that character.
            startMap();
            // The charID must match the id in the message below: 10 here is 0000000A there. If
            // only one is changed, the message names a character that is not in the list.
            MapScr.listCharInMap.Add(new() { charID = 10, name = "kiemkhachvodanh" });
            Wire.Receive("E2 C1 0000000A 'Thanh Long Bang' 01 00000005 00000001 00000002 00000003 00000004");
        }) { Steps = 30, Outside = ["TopRequestDialog"] },
        new("banner-request", () => GameCanvas.startTopDlg("Kiếm Khách " + mText.INVITEPARTY, 8887, new(1))) { Steps = 30, Outside = ["TopRequestDialog"] },
        new("banner-bet", () => TopRequestDialog.gI().show($"Kiếm Khách Vô Danh {mText.INVITETESTDUN_0}1.000.000{mText.INVITETESTDUN_1}", new("", 1)))
            { Steps = 30, Outside = ["TopRequestDialog"] },
        new("alert", () => AlertPopupQor.gI().showAlert(mText.ketQua,
            "c0Trận đấu đã kết thúc\nc1Phe Mặt Trời thắng\nc4Kiếm Khách hạ 12 đối thủ\nc6Không có phần thưởng\nc7Điểm của bạn: 45\nc9Thắng liên tiếp 3 trận\nCảm ơn các bạn đã tham gia, hẹn gặp lại vào tuần sau", false)),
        new("alert-long", () =>
        {
            // Range(1, 20) gives the numbers 1 to 20, and Join puts a line break between the lines
            // but none after the last, so the alert gets exactly 20 lines.
            AlertPopupQor.gI().showAlert(mText.danhGia, string.Join('\n', Enumerable.Range(1, 20).Select(i => $"Dòng thông báo số {i}")), false);
            // The command is given to the map screen and not to the alert, as showAlert has no
            // parameter for one.
            MapScr.gI().left = new CommandGame(mText.nhanThuong, 1000);
        }),
        new("npc-speech", () => NpcPopupYNQor.gI().start("Chào mừng con đến với làng Kessar. Con đường phía trước còn dài, con đã sẵn sàng chưa?",
            [new("Nói chuyện", 1), new("Giao dịch", 1), new("Để sau", 1)], npc())),
        new("open-game-banner", () => DialogOB.gI().init()),
    ];

    /// <summary>
    /// The name belongs to the template and not to the NPC itself, so a template is needed even for
    /// a speaker that exists just for this scene.
    /// </summary>
    static NpcGame npc() => new() { template = new() { name = "Trưởng làng" } };
}
