namespace Kessar;

/// <summary>A row of a ranking.</summary>
public class TOPInfoQor
{
    public string name, des, mainName;
    public long coin_lock;
    public int level, type;
}
