namespace Kessar.Server.World;

/// <summary>
/// A leap from one row to another, as a client makes it that follows a route: its strength depends on the two link points alone, it always jumps twice,
/// and it does not steer. Only a leap that succeeds becomes a link.
/// </summary>
sealed class PathLeap(PathTerrain terrain, Cell from, Cell to)
{
    const int Tile = Tiles.Size, HalfBody = 11, FullPush = 8, SecondPush = 9;
    const float RisingPull = 0.65f, FallingPull = 0.25f, FastestFall = 10;

    // The second jump comes when the first has slowed to this; a fall lands, or dips into water, only when faster than these.
    const float SecondAt = 4, LandsFrom = 2, DipsFrom = 4;

    // Speeds on foot, mounted, and mounted with the best skill for speed; and where in its cell the leap may begin.
    static readonly float[] Speeds = [Stats.UsualSpeed / 10f, Stats.UsualSpeed / 10f + 0.5f, Stats.UsualSpeed / 10f + 0.9f];
    static readonly int[] Offsets = [0, Tile / 2, Tile - 1];

    readonly int side = Math.Sign(to.Column - from.Column), across = Math.Abs(to.Column - from.Column), rise = from.Row - to.Row;
    float x, y, vx;

    /// <summary>Whether the leap ends in an accepted cell or in its target exit, however it begins.</summary>
    public bool AlwaysEnds(Func<Cell, bool> isGood) =>
        Speeds.All(speed => Offsets.All(offset => Ends(isGood, speed, offset, side) && Ends(isGood, speed, offset, -side)));

    (float Pace, float Push) Strength(float speed, int facing) => (across, rise, facing) switch
    {
        (2, 1 or 2, 1) => (2, 5),
        (3, -2, 1) => (2.5f, 4),
        (3, 1, _) => (facing == 1 ? 3 : 2.5f, 6),
        (3, -1, -1) => (3, 4),
        (2, 2, -1) => (2.5f, 6),
        (1, 3, _) => (1.5f, 6),
        (1, 2, _) => (2, 4),
        (_, >= 3, _) => (across > 3 ? speed + 0.5f : 3, FullPush),
        _ => (Math.Min(across > 2 ? across : across * 0.75f + 1, speed + 0.5f), rise <= -2 || across == 1 ? 4 : FullPush),
    };

    bool Ends(Func<Cell, bool> isGood, float speed, int offset, int facing)
    {
        (x, y) = (from.Column * Tile + offset, (from.Row + 1) * Tile);
        (float pace, float push) = Strength(speed, facing);
        bool isSecond = false;
        for (float vy = -push; vy <= -1 && y > 0; vy += RisingPull)
        {
            if (!isSecond && vy > -SecondAt) (isSecond, vy) = (true, -SecondPush);
            vx = pace * facing;
            facing = side;
            if (Move(vy) is { } exit) return exit == terrain.ExitAt(to);
        }

        float top = y;
        for (float vy = 1; y < terrain.Height * Tile;)
        {
            if (Move(vy) is { } exit) return exit == terrain.ExitAt(to);
            vy = Math.Min(vy + FallingPull, FastestFall);
            int floor = (int)(y + 3) / Tile;
            if (vy > LandsFrom && top <= floor * Tile && terrain.Has(TileFacts.Top, x, y + 3)) return isGood(new((int)x / Tile, floor - 1));
            if (vy > DipsFrom && terrain.Has(TileFacts.Water, x, y)) return false;
        }
        return false;
    }

    // One tick. Returns the exit that is reached.
    MapExit? Move(float vy)
    {
        (x, y) = (x + vx, Math.Max(y + vy, 0));
        float ahead = x + side * HalfBody;
        if (terrain.Has(side == 1 ? TileFacts.StopsRight : TileFacts.StopsLeft, ahead, y - 1))
        {
            int wall = (int)ahead / Tile * Tile;
            (x, vx) = (side == 1 ? wall - HalfBody : wall + Tile + HalfBody, 0);
        }
        return terrain.ExitAt(x, y);
    }
}
