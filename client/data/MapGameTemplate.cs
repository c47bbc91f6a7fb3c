namespace Kessar;

/// <summary>A map in the search for a route through the world.</summary>
public class MapGameTemplate(short id)
{
    public short ID = id;

    /// <summary>The exits.</summary>
    public List<WaypointMap> wPoint = [];
}
