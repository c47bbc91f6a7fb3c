namespace Kessar;

/// <summary>An entry of the beginner's guide.</summary>
public class TanThuTemplate(sbyte id, string name, string info, short npcID, short mapId, sbyte idTask, sbyte level)
{
    public sbyte id = id;
    public string name = name, info = info;
    public short npcID = npcID, mapId = mapId;
    public sbyte idTask = idTask;

    /// <summary>The level that the entry requires.</summary>
    public sbyte level = level;
}
