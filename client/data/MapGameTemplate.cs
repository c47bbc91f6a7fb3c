namespace Kessar;

/// A map as the search for a way through the world sees it.
public class MapGameTemplate(short id)
{
    public short ID = id;

    /// The exits.
    public List<WaypointMap> wPoint = [];
}
