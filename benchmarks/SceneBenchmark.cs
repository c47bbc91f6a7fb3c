using Kessar.Engine;
using Kessar.Engine.Desktop;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Color = Microsoft.Xna.Framework.Color;

namespace Kessar.Benchmarks;

/// Frames of a busy scene against the same quads drawn straight through the library's sprite batch.
/// A frame counts from its first step until the device has drawn it.
static class SceneBenchmark
{
    const int WarmUp = 60, Rounds = 200;

    public static IEnumerable<Figure> Run()
    {
        Device device = Device.Only;
        using SpriteBatch sprites = new(device.GraphicsDevice);
        UIImage.PixelsPerUnit = 2.5f;
        BusyScene.Build();
        Resources.Finish();
        for (int i = 0; i < WarmUp; i++) EngineFrame();
        Quad[] quads = Quads(device);
        for (int i = 0; i < WarmUp; i++) PlainFrame();

        (double Engine, double Plain)[] times =
            [.. Enumerable.Range(0, Rounds).Select(_ => (Figure.Milliseconds(EngineFrame), Figure.Milliseconds(PlainFrame)))];
        return [Figure.Ratio($"busy scene, {quads.Length} quads", Figure.Median(times.Select(t => t.Engine)), Figure.Median(times.Select(t => t.Plain)), "ms")];

        void EngineFrame()
        {
            GameLoop.Frame(1f / GameLoop.FramesPerSecond);
            device.DrawStage();
            device.Show();
        }

        void PlainFrame()
        {
            device.GraphicsDevice.Clear(Color.Black);
            sprites.Begin(SpriteSortMode.Deferred, BlendState.AlphaBlend, SamplerState.LinearClamp, DepthStencilState.None, RasterizerState.CullNone);
            foreach (ref readonly Quad q in quads.AsSpan())
                sprites.Draw(q.Texture, q.At, q.Source, q.Color, q.Turn, default, q.Scale, q.Flip, 0);
            sprites.End();
            device.Show();
        }
    }

    /// The quads of the last frame, as the sprite batch wants them.
    static Quad[] Quads(Device device)
    {
        DrawList list = device.List;
        var found = new List<Quad>();
        foreach (Batch batch in list.Batches)
        {
            Texture2D texture = Renderer.Texture(batch.Page);
            ReadOnlySpan<Vertex> vertices = list.Vertices.Slice(batch.FirstQuad * 4, batch.Quads * 4);
            for (int i = 0; i < vertices.Length; i += 4)
            {
                Vertex a = vertices[i], b = vertices[i + 1], d = vertices[i + 3];
                int x = (int)MathF.Round(a.U * texture.Width), y = (int)MathF.Round(a.V * texture.Height);
                int w = Math.Max(1, (int)MathF.Round((b.U - a.U) * texture.Width)), h = Math.Max(1, (int)MathF.Round((d.V - a.V) * texture.Height));
                float wide = MathF.Sqrt((b.X - a.X) * (b.X - a.X) + (b.Y - a.Y) * (b.Y - a.Y));
                float high = MathF.Sqrt((d.X - a.X) * (d.X - a.X) + (d.Y - a.Y) * (d.Y - a.Y));
                bool mirrored = (b.X - a.X) * (d.Y - a.Y) - (b.Y - a.Y) * (d.X - a.X) < 0;
                found.Add(new(texture, new(a.X, a.Y), new(x, y, w, h), new Color(a.Color), MathF.Atan2(b.Y - a.Y, b.X - a.X),
                    new(wide / w, high / h), mirrored ? SpriteEffects.FlipVertically : SpriteEffects.None));
            }
        }
        return [.. found];
    }

    readonly record struct Quad(Texture2D Texture, Vector2 At, Rectangle Source, Color Color,
        float Turn, Vector2 Scale, SpriteEffects Flip);
}
