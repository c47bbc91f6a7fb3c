/*
 * Simulates and draws the particles of one emitter in a fixed array whose first count entries are
 * alive. On each step the owning effect calls Move, then Emit, so new particles start at age zero
 * and first move on the next step. Draw changes no particle: it derives colour, size and sway from
 * the age.
 */
using System.Numerics;

namespace Kessar.Engine;

/// <summary>The particles of one emitter.</summary>
sealed class Swarm(ParticleRecipe.Emitter emitter, Random random)
{
    const float Degrees = MathF.PI / 180;
    const float SwaysPerSecond = 0.35f;

    // A premultiplied colour without alpha covers nothing: it only adds its light.
    const uint WithoutAlpha = 0xFFFFFF;

    readonly Sprite? sprite = Resources.Sprite(emitter.Picture);
    /// <summary>
    /// Room for a steady stream at the longest life, two overlapping bursts and one spare; Add
    /// drops particles beyond that.
    /// </summary>
    readonly Particle[] particles = new Particle[(int)MathF.Ceiling(emitter.Rate * emitter.Life.To) + emitter.Burst * 2 + 1];
    int count;
    float due;

    public bool Any => count > 0;

    public void Move(float seconds)
    {
        for (int i = count - 1; i >= 0; i--)
        {
            ref Particle p = ref particles[i];
            p.Age += seconds;
            if (p.Age >= p.Life)
            {
                // The last living particle fills the hole. Going backwards, it has already moved
                // in this step, so none is skipped or moved twice.
                p = particles[--count];
                continue;
            }
            p.SpeedY += emitter.Lift * seconds;
            p.X += p.SpeedX * seconds;
            p.Y += p.SpeedY * seconds;
            p.Turn += p.Spin * seconds;
        }
    }

    public void Emit(float before, float now, float seconds)
    {
        // Includes before but not now, so adjoining steps fire a burst once: with Delay 0.5, the
        // step 0.4 to 0.5 does not fire, 0.5 to 0.6 does.
        if (emitter.Burst > 0 && before <= emitter.Delay && now > emitter.Delay)
            for (int i = 0; i < emitter.Burst; i++) Add();
        // The fraction carries over: at Rate 25, steps of 0.1 add 2, then 3 particles.
        due += emitter.Rate * seconds;
        for (; due >= 1; due--) Add();
    }

    void Add()
    {
        if (count == particles.Length) return;
        (float sin, float cos) = MathF.SinCos(emitter.Angle.Pick(random) * Degrees);
        float speed = emitter.Speed.Pick(random);
        particles[count++] = new()
        {
            Life = emitter.Life.Pick(random),
            X = emitter.X.Pick(random),
            Y = emitter.Y.Pick(random),
            SpeedX = cos * speed,
            SpeedY = sin * speed,
            Scale = emitter.Scale.Pick(random),
            Turn = emitter.Turn.Pick(random) * Degrees,
            Spin = emitter.Spin.Pick(random) * Degrees,
            Phase = random.NextSingle() * MathF.Tau,
        };
    }

    public void Draw(DrawList list, in Matrix3x2 m, Color shade)
    {
        if (sprite?.Region(out float u0, out float v0, out float u1, out float v1) is not { } page) return;
        float shape = sprite.Width / sprite.Height;
        for (int i = 0; i < count; i++)
        {
            ref Particle p = ref particles[i];
            // Stays below 1, since Move removes a particle once its age reaches its life.
            float k = p.Age / p.Life;
            uint color = (shade * ColorAt(k)).Packed;
            if (emitter.Glow) color &= WithoutAlpha;

            float half = (emitter.Size.From + (emitter.Size.To - emitter.Size.From) * k) * p.Scale / 2;
            float x = p.X + emitter.Sway * MathF.Sin(p.Phase + p.Age * SwaysPerSecond * MathF.Tau);
            (float sin, float cos) = MathF.SinCos(emitter.Aimed ? MathF.Atan2(p.SpeedY, p.SpeedX) : p.Turn);
            Vector2 across = new(cos * half * shape, sin * half * shape), up = new(-sin * half, cos * half), at = new(x, p.Y);
            Vector2 a = Vector2.Transform(at - across + up, m), b = Vector2.Transform(at + across + up, m);
            Vector2 c = Vector2.Transform(at + across - up, m), d = Vector2.Transform(at - across - up, m);
            list.Quad(page, Sampling.Linear, a.X, a.Y, b.X, b.Y, c.X, c.Y, d.X, d.Y, u0, v0, u1, v1, color);
        }
    }

    Color ColorAt(float k)
    {
        Color[] colors = emitter.Colors;
        float at = k * (colors.Length - 1);
        // Keeps i + 1 in range when k reaches 1. Three colours at k = 0.75 give at = 1.5, halfway
        // between the last two; a single colour gives i = -1.
        int i = Math.Min((int)at, colors.Length - 2);
        if (i < 0) return colors[0];
        return Color.Lerp(colors[i], colors[i + 1], at - i);
    }

    struct Particle
    {
        public float X, Y, SpeedX, SpeedY, Age, Life, Scale, Turn, Spin, Phase;
    }
}
