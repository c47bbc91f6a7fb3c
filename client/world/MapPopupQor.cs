/*
 * Holds the state of travel across the world map in one shared instance: the destination, the maps
 * an item may lead to and the flags of the way back. isGetMapTele answers from idMapTele, while
 * resetGoback also resets a time kept in MapScr.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// The map of the world, and the state of journeys across it.
public partial class MapPopupQor : PopupQor
{
    public static MapPopupQor me;

    /// <summary>
    /// Creates the instance on the first call; until then me is null.
    /// </summary>
    public static MapPopupQor gI() => me ??= new();

    public static readonly short[] mapTele0 = [1, 27, 72, 10, 22, 32, 48, 17, 38, 43, 160];

    public float w = 280, h = 180, wRect, hRect, x, y, wList = 350, hList = 335, wPointer, hPointer;
    public Vector2 posPoint, posList;
    public Vector2[] listPosCorver;
    public short[] idMapTele;
    public ItemGame itemTele;
    public bool isTeleAll;
    public mTextLib nameMapTask;
    public mTextLib[] textNameTruong;

    /// Where the journey leads, -1 for nowhere.
    public int mpoint = -1;

    /// The place to go back to.
    public int zoneID, mapDie;
    public bool isGoBack, isGoBackAuto, isRunGoBack;
    public long timeWaitChangeMap;

    public void init(short[] idMapTele, ItemGame itemTele, bool isTeleAll) { }

    public void clickButton(int t) { }

    public void findMapNearestPoint(int xT, int yT) { }

    /// <summary>
    /// A null list allows every map, an empty one none.
    /// </summary>
    public bool isGetMapTele(int id) => idMapTele == null || Array.IndexOf(idMapTele, (short)id) >= 0;

    public void goToMap() { }

    public void findPathMap(int from, int to) { }

    /// The maps of trials.
    public static bool mapThiLuyen(int id) => id is >= 80 and <= 90 or >= 94 and <= 97;

    /// <summary>
    /// Clears only flags and times; mpoint, mapDie and zoneID keep their values.
    /// </summary>
    public void resetGoback()
    {
        isGoBack = isGoBackAuto = isRunGoBack = false;
        timeWaitChangeMap = 0;
        MapScr.timeGoBack = 0;
    }
}
