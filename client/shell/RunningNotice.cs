using Kessar.Engine;

namespace Kessar;

/// <summary>Shown instead of the game if another one is running with the same data folder, to which this one writes nothing.</summary>
public class RunningNotice : Behaviour
{
    const int W = 230, H = 96, Y = 40, MARGIN = 12;

    // Seconds for which keys are ignored: they were meant for something else.
    const float UNREAD = 1;

    // Seconds after which the notice closes by itself: a script that has started the game waits until then.
    const float LONGEST = 30;

    float seconds;

    public static void show()
    {
        Main.nameThread();
        SettingPopupQor.loadFirstWords();
        GameCanvas.setSizeCanvas();
        LoadData.loadFrames();

        UIImage background = LoadData.createBgLogin(Stage.Canvas);
        background.Add<RunningNotice>();
        ServerSelectScr.createLogo(background);
        WindowFrame frame = WindowFrame.plain(background, 0, Y, W, H, "running");
        int hText = H - PopupQor.hBut - 3 * MARGIN;
        mTextLib text = mUILib.createFont(frame.body, mText.dangMoRoi, 0, MARGIN + (hText - H) / 2, mUILib.TAHOMA_BROWM, 0);
        text.setRect(W - 2 * MARGIN, hText);
        TextButton.ok(frame.body, 0, (H - PopupQor.hBut) / 2 - MARGIN, mText.ok, quit);
    }

    protected override void Gui()
    {
        bool isClosed = Input.Keys.Any(key => key is { Down: true, Key: Key.Return or Key.Escape });
        if (isClosed && seconds > UNREAD) quit();
    }

    protected override void Frame()
    {
        seconds += Clock.Delta;
        if (seconds > LONGEST) quit();
    }

    static void quit() => GameLoop.QuitRequested = true;
}
