using System.Numerics;

namespace Kessar.Engine;

/// <summary>A running particle effect.</summary>
public sealed class Particles
{
    const float WarmUpStep = 0.1f;

    readonly ParticleRecipe recipe;
    readonly Swarm[] swarms;

    internal Particles(ParticleRecipe recipe, int seed)
    {
        this.recipe = recipe;
        var random = new Random(seed);
        swarms = [.. recipe.Emitters.Select(e => new Swarm(e, random))];
        Loop = !recipe.Once;
        if (!recipe.Running) return;
        for (float t = recipe.Emitters.Max(e => e.Life.To); t > 0; t -= WarmUpStep) Advance(WarmUpStep);
        Time = 0;
    }

    /// <summary>Seconds since the current cycle began.</summary>
    public float Time { get; private set; }

    /// <summary>Begins a new cycle after each; otherwise the last particles finish.</summary>
    public bool Loop { get; set; }

    public bool Playing { get; private set; } = true;

    /// <summary>Has ended and will not be used again.</summary>
    internal bool Gone => recipe.Once && !Playing;

    internal void Advance(float seconds)
    {
        if (!Playing) return;
        float before = Time;
        Time += seconds;
        bool over = Time >= recipe.Seconds, flying = false;
        foreach (Swarm swarm in swarms)
        {
            swarm.Move(seconds);
            if (!over || Loop) swarm.Emit(before, Time, seconds);
            flying |= swarm.Any;
        }
        if (!over) return;
        if (!Loop)
        {
            Playing = flying;
            return;
        }
        Time %= recipe.Seconds;
        // Bursts from the beginning of the new cycle until now.
        foreach (Swarm swarm in swarms) swarm.Emit(0, Time, 0);
    }

    /// <summary>The matrix maps picture pixels, y up, to the screen.</summary>
    internal void Draw(DrawList list, in Matrix3x2 toScreen, Color color)
    {
        foreach (Swarm swarm in swarms) swarm.Draw(list, toScreen, color);
    }
}
