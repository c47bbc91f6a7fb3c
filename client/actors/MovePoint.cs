namespace Kessar;

/// <summary>One move of another character, as the server reported it.</summary>
public class MovePoint
{
    public const int STAY = 1, WALK = 2, UP = 3, DOWN = 4, WADE = 10;

    public int dir, status;
    public float xEnd, yEnd;

    /// <summary>The starting speed of a jump or fall; 0, 0 for a walk.</summary>
    public float dx, dy;

    public bool isFlight => dx != 0 || dy != 0;

    public MovePoint(float xEnd, float yEnd, int act, int dir) : this(xEnd, yEnd) => (status, this.dir) = (act, dir);

    public MovePoint(float xEnd, float yEnd) => (this.xEnd, this.yEnd) = (xEnd, yEnd);
}
