/*
 * Draws a grid of riders, one for each mount folder on disk, once standing and once running. The
 * mounts come from the folder names, so a new folder adds a rider without a change here.
 */
using Kessar.Engine;

namespace Kessar.Tests;

partial class Scenes
{
    static readonly Scene[] mounts =
    [
        new("mounts-standing", () => openMounts(Char.S_STAND)) { Wordless = true },
        new("mounts-running", () => openMounts(Char.S_RUN)) { Wordless = true, Steps = 8 },
    ];

    /// Every mount under a rider, its grade rising from left to right.
    static void openMounts(int state)
    {
        const int COLUMNS = 6, MOUNT = 4;
        startMap();
        new mSpriteRender(Stage.World, "sheet", GameCanvas.w, GameCanvas.h, SheetColor, 0).setPositionCenter(0, 0);
        // The digits are parsed before sorting, so pet10 follows pet9. A folder whose name goes on
        // with anything but a number makes Parse throw.
        IEnumerable<short> ids = Directory.EnumerateDirectories(Path.Combine(Resources.Files.Root, "pet"), "pet*")
            .Select(folder => short.Parse(Path.GetFileName(folder)["pet".Length..])).Order();
        foreach ((int i, short id) in ids.Index())
        {
            // Rider 7 gets column 1 and row 1, thus x = 110 and y = 130. The height is set after
            // person, which puts everyone on Ground.
            Char rider = person("", i % COLUMNS * 68 + 42, isWoman: i % 2 == 1);
            (rider.y, rider.statusM, rider.isThuCuoi) = (i / COLUMNS * 64 + 66, state, true);
            rider.listItemThuNuoi = new ItemGame[MOUNT + 1];
            // Over the six columns sys runs 0, 1, 2, 3, 4 and then 0 again.
            rider.listItemThuNuoi[MOUNT] = new() { template = new(id, ItemGame.T_MON4, 2, "", "", 1, 0, 0, false), sys = (sbyte)(i % COLUMNS % 5) };
            for (int step = 0; step < 3; step++) rider.fixUpdate();
        }
    }
}
