using Kessar.Engine;

namespace Kessar;

/// <summary>Shared by the account windows and the store: they darken the game, and are covered while they wait for the server.</summary>
public abstract class AccountWindow : PopupQor
{
    const int SPINNER_STEP = 10;

    // How far a frame extends around the space inside it.
    public const int RIM = 3;

    public UIObject objPopup, objXinChoi, rectXoay;
    public bool isLoadding;

    /// <summary>A picture for this screen's density.</summary>
    protected static Sprite sprSdk(string name) => Resources.Sprite(LoadData.getPathSDK() + name);

    /// <summary>An empty frame with w x h of space inside.</summary>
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

    // Escape leaves the form even if the server never answers.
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
