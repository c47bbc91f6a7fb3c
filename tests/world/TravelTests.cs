/*
 * Checks how the hero gets to another map and how the player chooses it. The first tests call
 * Journey.goToMap through Go and compare the bytes sent: a teleport message where an item is used,
 * an empty string where the hero walks or stays. The others open the world map with Journey.init,
 * tap names, flags and buttons, and read Journey.chosen, the messages sent or the goal set.
 * LayExits makes the maps and their exits, and Give puts an item with a required level into the
 * bag. Routes depend on LoadMapgame.mapID, the map where the hero stands.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar.Tests;

// The world map, and the choice between scroll, compass and walking.
public sealed class TravelTests : RouteTest
{
    /// <summary>
    /// Walks is no map but marks a journey on which no item may be used; the others are the items'
    /// template numbers.
    /// </summary>
    const int Walks = -1, Scroll = 35, Token = 37, Compass = 725;

    // The starts, the targets, and the town that the scroll is used for.
    static readonly (int[] From, int[] To, int Hub)[] journeys =
    [
        ([2, 100], [1], 1), ([2, 160], [43], 43),
        ([69], [70], Walks), ([70], [69], Walks), ([5], [7, 8], Walks), ([7, 8], [5], Walks), ([2, 20], [6], Walks), ([6], [2, 20], Walks),
        ([13, 14], [12, 57], Walks), ([12, 57], [13, 14], Walks), ([23], [25], Walks), ([25], [23], Walks), ([29], [30], Walks), ([30], [29], Walks),
        ([33, 34], [35], Walks), ([35], [33, 34], Walks), ([34], [66], Walks), ([66], [34], Walks), ([39], [46, 63], Walks), ([46, 63], [39], Walks),
        ([40], [42, 62, 65], Walks), ([40], [41], 43), ([65], [40], Walks),
        ([100, 46, 47, 63], [49, 50, 51, 52, 64], 48), ([100, 49, 50, 51, 52, 64], [46, 47, 63], 48), ([48, 46], [47, 63], Walks), ([48, 49], [64], Walks),
        ([100, 70, 71], [39], 72), ([100, 39], [70, 71], 72), ([72, 70], [71], Walks),
        ([100, 23, 69], [6, 21], 22), ([100, 6, 21], [23, 69], 22), ([22, 6], [21], Walks),
        ([100], [2, 3, 4, 5], 1), ([1, 2], [3, 4, 5], Walks),
        ([2, 11, 12, 57], [7, 8, 9], 10), ([100, 7, 8, 9], [11, 12, 57], 10), ([10, 7], [9], Walks),
        ([100, 18, 19, 58], [13, 14, 15, 16], 17), ([100, 13, 14, 15, 16], [18, 19, 58], 17), ([17, 13], [16], Walks),
        ([100, 25, 26], [28, 29, 60], 27), ([100, 28, 29, 60], [25, 26], 27), ([27, 28], [60], Walks),
        ([100, 30, 31], [33, 34, 61], 32), ([100, 33, 34, 61], [30, 31], 32), ([32, 34], [33], Walks),
        ([100, 35, 66, 67], [24, 36, 37, 59, 68], 38), ([100, 24, 36, 37, 59, 68], [35, 66, 67], 38), ([38, 24], [68], Walks),
        ([100, 41, 42, 62, 65], [44, 45, 53, 54, 55], 43), ([54, 55], [44, 45], 43), ([43, 44, 45], [53, 54, 55], Walks), ([43, 53], [44, 45], Walks),
        ([100, 44, 45, 53, 54, 55], [41, 42, 62, 65], 43), ([43, 41], [42, 62, 65], Walks),
        ([100, 21], [20], 160), ([160], [20], Walks), ([2], [40, 100], Walks),
        ([80, 85, 90, 94, 97, 0, 56, 73, 161], [1, 9], Walks),
    ];

    /// <summary>
    /// Returns what was sent for one journey. The sent messages, the request under way and the
    /// chosen item are cleared first, so that no journey is affected by the one before it.
    /// </summary>
    string Go(int from, int to)
    {
        session.Sent.Clear();
        UnderWay.forget();
        Journey.forgetItem();
        (LoadMapgame.mapID, Journey.mpoint) = ((short)from, to);
        Journey.goToMap();
        return session.Bytes;
    }

    [Fact]
    public void A_scroll_is_used_only_where_it_shortens_the_way()
    {
        // Each row of the table stands for all pairs of its starts and targets, so ([13, 14], [12,
        // 57], Walks) makes four journeys. The start and the target are part of the compared
        // values, so a failure names the journey.
        ItemGame scroll = Give(Scroll);
        foreach ((int[] starts, int[] targets, int hub) in journeys)
            foreach (int from in starts)
                foreach (int to in targets)
                    Assert.Equal((from, to, hub == Walks ? "" : Teleport(scroll, hub)), (from, to, Go(from, to)));

        // The target is 42 throughout, and the level decides which town the scroll may lead to:
        // from map 5 it is 43 at level 41, none at 40 and 72 at 39. A hero who already stands in
        // 72 walks.
        foreach ((int level, int from, int hub) in new[] { (41, 5, 43), (40, 5, Walks), (39, 5, 72), (39, 72, Walks), (39, 39, Walks), (30, 44, 43) })
        {
            Me.level = level;
            Assert.Equal((level, from, hub == Walks ? "" : Teleport(scroll, hub)), (level, from, Go(from, 42)));
        }
    }

    [Fact]
    public void The_best_item_that_the_level_allows_is_used()
    {
        ItemGame scroll = Give(Scroll, level: 10), token = Give(Token, level: 20), compass = Give(Compass, level: 30);
        // The bag holds all three items in each round. Scroll and token lead to town 10, next to
        // the target, while the compass leads to map 9 itself.
        foreach ((int level, string sent) in new[] { (9, ""), (10, Teleport(scroll, 10)), (20, Teleport(token, 10)), (30, Teleport(compass, 9)) })
        {
            Me.level = level;
            Assert.Equal(sent, Go(2, 9));
        }
        // The level is still 30, so the compass could be used. Even so, nothing is sent when the
        // hero is already there, when the target is 0, or from map 85.
        Assert.Equal("", Go(9, 9) + Go(9, 0) + Go(85, 9));
    }

    [Fact]
    public void A_walking_hero_takes_the_exit_of_the_shortest_route()
    {
        LoadMapgame.mapID = 1;
        // Two ways lead from 1 to 4: over 2 and 3, and over 6, 7 and 8. The longer one comes first
        // among the exits, so taking the first exit would fail. Map 9 is an exit but has no entry
        // of its own.
        LayExits((1, [6, 2, 9]), (2, [1, 3]), (3, [4]), (4, []), (6, [7]), (7, [8]), (8, [4]), (11, [1]));
        Journey.findPathMap(1, 4);
        // The route is listed from the target back to the next map, without the start.
        Assert.Equal([4, 3, 2], Map.listFindPathMap.Select(map => (int)map.ID));

        Go(1, 4);
        // The hero heads for the exit to map 2, which has been taken off the list; 4 and 3 remain.
        Assert.Equal(((12, 3), 2, 2), (Goal.Value, Map.mapTemplateTo.ID, Map.listFindPathMap.Count));

        // A map without a template, one without a way to it, and a way whose exit this map lacks.
        LoadMapgame.vLink.RemoveAt(0);
        foreach (int target in new[] { 9, 11, 7 })
        {
            // Ends the previous walk, so that a goal found below can only come from this attempt.
            Me.stopFindPath();
            Go(1, target);
            Assert.True(Goal == null && !Map.isFindPathMap && Map.listFindPathMap.Count == 0, $"to map {target}");
        }
    }

    /// <summary>
    /// A point belongs to a map only within a limited distance, and -1 means that none is near:
    /// (149, 77) still selects map 1, while (150, 58) and (140, 78) select nothing.
    /// </summary>
    [Theory]
    [InlineData(144, 60, 1)]
    [InlineData(149, 77, 1)]
    [InlineData(150, 58, -1)]
    [InlineData(140, 78, -1)]
    [InlineData(147, 35, 60)]
    [InlineData(60, 190, 39)]
    public void A_tap_selects_the_map_near_it(int x, int y, int map) => Assert.Equal(map, WorldPlaces.near(x, y));

    [Theory]
    [InlineData(mText.L_VN)]
    [InlineData(mText.L_EN)]
    [InlineData(mText.L_TH)]
    public void Towns_are_chosen_by_name_or_house_and_maps_by_their_flag(sbyte language)
    {
        mText.lang = language;
        // The language must be loaded before the maps are named and before the names are looked up
        // below, as the taps search for the displayed text.
        mText.loadLanguage();
        Samples.NameMaps();
        GameCanvas.setLoading(false);
        foreach (int town in MapPopupQor.mapTele0)
        {
            (int x, int y) = WorldPlaces.POS_MAP[town];
            (LoadMapgame.mapID, string name) = ((short)town, LoadMapgame.nameOfMap(town));
            Journey.init(null, null, false);
            frames();
            tap(shown(name));
            Assert.Equal((name, town), (name, Journey.chosen));
            // Its name is written anew, at the same place.
            tap(shown(name));
            Assert.Equal((name, town), (name, Journey.chosen));
            // Another point is tried in between, so the town has to be found again from its house,
            // 13 to the right of its position and 10 above it.
            Journey.findMapNearestPoint(1, 1);
            Journey.findMapNearestPoint(x + 13, y - 10);
            Assert.Equal((name, town), (name, Journey.chosen));
        }
        // Run for all places, this also shows that no two of them are so close that one takes the
        // other's taps, neither at the position nor 5 above it.
        foreach ((int map, (int x, int y)) in WorldPlaces.POS_MAP)
            foreach (int lift in new[] { 0, 5 })
            {
                Journey.findMapNearestPoint(x, y - lift);
                Assert.Equal(map, Journey.chosen);
            }
    }

    [Fact]
    public void The_names_of_the_quests_map_and_the_chosen_map_are_buttons()
    {
        const int Meadow = 2;
        Samples.NameMaps();
        GameCanvas.setLoading(false);
        // The quest is set before the map opens, so that the name of its map is shown without
        // anything having been chosen.
        At(quest: 1, step: 0);
        Journey.init(null, null, false);
        frames();
        tap(shown(LoadMapgame.nameOfMap(QuestMap)));
        Assert.Equal(QuestMap, Journey.chosen);

        (int x, int y) = WorldPlaces.POS_MAP[Meadow];
        // Choosing the meadow brings up its name; a tap on that name must keep the choice and not
        // fall through to another map.
        Journey.findMapNearestPoint(x, y);
        tap(shown(LoadMapgame.nameOfMap(Meadow)));
        Assert.Equal(Meadow, Journey.chosen);
    }

    /// <summary>
    /// Searches depth first and stops at the first match, as Select runs only as far as
    /// FirstOrDefault asks. Gives null if there is no such name, which the tests also use to show
    /// that a flag is missing.
    /// </summary>
    static UIObject Named(string name, DisplayObject under = null) =>
        (under ?? GameCanvas.objPopup).Children.Select(child => child.Name == name ? (UIObject)child : Named(name, child)).FirstOrDefault(o => o != null);

    [Fact]
    public void The_button_leads_only_to_the_chosen_flag()
    {
        GameCanvas.setLoading(false);
        LayExits((5, [4]), (4, []), (8, []));
        // A goal from elsewhere. The button must not take it for a choice made on this map, and
        // choosing a flag must not change it.
        Journey.mpoint = 1;
        ItemGame compass = Give(Compass, level: 99);
        Journey.init(null, compass, true);
        frames();
        tap(Named("objBatDau"));
        Assert.DoesNotContain(session.Sent, m => m.command == CmdMsg.ITEM_CHANGEMAP);

        // The map is moved first, so the tap has to find the flag at its shifted place.
        Named("rect").Get<ScrollView>().Offset += new Vector2(30, 20);
        tap(Named("flag8"));
        Assert.Equal((8, 1), (Journey.chosen, Journey.mpoint));
        // Two quick clicks must send a single request.
        doubleClick(Named("objBatDau"));
        Assert.Contains(Teleport(compass, 8), session.Bytes);
        Assert.Single(session.Sent, m => m.command == CmdMsg.ITEM_CHANGEMAP);

        Journey.init(MapPopupQor.mapTele0, compass, false);
        // With the list of towns given, flags are made for these alone: 10 is among them and 8 is
        // not.
        Assert.True(Named("flag8") == null && Named("flag10") != null);
        Journey.findMapNearestPoint(156, 136);
        session.Sent.Clear();
        Journey.clickButton(MapPopupQor.TELEPORT);
        Assert.Empty(session.Sent);

        Journey.init(null, null, false);
        frames();
        tap(Named("flag4"));
        Journey.clickButton(MapPopupQor.GO);
        // The walk has begun towards the exit to map 4, and the world map has closed.
        Assert.Equal((true, 4, (14, 3), null), (MapScr.isGoToMap, MapScr.IDMapGoTo, Goal.Value, GameCanvas.currentPop));
        Assert.Equal("", Notice);
    }

    [Fact]
    public void Only_places_with_a_route_can_be_chosen_as_goals()
    {
        const int Joined = 4, Alone = 8, Town = 10;
        GameCanvas.setLoading(false);
        LayExits((5, [Joined]), (Joined, [5]), (Town, []));
        // All three can be selected, but only the joined map is offered; Town exists here without
        // a way to it.
        Assert.Equal([(Joined, true), (Alone, false), (Town, false)], new[] { Joined, Alone, Town }.Select(map => Offer(map)));

        // A scroll leads to the existing towns.
        ItemGame scroll = Give(Scroll, level: 10);
        // Town is now offered because of the scroll in the bag. Map 22 stays closed, as LayExits
        // made no such map.
        Assert.Equal([(Alone, false), (Town, true), (22, false)], new[] { Alone, Town, 22 }.Select(map => Offer(map)));
        Assert.Equal([(Town, true), (22, false)], new[] { Town, 22 }.Select(town => Offer(town, scroll)));

        // From a trial the hero can only walk.
        LoadMapgame.mapID = 80;
        Assert.Equal((Town, false), Offer(Town));
        LoadMapgame.mapID = 5;

        // The route is gone at the time of the click: the player can choose another.
        Offer(Joined);
        // The templates vanish after the button was offered, so the click itself has to check the
        // route again. It then reports that there is none and leaves the world map open.
        ManagerDataGame.listMapTemplate.Clear();
        tap(Named("objDiDen"));
        Assert.Equal((false, Journey, mText.khongCoDuongDi), (MapScr.isGoToMap, GameCanvas.currentPop, Notice));

        (int, bool) Offer(int map, ItemGame item = null)
        {
            // Opens the map anew, taps one flag and returns the choice with whether it can be
            // confirmed. With an item, the list of towns and the other button are used. Full
            // opacity of the button's text means that it is offered, and the flag must agree.
            Journey.init(item == null ? null : MapPopupQor.mapTele0, item, false);
            frames();
            tap(Named("flag" + map));
            bool isOffered = Named(item == null ? "objDiDen" : "objBatDau").Children.OfType<UIText>().Single().Color.A == 1;
            Assert.Equal(isOffered, ((UIImage)Named("flag" + map)).Color.A == 1);
            return (Journey.chosen, isOffered);
        }
    }
}
