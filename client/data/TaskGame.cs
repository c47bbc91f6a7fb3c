namespace Kessar;

/// <summary>A quest that the player has accepted.</summary>
public class TaskGame(short taskId, int index, string name, string detail, string[] subNames, short[] counts, short count)
{
    const int LINE_WIDTH = 180;

    /// <summary>The step; the number that each step requires, -1 for none; and how many are done in this step.</summary>
    public int index = index;
    public short[] counts = counts;
    public short taskId = taskId;

    /// <summary>Name and description, split into lines.</summary>
    public string[] names = MyFontLib.splitFontArrayTahoma(name, LINE_WIDTH), details = MyFontLib.splitFontArrayTahoma(detail, LINE_WIDTH);
    public string[] subNames = subNames;
    public short count = count;
}
