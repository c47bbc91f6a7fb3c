namespace Kessar;

/// <summary>A message or question that must be answered before the menu and the soft keys work again.</summary>
public class DialogGame
{
    public CommandGame left, center, right;

    /// <summary>Null until the dialog is built.</summary>
    public Modal modal;

    /// <summary>Closes the open dialog for the next one.</summary>
    protected static void makeRoom()
    {
        if (GameCanvas.currentDlg == null) return;
        News.keepUnread();
        GameCanvas.currentDlg.close();
    }

    public virtual void keyPress(int keyCode)
    {
        int slot = keyCode switch
        {
            10 or -5 => GameCanvas.FIRE,
            -1 or -38 => GameCanvas.UP,
            -2 or -39 => GameCanvas.DOWN,
            -6 or -21 => GameCanvas.SOFT_LEFT,
            -7 or -22 => GameCanvas.SOFT_RIGHT,
            _ => -1,
        };
        if (slot < 0) return;
        GameCanvas.kPress[slot] = true;
        GameCanvas.hold(keyCode, slot);
    }

    public virtual void performPopup(short idAction, short indexAction) { }

    public virtual void update() { }

    public virtual void show() { }

    public virtual void closeDialog() => Out.printLine("close");

    public virtual void close() => Out.printLine("close");
}
