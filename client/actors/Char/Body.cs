using System.Numerics;
using Kessar.Engine;

namespace Kessar;

// The display objects of a character's body. They are built when it is first painted, and again after its looks changed.
public partial class Char
{
    const int BODY_ORDER = 21, AURA_ORDER = 22;
    const float HERO_SIZE = 0.375f, COMPANION_SIZE = 0.7f;

    protected static Skeleton skeletonOf(DisplayObject o) => (o as ISkeletonObject)?.Skeleton;

    /// <summary>Builds missing parts of the body and advances its animation. Called first in every paint.</summary>
    public void fixupdateChar()
    {
        // An animation that the body lacks has no duration, and would never complete.
        if (trackEntry is { IsComplete: true } or { Duration: 0 }) endAnim();
        awaken();
        if (isAttackByAnim) startAttackAnim();
        createRoot();
        if (isAura && !isZorvek()) createAura();
        else if (!isAura) closeAura();
        if (objSpine == null) createBody();
    }

    void createRoot()
    {
        // Characters that join the map later are drawn behind the hero.
        if (obj == null) obj = new DisplayObject(LoadMapgame.objMap, "Char: " + charID) { Snaps = me, IsForemost = me };
    }

    /// <summary>Drawing order: of two characters in one place, the one with the higher rank is in front.</summary>
    public long rank => figure == null ? 0 : figure.Rank;

    /// <summary>The rank of the character or the mount if drawn at a place of the screen, even behind another character; 0 if neither is.</summary>
    public long rankAt(int x, int y)
    {
        Vector2 pixel = new Vector2(x + 0.5f, y + 0.5f) * GameMidlet.zoomLevel;
        if (figure != null && figure.Covers(pixel)) return rank;
        WorldRenderer mount = isMountShown ? objThuNuoi.gameobject as WorldRenderer : null;
        return mount != null && mount.Covers(pixel) ? mount.Rank : 0;
    }

    // The body, or the grave.
    WorldRenderer figure
    {
        get
        {
            if (!isFallen) return objSpine as WorldRenderer;
            return imgDead == null ? null : imgDead.obj;
        }
    }

    void startAttackAnim()
    {
        isAttackByAnim = false;
        // Another player's next attack may arrive before the dance has ended here.
        if (isDangThiChien()) return;
        nameAnim = null;
        if (skillPaint == null) return;
        if (!isZorvek() && myskill?.template.classId is not (9 or 10) && getNameEffHit() is { } effect)
            EffectCharHitObj.addEffFollow(effect, dir, this);
        setAnim(getNameSKill(), false, true);
    }

    void createAura()
    {
        if (objAura == null)
        {
            objAura = createPart(LoadData.objCharAura);
            (skeAnimAura, nameAnimAura, strAnimAura) = (skeletonOf(objAura), null, null);
        }
        if (objEyeAura != null) return;
        objEyeAura = createPart(LoadData.objCharEye);
        skeAnimEye = skeletonOf(objEyeAura);
        skeAnimEye?.SetAnimation("eye" + getNameAura(), true);
    }

    DisplayObject createPart(Template template)
    {
        DisplayObject part = template?.Create(obj);
        if (part == null) return null;
        part.ScaleX *= LoadData.zoomEff;
        part.ScaleY *= LoadData.zoomEff;
        setOrder(part, AURA_ORDER);
        return part;
    }

    void closeAura()
    {
        objAura?.Destroy();
        objEyeAura?.Destroy();
        (objAura, objEyeAura) = (null, null);
    }

    static void setOrder(DisplayObject o, int order)
    {
        if (o is WorldRenderer r) r.Order = order;
    }

    void createBody()
    {
        bool isHero = isZorvek();
        (nameStand, nameMove, nameJump, nameFall, nameInjure) = isHero
            ? ("Idle", "Run", "Jump_Falling", "Jump_Down", "Walk")
            : ("stand", "move", "jump", "fall", "injure");
        objSpine = (isHero ? LoadData.objCharZorvek[classId - 9] : LoadData.objChar)?.Create(obj);
        if (objSpine == null) return;

        objSpine.Name = "objSpine: " + name;
        float size = LoadData.zoomEff * (isHero ? HERO_SIZE : 1) * (isQuyenTruc ? COMPANION_SIZE : 1);
        objSpine.ScaleX *= size;
        objSpine.ScaleY *= size;
        if (me) render = objSpine as WorldRenderer;
        skeAnim = skeletonOf(objSpine);
        (isAttackAnim, isDangAttack, nameAnim, trackEntry) = (false, false, null, null);
        objSpine.Active = isEbableChar;
        setOrder(objSpine, charID >= 0 ? BODY_ORDER : BODY_ORDER - 1);
        face();
        addEffToChar();
        dress();
        playMotion();
    }

    void dress()
    {
        Skin skin = new("my new skin");
        addSkinChar(skeAnim.Data, skin);
        wear(skeAnim, skin);
    }

    /// <summary>Changes the skin at once.</summary>
    public static void wear(Skeleton skeleton, Skin skin)
    {
        skeleton.Skin = skin;
        skeleton.ResetSlots();
        skeleton.Advance(0);
    }

    /// <summary>Bodies and mounts are drawn facing right, bodies of classes 9 and 10 facing left.</summary>
    void face()
    {
        bool facesRight = dir == 1;
        if (objSpine != null) objSpine.Mirrored = facesRight == isZorvek();
        if (objThuNuoi?.gameobject != null) objThuNuoi.gameobject.Mirrored = !facesRight;
    }

    /// <summary>Counts the changes of the character's looks, for the windows that show them too.</summary>
    public int look { get; private set; }

    public void refreshSpine()
    {
        look++;
        objSpine?.Destroy();
        objSpine = null;
    }

    public void RefreshSkeletonAttachments()
    {
        skeAnim.ResetSlots();
        skeAnim.Advance(0);
    }
}
