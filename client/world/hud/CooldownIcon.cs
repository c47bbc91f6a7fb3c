using Kessar.Engine;

namespace Kessar;

/// <summary>The icon of a skill or an item. It goes dark at each use, and brightens clockwise until the next use is possible.</summary>
class CooldownIcon
{
    // The world shows through, unless there is another picture to cover.
    static readonly Color ready = new(1, 1, 1, 0.85f), dimmed = new(0.5f, 0.5f, 0.5f, 0.6f);

    readonly UIImage dark, bright;

    public CooldownIcon(DisplayObject button, Sprite icon, float size, string name, bool isCovering = false)
    {
        dark = mUILib.CreateImage(button, 0, 0, size, size, icon);
        (dark.Name, dark.Color) = (name, isCovering ? dimmed.WithAlpha(1) : dimmed);
        bright = mUILib.CreateImage(button, 0, 0, size, size, icon);
        (bright.Name, bright.Color, bright.Mode) = ("sweep", isCovering ? Color.White : ready, ImageMode.FillAround);
    }

    /// <summary>The icon was destroyed with its button.</summary>
    public bool isGone => bright == null;

    /// <summary>Times in milliseconds: since the last use, and between two uses.</summary>
    public void show(Sprite icon, long elapsed, int coolDown, bool isShown = true)
    {
        bool isCooling = elapsed < coolDown;
        mUILib.setSprite(dark, icon);
        mUILib.setSprite(bright, icon);
        dark.Active = isShown && isCooling && icon != null;
        bright.Active = isShown && icon != null;
        bright.Fill = isCooling ? (float)elapsed / coolDown : 1;
    }

    public void destroy()
    {
        if (isGone) return;
        dark.Destroy();
        bright.Destroy();
    }
}
