using System.Numerics;

namespace Kessar.Engine;

/// <summary>Movements over time, each segment of each value a cubic curve.</summary>
sealed class SkeletonAnimation
{
    /// <summary>A bone's turn, x, y, and the differences of its scales from 1.</summary>
    public const int Channels = 5;

    public float Duration { get; init; }
    public MoveTrack[] Moves { get; init; } = [];
    public SlotTrack[] Slots { get; init; } = [];

    /// <summary>Slots in drawing order.</summary>
    public int[] Order { get; init; } = [];

    /// <summary>Adds the movements at that time to the pose.</summary>
    public void Apply(float time, Span<float> pose)
    {
        foreach (MoveTrack track in Moves) track.Apply(time, pose);
    }
}

/// <summary>Values that change at the same moments.</summary>
sealed class MoveTrack(float[] times, int[] values, Vector4[] curves)
{
    readonly int segments = times.Length - 1;

    public void Apply(float time, Span<float> pose)
    {
        int s = 0;
        while (s < segments - 1 && time >= times[s + 1]) s++;
        float t = Math.Clamp(time, times[0], times[segments]) - times[s];
        for (int i = 0, at = s; i < values.Length; i++, at += segments)
        {
            ref readonly Vector4 c = ref curves[at];
            pose[values[i]] += ((c.X * t + c.Y) * t + c.Z) * t + c.W;
        }
    }
}

/// <summary>Which picture a slot shows and in what colour; a missing variant hides it.</summary>
readonly record struct SlotKey(float Time, string? Variant, Color Color);

sealed record SlotTrack(int Slot, SlotKey[] Keys)
{
    public void At(float time, out string? variant, out Color color)
    {
        int i = 0;
        while (i < Keys.Length - 1 && time >= Keys[i + 1].Time) i++;
        SlotKey from = Keys[i];
        (variant, color) = (from.Variant, from.Color);
        if (i == Keys.Length - 1) return;

        SlotKey to = Keys[i + 1];
        float k = Math.Clamp((time - from.Time) / (to.Time - from.Time), 0, 1);
        color = Color.Lerp(color, to.Color, k);
    }
}
