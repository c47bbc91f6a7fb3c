/*
 * Fills the quest windows with made-up quests, and shows the handbook, the list of zones and the
 * window for automatic play. Most scenes put their data into the static lists and fields of the
 * game first and then call init on the window, so the data must be complete before that call. The
 * zone scene differs: it feeds the window a message in the server's format.
 */
namespace Kessar.Tests;

partial class Scenes
{
    /// <summary>
    /// Long enough to wrap, and with a line break inside, so both the quest box and the log have to
    /// lay out a full text.
    /// </summary>
    const string ChiefsWords = "The boars of the meadow have trampled our rice again. Take a weapon from the smith, "
        + "go east through the gate and drive ten of them off.\nCome back to me when it is done, and mind the old tiger by the lake.";

    static readonly Scene[] quests =
    [
        new("quest-box", () =>
        {
            ChatTaskPopupQor.gI().indexFocus = 0;
            ChatTaskPopupQor.gI().start(ChiefsWords, [mText.nhan, mText.quayLaiSau, mText.khong], new() { template = new() { name = "Chief Bamboo" } });
        }),
        new("quest-log", () =>
        {
            string[] steps = ["Talk to the chief", "Defeat toads", "Defeat boars", "Gather herbs", "Report back"];
            // The array of numbers runs parallel to steps: the steps of talking hold -1, the
            // others the amount to reach. A step added to one array needs an entry in the other.
            Char.itMe().taskMaint = new(5, 2, "The trampled rice", ChiefsWords, steps, [-1, 5, 10, 3, -1], 4);
            TaskListPopupQor.gI().init();
        }),
        new("quest-log-orders", () =>
        {
            ManagerDataGame.listMonsterTemplate = [new() { name = "Boar" }];
            // The two orders differ in kind, a daily quest and a bounty, so the log has one of
            // each to list.
            MapScr.taskOrders.Add(new(TaskOrderGame.TASK_DAY, 3, 10, "Daily quest", "They roam the meadow east of the town.", 0, 2, "Boar"));
            MapScr.taskOrders.Add(new(TaskOrderGame.TASK_BOSS, 1, 1, "Bounty", "Report to the officer.", 0, 2, "Boar"));
            (MapScr.typeba, MapScr.indexMenu) = (2, 1);
            TaskListPopupQor.gI().init();
        }),
        new("quest-handbook", () =>
        {
            string[] titles = [mText.cuongHoa, mText.luyenNgoc, mText.haiPhutMayman, mText.ZONE, mText.map, mText.ruong, mText.thachDau];
            // The titles are borrowed from existing captions and the entries share one body text,
            // so only the titles differ.
            TanThuPopupQor.listTanThu = [.. titles.Select(title => new TanThuTemplate(0, title, mText.USE_THUC_AN, 0, 1, 0, 1))];
            TanThuPopupQor.gI().init();
            // A tab can be clicked only after init has built the window.
            TanThuPopupQor.gI().clickTab(1);
        }),
        new("auto-play", () => autoPlay(scrolled: 0)),
        new("auto-play-end", () => autoPlay(scrolled: 1)),
        new("quest-zones", () =>
        {
            (LoadMapgame.mapName, LoadMapgame.zoneID) = ("Làng Trúc Hạ", 2);
            // The second byte, 04, is the number of channels, and four groups follow it: a number,
            // a quoted name, an empty text and some plain values. Dropping a channel without
            // lowering the count would make the reader take the wrong bytes.
            string channels = "01 04 00 'Kênh 1' '' 00000000 00  01 'Kênh 2' '' 00000000 01  02 'Kênh 3' '' 00000000 02  03 'Kênh 4' '' 00000000 00";
            // Writes two bytes per zone, the first spread over 0 to 22 by the remainder: zone 3
            // gives 21, written as 15. The 1E put before these pairs is 30 in hexadecimal, so it
            // must change together with the range.
            string zones = string.Concat(Enumerable.Range(0, 30).Select(zone => $"{zone * 7 % 23:X2}01"));
            ZonePopupQor.gI().openZonePopup(new(CmdMsg.OPEN_UI_ZONE, Wire.Bytes(channels + "1E 14" + zones)));
        }),
    ];

    static void autoPlay(float scrolled)
    {
        // The list begins with null, so a skill's index equals its id from 1 to 5. The list of
        // flags has six entries for the same reason, and its entry 0 belongs to no skill.
        Skill[] skills = [.. Enumerable.Range(1, 5).Select(id =>
            new Skill { template = new() { id = (sbyte)id, type = Skill.S_CLICK_USE_ATTACK, iconId = Samples.Item(40 + id).template.iconID } })];
        (MapScr.listSkillBuff, MapScr.isAutoSelectSkillBuff) = ([null, .. skills], [[false, true, true, false, true, false]]);
        ManagerDataGame.listHuyHieuTemplate = [new() { type = 1, name = "Hero of the lake" }, new() { type = 2, name = "Explorer" }];
        (Char.itMe().listHuyHieu, Char.itMe().typeHuyHieu) = ([new(1, 0), new(2, 200_000)], 2);
        AutomaticPopupQor.gI().init();
        // The scroll view is the parent of the list and exists only after init. The two scenes
        // pass 0 and 1, for the start and the end of the list.
        Engine.Stage.Find("listAuto").Parent.Get<Engine.ScrollView>().Position = scrolled;
    }
}
