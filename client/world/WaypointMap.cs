namespace Kessar;

/// <summary>An exit: a hero who stands in it goes to another map.</summary>
public class WaypointMap(short minX, short minY, short maxX, short maxY, short idMapFrom, short idMapTo)
{
    public short minX = minX, minY = minY, maxX = maxX, maxY = maxY, idMapFrom = idMapFrom, idMapTo = idMapTo;
    public bool isSet;

    public WaypointMap(short minX, short minY, short maxX, short maxY) : this(minX, minY, maxX, maxY, 0, 0) { }
}
