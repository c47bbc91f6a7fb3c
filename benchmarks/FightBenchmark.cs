/*
 * Stages a fight and measures it first with 20 fighters, then with 100. Join adds fighters and
 * warms them up, and Fight hands out their strikes by elapsed time. Compose, Play and Tick each
 * advance the fight but differ in what follows: a draw list, a drawn and shown picture, or a
 * single timed step of the game loop. The fighters stay between the figures, so the second half
 * builds on the first.
 */
using Kessar.Engine;
using Kessar.Tests;

namespace Kessar.Benchmarks;

/// <summary>Characters of all classes in sight, each using one skill a second on three monsters, over which the damage rises.</summary>
sealed class FightBenchmark : Sparring
{
    const int Party = 20, Crowd = 100, Monsters = 60, Targets = 3;
    const int Second = GameLoop.FramesPerSecond, WarmUp = 10 * Second, Frames = 5 * Second;
    const float FrameSeconds = 1f / Second;

    /// <summary>
    /// Forty texts from -95 to -134, made beforehand so that Fight formats no strings while
    /// allocation is counted.
    /// </summary>
    static readonly string[] damages = [.. Enumerable.Range(95, 40).Select(points => $"-{points}")];

    readonly Random random = new(1);
    readonly List<(Char Person, Skill[] Skills, MonsterGame[] Targets)> fighters = [];
    /// <summary>
    /// Strikes owed so far. The fraction left over is carried into the next call.
    /// </summary>
    float turnsDue;
    int turns;

    public static IEnumerable<Figure> Run()
    {
        using FightBenchmark fight = new();
        foreach (Figure figure in fight.All()) yield return figure;
    }

    IEnumerable<Figure> All()
    {
        enterMeadow();
        MapScr.ground = Elsewhere;
        for (int i = 0; i < Monsters; i++) monster(InSight(), i);

        Join(Party);
        // One second of drawn frames goes unmeasured, since the warm-up in Join did not reach the
        // device.
        for (int i = 0; i < Second; i++) Play();
        double[] frames = Figure.Times(() => Figure.Milliseconds(Play), Frames);
        yield return Figure.Frames($"frame, {Party} fighting {Monsters}", frames, Figure.FrameMilliseconds,
            $"{Device.Only.List.Quads} quads, {MapScr.listEffectObj.Count} effects under way");

        Join(Crowd - Party);
        long before = GC.GetAllocatedBytesForCurrentThread();
        // Compose leaves the device out, so its allocations are not counted here.
        for (int i = 0; i < Frames; i++) Compose();
        yield return new("allocated by a frame of a fight", (double)(GC.GetAllocatedBytesForCurrentThread() - before) / Frames, "B", 2048);
        yield return SameQuads.Compare($"frame, {Crowd} fighting {Monsters}", Play, Second, Frames);
        yield return Figure.Frames("tick of that fight", Figure.Times(Tick, Frames), 2,
            $"{MapScr.listEffectObj.Count} effects and {ArrowObj.list.Count} shots under way");
    }

    // All fight until their skills are drawn and compiled.
    void Join(int people)
    {
        for (int i = 0; i < people; i++)
        {
            // The count goes on from the previous call, so classes keep rotating across both
            // groups.
            int classId = 1 + fighters.Count % Classes;
            Char c = person(InSight(), classId);
            // Prefers monsters near a point 60 to the right of the fighter: one at x + 60 comes
            // first, one at x itself ranks 60 away.
            MonsterGame[] nearest = [.. MapScr.listMob.OrderBy(monster => Math.Abs(monster.x - c.x - 60)).Take(Targets)];
            fighters.Add((c, attacksOf(classId)[1..], nearest));
        }
        for (int i = 0; i < WarmUp; i++) Compose();
        Resources.Finish();
    }

    float InSight() => LoadMapgame.cm.X + random.Next(GameCanvas.w);

    void Fight(float seconds)
    {
        now += (long)(seconds * 1000);
        // Each fighter adds one turn a second. At 60 frames a second, 20 fighters add a third of a
        // turn per frame, so one strikes about every third frame; 100 add 1.67, so one or two
        // strike.
        for (turnsDue += fighters.Count * seconds; turnsDue >= 1; turnsDue--)
        {
            // Turns go round the list, so nobody strikes twice before the others have had their
            // turn.
            var (person, skills, targets) = fighters[turns++ % fighters.Count];
            strike(person, skills[random.Next(skills.Length)], targets);
            foreach (MonsterGame target in targets)
                target.startFlyText(damages[random.Next(damages.Length)], target.x, target.y - target.H(), 0, -2, FlyTextObjMap.HP);
        }
    }

    void Compose()
    {
        Fight(FrameSeconds);
        GameLoop.Frame(FrameSeconds);
        Painter.Paint(Device.Only.List);
    }

    void Play()
    {
        Fight(FrameSeconds);
        GameLoop.Frame(FrameSeconds);
        Device.Only.DrawStage();
        Device.Only.Show();
    }

    // Animations have to continue between the ticks, or no attack would end.
    double Tick()
    {
        Fight(Clock.StepLength);
        GameLoop.Frame(Clock.StepLength);
        Fight(Clock.StepLength);
        // Only this step is timed; the strikes and the frame before it are preparation.
        return Figure.Milliseconds(GameLoop.Step);
    }
}
