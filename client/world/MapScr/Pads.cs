using System.Numerics;
using Kessar.Engine;

namespace Kessar;

// The movement pads and buttons under the player's fingers.
public partial class MapScr
{
    /// <summary>Kinds of pads, SettingPopupQor.typeControl.</summary>
    const int PAD_ARROWS = SettingPopupQor.T_3_HUONG, PAD_BUTTONS = SettingPopupQor.T_2_HUONG, PAD_STICK = SettingPopupQor.T_ANALOG, PADS = 3;

    /// <summary>From the pad's centre: where it begins to count, where up does, and the stick's reach.</summary>
    const int DEAD_ZONE = 11, UP_ZONE = 25, REACH = 60;

    /// <summary>mScreen.keyTouch for up; left and right are their keys.</summary>
    const int TOUCH_UP = 3;

    const int A_LEFT = 0, A_RIGHT = 1, A_UP = 2;

    static int typePad => SettingPopupQor.typeControl;

    /// <summary>The finger that holds a button, in design units from the top left.</summary>
    static Vector2 finger(ImageClickButton button) =>
        new(button.eventData.Position.X / GameMidlet.zoomLevel, GameCanvas.h - button.eventData.Position.Y / GameMidlet.zoomLevel);

    public void updateKeyTouchControl()
    {
        keyTouch = -1;
        if (isNotPaintTouchControl()) return;
        bool isHandled = false;
        if (ImageClickButton.isHeld(clickCheckMove) && Char.itMe().HP > 0 && typePad != PAD_BUTTONS)
        {
            (int angle, int distance) = fromPad();
            if (distance > REACH && typePad == PAD_ARROWS) return;
            isHandled = steerPad(angle, Math.Min(distance, REACH));
        }
        if (typePad == PAD_BUTTONS && (ImageClickButton.isHeld(clickControlLeft) || ImageClickButton.isHeld(clickControlRight)))
        {
            if (clickControlRight.isEnter) isHandled = holdSide(GameCanvas.RIGHT, GameCanvas.LEFT);
            if (clickControlLeft.isEnter) isHandled = holdSide(GameCanvas.LEFT, GameCanvas.RIGHT);
        }
        if (GameCanvas.isTouchRelease[0]) hold[1] = false;
        if (!isHandled) touchFocus();
    }

    /// <summary>Holds the keys of the sector under the finger. True when the touch meant a direction.</summary>
    bool steerPad(int angle, int distance)
    {
        moveKnob(angle, distance);
        releasePad();
        if (distance < DEAD_ZONE) return false;
        // Letting go is then no click on whoever stands beneath the pad.
        clickCheckMove.isAbleTouchKey = false;
        Char me = Char.itMe();
        me.iAutoFire = 0;
        (int key, bool isLeft, bool isRight, bool isUp) = angle switch
        {
            < 28 or >= 270 => (GameCanvas.RIGHT, false, true, false),
            <= 66 => (GameCanvas.RIGHT, false, true, true),
            <= 120 => (TOUCH_UP, false, false, distance > UP_ZONE),
            <= 156 => (GameCanvas.LEFT, true, false, true),
            _ => (GameCanvas.LEFT, true, false, false),
        };
        keyTouch = key;
        takeOver(me);
        if (!isLeft && !isRight && !isUp) return false;
        resetAuto();
        showArrows(isLeft, isRight, isUp);
        (hold[GameCanvas.LEFT], hold[GameCanvas.RIGHT], hold[GameCanvas.UP]) = (isLeft, isRight, isUp);
        return true;
    }

    bool holdSide(int key, int other)
    {
        Char me = Char.itMe();
        takeOver(me);
        me.iAutoFire = 0;
        keyTouch = key;
        (hold[key], hold[other]) = (true, false);
        resetAuto();
        endAutoPlay();
        return true;
    }

    static void takeOver(Char me)
    {
        leaveChat();
        me.stopFindPath();
    }

    static void leaveChat() => MsgMiniPoppupQor.gI().tfChat?.setFocus(false);

    static void releasePad() => hold[GameCanvas.UP] = hold[GameCanvas.LEFT] = hold[GameCanvas.RIGHT] = false;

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

    void showArrows(bool isLeft, bool isRight, bool isUp)
    {
        if (imgControl_3Huong == null || typePad != PAD_ARROWS) return;
        show(A_LEFT, isLeft);
        show(A_RIGHT, isRight);
        show(A_UP, isUp);

        void show(int arrow, bool isPressed)
        {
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

    /// <summary>The panel under the pad: pressed (0) or let go (1).</summary>
    public void clickMove(int type)
    {
        // Also under a view that opened meanwhile: the player would run on by himself once it is closed.
        if (type == 1)
        {
            releasePad();
            clickCheckMove.isAbleTouchKey = true;
        }
        if (isPaintPopup()) return;
        clearImgAuto();
        if (type == 0)
        {
            timeClickMove = 1;
            return;
        }
        if (rectAnalog != null) movePad(xAna, yAna);
        clickButAnalog(0);
        showArrows(false, false, false);
    }

    /// <summary>The tick after a press: the floating stick comes to the finger.</summary>
    void pressPad()
    {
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
        Char.isManualFocus = false;
        clearImgAuto();
        if (t == 0)
        {
            releasePad();
            return;
        }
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
            if (Char.itMe().isFireRested) doUseSkill(listSkillFire[index], false);
            isShortcut = true;
        }
    }

    void clickJump(bool isPressed)
    {
        hold[GameCanvas.UP] = isJumpByButJump = isPressed;
        if (!isPressed)
        {
            rectFocusSkill.Active = false;
            return;
        }
        clearImgAuto();
        skillBar.showRing(0);
        Char me = Char.itMe();
        if (me.isFindPath)
        {
            me.cleanFindPath();
            cleanFindPathMap();
        }
        me.iAutoFire = 0;
        keyTouch = TOUCH_UP;
        resetAuto();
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
