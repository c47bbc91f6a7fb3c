using System.Numerics;

namespace Kessar.Engine;

/// <summary>Ways to lay one sprite over an area of another size.</summary>
static class SpriteShapes
{
    /// <summary>The whole picture. At its drawn size and upright, each texel falls on one pixel, or it would blur.</summary>
    public static void Sharp(this DrawList list, Sprite sprite, in Matrix3x2 m, float x0, float y0, float x1, float y1, Color color)
    {
        const float sameSize = 0.51f, blocky = 2;
        Vector2 a = Vector2.Transform(new(x0, y0), m), b = Vector2.Transform(new(x1, y1), m);
        // A picture outside the clip takes no room on a page.
        if (IsUpright(m) && list.Hidden(a, b)) return;
        if (!sprite.Find(out Texels t)) return;
        Vector2 size = new(sprite.Width, sprite.Height), shown = Vector2.Abs(b - a), off = Vector2.Abs(shown - size * t.Scale);
        if (IsUpright(m) && off.X < sameSize && off.Y < sameSize)
        {
            (x0, x1) = OnPixels(a.X, b.X, t.Width);
            (y0, y1) = OnPixels(a.Y, b.Y, t.Height);
            list.Quad(t.Page, list.AnySampling(t.Page), x0, y0, x1, y0, x1, y1, x0, y1, t.U(0), t.V(0), t.U(t.Width), t.V(t.Height), color.Packed);
            return;
        }
        if (IsUpright(m)) sprite.Texture.Source?.Shown(shown / size);
        Sampling way = IsUpright(m) && shown.X >= blocky * sprite.Width ? sprite.Texture.Sampling : Sampling.Linear;
        list.Quad(t.Page, way, m, x0, y0, x1, y1, t.U(0), t.V(0), t.U(t.Width), t.V(t.Height), color.Packed);

        static (float, float) OnPixels(float from, float to, int length)
        {
            float start = Whole(Math.Min(from, to));
            return from < to ? (start, start + length) : (start + length, start);
        }
    }

    static bool IsUpright(in Matrix3x2 m) => m.M12 == 0 && m.M21 == 0;

    // Many edges lie on half pixels, with a rounding error: all are rounded the same way.
    static float Whole(float place) => MathF.Floor(place + 0.51f);

    /// <summary>Corners keep their size, edges and middle stretch. The unit is the length of one picture pixel.</summary>
    public static void Sliced(this DrawList list, Sprite sprite, in Matrix3x2 m,
        float x0, float y0, float x1, float y1, float unit, Color color)
    {
        if (!sprite.Borders.Any)
        {
            list.Sharp(sprite, m, x0, y0, x1, y1, color);
            return;
        }
        if (!sprite.Find(out Texels t)) return;

        Borders b = sprite.Borders;
        Span<Slice> columns = stackalloc Slice[3], rows = stackalloc Slice[3];
        Cut(columns, x0, x1, t.Width, b.Left * t.Scale.X, b.Right * t.Scale.X, unit / t.Scale.X);
        Cut(rows, y0, y1, t.Height, b.Top * t.Scale.Y, b.Bottom * t.Scale.Y, unit / t.Scale.Y);
        Matrix3x2 toScreen = m;
        if (IsUpright(m))
        {
            foreach (ref Slice column in columns) column = column.OnPixels(m.M11, m.M31);
            foreach (ref Slice row in rows) row = row.OnPixels(m.M22, m.M32);
            toScreen = Matrix3x2.Identity;
        }
        uint packed = color.Packed;
        foreach (Slice row in rows)
            foreach (Slice column in columns)
                if (column.From != column.To && row.From != row.To)
                    list.Quad(t.Page, Sampling.Linear, toScreen, column.From, row.From, column.To, row.To,
                        t.U(column.FirstTexel), t.V(row.FirstTexel), t.U(column.EndTexel), t.V(row.EndTexel), packed);
    }

    // A third of a sliced picture along one axis: where it is drawn, and which texels it shows.
    readonly record struct Slice(float From, float To, float FirstTexel, float EndTexel)
    {
        public Slice OnPixels(float scale, float shift) => this with { From = Whole(From * scale + shift), To = Whole(To * scale + shift) };
    }

    // Borders are in texels, of which each is a unit long. They shrink where both do not fit.
    static void Cut(Span<Slice> slices, float from, float to, int texels, float first, float last, float unit)
    {
        (first, last) = (MathF.Round(first), MathF.Round(last));
        float step = Math.Sign(to - from) * Math.Min(unit, Math.Abs(to - from) / Math.Max(first + last, 1));
        // The stretched middle keeps half a texel away from the borders, or their colour would run into it.
        float inset = Math.Min(0.5f, (texels - first - last) / 2);
        slices[0] = new(from, from + first * step, 0, first);
        slices[2] = new(to - last * step, to, texels - last, texels);
        slices[1] = new(slices[0].To, slices[2].From, first + inset, texels - last - inset);
    }

    /// <summary>Repeats the picture at its own size from the first corner on; the last ones are cut.</summary>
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
                list.Quad(page, Sampling.Linear, m, x0 + x * sx, y0 + y * sy, x0 + (x + cutX) * sx, y0 + (y + cutY) * sy,
                    u0, v0, u0 + (u1 - u0) * cutX / w, v0 + (v1 - v0) * cutY / h, packed);
            }
    }

    /// <summary>Shows a part of the picture, cut and not squeezed: from the left edge on.</summary>
    public static void FilledAcross(this DrawList list, Sprite sprite, in Matrix3x2 m,
        float x0, float y0, float x1, float y1, float amount, Color color)
    {
        if (amount <= 0 || sprite.Region(out float u0, out float v0, out float u1, out float v1) is not { } page) return;
        list.Quad(page, Sampling.Linear, m, x0, y0, x0 + (x1 - x0) * amount, y1, u0, v0, u0 + (u1 - u0) * amount, v1, color.Packed);
    }

    /// <summary>Shows a sector of the picture: from the top, clockwise.</summary>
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
            list.Triangle(page, Sampling.Linear, centre, a, b,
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
