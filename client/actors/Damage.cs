namespace Kessar;

/// <summary>
/// What a monster's attack takes from its target, by a blow or by a shot. When the server has told the player's health with it, the hit only shows it.
/// </summary>
public readonly record struct Damage(int hp, int mp, bool isTold)
{
    /// <summary>Nothing happens to one who has left the map since.</summary>
    public void land(mObj target, MonsterGameTemplate by, bool isBoss)
    {
        bool hasLeft = target is Char { isOnMap: false };
        if (!hasLeft) target.doInjure(hp, mp, isBoss, by.templateId, true, isTold);
    }
}
