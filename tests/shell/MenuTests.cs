/*
 * Checks the menus of MenuQor and MenuLeftQor: when an entry runs, which entry a quest picks by
 * itself, and where the entries stand. A test passes commands to startAt, presses or strikes one
 * and reads the shared log, into which a command made by the helper writes its caption. With isNpc
 * set, the menu is a ring around the focused NPC or player, held in rectVong; otherwise it is a
 * bar. So focus has to come before startAt in the ring tests.
 */
using System.Text.Json;
using Kessar.Engine;

namespace Kessar.Tests;

public class MenuTests : ShellTest
{
    static MenuQor menu => MenuQor.gI();

    public MenuTests() => emptyScreen();

    List<CommandGame> entries(int count) => [.. Enumerable.Range(0, count).Select(i => command($"entry {i}"))];

    static void focus(int template, int x = 256, int y = 200)
    {
        // With the camera at zero, map units count from the window's corner. At zoom 2.5, 1280 by
        // 720 pixels are 512 by 288 units, so x 256 is the middle and (510, 288) the lower right
        // corner.
        LoadMapgame.cm = default;
        Char.itMe().npcFocus = new() { x = x, y = y, h = 40, template = new() { npcTemplateId = template } };
    }

    [Fact]
    public void An_entry_runs_after_the_menu_closes_and_leaves_the_list()
    {
        List<CommandGame> list = [command("other"), new("chosen", new Act(() => log.Add($"menu open: {GameCanvas.menu != null}")))];
        menu.startAt(list, 0);
        press("chosen");
        // The press alone runs nothing. The choice is kept for the next frames, so that the entry
        // finds its menu already closed.
        Assert.Empty(log);
        frames();
        Assert.Equal(["menu open: False"], log);

        menu.startAt([], 0);
        Assert.Null(GameCanvas.menu);
        // Neither the choice nor the start with an empty list may take entries out of the caller's
        // own list.
        Assert.Equal(2, list.Count);
    }

    [Fact]
    public void A_single_entry_runs_at_once()
    {
        menu.startAt(entries(1), 0);
        // It ran inside startAt, before any frame.
        Assert.Equal(["entry 0"], log);
        Assert.Null(GameCanvas.menu);
    }

    // Quest -1 means none; the targeted NPC is number 10.
    [Theory]
    [InlineData(0, 6, nameof(mText.FINISH_TASK))]
    [InlineData(0, 2, nameof(mText.noiChuyen))]
    [InlineData(1, 0, nameof(mText.TASK_3))]
    [InlineData(3, 0, nameof(mText.giaoDich))]
    [InlineData(3, 1, null)]
    [InlineData(7, 3, nameof(mText.TASK_15))]
    [InlineData(8, 2, nameof(mText.noiChuyen))]
    [InlineData(8, 1, null)]
    [InlineData(32, 1, nameof(mText.GET_XaBeng))]
    [InlineData(42, 2, nameof(mText.FINISH_TASK))]
    [InlineData(45, 2, null)]
    [InlineData(-1, 0, nameof(mText.TASK_3))]
    [InlineData(0, 6, null, true)]
    public void A_quest_picks_the_entry_that_its_step_needs(short quest, int step, string picked, bool isLien = false)
    {
        focus(10);
        // Setting isLien holds the pick back: the last case repeats the first one's quest and
        // step.
        GameCanvas.isLien = isLien;
        Char.itMe().taskMaint = quest < 0 ? null : new(quest, step, "", "", [], [], 0);
        string[] captions = [mText.noiChuyen, mText.giaoDich, mText.TASK_3, mText.TASK_15, mText.GET_XaBeng, mText.FINISH_TASK];
        menu.startAt([.. captions.Select(command)], 0, isNpc: true, isTask: true);
        // Attribute arguments must be constants, so a case names a field of mText and reflection
        // reads its text.
        Assert.Equal(picked == null ? [] : [(string)typeof(mText).GetField(picked).GetValue(null)], log);
        Assert.Equal(picked == null, menu.isShow);
    }

    [Fact]
    public void On_a_slow_line_a_quests_entry_is_chosen_once_per_answer()
    {
        focus(10);
        Char.itMe().taskMaint = new(0, 2, "", "", [], [], 0);
        open();
        // The first choice is still unanswered, so this second menu must not send it again.
        open();
        Assert.Single(log);

        MapScr.CloseWait();
        open();
        Assert.Equal(2, log.Count);

        // The menu arrives in the last second of the wait for it. The answer to its entry takes as long again.
        MapScr.startWait();
        MapScr.timeWaitAction = 1;
        open();
        // More than 1 shows that choosing began a new wait instead of using up the rest of the old
        // one.
        Assert.Equal((3, true), (log.Count, MapScr.timeWaitAction > 1));

        void open() => menu.startAt([command(mText.noiChuyen), command("chest")], 0, isNpc: true, isTask: true);
    }

    [Theory]
    [InlineData(3, 256, 200)]
    [InlineData(7, 5, 20)]
    [InlineData(7, 510, 288)]
    [InlineData(8, 256, 200)]
    public void Every_entry_of_an_NPC_can_be_tapped_wherever_it_stands(int count, int x, int y)
    {
        focus(1, x, y);
        for (int i = 0; i < count; i++)
        {
            // A press closes the menu, so each entry is tried in a fresh one.
            menu.startAt(entries(count), 0, isNpc: true);
            Clip entry = ((UIObject)shown($"entry {i}").Parent).ScreenRect;
            // The height survives the cut to the window when no part of the entry lies above or
            // below it.
            Assert.Equal(entry.Height, entry.Cut(new(0, 0, 1280, 720)).Height);
            press($"entry {i}");
            frames();
        }
        Assert.Equal(entries(count).Select(entry => entry.caption), log);
    }

    [Theory]
    [InlineData(5, 20)]
    [InlineData(510, 288)]
    public void All_texts_of_a_ring_menu_stay_on_the_screen(int x, int y)
    {
        focus(1, x, y);
        menu.startAt([.. Enumerable.Repeat("Take part in the event", 5).Select(command)], 0, isNpc: true, owner: "An");
        UIText[] texts = [.. menu.rectVong.Children.SelectMany(entry => entry.Children).OfType<UIText>(), (UIText)shown("An")];
        Assert.Equal(6, texts.Length);
        Assert.All(texts, text => Assert.Equal(text.LinesRect, text.LinesRect.Cut(new(0, 0, 1280, 720))));
    }

    [Fact]
    public void A_ring_menu_does_not_follow_its_player_or_a_new_target()
    {
        LoadMapgame.cm = default;
        // Without an NPC in focus, the ring takes its place from the player in charFocus.
        Char.itMe().npcFocus = null;
        Char other = Char.itMe().charFocus = new() { x = 256, y = 200 };
        (float, float) first = open();
        other.x += 60;
        frames();
        Assert.Equal(first, place(menu.rectVong));
        Char.itMe().charFocus = new() { x = 100, y = 200 };
        frames();
        Assert.Equal(first, place(menu.rectVong));

        menu.closeM();
        // The place is worked out at the start of a menu, so the new target counts from here on.
        Assert.NotEqual(first, open());

        (float, float) open()
        {
            menu.startAt(entries(3), 0, isNpc: true);
            return place(menu.rectVong);
        }
    }

    [Theory]
    [InlineData(640, 480, 1.5f)]
    [InlineData(1280, 720, 2.5f)]
    [InlineData(1920, 1080, 4)]
    public void All_menus_of_the_practice_world_fit_into_a_ring(int width, int height, float zoomLevel)
    {
        // In units the windows are about 427 by 320, 512 by 288 and 480 by 270: the first is the
        // narrowest, the last the lowest.
        zoom(width, height, zoomLevel);
        focus(1);
        using JsonDocument people = JsonDocument.Parse(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "server", "data", "npcs.json")));
        // Menus of one entry are left out, since they run at once and show nothing.
        List<string[]> offers = [.. people.RootElement.EnumerateArray().SelectMany(offersIn).Where(captions => captions.Length > 1)];
        Assert.NotEmpty(offers);
        for (int language = mText.L_VN; language <= mText.L_TH; language++)
            foreach (string[] captions in offers)
            {
                // A caption holds its text in several languages, in the order of the language
                // numbers.
                menu.startAt([.. captions.Select(caption => command(caption.Split(" | ")[language]))], 0, isNpc: true);
                Assert.True(menu.rectVong != null, string.Join(", ", captions));
                menu.closeM();
            }

        // Lists the captions of a menu, and of the menus behind its entries.
        static IEnumerable<string[]> offersIn(JsonElement owner)
        {
            // An entry with neither a menu nor a sub list ends the recursion.
            if (!owner.TryGetProperty("menu", out JsonElement entries) && !owner.TryGetProperty("sub", out entries)) return [];
            string[] captions = [.. entries.EnumerateArray().Select(entry => entry.GetProperty("name").GetString())];
            return entries.EnumerateArray().SelectMany(offersIn).Prepend(captions);
        }
    }

    [Theory]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    [InlineData(7)]
    public void Two_line_captions_stay_clear_of_the_other_ring_entries(int count)
    {
        const float discRadius = 14;
        focus(1);
        menu.startAt([.. Enumerable.Repeat("Take part in|the new event", count).Select(command)], 0, isNpc: true);
        UIObject[] buttons = [.. menu.rectVong.Children.OfType<UIImage>()];
        Assert.Equal(count, buttons.Length);

        foreach (UIObject button in buttons)
        {
            UIText caption = button.Children.OfType<UIText>().Single();
            Assert.Equal(2, caption.LineCount);
            Clip lines = caption.LinesRect;
            foreach (Clip other in buttons.Except([button]).Select(o => o.ScreenRect))
            {
                float dx = Math.Abs(lines.X + lines.Width / 2f - other.X - other.Width / 2f) - lines.Width / 2f;
                float dy = Math.Abs(lines.Y + lines.Height / 2f - other.Y - other.Height / 2f) - lines.Height / 2f;
                Assert.True(float.Hypot(Math.Max(dx, 0), Math.Max(dy, 0)) > discRadius * GameMidlet.zoomLevel);
            }
        }
    }

    [Fact]
    public void A_sub_entry_is_sent_with_its_parent_entry()
    {
        focus(4);
        CommandGame shop = new("shop", GameCanvas.instance, 88820, new mObjectQor(["shop", "hats", "boots"], [0, 1, 2]));
        menu.startAt([command("talk"), command("quest"), shop], 0, isNpc: true);
        press("shop");
        press("boots");
        frames();
        // The NPC's template is 04, the shop's place in the menu 02, and the boots' place 01,
        // counted without the heading "shop" that leads the list.
        Assert.Equal("1D040201", session.Bytes);
    }

    [Fact]
    public void Keys_scroll_a_menu_bar_to_entries_beyond_the_screen()
    {
        menu.startAt(entries(12), 0);
        strike([.. Enumerable.Repeat(Key.RightArrow, 12)]);
        Assert.InRange(shown("entry 11").ScreenRect.X, 0, 1200);
        strike(Key.Return);
        Assert.Equal(["entry 11"], log);
    }

    [Fact]
    public void The_side_menu_slides_in_and_gives_way_to_its_entrys_menu()
    {
        MenuLeftQor side = MenuLeftQor.gI();
        side.startAt([command("bag"), new("", new Act(() => side.startAt(entries(3), 4)))], 3);
        frames(40);
        Assert.Equal(GameCanvas.w / 2f, place(side.rectMenu).X + side.wMenu / 2f);

        // The side menu shows its own names in place of the captions, so the entry with an empty
        // caption can be pressed. It starts the same menu anew, and closing the old one must not
        // take the new one with it.
        press(mText.nameMenuLeft[9]);
        Assert.Same(side, GameCanvas.menu);
        Assert.NotNull(shown(mText.nameMenuLeft[16]));
        tap(side.objBg);
        Assert.Null(GameCanvas.menu);
        Assert.Empty(log);
    }
}
