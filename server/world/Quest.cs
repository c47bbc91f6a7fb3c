namespace Kessar.Server.World;

/// <summary>
/// One quest of the main line; its position is its number. It is taken at Npc on Map.
/// Entry is its caption in the NPC's menu, which clients look for.
/// </summary>
sealed record Quest(Text Name, Text Entry, Text Detail, int Npc, int Map, Text Offer, Text Brief, Text Thanks, QuestStep[] Steps)
{
    /// <summary>In place of an NPC or a map: the player's master and his town.</summary>
    public const int OwnSchool = -1;

    /// <summary>Below it the quest is not offered.</summary>
    public int Level { get; init; }
    /// <summary>The book of the class's first skill comes with the quest.</summary>
    public bool GivesBook { get; init; }
    public ItemStack[] Gifts { get; init; } = [];
    public long Exp { get; init; }
    public int Yen { get; init; }
    /// <summary>Of clothes, each player gets those that fit.</summary>
    public ItemStack[] Rewards { get; init; } = [];
}
