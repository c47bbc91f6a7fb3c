namespace Kessar;

/// A sprite piece of a frame: its place among the template's sprites, and its offset.
public class ImgObj
{
    public short ID, dx, dy;
}
