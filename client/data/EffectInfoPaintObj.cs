namespace Kessar;

/// One frame of an effect: an icon, -1 for none, and its offset.
public class EffectInfoPaintObj
{
    public short idImg, dx, dy;
}
