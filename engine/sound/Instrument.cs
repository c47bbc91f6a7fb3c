namespace Kessar.Engine;

/// <summary>A sine that belongs to a tone: its frequency by the tone's, its loudness, and how fast it fades (1 / seconds).</summary>
readonly record struct Partial(float Ratio, float Gain, float Decay);

/// <summary>What a tone of one colour is made of: sines, and noise around its pitch.</summary>
sealed record Instrument(string Name, params Partial[] Partials)
{
    /// <summary>Where the chord tones of a part begin.</summary>
    public int Octave { get; init; } = 3;

    public float Attack { get; init; } = 0.003f;

    /// <summary>Seconds that a tone sounds on after its end.</summary>
    public float Release { get; init; } = 0.25f;

    /// <summary>The tone rises and falls over its whole length, like a gust.</summary>
    public bool Swells { get; init; }

    /// <summary>Depth as a fraction of the pitch, and frequency per second.</summary>
    public float Vibrato { get; init; }
    public float VibratoRate { get; init; } = 5.2f;

    /// <summary>How much higher the pitch begins: it falls within a few hundredths of a second.</summary>
    public float Strike { get; init; }

    public float Noise { get; init; }
    public float NoiseDecay { get; init; }

    /// <summary>0 to 1: from a narrow whistle to a wide rush.</summary>
    public float NoiseWidth { get; init; } = 0.5f;

    /// <summary>-1 left, 1 right.</summary>
    public float Pan { get; init; }

    static readonly Dictionary<string, Instrument> all = new Instrument[]
    {
        new("harp", new(1, 0.6f, 2.2f), new(2, 0.26f, 3.6f), new(3, 0.13f, 5.5f), new(4, 0.06f, 8), new(5, 0.03f, 11)) { Pan = -0.35f, Release = 0.5f },
        new("zither", new(1, 0.5f, 2), new(2, 0.34f, 2.8f), new(3, 0.22f, 4), new(4, 0.15f, 5.5f), new(5, 0.09f, 8), new(7, 0.05f, 12))
        {
            Octave = 4, Pan = 0.3f, Release = 0.4f, Strike = 0.012f,
        },
        new("flute", new(1, 0.6f, 0), new(2, 0.13f, 0), new(3, 0.05f, 0)) { Octave = 5, Attack = 0.06f, Release = 0.16f, Vibrato = 0.005f, Noise = 0.05f, NoiseWidth = 0.3f },
        new("reed", new(1, 0.4f, 0), new(2, 0.22f, 0), new(3, 0.2f, 0), new(4, 0.07f, 0), new(5, 0.08f, 0)) { Octave = 4, Attack = 0.05f, Release = 0.14f, Vibrato = 0.006f, Pan = 0.15f },
        new("strings", new(0.997f, 0.24f, 0), new(1.003f, 0.24f, 0), new(2.004f, 0.11f, 0), new(3, 0.05f, 0)) { Attack = 0.5f, Release = 0.8f, Pan = 0.2f },
        new("bass", new(1, 0.7f, 1.5f), new(2, 0.2f, 3), new(3, 0.06f, 6)) { Octave = 2, Attack = 0.008f, Release = 0.15f },
        new("bell", new(1, 0.45f, 1.6f), new(2.01f, 0.2f, 2.4f), new(3.9f, 0.1f, 4), new(6.3f, 0.05f, 7)) { Octave = 5, Release = 1, Pan = 0.4f },
        new("drum", new(1, 0.9f, 9), new(1.6f, 0.25f, 14)) { Octave = 2, Strike = 1.1f, Noise = 0.12f, NoiseDecay = 40, NoiseWidth = 1, Release = 0.1f },
        new("wood", new(1, 0.6f, 38), new(2.42f, 0.3f, 60)) { Octave = 5, Release = 0.02f, Pan = -0.2f },
        new("metal", new(1, 0.25f, 5), new(1.48f, 0.22f, 6), new(2.31f, 0.2f, 8), new(3.47f, 0.14f, 11), new(5.2f, 0.1f, 15)) { Octave = 5, Release = 0.2f },
        new("brush") { Octave = 6, Noise = 0.5f, NoiseDecay = 26, NoiseWidth = 0.9f, Release = 0.02f, Pan = 0.25f },
        new("air") { Octave = 5, Noise = 1.4f, NoiseWidth = 0.35f, Swells = true, Release = 0 },
        new("burst") { Octave = 3, Noise = 1.3f, NoiseDecay = 7, NoiseWidth = 0.9f, Release = 0.1f },
        new("throat", new(1, 0.3f, 0), new(2, 0.24f, 0), new(3, 0.2f, 0), new(4, 0.14f, 0), new(5, 0.1f, 0), new(7, 0.06f, 0))
        {
            Octave = 2, Swells = true, Vibrato = 0.09f, VibratoRate = 27, Noise = 0.5f, NoiseWidth = 0.8f, Release = 0,
        },
        new("chirp", new(1, 0.5f, 0), new(2, 0.06f, 0)) { Octave = 7, Swells = true, Release = 0 },
    }.ToDictionary(i => i.Name);

    public static Instrument? Find(string name) => all.GetValueOrDefault(name);
}
