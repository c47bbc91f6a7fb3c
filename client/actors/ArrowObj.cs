/*
 * Moves and draws the shots of characters, and tells the owner when one ends. The constructors aim
 * the shot and enter it in the shared list; update carries it towards focus, and paint shows it as
 * pooled pictures or, for the sun, as a loaded effect. A lost target, arrival, a used-up life and
 * leaving the screen all go through endMe, which closes the pictures and calls the owner's
 * shotEnded once.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>A character's shot. It does no damage itself: when it ends, for whatever reason, its owner's attack lands.</summary>
public class ArrowObj
{
    const int LIFE = 100, ORDER = 26, SPIN = 10;

    // Units a second.
    const int ARROW_SPEED = 1000, SPEED = 750;

    // The class to whose effects the sun belongs.
    const int SUN_CLASS = 9;

    const int FASHION_WEAPON = 3, BODY_WEAPON = 1, FASHION_LEVEL = 10;

    public static readonly List<ArrowObj> list = [];

    // Identifies the owner's attack.
    readonly long timeAttack;

    public int life = LIFE, idArr;
    public float ax, ay, axTo, ayTo;
    public Char owner;
    public ArrowpaintObj arrp;
    public mObj focus;
    public sbyte indexArr;
    public bool isEndMe, isRemove;
    public ObjectLoad objEff;
    public mSpriteRender imgRender, imgTemp;

    /// <summary>Ticks flown.</summary>
    public int age => LIFE - life;

    public ArrowObj(Char owner, ArrowpaintObj arrp, mObj focus)
    {
        (this.owner, this.arrp, this.focus, timeAttack) = (owner, arrp, focus, owner.timeSkillPaint);
        if (focus != null) aim();
        list.Add(this);
    }

    public ArrowObj(Char owner, int idArr, mObj focus) : this(owner, null, focus)
    {
        this.idArr = idArr;
        if (idArr != ArrowLooks.SUN) return;
        objEff = GameCanvas.lowGraphic ? ObjectLoad.none : LoadData.loadCharEff(SUN_CLASS);
        objEff.place(owner.x, owner.y, false, owner.getTimeAnimHit());
        objEff.play("Skill100", true);
    }

    void aim() => (axTo, ayTo) = (focus.X(), focus.Y() - focus.H() / 4);

    public void update()
    {
        if (isRemove) return;
        if (focus is null or { isConcealed: true } or Char { cata: mObj.T_CHAR, isFallen: true })
        {
            endMe();
            return;
        }
        // A monster in S_DEADFLY is no longer followed: the shot flies on to the point last aimed
        // at.
        if (focus is not MonsterGame { status: MonsterGame.S_DEADFLY }) aim();

        Vector2 at = new(ax, ay);
        float step = Clock.Delta * (idArr == ArrowLooks.ARROW ? ARROW_SPEED : SPEED);
        bool isThere = Flight.moveToward(ref at, new(axTo, ayTo), step);
        (ax, ay) = ((int)at.X, (int)at.Y);
        life--;
        if (isThere || life <= 0) endMe();
    }

    /// <summary>Shows the shot. Outside the screen it ends at once.</summary>
    public void paint()
    {
        if (GameCanvas.isPaint(ax, ay)) show();
        else endMe();
    }

    internal void show()
    {
        if (isRemove) return;
        if (objEff != null)
        {
            objEff.moveTo(ax, ay);
            return;
        }
        // The map's y grows downward, so its difference is reversed: a target above gives a
        // positive second argument.
        int heading = Util.angle(axTo - ax, ay - ayTo);
        int angle = ArrowLooks.isTurned(idArr) ? heading : 0;
        int spin = ArrowLooks.isSpinning(idArr) ? SPIN * age : 0;
        show(ref imgRender, ArrowLooks.main(this, heading), angle + spin, ORDER, "Arrow111");
        show(ref imgTemp, ArrowLooks.second(this), angle, ORDER + 1, "Arrow222");
    }

    void show(ref mSpriteRender img, int icon, int angle, int order, string name)
    {
        if (icon == ArrowLooks.NONE) return;
        img = mSpriteRender.paintPooled(LoadMapgame.objMap, img, ax, ay, ManagerImgSmall.getSpr(icon).spr, order, name,
            mSpriteRender.CENTER, mSpriteRender.TRANS_NONE);
        img?.setAngle(angle);
    }

    /// <summary>The level of the owner's weapon, in tens.</summary>
    public int getIndexWPTieu()
    {
        // For others levelWP is one above the index, so 0 gives -1 and byWeapon falls back. An own
        // weapon of level 45 gives 4. FASHION_LEVEL is the last index of the longest series and
        // lies outside a series of three.
        if (!owner.me) return owner.levelWP - 1;
        if (owner.listItemFushion?[FASHION_WEAPON] != null) return FASHION_LEVEL;
        return (owner.listItemBody?[BODY_WEAPON]?.template?.level ?? 0) / 10;
    }

    public void endMe()
    {
        // shotEnded can lead back here through the owner's closeArrow, so the flag is set before
        // that call.
        if (isEndMe) return;
        isEndMe = true;
        close();
        // The stored start time tells whether the owner is still in the attack that fired this
        // shot. endSkill zeroes timeSkillPaint before closeArrow, so shots that it cuts off report
        // false.
        owner.shotEnded(this, owner.skillPaint != null && owner.timeSkillPaint == timeAttack);
    }

    /// <summary>
    /// Releases the pictures without telling the owner. It leaves the shot in list, where isRemove
    /// makes update and show skip it.
    /// </summary>
    public void close()
    {
        isRemove = true;
        objEff?.release();
        imgRender?.close();
        imgTemp?.close();
        (objEff, imgRender, imgTemp) = (null, null, null);
    }
}
