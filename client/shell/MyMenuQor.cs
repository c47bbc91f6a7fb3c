namespace Kessar;

/// <summary>A list of commands above the screen; one is open at a time.</summary>
public class MyMenuQor
{
    public bool isShow;

    /// <summary>A message has brought it.</summary>
    public bool isTold { get; private set; }

    public virtual void show()
    {
        if (GameCanvas.menu != this) GameCanvas.closeMenu();
        (isShow, isTold) = (true, GlobalMessage.isTelling);
        GameCanvas.menu = this;
        // A dialog freezes the menu, so it must be the one that can be answered.
        Modal dialog = GameCanvas.currentDlg?.modal;
        if (dialog != null) dialog.show();
    }

    public virtual void updateM() { }

    public virtual void closeM()
    {
        if (GameCanvas.menu == this) GameCanvas.menu = null;
    }
}
