using Kessar.Engine;

namespace Kessar;

/// An icon image that waits for its picture.
public class IconImageInfo(UIImage img, short id)
{
    public UIImage img = img;
    public short id = id;
}
