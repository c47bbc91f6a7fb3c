using System.Numerics;
using Kessar.Engine;

namespace Kessar;

// Updates a character's display objects, once a paint.
public partial class Char
{
    const int SIGN_ORDER = 26, GROUND_ORDER = 20;

    /// <summary>The shield has four pictures; this is the first.</summary>
    const short ICON_GRAVE = 1040, ICON_SHIELD = 1922, ICON_ICE = 2559;

    /// <summary>How far shield and ice reach below the feet.</summary>
    const float SHIELD_BELOW = 6.5f, ICE_BELOW = 5;

    /// <summary>How many times larger shield and ice are around a rider and the mount.</summary>
    const float COVER_OF_RIDER = 1.35f;

    /// <summary>Longer than a step or a fall, shorter than a journey: a change of place that is shown as a quick move.</summary>
    const float SHORTEST_LEAP = 20, LONGEST_LEAP = 200;

    /// <summary>The part of a quick move that each paint leaves to the next ones.</summary>
    const float LEAP_LEFT = 0.85f;

    /// <summary>The character's place at the last paint; null before the first one on a map.</summary>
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

    /// <summary>Places the body, even out of view: a hypnotised hero still sees the bodies of others.</summary>
    protected void placeRoot()
    {
        createRoot();
        face();
        if (me) lag.X = insideMap(x) - x;
        else easeLeap();
        mSpriteRender.setPositionObj(obj, painted.X, painted.Y);
    }

    /// <summary>Shows leaps between two reports as quick moves.</summary>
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

    /// <summary>Draws a picture around the character and the mount.</summary>
    void paintCover(ref mSpriteRender cover, int icon, int order, string name, float below)
    {
        cover = mSpriteRender.paint(obj, cover, ManagerImgSmall.getSpr(icon).spr, order, name);
        if (cover == null) return;
        cover.setAble(true);
        cover.enlarge(isThuCuoi ? COVER_OF_RIDER : 1);
        cover.setPositionBottomCenter(0, below);
    }

    /// <summary>Hides the character. Only a grave stays visible.</summary>
    void conceal()
    {
        closeSigns();
        clean(ref imgEffBatTu);
        dropOutOfView();
        fixUpdateCharNotSkill();
    }

    /// <summary>Ends the attack and the effects of a character that is out of view.</summary>
    protected void dropOutOfView()
    {
        dropAttack();
        closeEff();
        closeEffBoss();
        closeEffTask();
        effHuyHieu?.setAble(false);
        petMe?.close();
    }

    /// <summary>Paints a character that uses no skill: dead, hidden or visible.</summary>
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

    /// <summary>Adds the glow of highly upgraded equipment.</summary>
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

    /// <summary>The level of the glow: 0 to 2 for ten worn items of upgrade 16, 18 or 20 and above; -1 for none.</summary>
    int getLevelGlow()
    {
        for (int level = 2; level >= 0; level--)
            if (listItemBody?.Count(item => item?.upgrade >= 16 + 2 * level) >= 10) return level;
        return -1;
    }

    /// <summary>Paints dust at the feet, or the footprints of a mount with stars, by element.</summary>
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
        imgDust?.obj.PutAt(imgDust.obj.Position);
    }

    /// <summary>Removes everything from the map except mount and pet.</summary>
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
