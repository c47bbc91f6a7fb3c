/*
 * Writes a skill's title, description and ranks into a scrolling area. show branches on learnt:
 * null leads to addUnlearnt, which previews one rank, anything else to addLearnt, which gives the
 * present rank and the next if there is one. Both describe a rank through addRank. The rows appear
 * with the last call in show, in the order they were added.
 */
namespace Kessar;

/// <summary>The description of a skill, its effects at the hero's rank, and those at the next.</summary>
public static class SkillText
{
    const int UNLEARNT = 0xE72626;

    public static void show(ScrollList area, SkillTemplate template, Skill learnt)
    {
        PageRows rows = new(area, Colors.inkHeading, Colors.inkValue);
        rows.title(template.name);
        rows.paragraph(template.des);
        // A type without a text gives null, for which paragraph adds no line.
        rows.paragraph(mText.hoTroBiDong.ElementAtOrDefault(template.type));
        if (learnt == null) addUnlearnt(rows, template);
        else addLearnt(rows, template, learnt);
        rows.show("listSkillInfo", template);
    }

    // The first of several ranks is the one without points.
    static void addUnlearnt(PageRows rows, SkillTemplate template)
    {
        rows.line($"{mText.LEVELMAX}: {template.maxPoint}");
        rows.line(mText.chuaHoc, color: UNLEARNT);
        // Takes the second rank of several, the sole rank if there is one, and nothing from an
        // empty list.
        if (template.skills.Take(2).LastOrDefault() is { } first) addRank(rows, first);
    }

    static void addLearnt(PageRows rows, SkillTemplate template, Skill learnt)
    {
        bool isMastered = learnt.point == template.maxPoint;
        rows.pair(mText.LEVELMAX + ": ", template.maxPoint);
        rows.line(isMastered ? mText.LEVELEDMAX : mText.LEVELNOW + learnt.point, mUILib.tahoma_7_blue, PageRows.OWN);
        addRank(rows, learnt);

        // Finds the learnt rank by comparing objects, not points. If learnt is not itself in the
        // template's list, everything is skipped and no next rank is shown.
        Skill next = template.skills.SkipWhile(rank => rank != learnt).ElementAtOrDefault(1);
        if (isMastered || next == null) return;
        rows.line(mText.LEVELNEXT + next.point, mUILib.tahoma_7_red, PageRows.OWN);
        addRank(rows, next);
    }

    static void addRank(PageRows rows, Skill rank)
    {
        string needed = $"{mText.LEVELNEED} {rank.level}</color>";
        if (Char.itMe().level < rank.level) rows.line(needed, mUILib.tahoma_7_red, PageRows.OWN);
        else rows.line(needed);

        if (!rank.isPassive())
        {
            rows.pair(mText.MAX_FIGHT + ": ", rank.maxFight);
            rows.pair(mText.MANA_USE + ": ", rank.manaUse);
            rows.pair(mText.RANGE_ATTACK + ": ", rank.dx);
            rows.pair(mText.TIME_LOOP + ": ", mText.count(rank.strTimeReplay(), mText.SECOND));
        }
        foreach (SkillOPT option in rank.options ?? []) addOption(rows, option.getOptionString());
    }

    // On one line, name and value stand without their colon.
    static void addOption(PageRows rows, string text)
    {
        // "Damage: 50" splits into "Damage" and " 50", which join to "Damage 50". A text too wide
        // for one line keeps its colon and is wrapped.
        if (rows.fits(text)) rows.line(string.Concat(text.Split(':').Take(2)));
        else rows.paragraph(text);
    }
}
