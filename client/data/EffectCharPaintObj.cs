namespace Kessar;

public partial class EffectCharPaintObj
{
    public int idEf;
    public sbyte iFlip, countUpdate = 1;
    public EffectInfoPaintObj[] arrEfInfo;
}
