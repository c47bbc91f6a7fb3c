using System.Numerics;

namespace Kessar.Engine;

/// Ways to lay one sprite over an area of another size.
static class SpriteShapes
{
    /// Corners keep their size, edges and middle stretch. The unit is what one picture pixel covers.
    public static void Sliced(this DrawList list, Sprite sprite, in Matrix3x2 m,
        float x0, float y0, float x1, float y1, float unit, Color color)
    {
        if (!sprite.Borders.Any)
        {
            list.Sprite(sprite, m, x0, y0, x1, y1, color);
            return;
        }
        if (sprite.Region(out float u0, out float v0, out float u1, out float v1) is not { } page) return;

        Borders b = sprite.Borders;
        float width = Math.Abs(x1 - x0), height = Math.Abs(y1 - y0);
        float kx = Math.Min(unit, width / Math.Max(b.Left + b.Right, 1e-6f));
        float ky = Math.Min(unit, height / Math.Max(b.Top + b.Bottom, 1e-6f));
        float sx = Math.Sign(x1 - x0) * kx, sy = Math.Sign(y1 - y0) * ky;

        float du = (u1 - u0) / sprite.Width, dv = (v1 - v0) / sprite.Height;
        Span<float> x = [x0, x0 + b.Left * sx, x1 - b.Right * sx, x1];
        Span<float> y = [y0, y0 + b.Top * sy, y1 - b.Bottom * sy, y1];
        Span<float> u = [u0, u0 + b.Left * du, u1 - b.Right * du, u1];
        Span<float> v = [v0, v0 + b.Top * dv, v1 - b.Bottom * dv, v1];
        uint packed = color.Packed;
        for (int row = 0; row < 3; row++)
            for (int column = 0; column < 3; column++)
                if (x[column] != x[column + 1] && y[row] != y[row + 1])
                    list.Quad(page, sprite.Texture.Sampling, m, x[column], y[row], x[column + 1], y[row + 1],
                        u[column], v[row], u[column + 1], v[row + 1], packed);
    }

    /// Repeats the picture at its own size from the first corner on; the last ones are cut.
    public static void Tiled(this DrawList list, Sprite sprite, in Matrix3x2 m,
        float x0, float y0, float x1, float y1, float unit, Color color)
    {
        if (sprite.Region(out float u0, out float v0, out float u1, out float v1) is not { } page) return;
        float w = sprite.Width * unit, h = sprite.Height * unit;
        float width = Math.Abs(x1 - x0), height = Math.Abs(y1 - y0);
        float sx = Math.Sign(x1 - x0), sy = Math.Sign(y1 - y0);
        uint packed = color.Packed;
        for (float y = 0; y < height - 1e-5f; y += h)
            for (float x = 0; x < width - 1e-5f; x += w)
            {
                float cutX = Math.Min(w, width - x), cutY = Math.Min(h, height - y);
                list.Quad(page, sprite.Texture.Sampling, m, x0 + x * sx, y0 + y * sy, x0 + (x + cutX) * sx, y0 + (y + cutY) * sy,
                    u0, v0, u0 + (u1 - u0) * cutX / w, v0 + (v1 - v0) * cutY / h, packed);
            }
    }

    /// Shows a part of the picture, cut and not squeezed: from the left (or from the right) edge on.
    public static void FilledAcross(this DrawList list, Sprite sprite, in Matrix3x2 m,
        float x0, float y0, float x1, float y1, float amount, bool fromRight, Color color)
    {
        if (amount <= 0 || sprite.Region(out float u0, out float v0, out float u1, out float v1) is not { } page) return;
        float from = fromRight ? 1 - amount : 0, to = fromRight ? 1 : amount;
        list.Quad(page, sprite.Texture.Sampling, m, x0 + (x1 - x0) * from, y0, x0 + (x1 - x0) * to, y1,
            u0 + (u1 - u0) * from, v0, u0 + (u1 - u0) * to, v1, color.Packed);
    }

    /// Shows a sector of the picture: from the top, clockwise.
    public static void FilledAround(this DrawList list, Sprite sprite, in Matrix3x2 m,
        float x0, float y0, float x1, float y1, float amount, Color color)
    {
        if (amount >= 1)
        {
            list.Sprite(sprite, m, x0, y0, x1, y1, color);
            return;
        }
        if (amount <= 0 || sprite.Region(out float u0, out float v0, out float u1, out float v1) is not { } page) return;

        const int sectors = 32;
        float end = amount * sectors;
        uint packed = color.Packed;
        Vector2 centre = Vector2.Transform(new((x0 + x1) / 2, (y0 + y1) / 2), m);
        for (int i = 0; i < end; i++)
        {
            (float ax, float ay) = Rim(i);
            (float bx, float by) = Rim(Math.Min(i + 1, end));
            Vector2 a = At(ax, ay, m), b = At(bx, by, m);
            list.Triangle(page, sprite.Texture.Sampling, centre, a, b,
                (u0 + u1) / 2, (v0 + v1) / 2, u0 + (u1 - u0) * ax, v0 + (v1 - v0) * ay, u0 + (u1 - u0) * bx, v0 + (v1 - v0) * by, packed);
        }

        Vector2 At(float u, float v, in Matrix3x2 to) => Vector2.Transform(new(x0 + (x1 - x0) * u, y0 + (y1 - y0) * v), to);

        static (float, float) Rim(float step)
        {
            (float sin, float cos) = MathF.SinCos(step * MathF.Tau / sectors);
            float k = 0.5f / Math.Max(Math.Abs(sin), Math.Abs(cos));
            return (0.5f + sin * k, 0.5f - cos * k);
        }
    }
}
