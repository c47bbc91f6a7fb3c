using Kessar.Engine;

namespace Kessar;

/// <summary>One quest as a button of two lines: what to do and where, one of them with the count.</summary>
public class QuestRow
{
    public const int WIDTH = 150, HEIGHT = 26;

    const int PLAIN = 0, TICKED = 2;

    const float LEFT = -72, RIGHT = 72, TICK_WIDTH = 8, COUNT_GAP = 15;

    public readonly UIImage image;
    public readonly HudText first, second;

    readonly HudText count;

    readonly Func<bool> isLeading;
    bool isTicked;

    float right => isTicked ? RIGHT - TICK_WIDTH : RIGHT;

    public QuestRow(DisplayObject parent, string name, Func<bool> isLeading, Action onClick)
    {
        image = mUILib.createButtonSlided(parent, 0, 0, WIDTH, HEIGHT, LoadData.sprPopupTask[PLAIN], new Call(onClick)).image;
        image.Name = name;
        first = HudText.create(image, mUILib.tahoma_7_yellow);
        first.text.Color = mUILib.COLOR[mUILib.tahoma_7b_yellow];
        second = HudText.create(image, mUILib.tahoma_7_yellow);
        second.text.Color = Color.White;
        count = HudText.create(image, mUILib.tahoma_7_green);
        this.isLeading = isLeading;
        tick();
    }

    /// <summary>The count follows the first line; a goal of -1 has none.</summary>
    public void showStep(string what, string where, int done = 0, int goal = -1)
    {
        setCount(done, goal);
        first.set(what, right - LEFT - count.width);
        second.set(where, right - LEFT);
        float y = string.IsNullOrEmpty(where) ? -1 : -6;
        first.setLeft(LEFT, y);
        second.setLeft(LEFT, 5);
        count.setLeft(Math.Min(LEFT + first.width + COUNT_GAP, right - count.width), y);
    }

    /// <summary>The count follows the second line.</summary>
    public void showHunt(string what, string prey, int done = 0, int goal = -1)
    {
        setCount(done, goal);
        first.set(what, right - LEFT);
        second.set(prey, right - LEFT - count.width);
        first.setLeft(LEFT, -6);
        second.setLeft(LEFT, 5);
        count.setLeft(LEFT + second.width, 5);
    }

    void setCount(int done, int goal)
    {
        if (count.isStale(null, done, goal)) count.set(goal == -1 ? "" : $" ({done}/{goal})");
    }

    /// <summary>Shows a tick at the right end of the row while it guides the hero.</summary>
    public void tick()
    {
        if (isTicked == isLeading()) return;
        isTicked = !isTicked;
        image.Sprite = LoadData.sprPopupTask[isTicked ? TICKED : PLAIN];
    }

    public void close() => image.Destroy();
}
