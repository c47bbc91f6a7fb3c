namespace Kessar;

public partial class EffectInfoPaintObj
{
    public short idImg, dx, dy;
}
