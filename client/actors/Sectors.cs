namespace Kessar;

/// <summary>Sixteen directions of flight, counter-clockwise from the right. Three pictures, turned and mirrored, serve for all.</summary>
public static class Sectors
{
    const int COUNT = 16;

    /// <summary>The borders in degrees; the last sector is the first again.</summary>
    public static readonly int[] ARROWINDEX = [0, 15, 37, 52, 75, 105, 127, 142, 165, 195, 217, 232, 255, 285, 307, 322, 338, 370];

    public static readonly sbyte[] FRAME = [0, 1, 2, 1, 0, 1, 2, 1, 0, 1, 2, 1, 0, 1, 2, 1];
    public static readonly int[] TRANSFORM = [0, 0, 0, 7, 6, 6, 6, 2, 2, 3, 3, 4, 5, 5, 5, 1];

    public static int findDirIndexFromAngle(int angle)
    {
        for (int i = 0; i < COUNT; i++)
            if (angle >= ARROWINDEX[i] && angle <= ARROWINDEX[i + 1]) return i;
        return 0;
    }
}
