namespace Kessar;

/// <summary>A daily, boss or event quest, with its row on the screen.</summary>
public class TaskOrderGame(int taskId, int count, int maxCount, string name, string description, int killId, int mapId, string nameMonster)
{
    public const sbyte TASK_DAY = 0, TASK_BOSS = 1, TASK_GIOITHIEU = 2,
        TASK_SUKIEN1 = 3, TASK_SUKIEN2 = 4, TASK_SUKIEN3 = 5, TASK_SUKIEN4 = 6;

    public int taskId = (sbyte)taskId, count = count, maxCount = maxCount;
    public string name = name, nameMonster = nameMonster, description = description;

    /// <summary>The monster to defeat.</summary>
    public int killId = killId;
    public int mapId = mapId;
    public QuestRow row;

    public Engine.UIImage imgUI => row?.image;

    public bool isDone => maxCount > 0 && count == maxCount;

    public void clear()
    {
        row?.close();
        row = null;
    }
}
