using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>
/// The ring of skill buttons round the fight button, and the button that changes the target.
/// The skill of slot 0 shows on the fight button; its place in the ring holds the jump button of the pad that has no way up.
/// </summary>
class SkillBar
{
    const int FIGHT = 0, ICON_SIZE = 20, FIGHT_ICON_SIZE = 34;

    // From the corner that a place is given by to the middle of its button.
    const int HALF_BUTTON = 12;

    // The types that MapScr.clickButSkill takes.
    const int RELEASED = 0, PRESSED = 1;

    // Where the change-focus button stands, from the first place of the ring: on it, or above the jump button.
    static readonly Vector2 onFirstPlace = new(0, 1), aboveJump = new(-2, -29);

    public UIObject[] buttons;
    public UIObject ring, changeFocus;
    CooldownIcon[] icons;

    static bool hasJumpButton => SettingPopupQor.typeControl == SettingPopupQor.T_2_HUONG;

    /// <summary>From a button's corner on the screen to its middle, counted from the displays' root.</summary>
    public static Vector2 middleOf(int x, int y) => new(x + HALF_BUTTON - GameCanvas.w / 2f, y + HALF_BUTTON - GameCanvas.h / 2f);

    static Vector2 placeOf(int slot) => middleOf(MapScr.xSkill[slot], MapScr.ySkill[slot]);

    public void paint(MapScr screen)
    {
        if (buttons == null) create(screen);
        if (hasJumpButton && buttons[FIGHT] == null) createButton(screen, FIGHT, LoadData.sprIconJump);
        if (changeFocus == null) createChangeFocus(screen);
        for (int slot = 0; slot < buttons.Length; slot++)
        {
            if (MapScr.listSkillFire[slot] is { } skill) paintSkill(screen, slot, skill);
            else empty(slot);
        }
    }

    void create(MapScr screen)
    {
        buttons = new UIObject[MapScr.listSkillFire.Length];
        icons = new CooldownIcon[buttons.Length];
        ring = mUILib.CreateImage(screen.objBg, 0, 0, LoadData.sprBgSkill[1]);
        ring.Active = false;
    }

    void createButton(MapScr screen, int slot, Sprite picture)
    {
        Vector2 at = placeOf(slot);
        ImageClickButton button = mUILib.createButton(screen.objBg, at.X, at.Y, picture, null);
        button.actionDown = new MapScr.IActionClickButSkill(screen, PRESSED, slot);

        // On the release, not on the click: a finger that slips off must leave neither the ring lit nor the hero jumping.
        button.actionUp = new MapScr.IActionClickButSkill(screen, RELEASED, slot);
        buttons[slot] = button.image;
        (button.image.Name, button.image.Active) = ("Skill " + slot, screen.isAbleSelectSkill);
    }

    void createChangeFocus(MapScr screen)
    {
        const int LONG_PRESS = 400;
        long focusPressedAt = long.MaxValue;
        Vector2 at = placeOf(FIGHT) + (hasJumpButton ? aboveJump : onFirstPlace);
        changeFocus = mUILib.createButton(screen.objBg, at.X, at.Y, LoadData.sprChangeFocus, new Call(release)).image;
        changeFocus.Get<ImageClickButton>().actionDown = new Call(() => focusPressedAt = Input.Moment);
        changeFocus.Name = "objChangeFocus";

        // A tap selects the next target; a long press lists the players to choose from.
        void release()
        {
            if (Input.Moment - focusPressedAt <= LONG_PRESS) screen.doButIcon(MapScr.BUT_CHANGE_FOCUS);
            else
            {
                if (MapScr.isClickTaskMain) screen.clearImgAuto();
                ListCharInMapPopupQor.gI().doShowCharInMap();
            }
        }
    }

    // A button is created only once its icon is there.
    void paintSkill(MapScr screen, int slot, Skill skill)
    {
        Sprite icon = ManagerImgSmall.getSpr(skill.template.iconId).spr;
        bool isBuilt = icons[slot] is { isGone: false };
        if (!isBuilt && icon != null) icons[slot] = createIcon(screen, slot, icon);
        if (!skill.isCooldown()) skill.paintCanNotUseSkill = false;
        if (icons[slot] is not { isGone: false } shown) return;

        Char me = Char.itMe();
        bool isShown = slot != FIGHT || me.hasEnemyAsTarget || me.isInFight;
        shown.show(icon, GameCanvas.getTime() - skill.lastTimeUseThisSkill, skill.coolDown, isShown);
    }

    CooldownIcon createIcon(MapScr screen, int slot, Sprite icon)
    {
        if (slot == FIGHT) return screen.imgFight == null ? null : new(screen.imgFight, icon, FIGHT_ICON_SIZE, "objIconSkill", isCovering: true);
        createButton(screen, slot, LoadData.sprBgSkill[0]);
        return new(buttons[slot], icon, ICON_SIZE, "icon");
    }

    void empty(int slot)
    {
        icons[slot]?.destroy();
        icons[slot] = null;
        if (slot != FIGHT && buttons[slot] != null) buttons[slot].Destroy();
    }

    public void showRing(int slot)
    {
        ring.Active = true;
        mUILib.setPosition(ring, placeOf(slot).X, placeOf(slot).Y);
    }

    /// <summary>Removes the buttons; the next paint builds those that are needed.</summary>
    public void clear()
    {
        if (buttons == null) return;
        for (int slot = 0; slot < buttons.Length; slot++) empty(slot);
        ring.Active = false;
    }
}
