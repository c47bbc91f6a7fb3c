using System.Numerics;
using SkiaSharp;

namespace Kessar.Engine.Tests;

/// <summary>An empty stage with its own clock, and touches to play on it.</summary>
public abstract class OnStage : IDisposable
{
    protected const float FrameSeconds = 1 / 60f;

    protected static readonly Vector2 Middle = new(640, 360);
    protected static readonly Color Red = new(1, 0, 0), Green = new(0, 1, 0), Blue = new(0, 0, 1);

    protected long Now { get; set; } = 1_000_000;

    protected OnStage()
    {
        Screen.Resize(1280, 720);
        UIImage.PixelsPerUnit = 2.5f;
        Input.Clear();
        Stage.Clear();
        Frame();
        Clock.Source = () => Now;
        Input.Clipboard.Text = "";
    }

    public virtual void Dispose()
    {
        Clock.Source = Clock.SystemTime;
        // A test may have put its own device on the shared pages.
        TextureAtlas.Clear();
        GC.SuppressFinalize(this);
    }

    protected static UIImage Box(DisplayObject parent, Color color, float size = 100) =>
        new(parent, "box") { Color = color, Size = new(size), Touchable = true };

    /// <summary>Creates a white square.</summary>
    protected static Sprite Plain() => new(Resources.Decode(Png(40, 40, SKColors.White)));

    protected static byte[] Png(int width, int height, SKColor color)
    {
        using SKBitmap picture = new(width, height);
        picture.Erase(color);
        return picture.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }

    /// <summary>Returns the colour of the screen at a pixel counted from the lower left.</summary>
    protected static Color Seen(Vector2 at)
    {
        using SKBitmap screen = SoftwarePainter.Paint();
        SKColor c = screen.GetPixel((int)at.X, Screen.Height - (int)at.Y);
        return new(c.Red / 255f, c.Green / 255f, c.Blue / 255f);
    }

    protected void Frame()
    {
        Now += 17;
        GameLoop.Frame(FrameSeconds);
    }

    protected void Press(Vector2 at)
    {
        Input.Touch(0, TouchPhase.Began, at);
        Frame();
    }

    protected void Drag(Vector2 to)
    {
        Input.Touch(0, TouchPhase.Moved, to);
        Frame();
    }

    protected void Release(Vector2 at)
    {
        Input.Touch(0, TouchPhase.Ended, at);
        Frame();
    }

    protected void Tap(Vector2 at)
    {
        Press(at);
        Release(at);
    }
}
