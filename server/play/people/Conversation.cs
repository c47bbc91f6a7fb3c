using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>What a player may answer the NPC whom he addressed last.</summary>
sealed class Conversation(NpcTemplate npc)
{
    public sealed record Choice(Text Name, int Icon, Action Do);

    public NpcTemplate Npc { get; } = npc;
    /// <summary>Entries that stand before the NPC's own.</summary>
    public List<Choice> Entries { get; } = [];
    /// <summary>Takes the button pressed in the box that is open.</summary>
    public Action<int>? OnAnswer { get; set; }
}
