using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Kessar.Engine;

/// <summary>A particle effect as its file describes it.</summary>
sealed record ParticleRecipe
{
    public const string Extension = ".particles.json";

    static readonly JsonSerializerOptions relaxed = new(JsonSerializerDefaults.Web)
    {
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        Converters = { new SpanConverter(), new ColorConverter() },
    };

    /// <summary>Seconds per cycle.</summary>
    public float Seconds { get; init; } = 1;

    /// <summary>Plays one cycle, then disappears.</summary>
    public bool Once { get; init; }

    /// <summary>Begins as if it had been running for a while.</summary>
    public bool Running { get; init; }

    /// <summary>Belongs on the canvas, whatever its parent is.</summary>
    public bool Canvas { get; init; }

    /// <summary>Drawing order in the world.</summary>
    public int Order { get; init; }

    public required Emitter[] Emitters { get; init; }

    public static ParticleRecipe Read(byte[] json) => JsonSerializer.Deserialize<ParticleRecipe>(json, relaxed)!;

    public DisplayObject Create(DisplayObject? parent, string name) =>
        Canvas || parent is UIObject ? new UIParticles(parent, name, this) : new WorldParticles(parent, name, this);

    /// <summary>A value between two ends, chosen anew for each particle.</summary>
    public readonly record struct Span(float From, float To)
    {
        public float Pick(Random random) => From + (To - From) * random.NextSingle();
    }

    /// <summary>Lengths are in picture pixels, angles in degrees counter-clockwise from the right, times in seconds.</summary>
    public sealed record Emitter
    {
        public required string Picture { get; init; }

        /// <summary>Particles a second, and those that appear together when a cycle has run for Delay.</summary>
        public float Rate { get; init; }
        public int Burst { get; init; }
        public float Delay { get; init; }

        public Span Life { get; init; } = new(1, 1);
        public Span X { get; init; }
        public Span Y { get; init; }
        public Span Angle { get; init; }
        public Span Speed { get; init; }

        /// <summary>Upward acceleration, in pixels per second squared.</summary>
        public float Lift { get; init; }

        /// <summary>How far a particle swings to both sides.</summary>
        public float Sway { get; init; }

        /// <summary>Height at birth and at the end; the picture keeps its shape.</summary>
        public Span Size { get; init; } = new(20, 20);

        /// <summary>Random factor of each particle's size.</summary>
        public Span Scale { get; init; } = new(1, 1);

        public Span Turn { get; init; }
        public Span Spin { get; init; }

        /// <summary>Turned to the direction of flight.</summary>
        public bool Aimed { get; init; }

        /// <summary>Adds light to what lies below.</summary>
        public bool Glow { get; init; }

        /// <summary>Colours from birth to end.</summary>
        public Color[] Colors { get; init; } = [Color.White, Color.White.WithAlpha(0)];
    }

    // A number, or the two ends of a range.
    sealed class SpanConverter : JsonConverter<Span>
    {
        public override Span Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            if (reader.TokenType == JsonTokenType.Number) return new(reader.GetSingle(), reader.GetSingle());
            return JsonSerializer.Deserialize<float[]>(ref reader) is [var from, var to] ? new(from, to) : throw new JsonException("a range has two ends");
        }

        public override void Write(Utf8JsonWriter writer, Span value, JsonSerializerOptions options) => throw new NotSupportedException();
    }

    // RRGGBB or RRGGBBAA.
    sealed class ColorConverter : JsonConverter<Color>
    {
        public override Color Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            string text = reader.GetString()!;
            if (text.Length == 6) text += "FF";
            if (!uint.TryParse(text, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out uint c) || text.Length != 8)
                throw new JsonException($"'{text}' is no colour");
            return Color.FromRgb((int)(c >> 8)).WithAlpha((c & 255) / 255f);
        }

        public override void Write(Utf8JsonWriter writer, Color value, JsonSerializerOptions options) => throw new NotSupportedException();
    }
}
