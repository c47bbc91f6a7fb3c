namespace Kessar;

/// <summary>A full screen.</summary>
public class mScreen : IActionPopup
{
    /// <summary>Commands of the soft keys, and of the attack key (<c>center</c>).</summary>
    public CommandGame left, center, right;

    /// <summary>The control on the screen that a touch holds; -1 for none.</summary>
    public static int keyTouch = -1;

    public virtual void show()
    {
        GameCanvas.clearKeyPressed();
        GameCanvas.clearKeyHold();
        GameCanvas.currentScr = this;
    }

    public virtual void keyPress(int keyCode) { }

    /// <summary>Called when the mouse button or the first finger is pressed, before any control receives it.</summary>
    public virtual void pointerPress() { }

    public virtual void update() { }

    /// <summary>Runs the commands of pressed soft keys.</summary>
    public virtual void updateKey()
    {
        updateKey(GameCanvas.FIRE, center);
        updateKey(GameCanvas.SOFT_LEFT, left);
        updateKey(GameCanvas.SOFT_RIGHT, right);
    }

    static void updateKey(int slot, CommandGame command)
    {
        if (!GameCanvas.isKeyPressed(slot)) return;
        keyTouch = -1;
        GameCanvas.isTouchRelease[0] = false;
        // The soft keys belong to the chat line while it is open.
        if (slot == GameCanvas.FIRE || !ChatTextFieldQor.gI().isShow) command?.performAction();
        MySound.playClick();
    }

    public virtual void performPopup(short idAction, int indexAction) { }

    void IActionPopup.performPopup(short idAction, short indexAction) => performPopup(idAction, (int)indexAction);

    /// <summary>Updates the display objects to the state of the game.</summary>
    public virtual void fixUpdate() { }
}
