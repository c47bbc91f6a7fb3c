/*
 * Shows the ranking tables, the arena ladder, the list of matches, the community links and the
 * exploration book. The rows come from rankedName and rankedTeams, which compute them from the
 * position, so a scene looks the same at each run. The ladder and the match list both fill
 * MapScr.vList and clear it first. The book and the links need their sample pictures loaded before
 * the window asks for them.
 */
using Kessar.Engine;

namespace Kessar.Tests;

partial class Scenes
{
    static readonly Scene[] rankings =
    [
        new("ranks-wealth", () => ranking(TopPopupQor.T_DAIGIA, 12)),
        new("ranks-level", () => ranking(TopPopupQor.T_LEVEL, 3)),
        new("ranks-clans", () => ranking(TopPopupQor.T_GIATOC, 12)),
        new("ranks-chests", () => ranking(TopPopupQor.T_HANGDONG, 4)),
        new("ranks-none", () => ranking(TopPopupQor.T_GIATOC, 0)),
        new("ranks-entrants", () => TopPopupQor.gI().init(TopPopupQor.T_GIAI_DAU, mText.list, rankedTeams(8), true, 8)),
        new("ranks-pairings", () => TopPopupQor.gI().init(TopPopupQor.T_GIAI_DAU, mText.ketQua, rankedTeams(7), false, 8)),
        new("ranks-ladder", () => arenaLadder(1, 2, 37, 1234, 1235)),
        new("ranks-ladder-few", () => arenaLadder(9, 128, 20_000)),
        new("ranks-ladder-none", () => arenaLadder()),
        new("ranks-matches", () => matchList(12)),
        new("ranks-matches-none", () => matchList(0)),
        new("ranks-links", () => communityLinks(2, 3, 6, 1, 0)),
        new("ranks-links-none", () => communityLinks()),
        new("book-monsters", () => explorationBook(BookExploreTemplate.T_MONSTER, 12, new() { level = 1, unlock = 1, number = 3 })),
        new("book-locked", () => explorationBook(BookExploreTemplate.T_MONSTER, 1, null)),
        new("book-beasts", () => explorationBook(BookExploreTemplate.T_LINHTHU, 14, new() { level = 3, unlock = 2 })),
        new("book-badges", () => explorationBook(BookExploreTemplate.T_HUY_HIEU, 19, new() { level = 1, unlock = 0 })),
    ];

    /// <summary>
    /// Repeats three names in turn, a usual one, a very wide one and a short one, so neighbouring
    /// rows differ in width.
    /// </summary>
    static string rankedName(int place) => (place % 3) switch { 0 => "Nguyệt Cầm", 1 => "WWWWWWWWWWWWWW", _ => "Lam" };

    /// <summary>
    /// The figures fall with the place. The shift is by 3 * i bits, which divides by 8 at each
    /// place: 2,000,000,000, then 250,000,000, then 31,250,000, down to 1 at index 10 and 0 at
    /// index 11. The type also falls, from 7 to below zero after the eighth row.
    /// </summary>
    static List<TOPInfoQor> rankedTeams(int count) => [.. Enumerable.Range(0, count).Select(i => new TOPInfoQor
    {
        name = rankedName(i), mainName = rankedName(count - i + 1), des = $"{40 - i}", level = 130 - 9 * i, coin_lock = 2_000_000_000L >> 3 * i, type = 7 - i,
    })];

    static void ranking(int table, int count)
    {
        TopPopupQor.gI().initNew(table, mText.top + mText.TAB_TOP[0], rankedTeams(count), false, 0);
        // Chooses the tab of the table as a player would. A table without such a tab is left as
        // initNew opened it.
        if (Stage.Find("TopPopup").Find("tab " + table) is UIObject tab) tab.Get<ImageClickButton>().press();
    }

    /// <summary>
    /// Makes one row for each rank given; without arguments the ladder is empty. Rows at even
    /// positions carry the text for a possible challenge and the odd ones the empty text, so both
    /// forms stand side by side.
    /// </summary>
    static void arenaLadder(params int[] ranks)
    {
        MapScr.vList.Clear();
        MapScr.vList.AddRange(ranks.Select((rank, i) => new RankedObj(i, rankedName(i), rank, i % 2 == 0 ? mText.canThachDau : mText.EMPTY_INFO)
        {
            classId = 1, cgender = 1, hair = 2, levelWp = 5, levelBody = 5, levelLeg = 5, aoChoangId = -1, strTime = "12:30",
        }));
        RandkedPopupQor.gI().init(mText.thachDau, 1);
    }

    static void matchList(int count)
    {
        MapScr.vList.Clear();
        // The two names are neighbours in the cycle of three, so the opponents in a row always
        // have different names.
        MapScr.vList.AddRange(Enumerable.Range(0, count).Select(i => new DunItemObj(i, rankedName(i), rankedName(i + 1))));
        ListPopupQor.gI().init();
    }

    /// <summary>Opens a list with one row for each number of rewards.</summary>
    static void communityLinks(params int[] sizes)
    {
        const int FIRST_ICON = 4530, ICONS = 3;
        // Two sets of four make eight rewards, which is the largest size that a row may ask for; a
        // larger one makes the slice throw.
        RewardObj[] all = [.. someRewards(), .. someRewards()];
        for (int i = 0; i < ICONS; i++) Samples.LoadIcon(FIRST_ICON + i);
        CongDongPopup.gI().init();
        CongDongPopup.giftReceive = [1, 2];
        // The list is filled after init and drawn by the refresh at the end. Icons repeat after
        // three rows, so the fourth row has the icon of the first. A size of 0 gives a row without
        // rewards and without a link.
        CongDongPopup.list.AddRange(sizes.Select((size, i) => new RewardGiftTemplateQor
        {
            ID = (short)i, iconID = (short)(FIRST_ICON + i % ICONS), link = size > 0 ? "https://example.org" : null,
            type = [.. all[..size].Select(reward => reward.type)], idReward = [.. all[..size].Select(reward => reward.idReward)], number = new long[size],
        }));
        CongDongPopup.gI().refresh();
    }

    /// <summary>
    /// Opens the book at one entry. The tab and the id must belong together, since the entry's
    /// button is looked up after the tab is clicked. A null progress leaves the list of explored
    /// entries empty, which gives the locked view.
    /// </summary>
    static void explorationBook(int tab, int id, BookExploreObj progress)
    {
        Samples.LoadBook();
        BookExploreTemplate entry = ManagerDataGame.getBookTemplate(id);
        // Only entries of the monster tab need the picture of a monster, and idItem is its number
        // there.
        if (tab == BookExploreTemplate.T_MONSTER) Samples.LoadMonster(entry.idItem);
        ManagerDataGame.listBookExplore.Clear();
        // The progress is tied to the template found above, so callers give only the level, the
        // unlocked stage and the number.
        progress?.template = entry;
        if (progress != null) ManagerDataGame.listBookExplore.Add(progress);
        BookPopup.gI().init();
        BookPopup.gI().clickBut(tab);
        Stage.Find("entry " + id).Get<ImageClickButton>().press();
    }
}
