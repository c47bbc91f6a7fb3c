namespace Kessar.Server.World;

/// <summary>The player takes it from Npc on Map; Note is the offer. The last step is a report. Clients choose an NPC's part in the main quest first, so this NPC must have none.</summary>
sealed record SideQuest(Text Name, Text Note, int Npc, int Map, Text Thanks, QuestStep[] Steps, long Exp, int Yen);
