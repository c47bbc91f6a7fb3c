/*
 * Animates souls in one of two modes, which the constructor picks and dir records: null for a
 * single soul that rises and then chases c, an array for five that sway upward together. update()
 * moves them one step and, at the end, closes the pictures and takes the object off
 * MapScr.listMobSoul. fixUpdate() only draws them where update() left them.
 */
namespace Kessar;

/// <summary>Souls of the dead: one that flies to a character, or five that sway upward.</summary>
public class MonsterOanHonObj
{
    const int RISING = 1, FOLLOWING = 2, FOLLOW_TIME = 100, STAY_TIME = 6, NEAR = 10, SWAY = 20, ORDER = 35;

    public int x, y, ydest, timeFollow = FOLLOW_TIME, status = RISING;
    public Char c;
    public int[] x0, y0, dir;
    public mSpriteRender[] imgRender;

    public MonsterOanHonObj(int x, int y, Char c)
    {
        (this.x, this.y, this.c) = (x, y, c);
        ydest = y - 20 - Util.rnd(40);
        imgRender = new mSpriteRender[1];
    }

    public MonsterOanHonObj(int cx, int cy)
    {
        (x, y, dir) = (cx, cy, [1, -1, 1, -1, 1]);
        x0 = Array.ConvertAll(dir, _ => Util.random(cx - SWAY, cx + SWAY));
        y0 = Array.ConvertAll(dir, _ => cy - 10);
        imgRender = new mSpriteRender[dir.Length];
    }

    public void update()
    {
        bool isOver;
        if (dir != null) isOver = sway();
        else isOver = status == RISING ? rise() : follow();
        if (!isOver) return;
        close();
        MapScr.listMobSoul.Remove(this);
    }

    // These three return true when the soul is gone.

    bool rise()
    {
        if (ydest < y)
        {
            y -= 2;
            x += 1 - GameCanvas.gameTick % 3;
        }
        else status = FOLLOWING;
        // A soul made without a target ends at its first step, before follow() would read c.
        return c == null;
    }

    // After FOLLOW_TIME steps it appears on its target.
    bool follow()
    {
        int dx = (int)c.x - x, dy = (int)c.y - y;
        if (--timeFollow < 0)
        {
            (x, y) = ((int)c.x, (int)c.y - c.h / 2);
            return timeFollow <= -STAY_TIME;
        }
        // Far off on both axes it covers a tenth of the way, otherwise a quarter: dx 200 and dy
        // 100 move it by 20 and 10. The division drops fractions, so it can stall up to 3 short,
        // which NEAR allows for.
        int part = Math.Abs(dx) < 50 || Math.Abs(dy) < 50 ? 4 : 10;
        x += dx / part;
        y += dy / part;
        return Math.Abs(c.x - x) < NEAR && Math.Abs(c.y - y) < NEAR;
    }

    bool sway()
    {
        bool isOut = false;
        for (int i = 0; i < dir.Length; i++)
        {
            y0[i] -= GameCanvas.gameTick % 5;
            x0[i] += dir[i];
            if (Math.Abs(x0[i] - x) >= SWAY) dir[i] = Math.Sign(x - x0[i]);
            // All start at one height and rise alike, so they leave the top together.
            isOut |= y0[i] < 0;
        }
        return isOut;
    }

    public void fixUpdate()
    {
        short icon = GameCanvas.gameTick % 5 < 3 ? (short)1434 : (short)1433;
        for (int i = 0; i < imgRender.Length; i++)
            imgRender[i] = mSpriteRender.paintSetPosition(LoadMapgame.objMap, imgRender[i], x0?[i] ?? x, y0?[i] ?? y, icon, ORDER + i, "MobSoul",
                mSpriteRender.CENTER, -1);
    }

    public void close()
    {
        foreach (mSpriteRender soul in imgRender) soul?.close();
    }
}
