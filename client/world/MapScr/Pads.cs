using System.Numerics;
using Kessar.Engine;

namespace Kessar;

// The movement pads and buttons under the player's fingers.
public partial class MapScr
{
    /// <summary>Kinds of pads, SettingPopupQor.typeControl.</summary>
    const int PAD_ARROWS = SettingPopupQor.T_3_HUONG, PAD_BUTTONS = SettingPopupQor.T_2_HUONG, PAD_STICK = SettingPopupQor.T_ANALOG, PADS = 3;

    /// <summary>Distances from the pad's centre: where the pad begins to work, where up does, and the stick's reach.</summary>
    const int DEAD_ZONE = 11, UP_ZONE = 25, REACH = 60;

    /// <summary>mScreen.keyTouch for up; left and right are their keys.</summary>
    const int TOUCH_UP = 3;

    const int A_LEFT = 0, A_RIGHT = 1, A_UP = 2;

    /// <summary>From the pad's centre to the middle of each arrow, and how large that is.</summary>
    const int ARROW_AWAY = 40, ARROW_RADIUS = 18;

    /// <summary>Milliseconds within which a finger that came down on a target between the arrows may be lifted to count as a click.</summary>
    const int CLICK_TIME = 200;

    static readonly int[] nowhere = [], toTheLeft = [GameCanvas.LEFT], toTheRight = [GameCanvas.RIGHT], up = [GameCanvas.UP],
        upLeft = [GameCanvas.LEFT, GameCanvas.UP], upRight = [GameCanvas.RIGHT, GameCanvas.UP];

    /// <summary>The directions that the finger holds; null while it is lifted or in the dead zone.</summary>
    int[] padHeld;

    /// <summary>When the finger came down on a target between the arrows.</summary>
    long? timeOnTarget;

    bool mayBeClick => GameCanvas.getTime() - timeOnTarget < CLICK_TIME;

    static int typePad => SettingPopupQor.typeControl;

    /// <summary>The finger that holds a button, in design units from the top left.</summary>
    static Vector2 finger(ImageClickButton button) =>
        new(button.eventData.Position.X / GameMidlet.zoomLevel, GameCanvas.h - button.eventData.Position.Y / GameMidlet.zoomLevel);

    public void updateKeyTouchControl()
    {
        keyTouch = -1;
        if (isNotPaintTouchControl()) return;
        if (!steer()) touchFocus();
    }

    /// <summary>Holds the keys under the finger. True if the finger is for the pad.</summary>
    bool steer()
    {
        if (typePad == PAD_BUTTONS) return steerSides();
        if (!ImageClickButton.isHeld(clickCheckMove) || Char.itMe().HP <= 0) return false;
        // A finger that slides onto an arrow steers.
        if (isOnArrow()) timeOnTarget = null;
        if (mayBeClick) return false;
        (int angle, int distance) = fromPad();
        bool isBeyondArrows = distance > REACH && typePad == PAD_ARROWS;
        return isBeyondArrows || steerPad(angle, Math.Min(distance, REACH));
    }

    /// <summary>Holds the keys of the sector under the finger. True when the touch meant a direction.</summary>
    bool steerPad(int angle, int distance)
    {
        moveKnob(angle, distance);
        if (distance < DEAD_ZONE)
        {
            releasePad();
            return false;
        }
        // The release is then no click on a target beneath the pad.
        clickCheckMove.isAbleTouchKey = false;
        (keyTouch, int[] directions) = angle switch
        {
            < 28 or >= 270 => (GameCanvas.RIGHT, toTheRight),
            <= 66 => (GameCanvas.RIGHT, upRight),
            <= 120 => (TOUCH_UP, distance > UP_ZONE ? up : nowhere),
            <= 156 => (GameCanvas.LEFT, upLeft),
            _ => (GameCanvas.LEFT, toTheLeft),
        };
        holdPad(isEffDontMove() ? nowhere : directions);
        if (directions == nowhere) return false;
        showArrows(directions);
        return true;
    }

    /// <summary>An effect keeps the arrows and the stick from moving the hero. The keyboard and the two buttons still do.</summary>
    static bool isEffDontMove() => Char.itMe().listEff.Exists(static e => e.template.id is 18 or 76 or 90);

    /// <summary>The finger may slide from one of the two buttons to the other.</summary>
    bool steerSides()
    {
        bool isHeld = ImageClickButton.isHeld(clickControlLeft) || ImageClickButton.isHeld(clickControlRight);
        if (!isHeld || !(clickControlLeft.isEnter || clickControlRight.isEnter)) return false;
        bool isLeft = clickControlLeft.isEnter;
        keyTouch = isLeft ? GameCanvas.LEFT : GameCanvas.RIGHT;
        holdPad(isLeft ? toTheLeft : toTheRight);
        return true;
    }

    /// <summary>Presses keys only when the finger changes its direction, so that a resting finger does not end guidance that has started since.</summary>
    void holdPad(int[] directions)
    {
        if (directions == padHeld) return;
        padHeld = directions;
        GameCanvas.hold(GameCanvas.PAD, directions);
        leaveChat();
        takeOver();
    }

    static void leaveChat() => MsgMiniPoppupQor.gI().tfChat?.setFocus(false);

    void releasePad()
    {
        if (padHeld == null) return;
        padHeld = null;
        GameCanvas.letGo(GameCanvas.PAD);
    }

    /// <summary>Direction and distance of the finger from the centre of the pad.</summary>
    (int angle, int distance) fromPad()
    {
        Vector2 at = finger(clickCheckMove);
        return (Util.angle(at.X - xAnalog, yAnalog - at.Y), (int)Util.distance(xAnalog, yAnalog, at.X, at.Y));
    }

    void moveKnob(int angle, int distance)
    {
        if (rectAnalogTouch == null) return;
        mUILib.setPosition(rectAnalogTouch, xAnalog + (distance * Util.cos(angle) >> 10) - GameCanvas.w / 2f,
            yAnalog - (distance * Util.sin(angle) >> 10) - GameCanvas.h / 2f);
    }

    void showArrows(int[] directions)
    {
        if (imgControl_3Huong == null || typePad != PAD_ARROWS) return;
        show(A_LEFT, GameCanvas.LEFT);
        show(A_RIGHT, GameCanvas.RIGHT);
        show(A_UP, GameCanvas.UP);

        void show(int arrow, int direction)
        {
            bool isPressed = directions.Contains(direction);
            if (imgControl_3Huong[arrow] != null) mUILib.setSprite(imgControl_3Huong[arrow], LoadData.sprControl[isPressed ? 1 : 0]);
        }
    }

    public void createPannelClickMove()
    {
        UIImage panel = mUILib.CreateImageTrans(objBg, xAna - GameCanvas.w / 2f, yAna + 5 - GameCanvas.h / 2f, 155, 110);
        panel.Name = "clickCheckMove";
        panel.Touchable = true;
        objCheckMove = panel;
        clickCheckMove = panel.Add<ImageClickButton>();
        clickCheckMove.isAbleTouchKey = true;
        clickCheckMove.actionDown = new IActionClickMove(this, 0);
        clickCheckMove.actionUp = new IActionClickMove(this, 1);
    }

    /// <summary>The panel under the pad: pressed (0) or released (1).</summary>
    public void clickMove(int type)
    {
        // Also under a view that has opened since: the hero would keep running after it closes.
        releasePad();
        if (type == 1) clickCheckMove.isAbleTouchKey = true;
        if (isPaintPopup()) return;
        if (type == 0)
        {
            clearImgAuto();
            timeClickMove = 1;
            timeOnTarget = typePad == PAD_ARROWS && !isOnArrow() && touched != null ? GameCanvas.getTime() : null;
            // The stick first moves to the finger.
            if (typePad == PAD_ARROWS) pressDirection();
            return;
        }
        if (rectAnalog != null) movePad(xAna, yAna);
        clickButAnalog(0);
        showArrows(nowhere);
    }

    bool isOnArrow()
    {
        Vector2 fromCentre = finger(clickCheckMove) - new Vector2(xAnalog, yAnalog);
        return isOver(-ARROW_AWAY, 0) || isOver(ARROW_AWAY, 0) || isOver(0, -ARROW_AWAY);

        bool isOver(int x, int y) => Vector2.Distance(fromCentre, new(x, y)) < ARROW_RADIUS;
    }

    /// <summary>Presses the direction under the finger at once: the finger may be lifted before the next tick.</summary>
    void pressDirection()
    {
        // The pad of another map may have missed its release.
        releasePad();
        if (!isNotPaintTouchControl()) steer();
    }

    /// <summary>The tick after a press: the floating stick comes to the finger.</summary>
    void pressPad()
    {
        if (mayBeClick) return;
        if (typePad == PAD_STICK && rectAnalog != null)
        {
            Vector2 at = finger(clickCheckMove);
            movePad((int)at.X, (int)at.Y);
        }
        timeClickMove = -1;
        clickButAnalog(1);
    }

    void movePad(int x, int y)
    {
        (xAnalog, yAnalog) = (x, y);
        mUILib.setPosition(rectAnalog, x - GameCanvas.w / 2f, y - GameCanvas.h / 2f);
    }

    /// <summary>Shows the stick's knob (1) or ends the drag (0).</summary>
    public void clickButAnalog(int t)
    {
        if (isPaintPopup()) return;
        if (rectAnalogTouch != null) rectAnalogTouch.Active = t == 1;
        if (t == 0)
        {
            releasePad();
            return;
        }
        Char.isManualFocus = false;
        clearImgAuto();
        (int angle, int distance) = fromPad();
        if (distance > REACH && typePad == PAD_ARROWS) return;
        moveKnob(angle switch
        {
            > 202 and < 270 => 202,
            >= 270 and < 338 => 338,
            _ => angle,
        }, Math.Min(distance, REACH));
    }

    public void resetButtonMove()
    {
        if (rectAnalogTouch != null) rectAnalogTouch.Active = false;
        if (clickControlLeft != null) clickControlLeft.isEnter = false;
        if (clickControlRight != null) clickControlRight.isEnter = false;
    }

    /// <summary>Skill buttons and, with index 0, the jump button: pressed (1) or clicked (0).</summary>
    public void clickButSkill(int type, int index)
    {
        leaveChat();
        if (index == 0) clickJump(type == 1);
        else if (listSkillFire[index] == null) return;
        else if (type == 0) rectFocusSkill.Active = false;
        else
        {
            if (isAbleSelectSkill) skillBar.showRing(index);
            selectedIndexSkill = index;
            isShortcut = true;
            if (Char.itMe().isFireRested) doUseSkill(listSkillFire[index], false);
        }
    }

    void clickJump(bool isPressed)
    {
        if (!isPressed)
        {
            GameCanvas.letGo(GameCanvas.JUMP_BUTTON);
            rectFocusSkill.Active = false;
            return;
        }
        GameCanvas.hold(GameCanvas.JUMP_BUTTON, GameCanvas.UP);
        takeOver();
        skillBar.showRing(0);
        keyTouch = TOUCH_UP;
    }

    internal class IActionClickButSkill(MapScr me, int type, int index) : IActionQor
    {
        public void performAction() => me.clickButSkill(type, index);
    }

    class IActionClickMove(MapScr me, int type) : IActionQor
    {
        public void performAction() => me.clickMove(type);
    }
}
