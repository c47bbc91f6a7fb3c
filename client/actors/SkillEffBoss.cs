using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>A boss's skill: it flies to a character, or stands for a while and hurts one. The caller supplies its object.</summary>
public class SkillEffBoss(float x, float y, int dir, int time, sbyte skill, int idBoss, int dame, int dameMp, Char c) : Effect02
{
    const int STRIKING_BOSS = 114, THROWING_BOSS = 115;

    // Ticks left when the attack lands.
    const int STRIKE = 70;

    public Vector2 position = new(x, y);
    public int dir = dir, time = time, idBoss = idBoss, dame = dame, dameMP = dameMp;
    public sbyte skill = skill, speed = 8;
    public Char focus = c;
    public DisplayObject obj;
    public bool isMoveTo;

    public override void update()
    {
        if (isMoveTo) fly();
        else countDown();
    }

    void fly()
    {
        Vector2 way = new Vector2(focus.X(), focus.Y() - focus.H() / 2) - position;
        bool isThere = Flight.moveToward(ref position, position + way, speed);
        if (obj != null)
        {
            mSpriteRender.setPositionObj(obj, position.X, position.Y);
            if (idBoss == THROWING_BOSS && skill == 0) obj.Rotation = Util.angle(way.X, -way.Y);
        }
        if (isThere) remove();
    }

    void countDown()
    {
        if (--time == STRIKE && idBoss == STRIKING_BOSS && skill == 0) focus.doInjure(dame, dameMP, true, idBoss, true, false);
        if (time <= 0) remove();
    }

    public override void close() => ObjectLoad.park(obj);
}
