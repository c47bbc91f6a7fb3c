using Kessar.Engine;
using Kessar.Tests;

namespace Kessar.Benchmarks;

/// People of all classes in sight, each using one skill a second on three monsters, over which the damage rises.
/// A large fight is held to the same quads drawn straight through the library's sprite batch, frame by frame.
sealed class FightBenchmark : Sparring
{
    const int FewPeople = 20, People = 100, Monsters = 60, Targets = 3;
    const int Second = GameLoop.FramesPerSecond, WarmUp = 10 * Second, Frames = 5 * Second;
    const float FrameSeconds = 1f / Second;

    static readonly string[] damages = [.. Enumerable.Range(95, 40).Select(points => $"-{points}")];

    readonly Random random = new(1);
    readonly List<(Char Person, Skill[] Skills, MonsterGame[] Targets)> fighters = [];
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
        Char.isFindFocus = false;
        for (int i = 0; i < Monsters; i++) monster(InSight(), i);

        Gather(FewPeople);
        double[] few = Figure.Times(() => Figure.Milliseconds(Play), Frames);
        yield return Figure.Frame($"frame, {FewPeople} fighting {Monsters}", few, FrameSeconds * 1000, Drawn);

        Gather(People);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < Frames; i++) Compose();
        yield return new("allocated by a frame of a fight", (double)(GC.GetAllocatedBytesForCurrentThread() - before) / Frames, "B", 2048);

        using PlainPicture plain = new(Device.Only);
        for (int i = 0; i < Second; i++) PlayBoth(plain);
        (double, double)[] frames = [.. Enumerable.Range(0, Frames).Select(_ => PlayBoth(plain))];
        Figure frame = Figure.FrameRatio($"frame, {People} fighting {Monsters}", frames);
        yield return frame with { Remark = $"{frame.Remark}; {Drawn}" };
        yield return new("tick of that fight", Figure.Median(Tick, Frames), "ms", 2, $"{MapScr.listEffectObj.Count} effects and {ArrowObj.list.Count} shots under way");
    }

    static string Drawn => $"{Device.Only.List.Quads} quads in {Device.Only.List.Batches.Length} batches";

    /// So many fight, and have done so for a while.
    void Gather(int people)
    {
        while (fighters.Count < people)
        {
            int classId = 1 + fighters.Count % Classes;
            Char c = person(InSight(), classId);
            MonsterGame[] nearest = [.. MapScr.listMob.OrderBy(monster => Math.Abs(monster.x - c.x - 60)).Take(Targets)];
            fighters.Add((c, attacksOf(classId)[1..], nearest));
        }
        for (int i = 0; i < WarmUp; i++) Compose();
        Resources.Finish();
        for (int i = 0; i < Second; i++) Play();
    }

    float InSight() => LoadMapgame.cm.X + random.Next(GameCanvas.w);

    void Fight(float seconds)
    {
        now += (long)(seconds * 1000);
        for (turnsDue += fighters.Count * seconds; turnsDue >= 1; turnsDue--)
        {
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

    (double Game, double Plain) PlayBoth(PlainPicture plain)
    {
        double game = Figure.Milliseconds(Play);
        plain.Copy();
        return (game, Figure.Milliseconds(plain.Draw));
    }

    /// Animations have to go on between the ticks, or no attack would end.
    double Tick()
    {
        Fight(Clock.StepLength);
        GameLoop.Frame(Clock.StepLength);
        Fight(Clock.StepLength);
        return Figure.Milliseconds(GameLoop.Step);
    }
}
