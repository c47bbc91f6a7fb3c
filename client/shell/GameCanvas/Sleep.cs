/*
 * Setting the timer with setSleep only records a deadline in timeStartSleep, where -1 means none;
 * update() compares it with the clock and calls startSleep. That shows a black cover and turns the
 * main camera off, until a tap on the cover runs stopSleep.
 */
using Kessar.Engine;

namespace Kessar;

// The battery saver: a while after auto-play began, the screen goes dark until it is touched.
public partial class GameCanvas
{
    const int SLEEP_DELAY = 30000;

    static mTextLib textSleep;

    static void createSleep()
    {
        Modal darkness = Modal.cover(objCanvas, "Sleep", Color.Black).onTap(stopSleep);
        darkness.allowsGuidance = true;
        objSleep = Stage.Darkness = darkness.root;
        textSleep = mUILib.createFont(objSleep, "", 0, 0, mUILib.TAHOMA_WHITE, 1);
        objSleep.Active = false;
    }

    public static void setSleep(bool isA)
    {
        Out.printLine("setSleep: " + isA);
        timeStartSleep = isA ? getTime() + SLEEP_DELAY : -1;
        if (isA) InfoMeObj.addInfo(mText.sapTatManHinh, 50);
    }

    public static void startSleep()
    {
        if (isSleep) return;
        // Without this, update() would find the deadline passed again right after the tap and
        // darken the screen at once.
        timeStartSleep = -1;
        isSleep = true;
        textSleep.setText(mText.treoMay);
        objSleep.Get<Modal>().show();
        mainCamera.Active = false;
    }

    public static void stopSleep()
    {
        if (!isSleep) return;
        isSleep = false;
        objSleep.Active = false;
        mainCamera.Active = true;
    }
}
