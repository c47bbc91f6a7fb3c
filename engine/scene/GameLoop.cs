namespace Kessar.Engine;

/// <summary>Runs frames in one fixed order, in the window and in tests.</summary>
public static class GameLoop
{
    public const int FramesPerSecond = 60;

    static float pending;

    /// <summary>The number of the step that runs, 0 between steps, and of the last one.</summary>
    internal static int CurrentStep { get; private set; }
    internal static int LastStep { get; private set; }

    /// <summary>The number of the frame that runs, or of the last one.</summary>
    internal static int LastFrame { get; private set; }

    /// <summary>The time between the last step and the next, from 0 to 1.</summary>
    public static float Progress => pending / Clock.StepLength;

    /// <summary>Raised for errors that escape a behaviour; the loop goes on.</summary>
    public static event Action<Exception>? Failed;

    /// <summary>Raised when housekeeping may take longer than a frame.</summary>
    public static event Action? Resting;

    public static bool QuitRequested { get; set; }

    /// <summary>Runs one frame of the given length on the input gathered so far.</summary>
    public static void Frame(float seconds)
    {
        LastFrame++;
        Clock.FrameLength = seconds;
        Clock.Delta = seconds * Clock.Scale;
        float frameDelta = Clock.Delta;
        Stage.Canvas.Size = new(Screen.Width, Screen.Height);

        Stage.Each(static b => b.Gui());
        Pointers.Dispatch();
        Stage.Each(static b => b.Frame());

        pending = Math.Min(pending + frameDelta, Clock.MostSteps * Clock.StepLength);
        while (pending >= Clock.StepLength)
        {
            pending -= Clock.StepLength;
            Step();
        }

        Clock.Delta = frameDelta;
        Animations.Advance(frameDelta);
        Stage.Each(static b => b.LateFrame());
        Stage.Sweep();
        TextureAtlas.Sweep();
        Input.EndFrame();
    }

    public static void Step()
    {
        Clock.Delta = Clock.StepLength;
        CurrentStep = ++LastStep;
        Stage.Each(static b => b.Step());
        CurrentStep = 0;
    }

    public static void Pause(bool paused) => Stage.Each(b => b.Pause(paused));

    /// <summary>Nothing moves on the screen now, as behind the loading screen: a short stop goes unnoticed.</summary>
    public static void Rest() => Resting?.Invoke();

    public static void Quit()
    {
        QuitRequested = true;
        Stage.Each(static b => b.Quit());
    }

    /// <summary>False without a listener (in tests): the exception then goes on to the caller.</summary>
    public static bool Reported(Exception error)
    {
        if (Failed is null) return false;
        Failed(error);
        return true;
    }
}
