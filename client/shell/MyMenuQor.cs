namespace Kessar;

public partial class MyMenuQor
{
    public bool isShow;

    public virtual void show()
    {
        isShow = true;
        GameCanvas.menu = this;
    }

    public virtual void updateM() { }

    public virtual void closeM() => GameCanvas.menu = null;
}
