/*
 * Scenes of the clan window, from no members to thirty, with its info, member and log tabs. The
 * helper openClan invents a clan of the asked size, stores it in the static Char.clan and
 * ClanPopupQor.listClan, and only then opens the window and picks the tab. A count above 3 also
 * switches to the longest names and very large figures, to test the room for text.
 */
namespace Kessar.Tests;

partial class Scenes
{
    const string LongestClanName = "WMWMWMWMWMWMWM";

    static readonly Scene[] clan =
    [
        new("clan-none", () => openClan(ClanPopupQor.TAB_INFO, 0).updateNotClanInfo(
            ["Lập gia tộc tốn 100 vàng.", "Hoặc xin một tộc trưởng ở gần:", "mở Nhóm, Gần đây, bấm ba gạch", "cạnh tên, rồi chọn \"Xin vào tộc\"."])),
        new("clan-info", () => openClan(ClanPopupQor.TAB_INFO, 3)),
        new("clan-info-longest", scrollToClanNotice),
        new("clan-members-none", () => openClan(ClanPopupQor.TAB_MEMBERS, 0)),
        new("clan-members-few", () => openClan(ClanPopupQor.TAB_MEMBERS, 3)),
        new("clan-members-many", () => openClan(ClanPopupQor.TAB_MEMBERS, 30)),
        new("clan-question", askAboutLongestName),
        new("clan-log-none", () => openClan(ClanPopupQor.TAB_LOG, 0)),
        new("clan-log-few", () => openClan(ClanPopupQor.TAB_LOG, 3)),
        new("clan-log-many", () => openClan(ClanPopupQor.TAB_LOG, 30)),
    ];

    /// <summary>Opens a clan with so many members, kinds of goods and entries of the log; many of them also have the longest names and figures.</summary>
    static ClanPopupQor openClan(int tab, int count)
    {
        Char me = Samples.Hero();
        // Must be in place before doClan, so that requests from the window are recorded and need
        // no connection.
        Service.gI().session = new RecordingSession();
        bool isLong = count > 3;
        int figure = isLong ? 1_999_999_999 : 25_000;
        string[] names = isLong ? [LongestClanName, "Nguyễn Trường", "มังกรผู้ยิ่งใหญ่"] : [me.name, "Bách Kiếm", "Tiểu Mai"];
        // Ten kinds that repeat when the count is higher: the eleventh item is again 281.
        // Quantities grow as 1, 8, 29, up to 5888 for the thirtieth.
        int[] goods = [281, 423, 434, 424, 425, 426, 427, 211, 420, 306];

        (me.cClanName, me.ctypeClan) = (isLong ? LongestClanName : "Gió Núi", isLong ? ClanInfo.T_NORMAL : ClanInfo.T_TOCTRUONG);
        // Half of the needed experience is reached, so its bar is partly filled at any size.
        Char.clan = new()
        {
            name = me.cClanName, mainName = names[0], total = count, level = 12, exp = figure / 2, exp_Next = figure, itemLevel = isLong ? 5 : 2,
            coin = figure, freeCoin = 12_000, coinUp = 120_000, openDun = 2, useCard = 1, regDate = "10/02/2024",
            alert = "Tối nay săn <color=red>Hổ Chúa</color>, ai rảnh thì ra đồng.",
            listItem = [.. Enumerable.Range(0, count).Select(i => Samples.Item(goods[i % goods.Length], quantity: 1 + i * i * 7))],
        };
        Char.clan.writeLog(string.Join('\n', Enumerable.Range(0, count).Select(logLine)));
        // Ranks fall to 0 and stay there: 4, 2, 0 in a small clan, and 4, 3, 2, 1, 0, 0 in a large
        // one. Only the second member gets false as the last argument.
        ClanPopupQor.listClan.AddRange(Enumerable.Range(0, count).Select(i =>
            new MemberClan(1 + i % 8, isLong ? 130 : 24 - i, Math.Max(0, 4 - (isLong ? i : 2 * i)), names[i % 3], figure / 10, i != 1) { pClanWeek = figure / 200 }));

        MapScr.gI().doClan();
        ClanPopupQor.gI().changeTab(tab);
        return ClanPopupQor.gI();

        string logLine(int i)
        {
            // Runs through all six kinds: entries 0 to 4 give 1 to 5, and entry 5 gives 0. Two
            // kinds have no person, so their line starts with the comma.
            int kind = (i + 1) % 6;
            string who = kind is ClanInfo.CREATE_CLAN or ClanInfo.FREE_MONEY ? "" : names[i % 3];
            return $"{who},{kind},{figure},20:15 03/03";
        }
    }

    static void askAboutLongestName()
    {
        ClanPopupQor window = openClan(ClanPopupQor.TAB_MEMBERS, 30);
        // With 30 members the longest name belongs to every third one, from the first on. The
        // click selects by name, and the menu is closed so that it does not cover the question.
        window.clickItemThanhVien(LongestClanName);
        GameCanvas.closeMenu();
        window.performPopup(ClanPopupQor.ASK_EXPEL, 0);
    }

    static void scrollToClanNotice() => openClan(ClanPopupQor.TAB_INFO, 30).scrollThongTin.view.Position = 1;
}
