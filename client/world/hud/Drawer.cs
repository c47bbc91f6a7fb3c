using Kessar.Engine;

namespace Kessar;

/// <summary>The left half of the screen as a panel that slides out of sight. The quests and the party have one each.</summary>
class Drawer
{
    const float WAY = 150;

    public readonly UIObject panel;

    float x, xTo;
    bool isOpen, isShown;

    static float home => MapScr.xScreen - GameCanvas.w / 4f;

    public Drawer(MapScr screen, string name, bool isOpen)
    {
        this.isOpen = isOpen;
        x = xTo = isOpen ? home : home - WAY;
        panel = mUILib.CreatePanel(screen.objBg, x, 0, GameCanvas.w / 2f, GameCanvas.h, name);
        show(screen.isShowUI);
    }

    /// <summary>Shows or hides the panel; a shut drawer stays hidden.</summary>
    public void show(bool isA)
    {
        isShown = isA;
        panel.Active = isA && (isOpen || x != xTo);
    }

    public void open(float inset)
    {
        (isOpen, xTo) = (true, home + inset);
        show(isShown);
    }

    public void shut() => (isOpen, xTo) = (false, home - WAY);

    /// <summary>Shuts without sliding, since another drawer takes the place.</summary>
    public void shutAtOnce()
    {
        shut();
        x = xTo;
        place();
    }

    public void slide()
    {
        if (x == xTo) return;
        x = ease(x, xTo);
        place();
    }

    void place()
    {
        mUILib.setPosition(panel, x, 0);
        if (x == xTo) show(isShown);
    }

    /// <summary>One step of the gliding that all displays share.</summary>
    public static float ease(float from, float to)
    {
        from += (to - from) * Math.Clamp(10 * Clock.Delta, 0, 1);
        return Math.Abs(to - from) <= 0.1f ? to : from;
    }
}
