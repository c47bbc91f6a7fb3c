namespace Kessar;

/// A row of a ranking.
public class TOPInfoQor
{
    public string name, des, mainName;
    public long coin_lock;
    public int level, type;
}
