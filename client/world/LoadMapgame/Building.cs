/*
 * Turns the tile numbers in maps into objects under objMap and into flags in types that say how a
 * tile can be passed. loadMapNew collects flags and decorations in one pass, then initMapObj
 * replaces the old map with new tile layers, water and weather, and placeObjects creates the
 * decorations on it. Pictures may still be missing then, so fillGaps repeats the placing for
 * whatever has no object yet. updateObjectMap afterwards turns the mill wheels and counts down to
 * the end of loading.
 */
using Kessar.Engine;

namespace Kessar;

// Builds the map's objects: tiles, water, decorations with their fires, weather.
public static partial class LoadMapgame
{
    const int WATER = 68, LAKE_BED = 14, BONES = 78, GRAVE = 104;

    /// <summary>The decoration that carries a wheel, and the wheel.</summary>
    const int MILL = 20, MILL_WHEEL = 21;
    /// <summary>
    /// Decorations of order -31 stand behind the tiles, those of -29 in front of them.
    /// </summary>
    const int L_TILE = -30, L_TOP = -29;

    /// <summary>Water is drawn over characters in it.</summary>
    const int L_WATER = 22, L_SHORE = 23;

    /// <summary>The kind of each tile; all others can be passed.</summary>
    internal static readonly int[] typeOfTile = tileTypes(
        (T_TOP, [1, 2, 3, 4, 6, 8, 18, 26, 27, 28, 29, 30, 39, 42, 43, 50, 52, 57, 59, 60, 70, 75, 76, 85, 87, 88, 91, 92, 93, 95, 96,
            106, 108, 109, 110, 118, 119, 120, 121, 122, 123, 124, 125, 126, 127, 128, 130, 131, 132, 144, 145, 148, 149, 150, 151,
            152, 154, 155]),
        (T_TOP | T_LEFT | T_RIGHT, [19, 22, 37, 45, 46, 47, 48, 105, 153, 160]),
        (T_TOP | T_LEFT, [62, 63, 64]),
        (T_TOP | T_RIGHT, [65, 66, 67]),
        (T_WATERFLOW, [WATER, 69]));

    public static void loadMapNew()
    {
        listSprObject.Clear();
        listObject.Clear();
        for (int i = 0; i < maps.Length; i++)
        {
            // Tiles are stored row by row. With 50 to a row and a size of 24, tile 103 is in
            // column 3 of row 2, at x 72 and y 48.
            int x = i % wMap * size, y = i / wMap * size, tile = maps[i];
            bool isInLastRow = i >= (hMap - 1) * wMap;
            // Flags are added to those already in types, not put in their place. A lake bed
            // carries the hero only in the lowest row.
            if (isStand(i) || (tile == LAKE_BED && isInLastRow)) types[i] |= T_TOP;
            types[i] |= typeOfTile[tile];

            (int id, int dx, int dy, int layer) = decorationOf(tile);
            // The order tells whether there is a decoration, not the id: 0 is a real id, which
            // tile 93 has on grassland, with order -31.
            if (layer != 0) addObject((sbyte)id, x + dx, y + dy, (sbyte)layer);
            // The wheel is a separate object because it turns; -28 puts it just in front of the
            // mill at -29.
            if (id == MILL) addObject(MILL_WHEEL, x + 5, y - 25, -28);
        }
        // This must come before placeObjects, which hangs the decorations on the new objMap.
        initMapObj();
        placeObjects();
    }

    /// <summary>Once a second: adds the pictures that could not be read when the map was built.</summary>
    public static void fillGaps()
    {
        if (!LoadData.fillGaps()) return;
        // Reads the layers' pictures again and reckons their heights anew, since those depend on
        // the pictures.
        loadBG(bgID);
        if (objEffMap == null) buildWeather();
        placeObjects();
        ManagerImgSmall.onChange();
        foreach (NpcGame npc in MapScr.listNpc)
            if (npc.sprNPC == null) npc.loadPictures();
    }

    static void placeObjects()
    {
        // Decorations with the same id share one picture. Only what is still missing is read or
        // placed, so this can be called repeatedly.
        foreach (SpriteObj kind in listSprObject) kind.spr ??= Resources.Sprite("objInMap/obj" + kind.id);
        foreach (SpriteObj o in listObject)
            if (o.obj == null) place(o);
    }

    /// <summary>The decoration that a tile puts on the map, from the tile's corner to the middle of its foot; an order of 0 for none.</summary>
    static (int id, int dx, int dy, int layer) decorationOf(int tile) => (tile, typeBg) switch
    {
        (93, 2) => (12, 12, 25, -29),
        (93, 3) => (24, 12, 25, -31),
        (93, _) => (0, 12, 25, -31),
        (94, 2) => (13, 12, 25, -29),
        (94, _) when mapID == 138 => (13, 24, 25, -29),
        (94, _) when mapID is 1 or 27 => (typeBg == 3 ? 23 : 15, 24, 25, -29),
        (94, _) => (1, 12, 25, -29),
        (97, _) when mapID == 33 => (25, 10, 25, -31),
        (97, _) => (2, 30, 25, -31),
        (100, _) when mapID is 69 or 70 => (6, 12, 25, -31),
        (100, _) => (3, -30, 25, -31),
        (101, _) when mapID is 69 or 70 => (7, 12, 25, -31),
        (101, _) => (4, 0, 25, -31),
        (103, 2) => (14, 30, 25, -29),
        (103, _) => (5, 12, 24, -31),
        (154, _) when mapID == 111 => (28, 24, 26, -31),
        (154, _) => (10, 24, 24, -31),
        (155, _) => (11, 24, 24, -31),
        (156, 0 or 1) => (18, 0, 24, -29),
        (156, 2) => (16, 0, 24, -29),
        (156, 3) => (20, 0, 24, -29),
        (157, 0 or 1) => (19, 0, 24, -29),
        (157, 2) => (17, 0, 24, -29),
        (157, 3) => (22, 12, 24, -29),
        _ => default,
    };

    /// <summary>
    /// Records a decoration without creating it. The look may swap the id first: 3 becomes 8 in
    /// thunder and 26 in town. Everything after works with the new id, which is why the ornaments
    /// include 8, 9, 26 and 27.
    /// </summary>
    public static void addObject(sbyte id, int x, int y, sbyte layer)
    {
        id = (typeOfMap, id) switch
        {
            (3, 3) => 8,
            (3, 4) => 9,
            (1, 3) => 26,
            (1, 4) => 27,
            _ => id,
        };
        bool isOrnament = id is 2 or 3 or 4 or 6 or 7 or 8 or 9 or (>= 16 and <= 22) or 26 or 27;
        if (GameCanvas.lowGraphic && isOrnament) return;
        if (getSpriteObj(id) == null) listSprObject.Add(new(id));
        listObject.Add(new(id) { x = x, y = y, layer = layer });
    }

    public static SpriteObj getSpriteObj(sbyte id) => listSprObject.Find(kind => kind.id == id);

    public static Sprite[] getSpriteOneAll(string path) => Resources.Sprites("ingame" + path);

    static void place(SpriteObj o)
    {
        o.spr = getSpriteObj(o.id).spr;
        // obj stays null, and by that placeObjects knows to try again.
        if (o.spr == null) return;
        o.obj = new(objMap, "obj " + o.id, o.spr, (int)o.layer); // with an 8-bit order it would not be fitted to the design grid
        o.obj.obj.Layer = LAYER_TILE;
        o.obj.setPositionBottomCenter(o.x, o.y);
        (string fire, int dx, int dy) = o.id switch
        {
            18 => ("", 0, -34),
            19 => ("", 0, -21),
            26 => (" 1", -10, -125),
            27 => (" 1", 0, -175),
            _ => default,
        };
        // A null suffix, from the default case, means no fire. The flames hang on objMap and go
        // with the map.
        if (fire == null || Resources.Template("effect/firemap/FireRadialTrapALT" + fire) is not { } flames) return;
        o.objEff = flames.Create(objMap);
        mSpriteRender.setPositionObj(o.objEff, o.x + dx, o.y + dy);
    }

    /// <summary>
    /// Old objects must go before objMap is overwritten, as cleanMap reaches them through it.
    /// Nearly all that is built here hangs on objMap, so destroying that one object clears the map.
    /// </summary>
    public static void initMapObj()
    {
        cleanMap();
        objMap = new DisplayObject(Stage.World, "Map" + mapID) { Snaps = true };
        buildTiles();
        if (dataTop != null) buildTop();
        // Used once; a next map that brings no such layer must not show this one.
        dataTop = null;
        buildWeather();
        loadTilePath(mapID);
    }

    static void buildTiles()
    {
        TileLayer ground = layer("tiles", L_TILE);
        for (int i = 0; i < maps.Length; i++)
        {
            int tile = maps[i];
            // These get no tile picture. Several of them, such as 93, 94 and 97, stand for a
            // decoration instead.
            bool isUnseen = tile is 0 or 92 or 93 or 94 or 97 or 100 or 101 or 105 or 107;
            // Tile numbers begin at 1 and pictures at 0: tile 5 has picture 4, and a number equal
            // to the length is still valid.
            if (isUnseen || tile > LoadData.sprTile.Length) continue;
            if (tile == WATER) buildWater(i);
            else if (tile == GRAVE && GameCanvas.isThamDinh) ground[i] = LoadData.sprTile[14];
            else if (!GameCanvas.lowGraphic || tile is not (99 or 102)) ground[i] = LoadData.sprTile[tile - 1];
        }
    }

    /// <summary>Builds the layer in front of the tiles. Beside water it is drawn in front of the water too, which overlaps its banks.</summary>
    static void buildTop()
    {
        TileLayer top = layer("top", L_TOP), shore = layer("shore", L_SHORE);
        for (int i = 0; i < dataTop.Length; i++)
        {
            int tile = dataTop[i];
            bool isLeftOut = (GameCanvas.isThamDinh && tile == BONES) || (GameCanvas.lowGraphic && tile is (99 or 102 or 113));
            if (tile == 0 || tile > LoadData.sprTile.Length || isLeftOut) continue;
            // Water has order 22, so a bank at 23 covers the pieces of water that buildWater lays
            // one tile beyond the edge.
            bool isBesideWater = isWater(i + 1) || isWater(i - 1);
            (isBesideWater ? shore : top)[i] = LoadData.sprTile[tile - 1];
        }
    }

    static TileLayer layer(string name, int order) => new(objMap, name, wMap, hMap)
    {
        CellSize = mSpriteRender.getPositionWorld(size, 0).X, Material = LoadData.matAll, Order = order, Layer = LAYER_TILE,
    };

    /// <summary>The surface moves, what lies below does not.</summary>
    static void buildWater(int i)
    {
        int x = i % wMap * size, y = i / wMap * size;
        // Deep means that there is water right above. In the top row the index is negative, which
        // isWater answers with false, so water there is surface.
        bool isDeep = isWater(i - wMap);
        // Water reaches one tile under the bank on either side: a pool three tiles wide gets five
        // pieces in each row. Only the tile's own piece is put on LAYER_TILE.
        if (i > 0 && !isWater(i - 1)) buildWater(isDeep, x - size, y);
        buildWater(isDeep, x, y).obj.Layer = LAYER_TILE;
        if (i + 1 < maps.Length && !isWater(i + 1)) buildWater(isDeep, x + size, y);
    }

    static mSpriteRender buildWater(bool isDeep, int x, int y)
    {
        mSpriteRender water = new(objMap, "67", LoadData.sprTileWater[isDeep ? 3 : 0], L_WATER);
        water.setPositionTopLeft(x, y);
        if (!isDeep) water.obj.Add<waterFrameObj>();
        return water;
    }

    /// <summary>
    /// As an unsigned number -1 becomes 4294967295, so one comparison rules out indices on both
    /// sides of the array.
    /// </summary>
    static bool isWater(int i) => (uint)i < (uint)maps.Length && maps[i] == WATER;

    static void buildWeather()
    {
        objEffMap?.Destroy();
        (string path, float y) = typeOfMap switch
        {
            2 => ("objEffMap/ETF_M_HeavySnowfall", 6.5f),
            3 => ("objEffMap/ETF_M_Thunder", 5.5f),
            _ => default,
        };
        if (path == null || GameCanvas.lowGraphic || Resources.Template(path) is not { } weather) return;
        // Hung on the camera, the weather stays in view wherever the hero goes.
        objEffMap = weather.Create(Stage.Camera);
        objEffMap.WorldPosition = new(0, y);
        if (typeOfMap == 3) objEffMap.Add<PlayThunder>();
    }

    /// <summary>
    /// Leaves listObject and listSprObject alone: loadMapNew has just filled them for the new map
    /// when this runs. The first call finds no map, hence the null checks.
    /// </summary>
    public static void cleanMap()
    {
        LoadData.resetFarentObj();
        NpcGame.closeStatic();
        MonsterGame.closeStatic();
        objMap?.Destroy();
        objEffMap?.Destroy();
    }

    public static void updateObjectMap()
    {
        // A wheel whose picture is missing has no object yet. Five degrees a call make a full turn
        // in 72 calls.
        for (int i = 0; i < listObject.Count; i++)
            if (listObject[i] is { id: MILL_WHEEL, obj: var wheel } && wheel != null) wheel.setAngle((wheel.obj.Rotation - 5) % 360);
        // Reaching 0 ends the loading screen once: from 3 it goes on the third call, and at 0
        // nothing more happens.
        if (countLoad > 0 && --countLoad == 0) GameCanvas.setLoading(false);
    }

    static int[] tileTypes(params (int type, byte[] tiles)[] rows)
    {
        // One entry for each value of a byte. Tiles in no row keep 0, and a tile in two rows would
        // take the later one's type.
        int[] all = new int[256];
        foreach ((int type, byte[] tiles) in rows)
            foreach (byte tile in tiles) all[tile] = type;
        return all;
    }
}
