/*
 * Covers the bag window with a modal layer on which the keys of the skill bar are drawn at their
 * screen positions. The constructor creates the skill's icon and the prompt once, then refresh
 * builds the keys and crosses from MapScr.listSkillFire. Clicks change no slot here: they hand a
 * command and the slot to window.performPopup. After the slots change, refresh must be called for
 * the drawing to follow.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>A copy of the skill bar, in its place on the screen, to choose the key of a skill or to clear keys.</summary>
public class KeyOverlay
{
    const int FIGHT = 0, FIGHT_ICON = 40, ICON = 20, CROSS = 16, CAPTION = 0xFFE3C5, OUTLINE = 0x4A2010;

    // From the corner that the fight button is placed by to its middle.
    const int HALF_FIGHT = 34;

    public readonly Modal modal;

    readonly BagPopupQor window;
    readonly UIObject bar;

    public KeyOverlay(BagPopupQor window, SkillTemplate skill)
    {
        const float Y_ICON = -34;
        this.window = window;
        modal = Modal.cover(window.objBg, "ganSkill", Modal.CLEAR).onTap(window, BagPopupQor.TAP_BESIDE);
        createIcon(modal.root, new(0, Y_ICON), skill, FIGHT_ICON);
        write(modal.root, mText.chonPhimCho + skill.name);
        // Holds just the keys and crosses, so refresh can empty it without losing the icon and the
        // prompt. It must exist before refresh runs.
        bar = mUILib.CreatePanel(modal.root, 0, 0, 0, 0, "keys");
        refresh();
    }

    /// <summary>Draws the crosses last, since each reaches over the neighbouring key.</summary>
    public void refresh()
    {
        bar.DestroyChildren();
        Skill[] slots = MapScr.listSkillFire;
        for (int slot = 0; slot < slots.Length; slot++) createKey(slot, slots[slot]);
        for (int slot = 0; slot < slots.Length; slot++)
            if (slots[slot] != null) createCross(slot);
    }

    /// <summary>
    /// The fight button's position counts from the screen's corner, the panel's from its middle:
    /// with a screen 480 wide and xF at 400, x becomes 400 + 34 - 240 = 194.
    /// </summary>
    static Vector2 placeOf(int slot) => slot == FIGHT
        ? new(MapScr.xF + HALF_FIGHT - GameCanvas.w / 2f, MapScr.yF + HALF_FIGHT - GameCanvas.h / 2f)
        : SkillBar.middleOf(MapScr.xSkill[slot], MapScr.ySkill[slot]);

    void createKey(int slot, Skill skill)
    {
        Vector2 at = placeOf(slot);
        Sprite face = slot == FIGHT ? LoadData.sprFight[0] : LoadData.sprBgSkill[0];
        UIImage key = mUILib.createButton(bar, at.X, at.Y, face, new Call(() => window.performPopup(BagPopupQor.PICK_KEY, (short)slot))).image;
        key.Name = "Skill " + slot;
        // An empty key shows its number counted from 1, so slot 1 reads "2"; an empty fight key
        // stays without text.
        if (skill != null) createIcon(key, default, skill.template, slot == FIGHT ? FIGHT_ICON : ICON);
        else if (slot != FIGHT) write(key, $"{slot + 1}");
    }

    static void write(UIObject on, string text) => mUILib.createFont(on, text, 0, 0, mUILib.TAHOMA_BORDER_WHITE, CAPTION, OUTLINE, 1);

    static void createIcon(UIObject parent, Vector2 at, SkillTemplate skill, float side)
    {
        UIImage icon = mUILib.CreateImage(parent, at.X, at.Y, side, side, ManagerImgSmall.getSpr(skill.iconId).spr);
        IconWatch.on(icon, () => icon.Sprite = ManagerImgSmall.getSpr(skill.iconId).spr);
    }

    void createCross(int slot)
    {
        Sprite key = LoadData.sprBgSkill[0];
        // Puts the cross at the key's upper right. For a key of 24 by 24 it is moved by 6 and -16,
        // or by 6 and -21 on the fight key.
        Vector2 at = placeOf(slot) + new Vector2(mUILib.getWidth(key) / 2 - 6, -mUILib.getHeight(key) / 2 - (slot == FIGHT ? 9 : 4));
        Call clear = new(() => window.performPopup(BagPopupQor.CLEAR_KEY, (short)slot));
        mUILib.createButton(bar, at.X, at.Y, CROSS, CROSS, LoadData.sprClose, clear).Name = "clear " + slot;
    }
}
