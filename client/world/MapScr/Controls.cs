/*
 * Drives the hero from the keyboard, once per tick, in updateKey. Each stage may use up keys
 * before the next sees them: soft keys first, then open lists and item views, then shortcuts, and
 * last the movement that fits the hero's statusM. The stages share GameCanvas's key arrays and the
 * noted digit slots, so moving a stage changes who gets a key. Actual attacks are left to doFire,
 * doFireSkill and fireOn.
 */
namespace Kessar;

// Turns keys into actions of the hero.
public partial class MapScr
{
    /// <summary>Key codes of F1 and F2.</summary>
    const int KEY_BAG = -21, KEY_AUTO_PLAY = -22;

    const int EFF_REGENERATION = 21;

    /// <summary>Wading is so many times as fast as running; attacking is slower by so much.</summary>
    const float WADE_FACTOR = 1.5f, ATTACK_DRAG = 2;

    /// <summary>A jump is doubled near its top, once it rises slower than this: by key or pad, and by the jump button.</summary>
    const float DOUBLE_FROM = -4, DOUBLE_FROM_BUTTON = -6.5f;
    const float SECOND_JUMP = -9, DUST_BEHIND = 8;

    /// <summary>The slots of the digit keys 1 to 7.</summary>
    static readonly int[] digits = [1, 30, 3, 31, 32, 14, 7];

    /// <summary>
    /// Both properties hand out GameCanvas's own arrays, so setting an entry of press to false uses
    /// up that key for all later readers in the tick.
    /// </summary>
    static bool[] hold => GameCanvas.kHold;
    static bool[] press => GameCanvas.kPress;

    public override void keyPress(int keyCode)
    {
        // Zeroing keyPress below keeps a character typed into the chat line from also running a
        // shortcut in updateShortKeys.
        if (!ChatTextFieldQor.gI().isShow) return;
        ChatTextFieldQor.gI().keyPressed(keyCode);
        GameCanvas.keyPress = 0;
    }

    /// <summary>After an early return, pressed keys wait for the next tick.</summary>
    public override void updateKey()
    {
        MsgMiniPoppupQor.gI().update();
        if (GameCanvas.menu != null || GameCanvas.isLessonSeen || locksKeys) return;
        if (!ChatTextFieldQor.gI().isShow)
        {
            updateKeyTouchControl();
            updateSoftKeys();
        }
        updateSelectList();
        updateKeyBuyItemUI();
        if (isLockKey) GameCanvas.clearKeyHold();
        else
        {
            if (Char.isLockKey) return;
            if (isKeysFree) updateShortKeys();
            // Steering by hand ends auto-play and guidance. The down key is not among these keys.
            if (hold[GameCanvas.UP] || hold[GameCanvas.LEFT] || hold[GameCanvas.RIGHT]) clearImgAuto();
            // Digits are noted before the skill check, since that check returns early: a digit
            // pressed while a skill is still being painted stays in pressedSlot until updateMove
            // next runs.
            noteDigit();
            if (Char.itMe().skillPaint != null) return;
            updateMove(Char.itMe());
            scrollWheel.update();
        }
        GameCanvas.clearKeyPressed();
    }

    bool isKeysFree => GameCanvas.menu == null && !isOpenUI();

    /// <summary>A centre command takes the attack key before the hero does.</summary>
    void updateSoftKeys()
    {
        perform(GameCanvas.SOFT_LEFT, left);
        perform(GameCanvas.SOFT_RIGHT, right);
        perform(GameCanvas.FIRE, center);

        static void perform(int key, CommandGame command)
        {
            if (!press[key] || command == null) return;
            // The key is used up before the command runs; otherwise fire() would see the same
            // press later in this tick and attack as well.
            press[key] = GameCanvas.isTouchRelease[0] = false;
            keyTouch = -1;
            if (key != GameCanvas.FIRE) GameCanvas.isTouchClick[0] = false;
            command.performAction();
            if (key != GameCanvas.FIRE) MySound.playClick();
        }
    }

    void updateShortKeys()
    {
        if (press[GameCanvas.HP_POTION])
        {
            doUseHP(false);
            GameCanvas.clearKeyPressed();
        }
        if (press[GameCanvas.MP_POTION])
        {
            doUseMP();
            GameCanvas.clearKeyPressed();
        }
        // The pattern also fails when tfChat is null. Letters and space then fall to the default
        // case, while the two function keys still work.
        bool canType = MsgMiniPoppupQor.gI().tfChat is { isFocus: false };
        switch (GameCanvas.keyPress)
        {
            case 'M' or 'm' when canType: doMenu(); break;
            case KEY_BAG: doHanhTrang(); break;
            case KEY_AUTO_PLAY: toggleAuto(); break;
            case ' ' when canType: beginLine(); break;
            // Returning here leaves the pressed keys alone, so that attack and jump still reach
            // updateMove in this tick.
            default: return;
        }
        MySound.playClick();
        GameCanvas.keyPress = 0;
        GameCanvas.clearKeyPressed();
    }

    /// <summary>The shortcut whose key is held, and the one whose key was pressed, which waits for the end of a skill as the attack key does.</summary>
    int heldSlot = -1, pressedSlot = -1;

    /// <summary>If several keys are held, the one pressed last counts.</summary>
    void noteDigit()
    {
        // FindIndex gives -1 if no digit is newly pressed. Example: with key 1 held, pressing key
        // 2 sets heldSlot to 1; when key 2 is released, the search for held keys brings it back to
        // 0.
        int pressed = Array.FindIndex(digits, static key => hold[key] && GameCanvas.isKeyPressed(key));
        if (pressed >= 0) heldSlot = pressed;
        else if (heldSlot < 0 || !hold[digits[heldSlot]]) heldSlot = Array.FindIndex(digits, static key => hold[key]);
        if (!isKeysFree) heldSlot = -1;
        else if (pressed >= 0) pressedSlot = pressed;
    }

    void fireSkills()
    {
        // A new press goes before a held key. The attack key counts here from the tick after its
        // press, because fire() handles the press itself.
        if (pressedSlot >= 0) doFireSkill(pressedSlot, false);
        else if (heldSlot >= 0) doFireSkill(heldSlot, true);
        else if (hold[GameCanvas.FIRE] && !press[GameCanvas.FIRE]) fireOn();
    }

    void updateMove(Char me)
    {
        bool canUseSkills = me.statusM is Char.S_STAND or Char.S_RUN or Char.S_JUMP or Char.S_FALL or Char.S_WATER_RUN;
        if (canUseSkills && isKeysFree) fireSkills();
        // Cleared even if the status allowed no skill, so a digit pressed in such a state is
        // dropped and does not go off later.
        pressedSlot = -1;
        float speed = me.getSpeed();
        switch (me.statusM)
        {
            case Char.S_STAND: moveStanding(me, speed); break;
            case Char.S_RUN: moveRunning(me, speed); break;
            case Char.S_JUMP: moveJumping(me, speed); break;
            case Char.S_FALL: moveFalling(me, speed); break;
            case Char.S_WATER_RUN:
                fire();
                leap(me);
                steerAt(me, WADE_FACTOR * speed);
                break;
            case Char.S_ATTACK:
                // A press during an attack is dropped, not queued. Holding the key still repeats
                // the attack through fireOn once the status allows skills.
                press[GameCanvas.FIRE] = false;
                leap(me);
                steerAt(me, speed - ATTACK_DRAG);
                break;
            case Char.S_WATER_DOWN:
                fire();
                leap(me);
                break;
        }
    }

    void moveStanding(Char me, float speed)
    {
        if (fire()) return;
        bool isFree = !me.isLockMove && !me.isBlinking;
        // Up takes precedence over left and right, and returns even if the hero is locked: no run
        // starts while it is held.
        if (hold[GameCanvas.UP])
        {
            if (isFree) setCharJump(0);
            return;
        }
        if (hold[GameCanvas.LEFT] || hold[GameCanvas.RIGHT]) me.isAttack = false;
        int side = steer(me);
        if (side == 0 || !isFree) return;
        me.vx = side * speed;
        me.setStatus(Char.S_RUN);
    }

    void moveRunning(Char me, float speed)
    {
        if (fire()) return;
        if (hold[GameCanvas.UP])
        {
            // Unlike the jump from standing, which sets vx to 0, this one keeps the running speed.
            takeOff(me, me.jumpSpeed());
            me.sendMove(true);
            me.sendMove(me.vx, me.vy);
        }
        int side = steer(me);
        if (side != 0) me.vx = side * speed + me.bonusSpeed;
    }

    void moveJumping(Char me, float speed)
    {
        fire();
        int side = steer(me);
        if (side != 0) drift(me, side * speed);
        // cp1 counts the second jumps since take-off, which limits them to one. Upward speeds are
        // negative: at vy = -5 a jump by button can already be doubled, but one by key must first
        // slow to above -4.
        bool hasSecondJump = me.canJumpHigh && me.cp1 == 0;
        bool isNearTop = me.vy > (isJumpByButJump ? DOUBLE_FROM_BUTTON : DOUBLE_FROM);
        if (!hold[GameCanvas.UP] || !hasSecondJump || !isNearTop) return;
        me.cp1++;
        me.vy = SECOND_JUMP;
        me.sendMove(me.vx, me.vy);
        me.startEffBuocChan(me.dir, me.x - me.dir * DUST_BEHIND, me.y);
    }

    void moveFalling(Char me, float speed)
    {
        fire();
        if (press[GameCanvas.UP]) GameCanvas.clearKeyPressed();
        int side = steer(me);
        // In a fall the keys can only reverse a sideways flight: with vx = 3, left gives a
        // negative product and turns it, while a straight fall (vx = 0) stays straight.
        if (me.vx * side < 0) drift(me, side * speed);
    }

    /// <summary>Turns the hero if the key points the other way, and returns 0; else returns the side to move to, 0 for none.</summary>
    static int steer(Char me)
    {
        // Left wins if both keys are held. A change of direction costs one tick: the first call
        // turns the hero, the next one returns the side.
        int side = hold[GameCanvas.LEFT] ? -1 : hold[GameCanvas.RIGHT] ? 1 : 0;
        if (side == 0 || side == me.dir) return side;
        me.dir = (sbyte)side;
        return 0;
    }

    static void steerAt(Char me, float speed)
    {
        int side = steer(me);
        if (side != 0 && !me.isLockMove) me.vx = side * speed;
    }

    static void drift(Char me, float vx)
    {
        // The server is told of a change of speed only; a key held in the air would otherwise send
        // a message every tick.
        if (me.vx == vx) return;
        me.vx = vx;
        me.sendMove(me.vx, me.vy);
    }

    /// <summary>
    /// Returns true for a used press even if no attack came of it; standing and running heroes then
    /// skip their movement for this tick. Setting isShortcut marks the press as deliberate, which
    /// meetPlayer needs to open the player menu.
    /// </summary>
    bool fire()
    {
        if (!press[GameCanvas.FIRE]) return false;
        press[GameCanvas.FIRE] = false;
        isShortcut = true;
        Char.itMe().retarget();
        doFire(false);
        return true;
    }

    /// <summary>Jumps out of the water, or out of an attack.</summary>
    static void leap(Char me)
    {
        if (hold[GameCanvas.UP] && !me.isLockMove) takeOff(me, -me.disMoveY);
    }

    static void takeOff(Char me, float vy)
    {
        me.vy = vy;
        me.setStatus(Char.S_JUMP);
        // Resetting cp1 allows the new jump its second one in moveJumping.
        me.cp1 = 0;
    }

    /// <summary>
    /// Replaces the sideways speed by cvx and reports the jump, whereas setCharJumpAtt keeps the
    /// speed and sends nothing itself.
    /// </summary>
    public void setCharJump(float cvx)
    {
        Char me = Char.itMe();
        if (me.isOnlyMoveLR()) return;
        me.vy = me.jumpSpeed();
        me.vx = cvx;
        me.sendMove(me.vx, me.vy);
        me.setStatus(Char.S_JUMP);
        me.cp1 = 0;
    }

    public void setCharJumpAtt()
    {
        Char me = Char.itMe();
        if (!me.isOnlyMoveLR()) takeOff(me, me.jumpSpeed());
    }

    public void doUseHP(bool isAuto)
    {
        // No potion is drunk while regeneration has more than one second left; in its last second
        // the next one may follow.
        if (Char.itMe().getEffByID(EFF_REGENERATION) is { } regeneration && regeneration.secondsLeft() > 1) return;
        Char.itMe().doUsePotion(ItemGame.T_HP, isAuto);
    }

    public void doUseMP(bool isAuto = false) => Char.itMe().doUsePotion(ItemGame.T_MP, isAuto);

    /// <summary>An open list takes all keys.</summary>
    public void updateSelectList()
    {
        bool isTeam = TeamListPopupQor.isPaintTeam, isFindTeam = TeamListPopupQor.isPaintFindTeam;
        bool isListOpen = isShowRankedList || isTeam || isFindTeam || FriendListPopupQor.isPaintFriend || isShowEnemies
            || ListCharInMapPopupQor.isPaintCharInMap || isShowList;
        // These early returns come before the clearing below, so keys still reach the hero while
        // the auction's purchase view or an empty party list is open.
        if (!isListOpen || isShowAuctionBuy) return;
        if (isTeam && TeamListPopupQor.listParty.Count == 0) return;
        if (isTeam) TeamListPopupQor.gI().setPartyCommand();
        else if (isFindTeam) TeamListPopupQor.gI().refreshFindTeam();
        else if (isShowEnemies) setEnemiesCommand();
        else if (isShowList) setDunListCommand();
        else if (isShowRankedList) setRankedListCommand();
        GameCanvas.clearKeyHold();
        GameCanvas.clearKeyPressed();
    }

    /// <summary>An open item view takes all keys.</summary>
    public void updateKeyBuyItemUI()
    {
        // Under a dialog the keys are left uncleared.
        if (GameCanvas.currentDlg != null || !isPaintUI()) return;
        if (indexTitle == 0) updateKeyBuyItemUITitle();
        if (isShowAuctionSale && indexTitle > 0 && indexMenu == 0) updateCommandForUI();
        GameCanvas.clearKeyHold();
        GameCanvas.clearKeyPressed();
    }

    /// <summary>Does nothing: Char runs auto-play itself.</summary>
    public void checkAuto() { }
}
