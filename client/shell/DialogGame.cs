namespace Kessar;

/// A message or question that must be answered before the menu and the soft keys work again.
public partial class DialogGame
{
    public CommandGame left, center, right;

    public virtual void keyPress(int keyCode)
    {
        int slot = keyCode switch
        {
            10 or -5 => 5,
            -1 or -38 => 2,
            -2 or -39 => 8,
            -6 or -21 => 12,
            -7 or -22 => 13,
            _ => -1,
        };
        if (slot >= 0) GameCanvas.kHold[slot] = GameCanvas.kPress[slot] = true;
    }

    public virtual void performPopup(short idAction, short indexAction) { }

    public virtual void update() { }

    public virtual void show() { }

    public virtual void closeDialog() => Out.printLine("close");

    public virtual void close() => Out.printLine("close");
}
