/*
 * Moves a monster around xFirst and yFirst, the middle of its area. updateStatus calls rest in
 * S_STAND_WAIT and walk in S_WALK, and the two hand over to each other through status; walk picks
 * the motion by the template's type. A turn changes only dir or dirV, so the following steps bring
 * the monster back.
 */
namespace Kessar;

// How a monster moves while nobody attacks it.
public partial class MonsterGame
{
    void rest()
    {
        switch (getTemplate().type)
        {
            case < T_FLY:
                p1++;
                bool isRested = GameCanvas.getTime() - timeCurrent >= timewait;
                // Both the time since timeCurrent and the ticks must suffice: id 7 needs p1 to
                // reach 18.
                if (isRested && p1 > id % 10 + 10) status = S_WALK;
                if (isTick(4)) advance(MonsterGameTemplate.F_STAND);
                break;
            case T_FLY or T_FLY_DAU:
                advance(MonsterGameTemplate.F_MOVE);
                if (++p1 > id % 3) status = S_WALK;
                break;
        }
    }

    void walk()
    {
        if (damageThenDie) fallDead(8 * (damageBy?.dir ?? 0));
        if (!canMove) return;
        MonsterGameTemplate template = getTemplate();
        switch (template.type)
        {
            case T_DUNG:
                if (templateId == 176) status = S_DISSAPPEAR;
                break;
            case T_DI or T_JUMP or T_LET:
                stroll(template);
                break;
            case T_FLY:
                fly(template);
                break;
            case T_FLY_DAU:
                flyLow(template);
                break;
        }
    }

    void stroll(MonsterGameTemplate template)
    {
        if (template.speed == 1 && !isTick(2)) return;
        // The switch binds tighter than the product. Speed 2 steps 2 and 1 in turn; at speed 3, id
        // 4 steps 3 and id 5 steps 4.
        x += dir * template.speed switch
        {
            <= 1 and var slow => Math.Max(slow, (sbyte)0),
            > 2 and var fast => fast + id % 2,
            var even => isTick(2) ? even : even - 1,
        };
        if (Util.random(0, template.rangeMove) == template.rangeMove / 3) (status, timeCurrent) = (S_STAND_WAIT, GameCanvas.getTime());
        bool hasTurned = turn(template.rangeMove);
        if (hasTurned && templateId == 168) (status, p1) = (S_DISSAPPEAR, 0);
    }

    void fly(MonsterGameTemplate template)
    {
        int step = id % 2 + (template.speed < 2 ? template.speed : template.speed / 2);
        x += step * dir;
        if (GameCanvas.gameTick % 10 > 2 && !isLantern)
        {
            indexlongden = -1;
            y += step * dirV;
        }
        bool hasTurned = turn(template.rangeMove);
        if (hasTurned && templateId is (175 or 179)) (status, p1) = (S_DISSAPPEAR, 0);
        turnUpOrDown();
    }

    /// <summary>Flies low, and sits down where it touches the ground.</summary>
    void flyLow(MonsterGameTemplate template)
    {
        int step = template.speed + id % 2, tick = GameCanvas.gameTick;
        x += step * dir;
        if (tick % 10 > 2) y += dirV * (step + (tick + id) % 2);
        if (turn(template.rangeMove)) (status, p1) = (templateId is 175 or 179 ? S_DISSAPPEAR : S_STAND_WAIT, 0);
        turnUpOrDown();
        if (LoadMapgame.tileTypeAt(x, y, LoadMapgame.T_TOP) == 0) return;
        // Comes after turnUpOrDown, so the ground wins over the height range. Outside ticks 6 to 9
        // of ten the monster flies up again without perching.
        dirV = -1;
        if (tick % 10 >= 6) (y, status, p1) = (LoadMapgame.tileYofPixel(y), S_STAND_FLY, 0);
    }

    /// <summary>Turns round at the ends of the monster's area; true if it did.</summary>
    bool turn(int range)
    {
        // With xFirst 100 and range 30, x = 131 turns it left, 130 does not.
        if (Math.Abs(x - xFirst) <= range) return false;
        dir = (sbyte)(x > xFirst ? -1 : 1);
        return true;
    }

    void turnUpOrDown()
    {
        // y grows downwards. With yFirst 200 it turns up past 224, and down above 180 to 171,
        // depending on the tick.
        if (y > yFirst + 24) dirV = -1;
        else if (y < yFirst - GameCanvas.gameTick % 10 - 20) dirV = 1;
    }
}
