namespace Kessar;

/// <summary>A side quest, with the map, the NPC and the monster of each step.</summary>
public class TaskPhuTemplate
{
    public string name;
    public short taskId;
    public short[] map, npc, monster;
    public string note;
}
