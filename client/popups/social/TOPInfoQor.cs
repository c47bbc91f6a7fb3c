namespace Kessar;

/// <summary>A row of a ranking.</summary>
public record TOPInfoQor
{
    public string name, des, mainName;
    public long coin_lock;
    public int level, type;
}
