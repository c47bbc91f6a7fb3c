/*
 * Draws an NPC, or hides it when it is out of view. Its pictures come from loadPictures() or,
 * where that finds none, from takeIcons(), which fixUpdate() repeats until both icons are there.
 * fixUpdate() then hands fighters to the base class and draws the others itself: paintIcon() for
 * templates with a fixed icon, paintPerson() for the rest. Parts and labels hang on obj and are
 * placed relative to the feet, with negative y upward; the target marker hangs on the map, and all
 * NPCs share it.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar;

// How an NPC looks: most are a still body under a gently bobbing upper part, some have skeletons like players, a few are icons.
public partial class NpcGame
{
    const int BODY_ORDER = -25, UPPER_ORDER = -24;
    const int SHADOW_MASTER = 40;

    /// <summary>How far a name may reach into the view from outside.</summary>
    const int MARGIN = 40;

    const float BOB = 0.8f, BOB_SPEED = 0.035f;

    /// <summary>From the feet to the middle of the upper part's lower edge, by template.</summary>
    public static readonly Vector2[] DX_DY_PAINT =
    [
        new(0.5f, -3.2f), new(-1.5f, -4.5f), new(1.5f, -4.5f), new(0.3f, -6.3f), new(-2.3f, -2.6f), new(-1, -4.5f), new(-2.7f, -4),
        new(-0.2f, -5.8f), new(-2, -5), new(1.5f, 0), new(-1.2f, -5.5f), new(1.3f, -7), new(2.5f, 0), new(2.5f, 0), new(0.5f, -4.3f),
        new(0.5f, -2.8f), new(-4.2f, -5.2f), new(-1.5f, -1.6f), new(0, -2), new(1.5f, -7), new(-0.5f, -2), new(-0.8f, -4), new(1.5f, -5),
        new(0.4f, -1.5f), new(-0.6f, -2.2f), new(-2.8f, -2.1f), new(-1.1f, -4.5f), new(-1.1f, -4.5f), new(2, -1.2f), new(2, -5),
        new(-2, -3), new(0.5f, -3.2f), .. Enumerable.Repeat(new Vector2(1.5f, -3), 17),
    ];

    /// <summary>The mark over the target.</summary>
    public static mSpriteRender img988;

    /// <summary>The upper part and the body.</summary>
    public Sprite[] sprNPC;
    /// <summary>
    /// Index 0 is the upper part and 1 the body, as in sprNPC; an NPC with a fixed icon uses only
    /// 0.
    /// </summary>
    public mSpriteRender[] imgRender = new mSpriteRender[2];
    public float dyNhun;
    public sbyte dirNhun;
    public mTextMesh textIDZone;
    public bool isAbleShow;

    bool wasFighter, isMadeOfIcons;

    int templateId => template.npcTemplateId;
    bool isSkeletal => templateId is CHU_NHIEM_HOA or CHU_NHIEM_THUY or CHU_NHIEM_GIO or CHAU_BA_REI or SHADOW_MASTER;
    bool isStill => templateId is 37 or 39;

    /// <summary>The body is drawn in front of the upper part, and nothing bobs.</summary>
    bool isSwapped => templateId == 38;

    public void loadPictures()
    {
        // Both coachmen look the same.
        int look = templateId == XA_PHU_TRUONG ? XA_PHU_LANG : templateId;
        string path = $"ingame/npcgame/npc{look}/img";
        // A still NPC has one picture, which goes in as the body; the null before it keeps the
        // indices the same for both kinds.
        if (Resources.HasSprite(path + 0) && Resources.Sprite(path + 0) is { } first)
            sprNPC = isStill ? [null, first] : [first, Resources.Sprite(path + 1)];
        // The random start keeps neighbours from bobbing in step. A swapped NPC stays at 0.
        if (!isSwapped) (dyNhun, dirNhun) = (Util.rnd(80) / 100f, (sbyte)Util.rnd(-1, 1));
    }

    /// <summary>Puts NPCs without pictures of their own together from two icons, once both are loaded.</summary>
    void takeIcons()
    {
        if (template.idImgHead <= 0 || template.idImgBody <= 0) return;
        MyImageQor head = ManagerImgSmall.getSpr(template.idImgHead), body = ManagerImgSmall.getSpr(template.idImgBody);
        // Until both have arrived, sprNPC stays null, so the next fixUpdate() asks again and no
        // half of an NPC is shown.
        isMadeOfIcons = !head.isRequest && !body.isRequest;
        if (isMadeOfIcons) sprNPC = [head.spr, body.spr];
    }

    public float getDxPaint() => offset.X;
    public float getDyPaint() => offset.Y;

    Vector2 offset => template == null ? default
        : isMadeOfIcons ? new(template.dxImgHead, template.dyImgHead)
        : DX_DY_PAINT.ElementAtOrDefault(templateId);

    /// <summary>
    /// 0 means no fixed icon. TRU_CO_QUAN changes its picture every three ticks: 1223 while
    /// gameTick % 6 is 0 to 2, then 1224.
    /// </summary>
    short icon => templateId switch
    {
        KHU_VUC => 1060,
        TRU_CO_QUAN => GameCanvas.gameTick % 6 > 2 ? (short)1224 : (short)1223,
        31 => 1291,
        _ => 0,
    };

    public override void fixUpdate()
    {
        if (sprNPC == null) takeIcons();
        bool isInView = GameCanvas.isPaint(x - MARGIN, y) || GameCanvas.isPaint(x + MARGIN, y);
        bool hasLooks = sprNPC != null || icon != 0 || templateId == SHADOW_MASTER;
        if (!isInView || !hasLooks || statusM == S_HIDE || MapScr.gI().isPaintPopup())
        {
            setAble(false);
            return;
        }
        // An NPC that takes part in a fight is drawn like a player's character.
        bool isFighter = tPk != 0;
        // The two ways of drawing build different pictures, so a change in either direction first
        // drops what the other one built.
        if (isFighter != wasFighter) close();
        wasFighter = isFighter;
        if (isFighter)
        {
            base.fixUpdate();
            // The base class has drawn it, so the flag is set by hand; if it were still false, a
            // later setAble(false) would see no change and hide nothing.
            isAbleShow = true;
            return;
        }
        if (obj == null)
        {
            obj = new DisplayObject(LoadMapgame.objMap, "Npc " + templateId);
            isAbleShow = true;
        }
        setAble(true);
        mSpriteRender.setPositionObj(obj, x, y);
        if (icon != 0) paintIcon();
        else paintPerson();
    }

    void paintIcon()
    {
        imgRender[0] = mSpriteRender.paintSetPosition(obj, imgRender[0], 0, 0, icon, BODY_ORDER, "NPC", mSpriteRender.BOTTOM_CENTER, -1);
        if (itMe().target == this) paintMarker(-h - 5 - dyNhun);
        if (templateId != KHU_VUC) return;
        if (textIDZone == null) textIDZone = new(obj, "", mTextMesh.FONT_BIG_YELLOW, "textIDZone");
        textIDZone.setText(LoadMapgame.zoneID.ToString(System.Globalization.CultureInfo.InvariantCulture));
        textIDZone.setPositionCenter(0, -9 - textIDZone.height());
    }

    void paintPerson()
    {
        bool isFocused = itMe().target == this;
        float top = -34;
        if (isSkeletal) paintNpc17();
        else
        {
            paintParts();
            // The upper edge of the picture, which moves with the bobbing: offset -3.2, dyNhun 0.8
            // and height 20 give -24. Skeletons have no picture to measure and use fixed heights.
            top = getDyPaint() - dyNhun - mUILib.getHeight(sprNPC[isStill ? 1 : 0]);
        }
        paintMark();
        if (isFocused) paintMarker(top);
        writeName(isSkeletal ? -42 : top, isFocused);
    }

    void paintParts()
    {
        paintPart(1, 0, 0, isSwapped ? UPPER_ORDER : BODY_ORDER);
        paintPart(0, getDxPaint(), getDyPaint() - dyNhun, isSwapped ? BODY_ORDER : UPPER_ORDER);
        if (isSwapped) return;
        dyNhun += dirNhun * BOB_SPEED;
        // Turns at either end, about 23 calls apart (0.8 / 0.035). A step may overshoot, as from
        // 0.79 to 0.825, but the next one leads back inside, so the direction doesn't flip again
        // at once.
        if (dyNhun is >= BOB or <= 0) dirNhun = (sbyte)(dyNhun <= 0 ? 1 : -1);
    }

    void paintPart(int part, float px, float py, int order) =>
        imgRender[part] = mSpriteRender.paintSetPosition(obj, imgRender[part], px, py, sprNPC[part], order, part == 0 ? "NPC 0" : "NPC 1",
            mSpriteRender.BOTTOM_CENTER, mSpriteRender.TRANS_NONE);

    /// <summary>Creates the body of NPCs that look like players, once.</summary>
    public void paintNpc17()
    {
        // objSpine also tells that the work is done. If Create gives nothing it stays null, and
        // the next call tries again.
        if (objSpine != null) return;
        objSpine = LoadData.objChar?.Create(obj);
        if (objSpine == null) return;

        objSpine.Name = "NPCaaa 17";
        objSpine.ScaleX *= LoadData.zoomEff;
        objSpine.ScaleY *= LoadData.zoomEff;
        string[] parts = templateId switch
        {
            CHU_NHIEM_HOA => ["MASTER_FIRE"],
            CHU_NHIEM_THUY => ["MASTER_WATER"],
            CHU_NHIEM_GIO => ["MASTER_WIND"],
            CHAU_BA_REI => ["F_HEAD_3", "F_LEG_1", "F_ARMOR_1"],
            _ => ["MASTER_SHADOW"],
        };
        skeAnim = skeletonOf(objSpine);
        Skin skin = new("my new skin");
        foreach (string part in parts) skin.Add(skeAnim.Data.FindSkin(part));
        wear(skeAnim, skin);
        skeAnim.SetAnimation(nameStand, true);
    }

    /// <summary>Paints the mark of the hero's quest.</summary>
    void paintMark()
    {
        // Painting and stepping happen only on even ticks, which halves the speed of the
        // animation; after the last frame it starts over.
        if (effTask == null || GameCanvas.gameTick % 2 != 0) return;
        paintEffTask();
        indexEffTask = (indexEffTask + 1) % effTask.arrEfInfo.Length;
    }

    void paintMarker(float above) =>
        img988 = mSpriteRender.paintSetPosition(LoadMapgame.objMap, img988, x, y + above, 988, 26, "NPC focus", mSpriteRender.BOTTOM_CENTER, -1);

    void writeName(float above, bool isFocused)
    {
        if (textName == null) textName = new(obj, template.name, mTextMesh.FONT_NAME_YELLOW, "textName");
        textName.setColor(isFocused ? mTextMesh.TAHOMA_7_BLUE1 : mTextMesh.TAHOMA_7_YELLOW);
        // The label is raised by its own height to stand on top of the picture; the -42 for
        // skeletons already includes that. The target's name goes 7 higher to make room for the
        // marker.
        textName.setPositionCenter(0, above - (isSkeletal ? 0 : textName.height()) - (isFocused ? 7 : 0));
        textName.setAble(GameCanvas.menu == null && MapScr.mayShow(textName.obj.Visible));
    }

    public void setAble(bool isA)
    {
        if (isA == isAbleShow || obj == null) return;
        isAbleShow = obj.Active = isA;
        // The quest mark isn't kept while hidden; update() chooses one again once effTask is null.
        if (!isA) closeEffTask();
    }

    public static void closeStatic() => clean(ref img988);

    public override void close()
    {
        base.close();
        // Forgets the closed parts, so that the next drawing makes new ones. sprNPC stays, and
        // nothing has to be loaded again.
        Array.Clear(imgRender);
        textIDZone = null;
    }
}
