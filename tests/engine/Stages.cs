using System.Numerics;
using Kessar.Engine;

[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Kessar.Engine.Tests;

/// An empty stage with its own clock, and hands to play on it.
public abstract class OnStage : IDisposable
{
    protected const float FrameSeconds = 1 / 60f;

    protected long Now { get; set; } = 1_000_000;

    protected OnStage()
    {
        Screen.Resize(1280, 720);
        Stage.Clear();
        Frame();
        Clock.Source = () => Now;
        Input.Clipboard.Text = "";
    }

    public void Dispose() => Clock.Source = Clock.SystemTime;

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
