namespace Kessar;

/// Where the player's quests point to.
public partial class MapScr
{
    public short getTaskMapId() => default;

    public sbyte getTaskNpcId() => -1;

    public bool isTaskChallenge() => default;

    public static int getNpcTaskPhuID() => -1;

    public static NpcGame getNpc(int id) => listNpc.Find(npc => npc.template?.npcTemplateId == id);

    public ItemInMapObj getTaskItem(int id) => default;

    public MonsterGame getTaskMob(TaskOrderGame taskOrder) => default;

    public MonsterGame getBossInMap(int templateId) => default;

    public static MonsterGame getTaskPhuMonster() => default;

    public string getTextTask_2() => "";
}
