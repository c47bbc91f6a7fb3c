using System.Numerics;
using Kessar.Engine;

namespace Kessar;

// The pictures of a monster, its titles, and the health bar over the target.
public partial class MonsterGame
{
    const int BODY_ORDER = -20, PET_ORDER = 20;

    public mTextMesh textLevelBoss, textTheThan;

    /// <summary>The body: one picture a piece of the frame.</summary>
    public mSpriteRender[] imgRender;
    public FrameBossMonster frameObj;

    /// <summary>The pictures of monsters that fall without an animation of their own.</summary>
    public mSpriteRender imgDeadFly, img457;

    /// <summary>How high the current frame reaches.</summary>
    public short yHP;

    Vector2 lastStep;

    /// <summary>The phase in which a floating lantern bobs.</summary>
    public sbyte indexlongden = -1;

    /// <summary>The health bar of the target; pillars have a marker in its place.</summary>
    public static mSpriteRender sprLine, sprLineBgRect, img988;
    public static Vector2 sizeHP;

    public static readonly Color[] colorHe = Array.ConvertAll([0xFF0000, 0x0080FF, 0x37C300, 0x7300B6], MyFontLib.getColor);

    bool isLantern => templateId is >= 205 and <= 208;

    public bool isPaint()
    {
        if (status == S_INHELL || getTemplate() is not { isLoad: true, spr.Length: > 0 } template || Char.itMe().isBiThoiMien) return false;
        bool isDormant = status == S_NOTACTIVE && templateId is (175 or 179 or LURKER);
        if (!isAnimated && (isDormant || frameIndex >= template.spr.Length)) return false;
        return isInView();
    }

    bool isInView()
    {
        // Without its pictures the size is unknown: the largest is assumed.
        bool isMeasured = getTemplate() is { spr.Length: > 0 };
        (int w, int h) = isMeasured ? (W(), H()) : (sbyte.MaxValue, sbyte.MaxValue);
        (float left, float top) = (LoadMapgame.cm.X, LoadMapgame.cm.Y);
        return x >= left - w && x <= left + GameCanvas.w + w && y >= top - h && y <= top + GameCanvas.h + h;
    }

    public void setShow(bool isShow)
    {
        if (obj != null && obj.Active != isShow) obj.Active = isShow;
    }

    /// <summary>Shows a frame and starts what belongs to it: effects, and a shot at the monster's target.</summary>
    public void setFrameObj(FrameBossMonster frame)
    {
        frameObj = frame;
        for (int i = 0; i < frame.IDEff?.Length; i++) SmallEff.addEffect(frame.IDEff[i] - 1, x + dir * frame.dxEff[i], y + frame.dyEff[i], 1, dir);
        if (frame.IDArrow <= 0) return;

        mObj target = monsterToAttack != null ? monsterToAttack : typeAtt == ON_CHAR ? cFocus : null;
        if (target == null) return;
        Damage? damage = handOverDamage();
        int fromX = x + frame.dxArrow * dir, fromY = y + frame.dyArrow;
        if (monsterToAttack != null || getTemplate().isBossNew())
            ArrowEff.addArrowEff(isBoss, getTemplate(), damage, target, frame.IDArrow - 1, fromX, fromY, dir);
        else MonsterDartObj.addMonsterDart(fromX, fromY, isBoss, getTemplate(), damage, target, frame.IDArrow - 1);
    }

    public void fixUpdate()
    {
        if (isAlive && isInView()) getTemplate()?.miss();
        bool isSeen = isPaint();
        setShow(isSeen);
        if (!isSeen)
        {
            lag = default;
            return;
        }

        if (obj == null) obj = new DisplayObject(LoadMapgame.objMap, "Mob " + templateId);
        // The pictures may have arrived since the last tick. A monster that lies in wait shows none.
        if (isTargetable) frameObj ??= getTemplate().FRAME?[MonsterGameTemplate.F_STAND].FirstOrDefault();
        if (isLantern) indexlongden = (sbyte)((indexlongden + 1) % Char.locate.Length);
        Vector2 at = glide(new(x, indexlongden >= 0 ? y + Char.locate[indexlongden] : y));
        lag = at - new Vector2(x, y);
        mSpriteRender.setPositionObj(obj, at.X, at.Y);
        if (status == S_DEADFLY && templateId is (98 or 99)) paintDying();
        else if (frameObj != null) paintBody();

        bool isFocused = Char.itMe().shownTarget == this && status != S_DEADFLY;
        if (isFocused) paintFocus(at);
        int lift = isFocused ? 10 : 0, title = yHP - (isFocused ? 14 : 8);
        if (paintTitle(ref textTheThan, isTheThan ? mText.theThan : null, mTextMesh.FONT_NAME_YELLOW, "textTheThan", ref title)) lift = yHP - title;
        string rank = levelBoss > 0 ? mText.BOSS.ElementAtOrDefault(levelBoss) : null;
        int font = isBossRank ? mTextMesh.FONT_NAME_BLUE : mTextMesh.FONT_NAME_YELLOW;
        if (paintTitle(ref textLevelBoss, rank, font, "textLevelBoss", ref title)) lift = yHP - title;
        paintStatus(lift, at);
    }

    /// <summary>Smooths the steps, which are whole units and often come on every second tick only: paints halfway between two.</summary>
    Vector2 glide(Vector2 to)
    {
        Vector2 from = Vector2.DistanceSquared(lastStep, to) < LoadMapgame.size * LoadMapgame.size ? lastStep : to;
        lastStep = to;
        return (from + to) / 2;
    }

    void paintBody()
    {
        MonsterGameTemplate template = getTemplate();
        ImgObj[] pieces = frameObj.listImg;
        if (imgRender?.Length != template.MAX_IMG_FRAME) imgRender = new mSpriteRender[template.MAX_IMG_FRAME];
        yHP = -5;
        for (int i = 0; i < imgRender.Length; i++)
        {
            if (i >= pieces.Length || template.spr.ElementAtOrDefault(pieces[i].ID) is not { } picture)
            {
                imgRender[i]?.setAble(false);
                continue;
            }
            yHP = Math.Min(yHP, pieces[i].dy);
            float left = dir == -1 ? -mUILib.getWidth(picture) - pieces[i].dx : pieces[i].dx;
            int order = id == PET ? PET_ORDER + i + 5 * INDEX_LAYER_PET : BODY_ORDER + i;
            imgRender[i] = mSpriteRender.paintSetPosition(obj, imgRender[i], left, pieces[i].dy, picture, order, "MonsterGame imgRender",
                mSpriteRender.TOP_LEFT, turned);
            // Only the whole monster glides: pictures of other sizes have their middles elsewhere.
            imgRender[i].obj.PutAt(imgRender[i].obj.Position);
        }
    }

    int turned => dir < 1 ? mSpriteRender.TRANS_MIRROR : mSpriteRender.TRANS_NONE;

    /// <summary>Paints one picture, over which three others burn in turn.</summary>
    void paintDying()
    {
        foreach (mSpriteRender piece in imgRender ?? []) piece?.setAble(false);
        imgDeadFly = mSpriteRender.paintSetPosition(obj, imgDeadFly, 0, 0, getTemplate().getSpr(0), BODY_ORDER, "imgDeadFly",
            mSpriteRender.BOTTOM_CENTER, turned);
        int step = GameCanvas.gameTick % 8 / 2;
        if (step == 3) img457?.setAble(false);
        else img457 = paintSign(img457, 457 + step, 0, BODY_ORDER, "img457", mSpriteRender.BOTTOM_CENTER);
    }

    void paintFocus(Vector2 at)
    {
        if (isPillar)
        {
            img988 = mSpriteRender.paintSetPosition(LoadMapgame.objMap, img988, at.X, at.Y + yHP - H(), 988, BODY_ORDER, "Monster focus Mob",
                mSpriteRender.BOTTOM_CENTER, -1);
            return;
        }
        int most = Math.Max(hp, maxHp), percent = most <= 0 ? 0 : (int)(hp * 100L / most);
        paintHealth(ref sprLineBgRect, ref sprLine, ref sizeHP, percent, at.X, at.Y + yHP - 5);
    }

    /// <summary>Paints a title, and makes room for the next one above it. False without a title.</summary>
    bool paintTitle(ref mTextMesh label, string title, int font, string name, ref int middle)
    {
        if (title == null)
        {
            clean(ref label);
            return false;
        }
        if (label == null || label.type != font)
        {
            clean(ref label);
            label = new(obj, title, font, name);
        }
        label.setText(title);
        label.setPositionCenter(0, middle);
        middle -= (int)label.height();
        return true;
    }

    /// <summary>Hides the health bar and the marker, first in every paint of the map.</summary>
    public static void setDontShowFocus()
    {
        sprLine?.setAble(false);
        sprLineBgRect?.setAble(false);
        img988?.setAble(false);
    }

    public static void closeStatic()
    {
        clean(ref sprLine);
        clean(ref sprLineBgRect);
        clean(ref img988);
    }

    /// <summary>Removes everything that is drawn. Back in view, the monster is painted anew.</summary>
    public void close()
    {
        closeFlyText();
        chatPopup = null;
        clean(ref textLevelBoss);
        clean(ref textTheThan);
        clean(ref imgDeadFly);
        clean(ref img457);
        clean(ref imgDisable);
        imgRender = null;
        resetStatus();
        setThieuDotTavrix(false);
        obj?.Destroy();
        obj = null;
    }
}
