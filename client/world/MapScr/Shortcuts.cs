namespace Kessar;

// The skill shortcuts and the list of buffs, kept by the server: a set for the main character and one for each clone.
public partial class MapScr
{
    const int SHORTCUTS = 7;
    const short NO_SKILL = -1;

    /// <summary>The sets are requested. Saving now would overwrite them with empty slots.</summary>
    bool isAwaitingSets;
    readonly List<Skill> learntMeanwhile = [];

    /// <summary>The auto flags of skills that were taken off their keys, by set and template, to be restored with them.</summary>
    readonly Dictionary<(int set, int skill), bool> ticksOffBar = [];

    /// <summary>Only the main character and clones have a skill set.</summary>
    static bool hasSkillSet => Char.itMe().iHuman || Char.itMe().isPhanThan();

    static short[] idsOf(Skill[] skills) => Array.ConvertAll(skills, skill => (short)(skill?.template.id ?? NO_SKILL));

    /// <summary>A set's entry in a table, which is created or lengthened for it.</summary>
    static ref T[] setOf<T>(ref T[][] table, int set)
    {
        if (table == null || table.Length <= set) Array.Resize(ref table, set + 1);
        return ref table[set];
    }

    public void loadSkill()
    {
        listSkillFire = new Skill[SHORTCUTS];
        Char.itMe().lastNormalSkill = null;
        if (!hasSkillSet) return;
        isAwaitingSets = true;
        Service.gI().loadRMS(Char.itMe().skillSet);
    }

    public void onSaveSkill(sbyte key, short[][] skillID, bool[][] isAutoSkill)
    {
        (MapScr.key, arrSelectKey, isAutoSelectSkill) = (key, skillID, isAutoSkill);
        isAwaitingSets = false;
        fillSlots(skillID?.ElementAtOrDefault(key));
    }

    public void resetSkillFire()
    {
        if (arrSelectKey?.ElementAtOrDefault(Char.itMe().skillSet) is not { } ids) return;
        fillSlots(ids);
        if (listSkillBuff != null) loadAutoSkillBuff();
    }

    /// <summary>The last skill that is no buff becomes the current one; without a set, the last of all learnt skills.</summary>
    static void fillSlots(short[] ids)
    {
        Char me = Char.itMe();
        listSkillFire = new Skill[SHORTCUTS];
        foreach ((int slot, short id) in (ids ?? []).Take(SHORTCUTS).Index())
            listSkillFire[slot] = me.listSkillFight.Find(skill => skill.template.id == id);

        IEnumerable<Skill> offered = ids == null ? me.listSkillFight : listSkillFire;
        me.choose(offered.LastOrDefault(skill => skill != null && !skill.isBuff()) ?? me.myskill);
        me.lastNormalSkill = offered.LastOrDefault(SkillKinds.isAttack);
    }

    /// <summary>The auto flags of the current set, one for every slot.</summary>
    static bool[] slotTicks()
    {
        ref bool[] ticks = ref setOf(ref isAutoSelectSkill, Char.itMe().skillSet);
        if (ticks == null || ticks.Length < SHORTCUTS) ticks = new bool[SHORTCUTS];
        return ticks;
    }

    /// <summary>
    /// Moves a skill to that slot with its auto flag, or empties the slot; nothing is sent. The set changes too, for the slots are filled from it
    /// whenever skills arrive.
    /// </summary>
    public void setShortcut(int slot, Skill skill)
    {
        takeOff(slot);
        if (skill != null)
        {
            takeOff(Array.FindIndex(listSkillFire, other => other?.template.id == skill.template.id));
            putOn(slot, skill);
        }
        if (hasSkillSet) setOf(ref arrSelectKey, Char.itMe().skillSet) = idsOf(listSkillFire);
        clearIconSkill();
    }

    void takeOff(int slot)
    {
        if (listSkillFire.ElementAtOrDefault(slot) is not { } skill) return;
        ticksOffBar[(Char.itMe().skillSet, skill.template.id)] = slotTicks()[slot];
        listSkillFire[slot] = null;
    }

    /// <summary>Puts a skill on a slot with its former auto flag. For a skill that was on no key yet it is set, unless the skill is a buff.</summary>
    void putOn(int slot, Skill skill)
    {
        listSkillFire[slot] = skill;
        slotTicks()[slot] = ticksOffBar.GetValueOrDefault((Char.itMe().skillSet, skill.template.id), !skill.isBuff());
    }

    public void saveSkill()
    {
        if (isAwaitingSets || !hasSkillSet) return;
        int set = Char.itMe().skillSet;
        setOf(ref arrSelectKey, set) = idsOf(listSkillFire);
        Service.gI().sendSaveSkill(arrSelectKey[set], slotTicks(), set, setOf(ref isAutoSelectSkillBuff, set));
    }

    /// <summary>Saves every complete set, with the settings of auto-play.</summary>
    public void saveSkillAll()
    {
        if (isAwaitingSets || arrSelectKey == null) return;
        for (int set = 0; set < Math.Max(arrSelectKey.Length, 1); set++)
            if (canBeSaved(set))
                Service.gI().sendSaveSkill(setOf(ref arrSelectKey, set), setOf(ref isAutoSelectSkill, set), set, isAutoSelectSkillBuff[set]);
    }

    /// <summary>The set is known completely: saving would erase the rest. While played, the main character's set is saved without keys too, for its settings.</summary>
    static bool canBeSaved(int set)
    {
        bool isPlayedHero = set == 0 && Char.itMe().skillSet == 0;
        return hasBuffs(set) && (hasKeys(set) || isPlayedHero);
    }

    static bool hasKeys(int set) => arrSelectKey?.ElementAtOrDefault(set) is { Length: > 0 };
    static bool hasBuffs(int set) => isAutoSelectSkillBuff?.ElementAtOrDefault(set) != null;

    /// <summary>Requests the buffs of the other sets before they are changed: the server sends one set at a time, but all are saved together.</summary>
    public void loadOtherBuffs()
    {
        for (int set = 0; set < arrSelectKey?.Length; set++)
            if (hasKeys(set) && !hasBuffs(set)) Service.gI().loadRMS(set);
    }

    /// <summary>The skill bar shows this set. While a set is awaited, any that arrives is taken for it.</summary>
    public bool isOnBar(int set) => isAwaitingSets || set == Char.itMe().skillSet;

    public static void takeSet(int set, short[] ids, bool[] ticks) =>
        (setOf(ref arrSelectKey, set), setOf(ref isAutoSelectSkill, set)) = (ids, ticks);

    public static void takeBuffs(int set, short[] ids, bool[] ticks) =>
        (setOf(ref dataSkillBuff, set), setOf(ref isAutoSelectSkillBuff, set)) = (ids, ticks);

    public void addSkillShortcut(Skill skill)
    {
        if (skill.isPassive()) return;
        Char.itMe().myskill ??= skill;
        if (isAwaitingSets)
        {
            learntMeanwhile.Add(skill);
            return;
        }
        int free = Array.IndexOf(listSkillFire, null);
        if (free >= 0) putOn(free, skill);
        saveSkill();
    }

    /// <summary>Runs last when the sets have arrived, and places the skills learnt meanwhile.</summary>
    public void loadAutoSkillBuff()
    {
        Char me = Char.itMe();
        short[] ids = dataSkillBuff?.ElementAtOrDefault(key) ?? [];
        bool hasChosen = Array.Exists(ids, static id => id != NO_SKILL);
        listSkillBuff = hasChosen ? Array.ConvertAll(ids, me.getSkillByTemplateId) : getListSkillBuff();

        ref bool[] ticks = ref setOf(ref isAutoSelectSkillBuff, me.skillSet);
        bool[] old = ticks;
        ticks = new bool[listSkillBuff.Length];
        for (int i = 0; i < ticks.Length && old != null; i++) ticks[i] = i >= old.Length || old[i];
        setOf(ref dataSkillBuff, me.skillSet) = idsOf(listSkillBuff);
        if (!isAwaitingSets) placeLateSkills();
    }

    void placeLateSkills()
    {
        foreach (Skill skill in learntMeanwhile.Where(Char.itMe().listSkill.Contains))
            if (!listSkillFire.Contains(skill)) addSkillShortcut(skill);
        learntMeanwhile.Clear();
    }

    public Skill[] getListSkillBuff()
    {
        Skill[] buffs = [.. Char.itMe().listSkill.Where(skill => skill.isBuff() && !skill.isSkillPhanThan())];
        Array.Resize(ref buffs, SHORTCUTS);
        return buffs;
    }

    /// <summary>New buffs join the list, but auto-play uses them only once the player has enabled them.</summary>
    public static void refreshSkillNew()
    {
        if (dataSkillBuff?.ElementAtOrDefault(key) is not { } ids) return;
        foreach (Skill buff in Char.itMe().listSkillFight.Where(SkillKinds.isBuff))
        {
            int free = Array.IndexOf(ids, NO_SKILL);
            if (free < 0 || ids.Contains((short)buff.template.id)) continue;
            ids[free] = (short)buff.template.id;
            isAutoSelectSkillBuff[key][free] = false;
            if (free < listSkillBuff?.Length) listSkillBuff[free] = buff;
        }
    }

    public void sortSkill() => Char.itMe().listSkillFight.Sort(static (a, b) => a.template.id - b.template.id);
}
