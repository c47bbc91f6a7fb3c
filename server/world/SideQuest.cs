namespace Kessar.Server.World;

/// <summary>
/// It is taken at Npc on Map; Note is the offer. Its last step is a report.
/// Clients choose an NPC's part in the main quest first, so whoever gives a side quest has none.
/// </summary>
sealed record SideQuest(Text Name, Text Note, int Npc, int Map, Text Thanks, QuestStep[] Steps, long Exp, int Yen);
