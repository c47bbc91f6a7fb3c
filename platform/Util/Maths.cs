/*
 * Provides game maths on ints and floats: table-based trigonometry, approximate roots, distances
 * and random picks. init derives cosa and tana from sina and must run before cos, tan, atan, angle
 * or xetVX; sin and xetVY read only sina. The lookups fold an angle into the first quarter turn
 * and restore the sign, while angle works back from a slope through atan to the quadrant.
 */
namespace Kessar;

// Whole-degree trigonometry scaled by 1024: 0 points along +x, 90 along +y.
public static partial class Util
{
    public static readonly short[] sina = [.. Enumerable.Range(0, 91).Select(i => (short)Math.Round(1024 * Math.Sin(i * Math.PI / 180)))];
    public static short[] cosa;
    public static int[] tana;

    public static Random r = new();

    /// <summary>Builds the tables that cos, tan and atan need.</summary>
    public static void init()
    {
        cosa = new short[91];
        tana = new int[91];
        for (int i = 0; i <= 90; i++) cosa[i] = sina[90 - i];
        for (int i = 0; i < 90; i++) tana[i] = sina[i] * 1024 / cosa[i];
        // cosa[90] is 0, so this entry is set by hand; as the largest int it ends every int search
        // in atan.
        tana[90] = int.MaxValue;
    }

    /// <summary>
    /// Corrects by one turn only, so the table lookups accept angles from -360 to 720.
    /// </summary>
    public static int fixangle(int angle) => angle >= 360 ? angle - 360 : angle < 0 ? angle + 360 : angle;

    public static int sin(int a) => fixangle(a) switch
    {
        < 90 and var b => sina[b],
        < 180 and var b => sina[180 - b],
        < 270 and var b => -sina[b - 180],
        var b => -sina[360 - b],
    };

    public static int cos(int a) => fixangle(a) switch
    {
        < 90 and var b => cosa[b],
        < 180 and var b => -cosa[180 - b],
        < 270 and var b => -cosa[b - 180],
        var b => cosa[360 - b],
    };

    public static int tan(int a) => fixangle(a) switch
    {
        < 90 and var b => tana[b],
        < 180 and var b => -tana[180 - b],
        < 270 and var b => tana[b - 180],
        var b => -tana[360 - b],
    };

    public static int atan(int a)
    {
        // Rounds up to the first degree whose tangent reaches a: 1024 gives 45, 1025 gives 46, a
        // negative a gives 0.
        for (int i = 0; i <= 90; i++)
            if (tana[i] >= a) return i;
        return 0;
    }

    public static int atan(float a)
    {
        for (int i = 0; i <= 90; i++)
            if (tana[i] >= a) return i;
        return 0;
    }

    /// <summary>The direction of a vector, 0 to 360.</summary>
    public static int angle(int dx, int dy)
    {
        if (dx == 0) return dy > 0 ? 90 : 270;
        // The slope loses its sign and the quadrant restores it: (-10, 10) gives 1024, then 45,
        // then 135. A slight slope such as (2000, -1) gives 360, not 0.
        return inQuadrant(atan(Math.Abs(dy * 1024 / dx)), dx > 0, dy >= 0);
    }

    public static int angle(float dx, float dy)
    {
        if (dx == 0) return dy > 0 ? 90 : 270;
        return inQuadrant(atan(Math.Abs((int)dy * 1024 / dx)), dx > 0, dy >= 0);
    }

    static int inQuadrant(int b, bool right, bool down) => (right, down) switch
    {
        (true, true) => b,
        (false, true) => 180 - b,
        (false, false) => 180 + b,
        (true, false) => 360 - b,
    };

    /// <summary>The parts of a speed d at an angle, rounded down.</summary>
    public static int xetVX(int goc, int d) => d * cos(fixangle(goc)) >> 10;
    public static int xetVY(int goc, int d) => d * sin(fixangle(goc)) >> 10;

    /// <summary>Within about 1 of the root. Paths and reaches are tuned to exactly these values.</summary>
    public static int sqrt(int a)
    {
        // Zero would start at b = 0 and divide by zero below.
        if (a <= 0) return 0;
        int b = (a + 1) / 2, d;
        do
        {
            // Newton's step in whole numbers: a = 100 runs through 50, 26, 14, 10, 10.
            int next = a / (2 * b) + b / 2;
            d = Math.Abs(b - next);
            b = next;
        } while (d > 1);
        return b;
    }

    public static float sqrt(float a)
    {
        if (a <= 0) return 0;
        float b = (a + 1) * 0.5f, d;
        do
        {
            float next = b * 0.5f + a / (b + b);
            d = Math.Abs(b - next);
            b = next;
        } while (d > 1);
        // Stopping at a step of 1 or less leaves small inputs coarse: 0.01 gives about 0.26.
        return b;
    }

    /// <summary>
    /// The sum of the squares has to fit in an int.
    /// </summary>
    public static int distance(int x1, int y1, int x2, int y2) => sqrt((x1 - x2) * (x1 - x2) + (y1 - y2) * (y1 - y2));
    public static float distance(float x1, float y1, float x2, float y2) => sqrt((x1 - x2) * (x1 - x2) + (y1 - y2) * (y1 - y2));

    public static int abs(int i) => i < 0 ? -i : i;
    public static float abs(float i) => i > 0 ? i : -i;

    /// <summary>From a up to, but not, b.</summary>
    public static int random(int a, int b) => a == b ? a : a + r.Next(b - a);
    public static int rnd(int a) => r.Next(a);
    /// <summary>
    /// Picks one of the two values, not a number between them.
    /// </summary>
    public static int rnd(int a, int b) => r.Next(2) == 1 ? b : a;
}
