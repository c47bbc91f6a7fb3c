using static Kessar.QuestTables;

namespace Kessar;

// Where the player's quests point to.
public partial class MapScr
{
    /// <summary>In place of a map or an NPC: that of the hero's class; any, since the class is still to be chosen; none.</summary>
    public const sbyte OWN_SCHOOL = -1, ANY_SCHOOL = -2, NO_QUEST = -3;

    const int CLASS_QUEST = 9;

    /// <summary>The index in a quest's tables, whose first entry is where the quest is taken.</summary>
    static int entryOf(TaskGame quest) => quest == null ? 0 : quest.index + 1;

    public static bool isChoosingClass => Char.itMe().classMainID == 0 && Char.itMe().ctaskId == CLASS_QUEST;

    static bool hasMainQuest => (uint)Char.itMe().ctaskId < ManagerDataGame.tasks?.Length;

    /// <summary>The targets of the side quest's current step.</summary>
    public static (int map, int npc, int monster)? sideStep
    {
        get
        {
            if (ManagerDataGame.getTaskPhu(Char.taskFinishPhu) is not { } quest) return null;
            int entry = entryOf(Char.taskPhu);
            return (entryIn(quest.map, entry, -1), entryIn(quest.npc, entry, -1), entryIn(quest.monster, entry, -1));
        }
    }

    static int entryIn(short[] row, int entry, int otherwise) => (uint)entry < row?.Length ? row[entry] : otherwise;

    public short getTaskMapId()
    {
        if (!hasMainQuest) return NO_QUEST;
        Char me = Char.itMe();
        int map = entryIn(ManagerDataGame.mapTasks?.ElementAtOrDefault(me.ctaskId), entryOf(me.taskMaint), NO_QUEST);
        if (map != OWN_SCHOOL) return (short)map;
        return isChoosingClass ? ANY_SCHOOL : schoolOf(me.classMainID).town;
    }

    public sbyte getTaskNpcId()
    {
        if (!hasMainQuest) return NO_QUEST;
        Char me = Char.itMe();
        foreach ((int step, int map, sbyte master) in challenges)
            if (me.questStep == (DUELS_QUEST, step + 1) && LoadMapgame.mapID == map) return master;

        sbyte[] row = ManagerDataGame.tasks[me.ctaskId];
        int entry = entryOf(me.taskMaint);
        if ((uint)entry >= row.Length) return -1;
        if (row[entry] != OWN_SCHOOL) return row[entry];
        return isChoosingClass ? ANY_SCHOOL : schoolOf(me.classMainID).master;
    }

    /// <summary>The NPC of the main quest's row; without the key that the quest needs, the NPC who hands out another.</summary>
    public int getMainRowNpcId()
    {
        Char me = Char.itMe();
        bool asksForKey = me.questStep == (23, 1) && LoadMapgame.mapID == MAP_OF_KEY && me.getItemHanhTrang(KEY) == null;
        return asksForKey ? NpcGame.TRUONG_LANG_OSHIN : getTaskNpcId();
    }

    public bool isTaskChallenge()
    {
        foreach ((int step, int map, _) in challenges)
            if (Char.itMe().questStep == (DUELS_QUEST, step) && LoadMapgame.mapID == map) return true;
        return false;
    }

    public static int getNpcTaskPhuID() => sideStep?.npc ?? -1;

    public static NpcGame getNpc(int id)
    {
        foreach (NpcGame npc in listNpc)
            if (npc.template?.npcTemplateId == id) return npc;
        return null;
    }

    /// <summary>The one nearest to the hero; of equals, the first.</summary>
    static T nearestOf<T>(IEnumerable<T> things) where T : mObj => things.MinBy(thing => (int)Char.itMe().distanceTo(thing));

    static IEnumerable<MonsterGame> living(int template) => listMob.Where(m => m.templateId == template && m.status != MonsterGame.S_INHELL);

    public ItemInMapObj getTaskItem(int id) => nearestOf(listItemMap.Where(item => item.template.id == id));

    public MonsterGame getTaskMob(TaskOrderGame taskOrder)
    {
        if (taskOrder?.killId >= 0) return nearestOf(living(taskOrder.killId));
        return prey.TryGetValue(Char.itMe().questStep, out Prey wanted) ? nearestPrey(wanted) : null;
    }

    static MonsterGame nearestPrey(Prey wanted) => nearestOf(living(wanted.template).Where(m => m.levelBoss == (wanted.levelBoss ?? m.levelBoss)));

    public MonsterGame getBossInMap(int templateId) => living(templateId).FirstOrDefault(m => m.isBossRank);

    public static MonsterGame getTaskPhuMonster() => Char.taskPhu != null && sideStep is { } side ? nearestOf(living(side.monster)) : null;

    /// <summary>The place that the quest panel names for the current step.</summary>
    public string getTextTask_2()
    {
        int map = getTaskMapId();
        (int, int) at = Char.itMe().questStep;
        if (map < 1) return at == (24, 1) ? mText.suDungTamDiaDo : "";
        if (map == LoadMapgame.mapID && at == (23, 1)) return mText.suDungChiaKhoa;
        return LoadMapgame.nameOfMap(map);
    }
}
