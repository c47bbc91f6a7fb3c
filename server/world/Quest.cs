namespace Kessar.Server.World;

/// <summary>A quest of the main line; its position is its number. The player takes it from Npc on Map. Entry is its caption in the NPC's menu, by which clients find it.</summary>
sealed record Quest(Text Name, Text Entry, Text Detail, int Npc, int Map, Text Offer, Text Brief, Text Thanks, QuestStep[] Steps)
{
    /// <summary>Stands for the NPC or map of the character's class: its master and home town.</summary>
    public const int OwnSchool = -1;

    /// <summary>The lowest level at which the quest is offered.</summary>
    public int Level { get; init; }
    /// <summary>Whether the quest gives the book of the class's first skill.</summary>
    public bool GivesBook { get; init; }
    public ItemStack[] Gifts { get; init; } = [];
    public long Exp { get; init; }
    public int Yen { get; init; }
    /// <summary>Clothes are given only if they fit the character.</summary>
    public ItemStack[] Rewards { get; init; } = [];
}
