using System.Numerics;

namespace Kessar;

/// <summary>The straight way of whatever is thrown.</summary>
static class Flight
{
    /// <summary>One step that does not pass the goal. True within a unit of it.</summary>
    public static bool moveToward(ref Vector2 at, Vector2 goal, float step)
    {
        Vector2 way = goal - at;
        float length = way.Length();
        at = length <= step ? goal : at + way * (step / length);
        return length - step < 1;
    }
}
