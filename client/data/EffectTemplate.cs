namespace Kessar;

public partial class EffectTemplate
{
    public sbyte id, type;
    public string name;
    public short iconId;
}
