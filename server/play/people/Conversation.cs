using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>The answers that a player can give to the NPC addressed last.</summary>
sealed class Conversation(NpcTemplate npc)
{
    public sealed record Choice(Text Name, int Icon, Action Do);

    public NpcTemplate Npc { get; } = npc;
    /// <summary>Entries listed before the NPC's own.</summary>
    public List<Choice> Entries { get; } = [];
    /// <summary>Called with the button pressed in the open box.</summary>
    public Action<int>? OnAnswer { get; set; }
}
