namespace Kessar;

/// What a monster throws.
public partial class MonsterAttackObj
{
    public void update() { }

    public void fixUpdate() { }
}
