using System.Globalization;

namespace Kessar.Engine;

/// <summary>
/// A picture that flies through a motion on its own: where, when and how large.
/// The key is the shape's name and those of the palettes that colour it.
/// </summary>
sealed record SpriteFlight(string Key, string Motion)
{
    // How far "vary 1" turns and delays a copy, to either side.
    const float VariedDegrees = 40, VariedSeconds = 0.08f;

    public float X { get; init; }
    public float Y { get; init; }
    public float Turn { get; init; }
    public float Size { get; init; } = 1;

    /// <summary>Across, on top of the size; below 0 the whole flight is mirrored.</summary>
    public float Width { get; init; } = 1;

    /// <summary>How far the motion carries, on top of the size.</summary>
    public float Reach { get; init; } = 1;
    public float Start { get; init; }

    /// <summary>The seconds that the motion takes, 0 for its own.</summary>
    public float Length { get; init; }

    /// <summary>Reads a line such as "flame fire rise at 40 -10 size 1.2 times 8 over 360 after 0.1".</summary>
    public static SpriteFlight[] Read(string line, Func<string, bool> isMotion)
    {
        string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        int at = Array.FindIndex(words, 1, w => isMotion(w));
        if (at < 0) throw new FormatException($"no motion in '{line}'");
        var flight = new SpriteFlight(string.Join(' ', words[..at]), words[at]);
        int times = 1;
        float over = 0, every = 0, vary = 0, stepX = 0, stepY = 0;
        while (++at < words.Length)
            switch (words[at])
            {
                case "at": flight = flight with { X = Next(), Y = Next() }; break;
                case "turn": flight = flight with { Turn = Next() }; break;
                case "size": flight = flight with { Size = Next() }; break;
                case "wide": flight = flight with { Width = Next() }; break;
                case "reach": flight = flight with { Reach = Next() }; break;
                case "after": flight = flight with { Start = Next() }; break;
                case "for": flight = flight with { Length = Next() }; break;
                case "times": times = (int)Next(); break;
                case "over": over = Next(); break;
                case "every": every = Next(); break;
                case "step": (stepX, stepY) = (Next(), Next()); break;
                case "vary": vary = Next(); break;
                default: throw new FormatException($"unknown word '{words[at]}' in '{line}'");
            }

        float spread = over == 0 || times < 2 ? 0 : over / (MathF.Abs(over) >= 360 ? times : times - 1);
        var copies = new SpriteFlight[times];
        for (int i = 0; i < times; i++)
            copies[i] = flight with
            {
                X = flight.X + i * stepX,
                Y = flight.Y + i * stepY,
                Turn = flight.Turn + i * spread + Chance(i, 1) * vary * VariedDegrees,
                Size = flight.Size * (1 + Chance(i, 2) * vary),
                Reach = flight.Reach * (1 + Chance(i, 3) * vary),
                Start = flight.Start + i * every + (1 + Chance(i, 4)) * vary * VariedSeconds,
            };
        return copies;

        float Next() => ++at < words.Length && float.TryParse(words[at], CultureInfo.InvariantCulture, out float value)
            ? value : throw new FormatException($"a number is missing in '{line}'");
    }

    // A number from -1 to 1 that looks random, but is the same every time.
    static float Chance(int copy, int use)
    {
        float x = MathF.Sin((copy + 1) * 12.9898f + use * 78.233f) * 437.5853f;
        return (x - MathF.Floor(x)) * 2 - 1;
    }
}
