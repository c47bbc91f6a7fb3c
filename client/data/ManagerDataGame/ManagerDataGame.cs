namespace Kessar;

/// Everything that the game data says of the world: templates and tables, by id or by place.
public static partial class ManagerDataGame
{
    public static readonly Dictionary<short, ItemGameTemplate> listItemTemplate = [];

    /// Ranks of skills.
    public static readonly Dictionary<short, Skill> listSkill = [];

    /// By place, which is the id.
    public static ItemOptionTemplate[] listItemOPTTemplates;
    public static SkillOPTTemplate[] listSkillOPTTemplates;
    public static ClassChar[] listClasss;
    public static NpcGameTemplate[] listNpcTemplate;
    public static MonsterGameTemplate[] listMonsterTemplate;
    public static EffectTemplate[] listEffectTemplate;
    public static TaskPhuTemplate[] listTaskPhuTemplate;
    public static EffectCharPaintObj[] listEffect;
    public static ArrowpaintObj[] arrs;

    /// By skill template; some have no animation.
    public static SkillPaint[] sks;

    public static List<MapGameTemplate> listMapTemplate = [];
    public static List<HuyHieuTemplate> listHuyHieuTemplate = [];
    public static List<BookExploreTemplate> bookExploreTemplates = [];

    /// The player's own progress in the book.
    public static readonly List<BookExploreObj> listBookExplore = [];
    public static readonly List<ItemInMapTemplate> listItemInMapTemplate = [];

    /// The battle passes' tracks, each with its levels.
    public static BattleRewardTemplate[][] listPassBattleRewardTemplate = [[], []];
    public static bool[] isShowPassBattle;

    /// Rewards by group, and the bundles on sale.
    public static RewardGiftTemplateQor[][] listRewardGiftTemplate;
    public static RewardGiftTemplateQor[] goiMuaChung;
    public static string[] nameRewardGiftTemplate, nameDesRewardGiftTemplate, textDesBoSung;
    public static string desGoiMuaChung = "";
    public static QuyenTrucTemplateQor[] listQuyenTrucTemplate;

    /// The main quests' steps: whom to see, and on which map.
    public static sbyte[][] tasks;
    public static short[][] mapTasks;

    /// What each level takes.
    public static long[] exps = [];

    /// Upgrades: what stones are worth, what each level asks for, what it costs, and the best chances.
    public static int[] crystals, upClothe, upAdorn, upWeapon, upHoaThan, coinUpCrystals, coinUpClothes, coinUpAdorns,
        coinUpWeapons, coinUpHoaThan, goldUps, maxPercents;

    /// Gems: levels and prices.
    public static int[] khamGem, price_gem, GEM_EXP_LUYEN, GEM_EXP_UP, price_gem_thao, price_xu_got, crystals_Kham;
    public static int GEM_YEN_UP;

    /// Refining: the options by kind of equipment, and price, chance and amounts by level.
    public static short[][] optTinhLuyen;
    public static int[] PRICE_TRUC_TINH_LUYEN;
    public static sbyte[] PER_TRUC_TINH_LUYEN;
    public static sbyte[][] NUMBER_TRUC_TINHLUYEN;

    /// An item template, for all its name says.
    public static void addSkillTemplate(ItemGameTemplate it) => listItemTemplate[it.id] = it;

    public static void addSkill(Skill skill) => listSkill[skill.skillId] = skill;

    public static ItemGameTemplate getItemTemplate(int id) => listItemTemplate.GetValueOrDefault((short)id);

    /// Null for an effect that does not exist: it is not played.
    public static EffectCharPaintObj getEffect(int id) =>
        listEffect?.ElementAtOrDefault(id) is { arrEfInfo.Length: > 0 } effect ? effect : null;

    public static Skill getSkill(int skillId) => listSkill.GetValueOrDefault((short)skillId);

    /// The first rank of the skill with that template.
    public static Skill getSkillTemplate(int id) =>
        listClasss?.SelectMany(c => c.skillTemplates).Where(t => t.id == (short)id).SelectMany(t => t.skills).FirstOrDefault();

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

    /// Never null: a decoration without a record draws nothing.
    public static ItemInMapTemplate getItemInMapTemplate(int ID)
    {
        if (listItemInMapTemplate.Find(t => t.ID == (short)ID) is { } known) return known;
        ItemInMapTemplate template = new() { ID = (short)ID };
        template.loadData();
        listItemInMapTemplate.Add(template);
        return template;
    }

    /// What it takes to pass a level; 0 for a level that the table lacks.
    public static long getExp(int level) => level >= 0 && level < exps.Length ? exps[level] : 0;

    /// What it takes to pass all levels up to this one.
    public static long getMaxExp(int level)
    {
        long sum = 0;
        for (int i = 0; i <= level; i++) sum += getExp(i);
        return sum;
    }

    /// The level that so much experience makes, and what is over.
    public static long[] getLevelExp(long exp) => getLevelExp(exp, exps);

    public static long[] getLevelExp(long exp, long[] exps)
    {
        int level = 0;
        for (; level < exps.Length && exp >= exps[level]; level++) exp -= exps[level];
        return [level, exp];
    }

    /// Shows the player's experience; the level only when told to.
    public static void setLevel_Exp(long exp, bool value)
    {
        long[] reached = getLevelExp(exp);
        Char.itMe().cExpR = reached[1];
        if (value) Char.itMe().level = (int)reached[0];
    }

    /// Lets go of the monsters' pictures.
    public static void removeData()
    {
        foreach (MonsterGameTemplate template in listMonsterTemplate ?? []) template.clearSprite();
    }
}
