namespace Kessar;

// The window: a place is chosen on the picture, and the button below leads there.
public partial class MapPopupQor
{
    public const int CLOSE = 0, TAP = 3, TELEPORT = 4, GO = 5;

    const int W = 280, H = 180, FRAME = 23, BUTTON_BELOW = 12;

    /// <summary>The maps that the item leads to; none for all.</summary>
    public short[] idMapTele;
    public ItemGame itemTele;
    public bool isTeleAll;

    /// <summary>Separate from mpoint, so that looking around on the map does not redirect a current journey.</summary>
    public int chosen { get; private set; } = NOWHERE;

    WorldPicture picture;
    TextButton button;

    /// <summary>The maps to which the hero can walk from here.</summary>
    ICollection<int> onFoot;

    bool hasDestination => chosen != NOWHERE && isWithinReach(chosen);

    public bool isGetMapTele(int id) => idMapTele == null || Array.IndexOf(idMapTele, (short)id) >= 0;

    /// <summary>The item in use leads there, or without one the hero can travel there.</summary>
    bool isWithinReach(int map)
    {
        bool exists = ManagerDataGame.getMapTemplate(map) != null;
        if (itemTele != null) return exists && isGetMapTele(map);

        bool isOnFoot = onFoot.Contains(map);
        bool isByItem = exists && Teleports.choose(Char.itMe(), LoadMapgame.mapID, map) != null;
        return mayLeave && (isOnFoot || isByItem);
    }

    /// <summary>With an item, the button uses it; without one, it starts a journey.</summary>
    public void init(short[] idMapTele, ItemGame itemTele, bool isTeleAll)
    {
        WindowFrame frame = openWindow("WorldMap", W, H, mText.banDo, close);
        (this.idMapTele, this.itemTele, this.isTeleAll) = (idMapTele, itemTele, isTeleAll);
        chosen = NOWHERE;
        onFoot = WorldRoute.reachable(LoadMapgame.mapID);

        picture = new(frame.body, W - FRAME, H - FRAME, isGetMapTele, isWithinReach, () => clickButton(TAP));
        bool isByItem = itemTele != null;
        if (!isByItem)
        {
            foreach (TaskOrderGame order in MapScr.taskOrders) picture.markOrder(order.mapId);
            picture.markQuest(MapScr.gI().getTaskMapId());
            picture.markPlayer(LoadMapgame.mapID);
        }
        picture.centreOn(LoadMapgame.mapID);

        button = TextButton.ok(frame.obj, 0, H / 2 + BUTTON_BELOW, isByItem ? mText.select : mText.diDen, () => clickButton(isByItem ? TELEPORT : GO));
        button.obj.Name = isByItem ? "objBatDau" : "objDiDen";
        button.setReady(false);
    }

    public override void update()
    {
        if (objBg != null) picture.update();
    }

    public void clickButton(int t)
    {
        switch (t)
        {
            case CLOSE: close(); break;
            case TAP: findMapNearestPoint(picture.tapped.x, picture.tapped.y); break;
            case TELEPORT when hasDestination: teleport(); break;
            case GO when hasDestination: setOut(); break;
        }
    }

    /// <summary>Chooses the map at a point of the picture, or none.</summary>
    public void findMapNearestPoint(int xT, int yT)
    {
        chosen = picture.mapAt(xT, yT);
        picture.pointAt(chosen, (xT, yT));
        button.setReady(hasDestination);
    }

    /// <summary>A choice counts for one journey: the button waits until the player has chosen again.</summary>
    void teleport()
    {
        mpoint = chosen;
        chosen = NOWHERE;
        button.setReady(false);
        Service.gI().useItemChangeMap(itemTele.indexUI, mpoint);
    }

    void setOut()
    {
        MapScr.gI().clearImgAuto();
        mpoint = chosen;
        bool isThere = mpoint == LoadMapgame.mapID;
        if (!isThere) MapScr.lead = Lead.Journey;
        if (isThere || goToMap()) close();
    }
}
