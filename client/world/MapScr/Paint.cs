/*
 * Drives one pass of drawing: fixUpdate lets monsters, NPCs, characters, items and effects place
 * themselves, then refreshes the quest arrow, the hero's effect rows and the centre button. For
 * the quest arrow, taskTarget picks whom to point at and edgeToward picks the screen edge;
 * placeArrow keeps the result so that holdArrow can follow the camera between passes. Exit arrows,
 * the quest arrow and the button are created when first needed and kept in fields, so code that
 * removes one must also null its field, as resetvGo and paintCenter do.
 */
using System.Numerics;

namespace Kessar;

// Moves everything visible to its place in the world, without changing the world.
public partial class MapScr
{
    /// <summary>In the arena only this many characters are drawn whole, besides the fighters.</summary>
    const int MOST_BODIES = 20;

    const short ICON_EXIT = 1213, ICON_TASK = 992;
    /// <summary>
    /// REFRESH_EFF is in milliseconds; EFF_WAIT_PK is the id of the effect whose remaining seconds
    /// go to timeWaitPk.
    /// </summary>
    const int REFRESH_EFF = 500, EFF_WAIT_PK = 14;

    /// <summary>The quest arrow's place, from the top left of the screen.</summary>
    Vector2 placeArrow;

    public override void fixUpdate()
    {
        if (Char.ischangingMap)
        {
            // At an exit that may be closed the displays would only flash.
            if (!Char.isAtExit) setAbleBgUI(false);
            return;
        }
        // The null test matters when no window is open: without it, a missing popup would equal a
        // missing current window and hide the interface.
        setAbleBgUI(ChatTaskPopupQor.me == null || GameCanvas.currentPop != ChatTaskPopupQor.me);

        paintActors();
        fixupdateArrowPointToNPC();
        fixupdateListEff();
        fixupdateDebugInfo();
        createAvatarBg();
        isShowSelectSkill = true;
        fixupdateSelectedSkill();
        paintCenter();
        fixupdateTouchControl();
        isShowSelectSkill = true;
        InfoMeObj.fixUpdate();
        placeSubIcon();
        paintCloseMode();
    }

    /// <summary>
    /// The shared markers (monster focus, both img988 images, the HP display) are switched off
    /// before the loop of their kind, so each stays off unless a later update turns it on. Moving
    /// such a reset behind its loop would wipe what the loop has just shown.
    /// </summary>
    void paintActors()
    {
        MonsterGame.setDontShowFocus();
        for (int i = 0; i < listMob.Count; i++) listMob[i].fixUpdate();
        for (int i = 0; i < listBuNhin.Count; i++) listBuNhin[i].fixUpdate();
        NpcGame.img988?.setAble(false);
        for (int i = 0; i < listNpc.Count; i++) listNpc[i].fixUpdate();
        paintWaypointArrow();
        Char.hideHP();
        // In the arena the character at index 19 is still drawn whole, while one at index 20
        // without a side gets only fixUpdateNameHP.
        for (int i = 0; i < listCharInMap.Count; i++)
            if (i < MOST_BODIES || LoadMapgame.mapID != MAP_ARENA || listCharInMap[i].hasSide) listCharInMap[i].fixUpdate();
            else listCharInMap[i].fixUpdateNameHP();
        fixUpdateLanterns();
        Char.itMe().fixUpdate();
        for (int i = 0; i < listEffectObj.Count; i++) listEffectObj[i].fixUpdate();
        ItemInMapObj.img988?.setAble(false);
        for (int i = 0; i < listItemMap.Count; i++) listItemMap[i].fixUpdate();
        for (int i = 0; i < listMobSoul.Count; i++) listMobSoul[i].fixUpdate();
        for (int i = 0; i < Effect02.vEffect2.Count; i++) Effect02.vEffect2[i].fixUpdate();
    }

    public void fixUpdateLanterns()
    {
        for (int i = 0; i < listLanterns.Count; i++) listLanterns[i].fixUpdate();
    }

    /// <summary>Paints a bobbing arrow before every exit.</summary>
    public void paintWaypointArrow()
    {
        List<WaypointMap> exits = LoadMapgame.vLink;
        // The array is sized once, from the exits known at the first call. The length test below
        // covers exits added later, which get an arrow only after resetvGo has dropped the array.
        imgWaypoint ??= new mSpriteRender[exits.Count];
        // A null from arrowOf fails the pattern, so that exit is passed over.
        for (int i = 0; i < exits.Count && i < imgWaypoint.Length; i++)
            if (arrowOf(exits[i], runArrow / 3) is var (x, y, turn))
                imgWaypoint[i] = mSpriteRender.paintSetPosition(LoadMapgame.objMap, imgWaypoint[i], x, y,
                    ICON_EXIT, -29, "imgWaypoint", mSpriteRender.CENTER, turn);
    }

    /// <summary>Where the arrow stands and how it is turned; none for an exit that spans the middle of the map.</summary>
    static (int x, int y, int turn)? arrowOf(WaypointMap e, int bob)
    {
        int halfWidth = LoadMapgame.wMapFull / 2, halfHeight = LoadMapgame.hMapFull / 2;
        if (e.minY == 0 || e.maxY >= LoadMapgame.hMapFull - LoadMapgame.size)
        {
            int x = e.minX + (e.maxX - e.minX) / 2;
            // The arrow hangs below a top exit by the exit's own height plus 10: with minY 0, maxY
            // 24 and bob 2, y is 24 + 24 + 10 + 2 = 60. In all four cases the bob leads away from
            // the exit.
            if (e.maxY <= halfHeight) return (x, 2 * e.maxY - e.minY + 10 + bob, mSpriteRender.TRANS_ROT270);
            return e.minY < halfHeight ? null : (x, e.minY - 12 - bob, mSpriteRender.TRANS_MIRROR_ROT270);
        }
        // Exits at neither the top nor the bottom get their arrow beside them, on the side that
        // faces the middle of the map.
        if (e.maxX <= halfWidth) return (e.maxX + 12 + bob, e.maxY - 32, mSpriteRender.TRANS_MIRROR);
        return e.minX < halfWidth ? null : (e.minX - 12 - bob, e.maxY - 32, mSpriteRender.TRANS_NONE);
    }

    /// <summary>
    /// A null array makes the next paintWaypointArrow allocate one that fits the new exits; the old
    /// images are cleaned first, while the array still refers to them.
    /// </summary>
    public static void resetvGo()
    {
        LoadMapgame.vLink.Clear();
        foreach (mSpriteRender arrow in imgWaypoint ?? []) mSpriteRender.cleanImg(arrow);
        imgWaypoint = null;
    }

    /// <summary>Points at the edge of the screen beyond which the quest's NPC stands.</summary>
    public void fixupdateArrowPointToNPC()
    {
        // A null target hides the arrow, and isEarlyInBlink forces one, which makes the arrow
        // flash while the target is out of view.
        Char target = isEarlyInBlink ? null : taskTarget();
        if (target == null || target.isUnseen || isSeen(target))
        {
            setAbleImgArrow(false);
            return;
        }
        Char me = Char.itMe();
        (int x, int y, int turn) = edgeToward(target.x - me.x, target.y - me.y, GameCanvas.w, GameCanvas.h);
        // The place is kept relative to the screen, whereas the image is set in map coordinates by
        // adding the camera's corner.
        placeArrow = new(x, y);
        objImgArrow = mSpriteRender.paintSetPosition(LoadMapgame.objMap, objImgArrow, LoadMapgame.cm.X + x, LoadMapgame.cm.Y + y,
            ManagerImgSmall.getSpr(ICON_TASK).spr, -20, "objImgArrow", mSpriteRender.CENTER, turn);
        setAbleImgArrow(true);
    }

    /// <summary>Called each frame: the arrow keeps its place on the screen while the map moves beneath it.</summary>
    public void holdArrow(Vector2 corner) => objImgArrow?.setPositionCenter(corner.X + placeArrow.X, corner.Y + placeArrow.Y);

    /// <summary>
    /// The top 20 units do not count as seen: with the camera at y 100, an NPC at y 115 is still
    /// pointed at.
    /// </summary>
    static bool isSeen(Char c) =>
        c.x > LoadMapgame.cm.X && c.x < LoadMapgame.cm.X + GameCanvas.w
        && c.y > LoadMapgame.cm.Y + 20 && c.y < LoadMapgame.cm.Y + GameCanvas.h;

    Char taskTarget()
    {
        if (isTaskChallenge() && listCharInMap.Count > 0) return listCharInMap[0];
        int id = getTaskNpcId();
        if (id == -1) return null;
        float x = Char.itMe().x;
        NpcGame nearest = null;
        for (int i = 0; i < listNpc.Count; i++)
        {
            NpcGame npc = listNpc[i];
            // Only the horizontal distance counts, and the strict comparison keeps the earlier NPC
            // when two are equally near.
            if (npc.template?.npcTemplateId == id && (nearest == null || Math.Abs(npc.x - x) < Math.Abs(nearest.x - x))) nearest = npc;
        }
        return nearest;
    }

    /// <summary>
    /// The longer of the two distances picks the edge, and a tie goes to the sides. On a 400 by 240
    /// screen, dx 300 and dy -50 give (390, 130) on the right; dx 50 and dy 300 give (200, 230) at
    /// the bottom.
    /// </summary>
    static (int x, int y, int turn) edgeToward(float dx, float dy, int w, int h)
    {
        bool isAcross = Math.Abs(dx) >= Math.Abs(dy);
        if (dx == 0 && dy >= 0) return (0, 0, mSpriteRender.TRANS_NONE);
        if (isAcross)
            return dx > 0 ? (w - 10, h / 2 + 10, mSpriteRender.TRANS_NONE)
                : (10, h / 2 + 10, dy < 0 ? mSpriteRender.TRANS_ROT180 : mSpriteRender.TRANS_MIRROR);
        if (dy >= 0) return (w / 2, h - 10, mSpriteRender.TRANS_ROT90);
        return (w / 2, 10, dx > 0 ? mSpriteRender.TRANS_MIRROR_ROT90 : mSpriteRender.TRANS_ROT270);
    }

    /// <summary>
    /// Without an image the remembered state stays unchanged, so the caller must create the image
    /// before asking to show it.
    /// </summary>
    public void setAbleImgArrow(bool isShow)
    {
        if (isShow == isShowimgArrow || objImgArrow == null) return;
        isShowimgArrow = isShow;
        objImgArrow.setAble(isShow);
    }

    /// <summary>The effects on the hero, each with its seconds, in rows beside the avatar.</summary>
    public void fixupdateListEff()
    {
        long now = GameCanvas.getTime();
        if (now - timeUpdateListEff < REFRESH_EFF) return;
        timeUpdateListEff = now;
        // Cleared before the early exit, so that no old count remains once the effects are gone,
        // the hero is dead or a window is open.
        timeWaitPk = 0;
        Char me = Char.itMe();
        if (me.listEff.Count == 0 || GameCanvas.currentPop != null || me.statusM == Char.S_DEAD) return;

        if (me.getEffByID(EFF_WAIT_PK) is { } wait) timeWaitPk = (int)wait.secondsLeft();
        buffRows ??= new(objBg, isShowMenuChat);
        buffRows.update(me.listEff, leftOfIcons);
    }

    /// <summary>The button of the centre command. Under a window it stays as it is.</summary>
    void paintCenter()
    {
        if (GameCanvas.currentPop != null) return;
        // The caption is written here only when the button is created. Nulling both fields after
        // Destroy lets a later command build a new button.
        if (center != null && clickCenter == null)
        {
            clickCenter = mUILib.createButtonSlided(objBg, 0, GameCanvas.h / 2f - 15, 65, 25, LoadData.sprButOK, new iActionClickButtonCmd(this, 0));
            clickCenter.Object.Name = "clickCenter";
            textCenter = mUILib.createFont(clickCenter.Object, center.caption, 0, -2, mUILib.TAHOMA_NO_BORDER, Colors.buttonOk, 1);
        }
        else if (center == null && clickCenter != null)
        {
            clickCenter.Object.Destroy();
            (clickCenter, textCenter) = (null, null);
        }
    }
}
