/*
 * Flies a monster's shot to its target and lands the damage there. addArrowEff puts the shot into
 * vEffect2, and update then moves it. Once the flight ends, update deals the damage, shows the hit
 * and removes the shot; fixUpdate paints it.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>A monster's shot that flies straight at its target.</summary>
public class ArrowEff : FrameEff
{
    // Units a second.
    const int SPEED = 400;

    public Vector2 pos;
    public bool isBoss;
    public MonsterGameTemplate mobTemplate;

    /// <summary>The damage on arrival; null if the attack has hurt in another way.</summary>
    public Damage? damage;
    public mObj c;
    public sbyte indexFrame;

    public static void addArrowEff(bool isBoss, MonsterGameTemplate template, Damage? damage, mObj c, int idEff, float x, float y, sbyte dir) =>
        vEffect2.Add(new ArrowEff
        {
            isBoss = isBoss, mobTemplate = template, damage = damage, c = c, eff = ManagerDataGame.getEffect(idEff), pos = new(x, y), dir = dir,
        });

    public override void update()
    {
        bool isThere = Flight.moveToward(ref pos, new(c.X(), c.Y() - c.H() / 2), SPEED * Clock.Delta);
        bool isGone = c.getStatus() == (c.cata == mObj.T_MOB ? MonsterGame.S_INHELL : Char.S_DEAD);
        // The target's death or concealment ends the flight early too, and the damage still lands.
        if (!isThere && !isGone && !c.isConcealed) return;

        damage?.land(c, mobTemplate, isBoss);
        showHit(c, mobTemplate, dir);
        remove();
    }

    internal static void showHit(mObj c, MonsterGameTemplate by, int dir)
    {
        // idEffHit[1] holds the effect's number plus one: 5 shows effect 4, while 0 or a null
        // array shows none.
        if (by.idEffHit?[1] > 0 && !c.isConcealed) SmallEff.addEffect(by.idEffHit[1] - 1, c.X(), c.Y(), 1, dir);
    }

    public override void fixUpdate()
    {
        paintFrame(indexFrame, pos.X, pos.Y);
        if (indexFrame + 1 < eff?.arrEfInfo.Length) indexFrame++;
    }
}
