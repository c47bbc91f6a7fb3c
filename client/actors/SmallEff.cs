namespace Kessar;

/// <summary>An effect at a place or on a character, repeated loopCount times.</summary>
public class SmallEff : FrameEff
{
    public const int FOREVER = -1;

    /// <summary>The current frame.</summary>
    public int i0;
    public float x, y;

    /// <summary>The character that it follows.</summary>
    public Char c;
    public short loopCount;

    public SmallEff() { }

    public SmallEff(int idEff) => eff = ManagerDataGame.getEffect(idEff);

    public static void addEffect(int id, float x, float y, int loopCount, int dir = 1) =>
        add(new(id) { x = x, y = y, loopCount = (short)loopCount, dir = dir });

    public static void addEffect(int id, Char c, int loopCount) => add(new(id) { c = c, loopCount = (short)loopCount });

    static void add(SmallEff effect)
    {
        if (effect.eff != null) vEffect2.Add(effect);
    }

    public override void update()
    {
        if (eff == null) return;
        int tick = GameCanvas.gameTick;
        bool isOver = false;
        if (eff.countUpdate != 0 && tick % eff.countUpdate == 0) isOver = !showNext();
        bool isLeftBehind = tick % 11 == 0 && c is { isOnMap: false };
        if (isOver || isLeftBehind) remove();
    }

    // False when the last frame of the last round is over.
    bool showNext()
    {
        if (++i0 < eff.arrEfInfo.Length) return true;
        i0 = 0;
        return loopCount == FOREVER || loopCount-- >= 2;
    }

    public override void fixUpdate()
    {
        if (c != null) (x, y) = (c.painted.X, c.painted.Y);
        if (c?.isConcealed == true) setAble(false);
        else paintFrame(i0, x, y);
    }
}
