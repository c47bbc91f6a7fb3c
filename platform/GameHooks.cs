using Kessar.Engine;

namespace Kessar;

/// <summary>Calls from the lower layers into the game, which sets them in <c>HookSetup</c> before anything else runs.</summary>
public static class GameHooks
{
    /// <summary>The folder of the records was emptied while the game runs: writes the record of the last login again.</summary>
    public static Action restoreLogin;

    /// <summary>Called when a button takes a touch, so that the screen below does not take it as a click.</summary>
    public static Action clearKey;

    /// <summary>Runs a button's action on behalf of the button's window.</summary>
    public static Action<DisplayObject, Action> runButton;

    /// <summary>Called when the player clicks or presses a key for the game itself, not for a window.</summary>
    public static Action playOn;
}
