namespace Kessar;

/// <summary>The map of the world, and the journeys across it, which go on while the window is closed.</summary>
public partial class MapPopupQor : PopupQor
{
    public static MapPopupQor me;

    public static MapPopupQor gI() => me ??= new();

    public const int NOWHERE = -1;

    /// <summary>The towns that a scroll leads to.</summary>
    public static readonly short[] mapTele0 = [1, 27, 72, 10, 22, 32, 48, 17, 38, 43, 160];

    public static bool isTown(int map) => mapTele0.Contains((short)map);

    /// <summary>The destination of the journey.</summary>
    public int mpoint = NOWHERE;

    /// <summary>Always 0: no map of the way back has a waiting time.</summary>
    public long timeWaitChangeMap => 0;

    /// <summary>The auto-play map to go back to.</summary>
    public int mapDie => AutomaticPopupQor.iDMapAuto;
    public int zoneID => AutomaticPopupQor.zoneMapAuto;

    /// <summary>Guidance leads the hero back to auto-play.</summary>
    public bool isRunGoBack => MapScr.lead == Lead.WayBack;
    public bool isGoBack => isRunGoBack && !Char.itMe().isFindPath;
    public bool isGoBackAuto => isRunGoBack && Char.itMe().isFindPath;

    /// <summary>The maps of trials.</summary>
    public static bool mapThiLuyen(int id) => id is (>= 80 and <= 90) or (>= 94 and <= 97);

    /// <summary>The grounds of the challenges, which no journey leaves.</summary>
    public static bool isSealed(int id) => id is 0 or 56 or 73 or 161;

    static bool mayLeave => !isSealed(LoadMapgame.mapID) && !Char.itMe().isContender;

    /// <summary>Ends the way back to auto-play, but not auto-play that runs.</summary>
    public void resetGoback()
    {
        if (isRunGoBack) MapScr.endAutoPlay();
    }

    /// <summary>The map to which an item should lead. If it was refused or has led elsewhere, the rest of the way is walked.</summary>
    int mapOfItem = NOWHERE;

    public void onArrival(int map)
    {
        if (map == mapOfItem || map == mpoint) forgetItem();
    }

    public void forgetItem() => mapOfItem = NOWHERE;

    /// <summary>Sets out for mpoint, by an item or on foot to the next exit; called again on every map on the way. Returns false if the hero stays.</summary>
    public bool goToMap()
    {
        int here = LoadMapgame.mapID;
        if (mpoint < 1 || mpoint == here || !mayLeave) return giveUp();

        MapScr screen = MapScr.gI();
        Char player = Char.itMe();
        player.cleanFindPath();
        player.objFocusMove = null;
        // The hero leaves the auto-play map for good, unless this is the way back there.
        if (!isRunGoBack) MapScr.endAutoPlay();

        if (mapOfItem != NOWHERE || Teleports.choose(player, here, mpoint) is not var (item, map)) return walkToExit(screen, player, here);

        // While guidance is paused, the route restarts right after the pause.
        if (MapScr.isGuidancePaused) screen.timeStartFindPath = 1;
        else travelBy(item, map);
        return true;
    }

    /// <summary>Uses an item that leads to a map. If that fails, the hero goes on after ROUTE_TICKS.</summary>
    void travelBy(ItemGame item, int map)
    {
        (mapOfItem, MapScr.gI().timeStartFindPath) = (map, MapScr.ROUTE_TICKS);
        MapScr.requestForGuidance(() => Service.gI().useItemChangeMap(item.indexUI, map));
    }

    /// <summary>No way leads there: ends a journey or a handbook walk with a notice. Quest routes and the way back try again later.</summary>
    public bool giveUp()
    {
        if (MapScr.isGoToMap || MapScr.isMoveToNpc)
        {
            MapScr.lead = Lead.Nobody;
            InfoMeObj.addInfo(mText.khongCoDuongDi);
        }
        return false;
    }

    bool walkToExit(MapScr screen, Char player, int here)
    {
        findPathMap(here, mpoint);
        MapGameTemplate next = screen.listFindPathMap.LastOrDefault();
        WaypointMap exit = LoadMapgame.vLink.Find(way => way.idMapFrom == here && way.idMapTo == next?.ID);
        if (exit == null)
        {
            screen.cleanFindPathMap();
            return giveUp();
        }
        screen.listFindPathMap.Remove(next);
        screen.mapTemplateTo = next;
        player.endRepeatedFire();
        player.headForTile(exit.minX / LoadMapgame.size, exit.minY / LoadMapgame.size);
        return true;
    }

    public void findPathMap(int from, int to) => MapScr.gI().findPathMap(from, to);
}
