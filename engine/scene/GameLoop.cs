namespace Kessar.Engine;

/// <summary>One frame after the other, in one order everywhere: in the window and in tests.</summary>
public static class GameLoop
{
    public const int FramesPerSecond = 60;

    static float pending;

    /// <summary>The number of the step that runs, 0 between steps, and of the last one.</summary>
    internal static int CurrentStep { get; private set; }
    internal static int LastStep { get; private set; }

    /// <summary>The number of the frame that runs, or of the last one.</summary>
    internal static int LastFrame { get; private set; }

    /// <summary>The step that runs makes up for a stall. The player has done only after it what the devices tell in this frame.</summary>
    public static bool IsStepLate { get; private set; }

    /// <summary>How far the time is on its way from the last step to the next, from 0 to 1.</summary>
    public static float Progress => pending / Clock.StepLength;

    /// <summary>Errors that escape a behaviour; the loop goes on.</summary>
    public static event Action<Exception>? Failed;

    /// <summary>For housekeeping that takes longer than a frame.</summary>
    public static event Action? Resting;

    public static bool QuitRequested { get; set; }

    /// <summary>Runs one frame of the given length on the input gathered so far. One that is longer than usual makes up for a stall.</summary>
    public static void Frame(float seconds, float usual = Clock.StepLength)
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
            IsStepLate = pending >= Math.Max(usual, Clock.StepLength);
            Step();
        }

        Clock.Delta = frameDelta;
        Animations.Advance(frameDelta);
        Stage.Each(static b => b.LateFrame());
        Stage.Sweep();
        TextureAtlas.Sweep();
        Input.EndFrame();
    }

    /// <summary>One fixed step by itself.</summary>
    public static void Step()
    {
        Clock.Delta = Clock.StepLength;
        CurrentStep = ++LastStep;
        Stage.Each(static b => b.Step());
        CurrentStep = 0;
    }

    public static void Pause(bool paused) => Stage.Each(b => b.Pause(paused));

    /// <summary>Nothing moves on the screen now, as behind the loading screen: a short stop is not noticed.</summary>
    public static void Rest() => Resting?.Invoke();

    public static void Quit()
    {
        QuitRequested = true;
        Stage.Each(static b => b.Quit());
    }

    /// <summary>Hands an error to whoever listens; without a listener (in tests) it goes on to the caller.</summary>
    public static bool Reported(Exception error)
    {
        if (Failed is null) return false;
        Failed(error);
        return true;
    }
}
