using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>
/// Makes an image a button: its looks and sound when pressed, and its actions.
/// Press and release go to the first target that is set; a click goes to both of its targets.
/// </summary>
public class ImageClickButton : Behaviour, IPressHandler
{
    const float MOVE_TEST = 8;

    public static readonly Color clDF = Color.Clear;
    static readonly Color pressed = new(0.8f, 0.8f, 0.8f);
    static readonly Color highlight = new(1, 0.92941177f, 0);

    public int ID;
    public Vector2 pos;
    public IActionQor action, actionDown, actionUp;

    /// <summary>Runs when a press on the button has to wait for an answer of the server.</summary>
    public Action onDelayed;

    public string subName;

    /// <summary>Tinted, or given the pressed sprite; none means that the button shows no reaction.</summary>
    public UIImage image;
    public UIObject rect => (UIObject)Object;

    /// <summary>Sound slot played on a press; -1 for none.</summary>
    public sbyte indexSound = -1;
    public Sprite spr, sprClick;
    public bool isClick, isUp, isHighlight, isEnter, isRun;

    /// <summary>Lets the screen below see the touch too.</summary>
    public bool isAbleTouchKey;

    /// <summary>The finger has moved between press and release.</summary>
    public bool isMoveTest;
    public Color colorClick, colorMain;
    public PointerEvent eventData;
    public float x, y, disX, disY, xLast, yLast;

    /// <summary>A caption that dims while pressed.</summary>
    public UIText text;

    public IActionPopup actionPopup, actionPopupDown, actionClick, actionScr, actionScrDown;
    public short idAction, idActionDown, indexAction;

    /// <summary>A finger is on the button. False for a destroyed one.</summary>
    public static bool isHeld(ImageClickButton button) => button != null && button.isClick;

    public void OnPointerDown(PointerEvent eventData)
    {
        if (!isAbleTouchKey) GameHooks.clearKey();
        if (eventData.IsSpent) return;
        this.eventData = eventData;
        pos = eventData.Position;
        (xLast, yLast) = (pos.X, pos.Y);
        (isClick, isUp, isMoveTest, isEnter) = (true, false, false, true);

        bool isTinted = !CanvasState.isTestShowUI && image != null && sprClick == null;
        if (isTinted && !isRecoloured)
        {
            colorMain = image.Color;
            image.Color = colorClick.A != 0 ? colorClick : pressed;
        }
        if (sprClick != null && image != null) image.Sprite = sprClick;

        GameHooks.runButton(Object, performDown);

        if (text != null) text.Color = text.Color.WithAlpha(0.5f);
        if (indexSound != -1) MySound.playSound(indexSound, 1);
    }

    public void OnPointerUp(PointerEvent eventData)
    {
        if (!isAbleTouchKey) GameHooks.clearKey();
        if (eventData.IsSpent) return;
        (isEnter, isClick, isUp) = (false, false, true);
        if (Vector2.Distance(new(xLast, yLast), eventData.Position) > MOVE_TEST) isMoveTest = true;

        if (!CanvasState.isTestShowUI && image != null) image.Color = colorClick.A != 0 ? colorMain : Color.White;
        if (sprClick != null && image != null) image.Sprite = spr;

        GameHooks.runButton(Object, performUp);

        if (text != null) text.Color = text.Color.WithAlpha(1);
    }

    public void OnPointerClick(PointerEvent eventData) => GameHooks.runButton(Object, performClick);

    // The owner has changed the colour since the last press.
    bool isRecoloured => !colorMain.SameAs(clDF) && !colorMain.SameAs(image.Color);

    void performDown()
    {
        if (actionScrDown != null) actionScrDown.performPopup(idActionDown, indexAction);
        else if (actionPopupDown != null) actionPopupDown.performPopup(idActionDown, indexAction);
        else actionDown?.performAction();
    }

    void performUp()
    {
        if (actionPopup != null) actionPopup.performPopup(idAction, indexAction);
        else if (actionScr != null) actionScr.performPopup(idAction, indexAction);
        else actionUp?.performAction();
    }

    void performClick()
    {
        action?.performAction();
        actionClick?.performPopup(idAction, indexAction);
    }

    /// <summary>As if a finger had tapped the button.</summary>
    public void press()
    {
        PointerEvent tap = new();
        OnPointerDown(tap);
        OnPointerUp(tap);
        if (!Destroyed) OnPointerClick(tap);
    }

    public void OnPointerEnter(PointerEvent eventData) => isEnter = isRun = true;

    public void OnPointerExit(PointerEvent eventData) => isEnter = false;

    protected override void Frame()
    {
        if (eventData != null)
        {
            (x, y) = (eventData.Position.X, eventData.Position.Y);
            (disX, disY) = (x - xLast, y - yLast);
        }
        if (isHighlight && image != null) image.Color = CanvasState.gameTick % 10 < 5 ? highlight : Color.White;
    }
}
