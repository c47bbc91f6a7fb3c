namespace Kessar;

/// An entry of the beginner's guide.
public class TanThuTemplate(sbyte id, string name, string info, short npcID, short mapId, sbyte idTask, sbyte level)
{
    public sbyte id = id;
    public string name = name, info = info;
    public short npcID = npcID, mapId = mapId;
    public sbyte idTask = idTask;

    /// The level that the entry asks for.
    public sbyte level = level;
}
