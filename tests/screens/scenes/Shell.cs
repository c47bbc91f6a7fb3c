/*
 * Shows the screens around the game itself: the start, the notice that it already runs, the sleep
 * screen and pages of the settings.
 */
namespace Kessar.Tests;

static partial class Scenes
{
    static readonly Scene[] shell =
    [
        new("start", () => new StartGameScr().show()),
        new("running-already", RunningNotice.show),
        new("sleep", GameCanvas.startSleep),
        new("settings", () => settings(0)),
        new("settings-controls", () => settings(2)),
        new("settings-chat", () => settings(4)),
    ];

    static void settings(short icon)
    {
        SettingPopupQor.gI().init();
        SettingPopupQor.gI().clickIcon(icon);
        // Repeats the click, so the picture shows the page after its icon is clicked a second
        // time.
        SettingPopupQor.gI().clickIcon(icon);
    }
}
