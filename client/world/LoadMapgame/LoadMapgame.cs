using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>The current map: its tiles and what they mean, its exits and paths, its scenery and the camera on it.</summary>
public static partial class LoadMapgame
{
    /// <summary>The edge of a tile in design units.</summary>
    public const sbyte size = 24;

    /// <summary>The layer of everything that belongs to the map.</summary>
    public const int LAYER_TILE = 8;

    /// <summary>Kinds of maps.</summary>
    public const sbyte M_NORMAL = 0, M_ARENA = 1, M_PB = 2, M_BATTLE = 3;

    /// <summary>Kinds of tiles. The map sets T_TOP (one can stand on it), T_LEFT and T_RIGHT (a wall from that side) and T_WATERFLOW.</summary>
    public const int T_EMPTY = 0, T_TOP = 2, T_LEFT = 4, T_RIGHT = 8, T_TREE = 16, T_WATERFALL = 32, T_WATERFLOW = 64, T_TOPFALL = 128,
        T_OUTSIDE = 256, T_DOWN1PIXEL = 512, T_BRIDGE = 1024, T_UNDERWATER = 2048, T_SOLIDGROUND = 4096, T_BOTTOM = 8192,
        T_DIE = 16384, T_HEBI = 32768, T_BANG = 65536, T_JUM8 = 131072, T_NT0 = 262144, T_NT1 = 524288, T_RIVERFLOW = 1048576;

    public static short mapID;
    public static sbyte typeMap, bgID, zoneID, KenhID;
    public static string mapName = "", mapName1 = "";
    public static string[] listNameMap;

    /// <summary>Empty for an unknown map.</summary>
    public static string nameOfMap(int map) => listNameMap?.ElementAtOrDefault(map) ?? "";

    // The grid: index = column + row x wMap.
    public static int wMap, hMap, wMapFull, hMapFull;
    public static ushort[] maps = [];

    /// <summary>Drawn over the tiles; only until the map is built.</summary>
    public static short[] dataTop;
    public static int[] types = [];

    /// <summary>Tiles that the server made ground, by index.</summary>
    public static readonly HashSet<int> locationStand = [];

    /// <summary>Only until the map is built.</summary>
    public static sbyte[] dataPathLink;
    public static TileSetMapInfo[] listTileSetPath = [];
    public static readonly List<WaypointMap> vLink = [];
    public static readonly List<ItemInMapInfo> listItemInMap = [];

    // Scenery. The lists hold one entry a kind, and one an object.
    public static readonly List<SpriteObj> listSprObject = [], listObject = [];
    public static DisplayObject objMap, objEffMap;
    public static int typeBg = -1;
    public static Sprite[] sprBG;
    public static mSpriteRender[][] imgBg;
    public static float yBg_0, yBg_1, yBg_2, yBg_3;

    /// <summary>Ticks until the loading overlay closes.</summary>
    public static int countLoad;

    /// <summary>The map whose music plays.</summary>
    public static int oldMapID = -1;

    // The camera: the map point at the screen's top left corner.
    public static Vector2 cm, cmTo, cmLim, originalPos;
    public static float shakeDuration, shakeAmount = 0.7f, decreaseFactor = 2;
}
