/*
 * Sets up a map and the shared tables that monsters, items and effects read, so that they run
 * without the game's own data. The constructor must come first, since Monster fills in one of the
 * templates it creates and registers the result in the map's list. Ticks then drives all
 * registered objects, and tests look at their state between or after the steps.
 */
using Kessar.Engine;

namespace Kessar.Tests;

/// <summary>Monsters and effects of plain pictures, on a floor whose top is at 120.</summary>
public abstract class CreatureTest : MapTest
{
    /// <summary>
    /// Five rows of 24 units; the constructor fills row 5 with ground, which is cells 300 to 359 of
    /// the 60 x 15 map.
    /// </summary>
    protected const int Ground = 120;

    protected CreatureTest()
    {
        byte[] tiles = new byte[60 * 15];
        Array.Fill<byte>(tiles, 1, 60 * 5, 60);
        Build(60, tiles);
        LoadMapgame.cm = default;
        GameCanvas.objGame = mUILib.CreatePanel(Stage.Canvas, 0, 0, 512, 288, "Game");
        LoadData.sprMonsterHP = [Picture(38, 4), Picture(38, 4)];
        LoadData.sprPopupChat = [Picture(20, 20), Picture(8, 8)];
        // The position in the list equals the id, so 179 is the last known effect and 180 the
        // first unknown one.
        ManagerDataGame.listEffect = [.. Enumerable.Range(0, 180).Select(id => new EffectCharPaintObj { idEf = id, arrEfInfo = [new() { idImg = -1 }] })];
        ManagerDataGame.listMonsterTemplate = [.. Enumerable.Range(0, 229).Select(id => new MonsterGameTemplate { templateId = (short)id })];
        Me.x = 400;
    }

    /// <summary>
    /// Textures have four pixels per unit, so 20 x 10 units need 80 x 40 pixels.
    /// </summary>
    protected static Sprite Picture(int width, int height) => new(new Texture(width * 4, height * 4), "");

    /// <summary>20 x 10 units; each action has its own number of frames, and the last of the far attack fires effect 9.</summary>
    protected static MonsterGame Monster(int x, int y = Ground, sbyte type = MonsterGame.T_DI, sbyte speed = 2, sbyte range = 40,
        int template = 5, int id = 2, int hp = 50)
    {
        // Templates are shared: a second monster with the same template number overwrites type,
        // speed and range for the first one too.
        MonsterGameTemplate kind = ManagerDataGame.listMonsterTemplate[template];
        (kind.type, kind.speed, kind.rangeMove, kind.w, kind.h, kind.isLoad) = (type, speed, range, 20, 10, true);
        (kind.spr, kind.idEffHit, kind.MAX_IMG_FRAME) = ([Picture(20, 10)], [3, 4], 1);
        kind.FRAME = [.. new[] { 2, 2, 4, 3, 1 }.Select(BossFrames)];
        kind.FRAME[MonsterGameTemplate.F_ATTACK_2][^1].IDArrow = 10;
        MonsterGame monster = new(id, false, false, false, false, false, false, false, template, 1, hp, 1, 50, x, y, MonsterGame.S_WALK, 0, false,
            false, false, false);
        MapScr.listMob.Add(monster);
        return monster;
    }

    /// <summary>
    /// Every frame is an object of its own, so the arrow set on one frame does not appear on the
    /// others. The offsets are half the picture's width and its full height.
    /// </summary>
    static FrameBossMonster[] BossFrames(int count) =>
        [.. Enumerable.Range(0, count).Select(_ => new FrameBossMonster { listImg = [new() { dx = -10, dy = -10 }] })];

    /// <summary>Runs so many steps of monsters, items and effects, with the action after each.</summary>
    protected static void Ticks(int count, Action after = null)
    {
        for (int i = 0; i < count; i++)
        {
            GameCanvas.gameTick++;
            // Loops by index, as an update may add or remove entries, which would break a foreach.
            // Only update runs here; tests that need fixUpdate pass it as the action.
            for (int k = 0; k < MapScr.listMob.Count; k++) MapScr.listMob[k].update();
            for (int k = 0; k < MapScr.listItemMap.Count; k++) MapScr.listItemMap[k].update();
            for (int k = 0; k < Effect02.vEffect2.Count; k++) Effect02.vEffect2[k].update();
            after?.Invoke();
        }
    }
}
