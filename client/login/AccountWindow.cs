using Kessar.Engine;

namespace Kessar;

/// What the account windows and the store share: they darken the game, and while the server is asked they are covered themselves.
public abstract class AccountWindow : PopupQor
{
    const int SPINNER_STEP = 10;

    /// How far a frame's rim stands out around the room that it gives.
    const int RIM = 3;

    protected static readonly Color shade = Color.Black.WithAlpha(0.5f);

    public UIObject objPopup, objXinChoi, rectXoay;
    public bool isLoadding;

    /// A picture drawn for this screen's density.
    protected static Sprite sprSdk(string name) => Resources.Sprite(LoadData.getPathSDK() + name);

    /// An empty frame that gives w x h of room.
    public static UIImage createFrame(DisplayObject parent, float y, int w, int h) =>
        mUILib.CreateImageSliced(parent, 0, y, w + 2 * RIM, h + 2 * RIM, sprSdk("BG"));

    /// The button on the frame's corner; Escape presses it too.
    protected void createClose(UIObject frame, int w, int h, int idAction)
    {
        ImageClickButton leave = mUILib.createButton(frame, w / 2, -h / 2, Resources.Sprite("sdk/BtCLose"), this, idAction, 0);
        keys = KeyCursor.add(frame, null, (UIObject)leave.Object);
    }

    protected void createBG()
    {
        objBg = mUILib.CreatePanel(GameCanvas.objPopup, 0, 0, GameCanvas.w, GameCanvas.h, "SDKPopup");
        createCover();
    }

    UIObject createCover() => (UIObject)mUILib.createButton(objBg, 0, 0, GameCanvas.w, GameCanvas.h, shade, shade, null).Object;

    protected void createXinCho()
    {
        objXinChoi?.Destroy();
        objXinChoi = createCover();
        Sprite spinner = Resources.Sprite("sdk/icnWaiting");
        float x = (GameCanvas.w - mUILib.getWidth(spinner)) / 2 - 7, y = (GameCanvas.h - mUILib.getHeight(spinner)) / 2 - 7;
        rectXoay = mUILib.CreateImage(objXinChoi, x, y, spinner);
        objXinChoi.Active = isLoadding = false;
    }

    public void setLoadding(bool isLoad)
    {
        if (isLoadding == isLoad || objXinChoi == null) return;
        objXinChoi.Active = isLoadding = isLoad;
    }

    public override void update()
    {
        if (isLoadding && rectXoay != null) rectXoay.Rotation -= SPINNER_STEP;
    }

    public override void closePopup() => close();

    public override void close()
    {
        objBg?.Destroy();
        objBg = null;
        isLoadding = false;
        base.close();
    }
}
