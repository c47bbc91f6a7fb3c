namespace Kessar.Tests;

partial class Scenes
{
    static readonly Scene[] tutorial =
    [
        .. new[] { 0, 1, 9, 10, 11 }.Select(step =>
            new Scene($"tutorial-{step}", () => point(step)) { Steps = step == 1 ? 48 : 4, Outside = ["handTask", "objHandTask"] }),
    ];

    /// <summary>Shows the pointer alone; the steps that point into a window are among that window's scenes.</summary>
    static void point(int step)
    {
        const short FIRST_TOWN = 1;
        Samples.NameMaps();
        (MapScr.xC, ManagerDataGame.tasks, ManagerDataGame.mapTasks) = (GameCanvas.w - 75, [[0]], [[FIRST_TOWN]]);
        Char.itMe().iHuman = true;
        GameCanvas.setTaskUI(step);
    }
}
