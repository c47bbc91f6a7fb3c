namespace Kessar;

/// <summary>A quest that the player is on.</summary>
public class TaskGame(short taskId, int index, string name, string detail, string[] subNames, short[] counts, short count)
{
    const int LINE_WIDTH = 180;

    /// <summary>The step, how much each step asks for (-1 for no count), and how much of this step's is done.</summary>
    public int index = index;
    public short[] counts = counts;
    public short taskId = taskId;

    /// <summary>Name and description in lines.</summary>
    public string[] names = MyFontLib.splitFontArrayTahoma(name, LINE_WIDTH), details = MyFontLib.splitFontArrayTahoma(detail, LINE_WIDTH);
    public string[] subNames = subNames;
    public short count = count;
}
