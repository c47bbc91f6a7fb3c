namespace Kessar;

/// A kind of badge.
public class HuyHieuTemplate
{
    public sbyte type;
    public string name;
    public short idIcon, idEff;
}
