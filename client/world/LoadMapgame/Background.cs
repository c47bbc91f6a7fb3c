/*
 * Gives a map its look: sky colour, up to four picture layers that scroll more slowly than the
 * map, music and occasional sounds. loadBG takes the look from mapID into typeBg, on which the
 * sky, the layers and the sounds then depend, and works out the pictures and heights.
 * updateBGGameScr creates the copies of each picture when first needed and moves them with the
 * camera. resetBg drops pictures and copies together.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar;

// Sky and layers behind the map, its music and sounds.
public static partial class LoadMapgame
{
    const int LAYERS = 4;

    /// <summary>Looks of maps: -1 dark, 0 grassland, 1 town, 2 snow, 3 thunder, 4 duel ground, 5 arena.</summary>
    public static readonly sbyte[] TYPEBGNEW = backgrounds();

    /// <summary>
    /// Indexed by typeBg. The dark look, -1, must never get here; showSky turns it to black first.
    /// </summary>
    public static readonly int[] SKYCOLOR =
        [0x8FBDFF, 0x7D4E53, 0x57B7DD, 0x3D98CF, 0x408BEE, 0x2D4D51, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0];

    /// <summary>The share of the camera's movement by which each layer moves.</summary>
    static readonly float[] follow = [0.5f, 0.25f, 0.125f, 0.0625f];

    /// <summary>
    /// Maps beyond the table count as dark.
    /// </summary>
    static int typeOfMap => mapID < TYPEBGNEW.Length ? TYPEBGNEW[mapID] : -1;

    public static void loadBG(int typeBG)
    {
        typeBg = typeOfMap;
        showSky();
        GameCanvas.cameraMiniMap?.Background = MiniMap.skyOf(typeBg);
        if (typeBg < 0) return;
        resetBg();
        if (GameCanvas.lowGraphic) return;

        // The name is the layer followed by the look: layer 2 of look 0 is "20".
        sprBG = [.. Enumerable.Range(0, LAYERS).Select(layer => Resources.Sprite($"ingame/background/{layer}{typeBg}"))];
        // Layer 0 stands on the lower edge of the screen: a height of 400 and a picture of 120
        // give 280. The others are reckoned from layers already placed, so the order of these
        // lines matters.
        yBg_0 = GameCanvas.h - height(0);
        yBg_1 = typeBg switch { 4 => yBg_0 - height(1), 5 => yBg_0 - height(1) / 2 + 20, _ => yBg_0 };
        yBg_2 = typeBg switch { 4 => yBg_1 - 35, 5 => yBg_1, _ => yBg_1 - 20 };
        yBg_3 = typeBg switch { 4 => yBg_2 - height(3) / 2, 5 => yBg_2 + height(2) / 2 - height(3) / 2 - 5, _ => yBg_1 - 100 };

        static float height(int layer) => mUILib.getHeight(sprBG[layer]);
    }

    /// <summary>Sets the sky's colour; a hypnotised hero sees black.</summary>
    public static void showSky()
    {
        bool isDark = typeBg < 0 || Char.itMe().isBiThoiMien;
        Stage.Camera.Background = isDark ? Color.Black : MyFontLib.getColor(SKYCOLOR[typeBg]);
    }

    public static void resetBg()
    {
        sprBG = null;
        // Null until moveBG has run once. A single layer can be null too, when its picture has no
        // width.
        if (imgBg == null) return;
        foreach (mSpriteRender[] copies in imgBg)
            foreach (mSpriteRender copy in copies ?? []) copy.close();
        imgBg = null;
    }

    public static void updateBGGameScr()
    {
        for (int i = 0; i < listItemInMap.Count; i++) listItemInMap[i].update();
        moveBG(onPixels(cm));
    }

    static void moveBG(Vector2 at)
    {
        // loadBG leaves a dark map before resetBg, so pictures of the map before may still be
        // here; the test of typeBg keeps them from being moved.
        if (sprBG == null || typeBg < 0) return;
        imgBg ??= new mSpriteRender[LAYERS][];
        moveLayer(0, yBg_0, at);
        moveLayer(1, yBg_1, at);
        moveLayer(3, yBg_3, at);
        moveLayer(2, yBg_2, at);
    }

    /// <summary>The layer stays at its height on the screen; its copies cover the width.</summary>
    static void moveLayer(int layer, float y, Vector2 at)
    {
        int w = (int)mUILib.getWidth(sprBG[layer]);
        // Without this the division by w below could be by zero.
        if (w < 1) return;
        // One copy more for the rest of the division and one for the shift: a width of 300 and
        // pictures of 128 give 2 + 2 = 4 copies, 512 in all, of which at least 384 remain after
        // the shift.
        imgBg[layer] ??= copiesOf(layer, GameCanvas.w / w + 2);
        // The remainder keeps the shift under one picture. With at.X 1000, layer 0 has gone 500,
        // and 500 % 128 puts the row 116 to the left; the jump back at each full picture is
        // unseen, as the copies are alike.
        Vector2 corner = at + onPixels(new(-(at.X * follow[layer] % w), y));
        foreach (mSpriteRender copy in imgBg[layer])
        {
            copy.setPositionTopLeft(corner.X, corner.Y);
            corner.X += w;
        }
    }

    /// <summary>Copies of a layer's picture, side by side. They cover the main view only, so they are on no layer of the small map.</summary>
    static mSpriteRender[] copiesOf(int layer, int count)
    {
        mSpriteRender[] copies = new mSpriteRender[count];
        // Layer 0 has order -32 and layer 3 has -35, so higher layers lie further back, and all of
        // them behind the tiles at -30.
        for (int k = 0; k < count; k++) copies[k] = new(objMap, "imgBg" + layer, sprBG[layer], -32 - layer);
        return copies;
    }

    public static void playMusicBg()
    {
        // Forgetting the map lets its music start again when music is turned back on in the same
        // place.
        if (!MySound.isMusic) oldMapID = -1;
        if (!MySound.isMusic || mapID == oldMapID) return;
        oldMapID = mapID;
        int track = mapID switch
        {
            1 => 10,
            10 => 8,
            17 => 3,
            22 => 2,
            27 => 9,
            32 => 5,
            38 => 4,
            43 => 7,
            48 => 6,
            72 => 11,
            _ => mapID % 9 + 2,
        };
        MySound.stopAllMusicMap(but: track);
        MySound.playMus(track, 0, true);
    }

    public static void updateMusic()
    {
        // Looks 1, 4 and 5 fall to the default, track 0, and get no sound.
        if (GameCanvas.gameTick % 700 != 0) return;
        (int track, float volume) = typeBg switch
        {
            0 => Util.rnd(8) % 2 == 1 ? (15, 0.4f) : (14, 0.05f),
            2 or 3 => (mapID == 62 ? 19 : 12, 0.4f),
            -1 => (mapID == 14 ? 18 : 13, 0.2f),
            _ => default,
        };
        if (track > 0) MySound.playMus(track, volume, false);
    }

    static sbyte[] backgrounds()
    {
        // Maps not listed below keep 0, grassland. Both ends of a range belong to it, so (7, 8)
        // fills two entries.
        sbyte[] types = new sbyte[200];
        foreach ((sbyte type, (int first, int last)[] maps) in new (sbyte, (int, int)[])[]
        {
            (-1, [(7, 8), (13, 14), (29, 29), (32, 32), (35, 35), (93, 93)]),
            (1, [(1, 1)]),
            (2, [(39, 46), (53, 56), (62, 63), (65, 65), (69, 72), (74, 74), (102, 102), (112, 113)]),
            (3, [(0, 0), (23, 28), (38, 38), (47, 52), (59, 60), (64, 64), (66, 68), (101, 101), (103, 104)]),
            (4, [(111, 111)]),
            (5, [(91, 91)]),
        })
            foreach ((int first, int last) in maps) types.AsSpan(first, last - first + 1).Fill(type);
        return types;
    }
}
