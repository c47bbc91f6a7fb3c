using Kessar.Engine;

namespace Kessar;

/// <summary>The calls that go up from the lower layers. The game sets each of them in <c>HookSetup</c>, before anything else runs.</summary>
public static class GameHooks
{
    /// <summary>The folder of the records was emptied while the game runs: writes the record of the last login again.</summary>
    public static Action restoreLogin;

    /// <summary>A button has taken the touch: the screen below takes it for no click.</summary>
    public static Action clearKey;

    /// <summary>Runs what a button does on behalf of the window that it stands in.</summary>
    public static Action<DisplayObject, Action> runButton;

    /// <summary>The player has turned from the windows to the game itself.</summary>
    public static Action playOn;
}
