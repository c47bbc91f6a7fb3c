using Kessar.Engine;

namespace Kessar;

/// <summary>An icon image that waits for its picture.</summary>
public class IconImageInfo(UIImage img, short id)
{
    public UIImage img = img;
    public short id = id;
}
