namespace Kessar.Server.World;

/// One quest of the main line; its position is its number. It is taken at Npc on Map; -1 stands for the player's class master and class town.
/// Entry is its caption in the NPC's menu, Lesson that of its talks when they have one of their own.
sealed record Quest(Text Name, Text Entry, Text Detail, int Level, int Npc, int Map, Text Offer, Text Thanks, QuestStep[] Steps, long Exp, int Yen, ItemStack[] Rewards,
    Text? Lesson = null);

/// Say is what the NPC has to tell then. Kind: "talk" to the NPC, "kill" Count of the monster, "take" Count of the item, "use", "wear", "skill", "point", "upgrade", "friend".
sealed record QuestStep(Text Name, string Kind, int Npc, int Map, int Count = -1, int Monster = -1, int Item = -1, Text? Say = null);

/// The first step is where it is taken.
sealed record SideQuest(Text Name, Text Note, QuestStep[] Steps, long Exp, int Yen);
