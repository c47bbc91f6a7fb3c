/*
 * Runs the client against the practice server's world to check that its maps can be walked, its
 * requests are answered and its NPC names stay apart. The first test treats each map as a graph:
 * cells lists the places to stand, floorAt joins them into floors, landings plays real jumps from
 * each of them, and spread follows the resulting links. These jumps move the shared hero Me and
 * advance gameTick, so the hero's place has no meaning after them. The name test builds an NpcGame
 * for each NPC and compares the measured labels in pairs.
 */
using Kessar.Server;
using Kessar.Server.World;

namespace Kessar.Tests;

// The practice server's world, tested with the client's own movement and dialogs.
public sealed class PracticeWorldTests : SteppedGame
{
    const int SIZE = LoadMapgame.size, LONGEST_FLIGHT = 150;

    // Any closer, and two names read as one.
    const float ROOM = 4;

    [Fact]
    public void Every_floor_and_exit_can_be_reached_by_plain_jumps()
    {
        arrive("Mai");
        foreach (int map in new[] { 1, 2, 3, 7, 10, 27, 72, 91, 111, 160 })
        {
            if (LoadMapgame.mapID != map) travel(map);
            Me.tPk = 4; // onlookers of a battle are kept off its stage
            // Both copies have to be made before vLink is cleared. With the list empty, the
            // client's own movement finds no exit to take in the middle of a jump, and isIn checks
            // the copies instead.
            List<WaypointMap> exits = [.. LoadMapgame.vLink], missed = [.. exits];
            LoadMapgame.vLink.Clear();
            (int, int) start = floorAt(Me.x, Me.y);
            // Maps each floor to the floors that jumps from its cells end on. ToDictionary and
            // ToHashSet run the lazy landings here and now, which also strikes the exits met from
            // the missed list; that list is not final before this statement ends.
            var ways = cells().Where(cell => !exits.Exists(exit => isIn(exit, cell.x, cell.y))).GroupBy(cell => floorAt(cell.x, cell.y))
                .ToDictionary(floor => floor.Key, floor => floor.SelectMany(cell => landings(cell.x, cell.y, exits, missed)).ToHashSet());

            // A floor that lies wholly inside an exit can be landed on but has no entry in ways,
            // hence the empty default.
            HashSet<(int, int)> reached = spread(start, floor => ways.GetValueOrDefault(floor) ?? []);
            Assert.Empty(ways.Keys.Except(reached).Where(floor => !isUnderWater(floor)).Select(floor => $"map {map}: no way to {floor}"));
            // Follows the links backwards from the start, from a floor to the floors that lead to
            // it. A reached floor missing from that set is a trap: the hero can get in but not
            // back.
            Assert.Empty(reached.Except(spread(start, floor => ways.Keys.Where(other => ways[other].Contains(floor)))).Select(floor => $"map {map}: no way back from {floor}"));
            Assert.Empty(missed.Select(exit => $"map {map}: no way into the exit to {exit.idMapTo}"));
        }
    }

    [Fact]
    public void No_request_leaves_the_player_waiting()
    {
        arrive("Mai");
        ItemGame item = Array.Find(Me.listItemBag, each => each != null);
        // Repeat evaluates its argument once, so the twenty entries are one and the same object.
        ItemGame[] stones = [.. Enumerable.Repeat(new ItemGame { template = ManagerDataGame.getItemTemplate(454) }, 20)];
        Action<Service>[] requests =
        [
            s => s.buyItem(6, 0, 1), s => s.buyItem(99, 0, 1), s => s.sellItem(item.indexUI, 1), s => s.sellItem(29, 1),
            s => s.crystalCollect(stones), s => s.crystalCollectLock(stones), s => s.upgradeItem(item, stones, false), s => s.splitItem(item),
            s => s.luyenthach(stones), s => s.tinhluyen(item, stones), s => s.trucTinhLuyen(item, stones), s => s.tinhLuyenUpdate(item, stones),
            s => s.dichchuyen(item, stones),
        ];
        foreach ((int i, Action<Service> request) in requests.Index())
        {
            request(Service.gI());
            // Without this check, a request that is not registered as under way would end the wait
            // below at once and pass unanswered.
            Assert.NotNull(UnderWay.request);
            until(() => UnderWay.request == null, $"the answer to request {i}");
        }
    }

    [Theory]
    [InlineData(640, 480, 1.5f)]
    [InlineData(1280, 720, 2.5f)]
    [InlineData(1920, 1080, 4)]
    [InlineData(2560, 1440, 4.5f)]
    public void The_names_of_npcs_do_not_overlap(int width, int height, float zoomLevel)
    {
        zoom(width, height, zoomLevel);
        arrive("Mai");
        WorldData world = WorldData.In(new ServerOptions().WorldFolder);
        List<string> faults = [];
        foreach (GameMap map in world.Maps.Values)
            foreach (int language in new[] { Text.Vietnamese, Text.English, Text.Thai })
            {
                // labelOf takes the name from the client's template, so the templates get the
                // names of this language before any label is measured.
                foreach (NpcTemplate npc in world.Npcs) ManagerDataGame.listNpcTemplate[npc.Id].name = npc.Name.In(language);
                IEnumerable<MapNpc> named = map.Npcs.Where(npc => npc.Template != NpcGame.KHU_VUC); // that is a post with a number
                Label[] labels = [.. named.Select(labelOf)];
                // Comparing a label only with those before it tests each pair once and no label
                // with itself.
                foreach ((int i, Label one) in labels.Index())
                    foreach (Label other in labels[..i].Where(one.Covers))
                        faults.Add($"map {map.Id}: {one.Name} and {other.Name}");
            }
        Assert.Empty(faults);
    }

    sealed record Label(string Name, float X, float Y, float Width, float Height)
    {
        /// <summary>
        /// Measures from centre to centre. Labels 40 and 30 wide need 35 + 4 = 39 between their
        /// centres if their heights overlap; at exactly 39 they pass.
        /// </summary>
        public bool Covers(Label other) =>
            Math.Abs(X - other.X) < (Width + other.Width) / 2 + ROOM && Math.Abs(Y - other.Y) < (Height + other.Height) / 2;
    }

    static Label labelOf(MapNpc npc)
    {
        NpcGame shown = new(0, Char.S_STAND, npc.At.X, npc.At.Y, npc.Template);
        // The camera is centred on the NPC before fixUpdate, so the name is laid out with the NPC
        // in view. Text and size are read before close.
        LoadMapgame.cm = new(npc.At.X - GameCanvas.w / 2, npc.At.Y - GameCanvas.h / 2);
        shown.fixUpdate();
        mTextMesh name = shown.textName;
        Label label = new(name.textMesh.Text, npc.At.X, npc.At.Y + name.y, name.width(), name.height());
        shown.close();
        return label;
    }

    /// <summary>
    /// A place to stand has a top to land on and no side wall in the tile just above. The check of
    /// x comes first, so floorAt can step past the left edge of the map and simply get false.
    /// </summary>
    static bool isFloor(int x, int y) => x >= 0 && x < LoadMapgame.wMapFull && LoadMapgame.tileTypeAt(x, y, LoadMapgame.T_TOP) == 1
        && (LoadMapgame.tileTypeAtPixel(x, y - 1) & (LoadMapgame.T_LEFT | LoadMapgame.T_RIGHT)) == 0;

    /// <summary>
    /// Yields the middle of each floor tile at the height of its top edge. Rows begin at 1 because
    /// isFloor looks one pixel higher.
    /// </summary>
    static IEnumerable<(int x, int y)> cells() =>
        from row in Enumerable.Range(1, LoadMapgame.hMap - 1)
        from column in Enumerable.Range(0, LoadMapgame.wMap)
        where isFloor(column * SIZE, row * SIZE)
        select (column * SIZE + SIZE / 2, row * SIZE);

    // A floor is identified by the column and row of its left end.
    static (int column, int row) floorAt(float x, float y)
    {
        // Walks left until the floor ends: columns 4 to 9 of row 6 all give (4, 6). A wall
        // standing on the ground splits it into two floors.
        int column = (int)x / SIZE;
        while (isFloor((column - 1) * SIZE, (int)y)) column--;
        return (column, (int)y / SIZE);
    }

    // The bed of a stream may be unreachable: a bridge may cover it from bank to bank.
    static bool isUnderWater((int column, int row) floor) => LoadMapgame.tileTypeAt(floor.column * SIZE, floor.row * SIZE - 1, LoadMapgame.T_WATERFLOW) == 1;

    // The ends of jumps from a place, straight up and to both sides. Exits on their way are removed from the missed ones.
    static IEnumerable<(int, int)> landings(int x, int y, List<WaypointMap> exits, List<WaypointMap> missed)
    {
        foreach (int side in new[] { -1, 0, 1 })
        {
            (Me.x, Me.y, Me.dir) = (x, y, (sbyte)(side < 0 ? -1 : 1));
            // Place and direction are set anew for each side, since the previous jump left the
            // hero elsewhere. The jump has to change statusM from S_STAND, or the loop below ends
            // before its first tick.
            Me.setCharJump(side * Me.getSpeed());
            WaypointMap exit = null;
            for (int tick = 0; tick < LONGEST_FLIGHT && Me.statusM != Char.S_STAND && exit == null; tick++)
            {
                GameCanvas.gameTick++;
                if (Me.statusM == Char.S_JUMP) Me.vx = side * Me.getSpeed(); // the key stays down
                Me.update();
                // Checked after each tick, so an exit counts even if the hero would only fly
                // through it. The flight ends there and yields no floor.
                exit = exits.Find(way => isIn(way, Me.x, Me.y));
            }
            if (exit != null) missed.Remove(exit);
            else yield return floorAt(Me.x, Me.y);
        }
    }

    static bool isIn(WaypointMap exit, float x, float y) => exit.minX <= x && x <= exit.maxX && exit.minY <= y && y <= exit.maxY;

    /// <summary>
    /// Returns the start and all that can be reached from it. Add is false for a known place, so
    /// each one is queued once and circles come to an end.
    /// </summary>
    static HashSet<T> spread<T>(T start, Func<T, IEnumerable<T>> next)
    {
        HashSet<T> reached = [start];
        for (Queue<T> open = new(reached); open.TryDequeue(out T here);)
            foreach (T there in next(here).Where(reached.Add)) open.Enqueue(there);
        return reached;
    }
}
