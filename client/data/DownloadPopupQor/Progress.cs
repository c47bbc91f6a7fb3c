/*
 * Fills a progress bar from two counters. setPer counts a finished reply and countArriving adds
 * the share of the one still arriving; both move perTo, and update lets per follow it by one
 * percent a call. Once per has reached 100 and isCLientOk is set, update reports to the server.
 */
using System.Globalization;
using Kessar.Engine;

namespace Kessar;

// The progress bar. It rises by one percent a step; when it is full, the server is told that the client is ready.
public partial class DownloadPopupQor
{
    const int TEXT = 0xFFFFD1, OUTLINE = 0x27322E, BACK = 0x312531;

    /// <summary>Percent shown, and percent to reach.</summary>
    public float per, perTo;
    public mTextLib textPer;
    public UIImage imgPer;

    void showProgress()
    {
        objBg = Modal.cover(GameCanvas.objPopup, "DownloadPopup", mUILib.getColor(BACK)).root;
        LoadData.createBgLogin(objBg);
        if (GameCanvas.isSubmit) GameCanvas.setLoading(true);
        else
        {
            // Built only without isSubmit; otherwise textPer and imgPer stay unset, so update
            // checks for null before it draws.
            UIImage frame = mUILib.CreateImage(objBg, 0, GameCanvas.h / 2 - 20, Resources.Sprite("UI/createChar/sprBgDl0"));
            imgPer = mUILib.CreateImage(frame, 0, 0, Resources.Sprite("UI/createChar/sprBgDl1"));
            (imgPer.Mode, imgPer.Fill) = (ImageMode.FillLeft, 0);
            mUILib.createFont(frame, mText.dangTai, 0, -13, mUILib.TAHOMA_BORDER, TEXT, OUTLINE, 1);
            textPer = mUILib.createFont(frame, "0%", 0, 0, mUILib.TAHOMA_BORDER, TEXT, OUTLINE, 1);
        }
        GameCanvas.endDlg();
        GameCanvas.selectsvScr?.setShowUI(false);
        show();
    }

    void setPer()
    {
        byteCur++;
        // The float factor keeps the fraction: 3 of 8 gives 37.5, which per passes by stepping
        // from 37 to 38.
        perTo = byteCur * 100f / byteMax;
    }

    // A long reply counts while it is arriving.
    void countArriving()
    {
        // The maximum keeps the target from falling back when the share is smaller than before.
        if (awaited.Count > 0) perTo = Math.Max(perTo, (byteCur + (float)Session_ME.gI().shareHere) * 100 / byteMax);
    }

    public override void update()
    {
        watchTime();
        countArriving();
        if (per < perTo)
        {
            per++;
            if (textPer != null)
            {
                textPer.setText(per.ToString("0", CultureInfo.InvariantCulture) + "%");
                imgPer.Fill = per / 100;
            }
        }
        if (!isCLientOk || per < 100) return;
        // Cleared before the call, so later frames don't report again.
        isCLientOk = false;
        GameCanvas.setLoading(false);
        Service.gI().clientOk();
    }

    public override void close()
    {
        // A null objBg means nothing is open, so a repeated close does nothing.
        if (objBg == null) return;
        GameCanvas.selectsvScr?.setShowUI(true);
        objBg.Destroy();
        (objBg, textPer, imgPer) = (null, null, null);
        LoadMapgame.resetBg();
        LoadMapgame.cleanMap();
        base.close();
    }
}
