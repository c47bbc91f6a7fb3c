using Kessar.Engine;

namespace Kessar;

/// <summary>What the account windows and the store share: they darken the game, and while the server is asked they are covered themselves.</summary>
public abstract class AccountWindow : PopupQor
{
    const int SPINNER_STEP = 10;

    // How far a frame's rim stands out around the room that it gives.
    public const int RIM = 3;

    public UIObject objPopup, objXinChoi, rectXoay;
    public bool isLoadding;

    /// <summary>A picture for this screen's density.</summary>
    protected static Sprite sprSdk(string name) => Resources.Sprite(LoadData.getPathSDK() + name);

    /// <summary>An empty frame that gives w x h of room.</summary>
    public static UIImage createFrame(DisplayObject parent, float y, int w, int h) =>
        mUILib.CreateImageSliced(parent, 0, y, w + 2 * RIM, h + 2 * RIM, sprSdk("BG"));

    /// <summary>The button on the frame's corner; Escape presses it too.</summary>
    protected void createClose(UIObject frame, int w, int h, int idAction)
    {
        ImageClickButton leave = mUILib.createButton(frame, w / 2, -h / 2, Resources.Sprite("sdk/BtCLose"), this, idAction, 0);
        Modal.uncovered(frame).setKeys(null, (UIObject)leave.Object);
    }

    protected void createBG()
    {
        GameCanvas.interruptLoading();
        objBg = Modal.cover(GameCanvas.objPopup, "SDKPopup").root;
    }

    protected void createXinCho()
    {
        objXinChoi?.Destroy();
        objXinChoi = Modal.cover(objBg, "wait").root;
        Sprite spinner = Resources.Sprite("sdk/icnWaiting");
        float x = (GameCanvas.w - mUILib.getWidth(spinner)) / 2 - 7, y = (GameCanvas.h - mUILib.getHeight(spinner)) / 2 - 7;
        rectXoay = mUILib.CreateImage(objXinChoi, x, y, spinner);
        objXinChoi.Active = isLoadding = false;
    }

    public void setLoadding(bool isLoad)
    {
        if (isLoadding == isLoad || objXinChoi == null) return;
        objXinChoi.Active = isLoadding = isLoad;
        if (isLoad) keepWayOut();
    }

    // Escape leaves the form even when the server never answers.
    void keepWayOut()
    {
        DisplayObject form = objBg.Children.LastOrDefault(child => child.Active && child != objXinChoi);
        Modal window = form == null ? null : form.Get<Modal>();
        objXinChoi.Get<Modal>().setKeys(null, window == null ? null : window.keys.back);
    }

    public override void update()
    {
        if (isLoadding && rectXoay != null) rectXoay.Rotation -= SPINNER_STEP;
    }

    public override void close()
    {
        objBg?.Destroy();
        objBg = null;
        isLoadding = false;
        base.close();
    }
}
