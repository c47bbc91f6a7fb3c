namespace Kessar;

/// <summary>A kind of badge.</summary>
public class HuyHieuTemplate
{
    public sbyte type;
    public string name;
    public short idIcon, idEff;
}
