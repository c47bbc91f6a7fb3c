using System.Runtime.CompilerServices;

namespace Kessar;

static class HookSetup
{
    /// <summary>Runs when the game's assembly is loaded, in tests too.</summary>
    [ModuleInitializer]
    internal static void connect()
    {
        GameHooks.restoreLogin = SDKPopup.restoreRecord;
        GameHooks.clearKey = GameCanvas.clearKey;
        GameHooks.runButton = GameCanvas.runButton;
        GameHooks.playOn = MapScr.playOn;
    }
}
