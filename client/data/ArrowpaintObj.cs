namespace Kessar;

public partial class ArrowpaintObj
{
    public int id;
    public int[] imgId = new int[3];
}
