using Kessar.Engine;
using Kessar.Engine.Desktop;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Color = Microsoft.Xna.Framework.Color;

namespace Kessar.Benchmarks;

/// <summary>A window of 1280 x 720 that draws when it is told to, as fast as it can.</summary>
sealed class Device : Game
{
    public const int Width = 1280, Height = 720;

    static Device only;

    readonly Color[] pixel = new Color[1];

    Device()
    {
        _ = new GraphicsDeviceManager(this)
        {
            GraphicsProfile = GraphicsProfile.HiDef,
            PreferredBackBufferWidth = Width,
            PreferredBackBufferHeight = Height,
            PreferredDepthStencilFormat = DepthFormat.None,
            SynchronizeWithVerticalRetrace = false,
        };
        RunOneFrame();
        Renderer = new(GraphicsDevice);
    }

    public static Device Only => only ??= new();

    public Renderer Renderer { get; }
    public DrawList List { get; } = new();

    public void DrawStage()
    {
        GraphicsDevice.Clear(Color.Black);
        Painter.Paint(List);
        Renderer.Draw(List);
    }

    /// <summary>Reading one pixel back waits until all is drawn.</summary>
    public void Show()
    {
        GraphicsDevice.GetBackBufferData(new Rectangle(0, 0, 1, 1), pixel, 0, 1);
        GraphicsDevice.Present();
    }
}
