/*
 * Opens the download window and calls its update 37 times by hand with perTo at 60, so the scene
 * starts with progress already made.
 */
namespace Kessar.Tests;

static partial class Scenes
{
    /// <summary>The download of game data.</summary>
    static readonly Scene[] gameData = [new("game-data", download) { Steps = 40 }];

    static void download()
    {
        GameCanvas.isSubmit = false;
        (DownloadPopupQor.vsMap, DownloadPopupQor.vsItem) = (9, 9);
        DownloadPopupQor.gI().init();
        DownloadPopupQor.gI().perTo = 60;
        for (int i = 0; i < 37; i++) DownloadPopupQor.gI().update();
    }
}
