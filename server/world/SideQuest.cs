namespace Kessar.Server.World;

/// It is taken at Npc on Map; Note is the offer. Its last step is a report.
sealed record SideQuest(Text Name, Text Note, int Npc, int Map, Text Thanks, QuestStep[] Steps, long Exp, int Yen);
