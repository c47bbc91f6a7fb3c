/*
 * Measures the game in four settings: standing in town, a crowded field, an oversized map and the
 * parsing of its data. The order is binding. The town is measured where the hero arrives, the
 * crowd needs the journey to the field, and the large map is made from the field's own tiles and
 * scenery. Gather detaches the session's handler, so nothing after it may wait for an answer from
 * the server. Model time moves only when Frame or Tick advances the shared clock.
 */
using Kessar.Engine;
using Kessar.Tests;

namespace Kessar.Benchmarks;

/// <summary>The game itself, logged in to a practice server.</summary>
sealed class GameBenchmark : PracticeGame
{
    const int Field = 2, People = 100, Monsters = 60, LargestMap = 127;
    const int WarmUp = 600, Frames = 300, ParsingRounds = 5;
    const float FrameSeconds = 1f / GameLoop.FramesPerSecond;

    readonly Random random = new(1);

    public static IEnumerable<Figure> Run()
    {
        using GameBenchmark game = new();
        foreach (Figure figure in game.All()) yield return figure;
    }

    IEnumerable<Figure> All()
    {
        arrive("Mai");
        FillDisplays();
        yield return SteadyFrame();
        travel(Field);
        foreach (Figure figure in Crowd()) yield return figure;
        yield return LargeMap();
        // Of five sorted times the median is the one at index 5 * 50 / 100 = 2, the middle one.
        yield return new("all game data parsed", Figure.Median(() => Figure.Milliseconds(DownloadPopupQor.gI().init), ParsingRounds), "ms", 50);
    }

    static double[] Times(Action work) => Figure.Times(() => Figure.Milliseconds(work), Frames);

    void Frame()
    {
        // Whole milliseconds: at 60 frames a second the clock gains 16 a frame, not 16.67.
        now += 1000 / GameLoop.FramesPerSecond;
        GameLoop.Frame(FrameSeconds);
    }

    // Shows all icons, quest rows and buffs; the small map is always there.
    static void FillDisplays()
    {
        const int day = 24 * 3600;
        HudSamples.allIcons();
        foreach (int effect in new[] { 17, 22, 24 }) HudSamples.buff(effect, day);
        HudSamples.order("Daily", "Snail", 7, 20);
        Char.itMe().taskMaint = new(3, 0, "", "", ["Hunt"], [10], 4);
        Char.itMe().ctaskId = 3;
    }

    // Both rounds are long enough for pings and a speed report.
    Figure SteadyFrame()
    {
        const int round = 20 * GameLoop.FramesPerSecond;
        for (int i = 0; i < round; i++) Play();
        long before = GC.GetAllocatedBytesForCurrentThread();
        // The first round absorbs one-time allocations, so this one shows the steady state, where
        // the limit is 0 bytes.
        for (int i = 0; i < round; i++) Play();
        double allocated = GC.GetAllocatedBytesForCurrentThread() - before;
        return new("allocated by a frame in town", allocated / round, "B", 0, "standing, with all displays");

        void Play()
        {
            Frame();
            Painter.Paint(Device.Only.List);
        }
    }

    // All are in sight, and the players among them keep walking.
    IEnumerable<Figure> Crowd()
    {
        Gather();
        // Ticks alone run the crowd in before anything is drawn; the second of Play that follows
        // does the same for drawing.
        for (int i = 0; i < WarmUp; i++) Tick();
        Resources.Finish();
        for (int i = 0; i < GameLoop.FramesPerSecond; i++) Play();

        TimeSpan cpu = Environment.CpuUsage.TotalTime;
        double[] frames = Times(Play);
        // Averaged over the frames and summed over the threads of the process, so it can exceed
        // the time of a frame.
        cpu = (Environment.CpuUsage.TotalTime - cpu) / Frames;
        yield return Figure.Frames($"frame, {People} people, {Monsters} monsters", frames, Figure.FrameMilliseconds,
            $"{Device.Only.List.Quads} quads in {Device.Only.List.Batches.Length} batches, {cpu.TotalMilliseconds:0.0} ms on all cores");
        // The strolling is part of the timed work here.
        yield return Figure.Frames("tick of that map", Times(Tick), 2, "model and display objects");

        void Play()
        {
            Stroll();
            Frame();
            Device.Only.DrawStage();
            Device.Only.Show();
        }

        void Tick()
        {
            Stroll();
            now += (long)(Clock.StepLength * 1000);
            GameLoop.Step();
        }
    }

    void Gather()
    {
        // Asks for one player at a time and waits until the list has grown before asking again.
        while (MapScr.listCharInMap.Count < People)
        {
            int before = MapScr.listCharInMap.Count;
            Service.gI().chat("/join");
            until(() => MapScr.listCharInMap.Count > before, "another player");
        }
        // From here on the server has no influence.
        Session_ME.gI().setHandler(null);
        // Everybody moves to the hero's height, at a random place across the visible width.
        foreach (Char person in MapScr.listCharInMap) (person.x, person.y) = (InSight(), Char.itMe().y);

        // Copied before the list is cleared, because the new monsters take their template and
        // values from these. The map must have at least one, or the remainder below divides by
        // zero.
        MonsterGame[] natives = [.. MapScr.listMob];
        foreach (MonsterGame native in natives) native.close();
        MapScr.listMob.Clear();
        for (int i = 0; i < Monsters; i++)
        {
            MonsterGame like = natives[i % natives.Length];
            MapScr.listMob.Add(new(i, false, false, false, false, false, false, false, like.templateId, like.sys, like.maxHp, like.level,
                like.maxHp, InSight(), (int)Char.itMe().y, MonsterGame.S_WALK, 0, false, false, false, false));
        }
    }

    void Stroll()
    {
        // Only somebody with no current or queued move gets a new goal, so walks are finished and
        // queues do not grow.
        foreach (Char person in MapScr.listCharInMap)
            if (person.curMove == null && person.listMove.Count == 0) person.moveTo(InSight(), (int)person.y, 0, 0);
    }

    /// <summary>
    /// From the camera's left edge up to, but not including, its width.
    /// </summary>
    int InSight() => (int)LoadMapgame.cm.X + random.Next(GameCanvas.w);

    // The current map, repeated in both layers, with as much scenery as a record can hold.
    static Figure LargeMap()
    {
        DataOutputStreamQor record = new();
        record.writeByte(LargestMap);
        record.writeByte(LargestMap);
        // Row and column in the large map wrap round the small one. With a map 40 wide and 20
        // high, i = 300 is row 2, column 46, and takes tile 2 * 40 + 6 = 86.
        sbyte[] tiles = [.. Enumerable.Range(0, LargestMap * LargestMap).Select(i =>
            (sbyte)LoadMapgame.maps[i / LargestMap % LoadMapgame.hMap * LoadMapgame.wMap + i % LargestMap % LoadMapgame.wMap])];
        record.write(tiles);
        record.writeBoolean(true);
        record.write(tiles);
        record.writeInt(0);
        record.writeByte(LargestMap);
        for (int i = 0; i < LargestMap; i++)
        {
            // Templates repeat in turn from the loaded map's scenery, which must not be empty.
            record.writeShort(LoadMapgame.listItemInMap[i % LoadMapgame.listItemInMap.Count].IDTemplate);
            record.writeShort(i);
            record.writeShort(i);
        }
        // Stored under the current map's id, the same id that the timed calls load. The record has
        // to be complete by now, as it was built from the loaded map.
        RmsQor.saveRMS("saveDataMap" + LoadMapgame.mapID, record.toByteArray());

        // Timed once, without a median, so this includes any first-time cost.
        return new($"map of {LargestMap} x {LargestMap} tiles loaded", Figure.Milliseconds(() =>
        {
            LoadMapgame.loadMapFromResource(LoadMapgame.mapID);
            LoadMapgame.loadMap();
            LoadMapgame.loadTilePath(LoadMapgame.mapID);
        }), "ms", 100);
    }
}
