namespace Kessar;

/// <summary>A sprite piece of a frame: its place among the template's sprites, and its offset.</summary>
public class ImgObj
{
    public short ID, dx, dy;
}
