namespace Kessar;

/// <summary>Templates and tables of the game data, by id or by index.</summary>
public static partial class ManagerDataGame
{
    public static readonly Dictionary<short, ItemGameTemplate> listItemTemplate = [];

    /// <summary>Ranks of skills.</summary>
    public static readonly Dictionary<short, Skill> listSkill = [];

    /// <summary>The index is the id.</summary>
    public static ItemOptionTemplate[] listItemOPTTemplates;
    public static SkillOPTTemplate[] listSkillOPTTemplates;
    public static ClassChar[] listClasss;
    public static NpcGameTemplate[] listNpcTemplate;
    public static MonsterGameTemplate[] listMonsterTemplate;
    public static EffectTemplate[] listEffectTemplate;
    public static TaskPhuTemplate[] listTaskPhuTemplate;
    public static EffectCharPaintObj[] listEffect;
    public static ArrowpaintObj[] arrs;

    /// <summary>Animations of skills, by skill template; null for those without one.</summary>
    public static SkillPaint[] sks;

    public static List<MapGameTemplate> listMapTemplate = [];
    public static List<HuyHieuTemplate> listHuyHieuTemplate = [];
    public static List<BookExploreTemplate> bookExploreTemplates = [];

    /// <summary>The player's progress in the book.</summary>
    public static readonly List<BookExploreObj> listBookExplore = [];
    public static readonly List<ItemInMapTemplate> listItemInMapTemplate = [];

    /// <summary>The tracks of the battle passes, each with its levels.</summary>
    public static BattleRewardTemplate[][] listPassBattleRewardTemplate = [[], []];
    public static bool[] isShowPassBattle;

    /// <summary>Rewards by group, and the bundles on sale.</summary>
    public static RewardGiftTemplateQor[][] listRewardGiftTemplate;
    public static RewardGiftTemplateQor[] goiMuaChung;
    public static string[] nameRewardGiftTemplate, nameDesRewardGiftTemplate, textDesBoSung;
    public static string desGoiMuaChung = "";
    public static QuyenTrucTemplateQor[] listQuyenTrucTemplate;

    /// <summary>The steps of the main quests: the NPC to visit, and the map.</summary>
    public static sbyte[][] tasks;
    public static short[][] mapTasks;

    /// <summary>The experience that each level takes.</summary>
    public static long[] exps = [];

    /// <summary>Upgrades: the value of stones, the requirement and price of each level, and the highest chances.</summary>
    public static int[] crystals, upClothe, upAdorn, upWeapon, upHoaThan, coinUpCrystals, coinUpClothes, coinUpAdorns,
        coinUpWeapons, coinUpHoaThan, goldUps, maxPercents;

    /// <summary>Gems: levels and prices.</summary>
    public static int[] khamGem, price_gem, GEM_EXP_LUYEN, GEM_EXP_UP, price_gem_thao, price_xu_got, crystals_Kham;
    public static int GEM_YEN_UP;

    /// <summary>Refining: the options by kind of equipment, and price, chance and amounts by level.</summary>
    public static short[][] optTinhLuyen;
    public static int[] PRICE_TRUC_TINH_LUYEN;
    public static sbyte[] PER_TRUC_TINH_LUYEN;
    public static sbyte[][] NUMBER_TRUC_TINHLUYEN;

    /// <summary>Adds an item template, in spite of its name.</summary>
    public static void addSkillTemplate(ItemGameTemplate it) => listItemTemplate[it.id] = it;

    public static void addSkill(Skill skill) => listSkill[skill.skillId] = skill;

    public static ItemGameTemplate getItemTemplate(int id) => listItemTemplate.GetValueOrDefault((short)id);

    /// <summary>Null for an effect that doesn't exist, which is then not played.</summary>
    public static EffectCharPaintObj getEffect(int id) =>
        listEffect?.ElementAtOrDefault(id) is { arrEfInfo.Length: > 0 } effect ? effect : null;

    public static Skill getSkill(int skillId) => listSkill.GetValueOrDefault((short)skillId);

    /// <summary>The first rank of the skill with that template.</summary>
    public static Skill getSkillTemplate(int id) =>
        listClasss?.SelectMany(c => c.skillTemplates).Where(t => t.id == (short)id).SelectMany(t => t.skills).FirstOrDefault();

    /// <summary>The class with that id; the first one for a class that this client doesn't know.</summary>
    public static ClassChar getClass(int id) => listClasss.ElementAtOrDefault(id) ?? listClasss[1];

    public static MapGameTemplate getMapTemplate(int id) => listMapTemplate.Find(m => m.ID == id);

    public static HuyHieuTemplate getHuyHieuTemplate(int type) => listHuyHieuTemplate.Find(h => h.type == (sbyte)type);

    public static QuyenTrucTemplateQor getQuyenTrucByIdItem(int idItem)
    {
        foreach (QuyenTrucTemplateQor recipe in listQuyenTrucTemplate ?? [])
            if (recipe.idItemTemplate == (short)idItem) return recipe;
        return null;
    }

    public static BookExploreTemplate getBookTemplate(int id) => bookExploreTemplates.Find(b => b.id == id);

    public static BookExploreObj getBook(int id) => listBookExplore.Find(b => b.template.id == id);

    public static TaskPhuTemplate getTaskPhu(int id) => listTaskPhuTemplate?.ElementAtOrDefault(id);

    /// <summary>Never null: a decoration without a record draws nothing.</summary>
    public static ItemInMapTemplate getItemInMapTemplate(int ID)
    {
        if (listItemInMapTemplate.Find(t => t.ID == (short)ID) is { } known) return known;
        ItemInMapTemplate template = new() { ID = (short)ID };
        template.loadData();
        listItemInMapTemplate.Add(template);
        return template;
    }

    /// <summary>The experience that a level takes; 0 for a level that the table lacks.</summary>
    public static long getExp(int level) => level >= 0 && level < exps.Length ? exps[level] : 0;

    /// <summary>The experience that all levels up to this one take.</summary>
    public static long getMaxExp(int level)
    {
        long sum = 0;
        for (int i = 0; i <= level; i++) sum += getExp(i);
        return sum;
    }

    /// <summary>The hero has reached the end of the last level.</summary>
    public static bool isComplete
    {
        get
        {
            Char me = Char.itMe();
            int last = exps.Length - 1;
            return last > 0 && me.level >= last && me.cExpR >= getExp(me.level) - 1;
        }
    }

    /// <summary>The level that this experience reaches, and what is left over.</summary>
    public static long[] getLevelExp(long exp) => getLevelExp(exp, exps);

    public static long[] getLevelExp(long exp, long[] exps)
    {
        int level = 0;
        for (; level < exps.Length && exp >= exps[level]; level++) exp -= exps[level];
        return [level, exp];
    }

    /// <summary>Sets the hero's experience, and the level only if told to.</summary>
    public static void setLevel_Exp(long exp, bool value)
    {
        long[] reached = getLevelExp(exp);
        Char.itMe().cExpR = reached[1];
        if (value) Char.itMe().level = (int)reached[0];
    }

    /// <summary>Releases the pictures of monsters.</summary>
    public static void removeData()
    {
        foreach (MonsterGameTemplate template in listMonsterTemplate ?? []) template.clearSprite();
    }
}
