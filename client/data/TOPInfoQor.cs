/*
 * Plain mutable record: its strings stay null and its numbers 0 until assigned.
 */
namespace Kessar;

public partial class TOPInfoQor
{
    public string name, des, mainName;
    public long coin_lock;
    public int level, type;
}
