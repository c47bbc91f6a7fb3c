/*
 * Walks the pixel rows a quad covers: Draw asks Crossing for each row's span, Sample fills a
 * scratch row with texels from the page, and Blend tints that row and lays it over the target. The
 * scratch row belongs to the rasterizer and is overwritten for every span, so two threads must not
 * draw with the same one. Quads must come in painting order, because each blends with what is
 * already in the target.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Kessar.Engine;

/// <summary>
/// Draws quads into pixels by the rules of a graphics device: a pixel belongs to the quad that covers its centre,
/// and premultiplied colours lie over what is there.
/// </summary>
readonly ref struct Rasterizer(Span<uint> target, int width)
{
    // Places on a page are counted in parts of a texel.
    const int FractionBits = 16, One = 1 << FractionBits;

    // Pixels that are blended at once.
    const int Group = 4;

    readonly Span<uint> target = target;
    readonly uint[] sampled = new uint[width];

    public void Draw(ReadOnlySpan<Vertex> quad, in Batch batch, uint[] texels)
    {
        // A quad whose first three corners lie on one line has no inverse, and draws nothing.
        if (!Matrix3x2.Invert(Spanned(quad, static v => new(v.X, v.Y)), out Matrix3x2 fromScreen)) return;
        // Applied from left to right: screen to unit square, to page coordinates from 0 to 1, to
        // texels.
        Matrix3x2 toPage = fromScreen * Spanned(quad, static v => new(v.U, v.V)) * Matrix3x2.CreateScale(batch.Page.Width, batch.Page.Height);

        Clip clip = batch.Clip;
        // The first row counts and the last does not: quads that meet at 2.5 split there, row 2
        // going to the lower one. Only the clip bounds the slices below, so it must lie inside the
        // target.
        int top = Math.Max(clip.Y, FirstCentre(Math.Min(Math.Min(quad[0].Y, quad[1].Y), Math.Min(quad[2].Y, quad[3].Y))));
        int bottom = Math.Min(clip.Y + clip.Height, FirstCentre(Math.Max(Math.Max(quad[0].Y, quad[1].Y), Math.Max(quad[2].Y, quad[3].Y))));
        for (int y = top; y < bottom; y++)
        {
            (float from, float to) = Crossing(quad, y + 0.5f);
            int left = Math.Max(clip.X, FirstCentre(from)), right = Math.Min(clip.X + clip.Width, FirstCentre(to));
            // Also skips rows that no edge meets, for which Crossing returns its inverted start
            // values.
            if (left >= right) continue;
            Sample(batch, texels, Vector2.Transform(new(left + 0.5f, y + 0.5f), toPage), new(toPage.M11, toPage.M12), sampled.AsSpan(0, right - left));
            Blend(target.Slice(y * width + left, right - left), quad[0].Color);
        }
    }

    /// <summary>Maps the unit square to what the first three corners span.</summary>
    public static Matrix3x2 Spanned(ReadOnlySpan<Vertex> quad, Func<Vertex, Vector2> place)
    {
        Vector2 a = place(quad[0]), b = place(quad[1]), c = place(quad[2]);
        // Corner (1, 1) lands on c. The fourth corner shapes only the outline, not the mapping.
        return new(b.X - a.X, b.Y - a.Y, c.X - b.X, c.Y - b.Y, a.X, a.Y);
    }

    // Edges lie on a grid of 1/256 pixel, so that rounding opens no gap between neighbours.
    static int FirstCentre(float edge) => (int)MathF.Ceiling(MathF.Round(edge * 256) / 256 - 0.5f);

    // Where a row enters and leaves the quad.
    static (float From, float To) Crossing(ReadOnlySpan<Vertex> quad, float y)
    {
        // Rounding in FirstCentre can admit a row just outside the quad: a top of 10.501 becomes
        // 10.5, so row 10 is drawn. The slack still finds its edges, and the clamp keeps x on
        // them.
        const float slack = 1f / 256;
        (float from, float to) = (float.MaxValue, float.MinValue);
        for (int i = 0; i < 4; i++)
        {
            Vertex a = quad[i], b = quad[(i + 1) & 3];
            // Level edges would divide by zero; the edges that join them supply their ends.
            if (a.Y == b.Y || y < Math.Min(a.Y, b.Y) - slack || y > Math.Max(a.Y, b.Y) + slack) continue;
            float x = a.X + (b.X - a.X) * Math.Clamp((y - a.Y) / (b.Y - a.Y), 0, 1);
            (from, to) = (Math.Min(from, x), Math.Max(to, x));
        }
        return (from, to);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Sample(in Batch batch, ReadOnlySpan<uint> texels, Vector2 start, Vector2 step, Span<uint> row)
    {
        int stride = batch.Page.Width, lastX = stride - 1, lastY = batch.Page.Height - 1;
        // A mask of 0 makes both weights 0, and Mix then returns the first texel unchanged.
        int weightMask = batch.Sampling == Sampling.Linear ? 255 : 0;
        // Whole numbers now mean texel centres, and the extra 1/512 rounds weights to the nearest:
        // 3.75 gives texel 3 with weight 64, a quarter.
        if (batch.Sampling == Sampling.Linear) start -= new Vector2(0.5f - 0.5f / 256);
        (int u, int v) = ((int)(start.X * One), (int)(start.Y * One));
        (int du, int dv) = ((int)MathF.Round(step.X * One), (int)MathF.Round(step.Y * One));
        for (int i = 0; i < row.Length; i++, u += du, v += dv)
        {
            int x = u >> FractionBits, y = v >> FractionBits;
            // Smoothing reaches one texel past the place, and before the first centre x is -1;
            // clamping repeats the page's edge.
            int x0 = Math.Clamp(x, 0, lastX), x1 = Math.Clamp(x + 1, 0, lastX);
            int above = Math.Clamp(y, 0, lastY) * stride, below = Math.Clamp(y + 1, 0, lastY) * stride;
            uint a = texels[above + x0], b = texels[above + x1], c = texels[below + x0], d = texels[below + x1];
            row[i] = a == b && a == c && a == d ? a : Mix(a, b, c, d, u >> 8 & weightMask, v >> 8 & weightMask);
        }
    }

    // Interpolates between four texels; the weights are parts of 256.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static uint Mix(uint a, uint b, uint c, uint d, int across, int down)
    {
        (Vector128<ushort> upper, Vector128<ushort> lower) = Vector128.Widen(Vector128.Create(a, b, c, d).AsByte());
        // The first step blends a with c and b with d at once; b's result then moves to the low
        // half to be blended across.
        Vector128<ushort> left = Between(upper, lower, down), right = Vector128.Shuffle(left.AsUInt64(), Vector128.Create(1ul, 1)).AsUInt16();
        Vector128<ushort> mixed = Between(left, right, across);
        return Vector128.Narrow(mixed, mixed).AsUInt32().ToScalar();

        // The sum is at most 255 * 256 + 128 = 65408, which still fits 16 bits.
        static Vector128<ushort> Between(Vector128<ushort> p, Vector128<ushort> q, int weight) =>
            (p * (ushort)(256 - weight) + q * (ushort)weight + Vector128.Create((ushort)128)) >> 8;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void Blend(Span<uint> row, uint color)
    {
        Vector128<ushort> tint = Vector128.WidenLower(Vector128.Create(color).AsByte());
        // Ten pixels make two groups and two single ones, which go through the same arithmetic.
        int whole = row.Length - row.Length % Group;
        for (int i = 0; i < whole; i += Group)
            Over(Vector128.Create(sampled, i), Vector128.Create<uint>(row[i..]), tint).CopyTo(row[i..]);
        for (int i = whole; i < row.Length; i++)
            row[i] = Over(Vector128.Create(sampled[i]), Vector128.Create(row[i]), tint).ToScalar();
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static Vector128<uint> Over(Vector128<uint> source, Vector128<uint> below, Vector128<ushort> tint)
    {
        (Vector128<ushort> s0, Vector128<ushort> s1) = Vector128.Widen(source.AsByte());
        (Vector128<ushort> b0, Vector128<ushort> b1) = Vector128.Widen(below.AsByte());
        // Saturation caps sums over 255, which arise where a colour exceeds its alpha.
        return Vector128.NarrowWithSaturation(Over(Times(s0, tint), b0), Over(Times(s1, tint), b1)).AsUInt32();

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        static Vector128<ushort> Over(Vector128<ushort> s, Vector128<ushort> b) =>
            s + Times(b, Vector128.Create((ushort)255) - Vector128.Shuffle(s, Vector128.Create((ushort)3, 3, 3, 3, 7, 7, 7, 7)));
    }

    // Multiplies channels in which 255 stands for one.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static Vector128<ushort> Times(Vector128<ushort> a, Vector128<ushort> b)
    {
        // Divides by 255, rounded, without leaving 16 bits: 255 * 255 gives 65153, plus 254 is
        // 65407, and the shift returns 255.
        Vector128<ushort> product = a * b + Vector128.Create((ushort)128);
        return (product + (product >> 8)) >> 8;
    }
}
