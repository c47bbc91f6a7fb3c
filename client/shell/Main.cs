/*
 * Connects the engine's callbacks to the game. Gui creates the midlet on its first call, then
 * updates the session before it passes touches, keys and the mouse position to the canvas. Frame
 * updates the services, while Step advances the canvas. Both count their own calls in time
 * windows, and Step reports the two rates together through Service. Quit closes the session and
 * saves before it asks the loop to end.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>The behaviour that runs the game: input to the canvas, services once a frame, the game in fixed steps.</summary>
public class Main : MainThread
{
    public delegate void ActionChat(string str);
    public delegate void ActionPaint(int x, int y);
    public delegate void ActionUpdate();

    /// <summary>
    /// In the units of GameCanvas.getTime. The comparison is strict, so a difference of 999 still
    /// belongs to the old window and 1000 starts a new one.
    /// </summary>
    const int WINDOW = 999;
    const int WINDOWS_PER_REPORT = 15;

    public static Main main;
    public static GameMidlet midlet;
    public static bool started;
    public static bool isPC;

    /// <summary>A second finger touches the screen; the first one has been lifted since.</summary>
    public static bool isMuti, isIndexMuti;

    public bool isRun;
    public long timeUpdate, timeFixUpdate;
    /// <summary>
    /// The first two count the calls of the running window. countUpdateSend keeps the frames of the
    /// last finished one, and countSendmFixUpdate counts windows, not steps.
    /// </summary>
    public int countUpdate, countFixUpdate, countUpdateSend, countSendmFixUpdate;

    // The code of each held key when it was pressed: Shift may change meanwhile.
    readonly Dictionary<Key, int> codesHeld = [];

    protected override void Start()
    {
        // The flag is static, so the thread is named once, even if another instance starts.
        if (started) return;
        nameThread();
        started = true;
    }

    protected override void Gui()
    {
        if (!isRun)
        {
            // A later instance does not replace main, but isRun belongs to the instance, so it
            // would still create a midlet of its own.
            if (main == null) main = this;
            isRun = true;
            midlet = new GameMidlet();
        }
        GameCanvas.checkFPS();
        // Before the clicks: a wait whose answer has arrived must not drop them, however slow the frames are.
        Session_ME.update();
        Input.CatchUp();
        StrayInput.drop();
        readTouches();
        // Other clients stop here: they get touches, but neither keys nor a mouse position.
        if (Service.CLIENT_TYPE != Service.PC) return;
        readKeys();
        if (isPC) GameMidlet.gameCanvas.pointerMouse(Input.Pointer.X / GameMidlet.zoomLevel, (Engine.Screen.Height - Input.Pointer.Y) / GameMidlet.zoomLevel);
    }

    // A finger keeps its index while another one touches the screen or is lifted.
    static void readTouches()
    {
        IReadOnlyList<Touch> touches = Input.Touches;
        if (touches.Count >= 2)
        {
            isMuti = true;
            // If the first finger is lifted, the one that remains moves to the front of the list,
            // and this flag tells the next call to go on reporting it as 1. If both are lifted in
            // one frame, the next line clears the flag again, so the order of the two matters.
            if (report(touches[0], 0)) isIndexMuti = true;
            if (report(touches[1], 1)) isMuti = isIndexMuti = false;
        }
        else if (touches.Count == 1)
        {
            // A single touch is finger 0, unless it is left over from a pair whose first finger
            // was lifted. When that one is lifted too, both flags are cleared and the next touch
            // is finger 0 again.
            if (!isMuti || !isIndexMuti) report(touches[0], 0);
            else if (report(touches[0], 1)) isMuti = isIndexMuti = false;
        }
    }

    // Returns whether the finger was lifted.
    static bool report(Touch touch, int index)
    {
        int x = (int)(touch.Position.X / GameMidlet.zoomLevel);
        // Turns the vertical axis round and scales to canvas units: with a height of 600 and a
        // zoom of 2, a touch at 500 becomes 50.
        int y = (int)((Engine.Screen.Height - touch.Position.Y) / GameMidlet.zoomLevel);
        GameCanvas canvas = GameMidlet.gameCanvas;
        switch (touch.Phase)
        {
            case TouchPhase.Began:
                canvas.onPointerPressed(x, y, index);
                break;
            case TouchPhase.Moved:
                canvas.onPointerDragged(x, y, index);
                break;
            case TouchPhase.Ended:
                canvas.onPointerReleased(x, y, index);
                return true;
            // The canvas still gets its release, so that the finger does not stay pressed there.
            case TouchPhase.Cancelled:
                canvas.onPointerReleased(x, y, index);
                GameCanvas.clearKey();
                return true;
        }
        return false;
    }

    void readKeys()
    {
        IReadOnlyList<KeyEvent> keys = Input.Keys;
        for (int i = 0; i < keys.Count; i++)
        {
            KeyEvent key = keys[i];
            if (key is { Key: Key.Escape, Down: true }) GameCanvas.keyEscape();
            // Stored again at each press. The release takes the stored code, so a letter pressed
            // with Shift is released as the same code even if Shift was let go first.
            if (key.Down) codesHeld[key.Key] = codeOf(key);
            int code = codesHeld.GetValueOrDefault(key.Key);
            // Zero means that the key has no code, or that it is released without a press having
            // been read here.
            if (code == 0) continue;
            if (key.Down) GameMidlet.gameCanvas.keyPressedz(code);
            else GameMidlet.gameCanvas.keyReleasedz(code);
        }
    }

    static int codeOf(KeyEvent key)
    {
        string name = key.Key.ToString();
        string prefix = (GetCapsLock(), key.Shift) switch
        {
            (true, true) => "CapsLockshift",
            (true, false) => "CapsLock",
            (false, true) => "shift",
            _ => null,
        };
        // The map is asked for the key with its modifiers first, such as "shiftA", and for plain
        // "A" only if that gives 0. With both modifiers on, "CapsLockshiftA" falls back directly
        // to "A", not to "shiftA".
        int code = prefix == null ? 0 : KeyMapQor.map(prefix + name);
        return code != 0 ? code : KeyMapQor.map(name);
    }

    protected override void Frame()
    {
        long now = GameCanvas.getTime();
        if (now - timeUpdate > WINDOW)
        {
            countUpdateSend = countUpdate;
            // This frame is the first of the new window, so the count restarts at 1, not 0.
            countUpdate = 1;
            timeUpdate = now;
        }
        else countUpdate++;

        RmsQor.update();
        Net.update();
        MySound.update();
    }

    protected override void Step()
    {
        long now = GameCanvas.getTime();
        if (now - timeFixUpdate > WINDOW)
        {
            // The first report comes when the sixteenth window starts, since the counter is tested
            // before it is raised. It then restarts at 1, so later ones are 15 windows apart. The
            // counter also restarts when isFPS is off and nothing is sent.
            if (countSendmFixUpdate >= WINDOWS_PER_REPORT)
            {
                countSendmFixUpdate = 0;
                // Must come before countFixUpdate is reset below: it still holds the steps of the
                // window that just ended.
                if (GameCanvas.isFPS) Service.gI().doSendSpeedClient(countFixUpdate, countUpdateSend);
            }
            countSendmFixUpdate++;
            countFixUpdate = 1;
            timeFixUpdate = now;
        }
        else countFixUpdate++;

        // Without a canvas there is nothing to advance, but the steps above are counted all the
        // same.
        if (GameMidlet.gameCanvas == null) return;
        GameMidlet.gameCanvas.update();
        GameMidlet.gameCanvas.fixUpdate();
        GameCanvas.endStep();
    }

    protected override void LateFrame() => LoadMapgame.glide();

    protected override void Pause(bool paused) => isPauseGame = paused;

    protected override void Quit()
    {
        GameCanvas.bRun = false;
        Session_ME.gI().close();
        RmsQor.refill();
        RecordFile.saveUnsaved();
        exit();
    }

    /// <summary>Ends the program. A phone ends its programs itself.</summary>
    public static void exit()
    {
        // Only sets a flag, so the caller continues to run after this returns.
        if (isPC) GameLoop.QuitRequested = true;
    }

    public void SetInit() => Enabled = true;

    /// <summary>Does nothing: the desktop has no automatic backup from which to exclude files.</summary>
    public static void setBackupIcloud(string path) { }

    /// <summary>Only Windows reports this.</summary>
    public static bool GetCapsLock() => OperatingSystem.IsWindows() && Input.CapsLock;

    /// <summary>
    /// Takes the first network card whose address is not empty, in the order the system lists them.
    /// Gives an empty string if there is none.
    /// </summary>
    public static string GetMacAddress() =>
        System.Net.NetworkInformation.NetworkInterface.GetAllNetworkInterfaces()
            .Select(card => card.GetPhysicalAddress().ToString()).FirstOrDefault(text => text != "") ?? "";
}
