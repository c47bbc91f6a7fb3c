using System.Numerics;
using Kessar.Engine;

namespace Kessar;

// Brings a character's display objects in line with the character, once a paint.
public partial class Char
{
    const int SIGN_ORDER = 26, GROUND_ORDER = 20;

    /// <summary>The shield of the invincible is the first of four.</summary>
    const short ICON_GRAVE = 1040, ICON_SHIELD = 1922, ICON_ICE = 2559;

    /// <summary>How far shield and ice reach below the feet.</summary>
    const float SHIELD_BELOW = 6.5f, ICE_BELOW = 5;

    /// <summary>What covers a rider and his mount is so many times larger.</summary>
    const float COVER_OF_RIDER = 1.35f;

    /// <summary>More than a step of the legs or a fall, less than a journey.</summary>
    const float SHORTEST_LEAP = 20, LONGEST_LEAP = 200;

    /// <summary>Where the last paint found the character; nowhere before the first one on a map.</summary>
    Vector2? lastPlace;

    public override Vector2 painted => base.painted + xMoveSkill;

    public virtual void fixUpdate()
    {
        fixupdateChar();
        placeRider();
        updateDash();
        placeRoot();
        paintEffects();
        paintEffWalk();
        paintPet();
        sumonQuyenTruc?.fixupdateSumon();
        effHuyHieu?.update();
        if (isConcealed) conceal();
        else if (me || GameCanvas.isPaint(x, y)) paintInView();
        else dropOutOfView();
    }

    /// <summary>Puts the body where it is to be seen, also that of somebody out of view: the hypnotised still see the bodies of others.</summary>
    protected void placeRoot()
    {
        createRoot();
        face();
        if (me) lag.X = insideMap(x) - x;
        else easeLeap();
        mSpriteRender.setPositionObj(obj, painted.X, painted.Y);
    }

    /// <summary>Reports put others right by leaps; they are seen to hurry there.</summary>
    void easeLeap()
    {
        Vector2 here = new(x, y), way = here - (lastPlace ?? here);
        lastPlace = here;
        if (way.Length() is > SHORTEST_LEAP and < LONGEST_LEAP) lag -= way;
        lag *= LEAP_LEFT;
    }

    /// <summary>Where the body is drawn now, in design units.</summary>
    public Vector2 shownPlace() => obj == null ? new(x, y) : obj.ShownPosition / new Vector2(unit, -unit);

    void paintPet()
    {
        if (petMe == null) return;
        if (isInvisible || isSpectator) petMe.setShow(false);
        else petMe.fixUpdate();
    }

    void paintInView()
    {
        obj.Active = statusM != S_HIDE && !isRushing;
        if (!obj.Active)
        {
            effHuyHieu?.setAble(false);
            return;
        }
        paintLabels();
        fixupdateEffChar();
        if (!showsEffects) clean(ref imgEffBatTu);
        else if (isEffBatTu) paintCover(ref imgEffBatTu, ICON_SHIELD + count / 2, SIGN_ORDER, "imgEffBatTu", SHIELD_BELOW);
    }

    /// <summary>A picture round all of him, and round his mount.</summary>
    void paintCover(ref mSpriteRender cover, int icon, int order, string name, float below)
    {
        cover = mSpriteRender.paint(obj, cover, ManagerImgSmall.getSpr(icon).spr, order, name);
        if (cover == null) return;
        cover.setAble(true);
        cover.enlarge(isThuCuoi ? COVER_OF_RIDER : 1);
        cover.setPositionBottomCenter(0, below);
    }

    /// <summary>Hides him. Only a grave stays to be seen.</summary>
    void conceal()
    {
        closeSigns();
        clean(ref imgEffBatTu);
        dropOutOfView();
        fixUpdateCharNotSkill();
    }

    /// <summary>He is out of sight: his attack and the effects on him are over at once.</summary>
    protected void dropOutOfView()
    {
        dropAttack();
        closeEff();
        closeEffBoss();
        closeEffTask();
        effHuyHieu?.setAble(false);
        petMe?.close();
    }

    /// <summary>Paints somebody who uses no skill, be he dead, unseen or there.</summary>
    public void fixUpdateCharNotSkill()
    {
        if (isFallen)
        {
            setEnable(false);
            if (objEyeAura != null) objEyeAura.Active = false;
            imgDead = mSpriteRender.paintSetPosition(obj, imgDead, 0, 0, ICON_GRAVE, GROUND_ORDER, "imgDead", mSpriteRender.BOTTOM_CENTER, -1);
        }
        else
        {
            clean(ref imgDead);
            if (isInvisible) fade();
            else
            {
                setEnable(true);
                setAlpha(1);
                if (isThuCuoi && objThuNuoi?.gameobject == null && isHavethuCuoi()) loadThuNuoi();
            }
        }
        if (isLockAttack && showsEffects) fixUpdateLockAttack();
        else clean(ref imgLockAttack);
    }

    void fade()
    {
        isThuCuoi = false;
        setAbleThuCuoi(false);
        setEnable(skeAnim != null);
        setAlpha(isConcealed ? 0 : 0.5f);
    }

    void setAlpha(float alpha)
    {
        if (skeAnim != null) skeAnim.Alpha = alpha;
        if (skeAnimAura != null) skeAnimAura.Alpha = alpha;
        if (skeAnimEye != null) skeAnimEye.Alpha = alpha;
        if (skeAnimEff != null) skeAnimEff.Alpha = alpha;
    }

    public void setEnable(bool isA)
    {
        if (isA == isEbableChar) return;
        if (objSpine != null) objSpine.Active = isA;
        isEbableChar = isA;
        setAbleThuCuoi(isA && isThuCuoi);
    }

    /// <summary>The glow of a well forged outfit.</summary>
    public void addEffToChar()
    {
        int level = me ? getLevelGlow() : levelEffChar;
        if (level < 0 || getHe() == 0) return;
        DisplayObject glow = LoadData.objEffUpdateChar?.Create(objSpine);
        if (glow == null) return;
        glow.ScaleX *= LoadData.zoomEff * 1.2f;
        glow.ScaleY *= LoadData.zoomEff * 0.9f;
        if (isZorvek()) mSpriteRender.setPositionObj(glow, 0, -7.5f);
        setOrder(glow, charID >= 0 ? AURA_ORDER : AURA_ORDER - 1);
        skeAnimEff = skeletonOf(glow);
        Skin skin = new("my new skin");
        skin.Add(skeAnimEff.Data.FindSkin(colorHeEff[getHe() - 1]));
        wear(skeAnimEff, skin);
        skeAnimEff.SetAnimation("lv" + (level + 1), true);
    }

    /// <summary>Ten worn items of upgrade 16, 18 or 20; higher ones count for the lower levels too.</summary>
    int getLevelGlow()
    {
        for (int level = 2; level >= 0; level--)
            if (listItemBody?.Count(item => item?.upgrade >= 16 + 2 * level) >= 10) return level;
        return -1;
    }

    /// <summary>Dust at the feet; a mount with stars leaves footprints of its element.</summary>
    public void paintEffWalk()
    {
        if (GameCanvas.lowGraphic) return;
        if (countBuocCHan == -1 || isConcealed)
        {
            imgDust?.setAble(false);
            return;
        }
        bool hasMount = objThuNuoi?.gameobject != null;
        Sprite[] frames = LoadData.sprEffWalk;
        int frame = countBuocCHan;
        float ahead = hasMount ? -8 : 4;
        if (isThuCuoi && hasMount && listItemThuNuoi?[MOUNT]?.sys > 1 && getHe() > 0)
        {
            frames = LoadData.sprBuoChanThuCuoi[getHe() - 1];
            if (indexBuocThuNuoi >= frames.Length) indexBuocThuNuoi = 0;
            frame = indexBuocThuNuoi++;
            ahead = -12;
        }
        if (frame < frames.Length)
            imgDust = mSpriteRender.paintSetPosition(LoadMapgame.objMap, imgDust, dustX + ahead * dir, dustY, frames[frame], GROUND_ORDER,
                "imgDustRender", mSpriteRender.BOTTOM_CENTER, dirDus == 1 ? mSpriteRender.TRANS_NONE : mSpriteRender.TRANS_MIRROR);
    }

    /// <summary>Takes everything off the map but mount and pet.</summary>
    public virtual void close()
    {
        nameAnim = null;
        chatPopup = null;
        xMoveSkill = xMoveSkillTo = lag = Vector2.Zero;
        lastPlace = null;
        clean(ref sprLine);
        clean(ref sprLineBgRect);
        dropAttack();
        closeEff();
        closeEffBoss();
        closeEffTask();
        closeSigns();
        foreach (EffectGame effect in listEff) effect.closePicture();
        clean(ref imgEffBatTu);
        clean(ref imgDead);
        clean(ref imgDust);
        objThuNuoi?.gameobject?.SetParent(null);
        obj?.Destroy();
        obj = null;
        dismissCompanion();
    }
}
