namespace Kessar;

/// <summary>A piece of a frame: its index among the template's sprites, and its offset.</summary>
public class ImgObj
{
    public short ID, dx, dy;
}
