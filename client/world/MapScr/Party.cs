using Kessar.Engine;

namespace Kessar;

/// The party's members on the left, the map's name and zone on the right.
public partial class MapScr
{
    public void fixUpdateListParty() { }

    public void updateZone() { }

    public void setOutParty() { }

    public void createAvatarParty(DisplayObject objBgAva, float x, float y, int index, int hair, int gender, bool isSkin) { }
}
