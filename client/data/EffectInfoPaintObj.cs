namespace Kessar;

/// <summary>One frame of an effect: an icon, -1 for none, and its offset.</summary>
public class EffectInfoPaintObj
{
    public short idImg, dx, dy;
}
