using Kessar.Engine;

namespace Kessar;

/// <summary>Calls from the lower layers into the game, which sets them in <c>HookSetup</c> before anything else runs.</summary>
public static class GameHooks
{
    /// <summary>The folder of the records was emptied while the game runs: writes the record of the last login again.</summary>
    public static Action restoreLogin;

    /// <summary>Called when a button takes a touch, so that the screen below does not take it as a click.</summary>
    public static Action clearKey;

    /// <summary>Runs what a button does on behalf of the window that it stands in.</summary>
    public static Action<DisplayObject, Action> runButton;

    /// <summary>The player has turned from the windows to the game itself.</summary>
    public static Action playOn;
}
