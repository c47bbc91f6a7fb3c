namespace Kessar;

/// A list of commands above the screen; one is open at a time.
public class MyMenuQor
{
    public bool isShow;

    /// Works its buttons by keys.
    public KeyCursor keys;

    public virtual void show()
    {
        isShow = true;
        GameCanvas.menu = this;
    }

    public virtual void updateM() { }

    public virtual void closeM()
    {
        if (GameCanvas.menu == this) GameCanvas.menu = null;
    }
}
