using Kessar.Server.World;

namespace Kessar.Server;

/// What eating, drinking or opening something does.
static class Consumables
{
    const int PillMinutes = 10;

    /// Pills and the states that they give.
    static readonly Dictionary<int, int> pills = new() { [275] = 24, [276] = 25, [277] = 26, [278] = 29 };

    /// Returns false for what cannot be used like this.
    public static bool Use(Player player, ItemTemplate item, int count)
    {
        switch (item.Type)
        {
            case ItemTypes.Health: player.Heal(item.Strength * count); break;
            case ItemTypes.Mana: player.Refresh(item.Strength * count); break;
            case ItemTypes.Food: player.Eat(item); break;
            case ItemTypes.Purse: player.EarnYen(item.Strength * count); break;
            case ItemTypes.OfUse when pills.TryGetValue(item.Id, out int effect): player.AddEffect(effect, PillMinutes * 60_000, 10); break;
            default: return false;
        }
        return true;
    }
}
