/*
 * Carries out the commands for the hero's skills: spending points, binding a skill to a key and
 * using one. Commands enter through performSkillAction, and the cursor indexSelect decides which
 * template the point commands affect. Larger amounts take two steps, as doUpSkill opens a number
 * dialog and doSkillUpPoint checks what was typed.
 */
using System.Numerics;

namespace Kessar;

// Raising the selected skill, and putting it on a key.
public partial class MapScr
{
    const int MENU_KEYS = 5;

    /// <summary>
    /// Looked up afresh at each use. Null without a class or templates, or with the cursor outside
    /// the list, so callers check first.
    /// </summary>
    static SkillTemplate selectedSkill => Char.itMe().classChar?.skillTemplates?.ElementAtOrDefault(indexSelect);

    void performSkillAction(int idAction, mObjectQor p)
    {
        switch (idAction)
        {
            case SKILL_MENU: actdoKyNang(); break;
            case SKILL_ADD_ONE when selectedSkill != null:
                Service.gI().upSkill(selectedSkill.id, 1);
                setLCR();
                break;
            case SKILL_ASK_POINTS: doUpSkill(); break;
            case SKILL_ADD_TYPED: doSkillUpPoint(); break;
            case SKILL_ASSIGN: ganSkill(); break;
            case SKILL_KEY_MENU when selectedSkill != null: doSetKeySkill(selectedSkill); break;
            case SKILL_USE: doChooseSkill(); break;
            // Needs the skill as first object and the slot as text in the second; text that is no
            // number does nothing.
            case SKILL_PUT_ON_KEY when int.TryParse(p.arrObject[1].sValue, out int slot): putOnKey(p.arrObject[0].skillValue, slot); break;
        }
    }

    public void actdoKyNang() => MenuQor.gI().startAt([new(mText.cong, SKILL_ADD_ONE), new(mText.congNhieu, SKILL_ASK_POINTS)], 0);

    public void doUpSkill()
    {
        if (indexTitle is >= 1 and <= 4) GameCanvas.inputDlg.show(mText.INPUT_POINT, cmdSkillUp, TFieldQor.INPUT_TYPE_NUMERIC);
    }

    /// <summary>The request has one signed byte for the points.</summary>
    public void doSkillUpPoint()
    {
        // No number counts as 0 and is refused. With 200 points to spend, 127 passes and 128 is
        // refused, so the cast below cannot overflow.
        BigInteger points = GameCanvas.inputDlg.number ?? 0;
        if (points < 1 || points > Math.Min((int)Char.itMe().sPoint, sbyte.MaxValue)) GameCanvas.startOKDlg(mText.NOT_INPUT_POINT);
        else
        {
            if (selectedSkill != null) Service.gI().upSkill(selectedSkill.id, (int)points);
            GameCanvas.endDlg();
        }
    }

    public void ganSkill() => BagPopupQor.gI().ganSkill();

    public void doSetKeySkill(SkillTemplate template)
    {
        skillIdGan = (sbyte)template.id;
        // Slots count from 0 but labels from 1: slot 0 is shown as key 1.
        MenuQor.gI().startAt([.. Enumerable.Range(0, MENU_KEYS).Select(slot => new CommandGame(mText.PHIM + (slot + 1), this, DO_SET_KEY, slot))], 0);
    }

    void putOnKey(Skill skill, int slot)
    {
        if (skill == null || slot < 0 || slot >= listSkillFire.Length) return;
        setShortcut(slot, skill);
        saveSkill();
    }

    public void doChooseSkill()
    {
        // An empty slot or an index outside the list does nothing.
        if (listSkillFire.ElementAtOrDefault(selectedIndexSkill) is { } skill) doUseSkill(skill, false);
    }
}
