namespace Kessar;

/// <summary>A side quest; by step the map, the person and the monster that it is about.</summary>
public class TaskPhuTemplate
{
    public string name;
    public short taskId;
    public short[] map, npc, monster;
    public string note;
}
