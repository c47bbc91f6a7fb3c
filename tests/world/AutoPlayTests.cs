using Kessar.Engine;

namespace Kessar.Tests;

/// The game left to itself, against the practice server.
public sealed class AutoPlayTests : SteppedGame
{
    const int Town = 1, Field = 2, Harbour = 10, Minute = 3000;

    public AutoPlayTests()
    {
        arrive("Mai");
        // He is to walk.
        foreach (ItemGame item in Me.listItemBag.Where(item => item?.template.id is 35 or 37 or 725).ToList()) Me.listItemBag[item.indexUI] = null;
    }

    [Fact]
    public void A_journey_crosses_the_world_on_foot_and_the_guide_leads_back_to_an_npc()
    {
        MapPopupQor journey = MapPopupQor.gI();
        Map.doButIcon(MapScr.BUT_WORLD_MAP);
        (int x, int y) = WorldPlaces.POS_MAP[Harbour];
        journey.findMapNearestPoint(x, y);
        journey.clickButton(MapPopupQor.GO);
        within(120, () => isOnMap(Harbour), "the harbour");
        frames(100);
        Assert.False(MapScr.isGoToMap || Me.isFindPath);

        MapScr.isMoveToNpc = true;
        Map.moveToNpc(Town, NpcGame.TRANG_SUC, 0);
        within(120, () => GameCanvas.menu != null, "the jeweller's menu");
        Assert.Equal((Town, NpcGame.TRANG_SUC), (LoadMapgame.mapID, Me.npcFocus.template.npcTemplateId));
    }

    [Fact]
    public void After_an_hour_with_deaths_and_a_full_bag_he_still_fights_and_nothing_has_piled_up()
    {
        command("/item 94");
        Service.gI().useItem(MapScr.getItemBag(94).indexUI);
        travel(Field);
        (AutomaticPopupQor.isGoBack, AutomaticPopupQor.isTheoDuoiMucTieu) = (true, true);
        Map.doButIcon(MapScr.BUT_AUTO);

        int early = Play(5), late = 0;
        for (int i = 0; i < 20 && !MapScr.isBagFull(); i++) command("/item 95 5");
        for (int minutes = 5; minutes < 60; minutes += 5)
        {
            if (minutes % 15 == 5) command("/die");
            late = Play(5);
        }
        Assert.True(MapScr.isBagFull());
        Assert.InRange(late, 0, early);
    }

    /// Gives the fewest objects of the last minute, in which he must have gained experience.
    int Play(int minutes)
    {
        frames((minutes - 1) * Minute);
        long before = Me.cEXP;
        int fewest = int.MaxValue;
        for (int second = 0; second < 60; second++)
        {
            frames(Minute / 60);
            fewest = Math.Min(fewest, Count(Stage.World) + Count(Stage.Canvas));
        }
        Console.WriteLine($"{DateTime.Now:mm:ss} objects {fewest} world {Count(Stage.World)} exp {Me.cEXP} items {MapScr.listItemMap.Count}");
        Assert.True(Me.cEXP > before, $"idle on map {LoadMapgame.mapID} at {Me.x}, {Me.y} auto {AutomaticPopupQor.isAuto} {Me.statusM} {Me.isFindPath} {Me.monsterFocus?.x} {Me.monsterFocus?.y} {GameCanvas.currentDlg} {GameCanvas.currentPop} {Me.MP}");
        return fewest;
    }

    static int Count(DisplayObject o) => 1 + o.Children.Sum(Count);
}
