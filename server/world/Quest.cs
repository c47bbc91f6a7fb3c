namespace Kessar.Server.World;

/// One quest of the main line; its position is its number. It is taken at Npc on Map.
/// Entry is its caption in the NPC's menu, which clients look for.
sealed record Quest(Text Name, Text Entry, Text Detail, int Npc, int Map, Text Offer, Text Brief, Text Thanks, QuestStep[] Steps)
{
    /// In place of an NPC or a map: the player's master and his town.
    public const int OwnSchool = -1;

    /// Below it the quest is not offered.
    public int Level { get; init; }
    /// The book of the class's first skill comes with the quest.
    public bool GivesBook { get; init; }
    public ItemStack[] Gifts { get; init; } = [];
    public long Exp { get; init; }
    public int Yen { get; init; }
    /// Of clothes, each player gets those that fit.
    public ItemStack[] Rewards { get; init; } = [];
}
