/*
 * Keeps the hero's skills, potential, points and skill bar in step with the server. Every skill
 * enters through learn, which fills listSkill and, for those usable in a fight, listSkillFight, so
 * the two lists must be cleared together. Handlers read their fields in wire order first and then
 * refresh the map and the bag popup. skillBarLoaded is the widest path: it restores skill sets,
 * then optional buffs, then optional auto-play settings, depending on how many bytes are left.
 */
namespace Kessar;

// The hero's skills, potential and skill bar.
public partial class GlobalMessage
{
    /// <summary>255 on the wire.</summary>
    const short NO_SKILL = -1;

    /// <summary>
    /// These are values of template.type. Types above PASSIVE up to and including LAST_FOR_FIGHT
    /// can be used in a fight, so BUFF is among them.
    /// </summary>
    const int PASSIVE = 0, BUFF = 2, LAST_FOR_FIGHT = 4;

    /// <summary>
    /// The widths differ: the first two values are shorts, the last two ints.
    /// </summary>
    internal static void readPotential(ReaderQor r, Char me)
    {
        me.potential[0] = r.readShort();
        me.potential[1] = r.readShort();
        me.potential[2] = r.readInt();
        me.potential[3] = r.readInt();
    }

    /// <summary>Reads all skills. If none is chosen, the first that is no buff becomes the chosen one.</summary>
    static void readSkills(ReaderQor r, Char me)
    {
        me.listSkill.Clear();
        me.listSkillFight.Clear();
        // An unknown skill comes back from learn as null, fails the pattern and is passed over. An
        // already chosen skill stays, because ??= assigns only to null.
        for (int n = r.readByte(); n > 0; n--)
            if (learn(me, r.readShort()) is { template.type: not BUFF } skill) me.myskill ??= skill;
        MapScr.gI().sortSkill();
    }

    /// <summary>
    /// Returns null for an id without a known skill, and then leaves both lists as they were.
    /// </summary>
    static Skill learn(Char me, int skillId)
    {
        Skill skill = ManagerDataGame.getSkill(skillId);
        if (!isKnown(skill, "skill", skillId)) return null;

        me.listSkill.Add(skill);
        if (isForFight(skill)) me.listSkillFight.Add(skill);
        return skill;
    }

    /// <summary>
    /// A skill without a point limit needs no points. Type 3 with maxPoint 0 passes; with maxPoint
    /// 10 and point 0 it fails, and with point 1 it passes. Type 0 fails whatever its points.
    /// </summary>
    internal static bool isForFight(Skill skill)
    {
        bool isActive = skill.template.type is > PASSIVE and <= LAST_FOR_FIGHT;
        bool needsNoPoints = skill.template.maxPoint == 0;
        bool hasPoints = skill.template.maxPoint >= 1 && skill.point >= 1;
        return isActive && (needsNoPoints || hasPoints);
    }

    /// <summary>Selects a skill again if it was the selected one: the server forgets that when it sends the skill anew.</summary>
    static void selectAgain(Char me, Skill skill)
    {
        // The comparison is by template id, which the levels of a skill share, so a new level of
        // the selected skill is selected again too.
        if (isForFight(skill) && skill.template.id == me.skillTemplateId) Service.gI().selectSkill(me.skillTemplateId);
    }

    static void skillsLoaded(Message m)
    {
        Char me = Char.itMe();
        me.readParam(m, "skills");
        me.sPoint = m.reader().readShort();
        // Must run before the choice below. It leaves myskill set as soon as the list holds a
        // skill that is no buff, so the search can read its template; for a buff the first
        // condition already stops.
        readSkills(m.reader(), me);

        // Choose the new level of the chosen skill.
        me.myskill = me.listSkill.FindLast(skill => skill.template.type != BUFF && skill.template.id == me.myskill.template.id) ?? me.myskill;
        MapScr.isRefreshSkill = true;
        // A fallen hero keeps his values, as full HP would contradict his state.
        if (!me.isFallen) (me.HP, me.MP) = (me.maxHP, me.maxMP);
        if (PlayerInfoPopupQor.isPaintInfoMe)
        {
            MapScr.indexRow = -1;
            MapScr.gI().setLCR();
        }
        BagPopupQor.gI().updatePointSkill();
        MapScr.gI().resetSkillFire();
    }

    static void levelLoaded(Message m)
    {
        Char me = Char.itMe();
        me.readParam(m, "level");
        me.exp = m.reader().readLong();
        me.sPoint = m.reader().readShort();
        me.pPoint = m.reader().readShort();
        readPotential(m.reader(), me);

        // Needs the exp that was just read, so it comes after the assignment.
        ManagerDataGame.setLevel_Exp(me.exp, true);
        BagPopupQor.gI().updatePointSkill();
        BagPopupQor.gI().upPotential();
    }

    static void potentialRaised(Message m)
    {
        Char me = Char.itMe();
        me.readParam(m, "potential");
        me.pPoint = m.reader().readShort();
        readPotential(m.reader(), me);

        BagPopupQor.gI().upPotential();
    }

    /// <summary>
    /// Here the potential comes before the class and the points, while levelLoaded reads it after
    /// the points. The two read orders cannot be merged.
    /// </summary>
    static void classLoaded(Message m)
    {
        Char me = Char.itMe();
        Out.printLine3("ME_LOAD_CLASS");
        me.readParam(m, "class");
        readPotential(m.reader(), me);
        me.classChar = ManagerDataGame.getClass(m.reader().readByte());
        me.sPoint = m.reader().readShort();
        me.pPoint = m.reader().readShort();

        me.callEffTask(LAST_STEP);
        // The skills go with the old class; both lists are emptied, since the second holds a part
        // of the first.
        me.listSkill.Clear();
        me.listSkillFight.Clear();
        me.resetSkill();
    }

    /// <summary>Uses up a book, and adds its skill.</summary>
    static void skillLearnt(Message m)
    {
        int slot = m.reader().readIndex();
        int skillId = m.reader().readShort();

        Char me = Char.itMe();
        // The book leaves the bag before the skill is checked, so it is gone even if the skill is
        // unknown.
        setBagSlot(slot, null);
        if (learn(me, skillId) is not { } skill) return;
        selectAgain(me, skill);
        MapScr map = MapScr.gI();
        map.sortSkill();
        map.addSkillShortcut(skill);
        map.loadAutoSkillBuff();
        MapScr.refreshSkillNew();
        map.setLCR();
        InfoMeObj.addInfo($"{mText.LEARN_SKILL} {skill.template.name}");
    }

    /// <summary>Restores the sets of the skill bar, the buffs of one set, and the settings of auto-play.</summary>
    static void skillBarLoaded(Message m)
    {
        ReaderQor r = m.reader();
        sbyte key = r.readByte();
        int sets = r.checkCount(r.readByte(), 1);
        short[][] ids = new short[sets][];
        bool[][] isAuto = new bool[sets][];
        // All sets are read even if only one is used, because the buffs follow them in the
        // message.
        for (int i = 0; i < sets; i++) (ids[i], isAuto[i]) = readSkillSet(r);

        MapScr map = MapScr.gI();
        bool isOnBar = map.isOnBar(key);
        // The buffs are first set to null; real ones follow only if the message goes on after the
        // sets.
        MapScr.takeBuffs(key, null, null);
        // A key on the bar takes over all sets. Otherwise only the set at index key is taken, and
        // it is null if there is none: with 3 sets, key 3 is already outside.
        if (isOnBar) map.onSaveSkill(key, ids, isAuto);
        else MapScr.takeSet(key, ids.ElementAtOrDefault(key), isAuto.ElementAtOrDefault(key));
        if (r.available() > 0)
        {
            (short[] buffs, bool[] isAutoBuff) = readSkillSet(r);
            // Ids 7 and 255 become 7 and -1. An empty set comes back as null and is passed on as
            // empty arrays, unlike the nulls above.
            MapScr.takeBuffs(key, Array.ConvertAll(buffs ?? [], id => id == byte.MaxValue ? NO_SKILL : id), isAutoBuff ?? []);
        }
        // This only confirms that a set was saved: the player may be changing the settings now.
        if (!isOnBar) return;

        MapScr.refreshSkillNew();
        if (r.available() > 0) readAutoPlay(r);
        map.loadAutoSkillBuff();
    }

    /// <summary>
    /// Returns two nulls for an empty set, otherwise two arrays of equal length. Each entry is an
    /// unsigned id byte and a flag, hence the 2.
    /// </summary>
    static (short[] ids, bool[] isAuto) readSkillSet(ReaderQor r)
    {
        int n = r.checkCount(r.readByte(), 2);
        if (n <= 0) return default;
        short[] ids = new short[n];
        bool[] isAuto = new bool[n];
        for (int i = 0; i < n; i++) (ids[i], isAuto[i]) = (r.readUnsignedByte(), r.readBool());
        return (ids, isAuto);
    }

    /// <summary>
    /// Every field depends on the ones before it being read, so the order is fixed. Nothing is
    /// checked except the target choice.
    /// </summary>
    static void readAutoPlay(ReaderQor r)
    {
        AutomaticPopupQor.idTemplateMobAutoFire = r.readShort();
        // A negative choice becomes 0.
        AutomaticPopupQor.typeChonMucTieu = Math.Max(r.readByte(), (sbyte)0);
        AutomaticPopupQor.typeNhatVP = r.readByte();
        AutomaticPopupQor.isTheoDuoiMucTieu = r.readBool();
        AutomaticPopupQor.isDungTA = r.readBool();
        AutomaticPopupQor.numberHoiSinh = r.readByte();
        AutomaticPopupQor.isDungDang = r.readBool();
        AutomaticPopupQor.levelDaNhat = r.readByte();
        AutomaticPopupQor.isGoBack = r.readBool();
        AutomaticPopupQor.perHp = r.readByte();
        AutomaticPopupQor.perMp = r.readByte();
        AutomaticPopupQor.typeThoiTrang = r.readByte();
        AutomaticPopupQor.isHideFashion = r.readBool();

        // Runs after all settings are stored, so it sees the new outfit values.
        AutomaticPopupQor.dress(Char.itMe());
        Char.itMe().isPickItem = true;
        // The two switches are not sent but follow from the percentages: 0 or less turns one off.
        Char.isAHP = AutomaticPopupQor.perHp > 0;
        Char.isAMP = AutomaticPopupQor.perMp > 0;
    }
}
