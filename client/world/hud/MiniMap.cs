using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>The surroundings in small, below the zone label: sky, ground and a dot for each character. A click opens the world map.</summary>
class MiniMap
{
    const float WIDTH = 70, HEIGHT = 42;

    // This many units of the map make one of the screen.
    const float REDUCTION = 11;

    // The colour that the backdrop's sky has, by look of the map.
    static readonly int[] skies = [0xA9CFFA, 0xA5DEE6, 0x86CDE8, 0x5A93CB, 0x6FABF2, 0x3A6466];

    public readonly UIImage area;

    public MiniMap(MapScr screen)
    {
        float x = (GameCanvas.w - WIDTH) / 2, y = mUILib.getHeight(LoadData.sprBgZone) + (HEIGHT - GameCanvas.h) / 2;
        area = mUILib.createButton(screen.objBg, x, y, WIDTH, HEIGHT, null, new MapScr.IActionButIcon(screen, MapScr.BUT_WORLD_MAP));
        area.Name = "objMiniMap";
        area.Active = screen.isShowMenuChat;

        CameraView view = GameCanvas.objMiniMap = new(area, "minimap", GameCanvas.cameraMiniMap) { Size = area.Size };
        mUILib.CreateImage(view, 0, 0, Resources.Sprite("UI/imgGame/sprMiniMap"));
    }

    public static Color skyOf(int typeBg) => typeBg < 0 ? Color.Black : mUILib.getColor(skies[typeBg]);

    /// <summary>Looks at the middle of the main view, but not beyond the map's ends.</summary>
    public static void follow(Vector2 corner)
    {
        Camera camera = GameCanvas.cameraMiniMap;
        if (camera == null) return;
        Vector2 map = new(LoadMapgame.wMapFull, LoadMapgame.hMapFull);
        Vector2 half = new Vector2(WIDTH, HEIGHT) * Math.Min(REDUCTION, Math.Max(map.X / WIDTH, map.Y / HEIGHT)) / 2;
        Vector2 middle = corner + new Vector2(GameCanvas.w, GameCanvas.h) / 2;

        // A map that is too narrow stands in the middle; above one that is too low there is sky.
        middle.X = map.X < 2 * half.X ? map.X / 2 : Math.Clamp(middle.X, half.X, map.X - half.X);
        middle.Y = Math.Min(Math.Max(middle.Y, half.Y), map.Y - half.Y);

        float unit = GameMidlet.zoomLevel / Stage.Camera.PixelsPerUnit;
        camera.HalfHeight = half.Y * unit;
        camera.WorldPosition = LoadMapgame.objMap.WorldPosition + new Vector2(middle.X, -middle.Y) * unit;
    }
}
