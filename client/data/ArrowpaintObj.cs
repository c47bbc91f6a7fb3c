namespace Kessar;

/// A projectile and its three pictures.
public class ArrowpaintObj
{
    public int id;
    public int[] imgId = new int[3];
}
