namespace Kessar;

/// <summary>A kind of shot and its three pictures.</summary>
public class ArrowpaintObj
{
    public int id;
    public int[] imgId = new int[3];
}
