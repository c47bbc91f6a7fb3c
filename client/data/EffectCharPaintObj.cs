namespace Kessar;

/// <summary>An effect as a row of frames.</summary>
public class EffectCharPaintObj
{
    public int idEf;
    public sbyte iFlip, countUpdate = 1;
    public EffectInfoPaintObj[] arrEfInfo;
}
