using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>A monster's shot that curves onto its target, faster and faster, and arrives within its life.</summary>
public class MonsterDartObj : Effect02
{
    const int NEAR = 16, LIFE = 60, TURN = 15, TOP_SPEED = 8192;

    // A dart moves on every second tick.
    const int LIFE_A_MOVE = 4;

    // Paints without progress after which a dart hits from where it is.
    const int STUCK = 6;

    /// <summary>Degrees, 0 to the right and 90 down.</summary>
    public int angle;

    /// <summary>The speed in 1024ths of a unit.</summary>
    public int va = 256;
    public float x, y;

    /// <summary>The sector of the direction of flight.</summary>
    public int index;
    public int life;

    /// <summary>The damage on arrival; null if the attack has hurt in another way.</summary>
    public Damage? damage;

    // The target; one of the two is null.
    public mObj c;
    public BuNhin b;
    public bool isBoss;
    public MonsterGameTemplate mobTemplate;
    public EffectCharPaintObj eff;
    public sbyte indexFrame;
    public mSpriteRender imgRender;
    Vector2 wayLeft;
    int count;

    public static void addMonsterDart(float x, float y, bool isBoss, MonsterGameTemplate template, Damage? damage, mObj c, int idEff = -1) =>
        vEffect2.Add(new MonsterDartObj
        {
            x = x, y = y, isBoss = isBoss, mobTemplate = template, damage = damage, c = c,
            eff = ManagerDataGame.getEffect(idEff), angle = isBoss ? 90 : x > c.X() ? 240 : 300,
        });

    public static void addMonsterDart(float x, float y, BuNhin b, int idEff = -1) =>
        vEffect2.Add(new MonsterDartObj { x = x, y = y, b = b, eff = ManagerDataGame.getEffect(idEff), angle = 180 });

    // From the dart to a height above the target's feet.
    (float dx, float dy) wayTo(int height) => c != null ? (c.X() - x, c.Y() - height - y) : (b.x - x, b.y - height - y);

    static bool isNear((float dx, float dy) way) => Math.Abs(way.dx) < NEAR && Math.Abs(way.dy) < NEAR;

    /// <summary>life counts twice a tick: for the flight and for the hit.</summary>
    public override void update()
    {
        var way = wayTo(c?.H() / 2 ?? 10);
        life++;
        if (life <= LIFE && !isNear(way)) fly(way.dx, way.dy);

        way = wayTo(10);
        if (isTargetDying()) (x, y) = (x + way.dx / 2, y + (way.dy + 10) / 2);
        life++;
        if (life <= LIFE && !isNear(way) && c?.isConcealed != true) turnTo(way.dx, way.dy);
        else land();
    }

    void land()
    {
        if (b != null) b.doDamage();
        else damage?.land(c, mobTemplate, isBoss);
        if (c != null && !isBoss) ArrowEff.showHit(c, mobTemplate, 1);
        remove();
    }

    bool isTargetDying() => c is MonsterGame { status: MonsterGame.S_DEADFLY } or Char { isFallen: true };

    void fly(float dx, float dy)
    {
        turnTo(dx, dy);
        if (va < TOP_SPEED) va += 1024;
        if (b == null && GameCanvas.gameTick % 2 != 0) return;
        int movesLeft = (LIFE - life) / LIFE_A_MOVE + 1;
        int speed = Math.Max(va, (int)(new Vector2(dx, dy).Length() * 1024 / movesLeft));
        int across = (int)(dx + Util.xetVX(angle, speed)) >> 10;
        int down = (int)(dy + Util.xetVY(angle, speed)) >> 10;
        (x, y) = (x + across, y + down);
        index = Sectors.findDirIndexFromAngle(Util.angle(across, -down));
    }

    // Turns by some degrees at a time, but not toward a living target just behind the dart.
    void turnTo(float dx, float dy)
    {
        int to = Util.angle(dx, dy), turn = Util.fixangle(to - angle + 180) - 180;
        if (b == null && Math.Abs(turn) >= 90 && dx * dx + dy * dy <= 64 * 64) return;
        angle = Math.Abs(turn) < TURN ? to : Util.fixangle(angle + TURN * Math.Sign(turn));
    }

    public override void fixUpdate()
    {
        if (picture() is { } spr)
            imgRender = mSpriteRender.paintPooled(LoadMapgame.objMap, imgRender, x, y, spr, mSpriteRender.L_EFFECT2 + (isBare ? 1 : 0), "dart",
                mSpriteRender.CENTER, isBare ? Sectors.TRANSFORM[index] : mSpriteRender.TRANS_NONE);
        else imgRender?.setAble(false);

        var (dx, dy) = wayTo(0);
        if (!isBare) imgRender?.setAngle(Util.fixangle(Util.angle(dx, -dy)));
        if (wayLeft != new Vector2(dx, dy)) (wayLeft, count) = (new(dx, dy), 0);
        else if (++count == STUCK) land();
    }

    // Without a picture of its own, a dart shows the first one of its monster, turned by sector.
    bool isBare => !isBoss && eff == null;

    Sprite picture()
    {
        int icon = isBoss ? bossIcon() : 0;
        if (icon == 0 && eff != null)
        {
            if (indexFrame + 1 < eff.arrEfInfo.Length) indexFrame++;
            icon = eff.arrEfInfo.ElementAtOrDefault(indexFrame)?.idImg ?? -1;
        }
        return icon > 0 ? ManagerImgSmall.getSpr(icon).spr : icon < 0 ? null : mobTemplate?.spr?.FirstOrDefault();
    }

    // The fire that some bosses throw; -1 while it flickers out, 0 for other monsters.
    int bossIcon()
    {
        int tick = GameCanvas.gameTick;
        return mobTemplate.templateId switch
        {
            114 => tick % 7 < 4 ? 1299 : 1307,
            115 => (tick % 20 / 4) switch { 0 or 2 => 1379, 1 => 1380, 3 => 1382, _ => -1 },
            116 => tick % 17 is < 16 and var t ? 1399 + t / 4 : -1,
            _ => 0,
        };
    }

    public override void close()
    {
        imgRender?.close();
        imgRender = null;
    }
}
