namespace Kessar;

/// <summary>The damage of a monster's attack or shot. If the server has already sent the hero's health with it, the hit only shows it.</summary>
public readonly record struct Damage(int hp, int mp, bool isTold)
{
    /// <summary>Applies the damage, unless the target has left the map.</summary>
    public void land(mObj target, MonsterGameTemplate by, bool isBoss)
    {
        bool hasLeft = target is Char { isOnMap: false };
        if (!hasLeft) target.doInjure(hp, mp, isBoss, by.templateId, true, isTold);
    }
}
