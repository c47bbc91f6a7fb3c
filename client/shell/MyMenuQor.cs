using Kessar.Engine;

namespace Kessar;

/// <summary>A list of commands above the screen; one is open at a time.</summary>
public class MyMenuQor
{
    public bool isShow;
    public UIObject objBg;

    public virtual void show()
    {
        if (GameCanvas.menu != this) GameCanvas.closeMenu();
        isShow = true;
        GameCanvas.menu = this;
        // A dialog blocks the menu, so it must stay above it.
        Modal dialog = GameCanvas.currentDlg?.modal;
        if (dialog != null) dialog.show();
    }

    public virtual void updateM() { }

    public virtual void closeM()
    {
        if (GameCanvas.menu == this) GameCanvas.menu = null;
    }
}
