namespace Kessar;

/// A kind of timed effect; its type decides what it does.
public class EffectTemplate
{
    public sbyte id, type;
    public string name;
    public short iconId;
}
