namespace Kessar;

/// Auto-play, and the routes that lead to a quest's target.
public partial class MapScr
{
    public static void setAuto(bool isAuto)
    {
        if (isAuto == AutomaticPopupQor.isAuto) return;
        AutomaticPopupQor.isAuto = isAuto;
        if (gI().imgSprAuto != null) gI().imgSprAuto.Sprite = LoadData.sprIconAuto[isAuto ? 1 : 0];
    }

    /// Remembers where auto-play runs, or forgets it.
    public static void checkMapAuto(bool isAuto)
    {
        int map = LoadMapgame.mapID;
        bool canReturn = isAuto && LoadMapgame.typeMap == LoadMapgame.M_NORMAL && map is not (>= 134 and <= 138) && !Char.isMapBattle(map);
        AutomaticPopupQor.iDMapAuto = (short)(canReturn ? map : -1);
        if (canReturn) AutomaticPopupQor.zoneMapAuto = LoadMapgame.zoneID;
    }

    public void resetAuto()
    {
        auto = 0;
        lockAutoMove = Char.itMe().isLockMove = false;
    }

    /// The player takes over: whatever ran by itself ends.
    public void clearImgAuto()
    {
        MapPopupQor journey = MapPopupQor.gI();
        if (!isTaskRoute && !AutomaticPopupQor.isAuto && !journey.isRunGoBack && !isGoToMap) return;
        setAuto(false);
        untick(imgTaskTickUI);
        untick(imgTaskTickUIPhu);
        foreach (TaskOrderGame order in taskOrders) untick(order.imgUI);
        isGoBackMapDie = isClickTaskMain = isClickTaskPhu = isClickTaskOrder = isClickAutoFind = isClickNpc = isAtkBoss = isGoToMap = false;
        journey.isRunGoBack = false;
        Char.isFindFocus = true;
        Char.itMe().cleanFindPath();
        cleanFindPathMap();

        static void untick(Engine.UIImage row)
        {
            if (row != null) row.Sprite = LoadData.sprPopupTask[0];
        }
    }

    public void cleanFindPathMap()
    {
        isFindPathMap = false;
        listFindPathMap.Clear();
        mapTemplateTo = null;
    }

    public void clickTask(int index, TaskOrderGame taskOrder) { }

    public void resetImgTask(int index) { }

    public void clickTaskAuto(TaskOrderGame taskOrder, bool isClick) { }

    public void resetAutoMoveMap() { }

    public void moveToNpc(int idMap, int idNpc, int option) { }

    public void updateOpenUI() { }

    public void autoChangeMapTaskOrder() { }

    public void findPathMap(int from, int to) { }

    public void setTimeUsePhu(long time, int count) { }

    public long getTimeUsePhu() => default;

    public void fixupdateUsePhu() { }
}
