using Kessar.Engine;

namespace Kessar.Tests;

partial class Scenes
{
    const int Ground = 216;

    static readonly Scene[] people =
    [
        new("people", openPeople) { Steps = 12 },
    ];

    /// People on a floor of tiles, in the states and with the signs that players meet.
    static void openPeople()
    {
        startMap();
        Char player = Char.itMe();
        stand(player, 60, "Linh");

        Char runner = person("Tùng", 80);
        (runner.cClanName, runner.ctypeClan) = ("Làng Gió", 4);
        runner.moveTo(300, Ground, 0, 0);

        Char foe = person("Bảo Ngọc", 190, isWoman: true);
        (foe.dir, foe.HP, foe.tPk, player.charFocus) = (-1, 60, Char.T_PK_DOSAT, foe);

        Char jumper = person("Khải", 245);
        jumper.moveTo(245, Ground, 2, -8);

        Char hurt = person("Minh", 330);
        hurt.iHuman = false;
        foreach (short icon in new short[] { 1116, 1126 }) hurt.listEff.Add(timed(hurt.listEff.Count + 1, icon));

        person("Sơn", 385).statusM = Char.S_DEAD;

        person("Ẩn", 420).isInvisible = true;
        playPeople(16);
    }

    static Char person(string name, float x, bool isWoman = false)
    {
        Char c = new() { charID = MapScr.listCharInMap.Count + 1 };
        stand(c, x, name);
        c.cgender = isWoman ? 0 : 1;
        MapScr.listCharInMap.Add(c);
        return c;
    }

    static void stand(Char c, float x, string name)
    {
        (c.x, c.y, c.name, c.iHuman, c.cgender, c.hair, c.speed, c.statusM) = (x, Ground, name, true, 1, 1, 2.5f, Char.S_STAND);
        (c.classMainID, c.classChar, c.HP, c.maxHP) = (1, new ClassChar { classId = 1 }, 100, 100);
    }

    static EffectGame timed(int type, short icon)
    {
        ManagerDataGame.listEffectTemplate = [new() { type = (sbyte)type, iconId = icon }];
        return new(0, GameCanvas.getTimeSecond(), 10000, 0);
    }

    static void startMap()
    {
        Char.clearMyChar();
        MapScr.listCharInMap.Clear();
        (GameCanvas.isShowUI, GameCanvas.lowGraphic) = (true, false);
        GameCanvas.perScale = WorldSprite.PixelsPerUnit / GameMidlet.ZoomMax * GameMidlet.zoomLevel * GameCanvas.perHScreen;
        LoadData.zoomEff = MathF.Floor(GameCanvas.perScale * 10) / 10;
        (LoadMapgame.wMap, LoadMapgame.hMap, LoadMapgame.cm) = (20, 12, default);
        (LoadMapgame.wMapFull, LoadMapgame.hMapFull) = (480, 288);
        LoadMapgame.types = new int[20 * 12];
        Array.Fill(LoadMapgame.types, LoadMapgame.T_TOP, Ground / 24 * 20, 20);
        LoadMapgame.objMap = new DisplayObject(Stage.World, "map")
        {
            Position = mSpriteRender.getPositionWorld(-GameCanvas.w / 2f, -GameCanvas.h / 2f),
        };
        for (int i = 0; i < 20; i++)
            new mSpriteRender(LoadMapgame.objMap, "tile", LoadData.sprTile[0], -30, true).setPositionTopLeft(i * 24, Ground);
    }

    /// As many steps of the world, each painted.
    static void playPeople(int steps)
    {
        for (int i = 0; i < steps; i++)
        {
            GameCanvas.gameTick++;
            foreach (Char c in MapScr.listCharInMap.Append(Char.itMe()))
            {
                c.update();
                c.fixUpdate();
                c.skeAnim.Advance(Clock.StepLength);
            }
        }
    }
}
