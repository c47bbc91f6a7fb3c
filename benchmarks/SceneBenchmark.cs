using System.Diagnostics;
using Kessar.Engine;
using Kessar.Engine.Desktop;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Color = Microsoft.Xna.Framework.Color;

namespace Kessar.Benchmarks;

/// Frames of a busy scene against the same quads drawn straight through the library's sprite batch.
/// A frame counts from its first step until the device has drawn it.
sealed class SceneBenchmark : Game
{
    const int Rounds = 12, FramesPerRound = 20;

    readonly DrawList list = new();
    readonly Dictionary<TexturePage, Texture2D> pages = [];
    readonly List<double> engine = [], plain = [];
    readonly Color[] pixel = new Color[1];
    SpriteBatch sprites;
    Renderer renderer;
    Quad[] quads;

    SceneBenchmark() => _ = new GraphicsDeviceManager(this)
    {
        GraphicsProfile = GraphicsProfile.HiDef,
        PreferredBackBufferWidth = Engine.Screen.Width,
        PreferredBackBufferHeight = Engine.Screen.Height,
        SynchronizeWithVerticalRetrace = false,
    };

    public static (double Engine, double Plain, int Quads) Compare()
    {
        using var game = new SceneBenchmark();
        game.Run();
        return (Middle(game.engine), Middle(game.plain), game.quads.Length);

        static double Middle(List<double> times) => times.Order().ElementAt(times.Count / 2);
    }

    protected override void Initialize()
    {
        base.Initialize();
        renderer = new Renderer(GraphicsDevice);
        sprites = new SpriteBatch(GraphicsDevice);
        BusyScene.Build();
        Resources.Finish();
        for (int i = 0; i < 60; i++) EngineFrame();
        quads = Quads();
        for (int i = 0; i < 60; i++) PlainFrame();
    }

    protected override void Draw(GameTime time)
    {
        engine.Add(Measure(EngineFrame));
        plain.Add(Measure(PlainFrame));
        if (engine.Count == Rounds) Exit();
    }

    double Measure(Action frame)
    {
        long start = Stopwatch.GetTimestamp();
        for (int i = 0; i < FramesPerRound; i++) frame();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds / FramesPerRound;
    }

    void EngineFrame()
    {
        GameLoop.Frame(1 / 60f);
        GraphicsDevice.Clear(Color.CornflowerBlue);
        Painter.Paint(list);
        renderer.Draw(list);
        Finish();
    }

    void PlainFrame()
    {
        GraphicsDevice.Clear(Color.CornflowerBlue);
        sprites.Begin(SpriteSortMode.Deferred, BlendState.AlphaBlend, SamplerState.LinearClamp, DepthStencilState.None, RasterizerState.CullNone);
        foreach (ref readonly Quad q in quads.AsSpan())
            sprites.Draw(q.Texture, q.At, q.Source, q.Color, q.Turn, default, q.Scale, q.Flip, 0);
        sprites.End();
        Finish();
    }

    /// Reading one pixel back waits until all is drawn.
    void Finish() => GraphicsDevice.GetBackBufferData(new Microsoft.Xna.Framework.Rectangle(0, 0, 1, 1), pixel, 0, 1);

    /// The quads of the last frame, as the sprite batch wants them.
    Quad[] Quads()
    {
        var found = new List<Quad>();
        foreach (Batch batch in list.Batches)
        {
            if (!pages.TryGetValue(batch.Page, out Texture2D texture)) pages[batch.Page] = texture = renderer.Texture(batch.Page);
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

    readonly record struct Quad(Texture2D Texture, Microsoft.Xna.Framework.Vector2 At, Microsoft.Xna.Framework.Rectangle Source, Color Color,
        float Turn, Microsoft.Xna.Framework.Vector2 Scale, SpriteEffects Flip);
}
