using System.Numerics;

namespace Kessar;

/// <summary>Straight movement toward a goal.</summary>
static class Flight
{
    /// <summary>Moves one step toward the goal, never past it. True within a unit of it.</summary>
    public static bool moveToward(ref Vector2 at, Vector2 goal, float step)
    {
        Vector2 way = goal - at;
        float length = way.Length();
        at = length <= step ? goal : at + way * (step / length);
        return length - step < 1;
    }
}
