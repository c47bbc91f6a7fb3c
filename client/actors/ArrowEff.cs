using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// A monster's shot that flies straight at its target.
public class ArrowEff : FrameEff
{
    /// Units a second.
    const int SPEED = 400;

    /// The damage of a shot whose attack has shown its damage in another way.
    public const int HARMLESS = int.MinValue;

    public Vector2 pos;
    public bool isBoss;
    public MonsterGameTemplate mobTemplate;
    public int dame, dameMp;
    public mObj c;
    public sbyte indexFrame;

    public static void addArrowEff(bool isBoss, MonsterGameTemplate template, int dame, int dameMp, mObj c, int idEff, float x, float y, sbyte dir) =>
        vEffect2.Add(new ArrowEff
        {
            isBoss = isBoss, mobTemplate = template, dame = dame, dameMp = dameMp, c = c, eff = ManagerDataGame.getEffect(idEff), pos = new(x, y), dir = dir,
        });

    public override void update()
    {
        bool isThere = Flight.moveToward(ref pos, new(c.X(), c.Y() - c.H() / 2), SPEED * Clock.Delta);
        bool isGone = c.getStatus() == (c.cata == mObj.T_MOB ? MonsterGame.S_INHELL : Char.S_DEAD);
        if (!isThere && !isGone) return;

        hurt(c, mobTemplate, dame, dameMp, isBoss);
        showHit(c, mobTemplate, dir);
        remove();
    }

    /// The server's word about the target's health has come with the attack: here it is only shown.
    internal static void hurt(mObj c, MonsterGameTemplate by, int dame, int dameMp, bool isBoss)
    {
        bool hasLeft = c is Char { isOnMap: false };
        if (dame != HARMLESS && !hasLeft) c.doInjure(dame, dameMp, isBoss, by.templateId, true, true);
    }

    internal static void showHit(mObj c, MonsterGameTemplate by, int dir)
    {
        if (by.idEffHit?[1] > 0) SmallEff.addEffect(by.idEffHit[1] - 1, c.X(), c.Y(), 1, dir);
    }

    public override void fixUpdate()
    {
        paintFrame(indexFrame, pos.X, pos.Y);
        if (indexFrame + 1 < eff?.arrEfInfo.Length) indexFrame++;
    }
}
