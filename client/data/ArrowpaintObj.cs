namespace Kessar;

/// <summary>A projectile and its three pictures.</summary>
public class ArrowpaintObj
{
    public int id;
    public int[] imgId = new int[3];
}
