namespace Kessar;

/// <summary>The pictures of the shots of characters, by kind: a main one, and for some the thrower's weapon over it.</summary>
public static class ArrowLooks
{
    public const int ARROW = 1, STAR = 2, NOTE = 21, SUN = 22, NONE = -1;

    const int BY_SECTOR = 11, WEAPONS = 3, FIRST_SERIES = 13, LAST_SERIES = 20;

    // Ticks that each picture of a slow kind stays.
    const int SLOW = 5;

    /// <summary>Series of pictures; the fourth has a star for every tenth weapon level.</summary>
    public static readonly int[][] ID_IMG =
    [
        [2157, 2158, 2159, 2160], [2147, 2148, 2149], [13, 14, 15, 16], [2603, 175, 176, 177, 178, 179, 1329, 1534, 2011, 39, 2693],
        [2450, 2451, 2452], [2331, 2331, 2331], [2331, 2331, 2331], [2330, 2330, 2330], [2329, 2329, 2329], [2328, 2328, 2328],
        [2328, 2328, 2328], [2327, 2327, 2327], [2327, 2327, 2327],
    ];

    /// <summary>Whether the picture is turned to the direction of flight. The other kinds have a picture for each direction.</summary>
    public static bool isTurned(int kind) => kind is >= ARROW and <= NOTE and not BY_SECTOR;

    public static bool isSpinning(int kind) => kind is 8 or 10;

    public static int main(ArrowObj shot, int heading)
    {
        int[] own = shot.arrp?.imgId;
        int ofRecord = own?[Sectors.FRAME[Sectors.findDirIndexFromAngle(heading)]] ?? NONE;
        return shot.idArr switch
        {
            ARROW => 450,
            STAR => shot.owner.classChar?.classId == Char.C_TIEU ? 460 : 447,
            3 => 453,
            4 => 134,
            6 => 2556,
            7 => inTurn(ID_IMG[4], shot.age),
            8 => inTurn(ID_IMG[1], shot.age),
            9 when own != null => inTurn(own, shot.age / SLOW),
            10 => byWeapon(ID_IMG[WEAPONS], shot, ofRecord),
            12 => inTurn(ID_IMG[0], shot.age),
            >= FIRST_SERIES and <= LAST_SERIES => inTurn(seriesOf(shot.idArr), shot.age),
            NOTE => 444,
            _ => ofRecord,
        };
    }

    public static int second(ArrowObj shot) => shot.idArr switch
    {
        6 or 7 or 8 => byWeapon(ID_IMG[WEAPONS], shot, NONE),
        >= FIRST_SERIES and <= LAST_SERIES => byWeapon(seriesOf(shot.idArr), shot, NONE),
        _ => NONE,
    };

    static int[] seriesOf(int kind) => ID_IMG[kind - FIRST_SERIES + 5];

    static int inTurn(int[] series, int step) => series[step % series.Length];

    static int byWeapon(int[] series, ArrowObj shot, int otherwise)
    {
        int level = shot.getIndexWPTieu();
        return level >= 0 && level < series.Length ? series[level] : otherwise;
    }
}
