/*
 * Runs the hero's client and a second one, Lan's, on the same practice server and compares what
 * both show of the hero's movement and clothes. play moves the two forward together, frame by
 * frame, so that messages can pass between them. A test has to assign lan before it calls play.
 */
namespace Kessar.Tests;

// Two players with a client each: what one does, and what the other sees of it.
public sealed class BesideTests : FightingGame
{
    dynamic lan;

    public override void Dispose()
    {
        // A test may fail before Lan joins, hence the null check. Her client goes before the base
        // cleans up.
        lan?.Dispose();
        base.Dispose();
    }

    void play(int count)
    {
        for (int i = 0; i < count; i++)
        {
            frames();
            lan.Play(1);
        }
    }

    [Fact]
    public void Others_see_a_running_hero_without_pauses()
    {
        enterMeadow();
        lan = Bystander.Join(server, "Lan", MEADOW);
        lan.WalkTo(400);
        play(50);
        Engine.Input.Press(Engine.Key.RightArrow, true);
        play(100);
        int standing = 0, longest = 0;
        for (int i = 0; i < 4 * FRAMES_A_SECOND; i++)
        {
            float before = lan.Find("Mai").x;
            play(1);
            // Counts frames in a row without movement in Lan's view: positions 10, 10, 10, 14 give
            // 1, 2, 0 and a longest pause of 2.
            standing = lan.Find("Mai").x == before ? standing + 1 : 0;
            longest = Math.Max(longest, standing);
        }
        Engine.Input.Press(Engine.Key.RightArrow, false);
        Assert.InRange(longest, 0, 3);
        // Running right, the hero may be ahead of her image by up to 150 units but not behind it.
        Assert.InRange(Me.x - (float)lan.Find("Mai").x, 0, 150);
    }

    [Fact]
    public void A_hero_who_walks_to_a_player_covers_neither_name()
    {
        const int Town = 1, NameWidth = 35;
        arrive("Mai");
        lan = Bystander.Join(server, "Lan", Town);
        play(50);
        Char other = MapScr.listCharInMap.Find(c => c.name == "Lan");
        Me.placeAt(other.x + 150, other.y);
        Me.aimAt(other);
        strike(Engine.Key.Return);
        play(100);
        Assert.InRange(Me.x - other.x, NameWidth, 2 * LoadMapgame.size);
        // The first Return walked to Lan; the second opens the menu.
        strike(Engine.Key.Return);
        Assert.NotNull(GameCanvas.menu);
    }

    [Fact]
    public void Others_see_what_a_hero_wears_or_hides()
    {
        const int Cap = 695, Cloak = 434, OrnateSword = 967;
        enterMeadow();
        command("/level 30");
        lan = Bystander.Join(server, "Lan", MEADOW);
        foreach (int id in new[] { Cap, Cloak, OrnateSword })
        {
            command("/item " + id);
            ItemGame item = Me.listItemBag.Last(item => item?.template.id == id);
            // Both copies of the item are upgraded, the server's and the client's, so that the two
            // agree.
            server.Game.FindPlayer("Mai").Self.Bag[item.indexUI].Upgrade = item.upgrade = 5;
            Service.gI().useItem(item.indexUI);
            exchange();
        }
        compare("dressed");
        command("/clone 600");
        compare("a clone");
        (AutomaticPopupQor.isHideFashion, AutomaticPopupQor.typeThoiTrang) = (true, 1);
        Map.saveSkillAll();
        compare("hidden");
        (AutomaticPopupQor.isHideFashion, AutomaticPopupQor.typeThoiTrang) = (false, 0);
        Map.saveSkillAll();
        compare("shown again");
        Service.gI().itemBodyToBag(14);
        compare("without a cloak");

        void compare(string what)
        {
            play(20);
            string mine = Bystander.LookOf(Me);
            // The step's name stands on both sides only so that a failure shows it.
            Assert.Equal((what, mine), (what, (string)lan.LookOf("Mai")));
            if (MapScr.listCharInMap.Find(c => c.isPhanThan()) is { } clone) Assert.Equal((what, mine), (what, Bystander.LookOf(clone)));
        }
    }
}
