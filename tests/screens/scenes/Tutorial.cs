namespace Kessar.Tests;

partial class Scenes
{
    static readonly Scene[] tutorial =
    [
        .. new[] { 0, 1, 9, 10, 11 }.Select(step => new Scene($"tutorial-{step}", () =>
        {
            startMap();
            (MapScr.xC, LoadMapgame.listNameMap) = (GameCanvas.w - 75, ["Làng Trúc Hạ"]);
            GameCanvas.setTaskUI(step);
        }) { Steps = step == 1 ? 48 : 1, Outside = ["handTask"] }),
    ];
}
