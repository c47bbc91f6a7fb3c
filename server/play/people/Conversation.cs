using Kessar.Server.World;

namespace Kessar.Server;

/// What a player may answer the NPC whom he addressed last.
sealed class Conversation(NpcTemplate npc)
{
    public sealed record Choice(Text Name, int Icon, Action Do);

    public NpcTemplate Npc { get; } = npc;
    /// They stand before the NPC's own entries.
    public List<Choice> Entries { get; } = [];
    /// Takes the button pressed in the box that is open.
    public Action<int>? OnAnswer { get; set; }
}
