/*
 * Walks the hero over each map of the world data, from its entrances and from the things on it to
 * each goal, and reports the walks that fail. GoalsOf turns NPCs, monsters, items and exits into
 * goals on the tile grid, and Reaches plays one walk tick by tick. Faults are collected rather
 * than asserted one at a time, so a single run names them all.
 */
using Kessar.Server;
using Kessar.Server.World;

namespace Kessar.Tests;

// The client's path finding on the paths that the practice server has built.
public sealed class WalkTests : SteppedGame
{
    const int TILE = LoadMapgame.size, LONGEST_WALK = 2500;

    static readonly WorldData world = WorldData.In(new ServerOptions().WorldFolder);

    sealed record Goal(string Name, int Column, int Row, MapExit Exit = null)
    {
        /// <summary>
        /// The point where a hero stands in the cell: the middle of the column and the lower edge
        /// of the row. Column 3, row 4 gives y = 5 * TILE, the top of the floor tile below.
        /// </summary>
        public Place Place => new(Column * TILE + TILE / 2, (Row + 1) * TILE);
    }

    // Without a second attempt; also from one goal to the other, as quests and auto-play walk.
    [Fact]
    public void Every_place_on_a_map_is_reached_from_every_entrance()
    {
        arrive("Mai");
        List<string> faults = [];
        foreach (GameMap map in world.Maps.Values)
        {
            if (LoadMapgame.mapID != map.Id) travel(map.Id);
            LoadMapgame.vLink.Clear();
            MapScr.listNpc.Clear(); // else the hero would go on to the quest's NPC
            Me.tPk = Char.T_PHE_1; // onlookers of a battle are kept off its stage
            Goal[] goals = [.. GoalsOf(map)];
            IEnumerable<Place> entrances = world.Maps.Values.SelectMany(other => other.Exits).Where(exit => exit.To == map.Id).Select(exit => exit.Arrival);
            // The inner Where is lazy, so each walk runs just before its fault is noted, and Me
            // still stands where that walk ended. Building the list of failed goals first would
            // report the last walk's end for all of them. Exits serve as goals but not as starting
            // points.
            foreach (Place from in entrances.Append(map.Start).Concat(goals.Where(goal => goal.Exit == null).Select(goal => goal.Place)).Distinct())
                foreach (Goal goal in goals.Where(goal => !Reaches(map, from, goal)))
                    faults.Add($"map {map.Id}: from {Cell(from.X, from.Y)} to {goal.Name} at ({goal.Column}, {goal.Row}) ends at {Cell(Me.x, Me.y)}");
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    static (int, int) Cell(float x, float y) => ((int)x / TILE, Char.rowOf(y));

    static IEnumerable<Goal> GoalsOf(GameMap map) =>
    [
        .. map.Npcs.Select(npc => Under(map, npc.At, "NPC " + npc.Template)),
        .. map.Monsters.Select(monster => Under(map, monster.At, "monster " + monster.Template)),
        .. map.Items.Select(item => Under(map, item.At, "item " + item.Template)),
        .. map.Exits.Select(exit => new Goal("exit " + exit.To, exit.MinX / TILE, exit.MinY / TILE, exit)),
    ];

    /// <summary>
    /// Looks down from the thing's own row for the first floor tile and takes the row above it:
    /// with the floor in row 12 the goal is row 11. First throws if there is no floor below.
    /// </summary>
    static Goal Under(GameMap map, Place at, string name) =>
        new(name, at.X / TILE, Enumerable.Range(at.Y / TILE, map.Height).First(row => map.IsFloor(at.X, row * TILE)) - 1);

    static bool Reaches(GameMap map, Place from, Goal goal)
    {
        // What the last walk left behind, such as its path, speed, fall and target, is cleared
        // before the hero is put at the start.
        Me.stopFindPath();
        (Me.x, Me.y, Me.vx, Me.vy, Me.cyStartFall) = (from.X, from.Y, 0, 0, 0);
        Me.setStatus(Char.S_STAND);
        Me.forgetTarget();
        Me.objFocusMove = new ItemInMapObj(); // the target of the last walk must not end this one early
        Me.headForTile(goal.Column, goal.Row);
        // Whatever the walk sends goes to a recording session; the real connection is put back
        // after the loop.
        ISession connection = Service.gI().session;
        Service.gI().session = new RecordingSession();
        MapExit entered = null;
        // The walk ends when an exit is entered, when the hero stands idle with neither task nor
        // path, or after LONGEST_WALK ticks.
        for (int tick = 0; tick < LONGEST_WALK && entered == null && (Me.isAutoTask || Me.isFindPath || Me.statusM != Char.S_STAND); tick++)
        {
            GameCanvas.gameTick++;
            Me.update();
            entered = map.Exits.FirstOrDefault(exit => Me.x >= exit.MinX && Me.x <= exit.MaxX && Me.y >= exit.MinY && Me.y <= exit.MaxY);
        }
        Service.gI().session = connection;
        // Entering an exit decides the walk: it must be the goal's own. A goal that is no exit has
        // null here, so straying into one fails.
        if (entered != null || goal.Exit != null) return entered == goal.Exit;
        // The height must match exactly, while sideways one tile of distance is allowed.
        return !Me.isFindPath && Me.y == goal.Place.Y && Math.Abs(Me.x - goal.Place.X) <= TILE;
    }
}
