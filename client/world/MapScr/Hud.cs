/*
 * Keeps the controls of the game screen in step with the chosen kind of pad and with whatever else
 * uses the screen. While the game has the screen, fixupdateTouchControl runs updateIcons,
 * setShowMenuChat, setShowUI and then createUI; otherwise it hides the groups. createUI calls
 * createPad when the objects for the current typePad are absent, and createPad clears the old pad,
 * builds the new one and forces it visible. isShowUI and isAbleSelectSkill remember what was last
 * applied, so a repeated call with the same value returns at once.
 */
using Kessar.Engine;

namespace Kessar;

// Builds the pads and the buttons around them, and shows or hides the displays as groups.
public partial class MapScr
{
    // Each is built when it is first needed.
    Portrait portrait;
    BuffRows buffRows;
    QuestPanel questPanel;
    PartyPanel partyPanel;
    PanelTabs panelTabs;
    IconRows iconRows;
    EdgeButtons edgeButtons;
    MiniMap miniMap;
    ZoneLabel zoneLabel;
    FocusBar focusBar;
    BattleBars battleBars;
    Countdowns countdowns;
    PotionButton potionButton;

    Displays displays;

    /// <summary>The displays cover this area of the map.</summary>
    public bool isUnderDisplays(Engine.Clip area) => (displays ??= new(this)).cover(area);

    /// <summary>Forgets the displays, which were destroyed with their root.</summary>
    void forgetDisplays()
    {
        (portrait, buffRows, questPanel, partyPanel, panelTabs) = (null, null, null, null, null);
        (iconRows, edgeButtons, miniMap, zoneLabel) = (null, null, null, null);
        (focusBar, battleBars, countdowns, potionButton) = (null, null, null, null);
    }

    /// <summary>Builds missing displays and updates the others.</summary>
    public void createUI()
    {
        // This is the flag of GameCanvas, not the isShowUI that setShowUI keeps. While it is off,
        // nothing is built or updated here.
        if (!GameCanvas.isShowUI) return;
        if (isPadMissing) createPad();
        if (Char.itMe().ctaskId > 1) potionButton ??= new(this);
        potionButton?.update();
        focusBar ??= new(this);
        // fixupdateTouchControl runs updateIcons before this method, under the same flag, so
        // iconRows has been built by then.
        focusBar.update(iconRows);
        // Only PAD_BUTTONS fills imgControl, and clearPads nulls it, so the other pads stop here.
        if (imgControl == null) return;
        mUILib.setSprite(imgControl[0], LoadData.sprControl[keyTouch == GameCanvas.LEFT ? 1 : 0]);
        mUILib.setSprite(imgControl[1], LoadData.sprControl[keyTouch == GameCanvas.RIGHT ? 1 : 0]);
    }

    /// <summary>
    /// A null array and a null first element both count as missing. A typePad other than the two
    /// named kinds means the three arrows, as in the switch of createPad.
    /// </summary>
    bool isPadMissing => typePad switch
    {
        PAD_STICK => rectAnalogTouch == null,
        PAD_BUTTONS => imgControl?[0] == null,
        _ => imgControl_3Huong?[0] == null,
    };

    void createPad()
    {
        int w = GameCanvas.w, h = GameCanvas.h;
        // Built once: clearPads leaves this button alone, so it survives a change of pad.
        if (clickChangeMove == null)
        {
            clickChangeMove = mUILib.createButton(objBg, xChangeMove, yChangeMove - h / 2f - 20, LoadData.sprChangeMove, null);
            clickChangeMove.actionDown = new IActionButIcon(this, BUT_NEXT_PAD);
            objChangeMove = (UIObject)clickChangeMove.Object;
        }
        // Must come before the switch, because it nulls the arrays that the switch fills. typePad
        // already names the new pad.
        clearPads();
        LoadData.loadImageAnalog();
        switch (typePad)
        {
            case PAD_BUTTONS:
                // The stored places count from the corner of the screen, but children of objBg
                // from its centre: with w = 800 and xL = 40, x becomes 40 - 400 + 15 = -345.
                clickControlLeft = createSide("Left", xL - w / 2f + 15, yL - h / 2f + 14);
                clickControlRight = createSide("RIGHT", xR - w / 2f + 19, yR - h / 2f + 14);
                // The arrows are children of the side areas, so hiding or destroying an area takes
                // its arrow along.
                imgControl = [createArrow(clickControlLeft.Object, 0, 0, 0), createArrow(clickControlRight.Object, 0, 0, 180)];
                break;
            case PAD_STICK:
                (xAnalog, yAnalog) = (xAna, yAna);
                rectAnalog = mUILib.CreateImage(objBg, xAna - w / 2f, yAna - h / 2f, LoadData.sprAnalog[1]);
                rectAnalog.Name = "objAna";
                rectAnalogTouch = mUILib.CreateImage(objBg, 0, 0, LoadData.sprAnalog[0]);
                rectAnalogTouch.Name = "rectAnalogTouch";
                rectAnalogTouch.Active = false;
                break;
            default:
                (xAnalog, yAnalog) = (xControl_3, yControl_3);
                float x = xAnalog - w / 2f, y = yAnalog - h / 2f;
                // The order is left, right, up. y grows downwards, so the third arrow lies above
                // the centre.
                imgControl_3Huong = [createArrow(objBg, x - ARROW_AWAY, y, 0), createArrow(objBg, x + ARROW_AWAY, y, 180), createArrow(objBg, x, y - ARROW_AWAY, 270)];
                break;
        }
        if (objCheckMove != null) objCheckMove.Active = typePad != PAD_BUTTONS;
        createFight(w, h);
        MsgMiniPoppupQor.gI().init();

        // Show the new objects at once: the next pass may be one that hides them.
        isShowUI = false;
        // setShowUI returns early when its flag already matches, so the flag had to be lowered for
        // this call to reach the new objects.
        setShowUI(true);
    }

    /// <summary>Removes the pads, and the change-focus button, whose place depends on the kind of pad.</summary>
    void clearPads()
    {
        // The old pad or jump button may be held: it would miss the release.
        releasePad();
        GameCanvas.letGo(GameCanvas.JUMP_BUTTON);
        clickControlLeft?.Object.Destroy();
        clickControlRight?.Object.Destroy();
        rectAnalog?.Destroy();
        rectAnalogTouch?.Destroy();
        foreach (UIImage arrow in imgControl_3Huong ?? []) arrow.Destroy();
        if (typePad != PAD_BUTTONS) objSelectSkill?[0]?.Destroy();
        objChangeFocus?.Destroy();
        // createUI and isPadMissing test these arrays for null, so a leftover one would pass for a
        // pad that still exists.
        clickControlLeft = clickControlRight = null;
        imgControl = imgControl_3Huong = null;
    }

    ImageClickButton createSide(string name, float x, float y)
    {
        UIImage area = mUILib.CreateImageTrans(objBg, x, y, 70, 50);
        area.Name = name;
        area.Touchable = true;
        ImageClickButton button = area.Add<ImageClickButton>();
        button.actionDown = new Call(pressDirection);
        // A normal release ends in releasePad, the same method that clearPads calls when the pad
        // is removed under the finger.
        button.actionUp = new Call(upKeyMove);
        return button;
    }

    static UIImage createArrow(DisplayObject parent, float x, float y, float angle)
    {
        UIImage arrow = mUILib.CreateImage(parent, x, y, LoadData.sprControl[0]);
        arrow.Rotation = angle;
        return arrow;
    }

    void createFight(int w, int h)
    {
        clickFight?.Object.Destroy();
        clickFight = mUILib.createButton(objBg, xF - w / 2f + 34, yF - h / 2f + 34, LoadData.sprFight[0], null);
        clickFight.actionDown = new IActionButIcon(this, BUT_FIGHT);
        (clickFight.spr, clickFight.sprClick) = (LoadData.sprFight[0], LoadData.sprFight[1]);
        imgFight = clickFight.image;
    }

    public void setShowUI(bool isA)
    {
        if (isA == isShowUI) return;
        show(isA, objBgAva, panelTabs?.root, iconRows?.arrow, ageBadge.image, objChangeFocus, imgSprAuto, objBgZone, GameCanvas.objMiniMap);
        questPanel?.drawer.show(isA);
        partyPanel?.drawer.show(isA);
        if (!isA) focusBar?.hide();
        // clickFight is null until the first createPad, and showControls uses it and imgFight
        // without a test.
        if (clickFight != null) showControls(isA);
        if (isShowTest) MsgMiniPoppupQor.gI().setShow(isA);
        resetButtonMove();
        isShowUI = isA;
    }

    void showControls(bool isA)
    {
        if (typePad == PAD_STICK) show(isA, objCheckMove);
        show(isA, objectOf(clickControlLeft), objectOf(clickControlRight), clickFight.Object, objChangeMove);
        if (!(isShowUITest && GameCanvas.isTestShowUI)) show(isA, imgControl_3Huong ?? []);
        // Puts the resting picture back, so that a press under way when the button vanishes is not
        // still drawn when it returns.
        if (!isA) imgFight.Sprite = LoadData.sprFight[0];
        if (!isShowSelectQuyenTruc) show(isA, objBgQuyenTruc);
    }

    public void setAbleSelectSkill(bool isA)
    {
        // Without skill objects the flag stays unchanged, so a later call with the same value
        // still takes effect once they exist.
        if (objSelectSkill == null || isA == isAbleSelectSkill) return;
        isAbleSelectSkill = isA;
        show(isA, objSelectSkill);
        show(isA, imgSprAuto, objMenu, objectOf(clickFight));
        if (!isA) potionButton?.hide();
        if (!isA) show(false, rectFocusSkill);
        // The stick stays visible during a hide while isMoveAnalog is set.
        show(isA || TanThuPopupQor.isMoveAnalog, rectAnalog);
        if (!(isShowUITest && GameCanvas.isTestShowUI)) show(isA, objChangeFocus);
        if (!isShowSelectQuyenTruc) show(isA, objBgQuyenTruc);
    }

    /// <summary>
    /// Passes a missing button on as null, which show skips.
    /// </summary>
    static DisplayObject objectOf(ImageClickButton button) => button != null ? button.Object : null;

    /// <summary>Shows or hides the objects that exist.</summary>
    static void show(bool isA, params ReadOnlySpan<DisplayObject> objects)
    {
        foreach (DisplayObject o in objects)
            if (o != null) o.Active = isA;
    }

    /// <summary>A side button was released.</summary>
    public void upKeyMove() => releasePad();
}
