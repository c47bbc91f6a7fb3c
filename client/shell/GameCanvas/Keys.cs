using Kessar.Engine;

namespace Kessar;

public partial class GameCanvas
{
    /// <summary>The number of slots that are cleared; the item keys after them keep their presses.</summary>
    const int SLOTS = 14;

    static readonly int[] moveSlots = [UP, LEFT, RIGHT, DOWN];

    static int slotOf(int keyCode) => keyCode switch
    {
        '0' => 0,
        '1' => 1,
        '2' => 30,
        '3' => 3,
        '4' => 31,
        '5' => 32,
        '6' => 14,
        '7' => 7,
        '9' => 9,
        '*' => HP_POTION,
        '#' => MP_POTION,
        -1 or -38 or 'w' or 'W' => UP,
        -2 or -39 or 's' or 'S' => DOWN,
        -3 or 'a' or 'A' => LEFT,
        -4 or 'd' or 'D' => RIGHT,
        -5 or 10 => FIRE,
        -6 or -21 => SOFT_LEFT,
        -7 or -22 => SOFT_RIGHT,
        _ => -1,
    };

    static bool isMoveLetter(int keyCode) => keyCode > 0 && moveSlots.Contains(slotOf(keyCode));

    public void keyPressedz(int keyCode)
    {
        bool isCharacter = keyCode is (>= '0' and <= '9') or (>= 'A' and <= 'z');
        bool isEditKey = keyCode is -22 or -21 or -8 or -5 or 8 or 10 or 13 or 31 or 32;
        // A key for walking or attacking does not replace one that the next step has not processed yet.
        bool isBesideAnother = keyCode > 0 && slotOf(keyCode) >= 0 && unseen.Contains(keyPress);
        if ((isCharacter || isEditKey) && !isBesideAnother) keyPress = keyCode;
        notePress(keyCode);
        mapKeyPress(keyCode);
    }

    public void keyReleasedz(int keyCode) => letGo(keyCode);

    /// <summary>Passes the key to the topmost window, else stores it in its slot.</summary>
    public static void mapKeyPress(int keyCode)
    {
        // Typed letters do not move the hero or use potions, and the field itself handles the return key.
        bool isTyping = Modal.isTyping;
        int slot = isTyping && keyCode > 0 ? -1 : slotOf(keyCode);
        // Only the arrow keys move the key cursor; W, A, S and D do not.
        int slotForHand = isMoveLetter(keyCode) ? -1 : slot;
        // The new dialog gets the key too, and ignores it.
        if (slotForHand == DOWN && !isTyping) topRequestDialog?.moveToDialog();
        if ((isTyping && slot == FIRE) || giveToCursor(slotForHand))
        {
            keyPress = 0;
            return;
        }

        // The Down key only moves the key cursor.
        bool isWalk = slot is UP or LEFT or RIGHT;
        bool isForWindow = isWindowOpen;
        // "Please wait" does not count as a window.
        if (currentDlg == null) LastInput.isPlaying = !Modal.isCovered(objPopup, except: waitdlg?.modal);
        if (keyCode == ' ' && !isTyping && MapScr.isListening)
        {
            MapScr.gI().beginLine();
            MySound.playClick();
            keyPress = 0;
            return;
        }
        bool isChat = ChatTextFieldQor.gI().isShow || MsgMiniPoppupQor.gI().tfChat is { isFocus: true };
        giveToWindow(keyCode);
        if (isForWindow)
        {
            keyPress = 0;
            clearKeyPressed();
            // A walking key that is pressed during a wait or while the map loads takes effect afterwards.
            bool isSettingOff = isWalk && !isTyping && (isLoading || UnderWay.isWaiting);
            if (!isSettingOff) return;
            if (Modal.beneathWait == null) stopAuto(isDirection: true);
            hold(keyCode, slot);
            return;
        }
        if (isChat || slot < 0) return;
        if (isWalk || slot == FIRE) stopAuto(isWalk);
        // The return key creates no character.
        if (slot == FIRE && currentScr is CreatePlayerScr) return;
        kPress[slot] = true;
        hold(keyCode, slot);
    }

    /// <summary>
    /// Escape closes the topmost window. On the login screen without windows it ends the program,
    /// whose own window may have no border with a close button.
    /// </summary>
    public static void keyEscape()
    {
        // While a chat line is open, Escape closes the dialog, not the line.
        bool isLineBeside = ChatTextFieldQor.gI().isShow && currentDlg != null && currentDlg.modal != null;
        if (isLineBeside)
        {
            Input.DropTyped();
            currentDlg.modal.keys.take(SOFT_RIGHT);
            return;
        }
        if (giveToCursor(SOFT_RIGHT)) return;
        bool isBareLogin = currentScr == selectsvScr && !isWindowOpen && !isLoading;
        if (isBareLogin) startY_NDlg(mText.banCoMuonTHoat, CanvasAction.QUIT, null, CanvasAction.CLOSE, null);
    }

    static bool giveToCursor(int slot) => Modal.top != null && Modal.top.keys.take(slot);

    static void giveToWindow(int keyCode)
    {
        if (currentDlg != null) run(currentDlg, dialog => dialog.keyPress(keyCode));
        else if (currentPop != null && !Modal.isCovered(objMenu)) run(currentPop, popup => popup.keyPress(keyCode));
        else if (!isScreenCovered) run(currentScr, screen => screen.keyPress(keyCode));
    }

    /// <summary>A window covers the screen, whose layers are below that of the popups.</summary>
    static bool isScreenCovered => Modal.isCovered(objPopup);

    /// <summary>
    /// A window or a dialog is open. The screen gets no keys then, even if the window has no cover, and must not find them
    /// when that is closed.
    /// </summary>
    public static bool isWindowOpen => isScreenCovered || currentDlg != null || currentPop != null;

    public static void mapKeyRelease(int keyCode)
    {
        bool isHeld = isHeldBy(keyCode);
        drop(keyCode);
        int slot = slotOf(keyCode);
        if (slot < 0) return;
        if (keyCode is '2' or '4' or '5' or '6') kPress[slot] |= isHeld && !isWindowOpen;
        else if (isMoveLetter(keyCode)) kPress[slot] = false;
        else if (slot is not (UP or LEFT or RIGHT or DOWN)) kReleas[slot] = true;
    }

    /// <summary>
    /// A direction key ends guidance and auto-play. The attack key only pauses guidance, since it may address a character on the way.
    /// Nothing ends while the hero is dead or the player is logged out: guidance or auto-play continues afterwards.
    /// </summary>
    static void stopAuto(bool isDirection)
    {
        if (currentScr is not MapScr || Char.mChar is not { isKilled: false }) return;
        if (isDirection)
        {
            MapScr.gI().takeOver();
            return;
        }
        Char.mChar.endRepeatedFire();
        MapScr.gI().pauseGuidance();
    }

    /// <summary>Whether the key of a slot was pressed. Clears the press.</summary>
    public static bool isKeyPressed(int index)
    {
        bool isPressed = kPress[index];
        kPress[index] = false;
        return isPressed;
    }

    public static void clearKeyPressed()
    {
        Array.Clear(kPress, 0, SLOTS);
        clearClicks();
    }

    public static void clearKeyReleased() => Array.Clear(kReleas, 0, SLOTS);
}
