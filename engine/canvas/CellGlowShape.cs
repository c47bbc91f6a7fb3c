using System.Numerics;

namespace Kessar.Engine;

/// <summary>The glow of an upgraded item: a soft frame with lights that run round it.</summary>
static class CellGlowShape
{
    const float RoundSeconds = 2.4f;
    const int TailPieces = 10;
    const float TailLength = 0.16f;

    // Distance of the frame's line from the edge, as a fraction of the side.
    const float Inset = 0.065f;

    public static void Draw(DrawList list, in Matrix3x2 m, float left, float top, float right, float bottom, CellGlow glow)
    {
        if (glow.Frame is null || glow.Spark is null) return;
        list.Sprite(glow.Frame, m, left, top, right, bottom, glow.Overlay);

        (float dx, float dy) = ((right - left) * Inset, (top - bottom) * Inset);
        float now = Clock.Milliseconds % 1_000_000 / 1000f / RoundSeconds;
        for (int light = 0; light < glow.Trails; light++)
        {
            float head = now + (float)light / glow.Trails;
            for (int i = TailPieces; i >= 0; i--)
            {
                float k = 1 - (float)i / (TailPieces + 1), size = dx * (0.6f + 1.2f * k);
                (float x, float y) = Around(head - i * TailLength / TailPieces, left + dx, top - dy, right - dx, bottom + dy);
                list.Sprite(glow.Spark, m, x - size, y + size, x + size, y - size, i == 0 ? Color.White : glow.Overlay.WithAlpha(k * k));
            }
        }
    }

    // The point at a fraction of the way round, clockwise from the top left.
    static (float X, float Y) Around(float part, float left, float top, float right, float bottom)
    {
        float side = (part - MathF.Floor(part)) * 4, k = side - (int)side;
        return (int)side switch
        {
            0 => (left + (right - left) * k, top),
            1 => (right, top + (bottom - top) * k),
            2 => (right + (left - right) * k, bottom),
            _ => (left, bottom + (top - bottom) * k),
        };
    }
}
