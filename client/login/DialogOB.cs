/*
 * Shows a banner picture in a framed, titled window over the game. init closes the current popup,
 * builds the window on a new modal cover and shows it; the button in the title bar sends CLOSE to
 * performPopup, which calls close. gI keeps one instance, so init first destroys the cover from
 * the time before.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>The banner that greets players of a newly opened server.</summary>
public class DialogOB : PopupQor
{
    const short CLOSE_DIALOG = 0, CLOSE = 3;

    public static DialogOB me;

    public static DialogOB gI() => me ??= new();

    public float w, h;

    public void init()
    {
        GameCanvas.currentPop?.close();
        (w, h) = (260, 180);
        objBg?.Destroy();
        Modal modal = Modal.cover(GameCanvas.objPopup, "DialogOB", Modal.LIGHT);
        objBg = modal.root;
        mUILib.CreateImage(objBg, 0, 0, w - 10, h - 10, Resources.Sprite("sdk/BannerOpenGame"));
        UIImage frame = mUILib.CreateImageSliced(objBg, 0, 0, w, h, LoadData.sprBgPopup);
        UIImage bar = new TitleBar(frame, -h / 2, w - 80, 16, MyTSdk.thongBao).bar;
        ImageClickButton leave = mUILib.createButton(bar, w / 2 + 6, -2, LoadData.sprClose, this, CLOSE, 0);
        modal.setKeys(null, (UIObject)leave.Object);
        if (GlobalMessage.isUnrequested) modal.protect(Guard.Notice);
        show();
    }

    public override void performPopup(short idAction, short indexAction)
    {
        if (idAction == CLOSE) close();
        else if (idAction == CLOSE_DIALOG) GameCanvas.endDlg();
    }

    public override void close()
    {
        // Picture, frame, bar and button all hang under objBg, so this one call takes the whole
        // window away.
        objBg?.Destroy();
        base.close();
    }
}
