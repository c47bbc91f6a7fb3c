using System.Numerics;
using System.Runtime.InteropServices;

namespace Kessar.Engine;

[StructLayout(LayoutKind.Sequential)]
public struct Vertex
{
    public float X, Y, Z;
    public uint Color;
    public float U, V;
}

/// <summary>A rectangle of screen pixels, y down.</summary>
public readonly record struct Clip(int X, int Y, int Width, int Height)
{
    public Clip Cut(Clip o)
    {
        int x = Math.Max(X, o.X), y = Math.Max(Y, o.Y);
        int right = Math.Min(X + Width, o.X + o.Width), bottom = Math.Min(Y + Height, o.Y + o.Height);
        return new(x, y, Math.Max(0, right - x), Math.Max(0, bottom - y));
    }

    public bool Empty => Width <= 0 || Height <= 0;
}

/// <summary>Quads that are drawn together: one page, one way of sampling, one clip.</summary>
public readonly record struct Batch(TexturePage Page, Sampling Sampling, Clip Clip, int FirstQuad, int Quads);

/// <summary>All quads of a frame in drawing order, in screen pixels. The memory is reused from frame to frame.</summary>
public sealed class DrawList
{
    Vertex[] vertices = new Vertex[4 * 4096];
    Batch[] batches = new Batch[256];
    readonly Stack<Clip> clips = new();
    TexturePage? page;
    Sampling sampling;
    int quads, batchStart, batchCount;

    public ReadOnlySpan<Vertex> Vertices => vertices.AsSpan(0, quads * 4);
    public Vertex[] VertexArray => vertices;
    public ReadOnlySpan<Batch> Batches => batches.AsSpan(0, batchCount);
    public int Quads => quads;

    /// <summary>Equal for equal pictures.</summary>
    public int Fingerprint
    {
        get
        {
            HashCode hash = new();
            hash.AddBytes(MemoryMarshal.AsBytes(Vertices));
            foreach (Batch batch in Batches) hash.Add(batch);
            return hash.ToHashCode();
        }
    }

    public Clip Clip { get; private set; }

    public void Begin(int width, int height)
    {
        Array.Clear(batches, 0, batchCount);
        quads = batchStart = batchCount = 0;
        page = null;
        clips.Clear();
        Clip = new(0, 0, width, height);
    }

    public void End() => Close();

    public void PushClip(Clip clip)
    {
        Close();
        clips.Push(Clip);
        Clip = Clip.Cut(clip);
    }

    public void PopClip()
    {
        Close();
        Clip = clips.Pop();
    }

    /// <summary>
    /// Draws a sprite over the rectangle (x0, y0)-(x1, y1) of the space that the matrix takes to the screen;
    /// (x0, y0) is the picture's top left. Returns at once when nothing of it can be seen.
    /// </summary>
    public void Sprite(Sprite sprite, in Matrix3x2 m, float x0, float y0, float x1, float y1, Color color)
    {
        if (sprite.Region(out float u0, out float v0, out float u1, out float v1) is not { } source) return;
        Quad(source, Sampling.Linear, m, x0, y0, x1, y1, u0, v0, u1, v1, color.Packed);
    }

    /// <summary>Chooses the sampling for a quad that looks the same either way: the one that continues the batch, else the cheaper one.</summary>
    internal Sampling AnySampling(TexturePage source) => ReferenceEquals(page, source) ? sampling : Sampling.Nearest;

    public void Fill(in Matrix3x2 m, float x0, float y0, float x1, float y1, Color color)
    {
        TexturePage source = page is { WhiteCorner: true } ? page : TextureAtlas.White;
        float u = 1f / source.Width, v = 1f / source.Height;
        Quad(source, sampling, m, x0, y0, x1, y1, u, v, u, v, color.Packed);
    }

    public void Quad(TexturePage source, Sampling way, in Matrix3x2 m, float x0, float y0, float x1, float y1,
        float u0, float v0, float u1, float v1, uint color)
    {
        if (color == 0) return;
        float ax = x0 * m.M11 + m.M31, ay = x0 * m.M12 + m.M32, bx = x1 * m.M11 + m.M31, by = x1 * m.M12 + m.M32;
        float cx = y0 * m.M21, cy = y0 * m.M22, dx = y1 * m.M21, dy = y1 * m.M22;
        Quad(source, way, ax + cx, ay + cy, bx + cx, by + cy, bx + dx, by + dy, ax + dx, ay + dy, u0, v0, u1, v1, color);
    }

    /// <summary>Corners in screen pixels: top left, top right, bottom right, bottom left of the picture.</summary>
    public void Quad(TexturePage source, Sampling way, float x0, float y0, float x1, float y1,
        float x2, float y2, float x3, float y3, float u0, float v0, float u1, float v1, uint color)
    {
        if (Hidden(x0, y0, x1, y1, x2, y2, x3, y3)) return;
        Span<Vertex> v = Next(source, way);
        v[0] = new() { X = x0, Y = y0, Color = color, U = u0, V = v0 };
        v[1] = new() { X = x1, Y = y1, Color = color, U = u1, V = v0 };
        v[2] = new() { X = x2, Y = y2, Color = color, U = u1, V = v1 };
        v[3] = new() { X = x3, Y = y3, Color = color, U = u0, V = v1 };
    }

    /// <summary>A quad whose last two corners coincide.</summary>
    public void Triangle(TexturePage source, Sampling way, Vector2 a, Vector2 b, Vector2 c,
        float ua, float va, float ub, float vb, float uc, float vc, uint color)
    {
        Span<Vertex> v = Next(source, way);
        v[0] = new() { X = a.X, Y = a.Y, Color = color, U = ua, V = va };
        v[1] = new() { X = b.X, Y = b.Y, Color = color, U = ub, V = vb };
        v[2] = v[3] = new() { X = c.X, Y = c.Y, Color = color, U = uc, V = vc };
    }

    /// <summary>Whether nothing can be seen of the upright rectangle between two corners on the screen.</summary>
    internal bool Hidden(Vector2 a, Vector2 b) => Hidden(a.X, a.Y, b.X, a.Y, b.X, b.Y, a.X, b.Y);

    bool Hidden(float x0, float y0, float x1, float y1, float x2, float y2, float x3, float y3)
    {
        Clip c = Clip;
        return Math.Max(Math.Max(x0, x1), Math.Max(x2, x3)) <= c.X
            || Math.Min(Math.Min(x0, x1), Math.Min(x2, x3)) >= c.X + c.Width
            || Math.Max(Math.Max(y0, y1), Math.Max(y2, y3)) <= c.Y
            || Math.Min(Math.Min(y0, y1), Math.Min(y2, y3)) >= c.Y + c.Height;
    }

    Span<Vertex> Next(TexturePage source, Sampling way)
    {
        if (!ReferenceEquals(page, source) || sampling != way)
        {
            Close();
            (page, sampling) = (source, way);
        }
        if (quads * 4 == vertices.Length) Array.Resize(ref vertices, vertices.Length * 2);
        return vertices.AsSpan(quads++ * 4, 4);
    }

    void Close()
    {
        if (page is not null && quads > batchStart)
        {
            if (batchCount == batches.Length) Array.Resize(ref batches, batches.Length * 2);
            batches[batchCount++] = new(page, sampling, Clip, batchStart, quads - batchStart);
        }
        batchStart = quads;
    }
}
