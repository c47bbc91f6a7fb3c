/*
 * Adds the smith's windows to the random game. Smithing takes the next Work from a shuffled queue,
 * lets Supply put its items into the server's bag, opens the window and hands the taps to Play,
 * which mixes them with interruptions. The taps are delegates built by Pick, Tick and StartWork;
 * they look objects up by name when they run and do nothing if a window has closed or changed
 * meanwhile. Random choices come from the shared dice, so a seed must be set first.
 */
using Kessar.Engine;
using Kessar.Server;

namespace Kessar.Tests;

// Visits to the smith.
public sealed partial class BelongingsTests
{
    /// <summary>One kind of work: its window, the items that it needs, and the taps that fill the window.</summary>
    sealed record Work(int Code, Item[] Supplies, Action[] Taps);

    /// <summary>
    /// Indexes into the list from Works, in shuffled order. They stay valid because the list has
    /// the same length and order at each call.
    /// </summary>
    readonly Queue<int> worksAhead = [];

    /// <summary>
    /// Built anew for each visit, because the items are handed over to the server's bag and must
    /// not be shared between visits, and because their counts and locks are drawn again.
    /// </summary>
    Work[] Works() =>
    [
        new(Any(ItemGame.U_CUONGHOA, ItemGame.U_CUONGHOA_GOLD), [Gear(96, dice.Next(4)), Stack(0), Stack(2), Stack(248)], [Pick("equipment"), Tick(3)]),
        new(ItemGame.UI_LUYEN_VK_FUSHION, [Gear(967, 0), .. Enumerable.Range(975, 5).Select(id => new Item { Template = id, Quantity = Any(5, 8) })],
            [Pick("weapon"), Tick(5)]),
        new(ItemGame.U_TACH_HUYEN_TINH, [Gear(96, 3), Gear(97, 9)], [Pick("equipment")]),
        new(ItemGame.U_HOAN_CHUYEN_TRANG_BI, [Gear(95, 5), Gear(98, 0), Stack(271)], [Pick("source"), Pick("target"), Pick("stone")]),
        new(ItemGame.U_THAN_CAP_TINH_LUYEN, [Gear(291, 14), Stack(846), .. Singles(846, 14)], [Pick("equipment")]),
        new(Any(ItemGame.U_GHEP_NGOC, ItemGame.U_GHEP_NGOC_KHOA), [Stack(0), Stack(1), Stack(2)], [Tick(3)]),
        new(ItemGame.U_LUYEN_THACH, [Stack(10), .. Singles(455, 3)], [Tick(4)]),
        new(ItemGame.U_TINH_LUYEN_AO, [Gear(96, 0), .. Singles(456, 2)], [Tick(3)]),
        new(ItemGame.U_TINH_LUYEN_THU, [Gear(97, 12), .. Singles(454, 20)], [Tick(21)]),
        new(ItemGame.U_KHAM_NGOC, [Gear(291, 0), Gem(640), Stack(1), Stack(2)], [Pick("equipment"), Pick("gem"), Tick(2)]),
        new(ItemGame.U_THAO_NGOC, [new() { Template = 291, Gems = [Gem(640), Gem(641)] }], [Pick("equipment")]),
        new(ItemGame.U_LUYEN_NGOC, [Gem(640), Gem(641)], [Pick("gem"), Tick(1)]),
        new(ItemGame.U_GOT_NGOC, [Gem(640)], [Pick("gem")]),
        new(ItemGame.U_LUYEN_TRUC, [.. server.Game.World.BattlePass.Scrolls[0].Materials.Select(need => new Item { Template = need.Item, Quantity = need.Quantity })],
            [Pick("recipe")]),
        new(ItemGame.U_TRUC_LUYEN, [Gear(291, 0), .. Singles(905, 3)], [Pick("equipment"), Tick(3)]),
    ];

    Item Gear(int template, int upgrade) => new() { Template = template, Upgrade = upgrade, Locked = OneIn(2) };

    /// <summary>
    /// One or three pieces, so that a stack is sometimes too small for the work.
    /// </summary>
    Item Stack(int template) => new() { Template = template, Quantity = Any(1, 3), Locked = OneIn(3) };

    Item Gem(int template) => new() { Template = template, Upgrade = 1, Locked = OneIn(2) };

    /// <summary>
    /// Separate objects, one slot each, for windows where several materials are ticked one by one.
    /// </summary>
    static IEnumerable<Item> Singles(int template, int count) => Enumerable.Range(0, count).Select(_ => new Item { Template = template });

    /// <summary>Does the next kind of work. They take turns, so that a short game includes all of them.</summary>
    void Smithing()
    {
        Work[] works = Works();
        // Refilled once empty, so the fifteen kinds all come up before one repeats.
        if (worksAhead.Count == 0)
            foreach (int next in Enumerable.Range(0, works.Length).OrderBy(_ => dice.Next())) worksAhead.Enqueue(next);
        Work work = works[worksAhead.Dequeue()];

        // Sending the bag would hide what went wrong before.
        Settle();
        Belongings.AssertSameAsKept(server.Game);
        OnServer(player => Supply(player, work.Supplies));
        Map.openPopup(work.Code);
        frames(2);
        // The start is tried twice, with the currency drawn again each time: the second try meets
        // whatever the first has left behind.
        Play(GameCanvas.currentPop, [.. work.Taps, StartWork, StartWork]);
        if (ModeTray.isNeeded) Map.resetButton();
    }

    /// <summary>Puts the items into the first slots, so that windows offer them first.</summary>
    void Supply(Player player, Item[] supplies)
    {
        // Overwrites what was in those slots, on the server alone; SendBag must follow so that the
        // client's bag agrees again. The longest list has 21 items and has to fit.
        supplies.CopyTo(player.Self.Bag, 0);
        // Three times in four the last four slots are emptied to make room for results. Otherwise
        // the bag may be full, which tests the refusal.
        if (!OneIn(4)) Array.Clear(player.Self.Bag, player.Self.Bag.Length - 4, 4);
        (player.Self.Yen, player.Self.Silver) = (Any(0, 100_000, 100_000), player.Self.Silver + 5000);
        player.SendBag();
        player.SendMoney();
    }

    /// <summary>Clicks an object if it is there and visible. Each name is looked for inside the one before.</summary>
    static void ClickIfShown(params string[] path)
    {
        DisplayObject window = GameCanvas.currentPop is { } popup ? popup.objBg : Stage.Find("ModeTray");
        // A missing or inactive parent turns the rest of the path into null, so nothing is
        // clicked.
        DisplayObject found = path.Aggregate(window, (parent, name) => parent != null && parent.Active ? parent.Find(name) : null);
        if (found != null) found.Get<ImageClickButton>().action.performAction();
    }

    void PressIfShown(string caption)
    {
        // Skipped while a dialog is open, since the dialog covers the buttons behind it.
        if (GameCanvas.currentDlg == null && shown(caption) is { } text && text.Parent.Get<ImageClickButton>() is { } button) button.action.performAction();
    }

    /// <summary>
    /// Takes the first item that the picker offers, which is why Supply fills the first slots. The
    /// exchange lets an answer arrive before the select button is looked for.
    /// </summary>
    Action Pick(string slot) => () =>
    {
        ClickIfShown(slot);
        ClickIfShown("picker", "item0");
        exchange();
        PressIfShown(mText.select);
    };

    Action Tick(int materials) => () =>
    {
        for (int i = 0; i < materials; i++)
        {
            ClickIfShown("materials", "item" + i);
            // In the other windows a click is enough to tick a material; this one needs its select
            // button pressed after each.
            if (GameCanvas.currentPop is not LuyenNgocPopupQor) continue;
            exchange();
            PressIfShown(mText.select);
        }
    };

    void StartWork()
    {
        ClickIfShown(Any("payYen", "payXu"));
        PressIfShown(mText.BEGIN);
    }
}
