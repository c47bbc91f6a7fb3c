namespace Kessar.Tests;

partial class Scenes
{
    static readonly Scene[] tutorial =
    [
        .. new[] { 0, 1, 4, 9, 10, 11, 12 }.Select(step =>
            new Scene($"tutorial-{step}", () => point(step)) { Steps = step == 1 ? 48 : 4, Outside = ["handTask", "objHandTask"] }),
    ];

    /// The pointer alone, at the places that the shop tells it.
    static void point(int step)
    {
        (MapScr.xC, LoadMapgame.listNameMap) = (GameCanvas.w - 75, ["Làng Trúc Hạ"]);
        (Char.itMe().iHuman, Char.itMe().listItemBag) = (true, [null, sword()]);
        ManagerImgSmall.sprNew[$"{SwordIcon}"] = new() { spr = LoadData.sprIconMenuNpc[SwordIcon] };
        GameCanvas.setTaskUI(step);
        ManagerImgSmall.sprNew.Clear();
    }
}
