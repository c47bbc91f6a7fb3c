/*
 * Times a frame of the engine against a replay of its quads. Compare runs the frame, Copy turns
 * the vertices left in the device's draw list back into sprite arguments, and Draw replays them.
 * Copy must run between the two, since the quads list holds one frame at a time, and its own time
 * is not counted.
 */
using Kessar.Engine;
using Kessar.Engine.Desktop;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Color = Microsoft.Xna.Framework.Color;

namespace Kessar.Benchmarks;

/// <summary>Draws the quads of the last frame once more, straight through the library's sprite batch.</summary>
sealed class SameQuads(Device device) : IDisposable
{
    readonly SpriteBatch sprites = new(device.GraphicsDevice);
    readonly List<Quad> quads = [];

    /// <summary>Compares frames with their own quads, each until the device has drawn it.</summary>
    public static Figure Compare(string what, Action frame, int warmUp, int rounds)
    {
        DrawList list = Device.Only.List;
        using SameQuads plain = new(Device.Only);
        for (int i = 0; i < warmUp; i++) Round();
        (double Engine, double Plain)[] times = [.. Enumerable.Range(0, rounds).Select(_ => Round())];
        // The counts are read after the last round, so they describe its frame.
        return Figure.FrameRatio(what, [.. times.Select(t => t.Engine)], [.. times.Select(t => t.Plain)],
            $"{list.Quads} quads in {list.Batches.Length} batches");

        (double, double) Round()
        {
            double engine = Figure.Milliseconds(frame);
            plain.Copy(list);
            return (engine, Figure.Milliseconds(plain.Draw));
        }
    }

    public void Dispose() => sprites.Dispose();

    void Draw()
    {
        device.GraphicsDevice.Clear(Color.Black);
        sprites.Begin(SpriteSortMode.Deferred, BlendState.AlphaBlend, SamplerState.LinearClamp, DepthStencilState.None, RasterizerState.CullNone);
        // Deferred sorting keeps the list's order, so later quads cover earlier ones. Sprites turn
        // about their top left corner, as the origin is left at zero, so vertex a serves as
        // position.
        foreach (Quad q in quads) sprites.Draw(q.Texture, q.At, q.Source, q.Color, q.Turn, default, q.Scale, q.Flip, 0);
        sprites.End();
        device.Show();
    }

    void Copy(DrawList list)
    {
        quads.Clear();
        foreach (Batch batch in list.Batches)
        {
            Texture2D texture = Renderer.Texture(batch.Page);
            // Four vertices make a quad: FirstQuad 3 with Quads 2 takes 8 vertices from index 12.
            ReadOnlySpan<Vertex> vertices = list.Vertices.Slice(batch.FirstQuad * 4, batch.Quads * 4);
            for (int i = 0; i < vertices.Length; i += 4)
            {
                Vertex a = vertices[i], b = vertices[i + 1], d = vertices[i + 3];
                int x = (int)MathF.Round(a.U * texture.Width), y = (int)MathF.Round(a.V * texture.Height);
                // At least 1, because w and h are divisors of the scale below.
                int w = Math.Max(1, (int)MathF.Round((b.U - a.U) * texture.Width)), h = Math.Max(1, (int)MathF.Round((d.V - a.V) * texture.Height));
                float wide = MathF.Sqrt((b.X - a.X) * (b.X - a.X) + (b.Y - a.Y) * (b.Y - a.Y));
                float high = MathF.Sqrt((d.X - a.X) * (d.X - a.X) + (d.Y - a.Y) * (d.Y - a.Y));
                // The cross product of both edges is negative for a mirrored quad: b 10 to the
                // right of a and d 5 above it give 10 * -5 = -50.
                bool mirrored = (b.X - a.X) * (d.Y - a.Y) - (b.Y - a.Y) * (d.X - a.X) < 0;
                quads.Add(new(texture, new(a.X, a.Y), new(x, y, w, h), new Color(a.Color), MathF.Atan2(b.Y - a.Y, b.X - a.X),
                    new(wide / w, high / h), mirrored ? SpriteEffects.FlipVertically : SpriteEffects.None));
            }
        }
    }

    readonly record struct Quad(Texture2D Texture, Vector2 At, Rectangle Source, Color Color,
        float Turn, Vector2 Scale, SpriteEffects Flip);
}
