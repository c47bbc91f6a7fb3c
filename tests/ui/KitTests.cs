/*
 * Checks the building blocks of the game's windows: item cells, grids, lists, tabs, sliders and
 * panels. Each test builds its parts in the window opened by the base class, sends taps, drags or
 * changed data, and compares positions and the shared clicks list. Much of it concerns what
 * happens when content changes under the pointer: parts that stay must keep their place and
 * selection, while a click must not hit something that has only just appeared there. Tests that
 * depend on this delay let frames pass between showing and clicking.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar.Tests;

public class KitTests : KitTest
{
    /// <summary>
    /// Takes whatever number a handler adds: a cell's index, a button's number or a letter as its
    /// character code.
    /// </summary>
    readonly List<int> clicks = [];

    /// <summary>
    /// Five columns with a pitch of 34 fill the width of 170, and the height of 136 shows four
    /// rows. Every cell starts out empty.
    /// </summary>
    ItemGrid grid(int count)
    {
        ItemGrid made = new(window.objBg, 0, 0, 170, 136, 5, (index, _) => clicks.Add(index)) { pitch = 34 };
        made.show(new ItemGame[count]);
        return made;
    }

    /// <summary>
    /// A tier of -1 stands for no glow. The same tier needs different levels by type: a weapon
    /// reaches tier 4 at 21 here, a gem already at 11. T_ORDER is tried with the id that the base
    /// class registers as a scroll.
    /// </summary>
    [Theory]
    [InlineData(ItemGame.T_WEAPON, 1, 0, -1)]
    [InlineData(ItemGame.T_WEAPON, 1, 4, 0)]
    [InlineData(ItemGame.T_WEAPON, 1, 13, 3)]
    [InlineData(ItemGame.T_WEAPON, 1, 21, 4)]
    [InlineData(ItemGame.T_GEM, 1, 3, 1)]
    [InlineData(ItemGame.T_GEM, 1, 11, 4)]
    [InlineData(ItemGame.T_ORDER, Scroll, 2, 1)]
    [InlineData(ItemGame.T_MON4, 1, 9, -1)]
    public void The_level_sets_tier_and_glow_and_an_empty_cell_has_none(int type, int id, int level, int tier)
    {
        ItemCell cell = new(window.objBg, 0, 0, 32);
        // The sprite of the fresh cell serves as the reference for "empty".
        Sprite empty = cell.obj.Sprite;
        cell.show(item(type, level, id));
        Assert.Same(tier < 0 ? empty : LoadData.sprCellColor[tier], cell.obj.Sprite);
        Assert.Equal(tier >= 0, cell.obj.Find("glow") != null);

        // Ticked on purpose, so that show(null) is seen to clear the tick as well as the sprite
        // and the children.
        cell.isTicked = true;
        cell.show(null);
        Assert.Equal((empty, 0, false), (cell.obj.Sprite, cell.obj.Children.Count, cell.isTicked));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(10)]
    public void Two_halves_have_one_border_between_them(float overlap)
    {
        const float W = 100, LINE = 6;
        // With an overlap of 10 the frame is 190 wide, too narrow for two halves of 100 side by
        // side, so they must share space.
        WindowFrame frame = WindowFrame.bare(window.objBg, 0, 0, 2 * W - overlap, 80, "halves");
        (WindowFrame left, WindowFrame right) = frame.addHalves(W, "left", W, "right");
        // The left sheet has to reach at least one line width past the start of the right one;
        // otherwise two border lines would stand next to each other.
        Assert.True(sheet(left).Right - sheet(right).Left >= LINE);

        static (float Left, float Right) sheet(WindowFrame half)
        {
            // The border is the last image added to a half. Its position is in pixels, so it is
            // divided by the zoom to be comparable with the width in units.
            UIObject border = half.obj.Children.OfType<UIImage>().Last();
            float x = border.WorldPosition.X / GameMidlet.zoomLevel, side = mUILib.getWidth(border.Width) / 2;
            return (x - side, x + side);
        }
    }

    [Fact]
    public void A_late_icon_appears_and_is_fitted_to_its_cell()
    {
        ItemCell cell = new(window.objBg, 0, 0, 32);
        cell.show(item(ItemGame.T_HP, icon: 9000));
        // The picture comes after the cell was shown, so the cell itself must react to it. The
        // expected width is 32 * 0.8 = 25.6.
        ManagerImgSmall.reciveImage(9000, Util.cast(Pictures.png(128, 128)));
        frames();
        Assert.Equal(32 * 0.8f, mUILib.getWidth(((UIObject)cell.obj.Find("icon")).Width), 2);
    }

    [Fact]
    public void Refreshing_a_grid_keeps_its_scroll_position_and_selection()
    {
        ItemGrid bag = grid(60);
        bag.list.view.Offset = new(0, 200);
        // Cell 22 is in the fifth row, which is in view at this offset.
        bag.select(22);
        Vector2 place = bag[22].obj.WorldPosition;

        // The same size, a longer and a shorter list: cell 22 exists in each, so neither it nor
        // the selection mark may move.
        foreach (int size in new[] { 60, 90, 50 })
        {
            bag.refresh(new ItemGame[size]);
            frames(5);
            Assert.Equal((place, place), (bag[22].obj.WorldPosition, bag.list.content.Find("objFocus").WorldPosition));
        }
        // Eleven items are filled up to three whole rows, 15 cells. Cell 22 is gone and with it
        // the selection, and three rows fit into the view, so nothing is left to scroll.
        bag.refresh(new ItemGame[11]);
        Assert.Equal((15, -1, Vector2.Zero), (bag.count, bag.selected, bag.list.view.Offset));

        bag.refresh(new ItemGame[60]);
        // The view is moved away from the start so that show(), unlike refresh(), is seen to
        // return to it.
        bag.list.view.Position = 1;
        bag.show(new ItemGame[60]);
        Assert.Equal(Vector2.Zero, bag.list.view.Offset);
    }

    // What a click does, and how often a double click does it. A double click never reaches the button (-1) that lies there afterwards.
    // A later click does, after so many milliseconds: sooner where that button was visible all along.
    [Theory]
    [InlineData("counts", new[] { 1, 1 }, 200)]
    [InlineData("is painted anew", new[] { 1, 1 }, 200)]
    [InlineData("opens a menu", new[] { 1 }, 500)]
    [InlineData("opens a menu", new[] { 1 }, 500, 30)]
    [InlineData("shows a panel", new[] { 1 }, 500)]
    [InlineData("closes the window", new[] { 1 }, 500)]
    public void A_double_click_stays_with_the_window_that_it_began_in(string first, int[] expected, int patience, float beside = 0)
    {
        UIObject beneath = place(GameCanvas.objGame, -1), button = null;
        paint();
        long start = now;
        doubleClick(button, beside);
        Assert.Equal(expected, clicks);

        // The time measured covers the double click and this tap. It may exceed the expected
        // patience by 100 ms at most.
        tap(beneath);
        Assert.InRange(now - start, patience, patience + 100);
        // In the first two cases the window's button still covers the one beneath and takes the
        // tap; in the others a button with -1 lies on top.
        Assert.Equal(first is "counts" or "is painted anew" ? 1 : -1, clicks[^1]);

        // Assigns the captured variable, so that act() can destroy the current button and put
        // another in its place during a click.
        void paint() => button = place(window.objBg, 1, act);

        void act()
        {
            if (first == "is painted anew")
            {
                button.Destroy();
                paint();
            }
            else if (first == "opens a menu") place(Modal.cover(GameCanvas.objMenu, "menu").root, -1);
            else if (first == "shows a panel") place(new InfoPanel(window.objBg, 0, 0, 90, 90, 80, "panel").obj, -1);
            else if (first == "closes the window") window.close();
        }

        // The number is recorded before the follow-up runs, so it counts even if that destroys the
        // button.
        UIObject place(DisplayObject parent, int number, Action then = null) =>
            mUILib.createButton(parent, 0, 0, 50, 50, null, new Call(() => { clicks.Add(number); then?.Invoke(); }));
    }

    // A tap beside the buttons skips a text or closes a menu. The next text or the map takes a click again soon.
    [Theory, InlineData(true), InlineData(false)]
    public void After_a_tap_beside_the_buttons_a_quarter_of_a_second_is_enough(bool hasNextText)
    {
        // The open window would cover the button on the map, so it is closed first.
        window.close();
        UIObject next = mUILib.createButton(GameCanvas.objGame, 0, 0, 50, 50, null, new Call(() => clicks.Add(1)));
        if (hasNextText)
        {
            Modal first = Modal.cover(GameCanvas.objMenu, "first");
            first.onTap(() =>
            {
                first.hide();
                // The variable now points to the second text, which is therefore what the later
                // tap aims at.
                next = Modal.cover(GameCanvas.objMenu, "next").onTap(() => clicks.Add(1)).root;
            });
            tap(first.root);
        }
        else
        {
            MenuLeftQor.gI().startAt([new("", 0)], 0);
            tap(MenuLeftQor.gI().objBg);
        }
        long start = now;
        tap(next);
        Assert.Equal([1], clicks);
        Assert.InRange(now - start, 200, 300);
    }

    [Theory]
    [InlineData(0, new[] { 7 })]
    [InlineData(13, new int[0])]
    public void A_drag_selects_nothing_and_a_refresh_loses_no_click(float way, int[] expected)
    {
        ItemGrid bag = grid(60);
        Vector2 from = middleOf(bag[7].obj), to = from + new Vector2(0, way);
        touch(TouchPhase.Began, from);
        // The refresh falls between press and release. Without movement the click must still reach
        // cell 7; 13 pixels of movement make it a drag.
        bag.refresh(new ItemGame[60]);
        touch(TouchPhase.Moved, to);
        touch(TouchPhase.Ended, to);
        Assert.Equal(expected, clicks);
    }

    [Fact]
    public void A_touch_that_stops_a_list_neither_chooses_nor_closes()
    {
        UIImage menu = mUILib.createButton(window.objBg, 0, 0, 200, 200, null, null);
        // Lies behind the list and would record -1 if a touch went through to it.
        menu.Get<ImageClickButton>().actionUp = new Call(() => clicks.Add(-1));
        ItemGrid rows = new(menu, 0, 0, 170, 136, 5, (index, _) => clicks.Add(index)) { pitch = 34 };
        rows.show(new ItemGame[100]);
        Vector2 place = middleOf(rows[12].obj);
        touch(TouchPhase.Began, place);
        // Moving in four steps, each with its own frames, gives the list speed, so it glides on
        // after the release.
        for (int i = 1; i <= 4; i++) touch(TouchPhase.Moved, place + new Vector2(0, 20 * i));
        touch(TouchPhase.Ended, place + new Vector2(0, 80));
        // This click only stops the gliding list: it chooses no row and does not reach the menu.
        // The next one, on the resting list, counts.
        click(place);
        Assert.Empty(clicks);
        click(place);
        Assert.Single(clicks);
    }

    /// <summary>
    /// The numbers fit a middle of 50 and 0.8 for each pixel: 5 pixels give 54, 20 give 66. Either
    /// way a single value is reported.
    /// </summary>
    [Theory]
    [InlineData(5, new[] { 54 })]
    [InlineData(20, new[] { 66 })]
    public void A_slider_jumps_to_a_tap_or_follows_a_drag(float way, int[] expected)
    {
        Slider slider = Slider.create(window.objBg, 0, 0, 0, clicks.Add);
        Vector2 middle = middleOf((UIObject)slider.Object), to = middle + new Vector2(way, 0);
        touch(TouchPhase.Began, middle);
        touch(TouchPhase.Moved, to);
        touch(TouchPhase.Ended, to);
        Assert.Equal(expected, clicks);
    }

    [Fact]
    public void The_item_panel_covers_cells_and_closes_before_the_picker()
    {
        // Lies under the picker and the panel; clicks must stay empty, so no tap may get through
        // to it.
        ItemGrid beneath = grid(20);
        ItemPicker picker = new(window, 170, 34, (_, chosen) => window.updateItemInfo(chosen, 0, 0, null));
        picker.open([sword]);
        tap(picker.grid[0].obj);
        // A tap on the panel itself neither closes it nor chooses a cell behind it.
        tap(window.objPopupInfo);
        Assert.True(window.objPopupInfo.Active);

        strike(Key.Escape);
        Assert.Equal((false, true), (window.objPopupInfo.Active, picker.isOpen));
        // A tap outside closes the picker only: the window stays the current popup and the cell
        // that was hit records nothing.
        tap(beneath[0].obj);
        Assert.Equal((false, window), (picker.isOpen, GameCanvas.currentPop));
        Assert.Empty(clicks);
    }

    [Fact]
    public void Fashion_slots_do_not_overlap_and_a_folded_one_is_deselected()
    {
        bool[] isOpen = [true, true, true, false];
        EquipmentPanel panel = new(window.objBg, 0, 0, 194, 210, 36, isOpen) { onFashion = (slot, _) => clicks.Add(slot) };
        panel.show(Char.itMe());
        // Opens the last slot, so that all four are unfolded when their areas are compared.
        tap(panel.fashion[3].arrow);
        frames(30);
        Clip[] areas = [.. panel.fashion.Select(slot => slot.cell.obj.ScreenRect)];
        // Each area may intersect exactly one in the list, namely itself.
        Assert.All(areas, area => Assert.Single(areas, other => !other.Cut(area).Empty));

        tap(panel.fashion[3].cell.obj);
        // Folding a neighbour leaves the selection on slot 3; folding slot 3 itself removes it.
        // The panel writes these changes into the array it was given.
        tap(panel.fashion[2].arrow);
        Assert.True(panel.obj.Find("objFocus") != null);
        tap(panel.fashion[3].arrow);
        Assert.True(panel.obj.Find("objFocus") == null);
        Assert.Equal([3], clicks);
        Assert.Equal([true, true, false, false], isOpen);
    }

    [Fact]
    public void A_changing_state_is_rebuilt_at_most_twice_a_second()
    {
        int state = 0;
        List<int> built = [];
        StateWatch.on(window.objBg, () => state, () => built.Add(state));

        // Frames that pass after each change.
        foreach (int wait in new[] { 1, 10, 30 })
        {
            state++;
            frames(wait);
        }
        // 0 is built during registration and 1 on the first frame after the change. 2 has to wait
        // for the half second to pass and has become 3 by then, so it is never built.
        Assert.Equal([0, 1, 3], built);
    }

    // The button that replaces a pressed one between press and release.
    [Theory]
    [InlineData("Buy", false, new[] { 2 })]
    [InlineData("Sell", false, new int[0])]
    [InlineData("Buy", true, new int[0])]
    public void A_press_continues_on_a_rebuilt_button_but_not_on_another(string caption, bool isInNewWindow, int[] expected)
    {
        TextButton button = TextButton.ok(window.objBg, 0, 0, "Buy", () => clicks.Add(1));
        Vector2 place = middleOf(button.obj);
        touch(TouchPhase.Began, place);
        button.obj.Destroy();
        // The modal lies at the same place but counts as another window, so even a button with the
        // same caption must not continue the press.
        DisplayObject parent = isInNewWindow ? Modal.uncovered(mUILib.CreatePanel(window.objBg, 0, 0, 90, 90, "")).root : window.objBg;
        TextButton.ok(parent, 0, 0, caption, () => clicks.Add(2));
        // No frames ran since the exchange, so the release is the first event that the new button
        // gets.
        touch(TouchPhase.Ended, place);
        Assert.Equal(expected, clicks);
    }

    ScrollList people()
    {
        // Ten rows with a pitch of 25 make 250 units, of which the view shows 100.
        ScrollList list = new(window.objBg, 0, 0, 170, 100) { pitch = 25, wRow = 160, hRow = 23 };
        show(list, "ABCDEFGHIJ");
        return list;
    }

    // Shows a row for each letter. A small letter has the key of its capital and another look.
    void show(ScrollList list, string names) =>
        list.showRows(names.Select(name => new Row(char.ToUpperInvariant(name), name, row => Label.middle(row, $"{name}", 0, 0, mUILib.TAHOMA_NEW), _ => clicks.Add(name))), "");

    /// <summary>
    /// Looks a row up by its key, always a capital. It throws if two rows share the key.
    /// </summary>
    static UIObject rowOf(ScrollList list, char name) => (UIObject)list.content.Children.Single(row => Equals(row.Key, name));

    // How far the list is scrolled: to the edge of a row, or into one.
    [Theory, InlineData(100), InlineData(110)]
    public void Rows_that_stay_listed_keep_their_object_selection_and_place(float way)
    {
        ScrollList list = people();
        list.select('F');
        // The offset is in pixels. 100 units end exactly at the top of row E, 110 lie inside it.
        list.view.Offset = new(0, way * GameMidlet.zoomLevel);
        (UIObject chosen, UIObject changed) = (rowOf(list, 'F'), rowOf(list, 'G'));
        Vector2 place = chosen.WorldPosition;

        // In turn a row is added in front, rows in front are removed, one in front goes while one
        // joins at the end, and G changes its look. F must remain the same object, at the same
        // place and highlighted.
        foreach (string names in new[] { "XABCDEFGHIJ", "CDEFGHIJ", "CEFGHIJK", "CEFgHIJKL" })
        {
            show(list, names);
            Assert.Equal((chosen, place, LoadData.sprCell[1]), (rowOf(list, 'F'), chosen.WorldPosition, ((UIImage)chosen).Sprite));
        }
        // A changed look needs a new object, though the key is the same. The names are then
        // numbered by the new order.
        Assert.NotEqual(changed, rowOf(list, 'G'));
        Assert.Equal(Enumerable.Range(0, 9).Select(i => "row " + i), list.content.Children.Select(row => row.Name));
    }

    // The new list, the row where C was, and whether a click there counts at once.
    [Theory]
    [InlineData("ABCXDEFGHIJ", 'C', true)]
    [InlineData("ABDEFGHIJ", 'D', false)]
    [InlineData("XABCDEFGHIJ", 'B', false)]
    [InlineData("ABXCDEFGHIJ", 'X', false)]
    public void A_click_on_a_row_that_has_just_moved_there_is_ignored(string names, char there, bool counts)
    {
        ScrollList list = people();
        Vector2 place = middleOf(rowOf(list, 'C'));
        // Lets the delay from the first showing run out, so that only the change of the list can
        // block the click.
        frames(60);
        show(list, names);
        click(place);
        // Where C stayed in place the click counts at once. Otherwise it is dropped, and the same
        // click counts 40 frames later.
        Assert.Equal(counts ? [there] : [], clicks);
        frames(40);
        click(place);
        Assert.Equal(there, clicks[^1]);
    }

    // How far the list is scrolled.
    [Theory, InlineData(0), InlineData(110)]
    public void Removing_a_row_moves_the_next_one_under_the_pointer(float way)
    {
        const int ROW = 25, MANY = 20;
        // Forty different characters without upper or lower case, so each row has its own key.
        // Twenty remain after the loop.
        string names = string.Concat(Enumerable.Range(0, 2 * MANY).Select(i => (char)('一' + i)));
        ScrollList list = people();
        show(list, names);
        list.view.Offset = new(0, way * GameMidlet.zoomLevel);
        // At 110 this gives 110 / 25 + 1 = 5, the first row wholly in view, since it begins at
        // 125.
        int pointed = (int)way / ROW + 1;
        Vector2 place = middleOf(rowOf(list, names[pointed]));
        for (int i = 0; i < MANY; i++)
        {
            char next = names[pointed + 1];
            names = names.Remove(pointed, 1);
            // The pointer rests on the row that is about to go; the list must then put the next
            // one exactly there.
            Input.Pointer = place;
            show(list, names);
            Assert.Equal(place, middleOf(rowOf(list, next)));
        }
    }

    [Theory]
    [InlineData(false, new[] { 1 })]
    [InlineData(true, new int[0])]
    public void An_item_can_be_clicked_at_once_unless_its_cell_held_another(bool hadOther, int[] expected)
    {
        ItemGrid bag = grid(5);
        ItemGame thing = item(ItemGame.T_HP);
        bag.refresh([thing, hadOther ? sword : null]);
        frames(60);
        Vector2 place = middleOf(bag[1].obj);
        // The item moves into the second cell. If that was empty, a click can mean nothing else
        // and counts at once; if it held the sword, the click may have been meant for that.
        bag.refresh([null, thing]);
        click(place);
        Assert.Equal(expected, clicks);
    }

    [Fact]
    public void Rows_with_the_same_key_keep_their_places_and_take_clicks()
    {
        ScrollList list = people();
        const string NAMES = "ABCDdEFGHIJ";
        show(list, NAMES);
        list.view.Offset = new(0, 110 * GameMidlet.zoomLevel);
        frames(60);
        // D and d have the same key, so the row is found by its position in the list.
        UIObject second = (UIObject)list.content.Children[NAMES.IndexOf('d')];
        Vector2 place = middleOf(second);
        show(list, NAMES);
        Assert.Equal(place, middleOf(second));
        click(place);
        Assert.Equal(['d'], clicks);
    }

    [Fact]
    public void A_removed_item_leaves_a_gap_and_new_ones_come_last()
    {
        ItemGame[] things = [.. Enumerable.Range(0, 6).Select(_ => item(ItemGame.T_HP))];
        ItemGrid choice = new(window.objBg, 0, 0, 170, 136, 5, (_, thing) => clicks.Add(Array.IndexOf(things, thing))) { pitch = 34, leavesGaps = true };
        choice.show(things[..4]);
        // Items 1 and 2 leave gaps, so item 3 keeps its cell and the new item 4 follows behind it.
        choice.refresh([things[0], things[4], things[3]]);
        Assert.Equal([things[0], null, null, things[3], things[4]], shown());
        // Item 1 returns to the cell it had before, while item 5, never shown until now, goes to
        // the end.
        choice.refresh([things[1], things[5], things[3]]);
        Assert.Equal([null, things[1], null, things[3], null, things[5]], shown());
        // show() starts afresh and keeps no gaps.
        choice.show([things[5], things[3]]);
        Assert.Equal([things[5], things[3]], shown());

        // The grid fills up its rows with empty cells; the double Reverse cuts those off the end
        // and leaves the gaps in between.
        IEnumerable<ItemGame> shown() => Enumerable.Range(0, choice.count).Select(i => choice[i].item).Reverse().SkipWhile(thing => thing == null).Reverse();
    }

    [Fact]
    public void A_chosen_tab_is_not_covered_by_the_mark_for_more_tabs()
    {
        TabStrip strip = new(window.objBg, 0, 0, 150, 23, "tabs", _ => { });
        strip.show(["a", "b", "c", "d", "e", "f"], 3);
        frames();
        int mark = strip.list.obj.Children.Where(child => child.Name == "more" && child.Active).Max(child => ((UIObject)child).ScreenRect.Width);
        // The chosen tab ends where the mark begins, with up to 2 pixels of overlap allowed. The
        // last tab has no mark after it and ends flush with the strip.
        Assert.InRange(beyond(3), mark - 2, mark);
        strip.select(5);
        Assert.Equal(0, beyond(5));

        // Returns the pixels from the tab's end to that of the strip.
        int beyond(int tab)
        {
            Clip area = strip.list.obj.ScreenRect, face = strip[tab].ScreenRect;
            return area.X + area.Width - face.X - face.Width;
        }
    }

    [Fact]
    public void Money_follows_the_model_and_stays_in_its_box()
    {
        MoneyBox box = MoneyBox.xu(window.objBg, 0, 0, 60);
        int size = box.text.text.FontSize;
        // Far too long for a box of 60 at the normal size, so the text has to be made to fit.
        Char.itMe().xu = 999_999_999_999_999;
        frames();
        Assert.True(box.text.text.LinesRect.X > box.obj.ScreenRect.X);
        Char.itMe().xu = 1500;
        frames();
        // The short amount must have its original font size again, so fitting the long one leaves
        // no trace.
        Assert.Equal(("1.500", size), (box.text.strText, box.text.text.FontSize));
    }
}
