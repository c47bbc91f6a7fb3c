/*
 * Gives YesNoDialog the look of the account windows by overriding the members that supply its
 * frame, fonts, button sprite and measures. startOKDlg passes its text to the one instance that gI
 * creates when me is null.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>The message dialog in the look of the account windows.</summary>
public class YesNoSDKDlg : YesNoDialog
{
    public static YesNoSDKDlg me;

    public static YesNoSDKDlg gI() => me ??= new();

    /// <summary>
    /// Of the three arguments after the text only the middle one is set, a command that carries
    /// CanvasAction.CLOSE for GameCanvas.instance.
    /// </summary>
    public static void startOKDlg(string info) =>
        gI().setInfo(info, null, new CommandGame(MyTSdk.ok, GameCanvas.instance, CanvasAction.CLOSE), null);

    protected override string title => MyTSdk.thongBao;

    /// <summary>This dialog never closes by itself and counts no seconds.</summary>
    public override void update() { }

    protected override int rim => AccountWindow.RIM;

    protected override int hTitle => 12;

    protected override UIImage createFrame()
    {
        UIImage frame = AccountWindow.createFrame(objBg, 0, w, h0);
        // The offset includes rim, so a thicker rim pushes the title down with it.
        textTitle = mUILib.createFont(frame, MyTSdk.thongBao, 0, 15 + rim, mUILib.TAHOMA_WHITE_BIG_2, 0x528A24, 1);
        textTitle.trans.Anchor = TOP;
        return frame;
    }

    protected override mTextLib createText(DisplayObject parent) => mUILib.createFont(parent, "", 0, 0, mUILib.TAHOMA_BROWM, 0x1F895F, 0);

    protected override Sprite face(int type) => Resources.Sprite(LoadData.getPathSDK() + "loginbt");

    /// <summary>
    /// Type 0 passes 0xFF873F as an extra argument; other types use the shorter overload.
    /// </summary>
    protected override mTextLib createCaption(DisplayObject button, int type) => type == 0
        ? mUILib.createFont(button, "", 0, -2, mUILib.TAHOMA_BORDER_Red, 0xFF873F, 0)
        : mUILib.createFont(button, "", 0, -2, mUILib.TAHOMA_BORDER_Red, 0);
}
