/*
 * Turns keys into cubic curves, one for each gap between keys of a bone channel that moves. Build
 * picks the channels and AddCurves appends their cubics in time order. The two lists must stay in
 * step: each entry in values owns times.Length - 1 consecutive curves.
 */
using System.Numerics;

namespace Kessar.Engine;

/// <summary>Makes smooth movements from keys: still where a value turns back, flowing where it goes on, never overshooting.</summary>
static class MotionCurves
{
    public static MoveTrack? Build(float[] times, Dictionary<int, float[]>[] keys, string?[] ease, bool loop)
    {
        if (times.Length == 1)
        {
            // A lone key becomes two equal ones a second apart, which yields one constant curve.
            times = [times[0], times[0] + 1];
            keys = [keys[0], keys[0]];
            ease = [null, null];
        }
        for (int i = 1; i < times.Length; i++)
            if (times[i] <= times[i - 1]) throw new FormatException($"keys must rise in time, not from {times[i - 1]} to {times[i]}");

        var values = new List<int>();
        var curves = new List<Vector4>();
        float[] line = new float[times.Length];
        foreach (int bone in keys.SelectMany(k => k.Keys).Distinct().Order())
            for (int channel = 0; channel < SkeletonAnimation.Channels; channel++)
            {
                // A key that omits a bone means 0, the rest pose, not "unchanged".
                for (int i = 0; i < line.Length; i++) line[i] = keys[i].TryGetValue(bone, out float[]? v) ? v[channel] : 0;
                if (line.All(v => v == 0)) continue;
                values.Add(bone * SkeletonAnimation.Channels + channel);
                AddCurves(curves, times, line, ease, loop);
            }
        return values.Count == 0 ? null : new(times, [.. values], [.. curves]);
    }

    static void AddCurves(List<Vector4> curves, float[] times, float[] values, string?[] ease, bool loop)
    {
        int last = times.Length - 1;
        for (int i = 0; i < last; i++)
        {
            // The later key's easing shapes the gap that leads to it.
            float length = times[i + 1] - times[i], slope = Slope(i), from = Tangent(i), to = Tangent(i + 1);
            (from, to) = ease[i + 1] switch
            {
                "in" => (0, 2 * slope),
                "out" => (2 * slope, 0),
                "line" => (slope, slope),
                "hold" => (0, 0),
                null => (from, to),
                { } unknown => throw new FormatException($"unknown easing '{unknown}'"),
            };
            float rise = ease[i + 1] == "hold" ? 0 : values[i + 1] - values[i];
            // Factors of t³, t², t and 1, with t in seconds since key i: rising by 10 in one
            // second between still keys gives -20, 30, 0 and the start value.
            curves.Add(new(
                (from + to - 2 * rise / length) / (length * length),
                (3 * rise / length - 2 * from - to) / length,
                from, values[i]));
        }

        float Slope(int i) => (values[i + 1] - values[i]) / (times[i + 1] - times[i]);

        float Tangent(int i)
        {
            if (!loop && (i == 0 || i == last)) return 0;
            // In a loop, both end keys take the slopes across the seam, so the motion flows
            // through it. Slopes 1 and 3 give 1.5.
            float before = Slope(i == 0 ? last - 1 : i - 1), after = Slope(i == last ? 0 : i);
            return before * after <= 0 ? 0 : 2 * before * after / (before + after);
        }
    }
}
