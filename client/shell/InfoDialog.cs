using System.Globalization;
using Kessar.Engine;

namespace Kessar;

/// <summary>The notice banner at the top: a map's name for a moment, or a note to wait that locks the controls.</summary>
public static class InfoDialog
{
    const int W = 148, H = 30, MARGIN = 14;
    const int WAIT_DELAY = 100;

    /// <summary>The banner is requested; with the lock it counts the seconds of a wait.</summary>
    public static bool isShow, isLock;

    /// <summary>The banner is visible.</summary>
    public static bool isPaint;
    public static string title, subtitke;

    /// <summary>Decreases at every third tick; at 0 the banner disappears.</summary>
    public static int delay;
    public static UIImage objBg;
    public static mTextLib text0, text1;

    static UIImage rim;

    public static void show(string title, string subtitle, int delay)
    {
        if (title == null) return;
        isShow = true;
        (InfoDialog.title, subtitke, InfoDialog.delay) = (title, subtitle, delay);
        text1?.setActive(false);
    }

    public static void showWait()
    {
        show(mText.xinCho, null, WAIT_DELAY);
        isLock = true;
    }

    public static void showWait(string str)
    {
        show(str, null, WAIT_DELAY);
        isLock = true;
        isPaint = false;
        setAble(true);
    }

    public static void hide()
    {
        (title, subtitke, delay) = ("", null, 0);
        isShow = isLock = false;
    }

    public static void update()
    {
        if (GameCanvas.gameTick % 3 != 0 || delay <= 0) return;
        delay--;
        if (delay == 0) hide();
    }

    public static void fixUpdate()
    {
        if (!isShow || AlertPopupQor.isPaintAlert)
        {
            setAble(false);
            return;
        }
        if (objBg == null) createUI();
        setAble(true);
        float taken = GameCanvas.currentScr is MapScr map ? map.bottomOfIcons : 0;
        mUILib.setPosition(objBg, 0, Math.Max(30, taken + H / 2 + 2) - GameCanvas.h / 2);
        if (text0.strText != title) showTitle();
        if (isLock && MapScr.timeWaitAction > 0) showSecond(MapScr.timeWaitAction.ToString(CultureInfo.InvariantCulture));
        else if (!isLock && subtitke != null) showSecond(subtitke);
        else if (!text1.trans.Active) text0.setPosition(0, 0);
    }

    // The strip is wider for a long title.
    static void showTitle()
    {
        text0.setText(title);
        mUILib.setSizeRect(objBg, Math.Max(W, text0.width + 2 * MARGIN), H);
        rim.Size = objBg.Size;
    }

    // One line above the middle, one below.
    static void showSecond(string line)
    {
        text1.setActive(true);
        text1.setText(line);
        text0.setPosition(0, -text0.height / 2);
        text1.setPosition(0, text1.height / 2);
    }

    public static void setAble(bool isA)
    {
        if (objBg == null || isA == isPaint) return;
        objBg.Active = isPaint = isA;
        text1.setActive(false);
    }

    static void createUI()
    {
        isPaint = false;
        objBg = mUILib.CreateImageSliced(GameCanvas.objMenu, 0, 30 - GameCanvas.h / 2, W, H, LoadData.sprThongBao);
        objBg.Color = objBg.Color.WithAlpha(0.5f);
        rim = mUILib.CreateImageSliced(objBg, 0, 0, W, H, Resources.Sprite("UI/imgGame/sprThongBaoRim"));
        text0 = mUILib.createFont(objBg, "", 0, 0, mUILib.TAHOMA_WHITE, 1);
        text1 = mUILib.createFont(objBg, "", 0, 0, mUILib.tahoma_7_grey, 0xD98345, 1);
    }
}
