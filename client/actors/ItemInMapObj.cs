namespace Kessar;

/// <summary>An item that lies on the ground, falls there, or flies to the character who picked it up.</summary>
public class ItemInMapObj : mObj
{
    const sbyte POPPING = 0, LYING = 1, PICKED = 2;
    const int GLOW_ORDER = 29, ICON_ORDER = 30, MARKER_ORDER = 31, HEIGHT = 10, POP = 12;

    // The icon's share of its size in the bag, and the glow's width.
    const float ICON_SIZE = 0.85f, GLOW_SIZE = 28;

    /// <summary>The mark over the target.</summary>
    public static mSpriteRender img988;

    public float xTo, yTo, x, y, vx, vy;
    public int itemMapID;
    public ItemGameTemplate template;

    /// <summary>0 and below: still popping up, and how far.</summary>
    public sbyte status;
    public bool isMePick, isNotAuto = true;

    /// <summary>Dropped by another player, perhaps before the hero arrived: picked up only if the player clicks on it.</summary>
    public bool isCastOff;

    /// <summary>The player has requested the item, and the server has not answered yet.</summary>
    public bool isPick => Attempts.isUnderWay(this);

    public mSpriteRender imgRender, impgFocus;

    public ItemInMapObj() => cata = T_ITEMMAP;

    /// <summary>Falls from the height of (x, y) to (xEnd, yEnd).</summary>
    public ItemInMapObj(int itemMapID, int itemTemplateID, float x, float y, float xEnd, float yEnd) : this(itemMapID, itemTemplateID, xEnd, y)
    {
        (yTo, vy, status) = (yEnd, 5, POPPING);
    }

    public ItemInMapObj(int itemMapID, int itemTemplateID, float x, float y) : this()
    {
        (this.itemMapID, template, status) = ((short)itemMapID, ManagerDataGame.getItemTemplate(itemTemplateID), LYING);
        (this.x, this.y) = (xTo, yTo) = (x, y);
    }

    public override float X() => x;
    public override float Y() => y;

    /// <summary>Lets the item fly to the character who picked it up.</summary>
    public void setPoint(float xEnd, float yEnd)
    {
        (xTo, yTo, status) = (xEnd, yEnd, PICKED);
        (vx, vy) = ((xTo - x) / 4, (yTo - y) / 4);
    }

    public void update()
    {
        if (status == PICKED && x == xTo && y == yTo) arrive();
        else if (status > POPPING)
        {
            x = step(x, xTo, vx);
            y = step(y, yTo, vy);
        }
        else if (status > -POP) status -= 4;
        else
        {
            status = LYING;
            y -= POP;
        }
    }

    static float step(float at, float to, float speed) => Math.Abs(to - at) <= Math.Abs(speed) || speed == 0 ? to : at + MathF.CopySign(speed, to - at);

    /// <summary>Removes the item, which nobody can pick up any more.</summary>
    public void vanish()
    {
        close();
        MapScr.listItemMap.Remove(this);
        if (Char.itMe().target == this) Char.itMe().target = null;
    }

    void arrive()
    {
        vanish();
        Char me = Char.itMe();
        bool isWanted = (me.taskMaint?.taskId, template.id) is (14, QuestTables.HERB) or (26, QuestTables.SHARD);
        if (isWanted && me.taskMaint.index == 1 && MapScr.isClickTaskMain && isMePick) MapScr.gI().clickTaskAuto(null, true);
    }

    public void fixUpdate()
    {
        if (ManagerImgSmall.getSpr(template.iconID).spr is not { } icon) return;
        float middle = y - HEIGHT + Math.Min(status, POPPING);
        impgFocus = paint(impgFocus, middle, LoadData.sprFocusItem, GLOW_ORDER, "itemMapBg");
        impgFocus?.setAngle((impgFocus.obj.Rotation + 10) % 360);
        impgFocus?.fit(GLOW_SIZE, GLOW_SIZE);
        imgRender = paint(imgRender, middle, icon, ICON_ORDER, "itemMap");
        imgRender.fit(mUILib.getWidth(icon) * ICON_SIZE, mUILib.getHeight(icon) * ICON_SIZE);
        if (Char.itMe().target != this || status == PICKED) return;

        int bob = GameCanvas.gameTick % 10 / 2;
        if (ManagerImgSmall.getSpr(988).spr is { } marker)
            img988 = paint(img988, y - 3 * HEIGHT - mUILib.getHeight(marker) / 2 + bob, marker, MARKER_ORDER, "itemMap focus");
    }

    mSpriteRender paint(mSpriteRender img, float py, Engine.Sprite picture, int order, string name) =>
        mSpriteRender.paintSetPosition(LoadMapgame.objMap, img, x, py, picture, order, name, mSpriteRender.CENTER, -1);

    public void close()
    {
        clean(ref imgRender);
        clean(ref impgFocus);
    }
}
