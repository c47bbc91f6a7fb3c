using Kessar.Engine;

namespace Kessar;

/// <summary>The skills of the hero's class: a strip to choose from, what the chosen one does, and the buttons that raise it or put it on a key.</summary>
public class SkillPage : Behaviour
{
    const int LABEL = 0x944328, POINTS = 0xFF9302;

    // The first clone cannot call a clone of this kind.
    const int FIRST_CLONE = 1, BARRED_TO_CLONE = 70;

    public readonly IconStrip strip;
    public readonly ButtonPair buttons;

    readonly mTextLib label, points;
    readonly ScrollList text;

    // The template's index in the class, by place in the strip.
    int[] listed;

    /// <summary>The index of the chosen template in the class.</summary>
    public int index { get; private set; }

    static Char me => Char.itMe();
    static SkillTemplate[] templates => me.classChar?.skillTemplates ?? [];

    public SkillTemplate template => templates.ElementAtOrDefault(index);
    public Skill learnt => template == null ? null : me.getSkill(template);

    public bool canRaise => isRaisable(learnt);
    public bool canAssign => learnt?.template.type is >= Skill.S_CLICK_USE_ATTACK and <= Skill.S_CLICK_LIVE;

    /// <summary>The first skill that takes a point; -1 if none does.</summary>
    public int firstRaisable => listed.FirstOrDefault(i => isRaisable(me.getSkill(templates[i])), -1);

    static bool isRaisable(Skill skill) => skill != null && skill.point < skill.template.maxPoint && !skill.isSkillPhanThan();

    public SkillPage(BagPopupQor window, UIObject page)
    {
        const float Y_LABEL = 10, Y_STRIP = 41, Y_TEXT = 65, FOOT = 31, Y_BUTTONS = 15;
        float w = window.wRect - 10, top = -window.hRect / 2;
        label = Label.left(page, mText.SKILL_POINT + ": ", 5 - w / 2, top + Y_LABEL, mUILib.TAHOMA_WHITE, LABEL);
        points = Label.after(label, "", mUILib.TAHOMA_BORDER_Red, POINTS);
        strip = new IconStrip(page, top + Y_STRIP, w, "rectKyNang", place => window.clickSkill(listed[place]));

        float hText = window.hRect - Y_TEXT - FOOT;
        text = new ScrollList(page, 0, top + Y_TEXT + hText / 2, w, hText, "rectSkillInfo", background: LoadData.sprBgTextKynang);
        buttons = new ButtonPair(page, -top - Y_BUTTONS, () => window.performPopup(BagPopupQor.RAISE_SKILL, 0), () => window.performPopup(BagPopupQor.ASSIGN_SKILL, 0));
        (buttons.left.obj.Name, buttons.right.obj.Name) = ("objButCongDiem", "objButGanSkill");
        refresh();
    }

    public void refresh()
    {
        points.setText($"{me.sPoint}");
        points.setLeft(label.x + label.width / 2, label.y);
        listed = [.. Enumerable.Range(0, templates.Length).Where(i => isListed(templates[i]))];
        strip.show([.. listed.Select(i => ((int?)templates[i].iconId, me.getSkill(templates[i]) != null))]);
        select(index);
    }

    static bool isListed(SkillTemplate template) => !template.isLock && !(template.id == BARRED_TO_CLONE && me.indexPhanThan == FIRST_CLONE);

    public void select(int chosen)
    {
        index = chosen;
        strip.select(Array.IndexOf(listed, index));
        buttons.show(canRaise ? mText.cong : null, canAssign ? mText.gan : null);
        buttons.left.setReady(me.sPoint > 0);
        BagPopupQor.isCongDiemYes = canRaise;
        if (template == null) text.showNote(mText.chuaCoKyNang);
        else SkillText.show(text, template, learnt);
    }
}
