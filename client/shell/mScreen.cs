namespace Kessar;

/// A full screen.
public partial class mScreen
{
    /// Commands of the soft keys and of the fire key between them.
    public CommandGame left, center, right;

    /// The control on the screen that a touch holds; -1 for none.
    public static int keyTouch = -1;

    public virtual void show()
    {
        GameCanvas.clearKeyPressed();
        GameCanvas.clearKeyHold();
        GameCanvas.currentScr = this;
    }

    public virtual void keyPress(int keyCode) { }

    public virtual void update() { }

    /// Runs the commands of pressed soft keys.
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

    /// Brings what is shown to the state of the game.
    public virtual void fixUpdate() { }
}
