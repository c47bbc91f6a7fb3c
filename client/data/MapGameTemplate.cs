namespace Kessar;

/// <summary>A map as the search for a way through the world sees it.</summary>
public class MapGameTemplate(short id)
{
    public short ID = id;

    /// <summary>The exits.</summary>
    public List<WaypointMap> wPoint = [];
}
