/*
 * Colours stay floats while they are mixed, and become one premultiplied 32-bit number in Packed,
 * the form that the vertices of a draw list hold.
 */
namespace Kessar.Engine;

/// <summary>Four channels from 0 to 1, not multiplied by alpha.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    /// <summary>
    /// The default value skips the constructor, so alpha is 0 here and not 1.
    /// </summary>
    public static readonly Color Clear = default;

    /// <summary>Converts 0xRRGGBB.</summary>
    internal static Color FromRgb(int rgb) => new((rgb >> 16 & 255) / 255f, (rgb >> 8 & 255) / 255f, (rgb & 255) / 255f);

    internal static Color Lerp(Color from, Color to, float part) =>
        new(from.R + (to.R - from.R) * part, from.G + (to.G - from.G) * part, from.B + (to.B - from.B) * part, from.A + (to.A - from.A) * part);

    public Color WithAlpha(float alpha) => new(R, G, B, alpha);

    /// <summary>Ignores rounding errors.</summary>
    public bool SameAs(Color o)
    {
        // Compares the squared distance, so colours match when less than 0.00001 apart; one step
        // of 1/255 already differs.
        float r = R - o.R, g = G - o.G, b = B - o.B, a = A - o.A;
        return r * r + g * g + b * b + a * a < 1e-10f;
    }

    public static Color operator *(Color x, Color y) => new(x.R * y.R, x.G * y.G, x.B * y.B, x.A * y.A);

    /// <summary>Bytes R, G, B, A in memory order, the colour multiplied by its alpha.</summary>
    internal uint Packed
    {
        get
        {
            // White with alpha 0.5 gives k = 127.5, and each byte rounds to 128. Alpha 0 packs to
            // 0, which DrawList.Quad skips.
            float a = Math.Clamp(A, 0, 1), k = a * 255;
            return Byte(R, k) | Byte(G, k) << 8 | Byte(B, k) << 16 | (uint)(a * 255 + 0.5f) << 24;

            static uint Byte(float channel, float k) => (uint)(Math.Clamp(channel, 0, 1) * k + 0.5f);
        }
    }
}
