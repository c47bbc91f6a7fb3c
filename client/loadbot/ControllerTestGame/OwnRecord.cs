/*
 * Applies the server's messages about the bot's own character to p. The two full records share one
 * path: readOwnCharacter, then the costumes, then finishOwnCharacter, which must follow each other
 * because they consume one reader in the order of the message. Skill messages go through learn,
 * which fills listSkill and listSkillFight, and then through sortSkill. Messages about growth read
 * parameters first and points afterwards.
 */
namespace Kessar;

// The bot's character in full, and its skills and growth.
public partial class ControllerTestGame
{
    void ownCharacter(Message m)
    {
        vItemMap.Clear();
        // An empty message only clears the items on the map; p keeps its record.
        if (m.reader().available() == 0) return;
        readOwnCharacter(m.reader(), isFirstChoice: _ => true);
        GlobalMessage.readCostumes(m.reader(), isSlotNamed: false);
        finishOwnCharacter(m.reader());
    }

    void ownCharacterChanged(Message m)
    {
        readOwnCharacter(m.reader(), isFirstChoice: skill => !skill.isBuff());
        p.listItemFushion = GlobalMessage.readCostumes(m.reader(), isSlotNamed: true);
        finishOwnCharacter(m.reader());
    }

    void readOwnCharacter(ReaderQor r, Predicate<Skill> isFirstChoice)
    {
        (currentCharViewInfo, p.lastNormalSkill) = (p, null);
        GlobalMessage.readPersonalRecord(r, p);
        readSkills(r);
        // A skill chosen earlier stays. If none matches, myskill remains null.
        p.myskill ??= p.listSkill.Find(isFirstChoice);
        readMoney(r);
        readBag(r);
        p.listItemBody = GlobalMessage.readBody(r);
    }

    void finishOwnCharacter(ReaderQor r)
    {
        p.iHuman = r.readBool();
        p.indexPhanThan = r.readByte();
        // The next step then either lands the bot on its floor or lets it drop to one.
        p.setStatus(Char.S_FALL);
    }

    void readSkills(ReaderQor r)
    {
        p.listSkill.Clear();
        p.listSkillFight.Clear();
        for (int n = r.readByte(); n > 0; n--) learn(r.readShort());
        sortSkill();
    }

    /// <summary>The server forgets the selected skill when it sends that skill again.</summary>
    void learn(int skillId)
    {
        // An unknown id is skipped, but it has been read, so the next id is still read correctly.
        if (ManagerDataGame.getSkill(skillId) is not { } skill) return;
        p.listSkill.Add(skill);
        if (!GlobalMessage.isForFight(skill)) return;
        if (skill.template.id == p.skillTemplateId) selectSkill(p.skillTemplateId);
        p.listSkillFight.Add(skill);
    }

    public void sortSkill() => p.listSkillFight = [.. p.listSkillFight.OrderBy(skill => skill.template.id)];

    void skillsLoaded(Message m)
    {
        readParamAndRefill(m);
        p.sPoint = m.reader().readShort();
        readSkills(m.reader());

        // The selected skill gets its new level.
        p.myskill ??= p.listSkill.FirstOrDefault();
        // On an empty list the predicate never runs, so a null myskill is not dereferenced.
        p.myskill = p.listSkill.FindLast(skill => skill.template.id == p.myskill.template.id) ?? p.myskill;
    }

    void skillLearnt(Message m)
    {
        // Emptying the slot instead of removing it keeps the indices of the other slots.
        p.listItemBag[m.reader().readIndex()] = null;
        learn(m.reader().readShort());
        sortSkill();
    }

    void levelLoaded(Message m)
    {
        p.readParam(m, "level");
        p.exp = m.reader().readLong();
        p.sPoint = m.reader().readShort();
        readPoints(m.reader());
    }

    void potentialRaised(Message m)
    {
        readParamAndRefill(m);
        readPoints(m.reader());
    }

    void classLoaded(Message m)
    {
        p.readParam(m, "class");
        GlobalMessage.readPotential(m.reader(), p);
        p.classChar = ManagerDataGame.getClass(m.reader().readByte());
        p.sPoint = m.reader().readShort();
        p.pPoint = m.reader().readShort();
        p.listSkill.Clear();
        p.listSkillFight.Clear();
        p.resetSkill();
    }

    void readParamAndRefill(Message m)
    {
        p.readParam(m, "refill");
        // A fallen bot is not refilled here; revived() does that.
        if (!p.isFallen) (p.HP, p.MP) = (p.maxHP, p.maxMP);
    }

    void readPoints(ReaderQor r)
    {
        p.pPoint = r.readShort();
        GlobalMessage.readPotential(r, p);
    }
}
