using Kessar.Engine;

namespace Kessar;

/// The battery saver: a while after auto-play began, the screen goes dark until it is touched.
public partial class GameCanvas
{
    const int SLEEP_DELAY = 30000;

    static void createSleep()
    {
        UIImage cover = mUILib.createButton(objCanvas, 0, 0, w, h, null, null);
        cover.Name = "Sleep";
        cover.Color = Color.Black;
        mUILib.createFont(cover, "Chế độ treo máy tiết kiệm pin", 0, 0, mUILib.TAHOMA_WHITE, 1);
        cover.Active = false;
        objSleep = cover;
    }

    public static void setSleep(bool isA)
    {
        Out.printLine("setSleep: " + isA);
        timeStartSleep = isA ? getTime() + SLEEP_DELAY : -1;
        if (isA) InfoMeObj.addInfo("Chế độ tắt màn hình game sẽ bắt đầu sau 30 giây", 50);
    }

    public static void startSleep()
    {
        if (isSleep) return;
        timeStartSleep = -1;
        isSleep = true;
        objSleep.SetIndex(objCanvas.Children.Count);
        objSleep.Active = true;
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
